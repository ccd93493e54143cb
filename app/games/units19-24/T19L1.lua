return include "shooter" {}
