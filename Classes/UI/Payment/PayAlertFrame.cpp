/*
 * Decides whether a payment needs a question, asks it, and carries out the paid action. DoPay and
 * DoPayBySupply both lead to _begin, which prices the order and then either pays at once through
 * _doPay or opens the dialog through _ask. The dialog draws itself from m_type, m_order and
 * m_price, while PayTypes supplies the texts, conditions and action of each type. _confirm pays
 * and closes; refusing leads back to the supply screen or the caller. Remembered ticks and sums
 * not yet reported belong to one user and are dropped when the user changes.
 */
#include "Classes/UI/Payment/PayAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/PlaceMessage.h"
#include "Classes/UI/Mail/EmailFrame.h"
#include "Classes/UI/Payment/PrivilegeFrame.h"
#include "Classes/UI/Shop/SupplyResFrame.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "engine/Director.h"
#include "platform/Track.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/Lacking.h"

constexpr const char *LabelPath = "Canvas.NumLabel", *IconPath = "Canvas.ProduceImage";  // paths in the button

// ---- the price

void PayAlertFrame::DoPay(E_PayInfoType payType, int amount, E_PayAlertType type, const std::vector<int>& parameters,
                          BaseFrame* caller, bool mutex) {
    _begin(payType, amount, type, {.parameters = parameters, .caller = caller}, mutex, nullptr);
}

void PayAlertFrame::DoPayBySupply(E_PayInfoType payType, int amount, E_PayAlertType type,
                                  const std::vector<int>& parameters, BaseFrame* caller, bool mutex,
                                  BaseFrame* supply) {
    constexpr E_PayInfoType Nothing{};
    // Kinds beyond Pay_Item go on as the enum's zero value. Giving a supply screen also changes
    // the course: a remembered tick no longer skips the question, and closing the dialog returns
    // to that screen.
    _begin(payType <= Pay_Item ? payType : Nothing, amount, type, {.parameters = parameters, .caller = caller}, mutex,
           supply);
}

// True for currencies that can't be replaced by starlight.
static bool isBarter(E_PayInfoType type) { return type > Pay_Credit && type != Pay_Diamond; }

// True if the type's texts and its tick hold for this currency.
static bool isMeant(const T_PayType& type, E_PayInfoType paidWith) {
    // A type that leaves paidWith at zero fits Pay_Credit and Pay_Diamond alike, while a barter
    // currency fits only a type that names it.
    return type.paidWith == (isBarter(paidWith) ? paidWith : E_PayInfoType{});
}

void PayAlertFrame::_begin(E_PayInfoType payType, int amount, E_PayAlertType type, T_PayOrder order, bool mutex,
                           BaseFrame* supply) {
    // a question that a full screen has covered counts as refused
    if (!IsShow()) FrameManager::m_pThis->PopFrame(this, false, true);
    // Still open after the attempt to pop it: the new request is dropped, and the question on
    // screen keeps its order.
    if (IsShow()) return;
    // Stays at -1 until _doPay sets 1, which it does only for types with tellsCaller.
    m_returnValue = -1;
    m_isPaid = false;
    std::optional<Price> price = _price(payType, amount, order.parameters);
    // Leaves before m_type and m_order are touched, so an order that can't be paid doesn't replace
    // the last one.
    if (!price) return;
    const T_PayType& pays = PayTypes::Get(type);
    m_mutex = mutex;
    m_supply = supply;
    m_type = type;
    m_order = std::move(order);
    const bool isDearer = payType >= Pay_HeroClip && payType <= Pay_Item;  // payments that starlight can't replace
    // Compares positions in the enum, so the types from PayAlert_SpeedUpBuilding to
    // PayAlert_SpeedUpSpell have to stay together.
    m_hasBuilder = !isDearer && type >= PayAlert_SpeedUpBuilding && type <= PayAlert_SpeedUpSpell;
    if (!isDearer && pays.needsBuilder && pays.needsBuilder(m_order) &&
        my<Player_BuildingRules>()->GetBuildingQueueNum() >= GetMainPlayer()->GetBuildingQueueMax()) {
        // With the building queue full, the price of freeing it comes on top: a shortage worth 50
        // and an exchange of 20 make 70. m_hasBuilder then makes _getTexts choose the wording for
        // builders.
        price->credit += my<Player_BuildingRules>()->GetMinSpeedTimeExchange();
        m_hasBuilder = true;
    }
    // False when the player's own stock covers the cost: 200 money asked and 300 held need no
    // starlight, so the action runs without a question unless the type always asks.
    const bool asks = price->diamond > 0 || price->credit > 0 || pays.alwaysAsks || isDearer;
    // A type's own isSettled takes the place of the tick; a type with neither is never settled.
    const bool isSettled = pays.isSettled ? pays.isSettled() : pays.tick != Tick_None && IsIgnorCheck(type);
    if (asks && (supply || !isMeant(pays, price->type) || !isSettled)) return _ask(*price);
    if (!HasCredit(price->credit)) return;
    // _doPay copies this into the order and into the count of spending, so a payment made without
    // the question passes on 0 and isn't counted there.
    m_price.credit = 0;
    _doPay();
}

