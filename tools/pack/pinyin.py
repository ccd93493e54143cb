#!/usr/bin/python3
"""Tells for each line of Chinese on its input how it is spoken: "xiao2niao3 fei1le5!", with 5 for the neutral tone.

The syllables of a word are written together, and at " / " a long phrase draws breath. What cannot be spoken gets a line
that begins with "!" and says why.

The table assets/sound/readings.txt guesses first. Then, each over the one before: the rules below, the words of
assets/sound/words.txt, the tones of 一 and 不, and what is set by hand behind a character: 数{shu3}.
"""
import sys
import unicodedata
from pathlib import Path

import icu
import regex

sys.dont_write_bytecode = True  # whatever lies in this folder counts as a part of the packer
from numerals import MEASURE, spell_out

NEUTRAL = "5"
NUMERAL = "[零一二三四五六七八九十百千万两几]"
VERB = (
    "[看听想试找数比猜算选点按摸拍摇转排摆拼连画说读念做玩走跑跳飞游爬叠搭推拉拿放装换分称量记认学帮等问查填圈涂剪折翻搬"
    "洗擦吃喝尝闻唱踢打敲接抓捉夹捞钓挖躲藏滑滚开站坐停住写答变修补配凑射投扔吹瞧动穿收切倒移挪碰追赢过睡笑长来赶够受拖考]")
RESULT = "[到见上下出起开住动完清着了过进掉懂对准来去]"

