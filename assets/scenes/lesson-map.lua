-- Lesson map: one page of the sea with six unit islands, the child's facts and the menu.
local units = {
  { "欢乐动物园", "lion", "palm-tree", "#8ADB62", x = -500, y = -152, stars = 3 },
  { "水果乐园", "watermelon", "deciduous-tree", "#B9E35A", x = -325, y = 92, stars = 2 },
  { "机器人工厂", "robot", "gear", "#9AB8F5", x = -150, y = -152, stars = 0, flag = true },
  { "海底世界", "octopus", "spiral-shell", "#6FDCC8", x = 25, y = 92 },
  { "甜品小镇", "cupcake", "lollipop", "#FFB3D1", x = 200, y = -152 },
  { "太空基地", "rocket", "ringed-planet", "#B9A2F5", x = 385, y = 92 },
}
local shore = curve { 116, 52, 176, 58, 218, 92, 214, 132, 160, 158, 100, 162, 40, 148, 14, 112, 26, 74, 66, 54 }

local function land(figure, plant, green)
  local foam = group('opacity=".5"',
    move(-6, 26, group('transform="scale(1.055 1.0)"', path(shore, "#E9FFFB", blur(4)))))
  local cliff = group(drop(8, 7, .22, "#0E5FA8"), move(0, 20, path(shore, "#D99B4A")),
    move(0, 8, path(shore, "#F0BD68")))
  local sand = group(clay { rim = 5, dark = .2 }, path(shore, down("#FFEDB8", "#FBD88C")))
  local grass = group(clay { rim = 6, dark = .25, bright = .7 },
    group('transform="translate(17 9) scale(.855 .86)"', path(shore, down(light(green, .25), green))))
  return picture(232, 190, foam .. cliff .. sand .. grass
    .. oval(118, 126, 52, 12, deep(green, .5), 'opacity=".22" ' .. blur(3))
    .. art(plant, 186, 62, 66) .. art(figure, 108, 68, 124), { pad = 22 })
end
local ring = picture(232, 190, path(shore, "none", 'stroke="#FFE14A" stroke-width="66" opacity=".6" ' .. blur(8))
  .. move(0, 12, path(shore, "#FFD91F", 'stroke="#3D2C6B" stroke-width="56"')
    .. path(shore, "#FFD91F", 'stroke="#FFD91F" stroke-width="46"')), { pad = 50 })
local function dot(c) return picture(46, 46, circle(23, 23, 23, c)) end

local function island(u, unit)
  return node { "BtnLevel" .. unit, x = u.x, y = u.y, w = 232, h = 190, button = "OnBtnLevelClick",
    node { "focus", off = true, y = 4, pic = ring },
    node { "btnImage", pic = land(u[2], u[3], u[4]), anim = u.flag and "float" or nil,
      node { "flag", off = not u.flag, pic = "triangular-flag", size = 84, x = -78, y = 66, anim = "sway" },
      stars { "Stars", count = u.stars or 0, size = 46, arch = 9, y = 99, off = not u.stars } },
    panel { "plate", w = 206, h = 52, r = 26, y = -90, color = u.flag and "sun" or "paper",
      node { x = -80, pic = dot(u.flag and "#B85C00" or "#2463B8"),
        label { text = tostring(unit), style = "button", font = 30, edge = false } },
      label { "name", text = u[1], style = "head", font = 27, x = 20 } } }
end

local function route()  -- the way from island to island
  local p = {}
  for _, u in ipairs(units) do
    p[#p + 1] = 640 + u.x
    p[#p + 1] = 360 - u.y + 20
  end
  return picture(1280, 720, stroke(curve(p, true), "#FFFFFF", 14, 'stroke-dasharray="1 27" opacity=".9"'))
end

local function menu(name, art, text)
  return node { name, w = 92, h = 100, button = true, focus(96, 108, 30), node { pic = art, size = 66, y = 14 },
    label { text = text, style = "button", font = 25, edge = { 4, "#1B5FA8" }, y = -36 } }
end

return backdrop("sea", { node { pic = route() },
  node { pic = "spouting-whale", size = 92, x = -330, y = -270, anim = "float" }, each(units, island),
  round_button { "nextBtn", icon = "next", at = "right", x = -66, y = -6 },
  node { "personCenterBtn", at = "top left", x = 168, y = -60, w = 290, h = 92, button = true, focus(290, 92, 46),
    panel { w = 270, h = 76, r = 38, x = 8 }, head_image { "head", friend = "strawberry", x = -98 },
    label { "name", text = "小草莓", style = "head", font = 30, x = 28, y = 14 },
    label { "starNum", text = "5 颗星", style = "note", font = 24, x = 28, y = -18 } },
  node { "Gold", at = "top left", x = 420, y = -60, panel { w = 170, h = 60, r = 30 }, coin { size = 66, x = -64 },
    label { "Text", text = "1280", style = "head", font = 32, x = 22 } },
  row { at = "top right", x = -262, y = -62, gap = 8, menu("taskBtn", "clipboard", "任务"),
    menu("pkBtn", "video-game", "对战"), menu("rankBtn", "trophy", "排行"), menu("storeBtn", "shopping-bags", "商店"),
    menu("settingBtn", "gear", "设置") },
  node { "DayTaskBtn", at = "bottom right", x = -150, y = 86, w = 250, h = 150, button = true, focus(250, 150, 50),
    button { text = "今日任务", w = 220, h = 88, y = -20, x = 6, button = false },
    node { pic = friend("orange", 130, { mood = "happy", arms = "wave" }), x = -92, y = 50, anim = "breathe" } },
})
