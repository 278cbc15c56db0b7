#include "sample/server/ArmsRace.h"

#include "sample/server/Activities.h"
#include "sample/server/Alliance.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Items.h"

using sample::ArmsRace;
using sample::Client;
using sample::Message;
using sample::Row;

namespace {

constexpr int PointsOfChip = 2, PointsOfUpgrade = 3;  // each chip counts when it is won, and again in a level

enum E_Group { Races = 2, Upgrades };

Row rowOf(E_Group group, int id) {
    return sample::findRow(sample::findRow(ArmsRace::table(), group, "Type"), id, "ID");
}

// Each stage has its own share of cards that show the target, and of others.
std::string deal(Row race, int target) {
    std::string cards;
    for (int stage = 1;; ++stage) {
        const std::vector<int> shares = sample::numbersOf(race, ("Stage" + std::to_string(stage)).c_str());
        if (shares.empty()) return cards;
        std::string dealt(size_t(shares[0]), char('0' + target));
        for (int n = 0; n < shares[1]; ++n)
            dealt += char('1' + (target + int(sample::dice()() % (ArmsRace::Kinds - 1))) % ArmsRace::Kinds);
        std::ranges::shuffle(dealt, sample::dice());
        cards += dealt;
    }
}

// What a run can have brought at most: every target, the bonus cards, and those that were open as the bonus ended.
int mostHits(Row race, const Json::Value& run) {
    const std::string cards = run["cards"].asString();
    const std::vector<int> bonus = sample::numbersOf(race, "BonusStage");
    return int(std::ranges::count(cards, char('0' + run["target"].asInt()))) + race->IntAttribute("BonusNum") +
           bonus[4] / bonus[3] + 1;
}

int chipsFor(Row race, int hits) {
    if (hits < race->IntAttribute("BasicNum")) return race->IntAttribute("BasicNum");
    if (hits >= race->IntAttribute("GuaranteeNum")) return race->IntAttribute("RewardNum");
    return hits * race->IntAttribute("RewardNum") / race->IntAttribute("TargetNum");
}

}  // namespace

ArmsRace::ArmsRace(Client& client) : client(client), game(client, Activity), state(game.state()["race"]) {
    if (state.isNull()) {
        state["items"] = state["protections"] = 1;
        for (int kind = 1; kind <= Kinds; ++kind) addChips(kind, 0);
    }
    if (hasNewDay(client.server, state)) state["used"] = 0;
}

// ---- plays: so many a day, more with the pass, and those that things bring

static int limitOf(const ArmsRace& race) {
    Row table = ArmsRace::table();
    return table->IntAttribute("PowerMax") + (race.game.isVip() ? table->IntAttribute("BPPower") : 0);
}
int ArmsRace::plays() const { return limitOf(*this) - state["used"].asInt() + state["more"].asInt(); }
bool ArmsRace::spendPlay() {
    if (plays() < 1) return false;
    const char* from = state["used"].asInt() < limitOf(*this) ? "used" : "more";
    sample::addTo(state[from], from == std::string("used") ? 1 : -1);
    return true;
}

// ---- messages

void ArmsRace::putChip(Message& message, size_t at, int kind) const { message.set(at, chip(kind)); }
u8 ArmsRace::putChips(Message& message, size_t at) const {
    for (int kind = 1; kind <= Kinds; ++kind) putChip(message, at + 8 * size_t(kind - 1), kind);
    return Kinds;
}

static u8 flagsOf(const ArmsRace& race) {
    constexpr u8 Own = 8;
    return u8(race.game.flags() | (hasSettled(race) ? Own : 0));
}

void ArmsRace::tell() const {
    Message message(6577, 112);
    message.set<i32>(4, game.seconds()).set<u8>(105, game.putGifts(message, 16)).set<u8>(104, putChips(message, 56));
    game.putPass(message, 80);
    message.set<u16>(96, u16(state["items"].asUInt())).set<u16>(98, u16(state["protections"].asUInt()));
    message.set<u16>(100, u16(plays())).set<u8>(103, 1).set<u8>(106, Hub).set<u8>(107, flagsOf(*this));
    client.send(message.set<i32>(108, state["sweep"].asInt()));
}

ACTIVITY(178) { ArmsRace(client).tell(); }

// ---- a run

// One that never ended, as after a lost answer, was paid for already.
ANSWER(6578) {
    enum { Begun, LastDay = 2, TooFew = 5 };
    ArmsRace race(client);
    Json::Value& state = race.state;
    const bool isProtected = request.get<u8>(16);
    const int id = request.get<u8>(17);
    Row row = rowOf(Races, id);
    const auto refuse = [&](u8 result) { client.send(Message(6579, 219).set<u8>(4, result)); };
    if (!race.game.isOpen()) return refuse(LastDay);
    const bool isPaid = state["run"].isObject(), hadProtection = isPaid && state["run"]["protected"].asBool();
    const int protections = state["protections"].asInt() + hadProtection;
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
    state.removeMember("end");
    Message answer(6579, 219);
    answer.set<u8>(5, isProtected).set<u8>(6, u8(id)).set<u8>(7, u8(target));
    for (size_t i = 0; i < cards.size(); ++i) answer.set<u8>(16 + i, u8(cards[i] - '0'));
    client.send(answer.set<u16>(216, u16(race.plays())).set<u8>(218, u8(cards.size())));
}

