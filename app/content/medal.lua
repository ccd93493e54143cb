-- medal(size, figure, colour of the ribbon): the figure may come later, onto the disc
return function(size, figure, c)
  return picture(size, size, zoom(size / 200, path("M48 4 H90 L116 70 H78z", deep(c, .2)) .. path("M152 4 H110 L84 70 H122z", c)
    .. circle(100, 122, 74, down("#FFE36B", "#FFB300"), clay { rim = 5, shade = "#E05A00" })
    .. circle(100, 122, 58, down("#FFF3C4", "#FFFDF0"), edge("#F0A21A", 4)) .. (figure and art(figure, 100, 122, 88) or "")))
end
