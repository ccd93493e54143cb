#!/usr/bin/env bash
# Makes build/content from the repository: fonts, sounds, voices and scenes. Only what has changed is made again.
#   tools/content.sh                       everything
#   tools/content.sh app/home/X.lua ...    only these scenes
set -euo pipefail
cd "$(dirname "$0")/.."
cache=build/cache content=build/content
mkdir -p $cache/made $content/builtin
exec 9>$cache/lock
flock 9  # several people and tests may ask at once

# changed NAME FILES...: have the files changed since `made NAME`?
changed() {
  local name=$1
  shift
  sum=$(cat "$@" | sha1sum)
  [ "$sum" != "$(cat "$cache/made/$name" 2>/dev/null)" ]
}
made() { echo "$sum" >"$cache/made/$1"; }

if ! cmp -s package-lock.json node_modules/.installed; then
  echo "fetching pictures, fonts and readings"
  npm ci --silent --no-audit --no-fund
  cp package-lock.json node_modules/.installed
fi

if changed art tools/pack/import_art.py node_modules/{@iconify-json/fluent-emoji,emojibase-data}/package.json; then
  /usr/bin/python3 tools/pack/import_art.py node_modules $cache/art
  echo "$sum" >$cache/art/version
  made art
fi

fonts=node_modules/@expo-google-fonts/chiron-goround-tc
if changed fonts tools/pack/make_font.py $fonts/package.json assets/LICENCES.md; then
  echo "cutting fonts"
  mkdir -p $content/builtin/fonts
  cut_font() { /usr/bin/python3 tools/pack/make_font.py $fonts/$1/*.ttf $content/builtin/fonts/$2.ttf "$3"; }
  cut_font 700Bold tangyuan-700 "Tangyuan Round 700" &
  cut_font 900Black tangyuan-900 "Tangyuan Round 900"
  wait $!
  cat assets/LICENCES.md $fonts/LICENSE_FONT >$content/builtin/licences.txt
  made fonts
fi

if changed sounds tools/pack/make_sounds.sh assets/sound/{effects.tsv,music/*}; then
  tools/pack/make_sounds.sh $content/builtin/sound
  made sounds
fi

if changed espeak assets/sound/teacher; then
  rm -rf $cache/espeak
  mkdir -p $cache/espeak
  cp -rs "$(espeak-ng --version | sed 's/.*Data at: //')" $cache/espeak/  # its data, and our voice among them
  cp assets/sound/teacher "$cache/espeak/espeak-ng-data/voices/!v/"
  made espeak
fi

pack=${PACK:-$cache/pack}
if [ -z "${PACK:-}" ] && changed pack tools/pack/*.{cpp,h}; then
  g++ -std=c++20 -O2 -I. tools/pack/{main,files,pictures,scenes,voices}.cpp -o "$pack" \
    $(pkg-config --cflags --libs librsvg-2.0 cairo libwebp lua5.4)
  made pack
fi
"$pack" "$@"
