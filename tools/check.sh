#!/usr/bin/env bash
# Looks at every packed scene as a child would: too small or pale texts, cut words, touch areas that overlap.
#   tools/check.sh build/run [T4L1]     all, or those whose names hold T4L1
set -euo pipefail
cd "$(dirname "$0")/.."
look=$1/look
[ -n "${2:-}" ] || tools/pack/test.sh
export SDL_VIDEODRIVER=${SDL_VIDEODRIVER:-offscreen} ASAN_OPTIONS=detect_leaks=0
find build/content/builtin/UIPanel build/content/builtin/scene build/content/ab -name "*${2:-}*.ab" -size +8k -print0 |
  xargs -0 -r -P 8 -I{} sh -c '"$1" "$2" "build/cache/$(basename "$2").png" --lint >"build/cache/$(basename "$2").log" 2>&1 ||
    { cat "build/cache/$(basename "$2").log"; exit 1; }' sh "$look" {}
