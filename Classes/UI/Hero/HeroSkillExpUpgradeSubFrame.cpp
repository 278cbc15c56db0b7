/*
 * Adapts the page that feeds exp to a hero so that it feeds his skill instead. The base class
 * drives the choosing and calls the overrides here for the foods on offer, the exp still missing,
 * the order of automatic choice and the bars. Foods are skill items and hero cards that the player
 * holds. The page shows the levels bought with exp apart from those that fate adds.
 */
#include "Classes/UI/Hero/HeroSkillExpUpgradeSubFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/UI/Hero/HeroSkillAlertFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"

// SkillItem is compared with an item's ItemType, HeroCard with its kind; the two fields aren't
// interchangeable.
constexpr int SkillItem = 1, HeroCard = 4;

// Asks for the level at the greatest possible exp, which is the last one the hero can learn.
static int highestLevel(const Hero& hero) { return StaticDB::GetHeroSkillLevel(hero.info->Id, UINT32_MAX); }

// Fates lead beyond the levels that can be learned.
static int lastToldLevel(u16 skill) {
    // Searches downwards for the first level with a record: if they end at 12, then 15, 14 and 13
    // fail and 12 is returned. Level 1 is returned without being checked.
    int level = 15;
    while (level > 1 && !StaticDB::GetSkillInfo(skill, u8(level))) --level;
    return level;
}

void HeroSkillExpUpgradeSubFrame::_beginUI() {
    HeroExpUpgradeSubFrame::_beginUI();
    Click("#CanvasSkill", &HeroSkillExpUpgradeSubFrame::_onClickCanvasSkill);
    // Derived pages bring their own layout, which may lack this button.
    if (!GetControl("#ButtonHero")) return;
    Click("#ButtonHero", [this] {
        if (!_isBusy()) HeroUpgradeFrame::m_pThis->Show(m_hero, Upgrade_SkillByHeroes, true);
    });
}

void HeroSkillExpUpgradeSubFrame::_onClickCanvasSkill() {
    if (const T_SkillInfo* skill = StaticDB::GetSkillInfo(m_hero->GetSkillId()))
        HeroSkillAlertFrame::m_pThis->Show(skill->Mark, skill->Lvl, lastToldLevel(skill->Mark), true);
}

void HeroSkillExpUpgradeSubFrame::GetSortedHeroes(std::vector<Hero*>& heroes) {
    HeroExpUpgradeSubFrame::GetSortedHeroes(heroes);
    // Heroes without a record go too, and the test for it must come first because the second one
    // reads the record.
    std::erase_if(heroes, [](const Hero* hero) { return !hero->info || hero->info->UnFight; });
}

void HeroSkillExpUpgradeSubFrame::_refresh(bool keepOffset) {
    const T_SkillInfo* skill = IsShow() && m_hero ? StaticDB::GetSkillInfo(m_hero->GetSkillId()) : nullptr;
    if (!skill) return;
    Image("#CanvasSkill.Image", "icon/skillnew/%s.png", skill->Icon.data());
    TextId("#CanvasExp.LabelName", skill->NameId);
    HeroExpUpgradeSubFrame::_refresh(keepOffset);
}

// ---- items and cards that teach the hero

int HeroSkillExpUpgradeSubFrame::_expOfHero(const T_HeroInfo& teacher) const {
    return teacher.Exp * (teacher.Mark == m_hero->info->Mark ? 2 : 1);
}

std::vector<HeroFood> HeroSkillExpUpgradeSubFrame::_getFoods() {
    std::vector<const T_ItemInfo*> items;
    CItemMgr::GetDBItemsByType(enumITEM_LOGICTYPE{1}, items);
    // Skill items come first, by rising quality; those of equal quality keep the order in which
    // they were fetched. The others follow by quality and then by id.
    std::ranges::stable_sort(items, {}, [](const T_ItemInfo* item) {
        const bool isOther = item->ItemType != SkillItem;
        return std::tuple(isOther, item->Quality, isOther ? item->Id : 0);
    });
    std::vector<HeroFood> foods;
    for (const T_ItemInfo* item : items) {
        const ItemInfo* held = CItemMgr::m_pThis->GetItemByID(item->Id);
        const T_HeroInfo* teacher = item->kind == HeroCard ? CItemMgr::GetItemMatchHeroDBInfo(item->Id) : nullptr;
        // A card gives the exp of its hero, an ordinary item gives its Data, and the rest give 0,
        // which keeps them out of the list.
        const int exp = teacher ? _expOfHero(*teacher) : item->kind == ItemKind_Ordinary ? item->Data : 0;
        if (held && held->count && exp > 0) foods.push_back({item->Id, held->count, exp});
    }
    return foods;
}

i64 HeroSkillExpUpgradeSubFrame::_calcNeedExpToMaxLevel() {
    return i64(StaticDB::GetHeroMaxSkillExp(m_hero->info->Id)) - m_hero->skillExp;
}

// Books come first, the best before the others; then cards.
std::vector<size_t> HeroSkillExpUpgradeSubFrame::_getAutoOrder() {
    std::vector<size_t> order = _listOrder();
    // Finds the end of the leading skill items, so that only they are reversed: books 1, 2, 3 and
    // cards 4, 5 become 3, 2, 1, 4, 5. This relies on the list having the books in front. An item
    // without a record ends the run as well.
    const auto cards = std::ranges::find_if(order, [this](size_t index) {
        const T_ItemInfo* item = StaticDB::GetItemDBInfo(u16(m_foods[index].id));
        return !item || item->ItemType != SkillItem;
    });
    std::reverse(order.begin(), cards);
    return order;
}

// ---- how far the chosen exp leads

void HeroSkillExpUpgradeSubFrame::_showExp(int add) {
    const u16 id = m_hero->info->Id;
    const u32 exp = u32(m_hero->skillExp) + u32(add);
    const int level = StaticDB::GetHeroSkillLevel(id, exp), highest = highestLevel(*m_hero);
    // At the highest level there is no next step, so the bar keeps the step before it: 4 of 10
    // asks for 4, 10 of 10 asks for 9, and 1 of 1 stays at 1.
    const int next = level < highest || level < 2 ? level : level - 1;
    _showBars(m_hero->skillExp, exp, StaticDB::GetHeroSkillUpgradeExp(id, u8(next)), add);

    auto* panel = Get<D_Canvas>("#CanvasExp");
    panel->Text("LabelLevel", "%d/%d", level, highest);
    const u32 extra = m_hero->GetAttr(Attr_FateSkillLevels, true);
    panel->Visible("LabelLevelPlus", extra > 0);
    panel->Text("LabelLevelPlus", "(+%d)", extra);
    PlaceAfter(panel->Get("LabelName"), panel->Get("LabelLevelPlus"), 5);
}

void HeroSkillExpUpgradeSubFrame::_playTargetEffect(u16 effect) {
    constexpr u16 Light = 421;
    HeroExpUpgradeSubFrame::_playTargetEffect(effect);  // a level that was fed before this page opened
    if (effect != Effect_Skill || !IsShow()) return;
    _lightBar();
    // Stopped first, so that a level gained while the light still plays starts it afresh.
    _stopUIEffect("#CanvasSkill.ImageFrame");
    _playUIEffect(Light, "#CanvasSkill.ImageFrame");
}
