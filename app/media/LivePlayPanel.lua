-- One video over the whole screen. The controls go away while it plays, and a tap or a key brings them back.
local video = include "videoView"

return node { fill = true, solid = true, run = { LivePlayPanel = { loadingPart = ref "loading" } },
  node { "VideoPanel", fill = true, video.screen { fill = true },
    node { "ControlUI", fill = true, off = true, video.lock {},
      node { "unlocked", at = "bottom", y = 72,
        panel { w = 1232, h = 108, r = 54 },
        video.playing { "btns", size = 88, x = -556, y = 2 },
        node { "timePanel", x = -390, y = 2, label { "playTimeText", text = "00:00/00:00", style = "head", font = 30 } },
        video.volume { w = 220, x = 446, y = 2, speaker = { -200, 0 } },
        video.progress { w = 1090, y = 100 } } } },
  video.top {} }
