-- A rhinoceros blocks the way. Six rows of four pictures, each named by the slot that it belongs in.
local stage, beast = include "stagecraft", include "beasts"

local function drawn(...) return picture(120, 120, group(clay { rim = 4, dark = .25, drop = 2 }, ...), { pad = 6 }) end
local function flower(step)
  local stem = stroke(("M60 88 V%d"):format(({ 88, 66, 40, 36 })[step]), "leaf", 6)
    .. path("M60 74 q-24 0 -26 -18 q22 -2 26 18z M60 74 q24 0 26 -18 q-22 -2 -26 18z", "leaf")
  local tops = { oval(60, 80, 10, 7, "#8A5A34"), "", oval(60, 32, 9, 14, "coral"),
    times(6, function(i) return turn(60 * i, 60, 28, circle(60, 13, 11, "coral")) end) .. circle(60, 28, 10, "sun") }
  return drawn(step > 1 and stem or "", tops[step], path("M32 86 H88 L80 118 H40z", "orange"))
end
local function pie(step)
  return drawn(circle(60, 60, 58, "#DCD4F4"), times(5 - step, function(i)
    return turn(-90 * i, 60, 60, path("M62 58 V10 A48 48 0 0 1 110 58z", "#FFD34F", edge("#E08A2E", 4)),
      circle(76, 30, 7, "coral"), circle(92, 46, 6, "coral"))
  end))
end
local function snowman(step)
  local snow = edge("#8CC4EE", 3)
  return drawn(circle(60, 85, 33, "#FFFFFF", snow), step > 1 and circle(60, 40, 25, "#FFFFFF", snow) or "",
    step > 2 and circle(51, 36, 3.5, "ink") .. circle(69, 36, 3.5, "ink") .. path("M57 42 L80 47 L57 52z", "orange") or "",
    step > 3 and path("M42 -6 H78 V16 H90 V24 H30 V16 H42z", "grape") .. rect(36, 57, 48, 12, 6, "coral")
      .. stroke("M30 78 L6 58 M90 78 L114 58", "#8A5A34", 5) or "")
end
local function candle(step)
  local top = 10 + 21 * step
  return drawn(rect(47, top, 26, 108 - top, 5, "coral"), rect(24, 106, 72, 12, 6, "sun"),
    path(("M60 %d q-15 -10 0 -28 q15 18 0 28z"):format(top - 1), "orange"))
end

local rows = {
  { "ti1A", "小鸡怎么长{zhang3}大？最早是哪一张？", { "egg", "hatching-chick", "baby-chick", "rooster" } },
  { "ti1B", "从小到大排一排，先点最小的！", { "ant", "rabbit", "horse", "elephant" }, sizes = { 50, 78, 108, 140 } },
  { "ti2A", "花怎么开？最早是哪一张？", each(4, flower) },
  { "ti2B", "饼越吃越少，最早是哪一张？", each(4, pie) },
  { "ti3A", "怎么堆雪人？最早是哪一张？", each(4, snowman) },
  { "ti3B", "蜡烛越烧越短，最早是哪一张？", each(4, candle) },
}
local function variant(row)
  return node { row[1], off = true, each(row[3], function(pic, i)
    return card { tostring(i), w = 164, art = pic, size = row.sizes and row.sizes[i] or 126, run = { Anim = {} } }
  end) }
end

local function x_of(i) return (i - 2.5) * 200 end
return lesson {
  theme = "meadow", intro = "排一排图片，赶走犀牛！", friend = "strawberry",
  voices = each(rows, function(row) return row[2] end),
  fields = { asks = each(rows, function(row) return (row[2]:gsub("%b{}", "")) end) },
  sounds = { T19L3MimileDengchang = "EffectJump", T19L3XiniuDengchang = "EffectDrum", T19L3MimileGongji1 = "EffectDiu",
    T19L3MimileGongji2 = "EffectReward", T19L3Xiniu = "EffectHit", T19L3Xiniu2 = "EffectBurst",
    T19L3XiniuGongji = "EffectWhoosh", T19L3Mimile = "EffectHit" },
  stage.trail(-306), node { pic = stage.board(850, 218), y = 128 },
  each(3, function(i) return node { pic = icon_picture("next", 34, "orange", 9), x = x_of(i + .5), y = 132 } end),
  node { "tiban", y = 132, each(4, function(i)
    return slot { "tiban_" .. i, size = 160, x = x_of(i), label { text = tostring(i), style = "head", font = 72, color = "soft" } }
  end) },
  node { y = -172, pic = picture(820, 30, rect(0, 0, 820, 30, 15, "wood", clay { rim = 5, drop = 6 }), { pad = 14 }) },
  stage.actor { "mimile_spine", x = -510, y = -236, mascot { friend = "strawberry", size = 200, arms = "point" } },
  stage.actor { "xiniu_spine", way = -1, x = 510, y = -236, node { pic = beast("rhinoceros", 230) },
    clips = { gongji = { x = { 0, 0, .5, -850, 1, 0 } } } },
  node { "timu", x = 40, y = -80, each(rows, variant) },
  node { "missile", pic = "glowing-star", size = 70, off = true }, stage.flash { "hit" },
}
