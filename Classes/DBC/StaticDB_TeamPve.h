// Battles that two players fight against the server's dungeon.
#pragma once
#include "xml/XmlRow.h"

struct T_MultiPveReward {
    i32 kind = 0, id = 0, count = 0, frame = 0;  // kind: an E_RewardType; frame: 1 is the better one
};

struct T_MultiPveMagic {
    i32 id = xml("MagicID"), cooldown = xml("MagicCD");  // seconds
};

struct T_MultiPveShortCut {
    std::vector<i32> emojiIds, shortcutIds;  // pictures, and texts by id
    void setEmojiIds(const char* list);      // these add to what is there
    void setShortcutIds(const char* list);
};

struct T_MultiPveSettings {
    std::vector<i32> cardCosts;                            // of each further card
    i32 time = 0, goldChest = 0;                           // seconds of a round; rewards a player can take
    std::vector<T_MultiPveReward> rewardsA{}, rewardsB{};  // by kind; B is what is left when no reward is
};

namespace StaticDB {

const T_MultiPveSettings& GetMultiPveSettings();
int GetMultiPveReportCardConsume(int card);  // from 0; beyond the list they are free
std::vector<T_MultiPveMagic> GetMultiPveMagicIds();
int GetMultiPveMagicCd(int magic);
const T_MultiPveShortCut& GetMultiPveShortCut();

}  // namespace StaticDB
