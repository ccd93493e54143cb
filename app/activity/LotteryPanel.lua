local props = dofile("assets/pictures/prop.lua")

local rim = picture(600, 600, circle(300, 306, 294, deep("coral", .35)) .. circle(300, 300, 294, down(light("coral", .2), "coral"))
  .. circle(300, 300, 267, deep("coral", .25))
  .. times(20, function(i)
    local a = i * math.pi / 10
    return circle(300 + 280 * math.sin(a), 300 + 280 * math.cos(a), 8, i % 2 == 0 and "#FFF3B0" or "white")
  end))
local pointer = picture(72, 84, path("M36 78 L10 26 A28 24 0 1 1 62 26z", "sun", edge("#E88A00", 6) .. " " .. drop(4, 3, .35))
  .. circle(36, 22, 9, "white"), { pad = 20 })
local stand = picture(360, 130, path("M110 0 H250 L310 104 H50z", deep("wood", .2)) .. rect(0, 92, 360, 38, 19, "wood", clay { rim = 4 }))

-- One slot, pointing up. Its prizes bear the names of their kinds.
local function prize(kind, pic) return node { kind, pic = pic, size = 76, off = true } end
local slot = node { "slotPattern", off = true, node { "wedge", run = { Shape = {} } },
  node { "prizes", y = 212, prize("coin", coin { size = 68 }.pic), prize("tips", props.QB_prop_tsys),
    prize("strenghthen", props.QBprop_qbjbmfb), prize("protect", props.QB_prop_mkqbjp), node { "head", pic = picture(84, 84, circle(42, 42, 39, "white", edge("grape", 6))), size = 72, off = true,  -- one that the child lacks
      label { text = "?", style = "number", font = 50, color = "grape" } },
    prize("gift_bag", "wrapped-gift"), prize("none", "four-leaf-clover") },
  label { "caption", text = "10", style = "head", font = 28, y = 136 } }

local function waiting(name, text, more)
  return panel { name, w = 640, h = 460, r = 48, y = -30, off = true, more,
    node { pic = "ferris-wheel", size = 180, y = 96, anim = "breathe" }, label { text = text, y = -50, run = more and { WhyEmpty = {} } } }
end

return backdrop("party", { run = { LotteryPanel = {} }, slot,
  node { "state", waiting("loadingObj", "大转盘马上就来…"),
    waiting("failed", "大转盘还没有准备好", button { "retryBtn", text = "再试一次", icon = "again", w = 300, color = "leaf", y = -144,
      says "还没有准备好，再试一次吧！" }),
    node { "rootObj", off = true,
      node { x = -170, y = 4, node { pic = stand, y = -290 }, node { "turnTableBg", pic = rim },
        node { pic = picture(120, 120, circle(60, 60, 56, "coral", clay { rim = 5 })), star { size = 72 } },
        node { "pointer", pic = pointer, y = 290 } },
      ribbon { text = "幸运大转盘", w = 380, x = 380, y = 196 },
      node { pic = friend("strawberry", 210, { mood = "cheer", arms = "up" }), x = 380, y = 22, anim = "breathe" },
      panel { w = 280, h = 64, r = 32, x = 380, y = -136, label { text = "每转一次", font = 28, x = -58, y = 2 },
        coin { size = 46, x = 34, y = 2 }, label { "cost", text = "20", style = "head", font = 32, x = 88, y = 2 } },
      button { "startBtn", text = "开始", icon = "play", w = 320, h = 116, font = 48, x = 380, y = -252 } } },
  round_button { "closeBtn", icon = "back", at = "top left", x = 72, y = -64 },
  node { at = "top right", x = -130, y = -56, panel { w = 190, h = 60, r = 30 }, coin { size = 66, x = -74 },
    label { "coinText", text = "0", style = "head", font = 32, x = 24 } } })
