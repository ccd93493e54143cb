-- A friend keeps the place while the family looks at a web page: include "webPage" { isWebview = true }
return function(fields)
  return backdrop("meadow", { says(), run = { WebPanel = fields },
    panel { "sheet", w = 760, h = 380, y = -40, r = 48,
      node { pic = friend("blueberry", 230, { mood = "happy", arms = "wave", ground = false }), y = 232, anim = "float" },
      label { "message", text = "网页已经在浏览器里打开\n看完再回来吧！", font = 36, wrap = 620, y = 34 },
      button { "againBtn", text = "再打开", icon = "again", w = 260, x = -150, y = -112, color = "white" },
      button { "closeBtn", text = "回来了", icon = "back", w = 260, x = 150, y = -112, color = "leaf" } },
    node { "loading", fill = true, solid = true, off = true } })
end
