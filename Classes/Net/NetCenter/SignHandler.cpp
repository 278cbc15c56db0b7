#include "Classes/Net/NetCenter/SignHandler.h"

#include "Classes/Logic/Task/Player_CashReward.h"
#include "Classes/Net/Message.h"

void RequestSignInfo() { sendQuestion<1650, 16>(me()); }
void RequestSignUp(int day, E_SignUp kind) { send<1653, 24>(me(), put<20, u8>(day), put<21, u8>(kind)); }
void RequestSignReward(u8 reward) { send<1655, 24>(me(), put<20, u8>(reward)); }

RESP(1651, SignInfo, Player_CashReward);
RESP(1652, SignInfoUpdate, Player_CashReward);
RESP(1654, SignUp, Player_CashReward);
RESP(1656, SignReward, Player_CashReward);
