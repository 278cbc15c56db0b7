/*
 * Runs the parts that the mini-games share: a pass with a free and a paid track, gifts, tasks, red
 * dots and rankings. A MiniGame is a short-lived view of one player's JSON state for one activity,
 * fetched through the season when it is built. The request handlers build one, work out a result
 * code, deliver goods before they take the price or mark a reward as collected, and answer from
 * the same state. The enter and tick hooks first pay the ranks of a finished season from the state
 * it left behind; the tick then builds each game anew and tells the client of a changed phase.
 */
#include "sample/server/MiniGames.h"

#include "Classes/DBC/Find.h"
#include "Classes/Logic/BattlePass/PassLevels.h"
#include "Classes/Net/NetCenter/DreamLandHandler.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Alliance.h"
#include "sample/server/Goals.h"
#include "sample/server/Notice.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Message;
using sample::MiniGame;
using sample::PlacesOfGroups;
using sample::PlacesOfPlayers;
using sample::Row;
using sample::Task;

namespace {

enum E_Phase { Open, Rest };
using Entry = T_MiniGame_CommonFunctionsData;
enum E_Track { Free, Paid };
constexpr int PassPrice = 60;  // diamonds

int seasonNumber(const sample::Server& server) { return int(MiniGame::season.number(server)); }

// The activity's number becomes text because it is a JSON key; payRanks and the tick turn the key
// back into a number with std::stoi. Asking for a game adds its entry, and those hooks go by the
// entries that exist.
Json::Value& kept(sample::Server& server, const std::string& user, int activity) {
    return server.player(user)["miniGames"][std::to_string(activity)];
}

// The inner findRow picks the activity's row, the outer one the list with that TypeID in it: 1 for
// tasks, 2 for the places of players, 3 for those of groups.
Row listOf(int activity, int type) {
    return sample::findRow(sample::findRow(sample::table("ActivityCenterFunctions"), activity, "ActivityID"), type,
                           "TypeID");
}

std::string nameOf(int activity) { return "miniGame" + std::to_string(activity); }

// The entry has to come from the same activity's functions, because the row found by its ID is
// dereferenced straight away.
Task taskOf(int activity, const Entry& task) {
    constexpr int Tasks = 1;
    return {nameOf(activity), std::to_string(task.ID),
            sample::findRow(listOf(activity, Tasks), task.ID, "ID")->Attribute("Count"), task.Accumulate};
}

}  // namespace

const sample::Season MiniGame::season({{Open, 5}, {Rest, 1}});

// A static inside the function, since PLAYS enlists its functions while the static objects of
// other source files are being initialised, when a map at namespace scope might not exist yet.
std::map<int, u16 (*)(Client& client)>& sample::playsOfMiniGames() {
    static std::map<int, u16 (*)(Client & client)> all;
    return all;
}

MiniGame::MiniGame(Client& client, int activity)
    : m_client(client),
      m_activity(activity),
      m_state(season.kept(client, kept(client.server, client.user, activity), nameOf(activity), {"points"})) {
    // std::exchange sets the mark and hands back what stood there: null in a fresh state, so begin
    // runs, and true on later constructions, so it doesn't run again.
    if (std::exchange(m_state["begun"], true) != true) begin(client, nameOf(activity));
}

// Read from the table once per activity and kept until the program ends. Adding to a std::map
// leaves references to its other elements valid, so callers may hold on to the result while
// further games are read.
const T_MiniGame_CommonFunctions& MiniGame::functions() const {
    static std::map<int, T_MiniGame_CommonFunctions> all;
    const auto [game, isNew] = all.try_emplace(m_activity);
    if (isNew) game->second.add(findRow(table("ActivityCenterFunctions"), m_activity, "ActivityID"));
    return game->second;
}

bool MiniGame::isOpen() const { return season.phase(m_client.server) == Open; }
i32 MiniGame::seconds() const { return i32(season.leftWithRest(m_client.server)); }

