// The Hollow King, a boss whom everybody strikes. Each strike brings a reward by letter, and feeds a pool of diamonds
// that any strike may open. Neighbours strike the boss, too.
#include "Classes/Net/NetCenter/ActivityBossHandler.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Items.h"
#include "sample/server/Mail.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Filled;
using sample::number;
using sample::Row;

namespace {

// Potions pay for strikes beyond the day's free ones; a player starts with thirty and gets two for
// each fight won while the event runs.
constexpr int Boss = 90, FirstPotions = 30, PotionsOfFight = 2;
// The pool grows by OfStrike with each strike, whether a player's or a neighbour's, so both kinds
// feed it alike.
constexpr int FirstPool = 1200, OfStrike = 3;
constexpr i64 Day = 86400;

Row event() { return sample::activity(Boss); }

// {potions, day, used: free strikes, progress}
Json::Value& state(Client& client) {
    // Readers go through here so that a new day is noticed before the counter is used. The day is
    // the number of whole days in the clock: second 172800 begins day 2. When it differs from the
    // noted one, the free strikes start at 0 again, while potions and progress stay. The first
    // potions are given only while the entry is null, so a player who has spent them down to 0
    // gets no second gift.
    Json::Value& kept = sample::stateOfActivity(client, Boss);
    if (kept["potions"].isNull()) kept["potions"] = FirstPotions;
    if (const i64 today = client.server.now() / Day; kept["day"].asInt64() != today) {
        kept["day"] = Json::Int64(today);
        kept["used"] = 0;
    }
    return kept;
}

// ---- shared by all players: {pool, winners: [{name, diamonds}, the last one first], struck: when neighbours did}

Json::Value& shared(sample::Server& server);

int openPool(sample::Server& server, const std::string& user) {
    constexpr int Share = 10;
    constexpr Json::ArrayIndex Seen = 3;
    // This calls shared(), which itself calls openPool(). It ends because shared() notes the time
    // of the strikes before it opens the pool, so the inner call finds nothing left to catch up
    // with.
    Json::Value& kept = shared(server);
    // A tenth, rounded down, but at least one diamond: a pool of 1200 pays 120 and keeps 1080, and
    // the next opening pays 108.
    const int won = std::max(kept["pool"].asInt() / Share, 1);
    kept["pool"] = kept["pool"].asInt() - won;
    Json::Value winners(Json::arrayValue), winner;
    winner["name"] = server.player(user).get("name", "Traveller");
    winner["diamonds"] = won;
    winners.append(winner);
    // The new winner is already in front, so the older ones fill the two places left and the
    // oldest drops out.
    for (const Json::Value& other : kept["winners"])
        if (winners.size() < Seen) winners.append(other);
    kept["winners"] = winners;
    return won;
}

Json::Value& shared(sample::Server& server) {
    constexpr i64 Between = 5, Wins = 12;  // seconds between neighbours' strikes; every 12th wins a share
    // Twelve strikes add 36 and an opening takes a tenth, so a large pool shrinks until both
    // match. From 1200 that takes 48 rounds, after which it swings between 369 before an opening
    // and 333 after it. Fifty rounds are therefore enough, and the loop below stays short.
    constexpr i64 Counted = 50 * Wins;     // after a long absence, the pool is the same as after these
    Json::Value& kept = sample::stateOfActivity(server, Boss);
    if (kept["pool"].isNull()) {
        kept["pool"] = FirstPool;
        // Pool and time must be set before the first winners are drawn, as openPool() comes back
        // here. The three openings take 120, 108 and 97, so a new pool begins at 875 if there are
        // at least three neighbours.
        kept["struck"] = Json::Int64(server.now());
        const std::vector<std::string> others = sample::neighbours(server);
        for (size_t i = 0; i < std::min<size_t>(others.size(), 3); ++i) openPool(server, others[i * 7 % others.size()]);
    }
    const i64 now = server.now() / Between, last = kept["struck"].asInt64() / Between;
    // Noted before the loop, since openPool() calls this function again and would otherwise repeat
    // the same strikes. Rounding down loses nothing: at second 1003 the number is 200 and 1000 is
    // kept, and at 1005 one more strike is due.
    kept["struck"] = Json::Int64(now * Between);
    const std::vector<std::string> others = sample::neighbours(server);
    // Strikes are numbered by the clock, not by the calls, so the winning ones, multiples of 12,
    // are the same however often somebody asks. Counting begins after the last strike already
    // done.
    for (i64 strike = std::max(last, now - Counted) + 1; strike <= now; ++strike) {
        sample::addTo(kept["pool"], OfStrike);
        if (strike % Wins == 0 && !others.empty()) openPool(server, others[size_t(strike) % others.size()]);
    }
    return kept;
}

// ---- messages

// A row's only reward.
EventReward rewardIn(Row row, const char* attribute) { return sample::goods(row->Attribute(attribute)).front(); }

void tellRewards(Client& client) {
    Filled<MSG_RESP_AC_TAG_BOSS_REWARD> told;
    // The common rewards come from the rows below the event, the grand prize from an attribute of
    // the event itself; strike() draws from the same places.
    for (Row row : event()) told->rewards(rewardIn(row, "Reward"));
    told->grandPrize = rewardIn(event(), "Grand");
    client.send(told);
}

void tellState(Client& client) {
    const Json::Value& kept = state(client);
    Filled<MSG_RESP_AC_TAG_BOSS_INFO> told({.boss = u16(number(event(), "Boss")),
                                            .price = u16(number(event(), "Price")),
                                            .activity = Boss,
                                            .state = sample::isOver(client, Boss),
                                            .isSeen = kept["used"].asInt() >= number(event(), "Free"),
                                            .freeUsed = u8(kept["used"].asUInt()),
                                            .freePerDay = u8(number(event(), "Free")),
                                            .progress = u8(kept["progress"].asUInt())});
    told->seconds = sample::secondsOfActivity(client, Boss);
    told->potions = kept["potions"].asUInt();
    client.send(told);
}

void addPotions(Client& client, int count) {
    constexpr u8 Potions = 11;
    sample::addTo(state(client)["potions"], count);
    // The client is sent the new total, not what was added.
    client.send(Filled<MSG_CHARGESERVER_UPDATE_ACCOINS>({.value = state(client)["potions"].asUInt(), .kind = Potions}));
}

}  // namespace

