return include "units31-36/spacelanes" { title = "时空飞船", art = "milky-way", banners = true }
