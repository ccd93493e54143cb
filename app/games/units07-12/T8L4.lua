-- A picnic: the friends sit behind the blanket, each with a thought above its head, and a long plate lies before them.
local props, foods = include "props", include("barbecue").foods

local guests = { { "xiaoxing", "orange", "橙橙" }, { "mimile", "strawberry", "莓莓" }, { "yunyun", "blueberry", "蓝蓝" },
  { "guozai", "pear", "梨梨" }, { "tangtang", "plum", "紫紫" } }
local stages = { { "xiangchang", "xia", "yumi", "yu" }, { "xiangchang", "rouchuan", "tudou", "yu" },
  { "xianggu", "shenghao", "xiangchang", "rouchuan" } }

local voices, sounds = {}, { T7L4BigPicEnter = "EffectWhoosh", T7L4BigPicQuit = "EffectCardFly", T7L4ChoiceItem = "EffectPop",
  T8L4SHIWUTANCHU = "EffectPop", T8L4JH = "EffectJump" }
for i, guest in ipairs(guests) do
  voices[i] = guest[3] .. "爱吃什么？"
  sounds["T8L4" .. guest[1]:upper() .. "XIAO"], sounds["T8L4" .. guest[1]:upper() .. "KU"] = "EffectReward", "EffectDrop"
end

local thought = picture(180, 150, group(clay { rim = 5, dark = .15, drop = 4 }, oval(90, 72, 88, 70, "white"), circle(40, 152, 13, "white"),
  circle(46, 178, 8, "white")), { pad = 48 })
local function guest(t)
  return node { t[1] .. "Root", off = true, mascot { "body", friend = t[2], size = 210, y = -40, by_itself = false },
    node { "kuang", y = 164, pic = thought, off = true,
      label { "wenhao", text = "?", style = "number", font = 96, color = "grape", off = true },
      each({ "xiangchang", "xia", "yumi", "yu", "rouchuan", "tudou", "shenghao", "xianggu" }, function(food)
        return node { food, pic = props.picture(foods[food], 108), off = true }
      end) } }
end

local blanket = picture(1240, 260, '<clipPath id="cloth"><path d="M110 0 H1130 L1240 260 H0z"/></clipPath>' .. group('clip-path="url(#cloth)"',
  rect(0, 0, 1240, 260, 0, "#FFF0F0"), times(12, function(i) return rect(i * 104 - 82, 0, 52, 260, 0, "coral", 'opacity=".3"') end),
  times(3, function(i) return rect(0, i * 92 - 72, 1240, 46, 0, "coral", 'opacity=".3"') end)))
local plate = picture(860, 184, group(clay { rim = 7, dark = .25, drop = 8 }, rect(0, 0, 860, 184, 92, "white"))
  .. rect(16, 12, 828, 152, 76, "cloud", edge("#B9D9F7", 4)), { pad = 24 })

-- Any of the five friends may be a guest here, so a panda asks.
local function asked_by(word, scene)
  for _, part in ipairs(scene[1]) do
    if part.name == "question" then
      for _, child in ipairs(part) do
        if child.anim == "breathe" then
          child.pic, child.flip = picture(124, 124, group(drop(4, 4, .2), art(word, 62, 62, 116))), true
        end
      end
    end
  end
  return scene
end

local function capital(word) return (word:gsub("^%l", string.upper)) end
return asked_by("panda", lesson {
  theme = "meadow", intro = "记住，谁爱吃什么？", voices = voices, sounds = sounds,
  node { pic = blanket, y = -230 }, each(guests, guest),
  node { "pan", y = -520, node { pic = plate, y = -16 }, each(stages, function(served, stage)
    return node { "choices" .. stage, y = -12, each(served, function(food, i)
      return props.choice { "choice" .. capital(food) .. "Stage" .. stage, shows = food, drawing = foods[food], size = 156, x = (i - 2.5) * 190 }
    end) }
  end) },
})
