-- The result of a game and, after its last level, of the unit.
local coins = panel { "coins", w = 250, h = 104, r = 30, color = "#FFF3CC", coin { size = 76, x = -66 },
  label { "coinPrize", text = "+90", style = "number", font = 52, x = 40, color = "#8A5200" } }

local abilities = {
  { "Observe", "观察", "magnifying-glass-tilted-left", "sky" }, { "Judge", "判断", "balance-scale", "orange" },
  { "Memory", "记忆", "brain", "pink" }, { "Math", "数学", "abacus", "leaf" }, { "Logic", "逻辑", "puzzle-piece", "grape" },
}
local voices = {}
for _, a in ipairs(abilities) do voices["GameType" .. a[1]] = a[2] end

local function ability(a)
  return panel { a[1], w = 164, h = 208, r = 34, color = light(a[4], .78),
    node { pic = a[3], size = 68, y = 62 },
    label { "name", text = a[2], style = "head", font = 28, y = 12 },
    node { "result", stars { "Stars", size = 38, y = -20 },
      label { "points", text = "96", style = "number", font = 38, x = -26, y = -68 },
      node { x = 38, y = -68, pic = dot_picture(48, "grape"), label { "level", text = "S", style = "button", font = 30 } } } }
end

return backdrop("party", { run = { WinPanel = {} }, voices = voices, confetti { "confetti", count = 110 },
  include "result" { ability = "lvlScType", score = "coinLvPrize", second = coins },
  node { "unitBoard", y = -56, off = true, panel { w = 980, h = 470, r = 48 },
    stars { "unitStars", count = 3, size = 132, arch = 24, y = 196 },
    label { "unitTxt", text = "第1单元", style = "head", font = 36, x = -370, y = 176 },
    label { "scoreTypeTxt", text = "", style = "button", font = 32, y = -268 },
    row { "abilities", y = 26, gap = 18, each(abilities, ability) },
    skin_friend { own = true, size = 170, mood = "happy", arms = "up", x = -550, y = -172, anim = "hop" },
    node { pic = friend("plum", 170, { mood = "cheer", arms = "up" }), x = 550, y = -172, anim = { 0.3, "hop" } } },
  button { "btn_confirm", text = "继续", w = 300, h = 104, font = 46, color = "leaf", y = -216, anim = "pulse" },
  ribbon { "win_board", text = "你真棒！", w = 420, h = 104, font = 60, y = 290 },
})
