// What a player has in the infinity realm, what he is told of it, and what he asks for there.
#include "sample/server/Functions.h"
#include "sample/server/Heroes.h"
#include "sample/server/MiniGames.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Newcomers.h"
#include "sample/server/Opponents.h"
#include "sample/server/Realm.h"
#include "sample/server/Regrowth.h"
#include "sample/server/RoomFighters.h"

using namespace sample;
using namespace sample::realm;

const Season realm::season({{Gathering, 1}, {Exploring, 49}, {Settling, 10}});

// ---- the table

Row realm::settings() { return table("InfinityRealm"); }

Row realm::layerOf(const Json::Value& player, int layer) {
    const int power = battlePower(player);
    Row own = nullptr;
    for (Row tier : settings())
        if (number(tier, "Fighting") <= power && (!own || number(tier, "Fighting") > number(own, "Fighting")))
            own = tier;
    return findRow(own, layer, "Layer");
}

Row realm::eventOf(int id) {
    for (Row tier : settings())
        for (Row layer : tier)
            if (Row event = findRow(layer, id, "EventID")) return event;
    return nullptr;
}
int realm::kindOf(Row event) { return number(event, "LittleType"); }

// ---- a player

Json::Value& realm::own(Server& server, const std::string& user) {
    settle(server);  // as long as his points are known
    Json::Value& state = season.kept(server, server.player(user)["realm"]);
    if (!state["layer"].isNull()) return state;
    state["layer"] = 1;
    state["stamina"] = number(settings(), "PowerMax");
    state["since"] = Json::Int64(server.now());
    for (int i = 0; i < 6; ++i) state["crystals"].append(0);
    for (Json::ArrayIndex i = 0; i < Cards; ++i) state["cards"].append(0);
    return state;
}

int realm::layerOf(Server& server, const std::string& user) {
    constexpr i64 Hour = 3600;
    if (!isNeighbour(server, user)) return own(server, user)["layer"].asInt();
    return 1 + int((Hour - season.left(server)) * Layers / Hour);
}

static Json::Value& itemsOf(Client& client) {
    Json::Value& items = client.player()["realmItems"];
    if (items.isNull())
        for (const auto& [item, count] : {std::pair(StaminaItem, 2), {KillItem, 3}, {UnlockItem, 0}})
            items[std::to_string(item)] = count;
    return items;
}
int realm::items(Client& client, E_Item item) { return itemsOf(client)[std::to_string(item)].asInt(); }
void realm::changeItems(Client& client, E_Item item, int by) {
    itemsOf(client)[std::to_string(item)] = std::max(items(client, item) + by, 0);
}
GOODS(56) { return changeItems(client, StaminaItem, goods.amount), true; }
GOODS(57) { return changeItems(client, KillItem, goods.amount), true; }
GOODS(58) { return changeItems(client, UnlockItem, goods.amount), true; }

static int mostStamina(Client& client) {
    return number(settings(), MiniGame(client, Game).isVip() ? "PowerBP" : "PowerMax");
}

static Regrowth regrowth(Client& client) {
    Json::Value& state = own(client);
    return {state["stamina"], state["since"], mostStamina(client), number(settings(), "PowerTime"),
            client.server.now()};
}

int realm::stamina(Client& client) { return regrowth(client).count(); }
void realm::changeStamina(Client& client, int by) { regrowth(client).change(by); }

LineUp realm::lineUpOf(Server& server, const std::string& user) {
    constexpr int Cells[] = {2, 4, 6, 7, 9, 1};
    const Json::Value& player = server.player(user);
    LineUp side{.owner = std::stoll(user)};
    if (isNeighbour(server, user)) {
        for (const int* cell = Cells; int hero : strongest(player, Fighters))
            side.heroes.push_back(battleHero(player, *heroOf(player, hero), *cell++));
        return side;
    }
    for (const Json::Value& place : player["realmLineUp"])
        if (const Json::Value* hero = heroOf(player, place[0].asInt()))
            side.heroes.push_back(battleHero(player, *hero, place[1].asInt()));
    return side;
}

// ---- what he is told

