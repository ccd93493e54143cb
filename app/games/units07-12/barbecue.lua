-- The foods of the barbecue, as drawings, and its grill.
local props = include "props"
local stick = "#C08A4A"

local foods = {
  jitui = props.stock "poultry-leg", qiezi = props.stock "eggplant", shenghao = props.stock "oyster", xia = props.stock "shrimp",
  yu = props.stock "fish", tudou = props.stock "potato", xianggu = props.stock "brown-mushroom",
  regou = props.stock "hot-dog",
  -- Also known by its outline alone: a long cob between two leaves
  yumi = turn(24, 50, 50, props.drawing(path("M50 2 Q72 10 70 52 Q68 80 50 84 Q32 80 30 52 Q28 10 50 2z", "#FFCB2E"))
    .. stroke("M41 12 V78 M50 6 V82 M59 12 V78 M33 24 H67 M31 36 H69 M31 48 H69 M32 60 H68", "#E39A12", 2.5)
    .. props.drawing(path("M50 98 Q10 88 12 40 Q34 52 50 98z", "#4DB84F"), path("M50 98 Q90 88 88 40 Q66 52 50 98z", "#3FA548"))),
  jichi = props.drawing(path("M8 34 Q14 14 34 26 L56 50 Q66 24 92 14 Q98 16 94 26 Q84 44 78 72 Q70 92 48 84 L14 54 Q4 46 8 34z", "#F2A93B"))
    .. stroke("M22 46 l10 -10 M34 58 l10 -10 M48 70 l10 -10", "#A85A1E", 4),
  rouchuan = stroke("M8 92 L92 8", stick, 6) .. props.drawing(times(3, function(i)
    return turn(45, 16 + i * 19, 84 - i * 19, rect(-2 + i * 19, 72 - i * 19, 36, 24, 8, "#A8552E"))
  end)),
  -- Straight and dark: no shrimp looks like that
  xiangchang = props.drawing(stroke("M20 78 L80 24", "#C2392B", 27), path("M10 87 L-3 86 L5 99z M90 15 L95 3 L103 16z", "#A32C22"))
    .. stroke("M29 57 l9 10 M44 44 l9 10 M59 31 l9 10", "#FFC2A8", 3.5),
}

local function grill(w, h, c)
  return picture(w, h + 70, group(clay { rim = 6, drop = 6 }, stroke(("M50 %g L34 %g M%g %g L%g %g"):format(h - 20, h + 60, w - 50, h - 20, w - 34, h + 60),
    "#7F74B0", 16), rect(0, 0, w, h, 28, c)) .. rect(12, 12, w - 24, h - 34, 18, glow("#FFF3D6", "#FFD9A8"))
    .. times(w // 30 - 1, function(i) return rect(i * w / (w // 30) - 2, 12, 4, h - 34, 0, "#B9A6C4", 'opacity=".55"') end), { pad = 20 })
end

return { foods = foods, grill = grill }
