/*
 * Builds ranked lists by number and sends them to clients ten rows at a time. Registration fills
 * the maps before anything is looked up in them. A request goes first to a handler of its own, if
 * its number has one; otherwise the registered function builds the whole list anew, and one page
 * of it goes out with the player's own place. The daily letters are paid by the place on these
 * same lists.
 */
#include "sample/server/Rankings.h"

#include "Classes/Net/NetCenter/RankHandler.h"
#include "sample/server/Chats.h"
#include "sample/server/Mail.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Profiles.h"

// The map is made on first use, since RANKING enlists from static initialisers, which may run
// before those of this file.
std::map<u32, sample::Ranking>& sample::rankings() {
    static std::map<u32, Ranking> all;
    return all;
}

std::map<u32, u32 (*)(sample::Client& client)>& sample::rankingTotals() {
    static std::map<u32, u32 (*)(Client & client)> all;
    return all;
}

std::map<u32, i32 (*)(sample::Client& client)>& sample::ownValues() {
    static std::map<u32, i32 (*)(Client & client)> all;
    return all;
}

std::map<u32, sample::Postscript>& sample::postscripts() {
    static std::map<u32, Postscript> all;
    return all;
}

std::vector<sample::Ranked> sample::ranked(Server& server, const std::function<Score(const Contender& one)>& score) {
    const std::vector<std::string> weakestFirst = neighbours(server);
    std::vector<Ranked> all;
    for (const std::string& user : everybody(server)) {
        const auto neighbour = std::ranges::find(weakestFirst, user);
        const int number = neighbour == weakestFirst.end() ? 0 : int(neighbour - weakestFirst.begin()) + 1;
        const auto [value, second] = score({user, server.player(user), number});
        if (value <= 0) continue;
        all.push_back({.name = server.player(user).get("name", "Traveller").asString(),
                       .secondName = "",
                       .user = std::stoll(user),
                       .value = value,
                       .secondValue = second,
                       .head = headOf(server, user)});
    }
    // Sorts by the negated value, then by the second: 50/900 comes before 50/1000, and both before
    // 40/100. Negating can't overflow, as values of 0 or less were left out above. Full ties keep
    // the order of everybody().
    std::ranges::stable_sort(all, {}, [](const Ranked& one) { return std::pair(-one.value, one.secondValue); });
    return all;
}

int sample::rankOf(const std::vector<Ranked>& all, const std::string& user) {
    return rankOf(all, std::stoll(user), &Ranked::user);
}

// ---- prizes

void sample::payRank(Client& client, u32 ranking, int letter) {
    struct Prize {
        size_t place;  // the last place that gets this prize
        const char* goods;
    };
    constexpr Prize Prizes[] = {{1, "10,0,60;5,21,5"}, {3, "10,0,40;5,21,3"}, {10, "10,0,20;5,21,2"}, {50, "5,21,1"}};
    const std::vector<Ranked> all = rankings().at(ranking)(client, {});
    const size_t place = size_t(rankOf(all, client.user));
    // Takes the first entry that reaches the place, so Prizes must stay sorted by place: place 2
    // passes over 1 and stops at 3. Place 0, a player who isn't listed, would match the first
    // entry, hence the test of place below.
    const auto* prize = std::ranges::find_if(Prizes, [=](const Prize& prize) { return place <= prize.place; });
    if (!place || prize == std::end(Prizes)) return;
    send(client.server, client.user, {.type = letter, .body = std::to_string(place), .goods = prize->goods});
}

static std::map<u32, int>& dailyPrizes() {  // letters by ranking
    static std::map<u32, int> all;
    return all;
}
sample::DailyPrizes::DailyPrizes(u32 ranking, int letter) { dailyPrizes()[ranking] = letter; }
void sample::payDailyRanks(Client& client) {
    for (const auto& [ranking, letter] : dailyPrizes()) payRank(client, ranking, letter);
}

sample::Renewed::Renewed(std::initializer_list<u32> all) {
    // Seconds to the next full hour, from 3600 down to 1: at 7300 the remainder is 100, so 3500
    // are left. sendRanking puts them into ownSecondValue.
    constexpr i64 Hour = 3600;
    for (u32 ranking : all)
        rankingTotals()[ranking] = [](Client& client) { return u32(Hour - client.server.now() % Hour); };
}

// ---- pages

constexpr size_t PageSize = 10;

static std::set<u32>& wholeRankings() {
    static std::set<u32> all;
    return all;
}
sample::WholeRankings::WholeRankings(std::initializer_list<u32> rankings) { wholeRankings().insert(rankings); }

std::map<u32, sample::OtherRanking>& sample::otherRankings() {
    static std::map<u32, OtherRanking> all;
    return all;
}

ANSWER(MSG_REQUEST_PLAYERRANK) {
    const u32 kind = request.type;
    const auto other = sample::otherRankings().find(kind);
    if (other != sample::otherRankings().end()) return other->second(client, request);
    sample::sendRanking(client, request);
    if (request.page || !wholeRankings().contains(kind)) return;
    const size_t count = sample::rankings().at(kind)(client, request).size();
    // With 25 rows pages 1 and 2 follow, as 10 and 20 are below 25 but 30 isn't. With 20 rows only
    // page 1 does, so no empty page goes out.
    MSG_REQUEST_PLAYERRANK next = request;
    while (++next.page * PageSize < count) sample::sendRanking(client, next);
}

void sample::sendRanking(Client& client, const MSG_REQUEST_PLAYERRANK& request) {
    const u32 kind = request.type;
    const auto ranking = sample::rankings().find(kind);
    if (ranking == sample::rankings().end()) return;
    const std::vector<sample::Ranked> all = ranking->second(client, request);
    const i64 user = strtoll(client.user.c_str(), nullptr, 10);
    const int wanted = request.page;
    size_t page = size_t(std::max(wanted, 0));
    const size_t own = size_t(std::ranges::find(all, user, &sample::Ranked::user) - all.begin());
    // A negative page asks for the one with the player's own row: index 23 gives page 2. Without
    // such a row it stays at page 0.
    if (wanted < 0 && own < all.size()) page = own / PageSize;
    Filled<MSG_RESP_RANKINFO> answer(
        {.type = kind, .user = user, .pageIndex = i32(page), .totalCount = i32(all.size())});
    for (size_t i = page * PageSize; i < std::min(all.size(), (page + 1) * PageSize); ++i) {
        const Ranked& one = all[i];
        answer->entries({.name = Text{one.name},
                         .secondName = Text{one.secondName},
                         .userId = one.user,
                         .thirdValue = one.thirdValue,
                         .value = one.value,
                         .secondValue = one.secondValue,
                         .head = one.head,
                         .flag = one.flag,
                         .banner = one.banner});
    }
    if (own < all.size()) {
        answer->ownRank = i32(own + 1);
        answer->ownSecondValue = all[own].secondValue;
        answer->ownValue = u16(all[own].value);
    }
    // These three come after the plain values because they replace them: the total takes the place
    // of the own second value, the own value that of the number of rows. The postscript is last,
    // so it gets the otherwise finished answer.
    const auto total = sample::rankingTotals().find(kind);
    if (total != sample::rankingTotals().end()) answer->ownSecondValue = total->second(client);
    const auto value = sample::ownValues().find(kind);
    if (value != sample::ownValues().end()) answer->totalCount = value->second(client);
    const auto postscript = sample::postscripts().find(kind);
    if (postscript != sample::postscripts().end()) postscript->second(client, request, *answer);
    client.send(answer);
}
