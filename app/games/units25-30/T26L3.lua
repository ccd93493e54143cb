-- Vehicles hover in the beams of three reactors. The board tells what each is worth, as a number and as sparks to count.
local kinds = { { "feiji1", "airplane", 98 }, { "huoche1", "locomotive", 98 }, { "xiaoqiche1", "automobile", 124 } }
local values = { { 4, 2, 1 }, { 6, 2, 1 }, { 7, 3, 1 } }

local beam = picture(250, 430, path("M0 0 H250 L220 430 H30z", down({ "#5546B0", 0, .5 }, { "#8F8AE0", .2, 1 }, { "#DDEBFF", .7, 1 }, { "#FFFFFF", 1, 1 })))
local function reactor(r)
  local base = picture(270, 90, group(clay { rim = 7, drop = 5 }, rect(0, 20, 270, 70, 30, r[2])) .. oval(135, 22, 112, 20, "#DFF4FF")
    .. times(5, function(i) return circle(i * 45, 64, 9, "#FFF6B8") end), { pad = 16 })
  return node { r[1], off = true, run = { Anim = {} }, node { pic = base, y = -28 }, node { "load", x = 0 },
    node { "area", w = 270, h = 470, y = 162, focus(260, 456, 36) },
    pill { "total", text = "0", w = 96, h = 62, font = 46, color = "#FFF6B8", y = -30, off = true } }
end

local function worth(row, number)
  return node { "ti" .. number, off = true, each(kinds, function(kind, i)
    local sparks = picture(200, 36, times(row[i], function(k) return art("high-voltage", 100 + (k - (row[i] + 1) / 2) * 27, 18, 34, { flat = "#F07A12" }) end))
    return node { "worth_" .. kind[1], x = (i - 2) * 310, y = 4, node { pic = kind[2], size = 92, x = -92 },
      label { text = "= " .. row[i], style = "number", font = 50, x = 50, y = 20 }, node { pic = sparks, x = 54, y = -32 } }
  end) }
end

return lesson {
  theme = "space", intro = "加一加，哪一堆的力气最大？",
  sounds = { T26L3TimukuangYidong = "EffectWhoosh", T26L3FanyingduiChuxian = "EffectLift", T26L3FanyingduiTuichang = "EffectWhoosh",
    T26L3JiaotongGongjuChuxian = "EffectPop", T26L3ZhengqueLizi = "EffectGift" },
  include "planets".night "aurora",
  node { "templates", off = true, each(kinds, function(kind)
    return node { kind[1], pic = kind[2], size = kind[3], run = { Anim = { clips = { xuanzhuan = { loop = true, seconds = 3, flip = 35 } } } } }
  end) },
  node { "stage", y = -78, scale = .94,
    each({ -349, 0, 347 }, function(x, i) return node { "guang" .. i, pic = beam, x = x, y = 135, off = true, anim = "fade" } end),
    each({ { "hong", "coral" }, { "lan", "sky" }, { "zi", "grape" }, { "cheng", "orange" }, { "lv", "leaf" }, { "lan2", "teal" } }, reactor) },
  panel { "tiban", w = 980, h = 128, y = -575, each(values, worth) },
  mascot { size = 130, x = -566, y = -280 },
  node { "huidazhengqueTexiao", off = true, run = { Particles = { kind = 0, count = 40 } } },
}
