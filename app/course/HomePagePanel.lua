-- The training page: five abilities at the side, and the games of the chosen one.
local sections = { { "0", "逻辑", "puzzle-piece" }, { "1", "数学", "abacus" }, { "2", "判断", "balance-scale" }, { "3", "记忆", "brain" },
  { "4", "观察", "magnifying-glass-tilted-left" }, { "integral_shop", "积分商城", "shopping-bags" } }

local function section(t)
  local w, h = 216, 88
  return node { "caidan_" .. t[1], w = w, h = h, button = true, focus(w, h - 12, 33),
    panel { "icon", w = w, h = h, r = 36 }, panel { "selected", w = w, h = h, r = 36, color = "sun", off = true },
    node { pic = t[3], size = 60, x = -66, y = 4 },
    label { "Text", text = t[2], style = "head", font = utf8.len(t[2]) > 2 and 29 or 36, x = 32, y = 3 } }
end

local list = scroll { "list", w = 1000, h = 596, x = 132, y = -62 }
list[1].run = { Grid = { columns = 4, gap = 18, gapY = 22, fit = true, top = 24, bottom = 30 } }
list.run.UsesRoom = { down = true }

return backdrop("meadow", { says "选一个，玩一玩！", run = { HomePagePanel = {} },
  round_button { "closeBtn", icon = "back", at = "top left", x = 72, y = -64 },
  ribbon { text = "能力训练", w = 400, x = 132, y = 298 },
  column { "menu", x = -496, y = -56, gap = 12, each(sections, section) },
  list,
  panel { "none", w = 640, h = 150, r = 44, x = 132, off = true, label { text = "这里的游戏还在准备中，敬请期待！" } },
  panel { "gameItem", w = 224, h = 210, r = 26, off = true, button = true, focus(224, 210, 26),
    run = { HomePageGameItem = { cornerText = ref "corner/text" } },
    node { "img", w = 224, h = 210, run = { Picture = {} } },
    node { pic = picture(208, 48, rect(0, 0, 208, 48, 20, "paper")), y = -73, label { "name", text = "影子找朋友", style = "head", font = 27 } },
    node { "corner", pic = picture(80, 38, rect(0, 0, 80, 38, 19, "#C91F4A")), x = 66, y = 80,
      label { "text", text = "免费", font = 24, color = "white" } } } })
