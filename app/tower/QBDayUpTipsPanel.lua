
local function view(name, art, text, buttons)
  local forChild = text:match("[^\n]*")  -- a second line is for its parents
  return node { name, off = true, says(forChild), node { pic = art, size = 150, y = 90 },
    label { text = text, wrap = 620, y = -40 }, row { y = -152, w = 660, run = { Row = { gap = 32 } }, buttons } }
end
local function order() return button { "OrderBtn", text = "请家长看看", w = 320 } end

return include "sheet" { w = 740, h = 480, title = "天天向上", node { "views",
  view("TimsOutView", "hourglass-done", "今天的挑战次数用完啦，明天再来！\n会员可以不限次数地挑战。", { order() }),
  view("OrderCoinView", coin { size = 150 }.pic, "金币不够啦。\n会员有更多课程可以赚金币。", { order() }),
  view("TaskCoinView", coin { size = 150 }.pic, "金币不够啦，去赚一些再来吧！",
    { button { "ToZhuanPan", text = "去抽奖", icon = "again", w = 260, color = "sky" }, button { "ToTask", text = "做任务", icon = "check", w = 260, color = "leaf" } }),
  view("CoinPopView", coin { size = 150 }.pic, "金币不够，不能再试一次啦。", { button { "CheckBtn", text = "回到高塔", icon = "home", w = 310, color = "leaf" } }) } }
