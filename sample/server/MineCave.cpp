// An old mine. Picks dig in it, won battles bring picks, and so many digs bring a reward of their own. What the rock
// and its chests give comes by letter.
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Lotteries.h"
#include "sample/server/Mail.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Goods;
using sample::Message;
using sample::number;
using sample::Row;

namespace {

constexpr int Event = 172, Ten = 10;
enum E_Result : u8 { Done, Over, MailboxFull = 3, TooFew, TooPoor };

Row settings() { return sample::activity(Event); }
int priceOfBox() { return number(settings(), "BoxPrice"); }

// Where his lists show items: amount and number.
u8 putItems(Message& message, size_t at, const char* items) {
    const std::vector<Goods> all = sample::goods(items);
    for (const Goods& one : all) {
        message.set<u16>(at, u16(one.amount)).set<u16>(at + 2, u16(one.id));
        at += 4;
    }
    return u8(all.size());
}

// {picks, digs, claimed: so many goals, boxes: so many bought, freeDay: of the last free dig}
struct Mine {
    explicit Mine(Client& client) : client(client), state(sample::stateOfActivity(client, Event)) {
        if (!state.isMember("picks")) state["picks"] = number(settings(), "Picks");
    }

    int get(const char* what) const { return state[what].asInt(); }
    void add(const char* what, int by) { state[what] = get(what) + by; }
    int today() const { return sample::dayOfActivity(client, Event); }
    bool isFree() const { return get("freeDay") != today(); }
    int boxesLeft() const { return number(settings(), "Boxes") - get("boxes"); }

    // ---- goals, one after the other

    Row goal() const {
        const std::vector<Row> all = sample::rowsOf(settings(), "Goal");
        const auto next = size_t(get("claimed"));
        return next < all.size() ? all[next] : nullptr;
    }
    int digsToGoal() const { return number(goal(), "Digs"); }
    u8 goalState() const {
        enum : u8 { Open, Reached, None };
        return !goal() ? None : get("digs") >= digsToGoal() ? Reached : Open;
    }
    E_Result claim(std::string& reward) {
        enum { IsReached = 1 };
        if (sample::isOver(client, Event)) return Over;
        if (goalState() != IsReached) return TooFew;
        if (!hasLetterRoom(client)) return MailboxFull;
        reward = goal()->Attribute("Reward");
        sample::mailReward(client, Event, reward);
        add("claimed", 1);
        return Done;
    }

    // ---- digs

    E_Result dig(int digs, bool isFree, std::vector<Goods>& finds, std::set<int>& boxes) {
        if (sample::isOver(client, Event)) return Over;
        if (isFree ? digs != 1 || !this->isFree() : (digs != 1 && digs != Ten) || get("picks") < digs) return TooFew;
        if (!hasLetterRoom(client)) return MailboxFull;
        const std::vector<Row> rock = sample::rowsOf(settings(), "Find");
        std::vector<Goods> all;
        for (int i = 0; i < digs; ++i) {
            finds.push_back(sample::goods(sample::drawRow(rock)->Attribute("Reward"))[0]);
            for (Row box : sample::rowsOf(settings(), "Box"))
                if (sample::ticket(100) < number(box, "Chance")) {
                    boxes.insert(number(box, "Grade"));
                    all.push_back(open(box));
                }
        }
        all.insert(all.end(), finds.begin(), finds.end());
        sample::mailPrizes(client, settings()->Attribute("Name"), all);
        isFree ? void(state["freeDay"] = today()) : add("picks", -digs);
        add("digs", digs);
        return Done;
    }
    static Goods open(Row box) {
        const std::vector<Goods> all = sample::goods(box->Attribute("Reward"));
        return all[size_t(sample::ticket(double(all.size())))];
    }

    E_Result buyBox() {
        if (sample::isOver(client, Event)) return Over;
        if (boxesLeft() < 1) return TooFew;
        if (!hasLetterRoom(client)) return MailboxFull;
        if (!pay(client, sample::Diamonds, priceOfBox(), false)) return TooPoor;
        sample::mailPrizes(client, settings()->Attribute("Name"), {open(sample::rowsOf(settings(), "Box")[0])});
        add("boxes", 1);
        return Done;
    }

