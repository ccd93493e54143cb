-- Empty: the scripts put their pages into "root".
return node { fill = true, solid = true, run = { LuaPanel = {} }, node { "root", fill = true } }
