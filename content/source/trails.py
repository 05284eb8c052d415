"""What she can gather in a piece of an endless floor: pearls, most of them in trails, and gems."""
PICKUPS = {"*": "pearlStatic", "'": "pearlStatic", "+": "smallGem1Static", "$": "smallGem2Static"}
PEARLS = "*'"
RICHER = {"water": {"&": "PearlBluePhysics"}, "insects": {"&": "PearlBluePhysics"},
          "furnace": {"+": "smallGem2Static", "$": "smallGem3Static", "&": "PearlBluePhysics"},  # the later a place, the more it pays
          "sky": {"+": "smallGem3Static", "$": "pearlBlueStatic", "&": "PearlRedPhysics"}}
UNASKED = {"countTowardsPearlCountInPickupPearlChallengeFloor": False}  # makes up for missed pearls
EXTRA = {"components": [{"type": "StaticPickup", **UNASKED}]}
BESIDE = {**UNASKED, "countTowardsPearlCountInAvoidPearlChallengeFloor": False}  # nor is it in her way when she is to leave pearls
DEAR = 4  # so many pearls of a trail, and one of them is a gem
APART = 1.4  # cells between two pearls of a trail


def pickups(cells, place):
    """For each its template, its cell, and what else a scene would write. `cells` gives those that have a mark."""
    kinds = PICKUPS | RICHER.get(place, {})
    for mark in PICKUPS:
        for n, cell in enumerate(spread(cells(mark)) if mark in PEARLS else cells(mark)):
            dear = mark in PEARLS and n % DEAR == DEAR - 1
            yield f"_pickups/{kinds['+' if dear else mark]}", cell, {} if mark == "*" else EXTRA
    rock = set(cells("#"))
    for mark, counts in ("&", {}), ('"', BESIDE):
        for trail in trails(cells(mark)):
            x, y = trail[0]  # there the prize appears, and needs room
            if rock & {(x + i, y + j) for i in (-1, 0, 1) for j in (-1, 0, 1)}:
                trail.reverse()
            yield "pearlString", trail[0], string(trail, kinds, counts)


def trails(cells):
    """Those that stand three and more in a row or a column, from its left or lower end; then the others, each alone."""
    found, left = [], set(cells)
    for x, y in sorted(cells):
        for i, j in (1, 0), (0, 1):
            trail = [(x + n * i, y + n * j) for n in range(next(n for n in range(99) if (x + n * i, y + n * j) not in left))]
            if len(trail) > 2:
                left -= set(trail)
                found.append(trail)
    return found + [[cell] for cell in sorted(left)]


def spread(cells):
    """Pearls of straight trails, evenly; the others stay in their cells."""
    placed = []
    for trail in trails(cells):
        steps = max(1, round((len(trail) - 1) / APART))
        (x, y), (right, top) = trail[0], trail[-1]
        placed += [(x + n * (right - x) / steps, y + n * (top - y) / steps) for n in range(steps + 1 if len(trail) > 1 else 1)]
    return placed


def string(trail, kinds, counts):
    """A spawner that knows when she has taken all of it."""
    steps, gem, prize = round((len(trail) - 1) / APART), kinds["+"], kinds.get("&")
    (x, y), (right, top) = trail[0], trail[-1]
    return {"components": [
        {"type": "Spawner", "spawnCount": steps + 1, "spawnPositionStep": [round(8 * (right - x) / steps), round(8 * (top - y) / steps)],
         "prefabExceptions": [[n, gem[0].upper() + gem[1:]] for n in range(DEAR - 1, steps + 1, DEAR)],
         **({"prizePrefab": prize} if prize else {}), **counts}]}
