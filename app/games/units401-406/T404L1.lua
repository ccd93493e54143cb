return include "units31-36/cages" { title = "魔术笼子", art = "top-hat" }
