return include "page" (1)
