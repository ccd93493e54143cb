-- Tabs along the top, and three packages side by side below them.
local video = include "videoView"

local function title(boot, sign)
  return node { boot, y = -86, off = true, sign,
    node { "mask", w = 300, h = 48, run = { Mask = {} }, label { "title", text = " ", style = "head", font = 27 } } }
end
local function flag(name, text, c) return pill { name, text = text, w = 92, h = 44, font = 26, color = deep(c, .25), ink = "white", off = true } end

local package = node { "package", w = 400, h = 316, button = true, run = { ExtraItem = {} }, focus(332, 250, 34),
  panel { w = 332, h = 250, r = 34 }, video.cover { id = "bg", w = 304, h = 171, y = 26, r = 14 },
  title "bootKnowledge",
  title("bootLive", pill { text = "直播", w = 92, h = 44, font = 26, color = "sun", x = -112, y = 184 }),
  node { "label", x = 112, y = 98, flag("select", "精选", "sky"), flag("hot", "热门", "coral") } }
local list = scroll { "Scroll", w = 1200, h = 590, y = -65, package }
list.run.QBScrollViewGridV = { lines = 3, after = 12 }

local function face(c) return picture(164, 88, rect(0, 4, 164, 84, 30, deep(c, .22)) .. rect(0, 0, 164, 82, 30, c)) end
local tab = node { "menuItemPrefab", pic = face "paper", button = true, off = true, focus(164, 88, 30),
  run = { MenuTabItem = { operations = { book = "ShowBookUI", cartoon = "ShowKnowledgeUI", live = "ShowLiveUI" } } },
  node { "selected", pic = face "sun", off = true }, label { "name", text = " ", style = "head", font = 28, x = 26, y = 3 } }

local cast = picture(52, 52, stroke("M17 35 H6 V9 H46 V35 H35", "ink", 5) .. path("M26 29 L37 45 H15z", "ink", edge("ink", 3)))

local function company(name, y, size, words)
  return node { name, y = y, off = true, words, node { pic = "popcorn", size = size / 2, x = 420 - .73 * size, y = -.2 * size },
    node { pic = friend("orange", size, { mood = "happy", arms = "wave" }), x = 420, anim = "breathe" } }
end

return backdrop("meadow", { solid = true, run = { ExtraLessonPanel = { topMenu = ref "top/menu", m_scrollView = ref "Scroll" } },
  panel { w = 1232, h = 584, r = 48, y = -56, color = light("sky", .72) },
  company("host", -210, 260, pill { text = "选一个，一起看吧！", w = 420, h = 88, font = 38, x = -60, y = 10 }),  -- of a short list
  company("partner", -170, 300, pill { text = "一起看吧！", w = 300, h = 88, font = 40, x = 330, y = 232 }),  -- of a single package
  node { "content", fill = true, list,
    node { "top", fill = true, round_button { "backBtn", icon = "back", at = "top left", x = 72, y = -62 },
      node { "menu", w = 852, h = 88, x = -80, at = "top", y = -62, run = { Row = { gap = 8, along = 0 } } },
      round_button { "castBtn", size = 88, x = 398, at = "top", y = -62, node { pic = cast, y = 4 } },
      button { "myLessonBtn", text = "我的课程", color = "grape", w = 164, h = 88, font = 30, x = 536, at = "top", y = -62 } } },
  pill { "emptyTip", text = "这里还没有课程，过一会儿再来看看吧", w = 660, h = 96, font = 34, off = true }, tab })
