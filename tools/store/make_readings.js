// Writes how Chinese is read: which characters have each syllable as their usual one, then the words in which some of
// theirs is another. Taken from the dictionary of the package pinyin-pro.
//   node tools/store/make_readings.js >assets/sound/readings.txt
const fs = require("fs");
const { pinyin } = require("pinyin-pro");

const read = (text) =>
  pinyin(text, { type: "all", toneType: "none", v: true, toneSandhi: false }).map(({ pinyin, num }) => pinyin + (num || 5));

// The 6,763 characters of everyday Chinese: the two levels of the standard that counts them.
const characters = [];
for (let row = 0xb0; row <= 0xf7; row++)
  for (let cell = 0xa1; cell <= (row === 0xd7 ? 0xf9 : 0xfe); cell++)
    characters.push(new TextDecoder("gbk").decode(Buffer.from([row, cell])));

const usual = new Map(characters.map((character) => [character, read(`猫${character}猫`)[1]])); // 了 alone is liao3
const bySyllable = {};
for (const [character, syllable] of usual) (bySyllable[syllable] ??= []).push(character);

const dictionary = fs.readFileSync(require.resolve("pinyin-pro"), "utf8");
const words = new Set([...dictionary.matchAll(/"(\p{sc=Han}{2,})":"/gu)].map(([, word]) => word));
const bends = (character) => "一不".includes(character); // which follows from its neighbours
const differs = (word) => read(word).some((syllable, i) => !bends(word[i]) && syllable !== usual.get(word[i]));
const isEveryday = (word) => [...word].every((character) => usual.has(character));

console.log("# Written by tools/store/renew.sh. What it gets wrong is mended in words.txt.");
for (const syllable of Object.keys(bySyllable).sort()) console.log(syllable, bySyllable[syllable].join(""));
for (const word of [...words].filter((word) => isEveryday(word) && differs(word)).sort()) console.log(word, ...read(word));
