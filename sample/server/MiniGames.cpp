#include "sample/server/MiniGames.h"

#include "Classes/Net/NetCenter/DreamLandHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Alliance.h"
#include "sample/server/Goals.h"
#include "sample/server/Mail.h"
#include "sample/server/PassTotals.h"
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
enum E_Functions { Tasks = 1, Gifts = 4, Pass };
enum E_PassSection { Levels = 1, Purchase, NextLevel };
enum E_Track { Free, Paid };
constexpr int PassPrice = 60;  // diamonds

int seasonNumber(const sample::Server& server) { return int(MiniGame::season.number(server)); }

Json::Value& kept(sample::Server& server, const std::string& user, int activity) {
    return server.player(user)["miniGames"][std::to_string(activity)];
}

Task taskOf(int activity, Row row) {
    return {"miniGame" + std::to_string(activity), row->Attribute("ID"), row->Attribute("Count"),
            row->IntAttribute("Accumulate")};
}

int activityOf(const Message& request) { return request.get<u8>(16); }

}  // namespace

const sample::Season MiniGame::season({{Open, 5}, {Rest, 1}});

std::map<int, u16 (*)(Client& client)>& sample::playsOfMiniGames() {
    static std::map<int, u16 (*)(Client & client)> all;
    return all;
}

MiniGame::MiniGame(Client& client, int activity)
    : m_client(client),
      m_activity(activity),
      m_state(season.kept(client.server, kept(client.server, client.user, activity), {"points"})) {
    if (std::exchange(m_state["begun"], true) != true) begin(client, "miniGame" + std::to_string(activity));
}

Row MiniGame::functions(int type) const {
    Row activity = findRow(table("ActivityCenterFunctions"), m_activity, "ActivityID");
    return activity ? findRow(activity, type, "TypeID") : nullptr;
}

bool MiniGame::isOpen() const { return season.phase(m_client.server) == Open; }
i32 MiniGame::seconds() const { return i32(season.leftWithRest(m_client.server)); }

u16 MiniGame::plays() const {
    const auto plays = playsOfMiniGames().find(m_activity);
    return plays == playsOfMiniGames().end() ? u16(0) : plays->second(m_client);
}

// ---- the pass

static Row sectionOf(const MiniGame& game, int section) {
    Row pass = game.functions(Pass);
    return pass ? sample::findRow(pass, section, "Type") : nullptr;
}

static Row nextLevelOf(const MiniGame& game) {
    Row section = sectionOf(game, NextLevel);
    return section ? section->FirstChildElement() : nullptr;
}

int MiniGame::level() const {
    Row next = nextLevelOf(*this);
    const std::vector<int> totals = totalsOf(sectionOf(*this, Levels), "Accumulate"), last = numbersOf(next, "Target");
    const int level = ProgressOfPass(totals, points(), number(next, "Accumulate")).level;
    return last.size() > 1 ? std::min(level, last[1]) : level;
}

ActivityBattlePass MiniGame::pass() const {
    return {.price = PassPrice,
            .points = points(),
            .level = u8(m_state["free"].asUInt()),
            .vipLevel = u8(m_state["paid"].asUInt()),
            .isVip = isVip()};
}

// A track's rewards for some levels: the first reward is for all, the others are for holders of the paid track.
static std::vector<Goods> rewardsOf(const MiniGame& game, E_Track track, int from, int to) {
    std::map<std::pair<int, int>, int> sums;
    for (int level = from; level <= to; ++level) {
        Row row = sample::findRow(sectionOf(game, Levels), level, "ID");
        if (!row) row = nextLevelOf(game);
        std::vector<Goods> all = sample::goods(row->Attribute("Reward"));
        for (const Goods& more : sample::goods(row->Attribute("Reward2"))) all.push_back(more);
        for (size_t i = track == Free ? 0 : 1; i < (track == Free ? std::min<size_t>(all.size(), 1) : all.size()); ++i)
            sums[{all[i].kind, all[i].id}] += all[i].amount;
    }
    std::vector<Goods> rewards;
    for (const auto& [what, amount] : sums) rewards.push_back({what.first, what.second, amount});
    return rewards;
}

