local demo = include "demoPage"

local function channel(name, y, heading, title, keys)
  return node { name, y = y,
    label { text = heading, style = "head", font = 32, x = -520, y = 56 }, label { "title", text = title, x = -240, y = 56 },
    name == "sound" and label { "time", text = "00:00:00", x = 110, y = 56 } or nil,
    label { text = "音量", x = 420, y = 56 }, label { "vol", text = "100", x = 500, y = 56 },
    each(keys, function(key, i) return demo.key { key[1], text = key[2], w = 154, x = (i - 4) * 168, y = -30 } end) }
end
local louder, softer, remove = { "volumeAdd", "音量 +" }, { "volumeMinus", "音量 -" }, { "remove", "释放" }
return demo.page { title = "声音 QBSoundMgr", run = { QBSoundDemo = {} }, node { "content",
  channel("sound", 110, "音乐", " ",
    { { "load", "加载" }, { "play", "播放" }, { "playLoop", "循环" }, { "pause", "Pause" }, louder, softer, remove }),
  channel("effect", -110, "音效", "Effect1000", { { "load", "加载" }, { "play", "播放" }, louder, softer, remove }) } }
