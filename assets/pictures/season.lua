-- The prizes of a season; assets/columns/seasons.json says which place wins which.
return { cup = stored("trophy", 220), bear = stored("teddy-bear", 220), puzzle = stored("puzzle-piece", 220),
  books = stored("books", 220) }