// A game that has enlisted nothing with PLAYS reports 0.
u16 MiniGame::plays() const {
    const auto plays = playsOfMiniGames().find(m_activity);
    return plays == playsOfMiniGames().end() ? u16(0) : plays->second(m_client);
}

// ---- the pass

int MiniGame::level() const {
    // The listed levels go in as the totals of points they need. The points that count for levels
    // after the last listed one come from nextLevel.
    const std::vector<int> totals = TotalsOf(functions().levels, &Entry::Accumulate);
    const Entry& next = functions().nextLevel;
    const int level = ProgressOfPass(totals, points(), next.Accumulate).level;
    // Target[1] caps the level unless it is 0. With a cap of 40, a computed level of 43 becomes
    // 40; with 0 it stays 43.
    return next.Target[1] ? std::min<int>(level, next.Target[1]) : level;
}

// Here level and vipLevel are how far each track has been collected, which can be less than the
// level reached that level() gives.
ActivityBattlePass MiniGame::pass() const {
    return {.price = PassPrice,
            .points = points(),
            .level = u8(m_state["free"].asUInt()),
            .vipLevel = u8(m_state["paid"].asUInt()),
            .isVip = isVip()};
}

// The rewards of reached levels that a track still has for the player: the first reward of each level is for all, the
// others are for holders of the paid track.
static std::vector<Goods> dueOn(const MiniGame& game, E_Track track) {
    // Summed by kind and id, so the same goods from several levels make one entry: 10 from level 3
    // and 15 from level 4 come out as 25.
    std::map<std::pair<int, int>, int> sums;
    // Without the paid track last is 0, so the loop below has no level to go through.
    const int last = track == Free || game.isVip() ? game.level() : 0;
    // Starts after the last collected level: with 3 collected and level 5 reached, the rewards of
    // 4 and 5 are due.
    for (int level = game.state()[track == Free ? "free" : "paid"].asInt() + 1; level <= last; ++level) {
        // Levels beyond the listed ones have no entry of their own and pay the rewards of
        // nextLevel.
        const Entry* own = First(game.functions().levels, &Entry::ID, level);
        const std::vector<TypeResInfoBig>& all = (own ? *own : game.functions().nextLevel).rewards;
        // The free track takes index 0 and the paid one the indexes from 1 on. std::min keeps the
        // free track from reading a level that has no rewards.
        for (size_t i = track == Free ? 0 : 1; i < (track == Free ? std::min<size_t>(all.size(), 1) : all.size()); ++i)
            sums[{all[i].kind, all[i].id}] += all[i].amount;
    }
    std::vector<Goods> rewards;
    for (const auto& [what, amount] : sums) rewards.push_back({what.first, what.second, amount});
    return rewards;
}

// ---- rewards of the pass

ANSWER(MSG_REQUEST_MINIGAMECOMMONBPREWARD) {
    // These numbers go out in the answer's result field, so they belong to the protocol and can't
    // be renumbered here alone.
    enum { Done, Over, MailboxFull = 3, Nothing };
    const int activity = request.activity;
    const MiniGame game(client, activity);
    Json::Value& state = game.state();
    // Both lists are made before anything changes, because dueOn starts from the collected levels
    // that are moved up further down.
    const std::vector<Goods> rewards = dueOn(game, Free), more = dueOn(game, Paid);
    std::vector<Goods> all = rewards;
    all.insert(all.end(), more.begin(), more.end());
    // The first condition that holds decides. deliver stands last, so nothing is handed out when
    // an earlier one already refuses.
    const int result = game.functions().levels.empty() ? Over
                       : all.empty()                   ? Nothing
                       : !deliver(client, all)         ? MailboxFull
                                                       : Done;
    // The marks move only after a delivery. The paid one moves for holders alone, so whoever buys
    // the track later still gets its rewards from level 1.
    if (result == Done) {
        state["free"] = game.level();
        if (game.isVip()) state["paid"] = game.level();
    }
    Filled<MSG_RESP_AC_BP_REWARD> answer({.result = u8(result), .activity = u8(activity)});
    for (const Goods& one : rewards) answer->rewards(one);
    for (const Goods& one : more) answer->vipRewards(one);
    answer->points = game.points();
    answer->level = u8(state["free"].asUInt());
    answer->vipLevel = u8(state["paid"].asUInt());
    answer->isVip = game.isVip();
    client.send(answer);
}

