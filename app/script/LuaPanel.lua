-- Empty: the scripts put their pages into "root".
return node { fill = true, solid = true, run = { LuaPanel = {} }, node { "root", fill = true, run = { ScriptsOwn = {} } },
  round_button { "wayOut", icon = "back", at = "top left", x = 72, y = -64, off = true } }
