-- A glass tank on the sea floor, into which bubbles sink.
local stars = include "burst"
local across_bubble, half = 55, 238  -- half: of the tank, inside

local colours = {  -- each with a sign of its own
  { "Yellow", "#FFD02E", star_path(28, 29, 13) }, { "Red", "#FF4F6B", "M28 39 C12 28 17 16 24 18 Q27 19 28 22 Q29 19 32 18 C39 16 44 28 28 39z" },
  { "Blue", "#3D9BFF", "M28 15 Q39 29 37 34 A10 10 0 0 1 19 34 Q17 29 28 15z" }, { "Orange", "#FF8A2B", "M28 17 L39 37 H17z" },
  { "Green", "#3FC45A", "M19 19 H37 V37 H19z" },
}
local function bubble(fill, sign)
  return picture(56, 56, circle(28, 28, 27.5, fill) .. circle(28, 28, 26.5, "none", 'stroke="#FFF" stroke-width="2" opacity=".6"') .. sign
    .. oval(18, 11, 7, 3.5, "#FFFFFF", 'opacity=".8" transform="rotate(-32 18 11)"'), { pad = 2 })
end
local function lines(d) return stroke(d, "#FFF3B0", 4.5) end
local sideways, upright = "M11 28 H45 M18 21 L11 28 L18 35 M38 21 L45 28 L38 35", "M28 11 V45 M21 18 L28 11 L35 18 M21 38 L28 45 L35 38"
local effects = { lines(sideways), lines(upright), stroke(sideways .. upright, "#FFF3B0", 3.2), art("collision", 28, 28, 44),
  art("rainbow", 28, 28, 38), art("crown", 28, 27, 40) }