// Empty if the player can't pay; whoever asked has told him so.
std::optional<PayAlertFrame::Price> PayAlertFrame::_price(E_PayInfoType payType, int amount,
                                                          const std::vector<int>& parameters) {
    Player* player = my<Player>();
    if (payType == Pay_Resource && !parameters.empty()) {
        // A resource that is really starlight or diamonds changes its kind before the price is
        // built, so the dialog and the checks treat it as that currency.
        if (parameters[0] == ResourceType::Credit) payType = Pay_Credit;
        if (parameters[0] == ResourceType::Diamonds) payType = Pay_Diamond;
    }
    Price price{payType, amount};
    const auto has = [&](int held) { return held >= amount ? std::optional(price) : std::nullopt; };
    switch (payType) {
        case Pay_Money:
        case Pay_Crystal:
            // Below zero this is the shortage, and only the shortage is exchanged for starlight:
            // 300 held and 500 asked leave -200, so credit is the price of 200.
            price.remain = (payType == Pay_Money ? player->GetMoney() : player->GetCrystal()) - amount;
            if (price.remain < 0) price.credit = player->ProduceExchange(-price.remain, payType);
            return price;
        case Pay_Credit:
            price.credit = amount;
            return price;
        case Pay_Diamond:
            price.diamond = amount;
            return price;
        case Pay_HeroClip:
            return has(player->GetHeroClip());
        case Pay_ConsortiaWealth:
            if (GetConsortiaPlayer()->IsMember() && i64{player->GetConsortiaMySelf()->wealth} >= amount) return price;
            ShowMsg(GetConsortiaPlayer()->IsMember() ? Phrase::AllianceTooPoor : Phrase::NoAlliance);
            return std::nullopt;
        case Pay_OwnConsortiaWealth:
            return has(player->GetConsortiaWealth());
        case Pay_Item:
            // Needs two parameters, the first being the item's id; with fewer the order is
            // refused.
            return parameters.size() < 2 ? std::nullopt : has(CItemMgr::m_pThis->GetItemNumByID(u16(parameters[0])));
        default:
            return price;
    }
}

void PayAlertFrame::_ask(const Price& price) {
    // Price and order must be complete before Show, because the type's own texts and price are
    // worked out from the order while the dialog is drawn.
    m_price = price;
    m_order.amount = price.amount;
    m_order.credit = price.credit;
    Show(false);
}

// ---- the dialog

void PayAlertFrame::_initUI() {
    auto& main = *Get<D_Canvas>("CanvasMain");
    Click("CloseCanvas", &PayAlertFrame::_closeClickEvt);
    main.Click("CanvasButtons.SubMitCanvas", [this] { _confirm(); });
    // Closes without _goBack, so the privilege screen opens instead of the caller.
    main.Click("CanvasButtons.SubMitCanvas1", [this] {
        Close(false);
        PrivilegeFrame::m_pThis->Show(true);
    });
    main.Click("CanvasButtons.AdsCanvas", [this] { _playVideo(); });
    main.Click("CanvasCheckBox.CheckCanvs", [this] {
        // Changes the mark alone; the choice is remembered in _confirm, and closing the dialog
        // discards it.
        m_isTicked = !m_isTicked;
        Visible("CanvasMain.CanvasCheckBox.CheckCanvs.ImgChk", m_isTicked);
    });
    main.Visible("EquipExtraLabel", false);
    main.HideLeftovers({"TimeLabel", "CanvasButtons.SubMitCanvas.PcIdCash"});
}

