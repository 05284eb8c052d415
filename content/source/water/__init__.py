"""The place of water: a moon has sunk into a well, and all light comes from below."""
