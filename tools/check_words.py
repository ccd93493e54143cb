#!/usr/bin/env python3
"""Fails when a text calls a thing by another name than the rest of the app does, or has half-width marks."""
import re
import sys
from pathlib import Path

NAMES = {
    "冰激凌": "冰淇淋", "雪糕": "冰淇淋", "听话拿": "听一听拿", "质检员": "检查员", "登陆": "登录",
    "数学力": "数学", "逻辑力": "逻辑", "初级课程": "基础课程", "中级课程": "提高课程", "高级课程": "进阶课程",
    "宝贝昵称": "孩子昵称", "过几天再来": "先去别处玩", "PK赛": "对战",
    "……\"": "…\"", "请爸爸妈妈开通": "给家长：开通", "请爸爸妈妈充值": "请爸爸妈妈来看看",
}
HALF_WIDTH = re.compile(r"[\u4e00-\u9fff][,!?]|[,!?][\u4e00-\u9fff]")
LOGGED = re.compile(r"Log::\w+\(")  # for engineers


def texts():
    for pattern in "app/**/*.lua", "app/**/*.cpp", "assets/**/*.lua", "assets/columns/*.json", "assets/pages/*.html":
        for file in sorted(Path().glob(pattern)):
            if file.name.endswith("_test.cpp"):
                continue
            for number, line in enumerate(file.read_text().splitlines(), 1):
                if not LOGGED.search(line):
                    yield file, number, line


def faults():
    for file, number, line in texts():
        for name, better in NAMES.items():
            if name in line:
                yield f"{file}:{number}: say “{better}”, not “{name}”"
        if file.suffix != ".cpp" and (found := HALF_WIDTH.search(re.sub(r'\["[^"]*"\]', "", line))):
            yield f"{file}:{number}: “{found[0]}” needs a full-width mark"


sys.exit("\n".join(faults()) or 0)
