"""The place where the sun is kept: cast iron under cold light, and heat from below."""
