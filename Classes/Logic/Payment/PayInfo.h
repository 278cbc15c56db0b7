#pragma once
#include "engine/Std.h"

// What a price is paid in.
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
    i32 remain = 0;    // what the user has left; below 0 he lacks it
    i32 exchange = 0;  // credit that makes up for that
    i32 item = 0;
};
