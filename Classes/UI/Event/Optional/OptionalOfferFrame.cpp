/*
 * Runs the screen where a player fills a pack and buys it. Choosing a tab calls _selGroup, which
 * clears the contents and redraws; the reward screen returns the new contents through SelReward.
 * _buy checks the state and opens the payment alert, whose callback sends the order through
 * _order. The packs themselves stay on the event's page, and _group looks up the current one at
 * each use, so the server's changes are seen. _group can be null, so it is checked before
 * _getState or _order runs.
 */
#include "Classes/UI/Event/Optional/OptionalOfferFrame.h"

#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Optional/ActivityExOptionalSubFrame.h"
#include "Classes/UI/Event/Optional/OptionalRewardFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"

constexpr int Tabs = 4;

void OptionalOfferFrame::Show(const MSG_RESP_AC_TAG_OPTIONAL_INFO* info) {
    m_info = info;
    // No id equals -1, so _initData picks the first pack.
    m_id = -1;
    Show();
}

const Optional_GroupInfo* OptionalOfferFrame::_group() const {
    return m_info ? ActivityExOptionalSubFrame::m_pThis->GetGroup(m_info->activity, m_id) : nullptr;
}

void OptionalOfferFrame::_beginUI() {
    BaseFrame::_beginUI();
    // Without a root there are no controls to set up.
    if (!GetRoot()) return;
    WriteTexts(*this, {{"FormCanvas.TimeTip", 1957}});
    Click("BackBtn", [this] { Close(false); });
    TouchOutside("BackBtn");
    Click("FormCanvas.Btn", &OptionalOfferFrame::_buy);
    Get<D_Canvas>("FormCanvas.ItemCanvas")->ForEach("Item_%d", 1, m_places, [this](D_Canvas& place, int n) {
        place.OnClick([this](D_Control*) {
            if (const Optional_GroupInfo* group = _group()) OptionalRewardFrame::m_pThis->Show(*group, m_chosen, this);
        });
        // Places count from 1 and chosen rewards from 0: place 3 explains m_chosen[2].
        place.Click("Item.InfoImg", [this, n] {
            if (const Optional_GroupInfo* group = _group()) ExplainChosen(*group, m_chosen, size_t(n - 1), this);
        });
    });
}

void OptionalOfferFrame::_initData() {
    m_isAwaited = false;
    Listen(SessionResumed, [this] {
        if (m_isAwaited) RequestAcTag(Events_Markets, m_info->activity, 0);  // an answer may have been lost
    });
    Listen({DiamondsChanged, CreditChanged}, [this] { _showPrices(); });
    const auto& groups = ActivityExOptionalSubFrame::m_pThis->GetOptionalGroupInfo(m_info->activity);
    if (const AC_Outline_Info* outline = ActivityExNewFrame::m_pThis->GetOutlineInfo(m_info->activity))
        Text("#LabelName", outline->Name());
    // Tabs beyond the list are hidden: with two packs, Item_3 and Item_4. The id is kept as the
    // tag, by which _selGroup finds the tab to highlight.
    Get<D_Canvas>("FormCanvas.GroupItems")->ForEach("Item_%d", 1, Tabs, [&](D_Canvas& tab, int n) {
        tab.setVisible(size_t(n) <= groups.size());
        if (size_t(n) > groups.size()) return;
        tab.Text("Label", groups[size_t(n - 1)].Name());
        tab.OnClick([this, id = int(groups[size_t(n - 1)].id)](D_Control*) { _selGroup(id); });
        tab.setTag(groups[size_t(n - 1)].id);
    });
    // A pack selected before stays selected. With an empty list -1 remains, and _selGroup hides
    // the button.
    _selGroup(m_id == -1 && !groups.empty() ? groups.front().id : m_id);
}

// After a full screen, such as a hero's, the pack still has what the player has chosen.
bool OptionalOfferFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool wasShown = IsShow();
    // Copied before the base call, which may run _selGroup and clear m_chosen.
    std::vector<int> chosen = m_chosen;
    const bool rises = BaseFrame::RiseToTop(above, popped);
    if (!wasShown && IsShow()) SelReward(std::move(chosen));
    return rises;
}

void OptionalOfferFrame::Reflash(int activity) {
    if (IsShow() && m_info && m_info->activity == activity) _fillAnew();
}

void OptionalOfferFrame::_selGroup(int id) {
    constexpr int Left = 1958;
    m_id = id;
    // The indices refer to the former pack's list and mean nothing in another.
    m_chosen.clear();
    m_isOrdered = false;
    Get<D_Canvas>("FormCanvas.GroupItems")->ForEach("Item_%d", 1, Tabs, [&](D_Canvas& tab, int) {
        tab.Visible({{"Bkg_s", tab.getTag() == id}, {"Bkg", tab.getTag() != id}});
    });
    const Optional_GroupInfo* group = _group();
    Visible({{"FormCanvas.Btn", group}, {m_left, group}});
    // Comes before the null check so that the places vanish when there is no pack.
    _showChosen();
    if (!group) return;
    // A limit of 3 with 4 bought gives 0, not -1.
    TextId(m_left, Left, std::max(group->limit - group->bought, 0));
    _showPrices();
    Update(0);
}

