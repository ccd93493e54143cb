return include "refreshing" ("QBCacheDemo", "图片缓存 QBCache", "清空缓存")
