#!/usr/bin/env bash
# Takes the pictures, the font and the readings of Chinese anew from the packages that package.json names, when one of them
# has a newer edition. What it makes is kept in the repository, so that nobody else needs those packages.
set -euo pipefail
cd "$(dirname "$0")/../.."
./setup store
(cd tools/store && npm install --silent --no-audit --no-fund)
packages=tools/store/node_modules

/usr/bin/python3 tools/store/import_art.py $packages assets/art

font=$packages/@expo-google-fonts/chiron-goround-tc
/usr/bin/python3 tools/store/make_font.py $font/700Bold/*.ttf assets/fonts/tangyuan-700.ttf "Tangyuan Round 700"
/usr/bin/python3 tools/store/make_font.py $font/900Black/*.ttf assets/fonts/tangyuan-900.ttf "Tangyuan Round 900"
cp $font/LICENSE_FONT assets/fonts/LICENSE

node tools/store/make_readings.js >assets/sound/readings.txt
