"""Sounds that are equally loud, and how to list many of them at once."""
from dataclasses import dataclass
from typing import Callable

from .music import *


@dataclass
class Family:
    name: str
    loudness: float
    sounds: dict[str, Callable]
    loops: bool = False
    in_step: float = 0  # seconds after which all stems of a stage begin anew together
    quality: int = 1  # of the files, from -1 to 10


def variants(path, endings, recipe):
    """Several takes of one sound; `recipe(r, k)` may use their number."""
    if isinstance(endings, int):
        endings = [f"_{k + 1:02}" for k in range(endings)]
    return {path + ending: (lambda r, k=k: recipe(r, k)) for k, ending in enumerate(endings)}
