return include("cardParts").tall "SharePanel"
