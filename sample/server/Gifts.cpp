// Gifts hold what the bag shows: all of it, one thing by chance, what is certain and perhaps one thing more, or what
// the player chooses.
#include <random>
#include <ranges>

#include "sample/server/Equipment.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"

using sample::Message;
using sample::Row;
using enum sample::E_Kind;

namespace {

enum E_GiftTip { OneByChance = 1, CertainAndMore = 2, All = 3, Choice = 4 };
constexpr int ItemContent = 6, EquipmentContent = 17, AtOnce = 10, InMessage = 10;
constexpr std::pair<int, sample::E_Kind> Resources[] = {
    {1, Money},       {2, Crystal},    {3, Honour},   {4, HeroClips},   {7, Merit},
    {8, BlueEssence}, {9, RedEssence}, {11, Loyalty}, {15, Reputation}, {16, Credit}};

int below(int bound) { return std::uniform_int_distribution(0, bound - 1)(sample::dice()); }

Row drawn(const std::vector<Row>& contents) {
    int total = 0;
    for (Row content : contents) total += content->IntAttribute("Probability");
    int ticket = below(std::max(total, 1));
    for (Row content : contents)
        if ((ticket -= content->IntAttribute("Probability")) < 0) return content;
    return contents.front();
}

// Of each thing: how much, by kind and id
using Haul = std::map<std::pair<int, int>, i64>;

void open(Haul& haul, Row gift, int choice) {
    constexpr int Certain = 10000;
    const auto isCertain = [](Row content) { return content->IntAttribute("Probability") == Certain; };
    const auto add = [&](Row content) {
        haul[{content->IntAttribute("GiftType"), content->IntAttribute("ItemId")}] += content->IntAttribute("Num");
    };
    const std::vector<Row> contents = sample::rowsOf(gift);
    switch (gift->IntAttribute("Tiptype")) {
        case OneByChance:
            return add(drawn(contents));
        case Choice:
            return add(contents[size_t(choice)]);
        case CertainAndMore:
            std::ranges::for_each(contents | std::views::filter(isCertain), add);
            if (Row more = drawn(contents); !isCertain(more)) add(more);
            return;
        default:
            std::ranges::for_each(contents, add);
    }
}

// Whatever it may turn out to be
bool hasRoom(sample::Client& client, const std::vector<Row>& contents, int count, int choice) {
    for (int i = 0; i < int(contents.size()); ++i) {
        Row content = contents[size_t(i)];
        const int kind = content->IntAttribute("GiftType");
        if (kind == EquipmentContent && sample::equipmentRoom(client) < count) return false;
        if (kind != ItemContent || (choice != sample::Dice && choice != i)) continue;
        if (i64{content->IntAttribute("Num")} * count > sample::roomForItem(client, content->IntAttribute("ItemId")))
            return false;
    }
    return true;
}

void tell(sample::Client& client, int item, int count, const Haul& haul) {
    Message answer(2522, 606);
    u16 items = 0, resources = 0, pieces = 0;
    for (const auto& [what, amount] : haul) {
        const auto& [kind, id] = what;
        if (kind == ItemContent && items < InMessage) {
            answer.set<u16>(14 + 4 * items, u16(id)).set<u16>(16 + 4 * items, u16(amount));
            ++items;
        } else if (kind == EquipmentContent) {
            for (i64 i = 0; i < amount && pieces < InMessage; ++i) answer.set<u16>(504 + 2 * pieces++, u16(id));
        } else if (kind != ItemContent && resources < InMessage) {
            answer.set<u16>(296 + 8 * resources, u16(kind)).set<i32>(300 + 8 * resources, i32(amount));
            ++resources;
        }
    }
    answer.set<u16>(4, u16(item)).set<u16>(6, u16(sample::countOfItem(client, item) - count));
    client.send(answer.set<u16>(8, items).set<u16>(12, resources).set<u16>(502, pieces));
}

}  // namespace

bool sample::openGifts(Client& client, int item, int count, int choice) {
    Row info = infoOfItem(item);
    Row gift = info ? findRow(table("KQgift"), info->IntAttribute("GiftId"), "GiftId") : nullptr;
    const std::vector<Row> contents = sample::rowsOf(gift);
    const bool asks = gift && gift->IntAttribute("Tiptype") == Choice;
    const bool isAnswered = choice >= 0 && choice < int(contents.size());
    if (contents.empty() || count < 1 || (!asks && count > AtOnce) || asks != isAnswered) return false;
    if (countOfItem(client, item) < count || !hasRoom(client, contents, count, choice)) return false;

    Haul haul;
    for (int i = 0; i < count; ++i) open(haul, gift, choice);
    tell(client, item, count, haul);
    takeItem(client, item, count);
    for (const auto& [what, amount] : haul) {
        const auto* resource = std::ranges::find(Resources, what.first, &std::pair<int, E_Kind>::first);
        if (what.first == ItemContent)
            giveItem(client, what.second, int(amount));
        else if (what.first == EquipmentContent)
            for (i64 i = 0; i < amount; ++i) addEquipment(client, what.second);
        else if (resource != std::end(Resources))
            change(client, resource->second, int(std::min<i64>(amount, INT32_MAX)));
    }
    return true;
}
