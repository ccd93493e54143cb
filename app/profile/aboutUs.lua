-- The settings' tab on the app itself. Telephone numbers show only when the operators have given some.
local function link(name, text, off) return button { name, text = text, w = 200, h = 88, font = 30, color = "white", off = off } end

return node { "AboutUsPanel", w = 880, h = 500, run = { AboutUsPanel = {} },
  node { "bg", fill = true, solid = true, run = { Touch = {} } },
  row { y = 170, gap = 0, each({ "strawberry", "blueberry", "orange", "pear", "plum" }, function(kind, i)
    return node { pic = friend(kind, i == 3 and 160 or 120, { mood = "happy", arms = i == 3 and "wave" or "down" }),
      y = i == 3 and 0 or -18 }
  end) },
  label { text = "脑力小世界", style = "head", y = 50 },
  label { text = "版本", style = "note", font = 28, align = "right", x = -118, y = -6 },
  label { "versionText", text = "1.0.0", style = "note", font = 28, align = "left", x = -102, y = -6 },
  node { "phone", y = -56, off = true, label { text = "客服电话", font = 28, align = "right", x = -24 },
    label { "phoneText", text = "", font = 28, align = "left", x = -8 } },
  label { "ReportPhone", text = "", font = 28, y = -100 },
  row { y = -190, w = 880, gap = 20, run = { Row = { gap = 20 } },
    link("helpBtn", "帮助与客服"), link("OldPrivacyBtn", "隐私协议", true), link("OldServiceBtn", "服务协议", true),
    link("developBtn", "开发者", true) } }
