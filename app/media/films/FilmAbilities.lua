-- For parents: what the course trains, and where they can see it.
local film = include "filming"

local abilities = { { "magnifying-glass-tilted-left", "观察" }, { "brain", "记忆" }, { "balance-scale", "判断" }, { "abacus", "数学" },
  { "puzzle-piece", "逻辑" } }

return film.of {
  film.opening { theme = "meadow", title = "孩子在学什么", words = "家长您好，欢迎来到家长课堂。", film.actor { "plum", x = 0, y = -170, size = 280 } },
  film.place("classroom", { film.actor { "plum", x = -490, size = 270, arms = "point" },
    film.say { words = "课程里有近两百个小游戏。" },
    film.say { words = "练习观察、记忆、判断、数学和逻辑。", each(abilities, function(ability, i)
      return film.thing { ability[1], name = ability[2], x = i * 180 - 420, size = 136, after = .2 + i * .95 }
    end) } }),
  film.place("meadow", { film.actor { "plum", arms = "point" },
    film.say { words = "学完以后，请看看学习报告。", film.thing { "clipboard", x = 0, size = 240, name = "学习报告" } },
    film.say { words = "孩子的每一点进步都在里面。", film.thing { "trophy", x = 320, size = 240 } } }),
}
