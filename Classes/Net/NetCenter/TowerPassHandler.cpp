#include "Classes/Net/NetCenter/TowerPassHandler.h"

#include "Classes/Logic/TowerDefence/Player_TowerPass.h"
#include "Classes/Net/Message.h"

RESP(3954, GCSBPInfo, Player_TowerPass);
