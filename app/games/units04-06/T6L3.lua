-- A house of five floors burns. The control room's board tells floor and side of the call; the engine stands in the street.
local props, brigade = include "props", include "brigade"
local box, soft, lit, shape, thing = props.box, props.soft, props.lit, props.shape, props.thing
local storey, apart, ground = 92, 170, -226
local function place(position)  -- counted from the top left
  return ((position - 1) % 3 - 1) * apart, ground + (4.5 - (position - 1) // 3) * storey
end

local function front(position)
  local x, y = place(position)
  if position <= 12 then return soft(box(x, -y, 124, 74, 10, "white")) .. box(x, -y, 110, 60, 6, down("#8FD0F5", "#DFF4FF")) end
  return soft(box(x, 8 - y, 84, 74, 10, lit("wood")), box(x, 8 - y, 60, 52, 6, deep("wood", .15))) .. circle(x + 22, 12 - y, 5, "sun")
end
local middle = ground + 2.5 * storey
local house = shape(656, 5 * storey, move(0, middle, soft(box(0, -middle, 640, 5 * storey, 10, "#FFE7BE")),
  times(5, function(i) return box(0, -ground - i * storey, 656, 9, 4, "#E8A874") end), times(15, front)))
local street = picture(1600, 290, rect(0, 0, 1600, 30, 0, "#E9E4F5") .. rect(0, 30, 1600, 260, 0, down("#8D86B5", "#7A72A6"))
  .. times(10, function(i) return rect(i * 170 - 130, 86, 90, 12, 6, "white", 'opacity=".75"') end))

local people = { "girl", "boy", "old-woman", "man" }
local function figures(size, y)
  return each(people, function(who, i) return node { "person_" .. i, pic = who, size = size, y = y, off = true, anim = "sway" } end)
end

local ladder = shape(44, 400, stroke("M-17 -200 V200 M17 -200 V200" .. times(16, function(i) return (" M-17 %d h34"):format(i * 24 - 200) end), "soft", 9),
  stroke("M-17 -200 V200 M17 -200 V200" .. times(16, function(i) return (" M-17 %d h34"):format(i * 24 - 200) end), "white", 5))
local basket = shape(140, 96, box(0, 0, 138, 88, 14, "none", edge("#FFD91F", 7)), soft(box(0, 40, 112, 26, 8, lit(brigade.red))),
  box(0, 40, 112, 6, 0, "white"))

local voices = {}
for floor = 3, 5 do
  for letter, side in pairs { l = "左边", c = "中间", r = "右边" } do
    voices["T6L3Help" .. floor .. letter] = "开到" .. floor .. "楼" .. side .. "，来救我！"
  end
end
local function side_sign(name, sign) return node { name, off = true, pic = thing(84, 84, circle(0, 0, 40, lit("sky")), sign) } end

return lesson {
  theme = "city", intro = "开到那一层的窗户下，按星星救人！", voices = voices, friend = "blueberry",
  remote = { ["开到那一层的窗户下，按星星救人！"] = "开到那一层的窗户下，按确定键救人！" },
  sounds = { T6L3Fire = "EffectFire", T6L3Car = "EffectEngine", T6L3Lift = "EffectLift" },
  node { pic = street, y = ground - 115 }, node { pic = house, y = middle },
  node { "floors", each(5, function(floor)
    return node { x = -284, y = ground + (floor - .5) * storey, pic = thing(54, 54, circle(0, 0, 26, "white")),
      node { "lit", pic = shape(74, 74, circle(0, 0, 30, "#FFE14A", edge("orange", 8))), off = true, anim = "pulse" },
      label { text = tostring(floor), style = "number", font = 38, y = 2 } }
  end) },
  node { "windows", each(9, function(i)
    local x, y = place(i)
    return node { "window_" .. i, x = x, y = y, figures(66, 2) }
  end) },
  node { "fires", each(14, function(i)
    local x, y = place(i)
    return brigade.flame { "fire_spine_" .. i, x = x, y = y + 4, size = 76, off = true }
  end) },
  brigade.firefighter { x = 392, y = -146, size = 140 },
  node { "car", x = 960, y = -280,
    node { w = 170, h = 560, y = 290, run = { Mask = {} },
      node { "ladder", y = -204, node { pic = ladder, y = -246 }, node { "passengers", figures(66, 2) }, node { pic = basket } } },
    brigade.engine { "engine", x = -30 } },
  panel { "callBoard", x = 490, y = 100, w = 250, h = 220, off = true, anim = "pop",
    node { pic = "telephone-receiver", size = 64, x = -74, y = 54 }, label { "floor", text = "5楼", style = "number", x = 36, y = 54 },
    node { "where", y = -46, off = true, anim = "pop",
      node { "sides", x = -62, side_sign("l", stroke("M20 0 H-20 M-4 -18 L-22 0 L-4 18", "white", 9)),
        side_sign("c", circle(0, 0, 12, "white") .. stroke("M-24 -16 V16 M24 -16 V16", "white", 6)),
        side_sign("r", stroke("M-20 0 H20 M4 -18 L22 0 L4 18", "white", 9)) },
      label { "side", text = "左边", style = "head", x = 46 } } },
  steering { keys = { "Up", "Down", "Left", "Right", "Attack" }, alpha = 0 },  -- keeps the remote's early steps before it shows
}
