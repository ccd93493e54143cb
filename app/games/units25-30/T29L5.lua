local fleet, chase = include "fleet", include "mazechase"

return chase.lesson { clock = "clock", time = "timeText", time_up = "shijiandao",
  fleet.portal { "chuansongdian_spine", x = 573.5, y = -31 },
  node { "rockPreset1", pic = chase.rock, off = true }, node { "jiguang", pic = chase.shot, off = true, run = { T29L5Jiguang = {} } },
  fleet.blast("feichuanBaozhaTexiao"), fleet.blast("enemyBaozha", 120),
  node { "dituRoot", chase.floor, node { "rocks", x = 0 }, node { "correctArea", pic = chase.gate, off = true },
    node { "enemyRoot", each({ "coral", "leaf", "orange", "pink" }, function(c, i) return chase.enemy({ "diji" .. i }, c) end) } },
  node { "lasers", x = 0 }, fleet.runner { "feichuan", size = 70, off = true },
}
