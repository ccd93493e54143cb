-- The ladder up a mountain, and beside it the window of the games. The steps lie on their side: along their x is up.
local tools = include "tools"
local window, zoomed = { x = -122, y = -58 }, 0.78
local ladderScale, pitch, bottom = 0.72, 116, -372  -- in the ladder's own units
local function stepY(level) return bottom + (level - 1) * pitch end

-- What the child holds. It lies flat, for there is nothing to press.
local function tool(name, art, x)
  return node { name, x = x, y = 302, node { pic = art, size = 50, x = -30, alpha = .35 },
    node { "Icon2", pic = art, size = 50, x = -30, off = true },
    label { "CountValue", text = "0", style = "button", font = 32, x = 22, edge = { 4, "#1B5FA8" } } }
end

local function climber(name, nameId, c, own)
  return node { name, avatar { "HeadImg", size = 108, own = own },
    panel { w = own and 84 or 168, h = 48, r = 24, y = -58, color = c,
      label { nameId, text = own and "我" or "对手", style = "button", font = 34, y = 3, edge = { 4, deep(c, .55) } } } }
end

local mountain = picture(340, 1200,
  path("M8 1200 L24 330 Q34 190 120 150 H220 Q306 190 316 330 L332 1200z", down("#B8A6F5", "#8F78E0"), clay { rim = 10 })
  .. path("M32 290 Q48 184 120 150 H220 Q292 184 308 290 Q280 262 250 286 Q212 250 170 284 Q130 250 92 286 Q62 262 32 290z",
    "white", clay { rim = 6, dark = .2 })
  .. group(clay { rim = 4, drop = 6 }, times(17, function(i) return rect(138, 186 + i * 58, 64, 14, 7, "wood") end),
    rect(130, 190, 16, 1010, 8, deep("wood", .1)), rect(194, 190, 16, 1010, 8, deep("wood", .1))))
local function ledge(level)
  return node { y = stepY(level) - 48, pic = picture(310, 24, rect(0, 0, 310, 24, 12, "leaf", clay { rim = 4, drop = 5 }), { pad = 12 }) }
end
local rays = picture(300, 300, circle(150, 150, 150, glow({ "#FFF6B8", 0, 1 }, { "#FFE766", 1, 0 }))
  .. times(12, function(i) return turn(i * 30, 150, 150, path("M150 150 L134 6 H166z", "#FFE14A", 'opacity=".8"')) end))

local w, h = 1280 * zoomed, 720 * zoomed
local rim = picture(w, h, rect(-4, -4, w + 8, h + 8, 22, "none", edge(deep("grape", .3), 20))
  .. rect(-4, -5, w + 8, h + 8, 22, "none", edge("white", 14)), { pad = 18 })

-- A backdrop is kept at one size only, so this one must be none that a game in the window has.
local sky = picture(1600, 720, rect(0, 0, 1600, 720, 0, down("#7FD0FF", "#E9FAFF"))
  .. path("M0 720 V560 L180 380 L340 520 L560 330 L800 540 L1040 360 L1260 530 L1440 400 L1600 550 V720z", "#C9C2F5")
  .. path("M0 720 V630 Q400 570 800 630 T1600 620 V720z", down("#A8E585", "#7CCF62")))

return node { pic = sky, run = { PKScenePanel = {} },
  node { "ladder", x = 514, scale = ladderScale,
    node { pic = mountain, y = -100 },  -- its foot lies below even a tall screen
    each(6, ledge),
    node { "flag", pic = "triangular-flag", size = 120, x = 34, y = 404, anim = "sway" },
    node { "levelPos", each(6, function(level)
      return node { "step" .. level, angle = 90, y = stepY(level) - (level == 6 and 64 or 26) }
    end) },
    climber("rivalInfo", "rivalPhoName", "sky"), climber("selfInfo", "myPhoName", "orange", true),
    node { "guangsu", y = 380, off = true, anim = "pop", node { "Effect", pic = rays }, avatar { "HeadImg", size = 130 } } },
  game_host { "host", x = window.x, y = window.y, scale = zoomed },
  node { pic = rim, x = window.x, y = window.y },
  tool("tiShi", tools.tips, -36), tool("shuangBei", tools.double, 134), tool("free", tools.shield, 304),
  round_button { "closeBtn", icon = "back", at = "top left", x = 72, y = -60, off = true } }
