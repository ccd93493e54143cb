#!/usr/bin/env bash
# Makes build/content from the repository: fonts, sounds, voices and scenes. Only what has changed is made again.
#   tools/content.sh                       everything
#   tools/content.sh app/home/X.lua ...    only these scenes, and the pictures that all share
set -euo pipefail
cd "$(dirname "$0")/.."
cache=build/cache content=build/content
mkdir -p $cache $content
exec 9>$content.lock
if ! flock -n 9; then  # several people and tests may ask at once
  echo "waiting for another build, which makes pictures and sounds"
  flock 9
fi
./setup content
./setup run 9>&- &  # what only the running app needs arrives meanwhile
installing=$!

# Every filter of a drawing takes sheets of megabytes and frees them. Were they given back to the system each time, the
# pictures would take twice as long.
export GLIBC_TUNABLES=glibc.malloc.mmap_threshold=0x2000000:glibc.malloc.trim_threshold=0x40000000
GLIBC_TUNABLES+=:glibc.malloc.top_pad=0x4000000:glibc.malloc.hugetlb=1

# changed FOLDER FILES...: have the files changed since `made FOLDER`?
changed() {
  local folder=$1
  shift
  sum=$(cat "$@" | sha1sum)
  [ "$sum" != "$(cat "$folder/.made" 2>/dev/null)" ] || return 1
  rm -f "$folder/.made"  # until all of it is there
}
made() { echo "$sum" >"$1/.made"; }

if changed $content/builtin/fonts assets/fonts/*; then
  mkdir -p $content/builtin/fonts
  tools/put assets/fonts/*.ttf $content/builtin/fonts
  made $content/builtin/fonts
fi
cat assets/LICENCES.md assets/fonts/LICENSE >$content/builtin/licences.txt

if changed $content/builtin/Config assets/tables/* assets/columns/names.json tools/pack/make_tables.lua; then
  mkdir -p $content/builtin/Config $content/ab $content/common/json
  lua5.4 tools/pack/make_tables.lua $content
  tools/put assets/tables/*.json $content/builtin/Config
  made $content/builtin/Config
fi

if changed $content/h5 assets/pages/*; then
  mkdir -p $content/h5
  tools/put assets/pages/* $content/h5
  made $content/h5
fi

packer=$cache/packer/$(cat tools/pack/*.{cpp,h} engine/seal.h | sha1sum | cut -c1-16)
make_packer() {  # side by side, for nothing can be drawn before it is there
  local parts=$cache/packer/parts
  mkdir -p $parts
  for source in tools/pack/*.cpp; do basename "$source" .cpp; done |
    xargs -P "$(nproc)" -I{} g++ -std=c++20 -O2 -Wall -Wextra -Werror -Wno-restrict -iquote. \
      $(pkg-config --cflags librsvg-2.0 cairo libwebp lua5.4) -c tools/pack/{}.cpp -o $parts/{}.o
  g++ $parts/*.o -o $packer.$$ $(pkg-config --libs librsvg-2.0 cairo libwebp lua5.4 zlib)
  mv $packer.$$ $packer
  rm -r $parts
}
if [ ! -x $packer ]; then
  echo "building the packer"
  make_packer &
  packing=$!
fi

if changed $content/builtin/sound tools/pack/make_sounds.sh assets/sound/{effects.tsv,music/*}; then
  echo "making music and sounds"
  tools/pack/make_sounds.sh $content/builtin/sound
  made $content/builtin/sound
fi

[ ! "${packing:-}" ] || wait $packing
ln -sfr $packer build/pack
[ $# = 0 ] || set -- "$@" assets/kit/common.lua assets/scenes/*.lua assets/pictures/*.lua
build/pack "$@"
tools/pack_scripts.py $content
tools/pack_catalogue.py $content
tools/pack_samples.sh $content

# The build record: devices forget what they fetched of an older build.
mkdir -p $content/{ab,img,builtin/Data}
packed=$(find $content/{ab,img} -type f -printf '%T+\n' | sort | tail -n 1)
printf '{"buildTime":"%s"}' "$packed" >build/record
mv build/record $content/builtin/Data/config_platform.json

# What this app shares with its service, the key of its tokens and the salt of its order signs: two capitals, six
# digits. They stay as long as the folder.
letters=({A..Z})
for secret in $content/builtin/Data/{shared_key,pay_salt}.txt; do
  [ ! -s $secret ] || continue
  printf '%s%s%06d\n' "${letters[SRANDOM % 26]}" "${letters[SRANDOM % 26]}" $((SRANDOM % 1000000)) >build/key
  mv build/key $secret
done
wait $installing
