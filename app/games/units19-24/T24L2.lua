return include "crocodiles" {}
