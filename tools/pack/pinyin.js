// pinyin.js TEXTS READINGS: writes, line by line, how Chinese texts are read: pinyin with tone numbers, the only
// form that espeak-ng reads well. A wrong reading is set by hand behind the character, 数{shu3}, or once for all here:
const mended = {
  数一数: "shǔ yi shǔ", 数数: "shǔ shù", 行不行: "xíng bu xíng", 转一转: "zhuàn yi zhuàn", 转起来: "zhuàn qǐ lái",
  看看: "kàn kan", 试试: "shì shi", 星星: "xīng xing", 眼睛: "yǎn jing", 东西: "dōng xi", 清楚: "qīng chu",
  明白: "míng bai", 热闹: "rè nao", 钩子: "gōu zi", 弯弯曲曲: "wān wān qū qū", 一步一步: "yí bù yí bù",
  一站一站: "yí zhàn yí zhàn",
};
// "how" something is done: 慢慢地走, 跑得快
const particles = /(?<=\1(.))地|(?<=[跑飞跳走看听学做玩长变叠站说唱游吃摆排])得(?!到)/gu;

const fs = require("fs");
const { pinyin, customPinyin } = require("pinyin-pro");
customPinyin(mended);

const marks = { "，": ",", "。": ".", "！": "!", "？": "?", "、": ",", "：": ",", "；": ",", "…": "," };
const tones = /[\u0304\u0301\u030c\u0300]/g;

function numbered(syllable) {
  const letters = syllable.pinyin.normalize("NFD").replace(tones, "").normalize("NFC").replace("ü", "v");
  return letters + (syllable.num || 5);
}

function reading(line) {
  const byHand = {};
  let text = "";
  const marked = line.replace(particles, "$&{de5}");
  for (const [, character, wanted] of marked.matchAll(/(.)(?:\{([a-z]+[0-5])\})?/gu)) {
    if (wanted) byHand[text.length] = wanted;
    text += character;
  }
  let at = 0;
  const words = pinyin(text, { type: "all", toneSandhi: true }).map((part) => {
    const wanted = byHand[at];
    at += part.origin.length;
    return wanted || (part.isZh ? numbered(part) : marks[part.origin] || part.origin);
  });
  return words.join(" ").replace(/ +([,.!?])/g, "$1");
}

const [texts, readings] = process.argv.slice(2);
const lines = fs.readFileSync(texts, "utf8").split("\n").slice(0, -1);
fs.writeFileSync(readings, lines.map((line) => reading(line) + "\n").join(""));
