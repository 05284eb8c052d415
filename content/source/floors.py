"""How the floors of a place are composed of its pieces: pieces.py turns floors/PLACE.txt into its generator.

    middlegroundSidewallSpriteId ground fill 0

    caves {"canRepeatAfter": 3}
        wall wallCaves
        rock rockRoots
        light #30405c
        slide
        twoBeats, then slide or jet
        drawbridge {"placement": "End"}

    intro
        caves 4-6
    challenge
        caves 4-5 x1.5 time noPearls

- First come the tiles that the generator of this place asks for, by their names.
- Then its kinds of floors. `wall` and `rock` are the patterns that dress them (patterns.py); `light` is the colour of what falls
  through their ways out, where they are pale or black. Then come the pieces, one of which is drawn at a time. Where one brings
  others with it, they follow each other: here a dangerous one, then a rest.
- Then what the five slots of a run draw from: intro, obstacle, bonus, challenge and outro. Of `caves 4-6` four or five pieces
  are drawn, never six; the great one at the end is one more.
- Behind the kinds of challenges stand the rules that may come up there, by the names of RULES. x1.5 gives half as much time
  again, where one has to wait.
- Behind each line may stand what else the generator knows of it. Of pieces:
    "placement"          "End" for the great piece on which a kind of floor ends; the others keep away from there
    "priority"           0.1 for a rare one; without it 1
    "canRepeatAfter"     how many others must stand between; without it as many as there are, up to 5
    "progressionRanked"  "Biome1Water33" and the like: from when on it comes up; also for kinds of floors
  What stands behind the name of a kind holds for each of its pieces.
- `spikes/slide` is a piece that was drawn for another place; here it has the tiles of this one.
"""
import json
import re

import autotile

SLOTS = "intro", "obstacle", "bonus", "challenge", "outro"
TIMED = "obstacle",
OF_KINDS = "alwaysFlip", "sidewallFillWidthOverride", "baselineTimeDurationScale"  # all else is said of their pieces
USUAL_TILES = {"startSocketTileId": "way in", "endSocketTileId": "way out", "backgroundFillSpriteId": "wall near plain",
               "defaultMiddlegroundSolidTileId": "ground deep 15", "middlegroundFillSpriteId": "ground deep 15"}
ROOMS = {"floorNumberRoom": "firstRoom", "floorEnd": "lastRoom"}
CHALLENGE_ROOMS = {"challengeFloorEntrance": "entrance", "challengeFloorExit": "exit"}
RULES = {"time": "Ignore", "pearls": "PickupPearls", "noPearls": "AvoidPearls", "skulls": "PickupSkulls", "noSkulls": "AvoidSkulls"}
MODIFIERS = ["PearlMagnet", "SpikeBlocks", "BouncyBubbles", "BouncyBoots", "FloatyBoots"]  # what is unlocked decides
FARTHEST_REPEAT = 5


