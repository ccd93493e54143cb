-- What the pages of this room share: local parts = include "orderParts"
local parts = {}

function parts.back() return round_button { "closeBtn", icon = "back", at = "top left", x = 72, y = -64 } end

-- page{title =, run =, ..., over = {...}}: a parents' page. Children lie on its sheet, those of `over` above all.
function parts.page(t)
  return backdrop("classroom", { run = t.run, panel { "sheet", w = 1184, h = 560, y = -52, r = 44 }, kids_of(t),
    ribbon { "title", text = t.title, w = 380, color = "sky", y = 298 }, parts.back(), t.over })
end

-- line{"name", text =, left =, wrap =, y =}: a text that begins at `left`
function parts.line(t)
  return piece(t, label { align = "left", w = t.wrap, x = t.left + t.wrap / 2 }, "left")
end

-- notice{"name", text =, retry = true}: a friend tells why the page is empty; "noticeText", "retryBtn"
function parts.notice(t)
  return piece(t, node { node { pic = friend("blueberry", t.retry and 140 or 170, { mood = "smile", arms = "wave" }), y = t.retry and 70 or 40 },
    label { "noticeText", text = t.text, y = t.retry and -26 or -80 },
    t.retry and button { "retryBtn", text = "再试一次", h = 88, y = -106, color = "leaf", off = true } or nil }, "text retry")
end

-- cover("name"): over a page whose purchase is under way
function parts.cover(name, text)
  return node { name, fill = true, off = true, shade { alpha = .35 },
    pill { text = text or "正在处理，请稍等", w = 380, h = 88, font = 32 } }
end

-- list{"name", w =, h =, lines =, gap =, row}: a scroll view whose rows code fills
function parts.list(t)
  local lines, gap = t.lines or 1, t.gap or 24
  t.lines, t.gap = nil, nil
  local view, width = scroll(t), lines * (kids_of(t)[1].w + gap) - gap
  kids_of(view)[1].w = width  -- in the middle, so that the ring of the focus is not cut
  view.run.ScrollList = { lines = lines, space = { gap, gap }, before = 16, after = 16 }
  return view
end

-- The card of a membership or of a pack of lessons
function parts.card(tint, word)
  return picture(200, 124, rect(0, 6, 200, 118, 22, deep(tint, .3))
    .. rect(0, 0, 200, 118, 22, down(light(tint, .45), light(tint, .05)))
    .. rect(6, 6, 188, 106, 17, "none", 'stroke="#FFF" stroke-width="3" opacity=".6"')
    .. path(star_path(32, 34, 11, .5), "#FFFFFF", 'opacity=".85"') .. path(star_path(170, 88, 9, .5), "#FFFFFF", 'opacity=".85"')
    .. art(word, 100, 58, 88))
end
parts.cards = { year = parts.card("grape", "crown"), quarter = parts.card("coral", "gem-stone"),
  month = parts.card("sky", "glowing-star"), month_auto = parts.card("teal", "spiral-calendar") }

-- waiting{run =}: the page behind a voice platform's cashier
function parts.waiting(t)
  local dots = picture(96, 96, times(8, function(i)
    return turn(i * 45, 48, 48, circle(48, 12, 4 + i * .7, "sky", ('opacity="%g"'):format(.2 + i * .1)))
  end))
  return backdrop("classroom", { run = t.run,
    panel { "sheet", w = 760, h = 380, y = -60, r = 48,
      node { pic = friend("blueberry", 230, { mood = "happy", arms = "wave", ground = false }), y = 232, anim = "float" },
      label { text = "请爸爸妈妈在收银台完成付款", font = 36, y = 44 },
      node { "loadingImg", pic = dots, y = -84 },
      button { "closeBtn", text = "返回", w = 260, y = -84, color = "leaf", off = true } } })
end

return parts
