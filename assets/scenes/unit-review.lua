-- Unit review: five levels to choose from, the five abilities, and the unit challenge.
local levels = {
  { "影子找朋友", "farm", "cow" }, { "数一数打靶", "fair", "bullseye" }, { "小鸟回家", "meadow", "bird" },
  { "抓水果", "kitchen", "red-apple" }, { "动物方阵", "museum", "penguin" },
}
local badge = picture(54, 54, circle(27, 28, 26, "#B85C00") .. circle(27, 25, 25, down("#FFB45E", "orange")))
local tag = picture(92, 42, rect(0, 0, 92, 42, 21, down("#E8456B", "#C91F4A"), drop(4, 4, .3)))

local function tile(name, operation, t)
  return piece(t, { name = name, w = 244, h = 264, button = operation, focus(244, 264, 34),
    panel { w = 244, h = 264, r = 34, color = t.color } }, "color")
end
local function level(l, n)
  return tile("btn_" .. n, "OnBtnLevelClick", {
    thumb { "lvImg", theme = l[2], art = l[3], w = 220, h = 180, y = 29 },
    node { x = -92, y = 100, pic = badge, label { text = tostring(n), style = "button", font = 32 } },
    label { "nameTxt_" .. n, text = l[1], style = "head", font = 31, y = -93 },
    node { "free", off = n ~= 1, x = 66, y = 110, pic = tag,
      label { text = "免费", style = "button", font = 25, edge = false } } })
end

return backdrop("meadow", {
  round_button { "closeBtn", icon = "back", at = "top left", x = 72, y = -64 },
  ribbon { "review_title", text = "第1单元  欢乐动物园", w = 560, at = "top", y = -66 },
  panel { "Radar", w = 384, h = 556, x = -424, y = -56,
    label { "review_introduce", text = "和动物们一起\n数一数、找一找！", align = "left", wrap = 270, font = 27,
      x = -34, y = 212 },
    round_button { "VoliceBtn", icon = "sound", color = "sky", size = 88, x = 130, y = 208 },
    radar { "radarValue", values = { .95, .7, .86, .6, .78 }, grades = { "S", "B", "A", "B", "A" }, size = 104,
      y = -4 },
    stars { "Star", count = 2, size = 62, x = -70, y = -218 },
    label { "Score", text = "428 分", style = "head", font = 40, x = 100, y = -220 } },
  grid { "GameLevel", columns = 3, gap = 24, gapy = 28, x = 210, y = -56, each(levels, level),
    tile("ClgBtn", "OnClgBtnClick", { color = "sun", node { pic = "trophy", size = 140, y = 34, anim = "breathe" },
      label { text = "闯关挑战", style = "head", font = 36, y = -88 } }) },
})
