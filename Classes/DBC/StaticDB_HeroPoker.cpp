/*
 * Fills the poker data from two XML files: one for the cards, hands, levels and bosses, one for
 * the conditions of cards. Both getters hand out a reference to the single static object of their
 * file.
 */
#include "Classes/DBC/StaticDB_HeroPoker.h"

#include "Classes/DBC/Table.h"

// PointUnit 0 means the plain number. Otherwise LevelBasePoint 5 with PointUnit 1 gives 5 * 1000^2
// = 5,000,000.
i64 T_MiniGame_HeroCardLevel::Health() const {
    return PointUnit ? i64(LevelBasePoint * std::pow(1000., PointUnit + 1)) : LevelBasePoint;
}

static T_MiniGame_HeroCard s_game;
static PokerCardCondition s_conditions;

template <class T>
static void read(std::map<u8, T>& rows, XmlRow group) {
    for (XmlRow row : group) rows.insert_or_assign(u8(row("ID")), Read<T>(row));
}

static DataFile _loadMiniGameHeroCard("kq_data/HeroCard.xml", [](XmlRow root) {
    enum { HeroCards, CommonCards, Patterns, Levels = 4, Bosses };
    // Assigning a fresh object empties the five maps too, so this has to come before the groups
    // are read.
    s_game = Read<T_MiniGame_HeroCard>(root);
    for (XmlRow group : root) {
        // Groups with another TypeID, such as 3, are skipped.
        const int type = group("TypeID");
        if (type == HeroCards) read(s_game.heroCards, group);
        if (type == CommonCards) read(s_game.commonCards, group);
        if (type == Patterns) read(s_game.patterns, group);
        if (type == Levels) read(s_game.levels, group);
        if (type == Bosses) read(s_game.bosses, group);
    }
});

static DataFile _loadHeroCardCondition("kq_data/HeroCardCondition.xml", [](XmlRow root) {
    s_conditions.Clear();
    for (XmlRow group : root)
        for (XmlRow row : group) s_conditions.Add(group("ConditionID"), row("Paramater").pieces());
});

const T_MiniGame_HeroCard& StaticDB::GetMiniGameHeroCardInfo() { return _loadMiniGameHeroCard(s_game); }
const PokerCardCondition& StaticDB::GetHeroCardConditions() { return _loadHeroCardCondition(s_conditions); }
