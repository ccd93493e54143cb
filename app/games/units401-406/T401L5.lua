return include "units31-36/spacelanes" { title = "时空飞船", art = "alarm-clock", banners = true }
