-- Three untidy rooms. What lies on the floor has its place beside things of its kind, or where it is used.
local props, curtain = include "props", include "curtain"
local box, soft, lit, shape, thing = props.box, props.soft, props.lit, props.shape, props.thing

-- Things that are drawn twice: one is in its place already -------------------------------------------

local cushion = path("M-48 -46 Q0 -34 48 -46 Q38 0 48 46 Q0 34 -48 46 Q-38 0 -48 -46z", lit("sun"), edge("sun", 8))
  .. path(star_path(0, 2, 22), "white")
local volumes = box(-27, 0, 26, 100, 5, lit("leaf")) .. box(0, 6, 26, 88, 5, lit("pink")) .. box(27, 0, 26, 100, 5, lit("sky"))
  .. times(3, function(i) return box(i * 27 - 54, -22, 26, 7, 0, "white") .. box(i * 27 - 54, 28, 26, 7, 0, "white") end)
local bowl = box(0, 36, 50, 14, 5, "#3E8FD8") .. path("M-58 -22 H58 Q54 36 0 36 Q-54 36 -58 -22z", lit("sky"))
  .. oval(0, -22, 58, 11, "#E6F4FF") .. stroke("M-44 8 Q0 24 44 8", "white", 5)
local plate = circle(0, 0, 54, "white") .. circle(0, 0, 47, "none", edge("pink", 6)) .. circle(0, 0, 30, "cloud")
local function towel(c)
  return box(0, 0, 76, 116, 10, lit(c)) .. box(0, 28, 76, 8, 0, "white") .. box(0, 42, 76, 5, 0, "white")
