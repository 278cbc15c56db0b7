// Battle for two: two players fight against a dungeon of the server.
#pragma once
#include "xml/XmlRow.h"

struct T_MultiPveReward {
    i32 kind = 0, id = 0, count = 0, frame = 0;  // frame 1: the better frame
};

struct T_MultiPveMagic {
    i32 id = xml("MagicID"), cooldown = xml("MagicCD");  // cooldown: seconds
};

struct T_MultiPveShortCut {
    std::vector<i32> emojiIds, shortcutIds;  // emojiIds: pictures; shortcutIds: texts
    void setEmojiIds(const char* list);      // both functions add to the present lists
    void setShortcutIds(const char* list);
};

struct T_MultiPveSettings {
    std::vector<i32> cardCosts;   // price of each further card
    i32 time = 0, goldChest = 0;  // time: seconds of a round; goldChest: rewards that a player can take
    // By kind; rewardsB is used when no reward of rewardsA is left.
    std::vector<T_MultiPveReward> rewardsA{}, rewardsB{};
};

namespace StaticDB {

const T_MultiPveSettings& GetMultiPveSettings();
int GetMultiPveReportCardConsume(int card);  // card: from 0; cards beyond the list are free
std::vector<T_MultiPveMagic> GetMultiPveMagicIds();
int GetMultiPveMagicCd(int magic);
const T_MultiPveShortCut& GetMultiPveShortCut();

}  // namespace StaticDB
