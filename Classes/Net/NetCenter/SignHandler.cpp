/*
 * Asks for the sign-in diary, signs up for a day or claims a reward, and hands the four kinds of
 * answer to Player_CashReward.
 */
#include "Classes/Net/NetCenter/SignHandler.h"

#include "Classes/Logic/Task/Player_CashReward.h"
#include "Classes/Net/Message.h"

void RequestSignInfo() { sendQuestion(Mine<1650, 16>{}); }
// Day and kind each shrink to the one byte the record has for them.
void RequestSignUp(int day, E_SignUp kind) { send(MSG_REQUEST_SIGNUP{.day = u8(day), .kind = u8(kind)}); }
void RequestSignReward(u8 reward) { send(MSG_REQUEST_SIGNREWARD{.reward = reward}); }

RESP(1651, SignInfo, Player_CashReward);
RESP(1652, SignInfoUpdate, Player_CashReward);
RESP(1654, SignUp, Player_CashReward);
RESP(1656, SignReward, Player_CashReward);
