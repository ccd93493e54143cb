-- Nine maps of a park. On map M the road with the number M ends at the viruses; the others end at harmless things.
local props = include "props"

-- A map is a plait: in each of its stretches, the lanes named there cross the lane below them.
local maps = {
  { { { 1 }, { 1 }, { 1 } }, { { 1 }, { 1 }, { 1 }, { 1 } } },
  { { { 1 }, { 2 }, { 1 }, { 1 } }, { { 2 }, { 1 }, { 2 }, { 1 } }, { { 1 }, { 2 }, { 2 }, { 2 } } },
  { { { 1, 3 }, { 2 }, { 1, 3 }, { 1 } }, { { 2 }, { 1, 3 }, { 2 }, { 3 } }, { { 1, 3 }, { 2 }, { 1, 3 }, { 2 } },
    { { 2 }, { 1, 3 }, { 2 }, { 1, 3 } } },
}
local width, height, first, last = 980, 570, -370, 330  -- of a map; where its roads begin and end
local gaps, steps, drive = { 230, 170, 128 }, 10, 3  -- between the lanes of each stage; points in a stretch; seconds

local function lane_y(stage, lane) return ((stage + 2) / 2 - lane) * gaps[stage] end

local function road(stage, plait, lane)  -- its points, { x, y }
  local points = { { first - 40, lane_y(stage, lane) } }
  for stretch, crossings in ipairs(plait) do
    local to = lane
    for _, upper in ipairs(crossings) do
      if lane == upper then to = lane + 1 elseif lane == upper + 1 then to = lane - 1 end
    end
    for step = 0, steps - 1 do
      local t = step / steps
      local y = lane_y(stage, lane + (to - lane) * (1 - math.cos(t * math.pi)) / 2)
      points[#points + 1] = { first + (last - first) * (stretch - 1 + t) / #plait, y }
    end
    lane = to
  end
  points[#points + 1] = { last, lane_y(stage, lane) }
  return points
end

local function paved(points, dashes)  -- the kerb shows which road lies on top
  local flat = {}
  for _, p in ipairs(points) do table.move(p, 1, 2, #flat + 1, flat) end
  local line = curve(flat, true)
  return stroke(line, "#CDEFA6", 56) .. stroke(line, "#6B5A9E", 42) .. stroke(line, "#FFF3D6", 32)
    .. stroke(line, "#E8B86A", 4, dashes or 'opacity="0"')
end

local function dashed(points)  -- a whole number of dashes, so that they go on evenly in the next stretch
  local length = 0
  for i = 2, #points do length = length + math.sqrt((points[i][1] - points[i - 1][1]) ^ 2 + (points[i][2] - points[i - 1][2]) ^ 2) end
  local period = length / math.floor(length / 24 + .5)
  return ('stroke-dasharray="10 %g" stroke-dashoffset="%g"'):format(period - 10, 5 + period / 2)
end

-- All maps are laid out of a few pictures: a road's end, and a stretch of one road or of two that cross.
local function road_end(long) return picture(long + 60, 60, paved({ { 30, 30 }, { 30 + long, 30 } })) end
local function stretch_picture(long, rise)
  local function lane(from, to)
    local points = each(steps + 1, function(i)
      local t = (i - 1) / steps
      return { long * t, 30 + from + (to - from) * (1 - math.cos(t * math.pi)) / 2 }
    end)
    return paved(points, dashed(points))
  end
  return picture(long, rise + 60, lane(0, rise) .. (rise > 0 and lane(rise, 0) or ""), { pad = 2 })
end

local function laid_out(stage, plait)
  local long, pieces = (last - first) / #plait, {}
  local function lay(pic, x, lane) pieces[#pieces + 1] = node { pic = pic, x = x, y = lane_y(stage, lane) } end
  for lane = 1, stage + 1 do
    lay(road_end(40), first - 20, lane)
    lay(road_end(1), last, lane)
  end
  for stretch, crossings in ipairs(plait) do
    local x, crosses = first + long * (stretch - .5), {}
    for _, upper in ipairs(crossings) do
      lay(stretch_picture(long, gaps[stage]), x, upper + .5)
      crosses[upper], crosses[upper + 1] = true, true
    end
    for lane = 1, stage + 1 do
      if not crosses[lane] then lay(stretch_picture(long, 0), x, lane) end
    end
  end
  return pieces
end

local function drive_along(points)
  local clip = { ease = "even", x = {}, y = {} }
  for i, p in ipairs(points) do
    local time = drive * (i - 1) / (#points - 1)
    table.move({ time, p[1] }, 1, 2, #clip.x + 1, clip.x)
    table.move({ time, p[2] + 14 }, 1, 2, #clip.y + 1, clip.y)
  end
  return clip
end

local roll = dice(11)
local lawn = picture(width, height, group(clay { rim = 7, dark = .2, drop = 8 }, rect(0, 0, width, height, 40, "white"))
  .. '<clipPath id="lawn"><rect x="14" y="14" width="' .. width - 28 .. '" height="' .. height - 32 .. '" rx="28"/></clipPath>'
  .. group('clip-path="url(#lawn)"', rect(14, 14, width - 28, height - 32, 28, "#CDEFA6"),
    times(22, function(i) return grass(60 + i * 40 + roll() * 16, 70 + roll() * (height - 110), 20, "#A4D67C") end),
    times(9, function(i) return blossoms { { 120 + i * 84 + roll() * 30, 60 + (i % 3) * 200 + roll() * 60, 17 } } end),
    place({ { 40, 70, 120 }, { 940, 64, 130 }, { 30, 560, 150 }, { 500, 586, 130 }, { 950, 568, 130 }, { 520, 34, 110 } }, function(b)
      return bush(b[1], b[2], b[3], "#86CC6C") end)), { pad = 24 })
local viruses = picture(130, 120, move(72, 0, zoom(.56, props.spiky_germ "pink")) .. move(76, 66, zoom(.5, props.spiky_germ "coral"))
  .. move(0, 16, zoom(.9, props.spiky_germ "grape")), { pad = 4 })
local harmless = { "deciduous-tree", "house", "tent", "fountain" }
local voices = {}

local function stage(plaits, number)
  local clips = {}
  local function map(plait, m)
    local roads = each(number + 1, function(route) return road(number, plait, route) end)
    return node { ("stage%d_%d"):format(number, m), off = true, w = width, h = height, laid_out(number, plait),
      each(roads, function(points, route)
        clips[("ditu%d_luxian%d"):format(m, route)] = drive_along(points)
        voices[("T7L3Q%dM%dR%d"):format(number, m, route)] = "走" .. route .. "号路！"
        return node { "end" .. route, x = last + 76, y = points[#points][2], size = 100, pic = route ~= m and harmless[route] or nil }
      end) }
  end
  local drawn = each(plaits, map)
  return node { "stage" .. number .. "Root", off = true, anim = "fade", node { pic = lawn }, drawn,
    node { "virualsStage" .. number, pic = viruses, off = true,
      run = { Anim = { clips = { xiaomie = { scale = { 0, 1, .2, 1.3, .9, 0 }, turn = { 0, 0, .9, 360 } } } } } },
    node { "labels", each(number + 1, function(route)
      return card { "biaoqian_" .. route, w = 104, lip = "coral", x = first - 44, y = lane_y(number, route), off = true,
        label { text = tostring(route), style = "number", font = 56, y = 6 } }
    end) },
    node { "saferStage" .. number, off = true, run = { Anim = { clips = clips } }, node { pic = "ambulance", size = 92, flip = true } } }
end
local stages = each(maps, stage)

local doctor = mascot { "doctor", friend = "blueberry", x = -514, y = -190, size = 240, arms = "point" }
doctor.run.Anim = { clips = { chutidongzuo = { turn = { 0, 0, .4, -8, .8, 0, 1.2, -8, 1.6, 0 } },
  guzhang = { scale = { 0, 1, .3, 1.08, .6, 1, .9, 1.08, 1.2, 1 } }, tanxi = { scaleY = { 0, 1, .6, .9, 1.6, 1 }, feet = true } } }

return props.on(props.surgery(), lesson {
  theme = "classroom", intro = "哪条路能走到病毒那里？点数字！", friend = "strawberry", voices = voices,
  sounds = { T7L4BigPicEnter = "EffectWhoosh", T7L4BigPicQuit = "EffectCardFly", T7L3Huidacuowu = "EffectDrop",
    T7L3CE = "EffectJump", T7L3CS = "EffectPop", T7L3Xinzeng = "EffectDiu", T7L3CD = "EffectReward" },
  node { x = 120, y = -52, stages },
  props.dressed(doctor, props.doctors_cap),
})
