-- The words of a film's scene. A film is places, and in a place lines are spoken one after the other; what a line
-- brings stays until the place changes. tools/film plays it, and its lines last as long as the voice needs.
local film = {}
local lines = 0

-- film.place("farm", { what is there from the start, film.say { ... }, ... })
function film.place(theme, t)
  return backdrop(theme, piece(t, { fill = true, off = true, run = { Picture = { covers = true } } }))
end

-- film.say{ words = "你好！", what appears with them }: spoken, and written at the top, clear of a player's controls
function film.say(t)
  lines = lines + 1
  local clip, width = "line" .. lines, 40 * utf8.len((t.words:gsub("{%w+}", ""))) + 80
  local subtitle = panel { "subtitle", w = width, h = 84, r = 42, y = 216, label { text = t.words, style = "head", font = 40, y = 2 } }
  return piece(t, { name = clip, off = true, voices = { [clip] = t.words }, subtitle }, "words")
end

-- film.actor{"orange", x =, arms =}: a friend who breathes, or does what `anim` says
function film.actor(t)
  return node { x = t.x or -440, y = t.y or -130, anim = t.anim or "breathe", flip = t.flip,
    pic = friend(t[1], t.size or 320, { mood = t.mood or "happy", arms = t.arms or "wave" }) }
end

-- film.thing{"cow", x =, y =, size =, name = "奶牛", after = seconds}: pops up, with its name below it
function film.thing(t)
  local size = t.size or 170
  return node { x = t.x, y = t.y or -40, anim = { t.after or 0, "pop" }, node { pic = t[1], size = size },
    t.name and pill { text = t.name, w = 36 * utf8.len(t.name) + 56, h = 64, font = 36, y = -size / 2 - 44 } or nil }
end

-- film.opening{theme =, title =, words =, actors}: the title, and a greeting
function film.opening(t)
  return film.place(t.theme, { kids_of(t), ribbon { text = t.title, w = 660, h = 116, font = 68, y = 70, anim = "drop" },
    film.say { words = t.words } })
end

function film.of(places) return piece(places, { fill = true }) end

return film
