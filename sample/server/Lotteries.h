// Common parts of the event hub's lotteries. Prizes are rows with a Reward and a Weight; the preview
// shows the same rows.
#pragma once
#include "sample/server/Goods.h"
#include "sample/server/Table.h"

namespace sample {

Row drawRow(const std::vector<Row>& rows, const char* weight = "Weight");  // null: none weighs anything
void mailPrizes(Client& client, const char* title, const std::vector<Goods>& prizes);

}  // namespace sample
