-- None takes two hits: each gives one bullet back, and the stock would not last.
local faster, zigzag, plain = 0, 1, 2
return include "units31-36/cannon" { title = "翼龙来袭", art = "dragon-face", flyer = "PterosaurT402L2",
  kinds = { { skill = plain }, { skill = plain }, { skill = zigzag }, { skill = faster } } }
