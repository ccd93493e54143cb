-- A page that is not to be had any more; this goes by itself.
return node { fill = true, says "这个看不了啦，选别的吧！", run = { QBPopOfflineVideoPanel = {} }, shade {},
  panel { "content", w = 620, h = 360, r = 48, anim = "pop",
    node { "friend", pic = friend("plum", 170, { mood = "sad", ground = false }), y = 196 },
    label { text = "这个节目已经下线了", style = "head", font = 42, y = 26 },
    label { "tips", text = "5 秒后退出", style = "note", font = 32, y = -60 } } }
