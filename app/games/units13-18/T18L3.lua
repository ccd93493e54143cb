return include "traps" {}
