-- All places of the course; one of them shows.
local all = {}
for theme in pairs(themes) do all[#all + 1] = theme end
table.sort(all)
return node { "bgs", fill = true, each(all, function(theme)
  return backdrop(theme, { theme, fill = true, run = { Picture = { covers = true } }, off = theme ~= "meadow" or nil })
end) }