void PayAlertFrame::_initData() {
    _followUser();
    // Ends the countdown of an earlier question, which would otherwise write over this one's
    // price.
    _stopTimer();
    _showTexts();
    _showPrice();
    _showPrivilege();
    const T_PayType& pays = PayTypes::Get(m_type);
    Visible("CanvasMain.CanvasButtons.AdsCanvas", false);
    // The type names the parameter that holds the seconds to wait; a negative index means no wait.
    // This has to follow _showPrice, which would overwrite the countdown and enable the button
    // again.
    if (pays.waits >= 0) _startTimer(float(m_order[pays.waits]));
    const bool hasTick = pays.offersTick || pays.tick != Tick_None;
    // No tick is offered under a supply screen, since _begin would ask there regardless, nor for a
    // currency the type's texts don't fit.
    UseIgnorCheckBox(!m_supply && hasTick && isMeant(pays, m_price.type));
    RefreshAdsActionEnergyState(false);
}

void PayAlertFrame::_showTexts() {
    const auto [title, tip] = _getTexts();
    SetTitle(GetTextInfo(title));
    // General texts go in first, and the type's own replace them below where they exist.
    SetTip(tip);
    const T_PayType& pays = PayTypes::Get(m_type);
    Visible("#CountTipLabel", bool(pays.countTip));
    if (pays.countTip) Text("#CountTipLabel", pays.countTip(m_order));
    if (!isMeant(pays, m_price.type)) return;
    // A type may demand an exact number of parameters; with another number the general texts stay,
    // as its own would lack values or have too many.
    if (pays.values >= 0 && pays.values != int(m_order.parameters.size())) return;
    // A caption worked out from the order wins over a fixed title; in the same way a message that
    // isn't empty wins over the fixed text.
    if (pays.title || pays.caption) SetTitle(pays.caption ? pays.caption(m_order) : GetTextInfo(pays.title));
    if (pays.text) SetTip(GetTextInfo(pays.text));
    if (const std::string message = pays.message ? pays.message(m_order) : ""; !message.empty()) SetTip(message);
}

std::pair<int, std::string> PayAlertFrame::_getTexts() const {
    const auto say = [](int title, int text, auto... values) {
        return std::pair(title, FormatText(GetTextInfo(text), {values...}));
    };
    // The shortage is kept below zero but shown without its sign: -200 reads as 200.
    const int lacking = std::abs(m_price.remain);
    if (m_hasBuilder) {
        if (m_price.remain < 0) return say(1638, m_price.type == Pay_Crystal ? 1656 : 1655, lacking);
        // Relies on the enum's order: types up to PayAlert_RemoveBuilding get the wording for
        // buildings.
        const bool isBuilding = m_type <= PayAlert_RemoveBuilding;
        return isBuilding ? say(1636, 1637) : say(1638, 1639);
    }
    switch (m_price.type) {
        case Pay_Money:
            return say(1628, 1631, lacking);
        case Pay_Crystal:
            return say(1629, 1632, lacking);
        case Pay_Credit:
            return say(68, 1674, m_price.credit);
        case Pay_Diamond:
            return say(68, 160277, m_price.diamond);
        default:
            return say(68, 34230, m_price.amount);
    }
}

T_ShownPrice PayAlertFrame::_getPrice() const {
    const std::string amount = std::to_string(m_price.amount);
    switch (m_price.type) {
        case Pay_HeroClip:
            return {amount, "ui/res/hero_clip.png.pvr.ccz"};
        case Pay_ConsortiaWealth:
            return {amount, "ui/res/Consortia/consortia_wealth.png"};
        case Pay_OwnConsortiaWealth:
            return {amount, "ui/res/Consortia/consortia_wealth_self.png"};
        case Pay_Item: {
            const T_ItemInfo* item = StaticDB::GetItemDBInfo(u16(m_order[0]));
            // An unknown item gives an empty icon, and _showPrice then hides the picture.
            return {amount, item ? item->icon.data() : ""};
        }
        case Pay_Resource: {
            const PlayerResInfo* resource = StaticDB::GetPlayerResInfo(u16(m_order[0]));
            return {amount, resource ? resource->Icon : ""};
        }
        case Pay_Diamond:
            return {amount, "", GetMainPlayer()->GetDiamond() < m_price.diamond};
        default:
            // Money and crystal end here as well, so the button shows the starlight that covers
            // the shortage, not the amount asked.
            return {std::to_string(m_price.credit), "ui/res/cash_cangray.png",
                    GetMainPlayer()->GetCredit() < m_price.credit};
    }
}

