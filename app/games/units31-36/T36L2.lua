-- A street on which a robot has run wild. Its code lights up on screens above; the keys rise from below.
local puppet = include "puppets"

local screen = picture(124, 140, rect(0, 0, 124, 140, 26, down("#CFC8EA", "stone"), drop(6, 6, .3))
  .. rect(9, 9, 106, 118, 19, down("#1E1440", "#33256B")), { pad = 18 })
local marker = picture(140, 156, rect(2, 2, 136, 152, 32, "#FFE14A", 'fill-opacity=".3" ' .. edge("#FFD91F", 12)), { pad = 8 })
local keycap = picture(96, 100, rect(0, 4, 96, 96, 24, "#C9BDEE") .. rect(0, 0, 96, 91, 24, down("white", "#F6F1FF")))

local function level(count)
  local name = "digits" .. count
  return node { name, off = true, run = { T36L2Level = { quesArr = ref(name .. "/places"), answerArr = ref(name .. "/answer/keys") } },
    row { "places", y = 156, gap = 24, each(count, function(i)
      return node { "place" .. i, pic = screen, label { "digit", text = "0", style = "number", font = 96, color = "white", y = 6 },
        node { "marker", pic = marker } }
    end) },
    panel { "answer", w = 1240, h = 128, y = -590, color = "grape", node { "keys", y = 2, each(10, function(i)
      -- The gap in the middle is as wide as the hand, which so covers no digit.
      return node { tostring(i - 1), x = (i - 5.5) * 114 + (i > 5 and 39 or -39), w = 96, h = 100, focus(96, 100, 24),
        node { "key", pic = keycap, label { text = tostring(i - 1), style = "number", y = 6 } } }
    end) } },
    node { "copies" } }
end

local function flees(way)
  return { siwang = { mood = "sorry", x = { 0, 0, .8, way * 700 }, y = { 0, 0, .3, 160, .8, 60 }, turn = { 0, 0, .8, 500 }, alpha = { 0, 1, .8, 0 } } }
end
-- The town's robots smile; this one does not.
local scowl = node { y = 80, pic = picture(110, 34, stroke("M12 8 L44 24 M98 8 L66 24", "ink", 10)) }
local function scowling(figure)
  for _, limb in ipairs(figure) do
    if limb.name == "head" then limb[#limb + 1] = scowl end
  end
  return figure
end
local beam = picture(680, 60, rect(0, 6, 680, 48, 24, "#FF7FB8", 'opacity=".6"') .. rect(0, 20, 680, 20, 10, "white"))

return lesson {
  theme = "city", intro = "记住数字，打败机器人！", ask = "机器人来捣乱啦！", friend = "blueberry",
  voices = { PrimaryIntroduceT36L2_1 = "机器人来捣乱啦！", PrimaryIntroduceT36L2_2 = "记住这些数字！", "闪光的格子里是几？" },
  sounds = { T36L2ZJAttack1 = "EffectSpray", T36L2ZJAttack2 = "EffectLift", T36L2LuRenSiWang = "EffectWhoosh",
    T36L2MiMiLeGenDou = "EffectJump", T36L2MiMiLeAttack = "EffectBurst", T36L2MiMiLeBeAttacked = "EffectHit",
    T36L2NumberEnter = "EffectPop", T36L2TiBanEnter = "EffectCardFly", T36L2QuesOut = "EffectCardTurn" },
  node { "people", puppet { "lurenA_spine", kind = "duck", size = 150, x = -200, y = -150, clips = flees(-1) },
    puppet { "lurenB_spine", kind = "pig", size = 150, x = -40, y = -150, clips = flees(-1) } },
  puppet { "mimile_spine", kind = "rabbit", size = 200, x = -420, y = -125, clips = {
    C_gendou = { mood = "glad", y = { 0, 0, .4, 150, .8, 0 }, turn = { 0, 0, .8, 360 } } } },
  scowling(puppet { "zhanjia_spine", kind = "robot", size = 290, x = 420, y = -80, faces = -1, clips = {
      gongji1 = { armL = { 0, 0, .2, -75, 1.2, -75, 1.4, 0 } }, gongji2 = { armL = { 0, 0, .1, -130, .6, -130, .9, 0 } } },
    node { "zidan_spine", x = -120, y = 50, off = true, node { pic = "rocket", size = 90, angle = 135 },
      run = { Anim = { clips = { fashe = { seconds = .2, scale = .06 } } } } },
    node { "zhanjia_gongji1_texiao", pic = beam, x = -460, y = -40, off = true, anim = "fade" },
    node { "zhanjia_gongji2_texiao", pic = include "burst" (180), x = -840, y = -100, off = true, anim = "pop" } }),
  node { "mimile_gongji_spine", pic = "high-voltage", size = 280, x = 420, y = 10, off = true,
    run = { Anim = { clips = { shandian = { y = { 0, 200, .12, 0 }, alpha = { 0, 1, .25, .4, .4, 1, .55, .4, .7, 1, .85, 0 } } } } } },
  node { "levelPrefabs", level(4), level(5), level(6) }, node { "levelParent" },
}
