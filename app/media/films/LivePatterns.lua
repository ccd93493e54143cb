-- A class with the pear: read a row aloud, and guess how it goes on.
local film = include "filming"

-- It hangs between the windows, with a place in chalk for each thing to come.
local function blackboard(places, x)
  local w, h = 700, 220
  return node { y = 20, pic = picture(w, h, rect(0, 0, w, h, 30, down(light("wood", .2), "wood")) .. rect(16, 16, w - 32, h - 32, 18, deep("teal", .35))
    .. times(places, function(i) return rect(w / 2 + x(i) - 47, h / 2 - 47, 94, 94, 22, "none", 'stroke="#FFF" stroke-width="3" stroke-dasharray="9 9" opacity=".4"') end)) }
end

local function pattern(row, reading, answer)
  local function x(i) return (i - (#row + 1) / 2) * 108 end
  local gap = panel { w = 100, h = 100, r = 24, color = "cloud", x = x(#row), y = 20 }
  return film.place("classroom", { blackboard(#row, x), film.actor { "pear", x = -490, arms = "point" },
    film.say { words = reading, each(#row - 1, function(i) return film.thing { row[i], x = x(i), y = 20, size = 92, after = i * .85 - .6 } end) },
    film.say { words = "下一个是什么？", piece({ label { text = "?", style = "number", anim = "pulse" } }, gap) },
    film.say { words = answer, panel { w = 100, h = 100, r = 24, color = light("sky", .6), x = x(#row), y = 20, anim = "pop", node { pic = row[#row], size = 86 } } } })
end

return film.of {
  film.opening { theme = "classroom", title = "一起找规律", words = "小朋友们好，上课啦！", film.actor { "pear", x = 0, y = -170, size = 280 } },
  pattern({ "red-apple", "banana", "red-apple", "banana", "red-apple" }, "苹果、香蕉、苹果、香蕉。", "对啦，又轮到苹果！"),
  pattern({ "star", "star", "crescent-moon", "star", "star", "crescent-moon" }, "星星、星星、月亮、星星、星星。", "是月亮！你找到规律啦！"),
}
