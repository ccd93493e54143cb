#!/usr/bin/env python3
"""Lists the units and the packed games for the service, whose columns show them: common/catalogue.json.

    tools/pack_catalogue.py build/content

A lesson's name and ability come from the tables. A game beyond the course tells name and figure on its own title card.
"""
import json
import re
import sys
from pathlib import Path

sys.dont_write_bytecode = True
from pack_scripts import entries_of, title_card, write

LEVELS = 5


def table(content, name):
    return json.loads((content / "builtin/Config" / (name + ".json")).read_text())


def keep(file, data):  # an untouched picture is not fetched again
    if not file.exists() or file.read_bytes() != data:
        write(file, data)


def beyond_course(content, game, grade):
    entries = entries_of(game)
    scene = json.loads(entries["scene.json"])
    card = title_card(scene["root"])
    figure = card and entries.get(scene["pics"][card["figure"]["pic"]]["id"])
    if not figure:
        return None
    picture = "figures/game%d.webp" % grade
    keep(content / "img" / picture, figure)
    return {"name": card["name"]["text"]["s"], "picture": picture}


def main(content):
    units, abilities, games = table(content, "ReviewUnit"), table(content, "GameScoreTypeJson"), []
    for game in content.glob("ab/GamePrimaryT*.ab"):
        if not (named := re.fullmatch(r"GamePrimaryT(\d+)L(\d)", game.stem)):
            continue
        unit, level = map(int, named.groups())
        grade = (unit - 1) * LEVELS + level
        if unit <= len(units):
            looks = {"name": units[unit - 1]["levelname%d" % level], "picture": "course/game%d.webp" % grade,
                     "ability": abilities[grade - 1]["ScoreType"]}
        else:
            looks = beyond_course(content, game, grade)
        if looks:
            games.append({"unit": unit, "grade": grade, "code": "QB10099%05d" % grade, **looks})
    catalogue = {
        "units": [{"unit": number, "code": "QB_mobileUnit%d_column" % number, "name": unit["name"],
                   "picture": "course/unit%d.webp" % number} for number, unit in enumerate(units, 1)],
        "games": sorted(games, key=lambda game: game["grade"])}
    keep(content / "common/catalogue.json", json.dumps(catalogue, ensure_ascii=False).encode())


if __name__ == "__main__":
    main(Path(sys.argv[1]))
