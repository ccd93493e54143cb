-- Friends hold up their fruits. The fruits vanish, and the child gives each friend his own one back.
local fruit = include "fruits"
local rounds = {  -- friend and fruit; the cards. No friend looks like a card's fruit, and the strawberry asks.
  { { "orange", "xiangjiao" }, { "blueberry", "pingguo" }, { "plum", "caomei" },
    cards = { "pingguo", "xiangjiao", "caomei", "lizi" } },
  { { "pear", "boluo" }, { "orange", "xigua" }, { "plum", "putao" }, cards = { "pingguo", "boluo", "xigua", "putao" } },
  { { "blueberry", "putao" }, { "orange", "nihoutao" }, { "pear", "pingguo" }, { "plum", "boluo" },
    cards = { "putao", "pingguo", "boluo", "nihoutao" } },
}
local lips = { "coral", "sun", "leaf", "sky" }

local w, h = 190, 164
local sign = picture(w, h, rect(0, 0, w, h, 40, deep("wood", .35), drop(7, 8, .3))
  .. rect(0, 0, w, h - 8, 40, down(light("wood", .3), "wood"))
  .. rect(11, 11, w - 22, h - 30, 30, "paper"), { pad = 24 })
local lamp = picture(w, h, rect(2, 2, w - 4, h - 12, 39, "none", edge("#FFE14A", 26) .. ' opacity=".6" ' .. blur(7))
  .. rect(5, 5, w - 10, h - 18, 36, "none", edge("sun", 12)), { pad = 34 })

local function holder(who, number)
  return node { "Image_" .. number, w = 236, h = 350,
    node { "kuang", pic = sign, y = 84, anim = { 0.1 * number, "pop" },
      node { "wenhao", pic = lamp, off = true, anim = "pulse",
        label { "mark", text = "?", style = "number", font = 96, color = "coral", y = 6 } } },
    mascot { "mascot", friend = who[1], size = 206, arms = "up", y = -78, by_itself = false, anim = { 0.1 * number, "pop" } },
    node { "fruit", pic = fruit[who[2]], size = 122, y = 88, anim = "pop" } }
end

return lesson {
  theme = "candy", friend = "strawberry", intro = "记住每个朋友拿的水果！",
  sounds = { T2L4HumenOut = "EffectJump", T2L4FruitFrame = "EffectPop" },
  voices = { T2L4Ask = "亮灯的朋友，拿了什么水果？" },
  fields = { answers = each(rounds, function(round)  -- the card of each friend
    return each(round, function(who)
      for i, name in ipairs(round.cards) do if name == who[2] then return i end end
    end)
  end) },
  node { "stages", each(rounds, function(round)
    return node { "stage", off = true,
      row { "cards", y = -240, gap = 32, off = true, each(round.cards, function(name, i)
        return card { "Button_" .. i, art = fruit[name], lip = lips[i], w = 172, h = 172, size = 122,
          anim = { 0.08 * i, "pop" } }
      end) },
      row { "friends", y = 42, gap = 20, each(round, holder) } }
  end) },
}
