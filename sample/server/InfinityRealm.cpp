// The infinity realm: a player's state, the messages that tell him of it, and his deeds.
#include "sample/server/InfinityRealm.h"

#include "sample/server/Alliance.h"
#include "sample/server/Friends.h"
#include "sample/server/Functions.h"
#include "sample/server/Heroes.h"
#include "sample/server/Leftovers.h"
#include "sample/server/MiniGames.h"
#include "sample/server/Newcomers.h"
#include "sample/server/Opponents.h"
#include "sample/server/Regrowth.h"
#include "sample/server/RoomFighters.h"

using namespace sample;
using namespace sample::realm;

// Keeps a player's state in the realm, builds the messages that show it to him and carries out
// what he asks for. A request runs through act(), which picks the deed and returns a result; then
// the new state is sent and last the answer. tell() sends the full record and notes what it said,
// sync() sends just the values that change during play, and the tick compares that note to send
// the full record again when it no longer fits. The phases, in minutes, add up to one hour, which
// layerOf() counts on.
const Season realm::season({{Gathering, 1}, {Exploring, 49}, {Settling, 10}});

// ---- the table

Row realm::settings() { return table("InfinityRealm"); }

// Picks the tier with the highest Fighting that the player's power reaches, then the layer in it.
// With tiers at 0, 1000 and 5000, a power of 3000 gives the tier at 1000. Callers must expect
// null, for a layer past the last as well as for a power below every tier.
Row realm::layerOf(const Json::Value& player, int layer) {
    const int power = battlePower(player);
    Row own = nullptr;
    for (Row tier : settings())
        if (number(tier, "Fighting") <= power && (!own || number(tier, "Fighting") > number(own, "Fighting")))
            own = tier;
    return findRow(own, layer, "Layer");
}

// Looks through the layers of every tier, not just the player's own, so a stored event is still
// found after his battle power has moved him to another tier.
Row realm::eventOf(int id) {
    for (Row tier : settings())
        for (Row layer : tier)
            if (Row event = findRow(layer, id, "EventID")) return event;
    return nullptr;
}
int realm::kindOf(Row event) { return number(event, "LittleType"); }

// ---- a player

Json::Value& realm::own(Server& server, const std::string& user) {
    settle(server);  // as long as the player's points are known
    Json::Value& state = server.player(user)["realm"];
    server.with(user, [&](Client& client) { season.kept(client, state, "realm"); });
    // The layer marks a record that is already filled. A new one gets layer 1, stamina and zeroed
    // crystals and cards; filling it twice would lengthen the arrays, as append adds to what is
    // there.
    if (!state["layer"].isNull()) return state;
    state["layer"] = 1;
    state["stamina"] = number(settings(), "PowerMax");
    state["since"] = Json::Int64(server.now());
    for (int i = 0; i < 6; ++i) state["crystals"].append(0);
    for (Json::ArrayIndex i = 0; i < Cards; ++i) state["cards"].append(0);
    return state;
}

// A player who is played has his layer stored; for others it follows from the time, a third of the
// season for each layer. With 2400 seconds left, 1200 * 3 / 3600 is 1, so they are on layer 2.
int realm::layerOf(Server& server, const std::string& user) {
    constexpr i64 Hour = 3600;
    if (isPlayed(server, user)) return own(server, user)["layer"].asInt();
    return 1 + int((Hour - season.left(server)) * Layers / Hour);
}

// The first use gives two items for stamina, three for kills and none for unlocking. They lie
// outside the season's record, so own() doesn't refill them when it sets up a new one.
static Json::Value& itemsOf(Client& client) {
    Json::Value& items = client.player()["realmItems"];
    if (items.isNull())
        for (const auto& [item, count] : {std::pair(StaminaItem, 2), {KillItem, 3}, {UnlockItem, 0}})
            items[std::to_string(item)] = count;
    return items;
}
int realm::items(Client& client, E_Item item) { return itemsOf(client)[std::to_string(item)].asInt(); }
// The count stops at zero instead of failing, so a caller who takes items must first check that
// there are enough, as rest() does.
void realm::changeItems(Client& client, E_Item item, int by) {
    itemsOf(client)[std::to_string(item)] = std::max(items(client, item) + by, 0);
}
// These numbers are the values of E_Item and must stay equal to them.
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

