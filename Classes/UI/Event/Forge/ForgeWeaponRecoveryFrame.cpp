/*
 * Shows what finished weapons sell for, how many the player holds and when the prices change.
 * Opening the screen and the end of the countdown both request the weapon info; the answer is
 * copied to m_info and drawn from there, while the answer to a sale changes just the number held.
 * Selling itself happens in ForgeWeaponSellFrame. New prices can be had earlier for a token, or
 * for nothing while m_info.isFree is set. The resources at the top come from
 * ActivityExForgeSubFrame.
 */
#include "Classes/UI/Event/Forge/ForgeWeaponRecoveryFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Forge.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/Forge/ActivityExForgeSubFrame.h"
#include "Classes/UI/Event/Forge/ForgeTaskFrame.h"
#include "Classes/UI/Event/Forge/ForgeWeaponSellFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

constexpr u16 Tokens = 158;

void ForgeWeaponRecoveryFrame::_initUI() {
    Click("CanvasHead.BtnClose", [this] { Close(false); });
    for (const char* plus : {"#ImgAdd1", "#ImgAdd2"}) Click(plus, [] { ForgeTaskFrame::m_pThis->Show(true); });
    Click("CanvasMain.BtnInfo", [this] {
        PlayClickSound();  // even if the button itself is silent
        _toggleInfo();
    });
    Click("CanvasMaskClick", &ForgeWeaponRecoveryFrame::_toggleInfo);
    Click("CanvasMain.BtnRefresh", &ForgeWeaponRecoveryFrame::_refresh);
    const std::vector<T_ForgeItem>& items = StaticDB::GetForgeConfig().items;
    // The layout has a fixed number of rows, and the configuration may hold fewer items, so the
    // smaller number counts.
    for (int i = 0; i < std::min(ForgeWeapons, int(items.size())); ++i) {
        Click(FormatText("CanvasMain.CanvasItems.CanvasItemWeapon_%d.BtnSell", {i}), [this, i] { _sell(i); });
        auto& row = *Get<D_Canvas>(FormatText("CanvasInfo.CanvasPriceCell_%d", {i}));
        // A layout with pictures of its own names the weapon here, in whatever order they stand.
        const T_ForgeItem* named = StaticDB::GetForgeItem(u16(row.Get("LabelPriceMax")->getTag()));
        // Without a known ID in the tag, the rows follow the order of the configuration.
        const T_ForgeItem& item = named ? *named : items[size_t(i)];
        if (row.GetControl("ImgIcon")) row.Image("ImgIcon", "ui/res/Forge/a%d.png", item.ID);
        row.Text("LabelPriceMax", "%d", item.GetHighestPrice());
    }
}

void ForgeWeaponRecoveryFrame::_initData() {
    constexpr int Fire = 551;
    // An end kept from an earlier opening may have passed, and would bring the notice of new
    // prices before the answer is here.
    m_end = 0;
    Listen(SecondPassed, &ForgeWeaponRecoveryFrame::_update);
    Listen(SessionResumed, [] { RequestAcForgeWeaponInfo(0, 0); });  // new prices or a sale may have gone unseen
    Listen(ForgeTasksMarked, [this](bool) {                          // tasks bring tokens, and open over this screen
        // The tokens are kept twice: the refresh button goes by m_info, the number at the top by
        // the event's state. The copy keeps the two equal.
        m_info.tokens = ActivityExForgeSubFrame::m_pThis->GetForgeInfo().tokens;
        _showResources();
        _showRefresh();
    });
    RequestAcForgeWeaponInfo(0, 0);
    // The cells stay hidden until _showWeapons knows what to put into them.
    Get<D_Canvas>("CanvasMain.CanvasItems")
        ->ForEach("CanvasItemWeapon_%d", 0, ForgeWeapons - 1, [](D_Canvas& cell, int) { cell.setVisible(false); });
    Visible({{"CanvasMaskClick", false}, {"CanvasInfo", false}});
    _showResources();
    _stopUIEffect("CanvasEffect");
    _playUIEffect(Fire, "CanvasEffect");
}

void ForgeWeaponRecoveryFrame::Close(bool animated) {
    if (IsShow()) _stopUIEffect("CanvasEffect");
    FormBase2::Close(animated);
}

// The server sends new prices only once; until they come, the countdown rests.
void ForgeWeaponRecoveryFrame::_update(float) {
    enum { PricesChange = 2818 };
    if (!IsShow() || !m_end) return;
    const u32 left = u32(TimeLeft(m_end));
    Text("CanvasMain.LabelTime", left ? FormatTimeWith2Unit(left, false) : "0s");
    if (left) return;
    // Cleared before the request, so that the next ticks return early and neither the request nor
    // the notice is repeated.
    m_end = 0;
    RequestAcForgeWeaponInfo(0, 0);
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, PricesChange);
    AlertSimpleFrame::m_pThis->SetButtonCloseVisible(false);
}

void ForgeWeaponRecoveryFrame::_showResources() {
    const MSG_RESP_AC_FORGE_INFO& forge = ActivityExForgeSubFrame::m_pThis->GetForgeInfo();
    Text("#LabelIcon1", "%d", int(forge.tokens));
    Text("#LabelIcon2", "%d", int(forge.hammers));
    Text("#LabelIcon3", "%d", i64(forge.currency));
}

