-- lights {title =, art =, ...}: a dark cottage and its board of tiles, for the lesson and its challenge
local stage = include "units19-24/stagecraft"

local function face(type, lit)
  local tone, ink = lit and "#FFD53F" or "#6F66B8", lit and "#B34A00" or "#FFFFFF"
  local sign = type == 5 and circle(60, 57, 44, lit and "#FFFBE0" or "#4A4190") .. art("light-bulb", 60, 57, 76, { alpha = lit and 1 or .7 })
    or turn(90 * (type - 1), 60, 57, path("M60 20 L92 56 H71 V92 H49 V56 H28z", ink, edge(ink, 5)))
  return picture(120, 120, rect(0, 4, 120, 116, 22, deep(tone, .35)) .. rect(0, 0, 120, 112, 22, down(light(tone, .22), tone)) .. sign)
end
local looks = { Anim = { clips = { tixing = { loop = true, scale = { 0, 1, .4, 1.16, .8, 1 }, turn = { 0, 0, .2, 6, .6, -6, .8, 0 } },
  shanshuo = { loop = true, alpha = { 0, 1, .3, .35, .6, 1 } } } } }
local function tile(name, type)
  return node { name, pic = face(type), run = looks, node { "liang", pic = face(type, true), off = true, anim = "fade" } }
end

local function panes(tone)
  return rect(44, 170, 64, 64, 10, tone) .. rect(172, 170, 64, 64, 10, tone) .. circle(140, 88, 24, tone)
    .. stroke("M76 170 v64 M44 202 h64 M204 170 v64 M172 202 h64", "#8A5A34", 5)
end
local cottage = picture(280, 300, group(clay { rim = 7, drop = 6 }, rect(22, 120, 236, 180, 12, "#E8CFAE"),
  path("M140 8 L274 136 H6z", "#D9566C", edge("#D9566C", 10))) .. rect(118, 212, 44, 88, 16, "#8A5A34") .. panes("#3D3580"), { pad = 16 })
local shine = picture(280, 300, circle(140, 170, 200, glow({ "#FFF3A0", 0, .7 }, { "#FFF3A0", 1, 0 })) .. panes("#FFE95C"), { pad = 80 })
local cable = picture(200, 90, stroke("M0 10 Q90 110 200 30", "#2A2460", 7), { pad = 6 })

return function(t)
  return lesson {
    theme = "night", title = t.title, art = t.art, friend = "plum", intro = "跟着箭头走，从哪块出发才能走完？",
    voices = { PrimaryIntroduceT20L2_1 = "跟着箭头走，从哪块出发才能走完？", PrimaryIntroduceT20L2_2 = "没有箭头指着的那块，就是起点！",
      PrimaryIntroduceT20L2_3 = "对啦，就是这样玩！" },
    sounds = { PrimaryIntroduceT20L2_4 = "EffectClink", PrimaryIntroduceT20L2_5 = "EffectWhoosh", PrimaryIntroduceT20L2_6 = "EffectCardFly" },
    node { pic = cable, x = -250, y = 10 },
    node { pic = cottage, x = -460, y = -10, node { "windows", pic = shine, off = true, anim = "fade" } },
    node { "Pool", off = true, each({ "ArrowUp", "ArrowRight", "ArrowDown", "ArrowLeft", "Kai" }, tile) },
    node { "tiban", x = 120, y = -700, run = { Tiban = { EnterPosition = { 120, -50 }, ExitPosition = { 120, -700 } } },
      node { pic = stage.board(570, 578, "#2F2A6E"), y = -4 }, node { "tiles" }, board { "Content", cell = 130 } },
    mascot { "Guozai", friend = "plum", size = 190, x = -900, y = -240, by_itself = false, arms = "point" },
    pill { "teaching", text = "教学", w = 150, h = 56, at = "top left", x = 101, y = -136, off = true },
    kids_of(t),
  }
end
