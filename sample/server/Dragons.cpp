// The dragons' board: a move takes strength, which comes back with time. What they grow to counts for the pass, for
// achievements and, by the best board, for the ranking.
#include "Classes/DBC/StaticDB_Evolution.h"
#include "Classes/Logic/BattlePass/PassLevels.h"
#include "Classes/Logic/BattlePass/PassRewards.h"
#include "Classes/Logic/Event/Dragons/DragonBoard.h"
#include "Classes/Net/NetCenter/EvolutionHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/MiniGames.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"
#include "sample/server/Regrowth.h"
#include "sample/server/Role.h"
#include "sample/server/Seasons.h"

using sample::as;
using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;

namespace {

enum E_Phase { Open, Rest };
// The numbers come from the client. Moves are 1 to 4 and are handed on as the board's direction
// unchanged; the items follow from 5 to 8.
enum E_Operation { NewBoard, FirstMove, LastMove = 4, UseTrap, UsePortal, UseGrass, UseLiquid };
// Tells the client what the message answers. Told is a plain refresh and also stands for a
// refusal.
enum E_Change : u8 { Told, Moved, PassClaimed, PassBought, GiftBought, TrapUsed, PortalUsed, GrassUsed, Achieved = 10 };
// These are the kinds of goods 46 to 49, and also the keys in player["dragonItems"] and in today's
// use.
enum E_Goods { Traps = 46, Portals, Liquid, Grass };
enum E_Group { Levels = 1, Achievements, Gifts, Ranks };
constexpr int PassPrice = 60, StrengthOfLiquid = 10;

const sample::Season s_season({{Open, 5}, {Rest, 1}});

std::string keyOf(int number) { return std::to_string(number); }
Row table() { return sample::table("Evolution"); }
Row group(int type) { return sample::findRow(table(), type, "Type"); }
const EvolutionSettings& rules() { return as<EvolutionSettings>(table()); }

// player["dragons"]: of this season {board: [level, ...], strength, since: when it last grew, score, best, boards,
// points, hatched: {level: how many}, claimed: {achievement}, free, paid, vip, gifts: {id: bought}, today: {goods:
// used}}
struct Dragons {
    // Making one changes data: the player's record is brought through the season's and the day's
    // upkeep, and a record without a board gets one, which counts in "boards". Code that must see
    // the record as it was left has to read it before this.
    explicit Dragons(Client& client)
        : client(client), state(s_season.kept(client, client.player()["dragons"], "dragons", {"best", "boards"})) {
        s_season.keptToday(client.server, state["today"]);
        if (!state.isMember("board")) layBoard();
    }

    static bool isOpen(const sample::Server& server) { return s_season.phase(server) == Open; }
    bool isOpen() const { return isOpen(client.server); }

    // ---- items, which outlast the season

    Json::Value& held(int goods) const { return client.player()["dragonItems"][keyOf(goods)]; }
    // The cap keeps the amount within the 16 bits that the role's fields have: 64,990 and 20 more
    // give 65,000. The message numbers these items three higher, so traps go out as 49.
    void change(int goods, int by) const {
        constexpr int Most = 65'000;
        held(goods) = std::clamp(held(goods).asInt() + by, 0, Most);
        client.send(sample::amountMessage(u8(goods + 3), held(goods).asInt()));
    }
    Json::Value& used(int goods) const { return state["today"][keyOf(goods)]; }
    // Checks everything before it spends. A count below 1 would add items, so it is refused. The
    // limit holds for the day and for each kind of item: with 3 used of 5, two more pass and three
    // don't. Comparing with the held amount first also keeps the sum small, as no more than 65,000
    // can be held.
    bool use(int goods, int count = 1) const {
        const int limit = goods == Liquid ? rules().StrengthNum : rules().UseNum;
        if (count < 1 || held(goods).asInt() < count || used(goods).asInt() + count > limit) return false;
        sample::addTo(used(goods), count);
        change(goods, -count);
        return true;
    }

    // ---- strength

    int limit() const { return state["vip"].asBool() ? rules().BPPower : rules().PowerMax; }
    // Made anew for each call, so it works with the present time and with the limit that the pass
    // gives at that moment.
    sample::Regrowth strength() const {
        return {state["strength"], state["since"], limit(), rules().Time, client.server.now()};
    }

    // ---- the board