// Users nobody plays fight with their strongest heroes, put into Cells in the order strongest()
// gives them: the first into cell 2, the next into cell 4. Players fight with the line-up they
// saved, which may be empty.
LineUp realm::lineUpOf(Server& server, const std::string& user) {
    constexpr int Cells[] = {2, 4, 6, 7, 9, 1};
    const Json::Value& player = server.player(user);
    LineUp side{.owner = std::stoll(user)};
    if (!isPlayed(server, user)) {
        for (const int* cell = Cells; int hero : strongest(player, Fighters))
            side.heroes.push_back(battleHero(player, *heroOf(player, hero), *cell++));
        return side;
    }
    // A hero the player no longer has, or one for whom helps() is true, is left out here but stays
    // in the saved line-up.
    for (const Json::Value& place : player["realmLineUp"])
        if (const Json::Value* hero = heroOf(player, place[0].asInt()); hero && !helps(player, place[0].asInt()))
            side.heroes.push_back(battleHero(player, *hero, place[1].asInt()));
    return side;
}

// ---- messages to the player

static MSG_RESP_IR_SEASON_INFO seasonOf(Client& client) {
    Server& server = client.server;
    const MiniGame game(client, Game);
    const Json::Value& state = own(client);
    // A time that has passed or was never set gives 0, since the difference would otherwise turn
    // negative and wrap in the unsigned field.
    const auto left = [&](const Json::Value& until) { return u16(std::max<i64>(until.asInt64() - server.now(), 0)); };
    MSG_RESP_IR_SEASON_INFO info{};
    info.user = std::stoll(client.user);
    info.seconds = game.seconds();
    info.phaseSeconds = u32(season.phaseLeft(server));
    info.resources = {u32(items(client, StaminaItem)), u32(items(client, KillItem))};
    info.points = u32(game.points());
    info.unlockItems = u32(items(client, UnlockItem));
    info.stamina = u32(stamina(client));
    info.rank = u32(sample::rankOf(rankedInMiniGame(server, Game), client.user));
    info.event = state["event"]["id"].asInt();
    info.hasTasks = true;
    info.phase = u8(season.phase(server));
    info.staminaSeconds = u16(regrowth(client).untilNext());
    info.attackPause = left(state["pause"]);
    info.shopSeconds = left(state["shop"]["until"]);
    info.bosses = u8(state["bosses"].asUInt());
    info.layer = u8(state["layer"].asUInt());
    info.notice = u8(state["notice"].asUInt());
    info.buff = {.id = u16(state["buff"][0].asUInt()), .rounds = u16(state["buff"][1].asUInt())};
    for (Json::ArrayIndex i = 0; i < Cards; ++i) info.cards[i] = u8(state["cards"][i].asUInt());
    for (Json::ArrayIndex i = 0; i < 6; ++i) info.crystals[i] = u16(state["crystals"][i].asUInt());
    info.team = teamEntry(server, client.user);
    for (const Json::Value& offer : state["shop"]["goods"])
        info.goods({.id = u16(offer[0].asUInt()), .bought = u16(offer[1].asUInt())});
    size_t heroes = 0;
    for (const Json::Value& hero : client.player()["realmLineUp"])
        info.lineUp.at(heroes++) = {.id = u16(hero[0].asUInt()), .cell = u8(hero[1].asUInt())};
    for (const ActivityGift& gift : game.gifts()) info.gifts[info.giftCount++] = gift;
    info.pass = game.pass();
    info.encounter = encounterEntry(server, client.user);
    info.helpRewards = u16(state["thanks"].asUInt());
    return info;
}

// What only the full record tells. If this text changes, the player gets that record anew.
static std::string toldOf(Client& client) {
    // Season 7 in the exploring phase with 2, 3 and 0 items and no VIP gives "7.2,2,3,0,0".
    std::string told = std::to_string(season.number(client.server)) + "." + std::to_string(season.phase(client.server));
    for (E_Item item : {StaminaItem, KillItem, UnlockItem}) told += "," + std::to_string(items(client, item));
    return told + "," + std::to_string(MiniGame(client, Game).isVip());
}

