-- A class with the pear: read a row aloud, and guess how it goes on.
local film = include "filming"

local function pattern(row, reading, answer)
  local function x(i) return 190 + (i - (#row + 1) / 2) * 130 end
  local gap = panel { w = 116, h = 116, r = 28, color = "cloud", x = x(#row), y = -30 }
  return film.place("classroom", { panel { w = 840, h = 230, r = 40, color = deep("teal", .35), x = 190, y = -30 },
    film.actor { "pear", arms = "point" },
    film.say { words = reading, each(#row - 1, function(i) return film.thing { row[i], x = x(i), y = -30, size = 112, after = i * .85 - .6 } end) },
    film.say { words = "下一个是什么？", piece({ label { text = "?", style = "number", anim = "pulse" } }, gap) },
    film.say { words = answer, panel { w = 116, h = 116, r = 28, color = light("sky", .6), x = x(#row), y = -30, anim = "pop", node { pic = row[#row], size = 100 } } } })
end

return film.of {
  film.opening { theme = "classroom", title = "一起找规律", words = "小朋友们好，上课啦！", film.actor { "pear", x = 0, y = -170, size = 280 } },
  pattern({ "red-apple", "banana", "red-apple", "banana", "red-apple" }, "苹果、香蕉、苹果、香蕉。", "对啦，又轮到苹果！"),
  pattern({ "star", "star", "crescent-moon", "star", "star", "crescent-moon" }, "星星、星星、月亮、星星、星星。", "是月亮！你找到规律啦！"),
}
