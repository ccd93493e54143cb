return include "units25-30/meteors" { title = "流星大作战", art = "comet" }