void PayAlertFrame::_showPrice() {
    T_ShownPrice price = _getPrice();
    // The type may alter the finished price, including whether the button can be pressed, so this
    // comes before anything is drawn.
    if (const auto change = PayTypes::Get(m_type).price) change(m_order, price);
    const bool isDiamond = m_price.type == Pay_Diamond;
    auto& button = *Get<D_Canvas>("CanvasMain.CanvasButtons.SubMitCanvas");
    button.Visible({{"Canvas", !isDiamond},
                    {LabelPath, !isDiamond},
                    {"#DiamondCanvas", isDiamond},
                    {IconPath, !price.icon.empty()}});
    Tool_bindPcIdCash(&button, -1);
    const char* label = isDiamond ? "#DiamondCanvas.Label" : LabelPath;
    button.Text(label, price.text);
    ShowLacking(button, label, price.isLacking);
    if (!price.icon.empty()) button.Image(IconPath, price.icon);
    Enable("CanvasMain.CanvasButtons.SubMitCanvas", price.canConfirm);
}

void PayAlertFrame::UseIgnorCheckBox(bool offer) {
    constexpr int DontAskAgain = 36518;
    // Each question starts without a tick, whatever was remembered.
    m_isTicked = false;
    m_offersTick = offer;
    Visible({{"CanvasMain.CanvasCheckBox", offer}, {"CanvasMain.CanvasCheckBox.CheckCanvs", offer}});
    if (offer) TextId("CanvasMain.CanvasCheckBox.CheckTipLabel", DontAskAgain);
    Visible("CanvasMain.CanvasCheckBox.CheckCanvs.ImgChk", false);
    _doLayoutAuto();
}

void PayAlertFrame::_doLayoutAuto() {
    auto& main = *Get<D_Canvas>("CanvasMain");
    if (m_offersTick) CentreRow(main.Get<D_Canvas>("CanvasCheckBox"), 0);
    for (const char* price : {"Canvas", "#DiamondCanvas"})
        CentreRow(main.Get<D_Canvas>("CanvasButtons.SubMitCanvas")->Get<D_Canvas>(price), 0);
    if (main.Get("CanvasButtons.AdsCanvas")->isVisible())
        CentreRow(main.Get<D_Canvas>("CanvasButtons.AdsCanvas.Canvas"), 5);
    PlaceRow(main.Get<D_Canvas>("CanvasButtons"), Gaps_Between);
    PlaceMessage(main.Get<D_Label>("TipLabel"), m_offersTick);
}

// Ticks below Tick_Shared are raised to it, so types without a tick of their own use one common
// answer.
static int tickOf(E_PayAlertType type) { return std::max<int>(PayTypes::Get(type).tick, Tick_Shared); }

void PayAlertFrame::_confirm() {
    // Written before paying, so that the action finds the choice in its order. Confirming without
    // the mark also clears an earlier tick of the same slot.
    if (m_offersTick) m_ticks[tickOf(m_type)] = m_order.isTicked = m_isTicked;
    // A type with checksCredit is let through here, and the check is left to its action.
    const bool hasCredit = PayTypes::Get(m_type).checksCredit || HasCredit(m_price.credit);
    // Paying comes before Close, because closing can run _callBack, which looks at m_isPaid. If
    // credit or diamonds are short, the dialog closes without the action.
    if (hasCredit && HasDiamonds(m_price.diamond)) _doPay();
    Close(false);
    FrameManager::m_pThis->PopFrame(this, false, true);
    if (SupplyResFrame::m_pThis.Shown()) SupplyResFrame::m_pThis->Close(false);
}

