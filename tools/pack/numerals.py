"""Writes the digits and signs of a text in characters, as a teacher reads them: "2个" is 两个, "12-2=?" 十二减二等于几?"""
import regex

DIGITS = "零一二三四五六七八九"
PLACES = [(10**8, "亿"), (10**4, "万"), (1000, "千"), (100, "百"), (10, "十")]
SIGNS = {"+": "加", "-": "减", "−": "减", "×": "乘", "*": "乘", "÷": "除以", "=": "等于", ">": "大于", "<": "小于"}

# What is counted with 两. 月, 号, 楼 and 年级 are missing on purpose: they name a place in a row, with 二.
MEASURE = (
    "(?:[个只条头匹根块颗粒张片本把辆架艘台件双对朵棵盏杯碗盘瓶盒包袋箱串枚支节层排行列格步次遍下圈回轮局关题道"
    "种样组队堆份位名人岁天周点秒分元角毛斤克米倍面边座间扇顶段幅首句笔口声站页桶筐篮束滴门场色半跳]"
    "|年(?!级)|小时|星期|厘米|千克|公[斤里])")
# These only begin like a measure word: 2排在前面, 2下面是几.
NO_MEASURE = "(?![排站跳][在到]|下[面边方]|对[应不吗了]|分[成给])"


def digit_by_digit(digits):
    return "".join(DIGITS[int(digit)] for digit in digits)


def place_by_place(number):
    if number < 10:
        return DIGITS[number]
    size, name = next(place for place in PLACES if number >= place[0])
    times, rest = divmod(number, size)
    head = ("两" if times == 2 and size >= 1000 else place_by_place(times)) + name
    if rest == 0:
        return head
    return head + ("零" if rest < size // 10 else "") + place_by_place(rest)


def whole(digits):
    is_code = digits.startswith("0") or len(digits) > 9
    return digit_by_digit(digits) if is_code else regex.sub("^一十", "十", place_by_place(int(digits)))


def clock(hour, minute):
    return f"{int(hour)}点" + ("" if minute == "00" else f"{whole(minute)}分")


SIGN = "[-−+×*÷=<>]"
BLANK = r"(?:[?□]|\( *\)|_+)"

# In this order: each step sees what the ones before it have left.
STEPS = [(regex.compile(pattern), to) for pattern, to in (
    (r"(?<=\d) +(?=\d)", ","),
    (rf" *(\d|{SIGN}) *", r"\1"),
    (r"(\d\d?):(\d\d)(?!\d)", lambda match: clock(*match.groups())),
    (r"(?<!\d)[12]\d{3}(?=年)", lambda match: digit_by_digit(match[0])),
    (r"¥([\d.]*\d)", r"\1元"),
    (r"([\d.]*\d)%", r"百分之\1"),
    (r"(\d+)/(\d+)", lambda match: f"{whole(match[2])}分之{whole(match[1])}"),
    (r"(\d+)\.(\d+)", lambda match: f"{whole(match[1])}点{digit_by_digit(match[2])}"),
    (r"(?<=\d)[~–](?=\d)|(?<=\d)-(?=\d+岁)|(?<=第\d+)-(?=\d)", "到"),
    (rf"{BLANK}(?={SIGN})|(?<={SIGN})(?:□|\( *\)|_+)", "几"),
    (rf"(?<={SIGN})\?", "几?"),
    (SIGN, lambda match: SIGNS[match[0]]),
    (rf"(?<!\d|第|第\d+[到,、和]|星期|周)2(?={NO_MEASURE}{MEASURE})", "两"),
    (r"\d+", lambda match: whole(match[0])),
)]


def spell_out(text):
    for pattern, to in STEPS:
        text = pattern.sub(to, text)
    return text