# A pattern, and how the characters that it matches are read; a bare 5 keeps the sound and takes the tone away.
RULES = [(regex.compile(pattern), reading.split()) for pattern, reading in (
    # Endings and particles
    (r"(?<=\p{Han})(?<![电原分男女父母孔瓜莲棋王亲])子(?![弹女])", "zi5"),
    ("们", "men5"),
    ("(?<!目)的(?!确|士(?!兵))|(?<=[题节数]目)的", "de5"),
    ("(?<=[石木骨舌馒枕拳罐斧指里外前后])头(?![发顶上像])", NEUTRAL),
    ("(?<=[这那哪块鱼鸟猫虫孩])儿(?![童子歌])", "er5"),
    (r"(?<=\p{Han})[啦呀哇啊哟嘛](?!\p{Han})", NEUTRAL),
    (r"(?<=\p{Han})[哦喔噢](?!\p{Han})", "o5"),
    (r"(?<=\p{Han})[咯喽啰](?!\p{Han})", "lou5"),
    (rf"(?<={NUMERAL}|[这那哪每半叠洗少上下])个(?!个|位(?!置)|子)", "ge5"),
    (r"(?<=\p{Han})(?<![公千英万百从往向朝])里(?![面边头程])", NEUTRAL),
    ("(?<=[子树桌床墙地路河海江冰车船台架板壁桩球星钮键图纸片面巾发袋包裹钩脑脚手身头脸标达岸草])上(?![下升学来去面边方楼错])", NEUTRAL),
    ("(?<=(?<![一不得])[出起过上下回进])[来去]", NEUTRAL),
    (rf"(?<={VERB}|[亮加合落掉冲钻升沉混闯救反绕])[出起过上下回进](?=[来去])", NEUTRAL),
    ("嗯", "en4"),
    ("谁", "shei2"),

    # 着, 了, 地, 得
    (rf"(?<={VERB}|[沿顺朝对照跟盯举带背挂亮横竖斜反])着(?![火急凉陆地迷])", "zhe5"),
    ("(?<=[找睡够猜摸][得不])着|(?<=[睡找点])着(?=[了啦])|着(?=[火急凉迷])", "zhao2"),
    (rf"(?<={VERB}[得不])了", "liao3"),
    (rf"(?<={VERB}|用)过(?=[的吗啦赞])", "guo5"),
    (r"(?<=\1(\p{Han})|又.又.|仔细|认真|小心|安全|顺利|正确|准确|快速|飞快|开心|高兴|勇敢|整齐|顺序|规律|不停|用力"
     rf"|耐心|完整|平均|一{MEASURE}一{MEASURE})地(?![上下面方图板球鼠洞点铁毯雷砖道址里])", "de5"),
    (rf"(?<={VERB}|[觉懂显多少好快慢高离靠进付沉升照烤])得(?![到分出数奖]|{NUMERAL}+[分颗个枚])", "de5"),
    ("(?<=[看找想算做认猜听说分])得(?=[到出])", "de5"),
    ("(?<=[你我们还就可总都])得(?=[先再把去找用快小想])", "dei3"),

    # Characters with several readings. Children count, turn and hit far more often than the dictionary expects.
    (rf"数(?=一?数|[一不得]?[清到完好对错出]|一[下遍]|着|[了过]|线段|{NUMERAL}+[个只遍]|[的得][快慢对])", "shu3"),
    ("(?<=数一|[先再来去请会你着地]|一起|仔细|认真|开始|分类|慢慢|往[前后左右上下]|从[左右上下头])数(?![字学量列轴独])", "shu3"),
    (rf"(?<=[个的单双奇偶总得步点次人位])(?<!一{MEASURE}一{MEASURE})数(?!一?数)", "shu4"),
    ("数数(?=[看小有这那它图一几])", "shu3 shu5"),
    (r"数数(?=[字量]|[的吧啦]|\P{Han}|$)", "shu3 shu4"),
    ("转", "zhuan4"),
    ("(?<=[旋翻扭]|[左右后掉])转(?!一?[转圈])|转(?=[弯身向正换变移告发账]|过[身头来])", "zhuan3"),
    ("(?<=[选抽打猜射击命投砸踢套点看][不得]?)中|中(?=奖)", "zhong4"),
    ("中(?=[间心央午文国等号])", "zhong1"),
    ("(?<!一|亲|密|急)切", "qie1"),
    (rf"(?<=[每这那哪同整横竖]|{NUMERAL})行(?![人走动驶星李])|行(?=[和与、]?列)", "hang2"),
    ("长(?=[大高出满胖成]|本领|得|着|什么样|[在了])(?<![最更很变加拉延样多]长)", "zhang3"),
    ("(?<=[最更很样多拉延])长|长(?=[方短度颈条])", "chang2"),
    ("重(?=[新复来叠合试播]|玩|听|放一)", "chong2"),
    ("(?<=[最更很样多轻太较])重(?![新复])|重(?=[量的])", "zhong4"),
    ("只", "zhi3"),
    (rf"(?<={NUMERAL}|[哪这那每半有])只(?!有|要|能|是)", "zhi1"),
    ("倒(?=[车水入进数退影]|着|过来|一杯|计时|牛奶|果汁)", "dao4"),
    ("空(?=[格位白缺地隙]|车位|着|出)|(?<=[填留])空", "kong4"),
    ("种(?=[树花菜下]|一[棵种]|萝卜)(?<![哪这那每各一二两三四五几]种)", "zhong4"),
    ("量(?=一[量下]|出)|(?<=量一|测)量", "liang2"),
    ("(?<=[归退交])还|还(?=给|回)", "huan2"),
    ("(?<![子炸导炮飞])弹(?=[琴跳簧起回出到]|钢琴|一弹)|(?<=反|弹一)弹", "tan2"),
    ("背(?=[着包上起]|书包)(?<![后的]背)", "bei1"),
    ("(?<![计规策])划(?!分)", "hua2"),
    ("盛(?=[饭汤水满]|一碗)", "cheng2"),

    # Doubled words: 看看, 妈妈. Not 转转转, nor the titles that end in a verb: 对对碰, 排排坐.
    (rf"(?<=({VERB}))(?<!\1\1|[数点长过飞滑]|一.|打开)\1(?!\1|[坐碰乐卡牌床板棋糖球]|[的地])", NEUTRAL),
    (r"(?<=([爸妈爷奶哥姐弟妹叔舅姑婆宝娃星猩谢泡洞]))\1", NEUTRAL),
)]

