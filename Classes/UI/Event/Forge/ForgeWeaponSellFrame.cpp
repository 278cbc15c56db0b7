/*
 * Offers one kind of forge weapon for sale to the smith or to other players. Show stores the
 * weapon and the number held, _initData asks the server for prices, and the answer fills in the
 * smith's price and the list of offers. The picked number, m_count, stands behind every total and
 * every sell button, so a change of it goes through _showPrices. The answer to a sale brings the
 * number left, and _setHeld starts the picker again from there.
 */
#include "Classes/UI/Event/Forge/ForgeWeaponSellFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Forge.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Common/FrameManager.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/Lacking.h"

void ForgeWeaponSellFrame::Show(int weapon, int held) {
    // These are set before the form opens, because _initData reads the weapon for its request and
    // the number held for the picker.
    m_weapon = weapon;
    m_held = m_count = held;
    Show(true);
}

void ForgeWeaponSellFrame::_initUI() {
    // The smith's id and price are read at the tap, not captured here, because they arrive only
    // with the server's answer.
    Click("#BtnSell", [this](D_Control* button) { _sell(button, m_smith, m_price); });
    Get<D_NumPickerCanvas>("CanvasMain.CanvasLeft.NumPickerCanvas")->SetCallback([this](int count) {
        m_count = count;
        _showPrices();
    });
    m_offers.OnUpdate(this, &ForgeWeaponSellFrame::_updateOffer);
    m_offers.Bind(this, "CanvasMain.CanvasRight.ListViewItems", &ForgeWeaponSellFrame::_fillOffer);
    HideLeftovers({"Model"});
}

void ForgeWeaponSellFrame::_initData() {
    Listen(SessionResumed, [this] { Close(false); });  // a sale may have gone unseen: the screen below will show it
    if (auto* smith = dynamic_cast<D_Image*>(GetControl("CanvasMain.CanvasLeft.Img3")))
        smith->SetImageRect({80, 0, GetFixedSize(444), GetFixedSize(584)});
    // Until the answer comes the price is 0, which keeps #BtnSell disabled and makes _sell return.
    m_price = 0;
    m_offers.BindItemDatas({});
    Visible({{"CanvasMain.CanvasLeft.CanvsItem", false},
             {"CanvasMain.CanvasRight.CanvasEmpty", false},
             {"CanvasMain.CanvasRight.LabelLoading", true}});
    RequestAcForgeWeaponPrice(m_weapon);
    _setHeld(m_held);
}

void ForgeWeaponSellFrame::_setHeld(int held) {
    m_held = m_count = held;
    Get<D_NumPickerCanvas>("CanvasMain.CanvasLeft.NumPickerCanvas")->SetPicker(u32(held), u32(held), held ? 1 : 0);
    _showPrices();
}

void ForgeWeaponSellFrame::_showWeapon() {
    const T_ForgeItem* item = StaticDB::GetForgeItem(u16(m_weapon));
    if (!item) return;
    auto& cell = *Get<D_Canvas>("CanvasMain.CanvasLeft.CanvsItem");
    cell.Image("ImgQuality1", Tool_GetIconBoxBKG(item->P1));
    cell.Image("ImgIcon", "ui/res/Forge/a%d.png", item->ID);
    cell.Text("LabelNum", "%d", m_held);
    ShowLacking(cell, "LabelNum", !m_held, {{255, 38, 38}});
    // The background depends on the price, so m_price must be set before this method runs.
    cell.Image("ImgBgPrice", GetWeaponQualityBg2(item->GetRangeOf(m_price)));
    cell.Text("LabelPrice", "%d", m_price);
    cell.setVisible(true);
}

// ---- the price

void ForgeWeaponSellFrame::_showTotal(D_Canvas& where, const char* label, int price) {
    // Multiplied in 64 bits: a price of 50000 for 50000 weapons gives 2500000000, more than an int
    // can hold.
    const i64 total = i64{price} * m_count;
    where.Text(label, "+%d", total);
    ShowLacking(where, label, !total, {{255, 38, 38}, {118, 235, 47}});
}

