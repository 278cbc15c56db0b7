#pragma once
#include "Classes/DBC/StaticDB_Gift.h"

int GiftTipText(u8 tip);                                                 // how it gives what it holds
std::string GiftChance(const T_GiftInfo& gift, const T_GiftItem& item);  // of one of its contents; "": no question