end
local function sticks(c) return stroke("M-16 56 L-22 -56 M4 56 L10 -56", c, 9) end
local remote = box(0, 0, 50, 116, 18, lit("soft")) .. circle(0, -40, 8, "coral")
  .. times(6, function(i) return circle((i - 1) % 2 * 20 - 10, (i - 1) // 2 * 20 - 8, 6, "white") end)
local quilt = path("M-86 -30 Q-84 -44 -66 -42 Q0 -50 84 -42 V36 Q42 46 0 38 Q-44 46 -86 34z", lit("sky"))
  .. times(6, function(i) return path(star_path(i * 25 - 96, i % 2 * 36 - 20, 12), i % 2 == 0 and "white" or "sun") end)
  .. box(70, -3, 32, 84, 14, "white")
local pillow = box(0, 0, 126, 66, 30, down("white", "#DCE9FF")) .. stroke("M-34 -22 V22 M34 -22 V22", "#9CC4FF", 6)

-- The rooms ----------------------------------------------------------------------------------------

local function books(x, y, count)
  local tones = { "coral", "sky", "sun", "leaf", "grape" }
  return times(count, function(i) return box(x + i * 26, y + i % 2 * 4, 22, 70 - i % 2 * 8, 4, tones[i % 5 + 1]) end)
end
local living_room = props.room("#FFE7BE", "#E0A56C", 110)
  .. soft(box(-480, -40, 230, 350, 14, lit("wood")))
  .. times(3, function(i) return box(-480, i * 108 - 258, 198, 94, 6, deep("wood", .3)) end)
  .. books(-590, -138, 7) .. books(-590, -30, 2) .. books(-590, 78, 7)
  .. soft(box(-130, 10, 350, 150, 40, lit("teal"))) .. soft(box(-130, 98, 350, 66, 20, lit("teal")))
  .. soft(box(-310, 76, 50, 116, 24, lit("teal")), box(50, 76, 50, 116, 24, lit("teal"))) .. move(-210, 20, soft(cushion))
  .. props.window(190, -140, 250, 170) .. props.shelf(190, -50, 290) .. art("cactus", 116, -104, 92)
  .. soft(box(450, 100, 310, 76, 12, lit("wood"))) .. circle(390, 102, 7, "paper") .. circle(510, 102, 7, "paper")
  .. art("television", 400, -10, 170)
local bedroom = props.room("#DCE4FF", "#D9A8C8", 110) .. props.window(-150, -140, 200, 170) .. art("framed-picture", 250, -150, 110)
  .. soft(box(-470, 20, 270, 240, 16, lit("wood"))) .. art("alarm-clock", -540, -136, 76)
  .. box(-470, -56, 230, 56, 8, light("wood", .4)) .. circle(-470, -56, 8, "paper") .. box(-470, 30, 230, 92, 8, deep("wood", .45))
  .. art("basketball", -240, 56, 84) .. soft(box(-190, 114, 210, 56, 14, lit("leaf")))
  .. times(6, function(i) return box(i * 30 - 295, 114, 10, 32, 5, "white", 'opacity=".5"') end)
  .. soft(box(570, 30, 36, 230, 16, lit("wood")), box(20, 80, 32, 130, 14, lit("wood")), box(295, 104, 550, 36, 8, "wood"))
  .. soft(box(295, 66, 516, 52, 20, "paper"))
local kitchen = props.room("#CDEFE4", "#F0C08A", 150)
  .. soft(box(0, 100, 1240, 120, 10, lit("orange"))) .. times(5, function(i) return box(i * 240 - 720, 108, 210, 76, 12, "#FFC596") end)
  .. soft(box(0, 40, 1270, 26, 10, "paper"))
  .. props.shelf(-440, -110, 310) .. move(-516, -162, soft(bowl))
  .. soft(move(-240, -34, plate)) .. soft(move(-206, -34, plate))
  .. soft(box(-160, 20, 290, 16, 8, "stone"), times(8, function(i) return box(i * 38 - 331, 6, 8, 36, 4, "stone") end))
  .. move(72, -70, sticks("wood")) .. soft(box(94, -10, 96, 76, 12, lit("grape")))
  .. art("spoon", 232, -40, 90) .. soft(box(280, 8, 170, 40, 10, lit("sky")))
  .. soft(box(490, -206, 240, 16, 8, "wood")) .. move(430, -140, soft(towel("leaf"))) .. stroke("M545 -204 v20 q8 14 16 0", "soft", 6)

-- The open drawer of the bedroom, which closes over the clothes
local drawer = node { "chouti_spine", x = -470, y = -84,
  pic = shape(250, 92, soft(box(0, 0, 250, 92, 10, light("wood", .4))), circle(0, 0, 10, "paper")) }

local function drawn(shapes, w) return thing(w or 120, 120, shapes) end
local rooms = {  -- a thing: name, look, its place and its scale there, the question
  { name = "keting", walls = living_room,
    { "baozhen_spine", drawn(cushion), -56, -20, 1, "沙发上还少了什么？" },
    { "huapen_spine", "potted-plant", 246, 108, .85, "窗台上该放什么？" },
    { "shu_spine", drawn(volumes), -444, 31, .72, "书架上该放什么？" },
    { "yaokongqi_spine", drawn(remote), 546, -18, .75, "电视旁边该放什么？" } },
  { name = "woshi", walls = bedroom, front = drawer,
    { "zuqiu_spine", "soccer-ball", -146, -52, .7, "球筐里该放什么？" },
    { "kuzi_spine", "jeans", -420, -22, .7, "抽屉里该放什么？" },
    { "Txue_spine", "t-shirt", -520, -22, .7, "抽屉里该放什么？" },
    { "beizi_spine", drawn(quilt, 176), 220, -46, 1.75, "床上该盖什么？" },
    { "zhentou_spine", drawn(pillow), 474, -12, 1, "床头该放什么？" } },
  { name = "chufang", walls = kitchen,
    { "wan_spine", drawn(bowl), -374, 162, 1, "碗架上该放什么？" },
    { "daocha_spine", "fork-and-knife", 312, 50, .7, "勺子旁边该放什么？" },
    { "maojin_spine", drawn(towel("pink")), 550, 140, 1, "挂钩上该挂什么？" },
    { "diezi_spine", drawn(plate), -96, 40, 1, "盘子架上该放什么？" },
    { "kuaizi_spine", drawn(sticks("coral")), 118, 92, .8, "筷子筒里该放什么？" } },
}

local voices = {}
local function room(t)
  return node { t.name, off = true, node { pic = picture(1600, 960, move(800, 480, t.walls)) },
    node { "places", each(t, function(item)
      voices[#voices + 1] = item[6]
      return node { item[1], x = item[3], y = item[4], scale = item[5], run = { TidyPlace = { question = item[6] } } }
    end) },
    t.front or false,
    node { "things", each(t, function(item, i)
      return node { "Button_" .. i, x = 70 + (i - (#t + 1) / 2) * 206, y = -252, size = 170, focus(160, 150, 34),
        node { item[1], pic = item[2], size = type(item[2]) == "string" and 120 or nil, scale = 1.15,
          angle = i % 2 == 0 and 12 or -14 } }
    end) } }
end
local all_rooms = node { "rooms", each(rooms, room) }

return curtain(lesson {
  theme = "classroom", intro = "把东西放回原处！", friend = "strawberry", voices = voices,
  sounds = { T5L1GoodsFly = "EffectCardFly", T5L1CupFlower = "EffectDrop", T5L1FootBallFly = "EffectHit",
    T5L1WanKuai = "EffectClink", T5L1Knife = "EffectClink", T5L1Kuaizi = "EffectMove4" },
  all_rooms, halo { "guangquan_spine", size = 150, off = true },
  mascot { friend = "strawberry", x = -540, y = -256, size = 170 },
  node { "copies", run = { FlyingCopy = {} } }, props.burst { "sparks" },
})
