-- The sky above a vegetable garden, and the wheel that chooses the first bird.
local indie_game, birds, burst = include "indiegame", include "vegetableBirds", include "burst"

local function pooled(name, t) return node(piece(t, { name, run = { RecycleGo = { goName = name } } })) end
local danger = picture(92, 92, path(star_path(46, 46, 45, .78, 12), "#F0283C", edge("white", 2.5)))
local bubble = picture(96, 96, circle(48, 48, 45, glow({ "#BFE9FF", 0, .1 }, { "#6CC4FF", 1, .6 }), edge("white", 4)))
local own = picture(104, 104, circle(52, 52, 48, glow({ "#FFF3A0", .55, 0 }, { "#FFE14A", .85, .5 }, { "#FFE14A", 1, 0 }), edge("#FFD23F", 4)))  -- round the child's own bird
local badge = picture(32, 30, rect(1, 1, 30, 28, 12, "ink", edge("white", 2)))

local function bird(look, level)
  local name = "Bird" .. level
  return node { name, w = 48, h = 44,
    run = { BirdT603L3 = { goName = name, level = level },
      Anim = { clips = { fly = { loop = true, parts = { wing = { turn = { 0, 28, .25, -22, .5, 28 } } } } } } },
    node { "Carried", x = 0 }, node { "Trail", x = -30, scale = .4, off = true, run = { Particles = { kind = 5, count = 3 } } },
    node { "Danger", pic = danger, scale = .9, off = true },
    node { "body", x = 0, node { pic = look.body, y = 2 }, node { "wing", x = 6, y = -6, node { pic = look.wing, x = 12 } } },
    node { "Crown", pic = "crown", size = 48, y = 56, off = true, node { pic = own, y = -56 } },
    node { pic = badge, x = 24, y = -22, label { "Lv", text = tostring(level), style = "button", font = 24, edge = false } },
    node { "Dun", pic = bubble, off = true, run = { Picture = { fill = 5, filled = 0 } } },
    node { "CombinePs", y = 25, scale = .6, off = true, run = { Particles = { kind = 0, count = 10 } } } }
end

local rocket = picture(130, 56, path("M96 16 Q136 28 96 40z", "sun") .. path("M70 14 L100 0 L96 20z M70 42 L100 56 L96 36z", "coral")
  .. group(clay { rim = 4 }, path("M2 28 Q26 6 98 14 V42 Q26 50 2 28z", "paper"), path("M2 28 Q12 18 30 14 V42 Q12 38 2 28z", "coral")) .. circle(54, 28, 8, "sky", edge("soft", 3)))
local warning = picture(1300, 84, stroke("M0 42 H1190", "#F0283C", 6, 'stroke-dasharray="4 20"') .. art("warning", 1250, 42, 84))
local wind = picture(190, 110, oval(130, 55, 58, 52, glow({ "#FFF6B8", 0, .9 }, { "#FFD23F", 1, 0 })) .. stroke("M10 30 H90 M30 55 H80 M4 80 H90", "white", 7))
local function prop(name, figure) return pooled(name, { size = 72, node { pic = bubble }, node { pic = figure, size = 60 } }) end

local templates = { each(birds, bird), pooled("Rocket", { w = 110, h = 30, node { pic = rocket } }),
  pooled("RocketWarning", { node { pic = warning, x = -420 } }), pooled("DiePs", { pic = burst(120) }),
  prop("SpeedUpProp", "high-voltage"), prop("ShieldProp", "shield"), pooled("SpeedUpEffect", { node { pic = wind, x = -36 } }) }

local beyond = 120  -- above and below, for screens that are less wide
local function bed(x)  -- of vegetables, before the fence
  return times(5, function(i)
    return stroke(("M%g 684 q-8 -18 -14 -20 M%g 684 v-26 M%g 684 q8 -18 14 -20"):format(x + i * 26, x + i * 26, x + i * 26), "#3FA84E", 6)
  end) .. path(("M%g 692 q8 -16 40 -14 h70 q30 -2 38 14z"):format(x), "#9A6238")
end
local function balloon(x, y, size, c)  -- far off
  return faint(.75, move(x, y, zoom(size / 100, path("M0 96 C-34 62 -50 44 -50 8 A50 50 0 0 1 50 8 C50 44 34 62 0 96z", c),
    path("M0 96 C-16 62 -20 40 -20 8 Q-18 -36 0 -42 Q18 -36 20 8 C20 40 16 62 0 96z", light(c, .45)),
    stroke("M-14 92 L-10 112 M14 92 L10 112", "#B98A55", 3), rect(-13, 110, 26, 18, 5, "#C98A52"))))
