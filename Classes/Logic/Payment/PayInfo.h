#pragma once
#include "engine/Std.h"

// The means in which a price is paid.
enum E_PayInfoType : int {
    Pay_Money = 1,
    Pay_Crystal = 2,
    Pay_Credit = 3,
    Pay_HeroClip = 5,
    Pay_ConsortiaWealth = 7,
    Pay_OwnConsortiaWealth = 8,
    Pay_Item = 9,
    Pay_Diamond = 10,
    Pay_Resource = 11,
};

struct PayInfo {
    E_PayInfoType type = Pay_Money;
    i32 amount = 0;
    i32 remain = 0;    // what the player has left; below 0: the missing amount
    i32 exchange = 0;  // starlight that makes up for the missing amount
    i32 item = 0;
};
