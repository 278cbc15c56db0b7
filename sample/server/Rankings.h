// Lists that come ten to a page, by the number of their kind; a mode registers its rows, the best first:
//   RANKING(24) { return logOf(client); }
//   RANKING(7) { return ranked(client.server, [](const Contender& one) { return Score{one.neighbour / 2, 900}; }); }
// The best players at midnight, or at a season's end, get a letter:
//   static const sample::DailyPrizes s_prizes(7, 3);  // 3: its wording in Mail.xml
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Net/NetCenter/RankHandler.h"
#include "sample/server/Server.h"

namespace sample {

struct Ranked {
    std::string name, secondName{};
    i64 user = 0;
    i32 value = 0;
    i64 secondValue = 0;
    HeadInfo head{};
    u8 flag = 0, banner = 0;  // banner: the alliance's
    i32 thirdValue = 0;
};
using Ranking = std::vector<Ranked> (*)(Client& client, const MSG_REQUEST_PLAYERRANK& request);  // the best first
std::map<u32, Ranking>& rankings();
std::map<u32, u32 (*)(Client& client)>& rankingTotals();  // the sum over all entries, for rankings that show it
std::map<u32, i32 (*)(Client& client)>& ownValues();  // a value of the player's own, in place of the number of entries
using Postscript = void (*)(Client& client, const MSG_REQUEST_PLAYERRANK& request, MSG_RESP_RANKINFO& answer);
std::map<u32, Postscript>& postscripts();  // fill further fields of a ranking's answer

// A user with a city, player or neighbour.
struct Contender {
    std::string user;
    Json::Value& player;
    int neighbour;  // the neighbour's strength, from 1 to 40; 0: a player
};
struct Score {
    i32 value;       // the highest comes first; 0: not ranked
    i64 second = 0;  // among equals the lowest comes first, such as a time
};
std::vector<Ranked> ranked(Server& server, const std::function<Score(const Contender& one)>& score);

// A place on a list, from 1; 0: nobody there is the one asked for.
template <class Entry, class Value, class Key>
int rankOf(const std::vector<Entry>& all, const Value& value, Key key) {
    const auto own = std::ranges::find(all, value, key);
    return own == all.end() ? 0 : int(own - all.begin()) + 1;
}
int rankOf(const std::vector<Ranked>& all, const std::string& user);

void payRank(Client& client, u32 ranking, int letter);  // if there is a reward for his place

struct DailyPrizes {
    DailyPrizes(u32 ranking, int letter);
};
void payDailyRanks(Client& client);

// Lists that a mode tells in a message of its own.
using OtherRanking = void (*)(Client& client, const MSG_REQUEST_PLAYERRANK& request);
std::map<u32, OtherRanking>& otherRankings();

void sendRanking(Client& client, const MSG_REQUEST_PLAYERRANK& request);  // the page that the request names

// Rankings whose first page is followed by all others.
struct WholeRankings {
    WholeRankings(std::initializer_list<u32> rankings);
};

// Lists that tell how long they stand: clients ask for them again each hour.
struct Renewed {
    Renewed(std::initializer_list<u32> rankings);
};

}  // namespace sample

#define RANKING(Kind)                                                                                                \
    static std::vector<sample::Ranked> ranking##Kind(sample::Client& client, const MSG_REQUEST_PLAYERRANK& request); \
    static const bool ranks##Kind = sample::enlist(sample::rankings(), Kind, ranking##Kind);                         \
    static std::vector<sample::Ranked> ranking##Kind([[maybe_unused]] sample::Client& client,                        \
                                                     [[maybe_unused]] const MSG_REQUEST_PLAYERRANK& request)
