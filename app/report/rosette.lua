-- rosette(colour): the seal of honour that hangs on a certificate
return function(c)
  local tails = path("M48 90 L26 172 L52 160 L68 182 L82 100z M102 90 L124 172 L98 160 L82 182 L68 100z", deep(c, .2))
  return picture(150, 186, tails .. path(star_path(75, 72, 66, .86, 16), c, edge(c, 6) .. " " .. clay { rim = 4 })
    .. circle(75, 72, 46, down("#FFE36B", "#FFB300"), edge("#FFF3B0", 4))
    .. path(star_path(75, 74, 26), "#FFFBE6", edge("#FFFBE6", 7)))
end
