#!/usr/bin/env bash
# Does every mistake in a scene stop the build, and say what is wrong? Each line: the message, then the scene.
set -euo pipefail
cd "$(dirname "$0")/../.."
work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT
failed=0 count=0

cases() {
  cat <<'CASES'
no theme 'medow'; did you mean meadow|return backdrop("medow")
/a: no field 'colour'; did you mean color|return backdrop("sea", { node { "a", colour = "sky" } })
/a: no picture 'elefant'; did you mean elephant|return backdrop("sea", { node { "a", pic = "elefant" } })
/a: no picture 'dinosaur'; did you mean sauropod, t-rex|return backdrop("sea", { node { "a", pic = "dinosaur" } })
/a: no colour 'corall'; did you mean coral|return backdrop("sea", { label { "a", text = "1", color = "corall" } })
/a: no motion 'hopp'; did you mean hop|return backdrop("sea", { node { "a", anim = { 0.3, "hopp" } } })
/a: touch area 60x90 is below 88|return backdrop("sea", { node { "a", button = true, w = 60, h = 90 } })
no node 'panal'; did you mean panel|return backdrop("sea", { run = { X = { a = ref "panal" } }, node { "panel" } })
'b' names several nodes|return backdrop("sea", { run = { X = { a = ref "b" } }, node { "b" }, node { "b" } })
X.a: a list cannot hold the name b|return backdrop("sea", { run = { X = { a = { "1", b = "2" } } } })
/a: 'x' must be a number|return backdrop("sea", { node { "a", x = "3" } })
line 1: 'w' is missing|return backdrop("sea", { panel { "a" } })
line 1: '}' expected|return backdrop("sea", { node { "a" )
line 1: no word 'crad'|return backdrop("sea", { crad and node { "a" } })
.lua: clip Ask: cannot say 'B'|return backdrop("sea", { voices = { Ask = "请找出B！" } })
.lua: clip Ask: cannot say '俩'|return backdrop("sea", { voices = { Ask = "它们俩一样吗？" } })
CASES
}

while IFS='|' read -r message scene; do
  count=$((count + 1))
  echo "$scene" >"$work/case$count.lua"
  if said=$(flock build/content.lock build/pack "$work/case$count.lua" 2>&1) || [[ $said != *"$message"* ]]; then
    printf 'expected  %s\nbut got   %s\n' "$message" "$said"
    failed=1
  fi
done < <(cases)
[ $failed = 0 ] && echo "$count mistakes in scenes are told"
exit $failed
