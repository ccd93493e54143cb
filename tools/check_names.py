#!/usr/bin/env python3
"""Fails when two files define a type of the same name. The linker would keep one of them without a word, and only in a
build that holds both."""
import re
import sys
from collections import defaultdict
from pathlib import Path

OPENS = re.compile(r"namespace ?([\w:]*) ?\{$")
DEFINES = re.compile(r"(?:class|struct|enum class|enum) (\w+)(?: final)?(?: :[^:;][^;]*)?(?: \{|$)")


def types_in(file):
    spaces = []
    for line in file.read_text().splitlines():
        if opened := OPENS.match(line.split("  //")[0]):
            spaces.append(opened[1])
        elif line.startswith("}  // namespace") and spaces:
            spaces.pop()
        elif (defined := DEFINES.match(line)) and "" not in spaces:
            yield "::".join(spaces + [defined[1]])


homes = defaultdict(set)
for folder in "engine", "service", "app":
    for file in [*Path(folder).rglob("*.h"), *Path(folder).rglob("*.cpp")]:
        for name in types_in(file):
            homes[name].add(str(file))
twice = [f"{name} is defined in {' and '.join(sorted(files))}" for name, files in homes.items() if len(files) > 1]
sys.exit("\n".join(twice) or 0)
