return include "units31-36/spacelanes" { title = "时空飞船", art = "flying-saucer", banners = true }
