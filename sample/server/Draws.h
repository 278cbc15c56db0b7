// Drawing from pools, whatever they are paid with.
#pragma once
#include "sample/server/Server.h"

namespace sample {

struct Chance {
    int hero;
    double weight = 0;
    int souls = 0;  // so many soul stones of his; 0: he comes himself
    int key = 0;
};
const Chance& draw(const std::vector<Chance>& pool);

int cardOf(int hero);  // the item that he comes as; 0: none
bool hasRoomForCards(Client& client, const std::vector<Chance>& pool, int draws);  // whoever comes
void giveCard(Client& client, int hero);
void giveSouls(Client& client, int hero, int count);
void sendDraw(Client& client, const Message& answer);  // it comes again when the connection fell silent meanwhile

}  // namespace sample
