// Racing Ladder: a player who beats somebody above him takes that place. Neighbours stand on the ladder from the start.
// state["ladder"]: {order: [users, the best first], paid: the last day for which ranks were paid}
// player["racing"]: {left: attempts, since: when that was, day, refreshes, added: today's, foes: [users on offer],
//   powers: {user: his battle power, as the player was told}, team: [{hero, site}],
//   reports: [{user, attacked, won, change, time}], owed: a rank, missed: [ranks of evenings before that],
//   fight: {foe, video, seed, isFriendly, begun: when, sides: [{user, heroes: [their records], power}], his own first,
//     places: {hero: [x, y, site]}, frames: that the client has fought}}
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Racing.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/BattleHandler.h"
#include "Classes/Net/NetCenter/ProfileHandler.h"
#include "Classes/Net/NetCenter/RacingHandler.h"
#include "sample/referee/Hex.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Leftovers.h"
#include "sample/server/LineUps.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purse.h"
#include "sample/server/Rankings.h"
#include "sample/server/Referee.h"
#include "sample/server/Regrowth.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"
#include "sample/server/Videos.h"

using sample::battleHero;
using sample::Client;
using sample::Filled;
using sample::Message;
using sample::Server;
using sample::Text;

namespace {

// Times here are in seconds, so a day has 86400. A hero's site is his road, from 0 to Roads - 1,
// which is 0 to 2.
constexpr int Day = 86400, Roads = 3;
constexpr size_t TeamSize = 6, OnOffer = 5, KeptReports = 3;

const RacingTables& tables() { return sample::as<RacingTables>(sample::table("RankingNew")); }
const RacingConfig& rules() { return tables().config; }
int markOf(const Json::Value& hero) { return sample::as<T_HeroInfo>(sample::infoOfHero(hero)).Mark; }
// The cast serves callers that hold the server only as const. JsonCpp's [] makes a missing member
// as null, so the result can be written to at once, even for a player who has never raced.
Json::Value& racing(const Server& server, const std::string& user) {
    return const_cast<Server&>(server).player(user)["racing"];
}
Json::Value& racing(Client& client) { return client.player()["racing"]; }

// ---- ranks, from 1

i64 settlementOf(const Server& server) { return (server.now() - rules().StartingTime * 60) / Day; }

// The list is made at the first call and lives in the saved state from then on. The neighbours
// come weakest first, so they are walked backwards to put the strongest at rank 1.
Json::Value& ladder(Server& server) {
    Json::Value& ladder = server.state["ladder"];
    if (!ladder.isNull()) return ladder;
    const std::vector<std::string> weakestFirst = sample::neighbours(server);
    for (auto user = weakestFirst.rbegin(); user != weakestFirst.rend(); ++user) ladder["order"].append(*user);
    // Evenings before the ladder existed count as paid. Without this, "paid" would read as 0 and
    // settle would walk through every evening from 0 up to today's.
    ladder["paid"] = Json::Int64(settlementOf(server));
    return ladder;
}

// Searches the order from the top, so the cost grows with the ladder. 0 means that the user isn't
// on it, which callers must rule out before they use rank - 1 as an index.
int rankOf(Server& server, const std::string& user) {
    const Json::Value& order = ladder(server)["order"];
    for (Json::ArrayIndex i = 0; i < order.size(); ++i)
        if (order[i] == user) return int(i) + 1;
    return 0;
}

void settle(Server& server);
// Gives the player's rank and puts a newcomer at the very bottom. A second call changes nothing,
// so it can be used wherever a rank above 0 is needed.
int join(Client& client) {
    if (const int rank = rankOf(client.server, client.user)) return rank;
    settle(client.server);  // evenings before he came aren't his
    ladder(client.server)["order"].append(client.user);
    return rankOf(client.server, client.user);
}

// True during a duel. A player who has lost the connection, who only prepares for a duel, or who never ends one can be
// attacked.
bool isInDuel(Server& server, const std::string& user) {
    // Seconds for which a duel shields the player: begun at 1000, it does so up to 1239 and no
    // longer at 1240. A fight that is only prepared has no "begun", which reads as 0, so its time
    // is long over.
    constexpr i64 Longest = 240;
    const Json::Value& fight = racing(server, user)["fight"];
    const bool isRanked = !fight["isFriendly"].asBool();  // a friendly duel keeps nobody's place
    return isRanked && server.online(user) && server.now() < fight["begun"].asInt64() + Longest;
}

// The table holds both times in minutes after midnight of the server's clock, hence the factor 60
// to compare them with the seconds of the day.
bool isOpen(const Server& server) {
    return Rules::IsLadderOpen(int(server.now() % Day), rules().StartingTime * 60, rules().EndTime * 60);
}

// ---- attempts come back one by one

sample::Regrowth attempts(Client& client) {
    // The object is made anew for each call and then dropped. What lasts is in "left" and "since",
    // so a change made through one call shows in the next.
    Json::Value& state = racing(client);
    return {state["left"], state["since"], rules().MaxNum, rules().AddTime, client.server.now()};
}

// Both daily counters must be reached through here first, because this is what sets them back to 0
// on a new day. Read directly, they could still be yesterday's.
Json::Value& todays(Client& client) {
    Json::Value& state = racing(client);
    if (hasNewDay(client.server, state)) state["refreshes"] = state["added"] = 0;
    return state;
}

// ---- teams

Json::Value placed(int hero, int site) {
    Json::Value place;
    place["hero"] = hero;
    place["site"] = site;
    return place;
}

// A player who has set up no team is defended by the best heroes, one of a kind.
Json::Value teamOf(const Json::Value& player) {
    if (const Json::Value& set = player["racing"]["team"]; !set.empty()) return set;
    std::vector<const Json::Value*> heroes;
    for (const Json::Value& hero : player["heroes"]) heroes.push_back(&hero);
    // The sort is stable, so heroes of the same level keep the order in which the player has them
    // and the same team comes out each time.
    std::ranges::stable_sort(heroes, std::greater(),
                             [](const Json::Value* hero) { return sample::levelOfHero(*hero); });
    Json::Value team(Json::arrayValue);
    std::set<int> marks;
    for (const Json::Value* hero : heroes) {
        // The size is tested first, so a full team takes no more marks. The list is sorted, so of
        // several heroes with one Mark the one with the highest level gets in.
        if (team.size() == TeamSize || !marks.insert(markOf(*hero)).second) continue;
        // The heroes go round the roads in turn: six of them stand at 0, 1, 2, 0, 1, 2, which
        // makes two on each road.
        team.append(placed((*hero)["id"].asInt(), int(team.size()) % Roads));
    }
    return team;
}

// A saved team holds only ids, so a hero whom the player no longer has is passed over here. The
// power isn't set; keepSide gets it separately.
sample::LineUp lineUp(const Json::Value& player, const std::string& user, const Json::Value& team) {
    sample::LineUp side{.owner = std::stoll(user)};
    for (const Json::Value& place : team)
        if (const Json::Value* hero = sample::heroOf(player, place["hero"].asInt()))
            side.heroes.push_back(battleHero(player, *hero, place["site"].asInt()));
    return side;
}

// ---- the ladder's messages

NewRacingEnemyInfo opponentEntry(Server& server, const std::string& user) {
    const Json::Value& player = server.player(user);
    NewRacingEnemyInfo entry{.user = std::stoll(user),
                             .power = sample::battlePower(player),
                             .rank = rankOf(server, user),
                             .name = Text{player.get("name", "Traveller").asString()}};
    for (const Json::Value& place : teamOf(player)) {
        const Json::Value* hero = sample::heroOf(player, place["hero"].asInt());
        if (!hero) continue;
        // The count is also the next free index, and it only moves for heroes that were found, so
        // the defenders have no gaps between them. More of them than the entry has room for would
        // throw.
        NewRacingEnemyInfo::Defender& defender = entry.defenders.at(entry.count++);
        defender = {.baseId = u16((*hero)["base"].asUInt()),
                    .level = u8(sample::levelOfHero(*hero)),
                    .site = u8(place["site"].asUInt()),
                    .skillLevel = u8(sample::skillLevelOf(*hero)),
                    .talent = u16(sample::talentOf(*hero)),
                    .inscriptionLevel = u8((*hero)["inscription"].asUInt())};
        // At most four runes are sent. A hero with fewer leaves the other places as they were.
        for (Json::ArrayIndex i = 0; i < std::min((*hero)["runes"].size(), 4u); ++i)
            defender.runes[i] = u16((*hero)["runes"][i].asUInt());
    }
    entry.shownHero = entry.defenders[0].baseId;
    return entry;
}

// The client gets the age of a duel, not its time: one fought at 1000 and told at 1600 has 600
// seconds. The name is looked up now, so it is the other player's present one.
NewRacingReportInfo reportEntry(Client& client, const Json::Value& report) {
    return {.video = report["video"].asUInt(),
            .attacked = report["attacked"].asBool(),
            .seconds = u32(client.server.now() - report["time"].asInt64()),
            .change = report["change"].asInt(),
            .name = Text{client.server.player(report["user"].asString()).get("name", "Traveller").asString()},
            .won = report["won"].asBool()};
}

// The faces and battle powers of opponents. Duels that can be replayed know their opponent by the video's number.
void tellHeads(Client& client) {
    Filled<MSG_RESP_PLAYER_HEAD_LIST> told;
    // A video of 0 marks an opponent on offer, who is told by his user number. With any other
    // video the user is sent as 0.
    const auto add = [&](const std::string& user, u32 video) {
        const Json::Value& player = client.server.player(user);
        told->heads({.user = video ? 0 : std::stoll(user),
                     .report = video,
                     .head = sample::headOf(player),
                     .power = sample::battlePower(player)});
    };
    for (const Json::Value& foe : racing(client)["foes"]) add(foe.asString(), 0);
    for (const Json::Value& report : racing(client)["reports"])
        add(report["user"].asString(), report["video"].asUInt());
    client.send(told);
}

void tellFront(Client& client) {
    constexpr Json::ArrayIndex Best = 3;
    Filled<MSG_RESP_FRONT_RANK> told;
    const Json::Value& order = ladder(client.server)["order"];
    for (Json::ArrayIndex i = 0; i < Best; ++i) {
        const std::string user = order[i].asString();
        const Json::Value& player = client.server.player(user);
        told->entries({.name = Text{player.get("name", "Traveller").asString()},
                       .user = std::stoll(user),
                       .head = sample::headOf(player)});
    }
    client.send(told);
}

// Only the team that the player has saved is told, not the one that teamOf would choose for him.
// Without a saved team the list is empty.
void tellDefence(Client& client) {
    Filled<MSG_RESP_NEW_RACING_DEFEND_LINEUP> told({.user = std::stoll(client.user)});
    for (const Json::Value& place : racing(client)["team"])
        if (const Json::Value* hero = sample::heroOf(client.player(), place["hero"].asInt())) {
            // The battle record is made only for its pet fields. The site given to it is therefore
            // 0, and the real one comes from the saved place.
            const MSG_BATTLE_HERO_INFO withPet = sample::heroEntry(battleHero(client.player(), *hero, 0));
            told->defenders.at(size_t(told->count++)) = {.baseId = u16((*hero)["base"].asUInt()),
                                                         .levelMinusOne = u8(sample::levelOfHero(*hero) - 1),
                                                         .site = u8(place["site"].asUInt()),
                                                         .isSet = 1,
                                                         .petGrade = withPet.superPetGrade,
                                                         .talent = u16(sample::talentOf(*hero)),
                                                         .pet = withPet.pet,
                                                         .petId = withPet.pet,
                                                         .petAttributes = withPet.superPetAttributes};
        }
    client.send(told);
}

// Opponents stand near the player on the ladder; the next one above is always offered.
void chooseFoes(Client& client) {
    // At rank 20 of 100 the window runs from 10 to 25. Without 20 and 19 that leaves 14 ranks, of
    // which four are drawn by chance to follow 19. At rank 1 it is 2 to 6, all five of them.
    constexpr int Above = 10, Below = 5;
    const int rank = join(client), last = int(ladder(client.server)["order"].size());
    std::vector<int> ranks;
    for (int other = std::max(rank - Above, 1); other <= std::min(rank + Below, last); ++other)
        if (other != rank && other != rank - 1) ranks.push_back(other);
    std::ranges::shuffle(ranks, sample::dice());
    // This comes after the shuffle so that the next one above stays in front and isn't cut off by
    // the limit below.
    if (rank > 1) ranks.insert(ranks.begin(), rank - 1);
    Json::Value& foes = racing(client)["foes"] = Json::Value(Json::arrayValue);
    // Users are kept, not ranks, so an offer still means the same opponent after others have
    // changed places.
    for (size_t i = 0; i < std::min(ranks.size(), OnOffer); ++i)
        foes.append(ladder(client.server)["order"][ranks[i] - 1]);
}

// Joining comes first because the rest needs a rank, and the foes are chosen before tellHeads,
// which sends their faces.
void tell(Client& client) {
    const int rank = join(client), left = attempts(client).count();
    if (racing(client)["foes"].empty()) chooseFoes(client);
    tellFront(client);
    tellHeads(client);
    tellDefence(client);
    // Negative once today's time has passed, and then the next day's counts. With a start at 79200
    // and 80000 seconds gone, -800 becomes 85600.
    const i64 rests = rules().StartingTime * 60 - client.server.now() % Day;
    Filled<MSG_RESP_NEW_RACING_INFO> told({.user = std::stoll(client.user),
                                           .rank = rank,
                                           .secondsLeft = i32(rests < 0 ? rests + Day : rests),  // until ranks are paid
                                           .secondsToAttempt = attempts(client).untilNext()});
    told->attempts = u8(left);
    told->itemAdditions = u8(std::max(rules().ItemAddMax - todays(client)["added"].asInt(), 0));
    told->freeRefreshes = u8(std::max(rules().FreeRefresh - todays(client)["refreshes"].asInt(), 0));
    // The powers are thrown away and written again with exactly the numbers sent here. A duel
    // later takes the opponent's power from this list, even if his real one has changed since.
    Json::Value& powers = racing(client)["powers"] = Json::objectValue;
    for (const Json::Value& foe : racing(client)["foes"]) {
        const NewRacingEnemyInfo entry = opponentEntry(client.server, foe.asString());
        powers[foe.asString()] = entry.power;
        told->enemies(entry);
    }
    for (const Json::Value& report : racing(client)["reports"]) told->reports(reportEntry(client, report));
    client.send(told);
}

// ---- rewards, once a day, for the rank at the time when the ladder begins to rest

void settle(Server& server) {
    // The evening's number goes up when the rest begins, not at midnight. With StartingTime 1320,
    // which is 79200 seconds, day 10 still gives 9 at second 79199 and gives 10 at 79200.
    const i64 due = settlementOf(server);
    Json::Value& all = ladder(server);
    // If several evenings have passed since the last call, each is paid with the order as it
    // stands now.
    for (i64 evening = all["paid"].asInt64(); evening < due; ++evening)
        for (Json::ArrayIndex i = 0; i < all["order"].size(); ++i) {
            const std::string user = all["order"][i].asString();
            if (sample::isNeighbour(server, user)) continue;
            Json::Value& state = racing(server, user);
            // An unpaid rank moves to "missed" before the new one takes its place. A player at
            // rank 7 who was away for three evenings has owed 7 and missed [7, 7].
            if (state["owed"].asInt()) state["missed"].append(state["owed"]);
            state["owed"] = int(i) + 1;
        }
    // The larger number is kept, so a clock that is set back can't make the same evenings due
    // again.
    all["paid"] = Json::Int64(std::max(all["paid"].asInt64(), due));
}

std::vector<sample::Goods> rewardOf(int rank) { return sample::goods(tables().reward(rank)->RankPrize); }

// The last evening's reward is shown; those of evenings on which he was away come with a letter.
void payRank(Client& client) {
    // The rank is taken and cleared in one step, so the next tick finds 0 and doesn't pay it
    // again.
    const int rank = std::exchange(racing(client)["owed"], 0).asInt();
    if (!rank) return;
    // The letter has to go out before "missed" is removed, since LEFTOVERS(ladder) below adds up
    // its rewards from that list.
    if (racing(client).isMember("missed")) sendLeft(client, "ladder");
    racing(client).removeMember("missed");
    award(client, rewardOf(rank));
    client.send(Filled<MSG_RESP_NEW_RACING_REWARD_INFO>({.rank = rank}));
}

// ---- duels

void report(Server& server, const std::string& user, const std::string& other, bool attacked, bool won, int change,
            const Json::Value& video) {
    Json::Value entry;
    entry["video"] = video;
    entry["user"] = other;
    entry["attacked"] = attacked;
    entry["won"] = won;
    entry["change"] = change;
    entry["time"] = Json::Int64(server.now());
    Json::Value& reports = racing(server, user)["reports"];
    Json::Value kept(Json::arrayValue);
    kept.append(entry);
    // The new report comes first and at most two older ones follow: D added to [C, B, A] gives [D,
    // C, B].
    for (Json::ArrayIndex i = 0; i < std::min<size_t>(reports.size(), KeptReports - 1); ++i) kept.append(reports[i]);
    reports = kept;
}

// Both must be on the ladder, since their ranks become indexes. If rank 8 beats rank 5, the two
// swap and those at 6 and 7 stay where they are.
void changePlaces(Client& client, const std::string& foe) {
    Json::Value& order = ladder(client.server)["order"];
    const int own = rankOf(client.server, client.user), theirs = rankOf(client.server, foe);
    order[own - 1].swap(order[theirs - 1]);
    // The foe may be away, so each of the two is told only if he is online. The ranks are read
    // again after the swap.
    for (const std::string& user : {client.user, foe})
        if (Client* online = client.server.online(user))
            online->send(Filled<MSG_RESP_RACINRANK>({.rank = rankOf(client.server, user)}));
}

void begin(Client& client, const std::string& foe, bool isFriendly) {
    constexpr u8 Arena = 2;
    // A new fight replaces the one before it, with its sides, places and frames. It has no "begun"
    // yet, so it costs no attempt and shields nobody.
    Json::Value& fight = racing(client)["fight"] = Json::objectValue;
    fight["foe"] = foe;
    // The client gets this seed, and judge later uses the same one, so both reckon with the same
    // chances.
    fight["seed"] = Json::UInt(sample::dice()());
    fight["isFriendly"] = isFriendly;
    fight["video"] = newVideo(client);
    const bool isJudged = !isFriendly;
    client.send(Filled<MSG_RESP_BATTLE_OPERATION>({.seed = fight["seed"].asUInt(), .mode = isJudged, .bridge = Arena}));
}

// Whatever both change until the duel's end, it is fought with what they have at its beginning.
void keepSide(Json::Value& fight, const sample::LineUp& side, const Json::Value& power) {
    // The sides are told apart only by their position: the attacker must be kept first, as index
    // 0, and the defender second, as index 1.
    Json::Value& kept = fight["sides"].append(Json::objectValue);
    kept["user"] = Json::Int64(side.owner);
    // The records are raw bytes, which are written as hex text so that they survive in JSON.
    // sideOf turns them back.
    kept["heroes"] = referee::hexListOf(side.heroes);
    kept["power"] = power;
}

sample::LineUp sideOf(const Json::Value& fight, Json::ArrayIndex index) {
    const Json::Value& kept = fight["sides"][index];
    return {.owner = kept["user"].asInt64(),
            .heroes = referee::bytesOfList(kept["heroes"]),
            .power = kept["power"].asInt()};
}

void sendTeam(Client& client, const sample::LineUp& side, bool attacks) {
    Filled<MSG_RESP_BATTLE_HERO_DATA> told({.attacks = attacks, .isFirst = attacks});
    for (const std::string& hero : side.heroes) told->heroes(sample::heroEntry(hero));
    client.send(told);
}

// The player's own heroes, each once, and one of a kind
Json::Value sentTeam(Client& client) {
    constexpr int Racing = 11;
    Json::Value team(Json::arrayValue);
    std::set<int> marks;
    // The ids come from the client, so only heroes found among his own count. A hero sent twice
    // has the same Mark twice, so the one set stops both repeats and two of a kind.
    for (int id : sample::sentLineUp(client, Racing))
        if (const Json::Value* hero = sample::heroOf(client.player(), id))
            if (team.size() < TeamSize && marks.insert(markOf(*hero)).second)
                team.append(placed(id, int(team.size()) % Roads));
    return team;
}

// True if the player has won. The heroes' places are only told once the battle runs. A player who leaves early has
// lost.
bool judge(Client& client) {
    constexpr int Racing = 11, Patience = 60;  // frames that may still be on their way
    const Json::Value& fight = racing(client)["fight"];
    sample::Duel duel{
        .state = Racing, .seed = fight["seed"].asUInt(), .attackers = sideOf(fight, 0), .defenders = sideOf(fight, 1)};
    // The heroes are taken out, which leaves the list empty, and only those with a place are put
    // back. That keeps heroes and places in step, index by index.
    for (const std::string& hero : std::exchange(duel.attackers.heroes, {})) {
        const Json::Value& place = fight["places"][std::to_string(sample::heroEntry(hero).id)];
        // A hero whom the client never placed during the battle takes no part in the judged one.
        if (place.isNull()) continue;
        // The record was made with the site from sentTeam. Here its first two bytes are replaced
        // by the site that the hero really set out from.
        duel.attackers.heroes.push_back(Message(hero).set<u16>(0, u16(place[2].asUInt())).bytes());
        duel.attackers.places.emplace_back(place[0].asInt(), place[1].asInt());
    }
    if (duel.attackers.heroes.empty()) return false;
    const sample::Verdict verdict = decide(duel);
    // What was done in the duel is taken from the verdict and given straight to the handler of
    // message 1084, whether the player has won or not.
    sample::answers().at(1084)(client, Message(verdict.deeds));
    // A win also needs the client to have fought nearly to the end: if the verdict falls at frame
    // 3000, it must have reported at least 2940.
    return verdict.won && fight["frames"].asInt() + Patience >= verdict.frames;
}

}  // namespace