class Floors:
    def __init__(self, path, stage):
        self.place, self.stage, self.tiles, self.kinds, self.slots = path.stem, stage, {}, {}, {}
        for line in filter(str.strip, path.read_text().splitlines()):
            words, brace, more = line.strip().partition("{")
            words, fields = words.strip(), json.loads(brace + more) if brace else {}
            if line[0] == " ":
                block[1].append((words, fields))
            elif " " in words:
                field, name = words.split(" ", 1)
                self.tiles[field] = name.strip()
            else:
                block = (self.slots if words in SLOTS else self.kinds)[words] = fields, []

    def refuse(self, why):
        raise SystemExit(f"floors/{self.place}.txt: {why}")

    def patterns(self, kind, word):
        return [(words.split()[1], fields) for words, fields in self.kinds[kind][1] if words.startswith(f"{word} ")]

    def rows(self, kind):
        """Pieces that follow each other, mostly a single one: for each place in the row those that may stand there."""
        return [([choice.split(" or ") for choice in words.split(", then ")], fields) for words, fields in self.kinds[kind][1]
                if not words.startswith(("wall ", "rock ", "light "))]

    def lights(self):
        """Of the kinds that have one of their own: for each piece its colour."""
        return {name.rsplit("/")[-1]: color for kind in self.kinds for color, _ in self.patterns(kind, "light")
                for row, _ in self.rows(kind) for choice in row for name in choice}

    def pieces(self):
        return {name for kind in self.kinds for row, _ in self.rows(kind) for choice in row for name in choice}

    def section(self, kind):
        fields, rows = self.kinds[kind][0], self.rows(kind)
        common = {key: value for key, value in fields.items() if key not in (*OF_KINDS, "progressionRanked")}
        if any(own.get("placement") == "End" for _, own in rows):
            common = {"placement": "BeginningOrMiddle"} | common
        parts = [common | own for _, own in rows]
        others = sum(part.get("placement") != "End" and "progressionRanked" not in part for part in parts) - 1
        for part in parts:
            if part.setdefault("canRepeatAfter", min(FARTHEST_REPEAT, others)) > others:
                self.refuse(f"{kind} has too few pieces for a canRepeatAfter of {part['canRepeatAfter']}")
        return {"name": kind, **self.look(kind), **{key: fields[key] for key in OF_KINDS if key in fields}, "parts": [
            {"name": row[0][0].rsplit("/")[-1], **part, "partSlots": [{"chunks": [self.path(name) for name in choice]} for choice in row]}
            for (row, _), part in zip(rows, parts)]}

    def look(self, kind):
        """Its own rock (rock.py)."""
        tileset = autotile.tileset(self.place)
        own = tileset.with_stem(f"{tileset.stem}-{kind}")
        return {"look": f"_tilemaps/{own.stem}"} if own.exists() else {}

    def path(self, piece):
        return f"_prefabs/_chunks/{self.stage}/{piece.rsplit('/')[-1]}"

    def slot(self, name):
        fields, lines = self.slots.get(name) or self.refuse(f"{name} is missing")
        return {"name": name, "showNewFloorNumber": True, **({"isTimed": True} if name in TIMED else {}),
                **({"isChallenge": True} if name == "challenge" else {}), **fields,
                "levelLayoutSlotSections": [self.choice(*re.fullmatch(r"(\w+) (\d+)-(\d+) ?(.*)", words).groups(), own) for words, own in lines]}

    def rule(self, name):
        if name not in RULES:
            self.refuse(f"there is no rule named {name}")
        modifiers = [each for each in MODIFIERS if (name, each) != ("time", "SpikeBlocks")]  # among them the clock never matters
        return {"timeChallenge": True, "playerPearlBehaviour": RULES[name], "modifiers": modifiers, "noneModifierAllowed": True}

    def rules(self, text):
        scale, names = re.fullmatch(r"(?:x([\d.]+) )?(.*)", text).groups()
        tweaks = {"challengeTweaks": {"timeScale": float(scale)}} if scale else {}
        return tweaks | {"challengeCombos": [self.rule(name) for name in names.split()]}

    def choice(self, kind, least, most, rules, own):
        if kind not in self.kinds:
            self.refuse(f"there is no kind of floors named {kind}")
        chunks = f"level1-7Chunk{self.stage}"

        def patterns(word):
            return [{"main": f"_prefabs/_chunkPatterns/_{chunks}/{chunks}_pattern_{pattern}", **fields} for pattern, fields in self.patterns(kind, word)]
        opens = {key: value for key, value in self.kinds[kind][0].items() if key == "progressionRanked"}
        if rules:
            own = self.rules(rules) | own
        return {"section": kind, "chunkCountMin": int(least), "chunkCountMax": int(most), **opens, **own,
                "backgroundWallFillPatterns": patterns("wall"), "middlegroundWallFillPatterns": patterns("rock")}

    def generator(self):
        ids, number = autotile.names(self.place), self.stage.replace("-", "_")
        following = "None" if number == "1_6" else f"S1_{int(number[-1]) + 1}"
        return {"name": f"level{self.stage}", "note": f"Written by content/source/pieces.py from floors/{self.place}.txt.", "components": [{
            "type": f"LevelGenerator{number}", "biomeStageName": f"S{number}", "unlockNextBiomeStageName": following,
            **{field: ids[name] for field, name in (USUAL_TILES | self.tiles).items()},
            "backgroundLayerIndex": autotile.LAYERS["wall"], "sidewallFillWidth": 80, "defaultTilemapDimensions": [320, 320],
            "chunkPrefabFolder": f"_prefabs/_chunks/{self.stage}", "chunkFlipReplacementPrefab": f"_prefabs/_levelGenerators/mirrored{self.stage}",
            **{f"{room}ChunkPrefab": self.path(piece) for room, piece in ROOMS.items()},
            **{f"{room}ChunkPrefab": f"_prefabs/_challengeRooms/{self.stage}/{piece}" for room, piece in CHALLENGE_ROOMS.items()},
            "sections": [self.section(kind) for kind in self.kinds],
            "levelLayouts": [{"name": "floors", "levelLayoutSlots": [self.slot(name) for name in SLOTS]}]}],
            "children": [{"name": "tilemap", "layer": 8, "components": [
                {"type": "TileMap", "map": f"_tilemaps/_chunks/{self.stage}/_floors", "material": f"_materials/level{self.stage}"}]}]}

    def mirrored(self):
        return {"name": f"mirrored{self.stage}", "note": "Tiles in layer 0, and in layer 3 what takes their place in a mirrored piece.",
                "components": [{"type": "TileMap", "map": f"_tilemaps/_chunks/{self.stage}/_mirrored"}]}
