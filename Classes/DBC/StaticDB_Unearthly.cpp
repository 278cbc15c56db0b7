/*
 * Loads the tables of the card battle and links them: cards to their hero, soldier or spell, and
 * stages to the enemy's cards and their own chapter. The getters hand out the static containers
 * through the DataFile that fills them, so code that reads a static directly may find it unfilled.
 * The chapter load asks for cards through GetUnearthlyCardInfo and keeps pointers into that table.
 * Neither the cards nor the chapters may therefore move once filled.
 */
#include "Classes/DBC/StaticDB_Unearthly.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "xml/Tinyxml_loader.h"

// ---- cards

static Table<&T_UnearthlyCard::ID> s_cards;

static DataFile _loadUnearthlyCards("kq_data/Unearthly_Card.xml", [](XmlRow root) {
    constexpr int Cards = 1;
    // The first non-empty list of MoldType 1 wins; later ones are skipped.
    for (XmlRow list : root)
        if (int(list("MoldType")) == Cards && s_cards.empty()) s_cards.read(list);
    for (auto& [id, card] : s_cards) {
        // Type decides which table this number belongs to, so at most one of the three pointers is
        // set.
        const u16 linked = u16(card.Dispose);
        if (card.Type == T_UnearthlyCard::Hero) card.hero = StaticDB::GetHeroInfo(linked);
        if (card.Type == T_UnearthlyCard::Soldier) card.soldier = StaticDB::GetSoldierInfo(linked);
        if (card.Type == T_UnearthlyCard::Spell) card.magic = StaticDB::GetMagicInfo(linked);
    }
});

const std::map<u16, T_UnearthlyCard>& StaticDB::GetUnearthlyCards() { return _loadUnearthlyCards(s_cards); }
const T_UnearthlyCard* StaticDB::GetUnearthlyCardInfo(u16 card) { return _loadUnearthlyCards(s_cards)[card]; }

std::string T_UnearthlyCard::GetIconSmall() const { return FormatText("icon/Unearthly/%d.png", {ID}); }

// A hero or soldier card whose record is missing also ends with "", so an empty result does not
// prove a spell.
std::string T_UnearthlyCard::GetIconAll() const {
    if (hero) return GetHeroPortrait(*hero);
    return soldier ? soldier->Icon : "";
}

// ---- levels of cards

static Table<&T_UnearthlyCardLvlInfo::Quality> s_levels;
static DataFile _loadUnearthlyLevels("kq_data/Unearthly_CardLevel.xml", [](XmlRow root) { s_levels.read(root); });

// Looks at each row, so their order in the file does not matter; 0 if there are none.
u16 T_UnearthlyCardLvlInfo::GetMaxLevel() const {
    u16 most = 0;
    for (const T_UnearthlyCardLvl& level : levels) most = std::max(most, level.Level);
    return most;
}

const T_UnearthlyCardLvlInfo* StaticDB::GetUnearthlyCardLvlInfo(u8 quality) {
    return _loadUnearthlyLevels(s_levels)[quality];
}
const T_UnearthlyCardLvl* StaticDB::GetUnearthlyCardLvl(u8 quality, u8 level) {
    const T_UnearthlyCardLvlInfo* info = GetUnearthlyCardLvlInfo(quality);
    return info ? First(info->levels, &T_UnearthlyCardLvl::Level, level) : nullptr;
}

// ---- chapters and their stages

static T_UnearthlyRules s_rules;
static std::vector<T_UnearthlyChapterInfo> s_chapters;

using Troops = std::map<i32, std::set<u16>>;  // the cards that each group sends

static Troops readTroops() {
    Troops troops;
    const auto document = Tinyxml_loader::LoadTiXmlCodument("kq_data/Unearthly_Troops.xml");
    for (XmlRow group : document ? XmlRow(*document) : XmlRow())
        for (XmlRow troop : group) troops[group("ID")].insert(u16(troop("SoldierID")));
    return troops;
}

// LimitID holds pairs of limit type and value: 1 with 7 and 2 with 30 give LimitType1 = 7 and
// LimitType2 = 30.
static void readKind(XmlRow row, const Troops& troops, T_UnearthlyKindInfo& kind) {
    const std::map<i32, i32> limits = row("LimitID").pairs();
    kind.LimitType1 = u16(ValueOf(limits, 1));
    kind.LimitType2 = u16(ValueOf(limits, 2));
    // Buildings may send the same card. The set keeps one of each, sorted by id: {5, 9} and {9, 2}
    // become 2, 5, 9.
    std::set<u16> cards;
    for (XmlRow building : row)
        if (const std::set<u16>* sent = Find(troops, building("BuildTroops"))) cards.insert(sent->begin(), sent->end());
    for (u16 id : cards)
        if (const T_UnearthlyCard* card = StaticDB::GetUnearthlyCardInfo(id)) kind.Cards.push_back(card);
}

static DataFile _loadUnearthlyChapters("kq_data/Unearthly.xml", [](XmlRow root) {
    const Troops troops = readTroops();
    s_rules = Read<T_UnearthlyRules>(root);
    s_chapters = kids(root);
    // Records and rows are walked side by side, so kids() must have made them from the same rows
    // in the same order. The back pointers are set only now, when the vectors have their final
    // size.
    auto chapter = s_chapters.begin();
    for (XmlRow row : root) {
        auto kind = chapter->Kinds.begin();
        for (XmlRow stage : row) {
            kind->Chapter = &*chapter;
            chapter->MaxKindId = std::max(chapter->MaxKindId, u32(kind->KindId));
            readKind(stage, troops, *kind++);
        }
        ++chapter;
    }
});

const T_UnearthlyRules& StaticDB::GetUnearthlyRules() { return _loadUnearthlyChapters(s_rules); }
const std::vector<T_UnearthlyChapterInfo>& StaticDB::GetUnearthlyChapters() {
    return _loadUnearthlyChapters(s_chapters);
}
const T_UnearthlyChapterInfo* StaticDB::GetUnearthlyChapterInfo(u16 chapter) {
    return First(GetUnearthlyChapters(), &T_UnearthlyChapterInfo::ChapterID, chapter);
}
// Searches across chapters, so a KindId used twice yields the stage of the earlier chapter.
const T_UnearthlyKindInfo* StaticDB::GetUnearthlyKindInfo(u16 kind) {
    for (const T_UnearthlyChapterInfo& chapter : GetUnearthlyChapters())
        if (const T_UnearthlyKindInfo* found = First(chapter.Kinds, &T_UnearthlyKindInfo::KindId, kind)) return found;
    return nullptr;
}
