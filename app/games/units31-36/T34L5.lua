return include "merging" {}
