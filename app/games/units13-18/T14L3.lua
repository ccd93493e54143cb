-- A wide belt of four lanes that runs from a chute down to four lettered carts. A friend pushes the parcels.
local guided = include "guided"
local solid = guided.solid
local lanes = { -216, 22.37, 264, 502 }

local function parcel(c, tape)
  return node { off = true, pic = solid(170, 150, rect(0, 0, 170, 150, 18, c), rect(0, 62, 170, 26, 0, tape), rect(33, 20, 104, 110, 18, "white")),
    label { "zimu", text = "A", style = "number", font = 92, y = 2 } }
end
local tones = { "coral", "sky", "leaf", "grape" }
local function carts(number)
  return node { "qianjingGame" .. number, x = 149, y = -279, off = true, each(lanes, function(x, lane)
    return node { x = x - 149, y = -6, pic = solid(216, 140, path("M0 0 H216 L200 124 Q198 140 182 140 H34 Q18 140 16 124z", tones[lane]), circle(108, 68, 54, "white")),
      label { text = string.char(60 + number * 4 + lane), style = "number", font = 84, y = 4 } }
  end) }
end
local function push(x, y) return { x = { 0, 0, .12, x, .35, 0 }, y = { 0, 0, .12, y, .35, 0 }, turn = { 0, 0, .12, -x / 3, .35, 0 } } end

return guided.lesson {
  theme = "factory", friend = "plum", intro = "左右划，送到一样的字母那里！",
  remote = { ["左右划，送到一样的字母那里！"] = "按左右方向键，送到一样的字母那里！",
    ["往左划，对准一样的字母！"] = "按向左键，对准一样的字母！", ["往下划，让它快快向前！"] = "按向下键，让它快快向前！" },
  voices = { PrimaryIntroduceT14L3Prologue1 = "往左划，对准一样的字母！", PrimaryIntroduceT14L3Prologue2 = "往下划，让它快快向前！" },
  sounds = { T14L3ChuansongdaiXunhuan = "EffectEngine", T14L3ZhujueChuchang = "EffectJump", T14L3YaokongYidong = "EffectSelect",
    T14L3WupingKuaisuXiahua = "EffectWhoosh", T14L3YunyunKu = "EffectSob", T14L3YunyunXiao = "EffectGiggle",
    T14L3ZuizhongShengli = "EffectFinishLevel", T14L3TimukuangYidong = "EffectCardFly" },
  steering { keys = { "Left", "Right", "Down" }, swipe = true },
  node { x = 70, y = -66, scale = .78,
    node { x = 143, y = 130, pic = solid(940, 836, rect(0, 0, 940, 836, 20, "#DCE3FA")) },  -- or the room's lamp shines between the lanes
    node { "chuansongdai_spine", each(lanes, function(x, lane) return guided.belt { w = 840, h = 228, x = x, y = 130, angle = -90, color = "#B4BDEB" } end) },
    node { "templates", parcel("#E8AC62", "#FFE9B8"), parcel("#F2C27E", "#C98A52"), parcel("#D9954A", "#FFF6E5") }, node { "xiangzi" },
    each(3, carts),
    node { x = 143, y = 480, pic = solid(1010, 150, rect(0, 0, 1010, 150, 26, "#7C8CF0"), rect(0, 116, 1010, 34, 14, "#5F6CD8")) },
    guided.arrow { "jiantou", angle = 180, x = -160, y = 250 }, guided.arrow { "jiantou2", angle = 270, x = -216, y = -140 } },
  node { x = -400, y = 4, pic = solid(270, 26, rect(0, 0, 270, 26, 13, "#8B97EE")) },
  node { "yunyun_spine", x = -400, y = 116, run = guided.clips { tuizuo = push(-40, 0), tuiyou = push(40, 0), tuiqian = push(0, -30) },
    mascot { friend = "plum", size = 210, arms = "hold" } },
  pill { "counter", text = "0/10", art = "package", w = 220, h = 68, font = 40, x = -420, y = -50, off = true },
  node { "texiao_yunyun_texiao", off = true, run = { Particles = { kind = 1, count = 60 } } },
}
