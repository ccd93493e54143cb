return include "prizeWall" { run = { MadalHallPanel = { view = ref "MadalHallScroll" } }, scroll = "MadalHallScroll" }
