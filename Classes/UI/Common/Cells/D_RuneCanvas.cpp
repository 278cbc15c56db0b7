/*
 * Fills a cell with a rune or an inscription, keeping its data in m_data and its row of the level
 * table in m_level. Both SetRune forms end in the one that takes the whole data: it looks up the
 * level, draws either the known level or a placeholder, then writes the count and fits a ground
 * behind it. Refresh, RefreshWithNum2 and AddNum can change the count afterwards without drawing
 * the picture again. A tap acts on what m_data holds at that moment, so these calls also decide
 * whether it reaches the callback or the item's popup.
 */
#include "Classes/UI/Common/Cells/D_RuneCanvas.h"

#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "uitoolkit/D_CustomCache.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"

static CRegist<D_RuneCanvas> s_regist("RuneCanvas.xml", {"ImageCover", "ImageSubLevel", "ImageNumBg", "LabelNum2"});

void D_RuneCanvas::SetRune(u16 id, int count, int currency, int ownedCount, u32 isRune) {
    // A given count is also the upper limit for AddNum: a cell set with 5 can go down and come
    // back to 5, but not to 6. A negative count leaves it without a bound.
    SetRune({.id = id,
             .count = count,
             .cap = count < 0 ? T_RuneCustomData::NoBound : count,
             .ownedCount = ownedCount,
             .currency = currency,
             .isRune = isRune});
}

void D_RuneCanvas::SetRune(T_RuneCustomData data, bool shortage) {
    m_data = data;
    m_level = StaticDB::GetRunesLvlInfoById(data.id);
    setVisible(true);
    // This comes before _draw, which decides about "ImageSubLevel" again and hides it for what
    // isn't an inscription.
    SetLevelVisible(m_level);
    m_level ? _draw(*m_level) : _drawPlace();
    if (IsTouchEnable()) SetClickEnabled(true);
    // _draw may have replaced a count or a price of -1 by the one in the table, so the count is
    // written only after it.
    shortage ? RefreshWithNum2() : Refresh(m_data.count, m_data.ownedCount, true);
    // The ground takes its size and visibility from the label, which therefore has to hold its
    // final text.
    _groundCount();
}

// The count's second font can only be read on a dark ground.
void D_RuneCanvas::_groundCount() {
    auto* count = Get<D_Label>("LabelNum");
    D_Control* ground = Get("ImageNumBg");
    const bool isShown = IsArial() && count->isVisible();
    ground->setVisible(isShown);
    if (!isShown) return;
    const float scale = D_UI::m_pThis->GetFixedScale(), width = count->getFontContentSize().width;
    ground->setContentSize({width + 8 * scale, count->getFontContentSize().height - 4 * scale});
    // The text is taken to end at the label's right edge. At scale 1, a text 20 wide gets a ground
    // 28 wide that begins 4 before it, which leaves 4 over on either side.
    ground->setPosition(
        {count->getPositionX() + float(count->_width()) - width - 4 * scale, count->getPositionY() - 2 * scale});
}

void D_RuneCanvas::_draw(const T_EquipmentLvlInfo& level) {
    enum { InscriptionChange = 1, RuneChange = 2 };
    const T_ItemInfo* row = StaticDB::GetItemDBInfo(m_data.id);
    const bool isInscription = row && row->kind == ItemKind_Posy;
    // The table's count is used only if an owned count was given to compare it with; otherwise -1
    // stays and Refresh hides the number.
    if (m_data.ownedCount >= 0 && m_data.count == -1) m_data.count = level.RuneNum;
    if (m_data.currency == -1)
        m_data.currency =
            i32(StaticDB::GetRunesChangeCurrency(isInscription ? InscriptionChange : RuneChange, level.level));
    // The table overrides the caller's isRune here. The caller's value matters only for
    // _drawPlace, which has no row to ask.
    m_data.isRune = level.owner ? u32(level.owner->RunesType) : 0;
    if (m_data.isRune)
        Image("ImageIcon", "icon/Runes/%d.png", level.Icon);
    else
        Image("ImageIcon", "icon/Posy/%d.png", level.Icon);
    Visible({{"ImageCover", !m_data.isRune && !isInscription}, {"ImageSubLevel", !m_data.isRune && isInscription}});
    if (isInscription) Image("ImageSubLevel", "ui/res/hero/posy_pos_%d.png", level.position);
    Text("LabelLevel", "%d", level.level);
}

