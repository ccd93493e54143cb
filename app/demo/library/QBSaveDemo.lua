return include "refreshing" ("QBSaveDemo", "图片存盘 QBSave", "删除存下的图片")
