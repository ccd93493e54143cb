return include "units31-36/merging" { title = "数字大合并", art = "abacus", include "units31-36/timeout" "GameTimeOver" }
