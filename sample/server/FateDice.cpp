// The well of fates: dice are prayed with, lie in the well, burn to ash, and pay for things.
// player["fateDice"]: {held: {kind: count}, slots: [kind, ...], bought: {goods: count}, week: of the purchases for ash}
#include "sample/server/FateDice.h"

#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/FateDiceHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Functions.h"
#include "sample/server/Items.h"
#include "sample/server/Operations.h"
#include "sample/server/Purse.h"

using sample::as;
using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::number;
using sample::Row;

namespace {

constexpr int Slots = 5, Pebble = 1;
// These values are looked up in the Type attribute of the groups in the table, so they have to
// match it.
enum E_Group { PrayerDice = 1, HollowDice = 2, Suits = 3 };

Row groupOf(E_Group group) { return sample::findRow(sample::table("PandoraDice")->FirstChildElement(), group, "Type"); }
// Kinds up to LastPrayerDie are sought among the prayer dice, higher ones among the hollow dice. A
// kind that its group lacks gives null, which callers use as the test for a valid die.
const T_PandoraDice* dieOf(int kind) {
    Row row = sample::findRow(groupOf(kind > LastPrayerDie ? HollowDice : PrayerDice), kind, "ID");
    return row ? &as<T_PandoraDice>(row) : nullptr;
}

Json::Value& diceOf(Client& client) { return client.player()["fateDice"]; }
int countOf(Client& client, int kind) { return diceOf(client)["held"].get(std::to_string(kind), 0).asInt(); }
// Takes the player's record and not the client, because diceBonus has nothing else. A slot that
// was never filled reads as 0, which stands for empty.
int slotOf(const Json::Value& player, int slot) { return player["fateDice"]["slots"].get(slot, 0).asInt(); }

FateSlots slotsOf(Client& client) {
    FateSlots slots{};
    for (int i = 0; i < Slots; ++i) slots[size_t(i)] = slotOf(client.player(), i);
    return slots;
}

// How many dice the player has, some kinds at a time. With no kind, only the dice in the well are told.
void tell(Client& client, const std::vector<int>& kinds) {
    constexpr size_t Room = 5;
    // The test for 0 lets one message out even when there are no kinds, so that the slots are
    // told. Seven kinds make two messages, of five and two, each with the same slots.
    for (size_t next = 0; next == 0 || next < kinds.size(); next += Room) {
        Filled<MSG_RESP_FATE_DICE_SYNC> told({.slots = slotsOf(client)});
        for (size_t i = 0; i < Room && next + i < kinds.size(); ++i)
            told->dice(i, {.kind = kinds[next + i], .count = countOf(client, kinds[next + i])});
        client.send(told);
    }
}

// Whatever goes beyond the limits is dropped without a sign: taking 3 from 2 leaves 0, and dice
// above the cap are lost. Callers that must not lose or forgive dice check the count first.
void add(Client& client, int kind, int count) {
    Json::Value& held = diceOf(client)["held"][std::to_string(kind)];
    held = int(std::clamp<i64>(held.asInt() + i64{count}, 0, Rules::MostFateDice));
}

// The limits of purchases for ash begin anew each week, together with those of the shop for reputation.
Json::Value& bought(Client& client) {
    constexpr i64 Week = 7 * 86400;
    constexpr int ForAsh = 3;
    Json::Value& dice = diceOf(client);
    // Whole weeks since the clock's zero: 604,799 seconds are still week 0, and 604,800 begin week
    // 1.
    const i64 week = client.server.now() / Week;
    // The reset happens on the first call in a new week and not by a timer, so purchases have to
    // be read through this function, or last week's counts would still limit them.
    if (dice["week"].asInt64() == week) return dice["bought"];
    dice["week"] = Json::Int64(week);
    Row shop = sample::findRow(sample::table("PandoraStore")->FirstChildElement(), ForAsh, "Storetype");
    // Only the goods of this one shop are forgotten; counts of goods from other shops stay, and so
    // do their limits.
    for (Row goods : shop) dice["bought"].removeMember(goods->Attribute("ID"));
    return dice["bought"];
}

void tellAll(Client& client) {
    const auto names = [](const Json::Value& counts) {
        return counts.isNull() ? Json::Value::Members{} : counts.getMemberNames();
    };
    Filled<MSG_RESP_FATE_DICE_INFO> dice;
    dice->slots = slotsOf(client);
    const Json::Value& held = diceOf(client)["held"];
    for (const std::string& kind : names(held)) dice->dice({.kind = std::stoi(kind), .count = held[kind].asInt()});
    Filled<MSG_RESP_SHOP_FATE_DICE_INFO> goods({.isAll = 1});
    const Json::Value& sold = bought(client);
    for (const std::string& id : names(sold)) goods->goods({.kind = std::stoi(id), .count = sold[id].asInt()});
    client.send(dice);
    client.send(goods);
}

// ---- prayers

struct Won {
    int kind, count;
};

// What a prayer can bring, with chances in percent: a better die; a better and a hollow one; the same die; a hollow
// one; a better hollow one.
std::vector<Won> answerOf(int prayed) {
    std::vector<int> chances = sample::numbersOf(sample::table("PandoraDice")->FirstChildElement(), "Chances");
    enum { Better, Two, Same, Hollow };
    // The ticket is walked down through the chances until it falls below 0. With chances of, say,
    // 30, 20 and 50, a ticket of 45 leaves 15 after the first and -5 after the second, so the
    // outcome is Two. The last outcome takes whatever remains.
    double at = sample::ticket(100);
    size_t outcome = 0;
    while (outcome + 1 < chances.size() && (at -= chances[outcome]) >= 0) ++outcome;
    // Hollow dice are numbered on from the prayer dice in the same order, so the counterpart of a
    // die is LastPrayerDie further.
    const int hollow = prayed + LastPrayerDie;
    if (outcome == Better) return {{prayed + 1, 1}};
    // The better die has to stand first, as prayUntil goes on with the first entry.
    if (outcome == Two) return {{prayed + 1, 1}, {hollow, 1}};
    if (outcome == Same) return {{prayed, 1}};
    return {{outcome == Hollow ? hollow : hollow + 1, 1}};
}

// The dice that a prayer has brought. Nothing if the player can't pay for it.
std::vector<Won> pray(Client& client, int kind) {
    const T_PandoraDice* die = dieOf(kind);
    // Checked before the price is taken, so that a prayer which can't happen costs nothing. The
    // die itself goes only after the payment has succeeded.
    if (!die || !die->CanPray() || countOf(client, kind) < 1) return {};
    if (!take(client, {sample::goods(die->GetPrice())})) return {};
    add(client, kind, -1);
    const std::vector<Won> won = answerOf(kind);
    for (const Won& one : won) add(client, one.kind, one.count);
    return won;
}

// Each better die is prayed with again, until the wanted die has come, or dice or ash are used up.
std::map<int, int> prayUntil(Client& client, int first, int wanted) {
    // Bounds the prayers that a single request can cause.
    constexpr int Longest = 500;
    std::map<int, int> won;
    int kind = first;
    bool isWon = false;
    for (int i = 0; i < Longest; ++i) {
        const std::vector<Won> answer = pray(client, kind);
        if (answer.empty()) break;
        // This die came from the answer before and was counted as won, but has now been spent.
        // From 1 to a wanted 3: the first answer makes {2: 1}, the second {2: 0, 3: 1}, and the 2
        // is erased at the end.
        if (isWon) --won[kind];
        for (const Won& one : answer) won[one.kind] += one.count;
        const int next = answer[0].kind;
        // The upper bound matters because hollow dice have higher numbers than the prayer dice and
        // would otherwise pass for the wanted one. The run also ends once no die of the first kind
        // is left.
        if ((next >= wanted && next <= LastPrayerDie) || !countOf(client, first)) break;
        isWon = next < LastPrayerDie;
        kind = isWon ? next : first;
    }
    std::erase_if(won, [](const auto& one) { return one.second < 1; });
    return won;
}

// ---- purchases

bool hasPaid(Client& client, const Goods& price) {
    if (price.kind != GoodsKind::FateDie) return take(client, {price});
    // add() stops at 0, so without this test a player with too few dice would still get the goods.
    if (countOf(client, price.id) < price.amount) return false;
    add(client, price.id, -price.amount);
    tell(client, {price.id});
    return true;
}

// The whole lot must fit, or there is no room. Kinds of goods that aren't named here have no limit
// in this check.
bool hasRoom(Client& client, const Goods& goods) {
    if (goods.kind == GoodsKind::FateDie) return countOf(client, goods.id) + goods.amount <= Rules::MostFateDice;
    if (goods.kind == GoodsKind::GreedChips)
        return amount(client, sample::GreedChips) + i64{goods.amount} <= Rules::MostGreedChips;
    return goods.kind != GoodsKind::Item || sample::roomForItem(client, goods.id) >= goods.amount;
}

// All shops are searched, and the first one that has the id wins.
const T_PandoraStoreItem* goodsOf(int id) {
    for (Row shop : sample::table("PandoraStore")->FirstChildElement())
        if (Row goods = sample::findRow(shop, id, "ID")) return &as<T_PandoraStoreItem>(goods);
    return nullptr;
}

}  // namespace

