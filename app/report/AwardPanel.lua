-- One thing that was won, in a wreath of light. Its heading and its picture bear the name of its kind.
local props = dofile("assets/pictures/prop.lua")
local headings = { { "none", "下次再来！" }, { "medal", "获得勋章！" }, { "gift", "获得礼物！" }, { "achievement", "获得成就！" },
  { "protect", "获得不掉分盾牌！" }, { "strenghthen", "获得加倍魔法棒！" }, { "tips", "获得提示药水！" }, { "head", "获得头像！" },
  { "coin", "获得金币！" } }
local rays = picture(620, 620, times(12, function(i)
  return turn(i * 30, 310, 310, path("M310 310 L272 0 H348z", down({ "#FFF3B0", 0, 0 }, { "#FFF3B0", 1, .85 })))
end) .. circle(310, 310, 220, glow({ "#FFFFFF", 0, 1 }, { "#FFF3B0", .55, .8 }, { "#FFF3B0", 1, 0 })))
local function kind(name, t) return piece(t or {}, { name = name, size = 260, off = true, anim = "pop" }) end
local function choice(name, text, c, x)
  return button { name, w = 250, x = x, y = -210, color = c,
    label { "caption", text = text, style = "button", y = 4, edge = { 4, deep(c, .5) } } }
end

return node { fill = true, run = { AwardPanel = {} }, shade { alpha = 1 },
  node { "shadow", pic = rays, anim = "fade" },
  node { "txtImgs", y = 236, each(headings, function(heading)
    return ribbon { heading[1], text = heading[2], w = math.max(440, 110 + 56 * utf8.len(heading[2])), h = 104, font = 56, off = true, anim = "pop" }
  end) },
  node { "iconImgs", kind("none", { pic = friend("orange", 260, { mood = "smile", arms = "wave", ground = false }) }),
    kind "medal", kind "gift", kind "achievement", kind("protect", { pic = props.QB_prop_mkqbjp }),
    kind("strenghthen", { pic = props.QBprop_qbjbmfb }), kind("tips", { pic = props.QB_prop_tsys }),
    kind("head", { node { "HeadImg", pic = "wrapped-gift", size = 240 } }), kind("coin", { coin { size = 230 } }) },
  label { "awardName", text = " ", style = "title", font = 60, y = -210 },
  node { "effect", size = 500, off = true, run = { Particles = { count = 30 } } },
  node { "giftBag", off = true, node { "IconImg", pic = "wrapped-gift", w = 560, h = 380, y = 70,
      run = { Picture = { keepShape = true } } },
    choice("CancleBtn", "不用了", "sky", -150), choice("ConfirmBtn", "去看看", "leaf", 150) } }