end
-- What a less wide screen shows of the ground: turf, and below it stones and roots.
local pebbles = dice(603)
local ground = rect(-2, 718, 1284, beyond + 2, 0, down("#A9713F", "#85542F")) .. rect(-2, 764, 1284, 80, 0, "#8E5B34")
  .. path("M-2 742 Q80 726 160 742 T320 742 T480 742 T640 742 T800 742 T960 742 T1120 742 T1282 742 V772 H-2z", "#A9713F")
  .. times(22, function(i)
    local x, y, r = i * 58 - 24 + pebbles() * 20, 772 + pebbles() * 44, 8 + pebbles() * 10
    return oval(x, y, r * 1.4, r, i % 3 == 0 and "#C9A27A" or "#B98A5E") .. oval(x - r * .3, y - r * .3, r * .6, r * .3, "white", 'opacity=".25"')
  end) .. times(8, function(i) return stroke(("M%g 728 q6 22 -6 36 q10 4 8 18"):format(i * 160 - 70), "#D9B48C", 4) end)
local land = picture(1280, 720 + 2 * beyond, rect(-2, 0, 1284, beyond + 2, 0, "#6FC4FB") .. move(0, beyond, ground)
  .. move(0, beyond, rect(-2, 0, 1284, 720, 0, down("#6FC4FB", "#BDE7FF", "#FFF8E4"))
  .. clouds { { 180, 170, 1.2, .9 }, { 420, 330, .5, .6 }, { 720, 250, .8, .75 }, { 1080, 150, 1.1, .9 }, { 920, 400, .45, .5 }, { 150, 430, .5,
  .45 }, { 580, 90, .6, .6 } } .. balloon(560, 356, 58, "#FFB27A") .. balloon(1150, 320, 44, "#C7A6F2")
  .. path("M-2 560 L140 440 Q170 420 200 440 L330 530 L450 470 Q474 458 498 470 L700 556 L850 450 Q880 430 910 450 L1060 540 L1180 490 Q1230 500 1282 560 V720 H-2z", "#C4DDF5")
  .. path("M-2 570 Q120 490 300 562 T640 550 T960 558 T1282 570 V720 H-2z", down("#BFE8CC", "#CDEFC6")) .. pine(250, 576, 90, "#86C9A8")
    .. pine(300, 584, 66, "#86C9A8") .. tree(1010, 590, 100, "#8FD08A") .. pine(690, 574, 60, "#9AD3B4")
  .. path("M-2 640 Q160 560 320 620 T640 620 T960 610 T1282 640 V720 H-2z", down("#B4E891", "#7FD06C")) .. art("house-with-garden", 880, 588, 124)
    .. tree(160, 668, 150, "#63BE63") .. tree(560, 676, 110, "#7CCB62") .. bush(700, 684, 110, "#4FB257") .. tree(1140, 676, 140, "#63BE63")
    .. tree(790, 680, 84, "#7CCB62") .. bush(380, 686, 90, "#4FB257") .. bed(230) .. bed(960)
  .. rect(-2, 690, 1284, 30, 0, "#A9713F") .. rect(-2, 686, 1284, 10, 0, "#5CBF52")
  .. times(16, function(i) return stroke(("M%g 688 l-8 -13 M%g 688 v-17 M%g 688 l8 -13"):format(i * 80 - 43, i * 80 - 40, i * 80 - 37), "#4FAF52", 4) end)), { pad = 2 })

-- A sector lies under the pointer when the wheel has turned by its angle and up to 45 degrees more.
local angles, tones = { 315, 0, 45, 90, 270, 225, 180, 135 }, { "#FFE9A8", "#CFEBFF" }
local function rim(degrees) return 230 + 212 * math.sin(math.rad(degrees)), 230 - 212 * math.cos(math.rad(degrees)) end
local disc = picture(460, 460, circle(230, 230, 228, "coral", clay { rim = 6 }) .. times(8, function(i)
  local x0, y0 = rim(i * 45)
  local x1, y1 = rim(i * 45 + 45)
  return path(("M230 230 L%g %g A212 212 0 0 1 %g %g z"):format(x0, y0, x1, y1), tones[i % 2 + 1], edge("white", 3))
end))
local wheel = node { "RotateImg", pic = disc, each(angles, function(angle, level)
  return node { angle = -angle - 22.5, node { pic = birds[level].body, y = 160 }, label { text = tostring(level), style = "head", font = 30, y = 100 } }
end) }
local pointer = picture(90, 130, group(clay { rim = 4, drop = 4 }, path("M45 4 L70 62 H20z", "orange", edge("orange", 6)), circle(45, 85, 40, "orange")) .. icon("star", 45, 85, 46, "white"), { pad = 12 })

local function view(name, class, fields, sheet)
  return node { name, fill = true, off = true, run = { [class] = fields }, sheet }
end
local function coin_popup(name, text, buttons)
  return view(name, "FlightPopUp", {}, { shade {}, panel { "Scale", w = 720, h = 420, r = 48, y = -20,
    ribbon { text = "金币不够啦", w = 400, y = 210 }, coin { size = 110, y = 84 }, label { text = text, y = -14 },
    row { y = -118, w = 660, run = { Row = { gap = 32 } }, buttons }, round_button { "backBtn", icon = "close", x = 346, y = 196 } } })
