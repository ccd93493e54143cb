return include("cardParts").tall "SignShareImage"
