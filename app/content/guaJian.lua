-- The operators' pendant of the map: include "content/guaJian". It shows when there is something to hang there.
return node { "pendant", w = 130, h = 150, run = { GuaJian = {} },
  node { "pageBtn", w = 130, h = 130, y = 10, button = true, focus(130, 130, 36),
    node { "content", node { "item", w = 130, h = 130, run = { Picture = { keepShape = true } } } } },
  row { "pageToggleGroup", y = -74, w = 130, run = { Row = { gap = 0 } },
    node { "dot", pic = picture(32, 38, circle(16, 13, 7, "#FFFFFF")) } },
  round_button { "closeBtn", icon = "close", size = 44, touch = 88, x = 117, y = 56 } }