# 一 keeps its own tone where it is a number or a place in a row; between a verb and its echo, 一 and 不 have none.
PLAIN_ONE = regex.compile(
    r"(?<=[第十零初之唯统]|星期|数字(?=一[^共样起定个闪])|(?<!四)周|[百千万](?=一十))一"
    rf"|(?<=[二三四五六七八九]点?)一(?!{MEASURE}|[共起直定])"
    r"|一(?=[加减乘除月号日楼和与比是在的到二三四五六七八九十零]|[等大小]于|年级|排在|数到|开始|[前后]面)|一(?!\p{Han})")
LIGHT = regex.compile(
    rf"(?<=(?<!{NUMERAL}|[每这那哪第])(?!{NUMERAL})(\p{{Han}}))一(?=\1)|(?<=(?<!一)(\p{{Han}}))不(?=\2)"
    rf"|(?<={VERB}|[了对差])(?<!一动)不(?={RESULT}|[多及])(?!对)")

MARKS = dict(zip("。、:;—~·—， ", ".,,,,,,,,,"))
SILENT = regex.compile(r"""["'“”‘’《》「」()【】]|(?<=[会点玩花])儿(?![童子歌])""")


class Unspeakable(Exception):
    pass


# ---- what the tables tell ----

SOUND = Path(__file__).parents[2] / "assets/sound"


def table(name):
    lines = (SOUND / name).read_text().splitlines()
    return [line.split() for line in lines if line and not line.startswith("#")]


USUAL, OTHERWISE = {}, {}  # the reading of a character; of words in which it is another
for first, *rest in table("readings.txt"):
    if first.isascii():
        USUAL.update(dict.fromkeys(rest[0], first))
    else:
        OTHERWISE[first] = rest
LONGEST = max(map(len, OTHERWISE))
WORDS = [(regex.compile(word), syllables) for word, *syllables in table("words.txt")]
for word, syllables in WORDS:
    assert len(syllables) == len(word.pattern), f"words.txt: {word.pattern} needs one syllable for each character"
RECORDED = {syllable for syllable, *_ in table("syllables.txt")}


# ---- one line ----

def prepared(line):
    """The text as it is spoken, and the readings set by hand, by their places in it."""
    hint = "\ue000"  # stands in for one meanwhile, whose tone is no number to be spelt out
    hints = iter(regex.findall(r"\{([a-z]+[1-5])\}", line))
    plain = unicodedata.normalize("NFKC", regex.sub(r"\{[a-z]+[1-5]\}", hint, line))
    by_hand, text = {}, ""
    for character in SILENT.sub("", spell_out(plain)):
        if character == hint:
            by_hand[len(text) - 1] = next(hints)
        elif "\u4e00" <= character <= "\u9fff" or character in ",.!?" or character in MARKS:
            text += character
        else:
            raise Unspeakable(f"cannot say '{character}'; write it in Chinese characters")
    return text, by_hand


def guess(text):
    """From the end on, the longest word that the table knows."""
    syllables = []
    while text:
        word = next((text[-size:] for size in range(LONGEST, 1, -1) if text[-size:] in OTHERWISE), text[-1])
        syllables[:0] = OTHERWISE.get(word) or [USUAL.get(word) or MARKS.get(word, word)]
        text = text[:-len(word)]
    return syllables


def mend(text, syllables, rules):
    for pattern, reading in rules:
        for match in pattern.finditer(text):
            for place, wanted in enumerate(reading, match.start()):
                syllables[place] = syllables[place][:-1] + NEUTRAL if wanted == NEUTRAL else wanted


def bend(text, syllables):
    """一 and 不 rise before a falling tone, and fall before the others."""
    for place, character in enumerate(text):
        if character in "一不":
            after = "".join(syllables[place + 1:place + 2])
            rises = after.endswith("4") or text.startswith("个", place + 1)
            syllables[place] = ("yi" if character == "一" else "bu") + ("2" if rises else "4")
    mend(text, syllables, [(PLAIN_ONE, ["yi1"]), (LIGHT, [NEUTRAL])])


# Some single characters are as close to the next as in a word: 三只, 小鸟.
SMALL_NUMBER = regex.compile(rf"(?<!{NUMERAL})[二三四五六七八九]?十[一二三四五六七八九]?(?:{MEASURE}|号)?(?!{NUMERAL})")
CLOSE = regex.compile(rf"{NUMERAL}+{MEASURE}|[小大老每哪这那第很不没最再]\p{{Han}}")
BETWEEN_WORDS, BREATH = " ", " / "


