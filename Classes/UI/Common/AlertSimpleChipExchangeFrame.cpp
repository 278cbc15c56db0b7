/*
 * Works out how many heroes or items the player can take and pay for, and sends the exchange
 * request for the picked count. Show and Show4SoulStone each set one of m_hero and m_codexHero and
 * clear the other, then hand room, chips and price to _offer, which sets up the picker and the
 * price. _exchange chooses the request by whether m_hero is set.
 */
#include "Classes/UI/Common/AlertSimpleChipExchangeFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/Player_HeroChips.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "localdata/UserSettings.h"
#include "uitoolkit/D_Canvas.h"

void AlertSimpleChipExchangeFrame::_initUI() {
    Click("CanvasMain.Button", &AlertSimpleChipExchangeFrame::_exchange);
    m_picker = Get<D_NumPickerCanvas>("CanvasMain.NumPickerCanvas");
    if (m_picker) m_picker->SetCallback([this](int count) { _showPrice(count); });
}

void AlertSimpleChipExchangeFrame::_initData() { SetTitleId(Phrase::Exchange); }

// The settings say whether heroes arrive as items.
void AlertSimpleChipExchangeFrame::Show(u16 hero, bool animated) {
    m_hero = hero;
    m_codexHero = 0;
    Show(animated);
    // The same setting picks the cell to show here and goes along with the request in _exchange.
    const bool asItem = g_ScreenMarks.heroMethod;
    Visible({{"CanvasMain.HeroNewCanvas", !asItem}, {"CanvasMain.ItemNewCanvas", asItem}});
    u32 room;
    if (asItem) {
        room = _showItem(CItemMgr::GetHeroPropMatchItemID(hero));
    } else {
        const T_HeroInfo* info = StaticDB::GetHeroInfo(hero);
        if (!info) return;
        if (auto* head = Get<D_HeroNewCanvas>("CanvasMain.HeroNewCanvas")) head->SetHero(info);
        TextId("CanvasMain.LabelName", info->NameID);
        // A full hero grid still counts as room for one, because _offer stops at a room of 0 and
        // would set neither price nor picker.
        room = std::max(1u, my<Player_Hero>()->GetEmptyHeroGridNum());
    }
    _offer(room, GetMainPlayer()->GetHeroClip(), StaticDB::GetHeroClipNum(hero), "icon/Assemble/Fragment.png");
}

void AlertSimpleChipExchangeFrame::Show4SoulStone(u16 hero, bool animated) {
    m_hero = 0;
    m_codexHero = hero;
    Show(animated);
    Visible({{"CanvasMain.HeroNewCanvas", false}, {"CanvasMain.ItemNewCanvas", true}});
    const T_HeroManualInfo* codex = StaticDB::GetHeroManualInfo(hero);
    if (!codex) return;
    _offer(_showItem(codex->Item), my<Player_HeroChips>()->GetHeroManualChip(hero), codex->ExchangeNum,
           "icon/Assemble/HeroStone.png");
}

// The room is StackNum less what the player holds, but at least 1: a StackNum of 99 with 30 held
// gives 69, with 99 held it gives 1. An unknown item gives 0, at which _offer stops.
u32 AlertSimpleChipExchangeFrame::_showItem(u16 item) {
    const T_ItemInfo* row = CItemMgr::GetItemDBInfo(item);
    if (!row) return 0;
    if (auto* cell = Get<D_ItemNewCanvas>("CanvasMain.ItemNewCanvas")) cell->SetItem(item);
    TextId("CanvasMain.LabelName", row->NameId);
    return u32(std::max(1, row->StackNum - CItemMgr::m_pThis->GetItemNumByID(item)));
}

void AlertSimpleChipExchangeFrame::_offer(u32 room, u32 held, u32 price, const char* picture) {
    if (!room) return;
    m_price = price;
    // A price of 0 makes nothing affordable and avoids a division by zero. With 250 chips held and
    // a price of 60 the player can afford 4, and the picker's limit is the smaller of that and the
    // room.
    const u32 affordable = price ? held / price : 0;
    if (m_picker) m_picker->SetPicker(std::min(room, affordable), 1, 1);
    if (D_Control* label = Get("#Label")) label->GetCanvas()->Image("CanvasImage.Image", picture);
    // Called directly, so that the label and the button are right even if the picker doesn't call
    // back. It needs m_price, which is set above.
    _showPrice(m_picker ? int(m_picker->GetValue()) : 1);
}

// At a price of 60, a count of 3 shows 180, while a count of 0 shows 60 with the button disabled.
void AlertSimpleChipExchangeFrame::_showPrice(int count) {
    Text("#Label", "%d", std::max(count, 1) * i64(m_price));  // who can't pay sees the price of one
    if (D_Control* label = Get("#Label")) CentreRow(label->GetCanvas(), 0);
    Enable("CanvasMain.Button", count > 0);
}

void AlertSimpleChipExchangeFrame::_exchange() {
    const int count = m_picker ? int(m_picker->GetValue()) : 0;
    if (m_hero)
        RequestBatchExchangeHeroChip(g_ScreenMarks.heroMethod, m_hero, count);
    else
        RequestHeroManualExchange(m_codexHero, u16(count));
    Close(true);
}
