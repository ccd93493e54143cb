-- The bear looks at the night sky, where lines join the stars.
local puppet = include "puppets"

-- Each line: from x, y to x, y, and how many stars stand on it at even distances.
local skies = {
  { { -200, -30, 200, 50, 2 } },
  { { -220, 100, 0, -100, 2 }, { 0, -100, 220, 100, 2 } },
  { { -190, -110, 0, 120, 2 }, { 0, 120, 190, -110, 2 }, { -190, -110, 190, -110, 2 } },
  { { -260, 0, 260, 0, 3 } },
  { { -220, -110, -140, 110, 2 }, { -140, 110, 220, 110, 2 }, { 220, 110, 140, -110, 2 }, { 140, -110, -220, -110, 2 } },
  { { -270, -60, 270, 60, 4 } },
  { { -230, -120, 0, 130, 3 }, { 0, 130, 230, -120, 3 }, { -230, -120, 230, -120, 3 } },
  { { -280, 0, 280, 0, 5 } },
  { { -270, -40, 270, -40, 4 }, { -210, -125, 150, 130, 4 } },
  { { -280, -62, 280, -62, 6 }, { -156, -126, 244, 130, 5 } },
}

local spark = picture(54, 54, circle(27, 27, 27, glow({ "#FFF6B8", .3, .8 }, { "#FFF6B8", 1, 0 }))
  .. path(star_path(27, 28, 19), "#FFE14A", edge("#FFE14A", 6)))
-- A segment, so many stars long: the longer it is, the higher its bow stands above the others.
local bows = { "#FF8FA8", "#8CF0A0", "#FFB85C", "#C9A5FF", "#7FE0FF" }
local function bow(x, y, dx, dy, span, number)
  local length, high = math.sqrt(dx * dx + dy * dy), span > 1 and 24 + span * 11 or 0
  return node { "segment", x = x + dx / 2, y = y + dy / 2, angle = math.deg(math.atan(dy, dx)), off = true, anim = "pop",
    pic = picture(length, 2 * high + 12, stroke(("M6 %g Q%g %g %g %g"):format(high + 6, length / 2, 6 - high, length - 6, high + 6), bows[number % #bows + 1], 9)) }
end
local function sky(lines, layer)
  local beams, stars, taken, segments = {}, {}, {}, {}
  for i, line in ipairs(lines) do
    local x, y, dx, dy, count = line[1], line[2], line[3] - line[1], line[4] - line[2], line[5]
    local length = math.sqrt(dx * dx + dy * dy)
    beams[i] = node { "line", x = x + dx / 2, y = y + dy / 2, angle = math.deg(math.atan(dy, dx)),
      pic = picture(length, 9, rect(0, 0, length, 9, 4.5, "#BFEAFF")) }
    for span = 1, count - 1 do
      for k = 0, count - 1 - span do
        local part = span / (count - 1)
        segments[#segments + 1] = bow(x + dx * k / (count - 1), y + dy * k / (count - 1), dx * part, dy * part, span, #segments)
      end
    end
    for k = 0, count - 1 do
      local sx, sy = x + dx * k / (count - 1), y + dy * k / (count - 1)
      local key = ("%.0f %.0f"):format(sx + 1000, sy + 1000)
      if not taken[key] then stars[#stars + 1] = node { "star", x = sx, y = sy, pic = spark } end
      taken[key] = true
    end
  end
  return node { "sky" .. layer, off = layer > 1 or nil, node { "lines", y = 0, beams }, node { "segments", y = 0, segments }, node { "stars", y = 0, stars } }
end

local view = picture(720, 370, rect(0, 0, 720, 370, 90, "#E2B04A", clay { rim = 6, drop = 8 })
  .. rect(16, 16, 688, 334, 76, down("#1C2466", "#33409A")), { pad = 24 })
local lips = { "coral", "sun", "leaf" }
local cheer = { 0, 0, .2, 125, .8, 125, 1, 0 }

return include "layers" (lesson {
  theme = "night", intro = "同一条线上每两颗星算一段，一共几段？",
  voices = { T39L2Guide1 = "两颗星星，就是一段！", T39L2Guide2 = "选对的数字，按确定键！", T39L2Guide3 = "点对的数字！" },
  sounds = { T39L2Enter = "EffectBell" },
  node { "levelParent", y = 50, node { "panel", pic = view, node { "timu", w = 680, h = 330, y = 2, each(skies, sky) } } },
  node { pic = "telescope", size = 170, x = -410, y = -240, flip = true },
  puppet { "xiaoxing_spine", kind = "bear", size = 230, x = -540, y = -210, clips = {
    xiaoxing_daiji = { loop = true, seconds = 2.4, scaleY = .02, feet = true, armL = 4, armR = -4 },
    xiaoxing_huidazhengque = { mood = "glad", up = { 0, 0, .25, .16, .5, 0, .75, .1, 1, 0 }, armR = cheer },
    xiaoxing_huidacuowu = { mood = "sorry", head = { 0, 0, .2, 10, .5, -10, .8, 8, 1, 0 } } } },
  row { "btns", y = -250, gap = 44, each(3, function(i)
    return card { "btn" .. i, w = 164, h = 150, lip = lips[i], label { "number", text = "25", style = "number", font = 80, y = 6 } }
  end) },
})
