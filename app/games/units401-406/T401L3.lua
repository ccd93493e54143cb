return include "units25-30/numberedship" { title = "数字飞船战", art = "rocket" }