def words_of(text):
    """Each word and where it begins."""
    borders = icu.BreakIterator.createWordInstance(icu.Locale.getChina())
    borders.setText(text)
    start = 0
    for end in borders:
        yield text[start:end], start
        start = end


def gaps_of(text, syllables):
    """What comes behind a syllable, by its place: nothing inside a word."""
    gaps, before = {}, ""
    for word, start in words_of(text):
        clings = syllables[start].endswith(NEUTRAL) or (before and CLOSE.fullmatch(before + word))
        if not clings:
            gaps[start - 1] = BETWEEN_WORDS
        before = "" if clings else word
    for word in (SMALL_NUMBER, *(word for word, _ in WORDS)):
        for match in word.finditer(text):
            for place in range(match.start(), match.end() - 1):
                gaps.pop(place, None)
    for phrase in LONG.finditer(text):
        breath = breath_in(phrase[0], lambda place: phrase.start() + place in gaps)
        if breath:
            gaps[phrase.start() + breath] = BREATH
    return gaps


# A long phrase draws breath near its middle, before what it says of its subject: 这个盒子里 / 是哪个玩具.
LONG = regex.compile(r"\p{Han}{8,}")
SHORTEST_PART = 3
OPENS = regex.compile(r"[在是有和给把让就都才也会要该还真更谁哪]|能(?![力量])|可以|已经|应该|一共|什么|怎么|用完[啦了]")
LEADS_ON = "的地得不很最再先就也都才又能会要想请快和在是有给把让被用从藏关躲挂放铺叫打挨接该进"


def breath_in(phrase, is_word_end):
    places = [place for place in range(SHORTEST_PART - 1, len(phrase) - SHORTEST_PART)
              if is_word_end(place) and OPENS.match(phrase, place + 1) and phrase[place] not in LEADS_ON]
    return min(places, key=lambda place: abs(place + 1 - len(phrase) / 2), default=None)


def lift(text, syllables, gaps):
    """A third tone rises before another: first inside words, then from the last word to the first, so that the rises
    alternate, as in 我想|买|雨伞, wo2xiang2 mai3 yu2san3. It rises before a verb's light echo, too: 想想, but not 奶奶."""
    def rise(place):
        syllables[place] = syllables[place][:-1] + "2"

    def is_low(place):
        return syllables[place].endswith("3")

    for echo in regex.finditer(r"([^姐奶姥宝])(?=\1)", text):
        if is_low(echo.start()) and syllables[echo.end()].endswith(NEUTRAL):
            rise(echo.start())
    for gap in (None, BETWEEN_WORDS):
        for place in reversed(range(len(syllables) - 1)):
            if gaps.get(place) == gap and is_low(place) and is_low(place + 1):
                rise(place)


def check_recorded(text, syllables):
    if not regex.search(r"\p{Han}", text):
        raise Unspeakable("there is nothing to say")
    for character, syllable in zip(text, syllables):
        if syllable not in ",.!?" and syllable[:-1] not in RECORDED:
            raise Unspeakable(f"cannot say '{character}': {syllable} was never recorded; take another word")


def spoken(line):
    text, by_hand = prepared(line)
    syllables = guess(text)

    def set_by_hand():
        for place, syllable in by_hand.items():
            syllables[place] = syllable

    mend(text, syllables, [*RULES, *WORDS])
    set_by_hand()  # 一 and 不 follow the tone that is really said
    bend(text, syllables)
    set_by_hand()
    check_recorded(text, syllables)
    gaps = gaps_of(text, syllables)
    lift(text, syllables, gaps)
    words = "".join(syllable + gaps.get(place, "") for place, syllable in enumerate(syllables))
    return regex.sub(r" ?([,.!?])[ ,.!?]*", r"\1 ", words.lstrip(" ,.!?")).strip()


def main():
    for line in sys.stdin:
        try:
            print(spoken(line.rstrip("\n")))
        except Unspeakable as reason:
            print(f"!{reason}")


if __name__ == "__main__":
    main()
