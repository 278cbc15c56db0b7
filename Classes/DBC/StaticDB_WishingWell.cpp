/*
 * Loads the well's themes and daily numbers, and derives the table's version from the highest
 * Version among the wishes.
 */
#include "Classes/DBC/StaticDB_WishingWell.h"

#include "Classes/DBC/Table.h"

static Table<&T_WishingWellTheme::Id> s_themes;
static u8 s_version, s_total, s_second, s_third;

static DataFile _loadWishingWellInfo("kq_data/WishingWell.xml", [](XmlRow root) {
    // Marks a wish without a version. It must be left out of the maximum, since cut to u8 it would
    // count as version 16.
    constexpr u16 NoVersion = 10000;
    s_total = root("TotalTime");
    s_second = root("SecondTime");
    s_third = root("ThirdTime");
    s_version = 0;
    for (XmlRow row : root) {
        T_WishingWellTheme& theme = s_themes.add(Read<T_WishingWellTheme>(row));
        for (const T_WishingWellItem& item : theme.Items)
            if (item.Version != NoVersion) s_version = std::max(s_version, u8(item.Version));
        // The player's own choice offers only wishes that carry a version.
        if (theme.Id == T_WishingWellTheme::OwnChoice)
            std::erase_if(theme.Items, [](const T_WishingWellItem& item) { return item.Version == NoVersion; });
    }
});

// Runes use PropId like items; only souls use SoulId.
TypeResInfoBig T_WishingWellItem::Reward(int count) const {
    return Type == Wish_Soul ? TypeResInfoBig{GoodsKind::HeroSoul, SoulId, count}
                             : TypeResInfoBig{GoodsKind::Item, PropId, count};
}

const T_WishingWellTheme* StaticDB::GetWishingWellTheme(u8 theme) { return _loadWishingWellInfo(s_themes)[theme]; }

const T_WishingWellItem* StaticDB::GetWishingWellItem(u8 theme, u16 mark) {
    const T_WishingWellTheme* found = GetWishingWellTheme(theme);
    return found ? First(found->Items, &T_WishingWellItem::Mark, mark) : nullptr;
}

// Takes the wishes already made: 0 gives 0, 1 gives SecondTime, 2 or more ThirdTime. The bare call
// loads the file before the statics are read.
int StaticDB::GetWishingPropNum(int wishes) {
    _loadWishingWellInfo();
    return wishes == 0 ? 0 : wishes == 1 ? s_second : s_third;
}

int StaticDB::GetWishesADay() { return _loadWishingWellInfo(s_total); }
u8 StaticDB::GetWishingWellVersion() { return _loadWishingWellInfo(s_version); }
