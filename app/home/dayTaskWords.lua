-- What the button for the day's task says, on the map and in its guide: include "home/dayTaskWords". The remote's ring
-- lies round the words alone, for another button stands beside the friend, and the screen ends below.
local ring = focus(220, 88, 37)
ring.x, ring.y = 6, -20
return { ring, button { text = "今日任务", w = 220, h = 88, x = 6, y = -20, button = false } }
