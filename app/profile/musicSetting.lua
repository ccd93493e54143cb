-- The settings' tab of sound: one switch.
local function state(name, text, sign, c)
  return node { name, off = name == "closeImg" or nil, label { text = text, style = "head", font = 36, x = -80, y = 3 },
    node { x = 160, y = 3, pic = picture(88, 88, circle(44, 44, 44, down(light(c, .2), c)) .. icon(sign, 44, 44, 56, "white", 4)) } }
end

return node { "MusicSettingPanel", w = 880, h = 500, run = { MusicSettingPanel = {} },
  node { pic = friend("blueberry", 190, { mood = "happy", arms = "up" }), y = 140 },
  node { pic = "musical-notes", size = 90, x = 150, y = 170 },
  node { "MidPanel", y = -40,
    panel { "btnSwitch", w = 480, h = 124, r = 40, color = "cloud", button = true, focus(480, 124, 40),
      state("openImg", "声音已打开", "sound", "leaf"), state("closeImg", "声音已关闭", "silent", "soft") } },
  label { text = "关闭后，音乐、音效和语音都不再播放。\n还不识字的孩子要听语音才能明白题目。", style = "note", font = 28, y = -170 } }
