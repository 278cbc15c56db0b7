/*
 * Draws a prize row by weight, and sends won prizes as a single letter in which they are gathered
 * into heaps. Without prizes there is no letter.
 */
#include "sample/server/Lotteries.h"

#include "sample/server/Draws.h"
#include "sample/server/Heaps.h"
#include "sample/server/Mail.h"
#include "sample/server/Presents.h"

sample::Row sample::drawRow(const std::vector<Row>& rows, const char* weight) {
    struct Lot {
        Row row;
        double weight;
    };
    std::vector<Lot> lots;
    // A row whose weight is missing, 0 or negative can't be drawn at all.
    for (Row row : rows)
        if (const double part = row->DoubleAttribute(weight); part > 0) lots.push_back({row, part});
    return lots.empty() ? nullptr : draw(lots).row;
}

void sample::mailPrizes(Client& client, const char* title, const std::vector<Goods>& prizes) {
    std::vector<Goods> heaps;
    for (const Goods& prize : prizes) addToHeap(heaps, prize);
    if (!heaps.empty())
        send(client.server, client.user, {.title = title, .body = "You have won this.", .goods = written(heaps)});
}