// ---- the ladder's rankings: everybody, and players who are as noble as the user

RANKING(4) {
    // The entries keep the ladder's order and aren't sorted by power, though power is the value
    // shown.
    std::vector<sample::Ranked> all;
    for (const Json::Value& user : ladder(client.server)["order"]) {
        const Json::Value& player = client.server.player(user.asString());
        const int power = sample::battlePower(player);
        all.push_back({.name = player.get("name", "Traveller").asString(),
                       .secondName = "",
                       .user = std::stoll(user.asString()),
                       .value = power,
                       .secondValue = sample::nobilityOf(power),
                       .head = sample::headOf(player)});
    }
    return all;
}

RANKING(5) {
    // Takes the whole ladder from the ranking above and drops everybody whose second value, his
    // nobility, differs from the player's own. The others keep their order.
    std::vector<sample::Ranked> all = ranking4(client, request);
    const int own = sample::nobilityOf(sample::battlePower(client.player()));
    std::erase_if(all, [=](const sample::Ranked& one) { return one.secondValue != own; });
    return all;
}

ROLE(racing) { role.racingUsed = u8(rules().MaxNum - attempts(client).count()); }

LEFTOVERS(ladder, "The Ladder") {
    // Each missed evening counts by itself, so a rank that is listed twice brings its reward
    // twice.
    for (const Json::Value& rank : racing(client)["missed"]) left += rewardOf(rank.asInt());
}

