-- The child's name, sex, birthday and head picture, as a parent changes them.
local page = include "parentPage"

local function title(text, y) return page.text { text = text, style = "head", font = 32, left = -170, y = y } end
local name = input { "nameInputField", hint = "给孩子起个昵称", w = 356, x = 112 }
name.run.InputDelEmoji = {}

return page.frame { says(), title = "修改资料", w = 1080, run = { EditInfoPanel = {} },
  node { "editBG",
    node { "photoBG", x = -360, y = 30, avatar { "photo", own = true, size = 230, y = 20 },
      button { "btnEditPhoto", text = "从相册选", w = 220, h = 80, touch = 88, font = 30, color = "white", y = -170 },
      label { "titleText", text = "使用相册里最新的照片", style = "note", font = 24, y = -240 } },
    title("昵称", 140), node { "name", y = 140, name },
    button { "btnRandomName", text = "随机", icon = "again", w = 156, h = 84, touch = 88, font = 30, color = "sky", x = 416, y = 140 },
    title("性别", 20), node { "sexToggle", y = 20,
      page.choice { "male", text = "男孩", group = "sex", w = 188, x = 14 },
      page.choice { "female", text = "女孩", group = "sex", w = 188, x = 226 } },
    title("生日", -100), node { "birth", y = -100,
      panel { "btnBirth", w = 356, h = 88, r = 30, x = 112, color = "cloud", button = true, focus(356, 88, 30),
        page.text { "birthText", text = "2020年1月", left = -150 }, node { pic = icon_picture("down", 32, "soft"), x = 138 } } },
    button { "btnSave", text = "保存", icon = "check", w = 300, color = "leaf", x = 120, y = -244 } },
  page.waiting("loading", "请在系统窗口里选择"), page.waiting("popUp", "正在保存…"), page.badge("保存成功") }
