return include "car_sums" {}
