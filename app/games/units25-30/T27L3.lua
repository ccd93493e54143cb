return include "meteors" {}
