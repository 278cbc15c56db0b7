// The mine cave: the player digs with picks, which won battles bring, and a number of digs brings a reward of its own.
// What the rock and its chests give comes by letter.
#include "Classes/Net/NetCenter/MineCaveHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Lotteries.h"
#include "sample/server/Mail.h"
#include "sample/server/Notice.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::number;
using sample::Row;

namespace {

constexpr int Event = 172, Ten = 10;
// Done must stay zero: the answers below take any other result as a refusal.
enum E_Result : u8 { Done, Over, MailboxFull = 3, TooFew, TooPoor };

Row settings() { return sample::activity(Event); }
int priceOfBox() { return number(settings(), "BoxPrice"); }

// Appends behind what `count` already covers, so that several rows can fill one array, as tell()
// does with the finds.
template <class Items>
void fillItems(Items& items, u8& count, Row row) {
    for (const Goods& one : sample::goods(row->Attribute("Reward")))
        items.at(count++) = {.amount = u16(one.amount), .id = u16(one.id)};
}

// {picks, digs, claimed: so many goals, boxes: so many bought, freeDay: of the last free dig, told: the day he was
// told}
struct Mine {
    // The starting picks are given once: the member stays when all picks are used up, so 0 isn't
    // filled up again. `state` refers to the player's own data, and changes to it need no saving
    // step here.
    explicit Mine(Client& client) : client(client), state(sample::stateOfActivity(client, Event)) {
        if (!state.isMember("picks")) state["picks"] = number(settings(), "Picks");
    }

    int get(const char* what) const { return state[what].asInt(); }
    void add(const char* what, int by) { state[what] = get(what) + by; }
    int today() const { return sample::dayOfActivity(client, Event); }
    // The day of the last free dig is kept instead of a flag, so a new day brings the next one
    // without a reset.
    bool isFree() const { return get("freeDay") != today(); }
    int boxesLeft() const { return number(settings(), "Boxes") - get("boxes"); }

    // ---- goals, one after the other

    Row goal() const {
        // The number of claimed goals is also the index of the next: after one claim it is all[1],
        // and after the last there is none.
        const std::vector<Row> all = sample::rowsOf(settings(), "Goal");
        const auto next = size_t(get("claimed"));
        return next < all.size() ? all[next] : nullptr;
    }
    int digsToGoal() const { return number(goal(), "Digs"); }
    // Digs add up over the whole event and aren't reset by a claim. With goals at 10 and 30, a
    // player with 35 digs can claim both, one after the other.
    E_MineCaveGoal goalState() const {
        return !goal() ? MineCaveGoal_None : get("digs") >= digsToGoal() ? MineCaveGoal_Reached : MineCaveGoal_Open;
    }
    E_Result claim(std::string& reward) {
        if (sample::isOver(client, Event)) return Over;
        if (goalState() != MineCaveGoal_Reached) return TooFew;
        if (!hasLetterRoom(client)) return MailboxFull;
        // Read before "claimed" grows, since goal() would then give the next one. After a refusal
        // `reward` stays as the caller passed it.
        reward = goal()->Attribute("Reward");
        sample::mailReward(client, Event, reward);
        add("claimed", 1);
        return Done;
    }

    // ---- digs

    E_Result dig(int digs, bool isFree, std::vector<Goods>& finds, std::set<int>& boxes) {
        if (sample::isOver(client, Event)) return Over;
        // A free dig must be a single one and still unused today; a paid one takes 1 or 10 picks
        // that the player has. The fixed numbers also keep out negative digs, which would add
        // picks below.
        if (isFree ? digs != 1 || !this->isFree() : (digs != 1 && digs != Ten) || get("picks") < digs) return TooFew;
        if (!hasLetterRoom(client)) return MailboxFull;
        const std::vector<Row> rock = sample::rowsOf(settings(), "Find");
        std::vector<Goods> all;
        for (int i = 0; i < digs; ++i) {
            finds.push_back(sample::goods(sample::drawRow(rock)->Attribute("Reward"))[0]);
            // Each dig tries every box on its own, so one dig can open several or none. A box with
            // chance 5 opens on a ticket below 5.
            for (Row box : sample::rowsOf(settings(), "Box"))
                if (sample::ticket(100) < number(box, "Chance")) {
                    // A set, so a grade that opens twice is reported once, though the goods of
                    // both boxes are mailed.
                    boxes.insert(number(box, "Grade"));
                    all.push_back(open(box));
                }
        }
        // The letter brings finds and boxes together, while `finds` stays apart for the answer,
        // which shows only the digs.
        all.insert(all.end(), finds.begin(), finds.end());
        sample::mailPrizes(client, settings()->Attribute("Name"), all);
        isFree ? void(state["freeDay"] = today()) : add("picks", -digs);
        // Free digs count towards the goals as well.
        add("digs", digs);
        return Done;
    }
    static Goods open(Row box) {
        const std::vector<Goods> all = sample::goods(box->Attribute("Reward"));
        // The ticket is cut down to an index: 2.7 of three goods takes the last one.
        return all[size_t(sample::ticket(double(all.size())))];
    }

    E_Result buyBox() {
        if (sample::isOver(client, Event)) return Over;
        if (boxesLeft() < 1) return TooFew;
        if (!hasLetterRoom(client)) return MailboxFull;
        // Paying is the last check, so no refusal can follow once the diamonds are gone.
        if (!pay(client, sample::Diamonds, priceOfBox(), false)) return TooPoor;
        sample::mailPrizes(client, settings()->Attribute("Name"), {open(sample::rowsOf(settings(), "Box")[0])});
        add("boxes", 1);
        return Done;
    }