end
local pool = ref "RecycleGoPool"

return indie_game { theme = "farm", title = "蔬菜鸟飞呀飞", art = "bird", intro = "三只一样的小鸟，合成一只新的！", font = 96,
  voices = { T603L3Introduce = "点一点，往上飞！收集小鸟，躲开红色的！", T603L3RocketVoice = "小心，火箭来啦！" },
  sounds = { T603L3Bgm = "BGMPKHome", T603L3Pickup = "EffectPop", T603L3Levelup = "EffectReward", T603L3Rocketboom = "EffectBurst",
    T603L3RocketWarning = "EffectCountdown" },
  templates = templates,
  fields = { sky = ref "GameView", birdGroup = ref "UserBirdGroup", map = ref "Map", lotteryView = ref "LotteryView",
    conView = ref "CongratulationView", orderView = ref "CoinPopOrderView", taskView = ref "CoinPopTaskView" },
  view = node { "GameView", fill = true, run = { FlightSky = { pool = pool, birdGroup = ref "UserBirdGroup" } },
    endless { "Map", pic = land }, node { "Ground", w = 4000, h = 200, y = -432 },
    node { "EnemyBirds", at = "right", x = 50, y = 40 },  -- so that nobody is safe under the ceiling
    node { "UserBirdGroup", x = -60, run = { BirdGroupT603L3 = { pool = pool, effects = ref "OtherInstance" } }, node { "Center", x = 0 } },
    node { "OtherInstance", x = 380, y = 40 },
    pill { "Distance", w = 230, h = 64, at = "top right", x = -141, y = -60, off = true, node { pic = "chequered-flag", size = 50, x = -78 },
      label { "Value", text = "0", style = "head", font = 36, x = 4 }, label { text = "米", style = "note", x = 80 } },
    node { "Tips", off = true, finger { "hand", x = 90, y = -70 },
      panel { w = 700, h = 150, y = -220, label { text = "点屏幕或按方向键，往上飞！", style = "head", font = 36, y = 36 },
        node { pic = birds[1].body, x = -250, y = -28 }, label { text = "收集", x = -160, y = -30 }, node { pic = icon_picture("check", 44, "leaf"), x = -96, y = -30 },
        node { pic = danger, scale = .85, x = 90, y = -28, node { pic = birds[9].body, y = 4 } }, label { text = "躲开！", x = 196, y = -30 } } },
    node { "FlyBtn", w = 2000, h = 1000, button = true, off = true } },  -- also where the tips lie
  view("LotteryView", "LotteryViewT603L3", {}, panel { "Scale", w = 1000, h = 560, r = 48, y = -36,
    says "选一只小鸟，出发吧！", ribbon { text = "选一只小鸟出发", w = 480, y = 290 },
    node { x = -220, y = -14, wheel, node { pic = pointer, y = 20 } },
    pill { "UserCoin", w = 260, h = 64, color = "cloud", x = 256, y = 150, coin { size = 56, x = -96 }, label { "UserCoinValue", text = "0", style = "head", font = 34, x = 20 } },
    button { "LotteryBtn", w = 380, h = 112, x = 256, y = 10, label { text = "转一转", style = "button", font = 42, x = -76, y = 4, edge = { 4, deep("orange", .5) } },
      coin { size = 52, x = 44, y = 4 }, label { "CostCoinValue", text = "…", style = "button", x = 116, y = 4, edge = { 4, deep("orange", .5) } } },
    button { "StartBtn", text = "免费出发", icon = "play", color = "leaf", w = 380, h = 112, font = 42, x = 256, y = -140 } }),
  view("CongratulationView", "CongratulationViewT603L3", { pool = pool }, panel { "Scale", w = 620, h = 540, r = 48, y = -36,
    ribbon { text = "你的小鸟来啦！", w = 460, y = 276 },
    node { "BirdInfo", y = 90, halo { size = 240 }, node { "Stand", scale = 2.1, y = 8 },
      pill { "Level", text = "LV 1", w = 140, color = "sun", x = 190, y = 60 }, label { "NameText", text = "栗子鸟", style = "head", y = -156 } },
    button { "StartBtn", text = "起飞！", icon = "play", color = "leaf", w = 320, h = 104, y = -182 } }),
  coin_popup("CoinPopOrderView", "金币用完啦，请爸爸妈妈来看看。", { button { "OrderBtn", text = "去开通", color = "leaf", w = 300 } }),
  coin_popup("CoinPopTaskView", "做任务就能得到金币！",
    { button { "GoLotteryBtn", text = "去抽奖", w = 270 }, button { "GoTaskBtn", text = "做任务", color = "leaf", w = 270 } }) }
