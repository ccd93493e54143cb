-- The fire station. Four things lie on the bench; what a firefighter needs goes onto the engine.
local props, brigade, curtain = include "props", include "brigade", include "curtain"
local box, soft, lit, shape, thing = props.box, props.soft, props.lit, props.shape, props.thing
local red = brigade.red

local function drawn(...) return thing(130, 130, ...) end
local function aslant(...) return turn(35, 0, 0, ...) end
local things = {
  miehuoqi = { "灭火器", "fire-extinguisher" }, xiaofangmao = { "消防帽", drawn(zoom(.95, brigade.helmet)) },
  luzhang = { "路障", "construction" },
  guochan = { "锅铲", drawn(aslant(box(0, 0, 10, 60, 4, "stone"), box(0, 44, 18, 56, 8, "wood"), box(0, -40, 56, 56, 10, lit("stone")),
    stroke("M-14 -54 v28 M0 -54 v28 M14 -54 v28", "white", 5))) },
  shoutao = { "手套", drawn(times(2, function(i)
    return move(i * 58 - 87, i * 10 - 15, turn(i * 24 - 36, 0, 0,
      path(("M-22 12 V-30 Q-22 -46 -6 -46 H8 Q22 -46 22 -30 V12z M%d -6 q%d -26 %d 6 l%d 14z"):format(i * 44 - 66, i * 24 - 36, i * 40 - 60, 66 - i * 44), lit(red), edge(red, 6)),
      stroke("M-8 -44 V-22 M8 -44 V-22", deep(red, .35), 4), box(0, 32, 60, 36, 9, lit("sun")), box(0, 32, 60, 9, 0, "white")))
  end)) },
  shuiguan = { "水管", drawn(stroke("M-6 4 a8 8 0 1 1 8 8 a20 20 0 1 1 18 -26 a34 34 0 1 1 -50 -20 M-30 -34 Q0 -62 34 -46", red, 11),
    turn(20, 44, -42, path("M30 -52 L62 -47 V-37 L30 -32z", "sun", edge("sun", 4))), art("droplet", 58, -8, 28)) },
  jinglin = { "警铃", drawn(box(0, 40, 50, 40, 8, "stone"), stroke("M10 44 Q52 44 54 10", "stone", 6), circle(54, 6, 9, "soft"),
    circle(0, -12, 46, ball(light(red, .3), red)), circle(0, -12, 11, "white"), stroke("M-54 -44 q-10 14 -8 30 M54 -44 q8 12 8 24", "sun", 5)) },
  wanjuwawa = { "娃娃", drawn(stroke("M-10 40 v20 M10 40 v20 M-14 2 l-22 18 M14 2 l22 18", "#FFC83D", 10),
    path("M-14 -6 H14 L34 44 H-34z", lit("pink"), edge("pink", 6)), art("girl", 0, -32, 76)) },
  laba = { "喇叭", "loudspeaker" },
  futou = { "斧头", drawn(aslant(box(0, 4, 14, 128, 6, "wood"), path("M12 -52 L38 -42 L12 -28 H-16 L-44 -14 Q-56 -40 -44 -66 L-16 -52z", lit(red)),
    stroke("M-44 -16 Q-54 -40 -44 -64", "white", 6))) },
  youqi = { "油漆", drawn(box(-8, 20, 80, 80, 10, lit("stone")), box(-8, 28, 80, 32, 0, "white"), oval(-8, -20, 40, 12, "leaf"),
    stroke("M-34 -16 v20 M-12 -12 v32", "leaf", 11), art("paintbrush", 30, -28, 76)) },
  jiandao = { "剪刀", "scissors" },
}
local rounds = { { "miehuoqi", "xiaofangmao", "luzhang", "guochan" }, { "shoutao", "shuiguan", "jinglin", "wanjuwawa" },
  { "laba", "futou", "youqi", "jiandao" } }
local places = { { 1, 3, 4, 2 }, { 2, 3, 4, 1 }, { 4, 2, 1, 3 } }  -- on the bench, so that what is not needed lies among the rest

local function bench(names, number)
  return node { "round" .. number, off = true, y = -222, each(names, function(name, i)
    local place = places[number][i]
    return card { "Button_" .. i, x = (place - 2.5) * 244, w = 200, h = 210, text = things[name][1], lip = "sun",
      anim = { 0.1 * place, "pop" },
      node { "picture", size = 130, y = 24, node { name, pic = things[name][2], size = 130 } },
      node { "tick", off = true, anim = "pop", x = 76, y = 80,
        pic = thing(64, 64, circle(0, 0, 31, lit("leaf")), icon("check", 0, 0, 46, "white", 8)) } }
  end) }
end

local station = props.place("station", props.room("#FFD9C7", "#C9C2E2", 70), soft(box(-570, -130, 14, 460, 6, "sun")))
local gate = shape(680, 328, soft(path("M-340 164 V-78 Q-340 -164 -250 -164 H250 Q340 -164 340 -78 V164z", lit(red))),
  path("M-314 164 V-74 Q-314 -138 -246 -138 H246 Q314 -138 314 -74 V164z", down("#BFE6FF", "#F1FAFF")))
local plank = thing(1100, 40, box(0, 0, 1100, 40, 14, lit("wood")))

return curtain(lesson {
  theme = station, intro = "消防员要用哪些？都找出来！",
  sounds = { T6L1ComeOut = "EffectJump", T6L1OutQuestion = "EffectPop" },
  node { pic = gate, x = 190, y = 72 }, node { pic = "police-car-light", size = 84, x = -230, y = 180 }, node { pic = plank, y = -330 },
  node { "load", x = 260, y = 122 }, brigade.engine { "engine", x = 190, y = 22, scale = 1.7 },
  brigade.firefighter { "Image", x = -370, y = 20, size = 250 },
  node { "bench", each(rounds, bench) }, node { "copies", run = { FlyingCopy = {} } },
})