// An attempt was taken when the duel began, and dropping the fight doesn't give it back.
ENTER(racing) {
    racing(client).removeMember("fight");  // a duel that the player left brings nothing
    tellDefence(client);
}

TICK(racing) {
    // Settling comes first, so that an evening which has just ended is paid in the same tick.
    settle(client.server);
    payRank(client);
}

FUNCTION(Function_Ladder) {
    // One second more than the end, so that the ladder is open when the wait is over. If the rest
    // ends at 00:10 and it is 23:55, 601 - 86100 is -85499, and a day added gives 901 seconds.
    const i64 untilOpen = rules().EndTime * 60 + 1 - client.server.now() % Day;
    const i64 wait = isOpen(client.server) ? 0 : untilOpen > 0 ? untilOpen : untilOpen + Day;
    return {.state = u8(wait ? 2 : 1), .count = attempts(client).count(), .seconds = wait};
}

ANSWER(MSG_REQUEST_RACINGINFO) {
    enum { Show, Free, Paid };
    const u8 kind = request.kind;
    const bool hasFree = todays(client)["refreshes"].asInt() < rules().FreeRefresh;
    if (kind == Free && hasFree) sample::addTo(todays(client)["refreshes"]);
    // The kind is tested first, so nothing is paid unless the player asked for a paid refresh. If
    // he can't pay, the foes stay and he is still told the present state below.
    const bool isPaid = kind == Paid && pay(client, sample::Credit, rules().PayRefreshPrice, false);
    if ((kind == Free && hasFree) || isPaid) chooseFoes(client);
    tell(client);
}