void PayAlertFrame::CallbackClose() {
    // Closing from outside takes the same way as the close button, so it counts as a refusal.
    if (IsShow()) _closeClickEvt(nullptr);
}

void PayAlertFrame::_closeClickEvt(D_Control*) {
    // The supply screen, if there is one, takes precedence over the caller.
    m_supply ? m_supply->ShowFrame() : _goBack(m_order);
    Close(false);
    FrameManager::m_pThis->PopFrame(this, false, true);
}

void PayAlertFrame::_goBack(const T_PayOrder& order) {
    // A type's own way back replaces everything below, the caller's ShowFrame included.
    if (const auto back = PayTypes::Get(m_type).back) return back(order);
    if (!order.caller) return;
    order.caller->ShowFrame();
    if (order.caller == TaskCollectionFrame::m_pThis.existing()) TaskCollectionFrame::m_pThis->RefreshRewardTask();
    if (order.caller == EmailFrame::m_pThis.existing()) EmailFrame::m_pThis->SetSelectId(0);
}

void PayAlertFrame::_doClose() {
    FormBase::_doClose();
    _stopTimer();
    if (m_order.caller) DoCheckNotify(false);
    if (FrameManager::m_pThis->GetFrameIndex(this) == -1) _callBack();  // a covered dialog still waits for its answer
}

void PayAlertFrame::setCallBack(std::function<void()> closed) {
    m_closed = std::move(closed);
    // If no question is open, the payment has already been settled or refused, and the answer
    // comes at once. So set the callback after DoPay, not before it.
    if (!IsShow()) _callBack();
}

void PayAlertFrame::_callBack() {
    // Taken out before it is called, so it runs once at most, and may itself set a new one.
    const auto closed = std::exchange(m_closed, {});
    // Types with callsBack answer only after a payment; the others answer on closing, paid or not.
    const bool isRefused = PayTypes::Get(m_type).callsBack && !m_isPaid;
    if (closed && !isRefused) closed();
}

// ---- beside the price: a privilege that lowers it, a video that replaces it

void PayAlertFrame::_showPrivilege() {
    constexpr int HowToGetIt = 128004;
    const int privilege = PayTypes::Get(m_type).privilege;
    const bool isOffered = privilege && my<Player_Privilege>()->ChkPrivilegeIsOpen();
    const bool isOpen = isOffered && my<Player_Privilege>()->ChkPrivilegeOpen(u16(privilege));
    auto& buttons = *Get<D_Canvas>("CanvasMain.CanvasButtons");
    // Three cases: without an offer neither control shows; offered but not open, the picture is
    // grey and a second button leads to the privileges; once open, the picture has its colours and
    // that button is gone.
    buttons.Visible({{"SubMitCanvas.PrivilegeImg", isOffered}, {"SubMitCanvas1", isOffered && !isOpen}});
    buttons.Grey("SubMitCanvas.PrivilegeImg", !isOpen);
    buttons.TextId("SubMitCanvas1.Label", HowToGetIt);
}

void PayAlertFrame::RefreshAdsActionEnergyState(bool close) {
    constexpr int WatchAVideo = 138;
    if (!IsShow() || !PayTypes::Get(m_type).video) return;
    if (close) return Close(false);
    const std::string button = "CanvasMain.CanvasButtons.AdsCanvas";
    const auto videosLeft = PayTypes::Get(m_type).videosLeft;
    const int left = videosLeft ? videosLeft() : 0;
    // A type without videosLeft has no daily count, so its button isn't hidden for a count of 0
    // and no number is shown.
    Visible(button, g_bAdmobFlag && IsAdsGameIDFlag() && (!videosLeft || left > 0));
    Enable(button, true);
    TextId(button + ".Canvas.Label", videosLeft ? WatchAVideo : Phrase::Free);
    Text(button + ".AdsNumLab", "%d", left);
    Visible(button + ".AdsNumLab", videosLeft != nullptr);
    if (D_Control* ground = GetControl(button + ".AdsNumImg")) ground->setVisible(videosLeft != nullptr);
    _doLayoutAuto();
}

void PayAlertFrame::_playVideo() {
    // Disabled so that a second press can't start another video; the callback below enables it
    // again through RefreshAdsActionEnergyState.
    Enable("CanvasMain.CanvasButtons.AdsCanvas", false);
    VideoLoadingFrame::m_pThis->showAdsLoadFrame(PayTypes::Get(m_type).video,
                                                 [this] { RefreshAdsActionEnergyState(false); });
}

