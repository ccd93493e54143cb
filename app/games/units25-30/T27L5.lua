return include "turret" {}