void OptionalOfferFrame::_showPrices() {
    const Optional_GroupInfo* group = _group();
    if (!group) return;
    HideLeftovers({"FormCanvas.Btn.PcIdCash"});
    if (_isForDiamonds(*group))
        Text("FormCanvas.Btn.Num", "%d", int(group->diamonds));
    else
        Price("FormCanvas.Btn.CangravCanvas.NumLabel", group->credit, GetMainPlayer()->GetCredit());
}

// ---- the pack's content

void OptionalOfferFrame::SelReward(std::vector<int> chosen) {
    m_chosen = std::move(chosen);
    _showChosen();
    Update(0);
}

void OptionalOfferFrame::_showChosen() {
    const Optional_GroupInfo* group = _group();
    Get<D_Canvas>("FormCanvas.ItemCanvas")->ForEach("Item_%d", 1, m_places, [&](D_Canvas& place, int n) {
        place.setVisible(group && n <= group->choices);
        if (group) ShowChosen(place, *group, m_chosen, size_t(n - 1));
    });
}

// ---- buying

OptionalOfferFrame::E_State OptionalOfferFrame::_getState() const {
    const Optional_GroupInfo* group = _group();
    if (group->bought >= group->limit) return SoldOut;
    if (group->wait) return Waits;
    return m_chosen.size() == group->choices ? Ready : NotChosen;
}

// Works from the current state and ignores the seconds, so Update(0) redraws at once after a
// change.
void OptionalOfferFrame::Update(float) {
    const Optional_GroupInfo* group = IsShow() ? _group() : nullptr;
    if (!group) return;
    const u32 left = ActivityExNewFrame::m_pThis->GetAcTime(m_info->activity);
    Visible("FormCanvas.Time", !m_info->state);
    Text("FormCanvas.Time", FormatTimeLeft(left));
    const E_State state = _getState();
    const bool isForDiamonds = _isForDiamonds(*group), waits = state == Waits;
    Visible({{"FormCanvas.Btn.Time", waits},
             {"FormCanvas.Btn.Num", !waits && isForDiamonds},
             {"FormCanvas.Btn.Icon", !waits && isForDiamonds}});
    if (D_Control* credit = GetControl("FormCanvas.Btn.CangravCanvas")) credit->setVisible(!waits && !isForDiamonds);
    Text("FormCanvas.Btn.Time", FormatTimeLeft(group->wait));
    // A tap stays possible while the button is grey for its state, as _buy then tells the reason.
    // An unanswered order blocks it.
    Get("FormCanvas.Btn")->SetTouchEnable(!m_isOrdered);
    Grey("FormCanvas.Btn.Bkg", state != Ready || m_isOrdered);
}

void OptionalOfferFrame::_buy() {
    enum { NoneLeft = 1959, ChooseFirst = 1960, NotYet = 1962 };
    const Optional_GroupInfo* group = _group();
    if (!group || m_isOrdered) return;
    // Lack of credit is reported before the state is looked at; diamonds aren't checked here.
    if (!_isForDiamonds(*group) && GetMainPlayer()->GetCredit() < int(group->credit))
        return AlertFrame::m_pThis->Show(Alert_NoCredit, true);
    const E_State state = _getState();
    ToastFor(state, {{SoldOut, NoneLeft}, {Waits, NotYet}, {NotChosen, ChooseFirst}, {NoDiscount, ChooseFirst}});
    if (state != Ready || !HasMailRoom()) return;
    const bool isForDiamonds = _isForDiamonds(*group);
    const int diamonds = isForDiamonds ? int(group->diamonds) : 0;
    PayAlertFrame* alert = PayAlertFrame::m_pThis;
    alert->DoPay(isForDiamonds ? Pay_Diamond : Pay_Credit, isForDiamonds ? diamonds : int(group->credit),
                 PayAlert_BuyChosen, {diamonds});
    alert->setCallBack([this] {
        // The alert answers later, when the pack may be gone.
        if (_group()) _order();
    });
}

static const PayTypes s_payments({{PayAlert_BuyChosen, {.callsBack = true}}});

void OptionalOfferFrame::_order() {
    const Optional_GroupInfo* group = _group();
    MSG_REQUEST_AC_OPTIONAL_GET request{};
    request.activity = m_info->activity;
    request.group = u8(m_id);
    // Turns indices into keys: m_chosen {4, 0} sends the keys of rewards[4] and rewards[0] with
    // count 2. What doesn't fit into keys is left out.
    for (int place : m_chosen)
        if (request.count < request.keys.size()) request.keys[request.count++] = u8(group->rewards[size_t(place)].key);
    RequestAcOptionalGet(request);
    // Blocks a second order until the answer comes, and has the events requested again if the
    // session resumes meanwhile.
    m_isOrdered = m_isAwaited = true;
    Update(0);
}

void OptionalOfferFrame::Server_RespAcOptionalGet(const MSG_RESP_AC_OPTIONAL_GET* message) {
    if (!IsShow() || message->activity != m_info->activity) return;
    m_isOrdered = false;
    m_isAwaited = !message->result;  // the order is paid, and its reward is awaited
    Update(0);
}
