-- One layout for each number of lines: a single column up to three, then two.
local function layout(count)
  local columns = count > 3 and 2 or 1
  local w = columns == 2 and 370 or 600
  return grid { "Lines" .. count, columns = columns, gap = 16, gapy = 12, off = true, each(count, function()
    return panel { w = w, h = 72, r = 28, color = "cloud", run = { QBWinIndieGameItem = {} },
      label { "FieldName", text = " ", font = 30, align = "left", w = w - 56, h = 44, y = 2 },
      label { "FieldValue", text = " ", style = "head", font = 36, align = "right", w = w - 56, h = 44, y = 2 } }
  end) }
end

return backdrop("party", { run = { QBWinIndieGamePanel = {} }, confetti { "Confetti", count = 90, clear = 440 },
  voices = { IndieNewRecord = "新纪录！你真了不起！" }, sounds = { IndieGameResultBad = "EffectPKLose" },
  skin_friend { own = true, size = 200, mood = "happy", arms = "up", x = -530, y = -200, anim = "hop" },
  node { pic = friend("strawberry", 180, { mood = "cheer", arms = "wave" }), x = 530, y = -206, anim = { 0.3, "hop" } },
  panel { "Scale", w = 840, h = 540, r = 48, y = -34, off = true, ribbon { text = "本次成绩", w = 420, h = 100, font = 54, y = 274 },
    node { "Content", y = 0, node { "Layouts", y = 80, each(6, layout) },
      node { "BestScore", y = -88, off = true, label { "Content", text = " ", font = 28, color = "#A34E00" } } },
    node { "Btns", w = 760, h = 104, y = -186, run = { Row = { gap = 32 } },
      button { "retryBtn", text = "再玩一次", icon = "again", color = "leaf", w = 340, h = 104, x = -161 },
      button { "rankBtn", text = "排行榜", icon = "chart", w = 290, h = 104, x = 186 } } },
  node { "NewRecordIcon", x = 410, y = 200, angle = -12, off = true,
    pic = picture(190, 190, path(star_path(95, 95, 88, .8, 14), down("#FFE36B", "sun"), edge("#F0A000", 8) .. " " .. drop(6, 6, .3)), { pad = 20 }),
    label { text = "新纪录", style = "head", font = 40, color = "#9A2A44" } },
  round_button { "backBtn", icon = "back", at = "top left", x = 72, y = -64 } })