ANSWER(MSG_REQUEST_NEW_RACING_SAVE_DEFEND_LINEUP) {
    Json::Value team(Json::arrayValue);
    std::set<int> marks;
    // The count is the client's word, so it is also held to the room that the message has.
    for (int i = 0; i < std::min<int>(request.count, request.Room); ++i) {
        const int id = request[i].hero, site = request[i].site;
        const Json::Value* hero = sample::heroOf(client.player(), id);
        // The mark is taken last, so an entry refused for its hero or site doesn't keep out
        // another hero of that kind.
        if (!hero || site >= Roads || !marks.insert(markOf(*hero)).second) continue;
        team.append(placed(id, site));
    }
    // If no entry was good, the team saved before stays.
    if (!team.empty()) racing(client)["team"] = team;
    join(client);
    tellDefence(client);
}

ANSWER(MSG_REQUEST_RACINGBATTLE) {
    enum { Fine, Fighting, NoAttempts, Stale, Closed };
    const std::string foe = std::to_string(request.opponent);
    const Json::Value& foes = racing(client)["foes"];
    // The first reason that holds is the one told, and Fine is 0, so any other value refuses. The
    // attempt is only looked at here; it is taken when the battle begins.
    const u16 refusal = !isOpen(client.server)                            ? Closed
                        : std::ranges::count(foes, Json::Value(foe)) == 0 ? Stale
                        : attempts(client).count() < 1                    ? NoAttempts
                        : isInDuel(client.server, foe)                    ? Fighting
                                                                          : Fine;
    if (refusal) return client.send(Filled<MSG_RESP_NEW_RACING_BATTLE>({.refusal = refusal}));
    begin(client, foe, false);
    const int video = racing(client)["fight"]["video"].asInt();
    client.send(Filled<MSG_RESP_NEW_RACING_BATTLE>({.opponent = std::stoll(foe), .report = video}));
}

