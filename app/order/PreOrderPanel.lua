-- A friend keeps the place while a parent orders on a web page.
return backdrop("classroom", { run = { PreOrderPanel = { lockUI = ref "lock" } },
  panel { "sheet", w = 760, h = 380, y = -60, r = 48,
    node { pic = friend("blueberry", 230, { mood = "happy", arms = "wave", ground = false }), y = 232, anim = "float" },
    label { "message", text = "开通会员的页面已经在浏览器里打开\n办好以后再回来吧！", font = 36, wrap = 620, y = 34 },
    button { "againBtn", text = "再打开", w = 260, x = -150, y = -112, color = "white" },
    button { "closeBtn", text = "回来了", w = 260, x = 150, y = -112, color = "leaf" } },
  include "ui/lock", node { "loading", fill = true, solid = true, off = true } })
