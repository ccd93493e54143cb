-- A unit: its five levels and the challenge, what it is about, and the five abilities.
local units, levels = dofile("assets/tables/units.lua"), dofile("app/content/levelArt.lua")
local badge = picture(54, 54, circle(27, 28, 26, "#B85C00") .. circle(27, 25, 25, down("#FFB45E", "orange")))
local tag = picture(92, 42, rect(0, 0, 92, 42, 21, down("#E8456B", "#C91F4A"), drop(4, 4, .3)))
local function free(name)
  return node { name, off = true, x = 66, y = 110, pic = tag,
    label { text = "免费", style = "button", font = 25, edge = false } }
end

local function tile(name, t)
  return piece(t, { name = name, w = 244, h = 264, button = true, focus(244, 264, 34),
    panel { w = 244, h = 264, r = 34, color = t.color } }, "color")
end
local function level(n)
  return tile("btn_" .. n, { anim = { n * .05, "pop" },
    thumb { "lvImg", theme = "farm", w = 220, h = 180, y = 29, node { "figure", pic = "cow", size = 146, y = -4 } },
    node { x = -92, y = 100, pic = badge, label { text = tostring(n), style = "button", font = 32 } },
    node { "Stars", y = -50, stars { size = 46, arch = -8 } },
    label { "name", text = "影子找朋友", style = "head", font = 31, y = -95 }, free("free") })
end

return node { fill = true, run = { ReviewPanel = { gamePictures = levels.games(146), scoreCountText = ref "Score/Text",
    places = each(units, function(unit) return backdrop(unit[6]).pic end),
    views = each(units, function(unit) return thumb { theme = unit[6], w = 220, h = 180 }.pic end) } },
  node { "unitBg", fill = true, solid = true, run = { Picture = { covers = true } } },
  round_button { "closeBtn", icon = "back", at = "top left", x = 72, y = -64 },
  ribbon { "title", id = "review_title", text = "第1单元  欢乐动物园", w = 600, y = 294 },
  panel { "sheet", w = 384, h = 556, x = -424, y = -56,
    label { "review_introduce", text = units[1][2], align = "left", wrap = 236, font = 26, x = -58, y = 212 },
    round_button { "VoliceBtn", icon = "sound", color = "sky", size = 88, x = 130, y = 208 },
    radar { "Radar", size = 104, y = -4 },
    node { "questionImg", y = -4, pic = picture(96, 96, circle(48, 48, 46, "white", 'opacity=".9"')),
      label { text = "?", style = "number", font = 62, color = "grape" },
      label { text = "玩一玩，看看你的本领！", style = "note", font = 28, y = -216 } },
    node { "Score", y = -220, stars { "Star", size = 62, x = -70 },
      label { "Text", text = "428分", style = "head", font = 40, x = 100 } } },
  grid { "GameLevel", columns = 3, gap = 24, gapy = 28, x = 210, y = -56, each(5, level),
    tile("ClgBtn", { color = "sun", node { pic = "trophy", size = 140, y = 34, anim = "breathe" },
      label { text = "闯关挑战", style = "head", font = 36, y = -88 }, free("clgFree") }) },
  piece({ x = 20, y = -6, off = true }, finger {}) }
