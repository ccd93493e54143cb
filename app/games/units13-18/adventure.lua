-- The places and figures of three units: the raccoon master's school, the fortress in the hills, the robots' tower.
local parts = {}

function themes.school()
  local function window(x)
    return circle(x, 260, 92, "#B5764A") .. circle(x, 260, 80, down("#CDEFFF", "#EAFBE6")) .. art("tanabata-tree", x, 268, 116, { alpha = .8 })
  end
  return rect(0, 0, 1600, 720, 0, down("#FFF4DC", "#FBE3BC"))
    .. times(8, function(i) return rect(i * 200 - 104, 0, 8, 560, 0, "#E9C897", 'opacity=".5"') end)
    .. rect(0, 0, 1600, 40, 0, down("#B5533F", "#D9705A")) .. window(250) .. window(1350)
    .. rect(0, 540, 1600, 180, 0, down("#E9B57C", "#CE8E54")) .. rect(0, 532, 1600, 14, 0, "#B5764A")
    .. times(3, function(i) return rect(0, 540 + i * 46, 1600, 3, 0, "#B5764A", 'opacity=".35"') end)
end

function themes.fortress()
  return rect(0, 0, 1600, 720, 0, "#CFC6EA") .. times(7, function(row)
    return times(11, function(i) return rect(i * 160 - 160 - row % 2 * 80, row * 86 - 84, 154, 80, 12, (i + row) % 3 == 0 and "#DDD6F3" or "#E6E0F8") end)
  end) .. rect(0, 600, 1600, 120, 0, down("#B3A6DA", "#9585C6")) .. rect(0, 596, 1600, 10, 0, "#8A7ABD")
end

function themes.tower()
  return rect(0, 0, 1600, 720, 0, down("#D6ECFF", "#B9D6F7")) .. times(8, function(i)
    return rect(i * 200 - 194, 60, 188, 520, 18, "#FFFFFF", 'opacity=".28"') .. circle(i * 200 - 176, 80, 5, "#8FB2E0") .. circle(i * 200 - 24, 80, 5, "#8FB2E0")
  end) .. rect(0, 600, 1600, 120, 0, down("#8FA8D8", "#7790C6")) .. rect(0, 596, 1600, 10, 0, "#E6F2FF")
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
