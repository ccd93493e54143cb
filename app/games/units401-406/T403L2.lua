return include "units19-24/car_sums" { title = "算式飞车", art = "automobile" }
