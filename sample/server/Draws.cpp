/*
 * Turns the lottery tables into weighted prizes and hands over heroes as cards or soul stones.
 * prizesOf looks up the pool numbers of a lottery and passes them to prizesIn, whose weights the
 * draw template sets against a random ticket. cardOf and heroOfCard translate between hero and
 * item through HeroMatchProps, with 0 for no match. Soul stones are counted by hero in the
 * player's JSON: giveSouls adds to them, and the handler at the end reports them all.
 */
#include "sample/server/Draws.h"

#include <random>
#include <sstream>

#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Items.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;

// The pointers lead into the list, so they hold only as long as it exists and stays unchanged.
std::vector<const Json::Value*> sample::shuffled(const Json::Value& list) {
    std::vector<const Json::Value*> all;
    for (const Json::Value& one : list) all.push_back(&one);
    std::ranges::shuffle(all, dice());
    return all;
}

double sample::ticket(double sum) { return std::uniform_real_distribution<double>(0, sum)(sample::dice()); }

// A lottery has several pools, each with its share of the draws. All prizes in a pool are equally likely.
std::vector<sample::Prize> sample::prizesOf(const char* lottery) {
    return prizesIn(table("PoolSetting")->Attribute(lottery));
}

std::vector<sample::Prize> sample::prizesIn(const std::string& numbers) {
    std::vector<Prize> all;
    std::istringstream pools(numbers);
    for (std::string pool; std::getline(pools, pool, ',');) {
        std::vector<Prize> in;
        double share = 0;
        for (Row row : table("PoolSetting")) {
            if (row->IntAttribute("Type") != std::stoi(pool)) continue;
            share = std::max(share, row->DoubleAttribute("RuleWeight"));
            in.push_back({{row->IntAttribute("RewardType"), row->IntAttribute("RewardID"), row->IntAttribute("Num")}});
        }
        // The prizes split the pool's share evenly: a share of 30 over 4 prizes gives each a
        // weight of 7.5. A pool without rows adds nothing.
        for (Prize& prize : in) prize.weight = share / double(in.size());
        all.insert(all.end(), in.begin(), in.end());
    }
    return all;
}

int sample::cardOf(int hero) {
    Row card = findRow(table("HeroMatchProps"), hero);
    return card ? card->IntAttribute("PropsId") : 0;
}

int sample::heroOfCard(int card) {
    Row hero = findRow(table("HeroMatchProps"), card, "PropsId");
    return hero ? hero->IntAttribute("Id") : 0;
}

bool sample::hasRoomForCards(Client& client, const std::vector<Chance>& pool, int draws) {
    // Each draw could bring the same hero, so every single card needs room for all the draws. Soul
    // stones take no room.
    return std::ranges::all_of(pool, [&](const Chance& chance) {
        if (chance.souls) return true;
        const int card = cardOf(chance.hero);
        if (!infoOfItem(card))
            fprintf(stderr, "server: hero %d has no card, an item that HeroMatchProps.xml names\n", chance.hero);
        return roomForItem(client, card) >= draws;
    });
}

void sample::giveCard(Client& client, int hero) {
    if (const int card = cardOf(hero)) giveItem(client, card, 1);
}

void sample::noteDraws(Client& client, int heroes) {
    constexpr int Reveal = 8;
    did(client, "hero.drawn", heroes);
    client.powerTime = client.server.now() + Reveal;
}

void sample::giveSouls(Client& client, int hero, int count) {
    Json::Value& souls = client.player()["souls"][std::to_string(hero)];
    sample::addTo(souls, count);
    // The message carries the new total, not the number just added.
    client.send(Filled<MSG_RESP_UPDATE_HEROMANUAL>({.id = u16(hero), .count = u16(souls.asUInt())}));
}

GOODS(11) {
    sample::giveSouls(client, goods.id, goods.amount);
    return true;
}

ENTER(souls) {
    const Json::Value& souls = client.player()["souls"];
    Filled<MSG_RESP_HEROMANUALINFO> told;
    for (const std::string& hero : souls.getMemberNames())
        told->chips({.id = u16(std::stoi(hero)), .count = u16(souls[hero].asUInt())});
    client.send(told);
}
