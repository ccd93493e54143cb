return include "starcannon" {}
