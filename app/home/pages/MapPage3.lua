return include "page" (3)
