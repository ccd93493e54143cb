-- A page is on its way from the server.
return node { fill = true, run = { LoadingABPanel = { sliderImg = ref "ditu/filled", percentText = ref "bg/Text" } }, shade {},
  panel { "bg", w = 660, h = 220, r = 48, y = -40,
    node { pic = friend("pear", 180, { mood = "happy", arms = "up", ground = false }), y = 160, anim = "hop" },
    label { "note", text = "正在准备，马上就好…", font = 34, y = 26 },
    progress { "ditu", w = 450, h = 32, x = -52, y = -44 },
    label { "Text", text = "0%", style = "head", font = 32, x = 244, y = -44 } } }
