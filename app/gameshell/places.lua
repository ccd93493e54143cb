-- Where each of the 42 units happens, and all those places as pictures of which one shows.
local units = {
  "farm", "candy", "factory", "city", "kitchen", "city", "classroom", "meadow", "factory", "forest",
  "sea", "night", "snow", "beach", "museum", "space", "deep", "desert", "fair", "party",
}
local all = {}
for theme in pairs(themes) do all[#all + 1] = theme end
table.sort(all)
return { of = function(unit) return units[(unit - 1) % #units + 1] end,
  pictures = function() return node { "bgs", fill = true, each(all, function(theme)
    return backdrop(theme, { theme, off = theme ~= "meadow" or nil })
  end) } end }
