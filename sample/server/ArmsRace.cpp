/*
 * Runs the chip game of one player: a begun run costs a play and deals cards, its end turns the
 * reported hits into chips, and chips pay for levels. The handlers build a short-lived ArmsRace,
 * whose state refers into the player's stored record, so what one message writes there is what the
 * next one finds. A run lies in state["run"] between its two messages. Its end leaves "sweep", the
 * count for repeated runs, and "end", from which a lost answer can be sent again. Chips won and
 * chips spent on levels both gain points, which the rankings at the bottom read.
 */
#include "sample/server/ArmsRace.h"

#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Alliance.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Items.h"

using sample::ArmsRace;
using sample::Client;
using sample::Filled;
using sample::Row;

namespace {

constexpr int PointsOfChip = 2, PointsOfUpgrade = 3;  // a chip counts when it is won, and again when it becomes a level

enum E_Group { Races = 2, Upgrades };

// Looks twice: for the group by its Type, then within that group for the ID. The handlers that
// take an ID from a request or count one up test the row for null.
Row rowOf(E_Group group, int id) {
    return sample::findRow(sample::findRow(ArmsRace::table(), group, "Type"), id, "ID");
}

// The cards of each stage: how many show the target, and how many don't.
std::string deal(Row race, int target) {
    std::string cards;
    // Stages are numbered from 1 without a gap, as the first one that has no numbers ends the
    // deck. Each stage is shuffled by itself, so its targets stay within it.
    for (int stage = 1;; ++stage) {
        const std::vector<int> shares = sample::numbersOf(race, ("Stage" + std::to_string(stage)).c_str());
        if (shares.empty()) return cards;
        std::string dealt(size_t(shares[0]), char('0' + target));
        // Adds 0 or 1 to the target and wraps, which never gives the target itself: for target 3
        // the sums 3 and 4 leave 0 and 1, so the cards are '1' and '2'.
        for (int n = 0; n < shares[1]; ++n)
            dealt += char('1' + (target + int(sample::dice()() % (ArmsRace::Kinds - 1))) % ArmsRace::Kinds);
        std::ranges::shuffle(dealt, sample::dice());
        cards += dealt;
    }
}

// The most hits that a run can have: every target, the bonus cards, and the cards that were open as the bonus ended.
int mostHits(Row race, const Json::Value& run) {
    const std::string cards = run["cards"].asString();
    // The fourth and fifth numbers are used below, so the list needs at least five, and the fourth
    // must not be zero.
    const std::vector<int> bonus = sample::numbersOf(race, "BonusStage");
    return int(std::ranges::count(cards, char('0' + run["target"].asInt()))) + race->IntAttribute("BonusNum") +
           bonus[4] / bonus[3] + 1;
}

// Few hits still bring BasicNum, and GuaranteeNum hits bring the full RewardNum. Between them the
// share is rounded down, and it multiplies first to keep the fraction: with a RewardNum of 30 and
// a TargetNum of 25, 12 hits bring 360 / 25 = 14 chips.
int chipsFor(Row race, int hits) {
    if (hits < race->IntAttribute("BasicNum")) return race->IntAttribute("BasicNum");
    if (hits >= race->IntAttribute("GuaranteeNum")) return race->IntAttribute("RewardNum");
    return hits * race->IntAttribute("RewardNum") / race->IntAttribute("TargetNum");
}

}  // namespace

// Building one can write to the player's record, so it isn't a mere look at it. The state refers
// to what game holds, so game has to be declared, and thus built, before it.
ArmsRace::ArmsRace(Client& client) : client(client), game(client, Activity), state(game.state()["race"]) {
    if (state.isNull()) {
        state["items"] = state["protections"] = 1;
        // Adding no chips still makes an entry for each kind, which coreLevelOf() needs to see all
        // three. A level that isn't there yet reads as 0.
        for (int kind = 1; kind <= Kinds; ++kind) addChips(kind, 0);
    }
    // Only the plays of the day start again; those in "more" stay until they are spent.
    if (hasNewDay(client.server, state)) state["used"] = 0;
}

