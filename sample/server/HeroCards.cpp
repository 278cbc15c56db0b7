// Who was invited comes as soon as his answer is opened.
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"

USE(101) {
    constexpr int AtOnce = 10;
    if (count > AtOnce || sample::heroPlaces(client) < count) return false;
    const int card = item->IntAttribute("Id");
    sample::Message answer(2506, 606);
    answer.set<u16>(4, u16(card)).set<u16>(6, u16(sample::countOfItem(client, card) - count)).set<i16>(10, i16(count));
    for (int i = 0; i < count; ++i)
        sample::writeHero(client, answer, 56 + 24 * i, sample::addHero(client, item->IntAttribute("Data")));
    client.send(answer);
    return true;
}
