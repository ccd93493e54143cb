return include "sliding" {}
