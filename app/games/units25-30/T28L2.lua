local fleet, money, puppet = include "fleet", include "money", include "puppets"
local task = "它几块钱？放好钱，按它的绿按钮！"
local goods = pictures({ "teddy-bear", "soccer-ball", "kite", "umbrella", "billed-cap", "closed-book" }, 130)

local body = picture(720, 590, group(clay { rim = 8, drop = 8 }, rect(0, 0, 720, 590, 40, down("#FF8794", "coral")))
  .. rect(44, 446, 290, 116, 22, deep("coral", .7)) .. rect(44, 544, 290, 18, 9, deep("coral", .4))
  .. rect(490, 208, 200, 96, 20, "ink") .. rect(498, 216, 184, 80, 14, "#E6FFF4")
  .. times(4, function(i) return rect(510, 324 + i * 22, 160, 9, 4, deep("coral", .3)) end), { pad = 24 })
local window = picture(460, 432, rect(0, 0, 460, 432, 26, down("#F4FBFF", "#D5ECFB"), edge(deep("coral", .3), 5))
  .. rect(8, 88, 444, 8, 4, "#A9C8E8") .. rect(8, 302, 444, 8, 4, "#A9C8E8"), { pad = 4 })
local mouth = picture(220, 124, group(clay { rim = 4, drop = 3 }, rect(0, 0, 220, 124, 20, "sun"))
  .. rect(24, 12, 172, 18, 9, "ink") .. icon("up", 110, 54, 40, "ink"), { pad = 10 })
local cloud = picture(230, 250, group(drop(6, 6, .25), oval(115, 95, 112, 92, "#FFFFFF"), circle(140, 206, 17, "#FFFFFF"), circle(156, 238, 10, "#FFFFFF")), { pad = 20 })
local pushed = { scale = { 0, 1, .3, 1.25, .6, 1.25, .61, 0, 3, 0, 3.3, 1 }, y = { 0, 0, .3, 0, .6, -50, .61, 0 } }

local function shelf(i)
  return node { x = -176 + (i - 1) % 3 * 148, y = 182 - (i - 1) // 3 * 214,
    node { "shangping" .. i, pic = goods[i], size = 84, y = 6, run = fleet.moves { huidazhengque = pushed } },
    label { "costLabel" .. i, text = "100", style = "number", font = 38, x = -16, y = -60 }, label { text = "元", style = "note", color = "ink", x = 36, y = -63 },
    button { "ok" .. i, icon = "check", color = "leaf", w = 112, h = 56, touch = 88, y = -128 } }
end

return lesson {
  theme = "city", intro = "帮橙橙买到想要的东西！", ask = task, voices = { PrimaryIntroduceT28L2_2 = task }, fields = { commodityTextures = goods },
  sounds = fleet.sounds("T28L2", { TimukuangRuchang = "Whoosh", TimukuangTuichang = "Whoosh", QipaokuangChuxian = "Pop", FanmaijiXiqian = "Drag",
    FanmaijiShuzi = "Beep", WupingDiaoluo = "Drop", ZhengqueLizi = "Reward", GuozaiHuanhu = "Giggle", CuowuDoudong = "Drum", GuozaiCuowuBukaixin = "Sob" }),
  node { pic = body, x = 100, y = -50 },
  node { "outputCommodity", pic = goods[1], size = 92, x = -82.1, y = -92.3, off = true },
  node { pic = window, x = -28, y = 18 }, each(6, shelf),
  node { "qianPosLabel", x = 0 }, node { pic = mouth, x = 328, y = 122, label { text = "放钱", style = "head", font = 32, y = -30 } },
  node { "ruchaoKou", x = 330, y = 170 },
  label { "insertValueLabel", text = "0", style = "number", font = 52, x = 312, y = -9 }, label { text = "元", style = "head", font = 32, x = 392, y = -12 },
  panel { "owed", w = 214, h = 92, x = 330, y = -112, color = "#FFF6B8", off = true, anim = "pop",
    node { "picture", pic = goods[1], size = 74, x = -60 }, label { "Text", text = "10", style = "number", font = 48, x = 24 },
    label { text = "元", style = "head", font = 32, x = 78 } },
  node { "guozai_spine", x = -908, y = -328, puppet { "figure", kind = "orange", size = 250, x = -30, y = 130,
    clips = { shuohua = { mood = "glad", armR = { 0, 0, .3, 100, 1.2, 90, 1.5, 0 }, head = { 0, 0, .4, 6, .9, -6, 1.5, 0 } } } } },
  node { "qipao_spine", pic = cloud, x = -460, y = 70, off = true, node { "wuping_spine", pic = goods[1], y = 30 } },
  panel { "qianbao", w = 870, h = 124, color = "wood", x = 158.61, y = -560, node { "notes", x = 0, each({ 100, 50, 10, 5, 1 }, function(yuan, i)
    return money.piece { tostring(yuan), yuan = yuan, scale = .8, touch = 110, x = (i - 3) * 168, y = 3 }
  end) } },
  node { "huidazhengque_texiao", off = true, x = -28, run = { Particles = { kind = 0, count = 30 } } },
  node { "showCommodity", pic = goods[1], x = -28, off = true },
  node { "drags", run = { DraggedCopy = { backTime = .3 } } },
}
