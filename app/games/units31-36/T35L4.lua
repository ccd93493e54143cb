return include "search_boards" {}
