#!/usr/bin/env bash
# Looks at packed scenes as a child would: too small or pale texts, cut words, touch areas that overlap.
#   tools/check.sh build/test [T4L1 ...]     all, or the named ones. What was good once is not looked at again.
set -euo pipefail
cd "$(dirname "$0")/.."
export look=$1/look SDL_VIDEODRIVER=${SDL_VIDEODRIVER:-offscreen} ASAN_OPTIONS=detect_leaks=0
shift
mkdir -p build/looks build/cache/good
export judge=$(cat tools/look/*.cpp engine/{draw*,text,layout}.cpp | sha1sum)  # what decides how a scene looks

check() {
  local result=build/looks/$(basename "$1" .ab) good=build/cache/good/$(cat "$1" - <<<"$judge" | sha1sum | cut -c1-24)
  [ -e "$good" ] && return
  "$look" "$1" "$result.png" --lint >"$result.log" 2>&1 || { cat "$result.log"; return 1; }
  touch "$good"
}
export -f check

[ $# -gt 0 ] || set -- '*'
for name in "$@"; do
  find build/content/builtin/{UIPanel,scene} -name "$name.ab"
  find build/content/ab -name "GamePrimary$name.ab" -name 'GamePrimaryT*'  # the others there are single voices
done | xargs -r -P "$(nproc)" -I{} bash -c 'check "$1"' check {}
