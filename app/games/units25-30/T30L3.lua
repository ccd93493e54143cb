return include "lasercards" {}