// ---- plays: a number each day, more with the pass and with items

static int limitOf(const ArmsRace& race) {
    Row table = ArmsRace::table();
    return table->IntAttribute("PowerMax") + (race.game.isVip() ? table->IntAttribute("BPPower") : 0);
}
// With a limit of 5, 5 used and 2 more, 2 plays are left.
int ArmsRace::plays() const { return limitOf(*this) - state["used"].asInt() + state["more"].asInt(); }
bool ArmsRace::spendPlay() {
    if (plays() < 1) return false;
    // The day's own plays go first, because they are lost with the day. Once they are used up,
    // plays() can only be positive through "more", so that can't fall below zero here.
    const char* from = state["used"].asInt() < limitOf(*this) ? "used" : "more";
    sample::addTo(state[from], from == std::string("used") ? 1 : -1);
    return true;
}

// ---- messages

static u8 flagsOf(const ArmsRace& race) {
    constexpr u8 Own = 8;
    return u8(race.game.flags() | (hasSettled(race) ? Own : 0));
}

void ArmsRace::tell() const {
    Filled<MSG_RESP_AC_ARMSRACE_INFO> told({.seconds = game.seconds()});
    for (const ActivityGift& gift : game.gifts()) told->gifts[told->giftCount++] = gift;
    fillChips(*told);
    told->pass = game.pass();
    told->items = u16(state["items"].asUInt());
    told->protections = u16(state["protections"].asUInt());
    told->times = {u16(plays())};
    // An order that has been settled but not told counts as news as well.
    told->isSeen = !game.hasNews(hasSettled(*this));
    told->hub = Hub;
    told->flags = flagsOf(*this);
    told->sweep = state["sweep"].asInt();
    client.send(told);
}

ACTIVITY_NEWS(178) {
    const ArmsRace race(client);
    return race.game.hasNews(hasSettled(race));
}
ACTIVITY(178) { ArmsRace(client).tell(); }

// ---- a run

// A run that never ended, as after a lost answer, was paid for already.
ANSWER(MSG_REQUEST_MINIGAMEARMSRACEBEGIN) {
    enum { Begun, LastDay = 2, TooFew = 5 };
    ArmsRace race(client);
    Json::Value& state = race.state;
    const bool isProtected = request.isProtected;
    const int id = request.race;
    Row row = rowOf(Races, id);
    const auto refuse = [&](u8 result) { client.send(Filled<MSG_RESP_ARMSRACE_BEGIN>({.result = result})); };
    if (!race.game.isOpen()) return refuse(LastDay);
    // What an unfinished run was given is counted as still there: with no protection in stock and
    // one in that run, the player can begin again protected.
    const bool isPaid = state["run"].isObject(), hadProtection = isPaid && state["run"]["protected"].asBool();
    const int protections = state["protections"].asInt() + hadProtection;
    // spendPlay() stands last because it changes the record: a request refused for its race or its
    // protection must not cost a play.
    if (!row || (isProtected && !protections) || (!isPaid && !race.spendPlay())) return refuse(TooFew);
    state["protections"] = protections - isProtected;
    const int target = 1 + int(sample::dice()() % ArmsRace::Kinds);
    const std::string cards = deal(row, target);
    state["run"] = Json::objectValue;
    state["run"]["race"] = id;
    state["run"]["target"] = target;
    state["run"]["protected"] = isProtected;
    state["run"]["cards"] = cards;
    state["run"]["since"] = Json::Int64(client.server.now());
    // Without this, a request to end that finds no run would be answered with the chip of an
    // earlier run.
    state.removeMember("end");
    Filled<MSG_RESP_ARMSRACE_BEGIN> answer({.isProtected = isProtected, .race = u8(id), .target = u8(target)});
    for (char card : cards) answer->cards(u8(card - '0'));
    answer->times = u16(race.plays());
    client.send(answer);
}

