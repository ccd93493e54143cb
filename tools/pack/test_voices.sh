#!/usr/bin/env bash
# Are texts read as a teacher reads them, and do they become clips? Each line: a text, then its reading.
set -euo pipefail
cd "$(dirname "$0")/../.."

cases() {
  cat <<'CASES'
12个，2个，第2个，2楼|shi2 er4 ge4, liang3 ge4, di4 er4 ge4, er4 lou2
1只，11只，从1数到20|yi4 zhi1, shi2 yi1 zhi1, cong2 yi1 shu3 dao4 er4 shi2
105，110，2000|yi4 bai3 ling2 wu3, yi4 bai3 yi1 shi2, liang3 qian1
1+1=2|yi1 jia1 yi1 deng3 yu2 er4
12 - 2 = ?|shi2 er4 jian3 er4 deng3 yu2 ji3?
3×□>6÷2|san1 cheng2 ji3 da4 yu2 liu4 chu2 yi3 er4
2:05，3-4岁|liang3 dian3 ling2 wu3 fen1, san1 dao4 si4 sui4
橘子，肚子，王子，朋友们|ju2 zi5, du4 zi5, wang2 zi3, peng2 you5 men5
切成，装得上，得到|qie1 cheng2, zhuang1 de5 shang4, de2 dao4
怎么转，转转转，向左转|zen3 me5 zhuan4, zhuan4 zhuan4 zhuan4, xiang4 zuo3 zhuan3
选中，抽中，选中间|xuan3 zhong4, chou1 zhong4, xuan3 zhong1 jian1
数数小动物，数出这个数|shu3 shu5 xiao3 dong4 wu4, shu3 chu1 zhe4 ge5 shu4
一层一层，看一看，看看|yi4 ceng2 yi4 ceng2, kan4 yi5 kan4, kan4 kan5
慢慢地走，基地|man4 man4 de5 zou3, ji1 di4
不对，对不对，找不到|bu2 dui4, dui4 bu5 dui4, zhao3 bu5 dao4
“每行”……2{er4}个|mei3 hang2. er4 ge4
CASES
}
diff <(cases) <(paste -d'|' <(cases | cut -d'|' -f1) <(cases | cut -d'|' -f1 | node tools/pack/pinyin.js))

# One scene with a spoken clip and a recorded one, in a copy of the repository's outline that has such a recording.
work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT
cp -rs "$PWD"/{assets,tools} "$work"
ln -s "$PWD/build" "$work"
cd "$work"
mkdir -p assets/sound/recordings
sox -n assets/sound/recordings/TestTone.ogg synth 3 sine 440 vol 0.5
echo 'return backdrop("sea", { voices = { Ask = "有2只猫。", TestTone = "OK" } })' >scene.lua
told=$(build/pack --voices scene.lua)
for wanted in $'Ask\t1.[0-9] s\t有2只猫。\tyou3 liang3 zhi1 mao1.' $'TestTone\t3.0 s'; do
  grep -q "$wanted" <<<"$told" || { printf 'expected  %s\nbut got   %s\n' "$wanted" "$told"; exit 1; }
done
echo "$(cases | wc -l) texts are read as they should be"
