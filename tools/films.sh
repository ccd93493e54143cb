#!/usr/bin/env bash
# Makes build/content/film from the packed scenes of app/media/films: FilmX becomes FilmX.mp4, and LiveX the stream
# LiveX/index.m3u8. Each is made once, and kept in build/cache by the content of its scene.
#   tools/films.sh build/test      the folder that holds the program `film`
set -euo pipefail
cd "$(dirname "$0")/.."
camera=$1/film content=build/content films=build/content/film cache=build/cache/films
music=$content/builtin/sound/BGMReport.ogg rate=25
export SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy ASAN_OPTIONS=detect_leaks=0:quarantine_size_mb=8
mkdir -p $films $cache

shoot() {  # shoot SCENE FOLDER OPTIONS...: the last option is the file to write
  local scene=$1 voices=$2/voices inputs=() delays="" tracks="" number=1
  shift 2
  "$camera" "$scene" voices "$voices"
  for voice in "$voices"/*.ogg; do
    number=$((number + 1))
    inputs+=(-i "$voice")
    delays+="[$number]aresample=44100,adelay=$(basename "$voice" .ogg):all=1[line$number];"
    tracks+="[line$number]"
  done
  "$camera" "$scene" pictures $rate |
    ffmpeg -nostdin -loglevel error -f rawvideo -pixel_format yuv420p -video_size 1280x720 -framerate $rate -i pipe: \
      -i $music "${inputs[@]}" \
      -filter_complex "$delays[1]volume=0.14[music];[music]${tracks}amix=$number:normalize=0,apad[sound]" \
      -map 0:v -map '[sound]' -shortest -colorspace bt709 \
      -c:v libx264 -preset veryfast -crf 25 -g $((2 * rate)) -threads 1 -c:a aac -b:a 64k "$@"
}

record() {  # record NAME SCENE FOLDER: the folder appears when its film is whole
  local work=$3.new
  echo "filming $1"
  rm -rf "$work" && mkdir -p "$work/film"
  if [[ $1 = Live* ]]; then
    mkdir "$work/film/$1"
    shoot "$2" "$work" -f hls -hls_time 2 -hls_playlist_type vod "$work/film/$1/index.m3u8"
  else
    shoot "$2" "$work" -movflags +faststart "$work/film/$1.mp4"
  fi
  mv "$work/film" "$3" && rm -r "$work"
}

make_film() {  # make_film NAME
  local scene=$content/builtin/UIPanel/$1.ab kept
  kept=$cache/$1-$(cat "$scene" tools/films.sh tools/film/*.cpp | sha1sum | cut -c1-16)
  [ "$kept" != "$(cat "$films/.$1" 2>/dev/null)" ] || return 0
  exec 9>"$cache/$1.lock"
  flock 9  # several builds may ask at once
  [ -d "$kept" ] || record "$1" "$scene" "$kept"
  rm -f "$films/.$1"  # until all of it is there
  cp -rf "$kept"/* $films/
  echo "$kept" >"$films/.$1"
}

shoots=()
for scene in app/media/films/[A-Z]*.lua; do
  make_film "$(basename "$scene" .lua)" &
  shoots+=($!)
done
for one in "${shoots[@]}"; do wait "$one"; done