// ---- payments that can't be confirmed at once

void PayAlertFrame::_startTimer(float seconds) {
    _stopTimer();
    m_wait = seconds;
    Enable("CanvasMain.CanvasButtons.SubMitCanvas", false);
    engine::Director::instance()->scheduler().schedule(this, {this, &PayAlertFrame::_updateTimer}, 1);
    // A first call with 0 seconds draws the countdown at once instead of after the first second.
    _updateTimer(0);
}

void PayAlertFrame::_updateTimer(float seconds) {
    m_wait -= seconds;
    // Rounded up, so 4.2 seconds read as 5s and the button stays locked until nothing is left.
    const int left = int(std::ceil(m_wait));
    if (left > 0) {
        auto& button = *Get<D_Canvas>("CanvasMain.CanvasButtons.SubMitCanvas");
        button.Text(LabelPath, "%ds", left);
        button.Visible(IconPath, false);
    } else {
        _stopTimer();
        // Puts back the price and icon that the countdown covered, and enables the button if the
        // type allows confirming.
        _showPrice();
        _showPrivilege();
    }
    _doLayoutAuto();
}

void PayAlertFrame::_stopTimer() {
    m_wait = 0;
    engine::Director::instance()->scheduler().unschedule(this, {this, &PayAlertFrame::_updateTimer});
}

bool PayAlertFrame::IsBackKeyIgnored() const {
    constexpr E_PayAlertType NeverAsked{63};
    // For these two types the back key doesn't close the question.
    return m_type == PayAlert_SnatchOnSandTable || m_type == NeverAsked;
}

// ---- the box "don't ask again"

void PayAlertFrame::_followUser() {
    // Stores the present user and compares with the one before in a single step. After a change,
    // the ticks and the unreported sums of the former user are dropped.
    if (GetUserId() == std::exchange(m_user, GetUserId())) return;
    m_ticks.clear();
    m_spent.clear();
}

bool PayAlertFrame::IsIgnorCheck(E_PayAlertType type) {
    _followUser();
    return m_ticks[tickOf(type)];
}

// Can only clear a remembered tick, never set one: it stays only if the box is marked as well.
void PayAlertFrame::FollowBox(E_PayAlertType type) { m_ticks[tickOf(type)] &= m_isTicked; }

// ---- the paid action

void PayAlertFrame::_doPay() {
    const E_PayAlertType type = m_type;
    const T_PayType& pays = PayTypes::Get(type);
    // Works on a copy, since the action may start another payment and so replace m_order and
    // m_type.
    T_PayOrder order = m_order;
    order.credit = m_price.credit;
    // Placed in the order ahead of the action and read from the order again at the end, when the
    // caller is shown.
    order.showsCaller = pays.showsCaller;
    if (pays.tellsCaller) m_returnValue = 1;
    // For types with callsBack the first parameter is the price in diamonds, and it decides
    // whether the callback will run.
    m_isPaid = !pays.callsBack || HasDiamonds(order[0]);
    // With fewer parameters than the type requires, the action is skipped.
    if (pays.pay && int(order.parameters.size()) >= pays.parameters) pays.pay(order);
    if (order.credit >= 1) _countSpent(type, order.credit);
    if (order.showsCaller && order.caller) _goBack(order);
}

// Small sums are added up and reported together.
void PayAlertFrame::_countSpent(E_PayAlertType type, int credit) {
    constexpr int WorthReporting = 30;
    int& spent = m_spent[type];
    spent += credit;
    // The sum is kept per type: 12 waits, and a further 20 makes 32, which is reported whole
    // before the count starts again at 0.
    if (spent < WorthReporting) return;
    StatisticPayCredit(type, spent);
    NC::Notify(Track::AfCredit, FormatText("af_spend:%d&af_content_type:%d", {spent, int(type)}));
    spent = 0;
}

void PayAlertFrame::StatisticPayCredit(int contentType, int credit) {
    NC::Notify(Track::FbCredit, float(credit), FormatText("fb_content_type:%d", {contentType}));
}