    // ---- messages

    void tell() const {
        Message message = sample::eventMessage(client, 6519, 768, Event);
        message.text(16, 383, settings()->Attribute("Name"))
            .set<u16>(400, u16(get("picks")))
            .set<u16>(402, u16(get("digs")));
        message.set<u16>(404, u16(digsToGoal())).set<u8>(406, goalState()).set<u8>(407, Event);
        message.set<u8>(408, u8(boxesLeft())).set<u8>(409, sample::isOver(client, Event)).set<u8>(410, !hasNews());
        message.set<u8>(411, isFree()).set<u32>(412, u32(priceOfBox()));
        u8 props = 0, goals = 0, boxes = 0;
        for (Row find : sample::rowsOf(settings(), "Find"))
            props += putItems(message, 416 + 4 * size_t(props), find->Attribute("Reward"));
        for (Row row : sample::rowsOf(settings(), "Goal")) {
            const size_t at = 536 + 32 * size_t(goals++);
            message.set<u8>(at + 30, putItems(message, at, row->Attribute("Reward")))
                .set<u16>(at + 28, u16(number(row, "Digs")));
        }
        for (Row box : sample::rowsOf(settings(), "Box")) {
            const size_t at = 632 + 44 * size_t(boxes++);
            message.set<u8>(at + 40, putItems(message, at, box->Attribute("Reward")))
                .set<u8>(at + 41, u8(number(box, "Grade")));
        }
        client.send(message.set<u8>(764, props).set<u8>(765, goals).set<u8>(766, boxes));
    }
    bool hasNews() const { return isFree() || goalState() == 1; }

    Client& client;
    Json::Value& state;
};

bool hasBegun(Client& client) { return client.player()["activities"].isMember(std::to_string(Event)); }

}  // namespace

ACTIVITY(172) { Mine(client).tell(); }
ACTIVITY_NEWS(172) { return !hasBegun(client) || Mine(client).hasNews(); }

ANSWER(6521) {
    Mine mine(client);
    std::vector<Goods> finds;
    std::set<int> boxes;
    const int digs = request.get<u16>(20);
    const E_Result result = mine.dig(digs, request.get<u8>(23), finds, boxes);
    Message answer(6522, 322);
    answer.set<u8>(16, result).set<u16>(18, u16(digs)).set<u8>(313, u8(finds.size()));
    sample::putRewards(answer, 148, sample::written(finds).c_str());
    answer.set<u16>(308, u16(mine.get("digs"))).set<u16>(310, u16(mine.digsToGoal())).set<u8>(312, mine.goalState());
    for (int grade : boxes) answer.set<u8>(313 + size_t(grade), 1);
    client.send(answer.set<u8>(318, mine.isFree()).set<u16>(320, u16(mine.get("picks"))));
    if (result) mine.tell();  // what he saw wasn't so
}

ANSWER(6524) {
    Mine mine(client);
    std::string reward;
    const E_Result result = mine.claim(reward);
    Message answer(6525, 350);
    answer.set<u8>(344, sample::putRewards(answer, 144, reward.c_str())).set<u8>(345, result);
    client.send(answer.set<u8>(347, mine.goalState()).set<u16>(348, u16(mine.digsToGoal())));
    if (result) mine.tell();
}

PURCHASE(57) {
    Mine mine(client);
    const E_Result result = mine.buyBox();
    client.send(Message(6523, 227).set<u8>(225, result).set<u8>(226, u8(mine.boxesLeft())));
    if (result) mine.tell();
}

HEARS(mineCave) {
    if ((deed != "fight.won" && deed != "duel.won") || !hasBegun(client)) return;
    Mine mine(client);
    mine.add("picks", std::min(number(settings(), "OfFight") * count, 999 - mine.get("picks")));
    mine.tell();
}
