local fleet, chase = include "units25-30/fleet", include "units25-30/mazechase"

return chase.lesson { title = "迷宫追击", art = "alien-monster", clock = "clock", time = "RemainTime", time_up = "TimeOverImg",
  fleet.portal { "Teleporter", x = 573, y = -31, off = true },
  node { "Prefab", node { "RockPrefab", pic = chase.rock, off = true }, node { "BulletPrefab", pic = chase.shot, off = true, run = { BulletT406L1 = {} } },
    fleet.runner { "PlayerPrefab", size = 70, off = true, clips = { xiaoshi = { scale = { 0, 1, .5, 1, 1.1, 0 } } }, also = { PlayerT406L1 = {} } },
    fleet.blast("PlayerExplode"), fleet.blast("EnemyExplode", 120),
    node { "enemyPrefabList", each({ "coral", "leaf", "orange", "pink" }, function(c) return chase.enemy({ "Enemy", also = { EnemyT406L1 = {} } }, c) end) } },
  node { "mazeTrans", chase.floor, node { "Walls", x = 0 }, node { "EndCollider", pic = chase.gate, off = true }, node { "Enemys", x = 0 }, node { "Bullets", x = 0 }, node { "Players", x = 0 } },
}
