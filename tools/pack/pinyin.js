// pinyin.js: for each line of Chinese on its input, writes how it is spoken: "xiao2niao3 fei1le5!", with 5 for the
// neutral tone. The syllables of a word are written together, and at " / " a long phrase draws breath.
// What cannot be spoken gets a line that begins with "!" and says why.
//
// The dictionary guesses first. Then, each over the one before: the rules below, the words of assets/sound/words.txt,
// the tones of 一 and 不, and what is set by hand behind a character: 数{shu3}.
const fs = require("fs");
const { pinyin } = require("./pinyin-pro.js");
const { spellOut, MEASURE } = require("./numbers.js");

const NEUTRAL = "5";
const NUMERAL = "[零一二三四五六七八九十百千万两几]";
const VERB =
  "[看听想试找数比猜算选点按摸拍摇转排摆拼连画说读念做玩走跑跳飞游爬叠搭推拉拿放装换分称量记认学帮等问查填圈涂剪折翻搬" +
  "洗擦吃喝尝闻唱踢打敲接抓捉夹捞钓挖躲藏滑滚开站坐停住写答变修补配凑射投扔吹瞧动穿收切倒移挪碰追赢过睡笑长来赶够受拖考]";
const RESULT = "[到见上下出起开住动完清着了过进掉懂对准来去]";

