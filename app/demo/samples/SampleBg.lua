-- Served as bg.ab: a bundle with a picture named like its file.
return node { "bg", pic = "sunrise-over-mountains", size = 250 }
