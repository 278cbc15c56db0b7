// Holy Fire: within an hour the members of an alliance climb a mountain of flames, arrange their defence, and rob the
// members of other alliances. Neighbours do so by dice that always fall the same.
// state["holyFire"]: {season, paid: the season's rewards are sent, users: {user: {alliance: also if he has left it,
//   difficulty, level: the next one, fires, lent: a hero, climbed and robbed: {attacks, used: [heroes]}, target and
//   prize: of his last robbery, places: {building: [x, y]}, posts: {building: hero},
//   reports: [{id, user, time, held, lost, battle}], raids: how many he has suffered}}}
#include "sample/server/HolyFire.h"

#include "Classes/DBC/OldGoodsKind.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/NetCenter/HolyFireHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceFolk.h"
#include "sample/server/AllianceResults.h"
#include "sample/server/Chats.h"
#include "sample/server/City.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Guards.h"
#include "sample/server/GuildWarNews.h"
#include "sample/server/Heroes.h"
#include "sample/server/Mail.h"
#include "sample/server/Presents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Rankings.h"
#include "sample/server/Referee.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"
#include "sample/server/Videos.h"

using sample::Client;
using sample::Filled;
using sample::Message;
using sample::number;
using sample::Row;
using sample::Server;
using sample::Text;