// Noting the text also lets the tick begin its work, since that passes over players who have no
// such note.
void realm::tell(Client& client) {
    client.send(Filled<MSG_RESP_IR_SEASON_INFO>(seasonOf(client)));
    client.player()["realmTold"] = toldOf(client);
}

// Builds the full record and copies the part that changes during play. Items for stamina and kills
// aren't in it: after one is used, the next tick sees another text and sends the full record.
void realm::sync(Client& client) {
    const MSG_RESP_IR_SEASON_INFO all = seasonOf(client);
    Filled<MSG_RESP_IR_SYNC> told;
    told->rank = all.rank;
    told->points = all.points;
    told->unlockItems = all.unlockItems;
    told->bosses = all.bosses;
    told->layer = all.layer;
    told->goodsCount = all.goodsCount;
    told->notice = all.notice;
    told->helpRewards = all.helpRewards;
    told->attackPause = all.attackPause;
    told->staminaSeconds = all.staminaSeconds;
    told->stamina = all.stamina;
    told->shopSeconds = all.shopSeconds;
    told->cards = all.cards;
    told->buff = all.buff;
    told->crystals = all.crystals;
    told->goods = all.offers;
    told->team = all.team;
    told->encounter = all.encounter;
    client.send(told);
}

GAME_LEFTOVERS(3) { left += MiniGame(client, Game).due(); }
LEFTOVERS(realm, "Thanks") {
    for (int helps = own(client)["thanks"].asInt(); helps > 0; --helps) left += settings()->Attribute("HelpReward");
}

ENTER(realm) { tell(client); }
FUNCTION(Function_InfinityRealm) {
    return {.state = u8(season.phase(client.server) != Settling), .seconds = season.left(client.server)};
}

TICK(realm) {
    static std::map<std::string, i64> seconds;
    // Players who haven't been sent a full record are passed over. The exchange stores the current
    // second and yields the former one, so the rest runs at most once a second for each player,
    // however often the tick comes.
    if (client.player()["realmTold"].isNull() ||
        std::exchange(seconds[client.user], client.server.now()) == client.server.now())
        return;
    tickTeam(client);
    beAttacked(client);
    if (client.player()["realmTold"] != toldOf(client)) tell(client);
}

// ---- the player's heroes

ANSWER(MSG_REQUEST_IR_UPDATE_LINE_UP) {
    enum { Saved, Refused };
    const Json::Value* team = teamOf(client.server, client.user);
    Json::Value heroes(Json::arrayValue);
    std::set<int> ids, cells;
    const u8 count = request.count;
    for (size_t i = 0; i < std::min<size_t>(count, Fighters); ++i) {
        const int id = request.heroes[i].id, cell = request.heroes[i].cell;
        // A place is skipped for a hero he lacks, a cell outside 1 to 9, or a hero or cell used
        // twice. Skipping leaves fewer places than were asked for, which refuses the whole line-up
        // below.
        if (!heroOf(client.player(), id) || cell < 1 || cell > 9 || !ids.insert(id).second ||
            !cells.insert(cell).second)
            continue;
        Json::Value place;
        place.append(id);
        place.append(cell);
        heroes.append(place);
    }
    // The loop stops at Fighters, so a count of 8 with six good places fails here, as 6 isn't 8.
    // An empty line-up fails too, and so does any change after the team has set out.
    const bool isFine = count && heroes.size() == count && !(team && (*team)["hasSetOut"].asBool());
    if (!isFine) return client.send(Filled<MSG_RESP_IR_UPDATE_LINE_UP>({.result = Refused}));
    client.player()["realmLineUp"] = heroes;
    Filled<MSG_RESP_IR_UPDATE_LINE_UP> answer({.result = Saved});
    for (Json::ArrayIndex i = 0; i < heroes.size(); ++i)
        answer->team[i] = {.id = u16(heroes[i][0].asUInt()), .cell = u8(heroes[i][1].asUInt())};
    client.send(answer);
    if (count < Fighters) lendHeroes(client, Fighters);
    syncTeam(client.server, client.user);
}