void sample::buyInDiceStore(Client& client, int id, int count) {
    enum : u8 { Bought = 0, NotForSale = 1, TooDear = 3 };
    const auto answer = [&](u8 result) {
        client.send(Filled<MSG_RESP_BUY_SHOP_ITEM_PUBLIC>(
            {.result = result, .shop = DiceStore, .goods = u16(id), .units = u16(count)}));
    };
    const T_PandoraStoreItem* info = goodsOf(id);
    if (!info || info->Currency.empty() || count < 1) return answer(NotForSale);
    // A reference into the record, which is counted up once the price is paid. Going through
    // bought() first also clears last week's counts.
    Json::Value& before = bought(client)[std::to_string(id)];
    // A limit of 0 means none. With a limit of 5 and 3 bought before, 2 more pass and 3 are
    // refused.
    const int limit = info->CeilingNumber;
    if ((limit && before.asInt() + count > limit) || i64{info->Bundlenumber} * count > INT32_MAX)
        return answer(NotForSale);
    const Goods what = goods(info->GetGoods(count));
    // Room comes before payment, because hasPaid takes the price at once and nothing here gives it
    // back. The leading :: picks the function above, as names in this body are looked up in sample
    // first.
    if (!::hasRoom(client, what)) return answer(NotForSale);
    const TypeResInfoBig each = info->GetPrice();
    const i64 price = i64{each.amount} * count;
    if (price > INT32_MAX || !hasPaid(client, {each.kind, each.id, int(price)})) return answer(TooDear);
    sample::addTo(before, count);
    give(client, what);
    answer(Bought);
}

