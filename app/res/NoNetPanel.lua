-- No network: two friends hold the ends of a cable that came apart. Even who cannot read sees what is wrong.
local function cable(d)  -- and the light on it
  return stroke(d, "#E2504F", 22, drop(7, 6, 0.35)) .. stroke(d, "#FF7F73", 8, 'transform="translate(0 -4)"')
end
local cables = picture(1640, 340, cable("M-10 200 C210 -60 300 300 480 262 L560 230")  -- as wide as the widest screen
  .. cable("M1650 200 C1430 -60 1340 300 1160 262 L1080 230"))
local function metal(y) return rect(92, y, 36, 11, 5, down("#FFFFFF", "#B9C3E6")) end
local function hole(y) return rect(186, y, 26, 14, 7, "#8A5200") end
local yellow, soft = down("#FFE37A", "#FFB72E"), clay { rim = 5 }
local plugs = picture(300, 100, metal(30) .. metal(60) .. group(soft, rect(8, 10, 92, 82, 26, yellow))
  .. group(soft, rect(188, 6, 104, 90, 28, yellow)) .. hole(28) .. hole(58))
local spark = picture(74, 60, stroke("M37 6 V22 M10 14 L22 28 M64 14 L52 28", "#FFE14A", 9))

local function choice(name, caption, sign, x, color, off)
  return button { name, off = off, text = caption, icon = sign, w = 250, x = x, y = -78, color = color, touch = 96 }
end

return backdrop("night", { run = { NoNetPanel = {} },
  voices = { NoNetwork = "网络断开了，请爸爸妈妈来帮忙。" },
  label { "title", text = "网络断开了", style = "title", font = 76, y = 276, color = "white", edge = { 9, "#2B2F7A" } },
  node { pic = cables, y = 60 },
  node { pic = friend("orange", 270, { mood = "wow", arms = "point" }), x = -264, y = 74 },
  node { pic = friend("blueberry", 270, { mood = "sad", arms = "point" }), x = 264, y = 74, flip = true },
  node { pic = plugs, y = 64 },
  node { pic = spark, x = 2, y = 128, anim = "pulse" },
  panel { "sheet", w = 700, h = 280, r = 48, y = -196,
    label { "msg", text = "请爸爸妈妈看看网络，好了就点“重试”", font = 32, wrap = 620, y = 58 },
    choice("btn_quit", "退出", "door", -145, "white"), choice("btn_retry", "重试", "again", 145, "leaf"),
    choice("btn_quit_2", "退出", "door", 0, "white", true) } })
