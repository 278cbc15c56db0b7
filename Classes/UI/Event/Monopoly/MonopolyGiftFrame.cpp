/*
 * Lists the packs from the config and lets the player take one for diamonds or for a video. How
 * many of each were bought comes from the server's info, so the rows are filled again whenever
 * DiamondsChanged or MonopolyChanged arrives. A click on a pack with a price goes to
 * PayAlertFrame; a pack without one is remembered in m_watched, and RequestByAds later asks the
 * server for it.
 */
#include "Classes/UI/Event/Monopoly/MonopolyGiftFrame.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/MiniGame/AppearInTurn.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Payment/PayType.h"
#include "Classes/UI/System/VideoLoadingFrame.h"

constexpr int Packs = 60;  // the kind of these packs in the shop for diamonds

static const MSG_RESP_AC_MONOPOLY_INFO& info() { return Player_Monopoly::m_pThis->GetMonopolyInfo(); }

// The ID is cut to a byte for the lookup, so two packs whose IDs differ by 256 would share one
// count.
static int boughtOf(const T_MonopolyGift& gift) {
    return ValueOf(BoughtOf(info().gifts, info().giftCount), u8(gift.ID));
}

void MonopolyGiftFrame::_initUI() { m_gifts.Bind(this, "#List", &MonopolyGiftFrame::_fillGift); }

void MonopolyGiftFrame::_initData() {
    Listen(DiamondsChanged, &MonopolyGiftFrame::Refresh);
    Listen(MonopolyChanged, &MonopolyGiftFrame::Refresh);
    std::vector<const T_MonopolyGift*> gifts;
    for (const T_MonopolyGift& gift : StaticDB::GetMonopolyConfig().gifts) gifts.push_back(&gift);
    m_gifts.BindItemDatas(std::move(gifts));
    // Until m_hasEntered is set, _fillGift lets the parts of each row appear in turn; afterwards
    // rows are filled without this.
    if (!m_hasEntered) RestUntilAllAppeared(*m_gifts.GetListBox(), [this] { m_hasEntered = true; });
    Refresh();
}

void MonopolyGiftFrame::Refresh() {
    if (!IsShow()) return;
    // _initData comes through here too, so a window opened outside the event closes itself.
    if (info().state != Monopoly_Open && info().state != Monopoly_LastDay) return Close(true);
    for (int i = 0; i < m_gifts.Count(); ++i)
        if (D_Canvas* row = m_gifts.GetCellByIndex(i)) m_gifts.UpdateItemCell(row);
}

void MonopolyGiftFrame::_fillGift(D_Canvas& cell, const T_MonopolyGift* gift, int place) {
    auto& row = *cell.Get<D_Canvas>("Item");
    // BuyNum 0 means no limit: left is then 0 as well, but the pack isn't sold out. With BuyNum 3
    // and 2 bought, the row shows 1/3; with 3 bought it shows 0/3 and the button is disabled.
    const int left = std::max(gift->BuyNum - boughtOf(*gift), 0);
    const bool isSold = gift->BuyNum && !left;
    row.TextId("Title", gift->TextId);
    row.Image("Gift.Img", "ui/res/EnemyActivity/box%d.png", gift->Icon);
    row.Rewards("Rewards", gift->rewards, {.gap = 10});
    row.Visible({{"Title", true},
                 {"Rewards", true},
                 {"Btn", true},
                 {"Dis", gift->Discount >= 1},
                 {"Num", gift->BuyNum},
                 {"Btn.Text", isSold},
                 {"Btn.Label", !isSold},
                 {"Btn.Icon", !isSold}});
    row.Text("Dis.Num", "%d%%", gift->Discount);
    row.Text("Num", "%d/%d", left, gift->BuyNum);
    row.Image("Btn.Icon", GetResIco(ResourceType::Diamonds));
    row.Text("Btn.Label", "%d", gift->Crystal);
    row.Enable("Btn", !isSold);
    row.Click("Btn", [this, gift] { _onClickItemButton(*gift); });
    if (!m_hasEntered) AppearInTurn(*m_gifts.GetListBox(), row, place, {"Title", "Dis.Num", "Num", "Rewards", "Btn"});
}

void MonopolyGiftFrame::_onClickItemButton(const T_MonopolyGift& gift) {
    constexpr int Placement = 16;
    if (!HasMailRoom()) return;
    if (gift.Crystal)
        return PayAlertFrame::m_pThis->DoPay(Pay_Diamond, gift.Crystal, PayAlert_BuyWithDiamonds,
                                             {gift.Crystal, Packs, info().activity, gift.ID});
    m_watched = gift.ID;
    VideoLoadingFrame::m_pThis->showAdsLoadFrame(Placement, [this] { m_watched = 0; });
}

void MonopolyGiftFrame::RequestByAds() {
    // Taking the ID out also clears it, so one video asks for one pack at most, and a call without
    // a remembered pack does nothing.
    if (const int gift = std::exchange(m_watched, 0))
        RespCrystalDiamondBuy(E_CrystalDiamondType(Packs), info().activity, gift);
}
