return include "units07-12/clouds" { title = "穿越雷雨云", art = "cloud-with-lightning" }
