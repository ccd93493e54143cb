// Writes the digits and signs of a text in characters, as a teacher reads them: "2个" is 两个, "12-2=?" 十二减二等于几?
const DIGITS = "零一二三四五六七八九";
const PLACES = [[1e8, "亿"], [1e4, "万"], [1000, "千"], [100, "百"], [10, "十"]];
const SIGNS = { "+": "加", "-": "减", "−": "减", "×": "乘", "*": "乘", "÷": "除以", "=": "等于", ">": "大于", "<": "小于" };

// What is counted with 两. 月, 号, 楼 and 年级 are missing on purpose: they name a place in a row, with 二.
const MEASURE =
  "(?:[个只条头匹根块颗粒张片本把辆架艘台件双对朵棵盏杯碗盘瓶盒包袋箱串枚支节层排行列格步次遍下圈回轮局关题道" +
  "种样组队堆份位名人岁天周点秒分元角毛斤克米倍面边座间扇顶段幅首句笔口声站页桶筐篮束滴门场色半跳]" +
  "|年(?!级)|小时|星期|厘米|千克|公[斤里])";
// These only begin like a measure word: 2排在前面, 2下面是几.
const NO_MEASURE = "(?![排站跳][在到]|下[面边方]|对[应不吗了]|分[成给])";

const digitByDigit = (digits) => digits.replace(/\d/g, (digit) => DIGITS[digit]);

function placeByPlace(number) {
  if (number < 10) return DIGITS[number];
  const [size, name] = PLACES.find(([size]) => number >= size);
  const times = Math.floor(number / size);
  const rest = number % size;
  const head = (times === 2 && size >= 1000 ? "两" : placeByPlace(times)) + name;
  if (rest === 0) return head;
  return head + (rest < size / 10 ? "零" : "") + placeByPlace(rest);
}

function whole(digits) {
  const isCode = digits.startsWith("0") || digits.length > 9;
  return isCode ? digitByDigit(digits) : placeByPlace(Number(digits)).replace(/^一十/, "十");
}

function clock(hour, minute) {
  if (minute === "00") return `${Number(hour)}点`;
  return `${Number(hour)}点${whole(minute)}分`;
}

const pattern = (source) => new RegExp(source, "gu");
const SIGN = "[-−+×*÷=<>]";
const BLANK = "(?:[?□]|\\( *\\)|_+)";

// In this order: each step sees what the ones before it have left.
const STEPS = [
  [/(?<=\d) +(?=\d)/g, ","],
  [pattern(` *(\\d|${SIGN}) *`), "$1"],
  [/(\d\d?):(\d\d)(?!\d)/g, (_, hour, minute) => clock(hour, minute)],
  [/(?<!\d)[12]\d{3}(?=年)/g, digitByDigit],
  [/¥([\d.]*\d)/g, "$1元"],
  [/([\d.]*\d)%/g, "百分之$1"],
  [/(\d+)\/(\d+)/g, (_, above, below) => `${whole(below)}分之${whole(above)}`],
  [/(\d+)\.(\d+)/g, (_, units, decimals) => `${whole(units)}点${digitByDigit(decimals)}`],
  [/(?<=\d)[~–](?=\d)|(?<=\d)-(?=\d+岁)|(?<=第\d+)-(?=\d)/g, "到"],
  [pattern(`${BLANK}(?=${SIGN})|(?<=${SIGN})(?:□|\\( *\\)|_+)`), "几"],
  [pattern(`(?<=${SIGN})\\?`), "几?"],
  [pattern(SIGN), (sign) => SIGNS[sign]],
  [pattern(`(?<!\\d|第|第\\d+[到,、和]|星期|周)2(?=${NO_MEASURE}${MEASURE})`), "两"],
  [/\d+/g, whole],
];

const spellOut = (text) => STEPS.reduce((text, [from, to]) => text.replace(from, to), text);

module.exports = { spellOut, MEASURE };
