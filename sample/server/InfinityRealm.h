// The infinity realm. Its season takes an hour: a minute to form teams, then they explore, and at last places are paid.
//
// state["realm"]: {season, last: team, isPaid, teams: {id: {id, name, isFolks: neighbours founded it, isChoosing: its
//   leader decides who joins, hasSetOut, members: [user, the leader first], applicants: [user], invited: [user],
//   next: when a neighbour comes or acts, reports: [[time, event, layer, team's points, value, user]],
//   enemies: [[user, time, the team held out]]}}}
// player["realm"]: {season, layer, bosses, stamina, since, points: for his team,
//   event: {id, foes: [[place, hero, level, skill, left, most]], rival: user}, buff: [id, rounds], crystals: [6],
//   cards: [12], shop: {until, goods: [[id, bought]]}, pause: until, notice, helps: {used, until},
//   thanks: rewards for help that wait, safe: until, attacked}
// player["realmLineUp"]: [[hero, cell]]; player["realmItems"]: by reward
#pragma once
#include "Classes/Net/NetCenter/InfinityRealmHandler.h"
#include "sample/server/Goods.h"
#include "sample/server/Referee.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"

namespace sample::realm {

constexpr int Game = 3;  // its number among the mini-games, whose pass, gifts and tasks it uses
constexpr Json::ArrayIndex Places = 4, Fighters = 6, Cards = 12;
constexpr int Layers = 3;
enum E_Phase : u8 { Gathering = 1, Exploring = 2, Settling = 4 };
enum E_Item { StaminaItem = 56, KillItem, UnlockItem };
enum E_Result : u8 { Done = 0, HasTeam = 7, NoRoom = 8, NotNow = 11, TooLittle = 12, OnItsWay = 14, BadName = 22 };
extern const Season season;

// ---- the table
Row settings();
Row layerOf(const Json::Value& player, int layer);  // the row for the player's battle power; null: there is none
Row eventOf(int id);
int kindOf(Row event);

// ---- a player
Json::Value& own(Server& server, const std::string& user);
inline Json::Value& own(Client& client) { return own(client.server, client.user); }
int layerOf(Server& server, const std::string& user);
int pointsOf(Server& server, const std::string& user);  // points that the player has won for his team
int items(Client& client, E_Item item);
void changeItems(Client& client, E_Item item, int by);
int stamina(Client& client);
void changeStamina(Client& client, int by);
LineUp lineUpOf(Server& server, const std::string& user);  // nobody, if the player hasn't chosen any

void tell(Client& client);                               // everything
void sync(Client& client);                               // the values that change during play
void syncTeam(Server& server, const std::string& user);  // to all members who are in the game

// ---- teams
void settle(Server& server);                                   // pays the last season's places, once
Json::Value* teamOf(Server& server, const std::string& user);  // null: the player has none
MSG_IR_TEAM_INFO teamEntry(Server& server, const std::string& user);
bool isFull(const Json::Value& team);
void report(Server& server, const std::string& user, int event, int teamPoints, int value);
void noteEnemy(Server& server, const std::string& user, const std::string& enemy, bool heldOut);
std::vector<std::string> rivalsOf(Client& client);  // the likeliest first
void tickTeam(Client& client);

E_Result found(Client& client, const std::string& name, bool isChoosing);
E_Result join(Client& client, int team, bool isInvited);
E_Result joinAny(Client& client, const std::vector<int>& teams);
E_Result leave(Client& client, const std::string& user);  // "": the player himself
E_Result choose(Client& client, bool isChoosing);
E_Result judge(Client& client, const std::vector<std::string>& users, bool accepts);

// ---- the player's way through the realm
MSG_IR_EVENT_STATE encounterEntry(Server& server, const std::string& user);
E_Result explore(Client& client);
E_Result run(Client& client);
E_Result survey(Client& client, bool takesNewGoods, MSG_RESP_IR_OPERATE& answer);
E_Result attack(Client& client, const std::string& helper, bool kills, MSG_RESP_IR_OPERATE& answer);
E_Result turnCard(Client& client, size_t card, MSG_RESP_IR_OPERATE& answer);
E_Result unlock(Client& client, bool withItems);
E_Result takeThanks(Client& client, MSG_RESP_IR_OPERATE& answer);
E_Result buy(Client& client, Json::ArrayIndex goods);
void beAttacked(Client& client);  // sometimes a neighbour attacks the player

}  // namespace sample::realm