    DragonBoard::Levels board() const {
        // A cell of 0 is empty; other numbers are the level of the dragon in it.
        DragonBoard::Levels levels{};
        for (Json::ArrayIndex i = 0; i < levels.size(); ++i) levels[i] = i8(state["board"][i].asInt());
        return levels;
    }
    void keep(const DragonBoard::Levels& levels) const {
        for (Json::ArrayIndex i = 0; i < levels.size(); ++i) state["board"][i] = levels[i];
    }

    // Puts a dragon on a random empty cell: level 1 nine times out of ten, otherwise level 2. A
    // full board stays as it is.
    static void hatch(DragonBoard::Levels& levels) {
        std::vector<size_t> free;
        for (size_t i = 0; i < levels.size(); ++i)
            if (!levels[i]) free.push_back(i);
        if (!free.empty()) levels[free[sample::dice()() % free.size()]] = sample::dice()() % 10 ? 1 : 2;
    }
    // A new board starts the score over, but best, points and the counts of hatched dragons go on
    // through the season.
    void layBoard() const {
        DragonBoard::Levels levels{};
        hatch(levels);
        hatch(levels);
        keep(levels);
        state["score"] = 0;
        sample::addTo(state["boards"]);
    }

    // Called for dragons that have reached a level by meeting or by feeding, not for those that
    // hatch() lays, so "hatched" doesn't count the latter. With a score of 100, a best of 104 and
    // a worth of 8, score and best both become 108. Points take the 8 as well, and they decide the
    // level of the pass.
    void grow(int level) const {
        const int worth = as<T_EvolutionPet>(sample::findRow(group(Levels), level, "ID")).P1;
        Json::Value& hatched = state["hatched"][keyOf(level)];
        sample::addTo(hatched);
        sample::addTo(state["score"], worth);
        sample::addTo(state["points"], worth);
        state["best"] = std::max(state["best"].asInt(), state["score"].asInt());
    }

    void move(DragonBoard::E_Way way) const {
        DragonBoard::Slide slide = DragonBoard::Move(board(), way);
        // A slide that moves nothing costs no strength and brings no new dragon.
        if (slide.steps.empty() || strength().count() < 1) return;
        strength().change(-1);
        // A set, so that a cell where dragons meet is counted once, even if more than one step
        // leads there.
        std::set<int> grown;
        for (const DragonBoard::Step& step : slide.steps)
            if (step.meets) grown.insert(step.to);
        // The levels are those after the slide, so each cell already holds the grown dragon.
        for (int cell : grown) grow(slide.levels[size_t(cell)]);
        hatch(slide.levels);
        keep(slide.levels);
        sample::did(client, "dragons.moved");
    }

    // ---- items that help

    bool trap(size_t cell) const {
        DragonBoard::Levels levels = board();
        // An empty cell is refused as well as a dragon of EliminateLevel or above.
        const bool isSmall = levels[cell] && levels[cell] < rules().EliminateLevel;
        // use() comes last in the condition because it spends the trap; a refusal before it costs
        // nothing. The other items follow the same order.
        if (!isSmall || DragonBoard::CountOf(levels) < 2 || !use(Traps)) return false;
        levels[cell] = 0;
        keep(levels);
        return true;
    }
    bool swap(size_t one, size_t other) const {
        DragonBoard::Levels levels = board();
        // Both cells need a dragon and must differ, or the portal would be spent without effect.
        if (one == other || !levels[one] || !levels[other] || !use(Portals)) return false;
        std::swap(levels[one], levels[other]);
        keep(levels);
        return true;
    }
    bool feed(size_t cell) const {
        DragonBoard::Levels levels = board();
        if (!levels[cell] || levels[cell] >= rules().MaxLevel || !use(Grass)) return false;
        // The level is raised before it is counted: a dragon of level 4 counts as a new 5, just as
        // if two had met.
        grow(++levels[cell]);
        keep(levels);
        return true;
    }

