#!/usr/bin/env python3
"""Chooses what is built, packed and tested for some names, so that a fault in one room stops no other.

    tools/choose.py FOLDER [NAME ...]      a name is a game, a folder of the sources, or the start of a file's name

The shared base is always there. Beyond it come the named files and all that they include. Without names: everything.
It writes four lists into FOLDER: sources.cmake, scenes (to pack), looks (to check) and filter (of the tests).
"""
import re
import sys
from pathlib import Path

BASE = {"core", "baselib", "ui", "net", "data", "res", "account", "content", "gameshell", "report", "home", "trial"}
FIRST_GAMES = "app/games/units01-03"  # what a page needs to lead anywhere
PLAY_LESSONS = {Path("app/trial/GameRoad_test.cpp"), Path("app/trial/FirstPress_test.cpp"),
                Path("app/trial/QuickPress_test.cpp")}
PLAY_ANY_GAME = {*PLAY_LESSONS, Path("app/trial/DayTaskRoad_test.cpp"),
                 Path("app/pk/PkMatch_test.cpp"), Path("app/tower/Tower_test.cpp"),
                 Path("app/trial/IndieRoad_test.cpp"), Path("app/indie/Hall_test.cpp"),
                 Path("app/trial/Everywhere_test.cpp"), Path("app/trial/Cuts_test.cpp")}  # each by that game's player
# A room whose faults show in the tests of others: they come along.
ALSO = {"gameshell": ["T1L2"], "net": ["Earnings_test"], "account": ["EyeShieldPanel_test"]}

FILES = sorted(file for top in ("engine", "service", "app") for file in Path(top).rglob("*") if file.is_file())


def is_test(file):
    return file.name.endswith("_test.cpp")


def is_scene(file):  # with a small first letter it is a part that scenes include
    return file.suffix == ".lua" and file.parts[0] == "app" and file.name[0].isupper()


def is_game(file):
    return file.is_relative_to("app/games")


def is_base(file):
    if file.parts[0] != "app" or len(file.parts) == 2:
        return True
    return file.parts[1] in BASE or file.is_relative_to("app/games/common")


def without_tests(folder):
    return {file for file in FILES if file.is_relative_to(folder) and not is_test(file)}


def named(name):
    in_folder = {file for file in FILES if name in file.parts[:-1]}
    demonstration = {file for file in FILES if file.is_relative_to("app/demo") and file.stem + "Panel" == name}
    return in_folder or {file for file in FILES if file.name.startswith(name)} or demonstration


def needs(file):
    """What must be built with a file: a game's shared core comes alone, any other room comes whole."""
    needed = set() if is_base(file) or is_game(file) else without_tests(Path(*file.parts[:2]))
    if file.suffix not in (".cpp", ".h"):
        return needed
    text = file.read_text()
    needed |= {Path(header) for header in re.findall(r'#include "(app/[^"]+)"', text)}
    needed |= {file.with_suffix(".cpp"), file.with_suffix(".lua")}
    if file.suffix == ".h" and "<gtest/gtest.h>" in text:  # a helper of tests has its body among the tests
        needed.add(file.with_name(file.stem.removesuffix("_test") + "_test.cpp"))
    has_tests = is_test(file) and re.search(r"^TEST|RegisterTest", text, re.MULTILINE)
    if has_tests or is_game(file):  # a game that it plays, or whose twin it is
        for game in re.findall(r'"(?:game )?(T\d+L\d)\b', text):
            needed |= {other for other in FILES if other.stem == game}
    for other in re.findall(r"^// Needs: (.*)", text, re.MULTILINE):  # rooms that a test reaches by their routes
        needed |= {each for name in other.split() for each in named(name) if not is_test(each)}
    return {each for each in needed if each.exists()}


def with_needs(files):
    chosen, waiting = set(), list(files)
    while waiting:
        file = waiting.pop()
        if file not in chosen:
            chosen.add(file)
            waiting += needs(file)
    return chosen


def test_filter(asked):
    """The suites of the named tests, and the cases that the tests over everything have for the named scenes."""
    patterns = {("*%s*" if is_game(file) else "*/%s") % file.stem for file in asked if is_scene(file)}
    for file in filter(is_test, asked):
        text = file.read_text()
        for suite in re.findall(r'(?:\bTEST(?:_F|_P)?\(|RegisterTest\(\s*")(\w+)', text):
            patterns |= {suite + ".*", "*/" + suite + ".*"}
    return ":".join(sorted(patterns))


def choose(names):
    asked = set()
    for name in [*names, *(other for name in names for other in ALSO.get(name, []))]:
        if not named(name):
            sys.exit("no game, folder or file is called '%s'" % name)
        asked |= named(name)
    start = asked | {file for file in FILES if is_base(file) and not is_test(file)}
    scenes = [file for file in asked if is_scene(file)]
    if any(map(is_game, scenes)):
        start |= PLAY_LESSONS
    if any(re.fullmatch(r"T6\d\dL\d", scene.stem) for scene in scenes):
        start.add(Path("app/trial/IndieRoad_test.cpp"))
    if not all(map(is_game, scenes)):
        start.add(Path("app/trial/Reach_test.cpp"))
    if not all(map(is_game, asked)):
        start |= without_tests(FIRST_GAMES)
    if asked & PLAY_ANY_GAME:
        games = [file for file in with_needs(start) if is_game(file) and is_scene(file)]
        start |= {test for game in games if (test := game.with_name(game.stem + "_test.cpp")).exists()}
    return with_needs(start), asked


def write(file, text):  # an untouched list spares CMake its run
    if not file.exists() or file.read_text() != text:
        file.write_text(text)


def lines(files):
    return "".join("%s\n" % file for file in sorted(files))


def cmake_list(name, files):
    return "set(%s\n%s)\n" % (name, lines(file for file in files if file.suffix == ".cpp"))


def main(folder, *names):
    chosen, asked = choose(names) if names else (FILES, [])
    folder = Path(folder)
    # Whoever names a file will change it. Of the others' tests each set of names has a few others.
    alone = [file for file in chosen if names and (file in asked or is_test(file))]
    write(folder / "sources.cmake", cmake_list("chosen", chosen) + cmake_list("alone", alone))
    write(folder / "scenes", lines(filter(is_scene, chosen)) if names else "")
    write(folder / "looks", lines(file.stem for file in asked if is_scene(file)))
    write(folder / "filter", test_filter(asked) if names else "*")


if __name__ == "__main__":
    main(*sys.argv[1:])
