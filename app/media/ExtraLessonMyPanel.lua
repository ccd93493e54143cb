-- What was bought, one below the other; at the left of the first of each kind stands that kind's name.
local video = include "videoView"

local function title(boot)
  return node { boot, x = 170, off = true, label { "title", text = " ", style = "head", font = 36, align = "left", wrap = 460 } }
end
local lesson = node { "lesson", w = 1200, h = 190, button = true, run = { MyLessionItem = {} },
  piece({ x = 80 }, focus(860, 150, 34)), panel { w = 860, h = 150, r = 34, x = 80 },
  node { "head", x = -466, pill { "bg", id = "name", text = " ", w = 170, h = 68, font = 32, color = "sun" } },
  video.cover { "cover", id = "bg", w = 208, h = 117, x = -226, y = 2 }, title "bootKnowledge", title "bootLive",
  node { pic = icon_picture("play", 56, "leaf"), x = 450 } }
local list = scroll { "Scroll", w = 1200, h = 590, y = -65, lesson }
list.run.ScrollViewLoop = {}

return backdrop("meadow", { solid = true, run = { ExtraLessonMyPanel = { scrollViewLoop = ref "Scroll" } },
  node { "content", fill = true, list,
    node { "top", fill = true, round_button { "backBtn", icon = "back", at = "top left", x = 72, y = -62 },
      ribbon { text = "我的课程", color = "grape", w = 380, at = "top", y = -70 } } },
  panel { "notice", w = 860, h = 380, r = 48, y = -40, off = true,
    node { pic = friend("strawberry", 220, { mood = "happy", arms = "wave" }), y = 56 },
    label { "tip", text = " ", style = "head", font = 38, y = -112 } } })
