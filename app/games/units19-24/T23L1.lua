-- A mother fish looks for her young. In each scene the three differ in one thing, which is finer each time.
local function stripes(n) return times(n, function(i) return rect(226 - n * 24 + (i - 1) * 48, 20, 24, 220, 8, "#FFFFFF") end) end
local function spots(shape) return shape(170, 92) .. shape(170, 168) .. shape(250, 130) end
local function dot(x, y) return circle(x, y, 26, "#FFFFFF") end
local function bands(a, b, c) return rect(130, 20, 48, 220, 0, a) .. rect(178, 20, 48, 220, 0, b) .. rect(226, 20, 48, 220, 0, c) end
local scenes = {
  { "orange", stripes(3), spots(dot), spots(function(x, y) return path(star_path(x, y, 36), "#FFFFFF") end) },
  { "grape", stripes(2), stripes(3), stripes(4) },
  { "pink", bands("sun", "#FFFFFF", "ink"), bands("#FFFFFF", "ink", "sun"), bands("ink", "sun", "#FFFFFF") },
}
local function fish(c, pattern)
  return picture(420, 260, '<clipPath id="body"><ellipse cx="190" cy="130" rx="170" ry="104"/></clipPath>'
    .. group(clay { rim = 9, drop = 6 }, path("M330 130 L412 56 Q390 130 412 204z M140 40 Q200 -20 270 46z", deep(c, .2)),
      oval(190, 130, 170, 104, c), group('clip-path="url(#body)"', pattern))
    .. circle(78, 106, 21, "#FFFFFF") .. circle(73, 106, 11, "ink") .. stroke("M38 152 q22 18 44 4", "ink", 5), { pad = 14 })
end
local function cave(c, growth)
  return picture(280, 230, group(clay { rim = 8 }, path("M0 230 Q0 10 140 10 Q280 10 280 230z", c)) .. oval(140, 130, 110, 86, "#D5F1FF")
    .. art(growth, 30, 200, 70), { pad = 12 })
end
local function swim_to(x)
  return { x = { 0, 0, 2.4, x }, y = { 0, 0, 1.2, 190, 2.4, -10 }, turn = { 0, 0, .6, -30, 2.4, 0 }, scale = { 0, 1, 2.4, 1, 3.4, 0 } }
end
local letters = { "A", "B", "C" }
local function clip(n) return "PrimaryIntroduceT23L1_" .. n end

return lesson {
  theme = "deep", intro = "哪条小鱼和妈妈的花纹一样？", friend = "blueberry",
  sounds = { [clip(1)] = "EffectPond", [clip(2)] = "EffectWhoosh", [clip(3)] = "EffectSplash", [clip(4)] = "EffectPop",
    [clip(5)] = "EffectMove3", [clip(6)] = "EffectGiggle" },
  node { y = -390, pic = picture(1600, 190, path("M0 12 Q400 -8 800 8 T1600 6 V190 H0z", down("#FFE7AE", "#F0C983"))) },  -- on a tablet, too
  node { "dong", each({ { "stone", "coral" }, { "teal", "spiral-shell" }, { "#F2B880", "herb" } }, function(look, n)
    return node { "section" .. n, x = (n - 1) * 1280, each(3, function(i) return node { x = (i - 2) * 300, y = -230, pic = cave(table.unpack(look)) } end) }
  end) },
  node { "xiaoxing_spine", x = -540, y = -230, size = 160, mascot { size = 160 },
    run = { Anim = { clips = { you1 = swim_to(240), you2 = swim_to(540), you3 = swim_to(840) } } } },
  node { "yu", each(scenes, function(scene, n)
    return node { "scene" .. n, off = true,
      node { "mother", each(3, function(k) return node { letters[k], pic = fish(scene[1], scene[k + 1]), anim = "float" } end) },
      node { "young", each(3, function(k)
        return node { "yu" .. n .. letters[k] .. "_spine", w = 200, h = 130, x = (k - 2) * 300, y = -244, off = true, button = true,
          focus(200, 130, 50), node { "picture", pic = fish(scene[1], scene[k + 1]), scale = .46 } }
      end) } }
  end) },
  wipe {},
}
