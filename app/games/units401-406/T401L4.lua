return include "units25-30/planethop" { title = "星球大跳跃", art = "ringed-planet", star = "T401L4StarCtrl" }
