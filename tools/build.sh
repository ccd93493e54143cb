# What ./run and ./test share. They source it in the repository's folder.

# Every build folder and every copy of the repository finds what another has compiled.
export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 CCACHE_INODECACHE=1 CCACHE_MAXSIZE=20G
export CCACHE_SLOPPINESS=pch_defines,time_macros  # a file that changes while it is compiled must not be kept
# What is compiled in a folder with a blank in its name would tell all others of headers that lie there.
[[ $PWD != *" "* ]] || export CCACHE_DIR=$PWD/build/ccache
export ASAN_OPTIONS=quarantine_size_mb=32:malloc_context_size=12
export LSAN_OPTIONS="suppressions='$PWD/tools/leaks.txt':print_suppressions=0"

# take_folder NAME: sets $folder to the first of build/NAME, build/NAME-2, ... that nobody else is using.
take_folder() {
  local number=1
  folder=build/$1
  while mkdir -p $folder && exec 7>$folder/in-use && ! flock -n 7; do folder=build/$1-$((++number)); done
  # In a copy or after a move it would still build the sources of the old place.
  local sources
  sources=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' $folder/CMakeCache.txt 2>/dev/null) || true
  [ "$sources" -ef . ] || find $folder -mindepth 1 ! -name in-use -delete
}

# One Ctrl+C ends all that a build has begun, for what runs in the background does not hear it.
end_all() {
  trap '' TERM
  kill 0
  exit 130
}

# A full disk fails each build at another step. What to do about it is told last.
tell_full_disk() {
  [ $? != 0 ] || return 0
  local place
  for place in "$PWD" "${TMPDIR:-/tmp}"; do
    [ "$(df --output=avail -BM "$place" | tr -dc 0-9)" -gt 100 ] ||
      echo "the disk is full: make room for 3 GB at $place, then start again" >&2
  done
}

# What one start with sudo has made is root's, and would fail each later one at another step.
check_owner() {
  local foreign
  foreign=$(find . build data -maxdepth 2 ! -type l ! -writable -print -quit 2>/dev/null) || true  # there may be no data yet
  [ -n "$foreign" ] || return 0
  if [ -O . ]; then
    echo "$foreign belongs to $(stat -c %U "$foreign"): 'sudo chown -R $(id -un) \"$PWD\"' gives all to you" >&2
  else
    echo "$PWD belongs to $(stat -c %U .): clone the app into a folder of your own" >&2
  fi
  exit 1
}

# prepare KIND [NAME ...]: a folder, set up for the base and what the names need. KIND is test (sanitizers) or run.
# With ROOM=order the folder is one of that name, which keeps what was built for these names; with CXX=clang++ another
# compiler has one of its own.
prepare() {
  local options=(-DCMAKE_BUILD_TYPE=Release) name=$1
  [ "$1" = run ] || options=(-DCMAKE_BUILD_TYPE=Debug -DSANITIZE=ON)
  [ $# = 1 ] || name+=-${ROOM:-some}
  name+=${CXX:+-${CXX##*/}}
  trap end_all INT
  trap tell_full_disk EXIT
  check_owner
  case $1-$(id -u) in
    run-0) ./setup code ;;  # the compiler can begin while the rest arrives
    test-0) ./setup tests ;;
    run-*) ./setup run ;;  # sudo may ask for a password, which must not get lost among the lines of a build
    *) ./setup ;;
  esac
  take_folder "$name"
  tools/choose.py $folder "${@:2}"
  [ -e $folder/build.ninja ] || cmake -S . -B $folder -G Ninja "${options[@]}" >$folder/cmake.log
}

# in_one_line COMMAND ...: on a terminal, its newest steps are all that is seen, and all that it said when it fails.
in_one_line() {
  [ -t 1 ] || { "$@"; return; }
  local said=$folder/said status=0 each_step=1
  : >$said
  show_newest $said &
  local showing=$!
  "$@" >$said 2>&1 || status=$?
  kill $showing 2>/dev/null || true  # Ctrl+C has ended it, too
  printf '\r\033[K'
  [ $status = 0 ] || grep -v '^building ' $said >&2
  return $status
}
show_newest() {
  while kill -0 $$ 2>/dev/null; do
    printf '\r\033[K%s' "$(awk '/^building [0-9]+ of/ { built = $0; next } NF { other = $0 }
      END { print substr(built (built && other ? ", " : "") other, 1, 78) }' "$1")"
    sleep 0.3
  done
}

# compile TARGET ...: with a line of progress on a terminal, and elsewhere one for every fiftieth step.
compile() {
  if [ -t 1 ]; then
    NINJA_STATUS='building %f of %t: ' ninja -C $folder -j "${JOBS:-$(nproc)}" "$@"
  else
    NINJA_STATUS='building %f of %t: ' ninja -C $folder -j "${JOBS:-$(nproc)}" -k 12 "$@" | show_steps
  fi
}

show_steps() {  # at once, which Debian's awk does not
  local line number
  while IFS= read -r line; do
    case $line in
      building\ *)
        number=${line#building } number=${number%% *}
        ((number == 0 || number % ${each_step:-50})) || echo "${line%%:*}"
        ;;
      "ninja: Entering"* | "ninja: no work"* | "-- "* | ": && "* | /*/tools/compile\ *) ;;  # commands and their folder
      *) printf '%s\n' "$line" ;;
    esac
  done
}

pack() {
  tools/content.sh $(cat $folder/scenes)
  shoot_films
}

shoot_films() {
  ! plays_films || { compile film; tools/films.sh $folder; }
}
plays_films() { grep -q '^app/media/' $folder/sources.cmake; }

# build TARGET ...: programs and content side by side, for each has steps that leave most cores idle. With films=later
# they are left to the caller.
build() {
  local status=0
  tools/content.sh $(cat $folder/scenes) &
  local packing=$!
  compile "$@" || status=$?
  wait $packing || status=$?
  [ $status = 0 ] || return $status
  [ "${films:-}" = later ] || shoot_films
}
