-- A tab of prizes: include "prizeWall" { run =, scroll = "RewardScroll", across = }.
return function(t)
  local w, h = 204, 196
  local cell = node { "cell", w = t.across and 130 or w, h = t.across and 440 or h, off = true,
    panel { "bg", w = w, h = h, r = 34, color = "cloud", button = true, focus(w, h, 34),
      panel { "earned", w = w, h = h, r = 34, color = "#FFF3CC", off = true },
      node { "itemBG", size = 128, y = 24 },
      node { "defaultBG", y = 24, off = true, alpha = .55,
        pic = picture(112, 112, art("wrapped-gift", 56, 56, 112, { flat = "stone" })) },
      label { "nameText", text = "奖品名称", font = 24, y = -64 } } }
  local view = scroll { t.scroll, w = 960, h = 480, y = -30, across = t.across, cell }
  view[1].run = t.across and { Row = { fit = true, left = 56, right = 56 } }
    or { Grid = { fit = true, columns = 4, gap = 20, top = 28, bottom = 28 } }
  return node { w = 880, h = 520, run = t.run,
    label { "count", text = " ", style = "head", font = 30, y = 240 }, view,
    panel { "ConditionPanel", w = 440, h = 100, r = 40, color = "ink", scale = 0,
      label { "conditionText", text = "奖品条件", font = 36, color = "white", y = 3 } } }
end
