return include "prizeWall" { run = { RewardPanel = { view = ref "RewardScroll" } }, scroll = "RewardScroll" }
