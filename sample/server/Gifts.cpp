// Gifts of the bag. A gift brings all its contents, one of them by chance, its certain contents and perhaps one more,
// or the one that the player chooses.
#include <random>
#include <ranges>

#include "Classes/Net/NetCenter/ItemGift.h"
#include "sample/server/Equipment.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"

using sample::Row;
using enum sample::E_Kind;

namespace {

// All has no case of its own in open: it is handled by the default, as is any other value.
enum E_GiftTip { OneByChance = 1, CertainAndMore = 2, All = 3, Choice = 4 };
// These two kinds are handled apart from the resources below. AtOnce limits how many gifts are
// opened in one go, except those with a choice.
constexpr int ItemContent = 6, EquipmentContent = 17, AtOnce = 10;
// Maps a content's kind to what change expects. A kind that is neither here nor one of the two
// above is passed over when the haul is given.
constexpr std::pair<int, sample::E_Kind> Resources[] = {
    {1, Money},       {2, Crystal},    {3, Honour},   {4, HeroClips},   {7, Merit},
    {8, BlueEssence}, {9, RedEssence}, {11, Loyalty}, {15, Reputation}, {16, Credit}};

// Gives 0 up to bound - 1, so the bound has to be at least 1.
int below(int bound) { return std::uniform_int_distribution(0, bound - 1)(sample::dice()); }

// Draws by weight. With weights of 30, 50 and 20 a ticket of 45 drops to 15 at the first and below
// 0 at the second, which wins. If all weights are 0, the ticket is 0 and the first content is
// returned. The list must not be empty.
Row drawn(const std::vector<Row>& contents) {
    int total = 0;
    for (Row content : contents) total += content->IntAttribute("Probability");
    int ticket = below(std::max(total, 1));
    for (Row content : contents)
        if ((ticket -= content->IntAttribute("Probability")) < 0) return content;
    return contents.front();
}

// Amounts, by kind and id
using Haul = std::map<std::pair<int, int>, i64>;

// Just adds to the haul, so several gifts can be opened into one before the player gets anything.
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
            // The certain contents take part in the draw, and hitting one means that nothing more
            // comes. One certain content beside one of 2500 leaves the latter a chance of 2500 in
            // 12500, or 20 percent.
            if (Row more = drawn(contents); !isCertain(more)) add(more);
            return;
        default:
            std::ranges::for_each(contents, add);
    }
}

// Whether the player has room for whatever the gifts may bring
bool hasRoom(sample::Client& client, const std::vector<Row>& contents, int count, int choice) {
    // Each content is tested alone, as if all gifts brought it. Equipment asks for one place per
    // gift even if another content was chosen.
    for (int i = 0; i < int(contents.size()); ++i) {
        Row content = contents[size_t(i)];
        const int kind = content->IntAttribute("GiftType");
        if (kind == EquipmentContent && sample::equipmentRoom(client) < count) return false;
        if (kind != ItemContent || (choice != sample::Dice && choice != i)) continue;
        // Multiplied in 64 bits, as amount times count might not fit an int.
        if (i64{content->IntAttribute("Num")} * count > sample::roomForItem(client, content->IntAttribute("ItemId")))
            return false;
    }
    return true;
}

void tell(sample::Client& client, int item, int count, const Haul& haul) {
    // The gifts are still in the bag at this point, so the count is subtracted here.
    sample::Filled<MSG_RESP_GETITEM_GIFT, 2522> answer(
        {.gift = u16(item), .left = u16(sample::countOfItem(client, item) - count)});
    for (const auto& [what, amount] : haul) {
        const auto& [kind, id] = what;
        if (kind == ItemContent)
            answer->items({.id = u16(id), .count = u16(amount)});
        else if (kind == EquipmentContent)
            for (i64 i = 0; i < amount; ++i) answer->equipment(u16(id));
        else
            answer->resources({.type = u16(kind), .amount = i32(amount)});
    }
    client.send(answer);
}

}  // namespace

// Checks everything first, then draws, tells, takes and gives. A refusal returns false and leaves
// the player's goods as they were.
bool sample::openGifts(Client& client, int item, int count, int choice) {
    Row info = infoOfItem(item);
    Row gift = info ? findRow(table("KQgift"), info->IntAttribute("GiftId"), "GiftId") : nullptr;
    const std::vector<Row> contents = sample::rowsOf(gift);
    const bool asks = gift && gift->IntAttribute("Tiptype") == Choice;
    const bool isAnswered = choice >= 0 && choice < int(contents.size());
    // A choice has to be given exactly when the gift asks for one. This also keeps the index
    // within the list for open.
    if (contents.empty() || count < 1 || (!asks && count > AtOnce) || asks != isAnswered) return false;
    if (countOfItem(client, item) < count || !hasRoom(client, contents, count, choice)) return false;

    Haul haul;
    for (int i = 0; i < count; ++i) open(haul, gift, choice);
    // Has to come before takeItem, or the opened gifts would be subtracted twice from what is
    // left.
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
