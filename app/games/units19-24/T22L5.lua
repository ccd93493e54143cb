return include "doorcode" {}
