return include "torpedoes" {}
