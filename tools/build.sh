# What ./run and ./test share. They source it in the repository's folder.

# Every build folder and every copy of the repository finds what another has compiled.
export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 CCACHE_INODECACHE=1 CCACHE_MAXSIZE=20G
export CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
export ASAN_OPTIONS=quarantine_size_mb=32:malloc_context_size=12
export LSAN_OPTIONS=suppressions=$PWD/tools/leaks.txt:print_suppressions=0

# take_folder NAME: sets $folder to the first of build/NAME, build/NAME-2, ... that nobody else is using.
take_folder() {
  local number=1
  folder=build/$1
  while mkdir -p $folder && exec 7>$folder/in-use && ! flock -n 7; do folder=build/$1-$((++number)); done
}

# prepare KIND [NAME ...]: a folder, set up for the base and what the names need. KIND is test (sanitizers) or run.
# With ROOM=order the folder is one of that name, which keeps what was built for these names.
prepare() {
  local options=(-DCMAKE_BUILD_TYPE=Release -DWHOLE=ON) name=$1
  [ $# = 1 ] || name+=-${ROOM:-some}
  [ "$name" = run ] || options=(-DCMAKE_BUILD_TYPE=Release)
  [ "$1" = run ] || options=(-DCMAKE_BUILD_TYPE=Debug -DSANITIZE=ON)
  ./setup code
  take_folder "$name"
  tools/choose.py $folder "${@:2}"
  [ -e $folder/build.ninja ] || cmake -S . -B $folder -G Ninja "${options[@]}" >$folder/cmake.log
}

# compile TARGET ...: with a line of progress on a terminal, and elsewhere one for every fiftieth step.
compile() {
  if [ -t 1 ]; then
    NINJA_STATUS='building %f of %t: ' ninja -C $folder -j "${JOBS:-$(nproc)}" "$@"
  else
    NINJA_STATUS='building %f of %t: ' ninja -C $folder -j "${JOBS:-$(nproc)}" -k 12 "$@" |
      awk '/^building [0-9]+ of/ { if ($2 > 0 && $2 % 50 == 0) { print $1, $2, $3, $4 + 0; fflush() } next }
           !/^(ninja: (Entering|no work)|-- |: && |\S*ccache )/ && !/^\/usr\/bin\/ccache / { print; fflush() }'
  fi
}

pack() {
  tools/content.sh $(cat $folder/scenes)
  shoot_films
}

shoot_films() {
  grep -q '^app/media/' $folder/sources.cmake || return 0  # only that room plays films
  compile film
  tools/films.sh $folder
}

# build TARGET ...: programs and content side by side, for each has steps that leave most cores idle.
build() {
  local status=0
  tools/content.sh $(cat $folder/scenes) &
  local packing=$!
  compile "$@" || status=$?
  wait $packing || status=$?
  [ $status = 0 ] || return $status
  shoot_films
}