// A pattern, and how the characters that it matches are read; a bare 5 keeps the sound and takes the tone away.
const RULES = [
  // Endings and particles
  ["(?<=\\p{sc=Han})(?<![电原分男女父母孔瓜莲棋王亲])子(?![弹女])", "zi5"],
  ["们", "men5"],
  ["(?<!目)的(?!确|士(?!兵))|(?<=[题节数]目)的", "de5"],
  ["(?<=[石木骨舌馒枕拳罐斧指里外前后])头(?![发顶上像])", NEUTRAL],
  ["(?<=[这那哪块鱼鸟猫虫孩])儿(?![童子歌])", "er5"],
  ["(?<=\\p{sc=Han})[啦呀哇啊哟嘛](?!\\p{sc=Han})", NEUTRAL],
  ["(?<=\\p{sc=Han})[哦喔噢](?!\\p{sc=Han})", "o5"],
  ["(?<=\\p{sc=Han})[咯喽啰](?!\\p{sc=Han})", "lou5"],
  [`(?<=${NUMERAL}|[这那哪每半叠洗少上下])个(?!个|位(?!置)|子)`, "ge5"],
  ["(?<=\\p{sc=Han})(?<![公千英万百从往向朝])里(?![面边头程])", NEUTRAL],
  ["(?<=[子树桌床墙地路河海江冰车船台架板壁桩球星钮键图纸片面巾发袋包裹钩脑脚手身头脸标达岸草])上(?![下升学来去面边方楼错])", NEUTRAL],
  ["(?<=(?<![一不得])[出起过上下回进])[来去]", NEUTRAL],
  [`(?<=${VERB}|[亮加合落掉冲钻升沉混闯救反绕])[出起过上下回进](?=[来去])`, NEUTRAL],
  ["嗯", "en4"],
  ["谁", "shei2"],

  // 着, 了, 地, 得
  [`(?<=${VERB}|[沿顺朝对照跟盯举带背挂亮横竖斜反])着(?![火急凉陆地迷])`, "zhe5"],
  ["(?<=[找睡够猜摸][得不])着|(?<=[睡找点])着(?=[了啦])|着(?=[火急凉迷])", "zhao2"],
  [`(?<=${VERB}[得不])了`, "liao3"],
  [`(?<=${VERB}|用)过(?=[的吗啦赞])`, "guo5"],
  ["(?<=\\1(\\p{sc=Han})|又.又.|仔细|认真|小心|安全|顺利|正确|准确|快速|飞快|开心|高兴|勇敢|整齐|顺序|规律|不停|用力" +
    `|耐心|完整|平均|一${MEASURE}一${MEASURE})地(?![上下面方图板球鼠洞点铁毯雷砖道址里])`, "de5"],
  [`(?<=${VERB}|[觉懂显多少好快慢高离靠进付沉升照烤])得(?![到分出数奖]|${NUMERAL}+[分颗个枚])`, "de5"],
  ["(?<=[看找想算做认猜听说分])得(?=[到出])", "de5"],
  ["(?<=[你我们还就可总都])得(?=[先再把去找用快小想])", "dei3"],

  // Characters with several readings. Children count, turn and hit far more often than the dictionary expects.
  [`数(?=一?数|[一不得]?[清到完好对错出]|一[下遍]|着|[了过]|线段|${NUMERAL}+[个只遍]|[的得][快慢对])`, "shu3"],
  ["(?<=数一|[先再来去请会你着地]|一起|仔细|认真|开始|分类|慢慢|往[前后左右上下]|从[左右上下头])数(?![字学量列轴独])", "shu3"],
  [`(?<=[个的单双奇偶总得步点次人位])(?<!一${MEASURE}一${MEASURE})数(?!一?数)`, "shu4"],
  ["数数(?=[看小有这那它图一几])", "shu3 shu5"],
  ["数数(?=[字量]|[的吧啦]|\\P{sc=Han}|$)", "shu3 shu4"],
  ["转", "zhuan4"],
  ["(?<=[旋翻扭]|[左右后掉])转(?!一?[转圈])|转(?=[弯身向正换变移告发账]|过[身头来])", "zhuan3"],
  ["(?<=[选抽打猜射击命投砸踢套点看][不得]?)中|中(?=奖)", "zhong4"],
  ["中(?=[间心央午文国等号])", "zhong1"],
  ["(?<!一|亲|密|急)切", "qie1"],
  [`(?<=[每这那哪同整横竖]|${NUMERAL})行(?![人走动驶星李])|行(?=[和与、]?列)`, "hang2"],
  ["长(?=[大高出满胖成]|本领|得|着|什么样|[在了])(?<![最更很变加拉延样多]长)", "zhang3"],
  ["(?<=[最更很样多拉延])长|长(?=[方短度颈条])", "chang2"],
  ["重(?=[新复来叠合试播]|玩|听|放一)", "chong2"],
  ["(?<=[最更很样多轻太较])重(?![新复])|重(?=[量的])", "zhong4"],
  ["只", "zhi3"],
  [`(?<=${NUMERAL}|[哪这那每半有])只(?!有|要|能|是)`, "zhi1"],
  ["倒(?=[车水入进数退影]|着|过来|一杯|计时|牛奶|果汁)", "dao4"],
  ["空(?=[格位白缺地隙]|车位|着|出)|(?<=[填留])空", "kong4"],
  ["种(?=[树花菜下]|一[棵种]|萝卜)(?<![哪这那每各一二两三四五几]种)", "zhong4"],
  ["量(?=一[量下]|出)|(?<=量一|测)量", "liang2"],
  ["(?<=[归退交])还|还(?=给|回)", "huan2"],
  ["(?<![子炸导炮飞])弹(?=[琴跳簧起回出到]|钢琴|一弹)|(?<=反|弹一)弹", "tan2"],
  ["背(?=[着包上起]|书包)(?<![后的]背)", "bei1"],
  ["(?<![计规策])划(?!分)", "hua2"],
  ["盛(?=[饭汤水满]|一碗)", "cheng2"],

  // Doubled words: 看看, 妈妈. Not 转转转, nor the titles that end in a verb: 对对碰, 排排坐.
  [`(?<=(${VERB}))(?<!\\1\\1|[数点长过飞滑]|一.|打开)\\1(?!\\1|[坐碰乐卡牌床板棋糖球]|[的地])`, NEUTRAL],
  ["(?<=([爸妈爷奶哥姐弟妹叔舅姑婆宝娃星猩谢泡洞]))\\1", NEUTRAL],
].map(([source, reading]) => [new RegExp(source, "gu"), reading.split(" ")]);

