-- Two cards slide in from the sides. Their track is measured in two thirds of a unit, from the child's place.
local function fact(name, art, text, y)
  return panel { w = 280, h = 64, r = 32, color = "cloud", y = y, node { pic = art, size = 48, x = -96, y = 2 },
    label { name, text = text, style = "head", font = 34, x = 24, y = 2 } }
end
local function sheet(t, c)
  return piece(t, panel { w = 360, h = 450, r = 44,
    node { pic = picture(336, 170, rect(0, 0, 336, 170, 34, down(light(c, .35), light(c, .7)))), y = 128 } })
end
local function childCard(name, c, own)
  return sheet({ name, off = not own,
    label { "NameText", text = " ", style = "head", font = 40, y = -10 },
    fact("BrainValue", "brain", "0", -84), fact("Standing", "fire", " ", -162),
    avatar { "HeadImg", size = 160, own = own, y = 122 },
    node { "Sex", x = 130, y = 174,
      node { "manIcon", pic = "boy", size = 56, off = true }, node { "womanIcon", pic = "girl", size = 56, off = true } } }, c)
end
local function letter(text, x, c)
  return label { text, text = text, style = "title", font = 140, color = "sun", edge = { 10, deep(c, .45) }, x = x, y = 0 }
end
local burst = picture(260, 260, path(star_path(130, 130, 126, .68, 12), down("#FFF6B8", "#FFB0C8"), 'opacity=".9"'))
local beam = picture(1000, 620, oval(500, 310, 500, 310, glow({ "#FFF6B8", 0, .95 }, { "#FFE766", 1, 0 })), { detail = .2 })

return backdrop("party", { run = { PkSearchPanel = { selfPanel = ref "Self", rivalPanel = ref "Rival",
    rivalSearchPanel = ref "SearchPanel", rivalInfoPanel = ref "InfoPanel", rivalSearchIcon = ref "SearchIcon",
    searchTitle = ref "SearchTitle", findTitle = ref "FindTitle" } },
  node { "Light", pic = beam, off = true, anim = { "fade", "pulse" } },
  node { "TX_vs", pic = burst, off = true, anim = { "pop", "spin" } },
  node { x = -310, y = -40, scale = 2 / 3,
    node { "Self", x = -820, scale = 1.5, childCard("card", "orange", true) },
    node { "Rival", x = 1750, scale = 1.5,
      sheet({ "SearchPanel", label { text = "?", style = "title", font = 120, edge = { 8, deep("sky", .4) }, y = 128 },
        node { "SearchIcon", pic = "magnifying-glass-tilted-left", size = 150, y = -84 } }, "sky"),
      childCard("InfoPanel", "sky") } },
  letter("V", -900, "orange"), letter("S", 900, "sky"),
  node { "Figure", pic = friend("plum", 170, { mood = "wow", arms = "up" }), y = -240, anim = "sway" },
  node { x = -20, y = 284,
    ribbon { "SearchTitle", text = "正在寻找对手…", x = 20, color = "sky" },
    ribbon { "FindTitle", text = "找到对手啦！", x = -1400 } } })
