"""The place of insects: a forest at night, whose small lamps are alive."""
