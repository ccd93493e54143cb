-- Pictures that many screens show. They are stored once, in builtin/common.ab, which the app always holds open;
-- no other bundle repeats them. Whatever is not on this list lies in the bundle of each scene that shows it.
local places = {}
for theme in pairs(themes) do places[#places + 1] = theme end
table.sort(places)
return node { "common",
  each(places, function(theme) return backdrop(theme) end),
  head { text = " ", of = 3, done = 1 }, title_card { text = " ", art = "star" },
  lesson_question(" "), card {}, mark { "dui" }, mark { "cuo" }, finger {}, shade {},
  stars { count = 3 }, panel { w = 600, h = 400, r = 48 }, panel { w = 600, h = 400 }, toggle {}, slider {},
  round_button { icon = "back" }, round_button { icon = "close" }, round_button { icon = "sound", color = "sky" },
  each({ "orange", "leaf", "white" }, function(color)
    return each({ 240, 260 }, function(w) return button { w = w, color = color } end)
  end),
}