// ---- the player's deeds

static E_Result rest(Client& client, int count) {
    if (season.phase(client.server) != Exploring || count < 1) return NotNow;
    if (items(client, StaminaItem) < count) return TooLittle;
    changeItems(client, StaminaItem, -count);
    changeStamina(client, count * number(settings(), "PowerAmount"));
    return Done;
}

static E_Result join(Client& client, const MSG_REQUEST_INFINITYREALMOPERATE& request) {
    if (request.choice <= RealmJoin_Invited)
        return realm::join(client, request.team, request.choice == RealmJoin_Invited);
    const std::vector<i64> ids = AllOf(request.ids());
    return joinAny(client, {ids.begin(), ids.end()});
}

static E_Result judge(Client& client, const MSG_REQUEST_INFINITYREALMOPERATE& request) {
    const std::vector<std::string> users =
        request.user ? std::vector{std::to_string(request.user)} : usersIn(request.ids());
    return realm::judge(client, users, request.choice == 1);
}

// Nothing is begun in the last quarter of an hour of a day.
static bool isLate(const Server& server) { return 86400 - server.now() % 86400 < 900; }

static E_Result act(Client& client, const MSG_REQUEST_INFINITYREALMOPERATE& request, MSG_RESP_IR_OPERATE& answer) {
    const std::string user = request.user ? std::to_string(request.user) : "";
    // This compares places in the enum, so the deeds that begin something must stay numbered up to
    // Realm_Unlock.
    const bool begins = request.operation <= Realm_Unlock && request.operation != Realm_Survey;  // its find waits
    if (begins && isLate(client.server)) return NotNow;
    switch (request.operation) {
        case Realm_Explore:
            return explore(client);
        case Realm_Run:
            return run(client);
        case Realm_Survey:
            return survey(client, request.amount, answer);
        case Realm_Attack:
            return attack(client, user, request.amount, answer);
        case Realm_Unlock:
            return unlock(client, request.amount);
        case Realm_Found:
            return found(client, request.name(), request.flag);
        case Realm_Leave:
            return leave(client, user);
        case Realm_SetOption:
            return choose(client, request.flag);
        case Realm_Join:
            return join(client, request);
        case Realm_Judge:
            return judge(client, request);
        case Realm_TurnCard:
            return turnCard(client, request.card, answer);
        case Realm_TakeHelpReward:
            return takeThanks(client, answer);
        case Realm_ReadNotice:
            own(client)["notice"] = 0;
            return Done;
        case Realm_UseStamina:
            return rest(client, request.amount);
        case Realm_Buy:
            return buy(client, request.goods);
        default:
            return NotNow;
    }
}

// The state comes before the answer: only the answer says what is shown of it.
ANSWER(MSG_REQUEST_INFINITYREALMOPERATE) {
    const E_RealmDeed deed = request.operation;
    // Must be read before act(), which may put the player into a team.
    const bool hadTeam = teamOf(client.server, client.user);
    Filled<MSG_RESP_IR_OPERATE> answer;
    const E_Result result = act(client, request, *answer);
    answer->result = result;
    answer->operation = deed;
    if (result) return client.send(answer);
    // The team's record is sent with these; sending it twice would hide the team.
    const bool isTold = deed == Realm_Found || deed == Realm_Join;
    if (deed == Realm_Explore || deed == Realm_Attack || deed == Realm_Unlock)
        syncTeam(client.server, client.user);
    else if (!isTold)
        sync(client);
    // Read through const: otherwise asking for the id would turn a missing event into an object,
    // and explore() and unlock() would then take it for a find that is still open.
    answer->event = std::as_const(own(client))["event"]["id"].asInt();
    answer->hasEncounter = true;
    answer->encounter = encounterEntry(client.server, client.user);
    answer->team = teamEntry(client.server, client.user);
    answer->hasTeam = deed == Realm_Join && !hadTeam && teamOf(client.server, client.user);
    client.send(answer);
}