static Message seasonOf(Client& client) {
    Server& server = client.server;
    const MiniGame game(client, Game);
    const Json::Value& state = own(client);
    const auto left = [&](const Json::Value& until) { return std::max<i64>(until.asInt64() - server.now(), 0); };
    const std::vector<Ranked> all = rankedInMiniGame(server, Game);
    const auto place = std::ranges::find(all, std::stoll(client.user), &Ranked::user);
    Message message(4240, 1000);
    message.set<i64>(8, std::stoll(client.user))
        .set<i32>(20, game.seconds())
        .set<u32>(24, u32(season.phaseLeft(server)));
    message.set<u32>(28, u32(items(client, StaminaItem))).set<u32>(32, u32(items(client, KillItem)));
    message.set<u32>(36, u32(game.points())).set<u32>(44, u32(items(client, UnlockItem)));
    message.set<u32>(48, u32(stamina(client))).set<u32>(52, place == all.end() ? 0 : u32(place - all.begin()) + 1);
    message.set<i32>(56, state["event"]["id"].asInt()).set<u8>(60, 1).set<u8>(61, u8(season.phase(server)));
    message.set<u16>(62, u16(regrowth(client).untilNext())).set<u16>(64, u16(left(state["pause"])));
    message.set<u16>(66, u16(left(state["shop"]["until"]))).set<u8>(70, u8(state["bosses"].asUInt()));
    message.set<u8>(71, u8(state["layer"].asUInt())).set<u8>(72, u8(state["notice"].asUInt()));
    message.set<u16>(76, u16(state["buff"][0].asUInt())).set<u16>(78, u16(state["buff"][1].asUInt()));
    for (Json::ArrayIndex i = 0; i < Cards; ++i) message.set<u8>(80 + i, u8(state["cards"][i].asUInt()));
    for (Json::ArrayIndex i = 0; i < 6; ++i) message.set<u16>(92 + 2 * i, u16(state["crystals"][i].asUInt()));
    putTeam(server, message, 104, client.user);
    u8 goods = 0;
    for (const Json::Value& offer : state["shop"]["goods"]) {
        const size_t at = 664 + 4 * size_t(goods++);
        message.set<u16>(at, u16(offer[0].asUInt())).set<u16>(at + 2, u16(offer[1].asUInt()));
    }
    size_t at = 688;
    for (const Json::Value& hero : client.player()["realmLineUp"]) {
        message.set<u16>(at, u16(hero[0].asUInt())).set<u8>(at + 2, u8(hero[1].asUInt()));
        at += 4;
    }
    message.set<u8>(75, goods).set<u8>(994, game.putGifts(message, 712));
    game.putPass(message, 752);
    putEncounter(server, message, 768, client.user);
    return message.set<u16>(992, u16(state["thanks"].asUInt()));
}

// The season in which he was told everything, and what only that message tells.
static std::string toldOf(Client& client) {
    std::string told = std::to_string(season.number(client.server)) + "." + std::to_string(season.phase(client.server));
    for (E_Item item : {StaminaItem, KillItem, UnlockItem}) told += "," + std::to_string(items(client, item));
    return told + "," + std::to_string(MiniGame(client, Game).isVip());
}

void realm::tell(Client& client) {
    client.send(seasonOf(client));
    client.player()["realmTold"] = toldOf(client);
}

void realm::sync(Client& client) {
    struct Part {
        size_t to, from, size;
    };
    constexpr Part Parts[] = {{24, 52, 4},   {28, 36, 4},     {36, 44, 4},    {40, 70, 1}, {42, 71, 1},
                              {43, 75, 1},   {44, 72, 1},     {46, 992, 2},   {48, 64, 2}, {50, 62, 2},
                              {52, 48, 4},   {58, 66, 2},     {60, 80, 12},   {72, 76, 4}, {76, 92, 12},
                              {88, 664, 24}, {112, 104, 560}, {672, 768, 224}};
    const Message all = seasonOf(client);
    Message message(4246, 896);
    for (const auto& [to, from, size] : Parts) message.bytes().replace(to, size, all.bytes(), from, size);
    client.send(message);
}

ENTER(realm) { tell(client); }
FUNCTION(52) { return {.state = u8(season.phase(client.server) != Settling), .seconds = season.left(client.server)}; }

TICK(realm) {
    static std::map<std::string, i64> seconds;
    if (client.player()["realmTold"].isNull() ||
        std::exchange(seconds[client.user], client.server.now()) == client.server.now())
        return;
    tickTeam(client);
    beAttacked(client);
    if (client.player()["realmTold"] != toldOf(client)) tell(client);
}

// ---- his heroes

