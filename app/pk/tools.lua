-- The three tools of a battle, as the shop shows them.
local props = dofile("assets/pictures/prop.lua")
return { tips = props.QB_prop_tsys, double = props.QBprop_qbjbmfb, shield = props.QB_prop_mkqbjp }
