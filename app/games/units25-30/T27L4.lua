return include "numberedship" {}