void ForgeWeaponSellFrame::_showPrices() {
    _showTotal(*Get<D_Canvas>("CanvasMain.CanvasLeft.Canvas"), "Label1", m_price);
    Enable("#BtnSell", m_count > 0 && m_price);
    for (int i = 0; i < m_offers.Count(); ++i)
        if (D_Canvas* cell = m_offers.GetCellByIndex(i)) m_offers.UpdateItemCell(cell);
}

// Sets what depends on the offer alone. The total and the button's state also depend on m_count
// and are left to _updateOffer, so that moving the picker doesn't set avatars and clicks again.
void ForgeWeaponSellFrame::_fillOffer(D_Canvas& cell, const Offer& offer) {
    constexpr int Each = 2819;
    auto& row = *cell.Get<D_Canvas>("ForgeWeaponSellCellCanvas.CanvasMain");
    row.Get<D_AvatarCanvas>("CanvasHead")->SetAvatar(offer.head);
    row.Text("LabelName", offer.name);
    row.TextId("LabelValue2", Each, offer.price);
    // Buyer and price are copied into the handler, because the next answer replaces the offers.
    row.Click("BtnSell",
              [this, user = offer.user, price = offer.price](D_Control* button) { _sell(button, user, price); });
}

void ForgeWeaponSellFrame::_updateOffer(D_Canvas& cell, const Offer& offer) {
    auto& row = *cell.Get<D_Canvas>("ForgeWeaponSellCellCanvas.CanvasMain");
    _showTotal(row, "LabelValue1", offer.price);
    row.Enable("BtnSell", m_count > 0);
}

// Only one sale at a time, or a second buyer would be offered the weapon that the first has taken.
void ForgeWeaponSellFrame::_sell(D_Control* button, i64 buyer, int price) {
    if (!m_count || !price || Awaited::IsBy(m_clicked.get())) return;
    // Kept for two later uses: the next tap tests whether this button still awaits its answer, and
    // the answer lets the coin fly from it.
    m_clicked = button;
    RequestAcForgeWeaponSell(buyer, m_weapon, price, m_count);
}

// ---- answers

void ForgeWeaponSellFrame::Server_RespAcForgeWeaponPrice(const MSG_RESP_ACFORGE_WEAPON_PRICE* message) {
    // An answer for another weapon is dropped, but an error counts whatever weapon it names, since
    // it ends the screen.
    if (!IsShow() || (!message->result && message->weapon != m_weapon)) return;
    Refuse(message->result == Forge_Over, Phrase::HasEnded);
    if (message->result) return FrameManager::m_pThis->EndScreen(this);
    m_smith = message->smith;
    m_price = message->price;
    std::vector<Offer> offers;
    for (const ForgeOffer offer : message->offers())
        offers.push_back({offer.user, PlainText(TextOf(offer.name)), offer.head, offer.price});
    Visible({{"CanvasMain.CanvasRight.LabelLoading", false}, {"CanvasMain.CanvasRight.CanvasEmpty", offers.empty()}});
    m_offers.BindItemDatas(std::move(offers));
    _showWeapon();
    _showPrices();
}

void ForgeWeaponSellFrame::Server_RespAcForgeWeaponSell(const MSG_RESP_ACFORGE_WEAPON_SELL* message) {
    enum { PricesChanged = 2818 };
    if (!IsShow()) return;
    // Nothing is counted as sold here. The old offers stay until the player answers the alert, and
    // its callback asks for new prices.
    if (message->result == Forge_PricesChanged) {
        AlertSimpleFrame::m_pThis->Show(Phrase::Notice, PricesChanged, [this] {
            RequestAcForgeWeaponInfo(0, 0);
            RequestAcForgeWeaponPrice(m_weapon);
        });
        return AlertSimpleFrame::m_pThis->SetButtonCloseVisible(false);
    }
    if (message->result || message->weapon != m_weapon) return;
    // The reference is weak: if the tapped button is gone by now, no coin flies, but the numbers
    // below are still updated.
    if (D_Control* coin = m_clicked ? GetControl("Model") : nullptr)
        Fly(coin->Clone(), Get("CanvasMain"), m_clicked, Get("CanvasFlyEnd"));
    // Comes before _showWeapon, which prints m_held. With 2 left of 5, the picker and all totals
    // start again at 2; with 0 left, the sell buttons are disabled.
    _setHeld(message->left);
    _showWeapon();
}
