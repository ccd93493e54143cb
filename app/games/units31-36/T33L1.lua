return include "spacelanes" {}
