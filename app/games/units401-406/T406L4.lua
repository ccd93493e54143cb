return include "units31-36/merging" { title = "数字大合并", art = "input-numbers", include "units31-36/timeout" "GameTimeOver" }
