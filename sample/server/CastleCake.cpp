// The castle cake, an event: seven levels that grow with points. Each has a free reward, and more for players who have
// paid.
#include "Classes/Net/NetCenter/CastleCakeHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Mail.h"
#include "sample/server/Notice.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Filled;
using sample::Row;

namespace {

constexpr int Cake = 130, Price = 120;
// The names are those of deeds in the diary. The order counts too, as the client is sent the first
// number as hint and the second as secondHint.
constexpr std::pair<const char*, int> Points[] = {{"fight.won", 20}, {"building.upgraded", 10}};

int reached(const Json::Value& state) {
    int level = 0;
    for (Row row : sample::activity(Cake))
        if (state["points"].asInt() >= row->IntAttribute("Points")) level = row->IntAttribute("Id");
    return level;
}

// The rewards of a level that the player can claim.
std::string claimable(const Json::Value& state, Row level) {
    const int id = level->IntAttribute("Id");
    std::string rewards;
    if (id > reached(state)) return rewards;
    // One number is enough for what was claimed, since a claim takes everything up to the level
    // reached: with free at 2 and level 4 reached, levels 3 and 4 are open.
    if (id > state["free"].asInt()) rewards = level->Attribute("Free");
    // Paid rewards are counted apart from the free ones. A player who pays late can therefore
    // still claim those of the levels reached before.
    if (id > state["paid"].asInt() && state["isBought"].asBool())
        rewards += (rewards.empty() ? "" : ";") + std::string(level->Attribute("Paid"));
    return rewards;
}

std::vector<std::string> allClaimable(const Json::Value& state) {
    std::vector<std::string> all;
    // One entry for each level that has something to claim. The claim sends one letter for each
    // entry, so the size is also the number of letters.
    for (Row row : sample::activity(Cake))
        if (std::string rewards = claimable(state, row); !rewards.empty()) all.push_back(rewards);
    return all;
}

// {points, isBought, free, paid: the last level whose rewards the player has claimed}
Json::Value& state(Client& client) { return sample::stateOfActivity(client, Cake); }

// The short message for changes in points, payment or claims. The levels and their rewards are
// sent only when the event is opened.
void tellChange(Client& client) {
    Filled<MSG_RESP_CASTLECAKE_UPDATE> told({.seconds = sample::secondsOfActivity(client, Cake)});
    told->hint = u32(Points[0].second);
    told->points = state(client)["points"].asUInt();
    told->activity = Cake;
    told->isBought = state(client)["isBought"].asBool();
    told->freeClaimed = u8(state(client)["free"].asUInt());
    told->paidClaimed = u8(state(client)["paid"].asUInt());
    told->reached = u8(reached(state(client)));
    client.send(told);
}

}  // namespace

ACTIVITY_LEFTOVERS(130) {
    for (const std::string& rewards : allClaimable(state(client))) left += rewards.c_str();
}
ACTIVITY_NEWS(130) { return !allClaimable(state(client)).empty(); }
ACTIVITY(130) {
    Filled<MSG_RESP_AC_TAG_CASTLECAKE_GROUPINFO> levels;
    size_t place = 0;
    for (Row row : sample::activity(Cake)) {
        // The table must not have more rows than the message has places for levels.
        CastleCakeLevel& level = levels->levels.at(place++);
        level.points = u32(row->IntAttribute("Points"));
        level.id = u8(row->IntAttribute("Id"));
        level.rewards[0] = sample::goods(row->Attribute("Free")).at(0);
        // Place 0 belongs to the free reward. The count is raised before it is used, so the paid
        // ones start at place 1 and paidCount ends as their number.
        for (const sample::Goods& one : sample::goods(row->Attribute("Paid")))
            level.rewards.at(++level.paidCount) = one;
    }
    // The levels are sent ahead of the player's own state, which refers to them by id.
    client.send(levels);
    Filled<MSG_RESP_AC_TAG_CASTLECAKE_INFO> told({.seconds = sample::secondsOfActivity(client, Cake)});
    told->text(sample::translated(client, sample::activity(Cake)->Attribute("Text")));
    told->activity = Cake;
    told->isSeen = allClaimable(state(client)).empty();
    told->isBought = state(client)["isBought"].asBool();
    told->freeClaimed = u8(state(client)["free"].asUInt());
    told->paidClaimed = u8(state(client)["paid"].asUInt());
    told->reached = u8(reached(state(client)));
    told->hint = u32(Points[0].second);
    told->secondHint = u32(Points[1].second);
    told->points = state(client)["points"].asUInt();
    told->diamonds = Price;
    client.send(told);
}

HEARS(castleCake) {
    // The names are turned into strings so that their text is compared. A deed that isn't listed
    // brings no points and no message.
    const auto* points = std::ranges::find(Points, deed, [](const auto& points) { return std::string(points.first); });
    if (points == std::end(Points)) return;
    // Each repetition counts: three upgraded buildings reported at once bring 30 points.
    sample::addTo(state(client)["points"], points->second * count);
    tellChange(client);
}

PURCHASE(53) {
    if (!sample::activity(Cake)) return;
    // isBought is tested before pay(), so a repeated request doesn't cost diamonds again. The
    // state is told either way.
    if (!state(client)["isBought"].asBool() && pay(client, sample::Diamonds, Price, false))
        state(client)["isBought"] = true;
    tellChange(client);
}

ANSWER(MSG_REQUEST_CASTLECAKEGAIN) {
    enum : u8 { Done, NoRoom = 3, Refused = 9 };
    const std::vector<std::string> all = allClaimable(state(client));
    // Room is checked for all letters before the first is sent, so a claim is paid as a whole or
    // not at all. With nothing to claim it is refused, whether there is room or not.
    const u8 result = all.empty() ? Refused : sample::hasLetterRoom(client, int(all.size())) ? Done : NoRoom;
    if (result == Done) {
        for (const std::string& rewards : all) sample::mailReward(client, Cake, rewards);
        // The list was made before, so moving these marks doesn't change what is mailed. The paid
        // mark stays behind for players who haven't paid; moved along, it would cost them the
        // rewards of these levels if they pay later.
        state(client)["free"] = reached(state(client));
        if (state(client)["isBought"].asBool()) state(client)["paid"] = reached(state(client));
    }
    if (result == Refused) tellChange(client);  // the player saw an old state: an answer was lost
    Filled<MSG_RESP_CASTLECAKE_GAIN> answer({.result = result,
                                             .activity = Cake,
                                             .freeClaimed = u8(state(client)["free"].asUInt()),
                                             .paidClaimed = u8(state(client)["paid"].asUInt())});
    // Worked out after the claim: true once everything is taken, but still false if there was no
    // room for the letters.
    answer->isSeen = allClaimable(state(client)).empty();
    client.send(answer);
}
