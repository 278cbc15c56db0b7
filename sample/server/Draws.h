// Drawing from pools, in every mode and for every price.
#pragma once
#include "sample/server/Goods.h"

namespace sample {

struct Chance {
    int hero;
    double weight = 0;
    int souls = 0;  // soul stones of the hero; 0: the hero himself
    int key = 0;
};

struct Prize {
    Goods goods;
    double weight = 0;
};
std::vector<Prize> prizesOf(const char* lottery);       // with the chances that the game shows
std::vector<Prize> prizesIn(const std::string& pools);  // by their numbers

std::vector<const Json::Value*> shuffled(const Json::Value& list);  // where not all can be shown, others are each time

double ticket(double sum);
template <class Each>
const Each& draw(const std::vector<Each>& pool) {
    double sum = 0;
    for (const Each& each : pool) sum += each.weight;
    double at = ticket(sum);
    for (const Each& each : pool)
        if ((at -= each.weight) < 0) return each;
    return pool.back();
}

int cardOf(int hero);      // the item that gives the hero; 0: none
int heroOfCard(int card);  // 0: the item is no card
bool hasRoomForCards(Client& client, const std::vector<Chance>& pool, int draws);  // whichever heroes are drawn
void giveCard(Client& client, int hero);
void noteDraws(Client& client, int heroes);  // for tasks; the battle power waits until the player has seen who came
void giveSouls(Client& client, int hero, int count);

}  // namespace sample
