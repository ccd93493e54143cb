return include "page" (5)
