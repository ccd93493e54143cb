return include "units19-24/shooter" { title = "野猪大作战", art = "water-pistol" }
