// Messages to players who look at the map of a war between alliances or nations.
#pragma once
#include "Classes/Net/NetCenter/GuildWarHandler.h"
#include "sample/server/GuildWar.h"

namespace sample::war {

void tellSeason(Client& client, E_Kind kind, bool isForWorld);
void tellWorld(Client& client, World& world);  // the whole world, when the player opens it
void tellLots(Server& server, const World& world, const std::vector<int>& lots);  // to all players there
void tellMarch(Server& server, World& world, const March& march);
void tellStocks(Server& server, World& world, int alliance);         // the stocks that an alliance's members share
void tellSettled(Server& server, World& world, const March& march);  // a line-up stays where it has arrived
void tellOwners(Server& server, World& world, int lot, int former);  // a plot's new owner and its former one
void tellBuilt(Server& server, World& world, int lot, int former);   // former: the level before
void tellLots(Client& client, const World& world, const std::vector<int>& lots);
int ownAlliance(Client& client);                                                        // 0: none
March marchOf(const World& world, const std::string& user, int alliance, int number);   // or the plot where it stays
std::vector<Client*> visitorsOf(Server& server, const World& world, int alliance = 0);  // 0: of all alliances

std::array<u32, 2> pointsOfCamps(Server& server, const World& world);
bool takesPart(Server& server, const std::string& user, E_Kind kind);
int signUpsOf(Client& client, E_Kind kind);  // members of the player's alliance who take part
u8 postOf(Client& client);                   // the player's rights in the war: 10 for commanders
int campOf(const Json::Value& alliance);     // 1 the kingdom, 2 the duchies
int nationFor(const Json::Value& alliance);  // 1 the kingdom, from 2 on a duchy
std::array<u16, 2> campsOf(Server& server);  // alliances on each side
bool isKingdomFull(Server& server);          // so that neither side outgrows the other
size_t scenesOf(E_Kind kind);                // hours that an alliance can choose from
size_t sceneOf(const Json::Value& alliance, E_Kind kind);
int ruleOf(const char* name);  // a number of Corps.xml, such as how many line-ups march together

void say(Server& server, World& world, Line line);  // in the channel that the line names
void tellMarks(Client& client, const World& world, bool isNews);
void tellReports(Client& client, int list);            // 0: the player's own, 1: his alliance's
void awardPrizes(Server& server, const World& world);  // at the war's end
void tellLord(Server& server, World& world, int lot);  // the new leader of the line-ups at a plot

// A line-up that holds a plot. Members whom nobody plays have entrusted theirs to the plot's leader.
struct Holder {
    std::string user, name;
    int team = 0;
    bool isEntrusted = false;
    std::vector<std::array<int, 3>> heroes;  // kind, level, strength
    int water = 0;
};
std::vector<Holder> holdersOf(Client& client, World& world, int lot, bool onlyEntrusted);

// The deeds that tasks count, by their TaskType in MapTask.xml.
enum E_Task { Task_Marches = 1, Task_Taken, Task_Stone, Task_Food, Task_Plots, Task_Cities };
void countDeed(Client& client, const World& world, E_Task task, int by = 1);

// ---- parts of messages
MsgGVGLotInfo lotEntry(const World& world, int id);
std::vector<GVGResource> stockEntries(const Side& side);
MsgGVGLineUPMarchInfo lineUpEntry(World& world, const March& march);  // a line-up's march, and its heroes' strength

}  // namespace sample::war
