#pragma once
#include "Classes/UI/Common/RankingBoard.h"

union MSG_RESP_INSTANCE_RANK;

std::string BattleName(int battle);                  // "2-5": the fifth of the second level; "": there is none
std::string BattleTime(u32 ms, bool hasEnd = true);  // hasEnd: "" for one so long that it doesn't count
std::vector<Ranked> RanksOf(const MSG_RESP_INSTANCE_RANK& page);  // "value" and "secondValue" as in the message
