-- Keeps touches away while a page opens. Only when that takes long a friend comes to keep the child company.
return node { fill = true, solid = true,
  node { "company", anim = { 0.5, "fade" },
    panel { w = 250, h = 250, r = 60 },
    node { pic = friend("strawberry", 170, { mood = "happy", arms = "up", ground = false }), y = 22, anim = "float" },
    label { text = "马上就来", style = "note", font = 28, y = -92 } } }
