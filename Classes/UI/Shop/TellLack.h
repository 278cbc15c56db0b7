// Tells the player what he has too little of.
#pragma once
#include "Classes/DBC/ResInfo.h"

void TellLackOf(const std::string& name);
void TellLack(u16 resource);
void TellLack(const TypeResInfoBig& goods);
