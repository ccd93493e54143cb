#!/usr/bin/python3
"""Makes the store of pictures that scenes name by plain words: a vector picture each, for most also a modelled one of
256 pixels, and a table of their English and Chinese names. use: import_art.py node_modules OUT"""
import json
import os
import re
import shutil
import sys

UNFIT = {"alcohol", "bar", "beer", "wine", "drunk", "cigarette", "smoking", "coffin", "death", "skull", "funeral",
         "gambling", "casino", "underage", "blood"}  # by tag: nothing that does not belong in a nursery
WEAPONS = {"dagger", "crossed-swords", "kitchen-knife", "bomb", "axe"}
UNLIKE = {"chequered-flag", "socks", "billed-cap"}  # the modelled one is another thing, or of another colour
UNFREE = {"paperclip", "technologist", "man-technologist", "woman-technologist", "video-game"}  # with marks of a maker
HEAD = ('<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" '
        'viewBox="0 0 32 32">')


def plain(label):
    label = re.sub("[’']", "", label.lower()).replace("ñ", "n").replace("é", "e")
    return re.sub(r"[^a-z0-9]+", "-", label).strip("-")


def wanted(name, entry):
    return name not in WEAPONS and not name.startswith("flag-") and not UNFIT & set(entry.get("tags", []))


def drawable(body):  # the umbrellas skew a gradient by a right angle, which is without end; a quarter turn is meant
    return body.replace("skewY(-90)", "rotate(-90)")


def read(path):
    with open(path, encoding="utf-8") as file:
        return json.load(file)


modules, out = sys.argv[1:]
store = read(f"{modules}/@iconify-json/fluent-emoji/icons.json")
pictures, aliases = store["icons"], store.get("aliases", {})
chinese = {entry["hexcode"]: entry["label"] for entry in read(f"{modules}/emojibase-data/zh/data.json")}

modelled = {code.replace("-fe0f", ""): code for code in os.listdir(f"{modules}/@lobehub/fluent-emoji-3d/assets")}

for kind in "svg", "modelled":
    shutil.rmtree(f"{out}/{kind}", ignore_errors=True)
    os.makedirs(f"{out}/{kind}")
rows = []
for entry in read(f"{modules}/emojibase-data/en/data.json"):
    name = plain(entry["label"])
    picture = pictures.get(name) or pictures.get(aliases.get(name, {}).get("parent"))
    if not picture or not wanted(name, entry):
        continue
    with open(f"{out}/svg/{name}.svg", "w", encoding="utf-8") as file:
        file.write(HEAD + drawable(picture["body"]) + "</svg>")
    model = modelled.get(entry["hexcode"].lower().replace("-fe0f", "") + ".webp")
    if model and name not in UNLIKE | UNFREE:
        shutil.copy(f"{modules}/@lobehub/fluent-emoji-3d/assets/{model}", f"{out}/modelled/{name}.webp")
    rows.append(f"{name}\t{chinese.get(entry['hexcode'], '')}\t{' '.join(entry.get('tags', []))}\n")
with open(out + "/words.tsv", "w", encoding="utf-8") as file:
    file.writelines(rows)
print(len(rows), "pictures in the store")
