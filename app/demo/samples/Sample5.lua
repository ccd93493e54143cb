-- Served as 5.ab.
return node { "5", pic = "fox", size = 250 }