local sprites, rows = {}, { "id,SpriteName,SingleScore" }
local function enter(id, name, points) rows[#rows + 1] = ("%d,%s,%d"):format(id, name, points) end
for i, c in ipairs(colours) do
  sprites[c[1]] = bubble(ball(light(c[2], .4), c[2], { deep(c[2], .22), 1 }), path(c[3], "#FFFFFF", edge("#FFFFFF", 3) .. ' opacity=".85"'))
  enter(10 + i, c[1], 10)
  enter(30 + i, c[1], 20)
  enter(40 + i, c[1], 30)
end
for i, sign in ipairs(effects) do
  sprites["Special" .. i] = bubble(ball("#8A5CF0", "#5A2FC0", { "#33106B", 1 }), sign)
  enter(20 + i, "Special" .. i, ({ 30, 30, 50, 40, 60, 100 })[i])
end

local function unit(class, ...)
  return node { class, size = across_bubble, node { "picture", pic = sprites.Yellow }, { ... },
    run = { [class] = { goName = class }, RigidBody = { fixedRotation = true },
      Collider = { form = 1, extent = { across_bubble, across_bubble }, friction = 0.02, bounce = 0.1 } } }
end
local function trigger(name, fields, look)
  fields.trigger = true
  return node { name, off = true, look, run = { SpecialCheckCollider = {}, RigidBody = { kinematic = true }, Collider = fields } }
end
local streak = picture(150, 44, path("M0 22 Q90 0 128 2 A20 20 0 0 1 128 42 Q90 44 0 22z", across({ "#FFF3B0", 0, 0 }, "#FFF3B0", "#FFFFFF")))
local function hits() return label { "HitText", text = "2", style = "button", font = 30 } end

local function burst(c)
  local name = "BubbleExplode" .. c[1]
  return node { name, anim = "fade", run = { RecycleGo = { goName = name } },
    node { anim = { 0.15, "leave" }, pic = picture(90, 90, circle(45, 45, 30, "none", edge(light(c[2], .5), 6)) .. times(8, function(i)
      return circle(45 + 39 * math.cos(i * math.pi / 4), 45 + 39 * math.sin(i * math.pi / 4), 5.5, c[2])
    end)) } }
end

local tank = picture(2 * half + 40, 740, rect(8, -40, 2 * half + 24, 780, 30, down("#E6F8FF", "#BDE6FA"), edge("#FFFFFF", 8))
  .. rect(34, 30, 14, 420, 7, "#FFFFFF", 'opacity=".6"')
  .. path(("M12 690 L%d 706 L%d 690 V740 H12z"):format(half + 20, 2 * half + 28), "#F2D39B"))
local function wall(x) return node { x = x, y = 1000, w = 200, h = 3000, run = { Collider = { friction = 0 } } } end
local function floor(side)  -- it slopes to the middle, so that no bubble stays balanced on another
  return node { x = side * 150, y = -486, w = 320, h = 200, angle = side * 3.8, run = { Collider = { friction = 0 } } }
end

local function gauge(name, word, title, text, x)
  return panel { name, w = 270, h = 150, x = x, y = 130, node { pic = word, size = 60, x = -66, y = 42 },
    label { text = title, style = "note", font = 30, x = 14, y = 42 }, label { "Text", text = text, style = "number", y = -24 } }
end

return include "indiegame" {
  theme = "deep", title = "海底泡泡", art = "bubbles", intro = "三个一样的泡泡{pao5}挨着，点一下！",
  voices = { T605L1NpcGuide = "三个一样的泡泡{pao5}连在一起，点一下就能消掉。" },
  sounds = { T605L1Bgm = "BGMGame2", T605L1Boom1 = "EffectPop", T605L1Boom2 = "EffectDrop", T605L1Boom3 = "EffectDrag", T605L1Alone = "EffectError2", Button = "EffectHit" },
  fields = { bubbleData = table.concat(rows, "\r\n") .. "\r\n", bubbleLayoutData = "id,Data,Des\r\n" },
  view = node { "GameView", fill = true,
    run = { GameViewT605L1 = { scoreText = ref "Score/Text", timeText = ref "Time/Text", selectImg = ref "SelectImg" },
      SpriteManager = { spriteList = sprites }, AudioManager = {}, GameInspector = {} },
    node { pic = tank, y = -10 },
    node { "Board", y = 50, run = { Physics = {}, BubbleManager = { parent = ref "Bubbles" }, RecycleGoPool = { prefabList = ref "BubbleKinds" } },
      wall(-half - 100), wall(half + 100), floor(-1), floor(1),
      node { "BubbleKinds", off = true, unit "BubbleUnit",
        unit("SpecialBubbleUnit", trigger("lineCollider", { extent = { 30, 30 } }, node { "streak", node { pic = streak, x = -54 } }),
          trigger("rangeCollider", { form = 1, extent = { 190, 190 } }, node { pic = stars(240), anim = "shake" })),
        unit("FreezeBubbleUnit", node { "freezeImg", pic = "ice", size = 56, alpha = .75 }, hits()),
        unit("StoneBubbleUnit", node { pic = "rock", size = 50 }, hits()) },
      node { "Bubbles" },
      node { "SelectImg", off = true, y = -100, tint = "#FFD91F", run = { KeyboardClick = {} },
        pic = picture(76, 76, circle(38, 38, 33, "none", edge("ink", 12)) .. circle(38, 38, 33, "none", edge("white", 7)), { pad = 4 }) } },
    -- The stars fly in behind the panels, so that these can be read.
    node { "Effects", run = { EffectPool = { parent = ref "Effects" }, RecycleGoPool = { prefabList = ref "EffectKinds" } },
      node { "EffectKinds", off = true, each(colours, burst),
        node { "FlowEffect", size = 50, run = { RecycleGo = { goName = "FlowEffect" }, Particles = { kind = 4, count = 6, loop = true } },
          node { pic = "glowing-star", size = 48, anim = { 0.7, "leave" } } } } },
    gauge("Score", "glowing-star", "分数", "0", -450), gauge("Time", "alarm-clock", "时间", "180.0", 450),
    panel { w = 270, h = 190, x = 450, y = -80, each(3, function(i) return node { pic = sprites.Red, x = (i - 2) * 55, y = 42 } end),
      label { text = "三个连在一起\n点一下就消掉", font = 28, y = -38 } },
    node { pic = friend("blueberry", 220, { mood = "happy", arms = "point" }), x = -450, y = -190, anim = "breathe" } },
}
