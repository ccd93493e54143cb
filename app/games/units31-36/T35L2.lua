-- A hollow in an old tree, dark but for the eyes of its bees and the beam of a torch.

local function body(c, shape, pattern, hat)
  return picture(110, 110, oval(20, 36, 20, 14, "#E4F6FF", edge("#9CCBEE", 2) .. ' transform="rotate(30 20 36)"')
    .. oval(90, 36, 20, 14, "#E4F6FF", edge("#9CCBEE", 2) .. ' transform="rotate(-30 90 36)"')
    .. path("M49 96 L55 110 L61 96z", "ink") .. group(clay { rim = 5 }, path(shape, c), pattern) .. hat
    .. stroke("M48 60 q7 6 14 0", "ink", 3), { pad = 6 })
end
local round = "M55 22 C106 22 100 100 55 100 C10 100 4 22 55 22z"
local bodies = {
  huang = body("sun", round, stroke("M25 72 Q55 82 85 72 M35 88 Q55 95 75 88", "#6B4420", 7),
    stroke("M44 24 Q42 10 32 8 M66 24 Q68 10 78 8", "#6B4420", 3) .. circle(32, 8, 5, "#6B4420") .. circle(78, 8, 5, "#6B4420")),
  lan = body("#4FA8FF", "M36 24 H74 Q88 24 88 40 V84 Q88 100 72 100 H38 Q22 100 22 84 V40 Q22 24 36 24z",
    stroke("M28 80 l9 8 l9 -8 l9 8 l9 -8 l9 8 l9 -8", "white", 5), path("M36 26 L32 4 L46 14 L55 0 L64 14 L78 4 L74 26z", "sun")),
  hong = body("#FF6F91", round, circle(36, 78, 6, "white") .. circle(55, 86, 6, "white") .. circle(74, 78, 6, "white"),
    path("M55 18 L30 4 V30z M55 18 L80 4 V30z", "grape", edge("grape", 4))),
}
local eyes = picture(52, 26, times(2, function(i)
  return oval(i * 26 - 13, 13, 10, 12, "white") .. circle(i * 26 - 13, 14, 5.5, "ink") .. circle(i * 26 - 15, 11, 2, "white")
end))
local open = { eyes = { scaleY = { 0, 1 } } }
local clips = { daiji = { seconds = 1, y = 3, parts = open }, F_daiji = { seconds = .3, turn = 10, parts = open },
  zhengyan = { seconds = 1, y = 0, parts = open }, zhayan = { parts = { eyes = { scaleY = { 0, 1, .2, .1, .4, .1, .7, 1 } } } },
  beigongji = { turn = { 0, 0, .6, 400 }, y = { 0, 0, .15, 20, .6, -120 }, alpha = { 0, 1, .4, 1, .6, 0 } } }
local function bee(kind)
  return node { kind, off = true, run = { T35L2MiFeng = {}, Anim = { clips = clips } },
    node { "body", pic = bodies[kind] }, node { "eyes", pic = eyes, y = 11 } }
end

local tree = picture(1060, 960, path("M20 0 H1040 Q980 480 1060 960 H0 Q80 480 20 0z", across("#A9713F", "#D69A5E", "#C4854C", "#9C6538"))
  .. stroke("M66 70 Q104 330 70 540 M980 170 Q960 500 1000 800 M250 760 Q236 850 256 960 M800 750 Q816 850 796 960", "#8A5A34", 8, 'opacity=".5"')
  .. move(0, 120, rect(80, 106, 900, 478, 150, "#8A5A34"), rect(96, 120, 868, 450, 138, down("#FFE9B0", "#FFD27A")),
    times(15, function(i)  -- a cell for each bee
      return path(star_path(254 + (i - 1) % 5 * 138, 233 + (i - 1) // 5 * 112, 55, 1, 3), "none", edge("#F5C060", 5))
    end)))
local dark = picture(872, 454, rect(0, 0, 872, 454, 140, "#1E1440"))
local beam = picture(250, 250, circle(125, 125, 125, glow({ "#FFFBE0", 0 }, { "#FFEFA8", .88 }, { "#FFEFA8", 1, 0 })))
local dart = picture(60, 170, rect(25, 24, 10, 110, 5, "white") .. path("M2 4 H58 Q54 34 30 34 Q6 34 2 4z", "coral")
  .. path("M30 110 L58 168 L30 152 L2 168z", "sky"))
local cracks = picture(380, 280, zoom(.5, times(12, function(i)
  return turn(i * 30 + i % 3 * 7, 380, 280, stroke("M380 280 l80 12 l60 -22 l90 16 l40 -8 M470 290 l-14 46 M560 276 l-18 84", "white", 9))
end)))

return lesson {
  theme = "forest", intro = "记一记，哪种蜜蜂最多！", ask = "看好啦，数一数每种蜜蜂！", friend = "pear",
  voices = { PrimaryIntroduceT35L2_1 = "看好啦，数一数每种蜜蜂！", PrimaryIntroduceT35L2_2 = "哪种蜜蜂最多？" },
  sounds = { T35L2MiFengFei = "EffectRotor", T35L2FeiBiao = "EffectDiu", T35L2MiFengBeAttack = "EffectPop",
    T35L2TuanDaoBeiZhui = "EffectCrash" },
  fields = { posList = ref "mifeng", btnList = ref "tiban" },
  node { pic = tree }, node { "mifengPrefabs", bee "huang", bee "lan", bee "hong" },
  node { "zheZhaoParent", y = 15, node { "zhezhaoHei", pic = dark }, node { "zhezhao", pic = beam, off = true } },
  node { "mifeng", y = 15, each(15, function(i) return node { "slot", x = ((i - 1) % 5 - 2) * 138, y = ((i - 1) // 5 - 1) * 112 } end) },
  mascot { "watcher", friend = "pear", x = -540, y = -260, size = 180, arms = "point", node { pic = "flashlight", size = 80, x = 96, y = 6, angle = 180 } },
  row { "tiban", y = -620, gap = 40, each(3, function(i) return card { "kind" .. i, w = 156, lip = "sun", node { "seat", y = 4, scale = 1.1 } } end) },
  node { "feiBiaoPrefab", pic = dart, off = true }, node { "FeiBiaoParent" }, node { "PoSuiImg", pic = cracks, scale = 0 },
  node { "xiaoxing_spine", y = -220, off = true, run = { Anim = { clips = { pao = { x = { 0, -800, 3.4, 1100 }, seconds = 3.4, ease = "even",
      parts = { runner = { y = { 0, 0, .3, 30, .6, 0, .9, 30, 1.2, 0, 1.5, 30, 1.8, 0, 2.1, 30, 2.4, 0, 2.7, 30, 3, 0 } } } } } } },
    node { "runner", pic = friend("pear", 200, { mood = "wow", arms = "up" }), angle = -12 },
    each({ "huang", "lan", "hong" }, function(kind, i)
      return node { pic = bodies[kind], x = -90 - i * 90, y = i % 2 * 70 + 20, angle = -30, node { pic = eyes, y = 11 } }
    end) },
}
