return include "units25-30/turret" { title = "炮台保卫战", art = "satellite-antenna" }
