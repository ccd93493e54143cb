-- A pond between two banks, seen from above.
local vista, beast = include "vista", include "beasts"
local function shore(d) return path(d, down("#B3E67E", "#79CF63"), edge("#F6E7BE", 26)) end
function themes.pond()
  return rect(0, 0, 1600, 720, 0, down("#8BE3F2", "#4FC0EA"))
    .. times(12, function(i) return stroke(("M%d %d q14 -10 28 0 q14 10 28 0"):format(440 + i * 263 % 680, 120 + i * 47), "#FFFFFF", 4, 'opacity=".4"') end)
    .. shore("M-40 -40 H400 Q450 240 400 360 T330 760 H-40z") .. shore("M1640 -40 H1270 Q1250 300 1200 420 T1200 760 H1640z")
    .. place({ { 452, 190, 44 }, { 476, 566, 52 }, { 440, 630, 38 }, { 1170, 250, 48 }, { 1206, 190, 36 }, { 1150, 600, 44 } }, function(p)  -- lily pads
      return oval(p[1] + 4, p[2] + 8, p[3], p[3] * .62, "#2F8FC4", 'opacity=".35"') .. oval(p[1], p[2], p[3], p[3] * .62, ball("#9BE08A", "#4FB862")) .. path(("M%g %g l%g %g v%gz"):format(p[1], p[2], p[3], -p[3] * .2, p[3] * .4), "#58C3E8") end)
    .. art("lotus", 470, 548, 76) .. art("lotus", 1176, 236, 76) .. tree(196, 262, 180, "#63BE63") .. tree(300, 640, 210, "#57B45E") .. pine(1390, 330, 220, "#4FAE7A") .. tree(1330, 660, 200, "#63BE63")
    .. bush(200, 700, 120) .. bush(1300, 400, 110) .. rock(372, 430, 80) .. rock(1262, 250, 76) .. weed(412, 360, 90, "#3FA65E") .. weed(1232, 560, 100, "#3FA65E")
    .. blossoms { { 210, 400, 26 }, { 300, 420, 24 }, { 330, 560, 22 }, { 1330, 460, 26 }, { 1410, 520, 24 }, { 1290, 200, 22 } }
end
local stone = picture(150, 150, oval(75, 88, 70, 52, "#FFFFFF", 'opacity=".4"') .. oval(75, 86, 60, 44, "#8F88B0")
  .. group(clay { rim = 6 }, oval(75, 74, 60, 44, "#DDD8EC")) .. oval(56, 66, 9, 5, "#C3BCDC") .. oval(94, 86, 12, 6, "#C3BCDC"))
local glowing = picture(150, 150, oval(75, 78, 66, 52, "#FFF3A0", 'fill-opacity=".45" ' .. edge("#FFD91F", 8)))
local function jumper(name, body)
  return node { name, off = true, size = 100, run = { Anim = { clips = { tiao = { y = { 0, 0, .37, 70, .75, 0 }, ease = "thrown" } } } }, body }
end

return lesson {
  theme = "pond", intro = "看好野猪踩了哪些石头！", voices = { "照着野猪的路线，一块一块跳过去！" },
  remote = { ["照着野猪的路线，一块一块跳过去！"] = "照着野猪的路线，按方向键跳过去！" },
  sounds = { T17L4ShuichiPaopaoSheng = "EffectPond", T17L4ShikuaiFuchuShui = "EffectSplash", T17L4ShikuaiLuoshui = "EffectSplash",
    T17L4HuliZoulu = "EffectMove4", T17L4YezhuguaiTiao = "EffectJump", T17L4HuliTiao = "EffectJump", T17L4AO = "EffectError1",
    T17L4HuliDiaoxiaShui = "EffectSplash", T17L4GuozaiHuanhu = "EffectFinishLevel" },
  vista("banks", themes.pond()),
  node { y = -76, node { "stones" }, board { "board", cell = 150 },
    jumper("yezhu", node { pic = beast("boar", 130), y = 50 }), jumper("guozai", mascot { size = 130, y = 50 }),
    node { "splash", off = true, run = { Particles = { kind = 6, count = 30 } }, node { pic = "ring-buoy", size = 100, anim = { .5, "pop" } } } },
  node { "shijie", pic = stone, off = true, run = { Anim = {} }, node { "faguang", pic = glowing, off = true, anim = "fade" } },
  node { "caidai", off = true, x = 440, run = { Particles = { kind = 1, count = 40 } } },
}
