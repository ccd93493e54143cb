return include "runner" {}