// ---- rewards of the pass

ANSWER(6586) {
    enum { Done, Over, MailboxFull = 3, Nothing };
    const int activity = activityOf(request);
    const MiniGame game(client, activity);
    Json::Value& state = game.state();
    const int level = game.level(), free = state["free"].asInt(), paid = state["paid"].asInt();
    std::vector<Goods> rewards, more;
    if (game.functions(Pass)) {
        rewards = rewardsOf(game, Free, free + 1, level);
        if (game.isVip()) more = rewardsOf(game, Paid, paid + 1, level);
    }
    std::vector<Goods> all = rewards;
    all.insert(all.end(), more.begin(), more.end());
    const int result = !game.functions(Pass)   ? Over
                       : all.empty()           ? Nothing
                       : !deliver(client, all) ? MailboxFull
                                               : Done;
    if (result == Done) {
        state["free"] = level;
        if (game.isVip()) state["paid"] = level;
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

ANSWER(6584) {
    enum { Done, Over, MailboxFull = 3, TooPoor = 5, Owned };
    const int activity = activityOf(request);
    const MiniGame game(client, activity);
    Row section = sectionOf(game, Purchase);
    std::vector<Goods> rewards;
    if (section) rewards = sample::goods(section->FirstChildElement()->Attribute("Reward"));
    const int result = !section                                               ? Over
                       : game.isVip()                                         ? Owned
                       : sample::amount(client, sample::Diamonds) < PassPrice ? TooPoor
                       : !deliver(client, rewards)                            ? MailboxFull
                                                                              : Done;
    if (result == Done) {
        change(client, sample::Diamonds, -PassPrice);
        game.state()["vip"] = true;
    }
    Filled<MSG_RESP_AC_BP_VIP_BUY> answer(
        {.activity = u8(activity), .result = u8(result), .flags = game.flags(), .times = game.plays()});
    for (const Goods& one : rewards) answer->rewards(one);
    client.send(answer);
}

// ---- gifts

static int boughtOf(const MiniGame& game, Row gift) { return game.state()["gifts"][gift->Attribute("ID")].asInt(); }
static bool isSoldOut(const MiniGame& game, Row gift) {
    const int limit = gift->IntAttribute("Accumulate");
    return limit && boughtOf(game, gift) >= limit;
}

std::vector<ActivityGift> MiniGame::gifts() const {
    std::vector<ActivityGift> all;
    for (Row gift : functions(Gifts))
        all.push_back({.id = u8(gift->IntAttribute("ID")), .bought = u8(boughtOf(*this, gift))});
    return all;
}

static int buyGift(Client& client, const MiniGame& game, Row gift) {
    enum { Done, Over, MailboxFull = 3, TooPoor = 5, LastDay, SoldOut };
    enum { Credit = 3, ForDiamonds };
    if (!gift) return Over;
    if (!game.isOpen()) return LastDay;
    if (isSoldOut(game, gift)) return SoldOut;
    const int way = gift->IntAttribute("BuyType"), price = gift->IntAttribute("Crystal");
    const auto currency = way == Credit ? sample::Credit : sample::Diamonds;
    const bool costs = way == Credit || way == ForDiamonds;
    if (costs && amount(client, currency) < price) return TooPoor;
    if (!deliver(client, sample::goods(gift->Attribute("Reward")))) return MailboxFull;
    if (costs) change(client, currency, -price);
    game.state()["gifts"][gift->Attribute("ID")] = boughtOf(game, gift) + 1;
    return Done;
}

ANSWER(6582) {
    const int activity = activityOf(request);
    const u8 id = request.get<u8>(17);
    const MiniGame game(client, activity);
    Row gift = game.functions(Gifts) ? sample::findRow(game.functions(Gifts), id, "ID") : nullptr;
    const int result = buyGift(client, game, gift);
    const std::vector<Goods> rewards = sample::goods(gift ? gift->Attribute("Reward") : nullptr);
    Filled<MSG_RESP_AC_GIFT_BUY> answer(
        {.activity = u8(activity), .gift = id, .result = u8(result), .bought = u8(gift ? boughtOf(game, gift) : 0)});
    for (const Goods& one : rewards) answer->rewards(one);
    client.send(answer);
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

static bool isOn(const MiniGame& game, Row task) {
    const int group = task->IntAttribute("Group");
    return !group || group == game.state()["group"].asInt();
}

std::vector<ActivityAchievement> MiniGame::tasks() const {
    std::vector<ActivityAchievement> all;
    for (Row row : functions(Tasks)) {
        const sample::Reached now = reached(m_client, taskOf(m_activity, row));
        all.push_back({.progress = now.progress,
                       .id = u8(row->IntAttribute("ID")),
                       .state = now.taken  ? Task_Claimed
                                : now.done ? Task_Done
                                           : Task_Open});
    }
    return all;
}

ANSWER(6590) {
    const int activity = activityOf(request);
    const MiniGame game(client, activity);
    Filled<MSG_RESP_AC_ACHIEVEMENT_INFO> answer({.result = !game.functions(Tasks), .activity = u8(activity)});
    for (const ActivityAchievement& task : game.tasks()) answer->tasks(task);
    client.send(answer);
}

ANSWER(6588) {
    enum { Done, Over, MailboxFull = 3, NotDone = 6 };
    const int activity = activityOf(request);
    const u8 id = request.get<u8>(17);
    const MiniGame game(client, activity);
    Row row = game.functions(Tasks) ? sample::findRow(game.functions(Tasks), id, "ID") : nullptr;
    const std::vector<Goods> rewards = sample::goods(row ? row->Attribute("Reward") : nullptr);
    const bool isClaimable = row && isOn(game, row) && reached(client, taskOf(activity, row)).isClaimable();
    int result = !row ? Over : isClaimable ? Done : NotDone;
    if (result == Done && !deliver(client, rewards)) result = MailboxFull;
    if (result == Done) claim(client, taskOf(activity, row), {});
    Filled<MSG_RESP_AC_ACHIEVEMENT_REWARD> answer(
        {.result = u8(result), .activity = u8(activity), .group = request.get<u8>(18), .task = id});
    answer->flags = game.flags();
    client.send(answer);
}

// ---- red dots

enum E_Flag : u8 { Flag_Task = 1, Flag_Pass = 2, Flag_Gift = 4 };

u8 MiniGame::flags() const {
    u8 flags = 0;
    if (Row tasks = functions(Tasks))
        for (Row row : tasks)
            if (isOn(*this, row) && reached(m_client, taskOf(m_activity, row)).isClaimable()) flags |= Flag_Task;
    if (level() > m_state[isVip() ? "paid" : "free"].asInt()) flags |= Flag_Pass;
    if (Row gifts = functions(Gifts))
        for (Row row : gifts)
            if (row->IntAttribute("BuyType") <= 2 && !isSoldOut(*this, row)) flags |= Flag_Gift;
    return flags;
}

// Nobody gets gifts on the day of rest.
bool MiniGame::hasNews(bool hasOwn) const { return hasOwn || (isOpen() ? flags() : flags() & ~Flag_Gift); }

// ---- ranks. Neighbours gather points all season long, the stronger the more.

static std::vector<sample::Ranked> rankedIn(sample::Server& server, int activity, int season, i64 played) {
    auto all = ranked(server, [&](const sample::Contender& one) {
        if (one.neighbour) return sample::Score{i32(one.neighbour * (10 + (activity + season) % 7) * played / 900)};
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
        Ranked one{.name = "",
                   .secondName = alliance["name"].asString(),
                   .banner = u8(alliance["banner"].asUInt()),
                   .thirdValue = alliance["id"].asInt()};
        for (const Ranked& player : players) {
            if (!alliance["members"].isMember(std::to_string(player.user))) continue;
            one.value += player.value;
            one.secondValue += player.secondValue;
        }
        if (one.secondValue) all.push_back(one);
    }
    std::ranges::stable_sort(all, std::greater(), &Ranked::secondValue);
    return all;
}

void sample::payPlace(Server& server, const std::string& user, int activity, E_Places list, i64 rank,
                      const std::string& text) {
    Row table = sample::findRow(sample::table("ActivityCenterFunctions"), activity, "ActivityID");
    if (Row bands = table ? sample::findRow(table, list, "TypeID") : nullptr)
        payBand(server, user, bands, {"Target", "Reward"}, rank, text);
}

void sample::payBand(Server& server, const std::string& user, Row bands, const BandNames& names, i64 rank,
                     const std::string& text) {
    for (Row band : rank ? bands : nullptr) {
        int first = 0, last = 0;
        sscanf(band->Attribute(names.places), "%d,%d", &first, &last);
        if (rank < first || (last && rank > last)) continue;
        return send(server, user,
                    {.title = "The season is over",
                     .body = text + " number " + std::to_string(rank) + ".",
                     .goods = band->Attribute(names.goods)});
    }
}

std::set<int>& sample::gamesOfTeams() {
    static std::set<int> all;
    return all;
}

constexpr std::pair<const char*, int> Hubs[] = {{"1", 178}, {"2", 179}, {"4", 181}, {"5", 183}, {"6", 184}};

// A game is called like its page in the hub. The games that are entered elsewhere have names of their own.
static std::string titleOf(const std::string& game) {
    constexpr const char* Realm = "3";
    for (const auto& [activity, hub] : Hubs)
        if (game == activity) return sample::activity(hub)->Attribute("Name");
    return game == Realm ? "The infinity realm" : "Hero cards";
}

// Pays once the day of rest has begun, or when the player comes back after it.
static void payRanks(Client& client) {
    Json::Value& games = client.player()["miniGames"];
    for (const std::string& name : games.getMemberNames()) {
        Json::Value& state = games[name];
        const int season = state["season"].asInt(), activity = std::stoi(name);
        const bool isOver = season < seasonNumber(client.server) || MiniGame::season.phase(client.server) == Rest;
        if (!isOver || state["points"].asInt() <= 0 || state["ranked"].asBool()) continue;
        state["ranked"] = true;
        const auto all = rankedIn(client.server, activity, season, MiniGame::season.playTime());
        payPlace(client.server, client.user, activity, PlacesOfPlayers, rankOf(all, client.user),
                 titleOf(name) + ": you came in as");
        const Json::Value* alliance = sample::allianceOf(client);
        if (!alliance || sample::gamesOfTeams().contains(activity)) continue;
        payPlace(
            client.server, client.user, activity, PlacesOfGroups,
            rankOf(sample::alliancesOf(client.server, all), (*alliance)["id"].asInt(), &sample::Ranked::thirdValue),
            titleOf(name) + ": your alliance came in as");
    }
}

// Clients count the seconds by themselves, so they are only told when the day of rest or the next season begins.
static void tellPhase(Client& client) {
    const i64 phase = 2 * i64{seasonNumber(client.server)} + (MiniGame::season.phase(client.server) == Rest);
    Json::Value& told = client.player()["miniGamePhase"];
    if (told.asInt64() == phase) return;
    const bool isFirst = told.isNull();
    told = Json::Int64(phase);
    for (const auto& [activity, hub] : Hubs)
        if (!isFirst && client.player()["miniGames"].isMember(activity))
            sample::activities().at(hub)(client, Message(6053, 24).set<u8>(23, phase % 2));
}

ENTER(miniGames) {
    payRanks(client);
    client.player().removeMember("miniGamePhase");
}
TICK(miniGames) {
    payRanks(client);
    tellPhase(client);
}
