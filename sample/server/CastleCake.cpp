// A cake of seven levels that grows with points. Each level has a free reward, and more for whoever has paid.
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Goods.h"
#include "sample/server/Mail.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Message;
using sample::Row;

namespace {

constexpr int Cake = 130, Price = 120;
constexpr std::pair<const char*, int> Points[] = {{"fight.won", 20}, {"building.upgraded", 10}};

int reached(const Json::Value& state) {
    int level = 0;
    for (Row row : sample::activity(Cake))
        if (state["points"].asInt() >= row->IntAttribute("Points")) level = row->IntAttribute("Id");
    return level;
}

// What he can claim of a level.
std::string claimable(const Json::Value& state, Row level) {
    const int id = level->IntAttribute("Id");
    std::string rewards;
    if (id > reached(state)) return rewards;
    if (id > state["free"].asInt()) rewards = level->Attribute("Free");
    if (id > state["paid"].asInt() && state["isBought"].asBool())
        rewards += (rewards.empty() ? "" : ";") + std::string(level->Attribute("Paid"));
    return rewards;
}

std::vector<std::string> allClaimable(const Json::Value& state) {
    std::vector<std::string> all;
    for (Row row : sample::activity(Cake))
        if (std::string rewards = claimable(state, row); !rewards.empty()) all.push_back(rewards);
    return all;
}

// {points, isBought, free, paid: the last level whose rewards he has claimed}. What he left on the last cake comes by
// itself.
Json::Value& state(Client& client) {
    const Json::Value last = client.player()["activities"][std::to_string(Cake)];
    Json::Value& state = sample::stateOfActivity(client, Cake);
    if (last.isObject() && last["run"] != state["run"])
        for (const std::string& rewards : allClaimable(last)) sample::mailReward(client, Cake, rewards);
    return state;
}

void tellChange(Client& client) {
    Message message(6165, 36);
    message.set<u32>(4, sample::secondsOfActivity(client, Cake)).set<u32>(16, u32(Points[0].second));
    message.set<u32>(20, state(client)["points"].asUInt()).set<u8>(29, Cake);
    message.set<u8>(30, state(client)["isBought"].asBool()).set<u8>(31, u8(state(client)["free"].asUInt()));
    client.send(message.set<u8>(32, u8(state(client)["paid"].asUInt())).set<u8>(33, u8(reached(state(client)))));
}

}  // namespace

TICK(castleCake) { state(client); }
ACTIVITY_NEWS(130) { return !allClaimable(state(client)).empty(); }
ACTIVITY(130) {
    Message levels(6161, 352);
    size_t at = 16;
    for (Row row = sample::activity(Cake)->FirstChildElement(); row; row = row->NextSiblingElement(), at += 48) {
        levels.set<u32>(at, u32(row->IntAttribute("Points"))).set<u8>(at + 45, u8(row->IntAttribute("Id")));
        sample::putRewards(levels, at + 4, row->Attribute("Free"));
        levels.set<u8>(at + 44, sample::putRewards(levels, at + 12, row->Attribute("Paid")));
    }
    client.send(levels);
    Message message = sample::eventMessage(client, 6162, 428, Cake);
    message.text(16, 383, sample::activity(Cake)->Attribute("Text")).set<u8>(400, Cake);
    message.set<u8>(402, allClaimable(state(client)).empty()).set<u8>(403, state(client)["isBought"].asBool());
    message.set<u8>(404, u8(state(client)["free"].asUInt())).set<u8>(405, u8(state(client)["paid"].asUInt()));
    message.set<u8>(407, u8(reached(state(client))))
        .set<u32>(420, state(client)["points"].asUInt())
        .set<u32>(424, Price);
    for (size_t i : {0, 1}) message.set<u32>(412 + 4 * i, u32(Points[i].second));
    client.send(message);
}

HEARS(castleCake) {
    const auto* points = std::ranges::find(Points, deed, [](const auto& points) { return std::string(points.first); });
    if (points == std::end(Points)) return;
    sample::addTo(state(client)["points"], points->second * count);
    tellChange(client);
}

PURCHASE(53) {
    if (!state(client)["isBought"].asBool() && pay(client, sample::Diamonds, Price, false))
        state(client)["isBought"] = true;
    tellChange(client);
}

ANSWER(6163) {
    enum : u8 { Done, NoRoom = 3, Refused = 9 };
    const std::vector<std::string> all = allClaimable(state(client));
    const u8 result = all.empty() ? Refused : sample::hasLetterRoom(client, int(all.size())) ? Done : NoRoom;
    if (result == Done) {
        for (const std::string& rewards : all) sample::mailReward(client, Cake, rewards);
        state(client)["free"] = reached(state(client));
        if (state(client)["isBought"].asBool()) state(client)["paid"] = reached(state(client));
    }
    if (result == Refused) tellChange(client);  // he saw an old state: an answer was lost
    Message answer(6164, 428);
    answer.set<u8>(4, result).set<u8>(5, Cake).set<u8>(6, u8(state(client)["free"].asUInt()));
    client.send(
        answer.set<u8>(7, u8(state(client)["paid"].asUInt())).set<u8>(426, allClaimable(state(client)).empty()));
}
