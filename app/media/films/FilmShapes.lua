-- Afternoon: the strawberry finds circles, triangles and squares on the beach.
local film = include "filming"

local function finding(theme, name, tint, outline, words, things)
  local shape = picture(240, 240, path(outline, down(light(tint, .3), tint), edge(tint, 16) .. " " .. clay { rim = 10, drop = 8 }), { pad = 30 })
  return film.place(theme, { film.actor { "strawberry", arms = "point" },
    film.say { words = "这是" .. name .. "。", film.thing { shape, x = -110, size = 240, name = name } },
    film.say { words = words, each(things, function(thing, i) return film.thing { thing, x = i * 230 - 40, size = 190, after = i * 1.1 - .9 } end) } })
end

return film.of {
  film.opening { theme = "beach", title = "形状在哪里", words = "下午好！一起找形状吧！", film.actor { "strawberry", x = 0, y = -170, size = 280, anim = "hop" } },
  finding("kitchen", "圆形", "coral", "M120 12 A108 108 0 1 0 120.1 12z", "盘子和饼干，都是圆的。", { "fork-and-knife-with-plate", "cookie" }),
  finding("meadow", "三角形", "sky", "M120 16 L228 216 H12z", "帐篷和三角尺，有三个角。", { "tent", "triangular-ruler" }),
  finding("classroom", "正方形", "leaf", "M20 20 H220 V220 H20z", "窗户和画框，方方正正。", { "window", "framed-picture" }),
  film.place("party", { film.actor { "strawberry", x = 0, y = -110, size = 380, arms = "up", anim = "hop" },
    film.say { words = "你家里有哪些形状呢？" } }),
}
