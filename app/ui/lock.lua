-- The parental lock, hidden until its page calls Lock::Create: include "ui/lock".
-- Nothing in it moves, for it also shows while time stands still.
local digits = each(4, function(i) return ref("lockDigits/num" .. i) end)

return node { "lock", fill = true, off = true, run = { Lock = { numArr = digits } }, shade { alpha = .8 },
  panel { "lockSheet", w = 720, h = 500, y = -24, r = 48,
    plate { text = "请家长来回答", w = 420, color = "sky", y = 250 },
    round_button { "closeBtn", icon = "close", x = 348, y = 238, size = 88 },
    label { text = "算一算，按顺序点出答案的数字", style = "note", font = 28, y = 156 },
    label { "tiMuLabel", text = "7 × 8 = ", style = "number", align = "right", w = 320, x = -136, y = 60 },
    panel { w = 150, h = 100, r = 30, color = "cloud", x = 112, y = 56,
      label { "resultLabel", text = "", style = "number", y = 4 } },
    round_button { "exchangeBtn", icon = "again", color = "sky", size = 88, x = 260, y = 56 },
    label { "errObj", text = "不对哦，再算算这一题", font = 28, color = "#B84A00", y = -38, off = true },
    label { "moreObj", text = "对了！请再算一题", font = 28, color = deep("leaf", .4), y = -38, off = true },
    row { "lockDigits", y = -146, gap = 32, each(4, function(i)
      return button { "num" .. i, w = 124, h = 124, r = 36, color = "white",
        label { "Text", text = tostring(i), style = "number", y = 6 } }
    end) } } }
