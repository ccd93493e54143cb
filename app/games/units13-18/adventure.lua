-- The places and figures of three units: the raccoon master's school, the fortress in the hills, the robots' tower.
local parts = {}

function themes.school()
  local function view(x)
    return circle(x, 260, 96, "#B5764A") .. circle(x, 260, 82, down("#CDEFFF", "#EAFBE6"))
      .. path(("M%g 300 q36 -46 72 -28 t68 18 a82 82 0 0 1 -140 10z"):format(x - 70), "#BFE3B0")
      .. art("tanabata-tree", x, 268, 116, { alpha = .85 }) .. circle(x, 260, 89, "none", edge("#D9975E", 5))
  end
  local function lantern(x)  -- low enough to hang below the question's friend
    return stroke(("M%g 40 V126"):format(x), "#B5533F", 4) .. shine(x, 158, 110, "#FFE9A0", .6) .. oval(x, 158, 32, 36, ball("#FFD98A", "#F2795C"))
      .. rect(x - 16, 120, 32, 8, 3, "#8A3F34") .. rect(x - 16, 188, 32, 8, 3, "#8A3F34") .. stroke(("M%g 196 v22"):format(x), "sun", 5)
  end
  return rect(0, 0, 1600, 720, 0, down("#FFF4DC", "#FBE3BC")) .. oval(800, 280, 560, 300, glow({ "#FFFFFF", 0, .7 }, { "#FFFFFF", 1, 0 }))
    .. times(8, function(i) return rect(i * 200 - 104, 0, 8, 560, 0, "#E9C897", 'opacity=".5"') end)
      .. rect(0, 430, 1600, 110, 0, "#F2CF9A", 'opacity=".6"') .. rect(0, 424, 1600, 8, 0, "#D9A06A")
    .. rect(0, 0, 1600, 40, 0, down("#B5533F", "#D9705A")) .. view(250) .. view(1350) .. lantern(395) .. lantern(1205)
    .. planks(540, "#E9B57C", "#CE8E54") .. rect(0, 532, 1600, 14, 0, "#B5764A")
end

function themes.fortress()
  local function slit(x)
    return rect(x - 40, 150, 80, 190, 40, "#A99CD0") .. rect(x - 28, 162, 56, 170, 28, down("#8FC8FF", "#FFE9D0"))
      .. rect(x - 50, 336, 100, 18, 6, "#B9AEDD")
  end
  local function torch(x) return shine(x, 236, 150, "#FFD98A", .75) .. path(("M%g 262 Q%g 232 %g 204 Q%g 236 %g 262z"):format(x - 17, x - 22, x + 3,
    x + 24, x + 17), down("#FFF3A0", "orange")) .. path(("M%g 262 h38 l-11 58 h-16z"):format(x - 19), across("#C98A52", "#8A5636")) end
  return rect(0, 0, 1600, 720, 0, "#CFC6EA") .. times(7, function(row)
    return times(11, function(i) return rect(i * 160 - 160 - row % 2 * 80, row * 86 - 84, 154, 80, 12, (i + row) % 3 == 0 and "#DDD6F3" or "#E6E0F8") end)
  end) .. slit(240) .. slit(1360) .. torch(400) .. torch(1200) .. rect(0, 600, 1600, 120, 0, down("#B3A6DA", "#9585C6"))
    .. rect(0, 596, 1600, 10, 0, "#8A7ABD")
    .. times(9, function(i) return stroke(("M%g 606 L%g 720"):format(800 + (i - 5) * 170, 800 + (i - 5) * 230), "#8A7ABD", 4, 'opacity=".5"') end)
    .. place({ { 190, 604 }, { 1420, 604 } }, function(p) return group(clay { rim = 5 }, rect(p[1] - 44, p[2] - 84, 88, 88, 22, "#C98A52"))
      .. rect(p[1] - 44, p[2] - 66, 88, 9, 0, "#8F86B5") .. rect(p[1] - 44, p[2] - 22, 88, 9, 0, "#8F86B5") end)
end

