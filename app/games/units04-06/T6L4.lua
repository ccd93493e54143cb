-- Above the burning roofs a helicopter carries someone to safety. Then three cards ask who it was.
local props, brigade = include "props", include "brigade"
local box, soft, lit, shape, thing = props.box, props.soft, props.lit, props.shape, props.thing

local faces = { "old-man", "old-woman", "man-farmer", "man-cook", "man-student", "man-mechanic",
  "woman-red-hair", "woman-artist", "woman-health-worker" }

local function roof(x, w, top, c)
  local side = w > 255 and -1 or 1  -- a chimney here, a water tank there
  local on_top = side < 0 and box(x - w * .34, top - 26, 34, 50, 6, "#E8A58A") .. box(x - w * .34, top - 50, 44, 12, 5, "#D88A70")
    or stroke(("M%g %g v-22 M%g %g v-22"):format(x + w * .3 - 18, top, x + w * .3 + 18, top), "#8A7FC0", 6)
      .. box(x + w * .3, top - 42, 58, 44, 14, lit("#9CC4EE")) .. box(x + w * .3, top - 42, 58, 7, 0, "#7FA5D6")
  return soft(on_top) .. soft(box(x, top + 150, w, 300, 12, lit(c)), box(x, top, w + 20, 20, 8, deep(c, .15)))
    .. times(w // 70, function(i) return box(x + (i - (w // 70 + 1) / 2) * 66, top + 60, 40, 50, 8, "#FFF3B0") end)
end
local sky = props.place("smoky", box(0, 0, 1600, 720, 0, down("#8FD0FF", "#FFE9D6")),
  move(-800, -360, clouds { { 220, 230, 1, .8 }, { 1360, 270, 1.1, .8 }, { 520, 180, .5, .6 }, { 1090, 210, .45, .6 } }, faint(.5, place({ { 150,
    200 }, { 270, 300 }, { 400, 230 }, { 540, 330 }, { 690, 250 }, { 820, 320 }, { 960, 240 },
    { 1090, 340 }, { 1220, 260 }, { 1350, 310 }, { 1470, 220 } }, function(b) return rect(b[1] - 55, 760 - b[2] - 70, 104, b[2] + 80, 10, "#A9BFF0")
      end))))
local roofs = picture(1600, 320, move(800, -160, roof(-720, 200, 170, "#B9C8FF"), roof(-480, 260, 270, "#BFE6D9"),
  roof(-190, 250, 236, "#FFC7D6"), roof(110, 290, 260, "#FFD9A8"), roof(420, 270, 220, "#D7C8FF"), roof(700, 230, 170, "#B9E0FF")))

local red = brigade.red
local helicopter = shape(380, 170, stroke("M-110 72 H50 M-70 44 V72 M20 44 V72 M-24 -50 V-70", "soft", 9),
  soft(path("M30 -30 L176 -22 V-4 L30 30z", lit(red)), box(172, -28, 22, 64, 10, lit(red)), oval(-30, 0, 104, 56, lit(red))),
  path("M-126 -2 Q-116 -42 -56 -46 V-2z", "#CFF0FF"), box(-10, -20, 56, 38, 10, "#CFF0FF"), box(-28, 20, 190, 10, 5, "white"))
local rotor = node { x = -24, y = 74, pic = thing(320, 14, box(0, 0, 320, 12, 6, "soft")), anim = "spin",
  run = { Anim = { clips = { spin = { loop = true, scaleX = { 0, 1, .08, .15, .16, 1 } } } } } }
local sling = shape(190, 300, stroke("M0 -150 V-96 M0 -96 Q-96 -70 -84 100 M0 -96 Q96 -70 84 100", "soft", 5))
local basket = thing(190, 56, box(0, 0, 186, 52, 18, lit("orange")), box(0, 0, 186, 10, 0, "white"))

local function card_at(place)
  return node { "card_dotween_" .. place, x = (place - 2) * 270, y = 560,
    card { "card_anim_" .. place, w = 220, h = 250, lip = "sky",
      node { "picture", size = 176, y = 6, off = true, run = { Picture = {} } },
      node { "back", y = 6, pic = shape(204, 222, box(0, 0, 204, 222, 26, lit(red)), circle(0, 0, 70, "white"), art("helicopter", 0, 0, 100)) } } }
end

return lesson {
  theme = sky, intro = "看仔细，记住直升机救了谁！", voices = { "刚才救的是谁？" },
  sounds = { T6L4Fire = "EffectFire", T6L4Helicopter = "EffectRotor", T6L4In = "EffectCardTurn", T6L4Out = "EffectCardFly" },
  fields = { faces = pictures(faces, 176) },
  node { pic = roofs, y = -320 }, node { pic = brigade.smoke(120), x = -150, y = -96 }, node { pic = brigade.smoke(150), x = 462, y = -50 },
  brigade.flame { size = 110, x = -170, y = -180 }, brigade.flame { size = 130, x = 440, y = -150 },
  brigade.firefighter { x = -500, y = -180, size = 190 },
  node { "plane_spine", x = 1020, y = 150, off = true, anim = "float",
    node { x = -24, y = -190, node { pic = sling }, node { "rescued", size = 160, y = -22, run = { Picture = {} } }, node { pic = basket, y = -118 } },
    node { pic = helicopter }, rotor },
  node { "cardBoard", y = 40, off = true, each(3, card_at) },
  props.burst { "bomb_spine", size = 340 },
  node { "error_spine", pic = brigade.smoke(130), off = true, anim = "pop" },
}
