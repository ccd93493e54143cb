#!/usr/bin/env bash
# Lays out what the demonstrations of app/demo load: the service's folder ab/demo, which is their test server, and some
# files of the app's own. All are copies of what has been packed. Without that room it does nothing.
#   tools/pack_samples.sh build/content
set -euo pipefail
content=$1 scenes=$1/builtin/UIPanel served=$1/ab/demo
[ -e "$scenes/Demos.ab" ] || exit 0

copy() { cmp -s "$1" "$2" || install -D -p -m 644 "$1" "$2"; }

copy "$scenes/SampleBg.ab" "$served/bg.ab"
copy "$scenes/Sample5.ab" "$served/5.ab"
copy "$scenes/SampleTemplate.ab" "$served/gameprimaryt10000l1.ab"
copy "$content/img/prop/QB_prop_head1.webp" "$served/bg.webp"
copy "$content/img/prop/QB_prop_head5.webp" "$served/5.webp"
for face in "$content"/img/prop/QB_prop_head*.webp; do copy "$face" "$served/qembo-ab/test/image/${face##*/}"; done
copy "$content/img/prop/QB_prop_skin1.webp" "$served/qembo-ab/test/image/QB_prop_head22.webp"
copy assets/columns/QB_map_btn_column.json "$served/page/details"
copy app/demo/samples/token.json "$served/api/v1/sys/token"

for page in a b c d e f g; do copy "$scenes/Page${page^}Panel.ab" "$content/builtin/demo/page${page}panel.ab"; done
copy "$content/builtin/sound/BGMGame1.ogg" "$content/builtin/Sound/Bg/BGMGame888.ogg"
copy "$content/builtin/sound/EffectBell.ogg" "$content/builtin/Sound/Effect/Effect1000.ogg"
