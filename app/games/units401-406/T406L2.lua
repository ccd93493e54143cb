local time = include "units31-36/timeout" "TimeOver"
time[1].y = time[1].y + 9  -- clear of the uppermost shelf
return include "units31-36/search_boards" { title = "火眼金睛", art = "magnifying-glass-tilted-left", time }
