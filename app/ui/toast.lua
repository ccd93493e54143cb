-- A short text at a place of a page, for ToastPanel: a page includes it where it covers all that is to be tapped away.
return node { "mask", fill = true, off = true, run = { ToastPanel = {} },
  panel { "toast", w = 600, h = 130, r = 44, label { "content", text = " ", font = 38, wrap = 540 } } }