ANSWER(MSG_REQUEST_RACINGFRIENDBATTLE) {
    enum { Fine, NoDefence, Away };
    const std::string foe = std::to_string(request.user);
    // Whether the player exists is asked first, so an unknown number is never looked up. Opening
    // hours, attempts and the foes on offer don't matter for a friendly duel.
    if (!client.server.state["players"].isMember(foe) || client.server.player(foe)["heroes"].empty())
        return client.send(Filled<MSG_RESP_FRIEND_NEW_RACING_INFO>({.refusal = NoDefence}));
    begin(client, foe, true);
    Filled<MSG_RESP_FRIEND_NEW_RACING_INFO> told({.opponent = opponentEntry(client.server, foe)});
    told->avatar = sample::headOf(client.server.player(foe));
    client.send(told);
}

// An attempt counts from the moment when the battle begins.
ANSWER(1762) {
    Json::Value& fight = racing(client)["fight"];
    // A second such message for the same fight is ignored. Otherwise it would take another
    // attempt, start the time again and add two more sides.
    if (fight.isNull() || fight["begun"].asBool()) return;
    fight["begun"] = Json::Int64(client.server.now());
    if (!fight["isFriendly"].asBool()) attempts(client).change(-1);
    const std::string foe = fight["foe"].asString();
    const Json::Value& theirs = client.server.player(foe);
    keepSide(fight, lineUp(client.player(), client.user, sentTeam(client)), client.toldPower);
    // This is the power that tell last sent for him. A friend who wasn't on offer has none, which
    // sideOf reads as 0.
    keepSide(fight, lineUp(theirs, foe, teamOf(theirs)), racing(client)["powers"][foe]);
    // Both teams are read back from what was just kept, so the client fights with the same records
    // that judge will use.
    for (bool attacks : {true, false}) sendTeam(client, sideOf(fight, attacks ? 0 : 1), attacks);
    client.send(Message(1763, 8));
}

