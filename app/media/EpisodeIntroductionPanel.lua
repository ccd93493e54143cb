-- A card for each series: its cover and the way to it, its words, and a web of what it trains.
local video = include "videoView"
local R = 96

local abilities = { { "reason", "思维" }, { "acharacter", "性格" }, { "habit", "习惯" }, { "move", "运动" }, { "feeling", "情感" },
  { "perceptual", "感知" } }
local function corner(i, far)  -- the first straight up, then against the clock
  local angle = math.pi / 2 + (i - 1) * math.pi / 3
  return far * math.cos(angle), far * math.sin(angle)
end
local function web(part, fill)
  return path(times(6, function(i)
    local x, y = corner(i, R * part)
    return ("%s%.1f %.1f"):format(i == 1 and "M" or "L", R + x, R - y)
  end) .. "Z", fill, edge("#CFC3F2", 3))
end

local radar = node { "RightPanel", x = 356, y = -40,
  node { "RadarChart", pic = picture(2 * R, 2 * R, web(1, "#EDE7FF") .. web(.66, "#F8F5FF") .. web(.33, "#EDE7FF"), { pad = 6 }),
    node { "radarUI", size = 2 * R, run = { PolygonImage = { color = "#FF9F3AD0" } } } },
  each(abilities, function(ability, i)
    local x, y = corner(i, R + 42)
    return node { ability[1], x = x, y = y, label { text = ability[2], style = "note", font = 27, y = 15 },
      label { "scoreText", text = "0.0", style = "head", font = 27, y = -15 } }
  end) }

return video.pages { theme = "classroom", title = "今天看什么", panel = "EpisodeIntroductionPanel", scroll = "EpisodeScroll",
  card = { run = { PerEpisodeItem = {} },
    node { "LeftPanel", x = -312, video.cover { "episodeBG", id = "episodeImg", w = 384, h = 216, y = 96 } },
    node { "MidPanel",
      node { "titleBG", x = 210, y = 184, label { "titleText", text = " ", style = "head", font = 44, align = "left", wrap = 600 } },
      node { "EpisodeTypePanel", w = 440, h = 100, x = 110, y = 112, run = { Row = { gap = 10, left = 20, along = 0 }, Mask = {} } },
      label { "episodeText", text = " ", font = 28, align = "left", wrap = 282, x = 51, y = -50 },
      button { "btnPlay", text = "播放", icon = "play", color = "leaf", w = 300, h = 116, font = 46, x = -312, y = -124 } },
    radar,
    node { "lengthPanel", x = 356, y = -40, off = true, node { pic = "clapper-board", size = 150, y = 40 },
      label { "length", text = " ", style = "head", font = 30, y = -70 } },
    pill { "episodeTypePrefab", text = "数数", w = 86, h = 46, font = 27, color = light("sun", .5), off = true } } }
