-- A series on a toy television: buttons at its sides, the way through the episode below it, then all episodes.
local video = include "videoView"
local W, H = 736, 414

local corners = picture(48, 48, stroke("M8 18 V8 H18 M30 8 H40 V18 M40 30 V40 H30 M18 40 H8 V30", "white", 7))
local episodes = scroll { "SubVideoScroll", w = 1280, h = 140, y = -290, across = true }
episodes[1].run = { Row = { gap = 28, left = 40, right = 40, fit = true } }

-- After an episode the green button leads on, or begins the last one again: so it bears another sign then.
local function sign(name, icon_name)
  return node { name, off = true, pic = picture(104, 104, circle(52, 52, 50, "leaf") .. icon(icon_name, 52, 52, 74, "white")) }
end
local playing = video.playing { "playControlPanel", size = 140, x = -508, y = 116 }
table.insert(kids_of(playing)[1], node { "ended", y = 5, off = true, sign("onward", "next"), sign("anew", "again") })

local episode = node { "perSubVideoPrefab", w = 380, h = 108, off = true,
  panel { "btnContent", w = 380, h = 108, r = 28, button = true, focus(380, 108, 28),
    video.cover { "mask", id = "videoImg", w = 112, h = 63, x = -120, y = 2 },
    node { "shut", x = -83, y = -14, off = true, node { pic = dot_picture(46, "white") },
      node { pic = icon_picture("lock", 30, deep("coral", .15), 5) } },
    node { "titleImg", x = 64, y = 2, label { "titleText", text = " ", style = "head", font = 24, align = "left", wrap = 236 } },
    video.bezel { "selectedImg", w = 372, h = 100, rim = 7, r = 22, color = "orange", off = true } } }

return backdrop("sea", { solid = true,
  run = { VideoPlayerPanel = { loadingPart = ref "loading", btnBack = ref "btn_back", titleText = ref "TopPanel/titleText",
    videoImg = ref "blackBG/videoImg" } },
  node { "controls", fill = true,
    node { "TopPanel", fill = true, round_button { "btn_back", icon = "back", at = "top left", x = 72, y = -62 },
      label { "titleText", text = " ", style = "head", font = 34, y = 326 } },
    playing,
    panel { "freeTip", w = 224, h = 124, r = 28, x = -508, y = -52, off = true,
      label { "freeTime", text = " ", style = "head", font = 28, color = deep("coral", .25), y = 34 },
      label { text = "年卡会员\n可以看全部", style = "note", font = 24, y = -16 } },
    panel { w = 220, h = 400, r = 44, x = 508, y = 78 },
    round_button { "btnFull", color = "grape", size = 96, x = 508, y = 204, node { pic = corners, y = 4 } },
    video.volume { w = 140, x = 508, y = -52, speaker = { 0, 110 } },
    panel { w = 1232, h = 76, r = 38, y = -184 },
    video.progress { w = 850, x = -108, y = -182 },
    node { "timePanel", x = 500, y = -182, label { "playTimeText", text = "00:00", style = "head", font = 28, x = -52 },
      label { "videoTimeText", text = "/ 00:00", style = "note", font = 28, x = 46 } },
    node { "BottomPanel", fill = true, episodes } },
  node { "VideoPanel", w = W, h = H, y = 78, video.screen { w = W, h = H, video.lock { off = true } }, video.window { w = W, h = H } },
  episode })
