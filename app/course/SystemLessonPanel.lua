-- The whole course.
return include("lessonList").page { class = "SystemLessonPanel", fields = {}, title = "欢乐动物园", pitch = 312 }