ANSWER(MSG_REQUEST_MINIGAMECOMMONBPVIPBUY) {
    enum { Done, Over, MailboxFull = 3, TooPoor = 5, Owned };
    const int activity = request.activity;
    const MiniGame game(client, activity);
    const std::vector<Goods> rewards = sample::goods(game.functions().purchase.rewards);
    // The balance is tested before the delivery and charged after it, so a full mailbox costs no
    // diamonds and a poor player gets no goods.
    const int result = rewards.empty()                                        ? Over
                       : game.isVip()                                         ? Owned
                       : sample::amount(client, sample::Diamonds) < PassPrice ? TooPoor
                       : !deliver(client, rewards)                            ? MailboxFull
                                                                              : Done;
    if (result == Done) {
        change(client, sample::Diamonds, -PassPrice);
        // From now on dueOn includes the paid track, also for levels reached before the purchase.
        // The flags in the answer are read after this and show it already.
        game.state()["vip"] = true;
    }
    Filled<MSG_RESP_AC_BP_VIP_BUY> answer(
        {.activity = u8(activity), .result = u8(result), .flags = game.flags(), .times = game.plays()});
    for (const Goods& one : rewards) answer->rewards(one);
    client.send(answer);
}

// ---- gifts

static Json::Value& boughtOf(const MiniGame& game, const Entry& gift) {
    // A gift not yet bought has a null entry here, which reads as 0. buyGift counts up through the
    // same reference.
    return game.state()["gifts"][std::to_string(gift.ID)];
}
static bool isSoldOut(const MiniGame& game, const Entry& gift) {
    // An Accumulate of 0 means that there is no limit; with 3, the gift is sold out after the
    // third purchase.
    return gift.Accumulate && boughtOf(game, gift).asInt() >= gift.Accumulate;
}

std::vector<ActivityGift> MiniGame::gifts() const {
    std::vector<ActivityGift> all;
    for (const Entry& gift : functions().gifts)
        all.push_back({.id = gift.ID, .bought = u8(boughtOf(*this, gift).asInt())});
    return all;
}

static int buyGift(Client& client, const MiniGame& game, const Entry* gift) {
    enum { Done, Over, MailboxFull = 3, TooPoor = 5, LastDay, SoldOut };
    if (!gift) return Over;
    if (!game.isOpen()) return LastDay;
    if (isSoldOut(game, *gift)) return SoldOut;
    const auto currency = gift->BuyType == BuyFor_Credits ? sample::Credit : sample::Diamonds;
    // A gift with another BuyType is handed out without a charge. The currency chosen above is
    // then unused.
    const bool costs = gift->BuyType == BuyFor_Credits || gift->BuyType == BuyFor_Diamonds;
    if (costs && amount(client, currency) < gift->Price) return TooPoor;
    // The price and the count follow only after the delivery, so a full mailbox takes no money and
    // uses up no purchase.
    if (!deliver(client, sample::goods(gift->rewards))) return MailboxFull;
    if (costs) change(client, currency, -gift->Price);
    sample::addTo(boughtOf(game, *gift));
    return Done;
}

