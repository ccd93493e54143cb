-- The week's punch card, and the three sheets that come up in its place: rules, sharing, "learn first".
local card = include "cardParts"
local function stamp(name, c, sign)
  return node { name, off = true, y = 18, pic = picture(84, 84, circle(42, 42, 38, c, edge("white", 6)) .. icon(sign, 42, 42, 52, "white")) }
end
local function day(name)
  return panel { w = 124, h = 232, r = 28, color = "cloud", run = { SignItem = {} },
    panel { "redbg", w = 124, h = 232, r = 28, color = "#FFE08A", off = true },
    label { text = "周" .. name, style = "head", font = 28, y = 88 }, node { pic = "gem-stone", size = 64, y = 18 },
    stamp("gain", "leaf", "check"),
    node { "lose", off = true, y = 18, pic = dot_picture(76, "cloud"), alpha = .7 },  -- the fruit of a day that is over is pale
    label { "num", text = " ", style = "head", font = 30, color = "#B34A00", y = -44 },
    label { "day", text = " ", style = "note", font = 24, color = "ink", y = -76 } }
end
local function view(name, close, w, h, t)
  return piece(t, panel { name, w = w, h = h, r = 48, anim = "pop", off = name ~= "mainSignGo" or nil,
    round_button { close, icon = "close", size = 88, x = w / 2 - 12, y = h / 2 - 12 } })
end
local function pal(kind, mood) return node { pic = friend(kind, 200, { mood = mood, arms = "wave" }), x = -240, y = 50 } end
local function words(text) return label { text = text, align = "left", wrap = 460, x = 120, y = 50 } end

return node { fill = true, run = { SignSharePanel = {} }, shade {},
  view("mainSignGo", "closeMainBtn", 1040, 560, { plate { text = "学习打卡", w = 400, y = 280 },
    label { "dayLabel", text = "已连续打卡0天", style = "head", font = 38, y = 178 },
    row { "signItems", gap = 14, y = 22, each({ "一", "二", "三", "四", "五", "六", "日" }, day) },
    label { text = "学完今日任务，分享学习卡片，就能得到积分。", style = "note", y = -122 },
    button { "showRuleBtn", text = "规则", icon = "info", color = "white", w = 190, h = 88, x = -396, y = -204 },
    button { "singnShareBtn", text = "打卡", icon = "check", w = 280, color = "leaf", y = -204, off = true,
      says "今天学完啦，请爸爸妈妈来打卡！" },
    button { "singnBlankWhitePic", text = "打卡", icon = "check", w = 280, color = "white", y = -204,
      says "学完今天的任务，就能打卡啦！" } }),
  view("ruleGo", "ruleCLose", 860, 480, { says(), plate { id = "ruleTitle", text = "打卡规则", w = 400, color = "sky", y = 240 },
    label { "ruleContent", text = "学完今日任务后分享学习卡片，即可打卡得到积分，每天一次。", font = 30, align = "left", wrap = 740, y = -20 } }),
  view("shareGo", "shareClose", 800, 460, { says(), plate { text = "分享打卡", w = 400, y = 230 }, pal("strawberry", "cheer"),
    words "把今天的学习卡片\n分享给家人和朋友吧！", card.buttons("shareWeChatFriend", "shareWeChatGroup", { y = -140 }) }),
  view("studyGo", "studyClose", 800, 460, { says "先玩今天的任务，再来打卡！", plate { text = "先学习，再打卡", w = 460, y = 230 }, pal("orange", "smile"),
    words "今天的任务还在等你呢，\n学完就可以打卡啦！", button { "goDayTask", text = "去学习", icon = "play", w = 280, y = -140 } }) }