// The client's word for the result doesn't count.
ANSWER(MSG_REQUEST_RACINGBATTLEEND) {
    // A copy, because the stored fight is removed below while its foe and video are still needed
    // for the reports.
    const Json::Value fight = racing(client)["fight"];
    if (!fight["begun"].asBool() || fight["isFriendly"].asBool()) return void(racing(client).removeMember("fight"));
    const std::string foe = fight["foe"].asString();
    // This has to come before the fight is removed, since judge reads the stored one.
    const bool won = judge(client);
    if (won) did(client, "duel.won");
    racing(client).removeMember("fight");
    // A smaller number is the better rank. Winning from 8 against 5 rises by 3; winning from 5
    // against 8 gives -3, which becomes 0, and nobody moves. The ranks are those of now, as others
    // may have fought meanwhile.
    const int own = join(client), theirs = rankOf(client.server, foe), risen = won ? std::max(own - theirs, 0) : 0;
    // The prize goes by the rank before the places change.
    const RacingEachPrize::Prize& prize = tables().prize(own)->EachPrize;
    give(client, sample::Goods{prize.kind, 0, won ? prize.won : prize.lost});
    if (risen) changePlaces(client, foe);
    report(client.server, client.user, foe, true, won, risen, fight["video"]);
    // The foe gets the same duel seen from his side: attacked is false, the result is turned
    // round, and the change is negative if he lost his place.
    report(client.server, foe, client.user, false, !won, -risen, fight["video"]);
    chooseFoes(client);
}

