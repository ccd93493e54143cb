-- The parents' settings, behind the lock: calm, plain, one tab at a time.
local page = include "parentPage"

local function tab(name, text, sign, off)
  local function face(tint, edge)
    return { node { x = -62, pic = icon_picture(sign, 44, tint) },
      label { text = text, style = "head", font = 30, x = 26, color = tint, edge = edge } }
  end
  return node { name, w = 208, h = 80, touch = 88, button = true, off = off, focus(208, 80, 28), face("soft", false),
    panel { "selected", w = 208, h = 80, r = 28, color = "sky", off = true, face("white", { 4, deep("sky", .5) }) } }
end
local function hidden(name)
  local one = include(name)
  one.x, one.y, one.off = 132, -50, true
  return one
end

return page.frame { title = "家长设置", run = { SetPanel = {} },
  node { "Content", fill = true,
    panel { w = 248, h = 548, x = -456, y = -48, r = 34, color = "cloud" },
    column { "btnPanel", x = -456, y = -106, gap = 16, run = { Column = { gap = 16, along = 0 } },
      tab("btnAccountInformation", "账号", "user"), tab("btnStudySetting", "学习", "clock"),
      tab("btnMusicSetting", "声音", "sound"), tab("btnAboutUs", "关于", "info"), tab("btnPrivacyBtn", "隐私", "lock"),
      tab("Invita", "邀请", "heart", true), tab("btnAppraisal", "评价", "star", true) },
    hidden "account/accountInformation", hidden "studySetting", hidden "musicSetting", hidden "aboutUs",
    hidden "appraisal", hidden "account/setInvita",
    button { "ReportBtn", text = "学习报告", w = 170, h = 76, touch = 88, font = 30, color = "white", at = "top right", x = -109, y = -64 },
    button { "btnRestore", text = "恢复购买", w = 170, h = 76, touch = 88, font = 30, color = "white", at = "top right",
      x = -299, y = -64, off = true } },
  page.waiting("popUp", "恢复中，请稍候…"), include "ui/lock" }
