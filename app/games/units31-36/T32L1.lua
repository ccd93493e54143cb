-- The road to the witch's castle: a hero on the left, five soldiers with numbers, and a sum above them.
local puppet, castle, battle = include "puppets", include "castle", include "battle"
local ground = -170  -- the height of all who stand on the road

local plate = picture(112, 150, rect(51, 80, 10, 70, 4, "#8A5A34") .. group(clay { rim = 4, drop = 3 }, rect(0, 0, 112, 92, 22, "sun"))
  .. rect(8, 8, 96, 74, 16, "paper"), { pad = 12 })
local function soldier(i)
  return node { "caseSpine" .. i, x = 20 + (i - 1) * 134, y = 50, w = 122, h = 290, button = true, focus(112, 280, 26),
    node { "plate", y = 96, node { pic = plate, y = -30 }, label { "number", text = "0", style = "number", font = 56 } },
    puppet { "body", kind = "guard", size = 160, faces = -1, y = -58 } }
end

local board = panel { "board", w = 620, h = 116, r = 36, off = true,
  node { "quesParent", run = { Anim = { clips = { beat = { scale = { 0, 1, 1, 1, 1.5, 1.1, 2, 1 } } } } },
    label { "sum", text = "28 - 10 - 8 =", style = "number", font = 62, align = "right", w = 420, h = 80, x = -62, y = 2 },
    label { "answer", text = "10", style = "number", font = 62, x = 204, y = 2, off = true },
    label { "wenhao", text = "?", style = "number", font = 72, color = "#D9640F", x = 204, y = 2 } } }

local sounds = { T32L1TiBanEnter = "EffectCardFly", T32L1PeopleWalk = "EffectSteps", T32L1SoldierBeAttacked = "EffectError1",
  T32L1SoldierDeath = "EffectBurst" }
local function hero(given)
  sounds["T32L1" .. given[3] .. "Attack"], sounds["T32L1" .. given[3] .. "Death"] = given[4], "EffectSob"
  return puppet { given[1], kind = given[2], size = 200, off = true }
end
local heroes = each({ { "xiaoxing_spine", "bear", "XiaoXing", "EffectDiu" }, { "mimile_spine", "rabbit", "Mimile", "EffectJump" },
  { "vilmo_spine", "robot", "MoVil", "EffectBeep" } }, hero)

return lesson {
  theme = "forest", intro = "算一算，点拿着答案的士兵！", banners = true, sounds = sounds,
  voices = { T32L1PassLevel = "闯关成功！", T32L1FailLevel = "再试一次！" },
  castle.road(),
  node { "templates", off = true, node { "levelPrefab", run = { T32L1Level = { targetPosX = -380, soldiers = ref "row" } },
    node { "row", y = ground, each(5, soldier) }, node { "above", y = 176, board } } },
  node { "levelParent" },
  node { "role", x = -1000, y = ground + 12, heroes },
  battle.shot { "bullet" },
}