// ---- battles

sample::BonusForAll sample::diceBonus(const Json::Value& player) {
    // Built on the first call and kept for later ones.
    static const std::vector<T_PandoraSuit> suits = kids(groupOf(Suits));
    BonusForAll bonus;
    std::vector<int> dice;
    for (int slot = 0; slot < Slots; ++slot) {
        const T_PandoraDice* die = dieOf(slotOf(player, slot));
        if (!die) continue;
        const auto more = die->GetPassives();
        for (size_t i = 0; i < more.size(); ++i) bonus.attributes[i] += more[i];
        dice.push_back(die->SuitId);
    }
    // Passives of the dice add up, but effects of suits are assigned: if two suits carry the same
    // effect, the later one's value stays.
    for (const T_PandoraSuit* suit : BestFateSuits(dice, suits))
        for (const auto& [effect, value] : suit->BufferType) bonus.effects[effect] = value;
    return bonus;
}

// ---- messages

FUNCTION(Function_FateDice) { return {}; }

ENTER(fateDice) {
    Json::Value& dice = diceOf(client);
    // Reading a key turns the null record into an object, so this test must come before tellAll,
    // or the first stock would never be given.
    if (dice.isNull()) {
        dice["held"]["1"] = 4;
        dice["held"]["2"] = 1;  // the guide shows how to use this die
        client.player()["greedAsh"] = 400;
        client.player()["greedChips"] = 20;
    }
    tellAll(client);
}

GOODS(36) {
    if (!dieOf(goods.id)) return false;
    add(client, goods.id, goods.amount);
    tell(client, {goods.id});
    return true;
}

