return include "units25-30/satellites" { title = "卫星大冒险", art = "satellite" }
