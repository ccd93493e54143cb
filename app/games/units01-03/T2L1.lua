-- A friend asks for so many of one fruit and so many of another; the child puts them on the plates.
local fruit = include "fruits"
local cards = { { "xiangjiao", "香蕉", "根", "sun" }, { "pingguo", "苹果", "个", "coral" }, { "lizi", "梨", "个", "leaf" },
  { "boluo", "菠萝", "个", "orange" }, { "xigua", "西瓜", "块", "teal" }, { "caomei", "草莓", "颗", "pink" } }
local questions = {  -- how many of each card's fruit; three questions a round
  { 0, 1, 1, 0, 0, 0 }, { 0, 0, 0, 1, 0, 1 }, { 1, 0, 0, 0, 1, 0 },
  { 0, 0, 1, 1, 0, 2 }, { 1, 1, 0, 0, 2, 0 }, { 0, 0, 0, 1, 1, 2 },
  { 2, 2, 0, 0, 0, 1 }, { 0, 0, 2, 2, 0, 1 }, { 0, 2, 0, 2, 2, 0 },
}
local numbers = { "一", "两" }

local voices = {}
local texts = each(questions, function(wanted, question)
  local parts = {}
  for i, count in ipairs(wanted) do
    if count > 0 then parts[#parts + 1] = numbers[count] .. cards[i][3] .. cards[i][2] end
  end
  local text = "请拿" .. table.concat(parts, "，") .. "！"
  voices["PrimaryIntroduceT2L1_" .. question] = text
  return text
end)

local w, h = 860, 352
local cloth = picture(w, h, rect(0, 8, w, h - 8, 44, deep("coral", .3), drop(10, 10, .3))
  .. rect(0, 0, w, h - 8, 44, "#FFFDF8")
  .. times(9, function(i) return rect(i * 88 - 22, 0, 44, h - 8, 0, "coral", 'opacity=".16"') end)
  .. times(4, function(i) return rect(0, i * 88 - 62, w, 44, 0, "coral", 'opacity=".16"') end)
  .. rect(8, 8, w - 16, h - 24, 37, "none", edge("coral", 16)), { pad = 26 })
local plate = picture(132, 132, circle(66, 72, 62, "#B9AEDD", drop(6, 6, .3))
  .. circle(66, 66, 62, down("#FFFFFF", "#EAE4FB"))
  .. circle(66, 66, 46, down("#E3DAF6", "#FFFFFF")), { pad = 14 })

-- What the friend thinks of, for whoever has forgotten it
local thought = picture(286, 156, group(drop(6, 6, .28), rect(0, 0, 286, 156, 56, "paper"), circle(120, 168, 13, "paper"),
  circle(132, 190, 8, "paper")), { pad = 40 })

return lesson {
  theme = "meadow", friend = "strawberry",
  intro = "把水果拿到盘子里！",
  voices = voices, sounds = { T2L1FruitFly = "EffectCardFly", T2L2FruitFram = "EffectDiu" },
  fields = { questions = questions, texts = texts },
  mascot { "ren", friend = "plum", size = 244, arms = "hold", x = -486, y = -44, anim = "rise", by_itself = false },
  node { "wish", x = -488, y = 168, pic = thought, off = true, anim = "pop", node { "list", y = 2 } },
  row { "fruits", y = -246, gap = 22, each(cards, function(card_, i)
    return card { "Button_" .. i, art = fruit[card_[1]], w = 158, h = 158, lip = card_[4], anim = { 0.08 * i, "pop" } }
  end) },
  node { "table", x = 100, y = 46, pic = cloth, anim = "pop", node { "plates", each(6, function(i)
    return node { "Image_" .. i, pic = plate, off = true,
      node { "fruit", pic = "banana", size = 100, off = true } }
  end) } },
}
