#!/usr/bin/env bash
# Are texts read as a teacher reads them, and do they become clips? Each line: a text, then its reading.
set -euo pipefail
cd "$(dirname "$0")/../.."

cases() {
  cat <<'CASES'
12个，2个，第2个，2楼|shi2er4ge5, liang3ge5, di4er4ge5, er4lou2
1只，11只，从1数到20|yi4zhi1, shi2yi1zhi1, cong2yi1 shu3 dao4 er4shi2
105，110，2000|yi4bai3 ling2 wu3, yi4bai3 yi1 shi2, liang3qian1
1+1=2|yi1 jia1 yi1 deng3yu2 er4
12 - 2 = ?|shi2er4 jian3 er4 deng3yu2 ji3?
3×□>6÷2|san1 cheng2 ji3 da4yu2 liu4 chu2yi3 er4
2:05，3-4岁|liang2dian3 ling2wu3fen1, san1 dao4 si4sui4
橘子，肚子，王子，朋友们|ju2zi5, du4zi5, wang2zi3, peng2you5men5
切成，装得上，进得多，得到|qie1cheng2, zhuang1de5 shang4, jin4de5 duo1, de2dao4
怎么转，转转转，向左转，把画转正|zen3me5 zhuan4, zhuan4zhuan4zhuan4, xiang4zuo2 zhuan3, ba3 hua4 zhuan3 zheng4
选中，抽中，选中间|xuan3 zhong4, chou1zhong4, xuan3 zhong1jian1
数数小动物，数出这个数|shu2shu5 xiao3 dong4wu4, shu3 chu1 zhe4ge5 shu4
一层一层，看一看，考考你|yi4ceng2 yi4ceng2, kan4yi5kan4, kao2kao5 ni3
慢慢地走，基地|man4man4de5 zou3, ji1di4
不对，对不对，过不去|bu2dui4, dui4bu5dui4, guo4bu5qu4
桌上，水里，里面，公里|zhuo1shang5, shui3li5, li3mian4, gong1li3
拼起来，想不出来，快过来，一起来|pin1qi5lai5, xiang3bu5chu1 lai2, kuai4guo4lai5, yi4qi3lai2
有只小狗只想睡一会儿|you3 zhi1 xiao2gou3 zhi2xiang3 shui4 yi2 hui4
我想买小雨伞，数一数每种小鸟，两种水果|wo2xiang3 mai2 xiao3 yu2san3, shu3yi5 shu3 mei2zhong3 xiao2niao3, liang2zhong3 shui2guo3
这个盒子里是哪个玩具|zhe4ge5 he2zi5li5 / shi4 na3ge5 wan2ju4
12块，27号，香喷喷，谁大谁小|shi2er4kuai4, er4shi2qi1hao4, xiang1pen1pen1, shei2da4shei2xiao3
机器人质检员，漂亮的相框|ji1qi4ren2zhi4jian3yuan2, piao4liang5de5 xiang4kuang4
想想看，奶奶，哪里|xiang2xiang5kan4, nai3nai5, na2li5
“每行”……2{er4}个|mei3hang2. er4ge5
CASES
}
diff <(cases) <(paste -d'|' <(cases | cut -d'|' -f1) <(cases | cut -d'|' -f1 | tools/pack/pinyin.py))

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
for wanted in $'Ask\t1.[0-9] s\t有2只猫。\tyou2 liang3zhi1 mao1.' $'TestTone\t3.0 s'; do
  grep -q "$wanted" <<<"$told" || { printf 'expected  %s\nbut got   %s\n' "$wanted" "$told"; exit 1; }
done
echo "$(cases | wc -l) texts are read as they should be"
