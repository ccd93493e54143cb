-- A new shop is decorated. Balloons and pennants hang in a pattern; the dashed ones are missing. Each colour has a sign
-- of its own, too.
local props, curtain = include "props", include "curtain"
local box, soft, lit, shape = props.box, props.soft, props.lit, props.shape

local round_outline, pointed_outline = "M0 56 C-74 20 -56 -62 0 -62 C56 -62 74 20 0 56z", "M-54 -56 H54 L0 62z"
local function balloon(c, sign)
  return shape(112, 136, soft(path("M-10 68 L0 50 L10 68z", deep(c, .1)), path(round_outline, ball(light(c, .35), c))), sign)
end
local function pennant(c, sign) return shape(112, 136, soft(path(pointed_outline, lit(c), edge(c, 6))), sign) end
local pieces = {
  hongqiu = balloon("#F03A47", path(star_path(0, -6, 26), "white")),
  fenqiu = balloon("#FFA3D1", icon("heart", 0, -6, 56, "white")),
  ziqiu = balloon("grape", path("M8 -30 A26 26 0 1 0 22 12 A22 22 0 0 1 8 -30z", "white")),
  baiqiu = balloon("#FFFFFF", circle(-16, -20, 8, "sky") .. circle(18, -14, 8, "sky") .. circle(-2, 14, 8, "sky")),
  hongcaidai = pennant("#F03A47", path(star_path(0, -18, 22), "white")),
  huangcaidai = pennant("sun", circle(0, -18, 16, "white")),
}
local rounds = {  -- a number is a gap, in the order of filling
  { offered = { "hongqiu", "fenqiu", "ziqiu" }, "hongqiu", "fenqiu", "hongqiu", "fenqiu", "hongqiu", "fenqiu", 2, "fenqiu" },
  { offered = { "baiqiu", "fenqiu", "ziqiu" }, "baiqiu", "fenqiu", "ziqiu", "baiqiu", "fenqiu", "ziqiu", 1, "fenqiu", 2 },
  { offered = { "hongcaidai", "huangcaidai" }, pennants = true,
    "hongcaidai", "huangcaidai", "hongcaidai", "huangcaidai", 3, "huangcaidai", "hongcaidai", 4 },
}

local function gap(number, outline)
  local function dashed(fill, c, more)
    return shape(112, 136, path(outline, fill, more), stroke(outline, c, 6, 'stroke-dasharray="10 12"'))
  end
  return node { "pos" .. number, size = 112, node { "empty", pic = dashed("white", "#B9AEDD", 'opacity=".2"'),
      label { "wenhao", text = "?", style = "number", y = 10, off = true } },
    node { "xuxian", off = true, anim = "pulse", pic = dashed("#FFF6B8", "orange"),
      label { text = "?", style = "number", y = 10 } } }
end

local function round(t, number)
  local function x(i) return (i - (#t + 1) / 2) * 122 end
  local cords = stroke(t.pennants and "M-570 -58 H570" or "M-570 100 H570", "soft", 5)
    .. (t.pennants and "" or times(#t, function(i) return stroke(("M%g 66 q-8 16 0 34"):format(x(i)), "soft", 3) end))
  return node { "Image_t" .. number, off = true,
    node { y = 90, anim = "drop", node { pic = shape(1150, 210, cords) }, node { "garland", each(t, function(name, i)
      if pieces[name] then return node { name, x = x(i), pic = pieces[name] } end
      return piece({ x = x(i) }, gap(name, t.pennants and pointed_outline or round_outline))
    end) } },
    row { "cards", y = -236, gap = t.pennants and 366 or 56, each(t.offered, function(name, i)
      return card { "Button_" .. i, lip = "teal", anim = { 0.1 * i, "pop" }, node { name, y = 6, pic = pieces[name] } }
    end) } }
end

local front = props.place("opening", props.street(), soft(box(0, -30, 1180, 470, 20, down("#C4ECF5", "#A9DDEE"))),
  box(0, 130, 1180, 150, 0, "#8FCBE3"), props.window(-420, 120, 220, 120), props.window(420, 120, 220, 120),
  soft(box(0, 126, 220, 156, 14, lit("wood"))), box(-52, 116, 84, 100, 8, "#E6F8FF"), box(52, 116, 84, 100, 8, "#E6F8FF"),
  props.awning(-236, 1200, "teal"))

return curtain(lesson {
  theme = front, intro = "气球在排队，问号那里是哪个？", friend = "pear",
  voices = { T4L3caiqi = "彩旗在排队，问号那里是哪面？" },
  sounds = { T4L3EnterGame = "EffectWhoosh", T4L3BalloonFly = "EffectDiu", T4L3BalloonExploded = "EffectBurst" },
  mascot { friend = "pear", x = -520, y = -240, size = 200 },
  node { "pictures", each(rounds, round) },
  node { "copies", run = { FlyingCopy = {} } },
  props.burst { "bombWin" }, props.burst { "baozha", color = "stone", size = 190 },
})
