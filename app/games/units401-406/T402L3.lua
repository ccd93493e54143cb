return include "units25-30/lasercards" { title = "极速翻牌", art = "high-voltage" }
