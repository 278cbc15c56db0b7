#pragma once
#include "Classes/DBC/StaticDB_Gift.h"

int GiftTipText(u8 tip);  // text that says whether the gift gives all its contents, or one by choice or chance
std::string GiftChance(const T_GiftInfo& gift, const T_GiftItem& item);  // of one of the contents; "": nothing to tell
