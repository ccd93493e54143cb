return include "units31-36/river" { title = "河上大决战", art = "sailboat" }