static void tellEnd(const ArmsRace& race) {
    Message answer(6581, 52);
    answer.set<i32>(4, race.game.points()).set<u8>(50, race.putChips(answer, 16));
    answer.set<i32>(40, race.state["sweep"].asInt()).set<u16>(44, u16(race.state["items"].asUInt()));
    answer.set<u16>(46, u16(race.state["protections"].asUInt())).set<u8>(48, u8(race.state["end"].asUInt()));
    race.client.send(answer.set<u8>(51, flagsOf(race)));
}

static void win(ArmsRace& race, int kind, int count) {
    race.addChips(kind, count);
    race.game.gain(PointsOfChip * count);
    did(race.client, "armsrace.run");
}

ANSWER(6580) {
    constexpr u8 Over = 2;
    ArmsRace race(client);
    Json::Value& state = race.state;
    if (state["run"].isNull() && state.isMember("end")) return tellEnd(race);  // he didn't hear it
    if (state["run"].isNull()) return client.send(Message(6581, 52).set<u8>(49, Over));
    const Json::Value run = state["run"];
    state.removeMember("run");
    Row row = rowOf(Races, run["race"].asInt());
    const int most = mostHits(row, run), hits = std::min<int>(request.get<u16>(16), most);
    const int count = chipsFor(row, hits) + std::min<int>(request.get<u16>(20), most - hits);
    int kind = run["target"].asInt();
    const int wish = request.get<u8>(24);
    if (wish != kind && ArmsRace::isKind(wish) && state["items"].asInt() > 0) {
        sample::addTo(state["items"], -1);
        kind = wish;
    }
    win(race, kind, count);
    state["sweep"] = count;
    state["end"] = kind;
    tellEnd(race);
}

// A repeated run brings as much as the last one, of any chip.
static void sweep(Client& client) {
    enum : u8 { LastDay = 2, Nothing = 4 };
    ArmsRace race(client);
    const int count = race.state["sweep"].asInt(), kind = 1 + int(sample::dice()() % ArmsRace::Kinds);
    const auto refuse = [&](u8 result) { client.send(Message(6593, 50).set<u8>(46, result)); };
    if (!race.game.isOpen()) return refuse(LastDay);
    if (!count || !race.spendPlay()) return refuse(Nothing);
    win(race, kind, count);
    Message answer(6593, 50);
    answer.set<i32>(4, count).set<u8>(48, race.putChips(answer, 16)).set<i32>(40, race.game.points());
    client.send(answer.set<u16>(44, u16(race.plays())).set<u8>(47, flagsOf(race)).set<u8>(49, u8(kind)));
}
ANSWER(6592) { sweep(client); }
ANSWER(6621) { sweep(client); }

// ---- levels

ANSWER(6594) {
    enum : u8 { Done, LastDay = 2, TooFew, Highest = 5 };
    ArmsRace race(client);
    const int kind = request.get<u8>(16);
    if (!ArmsRace::isKind(kind)) return client.send(Message(6595, 24).set<u8>(4, Highest));
    Row next = rowOf(Upgrades, race.level(kind) + 1);
    const int price = next ? next->IntAttribute("TargetNum") : 0;
    const u8 result = !race.game.isOpen() ? LastDay : !next ? Highest : race.chips(kind) < price ? TooFew : Done;
    if (result == Done) {
        race.addChips(kind, -price);
        race.state["chips"][std::to_string(kind)]["level"] = race.level(kind) + 1;
        race.game.gain(PointsOfUpgrade * price);
    }
    Message answer(6595, 24);
    race.putChip(answer, 16, kind);
    client.send(answer.set<u8>(4, result).set<u8>(5, flagsOf(race)));
    race.tell();  // the points, too
}

// ---- what gifts and things bring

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
USE(163) { return ArmsRace(client).game.isOpen() && add(client, "more", sample::worthOf(item, count)); }

PLAYS(1) { return u16(ArmsRace(client).plays()); }

// ---- rankings, by points; the level of the weakest chip stands beside them

static int coreLevelOf(const Json::Value& player, i64 points) {
    constexpr int Highest = 5, PointsOfLevel = 400;  // of neighbours
    const Json::Value& chips = player["miniGames"]["1"]["race"]["chips"];
    if (!chips.isObject()) return int(std::min<i64>(Highest, points / PointsOfLevel));
    int lowest = Highest;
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
            one.user = std::stoll(client.user);  // his own place
    return all;
}
