-- curtain(lesson {...}, strips): behind the title four lengths of cloth, or so many, fall in turn and vanish with it
local tones = { { "#FF8CA0", "#F0566F" }, { "#FFB25C", "#F58A2A" } }
return function(scene, strips)
  strips = strips or 4
  local wide = 1600 / strips
  table.insert(scene[2], 1, node { "mengban", fill = true, each(strips, function(i)
    local light, dark = table.unpack(tones[i % 2 + 1])
    local cloth = picture(wide + 2, 8, rect(0, 0, wide + 2, 8, 0, across(light, dark, light, dark, light)),
      { slice = { 1, 3, 1, 3 } })
    return node { tostring(i - 1), x = (i - (strips + 1) / 2) * wide, y = 60, w = wide + 2, h = 860, pic = cloth,
      node { y = -418, w = wide + 2, h = 24, pic = picture(8, 8, rect(0, 0, 8, 8, 0, "#FFD65C"), { slice = { 3, 3, 3, 3 } }) },
      run = { Anim = { clips = { drop = { y = { 0, 880, 0.6, 0, 0.75, 36, 0.9, 0 } } } } },
      anim = { 0.4 * (i - 1), "drop" } }
  end) })
  return scene
end
