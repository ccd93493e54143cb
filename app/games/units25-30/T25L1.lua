-- A tangram is the lock of the robot's door. Each board lists its places in filling order: shape, angle, x, y.
local boards = {
  { { 7, 0, 0, 70 }, { 1, 0, -23, -47 }, { 2, 0, -47, 8 }, { 4, 0, 66, 45 },
    { 2, 0, 47, -86 }, { 5, 0, -93, 86 }, { 5, -90, -124, 23 } },
  { { 4, 0, 93, 82 }, { 7, 45, 60, 27 }, { 5, 0, -113, -17 }, { 1, 45, -33, 33 },
    { 5, 90, -82, 14 }, { 2, 90, -4, -33 }, { 2, 0, -66, -95 } },
  { { 2, -135, -67, 34 }, { 2, 135, 67, 15 }, { 7, 0, -23, -56 }, { 5, -135, 1, -100 },
    { 5, 135, -67, -81 }, { 1, 90, -0, 14 }, { 4, 135, 54, -91 } },
  { { 5, 180, 109, -58 }, { 7, 0, 62, -89 }, { 2, -45, -67, 92 }, { 2, 45, 21, 92 },
    { 1, 0, -0, -19 }, { 5, 180, -70, -12 }, { 4, 180, -4, -65 } },
  { { 2, 225, 59, 1 }, { 5, -45, -59, 87 }, { 7, 0, -37, -4 }, { 4, 45, 41, 58 },
    { 2, -45, 59, -87 }, { 5, -135, -59, 131 }, { 1, 90, -14, 66 } },
  { { 5, 90, -105, 52 }, { 7, 45, -29, -66 }, { 5, -90, -120, 6 }, { 2, -90, 35, 6 },
    { 4, 45, -58, 68 }, { 2, -135, -40, 11 }, { 1, 45, 70, -55 } },
}
local h = 66 / math.sqrt(2)  -- the height of a small triangle
local function triangle(k) return { -k * h, -k * h / 3, k * h, -k * h / 3, 0, 2 * k * h / 3 } end
local shapes = { [1] = { -1.5 * h, -h / 2, .5 * h, -h / 2, 1.5 * h, h / 2, -.5 * h, h / 2 }, [2] = triangle(2),
  [4] = triangle(math.sqrt(2)), [5] = triangle(1), [7] = { 0, -h, h, 0, 0, h, -h, 0 } }
local function shape(id, fill, line)
  local p = shapes[id]
  local d = times(#p // 2, function(i) return ("%s%.1f %.1f"):format(i == 1 and "M" or "L", 100 + p[2 * i - 1], 70 - p[2 * i]) end)
  return picture(200, 140, path(d .. "Z", fill, line))
end

local function lock(places, number)
  local function placed(place, t)
    return piece(t, { x = place[3], y = place[4], angle = place[2] })
  end
  local function mirrored(place) return number == 6 and place[1] == 1 or nil end
  return node { "timu" .. number, off = true,
    each(places, function(p) return placed(p, { pic = shape(p[1], "#4B3A84", edge("#8A7BC4", 3)), flip = mirrored(p) }) end),
    node { "slots", each(places, function(p, i)
      return placed(p, { tostring(i), off = true, size = 90, node { "lit", size = 40 },
        node { "shape" .. p[1], pic = shape(p[1], "#FFF6B8", edge("sun", 5)), flip = mirrored(p) } })
    end) } }
end

local skin = picture(180, 180, circle(90, 90, 88, ball({ "#FFFFFF", 0, .95 }, { "#DFF4FF", 1, .8 }), edge("#FFFFFF", 4))
  .. stroke("M34 58 Q46 34 72 26", "#FFFFFF", 7))
local room = { [1] = .86, [2] = 1.16, [4] = .92, [5] = .82, [7] = .82 }  -- for each shape
local function bubble(b, i)
  local size = 180 * (room[b[1]] or 1)
  return node { "qipaoban" .. i, x = 316 + b[3] * 192, y = -50 + b[4] * 176, size = 150, run = { Anim = {} },
    node { "skin", pic = skin, scale = room[b[1]] }, focus(size, size, size / 2),
    node { "Image", angle = i == 6 and -90 or 0, run = { Anim = {} },
      node { "shape" .. b[1], pic = shape(b[1], b[2], edge("#FFFFFF", 3)) } } }
end

local doorway = picture(540, 580, rect(0, 0, 540, 580, 50, "#6F86C4", clay { rim = 8, drop = 8 })
  .. rect(26, 26, 488, 554, 30, glow("#FFF6B8", "#FFC96B")), { pad = 24 })
local door = picture(496, 560, rect(0, 0, 496, 560, 30, down("#B5D5F6", "#8FB4EA"), clay { rim = 6 })
  .. rect(26, 50, 444, 460, 36, "#EAF4FF", edge("#6F86C4", 6))
  .. times(6, function(i) return circle(i * 80 - 32, 25, 8, "#6F86C4") .. circle(i * 80 - 32, 535, 8, "#6F86C4") end), { pad = 10 })

return lesson {
  theme = "factory", intro = "把一样的图形放到亮着的地方！", friend = "blueberry",
  sounds = { T25L1TimukuangRuchang = "EffectWhoosh", T25L1TimukuangTuichang = "EffectWhoosh", T25L1Lizi = "EffectGift",
    T25L1XingzhuangFei = "EffectCardFly", T25L1CuowuDoudong = "EffectHit", T25L1JixiemenDakai = "EffectLift",
    T25L1Dianhuohua = "EffectClink", T25L1JiqirenShengyin = "EffectReward" },
  node { pic = doorway, x = -300, y = -56 },
  node { "jiqiren_spine", x = -300, y = -110, pic = include "robots".whole("teal") },
  node { "men", x = -300, y = -66, pic = door, node { "timu", each(boards, lock) } },
  node { "tiban", run = { Anim = {} }, each({ { 1, "pink", -.5, 1 }, { 2, "coral", .5, 1 }, { 2, "sky", -1, 0 }, { 4, "leaf", 0, 0 },
    { 5, "grape", 1, 0 }, { 5, "orange", -.5, -1 }, { 7, "teal", .5, -1 } }, bubble) },
  node { "huanti_texiao", off = true, run = { Particles = { kind = 4, count = 40 } } },
  node { "huidazhengque_texiao", off = true, run = { Particles = { kind = 0, count = 40 } } },
}
