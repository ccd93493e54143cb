local faster, zigzag, plain = 0, 1, 2
return include "cannon" { flyer = "FeiLongT36L1",
  kinds = { { skill = plain }, { skill = zigzag }, { skill = faster }, { skill = plain, maxLife = 2 } } }
