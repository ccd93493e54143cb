-- A card for each live class: its picture and name, and beside them its hour, what it trains and the way in.
local video = include "videoView"

local function abilities()
  return row { "abilities", y = -10, gap = 14, each(3, function(i)
    return pill { "ability" .. i, text = "观察力", w = 144, h = 56, font = 28, color = light("teal", .6) }
  end) }
end
local function way(t) return button(piece(t, { w = 320, h = 108, font = 40 })) end

return video.pages { theme = "classroom", title = "直播课", panel = "LiveIntroductionPanel", scroll = "liveScroll",
  card = { run = { LiveIntroduceItem = {} },
    video.cover { "preView", id = "image", w = 480, h = 270, x = -256, y = 56 },
    node { "name", x = -256, y = -152, label { "text", text = " ", style = "head", font = 40, wrap = 480 } },
    node { "normal", x = 258, node { "title", y = 156, label { "text", text = " ", style = "head", font = 44 } },
      label { "time", text = " ", style = "note", font = 29, y = 80 }, abilities() },
    node { "complete", x = 258, off = true, node { pic = "sports-medal", size = 120, x = -160, y = 124 },
      label { text = "来过这节课啦", style = "head", font = 44, x = 50, y = 124 }, abilities() },
    node { "btns", x = 258, y = -140, way { "enterBtn", text = "进入直播", icon = "play", color = "leaf" },
      way { "replayBtn", text = "看回放", icon = "again", off = true },
      way { "disableBtn", text = "还没开始", icon = "clock", color = "white", off = true } } } }
