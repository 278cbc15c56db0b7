#pragma once
#include "sample/server/Server.h"
#include "sample/server/Table.h"

namespace sample {

Row infoOfItem(int item);  // null: there is no such item
int countOfItem(Client& client, int item);
void giveItem(Client& client, int item, int count);
bool takeItem(Client& client, int item, int count);  // false: there are not so many

}  // namespace sample