// Draws an empty place, or a rune that isn't known yet.
void D_RuneCanvas::_drawPlace() {
    // The first index is the kind, the second whether there is an id. EmptySlot isn't 0, so an
    // empty place takes the second picture and an unknown rune, with id 0, the first.
    constexpr const char* Pictures[2][2] = {{"icon/Posy/000.png", "ui/res/HeroNew/spar_06.png"},
                                            {"ui/res/hero/runesques.png", "ui/res/hero/runes_item_ept_new.png"}};
    Image("ImageIcon", Pictures[m_data.isRune != 0][m_data.id != 0]);
    Visible("ImageCover", !m_data.isRune);
}

void D_RuneCanvas::SetLevelVisible(bool visible) {
    for (const char* badge : {"ImageLevel", "LabelLevel", "ImageSubLevel"}) Visible(badge, visible);
}

// ---- counts

void D_RuneCanvas::Refresh(int count, int ownedCount, bool split) {
    m_data.count = count;
    m_data.ownedCount = ownedCount;
    // An owned count of -1 means that none is known, and so isn't short. With 2 owned of 5, split
    // writes "/5" and "2" into two labels and otherwise "2/5" goes into one; with 5 or more owned,
    // just "5" is shown.
    const bool isShort = ownedCount >= 0 && ownedCount < count;
    Visible({{"LabelNum", count >= 0}, {"LabelNum2", isShort && split}});
    Text("LabelNum",
         isShort ? FormatText(split ? "/%d" : "%d/%d", {split ? count : ownedCount, count}) : std::to_string(count));
    if (isShort && split) {
        auto *needed = Get<D_Label>("LabelNum"), *held = Get<D_Label>("LabelNum2");
        held->SetText(ownedCount);
        // The owned count stands left of the needed one, so both texts must be set before their
        // widths are measured.
        held->setPositionX(float(_width()) - needed->getFontContentSize().width - held->getFontContentSize().width -
                           3 * D_UI::m_pThis->GetFixedScale());
    }
    SetGray(count == 0);
}

void D_RuneCanvas::RefreshWithNum2() {
    Visible({{"LabelNum", true}, {"LabelNum2", false}});
    Text("LabelNum", "%d", m_data.ownedCount);
    SetGray(m_data.ownedCount < m_data.count);
}

int D_RuneCanvas::AddNum(int delta) {
    const int before = m_data.count;
    // The sum is made in 64 bits so that a large delta can't overflow before it is clamped. From 3
    // with a cap of 5, a delta of 4 gives 5 and returns 2. The -1 drops the owned count.
    Refresh(int(std::clamp<i64>(i64{before} + delta, 0, m_data.cap)), -1, true);
    return m_data.count - before;
}

void D_RuneCanvas::Clear() {
    // The price survives, while the other data go back to their defaults. The callback and the
    // click state aren't touched.
    m_data = {.currency = m_data.currency};
    setVisible(false);
}

// ---- touches

void D_RuneCanvas::SetClickEnabled(bool on) {
    // Setting the same state twice does nothing, so filling a cell repeatedly doesn't append the
    // click handler again.
    if (std::exchange(m_clickable, on) == on) return;
    SetTouchEnable(on);
    on ? AppendEvent(Evt_Click, {this, &D_RuneCanvas::_onClick}) : RemoveAllEvent();
}

void D_RuneCanvas::_onClick(D_Control*) {
    if (!m_data.id) return;
    PlayClickSound();
    // The callback is called through a copy, so it may replace m_callback, or even destroy the
    // cell, while it runs.
    if (m_callback && m_data.ownedCount != -1 && m_data.ownedCount < m_data.count) return Callback(m_callback)(this);
    ItemInfoPopFrame::m_pThis->Show(m_data.id);
}
