-- A barbecue stall: the cook at the grill, the menu as chalk outlines on a blackboard, three foods on the counter.
local props, barbecue = include "props", include "barbecue"

local foods = setmetatable({
  yuan = props.stock "cookie",
  fang = props.drawing(rect(14, 14, 72, 72, 6, "#F2B85C")) .. times(9, function(i)
    return rect(22 + (i - 1) % 3 * 20, 22 + (i - 1) // 3 * 20, 16, 16, 3, "#D98E3A")
  end),
  sanjiao = props.drawing(path("M50 12 L90 84 H10z", "leaf", edge("leaf", 8)), path("M50 12 L84 72 H16z", "coral", edge("coral", 8)))
    .. oval(50, 42, 2.5, 4, "ink") .. oval(40, 60, 2.5, 4, "ink") .. oval(60, 60, 2.5, 4, "ink"),
}, { __index = barbecue.foods })

-- A slot: what belongs there, its place, its turn. `zoom` brings a stage's two places a good way apart on the board.
local stages = {
  { cook = "orange", items = { "yumi", "yu", "xianggu" }, zoom = .66, { "yu", -480, 171, 21.286 }, { "yumi", -736, -87, -11 } },
  { cook = "blueberry", items = { "fang", "yuan", "sanjiao" }, zoom = .54, { "yuan", -661, 164, 80 }, { "fang", -470, -170, -100 } },
  { cook = "plum", items = { "rouchuan", "jichi", "regou" }, zoom = 1.86, { "regou", -764, 8, 140 }, { "jichi", -738, -85, -12 } },
}
local size, board_x, board_y = 138, 231, 42

local board = picture(560, 560, group(clay { rim = 6, drop = 8 }, stroke("M90 380 L70 550 M470 380 L490 550", deep("wood", .2), 22),
  rect(0, 0, 560, 410, 28, "wood")) .. rect(20, 18, 520, 368, 14, down("#2F7A68", "#25604F"))
  .. rect(440, 374, 50, 12, 5, "white") .. rect(392, 374, 36, 12, 5, "pink"), { pad = 24 })
local counter = picture(700, 80, group(clay { rim = 6, drop = 6 }, rect(20, 20, 660, 90, 8, "coral"), rect(0, 0, 700, 34, 16, "paper")), { pad = 20 })
local plate = picture(180, 44, group(clay { rim = 3, dark = .2, drop = 3 }, oval(90, 22, 88, 20, "white")) .. oval(90, 20, 60, 11, "cloud"), { pad = 8 })
local light = picture(184, 184, circle(92, 92, 86, "#FFF6B8", 'fill-opacity=".22" stroke="#FFE14A" stroke-width="7" stroke-linecap="round" stroke-dasharray="12 15"'))

local function stage(t, number)
  local of = "_Stage" .. number
  local middle_x, middle_y = (t[1][2] + t[2][2]) / 2, (t[1][3] + t[2][3]) / 2
  local function slot(s, i)
    local food, x, y, angle = table.unpack(s)
    local drawing = zoom(size / 100, foods[food])
    local chalk = picture(size, size, props.outline(drawing, "#5C9C8A", "white", 3)
      .. '<filter id="grey"><feColorMatrix type="saturate" values="0"/></filter>' .. group('filter="url(#grey)" opacity=".78"', drawing), { pad = 10 })
    return { node { "cursor" .. i .. of, x = x, y = y, scale = 1 / t.zoom, off = true,
        run = { Anim = { clips = { guangbiao = { parts = { light = { alpha = { 0, 1, .5, .45, 1, 1 } } } } } } },
        node { "light", pic = light, off = true }, node { "outline_" .. food, pic = chalk, angle = angle } },
      node { food .. of, x = x, y = y, angle = angle, scale = 1 / t.zoom, pic = props.picture(foods[food], size), off = true } }
  end
  return {
    node { "stage" .. number, x = -370, y = -90, off = true,
      props.dressed(mascot { friend = t.cook, size = 290, y = 100, arms = "point" }, props.cooks_hat),
      node { pic = barbecue.grill(380, 150, "coral"), y = -110 } },
    node { x = board_x - middle_x * t.zoom, y = board_y - middle_y * t.zoom, scale = t.zoom, slot(t[1], 1), slot(t[2], 2) },
    node { "items" .. number, x = board_x, y = -238, each(t.items, function(food, i)
      return props.choice { "choice" .. i .. of, shows = food, drawing = foods[food], size = size / .86, x = (i - 2) * 210 }
    end) } }
end

return lesson {
  theme = "meadow", intro = "黄圈里画的是哪一个？", friend = "strawberry",
  sounds = { T7L4BigPicEnter = "EffectWhoosh", T7L4BigPicQuit = "EffectCardFly", T7L4ChoiceItem = "EffectPop", T8L2Du = "EffectDrop",
    T8L2Xuxian = "EffectDiu" },
  node { scale = .667, y = board_y - 78, node { "blackboard", x = 1700, node { pic = board, scale = 1.5 } } },
  node { pic = counter, x = board_x, y = -330 }, each(3, function(i) return node { pic = plate, x = board_x + (i - 2) * 210, y = -294 } end),
  each(stages, stage),
  node { "copies", run = { FlyingCopy = {} } },
}
