return include "river" {}
