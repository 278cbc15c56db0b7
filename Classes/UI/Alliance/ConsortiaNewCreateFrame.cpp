/*
 * Runs one window for two tasks: founding an alliance, or changing the settings of the player's
 * own. Which one it is follows from isFounding, which reads the player's alliance data anew at
 * each call. _create checks the input and then either opens a payment or sends at once; both kinds
 * of payment come back through DoCreateConsortia, which checks again before sending. m_banner is
 * the choice in the window and m_before the alliance's banner as last seen, so that a change made
 * elsewhere can be told from the player's own choice.
 */
#include "Classes/UI/Alliance/ConsortiaNewCreateFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewFlagsFrame.h"
#include "Classes/UI/Alliance/MyConsortiaRenameFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_EditBox.h"

constexpr int NoBanner = -1;
constexpr const char* Cost = "CanvasMain.CanvasBody.CanvasCost";

// The price of the banner is added to that of the missing coins.
static int creditFor(const T_PayOrder& order) { return order.credit + order[0]; }

// Shows the same sum that found checks later. If the missing coins cost 50 and the banner 200, the
// price is 250, and a player with 240 lacks credit.
static void showWhole(const T_PayOrder& order, T_ShownPrice& price) {
    price.text = std::to_string(creditFor(order));
    price.isLacking = GetMainPlayer()->GetCredit() < creditFor(order);
}

static void found(T_PayOrder& order) {
    // The alert's callback is removed before either outcome, so that closing the alert later
    // doesn't run it.
    AlertFrame::m_pThis->setCloseCallBack({});
    HasCredit(creditFor(order)) ? ConsortiaNewCreateFrame::m_pThis->DoCreateConsortia() : order.Drop();
}

// The order for founding carries the banner's price as order[0], so one payment covers both. The
// order for a banner alone has nothing to add and goes straight on.
static const PayTypes s_payments({
    {PayAlert_FoundAlliance, {.price = showWhole, .checksCredit = true, .pay = found, .showsCaller = true}},
    {PayAlert_AllianceBanner, {.pay = [](auto&) { ConsortiaNewCreateFrame::m_pThis->DoCreateConsortia(); }}},
});

static const MSG_RESP_CONSORTIAMYSELF& own() { return *GetMainPlayer()->GetConsortiaMySelf(); }
static bool isFounding() { return own().consortiaId == MSG_RESP_CONSORTIAMYSELF::None; }

// Sending the former banner along with other changes would lose one that has just been paid for.
static const OnConsortiaNews s_settings({News_Settings}, [](const auto&) {
    if (auto* screen = ConsortiaNewCreateFrame::m_pThis.Shown()) screen->FollowBanner();
});

// The windows for the flag and the name open above this one; RiseToTop takes over their results
// once they are popped.
void ConsortiaNewCreateFrame::_initUI() {
    Click("#ButtonFlag", [this] { ConsortiaNewFlagsFrame::m_pThis->Show(m_banner, true); });
    Click("#ImageName", [this] { MyConsortiaRenameFrame::m_pThis->Show(this); });
    Click("#ButtonCreate", &ConsortiaNewCreateFrame::_create);
    _bindCheckBoxClick("CanvasMain.CanvasBody.CheckBox", {}, false);
}

void ConsortiaNewCreateFrame::_initData() {
    constexpr int Found = 36002, Settings = 1701;
    // Remembered at opening, so that FollowBanner reacts only to changes made from now on.
    m_before = own().bannerId;
    Listen(ResourceChanged, [this] { _refreshButtonCreate(); });
    TextId("CanvasMain.LabelTitle", isFounding() ? Found : Settings);
    // The name can be typed only while founding. Later the picture beside it opens the window for
    // renaming instead.
    Get<D_EditBox>("CanvasMain.CanvasBody.EditBoxName")->SetEditEnable(isFounding());
    Get("#ImageName")->SetTouchEnable(!isFounding());
    if (isFounding())
        _fillContent(NoBanner, "", "", 0, false);
    else
        _fillContent(own().bannerId, own().name(), own().notice(), own().joinPower, own().needAudit == 1);
    _refreshButtonCreate();
}

void ConsortiaNewCreateFrame::_fillContent(int banner, const std::string& name, const std::string& notice,
                                           u32 joinPower, bool needAudit) {
    _refreshFlag(banner);
    const auto type = [this](const char* box, const std::string& text) {
        const std::string path = std::string("CanvasMain.CanvasBody.") + box;
        Text(path, text);
        ShowRoom(*this, path);
    };
    type("EditBoxName", name);
    type("EditBoxNotice", notice);
    // A power of 0 is shown as an empty box, and _send reads an empty box as 0 again, so the value
    // survives an unchanged edit.
    type("EditBoxPower", joinPower ? std::to_string(joinPower) : "");
    _setCheckBoxSelected("CanvasMain.CanvasBody.CheckBox", needAudit);
}

void ConsortiaNewCreateFrame::_refreshFlag(int banner) {
    // An id that the static data doesn't know becomes NoBanner. Callers run _refreshButtonCreate
    // afterwards, because the price and the enabled button depend on m_banner.
    m_banner = StaticDB::GetCorpsBannerInfo(banner) ? banner : NoBanner;
    ShowBanner(*this, "#ImageFlag", m_banner);
    Visible("CanvasMain.CanvasFlag.ImageAdd", m_banner == NoBanner);
}

