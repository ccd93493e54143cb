return include "clouds" {}
