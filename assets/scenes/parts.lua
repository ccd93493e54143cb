-- The parts that the user sets, scrolls and fills in, all on one page: to see how they look, and to try them.
local names = { "小草莓", "小橙子", "蓝莓", "梨", "李子", "西瓜", "桃子" }
local kinds = { "strawberry", "orange", "blueberry", "pear", "plum", "orange", "strawberry" }

return backdrop("classroom", {
  round_button { "backBtn", icon = "back", at = "top left", x = 72, y = -64 },
  tabs { "tabs", x = 0, y = 290, list = { { "排行", icon = "chart" }, { "设置", icon = "clock" }, "朋友" } },
  panel { "board", w = 400, h = 520, x = -400, y = -40,
    scroll { "list", w = 368, h = 480, column { gap = 10, each(names, function(name, i)
      return panel { "row" .. i, w = 348, h = 100, r = 30, color = "cloud", button = true, focus(348, 100, 30),
        head_image { "head", friend = kinds[i], size = 80, x = -120 },
        label { "name", text = name, style = "head", font = 30, align = "left", w = 160, x = 20 },
        label { "rank", text = tostring(i), style = "number", font = 40, x = 140 } }
    end) } } },
  node { "form", x = 20, y = -40,
    input { "phone", hint = "手机号", kind = "digits", most = 11, y = 170, w = 380 },
    slider { "volume", value = .6, w = 380, y = 70 },
    progress { "loading", value = .4, w = 380, y = 6 },
    toggle { "music", on = true, x = -110, y = -70 }, toggle { "night", x = 110, y = -70 },
    row { y = -190, gap = 24, slot { "slot1", art = "cow" }, slot { "slot2" } } },
  keypad { "keys", columns = 3, x = 430, y = -40 },
  toast { off = true, text = "已经保存好啦" },
  dialog { "quit", off = true, title = "休息一下？", text = "今天已经玩了20分钟，让眼睛休息一会儿吧。", yes = "继续玩",
    no = "退出", close = true },
})
