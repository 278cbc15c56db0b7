/*
 * Shows a trader's goods, the time left and the player's diamonds and credit. Goods and time are
 * read from the season data whenever they are drawn. _initData subscribes to three events and
 * draws once: a passed second updates the time or closes the shop, a realm change rebuilds the
 * goods, and a resource change redraws the balances. A click on goods opens
 * InfinityRealmShopItemInfoFrame, where they can be bought.
 */
#include "Classes/UI/InfinityRealm/InfinityRealmShopFrame.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/InfinityRealm/InfinityRealmShopItemInfoFrame.h"
#include "Classes/UI/InfinityRealm/RealmParts.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/Lacking.h"

static const MSG_RESP_IR_SEASON_INFO& season() { return Player_InfinityRealm::m_pThis->GetSeason(); }

void InfinityRealmShopFrame::_initUI() {
    Click("#BtnClose", [this] { Close(false); });
    m_goods.Bind(this, "#ListBox", &InfinityRealmShopFrame::_fillGoods);
    m_goods.OnClick(this, [](auto*, D_Canvas&, const RealmGoods& goods, int place) {
        // The place goes along because the purchase names the goods by their position in this
        // list.
        InfinityRealmShopItemInfoFrame::m_pThis->Show(goods, place);
        return false;
    });
}

void InfinityRealmShopFrame::_initData() {
    Listen(SecondPassed, &InfinityRealmShopFrame::_update);
    Listen(RealmChanged, &InfinityRealmShopFrame::_refresh);
    Listen(ResourceChanged, &InfinityRealmShopFrame::_updateRes);
    _refresh();
    _showTime();  // the server may tell the time that the trader stays after his goods
}

// Rewards from before the shop opened are shown now.
void InfinityRealmShopFrame::Close(bool) {
    // A second call on a closed shop ends here, so ShowRewardInfo runs once for each closing. The
    // argument is ignored, and the window closes without animation.
    if (!IsShow()) return;
    FormBase2::Close(false);
    Player_InfinityRealm::m_pThis->ShowRewardInfo();
}

void InfinityRealmShopFrame::_refresh() {
    constexpr int Title = 195025;
    if (!IsShow()) return;
    TextId("#LabelTitle", Title);
    std::vector<RealmGoods> goods;
    // The bought mark is part of each entry, so a rebuild after a realm change also greys what was
    // bought meanwhile.
    for (const RealmGoods one : season().goods()) goods.push_back(one);
    m_goods.BindItemDatas(goods);
    _showWealth();
}

void InfinityRealmShopFrame::_update(float) {
    if (!IsShow()) return;
    // The shop closes at the first tick that finds no seconds left.
    season().shopSeconds ? _showTime() : Close(false);
}

void InfinityRealmShopFrame::_showTime() {
    constexpr float Gap = 6;
    Text("#CanvasTime.LabelTime", FormatTimeWith2Unit(season().shopSeconds, false));
    // Centred after the text is set, since a new text can change the row's width.
    CentreRow(Get<D_Canvas>("#CanvasTime"), Gap);
}

void InfinityRealmShopFrame::_updateRes(E_PlayerResType resource) {
    // Only these two balances are on display, so changes of other resources need no redraw.
    if (IsShow() && (int(resource) == ResourceType::Diamonds || int(resource) == ResourceType::Credit)) _showWealth();
}

void InfinityRealmShopFrame::_showWealth() {
    constexpr float Gap = 24;
    Text("#CanvasRes.Res1.Label", "%d", GetMainPlayer()->GetDiamond());
    Text("#CanvasRes.Res2.Label", "%d", GetMainPlayer()->GetCredit());
    CentreRow(Get<D_Canvas>("#CanvasRes"), Gap);
}

void InfinityRealmShopFrame::_fillGoods(D_Canvas& row, const RealmGoods& goods) {
    const T_InfinityRealmShop* offer = StaticDB::GetInfinityRealShopItem(goods.id);
    row.Visible("CanvasShop.LabelLimit", false);
    // Without a table entry there is neither an item nor a price to draw.
    if (!offer) return;
    const auto [kind, price] = offer->Value;
    row.Get<D_ItemNewCanvas>("CanvasShop.ItemCanvas")->SetTypeResInfoBig(offer->ItemID);
    row.Get<D_ResImage>("CanvasShop.CanvasRes.ImgRes")->SetResID(RewardTypeChangeResType(kind));
    ShowPrice(row, "CanvasShop.CanvasRes.Label", price, GetResNum(kind, 0), {{255, 38, 38}});
    // Bought goods stay in the list, greyed, so the places of the others don't shift.
    row.SetGray(goods.bought > 0);
}
