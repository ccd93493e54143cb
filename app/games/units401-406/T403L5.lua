local mine = include "mine"
return lesson { theme = "desert", title = "挖矿大赛", art = "pick", intro = mine.ask, remote = mine.remote, banners = true, voices = mine.voices,
  sounds = mine.sounds, mine.pit {} }
