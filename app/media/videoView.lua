-- The parts of the pages that play videos or list them. VideoViewPanel.h has the rules of the first.
local video = {}

-- video.screen{w =, h = or fill = true, further children}: the picture, its busy mark, and the notice when it fails
function video.screen(t)
  local dark = picture(64, 64, rect(0, 0, 64, 64, 0, "#1B0E3C"), { slice = { 8, 8, 8, 8 } })
  local ring = picture(110, 110, circle(55, 55, 46, "none", edge("white", 12) .. ' opacity=".25"')
    .. stroke("M55 9 A46 46 0 0 1 101 55", "sun", 12))
  return piece(t, { name = "blackBG", pic = dark,
    node { "videoPlayer", fill = true, run = { MediaPlayerCtrl = {} } },
    node { "videoImg", fill = true, off = true, run = { Picture = { keepShape = true } } },
    node { "btnVideo", fill = true, solid = true, run = { Touch = {} } },
    node { "loading", off = true, node { pic = ring, y = 20, anim = "spin" }, label { text = "马上就好…", color = "white", y = -74 } },
    node { "failure", off = true, node { pic = friend("blueberry", 160, { mood = "sad", ground = false }), y = 104 },
      label { "reason", text = "这个视频现在打不开", color = "white", font = 34, y = -10 },
      button { "retryBtn", text = "再试一次", icon = "again", w = 280, color = "leaf", h = 88, y = -104,
        says "视频打不开，再试一次吧！" } } })
end

-- video.bezel{w =, h =, rim =, color =}: lies over the edge of a picture of that size, and rounds its corners
function video.bezel(t)
  local rim, r, c = t.rim or 4, t.r or 22, t.color or "paper"
  local function outline(inset, radius)
    local w, h = t.w + 2 * rim - 2 * inset, t.h + 2 * rim - 2 * inset
    return ("M%g %g h%g a%g %g 0 0 1 %g %g v%g a%g %g 0 0 1 %g %g h%g a%g %g 0 0 1 %g %g v%g a%g %g 0 0 1 %g %g z"):format(
      inset + radius, inset, w - 2 * radius, radius, radius, radius, radius, h - 2 * radius, radius, radius, -radius, radius,
      2 * radius - w, radius, radius, -radius, -radius, 2 * radius - h, radius, radius, radius, -radius)
  end
  local shape = path(outline(0, math.min(r + rim, 3 * rim)) .. outline(rim + 1, r), t.paint or c, 'fill-rule="evenodd"')
  return piece(t, { pic = picture(t.w + 2 * rim, t.h + 2 * rim, shape) }, "w h rim r color paint")
end

-- video.window{w =, h =}: a toy television's rim around a screen
function video.window(t)
  return video.bezel(piece(t, { name = "videoWindow", rim = 14, r = 24, paint = down(light("grape", .3), "grape") }))
end

-- video.cover{"mask", id = "bg", w =, h =}: holds a picture of the server's; until then a quiet one of our own
function video.cover(t)
  local waiting = picture(160, 90, rect(0, 0, 160, 90, 0, "cloud") .. icon("play", 80, 45, 40, "#CFC3F2"))
  return piece(t, { node { t.id, w = t.w, h = t.h, pic = waiting }, video.bezel { w = t.w, h = t.h, color = t.color, r = t.r or 12 } },
    "id color r")
end

-- video.playing{play = "btnPlay", pause = "btnPause", size =}: two buttons in one place
function video.playing(t)
  return piece(t, { round_button { t.play or "btnPlay", icon = "play", color = "leaf", size = t.size },
    round_button { t.pause or "btnPause", icon = "pause", color = "orange", size = t.size, off = true } }, "play pause size")
end

function video.progress(t)
  local bar = slider(piece(t, { name = "sliderProgress", value = 0, color = "orange" }))
  bar.run = { ProgressSlider = {} }
  return bar
end

-- video.volume{speaker = { x, y }, w =}: the slider in the middle, and the speaker beside or above it
function video.volume(t)
  local x, y = table.unpack(t.speaker)
  return piece(t, { name = "volume", run = { VolumeBar = {} }, slider { "sliderAudio", w = t.w, value = 1 },
    round_button { "btnAudio", icon = "sound", color = "sky", size = 88, x = x, y = y },
    round_button { "btnMuteAudio", icon = "silent", size = 88, x = x, y = y, off = true } }, "speaker w")
end

function video.lock(t)
  local open = picture(52, 52, zoom(52 / 48, path("M12 22 H36 V39 H12z", "ink", edge("ink", 4)), stroke("M17 22 V13 A7 7 0 0 1 31 12", "ink", 5)))
  return round_button(piece(t, { name = "btnLock", at = "left", x = 76, size = 96, node { "openImg", pic = open, y = 5 },
    node { "closeImg", pic = icon_picture("lock", 52, deep("coral", .15), 5), y = 5, off = true } }))
end

-- video.top{back = "btn_back"}: the way back and the title, over a picture
function video.top(t)
  return piece(t, { name = "TopPanel", fill = true, round_button { t.back or "btn_back", icon = "back", at = "top left", x = 72, y = -62 },
    label { "titleText", text = " ", style = "button", font = 36, edge = { 5, "ink" }, align = "left", wrap = 640, at = "top left",
      x = 460, y = -60 } }, "back")
end

-- video.pages{panel =, scroll =, card =, ...}: an introduction, whose cards stand one to a page
function video.pages(t)
  local function arrow(name, sign, x)
    return node { name, x = x, y = -44, size = 88, solid = true, run = { Touch = {} },
      node { "bright", pic = picture(72, 72, circle(36, 36, 34, "orange", drop(4, 4, .3)) .. icon(sign, 36, 36, 40, "white"), { pad = 10 }) },
      node { "dark", off = true, alpha = .5, pic = picture(72, 72, circle(36, 36, 34, "paper") .. icon(sign, 36, 36, 40, "#B9B2D3")) } }
  end
  local view = scroll { t.scroll, w = 1090, h = 560, y = -44, across = true }
  view.run.ScrollRectEx = {}
  view[1].h = 500
  view[1].y = 0
  return backdrop(t.theme, { solid = true, run = { [t.panel] = { pages = ref(t.scroll), cardPrefab = ref "card" } },
    says "点一下三角形，开始看吧！", view, arrow("leftImg", "back", -584), arrow("rightImg", "next", 584),
    node { "TopPanel", fill = true, round_button { "btn_back", icon = "back", at = "top left", x = 72, y = -62 },
      ribbon { id = "titleText", text = t.title, w = 440, y = 290 } },
    panel(piece(t.card, { name = "card", w = 1060, h = 490, r = 48, off = true })) })
end

return video
