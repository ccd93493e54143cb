-- dots(most, width): a node "dots" for a child who counts rather than reads numbers; showOnly(number - 1) shows as many
return function(most, width, shown)
  local step = width / 5.6
  return node { "dots", each(most, function(n)
    local rows = (n + 4) // 5
    return node { tostring(n), off = n ~= shown or nil, pic = picture(width, step * 2.7, times(n, function(i)
      local row = (i - 1) // 5
      local in_row = math.min(5, n - row * 5)
      return circle(width / 2 + ((i - 1) % 5 - (in_row - 1) / 2) * step, step * 1.35 + (row - (rows - 1) / 2) * step * .88, step * .36, "coral")
    end)) }
  end) }
end
