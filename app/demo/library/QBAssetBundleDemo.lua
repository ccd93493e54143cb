return include "refreshing" ("QBAssetBundleDemo", "资源包里的图片 QBAssetBundleLoader", "删除存下的图片")
