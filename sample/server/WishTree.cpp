// A tree of wishes. Each shake grants one of the wishes that hang on it, all with the same chance.
#include "Classes/Net/NetCenter/WishTreeHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Draws.h"
#include "sample/server/Lotteries.h"
#include "sample/server/Mail.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Filled;
using sample::Row;

namespace {

// ACTIVITY and ACTIVITY_NEWS below repeat this number as a literal, so the three must change
// together.
constexpr int Tree = 127;

// {ribbons: [{wish, granted}], granted: so many}
Json::Value& state(Client& client) {
    Json::Value& kept = sample::stateOfActivity(client, Tree);
    // A ribbon is added for each number in the activity's Ribbons, so callers can index them all.
    // The activity's row is read here, so the request handlers check that it exists before they
    // come this way.
    const size_t ribbons = sample::numbersOf(sample::activity(Tree), "Ribbons").size();
    while (kept["ribbons"].size() < ribbons) kept["ribbons"].append(Json::objectValue);
    return kept;
}
Json::Value& ribbons(Client& client) { return state(client)["ribbons"]; }
int groupOf(size_t ribbon) { return sample::numbersOf(sample::activity(Tree), "Ribbons").at(ribbon); }
Row findWish(int group, int wish) { return sample::findRow(sample::findRow(sample::activity(Tree), group), wish); }

// The places of the ribbons that a shake can still grant; a ribbon whose wish is 0 or absent hangs
// empty and is left out.
std::vector<int> waiting(Client& client) {
    std::vector<int> all;
    for (int i = 0; const Json::Value& ribbon : ribbons(client)) {
        if (ribbon["wish"].asInt() && !ribbon["granted"].asBool()) all.push_back(i);
        ++i;
    }
    return all;
}

u16 price(Client& client) {
    const std::vector<int> prices = sample::numbersOf(sample::activity(Tree), "Prices");
    // The shakes granted so far pick the price, and the last price holds from then on: with prices
    // 0, 10 and 20, the first shake costs 0, the second 10, the third and all later ones 20.
    // Prices must not be empty, or size() - 1 would wrap.
    return u16(prices[std::min<size_t>(state(client)["granted"].asUInt(), prices.size() - 1)]);
}
// Wishes are changed for nothing until one is granted.
u16 renewalPrice(Client& client) {
    return state(client)["granted"].asInt() ? u16(sample::number(sample::activity(Tree), "Renewal")) : 0;
}

// Ribbons are emptied in place, not removed. With granted back at 0 the first price returns,
// renewal costs nothing and new wishes can be chosen.
void clear(Client& client) {
    for (Json::Value& ribbon : ribbons(client)) ribbon = Json::objectValue;
    state(client)["granted"] = 0;
}

template <class Record>
void fillRibbons(Client& client, Record& record) {
    for (const Json::Value& ribbon : ribbons(client)) {
        const size_t i = record.count++;
        record.wishes.at(i) = {
            .group = u8(groupOf(i)), .wish = u8(ribbon["wish"].asUInt()), .isGranted = ribbon["granted"].asBool()};
    }
}

void tellGroups(Client& client) {
    Filled<MSG_RESP_AC_TAG_WISHTREE_GROUPINFO> told;
    for (Row row : sample::activity(Tree)) {
        WishTreeGroup& group = told->groups.at(told->count++);
        group.id = u8(sample::number(row, "Id"));
        for (Row wish : row) {
            EventReward& entry = group.wishes.at(group.count++);
            entry = sample::goods(wish->Attribute("Reward")).at(0);
            entry.number = u16(sample::number(wish, "Id"));
        }
    }
    client.send(told);
}

}  // namespace

// There is news while the next shake is free.
ACTIVITY_NEWS(127) { return !price(client); }

