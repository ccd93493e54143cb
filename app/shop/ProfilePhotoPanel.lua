-- The personal centre's tab of heads.
return include "wardrobeTab" { class = "ProfilePhotoPanel", scroll = "ProfilePhotoScroll", words = "选一个喜欢的头像" }
