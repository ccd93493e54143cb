return include "units19-24/torpedoes" { title = "鱼雷大作战", art = "blowfish" }