ANSWER(4241) {
    enum { Saved, Refused };
    const Json::Value* team = teamOf(client.server, client.user);
    Json::Value heroes(Json::arrayValue);
    std::set<int> ids, cells;
    const u8 count = request.get<u8>(32);
    for (size_t i = 0; i < std::min<size_t>(count, Fighters); ++i) {
        const int id = request.get<u16>(8 + 4 * i), cell = request.get<u8>(10 + 4 * i);
        if (!heroOf(client.player(), id) || cell < 1 || cell > 9 || !ids.insert(id).second ||
            !cells.insert(cell).second)
            continue;
        Json::Value place;
        place.append(id);
        place.append(cell);
        heroes.append(place);
    }
    const bool isFine = count && heroes.size() == count && !(team && (*team)["hasSetOut"].asBool());
    Message answer(4242, 40);
    if (!isFine) return client.send(answer.set<u8>(4, Refused));
    client.player()["realmLineUp"] = heroes;
    for (Json::ArrayIndex i = 0; i < heroes.size(); ++i)
        answer.set<u16>(16 + 4 * i, u16(heroes[i][0].asUInt())).set<u8>(18 + 4 * i, u8(heroes[i][1].asUInt()));
    client.send(answer);
    if (count < Fighters) lendHeroes(client, Fighters);
    syncTeam(client.server, client.user);
}

// ---- what he does

static E_Result rest(Client& client, int count) {
    if (season.phase(client.server) != Exploring || count < 1) return NotNow;
    if (items(client, StaminaItem) < count) return TooLittle;
    changeItems(client, StaminaItem, -count);
    changeStamina(client, count * number(settings(), "PowerAmount"));
    return Done;
}

static std::vector<i64> idsOf(const Message& request) {
    constexpr size_t Most = 20;
    std::vector<i64> ids;
    for (size_t i = 0; i < std::min<size_t>(request.get<u8>(242), Most); ++i)
        ids.push_back(request.get<i64>(56 + 8 * i));
    return ids;
}

static E_Result join(Client& client, const Message& request) {
    enum { One, Invited };
    const u8 way = request.get<u8>(247);
    if (way <= Invited) return realm::join(client, request.get<i32>(216), way == Invited);
    const std::vector<i64> ids = idsOf(request);
    return joinAny(client, {ids.begin(), ids.end()});
}

static E_Result judge(Client& client, const Message& request) {
    std::vector<std::string> users;
    for (i64 user : idsOf(request)) users.push_back(std::to_string(user));
    if (const i64 user = request.get<i64>(16)) users = {std::to_string(user)};
    return realm::judge(client, users, request.get<u8>(247) == 1);
}

// Nothing is begun in the last quarter of an hour of a day.
static bool isLate(const Server& server) { return 86400 - server.now() % 86400 < 900; }

static E_Result act(Client& client, const Message& request, Message& answer) {
    const u8 deed = request.get<u8>(243), amount = request.get<u8>(246);
    const i64 other = request.get<i64>(16);
    const std::string user = other ? std::to_string(other) : "";
    if (deed <= Realm_Unlock && isLate(client.server)) return NotNow;
    switch (deed) {
        case Realm_Explore:
            return explore(client, answer);
        case Realm_Run:
            return run(client);
        case Realm_Survey:
            return survey(client, amount, answer);
        case Realm_Attack:
            return attack(client, user, amount, answer);
        case Realm_Unlock:
            return unlock(client, amount);
        case Realm_Found:
            return found(client, request.text(24, 32), request.get<u8>(244));
        case Realm_Leave:
            return leave(client, user);
        case Realm_SetOption:
            return choose(client, request.get<u8>(244));
        case Realm_Join:
            return join(client, request);
        case Realm_Judge:
            return judge(client, request);
        case Realm_TurnCard:
            return turnCard(client, request.get<u8>(245), answer);
        case Realm_TakeHelpReward:
            return takeThanks(client, answer);
        case Realm_ReadNotice:
            own(client)["notice"] = 0;
            return Done;
        case Realm_UseStamina:
            return rest(client, amount);
        case Realm_Buy:
            return buy(client, request.get<u8>(248));
        default:
            return NotNow;
    }
}

// The state comes before the answer: only the answer says what is shown of it.
ANSWER(4243) {
    const u8 deed = request.get<u8>(243);
    const bool hadTeam = teamOf(client.server, client.user);
    Message answer(4244, 1000);
    const E_Result result = act(client, request, answer);
    answer.set<u8>(4, result).set<u8>(5, deed);
    if (result) return client.send(answer);
    const bool isTold = deed == Realm_Found || deed == Realm_Join;  // with his team; a second time would hide it
    if (deed == Realm_Explore || deed == Realm_Attack || deed == Realm_Unlock)
        syncTeam(client.server, client.user);
    else if (!isTold)
        sync(client);
    answer.set<i32>(40, std::as_const(own(client))["event"]["id"].asInt()).set<u8>(10, 1);
    putEncounter(client.server, answer, 768, client.user);
    putTeam(client.server, answer, 48, client.user);
    client.send(answer.set<u8>(11, deed == Realm_Join && !hadTeam && teamOf(client.server, client.user)));
}
