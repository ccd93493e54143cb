-- Morning: the orange counts the apples that fall from the tree.
local film = include "filming"

local function apple(number, words)
  local x = -330 + number * 150
  return film.say { words = words, node { pic = "red-apple", size = 136, x = x, y = -150, anim = "drop" },
    label { text = tostring(number), style = "title", edge = { 8, "coral" }, x = x, y = -30, anim = { 0.4, "pop" } } }
end

return film.of {
  film.opening { theme = "meadow", title = "一起数苹果", words = "早上好！苹果熟{shu2}啦！", film.actor { "orange", x = 0, y = -170, size = 280, anim = "hop" } },
  film.place("farm", { film.actor { "orange", arms = "point" },
    film.say { words = "掉下来几个？一起数{shu3}一数{shu3}。" },
    apple(1, "一个"), apple(2, "两个"), apple(3, "三个"), apple(4, "四个"), apple(5, "五个"),
    film.say { words = "一共有五个苹果！", film.thing { "glowing-star", x = 420, y = 90, size = 120 } } }),
  film.place("party", {
    each({ "strawberry", "blueberry", "orange", "pear", "plum" }, function(name, i)
      return film.actor { name, x = (i - 3) * 230, y = -150, size = 230, arms = "up", anim = { i * .15, "hop" } }
    end),
    film.say { words = "五个朋友，一人一个，正好！",
      each(5, function(i) return film.thing { "red-apple", x = (i - 3) * 230, y = 60, size = 110, after = .8 + i * .35 } end) } }),
}