// A pass brings an attempt: simple ones only some each day, golden ones always.
USE(49) {
    const bool isGolden = sample::as<T_ItemInfo>(item).Data;
    const int left = attempts(client).count(), added = todays(client)["added"].asInt();
    // Passes are used one at a time, and none while the attempts are full. This is decided before
    // anything is changed.
    if (count != 1 || left >= rules().MaxNum || (!isGolden && added >= rules().ItemAddMax)) return false;
    // The count came from todays, so a new day has already set it back before one is added.
    if (!isGolden) racing(client)["added"] = added + 1;
    attempts(client).change(1);
    client.send(Filled<MSG_RESP_NEW_RACING_ADD_NUM>({.attempts = left + 1}));
    return true;
}

// The client fights along, and tells from where each hero has set out.
OPERATIONS(ladder) {
    // The lowest four bits of the flags hold the site: flags of 18 give 18 & 15 = 2.
    constexpr u8 Site = 15;
    Json::Value& fight = racing(client)["fight"];
    if (fight.isNull() || !fight["begun"].asBool()) return;
    // The frames of all batches add up, and judge compares the sum with the length of its own
    // fight.
    sample::addTo(fight["frames"], batch.frameCount);
    for (int i = 0; i < std::min<int>(batch.count, batch.Room); ++i) {
        const auto [hero, x, y, flags, site] = batch.operations.list[i];
        Json::Value& place = fight["places"][std::to_string(hero)];
        // Only a hero's first operation tells where he set out; later ones are passed over.
        if (!place.isNull()) continue;
        // judge reads these by position, so the order must stay x, y, site.
        for (int number : {int(x), int(y), flags & Site}) place.append(number);
    }
}
