-- Three stalls pass along the street. The friend's thought shows what the wish has to do with, never the thing itself.
local props = include "props"
local box, soft, lit, shape = props.box, props.soft, props.lit, props.shape

local stalls = {  -- goods: picture, name, what it has to do with, the number of its voice
  { color = "leaf", { "glass-of-milk", "牛奶", "cow", 1 }, { "honey-pot", "蜂蜜", "honeybee", 2 }, { "egg", "鸡蛋", "chicken", 3 } },
  { color = "sky", { "umbrella", "雨伞", "cloud-with-rain", 9 }, { "toothbrush", "牙刷", "tooth", 11 },
    { "running-shoe", "鞋子", "foot", 13 } },
  { color = "coral", { "soccer-ball", "足球", "goal-net", 16 }, { "crayon", "蜡笔", "framed-picture", 15 }, { "teddy-bear" } },
}
local drawn = { umbrella = props.thing(180, 180, stroke("M0 -84 V64 a16 16 0 0 1 -32 0", "wood", 9),
  path("M-86 4 A86 78 0 0 1 86 4 q-28 -22 -57 0 q-29 -22 -58 0 q-29 -22 -57 0z", lit("coral")),
  path("M-29 4 Q-28 -52 0 -74 Q28 -52 29 4 q-29 -22 -58 0z", "sun")) }
local apart = 1500
local voices, names, clues = {}, {}, {}
for _, stall in ipairs(stalls) do
  for _, goods in ipairs(stall) do
    if goods[2] then
      voices["PrimaryIntroduceT4L1_" .. goods[4]] = "我想买" .. goods[2] .. "，请帮我拿！"
      names[#names + 1], clues[#clues + 1] = goods[2], goods[3]
    end
  end
end

local function stall(t, number)
  local c = t.color
  return node { "subject_" .. number, x = number * apart + 160,
    node { pic = shape(860, 520, box(0, -30, 780, 320, 0, down(light(c, .55), light(c, .8))),
      soft(box(-390, 0, 22, 420, 8, "wood"), box(390, 0, 22, 420, 8, "wood")),
      soft(box(0, 180, 800, 140, 14, lit(c))),
      times(5, function(i) return box(i * 150 - 450, 190, 116, 76, 14, "white", 'opacity=".25"') end),
      soft(box(0, 112, 840, 32, 14, lit("wood"))), props.awning(-214, 830, c)) },
    node { "goods", each(t, function(goods, i)
      return node { "goods_" .. i, x = (i - 2) * 250, y = 8, size = 216, focus(204, 204, 34),
        node { "picture", size = 180, y = -20, node { goods[1], pic = drawn[goods[1]] or goods[1], size = 180 } } }
    end) } }
end

return lesson {
  theme = props.place("street", props.street()), intro = "听一听，要买的是哪一个？", friend = "strawberry", voices = voices,
  sounds = { T4L1In = "EffectWhoosh", T4L1Tips = "EffectJump" },
  fields = { names = names, clues = pictures(clues, 120) },
  node { "subjects", each(stalls, stall) },
  each(3, function(i) return node { "location_" .. i, x = -i * apart } end),
  mascot { friend = "strawberry", x = -520, y = -210, size = 220 },
  node { "wish", x = -476, y = 50, off = true, anim = "pop", pic = props.thought(230, 220),
    node { "clue", size = 120, y = 32, run = { Picture = {} } }, label { "word", text = "牛奶", style = "head", y = -64 } },
  node { "cart", x = -330, y = -256, node { "load", x = 12, y = 70 }, node { pic = "shopping-cart", size = 190, flip = true } },
  node { "copies", run = { FlyingCopy = {} } },
}
