return include "units31-36/search_boards" { title = "火眼金睛", art = "magnifying-glass-tilted-left", include "units31-36/timeout" "TimeOver" }
