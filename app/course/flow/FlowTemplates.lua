-- The patterns from which pages that the server lays out are made. Each takes the size of its place, so its parts
-- are measured from its edges.
local function sheet(w, h, c) return picture(w, h, rect(0, 0, w, h, 20, c), { slice = { 21, 21, 21, 21 } }) end

local function desc(font, ...)
  return node { "Desc", at = "bottom", y = 32, w = 208, h = 48, pic = sheet(48, 48, "paper"),
    label { "text", text = "", style = "head", font = font or 27 }, ... }
end
local function corner()
  return node { "Jiaobiao", at = "top right", x = -46, y = -25, pic = picture(80, 38, rect(0, 0, 80, 38, 19, "#C91F4A")),
    label { "text", text = "", font = 24, color = "white" } }
end
local function lock()
  return node { "lock", fill = true, off = true, node { fill = true, pic = sheet(48, 48, "ink"), alpha = .35 },
    node { pic = "locked", size = 84, y = 24 } }
end
local function five_stars(size) return stars { "stars", of = 5, size = size, at = "bottom", y = 74 } end
local function chosen_name() return label { "DescText", text = "", style = "head", font = 27, color = "#C91F4A", off = true } end
local function moving(name) return node { name, size = 100, run = { Picture = {}, FrameImage = {} } } end
local function still(name) return node { name, fill = true, run = { Picture = { keepShape = true } } } end
local function play_sign(t) return piece(t, { pic = picture(64, 64, circle(32, 32, 31, "orange", edge("white", 2)) .. icon("play", 33, 32, 38, "white")) }) end

local function tile(name, class, fields, t)
  return piece(t, panel { name, w = 224, h = 210, r = 26, color = t.color, run = { [class] = fields }, button = true, focus(224, 210, 26) }, "color")
end
local function tab(name, class)
  return node { name, w = 168, h = 88, run = { [class] = { descFollowsSize = false, autoSelectBoxSize = class == "ButtonMenu" } },
    button = true, focus(156, 76, 38),
    moving("frameImage"), node { "Desc", x = 30, y = 4, label { "text", text = "", style = "head", font = 32 } } }
end

-- A game beyond the course brings only its figure; it stands on this.
local function game_picture()
  return node { "stage", fill = true, pic = picture(224, 210, rect(0, 0, 224, 210, 26, down(light("grape", .86), light("grape", .6)))), still("bg") }
end

return node { off = true,
  node { "FlowLayoutGroup", w = 1280, h = 720, run = { FlowLayoutGroup = { contentHeight = 28, ColumnSpace = 4, footRoom = 24, FreezeSliding = true } },
    node { "content", w = 1280, h = 28, y = 346 } },
  tile("ButtonFrame", "ButtonFrame", {}, { moving("frameImage"), lock(), desc(), corner() }),
  tab("ButtonMenu", "ButtonMenu"),
  tab("ButtonOrder", "ButtonFrame"),
  tile("ButtonBoxGame", "ButtonBoxGame", {}, { game_picture(), desc(27, chosen_name()), corner() }),
  tile("ButtonStarGame", "ButtonStarGame", {}, { game_picture(), five_stars(28), desc(27, chosen_name()), corner(),
    node { "id", at = "top left", x = 30, y = -30, pic = dot_picture(46, "soft"), off = true, label { "index", text = "", font = 26, color = "white" } } }),
  tile("ButtonStarUnit", "ButtonUnit", {}, { still("bg"), five_stars(30), lock(), desc(30), corner() }),
  tile("ButtonRing", "ButtonRing", {}, { node { "Viewport", w = 224, h = 210, run = { Mask = {} } }, desc(34), corner() }),
  tile("ButtonVideoContent", "ButtonFrame", { inset = 14, foot = 64 }, { moving("frameImage"),
    play_sign { at = "bottom right", x = -56, y = 106 }, desc(30), corner() }),
  tile("ButtonVideo", "ButtonVideo", {}, { color = "grape",
    node { "videoMask", w = 196, h = 182, y = 2,
      node { "bg", fill = true, pic = picture(472, 272, rect(0, 0, 472, 272, 8, down("#DDF3FF", "#9AD8F5")) .. art("television", 236, 136, 190)) },
      node { "video", w = 196, h = 182 } },
    play_sign { at = "bottom right", x = -56, y = 58 } }),
  tile("ButtonBasicInfo", "ButtonBasicInfo", {}, { still("bg"), avatar { "pho", size = 130, at = "left", x = 96, y = 4 },
    label { "nickName", text = "", style = "head", font = 34, align = "left", at = "left", x = 184, y = 54 },
    label { "brainText", text = "", font = 28, align = "left", at = "left", x = 184, y = 2 },
    label { "rankText", text = "", font = 28, align = "left", at = "left", x = 184, y = -42 } }),
  node { "ButtonImageText", w = 244, h = 36, run = { ButtonImageText = {} },
    node { "mask", w = 244, h = 36, run = { Picture = {}, Mask = {} },
      node { "bg", w = 244, h = 36, run = { Picture = {} } }, label { "text", text = "", style = "head" } } },
  node { "Items", node { "FlowColumnItem", w = 1280, h = 100, run = { FlowColumn = {} } }, moving("RingFrameItem") } }
