/*
 * Runs a recurring event of 45 minutes of fights and 5 of rest, in which five bosses wear down
 * with time and with players' points. Battles enter through fought and wearDown, and contribute
 * adds them to a total that is shared in the server's state. No timer fells a boss: fellAt stores
 * the moment when someone first asks and the strength is spent, and ranks and rewards follow from
 * it. Callers reach a player's record through worldBosses, which first pays what an earlier event
 * left; settle turns scores into owed rewards. Ticks tell a player the event again when its
 * picture has changed.
 */
#include "sample/server/WorldBosses.h"

#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "sample/server/Functions.h"
#include "sample/server/Items.h"
#include "sample/server/Mail.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Presents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Rankings.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::number;
using sample::Row;
using sample::Server;
using namespace sample;

namespace {

enum Phase { Fights = 1, Rest };
constexpr i64 Minute = 60, Settling = 20;  // seconds until the ranks are known
const Season s_season({{Fights, 45}, {Rest, 5}}, Minute);
constexpr i64 Length = 45 * Minute;

// A boss's strength: the points that players have to give if no neighbour helps, and the part of the event after which
// neighbours alone have given them
struct Strength {
    i64 points;
    // With 0.7 the neighbours alone need 0.7 * 2700 = 1890 seconds, so the boss lasts 31.5 minutes
    // at most.
    double part;
    // Neighbour number 40 would have these after fighting through the whole event; the others have
    // their share by number.
    int each;  // points of the strongest neighbour
};
// Indexed by WorldBoss, so the order must stay that of the enum: Boss_City first, Boss_Undead
// last.
constexpr Strength Strengths[] = {{400'000, 0.7, 90'000},
                                  {60'000, 0.6, 4'000},
                                  {400'000, 0.75, 60'000},
                                  {5'000'000, 0.9, 900'000},
                                  {60'000, 0.65, 5'000}};

Json::Value& event(Server& server) { return s_season.kept(server, server.state["worldBosses"]); }
// The number as text is the key. Looking up a missing entry adds a null, which reads as 0; fellAt
// and settle take the null as "not decided yet".
Json::Value& of(Json::Value& state, const char* what, int boss) { return state[what][std::to_string(boss)]; }

// Time and points add up. Boss_City after 945 seconds has lost 945 / 1890 = 50 percent to
// neighbours; if players have given 100'000 of its 400'000 points, that makes 75.
double worn(Server& server, int boss) {  // percent
    const Strength& strength = Strengths[boss];
    const double neighbours = double(s_season.played(server)) / (double(Length) * strength.part);
    const double players = double(of(event(server), "given", boss).asInt64()) / double(strength.points);
    return std::min((neighbours + players) * 100, 100.0);
}

i64 fellAt(Server& server, int boss) {  // 0: the boss stands
    Json::Value& fell = of(event(server), "fell", boss);
    // Stored once and not moved afterwards. It is the time of the first question after the
    // strength was spent, so the answer stays the same for everyone who asks later.
    if (fell.isNull() && worn(server, boss) >= 100) fell = Json::Int64(server.now());
    return fell.asInt64();
}

// A boss that fell 5 seconds ago gives 15. The result is 0 both after the wait and while the boss
// still stands, so whoever must tell these apart has to ask fellAt or isBeaten as well.
i64 settlesIn(Server& server, int boss) {
    const i64 fell = fellAt(server, boss);
    return fell ? std::max(fell + Settling - server.now(), i64{0}) : 0;
}

// The legion comes when the first of the other bosses may have fallen. Its state stays until the next event: without it
// nobody could take its reward.
enum LegionState : u8 { LegionComes, LegionFights };
constexpr i64 LegionFrom = 10 * Minute;
LegionState legion(const Server& server) { return s_season.played(server) < LegionFrom ? LegionComes : LegionFights; }

// ---- rankings

// A season's ranking. part: the share of the season in which neighbours have fought
std::vector<Ranked> rankingOf(Server& server, int boss, i64 season, double part) {
    return ranked(server, [=](const Contender& one) -> Score {
        // At half of the event, neighbour 20 has 90'000 * 0.5 * 20 / 40 = 22'500 points against
        // Boss_City. The floor of 0.01 keeps the share above zero in the first seconds.
        if (one.neighbour) return {i32(Strengths[boss].each * std::max(part, 0.01) * one.neighbour / 40)};
        // Read as const, because looking up a missing member of a non-const Json value would add
        // it to the player's record.
        const Json::Value& state = sample::recordOf(std::as_const(one.player)["worldBosses"], season);
        // Stored scores have 64 bits and a Score 32, so large ones are capped instead of wrapping
        // round.
        return {i32(std::min<i64>(state["scores"][std::to_string(boss)].asInt64(), INT32_MAX))};
    });
}
std::vector<Ranked> rankingOf(Server& server, int boss) {
    const i64 fell = fellAt(server, boss), begun = s_season.endOf(s_season.number(server) - 1) + 1;
    // Neighbours stop scoring when the boss falls, so their ranks hold still afterwards: a fall
    // 1350 seconds in freezes them at half their points. If it stands, the cap keeps the rest
    // phase from adding more.
    const i64 fought = std::min((fell ? fell : server.now()) - begun, Length);
    return rankingOf(server, boss, s_season.number(server), double(fought) / double(Length));
}

// ---- rewards: by rank, and for donations all steps that were reached

std::string rewardOf(int boss, i64 key) {
    Row group = findRow(table("WorldReward"), boss + 1);
    std::string all;
    for (Row row : group) {
        int low = 0, high = 0;
        if (sscanf(row->Attribute("Ranking"), "%d,%d", &low, &high) != 2) continue;
        const bool counts = boss == Boss_Beggar ? key >= low : !high || key <= high;
        if (!counts) continue;
        all += (all.empty() ? "" : ";") + std::string(row->Attribute("RewardItem"));
        if (boss != Boss_Beggar) break;
    }
    return all;
}

void write(Client& client, const std::string& goods) {
    send(client.server, client.user,
         {.title = "From the wilderness",
          .body = "A boss is beaten, and you had a part in it. Here is yours.",
          .goods = goods});
}

// Rewards that the player may take; the undead boss's come by letter, and so do rewards that are left until the next
// event.
void settle(Client& client) {
    for (int boss = 0; boss < Bosses; ++boss) {
        Json::Value& state = worldBosses(client);
        const i64 score = of(state, "scores", boss).asInt64();
        // An entry in "owed" marks the boss as settled. Without that check the undead boss's
        // letter would go out again at each call, and a reward already taken would come back.
        if (!score || !fellAt(client.server, boss) || settlesIn(client.server, boss) ||
            !of(state, "owed", boss).isNull())
            continue;
        const int rank = rankOf(rankingOf(client.server, boss), client.user);
        const std::string reward = rewardOf(boss, boss == Boss_Beggar ? score : rank);
        if (boss == Boss_Undead) write(client, reward);
        // The undead boss's entry is stored as already taken, since the letter has gone out.
        of(state, "owed", boss) = boss == Boss_Undead ? "" : reward;
    }
}

// Sends the rewards of the last event, also for bosses that fell while the player was away.
void sendWhatWasLeft(Client& client) {
    // Works on a copy of the raw record. Going through worldBosses here would call this function
    // again without end.
    const Json::Value last = client.player()["worldBosses"];
    const i64 season = last["season"].asInt64();
    if (last.isNull() || season == s_season.number(client.server)) return;
    for (int boss = 0; boss < Bosses; ++boss) {
        const std::string key = std::to_string(boss);
        const i64 score = last["scores"][key].asInt64();
        std::string goods = last["owed"][key].asString();
        // A score without an "owed" entry was never settled. Goods that were settled but not taken
        // are sent as they stand, and those already taken are empty and send nothing.
        if (score && last["owed"][key].isNull()) {
            // The old event's time of fall isn't looked up; the ranks assume that the neighbours
            // fought as long as they need when nobody helps them.
            const auto all = rankingOf(client.server, boss, season, Strengths[boss].part);
            goods = rewardOf(boss, boss == Boss_Beggar ? score : rankOf(all, client.user));
        }
        if (!goods.empty()) write(client, goods);
    }
}

// ---- messages to players

// Four bosses take turns, one of them resting; the legion has a place of its own.
std::vector<int> standing(const Server& server) {
    std::vector<int> bosses{Boss_City, Boss_Trickster, Boss_Beggar, Boss_Undead};
    // In season 6 the index is 6 % 4 = 2, so Boss_Beggar rests.
    bosses.erase(bosses.begin() + s_season.number(server) % ssize(bosses));
    return bosses;
}

void tellEvent(Client& client) {
    Server& server = client.server;
    const bool isOpen = isEventOpen(server);
    Filled<MSG_RESP_WORLDBOSS_INFO> info;
    info->openLeftTime = isOpen ? 0 : u32(s_season.phaseLeft(server));
    info->isOpen = isOpen;
    info->legionState = legion(server);
    info->legionBossNo = 1;
    for (size_t boss = 0; boss < Bosses; ++boss) {
        info->isComplete[boss] = isBeaten(server, int(boss));
        info->completeRate[boss] = float(worn(server, int(boss)));
        info->rewardLeftTime[boss] = u32(settlesIn(server, int(boss)));
        const std::vector<Ranked> all = rankingOf(server, int(boss));
        if (!all.empty()) (boss == Boss_Undead ? info->undeadRankName : info->rankNames[boss]) = Text{all[0].name};
    }
    const i64 legionEnd = isOpen && legion(server) == LegionFights ? s_season.phaseLeft(server) : 0;
    info->legionLeftTime = u32(legionEnd);
    size_t place = 0;
    // The message counts bosses from 1.
    for (int boss : standing(server)) info->bossPos[place++] = u8(boss + 1);
    fillCandidates(*info);
    client.send(info);
}

void tellSelf(Client& client, bool hasJustCalled = false) {
    // Must come first: it fills the "owed" entries from which the mask below is made.
    settle(client);
    Json::Value& state = worldBosses(client);
    Filled<MSG_RESP_WORLDBOSS_SELF> self({.legionLevel = u16(state["level"].asUInt())});
    self->oneLastScore = of(state, "last", Boss_City).asInt64();
    self->oneScore = of(state, "scores", Boss_City).asInt64();
    self->legionScore = of(state, "scores", Boss_Legion).asInt64();
    self->trickLastScore = of(state, "last", Boss_Trickster).asUInt();
    self->trickScore = of(state, "scores", Boss_Trickster).asUInt();
    self->donateScore = of(state, "scores", Boss_Beggar).asUInt();
    for (int boss = 0; boss < Boss_Undead; ++boss) {
        const bool hasScore = of(state, "scores", boss).asInt64() > 0;
        self->ranks[size_t(boss)] = hasScore ? u32(rankOf(rankingOf(client.server, boss), client.user)) : 0;
        const Json::Value& owed = of(state, "owed", boss);
        const bool isTaken = owed.isString() && owed.asString().empty();
        // One bit for each boss: a reward taken for Boss_Beggar sets 1 << 2 = 4. A boss that isn't
        // settled yet leaves its bit clear.
        self->rewardGotMask = u16(self->rewardGotMask | isTaken << boss);
    }
    for (int kind = 1; kind <= 4; ++kind) self->donatedRes[size_t(kind - 1)] = of(state, "donated", kind).asUInt();
    for (int boss = 0; boss < Bosses; ++boss) self->challengeNum[size_t(boss)] = u8(attemptsAt(client, boss));
    self->undeadSummoned = hasJustCalled;
    self->undeadScore = of(state, "scores", Boss_Undead).asUInt();
    self->undeadLastScore = of(state, "last", Boss_Undead).asUInt();
    self->boss = undeadEntry(client);
    client.send(self);
}

std::map<std::string, std::string> s_told;  // by player: the state of the event that he was told

// Season, phase and legion, then one character per boss: a space while it stands, 's' while its
// ranks settle, 'b' after that. Season 12 with fights on, the legion there and Boss_City just
// fallen gives "1211s" and four spaces. The step from 's' to 'b' makes TICK tell the player when
// his reward is ready.
std::string picture(Server& server) {
    std::string all =
        std::to_string(s_season.number(server)) + char('0' + s_season.phase(server)) + char('0' + legion(server));
    for (int boss = 0; boss < Bosses; ++boss) all += isBeaten(server, boss) ? settlesIn(server, boss) ? 's' : 'b' : ' ';
    return all;
}

void tell(Client& client) {
    s_told[client.user] = picture(client.server);
    tellEvent(client);
    tellSelf(client);
}

}  // namespace

bool sample::isEventOpen(const Server& server) { return s_season.phase(server) == Fights; }
bool sample::isBeaten(Server& server, int boss) { return fellAt(server, boss) > 0; }

Json::Value& sample::worldBosses(Client& client) {
    // Must run before kept, which turns to the current season's record; the old scores and owed
    // goods are needed until then.
    sendWhatWasLeft(client);
    return s_season.kept(client.server, client.player()["worldBosses"], {"scores"});
}

// Counts from what was used, so the record needs no filling at the start of an event.
int sample::attemptsAt(Client& client, int boss) {
    return number(table("WorldEvent"), "ChallengeTimes") - of(worldBosses(client), "used", boss).asInt();
}

E_WorldBossRefusal sample::canChallenge(Client& client, int boss) {
    const bool isThere = boss == Boss_Legion ? legion(client.server) == LegionFights
                                             : std::ranges::count(standing(client.server), boss) > 0;
    // The order decides which refusal the player sees: a closed event or absent boss comes before
    // a beaten one, and missing attempts are named last.
    if (!isEventOpen(client.server) || !isThere) return Boss_Closed;
    if (isBeaten(client.server, boss)) return Boss_Beaten;
    return attemptsAt(client, boss) < 1 ? Boss_NoAttempts : Boss_Ready;
}

// Takes the attempt without checking whether one is left; canChallenge is the place to ask.
void sample::useAttempt(Client& client, int boss) {
    Json::Value& used = of(worldBosses(client), "used", boss);
    sample::addTo(used);
}

// A battle counts although others may have brought the boss down meanwhile.
static void contribute(Client& client, int boss, i64 points, i64 score) {
    // Nothing counts after the fights have ended, even if the battle began before.
    if (points <= 0 || !isEventOpen(client.server)) return;
    of(worldBosses(client), "scores", boss) = Json::Int64(score);
    Json::Value& given = of(event(client.server), "given", boss);
    given = Json::Int64(given.asInt64() + points);
    // The others get only the event's part. If this blow felled the boss, their stored picture no
    // longer matches, and their next tick sends them their own part too.
    for (Client* player : client.server.players())
        if (player != &client) tellEvent(*player);
    tell(client);
}

// Here points add up to the score, unlike in fought, where the best battle stands.
void sample::wearDown(Client& client, int boss, i64 points) {
    contribute(client, boss, points, of(worldBosses(client), "scores", boss).asInt64() + points);
}

void sample::fought(Client& client, int boss, i64 damage, int falls) {
    Json::Value& state = worldBosses(client);
    of(state, "last", boss) = Json::Int64(damage);
    if (boss == Boss_Legion) state["level"] = std::max(state["level"].asInt(), falls);
    // With a best of 3'000, a battle of 2'000 leaves the score alone but still takes 2'000 points
    // from the boss.
    contribute(client, boss, damage, std::max(of(state, "scores", boss).asInt64(), damage));
}

void sample::tellWorldEvent(Client& client) { tellEvent(client); }

Row sample::worldEvent(int section) {
    Row row = table("WorldEvent")->FirstChildElement();
    while (row && --section) row = row->NextSiblingElement();
    return row;
}

// An empty entry matches no picture, so the first tick after entering tells the player everything.
ENTER(worldBosses) { s_told.erase(client.user); }

TICK(worldBosses) {
    if (s_told[client.user] != picture(client.server)) tell(client);
}

FUNCTION(Function_WorldBoss) {
    const bool isOpen = isEventOpen(client.server);
    return {.state = u8(isOpen ? 1 : 2),
            .count = attemptsAt(client, Boss_Trickster),
            .seconds = s_season.phaseLeft(client.server)};
}

ANSWER(MSG_REQUEST_WORLDBOSSINFO) {
    const bool calls = request.summons == 1 && !hasCalledUndead(client);
    if (calls) callUndead(client);
    tellEvent(client);
    // Asked again after the call, so that the summons is reported only if it took effect.
    tellSelf(client, calls && hasCalledUndead(client));
}

// ---- ranks

ANSWER(MSG_REQUEST_WORLDBOSSRANK) {
    constexpr size_t PageSize = 10;
    const int boss = request.kind;
    if (boss < 0 || boss >= Bosses) return;
    const std::vector<Ranked> all = rankingOf(client.server, boss);
    const int own = rankOf(all, client.user), pages = int((all.size() + PageSize - 1) / PageSize);
    // A negative page asks for the player's own: rank 23 is on page (23 - 1) / 10 = 2, counted
    // from 0. Without a rank it is the first.
    const int asked = request.page < 0 ? std::max(own - 1, 0) / int(PageSize) : request.page;
    const size_t page = size_t(std::clamp(asked, 0, std::max(pages - 1, 0)));
    Filled<MSG_RESP_WORLDBOSS_RANKINFO> answer({.rankKind = boss});
    answer->selfScore = own ? all[size_t(own - 1)].value : 0;
    answer->page = i32(page);
    answer->total = i32(all.size());
    answer->selfRank = own;
    answer->selfLevel = u16(worldBosses(client)["level"].asUInt());
    // Divides each score below, so the table must give a value other than 0 here.
    const int legionHP = number(worldEvent(4)->FirstChildElement(), "HP");
    for (size_t i = page * PageSize; i < std::min(all.size(), (page + 1) * PageSize); ++i)
        answer->entries({.name = Text{all[i].name},
                         .userId = all[i].user,
                         .score = all[i].value,
                         .level = u16(all[i].value / legionHP),  // how often the legion has fallen
                         .head = all[i].head});
    client.send(answer);
}

// ---- rewards

ANSWER(MSG_REQUEST_WORLDGAINREWARD) {
    enum { Given, StillFights, Counts, Taken, NoRank, NoRoom };
    const int boss = request.activity;
    if (boss < 0 || boss >= Boss_Undead) return;
    settle(client);
    Json::Value& owed = of(worldBosses(client), "owed", boss);
    const std::vector<Goods> prizes = goods(owed.isString() ? owed.asCString() : nullptr);
    // The numbers go to the player's client, so the enum's order is fixed. isBeaten has to be
    // asked before settlesIn, which gives 0 for a standing boss too.
    const int result = !isBeaten(client.server, boss)   ? StillFights
                       : settlesIn(client.server, boss) ? Counts
                       : !owed.isString()               ? NoRank
                       : prizes.empty()                 ? Taken
                       : !hasRoom(client, prizes)       ? NoRoom
                                                        : Given;
    if (result == Given) {
        owed = "";
        present(client, prizes);
    }
    client.send(Filled<MSG_RESP_WORLDBOSS_GAINREWARD>({.result = u8(result)}));
    tellSelf(client);
}

// ---- tickets bring attempts

static bool addAttempt(Client& client, std::initializer_list<int> bosses, int count) {
    bool isAdded = false;
    for (int boss : bosses) {
        Json::Value& used = of(worldBosses(client), "used", boss);
        // Only a used attempt can be given back, so tickets don't lift a player above the table's
        // number. With two bosses, one that has a used attempt is enough for success.
        if (count != 1 || used.asInt() < 1) continue;
        sample::addTo(used, -1);
        isAdded = true;
    }
    if (isAdded) tellSelf(client);
    return isAdded;
}
USE(45) { return addAttempt(client, {Boss_Trickster, Boss_Undead}, count); }
USE(46) { return addAttempt(client, {Boss_City}, count); }
USE(47) { return addAttempt(client, {Boss_Legion}, count); }
