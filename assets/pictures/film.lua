-- The covers of series and films, named by their codes, and the tabs of the extra lessons.
local w, h = 480, 270

-- Friends and things on a hill; each is { word, x, size }.
local function cover(sky, ground, figures)
  local shapes = rect(0, 0, w, h, 0, down(light(sky, .35), light(sky, .85))) .. circle(410, 44, 70, "white", 'opacity=".3"')
    .. oval(130, 300, 300, 84, light(ground, .45)) .. oval(400, 310, 280, 86, light(ground, .25))
  for _, figure in ipairs(figures) do
    local word, x, size = table.unpack(figure)
    local y = figure.y or 244 - size / 2
    if figure.arms then
      local drawn = friend(word, size, { mood = "happy", arms = figure.arms })
      local side = size + 2 * drawn.pad
      local own = drawn.picture:gsub('(["#])d(%d+)', "%1" .. word .. "%2")  -- its fills keep apart from the cover's
      shapes = shapes .. own:gsub("^<svg ", ('<svg x="%g" y="%g" width="%g" height="%g" '):format(x - side / 2, y - side / 2, side, side))
    else
      shapes = shapes .. art(word, x, y, size)
    end
  end
  return picture(w, h, shapes)
end

local all = {
  CP_friends = cover("sky", "leaf", { { "kite", 66, 92, y = 58 }, { "strawberry", 104, 150, arms = "wave" },
    { "blueberry", 378, 146, arms = "up" }, { "orange", 240, 196, arms = "up" } }),
  CP_friends_1 = cover("sky", "leaf", { { "orange", 110, 180, arms = "point" }, { "red-apple", 254, 86 }, { "red-apple", 338, 86 },
    { "red-apple", 422, 86 } }),
  CP_friends_2 = cover("sun", "orange", { { "strawberry", 104, 176, arms = "wave" }, { "soccer-ball", 244, 90 },
    { "wrapped-gift", 330, 96, y = 110 }, { "tent", 404, 120 } }),
  CP_friends_3 = cover("grape", "grape", { { "crescent-moon", 70, 84, y = 62 }, { "toothbrush", 110, 110 },
    { "blueberry", 240, 176, arms = "hold" }, { "bed", 394, 130 } }),
  CP_live_1 = cover("teal", "wood", { { "pear", 96, 176, arms = "point" }, { "red-apple", 220, 70, y = 130 }, { "banana", 290, 70, y = 130 },
    { "red-apple", 360, 70, y = 130 }, { "red-question-mark", 428, 70, y = 130 } }),
  CP1004906535 = cover("pink", "leaf", { { "magnifying-glass-tilted-left", 84, 110 }, { "plum", 240, 186, arms = "wave" }, { "abacus", 396, 110 } }),
  CP1004906536 = cover("sky", "leaf", { { "plum", 170, 196, arms = "point" }, { "orange", 320, 130, arms = "up" },
    { "sparkling-heart", 330, 76, y = 66 } }),
}

for tab, word in pairs { cartoon = "television", live = "microphone" } do
  local function face(c) return picture(164, 88, rect(0, 4, 164, 84, 30, deep(c, .22)) .. rect(0, 0, 164, 82, 30, c) .. art(word, 36, 41, 46)) end
  all["tab_" .. tab], all["tab_" .. tab .. "_on"] = face("paper"), face("sun")
end
return all
