#pragma once
#include "sample/server/Goods.h"

namespace sample {

bool hasRoom(Client& client, const std::vector<Goods>& goods);
std::string written(const std::vector<Goods>& goods);  // as a text, which letters carry and goods() reads

bool canAward(Client& client, const std::vector<Goods>& goods);  // true if bag or mailbox has room
// Gives goods. Those that don't fit come by letter; false: the mailbox is full, too.
bool deliver(Client& client, const std::vector<Goods>& goods);
void award(Client& client, const std::vector<Goods>& goods);    // for goods won already: their letter may wait
void present(Client& client, const std::vector<Goods>& goods);  // the same, and shows goods that come at once
void show(Client& client, const std::vector<Goods>& goods);     // what the player has just been given

}  // namespace sample