// Reads everything from the record and changes nothing, so it can be sent again for the same run.
static void tellEnd(const ArmsRace& race) {
    Filled<MSG_RESP_ARMSRACE_END> told({.points = race.game.points()});
    race.fillChips(*told);
    told->sweep = race.state["sweep"].asInt();
    told->items = u16(race.state["items"].asUInt());
    told->protections = u16(race.state["protections"].asUInt());
    told->chip = u8(race.state["end"].asUInt());
    told->flags = flagsOf(race);
    race.client.send(told);
}

static void win(ArmsRace& race, int kind, int count) {
    race.addChips(kind, count);
    race.game.gain(PointsOfChip * count);
    did(race.client, "armsrace.run");
}

ANSWER(MSG_REQUEST_MINIGAMEARMSRACEEND) {
    constexpr u8 Over = 2;
    ArmsRace race(client);
    Json::Value& state = race.state;
    if (state["run"].isNull() && state.isMember("end")) return tellEnd(race);  // the answer was lost
    if (state["run"].isNull()) {
        Filled<MSG_RESP_ARMSRACE_END> refusal;
        refusal->result = Over;
        return client.send(refusal);
    }
    // A copy, since the next line removes the original. With the run gone, a second request to end
    // can't win its chips again.
    const Json::Value run = state["run"];
    state.removeMember("run");
    Row row = rowOf(Races, run["race"].asInt());
    const int most = mostHits(row, run), hits = std::min<int>(request.hits, most);
    // Hits and bonus hits share one limit: if 20 are possible and 18 hits and 5 bonus hits are
    // reported, only 2 of the bonus hits count, each for one chip.
    const int count = chipsFor(row, hits) + std::min<int>(request.bonusHits, most - hits);
    int kind = run["target"].asInt();
    const int wish = request.chip;
    // An item turns the chips into another kind. It is spent only if the wish is a valid kind
    // other than the target; otherwise the run's own kind is paid.
    if (wish != kind && ArmsRace::isKind(wish) && state["items"].asInt() > 0) {
        sample::addTo(state["items"], -1);
        kind = wish;
    }
    win(race, kind, count);
    // Both must be stored before tellEnd(), which reads them from the record.
    state["sweep"] = count;
    state["end"] = kind;
    tellEnd(race);
}

// A repeated run brings as much as the last one, of any chip.
static void sweep(Client& client) {
    enum : u8 { LastDay = 2, Nothing = 4 };
    ArmsRace race(client);
    const int count = race.state["sweep"].asInt(), kind = 1 + int(sample::dice()() % ArmsRace::Kinds);
    Filled<MSG_RESP_ARMSRACE_SWEEP> answer;
    const auto refuse = [&](u8 result) {
        answer->result = result;
        client.send(answer);
    };
    if (!race.game.isOpen()) return refuse(LastDay);
    // The count is tested first, so a player without an ended run to repeat doesn't lose a play.
    if (!count || !race.spendPlay()) return refuse(Nothing);
    win(race, kind, count);
    answer->amount = u32(count);
    race.fillChips(*answer);
    answer->points = race.game.points();
    answer->times = u16(race.plays());
    answer->flags = flagsOf(race);
    answer->chip = u8(kind);
    client.send(answer);
}
ANSWER(6592) { sweep(client); }
ANSWER(6621) { sweep(client); }

// ---- levels

