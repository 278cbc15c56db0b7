#pragma once
#include "engine/Std.h"

// The round head of a hero or a pet that players choose for themselves; 0: the usual one. "" if there is no such head.
std::string AvatarPicture(u16 avatar);
