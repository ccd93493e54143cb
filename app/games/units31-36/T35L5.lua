-- A wall of coloured stones with torches on top, three fireworks, and the dragon above them.
local battle = include "battle"

local shatter = { sui = { scale = { 0, 1, .12, 1.2, .45, 0 }, turn = { 0, 0, .45, 50 } } }
local function stone(name, c, sign)
  return node { name, off = true, run = { Anim = { clips = shatter } }, pic = picture(75, 60, rect(2, 3, 71, 56, 12, deep(c, .3))
      .. rect(2, 1, 71, 52, 12, down(light(c, .3), c)) .. icon(sign, 37.5, 27, 36, "white")),
    node { "SelectImg", off = true, pic = picture(75, 60, rect(0, 0, 75, 60, 14, "#FFFFFF", 'opacity=".45"')
      .. path("M37 -14 l12 14 h-24z M37 74 l12 -14 h-24z M-14 30 l14 12 v-24z M89 30 l-14 12 v-24z", "ink"), { pad = 16 }) } }
end
local torch = picture(75, 60, path("M28 30 H47 L42 60 H33z", "#A9713F") .. rect(24, 28, 27, 8, 4, "sun") .. art("fire", 37.5, 8, 48), { pad = 20 })
local wall = picture(490, 540, group(clay { rim = 8, drop = 8 }, rect(0, 0, 490, 540, 30, down("#B9AEDD", "#9186C4")))
  .. rect(16, 14, 458, 500, 18, down("#F7F3FF", "#E4DCFA")) .. rect(16, 332, 458, 182, 18, "#FFD9B0"), { pad = 22 })
local fire_line = picture(530, 40, stroke("M26 20 H504", "white", 9) .. stroke("M26 20 H504", "#F5482E", 6, 'stroke-dasharray="14 11"')
  .. art("fire", 16, 16, 40) .. art("fire", 514, 16, 40), { pad = 6 })
local firework = picture(70, 170, rect(31, 100, 8, 70, 3, "wood") .. group(clay { rim = 4 }, rect(13, 44, 44, 80, 8, "coral"),
  path("M35 0 L66 50 H4z", "sun")) .. path(star_path(35, 84, 15), "white") .. stroke("M24 124 q-14 8 -10 22", "ink", 3))

local function rocket(i)
  return node { "rocket" .. i, x = (i - 2) * 150, pic = firework, node { "fuse", x = -20, y = -62 },
    node { "flame", pic = "fire", size = 60, y = -62, angle = 180 },
    run = { Anim = { clips = {
      still = { parts = { flame = { scale = { 0, 0 } } } },
      dianhuo = { seconds = 1, turn = { 0, 0, .2, 4, .4, -4, .6, 4, .8, -4, 1, 0 }, parts = { flame = { scale = { 0, .2, 1, 1 } } } },
      fashe = { y = { 0, 0, .3, 70, .6, 290 }, x = { 0, 0, .3, (2 - i) * 30, .6, (2 - i) * 130 + 30 }, ease = "even",
        parts = { flame = { scale = { 0, 1.4 } } } } } } } }
end

return lesson {
  theme = "desert", intro = "三个连一线，让火把落到红线下！",
  voices = { PrimaryIntroduceT35L5_1 = "三个连一线，让火把落到红线下！", PrimaryIntroduceT35L5_2 = "按确定键，选中蓝色的！",
    PrimaryIntroduceT35L5_4 = "把蓝色的往上换，三个连一线！", PrimaryIntroduceT35L5_5 = "再按向上键，把它换上去！" },
  sounds = { T35L5PanelEnter = "EffectWhoosh", T35L5LongDead = "EffectHorn", T35L5Exchange = "EffectCardTurn", T35L5Remove = "EffectClink",
    T35L5HuoBaFei = "EffectCardFly", T35L5RocketFire = "EffectSpray", T35L5RocketLaunch = "EffectLift",
    T35L5LongBeAttack = "EffectBurst", T35L5LongAttack = "EffectCrash" },
  fields = { huoJianList = ref "huojian", stepText = ref "bushu/Text", mask = ref "Mask" },
  node { "templates", stone("red", "coral", "heart"), stone("blue", "sky", "star"), stone("green", "leaf", "play") },
  node { "huoba", pic = torch, off = true },
  node { "BG_texiao", x = 330, y = 40, w = 520, h = 400, run = { Particles = { kind = 4, count = 8, loop = true } } },
  battle.fighter { "long_spine", faces = -1, x = 256, y = 400, node { pic = "dragon", size = 330, x = 70, y = 340 },
    node { "gongji_texiao", x = -90, y = 380, off = true, run = { Particles = { count = 30, image = stored("fire", 64) } } },
    node { "beigongji_texiao", x = 70, y = 340, off = true, run = { Particles = {} } } },
  node { "huojian", x = 294, y = -500, each(3, rocket) }, mascot { x = 560, y = -260, size = 150 },
  node { "tiban", x = -1260, node { pic = wall, x = 2.5, y = -59 }, node { "parent", x = -185, y = 420 },
    node { "fengexian_spine", run = { Anim = { clips = { flare = { scaleY = { 0, 1, .25, 2.2, .5, 1, .75, 2.2, 1, 1, 1.25, 2.2, 1.5, 1 } } } } }, pic = fire_line, x = 2.5, y = -120 },
    pill { "bushu", text = "7", art = "running-shoe", w = 150, h = 72, font = 48, x = 350, y = 190 },
    board { "cursorBoard", cell = 75, x = 2.5, y = -61 } },
  node { "Mask", w = 2400, h = 1400, off = true, run = { HollowOutMask = { color = "#33106B80" } },
    node { "hand", x = -462, y = -196, anim = "hint", run = { Anim = { clips = { hint = { loop = true, y = { 0, 0, .3, 0, 1, 64, 1.3, 64 } } } } }, finger { "pointer" } } },
  wipe { color = "orange" },
}
