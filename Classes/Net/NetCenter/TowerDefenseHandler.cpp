#include "Classes/Net/NetCenter/TowerDefenseHandler.h"

#include "Classes/Net/Message.h"

void RequestBuyStrength(int kind, int flag) { sendOperation(15, kind, flag); }
void RequestTDAFKReward(int kind, int flag) { sendOperation(18, kind, flag); }
void RequestTDDailyReward(int kind, int value) { sendOperation(20, kind, value); }
void RequestELTaskGetReward(int task, int way) { send<4345, 24>(me(), put<18, u16>(task), put<20, u8>(way)); }
void RequestGCSELInfo() { send<1083, 103>(put<92, u32>(1)); }
