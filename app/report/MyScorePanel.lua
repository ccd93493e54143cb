-- The score tab of the personal centre: four figures, the five abilities, and a bar for each unit.
local units = #dofile("assets/tables/units.lua")
local function fact(name, caption)
  return panel { name, w = 208, h = 104, r = 26, color = "cloud", label { text = caption, style = "note", font = 24, y = 26 },
    label { name .. "Text", text = "—", style = "head", font = 38, y = -16 } }
end
local function bar(c) return picture(24, 140, rect(0, 0, 24, 140, 10, c)) end
local empty, filled = bar("#DDD4F7"), bar(down("#FFC24A", "orange"))
local function unit(number)
  return node { "unit" .. number, w = 44, h = 190, node { pic = empty, y = 20 },
    node { "filled", pic = filled, y = 20, run = { Picture = { fill = 3, filled = 0 } } },
    label { text = tostring(number), style = "note", font = 24, y = -72 } }
end
local function action(name, text, c, more) return button { name, text = text, color = c, w = 206, h = 88, font = 30, more } end
local function turner(name, sign, x)
  return round_button { name, icon = sign, size = 52, touch = 88, x = x, y = -6 }
end

return node { "MyScorePanel", w = 880, h = 520, run = { MyScorePanel = {} },
  row { "TopPanel", y = 206, gap = 16, fact("studyDays", "学习天数"), fact("correctRate", "正确率"),
    fact("averageTime", "每题用时"), fact("learningAblity", "综合学习力") },
  radar { "RadarChartPanel", size = 98, x = -262, y = -22,
    node { "questionImg", pic = picture(84, 84, circle(42, 42, 40, "white")),
      label { text = "?", style = "number", font = 56, color = "grape" } } },
  panel { "BarChartPanel", w = 512, h = 280, r = 26, color = "cloud", x = 184, y = -2,
    label { text = "各单元正确率", style = "head", font = 28, y = 108 },
    scroll { "BarChartScroll", w = 352, h = 200, y = -26, across = true, snap = 44, row { "units", gap = 0, each(units, unit) } },
    turner("earlierBtn", "back", -214), turner("laterBtn", "next", 214) },
  row { "BottomPanel", y = -210, w = 880, run = { Row = { gap = 24 } }, action("btnReport", "学习报告", "leaf"), action("btnSendStudy", "发送报告", "sky"),
    action("btnShareGroup", "分享到朋友圈", "sky"), action("btnShareFriend", "分享给好友", "sky"),
    action("ExpReportBtn", "测评报告", "grape", toast { "Image", text = "还没有测评报告", w = 280, at = "top", y = 50, off = true }) },
  panel { "OrderPanel", w = 880, h = 104, r = 30, color = "#FFF3CC", y = -210, off = true,
    label { text = "开通会员，课程成绩汇总在这里", style = "head", font = 28, x = -120, y = 20 },
    label { text = "每学完一个单元，它的成绩就会出现在这里", style = "note", font = 24, x = -120, y = -22 },
    node { x = 310, y = 2, action("btnOrder", "开通会员", "orange") } } }
