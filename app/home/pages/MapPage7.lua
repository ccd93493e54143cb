return include "page" (7)
