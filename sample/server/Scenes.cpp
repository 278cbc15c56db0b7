// The looks of the home city: paid with painted glass, for good or for some days.
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "sample/server/Goods.h"
#include "sample/server/Items.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Row;

namespace {

// Each look that a player holds has an entry in until, and active names the one he sees. Buying
// writes the entry and switches to the look, switching needs an entry, and endTrials removes the
// entries whose time is over, falling back to Valley if the active look was among them. The tick
// and the greeting both go through endTrials before the list is told.
constexpr int SceneSkins = 7, Valley = 7, Day = 86400;

Row findScene(int id) {
    Row type = sample::findRow(sample::table("Shop_config"), SceneSkins, "Type");
    return type ? sample::findRow(type, id, "SkinId") : nullptr;
}

struct Trial {
    int item, count, days;
};
// The text holds item, count and days: "101,5,7" means five of item 101 for seven days. Numbers
// that are missing stay 0.
Trial trialOf(Row scene) {
    Trial trial{};
    sscanf(scene->Attribute("SkinTimes"), "%d,%d,%d", &trial.item, &trial.count, &trial.days);
    return trial;
}

// {active, until: by look the time when it ends, 0: never}
Json::Value& scenes(Client& client) {
    Json::Value& state = client.player()["scenes"];
    if (state["active"].isNull() || !findScene(state["active"].asInt())) {  // an old look may be gone from the shop
        state["active"] = Valley;
        state["until"][std::to_string(Valley)] = 0;
    }
    return state;
}

bool endTrials(Client& client) {
    Json::Value& state = scenes(client);
    const auto held = state["until"].size();
    // getMemberNames returns a copy of the names, so removing entries does not disturb the loop.
    for (const std::string& id : state["until"].getMemberNames()) {
        const i64 until = state["until"][id].asInt64();
        if (!until || until > client.server.now()) continue;
        state["until"].removeMember(id);
        if (state["active"].asInt() != std::stoi(id)) continue;
        state["active"] = Valley;
        client.send(Filled<MSG_RESP_UPDATE_SCENE_SKIN>({.active = Valley}));
    }
    return state["until"].size() < held;
}

// The look must be held and its time not over. A missing entry would be created and read as 0,
// which means held for good, and a time in the past would wrap around to a huge number of seconds.
SceneSkin sceneEntry(Client& client, const std::string& id) {
    const i64 until = scenes(client)["until"][id].asInt64();
    return {
        .id = std::stoi(id), .seconds = until ? u32(until - client.server.now()) : 0, .active = 1, .forever = !until};
}

void tellAll(Client& client) {
    endTrials(client);
    const Json::Value& state = scenes(client);
    Filled<MSG_RESP_SCENE_SKIN_INFO> told({.active = state["active"].asInt(), .owner = std::stoll(client.user)});
    for (const std::string& id : state["until"].getMemberNames()) told->skins(sceneEntry(client, id));
    client.send(told);
}

bool pay(Client& client, Row scene, bool forGood) {
    if (forGood) return take(client, sample::goods(scene->Attribute("SkinPrice")));
    const Trial trial = trialOf(scene);
    return takeItem(client, trial.item, trial.count);
}

}  // namespace

// Named "background" to run before the city's greeting, because the buildings stand on it.
ENTER(background) { tellAll(client); }

TICK(scenes) {
    if (endTrials(client)) tellAll(client);
}

ANSWER(MSG_REQUEST_EXCHANGESCENESKIN) {
    const int id = request.skin;
    const bool forGood = request.forGood;
    const std::string key = std::to_string(id);
    Json::Value& state = scenes(client);
    Row scene = findScene(id);
    // A look on trial can still be bought for good, but not for more days. One held for good
    // cannot be bought again either way.
    const bool isHeld = state["until"].isMember(key) && (!forGood || !state["until"][key].asInt64());
    Filled<MSG_RESP_EXCHANGE_SCENE_SKIN> told({.skin = {.id = id}});
    // Paying stands last, so nothing is taken for an unknown look or one already held.
    if (!scene || isHeld || !pay(client, scene, forGood)) {
        told->result = 1;
        return client.send(told);
    }
    // A trial of 7 days ends 604800 seconds from now. The entry must be written before sceneEntry
    // reads it below.
    state["until"][key] = forGood ? 0 : client.server.now() + trialOf(scene).days * Day;
    state["active"] = id;
    told->skin = sceneEntry(client, key);
    client.send(told);
}

ANSWER(MSG_REQUEST_SWITCHSCENESKIN) {
    const int id = request.skin;
    Json::Value& state = scenes(client);
    // A look that is not held changes nothing, and the answer then names the one that is still
    // active.
    if (state["until"].isMember(std::to_string(id))) state["active"] = id;
    client.send(Filled<MSG_RESP_SWITCH_SCENE_SKIN>({.active = state["active"].asInt()}));
}
