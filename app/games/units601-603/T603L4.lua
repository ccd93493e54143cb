-- A clearing seen from above, on which a little train gathers the dinosaurs' eggs.
local indie_game, dinosaurs = include "indiegame", include "dinosaurs"

local function pooled(name, t, class)
  t[1], t.run = name, { [class or "RecycleGo"] = { goName = name } }
  return node(t)
end
local function lawn(c) return picture(100, 100, rect(1.5, 1.5, 97, 97, 14, c)) end
local wheels = times(4, function(i) return rect(i % 2 == 0 and 18 or 60, i > 2 and 82 or 6, 22, 12, 5, "ink") end)
local coupling = rect(-8, 45, 116, 10, 5, "soft")
local engine = picture(100, 100, rect(50, 45, 58, 10, 5, "soft") .. wheels .. path("M16 20 L0 50 L16 80z", "sun", edge("sun", 6))
  .. group(clay { rim = 4 }, rect(10, 14, 84, 72, 22, "sky")) .. rect(16, 32, 34, 36, 14, deep("sky", .25)) .. circle(26, 50, 10, "ink")
  .. circle(26, 50, 5, "soft") .. rect(44, 20, 46, 60, 14, "#EAF6FF"), { pad = 10 })
local wagon = picture(100, 100, coupling .. wheels .. group(clay { rim = 4 }, rect(7, 12, 86, 76, 16, "wood")) .. rect(16, 21, 68, 58, 10, "#FFF0CF"), { pad = 10 })
local fence = picture(110, 110, rect(0, 0, 110, 110, 32, "wood", drop(6, 6, .3)) .. rect(10, 10, 90, 90, 22, "#9CD47E"), { pad = 18, slice = { 42, 42, 42, 42 } })

local templates = {
  pooled("LightCell", { "", pic = lawn("#E6F7CE") }), pooled("DarkCell", { "", pic = lawn("#D2EEB4") }),
  pooled("CarHead", { "", size = 100, node { "picture", pic = engine } }, "CarrageT603L4"),
  pooled("Carriage", { "", size = 100, node { "picture", pic = wagon } }, "CarrageT603L4"),
  pooled("Dragon", { "", node { pic = friend("orange", 66, { mood = "happy", ground = false }), y = 14 } }),
  each(dinosaurs.names, function(name, kind) return dinosaurs.node { kind = kind, size = 86, run = { RecycleGo = { goName = name } } } end) }

local page, pages = 1000, 7
local function stone(c) return picture(156, 76, group(clay { rim = 5, drop = 5 }, rect(2, 2, 152, 70, 30, c)), { pad = 14 }) end
local list = scroll { "Scroll View", w = page, h = 480, y = -56, across = true, node { "Levels", w = pages * page, h = 480 } }
list.run.ScrollPageTool = { dragNum = 2 }
local select = node { "LevelSelectView", fill = true, off = true,
  run = { LevelSelectViewT603L4 = { itemPrafab = ref "LevelItem", parent = ref "Levels", columns = 5, cell = { 190, 220 },
    pool = ref "RecycleGoPool", pages = ref "Scroll View" } },
  panel { w = 1030, h = 540, r = 48, y = -44, color = "#F4FBE6" }, list, ribbon { text = "选择关卡", w = 400, y = 236 },
  round_button { "PreImg", icon = "back", color = "orange", x = -572, y = -50 },
  round_button { "NextImg", icon = "next", color = "orange", x = 572, y = -50 },
  node { "LevelItem", w = 160, h = 190, off = true, button = true, run = { LevelItem = {}, Anim = {} },
    node { "Lock", pic = stone("line"), y = -54, label { "LockLevelText", text = "1", style = "head", font = 38, color = "soft", x = 22 },
      node { pic = icon_picture("lock", 40, "soft"), x = -36 } },
    node { "UnLock", pic = stone("orange"), y = -54, label { "UnLockLevelText", text = "1", style = "button", font = 46, edge = { 5, deep("orange", .5) } } },
    node { "LongPos", y = 32, scale = 1.4 }, focus(150, 184, 28) } }

local function key(name, x, y) return { name, at = "bottom right", x = -150 + x, y = 190 + y, w = 88, h = 88 } end

return indie_game { theme = "forest", title = "恐龙小火车", art = "locomotive", intro = "按箭头开火车，去接恐龙蛋！",
    remote = { ["按箭头开火车，去接恐龙蛋！"] = "按方向键开火车，去接恐龙蛋！" },
  levels = 70, select = select, result = { bounces = true }, pass = { "T603L4Pass" }, lose = { "T603L4Lose" },
  voices = { T603L4NpcGuide = "三个一样的蛋会孵出小恐龙。车厢别装满！", T603L4Full = "车厢装满啦！",
    T603L4Stuck = "前面没有路啦！" },
  sounds = { T603L4BGM = "BGMGame2", T603L4Load = "EffectDrop", T603L4Blocked = "EffectError2", T603L4Hatch = "EffectGift", T603L4Remove = "EffectWhoosh",
    T603L4Pass = "EffectFinishLevel", T603L4Lose = "EffectPKLose" },
  templates = templates,
  view = node { "GameView", fill = true, off = true, run = { GameViewT603L4 = {} },
    node { "Fence", pic = fence, x = -136, y = -50 },
    node { "Board", x = -136, y = -50, node { "MapGrid", x = 0 },
      node { "UsingGos", x = 0, node { "Others", x = 0 }, node { "CarGos", x = 0 }, node { "CarDragons", x = 0 } } },
    pill { "Level", w = 220, at = "top", x = -390, y = -60, label { text = "关卡", color = "soft", x = -44 }, label { "levelText", text = "1", style = "head", font = 36, x = 46 } },
    pill { "Score", w = 220, at = "top", x = -140, y = -60, label { text = "积分", color = "soft", x = -44 }, label { "scoreText", text = "0", style = "head", font = 36, x = 46 } },
    panel { "Rule", w = 256, h = 230, x = 492, y = 176,
      each(3, function(i) return node { pic = dinosaurs.egg(2, 62), x = (i - 2) * 66, y = 66 } end),
      node { pic = dinosaurs.baby(2, 84), y = -10 }, label { text = "三个一样就孵化", style = "note", color = "ink", y = -78 } },
    steering { "InputView", swipe = true, keys = { key("Up", 0, 96), key("Down", 0, -96), key("Left", -96, 0), key("Right", 96, 0) } } } }
