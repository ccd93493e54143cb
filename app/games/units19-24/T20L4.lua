-- A car drives from rock to rock. Each has a hole, and one of four pieces fills it.
local forms = {  -- in a box of 100
  star_path(50, 53, 48, .58), "M50 90 C-4 54 10 10 34 12 Q46 13 50 26 Q54 13 66 12 C90 10 104 54 50 90z",
  "M50 8 L94 88 H6z", "M36 8 H64 V36 H92 V64 H64 V92 H36 V64 H8 V36 H36z",
  "M62 8 A44 44 0 1 0 92 70 A38 38 0 0 1 62 8z",
  "M50 6 L92 50 H68 V92 H32 V50 H8z", "M14 10 H46 V58 H88 V90 H14z", "M8 62 A42 42 0 0 1 92 62 H64 V90 H36 V62z",
  "M58 6 L18 56 H46 L36 94 L82 40 H54z", "M50 6 Q88 48 84 66 A34 30 0 0 1 16 66 Q12 48 50 6z",
}
local tones = { "sun", "coral", "leaf", "sky", "grape", "orange", "teal", "pink", "sun", "sky" }
local function piece_of(form, i)
  return picture(120, 120, group('transform="translate(10 8)" ' .. clay { rim = 7, drop = 5 },
    path(form, down(light(tones[i], .3), tones[i]), edge(tones[i], 8))), { pad = 12 })
end
local function hole_of(form)
  return picture(120, 120, group('transform="translate(10 10)"', path(form, "#FFF3D6", edge("#FFF3D6", 20)),
    path(form, down("#2A1458", "#4B3187"), edge("#2A1458", 9))))
end
local holes, pieces = each(forms, hole_of), each(forms, piece_of)

local stone = "M6 324 Q-2 214 34 120 Q62 18 150 12 Q244 8 270 116 Q304 220 294 324z"
local shine = "M30 310 Q26 214 58 130 Q84 42 150 36 Q204 36 226 70 Q150 60 118 140 Q84 220 88 310z"
local cracks = "M216 300 q6 -40 34 -54 q20 22 18 54z M52 300 q4 -22 22 -30 q14 12 12 30z"
local mountain = picture(300, 330, path(stone, down("#D9A06B", "#A8683F"), drop(8, 10, .3))
  .. path(shine, "#FFFFFF", 'opacity=".16"') .. path(cracks, "#8A5232", 'opacity=".5"'), { pad = 20 })
-- The rock sits in the way and sulks; with its piece back it is glad.
local function face(mouth)
  return picture(170, 80, times(2, function(i)
    local x = i * 84 - 41
    return oval(x, 24, 11, 15, down("#5B3560", "#2E1736")) .. circle(x - 3, 18, 4.2, "#FFFFFF") .. oval(x + (i * 2 - 3) * 16, 48, 13, 8, "coral", 'opacity=".45"')
  end) .. stroke(mouth, "#43214A", 6), { pad = 4 })
end
local sulking, glad = face("M68 62 q17 -14 34 0"), face("M66 48 q19 20 38 0")
local function dash(i) return rect(160 * i - 130, 60, 90, 11, 5, "#FFFFFF", 'opacity=".85"') end
local street = picture(1284, 130, rect(0, 0, 1284, 130, 0, down("#8C80B4", "#6F6299"))
  .. rect(0, 0, 1284, 9, 0, "#FFE9B8") .. rect(0, 121, 1284, 9, 0, "#564A80") .. times(8, dash))
local dunes = picture(1284, 530, path("M-1 34 Q320 -6 642 30 T1285 34 V530 H-1z", down("#FBDDA0", "#F2C880"))
  .. path("M-1 42 Q320 2 642 38 T1285 42", "none", edge("#FFFFFF", 6) .. ' opacity=".4"')
  .. rect(-1, 190, 1286, 340, 0, down("#F8D08A", "#E6B062", "#DDA055")) .. times(12, function(i)
    return stroke(("M%g %g q24 -10 48 0 t48 0"):format(i * 107 - 90, 222 + i * 53 % 170), "#C98F4A", 4, 'opacity=".35"') end)
  .. rock(60, 250, 80, "#D9A07A") .. rock(1190, 262, 100, "#D9A07A") .. rock(1120, 268, 44, "#E6B48C") .. grass(980, 240, 34, "#B9A24E") .. grass(300, 236, 30, "#B9A24E"))

return lesson {
  theme = "desert", intro = "哪一块正好能补上山洞？",
  friend = "pear", fields = { holes = holes, pieces = pieces },
  sounds = { T20L4KaiCe = "EffectMove1", T20L4RuChang = "EffectPop", T20L4Doudong = "EffectDrum",
    T20L4DaDui = "EffectReward" },
  node { "BgMove", each(6, function(i)  -- the first one lies behind the car: a phone shows some of it
    return node { "street" .. i, x = (i - 2) * 1280, y = -82, node { pic = dunes, y = -148 }, node { pic = street },
      node { x = -560, y = 130, size = 150, pic = "cactus" }, node { x = -250, y = 96, size = 84, pic = "cactus" },
      node { x = -30, y = 100, size = 110, pic = "palm-tree" }, node { x = 560, y = 104, size = 100, pic = "cactus" },
      i > 2 and node { "cave" .. i - 2, x = 220, y = 98, pic = mountain,
        node { "face", y = 92, anim = "breathe", node { "sulking", pic = sulking }, node { "glad", pic = glad, off = true } },
        node { "hole", y = -24, size = 140, pic = holes[1] },
        node { "piece", y = -22, size = 140, pic = pieces[1], off = true } } or nil }
  end) },
  node { "car", x = -330, y = -36,
    run = { Anim = { clips = { che = { loop = true, y = { 0, 0, 0.12, 5, 0.24, 0 } } } } },
    node { "che", size = 250, pic = "racing-car", flip = true } },
  node { "dadui", x = 220, y = 0, off = true, run = { Particles = { kind = 0, count = 30 } } },
  mascot { friend = "orange", x = -530, y = -256, size = 180 },
  row { "options", y = -248, gap = 36, each(4, function(i)
    return card { "btn" .. i, w = 172, h = 176, lip = ({ "coral", "sun", "leaf", "sky" })[i],
      node { "diamond", y = 6, size = 120, pic = pieces[i] } }
  end) },
}
