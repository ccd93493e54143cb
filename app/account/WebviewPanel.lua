return include "webPage" { isWebview = true }
