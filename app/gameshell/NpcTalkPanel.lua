-- The friends say what comes next. Their words are in assets/tables/talks.lua.
local cast = { "orange", "strawberry", "blueberry", "pear", "plum" }

local function tail(name, x, flip)
  return node { name, x = x, y = 88, flip = flip, pic = picture(70, 60, path("M6 60 Q24 34 20 4 Q44 24 64 60z", "paper")) }
end
return node { fill = true, run = { NpcTalkPanel = { progress_img = ref "bar/filled" } }, include "places",
  node { "npcLocation_left", x = -320 }, node { "npcLocation_center", x = 0 }, node { "npcLocation_right", x = 320 },
  node { "npcs", y = 4, each(cast, function(kind)
    return node { kind, pic = friend(kind, 380, { mood = "happy", arms = "wave" }), off = kind ~= "orange" or nil, x = -320 }
  end) },
  panel { "paper_panel", w = 980, h = 172, r = 48, y = -250, tail("BgLeft", -240), tail("BgRight", 300, true),
    panel { w = 150, h = 60, r = 30, color = "sun", x = -390, y = 84,
      label { "speaker", text = "橙橙", style = "head", font = 32, y = 2 } },
    label { "words", text = "第一个游戏来啦，跟我来！", style = "head", font = 42, wrap = 880, y = -4 } },
  node { "loadingSubPanel", off = true, panel { w = 560, h = 110, r = 44, y = -250, progress { "bar", w = 380, x = -50 },
    label { "progress_txt", text = "0%", style = "head", font = 32, x = 210 } } },
  button { "nextBtn", text = "跳过", icon = "next", w = 190, h = 88, font = 34, color = "white", at = "top right",
    x = -124, y = -66 } }