ANSWER(MSG_REQUEST_MINIGAMEARMSRACEUPGRADE) {
    enum : u8 { Done, LastDay = 2, TooFew, Highest = 5 };
    ArmsRace race(client);
    const int kind = request.chip;
    // Must come before level() and chips(): they read through state[...], which inserts what is
    // missing, and coreLevelOf() would take an entry for an unknown kind as a chip of level 0.
    if (!ArmsRace::isKind(kind)) return client.send(Filled<MSG_RESP_ARMSRACE_UPGRADE>({.result = Highest}));
    // The ID of an upgrade row is the level that it leads to, so no row means that the chip is at
    // the highest.
    Row next = rowOf(Upgrades, race.level(kind) + 1);
    const int price = next ? next->IntAttribute("TargetNum") : 0;
    const u8 result = !race.game.isOpen() ? LastDay : !next ? Highest : race.chips(kind) < price ? TooFew : Done;
    if (result == Done) {
        race.addChips(kind, -price);
        race.state["chips"][std::to_string(kind)]["level"] = race.level(kind) + 1;
        // A price of 10 chips gains 30 points, besides the 20 that they gained if they were won in
        // runs.
        race.game.gain(PointsOfUpgrade * price);
    }
    Filled<MSG_RESP_ARMSRACE_UPGRADE> answer({.result = result, .flags = flagsOf(race)});
    answer->chip = race.chip(kind);
    client.send(answer);
    race.tell();  // the points, too
}

// ---- effects of gifts and items

static bool add(Client& client, const char* what, int amount) {
    ArmsRace race(client);
    sample::addTo(race.state[what], amount);
    race.tell();
    return true;
}
static bool addChips(Client& client, int kind, int amount) {
    ArmsRace race(client);
    race.addChips(kind, amount);
    race.tell();
    return true;
}
GOODS(50) { return addChips(client, 1, goods.amount); }
GOODS(51) { return addChips(client, 2, goods.amount); }
GOODS(52) { return addChips(client, 3, goods.amount); }
GOODS(53) { return add(client, "items", goods.amount); }
GOODS(54) { return add(client, "protections", goods.amount); }
// The test comes first, so outside the season nothing is added and the use reports false.
USE(163) { return ArmsRace(client).game.isOpen() && add(client, "more", sample::worthOf(item, count)); }

// A run that a new login has cut off is given back: the last one of the day couldn't begin again without a play.
ENTER(armsRace) {
    const std::string activity = std::to_string(ArmsRace::Activity);
    // Read as const, because looking through the changeable player would insert empty records for
    // someone who has never played.
    if (!std::as_const(client.player())["miniGames"][activity]["race"]["run"].isObject()) return;
    Json::Value run, &state = client.player()["miniGames"][activity]["race"];
    state.removeMember("run", &run);
    // Goes to "more", which a new day doesn't reset, so the play is still there if the player
    // returns tomorrow.
    sample::addTo(state["more"]);
    if (run["protected"].asBool()) sample::addTo(state["protections"]);
}

GAME_LEFTOVERS(1) { left += ArmsRace(client).game.due(); }
PLAYS(1) { return u16(ArmsRace(client).plays()); }

// ---- rankings, by points; the level of the weakest chip stands beside them

static int coreLevelOf(const Json::Value& player, i64 points) {
    constexpr int Highest = 5, PointsOfLevel = 400;  // of neighbours
    const Json::Value& chips = player["miniGames"]["1"]["race"]["chips"];
    // Without chips on record the level is taken from the points: 1000 give 1000 / 400 = 2, and
    // 2500 would give 6 but stop at 5.
    if (!chips.isObject()) return int(std::min<i64>(Highest, points / PointsOfLevel));
    int lowest = Highest;
    // Levels 2, 4 and 1 give 1, so only raising the weakest chip moves this value.
    for (const Json::Value& chip : chips) lowest = std::min(lowest, chip["level"].asInt());
    return lowest;
}

static std::vector<sample::Ranked> racers(sample::Server& server) {
    auto all = sample::rankedInMiniGame(server, ArmsRace::Activity);
    for (sample::Ranked& one : all) one.value = coreLevelOf(server.player(std::to_string(one.user)), one.secondValue);
    return all;
}
RANKING(43) { return racers(client.server); }
RANKING(44) {
    auto all = sample::alliancesOf(client.server, racers(client.server));
    const Json::Value* alliance = sample::allianceOf(client);
    for (sample::Ranked& one : all)
        if (alliance && one.thirdValue == (*alliance)["id"].asInt())
            one.user = std::stoll(client.user);  // marks the player's own alliance
    return all;
}
