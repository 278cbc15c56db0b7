#pragma once
#include "Classes/UI/Common/RankingBoard.h"

union MSG_RESP_INSTANCE_RANK;

std::string BattleName(int battle);                  // "2-5": the fifth battle of the second level; "": no such battle
std::string BattleTime(u32 ms, bool hasEnd = true);  // hasEnd: a time that is too long to count gives ""
std::vector<Ranked> RanksOf(const MSG_RESP_INSTANCE_RANK& page);  // "value" and "secondValue" as in the message
