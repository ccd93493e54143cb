return include "webPage" {}
