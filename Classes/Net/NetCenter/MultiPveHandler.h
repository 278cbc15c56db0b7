#pragma once

void MultiPve_RequestRoomBattleExit();
