-- A robot on the left stand, parts on the right one. Limbs are drawn lying, with the end that joins the body to the right.
local face = include "robots".face
local function limb(c, from) return rect(from, 66, 160 - from, 28, 14, c) end
local parts = {
  claw = function(c) return limb(c, 70) .. stroke("M26 54 Q74 42 74 80 Q74 118 26 106", c, 20) end,
  fist = function(c) return limb(c, 70) .. circle(52, 80, 34, c) end,
  fork = function(c) return limb(c, 66) .. stroke("M26 48 L72 80 L26 112 M18 80 H72", c, 17) end,
  drill = function(c) return limb(c, 76) .. path("M12 80 L84 48 V112z", c) end,
  boot = function(c) return rect(50, 66, 96, 28, 14, c) .. rect(40, 64, 34, 70, 15, c) end,
  wheel = function(c) return rect(60, 68, 86, 24, 12, c) .. circle(68, 80, 30, c) end,
  cone = function(c) return rect(60, 68, 86, 24, 12, c) .. path("M40 40 L96 80 L40 120z", c) end,
  ski = function(c) return rect(50, 68, 96, 24, 12, c) .. rect(40, 36, 22, 88, 10, c) end,
  bead = function(c) return rect(40, 73, 76, 14, 7, c) .. circle(118, 80, 23, c) end,
  starry = function(c) return rect(40, 73, 76, 14, 7, c) .. path(star_path(118, 80, 32), c) end,
  dish = function(c) return rect(40, 73, 76, 14, 7, c) .. path("M134 46 Q74 80 134 114z", c) end,
  box = function(c) return rect(0, 0, 180, 160, 22, c) end,
  barrel = function(c) return oval(90, 80, 92, 80, c) end,
  vest = function(c) return path("M0 0 H180 L140 160 H40z", c) end,
}
local function part(kind, c) return picture(180, 160, group(clay { rim = 5, drop = 3 }, parts[kind](c)), { pad = 12 }) end

local function head(x, y, c) return rect(x - 92, y - 62, 184, 124, 42, light(c, .45)) end
local robots = {  -- trunk: what is there already, around the stand's middle, y down
  { colour = "sky", head = { 0, -170 }, trunk = function(c)
    return stroke("M-100 -10 L-190 60 M-80 110 L-130 225", c, 28) .. circle(-194, 64, 30, c) .. rect(-180, 212, 74, 32, 15, c)
      .. rect(-124, -104, 248, 244, 50, c) .. head(0, -170, c) .. path(star_path(0, 10, 54), "sun") end,
    { "shou", 163, -35, 142.626, "claw", "fist", "drill" }, { "jiao", 118, -181.6, 115, "boot", "wheel", "cone" } },
  { colour = "coral", head = { 30, -110 }, trunk = function(c)
    return stroke("M-70 70 L-140 160 M30 -170 V-210", c, 26) .. circle(-144, 164, 30, c) .. circle(30, -216, 20, "sun")
      .. rect(-84, -42, 228, 238, 70, c) .. head(30, -110, c) .. circle(30, 70, 48, "#FFFFFF") .. circle(30, 70, 28, "sun") end,
    { "shou", 172.3, -121.5, 128.766, "fork", "claw", "drill" }, { "jiaoA", -15.4, -239.8, 89, "wheel", "ski", "boot" },
    { "jiaoB", 84, -239.4, 92.438, "cone", "boot", "ski" } },
  { colour = "teal", head = { -10, -116 }, trunk = function(c)
    return stroke("M64 10 L140 110 M-70 100 V230 M34 100 V140 M-90 -150 L-130 -204", c, 24) .. circle(144, 114, 28, c)
      .. circle(-134, -208, 22, c) .. rect(-114, 216, 88, 24, 10, c) .. rect(60, -150, 26, 30, 8, c) .. head(-10, -116, c) end,
    { "er", 104, 175, 52.471, "bead", "starry", "dish" }, { "shen", -19.2, -24, 0, "box", "barrel", "vest" },
    { "shou", -148, -72.6, 60.464, "drill", "fork", "fist" }, { "jiao", 34.5, -188.4, 91.399, "ski", "cone", "wheel" } },
}

local outline = picture(196, 130, rect(3, 3, 190, 124, 26, "none", 'stroke="#FF8F3A" stroke-width="6" stroke-dasharray="16 10"'))
local function robot(r, number)
  local trunk = picture(520, 520, move(260, 260, group(clay { rim = 7, drop = 4 }, r.trunk(r.colour)), face(r.head[1], r.head[2], 140)))
  return node { "ti" .. number, off = true, y = 14, run = { Anim = {} }, node { "jiqiren", pic = trunk }, each(r, function(step)
    return node { "ti" .. number .. "_" .. step[1], x = step[2], y = step[3], angle = step[4], size = 120,
      node { "jianying", alpha = .25, pic = picture(180, 160, parts[step[5]]("ink"), { pad = 4 }), node { step[5] } },
      node { "kuang", off = true, pic = outline, scale = step[1] == "shen" and 1.35 or step[1]:find "jiao" and .72 or .9 },
      node { "done", off = true, pic = part(step[5], r.colour) } }
  end) }
end
local function candidates(r, number)
  return node { "rightTimu" .. number, off = true, each(r, function(step)
    return node { "ti" .. number .. "_timu_" .. step[1] .. "s", off = true, each(3, function(i)
      return node { step[4 + i], y = (2 - i) * 186, pic = part(step[4 + i], r.colour), focus(196, 160, 30) }
    end) }
  end) }
end

local stand = picture(580, 596, rect(0, 0, 580, 596, 40, "#6F86C4", clay { rim = 6, drop = 8 }) .. rect(14, 14, 552, 566, 30, "#EAF4FF")
  .. times(10, function(i) return stroke(("M%d 20 V574 M20 %d H560"):format(i * 52 + 4, i * 52 + 10), "#D6E6FA", 2) end), { pad = 22 })
local shelf = picture(300, 596, rect(0, 0, 300, 596, 40, "wood", clay { rim = 6, drop = 8 })
  .. times(3, function(i) return rect(16, i * 186 - 163, 268, 178, 26, "#FFF3DC") end), { pad = 22 })

return lesson {
  theme = "factory", intro = "哪个零件和影子一样？装上去！", friend = "pear",
  sounds = { T25L3TimukuangRuchang = "EffectWhoosh", T25L3TimukuangTuichang = "EffectWhoosh", T25L3WupingFei = "EffectCardFly",
    T25L3ZhengqueLizi = "EffectGift", T25L3CuowuDoudong = "EffectHit" },
  mascot { friend = "pear", size = 150, x = 552, y = -250 },
  node { "kuangL", x = -268, y = -54, pic = stand, each(robots, robot) },
  node { "kuangR", x = 312, y = -54, pic = shelf, each(robots, candidates) },
  node { "huidazhengqueLizi", off = true, run = { Particles = { kind = 0, count = 40 } } },
}