ANSWER(MSG_REQUEST_MINIGAMECOMMONGIFTBUY) {
    const int activity = request.activity;
    const u8 id = request.gift;
    const MiniGame game(client, activity);
    const Entry* gift = First(game.functions().gifts, &Entry::ID, id);
    const int result = buyGift(client, game, gift);
    // An unknown id leaves gift null, which buyGift answers with Over; the answer then has no
    // rewards and a count of 0.
    const std::vector<Goods> rewards = gift ? sample::goods(gift->rewards) : std::vector<Goods>{};
    Filled<MSG_RESP_AC_GIFT_BUY> answer({.activity = u8(activity),
                                         .gift = id,
                                         .result = u8(result),
                                         .bought = u8(gift ? boughtOf(game, *gift).asInt() : 0)});
    for (const Goods& one : rewards) answer->rewards(one);
    client.send(answer);
    // Done is 0, so a refusal ends here and the messages that follow are sent for a real purchase
    // alone.
    if (result) return;
    Filled<MSG_RESP_AC_UPDATE_RES> plays({.times = game.plays()});
    plays->activity = u8(activity);
    client.send(plays);
    constexpr int DreamLand = 4, Gift = 8;
    if (activity != DreamLand) return;
    // This game doesn't show the rewards of the answer itself.
    Filled<MSG_RESP_DREAMLAND_REWARD_INFO> list({.mode = Gift});
    for (const Goods& one : rewards) list->rewards(one);
    client.send(list);
}

// ---- tasks. A group's tasks count only while the game has that group: a sea that changes with the season.

static bool isClaimable(Client& client, int activity, const MiniGame& game, const Entry& task) {
    // A task with Group 0 counts whichever group the game has at the moment.
    const bool isOn = !task.Group || task.Group == game.state()["group"].asInt();
    return isOn && reached(client, taskOf(activity, task)).isClaimable();
}

// Lists the tasks of all groups with their progress; the group matters only in isClaimable. Taken
// is asked before done, as a claimed task is normally done too.
std::vector<ActivityAchievement> MiniGame::tasks() const {
    std::vector<ActivityAchievement> all;
    for (const Entry& task : functions().tasks) {
        const sample::Reached now = reached(m_client, taskOf(m_activity, task));
        all.push_back({.progress = now.progress,
                       .id = task.ID,
                       .state = now.taken  ? Task_Claimed
                                : now.done ? Task_Done
                                           : Task_Open});
    }
    return all;
}

ANSWER(MSG_REQUEST_MINIGAMECOMMONTASKINFO) {
    const int activity = request.activity;
    const MiniGame game(client, activity);
    // An activity without tasks answers 1, the number that the other handlers call Over.
    Filled<MSG_RESP_AC_ACHIEVEMENT_INFO> answer({.result = game.functions().tasks.empty(), .activity = u8(activity)});
    for (const ActivityAchievement& task : game.tasks()) answer->tasks(task);
    client.send(answer);
}

ANSWER(MSG_REQUEST_MINIGAMECOMMONTASKREWARD) {
    enum { Done, Over, MailboxFull = 3, NotDone = 6 };
    const int activity = request.activity;
    const u8 id = request.task;
    const MiniGame game(client, activity);
    const Entry* task = First(game.functions().tasks, &Entry::ID, id);
    // A task that isn't claimable gives NotDone whatever the reason, even if it is merely one of
    // another group.
    int result = !task ? Over : isClaimable(client, activity, game, *task) ? Done : NotDone;
    // Delivered before it is claimed, so that a full mailbox leaves the task open for another try.
    if (result == Done && !deliver(client, sample::goods(task->rewards))) result = MailboxFull;
    if (result == Done) claim(client, taskOf(activity, *task), {});
    Filled<MSG_RESP_AC_ACHIEVEMENT_REWARD> answer(
        {.result = u8(result), .activity = u8(activity), .group = request.type, .task = id});
    // Read after the claim, so the dot for tasks goes out together with the last claimable one.
    answer->flags = game.flags();
    client.send(answer);
}

// ---- red dots, and what is left when the season is over

std::vector<Goods> MiniGame::due() const {
    // Gathers without marking anything as collected: a second call with the same state gives the
    // same goods again.
    Heaps all;
    for (E_Track track : {Free, Paid}) all += dueOn(*this, track);
    for (const Entry& task : functions().tasks)
        if (isClaimable(m_client, m_activity, *this, task)) all += sample::goods(task.rewards);
    return all.goods;
}

