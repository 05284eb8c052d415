"""Reads and writes maps of Tiled. In the file the cells of a layer are packed, which keeps maps small."""
import base64
import json
import struct
import zlib


def load(path):
    """A map as Tiled has it, each tile layer's "data" a list with a number for each cell."""
    content = json.loads(path.read_text())
    for layer in content["layers"]:
        if layer.pop("encoding", None) == "base64":
            if layer.pop("compression") != "zlib":
                raise SystemExit(f'{path}: layer "{layer["name"]}" must be packed with zlib')
            packed = zlib.decompress(base64.b64decode(layer["data"]))
            layer["data"] = list(struct.unpack(f"<{len(packed) // 4}I", packed))
    return content


def save(path, content):
    layers = [layer if layer["type"] != "tilelayer" else
              layer | {"encoding": "base64", "compression": "zlib", "data": pack(layer["data"])} for layer in content["layers"]]
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(json.dumps(content | {"layers": layers}, separators=(",", ":"))
                    .replace('{"type":"tilelayer"', '\n{"type":"tilelayer"') + "\n")


def pack(cells):
    return base64.b64encode(zlib.compress(struct.pack(f"<{len(cells)}I", *cells), 9)).decode()
