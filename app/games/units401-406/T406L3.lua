return include "units13-18/sliding" { title = "拼图大挑战", art = "framed-picture", timed = true }