namespace {

// Climb to Between are phases of the season. Closed isn't one: tell() sends it to players without
// an alliance. The order matters, because code compares with "< Between" to ask whether the fire
// is burning.
enum E_Stage { Climb = 1, Rest = 2, Defence = 3, Plunder = 4, Between = 6, Closed = 7 };
// The phases add up to 12 units, 60 minutes in all.
const sample::Season s_season({{Climb, 5}, {Rest, 1}, {Defence, 2}, {Plunder, 3}, {Between, 1}});  // of five minutes
// These repeat lengths from the season above, 5 and 3 units of 300 seconds, and have to be changed
// together with it.
constexpr i64 ClimbLength = 1500, PlunderLength = 900;
// Numbers up to FirstAlly are the player's own heroes, and those above it are lent by allies.
constexpr int FirstAlly = 10'000, Posts = 7;

int stageOf(const Server& server) { return s_season.phase(server); }
Row rules() { return sample::table("FlameDungen"); }
Row difficulty(int id) { return sample::findRow(rules(), id, "HardId"); }
// Null if no difficulty is chosen or the level is beyond the last one. Several callers rely on
// that to notice a new season or a finished climb.
Row levelOf(int difficulty, int id) {
    Row hard = ::difficulty(difficulty);
    return hard ? sample::findRow(hard, id) : nullptr;
}

// Declared early because season() pays, and paying comes back to season().
void pay(Server& server, const Json::Value& season);

// The one way to the state of the fire. Whichever call comes first in the last phase, or after the
// season has changed, pays the rewards; "paid" keeps that from happening twice. A new season then
// empties the record, so references obtained from own() don't survive the change.
Json::Value& season(Server& server) {
    Json::Value& season = server.state["holyFire"];
    const bool isNew = season["season"].asInt64() != s_season.number(server);
    if ((isNew || stageOf(server) == Between) && season.isMember("users") && !season["paid"].asBool()) {
        season["paid"] = true;  // set first, because paying calls this function, too
        pay(server, season);
    }
    if (isNew) {
        season = Json::objectValue;
        season["season"] = Json::Int64(s_season.number(server));
    }
    return season;
}

// Makes the member's record on first use and starts him at level 1. The alliance is noted anew as
// long as he has one; after he leaves, the last one stays, and pay() goes by it.
Json::Value& own(Server& server, const std::string& user) {
    Json::Value& state = season(server)["users"][user];
    if (state["level"].isNull()) state["level"] = 1;
    if (const Json::Value* alliance = sample::allianceOf(server, user)) state["alliance"] = (*alliance)["id"];
    return state;
}
// The player's deeds in the present stage.
Json::Value& deeds(Server& server, const std::string& user) {
    // Outside the robbery, this is the record of the climb. The two are separate, so attacks and
    // used heroes start afresh when the robbery begins.
    return own(server, user)[stageOf(server) == Plunder ? "robbed" : "climbed"];
}
int attacksLeft(Server& server, const std::string& user) {
    const int most = number(rules(), stageOf(server) == Plunder ? "Robberies" : "Attacks");
    return std::max(most - deeds(server, user)["attacks"].asInt(), 0);
}

// ---- fires

// `passed`: seconds of the climb that are over.
int firesIn(Server& server, const Json::Value& season, const std::string& user, i64 passed) {
    const int won = season["users"][user]["fires"].asInt();  // won fires, less those that were robbed
    // A player has what he won, shown as at least 0.
    if (sample::isPlayed(server, user)) return std::max(won, 0);
    constexpr u32 Least = 40, Spread = 160;
    // Seeded with the season and the user, so repeated calls within a season agree without storing
    // anything. A change to the seed or to the order of draws would change the fires of neighbours
    // at once.
    std::mt19937 dice(u32(season["season"].asInt64() * 7919 + std::stoll(user)));
    const i64 all = Least + dice() % Spread;
    // A neighbour's fires grow with time, and "won" is negative for one who was robbed. With 100
    // for the whole climb, 750 of 1500 seconds passed and 10 robbed, he has 50 - 10 = 40.
    return std::max(int(all * passed / ClimbLength) + won, 0);
}

int firesOf(Server& server, const std::string& user) {
    return firesIn(server, season(server), user, s_season.played(server));
}

// Summed up anew at each call and not stored, so a robbery or a change of members shows at once.
int firesOf(Server& server, const Json::Value& alliance) {
    int fires = 0;
    for (const std::string& user : alliance["members"].getMemberNames()) fires += firesOf(server, user);
    return fires;
}

Row gains(int type) {
    for (Row group : sample::table("NewFlame"))
        if (number(group, "Type") == type) return group;
    return nullptr;
}

// The highest blessing that the alliance's fires reach.
Row blessingOf(Server& server, const Json::Value* alliance) {
    // Begins with the first row, so an alliance without fires, or no alliance, still gets a
    // blessing. Rows have to ascend by FlameNum, because the last match wins: with 0, 100 and 300,
    // 250 fires reach the second. The group of this type must exist in the table.
    constexpr int Blessings = 2;
    const int fires = alliance ? firesOf(server, *alliance) : 0;
    Row reached = gains(Blessings)->FirstChildElement();
    for (Row row : gains(Blessings))
        if (number(row, "FlameNum") <= fires) reached = row;
    return reached;
}

void pay(Server& server, const Json::Value& ended) {
    // A copy is needed: when a new season has begun, the inner call of season() empties the record
    // that "ended" refers to.
    const Json::Value season = ended;
    std::vector<std::pair<int, int>> order;  // fires and id of all alliances
    for (const Json::Value& alliance : sample::alliances(server)) {
        int fires = 0;
        for (const std::string& user : alliance["members"].getMemberNames())
            fires += firesIn(server, season, user, ClimbLength);
        // Negative, so that an ascending sort puts the most fires first. Equal alliances are
        // ordered by the lower id.
        order.emplace_back(-fires, alliance["id"].asInt());
    }
    std::ranges::sort(order);
    for (size_t i = 0; i < order.size(); ++i)
        sample::noteResult(server, order[i].second, sample::Contest_Flame, int(i) + 1);
    for (const std::string& user : season["users"].getMemberNames()) {
        constexpr int Most = 400, Step = 30, Least = 60;
        const Json::Value& state = season["users"][user];
        // The share goes by the alliance noted during the season, even if the player has left it
        // since.
        const Json::Value* alliance = sample::findAlliance(server, state["alliance"].asInt());
        if (!alliance) alliance = sample::allianceOf(server, user);  // it is no more, or an older server didn't note it
        // Neighbours get no letter, nor does a player who made no attack in the climb; robberies
        // alone don't count.
        if (!alliance || !sample::isPlayed(server, user) || !state["climbed"]["attacks"].asInt()) continue;
        const auto place = std::ranges::find(order, (*alliance)["id"].asInt(), &std::pair<int, int>::second);
        const int rank = int(place - order.begin());
        send(server, user,
             {.title = "The holy fire has burnt down",
              .body = "%s has come in as number %s. This is your share.",
              .goods = "6,0," + std::to_string(std::max(Most - Step * rank, Least)),
              .words = {(*alliance)["name"].asString(), std::to_string(rank + 1)}});
    }
}

// ---- heroes that members lend to each other

int allyId(const std::string& user) { return FirstAlly + int(std::stoll(user) % 50'000); }

// The hero that a member lends; a neighbour lends his strongest one.
const Json::Value* lentBy(Server& server, const std::string& user) {
    // Null for an unknown user, for a player who has lent nobody, or if the lent hero is gone.
    // Among a neighbour's heroes of equal level, the first is taken.
    if (!server.state["players"].isMember(user)) return nullptr;
    const Json::Value& player = server.player(user);
    if (sample::isPlayed(server, user)) return sample::heroOf(player, own(server, user)["lent"].asInt());
    const Json::Value* best = nullptr;
    for (const Json::Value& hero : player["heroes"])
        if (!best || sample::levelOfHero(hero) > sample::levelOfHero(*best)) best = &hero;
    return best;
}

using HeroRecord = MSG_BATTLE_HERO_INFO;

// The id is passed separately, because a lent hero goes by the number that allyId() gives him and
// not by the one his owner uses. The site is the building he stands at, or 0.
HeroRecord recordOf(const Json::Value& player, const Json::Value& hero, int id, int site) {
    HeroRecord record = sample::heroEntry(sample::battleHero(player, hero, 0));
    record.site = u16(site);
    record.id = u16(id);
    return record;
}

// id: the client's, which numbers lent heroes from FirstAlly on
std::optional<HeroRecord> recordOf(Client& client, int id, int site = 0) {
    // Lent heroes aren't stored by number. The members are searched for the one whose allyId()
    // fits: user 1234567 gives 10000 + 34567 = 44567. Those numbers stay below 60000 and so fit 16
    // bits. The player's own loan is passed over, and nothing is found once the lender has left
    // the alliance.
    if (id <= FirstAlly) {
        const Json::Value* hero = sample::heroOf(client.player(), id);
        return hero ? std::optional(recordOf(client.player(), *hero, id, site)) : std::nullopt;
    }
    const Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return {};
    for (const std::string& user : (*alliance)["members"].getMemberNames())
        if (const Json::Value* hero = allyId(user) == id && user != client.user ? lentBy(client.server, user) : nullptr)
            return recordOf(client.server.player(user), *hero, id, site);
    return {};
}

// Concerns the present stage, since deeds() chooses the record: a hero used in the climb may fight
// again in the robbery.
bool isUsed(Client& client, int hero) {
    return std::ranges::count(deeds(client.server, client.user)["used"], Json::Value(hero)) > 0;
}

bool defends(Client& client, int hero) {
    return std::ranges::count(own(client.server, client.user)["posts"], Json::Value(hero)) > 0;
}

void tellAllies(Client& client, const Json::Value& alliance) {
    constexpr size_t Room = 24;
    std::vector<std::pair<std::string, const Json::Value*>> lent;
    for (const std::string& user : alliance["members"].getMemberNames())
        if (const Json::Value* hero = user == client.user ? nullptr : lentBy(client.server, user))
            lent.emplace_back(user, hero);
    // Runs at least once, so that an empty list is told, too, as one page that is both first and
    // last. 50 heroes make pages of 24, 24 and 2.
    for (size_t from = 0; from == 0 || from < lent.size(); from += Room) {
        Filled<MSG_RESP_FLAME_ASSIST_HERO_INFO> page({.isLast = from + Room >= lent.size(), .isFirst = !from});
        for (size_t i = from; i < std::min(from + Room, lent.size()); ++i) {
            const auto& [user, hero] = lent[i];
            const int id = allyId(user);
            page->heroes({.baseId = u16((*hero)["base"].asUInt()),
                          .talent = u16(sample::talentOf(*hero)),
                          .topLevel = u16((*hero)["topLevel"].asUInt()),
                          .level = u8(sample::levelOfHero(*hero)),
                          .isFree = !isUsed(client, id),
                          .id = u16(id)});
        }
        client.send(page);
    }
}

// ---- a member's defence: his posts, and towers that the alliance's fires pay for

Json::Value fortOf(Server& server, const std::string& user) {
    constexpr int Middle = 33, Pitch = 6, Columns = 5, Towers = 1;
    const Json::Value& player = server.player(user);
    Json::Value fort, &buildings = fort["buildings"];
    const Json::Value& places = own(server, user)["places"];
    // Numbers buildings in the order of the calls: the centre is 1, the seven posts are 2 to 8,
    // and towers follow from 9. Kept places and posts are stored under these numbers, so the order
    // of the build() calls mustn't change.
    const auto build = [&](int base, int level) {
        // Row by row, but for the four places that the centre takes
        constexpr int Centre = Columns * Columns / 2;
        const int n = int(buildings.size());
        // The centre takes cell 12 of the 5 by 5 grid. Others take cell n - 1, pushed past 12, 13,
        // 17 and 18: the fourteenth building has n = 13, starts at 12 and ends at 14. The taken
        // cells have to be tested in ascending order for this.
        int cell = n ? n - 1 : Centre;
        for (int taken : {Centre, Centre + 1, Centre + Columns, Centre + Columns + 1}) cell += n && cell >= taken;
        Json::Value& building = buildings.append(Json::objectValue);
        building["id"] = n + 1;
        building["base"] = base;
        building["level"] = std::max(level, 1);
        const Json::Value& place = places[std::to_string(n + 1)];
        // A place that the player has chosen comes before the grid. Cell 0 lies at 33 - 2 * 6 = 21
        // on both axes, and the centre at 33, 33.
        sample::place(building, place.isNull() ? Middle + Pitch * (cell % Columns - Columns / 2) : place[0].asInt(),
                      place.isNull() ? Middle + Pitch * (cell / Columns - Columns / 2) : place[1].asInt());
    };
    const int centre = sample::highestLevel(player, Base_City);
    build(Base_City, centre);
    // Posts follow the level of the player's centre up to level 5.
    for (int post = 0; post < Posts; ++post) build(Base_HeroSite, std::min(centre, 5));
    const Json::Value* alliance = sample::allianceOf(server, user);
    const int fires = alliance ? firesOf(server, *alliance) : 0;
    // Each row whose FlameNum the alliance's fires reach adds its BuildNum towers, so a robbery
    // can also cost towers.
    for (Row row : gains(Towers))
        for (int i = 0; number(row, "FlameNum") <= fires && i < number(row, "BuildNum"); ++i)
            build(number(row, "BuildId"), number(row, "BuildLevel"));
    return fort;
}

// The heroes at a member's posts. A neighbour posts his first ones.
std::vector<HeroRecord> guardsOf(Server& server, const std::string& user) {
    constexpr size_t Own = 6;
    std::vector<HeroRecord> guards;
    if (!sample::isPlayed(server, user)) {
        const Json::Value& player = server.player(user);
        for (const Json::Value& hero : player["heroes"])
            if (guards.size() < Own)
                guards.push_back(recordOf(player, hero, hero["id"].asInt(), int(guards.size()) + 2));
        return guards;
    }
    // A player's posts may hold a lent hero, and recordOf() needs a Client to look through his
    // alliance. A post whose hero can't be found any more is left out.
    server.with(user, [&](Client& client) {
        const Json::Value& posts = own(server, user)["posts"];
        for (const std::string& building : posts.getMemberNames())
            if (const auto record = recordOf(client, posts[building].asInt(), std::stoi(building)))
                guards.push_back(*record);
    });
    return guards;
}

void tellGuards(Client& client, const std::vector<HeroRecord>& guards, i64 owner, u8 purpose = 0) {
    Filled<MSG_RESP_FLAME_HERO_INFO> told({.purpose = purpose});
    told->owner = owner;
    for (const HeroRecord& guard : guards) told->heroes(guard);
    client.send(told);
}

void tellFort(Client& client, const std::string& user) {
    const std::vector<HeroRecord> guards = guardsOf(client.server, user);
    tellGuards(client, guards, std::stoll(user));
    std::map<int, int> posted;
    // Turns the guards round, from hero to building, so that each building below can name its hero
    // or 0.
    for (const HeroRecord& guard : guards) posted[guard.site] = guard.id;
    Filled<MSG_RESP_BATTLE_BUILDINFO> told({.isFirst = true});
    told->isLast = true;
    told->silentFor = std::stoll(client.user);
    told->owner = std::stoll(user);
    const Json::Value fort = fortOf(client.server, user);
    for (const Json::Value& building : fort["buildings"]) {
        const int id = building["id"].asInt();
        told->buildings({.stored = posted.contains(id) ? posted[id] : 0,
                         .x = u16(building["x"].asUInt()),
                         .y = u16(building["y"].asUInt()),
                         .id = u16(id),
                         .baseId = u8(building["base"].asUInt()),
                         .level = i8(building["level"].asUInt() - 1)});
    }
    client.send(told);
}

// ---- whom the player can rob: the alliances with most fires

std::vector<Json::Value*> targetsOf(Client& client) {
    // Alliances with a real player among their members come first, because INT_MIN sorts before
    // any number of fires. The rest follow by most fires, and six at most are kept. The pointers
    // lead into the server's state and are meant for immediate use.
    constexpr size_t Most = 6;
    std::vector<std::pair<int, Json::Value*>> all;
    for (Json::Value& alliance : sample::alliances(client.server))
        if (!alliance["members"].isMember(client.user)) {
            const bool isPlayed =
                std::ranges::any_of(alliance["members"].getMemberNames(),
                                    [&](const std::string& user) { return sample::isPlayed(client.server, user); });
            all.emplace_back(isPlayed ? INT_MIN : -firesOf(client.server, alliance), &alliance);
        }
    std::ranges::sort(all);
    all.resize(std::min(all.size(), Most));
    std::vector<Json::Value*> targets;
    for (const auto& [order, alliance] : all) targets.push_back(alliance);
    return targets;
}

void tellTargets(Client& client) {
    Filled<MSG_RESP_FLAME_GUILD_INFO> told({.isLast = true, .isFirst = true});
    for (const Json::Value* alliance : targetsOf(client))
        told->alliances({.alliance = (*alliance)["id"].asInt(),
                         .name = Text{(*alliance)["name"].asString()},
                         .flames = u32(firesOf(client.server, *alliance)),
                         .banner = (*alliance)["banner"].asInt()});
    client.send(told);
}

// ---- the overview

void tell(Client& client, u8 kind, u8 result = 0, const HeroRecord& ally = {}) {
    Server& server = client.server;
    const Json::Value* alliance = sample::allianceOf(client);
    const Json::Value& mine = own(server, client.user);
    const int power = sample::battlePower(client.player()), chosen = mine["difficulty"].asInt();
    u8 open = 0;
    // Counts the difficulties whose Power the player reaches: with 100, 500 and 900 in the table,
    // a power of 600 opens two.
    for (Row hard : rules()) open += power >= number(hard, "Power");
    Filled<MSG_RESP_FLAME_INFO_NEW> info({.result = result,
                                          .difficulty = chosen ? u8(chosen) : MSG_RESP_FLAME_INFO_NEW::NoDifficulty,
                                          .lentHero = u16(mine["lent"].asUInt())});
    // Differs between seasons and between the robbery and the other stages: season 10 gives 20,
    // and 21 during the robbery.
    info->lineUpKey = u32(s_season.number(server) * 2 + (stageOf(server) == Plunder));
    info->seconds = u32(s_season.phaseLeft(server));
    info->openDifficulties = open;
    info->kind = kind;
    // Without an alliance, the fire is closed to the player.
    info->stage = u8(alliance ? stageOf(server) : int(Closed));
    info->takesPart = alliance != nullptr;
    info->attacks = u8(attacksLeft(server, client.user));
    info->fires = u16(firesOf(server, client.user));
    info->level = u16(mine["level"].asUInt());
    info->flames = alliance ? u32(firesOf(server, *alliance)) : 0;
    info->ally = ally;
    client.send(info);
}

// Sends the figures that a battle or a loan changes, and then the allies' heroes, whose isFree
// depends on the same list of used ones.
void sync(Client& client) {
    const Json::Value* alliance = sample::allianceOf(client);
    Filled<MSG_RESP_FLAME_DATA_SYNC> told({.attacks = u8(attacksLeft(client.server, client.user))});
    told->fires = u32(firesOf(client.server, client.user));
    told->flames = alliance ? u32(firesOf(client.server, *alliance)) : 0;
    told->level = u16(own(client.server, client.user)["level"].asUInt());
    for (const Json::Value& hero : deeds(client.server, client.user)["used"]) told->used(u16(hero.asUInt()));
    client.send(told);
    if (alliance) tellAllies(client, *alliance);
}

// Tells the player what a stage needs, once it has begun.
void tellStage(Client& client) {
    if (!sample::allianceOf(client)) return;
    // Between has neither attacks nor guards to tell. The overview has already gone out through
    // tell() by then.
    if (stageOf(client.server) < Between) {
        sync(client);
        tellGuards(client, guardsOf(client.server, client.user), std::stoll(client.user));
    }
    if (stageOf(client.server) == Defence) tellFort(client, client.user);
    if (stageOf(client.server) == Plunder) tellTargets(client);
}

// A short mark of what the player was last told: "412" is stage 4 in alliance 12, and "4-" is
// stage 4 without one. It changes with either of them, and TICK compares it to see whether there
// is news.
Json::Value told(Client& client) {
    const Json::Value* alliance = sample::allianceOf(client);
    return std::to_string(stageOf(client.server)) + (alliance ? (*alliance)["id"].asString() : "-");
}

// ---- robberies that the player suffers

// lost: fires; nothing if the victim has held out
void noteRaid(Server& server, const std::string& victim, const std::string& robber, i64 time, std::optional<int> lost,
              const std::string& battle, int video) {
    Json::Value& state = own(server, victim);
    // The loss is booked as a negative win, also for neighbours, whose count may go below zero
    // here; firesIn() adds what they gather themselves.
    state["fires"] = state["fires"].asInt() - lost.value_or(0);
    Json::Value& report = state["reports"].append(Json::objectValue);
    report["id"] = video;
    report["user"] = robber;
    report["time"] = Json::Int64(time);
    // Asks whether there is a value, not how large it is: a robbery that took 0 fires is still one
    // that succeeded.
    report["held"] = !lost;
    report["lost"] = lost.value_or(0);
    report["battle"] = battle;
}

// The robber's report as his victim reads it: each has his own losses on the left.
std::string fromOtherSide(const std::string& losses) {
    // "a;b;" becomes "b;a;". A text with fewer than two parts is returned as it is.
    const std::vector<std::string> sides = SplitStdString(losses, ";");
    return sides.size() < 2 ? losses : sides[1] + ";" + sides[0] + ";";
}

// The more of the player's posts are manned, the more robbers turn back.
void sufferRaids(Client& client) {
    constexpr int Raids = 3, Percent = 8;
    Server& server = client.server;
    Json::Value& state = own(server, client.user);
    std::mt19937 dice(u32(s_season.number(server) * 7919 + std::stoll(client.user)));
    const i64 passed = PlunderLength - s_season.phaseLeft(server);
    for (int raid = 0; raid < Raids; ++raid) {
        // 900 / 4 = 225, so the raids fall due at 225, 450 and 675 seconds.
        const i64 when = PlunderLength / (Raids + 1) * (raid + 1);
        // Drawn before raids are skipped, so that the third raid gets the same dice whether or not
        // the first two were dealt with in an earlier call.
        const u32 who = dice(), luck = dice() % (Posts + 1);
        if (when > passed || raid < state["raids"].asInt()) continue;
        // Counted, so that another call doesn't repeat this raid.
        state["raids"] = raid + 1;
        std::vector<std::string> folk;
        for (Json::Value* alliance : targetsOf(client))
            for (const auto& [user, member] : sample::folk(server, *alliance)) folk.push_back(user);
        if (folk.empty()) return;
        std::optional<int> lost;
        // Luck runs from 0 to 7. Without manned posts each raid succeeds, with three posts 5 in 8
        // do, and with all seven 1 in 8. A success takes 8 percent of the fires at that moment: 16
        // of 200.
        if (luck >= state["posts"].size()) lost = firesOf(server, client.user) * Percent / 100;
        // Dated back to when the raid fell due: 500 seconds into the robbery, the first one is
        // reported as 275 seconds old.
        noteRaid(server, client.user, folk[who % folk.size()], server.now() - (passed - when), lost, "", 0);
    }
}

}  // namespace

FUNCTION(Function_HolyFire) {
    const bool isOpen = sample::allianceOf(client) && stageOf(client.server) < Between;
    return {.state = u8(isOpen ? 1 : 2), .seconds = s_season.phaseLeft(client.server)};
}

ENTER(holyFire) {
    constexpr u8 Silent = 4;
    tell(client, Silent);
    // Noted, so that the next tick doesn't tell the same again.
    client.player()["fireTold"] = told(client);
    tellStage(client);
}

TICK(holyFire) {
    constexpr u8 Silent = 4;
    // Called for its effect: it pays a finished season and opens the next, even if no player asks
    // for anything.
    season(client.server);
    // The mark is left unchanged while toldPower is negative, so the news isn't lost but waits for
    // a later tick.
    if (client.toldPower < 0 || client.player()["fireTold"] == told(client)) return;
    client.player()["fireTold"] = told(client);
    tell(client, Silent);
    tellStage(client);
}

ANSWER(MSG_REQUEST_FLAMEINFONEW) {
    enum { Overview, ChooseDifficulty, Lend, Ally };
    constexpr u8 Refused = 1;
    const u8 kind = request.kind;
    const int hard = request.difficulty, hero = request.hero;
    Json::Value& mine = own(client.server, client.user);
    // Difficulty and loan can be settled only during the climb, and only by members of an
    // alliance.
    const bool climbs = stageOf(client.server) == Climb && sample::allianceOf(client);
    // Comes before the answers, so that the fires they tell already lack what was robbed.
    if (stageOf(client.server) == Plunder) sufferRaids(client);
    if (kind == Ally) {
        const auto record = recordOf(client, hero);
        return tell(client, kind, record ? 0 : Refused, record.value_or(HeroRecord{}));
    }
    if (kind == ChooseDifficulty) {
        Row row = difficulty(hard);
        // The choice holds for the season, since a new season is what clears it. The player also
        // needs the Power of that row.
        const bool may = climbs && !mine["difficulty"].asInt() && row &&
                         sample::battlePower(client.player()) >= number(row, "Power");
        if (may) mine["difficulty"] = hard;
        return tell(client, kind, may ? 0 : Refused);
    }
    if (kind == Lend) {
        // One loan a season. A hero who has fought in this stage or stands at a post can't be
        // lent, just as sentHeroes() later refuses one who is lent.
        const bool may = climbs && !mine["lent"].asInt() && sample::heroOf(client.player(), hero) &&
                         !isUsed(client, hero) && !defends(client, hero);
        if (may) mine["lent"] = hero;
        tell(client, kind, may ? 0 : Refused);
        // Allies who are online get their lists again, so the new hero appears without their
        // asking. The same record, and so the same pointer, means the same alliance.
        for (Client* ally : client.server.players())
            if (may && ally->toldPower >= 0 && sample::allianceOf(*ally) == sample::allianceOf(client)) sync(*ally);
        return;
    }
    tell(client, Overview);
}

ANSWER(MSG_REQUEST_FLAMEGUILDMEMBERINFO) {
    constexpr size_t Room = 17;
    Server& server = client.server;
    const int id = request.alliance;
    const Json::Value* alliance = sample::findAlliance(server, id);
    // An unknown alliance gives an empty list, and the loop below still answers with one page
    // marked as the last.
    const Json::Value members = alliance ? (*alliance)["members"] : Json::Value();
    const std::vector<std::string> users = alliance ? members.getMemberNames() : std::vector<std::string>();
    for (size_t first = 0; first == 0 || first < users.size(); first += Room) {
        Filled<MSG_RESP_FLAME_GUILD_MEMBER_INFO> page({.alliance = id});
        page->isLast = first + Room >= users.size();
        for (size_t i = first; i < std::min(first + Room, users.size()); ++i) {
            const std::string& user = users[i];
            // A member with "like" has no city of his own to look at here; the level is read from
            // the player he is like.
            const std::string& like = members[user]["like"].isNull() ? user : members[user]["like"].asString();
            const int level = sample::highestLevel(server.player(like), Base_City);
            page->members({.user = std::stoll(user),
                           .name = Text{members[user]["name"].asString()},
                           .fires = u32(firesOf(server, user)),
                           .level = u8(std::max(level - 1, 0)),
                           .head = sample::headOf(server, user)});
        }
        client.send(page);
    }
}

// ---- the defence

ANSWER(MSG_REQUEST_BATTLEBUILDINFO) {
    constexpr u8 Copy = 100;
    const std::string user = std::to_string(request.owner);
    const Json::Value* alliance = sample::allianceOf(client);
    // Forts are shown to fellow members only. For another owner the player gets his own fort.
    const bool isKnown = alliance && (*alliance)["members"].isMember(user) && sample::settle(client.server, user);
    if (isKnown && request.kind == Copy && stageOf(client.server) == Defence) {
        // Copying replaces the whole arrangement. It works by building numbers, which mean the
        // same in both forts because fortOf() builds them in the same order.
        Json::Value& places = own(client.server, client.user)["places"] = Json::objectValue;
        const Json::Value fort = fortOf(client.server, user);
        for (const Json::Value& building : fort["buildings"]) {
            places[building["id"].asString()].append(building["x"]);
            places[building["id"].asString()].append(building["y"]);
        }
        return tellFort(client, client.user);
    }
    tellFort(client, isKnown ? user : client.user);
}

// Keeps moved buildings. A client sends them a little late if the stage ended while the player was moving them.
void sample::arrangeFire(Client& client, const std::map<int, std::pair<int, int>>& places) {
    constexpr i64 Grace = 10;
    const int stage = stageOf(client.server);
    // The phase has 900 seconds, so more than 890 left means that it began less than 10 seconds
    // ago.
    const bool isLate = stage == Plunder && s_season.phaseLeft(client.server) > PlunderLength - Grace;
    if (stage != Defence && !isLate) return;
    // The new arrangement replaces the old one completely; a building that isn't in it goes back
    // to its cell in fortOf().
    Json::Value& kept = own(client.server, client.user)["places"] = Json::objectValue;
    for (const auto& [building, place] : places) {
        kept[std::to_string(building)].append(place.first);
        kept[std::to_string(building)].append(place.second);
    }
}

ANSWER(MSG_REQUEST_FLAMESETHEROBASE) {
    constexpr int FirstPost = 2;
    constexpr u8 Refused = 1;
    const int building = request.building, hero = request.hero;
    Json::Value& mine = own(client.server, client.user);
    Filled<MSG_RESP_FLAME_SETHEROBASE> answer;
    answer->building = building;
    answer->hero = hero;
    // Buildings 2 to 8, as fortOf() numbers them. The centre and the towers take no hero.
    const bool isPost = building >= FirstPost && building < FirstPost + Posts;
    const auto record = hero > 0 ? recordOf(client, hero, building) : std::nullopt;
    Json::Value& posts = mine["posts"];
    std::array<int, 2> others{};  // own heroes, and lent ones, who stay at their posts
    // Leaves out the post being filled and the hero's present post, since both are about to
    // change. A move or a replacement therefore isn't refused for lack of room.
    for (const std::string& other : posts.getMemberNames())
        if (other != std::to_string(building) && posts[other].asInt() != hero)
            ++others[posts[other].asInt() > FirstAlly];
    // Six own heroes and one lent hero make up the seven posts. With six own ones elsewhere, a
    // seventh is refused, but a lent one may come.
    const bool hasRoom = hero <= 0 || (hero > FirstAlly ? others[1] < 1 : others[0] < Posts - 1);
    if (stageOf(client.server) != Defence || !isPost || (hero > 0 && !record) || !hasRoom ||
        mine["lent"].asInt() == hero) {
        answer->result = Refused;
        return client.send(answer);
    }
    // A hero stands at one post at a time, so he leaves the old one. getMemberNames() returns a
    // copy, which allows removing members during the loop.
    for (const std::string& other : posts.getMemberNames())
        if (posts[other].asInt() == hero) posts.removeMember(other);
    posts.removeMember(std::to_string(building));
    if (hero > 0) posts[std::to_string(building)] = hero;
    if (record) answer->record = *record;
    client.send(answer);
}

// ---- battles

static std::vector<int> sentHeroes(Client& client, const MSG_REQUEST_FLAME_PLUNDER_BATTLE& request) {
    constexpr size_t Own = 6;
    std::vector<int> heroes;
    size_t mine = 0, allies = 0;
    for (const MSG_BATTLE_HERO_INFO& sent : request.heroes()) {
        const int hero = sent.id;
        const bool isFree = !isUsed(client, hero) && !defends(client, hero) &&
                            own(client.server, client.user)["lent"].asInt() != hero && recordOf(client, hero);
        // Counts the heroes as they are sent, so one who is turned away for another reason still
        // takes up a place.
        const bool hasRoom = hero > FirstAlly ? allies++ < 1 : mine++ < Own;
        if (isFree && hasRoom && !std::ranges::count(heroes, hero)) heroes.push_back(hero);
    }
    return heroes;
}

namespace {
// What begin() needs to know about an opponent. The id is a level in the climb and a user in the
// robbery, and the reward is set for robberies alone.
struct Target {
    i64 id = 0;
    u8 kind = 0;  // 1: a player
    int reward = 0;
    Json::Value city{};
    std::vector<HeroRecord> guards{};
};
}  // namespace

// Shared by both kinds of battle. The mode decides which LEFT or FIGHT handler ends it. The city
// and its guards are sent before the answer that names the teams.
static void begin(Client& client, const std::string& mode, const std::vector<int>& heroes, const Target& target) {
    constexpr u32 FirstBlessing = 17;  // of Magic.xml
    Server& server = client.server;
    startFight(client, mode, int(target.id), target.city);
    fightWith(client, heroes);
    sample::tellOutpost(client, target.city);
    tellGuards(client, target.guards, target.id, MSG_RESP_FLAME_HERO_INFO::Battle);
    Filled<MSG_RESP_FLAME_PLUNDER_BATTLE> answer({.report = newVideo(client)});
    answer->team = std::stoll(client.user);
    answer->target = target.id;
    answer->reward = u16(target.reward);
    answer->kind = target.kind;
    // value() can't fail here, because sentHeroes() has kept only heroes with a record.
    for (int hero : heroes) answer->heroes(recordOf(client, hero).value());
    if (target.kind) {
        const std::string user = std::to_string(target.id);
        const auto blessing = [&](const Json::Value* alliance) {
            return FirstBlessing + u32(number(blessingOf(server, alliance), "BuffLevel"));
        };
        // The attacker's blessing comes first, then the defender's. A BuffLevel of 3 gives 17 + 3
        // = 20.
        answer->buffs = {blessing(sample::allianceOf(client)), blessing(sample::allianceOf(server, user))};
    }
    client.send(answer);
}

ANSWER(MSG_REQUEST_FLAME_PLUNDER_BATTLE) {
    enum { NotNow = 1, Gone = 3, TakesNoPart = 4, NoAttacks = 6 };
    Server& server = client.server;
    const auto refuse = [&](u8 reason) {
        Filled<MSG_RESP_FLAME_PLUNDER_BATTLE> told;
        told->result = reason;
        client.send(told);
    };
    // Has to come first: an attack that this leaves behind must be spent before attacks and free
    // heroes are counted below.
    leaveFight(client);
    const int stage = stageOf(server);
    if (!sample::allianceOf(client)) return refuse(TakesNoPart);
    if (stage != Climb && stage != Plunder) return refuse(NotNow);
    if (!attacksLeft(server, client.user)) return refuse(NoAttacks);
    const std::vector<int> heroes = sentHeroes(client, request);
    if (heroes.empty()) return refuse(Gone);
    if (stage == Climb) {
        const Json::Value& mine = own(server, client.user);
        const int level = mine["level"].asInt(), hard = mine["difficulty"].asInt();
        Row row = levelOf(hard, level);
        // Happens when no difficulty is chosen yet, and after the last level, which has no
        // successor in the table.
        if (!row) return refuse(NotNow);
        Target target{.id = level};
        // Depends on the row, the difficulty and the level alone, without dice: difficulty 2 at
        // level 5 passes 205. The last argument rises every third level: 1 for levels 1 and 2,
        // then 2 from level 3.
        target.city =
            sample::outpost({number(row, "Centre"), number(row, "Heroes"), 50}, u32(100 * hard + level), 1 + level / 3);
        for (const Json::Value& building : target.city["buildings"])
            if (!building["hero"].isNull()) {
                // The building names its hero by position counted from 1, hence the subtraction.
                const Json::Value& hero = target.city["heroes"][building["hero"].asUInt() - 1];
                HeroRecord guard = sample::heroEntry(sample::battleHero(target.city, hero, 0));
                guard.site = u16(building["id"].asUInt());
                target.guards.push_back(guard);
            }
        return begin(client, "holyFire", heroes, target);
    }
    const std::string user = std::to_string(request.target);
    if (!sample::settle(server, user)) return refuse(Gone);  // a neighbour's city is made on the first visit
    const Json::Value* alliance = sample::allianceOf(server, user);
    if (!alliance || (*alliance)["members"].isMember(client.user)) return refuse(Gone);
    Target target{.id = std::stoll(user), .kind = 1};
    const int percent = number(blessingOf(server, sample::allianceOf(client)), "RobPercent");
    // The robber's own blessing sets the share: 15 percent of 200 fires are 30.
    target.reward = firesOf(server, user) * percent / 100;
    target.city = fortOf(server, user);
    target.city["heroes"] = server.player(user)["heroes"];
    target.guards = guardsOf(server, user);
    // Fixed now, so the prize is the one announced even if the victim's fires change during the
    // battle. "target" also shows the handlers below that the season is still the same.
    own(server, client.user)["prize"] = target.reward;
    own(server, client.user)["target"] = user;
    begin(client, "fireRobbery", heroes, target);
    // Comes after begin(), which sets up the fight that this belongs to.
    client.player()["fight"]["spared"] = false;  // fallen heroes have to be revived
}

// An attack counts in the stage in which it began, even if it has outlasted that.
static void spend(Json::Value& done, const sample::Outcome& outcome) {
    sample::addTo(done["attacks"]);
    for (int hero : outcome.heroes) done["used"].append(hero);
}

// Those of an earlier season are forgotten.
LEFT(holyFire) {
    Json::Value& mine = own(client.server, client.user);
    // A new season has no difficulty yet, so no row is found and nothing is spent.
    if (levelOf(mine["difficulty"].asInt(), outcome.id)) spend(mine["climbed"], outcome);
}
LEFT(fireRobbery) {
    Json::Value& mine = own(client.server, client.user);
    // "target" is set at the start of a robbery, and a new season clears it.
    if (mine.isMember("target")) spend(mine["robbed"], outcome);
}

static void win(Client& client, int fires, Message& result) {
    Json::Value& mine = own(client.server, client.user);
    sample::addTo(mine["fires"], fires);
    // The battle's report shows the won fires in its field for money.
    recordIn(result).money = fires;
    did(client, "holyFire.won");
}

FIGHT(holyFire) {
    constexpr int All = 100;
    Json::Value& mine = own(client.server, client.user);
    Row row = levelOf(mine["difficulty"].asInt(), outcome.id);
    if (!row) return;  // a new season has begun
    spend(mine["climbed"], outcome);
    // Only complete destruction counts, and only on the level that the player has reached. A lost
    // attack is spent all the same and can be tried again while attacks remain.
    if (outcome.percent == All && outcome.id == mine["level"].asInt()) {
        win(client, number(row, "FlameNum"), result);
        // Raising the level keeps the same one from paying again. After the last level, levelOf()
        // finds no row and further attacks are refused.
        mine["level"] = outcome.id + 1;
        const std::vector<sample::Goods> rewards = sample::goods(row->Attribute("TaskReward"));
        award(client, rewards);
        for (sample::Goods reward : rewards) {
            // The report uses the older number for items. The loop works on copies, so the goods
            // that were awarded keep theirs.
            if (reward.kind == GoodsKind::Item) reward.kind = OldGoodsKind_Item;
            recordIn(result).rewards(reward);
        }
    }
    sync(client);
}

FIGHT(fireRobbery) {
    constexpr int All = 100, Words = 143;
    Json::Value& mine = own(client.server, client.user);
    if (!mine.isMember("target")) return;  // a new season has begun
    // Named explicitly, so an attack that outlasts the robbery still counts there.
    spend(mine["robbed"], outcome);
    // No value means that the victim has held out; noteRaid() makes the same distinction.
    std::optional<int> prize;
    if (outcome.percent == All) prize = mine["prize"].asInt();
    // What the victim loses is what win() adds to the robber below, so the fires change hands and
    // their sum stays the same.
    noteRaid(client.server, mine["target"].asString(), client.user, client.server.now(), prize,
             fromOtherSide(result.text(32, Words)), client.player()["report"].asInt());
    if (prize) win(client, *prize, result);
    sync(client);
    // The fires of the alliances have changed, and with them perhaps the order of the targets.
    tellTargets(client);
}

// ---- reports, and rankings

ANSWER(MSG_REQUEST_GVGBATTLEREPORT) {
    constexpr u8 OfTheFire = 3;
    constexpr Json::ArrayIndex Room = 4;
    if (request.list != OfTheFire) return sample::war::tellReports(client, request.list);
    // Adds the raids that are due, so that they already appear in this list.
    if (stageOf(client.server) == Plunder) sufferRaids(client);
    const Json::Value& reports = own(client.server, client.user)["reports"];
    const Json::ArrayIndex all = reports.size();
    // Runs once even without reports, so that the client gets an answer. Nine reports make pages
    // of 4, 4 and 1.
    for (Json::ArrayIndex from = 0; from == 0 || from < all; from += Room) {
        Filled<MSG_RESP_GVG_FLAME_REPORT> page({.isLast = from + Room >= all, .isFirst = from == 0});
        for (Json::ArrayIndex i = from; i < std::min(from + Room, all); ++i) {
            const Json::Value& report = reports[i];
            const std::string user = report["user"].asString();
            page->reports({.id = report["id"].asUInt(),
                           .seconds = i32(client.server.now() - report["time"].asInt64()),
                           .user = std::stoll(user),
                           .name = Text{sample::nameOf(client.server, user)},
                           .battle = Text{report["battle"].asString()},
                           .result = report["held"].asBool(),
                           .isDefence = true,
                           .lost = u16(report["lost"].asUInt()),
                           .head = sample::headOf(client.server, user)});
        }
        client.send(page);
    }
}

RANKING(19) {
    std::vector<sample::Ranked> all;
    for (const Json::Value& alliance : sample::alliances(client.server))
        for (const std::string& user : alliance["members"].getMemberNames())
            if (const int fires = firesOf(client.server, user))
                all.push_back({.name = sample::nameOf(client.server, user),
                               .user = std::stoll(user),
                               .value = fires,
                               .secondValue = fires,
                               .head = sample::headOf(client.server, user)});
    // Stable, so members with equal fires keep the order of their alliances.
    std::ranges::stable_sort(all, std::greater(), &sample::Ranked::value);
    return all;
}

RANKING(20) {
    std::vector<sample::Ranked> all;
    for (const Json::Value& alliance : sample::alliances(client.server))
        all.push_back({.name = alliance["name"].asString(),
                       .user = alliance["members"].isMember(client.user) ? std::stoll(client.user) : 0,
                       .secondValue = firesOf(client.server, alliance),
                       .banner = u8(alliance["banner"].asUInt()),
                       .thirdValue = alliance["id"].asInt()});
    std::ranges::stable_sort(all, std::greater(), &sample::Ranked::secondValue);
    return all;
}