function themes.tower()
  local function screen(x, c)
    return group(clay { rim = 5, dark = .2 }, rect(x, 150, 210, 150, 22, "#E6EEFB")) .. rect(x + 14, 164, 182, 122, 12, down("#3F5AA8", "#5C7FD0"))
      .. stroke(("M%g 240 l30 -26 l26 18 l34 -40 l30 30 l32 -20"):format(x + 28), c, 6, 'opacity=".85"') .. rect(x + 95, 300, 20, 30, 0, "#B9CBEA")
  end
  return rect(0, 0, 1600, 720, 0, down("#D6ECFF", "#B9D6F7")) .. oval(800, 300, 560, 300, glow({ "#FFFFFF", 0, .7 }, { "#FFFFFF", 1, 0 }))
    .. times(8, function(i)
    return rect(i * 200 - 194, 60, 188, 520, 18, "#FFFFFF", 'opacity=".28"') .. circle(i * 200 - 176, 80, 5, "#8FB2E0") .. circle(i * 200 - 24, 80, 5, "#8FB2E0")
  end) .. screen(180, "#8FF0D0") .. screen(1210, "#FFD873") .. times(2, function(i)
    local d = i == 1 and "M-20 420 H300 Q340 420 340 460 V600" or "M1620 420 H1300 Q1260 420 1260 460 V600"
    return stroke(d, "#7FA5D6", 32) .. stroke(d, "#A9CFF7", 26) .. stroke(d, "#FFFFFF", 6, 'opacity=".5" transform="translate(-4 -5)"')
  end) .. rect(0, 600, 1600, 120, 0, down("#8FA8D8", "#7790C6")) .. rect(0, 596, 1600, 10, 0, "#E6F2FF")
    .. times(34, function(i) return path(("M%g 612 h22 l-14 16 h-22z"):format(i * 48 - 30), "#FFD873", 'opacity=".6"') end)
end

-- cabinet(x, y, height, colour): a machine of the tower with lamps and a dial; x, y: the middle of its foot
function parts.cabinet(x, y, h, c)
  return move(x, y, zoom(h / 200, group(clay { rim = 7, dark = .2, drop = 5 }, rect(-75, -200, 150, 200, 22, c)), rect(-59, -184, 118, 66, 12, "#3F4A9E"),
    stroke("M-47 -136 l20 -22 l18 14 l22 -30 l20 24", "#8FF0D0", 6), times(6, function(i)
      return circle((i - 1) % 3 * 40 - 40, (i - 1) // 3 * 34 - 92, 11, ({ "coral", "sun", "leaf" })[(i - 1) % 3 + 1]) end),
    rect(-51, -30, 102, 12, 6, deep(c, .2))))
end

-- A stored head on a body in a coat; without a head where that is a node of its own
function parts.figure(head, coat, size, arms)
  local hand = arms == "up" and 108 or 176
  local body = group(clay { rim = 6, drop = 4 }, oval(76, 226, 22, 12, deep(coat, .5)), oval(124, 226, 22, 12, deep(coat, .5)),
    stroke(("M68 146 L26 %d M132 146 L174 %d"):format(hand, hand), light(coat, .2), 24), path("M62 120 H138 L152 218 H48z", coat, edge(coat, 10)))
    .. rect(50, 180, 100, 14, 6, "sun")
  return picture(size * 200 / 240, size, zoom(size / 240, body, head and art(head, 100, 76, 152) or ""), { pad = 12 })
end

-- master {size =}: the raccoon, who is glad and sorry as a mascot is
function parts.master(t)
  local size = t.size or 260
  local function pose(name, arms, angle)
    return node { name, pic = parts.figure("raccoon", "teal", size, arms), angle = angle, anim = "breathe", off = name ~= "calm" or nil }
  end
  return piece(t, { name = "huanxiong", w = size * .8, h = size, run = { Mascot = {} },
    pose("calm"), pose("happy", "up"), pose("sad", nil, 6) }, "size")
end

-- A block of clay to write a number on
function parts.block(w, h, c)
  return picture(w, h, rect(0, 4, w, h - 4, 20, deep(c, .25), drop(4, 4, .25)) .. rect(0, 0, w, h - 8, 20, down(light(c, .35), c)), { pad = 12 })
end

-- A board in a thick frame
function parts.framed(w, h, rim, inside)
  return picture(w, h, rect(0, 0, w, h, 30, deep(rim, .3), drop(8, 8, .3)) .. rect(0, 0, w, h - 7, 30, down(light(rim, .25), rim))
    .. rect(14, 14, w - 28, h - 34, 18, inside), { pad = 24 })
end

function parts.sparks(name, t)
  return piece(t or {}, { name = name, off = true, run = { Particles = { kind = t and t.kind or 0, count = 36 } } }, "kind")
end

-- What a challenge against the clock adds to its lesson
function parts.clock()
  return { countdown { "clock" }, ribbon { "GameTimeOver", text = "时间到！", w = 320, color = "orange", off = true } }
end

return parts
