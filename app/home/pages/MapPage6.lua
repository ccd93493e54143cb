return include "page" (6)