    // ---- messages

    void tell() const {
        // Remembered for the tick, which sends the state again when the day has changed. The
        // method can be const because `state` is a reference.
        state["told"] = today();
        Filled<MSG_RESP_AC_TAG_MINECAVE_INFO> told({.seconds = sample::secondsOfActivity(client, Event)});
        told->name(sample::translated(client, settings()->Attribute("Name")));
        told->tools = u16(get("picks"));
        told->progress = u16(get("digs"));
        told->goal = u16(digsToGoal());
        told->goalState = goalState();
        told->activity = Event;
        told->boxesLeft = u8(boxesLeft());
        told->state = sample::isOver(client, Event);
        told->isSeen = !hasNews();
        told->isFree = isFree();
        told->boxPrice = u32(priceOfBox());
        for (Row find : sample::rowsOf(settings(), "Find")) fillItems(told->props, told->propCount, find);
        for (Row row : sample::rowsOf(settings(), "Goal")) {
            ACMCCumRewardInfo& goal = told->goals.at(told->goalCount++);
            goal.goal = u16(number(row, "Digs"));
            fillItems(goal.items, goal.count, row);
        }
        for (Row row : sample::rowsOf(settings(), "Box")) {
            ACMCBoxRewardInfo& box = told->boxes.at(told->boxCount++);
            box.grade = u8(number(row, "Grade"));
            fillItems(box.items, box.count, row);
        }
        client.send(told);
    }
    bool hasNews() const { return isFree() || goalState() == MineCaveGoal_Reached; }

    Client& client;
    Json::Value& state;
};

// Looks without making a Mine, whose constructor would already write the starting picks.
bool hasBegun(Client& client) { return settings() && client.player()["activities"].isMember(std::to_string(Event)); }

}  // namespace

ACTIVITY(172) { Mine(client).tell(); }
ACTIVITY_LEFTOVERS(172) {
    // Collects the goals that were reached but not claimed. The state is asked anew after each
    // step: with goals at 10, 30 and 60, 35 digs and one claim, only the second is added.
    for (Mine mine(client); mine.goalState() == MineCaveGoal_Reached; mine.add("claimed", 1))
        left += mine.goal()->Attribute("Reward");
}
// An event the player hasn't begun counts as news.
ACTIVITY_NEWS(172) { return !hasBegun(client) || Mine(client).hasNews(); }

ANSWER(MSG_REQUEST_MINECAVEDIG) {
    if (!sample::activity(Event)) return;
    Mine mine(client);
    std::vector<Goods> finds;
    std::set<int> boxes;
    const int digs = request.digs;
    const E_Result result = mine.dig(digs, request.isFree, finds, boxes);
    Filled<MSG_RESP_AC_MINECAVE_DIG> answer({.result = result});
    // The fields from here on are filled after a refusal too, then with the unchanged state and no
    // finds.
    answer->digs = u16(digs);
    answer->rewardCount = sample::layGoods(answer->rewards, finds);
    answer->progress = u16(mine.get("digs"));
    answer->goal = u16(mine.digsToGoal());
    answer->goalState = mine.goalState();
    // Grades count from 1, the places in the answer from 0.
    for (int grade : boxes) answer->boxes.at(size_t(grade) - 1) = true;
    answer->isFree = mine.isFree();
    answer->tools = u16(mine.get("picks"));
    client.send(answer);
    if (result) mine.tell();  // the client showed an old state
}

ANSWER(MSG_REQUEST_MINECAVEREWARD) {
    if (!sample::activity(Event)) return;
    Mine mine(client);
    std::string reward;
    const E_Result result = mine.claim(reward);
    Filled<MSG_RESP_AC_MINECAVE_CUM_REWARD> answer;
    answer->rewardCount = sample::layGoods(answer->rewards, sample::goods(reward.c_str()));
    answer->result = result;
    // After a successful claim this already describes the next goal.
    answer->goalState = mine.goalState();
    answer->goal = u16(mine.digsToGoal());
    client.send(answer);
    if (result) mine.tell();
}

PURCHASE(57) {
    if (!sample::activity(Event)) return;
    Mine mine(client);
    const E_Result result = mine.buyBox();
    client.send(Filled<MSG_RESP_AC_MINECAVE_BOX_BUY>({.result = result, .boxesLeft = u8(mine.boxesLeft())}));
    if (result) mine.tell();
}

// The event's next day, with its free dig, may begin while the player is in the mine.
TICK(mineCave) {
    if (!hasBegun(client)) return;
    const Mine mine(client);
    // Without "told" the player has never been sent the state, so nothing is out of date. tell()
    // stores the new day, which makes this happen once a day.
    if (const Json::Value told = mine.state["told"]; !told.isNull() && told != mine.today()) mine.tell();
}

HEARS(mineCave) {
    if ((deed != "fight.won" && deed != "duel.won") || !hasBegun(client)) return;
    Mine mine(client);
    // Fills up to 999 picks at most: with 998 and a gain of 2, only 1 is added.
    mine.add("picks", std::min(number(settings(), "OfFight") * count, 999 - mine.get("picks")));
    mine.tell();
}