// 一 keeps its own tone where it is a number or a place in a row; between a verb and its echo, 一 and 不 have none.
const PLAIN_ONE = new RegExp(
  `(?<=[第十零初之唯统]|星期|数字(?=一[^共样起定个闪])|(?<!四)周|[百千万](?=一十))一|(?<=[二三四五六七八九]点?)一(?!${MEASURE}|[共起直定])` +
    "|一(?=[加减乘除月号日楼和与比是在的到二三四五六七八九十零]|[等大小]于|年级|排在|数到|开始|[前后]面)|一(?!\\p{sc=Han})",
  "gu",
);
const LIGHT = new RegExp(
  `(?<=(?<!${NUMERAL}|[每这那哪第])(?!${NUMERAL})(\\p{sc=Han}))一(?=\\1)|(?<=(?<!一)(\\p{sc=Han}))不(?=\\2)` +
    `|(?<=${VERB}|[了对差])(?<!一动)不(?=${RESULT}|[多及])(?!对)`,
  "gu",
);

const MARKS = { "。": ".", "、": ",", ":": ",", ";": ",", "—": ",", "~": ",", "·": ",", " ": "," };
const SILENT = /["'“”‘’《》「」()【】]|(?<=[会点玩花])儿(?![童子歌])/g;

class Unspeakable extends Error {}

function table(file) {
  const lines = fs.readFileSync(`${__dirname}/../../assets/sound/${file}`, "utf8").split("\n");
  return lines.filter((line) => line.trim() && !line.startsWith("#")).map((line) => line.trim().split(/\s+/));
}

const WORDS = table("words.txt").map(([word, ...reading]) => {
  if (reading.length !== word.length) throw new Error(`words.txt: ${word} needs one syllable for each character`);
  return [new RegExp(word, "g"), reading];
});
const RECORDED = new Set(table("syllables.txt").map(([syllable]) => syllable));

const withTone = (syllable, tone) => syllable.slice(0, -1) + tone;

// The text as it is spoken, and the readings set by hand, by their places in it.
function prepare(line) {
  const hints = [];
  const HINT = "\u{e000}"; // stands in for a hint meanwhile, whose tone is no number to be spelt out
  const plain = line.replace(/\{([a-z]+[1-5])\}/g, (_, syllable) => {
    hints.push(syllable);
    return HINT;
  });
  const byHand = new Map();
  const characters = [];
  for (const character of spellOut(plain.normalize("NFKC")).replace(SILENT, "")) {
    if (character === HINT) byHand.set(characters.length - 1, hints.shift());
    else if (/[\u4e00-\u9fff,.!?]/.test(character) || MARKS[character]) characters.push(character);
    else throw new Unspeakable(`cannot say '${character}'; write it in Chinese characters`);
  }
  return { text: characters.join(""), byHand };
}

function guess(text) {
  const parts = pinyin(text, { type: "all", toneType: "none", v: true, toneSandhi: false });
  return parts.map((part) => (part.isZh ? part.pinyin + (part.num || NEUTRAL) : MARKS[part.origin] || part.origin));
}

function mend(text, syllables, rules) {
  for (const [pattern, reading] of rules)
    for (const { index } of text.matchAll(pattern))
      reading.forEach((wanted, i) => {
        syllables[index + i] = wanted === NEUTRAL ? withTone(syllables[index + i], NEUTRAL) : wanted;
      });
}

// 一 and 不 rise before a falling tone, and fall before the others.
function bend(text, syllables) {
  for (const { 0: character, index } of text.matchAll(/[一不]/g)) {
    const beforeFalling = syllables[index + 1]?.endsWith("4") || text[index + 1] === "个";
    syllables[index] = (character === "一" ? "yi" : "bu") + (beforeFalling ? 2 : 4);
  }
  mend(text, syllables, [[PLAIN_ONE, ["yi1"]], [LIGHT, [NEUTRAL]]]);
}

// Some single characters are as close to the next as in a word: 三只, 小鸟.
const CLOSE = new RegExp(`^(?:${NUMERAL}+${MEASURE}|[小大老每哪这那第很不没最再]\\p{sc=Han})$`, "u");
const SEGMENTER = new Intl.Segmenter("zh", { granularity: "word" });
const BETWEEN_WORDS = " ", BREATH = " / ";

// What comes behind a syllable, by its place: nothing inside a word.
function gapsOf(text, syllables) {
  const gaps = new Map();
  let before = "";
  for (const { segment, index } of SEGMENTER.segment(text)) {
    const clings = syllables[index].endsWith(NEUTRAL) || (before && CLOSE.test(before + segment));
    if (!clings) gaps.set(index - 1, BETWEEN_WORDS);
    before = clings ? "" : segment;
  }
  for (const [word] of WORDS)
    for (const { 0: characters, index } of text.matchAll(word))
      for (let place = index; place < index + characters.length - 1; place++) gaps.delete(place);
  for (const { 0: phrase, index } of text.matchAll(LONG)) {
    const breath = breathIn(phrase, (place) => gaps.has(index + place));
    if (breath) gaps.set(index + breath, BREATH);
  }
  return gaps;
}

// A long phrase draws breath near its middle, before what it says of its subject: 这个盒子里 / 是哪个玩具.
const LONG = /\p{sc=Han}{8,}/gu;
const SHORTEST_PART = 3;
const OPENS = /^(?:[在是有和给把让就都才也会要该还真更谁哪]|能(?![力量])|可以|已经|应该|一共|什么|怎么|用完[啦了])/;
const LEADS_ON = /[的地得不很最再先就也都才又能会要想请快和在是有给把让被用从藏关躲挂放铺叫打挨接该进]/;

function breathIn(phrase, isWordEnd) {
  const offMiddle = (place) => Math.abs(place + 1 - phrase.length / 2);
  const places = [...phrase].map((_, place) => place).slice(SHORTEST_PART - 1, -SHORTEST_PART);
  return places
    .filter((place) => isWordEnd(place) && OPENS.test(phrase.slice(place + 1)) && !LEADS_ON.test(phrase[place]))
    .sort((a, b) => offMiddle(a) - offMiddle(b))[0];
}

// A third tone rises before another: first inside words, then from the last word to the first, so that the rises
// alternate, as in 我想|买|雨伞, wo2xiang2 mai3 yu2san3. It rises before a verb's light echo, too: 想想, but not 奶奶.
function lift(text, syllables, gaps) {
  const rise = (i) => (syllables[i] = withTone(syllables[i], 2));
  const isLow = (i) => syllables[i]?.endsWith("3");
  for (const { index } of text.matchAll(/([^姐奶姥宝])(?=\1)/g))
    if (isLow(index) && syllables[index + 1].endsWith(NEUTRAL)) rise(index);
  for (const gap of [undefined, BETWEEN_WORDS])
    for (let i = syllables.length - 2; i >= 0; i--) if (gaps.get(i) === gap && isLow(i) && isLow(i + 1)) rise(i);
}

function checkRecorded(text, syllables) {
  if (!/\p{sc=Han}/u.test(text)) throw new Unspeakable("there is nothing to say");
  syllables.forEach((syllable, i) => {
    if (/[,.!?]/.test(syllable) || RECORDED.has(syllable.slice(0, -1))) return;
    throw new Unspeakable(`cannot say '${text[i]}': ${syllable} was never recorded; take another word`);
  });
}

function reading(line) {
  const { text, byHand } = prepare(line);
  const syllables = guess(text);
  const setByHand = () => byHand.forEach((syllable, place) => (syllables[place] = syllable));
  mend(text, syllables, [...RULES, ...WORDS]);
  setByHand(); // 一 and 不 follow the tone that is really said
  bend(text, syllables);
  setByHand();
  checkRecorded(text, syllables);
  const gaps = gapsOf(text, syllables);
  lift(text, syllables, gaps);
  const words = syllables.map((syllable, i) => syllable + (gaps.get(i) ?? "")).join("");
  return words.replace(/^[ ,.!?]+/, "").replace(/ ?([,.!?])[ ,.!?]*/g, "$1 ").trim();
}

function readingOrReason(line) {
  try {
    return reading(line);
  } catch (error) {
    if (error instanceof Unspeakable) return `!${error.message}`;
    throw error;
  }
}

const lines = fs.readFileSync(0, "utf8").split("\n").slice(0, -1);
process.stdout.write(lines.map((line) => readingOrReason(line) + "\n").join(""));
