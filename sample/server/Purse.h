#pragma once
#include "sample/server/Server.h"

namespace sample {

enum E_Kind : u8 { Money = 0, Crystal = 2, Credit = 3 };

void change(Client& client, E_Kind kind, int by);
bool pay(Client& client, E_Kind kind, int price, bool withCredit);  // credit may make up for what is missing

}  // namespace sample
