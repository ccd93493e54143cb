return include "satellites" {}
