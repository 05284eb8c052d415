"""Her toys, grown as large as her wish for one more game. A wooden block is a toy; one with thorns hurts."""
