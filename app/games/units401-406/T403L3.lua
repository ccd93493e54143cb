return include "units19-24/crocodiles" { title = "鳄鱼大作战", art = "crocodile" }