    // The client's answer to an operation. Each move has one, also a move that doesn't count.
    E_Change operate(const MSG_REQUEST_EVOLUTIONGAMEOPERATE& request) const {
        constexpr int Side = DragonBoard::Side;
        const int operation = request.operation;
        const bool isMove = operation >= FirstMove && operation <= LastMove;
        // All four coordinates are checked, even for operations that use fewer, because they
        // become indices into the board below. In the rest phase nothing can be played, not even a
        // liquid.
        if (!isOpen() || std::max({request.row1, request.column1, request.row2, request.column2}) >= Side)
            return isMove ? Moved : Told;
        // Cells are numbered row by row, so row 0, column 3 is cell 3.
        const size_t cell = size_t(request.row1 * Side + request.column1);
        const size_t other = size_t(request.row2 * Side + request.column2);
        if (isMove) {
            move(DragonBoard::E_Way(operation));
            return Moved;
        }
        switch (operation) {
            case NewBoard:
                layBoard();
                return Told;
            case UseTrap:
                return trap(cell) ? TrapUsed : Told;
            case UsePortal:
                return swap(cell, other) ? PortalUsed : Told;
            case UseGrass:
                return feed(cell) ? GrassUsed : Told;
            case UseLiquid:
                // Strength is added only if the liquids were really spent: three give 30.
                if (const int count = request.count; use(Liquid, count)) strength().change(count * StrengthOfLiquid);
                return Told;
            default:
                return Told;
        }
    }

    // ---- achievements

    bool isReached(const T_EvolutionAchievement& achievement) const {
        // An achievement whose P1 is 0 still needs one dragon, or it would be reached from the
        // start.
        return state["hatched"][keyOf(achievement.PetID)].asInt() >= std::max(achievement.P1, 1);
    }
    bool isClaimed(const T_EvolutionAchievement& achievement) const {
        return state["claimed"].isMember(keyOf(achievement.ID));
    }
    bool isClaimable(const T_EvolutionAchievement& achievement) const {
        return isReached(achievement) && !isClaimed(achievement);
    }
    E_Change achieve(int id) const {
        Row row = sample::findRow(group(Achievements), id, "ID");
        const auto& achievement = as<T_EvolutionAchievement>(row);
        if (!row || !isClaimable(achievement)) return Told;
        const std::vector<Goods> rewards = sample::goods(achievement.Award);
        // Without room nothing is marked, so the achievement stays claimable.
        if (!sample::hasRoom(client, rewards)) return Told;
        state["claimed"][keyOf(id)] = true;
        sample::give(client, rewards);
        return Achieved;
    }

    // ---- the pass. Each season has one of its two tables.

    static const EvolutionPass& pass() { return as<EvolutionPass>(sample::table("Evolution_BP")); }
    // The season's number chooses the table: an even season has class 1, an odd one class 2.
    int passClass() const { return 1 + int(state["season"].asInt64() % 2); }
    const std::vector<T_EndlessBp>& levels() const { return pass().LevelsOf(passClass()); }
    // Works the level out from the points at each call, so it is not stored. Points beyond the
    // last level don't raise it further.
    int level() const {
        const auto [last, span] = pass().LoopReward;
        const std::vector<int> totals = TotalsOf(levels(), &T_EndlessBp::Integral);
        return std::min(ProgressOfPass(totals, state["points"].asInt(), span).level, last);
    }

    // Each track pays from the level claimed last up to the level reached. Without the pass the
    // senior track runs from paid to paid, which is empty. Nothing is marked here, so hasNews()
    // and the leftovers can ask as well.
    std::vector<Goods> passRewards() const {
        const int reached = level(), paid = state["paid"].asInt();
        const PassRewards won = PassRewards::Of(pass(), levels(), {state["free"].asInt(), reached},
                                                {paid, state["vip"].asBool() ? reached : paid});
        std::vector<Goods> rewards = sample::goods(won.normal);
        for (const TypeResInfoBig& more : won.senior) rewards.push_back(sample::goods(more));
        return rewards;
    }
    E_Change claimPass() const {
        const std::vector<Goods> rewards = passRewards();
        // The claimed levels move on after the delivery alone; if it fails, the same rewards can
        // be claimed later.
        if (rewards.empty() || !deliver(client, rewards)) return Told;
        state["free"] = level();
        // Without the pass "paid" must stay behind, so that a pass bought later still opens the
        // senior rewards of levels already reached.
        if (state["vip"].asBool()) state["paid"] = level();
        return PassClaimed;
    }

    E_Change buyPass() const {
        if (!isOpen() || state["vip"].asBool() || sample::amount(client, sample::Diamonds) < PassPrice) return Told;
        // The gift is delivered before the diamonds are taken, so a failed delivery costs nothing.
        if (!deliver(client, sample::goods(pass().Gift))) return Told;
        sample::change(client, sample::Diamonds, -PassPrice);
        // Gives the difference between the two limits at once: with limits of 50 and 80 it would
        // be 30. The old limit still applies in this call, as limit() changes when "vip" is set
        // below.
        strength().change(rules().BPPower - rules().PowerMax);
        state["vip"] = true;
        return PassBought;
    }

