return include "units19-24/doorcode" { title = "密码大门", art = "locked-with-key" }
