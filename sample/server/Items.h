#pragma once
#include "sample/server/Server.h"

namespace sample {

int countOfItem(Client& client, int item);
void giveItem(Client& client, int item, int count);
bool takeItem(Client& client, int item, int count);  // false: there are not so many

}  // namespace sample
