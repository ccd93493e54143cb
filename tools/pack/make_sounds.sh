#!/usr/bin/env bash
# make_sounds.sh OUT: music and effects from assets/sound, each kept in build/cache/sounds by what it is made from.
set -euo pipefail
shopt -s inherit_errexit
out=$1 cache=build/cache/sounds
instruments=/usr/share/sounds/sf2/FluidR3_GM.sf2
mkdir -p "$out" $cache
work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT

play() {  # play ABC-FILE WAV LOUDNESS
  abc2midi "$1" -o "$1.mid" -quiet >/dev/null
  fluidsynth -ni -g "$3" -r 44100 -o synth.reverb.active=1 -o synth.dynamic-sample-loading=1 -F "$2" $instruments "$1.mid" >/dev/null
}

notes() {  # notes OGG INSTRUMENT TEMPO NOTES...
  local ogg=$1 instrument=$2 tempo=$3
  shift 3
  printf 'X:1\nM:none\nL:1/16\nQ:1/4=%s\nK:C\n%%%%MIDI program %s\n%s z16\n' "$tempo" "$instrument" "$*" >"$ogg.abc"
  play "$ogg.abc" "$ogg.wav" 1.0
  sox "$ogg.wav" "$ogg.cut.wav" silence 1 0.005 0.1% reverse silence 1 0.05 0.3% fade 0.05 reverse \
    norm "${level:--10}" channels 1 rate 32000
  oggenc -Q -q 1 "$ogg.cut.wav" -o "$ogg"
}
strong() { level=-4 notes "$@"; }  # drums, and what begins loudly and goes on softly
place() { level=-22 notes "$@"; }  # heard softly behind a game

synth() {  # synth OGG SOX-WORDS...
  local ogg=$1
  shift
  sox -R -n -r 32000 -c 1 -b 16 "$ogg.wav" synth "$@"
  oggenc -Q -q 1 "$ogg.wav" -o "$ogg"
}

# The piece is played twice and the second pass kept: the last notes ring on under the first ones, without a seam.
music() {  # music OGG ABC-FILE
  local bars beats tempo pass level
  bars=$(sed -n 's/^% bars: //p' "$2") beats=$(sed -n 's/^M:\(.\).*/\1/p' "$2") tempo=$(sed -n 's/^Q:1\/4=//p' "$2")
  pass=$(bc -l <<<"$bars * $beats * 60 / $tempo")
  cp "$2" "$1.abc"
  play "$1.abc" "$1.wav" 0.7
  sox "$1.wav" "$1.pass.wav" trim "$pass" "$pass"
  # All pieces are equally loud to an ear, which hears little of the bass and more of what is shrill.
  level=$(sox "$1.pass.wav" -n highpass 100 treble 4 1500 stats 2>&1 | awk '/^RMS lev/ { print $4 }')
  [ "$level" = -inf ] || sox "$1.pass.wav" "$1.cut.wav" gain -l "$(bc <<<"-21 - ($level)")" rate 32000
  [ -f "$1.cut.wav" ] || cp "$1.pass.wav" "$1.cut.wav"
  oggenc -Q -q 1 "$1.cut.wav" -o "$1"
}

# make NAMES HOW WORDS...: the sound under each of its names
make() {
  local how=$2 id ogg name
  names=$1 said=""  # seen by the trap, too
  shift 2
  id=$({ declare -f "$how" notes play; echo "$@"; [ "$how" != music ] || cat "$1"; } | sha1sum | cut -c1-24)
  ogg=$cache/$id.ogg
  if [ ! -f "$ogg" ]; then
    trap 'echo "cannot make $names: $said" >&2' EXIT
    said=$(LC_ALL=C "$how" "$work/$id.ogg" "$@" 2>&1)
    [[ $said != *"No space left"* ]]  # fluidsynth and sox cut the sound short then, and end well
    trap - EXIT
    tools/put "$work/$id.ogg" "$ogg"
  fi
  for name in $names; do tools/put "$ogg" "$out/$name.ogg"; done
}

jobs=() cores=$(nproc)
begin() {  # as many at once as there are cores
  [ ${#jobs[@]} -lt "$cores" ] || { wait "${jobs[0]}"; jobs=("${jobs[@]:1}"); }
  make "$@" &
  jobs+=($!)
}
for piece in assets/sound/music/*.abc; do begin "$(sed -n 's/^% clips: //p' "$piece")" music "$piece"; done
while IFS=$'\t' read -r names how words; do
  [[ $names == \#* || -z $names ]] || begin "$names" "$how" $words
done <assets/sound/effects.tsv
for job in "${jobs[@]}"; do wait "$job"; done
