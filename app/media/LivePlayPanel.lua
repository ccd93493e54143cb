-- One video over the whole screen. The controls go away while it plays, and a tap or a key brings them back.
local video = include "videoView"

return node { fill = true, solid = true, run = { LivePlayPanel = { loadingPart = ref "loading" } },
  node { "VideoPanel", fill = true, video.screen { fill = true },
    node { "ControlUI", fill = true, off = true, video.lock {},
      node { "unlocked", at = "bottom", y = 58,  -- one low bar: whoever teaches in the film stands right above it
        panel { w = 1232, h = 96, r = 48 },
        video.playing { "btns", size = 88, x = -558, y = 2 },
        node { "timePanel", x = -420, y = 2, label { "playTimeText", text = "00:00/00:00", style = "head", font = 28 } },
        video.progress { w = 540, x = -40, y = 2 },
        video.volume { w = 180, x = 474, y = 2, speaker = { -164, 0 } } } } },
  video.top {} }
