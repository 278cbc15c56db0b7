// Common parts of the mini-games: a season of an hour, whose last day is one of rest, a pass, gifts, tasks and ranks.
// What they are stands in ActivityCenterFunctions.xml. A game puts them into its own record:
//   sample::MiniGame game(client, 5);
//   told->pass = game.pass();
//   for (const ActivityGift& gift : game.gifts()) told->gifts[told->giftCount++] = gift;
//   if (game.isOpen()) game.gain(30);
// and says how many plays are left, and has a ranking:
//   PLAYS(5) { return playsOf(client); }
//   RANKING(47) { return sample::rankedInMiniGame(client.server, 5); }
// and what is left in it when its season is over:
//   GAME_LEFTOVERS(5) { left += MiniGame(client, 5).due(); }
#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/Net/NetCenter/MiniGameRecords.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Mail.h"
#include "sample/server/Rankings.h"
#include "sample/server/Table.h"

namespace sample {

class Season;

class MiniGame {
  public:
    MiniGame(Client& client, int activity);  // activity: by the client's numbers
    static const Season season;

    Json::Value& state() const { return m_state; }  // the player's state in this season
    const T_MiniGame_CommonFunctions& functions() const;
    bool isOpen() const;  // not the day of rest
    i32 seconds() const;  // until the season ends, for the client

    int points() const { return m_state["points"].asInt(); }
    void gain(int points) const { m_state["points"] = this->points() + points; }
    int level() const;  // of the pass
    bool isVip() const { return m_state["vip"].asBool(); }

    // For the game's own record.
    ActivityBattlePass pass() const;
    std::vector<ActivityGift> gifts() const;
    std::vector<ActivityAchievement> tasks() const;
    std::vector<Goods> due() const;           // what pass and tasks have for the player
    u8 flags() const;                         // the red dots on the game's buttons
    bool hasNews(bool hasOwn = false) const;  // whether the hub marks the game; hasOwn: for a dot that only it has
    u16 plays() const;

  private:
    Client& m_client;
    int m_activity;
    Json::Value& m_state;
};

std::map<int, u16 (*)(Client& client)>& playsOfMiniGames();
std::string titleOfMiniGame(const std::string& activity);
std::vector<Ranked> rankedInMiniGame(Server& server, int activity);  // by points; neighbours play along
std::vector<Ranked> alliancesOf(Server& server,
                                const std::vector<Ranked>& players);  // sums of the members' values

// Sends the reward of a place by letter, which ends with the place; rank 0: none.
enum E_Places { PlacesOfPlayers = 2, PlacesOfGroups };  // lists of the table
void payPlace(Server& server, const std::string& user, int activity, E_Places list, i64 rank, Letter letter);
// The same for other tables, whose rows name the places that they pay.
struct BandNames {
    const char *places, *goods;  // attributes
};
void payBand(Server& server, const std::string& user, Row bands, const BandNames& names, i64 rank, Letter letter);
std::set<int>& gamesOfTeams();  // games whose groups aren't alliances; they pay these groups themselves

}  // namespace sample

#define GAME_LEFTOVERS(Activity) LEFTOVERS(miniGame##Activity, sample::titleOfMiniGame(#Activity))

#define PLAYS(Activity)                                                                                           \
    static u16 plays##Activity(sample::Client& client);                                                           \
    static const bool hasPlays##Activity = sample::enlist(sample::playsOfMiniGames(), Activity, plays##Activity); \
    static u16 plays##Activity([[maybe_unused]] sample::Client& client)
