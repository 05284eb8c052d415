"""The place of spikes: a dark moon on a thorn, bright stone that is quiet and dark stone that has teeth."""
