#pragma once
#include "sample/server/Goods.h"

namespace sample {

bool hasRoom(Client& client, const std::vector<Goods>& goods);
std::string written(const std::vector<Goods>& goods);  // as letters carry them, and goods() reads them

bool canAward(Client& client, const std::vector<Goods>& goods);  // there is room, if only among the letters
// What finds no room comes by letter. False: there is none for that either.
bool deliver(Client& client, const std::vector<Goods>& goods);
void award(Client& client, const std::vector<Goods>& goods);    // what is won already: its letter may wait
void present(Client& client, const std::vector<Goods>& goods);  // gives them, and shows what they are

}  // namespace sample
