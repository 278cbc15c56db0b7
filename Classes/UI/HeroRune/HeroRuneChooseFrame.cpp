/*
 * Lists the runes for one place of a hero and hands a tapped one to the detail window. Choosing a
 * level refills the list of runes, and opening chooses level 0.
 */
#include "Classes/UI/HeroRune/HeroRuneChooseFrame.h"

#include <numeric>

#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/UI/HeroRune/FavoriteRunes.h"
#include "Classes/UI/HeroRune/HeroRuneDetailFrame.h"
#include "Classes/UI/HeroRune/Inscription.h"

// The hero and the place are stored first, because filling the lists reads them. A null hero opens
// nothing.
void HeroRuneChooseFrame::Show(Hero* hero, u32 place, bool animated) {
    m_hero = hero;
    m_place = u8(place);
    if (hero) FormBase2::Show(animated);
}

void HeroRuneChooseFrame::Close(bool animated) {
    // The callback lasts for one opening, so SetCallback is needed again before the next.
    m_chosen = nullptr;
    FormBase2::Close(animated);
}

void HeroRuneChooseFrame::_initUI() {
    m_levels.OnClick(this, &HeroRuneChooseFrame::_chooseLevel);
    m_levels.Bind(this, "#ListBoxLevels", &HeroRuneChooseFrame::_fillLevel);
    m_runes.OnClick(this, &HeroRuneChooseFrame::_chooseRune);
    m_runes.Bind(this, "#ListBoxRunes", &HeroRuneChooseFrame::_fillRune);
}

void HeroRuneChooseFrame::_initData() {
    constexpr int HighestLevel = 10;
    LoadFavoriteRunes();
    std::vector<u8> levels(HighestLevel + 1);
    std::iota(levels.begin(), levels.end(), u8(0));
    m_levels.BindAndSelect(levels, 0);
}

bool HeroRuneChooseFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = FormBase2::RiseToTop(above, popped);
    HeroRuneDetailFrame* detail = HeroRuneDetailFrame::m_pThis;
    // Only a detail window that was just popped with the result Inlaid closes this one; after a
    // mere look at a rune the list stays.
    if (above != detail || popped != detail || detail->GetReturnValue() != HeroRuneDetailFrame::Inlaid) return rises;
    Close(false);
    return false;
}

// ---- levels

void HeroRuneChooseFrame::_fillLevel(D_Canvas& cell, u8 level) {
    cell.Visible("Label", level);
    if (!level) cell.Image("Image", "ui/res/HeroNew/icon_all.png");
    cell.Text("Label", "%d", level);
}

// Place 1 is limited by LvlMax1, place 0 by LvlMax. Without an inscription the limit is 0.
int HeroRuneChooseFrame::_highestRune() const {
    const T_InscriptionLvlInfo* now = Inscription(*m_hero).now;
    return !now ? 0 : m_place ? now->LvlMax1 : now->LvlMax;
}

bool HeroRuneChooseFrame::_chooseLevel(u8 level) {
    PlayClickSound();
    std::vector<ItemInfo> runes;
    CItemMgr::m_pThis->GetRunes(runes, m_place, level);
    // The pairs sort in descending order: a favourite with id 5 precedes an ordinary rune with id
    // 900, and within each group the higher id leads.
    std::ranges::sort(runes, std::greater(),
                      [](const ItemInfo& rune) { return std::pair(IsFavoriteRune(rune.id), rune.id); });
    Visible("#CanvasEmpty", runes.empty());
    std::vector<T_RuneCustomData> cells;
    for (const ItemInfo& rune : runes) cells.push_back({.id = rune.id, .count = rune.count});
    m_runes.BindItemDatas(cells);
    return true;
}

// ---- runes

void HeroRuneChooseFrame::_fillRune(D_Canvas& cell, const T_RuneCustomData& rune) {
    const T_EquipmentLvlInfo* level = StaticDB::GetRunesLvlInfoById(rune.id);
    cell.Get<D_RuneCanvas>("RuneCanvas")->SetRune(rune);
    // Grey doesn't block the tap: the detail window opens and can explain what is lacking.
    cell.SetGray(level && level->level > _highestRune());
    cell.Visible("C", IsFavoriteRune(rune.id));
}

bool HeroRuneChooseFrame::_chooseRune(const T_RuneCustomData& rune) {
    PlayClickSound();
    // The callback hears of the tap itself, before anything is inlaid.
    if (m_chosen) m_chosen(true, rune.id);
    HeroRuneDetailFrame::m_pThis->Show(m_hero, rune.id, true);
    return true;
}
