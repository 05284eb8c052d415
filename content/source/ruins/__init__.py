"""Drawings of the moonlit ruins, the place of the first stage."""
