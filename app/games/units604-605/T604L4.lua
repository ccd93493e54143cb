-- A tower, cut open: its steps rise towards the fire under its roof.
local wall = 400  -- from the middle

local function bricks(x0, w, c)
  return times(15, function(row)
    return times(math.ceil(w / 100) + 1, function(i)
      local from = math.max(x0, x0 + (i - 1) * 100 - row % 2 * 50)
      local to = math.min(x0 + w, x0 + i * 100 - row % 2 * 50)
      return to - from > 10 and rect(from + 3, row * 50 - 57, to - from - 6, 44, 9, c) or ""
    end)
  end)
end
-- Inside it is round: towards its sides the bricks get narrower and darker.
local function curved(from, to, y, c)
  local function x(turn) return 30 + wall + wall * math.sin(turn * math.pi / 18) end
  local left, right = x(math.max(from, -9)), x(math.min(to, 9))
  return right - left > 5 and rect(left + 2, y, right - left - 4, 44, 9, c) or ""
end
local tones, roll = { "#D5CAF6", "#CDC0F3", "#DCD3F9", "#C8BAF1" }, dice(604)
local masonry = times(15, function(row)
  return times(11, function(i)
    local from = 2 * i - 13 + row % 2
    return curved(from, from + 2, row * 50 - 57, tones[roll() * #tones // 1 + 1])
  end)
end)
local function arched(x, y)  -- a window onto the sky
  local function hole(grow, fill)
    return path(("M%g %g V%g a%g %g 0 0 1 %g 0 V%gz"):format(x - 46 - grow, y + 70 + grow, y - 40, 46 + grow, 50 + grow, 92 + 2 * grow,
      y + 70 + grow), fill)
  end
  return group(clay { rim = 4, dark = .25 }, hole(15, "#B3A3E6")) .. hole(0, down("#8FD4FF", "#E4F6FF"))
    .. clouds { { x + 4, y + 30, .28, .9 } } .. stroke(("M%g %g V%g M%g %g h92"):format(x, y - 88, y + 70, x - 46, y - 6), "#B3A3E6", 6)
    .. faint(.3, path(("M%g %g h92 l90 250 h-150z"):format(x - 46, y + 86), down({ "#FFFFFF", 0, .9 }, { "#FFFFFF", 1, 0 })))
end
local function banner(x, c)
  return group(clay { rim = 4, drop = 4 }, path(("M%g 96 h64 v170 l-32 -26 l-32 26z"):format(x - 32), c), rect(x - 42, 88, 84, 12, 6, "#E9B74E"))
    .. path(star_path(x, 168, 19), "#FFE9A0")
end
local tower = picture(2 * wall + 60, 720, rect(0, 0, 2 * wall + 60, 720, 0, "#8F7CCB") .. bricks(0, 2 * wall + 60, "#B3A3E6")
  .. rect(30, 0, 2 * wall, 720, 0, "#AC9CE0") .. masonry .. arched(250, 300) .. arched(610, 470) .. faint(.85, banner(96, "coral"), banner(764, "sky"))
  .. rect(30, 0, 2 * wall, 720, 0, across({ "#4A2A9E", 0, .55 }, { "#4A2A9E", .16, .1 }, { "#4A2A9E", .3, 0 }, { "#4A2A9E", .7, 0 },
    { "#4A2A9E", .84, .1 }, { "#4A2A9E", 1, .55 }))
  .. rect(30, 0, 2 * wall, 260, 0, down({ "#FF9A5A", 0, .75 }, { "#FF9A5A", .45, .25 }, { "#FF9A5A", 1, 0 })))
-- What screens that are less wide show above its roof and below its floor
local walls = picture(2 * wall + 60, 960, rect(0, 0, 2 * wall + 60, 960, 0, "#8F7CCB") .. bricks(0, 2 * wall + 60, "#B3A3E6")
  .. move(0, 700, bricks(0, 2 * wall + 60, "#B3A3E6")))

local function fire(phase)
  local function tongues(depth, c)
    return times(16, function(i)
      local x, long = i * 50 - 25, depth + 10 * math.sin(i * 2.3 + phase * 1.57)
      return path(("M%g 0 Q%g %g %g %g Q%g %g %g 0z"):format(x - 28, x - 30, long * .7, x + 5 * math.cos(i + phase * 1.57), long,
        x + 30, long * .6, x + 28), c)
    end)
  end
  return picture(2 * wall, 90, tongues(76, "#FF6A3D") .. tongues(54, "#FFA52E") .. tongues(30, "#FFE766"))
end

-- Steps ---------------------------------------------------------------------------------------------

local function block(shapes) return picture(60, 32, shapes, { pad = 24 }) end
local function slab(c) return group(clay { rim = 4, drop = 3 }, rect(0, 0, 60, 32, 9, c)) end
local blocks = {
  NormalStep = block(slab("wood") .. path("M0 9 Q0 0 9 0 H51 Q60 0 60 9 V12 Q52 19 45 12 Q37 19 30 12 Q22 19 15 12 Q8 19 0 12z", "#6FD162")),
  DisappearStep = block(group(clay { rim = 4, drop = 3, dark = .25 }, circle(12, 18, 15, "white"), circle(30, 15, 17, "white"),
    circle(48, 18, 15, "white"), rect(6, 16, 48, 17, 8, "white"))),
  SpringStep = block(stroke("M16 10 L44 15 L16 20 L44 25", "soft", 4) .. rect(2, 26, 56, 7, 3, "soft")
    .. group(clay { rim = 3 }, rect(0, 0, 60, 12, 6, "pink"))),
  AttackStep = block(times(3, function(i) return path(("M%d 4 l9 -22 l9 22z"):format(i * 20 - 19), "coral", edge(deep("coral", .3), 2)) end)
    .. slab("#7A6FA8")),
  MoveStep = block(slab("sky") .. stroke("M22 9 L14 16 L22 23 M38 9 L46 16 L38 23", "white", 4)),
}
local function step(name, kind, look, clips)
  local function side(own, x) return node { own, run = { Collider = { extent = { 2, 26 }, middle = { x, 0 }, friction = 0 } } } end
  return node { name, look, side("leftCollider", -89), side("rightCollider", 89),
    node { "centerCollider", run = { Collider = { extent = { 176, 32 }, layer = 1, friction = 0 } } },
    run = { MapStepT604L4 = { goName = name, type = kind }, Anim = { clips = clips } } }
end
local function of_blocks(name, kind, clips)
  return step(name, kind, node { "Step", each(3, function(i) return node { pic = blocks[name], x = (i - 2) * 60 } end) }, clips)
end
local rolling = { loop = true, ease = "even", parts = { arrows = { x = { 0, -15, .21, 15 } } } }
local belt = node { "Belt", pic = picture(180, 32, group(clay { rim = 4, drop = 3 }, rect(0, 0, 180, 32, 16, "ink")), { pad = 10 }),
  node { w = 150, h = 32, run = { Mask = {} }, node { "arrows",
    pic = picture(210, 32, times(7, function(i) return stroke(("M%d 9 l8 7 l-8 7"):format(i * 30 - 19), "sun", 5) end)) } } }

-- Items ---------------------------------------------------------------------------------------------

local function prop(class, look, fields, clips)
  fields = fields or {}
  fields.goName = class
  return node { class, look, run = { [class] = fields, Anim = { clips = clips },
    Collider = { extent = { 36, 40 }, middle = { 0, 22 }, trigger = true, layer = 2 } } }
end
local function floating(word) return node { "picture", pic = word, size = 52, y = 34, anim = "float" } end
local treasures = { "coin", "glowing-star", "gem-stone" }

local function state(name, word, text, y) return pill { name, art = word, text = text, w = 176, h = 56, font = 24, x = -528, y = y, off = true } end
local function key(name, sign, side, x)
  return button { name, icon = sign, w = 160, h = 160, r = 44, color = "grape", at = "bottom " .. side, x = x, y = 112 }
end
local function zone(name, fields, y, h) return node { name, y = y, w = 3000, h = h, run = { Collider = fields } } end

local function small_key(way)  -- as the large ones at the screen's edges
  return picture(68, 68, group(clay { rim = 4, drop = 3 }, rect(2, 2, 64, 62, 18, "grape")) .. icon(way, 34, 33, 44, "white", 8))
end

local player = node { "Player", off = true, scale = .7,
  run = { PlayerT604L4 = { inputView = ref "MobileInputView" }, RigidBody = { fixedRotation = true },
    Collider = { extent = { 40, 56 }, middle = { 0, 28 }, friction = 0 } },
  node { "Trigger", run = { Collider = { extent = { 36, 56 }, middle = { 0, 23 }, trigger = true } } },
  node { "Figure", pic = friend("orange", 128, { mood = "happy", arms = "point", ground = false }), y = 57, run = { Anim = { clips = {
    move = { loop = true, seconds = .3, turn = 9, y = 3 }, jump_loop = { loop = true, scaleY = { 0, 1.08, .3, 1.12, .6, 1.08 } },
    jump_end = { scaleY = { 0, .75, .18, 1 }, feet = true } } } } },
  node { "State", node { "JianSu", pic = "snail", size = 52, x = -52, y = 24 }, node { "HunLuan", pic = "dizzy", size = 60, y = 124 } } }

return include "indiegame" {
  theme = "forest", title = "高塔往下跳", art = "castle", intro = "按箭头，一层一层往下跳！",
    remote = { ["按箭头，一层一层往下跳！"] = "按左右方向键，一层一层往下跳！" },
  voices = { T604L4NpcGuide = "往下面的台阶跳！别碰到上面的火，也别掉下去！" },
  sounds = { T604L4Bgm = "BGMPKScene", T604L4Reborn = "EffectReward", T604L4Hurt = "EffectSob", T604L4Landing = "EffectHit",
    T604L4Spring = "EffectJump", T604L4Pick = "EffectAwardCoin" },
  templates = {
    of_blocks("NormalStep", 0), step("ConveyerStep", 1, belt, { left = rolling, right = rolling }),
    of_blocks("DisappearStep", 2, { shake = { parts = { Step = { x = { 0, 0, .1, 4, .2, -4, .3, 4, .4, -4, .5, 0 } } } },
      start = { parts = { Step = { alpha = { 0, 1, .25, 0 }, y = { 0, 0, .25, -24 } } } } }),
    of_blocks("SpringStep", 3, { start = { parts = { Step = { scaleY = { 0, .6, .12, 1.3, .24, 1 } } } } }),
    of_blocks("AttackStep", 4), of_blocks("MoveStep", 5),
    prop("PropHpT604L4", floating "red-heart"), prop("PropJianSuT604L4", floating "snail"),
    prop("PropHunLuanT604L4", floating "dizzy"), prop("PropShiZhongT604L4", floating "alarm-clock"),
    prop("PropJiFenT604L4", { floating(treasures[1]), node { size = 60, y = 34, run = { Particles = { kind = 4, count = 3, loop = true } } } },
      { sprites = pictures(treasures, 52) }),
    prop("PropEnemyT604L4", node { "Figure", pic = "hedgehog", size = 92, y = 38, flip = true }, nil, {
      move = { loop = true, parts = { Figure = { turn = { 0, -4, .2, 4, .4, -4 } } } },
      zhuanshen = { parts = { Figure = { scaleX = { 0, 1, .3, -1 } } } } }),
    node { "TX_shiqu", size = 60, run = { RecycleGo = { goName = "TX_shiqu" }, Particles = { kind = 0, count = 8 } } } },
  view = node { "GameView", fill = true,
    run = { GameViewT604L4 = { map = ref "Map", scoreText = ref "Score/Value", floorText = ref "Floor/Value", hp = ref "UI/HP",
      hunLuanIcon = ref "UI/HunLuan", shiZhongIcon = ref "UI/ShiZhong", jianSuIcon = ref "UI/JianSu" } },
    node { pic = walls }, node { "Map", pic = tower,
      run = { Physics = {}, Mask = {}, MapT604L4 = { inputView = ref "MobileInputView", player = ref "Player",
        moveGos = ref "MoveGos", floorList = ref "MoveGos", flame = ref "Flame", tips = ref "Tips", enterSpine = ref "EnterSpine" } },
      node { "MoveGos", each(3, function(i) return node { "Floor" .. i, run = { MapFloorT604L4 = {} }, node { "CreateItems" } } end) },
      player,
      node { "MapBase",
        each({ -1, 1 }, function(side) return node { "Wall", x = side * (wall + 50), w = 100, h = 3000, run = { Collider = { friction = 0 } } } end),
        zone("Dead", { trigger = true }, -640, 400), zone("Dead", { trigger = true }, 660, 400),
        node { "Flame", y = 316, pic = fire(0), off = true, run = { FrameFireT604L4 = { spriteList = each(4, fire) },
          Collider = { trigger = true, extent = { 2 * wall, 120 }, middle = { 0, 46 } } } } },
      node { "EnterSpine", y = 520, run = { Anim = { clips = { ["1"] = { y = { 0, 0, 1.4, -500 }, turn = { 0, -10, .7, 8, 1.4, 0 } } } } },
        node { pic = "parachute", size = 200, y = 96 }, node { pic = friend("orange", 130, { mood = "cheer", arms = "up", ground = false }) } },
      panel { "Tips", w = 470, h = 96, r = 48, y = -272, off = true, anim = "pulse", node { x = -174, y = 2, pic = small_key("back") },
        node { x = -96, y = 2, pic = small_key("next") }, finger { "Hand", scale = .62, x = -74, y = -38 },
        label { text = "开始往下跳！", style = "head", font = 36, x = 78 } } },
    node { "UI", fill = true,
      panel { "Lives", w = 196, h = 60, r = 30, x = -535, y = 176, each(5, function(i)
        return node { x = (i - 3) * 35, y = 2, pic = picture(36, 36, art("red-heart", 18, 18, 36, { flat = "line" })) }
      end) },
      node { "HP", x = -535, y = 178, run = { HPT604L4 = { hpImgList = ref "UI/HP" } }, each(5, function(i)
        return node { x = (i - 3) * 35, pic = "red-heart", size = 36, run = { Picture = { fill = 1 } } }
      end) },
      each({ { "Floor", "楼层", "1", 270 }, { "Score", "积分", "0", 130 } }, function(g)
        return panel { g[1], w = 170, h = 124, r = 30, x = 535, y = g[4], label { text = g[2], style = "note", y = 36 },
          label { "Value", text = g[3], style = "number", font = 54, y = -14 } }
      end),
      state("HunLuan", "dizzy", "左右反了", 110), state("ShiZhong", "alarm-clock", "塔变慢了", 42),
      state("JianSu", "snail", "走不快了", -26) },
    node { "MobileInputView", fill = true, run = { MobileInputView = {} }, key("Left", "back", "left", 106), key("Right", "next", "right", -106) } },
}
