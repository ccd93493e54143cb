#!/usr/bin/env python3
"""Makes the script package from the scripts and the packed scenes: one copy for the app, one for its service.

    tools/pack_scripts.py build/content

The version is the time of the last change, so an app takes every change for an update.
"""
import hashlib
import json
import struct
import sys
import time
import zlib
from pathlib import Path

SCRIPTS = Path("assets/QBLuaFramework/Lua")
PAGES = ["QBChallenge"]  # their scenes lie in app/script
COPIES = ["builtin/Android", "ab/scripts"]


def bundle(entries):
    parts = [b"KIT1", struct.pack("<I", len(entries))]
    for name, data in entries.items():
        parts += [struct.pack("<I", len(name.encode())), name.encode(), struct.pack("<I", len(data)), data]
    content = b"".join(parts)
    return content + struct.pack("<I", zlib.crc32(content))


def entries_of(file):
    content, at, fields = file.read_bytes(), 8, []
    if content.startswith(b"KITZ"):
        content = zlib.decompress(content[8:-4])
    for _ in range(2 * struct.unpack_from("<I", content, 4)[0]):
        (length,) = struct.unpack_from("<I", content, at)
        fields.append(content[at + 4:at + 4 + length])
        at += 4 + length
    return {name.decode(): data for name, data in zip(fields[::2], fields[1::2])}


def title_card(node):
    """The parts of the card by which a game opens, by their names; none when it has no such card."""
    kids = {kid.get("name"): kid for kid in node.get("kids", [])}
    if node.get("name") == "title" and "pic" in kids.get("figure", {}) and "text" in kids.get("name", {}):
        return kids
    return next(filter(None, map(title_card, node.get("kids", []))), None)


def catalogue(content):
    """Name and figure of every challenge, taken from its own title: the hall needs no list of its own."""
    known, pictures, files = {}, [], {}
    for game in sorted(content.glob("ab/GamePrimaryT40[1-6]L[1-5].ab")):
        entries = entries_of(game)
        scene = json.loads(entries["scene.json"])
        if card := title_card(scene["root"]):
            picture = scene["pics"][card["figure"]["pic"]]
            known[game.stem.removeprefix("GamePrimary")] = {"title": card["name"]["text"]["s"], "picture": picture["id"]}
            pictures.append(picture)
            files |= {name: data for name, data in entries.items() if name == picture["id"]}
    scene = {"pics": pictures, "root": {"name": "Challenges", "off": True}}
    return bundle({"scene.json": json.dumps(scene).encode(), "challenges.json": json.dumps(known).encode(), **files})


def package(content):
    scripts = {str(file.relative_to(SCRIPTS)): file.read_bytes() for file in sorted(SCRIPTS.rglob("*.lua"))}
    files = {"lua/lua.ab": bundle(scripts), "res/challenges.ab": catalogue(content)}
    for page in PAGES:
        if (scene := content / "builtin/UIPanel" / (page + ".ab")).exists():
            files["res/%s.ab" % page.lower()] = scene.read_bytes()
    return files


def write(file, data):
    file.parent.mkdir(parents=True, exist_ok=True)
    beside = file.with_name(file.name + ".new")
    beside.write_bytes(data)
    beside.replace(file)


def main(content):
    files = package(content)
    lines = "".join("%s|%s|%d\n" % (name, hashlib.md5(data).hexdigest(), len(data)) for name, data in files.items())
    version = "ver:1.%d.%d\n" % divmod(int(time.time()), 86400)
    for copy in COPIES:
        index = content / copy / "files.txt"
        if index.exists() and index.read_text().partition("\n")[2] == lines:
            continue
        for name, data in files.items():
            write(content / copy / name, data)
        write(index, (version + lines).encode())


if __name__ == "__main__":
    main(Path(sys.argv[1]))
