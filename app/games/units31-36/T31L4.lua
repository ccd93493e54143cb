local mine = include "mine"
return lesson { theme = "desert", intro = mine.ask, banners = true, voices = mine.voices, sounds = mine.sounds, mine.pit {} }
