return include "cages" {}
