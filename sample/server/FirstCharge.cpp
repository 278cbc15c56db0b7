// Gifts for the first purchase of diamonds: FirstRecharge.xml has them and their prices.
#include "sample/server/FirstCharge.h"

#include "Classes/Net/NetCenter/FirstChargeHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using enum sample::E_Kind;

namespace {

// The bits for the tiers are kept in a u8, so there is room for eight at most. Names in
// rewardsOfTier and the lists of prices and percents need an entry for each tier.
constexpr int Tiers = 3;

bool hasCharged(Client& client) { return done(client, "diamonds.bought") > 0; }

// The texts of the rewards are attributes of the table's first child. Prices, percents and
// privileges are read from the table's own element instead.
const char* rewardText(const char* name) {
    return sample::table("FirstRecharge")->FirstChildElement()->Attribute(name);
}

struct Chapter {
    Goods reward;
    int power;
};

// Each entry reads "kind,id,amount,power", and entries are parted by semicolons: "1,7,50,9000" is
// 50 of goods 7 of kind 1, due from a battle power of 9000. Numbers that an entry lacks stay 0.
std::vector<Chapter> chapters() {
    std::vector<Chapter> all;
    std::istringstream text(rewardText("Reward2"));
    for (std::string entry; std::getline(text, entry, ';');) {
        Chapter chapter{};
        sscanf(entry.c_str(), "%d,%d,%d,%d", &chapter.reward.kind, &chapter.reward.id, &chapter.reward.amount,
               &chapter.power);
        all.push_back(chapter);
    }
    return all;
}

// Tier 1 of "12,60,180" gives 60. A list that is too short for the tier throws.
int numberOf(const char* list, int tier) {  // "12,60,180"
    return sample::numbersOf(sample::table("FirstRecharge"), list).at(size_t(tier));
}

// player["firstCharge"]: {base, chapters, bought, claimed: the last two a bit for each tier}
struct State {
    bool isClaimed;
    // This is 0 until the first chapter is due.
    u8 chapter;  // the present chapter, from 1
    // Also true while no further chapter is due, so it means that there is nothing to fetch now.
    bool isChapterClaimed;
    // 5 stands for tiers 0 and 2. A tier is claimed after it is bought, so a difference between
    // the two is a gift still to be fetched.
    u8 bought, claimed;
    bool isOpen() const { return !isClaimed || !isChapterClaimed || chapter < chapters().size() || claimed != bought; }
};

// Works the state out anew from what is kept and from the present battle power. With 2 chapters
// claimed and the power for the third, the chapter is 3 and unclaimed; without that power it is 2
// and claimed. The player is read as const, so that asking adds no empty members.
State stateOf(Client& client) {
    const Json::Value& kept = std::as_const(client.player())["firstCharge"];
    const size_t claimed = kept["chapters"].asUInt();
    const std::vector<Chapter> all = chapters();
    // The size is compared before all[claimed] is read, because claimed equals the size once the
    // last chapter has been fetched.
    const bool isDue =
        hasCharged(client) && claimed < all.size() && sample::battlePower(client.player()) >= all[claimed].power;
    return {kept["base"].asBool(), u8(claimed + isDue), !isDue, u8(kept["bought"].asUInt()),
            u8(kept["claimed"].asUInt())};
}

template <class Record>
void fillState(Client& client, Record& record) {
    const State state = stateOf(client);
    record.isOpen = state.isOpen();
    record.isEarned = hasCharged(client);
    record.isClaimed = state.isClaimed;
    record.chapter = state.chapter;
    record.isChapterClaimed = state.isChapterClaimed;
    record.bought = state.bought;
    record.claimed = state.claimed;
}

void tell(Client& client) {
    Filled<MSG_RESP_FIRSTCHARGE_INFO> told;
    fillState(client, *told);
    for (int tier = 0; tier < Tiers; ++tier)
        told->tiers[size_t(tier)] = {.price = numberOf("Prices", tier), .percent = numberOf("Percents", tier)};
    // Comes to the number of claimed chapters plus one in both cases: 3 for a due chapter 3, and 3
    // for a claimed chapter 2. After the last chapter it is one past the end.
    told->markedChapter = u8(told->chapter + told->isChapterClaimed);
    client.send(told);
}

const char* rewardsOfTier(int tier) {
    constexpr const char* Names[Tiers] = {"Reward3", "Reward4", "Reward5"};
    return rewardText(Names[tier]);
}

}  // namespace

int sample::chargePrivilege(Client& client, const char* name) {
    return hasCharged(client) ? table("FirstRecharge")->IntAttribute(name) : 0;
}

ENTER(firstCharge) { tell(client); }
RESUME(firstCharge) { tell(client); }  // a payment's page often costs the line
ANSWER(1978) { tell(client); }

// Whether a chapter is due isn't stored but follows from purchases and battle power, so the client
// is told afresh after these deeds.
HEARS(firstCharge) {
    if (deed == "diamonds.bought" || deed == "building.upgraded") tell(client);
}

PURCHASE(24) {
    const int tier = request.id;
    // The range is checked first because the shift needs it. A tier can be bought once, and no
    // longer when nothing is left to fetch.
    if (tier < 0 || tier >= Tiers || !stateOf(client).isOpen() || stateOf(client).bought >> tier & 1) return;
    if (!pay(client, Diamonds, numberOf("Prices", tier), false)) return;
    // The shift binds before the or: bought 1 and tier 2 give 1 | 4 = 5.
    client.player()["firstCharge"]["bought"] = stateOf(client).bought | 1 << tier;
    tell(client);
}

// The game has asked the player whether rewards may be lost where a stack is full.
ANSWER(MSG_REQUEST_FIRSTCHARGEGAIN) {
    enum E_Gain : u8 { Base, OfChapter, OfTier };
    enum : u8 { Given, NotYet = 4 };  // 4: nothing is said
    // A tier that is too high becomes the last one, which keeps the shift and the index into Names
    // in range.
    const u8 kind = request.kind, tier = std::min<u8>(request.tier, Tiers - 1), bit = u8(1 << tier);
    if (kind > OfTier) return;
    const State before = stateOf(client);
    // For a tier, bought 5, claimed 1 and bit 4 leave 4, so it is due. With claimed 5 nothing is
    // left.
    const bool isDue = kind == Base        ? hasCharged(client) && !before.isClaimed
                       : kind == OfChapter ? !before.isChapterClaimed
                                           : before.bought & ~before.claimed & bit;
    std::vector<Goods> rewards;
    if (isDue)
        rewards = kind == OfChapter ? std::vector{chapters()[before.chapter - 1u].reward}
                                    : sample::goods(kind == Base ? rewardText("Reward1") : rewardsOfTier(tier));
    if (isDue) {
        // The claim is marked before the goods are given, so the same request can't be paid twice.
        // A due chapter is the number claimed plus one, which makes it the new count.
        Json::Value& kept = client.player()["firstCharge"];
        if (kind == Base) kept["base"] = true;
        if (kind == OfChapter) kept["chapters"] = before.chapter;
        if (kind == OfTier) kept["claimed"] = before.claimed | bit;
        present(client, rewards);
    }
    Filled<MSG_RESP_UPDATE_FIRSTCHARGE_INFO> answer({.result = isDue ? Given : NotYet});
    // Read again after the marks, so the answer has the new state and not `before`.
    fillState(client, *answer);
    client.send(answer);
}
