-- Above the airfield hover three planes, one after the other, each with a hole where a part is missing.
local props = include "props"
local glass = down("#BFEAFF", "#4FA8F0")
local function shaped(...) return group(clay { rim = 5, dark = .3 }, ...) end
local function windows(x, y, count) return times(count, function(i) return circle(x + i * 42, y, 13, glass, edge("white", 4)) end) end

-- Shapes lie around the plane's own origin, a part's around its seat; y runs down in both.
local planes = {
  { body = stroke("M-130 20 L-140 56 M-70 20 L-60 56", "#7F74B0", 8) .. shaped(circle(-140, 60, 17, "ink"), circle(-60, 60, 17, "ink"),
      path("M130 -50 L186 -128 H222 L212 -30z", "sun", edge("sun", 8)),
      path("M-236 -70 Q-200 -76 -20 -66 L216 -46 Q226 -28 210 -18 L-20 26 Q-200 34 -236 4z", "coral"), rect(140, -42, 96, 18, 9, "sun"))
      .. path(star_path(60, -30, 22), "white"),
    { "canopy", -90, 85.76, shaped(path("M-58 22 Q-46 -30 6 -30 Q48 -28 62 22z", glass, edge("white", 6))) .. stroke("M8 -28 V20", "white", 5) },
    { "propeller", -248.6, 33, shaped(oval(0, -30, 12, 30, "sun"), oval(0, 30, 12, 30, "sun"), path("M12 -19 Q-30 -12 -28 0 Q-30 12 12 19z", "sky")) },
    { "wing", -89.7, 35.1, shaped(path("M-66 -10 Q-60 -18 -30 -18 H40 L74 30 Q40 38 -10 30z", "sun", edge("sun", 5))) } },
  { body = shaped(path("M-280 56 Q-250 -2 -170 -2 H100 L222 36 Q220 56 110 98 H-200 Q-280 96 -280 56z", "white"))
      .. path("M-274 74 H164 L110 98 H-200 Q-260 96 -274 74z", "sky") .. path("M-258 36 Q-240 14 -206 12 V40z", glass) .. windows(-206, 34, 4)
      .. shaped(path("M-110 70 H-20 L26 140 H-14z", "sky", edge("sky", 6))),
    { "wing", 18.1, 50, shaped(path("M-66 46 L16 -42 H52 L24 46z", "sky", edge("sky", 6))) },
    { "fin", 178.6, -2.51, shaped(path("M-56 8 L12 -56 H46 L38 34z", "coral", edge("coral", 6))) .. path(star_path(14, -8, 16), "white") },
    { "engine", 71, -55.85, shaped(path("M-44 -25 H26 L54 -12 V12 L26 25 H-44z", "orange"), oval(-44, 0, 12, 25, "#7F74B0")) } },
  { body = shaped(path("M-270 100 Q-262 22 -170 22 H40 L226 66 Q236 90 214 104 L80 146 H-200 Q-274 146 -270 100z", "teal"))
      .. path("M-250 72 Q-236 38 -190 36 V76z", glass, edge("white", 4)) .. windows(-180, 84, 3)
      .. shaped(path("M-130 116 H-30 L0 176 H-44z", "sun", edge("sun", 8)), path("M-130 22 L-70 -40 H-30 L-40 22z", "sun", edge("sun", 8)),
        circle(-190, 152, 20, "ink")) .. circle(-190, 152, 8, "cloud"),
    { "door", 28.7, -80.3, shaped(rect(-28, -42, 56, 88, 16, "white")) .. circle(0, -16, 14, glass) .. rect(6, 10, 15, 6, 3, "coral") },
    { "fin", 134, -28.49, shaped(path("M-58 0 Q-10 -56 30 -56 Q62 -52 56 26z", "sun", edge("sun", 5))) .. stroke("M6 -24 H44 M-10 -6 H44", "coral", 7) },
    { "wheel", 188.69, -132.9, shaped(rect(-7, -28, 14, 36, 5, "#7F74B0"), circle(0, 14, 27, "ink")) .. circle(0, 14, 12, "cloud") } },
}

local function part_picture(shapes) return picture(170, 130, move(85, 65, shapes), { pad = 8 }) end
local function stage(t, number)
  local name, clips = "feiji" .. number, {}
  for i = 1, 3 do clips[name .. "_" .. i] = { parts = { ["own" .. i] = { alpha = { 0, 0, .1, 0 } } } } end  -- it lacks that part
  return node { name .. "Root", x = -90, y = -12, scale = 1.2, off = true,
    node { name, x = 1000, run = { Anim = { clips = clips } }, node { pic = picture(580, 380, move(290, 190, t.body)) },
      each(t, function(part, i)
        return node { "seat" .. i, x = part[2], y = part[3], node { "hole" .. i, off = true, pic = part_picture(props.outline(part[4], "#E9E4F5", "grape", 3)),
          label { text = "?", style = "number", font = 40, color = "grape" } },
          node { "own" .. i, node { part[1], pic = part_picture(part[4]) } } }
      end) },
    node { "parts" .. number, x = 75, y = -191, each(t, function(part, i)
      return node { name .. "_" .. i, x = (i - 2) * 205, w = 180, h = 136, button = true, off = true, focus(174, 130, 24),
        node { part[1], pic = part_picture(part[4]) } }
    end) } }
end

local airfield = picture(1600, 720, rect(0, 0, 1600, 720, 0, down("#6FC8FF", "#E9FAFF")) .. shine(1180, 170, 300, "#FFF6D0")
  .. clouds { { 280, 230, 1 }, { 1400, 220, .9 }, { 560, 190, .5, .6 }, { 1060, 240, .5, .6 } }
    .. hill({ -40, 480, 300, 420, 640, 470, 1000, 430, 1300, 400, 1640, 460 }, "#C4E9C8")
  .. place({ { 210, 470, 80 }, { 290, 462, 110 }, { 370, 470, 70 }, { 1180, 460, 90 }, { 1250, 466, 70 } }, function(p) return tree(p[1], 524, p[3],
    "#8FD08E") end)
  .. rect(0, 520, 1600, 200, 0, down("#A4E57C", "#7FD068")) .. rect(0, 580, 1600, 110, 0, "#9A93C0")
  .. times(10, function(i) return rect(i * 170 - 130, 630, 90, 10, 5, "white") end)
  .. shaped(rect(1320, 420, 50, 120, 6, "white"), path("M1290 372 H1400 L1386 430 H1304z", glass, edge("white", 8)), rect(1282, 356, 126, 20, 10, "coral")))
local bench = picture(790, 206, group(clay { rim = 6, drop = 8 }, rect(0, 0, 790, 206, 34, "wood"))
  .. times(3, function(i) return rect(i * 246 - 210, 18, 226, 166, 24, "#FFE9C4") end), { pad = 24 })

return props.on(airfield, lesson {
  theme = "meadow", intro = "飞机少了哪个零件？", friend = "strawberry",
  sounds = { T9L4FlyIn = "EffectWhoosh", T9L4Fly = "EffectEngine", T9L4FlyOut = "EffectWhoosh", T7L4ChoiceItem = "EffectPop" },
  props.dressed(mascot { friend = "pear", x = -510, y = -220, size = 220, arms = "wave" }, props.hard_hat),
  node { "datiban", y = -243, pic = bench, off = true },
  each(planes, stage),
  node { "daduilizi", pic = "sparkles", size = 150, off = true },
})