OPERATION(31) {
    constexpr u8 Refused = 1;
    const int kind = numbers[0], wanted = numbers[1];
    std::vector<Won> won;
    // A wanted die above the one prayed with starts a whole run; otherwise, as with 0, there is a
    // single prayer.
    if (wanted > kind)
        for (const auto& [each, count] : prayUntil(client, kind, wanted)) won.push_back({each, count});
    else
        won = pray(client, kind);
    // The die prayed with is listed even if none of its kind was won, since its count has fallen.
    std::vector<int> changed{kind};
    Filled<MSG_RESP_FATE_DICE_PRAY> told({.prayed = u16(kind)});
    told->result = won.empty() ? Refused : u8(0);
    for (const Won& one : won) {
        told->results({.kind = one.kind, .count = one.count});
        changed.push_back(one.kind);
    }
    if (!won.empty()) {
        did(client, "dice.prayed");
        tell(client, changed);
    }
    client.send(told);
}

// The client compares the suits before and after, so the slots are sent before the numbers of dice.
OPERATION(32) {
    constexpr u8 Refused = 1;
    const int kind = numbers[0], slot = numbers[1];
    // Kind 0 empties the slot and so needs no die in stock.
    const bool isPossible = slot >= 0 && slot < Slots && (!kind || (dieOf(kind) && countOf(client, kind) > 0));
    const int before = isPossible ? slotOf(client.player(), slot) : 0;
    // The die that leaves the slot returns to the stock, so there must be room for it, or add()
    // would drop it. Setting the kind that is already there is refused.
    const bool isDone = isPossible && before != kind && countOf(client, before) < Rules::MostFateDice;
    if (isDone) {
        if (kind) add(client, kind, -1);
        if (before) add(client, before, 1);
        // Writes all the slots, so that a record without any gets a full list, with 0 for the
        // empty ones.
        for (int i = 0; i < Slots; ++i) diceOf(client)["slots"][i] = i == slot ? kind : slotOf(client.player(), i);
    }
    Filled<MSG_RESP_FATE_DICE_SET_SUIT> told({.slots = slotsOf(client)});
    told->result = isDone ? u8(0) : Refused;
    client.send(told);
    tell(client, {kind, before});
}

OPERATION(33) {
    const int units = numbers[0];
    const i64 ash = i64{units} * number(sample::table("PandoraStore")->FirstChildElement(), "BuyPrice");
    // pay() stands last because it spends: the diamonds go only if the ash fits. With a BuyPrice
    // of 10, 30 diamonds bring 300 ash.
    const bool isDone = units > 0 && amount(client, sample::GreedAsh) + ash <= Rules::MostGreedAsh &&
                        pay(client, sample::Diamonds, units, false);
    if (isDone) change(client, sample::GreedAsh, int(ash));
    client.send(Filled<MSG_RESP_CHANGE_GREED_ASH>({.result = !isDone}));
}

ANSWER(MSG_REQUEST_FATEDICE2ASH) {
    std::map<int, i64> burnt;
    // Entries of the same kind are summed first: 3 and 4 of one die need 7 in stock, though each
    // alone might pass with 4.
    for (const auto& [kind, count] : request.dice()) burnt[kind] += u32(count);  // below 0: more than anybody has
    i64 ash = 0;
    bool isPossible = !burnt.empty();
    for (const auto& [kind, count] : burnt) {
        // Once false, this stays false, so the lookup below runs only for a die that exists.
        // Nothing is burnt until every kind has passed.
        isPossible &= kind > LastPrayerDie && dieOf(kind) && count <= countOf(client, kind);
        if (isPossible) ash += count * dieOf(kind)->DiceeXchange;
    }
    isPossible &= amount(client, sample::GreedAsh) + ash <= Rules::MostGreedAsh;
    if (isPossible) {
        std::vector<int> kinds;
        for (const auto& [kind, count] : burnt) {
            add(client, kind, -int(count));
            kinds.push_back(kind);
        }
        change(client, sample::GreedAsh, int(ash));
        tell(client, kinds);
    }
    client.send(Filled<MSG_RESP_FATE_DICE_2_GREED_ASH>({.result = !isPossible}));
}

HEARS(fateDice) {
    constexpr int Ash = 20;
    // Without this test, a fight won before the first entry would create the record, and the first
    // stock would be skipped.
    if (deed != "fight.won" || diceOf(client).isNull()) return;
    give(client, {GoodsKind::FateDie, Pebble, count});
    // Ash that doesn't fit is left out as a whole: 10 below the cap, a single win brings none of
    // its 20.
    if (amount(client, sample::GreedAsh) + Ash * count <= Rules::MostGreedAsh)
        change(client, sample::GreedAsh, Ash * count);
}