ACTIVITY_NEWS(90) { return state(client)["used"].asInt() < number(event(), "Free"); }
ACTIVITY(90) {
    constexpr int Flask = 2248, Flasks = 3;
    // The flag is set in the same step that reads it, and a missing one counts as false, so the
    // flasks are given on the first visit only.
    if (!std::exchange(state(client)["greeted"], true).asBool()) sample::giveItem(client, Flask, Flasks);
    tellRewards(client);
    tellState(client);
}

USE(190) {
    addPotions(client, sample::worthOf(item, count));
    return true;
}

HEARS(activityBoss) {
    // One deed may stand for several fights: a count of 3 brings 6 potions.
    if (deed == "fight.won" && !sample::isOver(client, Boss)) addPotions(client, PotionsOfFight * count);
}

// Strikes, and fills in what that brings.
static void strike(Client& client, Json::Value& kept, MSG_RESP_AC_BOSS_CONSUME& answer) {
    constexpr int Whole = 10;
    constexpr double OpensPool = 0.08, IsGreat = 0.2;
    const std::vector<Row> rewards = sample::rowsOf(event());
    // The ticket is used as an index, so the event needs at least one row of rewards.
    Row reward = rewards[size_t(sample::ticket(double(rewards.size())))];
    std::string won = reward->Attribute("Reward");
    answer.reward = rewardIn(reward, "Reward");
    const bool isGreat = sample::ticket(1) < IsGreat;
    // A great strike counts as two steps. Reaching ten wins the grand prize and starts again at 0,
    // without carrying a surplus: a great strike at 9 makes 11, and then 0.
    int progress = kept["progress"].asInt() + 1 + isGreat;
    if (progress >= Whole) {
        progress = 0;
        answer.bonus = rewardIn(event(), "Grand");
        won += std::string(";") + event()->Attribute("Grand");
    }
    kept["progress"] = progress;
    // The grand prize was joined to the common reward by a semicolon, so both travel in one
    // letter. That is why the caller asks for room for one only.
    sample::mailReward(client, Boss, won);
    // shared() first adds what neighbours have struck meanwhile; then the player's own strike
    // feeds the pool before it may open, so his share counts it too.
    Json::Value& pool = shared(client.server)["pool"];
    sample::addTo(pool, OfStrike);
    if (sample::ticket(1) < OpensPool) {
        const int diamonds = openPool(client.server, client.user);
        change(client, sample::Diamonds, diamonds);
        answer.diamonds = u32(diamonds);
    }
    answer.isGreat = isGreat;
    sample::did(client, "boss.struck");
}

// A second tap on the last free strike must not pay for the next one.
ANSWER(MSG_REQUEST_ACBOSSCONSUME) {
    if (!sample::activity(Boss)) return;
    enum : u8 { Done, Over, TooFew = 4, NoLetters = 6, NothingHappened = 9 };
    const bool isPaid = request.isPaid;
    const int free = number(event(), "Free"), price = number(event(), "Price");
    Json::Value& kept = state(client);
    const bool isFree = kept["used"].asInt() < free;
    u8 result = Done;
    // The first reason that applies is the one told. A request marked as paid still takes a free
    // strike while one is left, and potions are looked at only when none is.
    if (sample::isOver(client, Boss))
        result = Over;
    else if (!isPaid && !isFree)
        result = NothingHappened;
    else if (!isFree && kept["potions"].asInt() < price)
        result = TooFew;
    else if (!sample::hasLetterRoom(client, 1))
        result = NoLetters;

    Filled<MSG_RESP_AC_BOSS_CONSUME> answer;
    if (result == Done) {
        if (isFree)
            sample::addTo(kept["used"]);
        else
            kept["potions"] = kept["potions"].asInt() - price;
        // The strike is paid for before it happens. It writes the progress into the same entry, so
        // the fields filled in below show the new numbers, or the unchanged ones after a refusal.
        strike(client, kept, *answer);
    }
    answer->potions = kept["potions"].asUInt();
    answer->activity = Boss;
    answer->result = result;
    answer->isSeen = kept["used"].asInt() >= free;
    answer->freeUsed = u8(kept["used"].asUInt());
    answer->freePerDay = u8(free);
    answer->progress = u8(kept["progress"].asUInt());
    client.send(answer);
    if (result == NothingHappened) tellState(client);  // an answer was lost, or is still on its way
}

ANSWER(6176) {
    const Json::Value& kept = shared(client.server);
    Filled<MSG_RESP_AC_BOSS_PRIZEINFO> told({.pool = kept["pool"].asInt()});
    size_t place = 0;
    for (const Json::Value& winner : kept["winners"]) {
        BossPoolWinner& entry = told->winners.at(place++);
        // copy() writes no closing zero, so it is kept off the last byte and a longer name is cut.
        winner["name"].asString().copy(entry.name, sizeof entry.name - 1);
        entry.diamonds = winner["diamonds"].asUInt();
    }
    told->isOpen = !sample::isOver(client, Boss);
    client.send(told);
}
