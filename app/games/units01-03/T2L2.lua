-- Four fruits lie in the stall, each above the card with its name. The voice asks for one of them, then for two.
local fruit = include "fruits"
local names = { boluo = "菠萝", pingguo = "苹果", xiangjiao = "香蕉", lizi = "梨子", xigua = "西瓜", putao = "葡萄",
  ningmeng = "柠檬", nihoutao = "猕猴桃", huolongguo = "火龙果", yangtao = "杨桃" }
local rounds = {
  { "boluo", "pingguo", "xiangjiao", "lizi", wanted = { 2 } },
  { "xiangjiao", "xigua", "putao", "ningmeng", wanted = { 1, 4 } },
  { "nihoutao", "huolongguo", "boluo", "yangtao", wanted = { 1, 4 } },
}
local lips = { "orange", "coral", "sun", "leaf" }

local voices = {}
local texts = each(rounds, function(round, number)
  local wanted = each(round.wanted, function(i) return names[round[i]] end)
  local text = wanted[2] and "请找出" .. wanted[1] .. "和" .. wanted[2] .. "！" or "哪一个是" .. wanted[1] .. "？"
  voices["PrimaryIntroduceT2L2_" .. number] = text
  return text
end)

local w, h = 1080, 524
local stall = picture(w, h, rect(34, 60, w - 68, h - 66, 26, deep("wood", .35), drop(10, 10, .3))
  .. rect(34, 60, w - 68, h - 80, 26, down("#F7DDB4", "#E9C18E"))
  .. times(4, function(i) return rect(34, 60 + i * 92, w - 68, 5, 0, "#D69A5E", 'opacity=".35"') end)
  .. group(drop(8, 7, .3), times(12, function(i)
    local x = (i - 1) * 90
    return path(("M%g 10 h90 v58 a45 42 0 0 1 -90 0z"):format(x), i % 2 == 1 and "leaf" or "#FFFDF8")
  end)) .. rect(-8, 0, w + 16, 22, 11, down(light("sun", .2), "sun")), { pad = 26 })

return lesson {
  theme = "city", friend = "pear",
  intro = "听一听水果的名字，把它找出来！", ask = "哪一个是苹果？",
  voices = voices, sounds = { T2L2FruitOut = "EffectPop" },
  fields = { wanted = each(rounds, function(round) return round.wanted end), texts = texts },
  node { "stall", y = -40, pic = stall },
  node { "stages", each(rounds, function(round)
    return row { "fruits", y = -84, gap = 26, off = true, each(4, function(i)
      return card { "Button_" .. i, w = 222, h = 304, lip = lips[i], anim = { 0.1 * i, "pop" },
        node { "picture", pic = fruit[round[i]], size = 176, y = 46 },
        panel { "Image_" .. i, w = 194, h = 76, r = 22, y = -98,
          label { "Text", text = names[round[i]], style = "head", font = 50 } },
        node { "dui", off = true, x = 78, y = 118, anim = "pop", pic = picture(64, 64,
          circle(32, 34, 30, deep("leaf", .35)) .. circle(32, 31, 30, "leaf")
            .. icon("check", 32, 31, 46, "white", 9)) } }
    end) }
  end) },
  mascot { friend = "orange", x = -562, y = -270, size = 156 },
}
