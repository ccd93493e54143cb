return include "units13-18/traps" { title = "数字闯机关", art = "abacus", timed = true }
