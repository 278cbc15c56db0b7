/*
 * Hands the tower defence pass's state from the server to Player_TowerPass.
 */
#include "Classes/Net/NetCenter/TowerPassHandler.h"

#include "Classes/Logic/Towers/Player_TowerPass.h"
#include "Classes/Net/Message.h"

RESP(3954, GCSBPInfo, Player_TowerPass);
