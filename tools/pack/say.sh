#!/usr/bin/env bash
# say.sh OUT.ogg "ni3 hao3": one spoken clip. Our voice "teacher" (assets/sound) reads pinyin; it never gets Chinese
# characters, most of which it would spell out. Then: trimmed, warmer, with a little room around it.
set -euo pipefail
espeak-ng --path=build/cache/espeak -v cmn-latn-pinyin+teacher -p 50 -s 128 -g 1 -a 90 --stdout "$2" |
  sox -t wav --ignore-length - -t wav -r 16000 - vol 0.6 silence 1 0.01 0.5% reverse silence 1 0.05 0.5% reverse \
    highpass 140 equalizer 260 1q +3 equalizer 3400 1q -4 lowpass 7500 pad 0 0.25 reverb 8 30 20 \
    reverse fade 0.12 reverse norm -3 2>/dev/null |
  oggenc -Q -q 0 --ignorelength -o "$1" -
