-- order_sign{"order", x =, y =}: balls that grow, and balls that shrink, along an arrow, for children who cannot read which
-- number comes first. The game shows one: node("order").showOnly(0) for the smallest first, 1 for the largest.
local function along(size_of)
  return picture(230, 92, rect(0, 0, 230, 92, 26, "paper", edge("sun", 5)) .. times(4, function(i)
    local radius = 3 + 4.5 * size_of(i)
    return circle(i * 48 - 10, 60 - radius, radius, i == 1 and "coral" or "sky")
  end) .. stroke("M24 73 H196 M186 64 L198 73 L186 82", "ink", 6), { pad = 4 })
end
local rising, falling = along(function(i) return i end), along(function(i) return 5 - i end)

return function(t) return piece(t, { node { pic = rising }, node { pic = falling, off = true } }) end