// Single bits, so one byte holds several dots: a claimable task and a due pass reward together
// make 3.
enum E_Flag : u8 { Flag_Task = 1, Flag_Pass = 2, Flag_Gift = 4 };

u8 MiniGame::flags() const {
    u8 flags = 0;
    for (const Entry& task : functions().tasks)
        if (isClaimable(m_client, m_activity, *this, task)) flags |= Flag_Task;
    if (!dueOn(*this, Free).empty() || !dueOn(*this, Paid).empty()) flags |= Flag_Pass;
    // Whether the player can afford the gift plays no part in its dot.
    for (const Entry& gift : functions().gifts)
        if (gift.BuyType <= BuyFor_Film && !isSoldOut(*this, gift)) flags |= Flag_Gift;
    return flags;
}

// Nobody gets gifts on the day of rest.
bool MiniGame::hasNews(bool hasOwn) const { return hasOwn || (isOpen() ? flags() : flags() & ~Flag_Gift); }

// ---- ranks. Neighbours gather points all season long, the stronger the more.

static std::vector<sample::Ranked> rankedIn(sample::Server& server, int activity, int season, i64 played) {
    auto all = ranked(server, [&](const sample::Contender& one) {
        // The factor runs from 10 to 16 and shifts with game and season, so neighbours don't score
        // alike everywhere. A neighbour of 3 in activity 5 and season 10, after 1800 seconds: 3 *
        // (10 + 15 % 7) * 1800 / 900 = 66.
        if (one.neighbour) return sample::Score{i32(one.neighbour * (10 + (activity + season) % 7) * played / 900)};
        // std::as_const picks the operator that returns null for a missing member. The other one
        // would add entries to players who never opened the game.
        const Json::Value& own = std::as_const(one.player)["miniGames"][std::to_string(activity)];
        return sample::Score{sample::recordOf(own, season)["points"].asInt()};
    });
    for (sample::Ranked& one : all) one.secondValue = one.value;  // the client reads the points there
    return all;
}

std::vector<sample::Ranked> sample::rankedInMiniGame(Server& server, int activity) {
    return rankedIn(server, activity, seasonNumber(server), MiniGame::season.played(server));
}

std::vector<sample::Ranked> sample::alliancesOf(Server& server, const std::vector<Ranked>& players) {
    std::vector<Ranked> all;
    for (Json::Value& alliance : alliances(server)) {
        // thirdValue holds the alliance's id, by which payRanks finds the player's own alliance in
        // the list.
        Ranked one{.name = "",
                   .secondName = alliance["name"].asString(),
                   .banner = u8(alliance["banner"].asUInt()),
                   .thirdValue = alliance["id"].asInt()};
        for (const Ranked& player : players) {
            if (!alliance["members"].isMember(std::to_string(player.user))) continue;
            one.value += player.value;
            one.secondValue += player.secondValue;
        }
        // Alliances whose members have no points are left out and so have no place.
        if (one.secondValue) all.push_back(one);
    }
    // Stable, so alliances with equal sums keep the order in which they are stored.
    std::ranges::stable_sort(all, std::greater(), &Ranked::secondValue);
    return all;
}

void sample::payPlace(Server& server, const std::string& user, int activity, E_Places list, i64 rank, Letter letter) {
    payBand(server, user, listOf(activity, list), {"Target", "Reward"}, rank, std::move(letter));
}

void sample::payBand(Server& server, const std::string& user, Row bands, const BandNames& names, i64 rank,
                     Letter letter) {
    // Rank 0 turns the list into a null row, and the loop has nothing to visit.
    for (Row band : rank ? bands : nullptr) {
        int first = 0, last = 0;
        // A band of "4,10" holds the ranks 4 to 10. If the second number is missing or 0, last
        // stays 0 and the band has no end: "101" holds 101 and everything after it.
        sscanf(band->Attribute(names.places), "%d,%d", &first, &last);
        if (rank < first || (last && rank > last)) continue;
        letter.title = "The season is over";
        letter.goods = band->Attribute(names.goods);
        // The rank goes behind the caller's own words, so the last %s of the letter's body has to
        // be the one for the place.
        letter.words.push_back(std::to_string(rank));
        // The first band that fits pays and ends the search; a rank outside the bands brings no
        // letter.
        return send(server, user, letter);
    }
}

