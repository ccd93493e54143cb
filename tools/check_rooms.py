#!/usr/bin/env python3
"""Fails when a file includes what it may not know. The table in ARCHITECTURE.md names the rooms of app/: each may include
those below it. Of the service the app knows what both must mean alike, and the service knows nothing of the app."""
import re
import sys
from pathlib import Path

TABLE = "ARCHITECTURE.md"
ROOMS = re.findall(r"^\| `(\w+)` \|", Path(TABLE).read_text(), re.MULTILINE)
SHARED = {"service/Course.h", "service/Money.h", "service/ReplyCode.h", "service/Streak.h"}
RUNS_A_SERVICE = "trial"


def room_of(path):  # of app/home/Map.h: home; of app/main.cpp: none
    parts = path.split("/")
    return parts[1] if parts[0] == "app" and len(parts) > 2 else None


def may_include(file, header):
    top, other = file.split("/")[0], header.split("/")[0]
    if top == "engine":
        return other == "engine"
    if top == "service":
        return other != "app"
    if other == "service":
        return header in SHARED or "_test." in file or room_of(file) == RUNS_A_SERVICE
    room, wanted = room_of(file), room_of(header)
    return not room or not wanted or ROOMS.index(room) <= ROOMS.index(wanted)


def faults():
    folders = {folder.name for folder in Path("app").iterdir() if folder.is_dir()}
    for room in sorted(folders ^ set(ROOMS)):
        yield f"{TABLE}: app/{room} is " + ("not in the table of rooms" if room in folders else "no room any more")
    if folders != set(ROOMS):
        return
    for top in "engine", "service", "app":
        for file in sorted(map(str, [*Path(top).rglob("*.h"), *Path(top).rglob("*.cpp")])):
            for number, line in enumerate(Path(file).read_text().splitlines(), 1):
                included = re.match(r'#include "(\w+/.+)"', line)
                if included and not may_include(file, included[1]):
                    yield f"{file}:{number}: may not include {included[1]}; see the rooms in {TABLE}"


sys.exit("\n".join(faults()) or 0)
