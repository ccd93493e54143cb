return node { fill = true, solid = true, run = { QBExpCutToBlockPanel = {} },
  backdrop("party", { "curtain", fill = true, alpha = 0, run = { Picture = { covers = true } },
    node { pic = friend("orange", 260, { mood = "cheer", arms = "up" }), anim = "hop" } }) }