std::set<int>& sample::gamesOfTeams() {
    static std::set<int> all;
    return all;
}

// The game's number, as text like the keys of the player's states, with the number of its activity
// in the hub.
constexpr std::pair<const char*, int> Hubs[] = {{"1", 178}, {"2", 179}, {"4", 181}, {"5", 183}, {"6", 184}};

// A game is called like its page in the hub. The games that are entered elsewhere have names of their own.
std::string sample::titleOfMiniGame(const std::string& game) {
    constexpr const char* Realm = "3";
    for (const auto& [activity, hub] : Hubs)
        if (game == activity) return sample::nameOfActivity(hub);
    // A number that is neither in Hubs nor Realm ends up with the last title.
    return game == Realm ? "Infinity Realm" : "Hero cards";
}

// Pays once the day of rest has begun, or when the player comes back after it.
static void payRanks(Client& client) {
    Json::Value& games = client.player()["miniGames"];
    for (const std::string& name : games.getMemberNames()) {
        Json::Value& state = games[name];
        const int season = state["season"].asInt(), activity = std::stoi(name);
        // A state from an earlier season is over whatever the phase is now; one of the current
        // season is over from the day of rest on.
        const bool isOver = season < seasonNumber(client.server) || MiniGame::season.phase(client.server) == Rest;
        if (!isOver || state["points"].asInt() <= 0 || state["ranked"].asBool()) continue;
        // Kept in the state itself, since this runs at each tick and would otherwise pay the same
        // place again and again.
        state["ranked"] = true;
        const std::string game = sample::translated(client, sample::titleOfMiniGame(name));
        // Uses the whole play time instead of the time played so far, so neighbours have their
        // final points even if the player returns seasons later.
        const auto all = rankedIn(client.server, activity, season, MiniGame::season.playTime());
        payPlace(client.server, client.user, activity, PlacesOfPlayers, rankOf(all, client.user),
                 {.body = "%s: you came in as number %s.", .words = {game}});
        const Json::Value* alliance = sample::allianceOf(client);
        if (!alliance || sample::gamesOfTeams().contains(activity)) continue;
        payPlace(
            client.server, client.user, activity, PlacesOfGroups,
            rankOf(sample::alliancesOf(client.server, all), (*alliance)["id"].asInt(), &sample::Ranked::thirdValue),
            {.body = "%s: your alliance came in as number %s.", .words = {game}});
    }
}

// Clients count the seconds by themselves, so they are only told when the day of rest or the next season begins.
static void tellPhase(Client& client) {
    // Season and phase in one number, so a single comparison notices either change: season 7 gives
    // 14 while open and 15 at rest.
    const i64 phase = 2 * i64{seasonNumber(client.server)} + (MiniGame::season.phase(client.server) == Rest);
    Json::Value& told = client.player()["miniGamePhase"];
    if (told.asInt64() == phase) return;
    // Without an earlier value there is no change to report, so the phase is just noted.
    const bool isFirst = told.isNull();
    told = Json::Int64(phase);
    for (const auto& [activity, hub] : Hubs)
        if (!isFirst && client.player()["miniGames"].isMember(activity))
            sample::activities().at(hub)(client, phase % 2);
}

ENTER(miniGames) {
    payRanks(client);
    // Forgetting the phase makes the first tick after entering silent.
    client.player().removeMember("miniGamePhase");
}
TICK(miniGames) {
    // Has to come before the games are built, because building one may renew the state whose old
    // season and points are paid here.
    payRanks(client);
    // Built for the constructor's effect alone: it brings the state into the current season and
    // begins the game there.
    for (const std::string& name : client.player()["miniGames"].getMemberNames()) MiniGame(client, std::stoi(name));
    tellPhase(client);
}
