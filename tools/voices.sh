#!/usr/bin/env bash
# Prints each clip of a scene: its name, its length in seconds, its text and how that is read.
#   tools/voices.sh T1L2 WinPanel ...      scenes by name or by file; `voices` is what the app itself says
set -euo pipefail
cd "$(dirname "$0")/.."
[ $# -gt 0 ] || { sed -n '2,3s/^# //p' tools/voices.sh >&2; exit 2; }

scenes=()
for name in "$@"; do
  file=$name
  [ -f "$file" ] || file=$(find app assets/scenes assets/sound -name "$name.lua" -print -quit)
  [ -n "$file" ] || { echo "no scene '$name'" >&2; exit 1; }
  scenes+=("$file")
done
tools/content.sh assets/kit/common.lua >&2  # the packer, and the pictures that scenes name
build/pack --voices "${scenes[@]}"
