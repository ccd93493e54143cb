return include "planethop" { star = "StarCtrl" }