    // ---- gifts

    bool isLeft(const T_EvolutionGift& gift) const {
        // A BuyNum of 0 sets no limit.
        return !gift.BuyNum || state["gifts"][keyOf(gift.ID)].asInt() < gift.BuyNum;
    }
    E_Change buyGift(int id) const {
        enum { ForVideo = 2 };
        Row row = sample::findRow(group(Gifts), id, "ID");
        const auto& gift = as<T_EvolutionGift>(row);
        if (!row || !isOpen() || !isLeft(gift)) return Told;
        // Gifts with a BuyType up to 2 cost no diamonds. With a price of 0 the check below passes
        // even for an empty purse.
        const int price = gift.BuyType > ForVideo ? gift.Crystal : 0;
        if (sample::amount(client, sample::Diamonds) < price) return Told;
        if (!deliver(client, sample::goods(gift.Award))) return Told;
        if (price) sample::change(client, sample::Diamonds, -price);
        Json::Value& bought = state["gifts"][keyOf(id)];
        sample::addTo(bought);
        return GiftBought;
    }

    // ---- messages

    bool hasNews() const {
        for (Row row : group(Achievements))
            if (isClaimable(as<T_EvolutionAchievement>(row))) return true;
        // Of the gifts, the first in the table alone counts as news, and only while the season is
        // open.
        return !passRewards().empty() || (isOpen() && isLeft(as<T_EvolutionGift>(group(Gifts)->FirstChildElement())));
    }

    // Sends the whole state whatever has changed, so the client needs no earlier message to be
    // right. It must run after the change that it reports.
    void tell(E_Change change) const {
        Filled<MSG_RESP_AC_EVOLUTION_INFO> told({.trapsUsed = u8(used(Traps).asUInt()),
                                                 .portalsUsed = u8(used(Portals).asUInt()),
                                                 .liquidUsed = u16(used(Liquid).asUInt()),
                                                 .grassUsed = u8(used(Grass).asUInt())});
        told->seconds = u32(s_season.leftWithRest(client.server));
        told->isSeen = !hasNews();
        told->strength = u16(strength().count());
        told->score = state["score"].asUInt();
        told->best = state["best"].asUInt();
        told->points = state["points"].asInt();
        told->untilStrength = isOpen() ? u32(strength().untilNext()) : 0;
        told->normalClaimed = u8(state["free"].asUInt());
        told->seniorClaimed = u8(state["paid"].asUInt());
        told->hasPass = state["vip"].asBool();
        told->passClass = u8(passClass());
        told->kind = change;
        // Achievements not yet reached are left out. The state is 1 for a reached one and 2 once
        // it is claimed.
        for (Row row : group(Achievements))
            if (const auto& one = as<T_EvolutionAchievement>(row); isReached(one))
                told->achievements({.id = u8(one.ID), .state = u8(1 + isClaimed(one))});
        std::ranges::copy(board(), told->board);
        for (Row row : group(Gifts)) {
            const int id = as<T_EvolutionGift>(row).ID;
            // Capped because the field has 8 bits: 256 would arrive as 0.
            told->gifts({.id = u8(id), .bought = u8(std::min(state["gifts"][keyOf(id)].asUInt(), 255u))});
        }
        told->boards = u8(std::min(state["boards"].asUInt(), 255u));
        told->passPrice = PassPrice;
        client.send(told);
    }