void ForgeWeaponRecoveryFrame::_showWeapons() {
    Get<D_Canvas>("CanvasMain.CanvasItems")
        ->ForEach("CanvasItemWeapon_%d", 0, ForgeWeapons - 1, [this](D_Canvas& cell, int n) {
            const ForgeWeapon weapon = m_info.weapons[size_t(n)];
            const T_ForgeItem* item = StaticDB::GetForgeItem(weapon.id);
            // An unknown weapon leaves its cell as it is, which after opening means hidden.
            if (!item) return;
            cell.setVisible(true);
            cell.Image("ImgQuality", GetWeaponQualityBg(item->P1));
            cell.Image("ImgQuality1", Tool_GetIconBoxBKG(item->P1));
            cell.Image("ImgIcon", "ui/res/Forge/a%d.png", item->ID);
            cell.Text("LabelNum", "%d", int(weapon.held));
            ShowLacking(cell, "LabelNum", !weapon.held, {{255, 38, 38}});
            // The background depends on the range of the weapon's prices into which the current
            // one falls.
            cell.Image("ImgBgPrice", GetWeaponQualityBg2(item->GetRangeOf(weapon.price)));
            cell.Text("LabelPrice", "%d", int(weapon.price));
        });
}

void ForgeWeaponRecoveryFrame::_showRefresh() {
    auto& button = *Get<D_Canvas>("CanvasMain.BtnRefresh");
    button.Visible({{"ResImagePrice", !m_info.isFree}, {"Label", !m_info.isFree}});
    D_Control *free = button.GetControl("Free"), *caption = button.GetControl("LabelRefresh");
    // A layout with a Free label shows or hides that. In others the caption moves instead, to 26
    // when the refresh is free and to 11 when a price is shown.
    if (free) free->setVisible(m_info.isFree);
    if (caption && !free) caption->setPositionY(float(GetFixedPos(m_info.isFree ? 26 : 11)));  // below the price
    button.Text("Label", "x1");
    ShowLacking(button, "Label", m_info.tokens < 1, {{255, 38, 38}});
}

void ForgeWeaponRecoveryFrame::_toggleInfo() {
    const bool shows = !Get("CanvasInfo")->isVisible();
    Visible({{"CanvasMaskClick", shows}, {"CanvasInfo", shows}});
}

// The place counts within the server's answer, not within the configuration, so the button of a
// cell sells the weapon that _showWeapons drew there.
void ForgeWeaponRecoveryFrame::_sell(int place) {
    const ForgeWeapon weapon = m_info.weapons[size_t(place)];
    SetPopFrame(ForgeWeaponSellFrame::m_pThis);
    ForgeWeaponSellFrame::m_pThis->Show(weapon.id, weapon.held);
}

void ForgeWeaponRecoveryFrame::_refresh() {
    constexpr int NoToken = 2824;
    if (Refuse(!m_info.isFree && !m_info.tokens, NoToken)) return;
    // A free refresh has the price 0 and 1 as its second parameter, which makes the payment show
    // it as free and request it without a token. Otherwise the price is 1, the parameter 0, and
    // the text reads "1/5" if 5 tokens are left.
    PayAlertFrame::m_pThis->DoPay(Pay_Resource, m_info.isFree ? 0 : 1, PayAlert_BuyForgeWeapon,
                                  {Tokens, m_info.isFree, m_info.tokens}, this);
}

void ForgeWeaponRecoveryFrame::Server_RespAcForgeWeaponInfo(const MSG_RESP_ACFORGE_WEAPONINFO* message) {
    if (!IsShow()) return;
    Refuse(message->result == Forge_Over, Phrase::HasEnded);
    // An error closes the screen, with one exception: if the answer is marked isRefreshed and the
    // event is not over, the screen stays with its old prices and countdown.
    if (message->result && (message->result == Forge_Over || !message->isRefreshed))
        return FrameManager::m_pThis->EndScreen(this);
    if (message->result) return;
    // A copy is kept, because later sales and new tokens change it.
    m_info = *message;
    // The answer gives the seconds that remain. Turned into a point in server time, the end does
    // not shift if a tick is late or missed.
    m_end = ServerNow() + m_info.seconds;
    _showWeapons();
    _showRefresh();
    _showResources();
    _update(0);
}

void ForgeWeaponRecoveryFrame::Server_RespAcForgeWeaponSell(const MSG_RESP_ACFORGE_WEAPON_SELL* message) {
    // If the prices have changed, nothing was altered here, so the screen is left as it is.
    if (!IsShow() || message->result == Forge_PricesChanged) return;
    Refuse(message->result == Forge_Over, Phrase::HasEnded);
    if (message->result) return FrameManager::m_pThis->EndScreen(this);
    // The server tells how many are left, and that number replaces the old one. Nothing is
    // subtracted here, so the same answer twice does no harm.
    for (ForgeWeapon& weapon : m_info.weapons)
        if (weapon.id == message->weapon) weapon.held = message->left;
    _showWeapons();
    _showResources();
}
