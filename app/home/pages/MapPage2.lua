return include "page" (2)
