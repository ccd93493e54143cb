#!/usr/bin/env bash
# Makes build/content/film from the packed scenes of app/media/films: FilmX becomes FilmX.mp4, and LiveX the stream
# LiveX/index.m3u8. Only a film whose scene has changed is made again.
#   tools/films.sh build/test      the folder that holds the program `film`
set -euo pipefail
cd "$(dirname "$0")/.."
camera=$1/film content=build/content films=build/content/film music=build/content/builtin/sound/BGMReport.ogg rate=25
export SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy ASAN_OPTIONS=detect_leaks=0:quarantine_size_mb=8 LP_NUM_THREADS=1
mkdir -p $films
exec 9>$films.lock
flock 9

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
    ffmpeg -nostdin -loglevel error -f rawvideo -pixel_format rgba -video_size 1280x720 -framerate $rate -i pipe: \
      -i $music "${inputs[@]}" \
      -filter_complex "$delays[1]volume=0.14[music];[music]${tracks}amix=$number:normalize=0,apad[sound]" \
      -map 0:v -map '[sound]' -shortest -vf scale=out_color_matrix=bt709 -colorspace bt709 -pix_fmt yuv420p \
      -c:v libx264 -preset superfast -crf 25 -g $((2 * rate)) -threads 2 -c:a aac -b:a 64k "$@"
}

make_film() {  # make_film NAME: beside its place, then moved there
  local name=$1 scene=$content/builtin/UIPanel/$1.ab sum work made
  sum=$(cat "$scene" $music tools/films.sh tools/film/*.cpp | sha1sum)
  [ "$sum" != "$(cat "$films/.$name" 2>/dev/null)" ] || return 0
  echo "filming $name"
  work=build/cache/filming/$name
  rm -rf "$work" && mkdir -p "$work/$name"
  if [[ $name = Live* ]]; then
    made=$name
    shoot "$scene" "$work" -f hls -hls_time 2 -hls_playlist_type vod "$work/$made/index.m3u8"
  else
    made=$name.mp4
    shoot "$scene" "$work" -movflags +faststart "$work/$made"
  fi
  rm -rf "${films:?}/$made" && mv "$work/$made" $films/ && rm -r "$work"
  echo "$sum" >"$films/.$name"
}

shoots=()
for scene in app/media/films/[A-Z]*.lua; do
  make_film "$(basename "$scene" .lua)" &
  shoots+=($!)
done
for one in "${shoots[@]}"; do wait "$one"; done
