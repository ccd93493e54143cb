-- Served as gameprimaryt10000l1.ab.
return node { "GamePrimaryT10000L1", size = 200, node { pic = "teddy-bear", size = 200, anim = "pop" } }
