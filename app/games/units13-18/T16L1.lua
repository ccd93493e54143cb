-- A chest of nine boxes in the raccoon's school, and a tray of number cards.
local parts, dots = include "adventure", include "dots"
local step, size = 114, 104
local function digit(text) return label { "shuzi", text = text, style = "number", font = 54, y = 16, node { y = -40, dots(9, 74, tonumber(text)) } } end
local function card(text, off) return node { "card", pic = parts.block(96, 96, "#FFE27A"), off = off, digit(text) } end

local hollow = picture(size, size, rect(0, 0, size, size, 20, down("#7A4A2E", "#A06A42")))
local marked = picture(size, size, rect(4, 4, size - 8, size - 8, 18, "#FFE766", 'fill-opacity=".35" ' .. edge("#FFE766", 6)))
local function box(i)
  return node { "box" .. i, size = size, x = ((i - 1) % 3 - 1) * step, y = (1 - (i - 1) // 3) * step, focus(size, size, 20),
    node { "beimian", pic = hollow, label { text = "?", style = "button", font = 52, edge = false } },
    node { "face", pic = parts.block(size, size, "#FFFDF8"), off = true, digit "0" },
    node { "BoxNumberBG", pic = marked, off = true, anim = "pulse" }, card("0", true) }
end
local function ten(x, y) return pill { text = "10", w = 76, h = 50, font = 32, color = "#D8F5D0", x = x, y = y } end
local function line(name, w, h, y)
  return node { name, y = y, off = true, anim = "fade", pic = picture(w, h, rect(0, 0, w, h, 26, "none", edge("coral", 9)), { pad = 8 }) }
end

return lesson {
  theme = "school", intro = "三个数合起来是10，缺几？拖上去！", friend = "pear",
  remote = { ["三个数合起来是10，缺几？拖上去！"] = "三个数合起来是10，缺几？选数字！", ["横着竖着，合起来都是10！拖数字！"] = "横着竖着，合起来都是10！选数字！" },
  voices = { PrimaryIntroduceT16L1_2 = "竖着的三个数，合起来也是10，缺几？", PrimaryIntroduceT16L1_3 = "横着竖着，合起来都是10！拖数字！",
    T16L1NpcLaugh = "哈哈！" },
  sounds = { T16L1BoxEnter = "EffectWhoosh", T16L1BoxExit = "EffectWhoosh", T16L1CardFly = "EffectCardFly",
    T16L1BoxOver = "EffectCardTurn", T16L1DownCardOver = "EffectTitleIn", T16L1Partacle = "EffectReward" },
  parts.master { x = 1000, y = -50, size = 300 },
  node { pic = parts.framed(1190, 140, "wood", "#B9794A"), y = -278 },
  node { "boxTrans", x = -1120, y = 50, node { pic = parts.framed(480, 446, "#C9604A", "#E9B57C"), x = 44, y = -32 },
    each(3, function(i) return { ten(216, (2 - i) * step), ten((i - 2) * step, -202) } end),
    line("TitleH", 358, 122, step), line("TitleV", 122, 358, 0), node { "boxNumberPanle", each(9, box) } },
  row { "numberPanle", y = -276, gap = 18, off = true, each(10, function(i)
    local text = tostring(i - 1)
    return node { text, pic = parts.block(96, 96, "#FFE27A"), focus(96, 96, 20), digit(text), card(text) }
  end) },
  parts.sparks("Effect_Particle", { x = -145, y = 50 }),
}
