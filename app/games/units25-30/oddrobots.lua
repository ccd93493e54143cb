-- oddrobots {group =, title =, art =, ...}: robots on the belts of a factory, for the lesson and its challenge.
-- The parts "2" to "5" are there or not, or have two looks.
local face = include "units25-30/robots".face
local function drawn(...) return picture(190, 230, group(clay { rim = 4, dark = .3 }, ...), { pad = 6 }) end
local function arms(y) return stroke(("M52 140 L18 %d M138 140 L172 %d"):format(y, y), "stone", 12) .. circle(18, y, 14, "orange") .. circle(172, y, 14, "orange") end
local aerial = stroke("M95 14 V44", "stone", 8) .. circle(95, 14, 13, "coral")
local aerials = stroke("M62 14 L76 44 M128 14 L114 44", "stone", 8) .. circle(62, 14, 11, "coral") .. circle(128, 14, 11, "coral")
local ears = rect(20, 56, 22, 44, 9, "sun") .. rect(148, 56, 22, 44, 9, "sun")
local pointed = path("M40 54 L10 78 L40 102z M150 54 L180 78 L150 102z", "sun")
local boots = rect(50, 196, 38, 32, 10, "grape") .. rect(102, 196, 38, 32, 10, "grape")
local tracks = rect(36, 196, 118, 32, 16, "ink") .. times(4, function(i) return circle(25 + i * 28, 212, 9, "line") end)
local wheel = circle(95, 206, 23, "ink") .. circle(95, 206, 9, "line")
local starred, round = path(star_path(95, 160, 27), "sun"), circle(95, 160, 22, "#FFFFFF") .. circle(95, 160, 12, "coral")
local function lamps(n) return times(n, function(i) return circle(95 + (i - (n + 1) / 2) * 27, 160, 10, "#FFF6B8") end) end

local kinds = {
  { colour = "sky", count = 8, round = 22, fixed = arms(180), { aerial }, { ears }, { starred, round }, { boots, tracks } },
  { colour = "pink", count = 8, round = 38, fixed = aerials, { pointed }, { arms(180), arms(112) }, { wheel, boots }, { round, starred } },
  { colour = "leaf", count = 10, round = 12, fixed = arms(180), { aerial, aerials }, { ears, pointed }, { lamps(2), lamps(3) }, { tracks, boots } },
}

local function robot(kind, i)
  local body = picture(190, 230, group(clay { rim = 6 }, kind.fixed, rect(48, 122, 94, 78, kind.round, kind.colour),
    rect(36, 38, 118, 82, kind.round, light(kind.colour, .4))) .. face(95, 79, 88), { pad = 8 })
  local columns = kind.count // 2
  return node { "robot" .. i, w = 190, h = 230, focus(190, 230, 30),
    x = ((i - 1) % columns - (columns - 1) / 2) * (columns == 4 and 236 or 206) - 30, y = i <= columns and 106 or -182,
    node { "obj", off = true, pic = body, run = { Anim = {} }, each(kind, function(looks, number)
      local name = tostring(number + 1)
      if #looks == 1 then return node { name, pic = drawn(looks[1]) } end
      return node { name, each(looks, function(look, k) return node { name .. "-" .. k, pic = drawn(look) } end) }
    end) } }
end

local belt = picture(1160, 40, rect(0, 0, 1160, 40, 20, "#6F86C4", clay { rim = 4, drop = 6 })
  .. times(20, function(i) return circle(i * 58 - 29, 20, 11, "#D6ECFF") end), { pad = 18 })

-- A calm wall behind each belt: no lamp hangs where an aerial may be missing.
local bay = picture(1120, 268, rect(0, 0, 1120, 280, 34, down("#F4FAFF", "#DCEBFB"), edge("#A9C8EE", 6))
  .. times(4, function(i) return circle(i % 2 * 1072 + 24, i > 2 and 244 or 24, 6, "#A9C8EE") end), { pad = 6 })

return function(t)
  return lesson {
    theme = "factory", title = t.title, art = t.art, intro = "找出三个不一样的机器人！",
    voices = { PrimaryIntroduceT25L2 = "找出三个不一样的机器人！" },
    sounds = { T26L1FadeIn = "EffectPop", T25L2Xuanzhong = "EffectClink", T25L2WupingTuichang = "EffectWhoosh" },
    node { pic = bay, x = -30, y = 106 }, node { pic = bay, x = -30, y = -182 },
    node { pic = belt, x = -30, y = -28 }, node { pic = belt, x = -30, y = -316 },
    each(kinds, function(kind, number)
      return node { t.group .. number, off = true, each(kind.count, function(i) return robot(kind, i) end) }
    end),
    node { "daduiLizi", off = true, run = { Particles = { kind = 0 } } }, kids_of(t),
  }
end
