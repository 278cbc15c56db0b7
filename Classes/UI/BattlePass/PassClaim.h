#pragma once
#include "Classes/DBC/ResInfo.h"

// Claims what levels of a pass have brought, if there is room for all of it. Some of the rest may be lost, if the user
// says so.
void ClaimPass(const std::vector<TypeResInfoBig>& rewards, void (*claim)());
