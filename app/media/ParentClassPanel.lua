-- The parents' class: its video at the left, and at the right what a parent may want next.
local video = include "videoView"
local W, H = 800, 450

return backdrop("classroom", { solid = true,
  run = { ParentClassPanel = { videoCode = "CP1004906535", productCode = "CS3044919002", autoHideControlTime = 4,
    loadingPart = ref "loading", btnPlay = ref "playBtn", btnPause = ref "pauseBtn", controlGroup = ref "btns" } },
  panel { w = 1232, h = 590, r = 44, y = -52 },
  node { "TopPanel", fill = true, round_button { "backBtn", icon = "back", at = "top left", x = 72, y = -62 },
    ribbon { id = "titleText", text = "家长课堂", color = "sky", w = 600, h = 80, font = 40, y = 300 } },
  node { "videoGroup", x = -180, y = -10, video.screen { w = W, h = H }, video.window { w = W, h = H },
    node { "ControlUI", video.playing { "btns", play = "playBtn", pause = "pauseBtn", size = 128, off = true },
      video.progress { w = 560, y = -286 },
      node { "timePanel", y = -286, label { "playCurTime", text = "00:00", style = "head", font = 28, x = -364 },
        label { "playTotalTime", text = "00:00", style = "note", font = 28, x = 364 } } } },
  node { pic = friend("plum", 170, { mood = "happy", arms = "wave" }), x = 428, y = 140 },
  column { x = 428, y = -140, gap = 28, run = { Column = { gap = 28 } },
    button { "parentBtn", text = "全屏看下一课", color = "sky", w = 310, font = 34 },
    button { "consultBtn", text = "咨询老师", color = "leaf", w = 310, font = 34 },
    button { "orderBtn", text = "开通会员", w = 310, font = 34 } } })
