-- The ZuviRE cashier is in front.
return (include "orderParts").waiting { run = { OrderZuvirePanel = {} } }
