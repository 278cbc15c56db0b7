// The alliances: a dozen that others founded, and what the players make of them.
//
//   Json::Value* alliance = allianceOf(client);                          // null: the player is in none
//   if (!alliance || !manages(client)) return;                           // the leader and his deputies may
//   if (!spend(*alliance, price)) return;                                // out of the treasury
//   announce(client, News_Boss, [&](AllianceNews& news) { news.buff = id; });  // members see it at once
//
// state["alliances"][id] is {id, name, notice, banner, joinPower, approves, level, wealth, erasers, hour, log,
// members: {user: {name, power, avatar, post, donation, joined, seen, away: for good}}, applicants: {user: {name,
// power, avatar, when}}}. A feature keeps its own things in a member of its own: alliance["boss"],
// memberOf(client)["boss"].
//
//   ALLIANCE(boss) { record.boss.state = u8(alliance["boss"]["state"].asUInt()); }  // its part of what members know
//   HOURLY(tasks) { for (auto& [user, member] : folk(server, alliance)) ...; }      // what others do meanwhile
#pragma once
#include <random>

#include "Classes/Net/NetCenter/ConsortiaMessages.h"
#include "sample/server/Server.h"

namespace sample {

using enum ::E_ConsortiaPost;
using E_News = ::E_ConsortiaNews;
using enum ::E_ConsortiaNews;

// What the alliance's log tells.
enum E_LogEntry { Log_Joined = 1, Log_Left, Log_Removed, Log_Leader, Log_Deputy, Log_NoDeputy, Log_Elected };

Json::Value& alliances(Server& server);             // by id; caught up with the time that passed
Json::Value* findAlliance(Server& server, int id);  // null: there is no such alliance
Json::Value* allianceOf(Client& client);            // null: the player is in none
Json::Value* allianceOf(Server& server, const std::string& user);
Json::Value& memberOf(Client& client);  // the player's entry; only while he is in an alliance
bool leads(Client& client);
bool manages(Client& client);                            // the leader and his deputies
bool isPlayed(Server& server, const std::string& user);  // by a person, not by this server
// The members whom nobody plays.
std::vector<std::pair<std::string, Json::Value*>> folk(Server& server, Json::Value& alliance);
std::vector<Client*> membersOnline(Server& server, const Json::Value& alliance);

std::mt19937 diceOf(const Json::Value& alliance, u32 salt);  // for the members' deeds in this hour
std::string leaderOf(const Json::Value& alliance);           // the leader's id

// ---- coming and going; everybody concerned is told
void admit(Server& server, Json::Value& alliance, const std::string& user);   // an applicant of any kind, or a player
void dismiss(Server& server, Json::Value& alliance, const std::string& user,  // the last one dissolves the alliance
             E_LogEntry kind = Log_Left, const std::string& by = "");
void lead(Server& server, Json::Value& alliance, const std::string& user, E_LogEntry kind = Log_Leader);

int lootBonus(Client& client);                // percent, by the blessings that the player has bought
int lootBonus(const Json::Value& blessings);  // by number
int memberLimit(const Json::Value& alliance);
bool isFull(const Json::Value& alliance);
i64 powerOf(const Json::Value& alliance);
int placeOf(Server& server, const Json::Value& alliance);                                // the strongest has the first
MSG_RESP_RANKCONSORTIA_TEMP allianceEntry(Server& server, const Json::Value& alliance);  // as lists show an alliance

// ---- the treasury
bool spend(Json::Value& alliance, int amount);  // false: the treasury is too small, and nothing changes
void donate(Client& client, int worth);         // counts for the player, fills the treasury, and is announced
void donate(Server& server, Json::Value& alliance, const std::string& user, int worth);

void writeLog(Server& server, Json::Value& alliance, E_LogEntry kind, const std::string& name,
              const std::string& other = "");

// ---- what members are told
using AllianceNews = MSG_RESP_CONSORTIACHATBRO;
using NewsWriter = std::function<void(AllianceNews& news)>;
void announce(Client& client, E_News news, const NewsWriter& write = {});  // a deed of the player's
void announce(Server& server, const Json::Value& alliance, E_News news, const std::string& user,
              const NewsWriter& write = {});
void tellAlliance(Client& client);                              // all that the player knows of his alliance
void tellMembers(Client& client, const Json::Value* alliance);  // null: an empty list

using AllianceTeller = void (*)(Client& client, Json::Value& alliance, MSG_RESP_CONSORTIAMYSELF& record);
std::map<std::string, AllianceTeller>& allianceTellers();  // by name
using HourlyDeed = void (*)(Server& server, Json::Value& alliance);
std::map<std::string, HourlyDeed>& hourlyDeeds();

}  // namespace sample

#define ALLIANCE(Name)                                                                                            \
    static void alliance_##Name(sample::Client& client, Json::Value& alliance, MSG_RESP_CONSORTIAMYSELF& record); \
    static const bool tellsAlliance_##Name = sample::enlist(sample::allianceTellers(), #Name, alliance_##Name);   \
    static void alliance_##Name([[maybe_unused]] sample::Client& client, [[maybe_unused]] Json::Value& alliance,  \
                                MSG_RESP_CONSORTIAMYSELF& record)

#define HOURLY(Name)                                                                                   \
    static void hourly_##Name(sample::Server& server, Json::Value& alliance);                          \
    static const bool doesHourly_##Name = sample::enlist(sample::hourlyDeeds(), #Name, hourly_##Name); \
    static void hourly_##Name([[maybe_unused]] sample::Server& server, Json::Value& alliance)
