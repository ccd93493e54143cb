local demo = include "demoPage"
local clips = { down = { scale = { 0, 1, 0.1, 0.8 } }, up = { scale = { 0, 0.8, 0.1, 1 } } }
local function arm(name, sign, x, y)
  return node { name, pic = icon_picture(sign, 100, "ink"), x = x, y = y, run = { Anim = { clips = clips } } }
end
return demo.page { title = "方向盘 testCrossArea", run = { testCrossArea = {} },
  node { "crossArea", x = -240, node { "effectArea", pic = picture(380, 380, circle(190, 190, 188, "sun")) },
    arm("RightAnimator", "next", 120, 0), arm("LeftAnimator", "back", -120, 0),
    arm("UpAnimator", "up", 0, 120), arm("DownAnimator", "down", 0, -120) },
  label { "keys", text = "0 CrossKeyCount", x = 280, y = 70 }, label { "frames", text = "0 updateCount", x = 280 },
  label { "offset", text = "offset:0", x = 280, y = -70 } }