void ConsortiaNewCreateFrame::FollowBanner() {
    // Stores the new id and compares the old one in a single step. With 3 remembered and 5 now
    // set, 5 is stored and shown; the next call finds 5 equal to 5 and leaves the window alone.
    if (std::exchange(m_before, own().bannerId) == own().bannerId) return;  // what the player has chosen stays
    _refreshFlag(own().bannerId);
    _refreshButtonCreate();
}

// If the present banner had a price, changing it is free.
int ConsortiaNewCreateFrame::_bannerPrice() {
    const T_CorpsBannerInfo* banner = StaticDB::GetCorpsBannerInfo(m_banner);
    const T_CorpsBannerInfo* before = isFounding() ? nullptr : StaticDB::GetCorpsBannerInfo(own().bannerId);
    // While founding, before is null and the full price counts. Later, going from a free banner to
    // one of 200 costs 200, but from one of 100 it costs 0. Keeping the present banner is free
    // too, and a negative price counts as 0.
    return banner && banner != before && (!before || before->Cash <= 0) ? std::max(banner->Cash, 0) : 0;
}

void ConsortiaNewCreateFrame::_refreshButtonCreate() {
    constexpr int Found = 36002;
    D_Canvas& cost = *Get<D_Canvas>(Cost);
    const int price = _bannerPrice();
    // The coins belong to founding only, the credit to a banner with a price. Canvas appears only
    // when both amounts do.
    cost.Visible({{"ResImage1", isFounding()},
                  {"Label", isFounding()},
                  {"Canvas", isFounding() && price},
                  {"ResImage2", price > 0},
                  {"Label2", price > 0}});
    cost.Price("Label", StaticDB::GetCorpsSettings().CreateMoney, GetMainPlayer()->GetMoney());
    cost.Price("Label2", price, GetMainPlayer()->GetCredit());
    // The row is centred after its parts have been shown or hidden and the amounts written, since
    // both change its width.
    CentreRow(&cost, 0);
    TextId("#ButtonCreate.Label", isFounding() ? Found : Phrase::Ok);
    Enable("#ButtonCreate", m_banner != NoBanner);
}

// The checks stop at the first one that fails, so the player gets one message at a time. Lengths
// are in bytes, not characters, and a notice of exactly 256 still passes. An empty box for the
// power reads as 0 and passes as well.
bool ConsortiaNewCreateFrame::_isTyped() {
    constexpr size_t LongestNotice = 256;
    const auto* name = Get<D_EditBox>("CanvasMain.CanvasBody.EditBoxName");
    const std::string& notice = Get<D_EditBox>("CanvasMain.CanvasBody.EditBoxNotice")->GetText();
    const int power = atoi(Get<D_EditBox>("CanvasMain.CanvasBody.EditBoxPower")->GetText().c_str());
    return !Refuse(name->GetText().empty(), 34779) &&
           !Refuse(int(name->GetText().size()) > name->GetInputMaxLength(), 553) &&
           !Refuse(notice.size() > LongestNotice, 36033) && !Refuse(power < 0, 34232);
}

void ConsortiaNewCreateFrame::_create() {
    if (!_isTyped()) return;
    const int price = _bannerPrice(), money = StaticDB::GetCorpsSettings().CreateMoney;
    // Missing coins come first, and the banner's price travels along in the order instead of
    // needing a second payment. With enough coins only the banner is paid for, and with a price of
    // 0 the request goes out directly.
    if (isFounding() && GetMainPlayer()->GetMoney() < money)
        PayAlertFrame::m_pThis->DoPay(Pay_Money, money, PayAlert_FoundAlliance, {price});
    else if (price)
        PayAlertFrame::m_pThis->DoPay(Pay_Credit, price, PayAlert_AllianceBanner, {});
    else
        _send();
}

void ConsortiaNewCreateFrame::DoCreateConsortia() {
    // The payment answers later, when the window may be closed or the text changed, so both are
    // checked again; if either check fails, nothing is sent.
    if (IsShow() && _isTyped()) _send();
}

void ConsortiaNewCreateFrame::_send() {
    const auto typed = [this](const char* box) {
        return Get<D_EditBox>(std::string("CanvasMain.CanvasBody.") + box)->GetText();
    };
    // _isTyped has already refused negative numbers, so the cast keeps the value.
    const u32 power = u32(atoi(typed("EditBoxPower").c_str()));
    const bool needAudit = _isCheckBoxSelected("CanvasMain.CanvasBody.CheckBox");
    // The request for an edit carries no name, as renaming has its own window.
    if (isFounding())
        RequestCreateConsortia(typed("EditBoxName"), typed("EditBoxNotice"), m_banner, power, needAudit);
    else
        RequestEditConsortia(power, m_banner, typed("EditBoxNotice"), needAudit);
    FrameManager::m_pThis->PopFrame(this, true, true);
}

// The base class runs first and its result is returned on every path; the rest applies only if
// this window is now on top.
bool ConsortiaNewCreateFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = FormBase2::RiseToTop(above, popped);
    if (!_isTop()) return rises;
    // The player may have come to belong to an alliance while another window lay above, so the
    // name is locked again.
    if (!isFounding()) Get<D_EditBox>("CanvasMain.CanvasBody.EditBoxName")->SetEditEnable(false);
    if (popped == ConsortiaNewFlagsFrame::m_pThis.existing()) {
        // The flag window returns the id of the chosen banner. The price and the button have to
        // follow it.
        _refreshFlag(popped->GetReturnValue());
        _refreshButtonCreate();
    } else if (popped == MyConsortiaRenameFrame::m_pThis.existing()) {
        Text("CanvasMain.CanvasBody.EditBoxName", own().name());
    }
    return rises;
}
