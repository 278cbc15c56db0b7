// Lists that come ten to a page, by the number of their kind; a mode registers its rows, the best first:
//   RANKING(24) { return logOf(client); }
//   RANKING(7) { return ranked(client.server, [](const Contender& one) { return Score{one.neighbour / 2, 900}; }); }
// Whoever stands high at midnight, or when a season ends, gets a letter:
//   static const sample::DailyPrizes s_prizes(7, 3);  // 3: its wording in Mail.xml
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "sample/server/Server.h"

union MSG_RESP_RANKINFO;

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
using Ranking = std::vector<Ranked> (*)(Client& client, const Message& request);  // the best first
std::map<u32, Ranking>& rankings();
std::map<u32, u32 (*)(Client& client)>& rankingTotals();  // the sum of all on the list, for rankings that show it
std::map<u32, i32 (*)(Client& client)>& ownValues();  // a value of the player's own, in place of the number of entries
using Postscript = void (*)(Client& client, const Message& request, MSG_RESP_RANKINFO& answer);
std::map<u32, Postscript>& postscripts();  // what else an answer tells

// Everybody who has a city, neighbours included.
struct Contender {
    std::string user;
    Json::Value& player;
    int neighbour;  // the weakest has 1, the strongest 40; 0: somebody plays him
};
struct Score {
    i32 value;       // the most is best; 0: he isn't on it
    i64 second = 0;  // then the least, as of a time
};
std::vector<Ranked> ranked(Server& server, const std::function<Score(const Contender& one)>& score);

void payRank(Client& client, u32 ranking, int letter);  // if his present place has a reward

struct DailyPrizes {
    DailyPrizes(u32 ranking, int letter);
};
void payDailyRanks(Client& client);

// Lists that a mode tells in a message of its own.
std::map<u32, Answer>& otherRankings();

void sendRanking(Client& client, const Message& request);  // the page that the request names

// Lists whose first page brings all others.
struct WholeRankings {
    WholeRankings(std::initializer_list<u32> rankings);
};

// Lists that tell how long they stand: clients ask for them again each hour.
struct Renewed {
    Renewed(std::initializer_list<u32> rankings);
};

}  // namespace sample

#define RANKING(Kind)                                                                                         \
    static std::vector<sample::Ranked> ranking##Kind(sample::Client& client, const sample::Message& request); \
    static const bool ranks##Kind = sample::rankings().emplace(Kind, ranking##Kind).second;                   \
    static std::vector<sample::Ranked> ranking##Kind([[maybe_unused]] sample::Client& client,                 \
                                                     [[maybe_unused]] const sample::Message& request)
