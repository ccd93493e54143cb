return node { fill = true, run = { LockPanel = {} }, include "lock" }
