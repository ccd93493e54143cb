-- A friend keeps the place while the family looks at a page in the browser, or is sorry that it did not open:
-- include "account/browserSheet" { opened =, failed = }
local function view(name, mood, text, ...)
  return node { name, off = name == "failed", node { pic = friend("blueberry", 230, { mood = mood, arms = "wave", ground = false }), y = 232, anim = "float" },
    label { text = text, font = 36, wrap = 620, y = 34 }, { ... } }
end

return function(t)
  return panel { "sheet", w = 760, h = 380, y = -50, r = 48,
    view("opened", "happy", t.opened,
      button { "againBtn", text = "再打开", icon = "again", w = 260, x = -150, y = -112, color = "white" },
      button { "closeBtn", text = "回来了", icon = "back", w = 260, x = 150, y = -112, color = "leaf" }),
    view("failed", "sad", t.failed, button { "backBtn", text = "返回", icon = "back", w = 260, y = -112, color = "leaf" }) }
end
