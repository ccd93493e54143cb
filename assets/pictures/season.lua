-- The prizes of a season; assets/columns/seasons.json says which place wins which.
return { cup = stored("trophy", 220), cup_pale = picture(220, 220, '<g opacity=".3">' .. art("trophy", 110, 110, 220) .. "</g>"),
  second = stored("2nd-place-medal", 220), third = stored("3rd-place-medal", 220),
  medal = stored("sports-medal", 220) }
