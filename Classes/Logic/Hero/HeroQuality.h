#pragma once
#include "engine/Std.h"

// What T_HeroInfo::Quality says of heroes and pets.
enum E_HeroQuality : u8 { Quality_Green, Quality_Blue, Quality_Purple, Quality_Red };
