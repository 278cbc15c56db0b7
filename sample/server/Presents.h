#pragma once
#include "sample/server/Goods.h"

namespace sample {

bool hasRoom(Client& client, const std::vector<Goods>& goods);
void present(Client& client, const std::vector<Goods>& goods);  // gives them, and shows what they are

}  // namespace sample
