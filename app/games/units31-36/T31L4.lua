local mine = include "mine"
return lesson { theme = "desert", intro = mine.ask, remote = mine.remote, banners = true, voices = mine.voices, sounds = mine.sounds, mine.pit {} }
