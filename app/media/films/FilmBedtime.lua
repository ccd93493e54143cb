-- Evening: the blueberry gets ready for bed, one thing after the other.
local film = include "filming"

local function step(number, word, name, words)
  return film.say { words = words, film.thing { word, x = number * 210 - 370, size = 160, y = -80, name = name } }
end

return film.of {
  film.opening { theme = "night", title = "晚安好习惯", words = "天黑啦，睡觉前要做什么？", film.actor { "blueberry", x = 0, y = -170, size = 280 } },
  film.place("classroom", { film.actor { "blueberry", arms = "point" },
    step(1, "teddy-bear", "收玩具", "先把玩具送回家。"), step(2, "toothbrush", "刷牙", "再把牙齿刷干净。"),
    step(3, "bathtub", "洗澡", "然后洗个热水澡。"), step(4, "open-book", "听故事", "最后听一个故事。") }),
  film.place("night", { node { pic = "bed", size = 340, x = 170, y = -120 }, film.actor { "blueberry", x = -200, mood = "smile" },
    film.say { words = "早睡早起身体好，晚安！", node { pic = "zzz", size = 130, x = 330, y = 70, anim = "float" } } }),
}
