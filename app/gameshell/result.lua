-- The sheet with what a child gets for one game; both results show it.
local function fact(name, color, ...) return panel { name, w = 250, h = 104, r = 30, color = color, ... } end

local voices = {}
for _, praise in ipairs { "加油哦！下次会更好！", "加油哦！得到一颗星星！", "你真棒！得到一颗星星！", "你真棒！得到两颗星星！",
  "你真棒！得到三颗星星！", "太厉害了！得到三颗星星！" } do voices[praise] = praise end

return function(facts)
  return node { "board", y = -56, voices = voices, panel { w = 620, h = 470, r = 48 },
    stars { "levelStars", count = 3, size = 142, arch = 26, y = 188 },
    label { facts.ability, text = "观察", style = "note", font = 30, y = 92 },
    row { y = 8, gap = 26,
      fact("score", "cloud", label { text = "得分", style = "note", x = -74 },
        label { facts.score, text = "96", style = "number", font = 60, x = 36 }), facts.second },
    node { "grade", x = 292, y = 226, angle = 12, anim = { 0.4, "pop" },
      pic = picture(108, 108, circle(54, 57, 52, deep("grape", .35), drop(6, 6, .3)) .. circle(54, 52, 52, down(light("grape", .3), "grape"))
        .. circle(54, 52, 43, "none", 'stroke="#FFF" stroke-width="4" opacity=".5"')),
      label { "Text", text = "S", style = "button", font = 64, edge = { 5, deep("grape", .5) }, y = 2 } },
    skin_friend { own = true, size = 250, mood = "happy", arms = "up", x = -478, y = -130, anim = "hop" },
    node { pic = friend("blueberry", 230, { mood = "cheer", arms = "up" }), x = 478, y = -140, anim = { 0.3, "hop" } } }
end
