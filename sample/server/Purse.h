#pragma once
#include <span>

#include "Classes/Net/NetCenter/RoleHandler.h"
#include "sample/server/Server.h"

namespace sample {

// What is counted, by its number in message 1006.
enum E_Kind : u8 {
    Money = 0,
    Honour = 1,
    Crystal = 2,
    Credit = 3,
    HeroClips = 5,
    AllianceWealth = 6,
    Merit = 8,
    BlueEssence = 9,
    Loyalty = 11,
    RedEssence = 16,
    AlliancePoints = 17,
    VictoryBadges = 18,
    Reputation = 20,
    RuneMoney = 22,
    Diamonds = 36,
    GreedChips = 37,
    GreedAsh = 38,
    PassPoints = 48,
};

struct Resource {
    E_Kind kind;
    const char* name;                    // in player()
    u32 MSG_DBSERVER_ROLEINFO::*inRole;  // null: another message tells it
    u8 reward;                           // its number in rewards and costs; 0: none
};
std::span<const Resource> resources();

Message amountMessage(u8 kind, i32 amount);  // sets the client's amount; change() sends it
int amount(Client& client, E_Kind kind);
void change(Client& client, E_Kind kind, int by);
bool pay(Client& client, E_Kind kind, int price, bool withCredit);  // credit may make up for what is missing

}  // namespace sample
