-- Three courses to choose from, each with its land.
local function course(name, title, units, art, color, x)
  return node { name, x = x, y = -30, w = 340, h = 440, button = true, focus(340, 440, 48), anim = "pop",
    panel { w = 340, h = 440, r = 48, color = color },
    node { pic = art, size = 210, y = 70 },
    label { "title", text = title, style = "head", font = 44, y = -92 },
    label { "units", text = units, font = 28, y = -148 },
    node { "lock", off = true, x = 118, y = 168,
      pic = picture(76, 76, circle(38, 39, 36, deep("grape", .3)) .. circle(38, 36, 36, "grape") .. icon("lock", 38, 35, 50, "white")) } }
end
return backdrop("meadow", { says "选一个课程吧！", run = { StagePanel = {} },
  ribbon { text = "选一个课程", w = 460, y = 284 },
  course("btn_base", "基础课程", "第1到12单元", "lion", "#E7F8C9", -380),
  course("btn_enhance", "提高课程", "第13到24单元", "octopus", "#CFF1F5", 0),
  course("btn_advance", "进阶课程", "第25到42单元", "rocket", "#E3DAFB", 380) })
