#!/usr/bin/env python3
"""Fails when two files define a type of the same name, for the linker would keep one of them without a word, and only
in a build that holds both; when a free function is not spelt likeThis; and when includes are not sorted."""
import re
import sys
from collections import defaultdict
from pathlib import Path

OPENS = re.compile(r"namespace ?([\w:]*) ?\{$")
DEFINES = re.compile(r"(?:class|struct|enum class|enum) (\w+)(?: final)?(?: :[^:;][^;]*)?(?: \{|$)")
FREE_FUNCTION = re.compile(r"(?!using|friend)\w[\w:<>,&* ]+(?<!operator)[ &*>]([A-Z]\w*)\(")

# The free functions whose names were given to us: see ARCHITECTURE.md. A new one is seldom among them.
GIVEN = set("""
AddNaviDown AddNaviLeft AddNaviRight AddNaviUp AddSelected AddUnSelected Angle_360 BuyProp CalculateResult CanMove
CloseWebView Description DoCountSign EnterEpisodePanel EnterVideoPanel FrushMapNumber GainCoins GenerateStarMap
GetAwardType GetCacheIndex GetConfigInfo GetDir GetEnemyGroupLevel GetEnemyLevelList GetGoodAdviceByScore
GetNeedAddBirdList GetNotEnoughPopType GetOrderUrl GetPopUpInfo GetRandAdvices GetRandomBirdLevel GetRandomLevel
GetRandomSingleIndexList GetRoundSelectList GetRoundVector2Int GetStageDetail GetSubTypeByCode GetUnitDetail
InitQuestion InnerOpenVideo JudgeMapSuit JudgePath KeyOfLocalVideoProgress OnClickAlbumBtn OnClickColumnBtn
OnClickContentBtn OnClickContentpkgBtn OnClickGameBtn OnClickImageBtn OnClickUnitBtn OnClickWebViewBtn
OnSelectColumnMenuBtn OpenContentPkg OpenContentVideo OpenDramaOrderPanel OpenOrderPanel OpenOrderPanelMark OpenPanel
OpenParentClassPanelApplet ParseConfigExtra ParseOrderProductConfig ParseOrderType ParseProductConfigBySkus
ParseShopMenu ParseTurntableResponse PayFailLog PaySuccessLog PrintTo RandomCorrectPos SetAsDefaultNavi
TryParseOrderBtnType TryParseProductTag UserTelNumeIsLegal
""".split())


def types_in(lines):
    spaces = []
    for line in lines:
        if opened := OPENS.match(line.split("  //")[0]):
            spaces.append(opened[1])
        elif line.startswith("}  // namespace") and spaces:
            spaces.pop()
        elif (defined := DEFINES.match(line)) and "" not in spaces:
            yield "::".join(spaces + [defined[1]])


homes = defaultdict(set)
faults = []
for folder in "engine", "service", "app":
    for file in [*Path(folder).rglob("*.h"), *Path(folder).rglob("*.cpp")]:
        lines = file.read_text().splitlines()
        for name in types_in(lines):
            homes[name].add(str(file))
        for number, (line, before) in enumerate(zip(lines, ["", *lines]), 1):
            if line.startswith("#include") and before.startswith("#include") and line < before:
                faults.append(f"{file}:{number}: the includes are not sorted: clang-format -i {file}")
            if (function := FREE_FUNCTION.match(line)) and function[1] not in GIVEN:
                faults.append(f"{file}:{number}: the free function {function[1]} is to be spelt likeThis")
faults += [f"{name} is defined in {' and '.join(sorted(files))}" for name, files in homes.items() if len(files) > 1]
sys.exit("\n".join(faults) or 0)
