-- The AliGenie cashier is in front.
return (include "orderParts").waiting { run = { OrderAligeniePanel = {} } }
