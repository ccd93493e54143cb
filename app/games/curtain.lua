-- curtain(lesson {...}): behind the title four lengths of cloth fall, one after the other, and vanish with it
local tones = { { "#FF8CA0", "#F0566F" }, { "#FFB25C", "#F58A2A" } }
return function(scene)
  table.insert(scene[2], 1, node { "mengban", fill = true, each(4, function(i)
    local light, dark = table.unpack(tones[i % 2 + 1])
    local cloth = picture(402, 8, rect(0, 0, 402, 8, 0, across(light, dark, light, dark, light)),
      { slice = { 1, 3, 1, 3 } })
    return node { tostring(i - 1), x = (i - 2.5) * 400, y = 30, w = 402, h = 800, pic = cloth,
      node { y = -388, w = 402, h = 24, pic = picture(8, 8, rect(0, 0, 8, 8, 0, "#FFD65C"), { slice = { 3, 3, 3, 3 } }) },
      run = { Anim = { clips = { drop = { y = { 0, 820, 0.6, 0, 0.75, 36, 0.9, 0 } } } } },
      anim = { 0.4 * (i - 1), "drop" } }
  end) })
  return scene
end
