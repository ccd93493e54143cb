-- The parents' class over the whole screen.
local video = include "videoView"

local function speed(percent, text)
  return panel { "speed" .. percent, w = 160, h = 88, r = 26, color = "ink", button = true, focus(160, 88, 26),
    label { "rate", text = text, style = "head", font = 32, color = "white", y = 2 } }
end

return node { fill = true, solid = true,
  run = { ParentClassFullPanel = { videoCode = "CP1004906536", productCode = "CS3044919001", loadingPart = ref "loading",
    btnPlay = ref "play", btnPause = ref "pause", controlGroup = ref "ControlUI", speedGroup = ref "btns/speed", speedBgBtn = ref "speedBg",
    multipleBtn = ref "multiple", chosenColor = color "sky" } },
  video.screen { fill = true }, video.top { back = "backBtn" },
  row { "btnGroup", at = "top right", x = -224, y = -58, gap = 20, run = { Row = { gap = 20 } },
    button { "consultBtn", text = "咨询老师", color = "leaf", w = 190, h = 72, touch = 88, font = 30 },
    button { "orderBtn", text = "开通会员", w = 190, h = 72, touch = 88, font = 30 } },
  node { "ControlUI", fill = true, off = true,
    node { at = "bottom", y = 58, panel { w = 1232, h = 96, r = 48 }, video.progress { w = 380, x = 26, y = 2 },
      node { "timePanel", x = 342, y = 2, label { "playCurTime", text = "00:00", style = "head", font = 30, x = -58 },
        label { text = "/", style = "note", font = 30 }, label { "playTotalTime", text = "00:00", style = "note", font = 30, x = 58 } } },
    node { "btns", fill = true,
      node { at = "bottom", y = 60, video.playing { play = "play", pause = "pause", size = 88, x = -407 },
        button { "retreat", text = "-15秒", color = "sky", w = 132, h = 72, touch = 88, font = 26, x = -538 },
        button { "advance", text = "+15秒", color = "sky", w = 132, h = 72, touch = 88, font = 26, x = -274 },
        button { "multiple", color = "white", w = 136, h = 72, touch = 88, x = 530, label { "rate", text = "1.0x", style = "head", font = 32, y = 3 } } },
      node { "speedBg", fill = true, solid = true, off = true, run = { Touch = {} } },
      column { "speed", at = "bottom", x = 530, y = 350, gap = 4, off = true,
        speed(200, "2.0x"), speed(150, "1.5x"), speed(125, "1.25x"), speed(100, "1.0x"), speed(75, "0.75x") } } } }
