-- Two cooks behind their grills, and between them a sign with the food that is asked for.
local props, barbecue = include "props", include "barbecue"
local foods = setmetatable({ rouchang = barbecue.foods.rouchuan }, { __index = barbecue.foods })

local wishes = {
  { "Rouchuan", "谁的肉串多？", { "rouchang" } }, { "Jitui", "谁的鸡腿多？", { "jitui" } }, { "Xia", "谁的虾多？", { "xia" } },
  { "Yu", "谁的鱼多？", { "yu" } }, { "Yumi", "谁的玉米多？", { "yumi" } }, { "Shenghao", "谁的生蚝多？", { "shenghao" } },
  { "Xiangchang", "谁的香肠多？", { "xiangchang" } }, { "Shuichan", "谁的海鲜多？", { "yu", "xia", "shenghao" } },
  { "Sucai", "茄子和玉米加起来，谁的多？", { "qiezi", "yumi" } },
  { "Roulei", "肉和海鲜加起来，谁的多？", { "jichi", "jitui", "rouchang", "xiangchang", "yu", "xia", "shenghao" } },
}
local voices = {}
for _, wish in ipairs(wishes) do voices["T8L3" .. wish[1]] = wish[2] end
for number = 1, 6 do voices["T8L3N" .. number] = tostring(number) end

local function wish(t)
  local size = ({ 140, 116, 88 })[#t[3]] or 68
  return grid { "T8L3" .. t[1], columns = 4, gap = 2, off = true,
    each(t[3], function(food) return node { food, pic = props.picture(foods[food], size) } end) }
end
local sign = picture(310, 420, group(clay { rim = 5, dark = .25, drop = 6 }, rect(143, 170, 24, 250, 8, "wood"), rect(0, 0, 310, 190, 30, "wood"))
  .. rect(10, 10, 290, 166, 22, "paper"), { pad = 20 })

-- On the grill they stand upright, as long as two rows leave room: how far each is turned, and its size.
local upright = { jichi = { -12, .9 }, jitui = { 45, 1.15 }, qiezi = { 60, 1.02 }, rouchang = { -45, 1.1 }, shenghao = { 0, .85 }, xia = { 0, .85 },
  xiangchang = { -44, 1.05 }, yu = { 0, .9 }, yumi = { -24, 1.05 } }
local function food(name)
  local angle, scale = table.unpack(upright[name])
  local drawing = move(42, 58, zoom(scale, turn(angle, 0, 0, move(-50, -50, foods[name]))))
  return node { name, node { pic = picture(84, 116, drawing, { pad = 6 }), y = -8 },
    node { "number", y = -60, off = true, anim = "pop", pic = picture(44, 44, circle(22, 22, 20, "grape", edge("white", 3))),
      label { "Text", text = "1", style = "button", font = 32, edge = false } } }
end

local function cook(name, kind, highlight)
  return node { name, w = 460, h = 500, off = true,
    node { highlight, y = 110, off = true, pic = picture(330, 330, circle(165, 165, 165, glow({ "#FFFFFF", .5, .9 }, { "#FFFFFF", 1, 0 }))) },
    props.dressed(mascot { "body", friend = kind, size = 250, y = 112, by_itself = false, arms = "hold" }, props.cooks_hat) }
end
local function grill(name, c)
  return node { name .. "sShaokaojia", w = 550, h = 330, button = true, off = true, focus(550, 330, 28),
    node { pic = barbecue.grill(550, 330, c), y = -35 }, node { name .. "sZhuo", x = 5, y = -6 } }
end

return lesson {
  theme = "meadow", intro = "数一数，比一比！", friend = "pear", voices = voices,
  sounds = { T7L4BigPicEnter = "EffectWhoosh", T7L4BigPicQuit = "EffectCardFly", T8L3TDHH = "EffectReward", T8L3LLLHH = "EffectGift",
    T8L3TDKU = "EffectDrop", T8L3LLLKU = "EffectDrop" },
  node { "foods", off = true, each({ "jichi", "jitui", "qiezi", "rouchang", "shenghao", "xia", "xiangchang", "yu", "yumi" }, food) },
  node { pic = sign, y = 24 }, node { "wish", y = 140, each(wishes, wish) },
  cook("doutuan", "orange", "highLightXiaoxing"), cook("mimile", "strawberry", "highLightMimile"),
  grill("doutuan", "sky"), grill("mimile", "teal"),
}
