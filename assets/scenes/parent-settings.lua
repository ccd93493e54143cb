-- Settings for parents: calm, plain, everything on one page.
local function line(t)
  return node { t.name, y = t.y,
    label { text = t.text, style = "head", font = 32, align = "left", wrap = 300, x = -250 },
    t[1], t[2], t.value and label { "value", text = t.value, style = "note", font = 28, x = 372 } or nil }
end
local function note(text) return label { text = text, style = "note", align = "left", wrap = 360, x = 56 } end
local function volume(name, value) return slider { name, value = value, w = 380, x = 66 } end

return backdrop("classroom", {
  node { fill = true, panel { w = 1184, h = 560, y = -52, r = 44 },
    panel { w = 248, h = 520, x = -450, y = -50, r = 34, color = "cloud" } },
  round_button { "closeBtn", icon = "back", at = "top left", x = 72, y = -64 },
  ribbon { "title", text = "家长设置", w = 380, color = "sky", at = "top", y = -62 },
  tabs { "tabs", down = true, x = -450, y = -50, list = { { "声音", icon = "sound" }, { "时间", icon = "clock" },
    { "护眼", icon = "eye" }, { "账号", icon = "user" }, { "关于", icon = "info" } } },
  node { "Sound", x = 132, y = -50,
    line { name = "music", text = "背景音乐", y = 190, value = "60%", volume("MusicVolume", .6) },
    line { name = "effect", text = "游戏音效", y = 90, value = "80%", volume("EffectVolume", .8) },
    line { name = "voice", text = "语音讲解", y = -10, value = "100%", volume("VoiceVolume", 1) },
    line { name = "tips", text = "答题提示", y = -110,
      toggle { "TipsSwitch", on = true, x = 330 }, note "想不出时，给孩子一点提示" },
    line { name = "night", text = "安静模式", y = -206,
      toggle { "QuietSwitch", on = false, x = 330 }, note "晚上 8 点后声音变轻" } },
})