ACTIVITY(127) {
    tellGroups(client);
    Filled<MSG_RESP_AC_TAG_WISHTREE_INFO> info({.seconds = sample::secondsOfActivity(client, Tree)});
    info->activity = Tree;
    info->isSeen = price(client) > 0;
    info->granted = u8(state(client)["granted"].asUInt());
    info->price = price(client);
    info->renewalPrice = renewalPrice(client);
    fillRibbons(client, *info);
    client.send(info);
}

// Wishes stay until all are granted or the tree is renewed.
ANSWER(MSG_REQUEST_WISHTREESELECT) {
    if (!sample::activity(Tree)) return;
    enum : u8 { Done, Refused = 9 };
    const auto wishes = request.wishes();
    // Each ribbon needs a wish, in the ribbons' order, and a single grant closes the choice until
    // clear has run.
    bool isDone = wishes.size() == ribbons(client).size() && !state(client)["granted"].asInt();
    std::set<std::pair<int, int>> hung;  // each wish once, or the dearest would hang everywhere
    for (size_t i = 0; isDone && i < ribbons(client).size(); ++i)
        isDone = wishes[i].group == groupOf(i) && findWish(groupOf(i), wishes[i].wish) &&
                 hung.emplace(groupOf(i), wishes[i].wish).second;
    // Stored only after every wish has passed, so a refused choice leaves the old wishes as they
    // were.
    for (size_t i = 0; isDone && i < ribbons(client).size(); ++i) ribbons(client)[int(i)]["wish"] = wishes[i].wish;
    Filled<MSG_RESP_WISHTREE_SELECT> answer({.result = isDone ? Done : Refused, .activity = Tree});
    fillRibbons(client, *answer);
    client.send(answer);
}

ANSWER(MSG_REQUEST_WISHTREEGET) {
    if (!sample::activity(Tree)) return;
    enum : u8 { Granted, NoRoom = 3, Refused, GrantedTheLast = 6 };
    const std::vector<int> hopes = waiting(client);
    // Payment comes last: without room for a letter, or without a waiting wish, nothing is taken.
    u8 result = !hasLetterRoom(client)                                                ? NoRoom
                : !hopes.empty() && pay(client, sample::Credit, price(client), false) ? Granted
                                                                                      : Refused;
    Filled<MSG_RESP_WISHTREE_GET> answer;
    if (result == Granted) {
        // The draw is among waiting ribbons only, and hopes turns its result into a ribbon: with
        // ribbons 1 and 4 waiting, a draw of 1 means ribbon 4.
        const int ribbon = hopes[size_t(sample::ticket(double(hopes.size())))];
        Json::Value& granted = ribbons(client)[ribbon];
        sample::mailReward(client, Tree,
                           findWish(groupOf(size_t(ribbon)), granted["wish"].asInt())->Attribute("Reward"));
        granted["granted"] = true;
        sample::addTo(state(client)["granted"]);
        answer->ribbon = u8(ribbon);
        // The list was made before the grant, so one entry means that this was the last. The
        // prices below are then those of a fresh tree.
        if (hopes.size() == 1) {
            clear(client);
            result = GrantedTheLast;
        }
    }
    answer->result = result;
    answer->activity = Tree;
    answer->granted = u8(state(client)["granted"].asUInt());
    answer->price = price(client);
    answer->renewalPrice = renewalPrice(client);
    client.send(answer);
}

ANSWER(MSG_REQUEST_WISHTREEREFRESH) {
    if (!sample::activity(Tree)) return;
    enum : u8 { Done, Refused = 9 };
    // The price is taken from the old state, before clear resets it; the answer tells the prices
    // after.
    const bool isDone = pay(client, sample::Credit, renewalPrice(client), false);
    if (isDone) clear(client);
    client.send(Filled<MSG_RESP_WISHTREE_REFRESH>({.price = price(client),
                                                   .renewalPrice = renewalPrice(client),
                                                   .result = isDone ? Done : Refused,
                                                   .activity = Tree}));
}
