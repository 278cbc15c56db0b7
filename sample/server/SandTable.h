// The sand table of each player: player["sand"] is
//   {exp, stamina, since: when it last grew, told: what he knows of it, plot: where his hero stands,
//    wells: {plot: {level, stored, since}}, events and monsters: {plot: {id, done: when}}, fixed: {plot, done},
//    chest: {plot, until, slots: [[item, count]]}, shop: {until, goods: [{id, item, count, currency, price, sold}]},
//    isShopOffered, buff, next: when something turns up, boss: {id, until, lost, points, boxes: [numbers]},
//    attacks: {count, since, told}, rests: {friend: until}, battle: {kind, ...}, defeat: team}
// Fields that one player holds at a time are everybody's: server.state["sandFields"] is
//   {plot: {owner, since, stored, exp}}.
#pragma once
#include "Classes/Net/NetCenter/SandTableHandler.h"
#include "sample/server/Regrowth.h"
#include "sample/server/Table.h"

namespace sample::sand {

enum E_Kind { Start, Well, Field, Event, Monsters, Function };
constexpr int Plots = 81, Sides = 9;

int kindOf(int plot);
Json::Value& of(Client& client);
int level(Client& client);
int topStamina(Client& client);
Regrowth staminaOf(Client& client);
std::vector<int> openPlots(Client& client, int kind);  // open plots of this kind
void learn(Client& client, int exp);                   // a new level also tells what stands on its plots
void tell(Client& client);                             // the player's place and stamina
void tellEvents(Client& client);                       // and the monsters
Json::Value& field(Server& server, int plot);
MSG_RESP_SANDTABLEPVPFIELD_TEMP fieldEntry(Client& client, int plot);
int plotOfField(i64 id);  // -1: not a field's id
void takeField(Server& server, int plot, const std::string& owner);
void tellBoss(Client& client);
void tellAttacks(Client& client);
constexpr int Protection = 300, ProtectionThere = 4 * 3600;  // seconds here, and in the client

}  // namespace sample::sand
