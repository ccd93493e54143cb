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
  -- of many games
  each({ 12, 22, 24, 28, 30, 32, 36, 40, 75 }, function(r) return focus(150, 150, r) end),
  each({ "orange", "strawberry", "blueberry", "pear" }, function(name) return lesson_question(" ", name) end),
  each({ "leaf", "orange" }, function(color) return ribbon { text = " ", color = color, w = 560, h = 130 } end),
  steering { keys = { "Attack" } }, countdown {}, health {},
  -- of all games that stand alone
  each({ { 480, 104 }, { 400 }, { 380, nil, "sky" }, { 440, 100 }, { 440, 100, "grape" } }, function(kind)
    return ribbon { text = " ", w = kind[1], h = kind[2], color = kind[3] }
  end),
  each({ "sun", "sky" }, function(lip) return card { w = 330, h = 340, lip = lip } end),
  each({ "trophy", "world-map" }, function(word) return node { pic = word, size = 180 } end),
  button { w = 380, icon = "play", color = "leaf" }, button { w = 380, icon = "again" },
  button { w = 380, icon = "home", color = "white" }, button { w = 240, icon = "home", color = "white" },
  button { w = 280, icon = "play", color = "leaf" }, button { w = 310, icon = "again", color = "leaf" },
  node { pic = friend("orange", 210, { mood = "happy", arms = "wave" }) },
  node { pic = friend("orange", 210, { mood = "cheer", arms = "up" }) },
  node { pic = friend("strawberry", 170, { mood = "smile", arms = "wave" }) },
  node { pic = friend("blueberry", 190, { mood = "sad", arms = "hold" }) },
}
