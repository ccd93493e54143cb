return include "lights" {}