    // Both are references, which is why const methods can change the player's record. An instance
    // shouldn't outlive the handler that made it.
    Client& client;
    Json::Value& state;
};

// Says yes even if the cap in change() cuts the amount, so the goods count as accepted.
bool addItem(Client& client, const Goods& goods) {
    Dragons(client).change(goods.kind, goods.amount);
    return true;
}

// ---- ranks. Neighbours play all season long, the stronger the better.

std::vector<sample::Ranked> rankedIn(sample::Server& server, i64 season, i64 played) {
    auto all = ranked(server, [&](const sample::Contender& one) {
        // Grows evenly with the time played: neighbour 10 in season 7 has 10 * 14 * 600 / 1200 =
        // 70 at 600 and 140 at 1200. Multiplying first keeps the division from rounding early
        // values to nothing.
        if (one.neighbour) return sample::Score{i32(one.neighbour * (12 + season % 5) * played / 1200)};
        return sample::Score{sample::recordOf(std::as_const(one.player)["dragons"], season)["best"].asInt()};
    });
    for (sample::Ranked& one : all) {
        const Json::Value& state = sample::recordOf(server.player(std::to_string(one.user))["dragons"], season);
        // Who has no record of the season, such as a neighbour, gets a plausible number of boards
        // from the score: 1000 gives 5.
        one.secondValue = state.isObject() ? state["boards"].asInt() : 1 + one.value / 250;
    }
    return all;
}

// Ranks are paid once the day of rest has begun, or when the player comes back after it.
void payRank(Client& client) {
    if (!client.player()["dragons"].isObject()) return;
    // Reads the stored record directly, as making a Dragons would first bring it up to the present
    // season, and the old season's result is wanted here.
    Json::Value& state = client.player()["dragons"];
    const i64 season = state["season"].asInt64();
    const bool isOver = season < s_season.number(client.server) || !Dragons::isOpen(client.server);
    // The exchange stands last, so "ranked" is set only when a rank is really due, and a second
    // call then stops here. A player without a score is neither ranked nor marked.
    if (!isOver || state["best"].asInt() <= 0 || std::exchange(state["ranked"], true).asBool()) return;
    // Uses the full play time, so neighbours have their final scores however late the player
    // returns.
    const auto all = rankedIn(client.server, season, s_season.playTime());
    const int rank = rankOf(all, client.user);
    if (rank == 1) sample::give(client, sample::goods(table()->Attribute("AvatarFrame")));
    payBand(client.server, client.user, group(Ranks), {"P1", "Award"}, rank,
            {.body = "Your dragons came in as number %s."});
}

}  // namespace

ACTIVITY(177) { Dragons(client).tell(Told); }
ACTIVITY_NEWS(177) { return Dragons(client).hasNews(); }

// The operation runs first, as it is the argument of tell(), so the message shows the state after
// it. The other requests below work the same way.
ANSWER(MSG_REQUEST_EVOLUTIONGAMEOPERATE) {
    const Dragons dragons(client);
    dragons.tell(dragons.operate(request));
}
ANSWER(6568) {
    const Dragons dragons(client);
    dragons.tell(dragons.claimPass());
}
ANSWER(6569) {
    const Dragons dragons(client);
    dragons.tell(dragons.buyPass());
}
ANSWER(MSG_REQUEST_EVOLUTIONACHIEVE) {
    const Dragons dragons(client);
    dragons.tell(dragons.achieve(request.achievement));
}
ANSWER(MSG_REQUEST_EVOLUTIONBUYGIFT) {
    const Dragons dragons(client);
    dragons.tell(dragons.buyGift(request.gift));
}

// Gathers what was earned but not claimed: both tracks of the pass, and achievements that were
// reached. It marks nothing as claimed.
LEFTOVERS(dragons, sample::nameOfActivity(177)) {
    const Dragons dragons(client);
    left += dragons.passRewards();
    for (Row row : group(Achievements))
        if (const auto& one = as<T_EvolutionAchievement>(row); dragons.isClaimable(one))
            left += sample::goods(one.Award);
}

GOODS(46) { return addItem(client, goods); }
GOODS(47) { return addItem(client, goods); }
GOODS(48) { return addItem(client, goods); }
GOODS(49) { return addItem(client, goods); }

ROLE(dragons) {
    // Reads the items without making a Dragons, so building the role doesn't start a season's
    // record.
    const auto held = [&](int goods) { return u16(client.player()["dragonItems"][keyOf(goods)].asUInt()); };
    role.beastTraps = held(Traps);
    role.portals = held(Portals);
    role.magicLiquid = held(Liquid);
    role.adGrass = held(Grass);
}

ENTER(dragons) { payRank(client); }

// The client is told anew when a phase or a day ends: it counts the seconds, and what was used today.
TICK(dragons) {
    // Who has never had a dragons' record is passed over, since making a Dragons would lay a board
    // for them.
    if (!client.player()["dragons"].isObject()) return;
    // Comes before begins(), whose callback makes a Dragons and so may move the record on to a new
    // season.
    payRank(client);
    if (sample::begins(client.player()["dragons"], [&] { Dragons{client}; })) Dragons(client).tell(Told);
}

// Takes the time played so far, so neighbours climb during the season; payRank() uses the whole
// play time instead.
RANKING(37) { return rankedIn(client.server, s_season.number(client.server), s_season.played(client.server)); }
