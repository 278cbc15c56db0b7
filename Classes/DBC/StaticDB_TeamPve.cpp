/*
 * Reads the settings, magics, shortcuts and rewards of Teampve.xml into static tables and answers
 * lookups in them. The load starts from empty tables, gathers rewards from the rows of all Battle
 * sections and sorts them at the end.
 */
#include "Classes/DBC/StaticDB_TeamPve.h"

#include "Classes/DBC/Table.h"

static T_MultiPveSettings s_settings;
static std::vector<T_MultiPveMagic> s_magics;
static T_MultiPveShortCut s_shortCut;

void T_MultiPveShortCut::setEmojiIds(const char* list) {
    std::ranges::copy(XmlValue{list}.pieces(), std::back_inserter(emojiIds));
}
void T_MultiPveShortCut::setShortcutIds(const char* list) {
    std::ranges::copy(XmlValue{list}.pieces(), std::back_inserter(shortcutIds));
}

// "kind,id,count,chance,frame": if a kind and id is repeated, the first entry counts.
static void addRewards(std::vector<T_MultiPveReward>& rewards, XmlValue list) {
    XmlNumbers numbers;
    const XmlEntries entries = list.of(5);
    for (const char* at = entries.text; entries.next(at, numbers);) {
        const auto& v = numbers.values;
        // Leaves out the fourth number, the chance: 2,15,3,40,1 becomes kind 2, id 15, count 3 and
        // frame 1.
        const T_MultiPveReward reward{v[0], v[1], v[2], v[4]};
        const auto isSame = [&](const T_MultiPveReward& other) {
            return other.kind == reward.kind && other.id == reward.id;
        };
        // The list grows over all rows of the file, so a reward is also left out if an earlier row
        // had it.
        if (std::ranges::none_of(rewards, isSame)) rewards.push_back(reward);
    }
}

static DataFile _loadTeamPve("kq_data/Teampve.xml", [](XmlRow root) {
    s_settings = {.cardCosts = root("Consume").pieces(), .time = root("Time"), .goldChest = root("GoldChest")};
    s_magics.clear();
    // The setters append, so the lists must be emptied first.
    s_shortCut = {};
    for (XmlRow section : root) {
        const std::string_view name = section.name();
        for (XmlRow list : section) {
            if (name == "Magic") s_magics.push_back(Read<T_MultiPveMagic>(list));
            // Once a list has supplied emojis, later ones are passed over, which keeps the lists
            // from being joined.
            if (name == "Shortcut" && s_shortCut.emojiIds.empty()) {
                s_shortCut.setEmojiIds(list("EmojiID").text);
                s_shortCut.setShortcutIds(list("ShortcutID").text);
            }
            if (name != "Battle") continue;
            for (XmlRow row : list) {
                addRewards(s_settings.rewardsA, row("RewardA"));
                addRewards(s_settings.rewardsB, row("RewardB"));
            }
        }
    }
    // The sort is stable, so rewards of one kind stay in the order of the file.
    for (auto* rewards : {&s_settings.rewardsA, &s_settings.rewardsB})
        std::ranges::stable_sort(*rewards, {}, &T_MultiPveReward::kind);
});

const T_MultiPveSettings& StaticDB::GetMultiPveSettings() { return _loadTeamPve(s_settings); }
std::vector<T_MultiPveMagic> StaticDB::GetMultiPveMagicIds() { return _loadTeamPve(s_magics); }
const T_MultiPveShortCut& StaticDB::GetMultiPveShortCut() { return _loadTeamPve(s_shortCut); }

int StaticDB::GetMultiPveReportCardConsume(int card) {
    const std::vector<i32>& costs = _loadTeamPve(s_settings).cardCosts;
    // With costs of 5, 10 and 20, card 2 costs 20 and card 3 nothing. A negative card becomes a
    // huge size_t and gives 0 as well.
    return size_t(card) < costs.size() ? costs[size_t(card)] : 0;
}

int StaticDB::GetMultiPveMagicCd(int magic) {
    const T_MultiPveMagic* found = First(_loadTeamPve(s_magics), &T_MultiPveMagic::id, magic);
    return found ? found->cooldown : 0;
}
