/*
 * Sends the requests to raise a hero's divinity, cast an effect and accept it as operations under
 * the number 55, all answered by 3382, and hands 3380 and 3382 to Player_Divinity.
 */
#include "Classes/Net/NetCenter/DivinityHandler.h"

#include "Classes/Net/Message.h"

constexpr u32 Divinity = 55;

void RequestDivinityUpGrade(int hero, u32 level) {
    sendOperation<3382>(Divinity, DivinityOperation_Level, hero, level);
}
void RequestDivinityCastPre(int hero, u32 tier) { sendOperation<3382>(Divinity, DivinityOperation_Cast, hero, tier); }
void RequestDivinityCast(int hero, u32 tier, u8 slot) {
    sendOperation<3382>(Divinity, DivinityOperation_Take, hero, tier, slot);
}

RESP(3380, DivinityInfo, Player_Divinity);
RESP(3382, DivinityOperate, Player_Divinity);
