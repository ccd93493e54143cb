return include "dance" { node { "successPar", x = 280, y = 40, off = true, run = { Particles = { kind = 0, count = 40 } } } }
