return include "page" (4)
