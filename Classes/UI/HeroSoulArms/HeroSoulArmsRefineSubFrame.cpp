/*
 * Shows the refined attributes of the hero's soul arm and lets the player draw new ones. Refresh
 * reads the soul arm, fills the list and the two top cells, and has _refreshButtons work out the
 * prices. A draw runs through _exchange or _exchangeTop, then _ask,
 * _requestRefreshAttributeByAlert and _refine, which sends the request; it can end at each of
 * these steps. The locks shape this path throughout: they decide whether a draw is possible, what
 * it costs, whether a warning comes, and what the server is told.
 */
#include "Classes/UI/HeroSoulArms/HeroSoulArmsRefineSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Privilege.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/DeviceClock.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/SoulArmsHandler.h"
#include "Classes/UI/Common/CellsWith.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsRefineTipFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "engine/Action.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/Lacking.h"

constexpr u16 RefineItem = 2254;
constexpr int Precious = 3;

// Used both for the prices on the buttons and for those handed to the payment dialog, so that the
// two agree. The surcharge for locks on a merit draw goes through it in neither place.
static int withPrivilege(int price) {
    return int(StaticDB::GetPrivilegeValue(Privileges_OfPrices, Privilege_RefiningPrice, u32(price)));
}

// Quality counts from 0 while the cells show it plus one, so precious begins at four stars. An id
// without a record isn't precious.
static bool isPrecious(int attribute) {
    const SoulArmsRefineAttrbute* info = StaticDB::GetSoulArmsRefrineAttributeByID(u16(attribute));
    return info && info->Quality >= Precious;
}

static std::vector<u8> attributesOf(const SoulArmsInfoNode& arms) {
    const std::array<u8, 6> all = arms.refine;
    // The count is capped at the array's size: a count of 9 still gives six attributes and doesn't
    // read past the end.
    return {all.begin(), all.begin() + std::min<size_t>(arms.refineCount, all.size())};
}

static std::vector<u8> topAttributesOf(const SoulArmsInfoNode& arms) {
    const std::array<u8, 4> all = arms.refine2;
    return {all.begin(), all.begin() + std::min<size_t>(arms.refineCount2, all.size())};
}

void HeroSoulArmsRefineSubFrame::_initUI() {
    for (D_Canvas* level : CellsWith(*Get<D_Canvas>("#CanvasButtonInfoes"), "ImageIcon"))
        level->OnClick([this](D_Control* button) { _onClickButtonInfo(button); });
    // These buttons have no sound of their own: the handlers play it once a click counts, so a
    // click that comes too soon stays silent.
    Click(
        "#ButtonExchange1", [this] { _exchange(SoulArmsRefresh_Merit); }, Audio_None);
    Click(
        "#ButtonExchange2", [this] { _exchange(SoulArmsRefresh_Credit); }, Audio_None);
    Click("#ButtonTopExchange1", &HeroSoulArmsRefineSubFrame::_exchangeTop, Audio_None);
    Click("#ButtonTopExchange2", &HeroSoulArmsRefineSubFrame::_openTopAttribute, Audio_None);
    Click("#CanvasButtons.ButtonChoose", &HeroSoulArmsRefineSubFrame::_choosePayment);
    m_attributes.Bind(this, "#ListBox", &HeroSoulArmsRefineSubFrame::_fillAttribute);
    // The order matters: _resetItemChooseDatas and the choice below take credit to be at 0 and the
    // item at 1.
    m_payments = {{T_ItemChooseData::Resource, ResourceType::Credit, 0, 1, 0},
                  {T_ItemChooseData::Item, RefineItem, 0, 1, 0}};
    // Fills in the amounts, which the next line compares.
    _resetItemChooseDatas();
    // The item is chosen at first only if the credit doesn't suffice and the player has at least
    // one item. With a price of 50, 20 credit and 3 items byItem is true and selects entry 1.
    const bool byItem = m_payments[0].haveNum < m_payments[0].needNum && m_payments[1].haveNum;
    m_payments[byItem].selected = 1;
}

void HeroSoulArmsRefineSubFrame::_initData() {
    // The locks come first, because Refresh draws the lock icons and counts the locks for the
    // price.
    _loadLockData();
    Refresh(false);
    // Prices depend on the privilege, and whether they can be paid on resources and items; the
    // attributes needn't be drawn again for these.
    Listen({PrivilegesChanged, ResourceChanged, ItemChanged}, [this] { _refreshButtons(); });
}

void HeroSoulArmsRefineSubFrame::Close(bool animated) {
    HeroSoulArmsPage::Close(animated);
    // A click on a lock changes just the map in memory, so this is where the locks reach the
    // device.
    if (GetRoot()) _saveLockData();
}

void HeroSoulArmsRefineSubFrame::Refresh(bool animate) {
    constexpr u16 Lit = 403;
    const SoulArmsInfoNode* arms = IsShow() ? _arms() : nullptr;
    if (!arms) return;
    Visible({{"CanvasMain.CanvasBody", arms->plus}, {"CanvasMain.CanvasEmpty", !arms->plus}});
    int level = 0;
    for (D_Canvas* button : CellsWith(*Get<D_Canvas>("#CanvasButtonInfoes"), "ImageIcon")) {
        // With an attributeLevel of 2 the first two icons are lit and the rest are not.
        const bool isReached = level++ < arms->attributeLevel;
        button->Image("ImageIcon", "ui/res/HeroNew/gem0%d.png", isReached ? 1 : 2);
        // Stopped before it is played, so that repeated refreshes don't pile up effects on one
        // button.
        _stopUIEffect(button);
        if (isReached) _playUIEffect(Lit, button);
    }
    // Without plus the empty canvas is shown, and there are no attributes or prices to fill in.
    if (!arms->plus) return;
    _refreshListBox(attributesOf(*arms), animate);
    const std::vector<u8> top = topAttributesOf(*arms);
    // Both places are always refreshed; one that isn't opened yet gets None and shows its lock.
    for (size_t i = 0; i < m_top.size(); ++i) _refreshTop(i, i < top.size() ? top[i] : None, animate);
    _refreshButtons();
}

void HeroSoulArmsRefineSubFrame::_onClickButtonInfo(D_Control*) {
    if (const SoulArmsInfoNode* arms = _arms()) HeroSoulArmsRefineTipFrame::m_pThis->Show(arms->id, true);
}

// ---- attributes. Changed attributes flash before the new values are shown.

static std::pair<int, int> propertyOf(const SoulArmsRefineAttrbute& attribute) {
    // index of the value, and id of its text
    constexpr std::pair<int, int> Texts[] = {{1, 1007}, {6, 34572}, {4, 34571}, {3, 34573},
                                             {0, 1001}, {5, 34570}, {2, 34574}};
    // A cell shows a single value: the first that isn't zero in the order of Texts. If just place
    // 4 holds 12, the result is text 34571 with 12.
    const SoulArmsValues values = attribute.Values();
    for (const auto& [place, text] : Texts)
        if (values[place]) return {text, values[place]};
    return {};
}

// The image belongs to cell, the labels and stars to parts. List cells pass themselves for both,
// while the top cells keep theirs in CanvasParts, which is hidden as long as the place is closed.
// An unknown id leaves the cell as it was.
void HeroSoulArmsRefineSubFrame::_drawAttribute(D_Canvas& cell, D_Canvas& parts, int id) {
    constexpr u16 Ring = 17, Sparks = 18;
    const SoulArmsRefineAttrbute* attribute = StaticDB::GetSoulArmsRefrineAttributeByID(u16(id));
    if (!attribute) return;
    const auto [text, value] = propertyOf(*attribute);
    cell.Image("Image", attribute->Image);
    parts.Text("LabelStar", "%d", attribute->Quality + 1);
    parts.TextId("LabelProperty", text);
    parts.Text("LabelValue", "+%d", value);
    // The empty list is set too, since the cell may have shown a precious attribute before.
    parts.Get("ImageStar")
        ->ResetEffectTags(attribute->Quality >= Precious ? std::vector{Ring, Sparks} : std::vector<u16>{});
}

void HeroSoulArmsRefineSubFrame::_flash(D_Canvas& cell, u16 effect, float seconds, std::function<void()> then) {
    _stopUIEffect(&cell);
    _playUIEffect(effect, &cell);
    // Drops the delayed drawing of an earlier flash, which would otherwise put an outdated
    // attribute into the cell after the new one.
    cell.stopAllActions();
    cell.runAction(engine::act::sequence({engine::act::delay(seconds), engine::act::call(std::move(then))}));
}

void HeroSoulArmsRefineSubFrame::_refreshListBox(std::vector<u8> attributes, bool animate) {
    // An animated refresh that brings nothing new leaves the cells alone, so a running flash isn't
    // cut off.
    if (animate && attributes == m_attributes.GetItems()) return;
    // The old items must be read before the new ones are bound. Without animation the new values
    // count as the old ones too, so no cell finds a change.
    m_before = animate ? m_attributes.GetItems() : attributes;
    m_attributes.BindItemDatas(attributes);
}

void HeroSoulArmsRefineSubFrame::_fillAttribute(D_Canvas& cell, u8 attribute, int position) {
    constexpr u16 Change = 268;
    // If m_before is {5, 9} and the new list {5, 12}, the first cell is simply drawn; the second
    // still shows 9, flashes, and draws 12 after 0.4 seconds. A position beyond the old list
    // doesn't flash.
    const bool changes = size_t(position) < m_before.size() && m_before[position] != attribute;
    cell.Image("ImageLock", _isAttributeLocked(position) ? "ui/res/SoulArms/Lock.png" : "ui/res/SoulArms/Open.png");
    cell.Click("ImageLock", [this, &cell, position] { _onClickButtonLock(cell, position); });
    _drawAttribute(cell, cell, changes ? m_before[position] : attribute);
    // A cell may still have a delayed drawing pending from an earlier fill; that must not
    // overwrite this one.
    if (!changes) return cell.stopAllActions();
    // Marks the change as shown, so that a second fill of this position doesn't flash again. It
    // has to follow the drawing above, which needs the old value.
    m_before[position] = attribute;
    _flash(cell, Change, 0.4f, [this, &cell, attribute] { _drawAttribute(cell, cell, attribute); });
}

void HeroSoulArmsRefineSubFrame::_refreshTop(size_t place, int attribute, bool animate) {
    constexpr const char* Cells[] = {"#CanvasAdvance1", "#CanvasAdvance2"};
    constexpr u16 Change = 269;
    auto& cell = *Get<D_Canvas>(Cells[place]);
    // The exchange stands first so that m_top takes the new value even when nothing is animated;
    // after &&, it would be skipped then.
    const bool changes = std::exchange(m_top[place], attribute) != attribute && animate;
    cell.Grey("Image", attribute == None);
    cell.Visible({{"ImageLock", attribute == None}, {"CanvasParts", attribute != None}});
    if (attribute == None) return;
    const auto draw = [this, &cell, attribute] { _drawAttribute(cell, *cell.Get<D_Canvas>("CanvasParts"), attribute); };
    changes ? _flash(cell, Change, 0.2f, draw) : draw();
}

// ---- locks

// Locks on attributes that can't be locked are dropped, so that the player pays for the visible locks only.
void HeroSoulArmsRefineSubFrame::_loadLockData() {
    constexpr int Most = 6;
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_SOUL_ARMS_LOCK);
    m_locks.clear();
    for (const auto& [id, positions] : UserLocalData::s_pInstance->soulArmsLocks.values) {
        const SoulArmsInfoNode* arms = GetMainPlayer()->GetSoulArm(u16(id));
        // A list with more than six positions, or with one above 6, is dropped as a whole, not
        // repaired.
        const bool isDamaged =
            positions.size() > Most || std::ranges::any_of(positions, [](int position) { return position > Most; });
        if (!arms || isDamaged) continue;
        // For a soul arm with 4 attributes, stored positions 1 and 5 leave just 1, as 5 lies
        // beyond its list. Position 6 passes the check above but falls out here, for there are at
        // most six attributes.
        const int count = int(attributesOf(*arms).size());
        for (int position : positions)
            if (position >= 0 && position < count) m_locks[id].push_back(position);
    }
}

void HeroSoulArmsRefineSubFrame::_saveLockData() {
    UserLocalData::s_pInstance->UpdateSoulArmsLock({m_locks});
    UserLocalData::s_pInstance->FlushData(ULD_SOUL_ARMS_LOCK);
}

std::vector<i32>& HeroSoulArmsRefineSubFrame::_shownLocks() {
    const SoulArmsInfoNode* arms = _arms();
    // Looking up creates an empty list if there is none, so callers get a list they can change at
    // once. Without a soul arm the key is 0.
    return m_locks[arms ? arms->id : 0];
}

bool HeroSoulArmsRefineSubFrame::_isAttributeLocked(int position) {
    return std::ranges::count(_shownLocks(), position);
}

void HeroSoulArmsRefineSubFrame::_onClickButtonLock(D_Canvas& cell, int position) {
    constexpr int Locked = 117757, Unlocked = 117758;
    // erase returns how many it removed: 0 means that the position wasn't locked, so it gets
    // locked now.
    const bool unlocks = std::erase(_shownLocks(), position);
    if (!unlocks) _shownLocks().push_back(position);
    ShowMsg(unlocks ? Unlocked : Locked);
    cell.Image("ImageLock", unlocks ? "ui/res/SoulArms/Open.png" : "ui/res/SoulArms/Lock.png");
    // The number of locks sets the surcharge, and locking the last free attribute turns the draw
    // buttons off.
    _refreshButtons();
}

// ---- prices

void HeroSoulArmsRefineSubFrame::_refreshButtons() {
    const SoulArmsInfoNode* arms = IsShow() ? _arms() : nullptr;
    if (!arms || !arms->plus) return;
    const size_t count = attributesOf(*arms).size(), locks = _shownLocks().size();
    const int surcharge = StaticDB::GetSoulArmsLockCash(u8(locks)), credit = GetMainPlayer()->GetCredit();
    const SoulArmsRefineRules& rules = StaticDB::GetSoulArmsRefineRules();

    // With 4 attributes and 4 locks nothing is left to draw. A soul arm without attributes can't
    // be drawn for either, as 0 < 0 is false.
    const bool canDraw = locks < count;
    for (const char* button : {"#ButtonExchange1", "#ButtonExchange2"}) Enable(button, canDraw);
    auto& byMerit = *Get<D_Canvas>("#ButtonExchange1");
    // Without a surcharge the second price is hidden, and the row is centred later with what
    // remains.
    byMerit.Visible(
        {{"Canvas.Label2", surcharge}, {"Canvas.CanvasRes2", surcharge}, {"Canvas.CanvasRes2.ResImage", surcharge}});
    byMerit.Get<D_ResImage>("Canvas.CanvasRes2.ResImage")->SetResID(ResourceType::Credit);
    byMerit.Price("Canvas.Label2", surcharge, credit);
    // The result is kept for _exchange, which refuses a merit draw by it. It covers the merit or
    // reputation, not the surcharge in credit.
    m_canPayMerit = _showMeritPrice(byMerit, "Canvas.CanvasRes1.ResImage", "Canvas.Label1", rules.FeatsRefresh);
    CentreRow(byMerit.Get<D_Canvas>("Canvas"), 4);

    auto& byCredit = *Get<D_Canvas>("#ButtonExchange2");
    byCredit.Get<D_ResImage>("Canvas.ResImage")->SetResID(ResourceType::Credit);
    // The privilege applies to the sum of draw and locks, as in _requestRefreshAttributeByAlert;
    // both must be changed together.
    byCredit.Price("Canvas.Label", withPrivilege(rules.CashRefresh + surcharge), credit);
    byCredit.Visible("ImagePrivilege", my<Player_Privilege>()->ChkPrivilegeIsOpen());
    byCredit.Grey("ImagePrivilege", !canDraw || !my<Player_Privilege>()->ChkPrivilegeOpen(Privilege_RefiningPrice));
    CentreRow(byCredit.Get<D_Canvas>("Canvas"), 4);
    _refreshButtonTopExchanges(*arms);
}

// If the player has too little merit, the price is shown in reputation.
bool HeroSoulArmsRefineSubFrame::_showMeritPrice(D_Canvas& button, const char* icon, const char* label, int price) {
    const bool byMerit = my<Player_Wealth>()->GetMeritWealth() >= price;
    // Converted before the comparison below, so that price and stock are in the same currency.
    // With 300 merit and a price of 500, the whole price goes to reputation; the 300 aren't used
    // in part.
    if (!byMerit) price = Rules::InReputation(price);
    button.Get<D_ResImage>(icon)->SetResID(byMerit ? ResourceType::Merit : ResourceType::Reputation);
    const i64 held = GetResNumByResType(byMerit ? ResourceType::Merit : ResourceType::Reputation, false);
    button.Price(label, price, held);
    return held >= price;
}

void HeroSoulArmsRefineSubFrame::_refreshButtonTopExchanges(const SoulArmsInfoNode& arms) {
    const SoulArmsRefineRules& rules = StaticDB::GetSoulArmsRefineRules();
    // Until the number of top places given by the rules is open, the button opens the next one;
    // after that it draws, and the choice of payment appears.
    const bool opens = arms.refineCount2 < rules.Max;
    Visible({{"#ButtonTopExchange1", !opens}, {"#ButtonTopExchange2", opens}, {"#CanvasButtons.ButtonChoose", !opens}});
    if (opens) {
        auto& button = *Get<D_Canvas>("#ButtonTopExchange2");
        m_canOpen = _showMeritPrice(button, "Canvas.ResImage", "Canvas.Label", rules.OpenPrice);
        CentreRow(button.Get<D_Canvas>("Canvas"), 4);
    } else {
        // The stored amounts may be out of date, as this also runs after changes of resources and
        // items.
        _resetItemChooseDatas();
        const T_ItemChooseData& payment = _payment();
        const bool byItem = payment.type == T_ItemChooseData::Item, canPay = payment.haveNum >= payment.needNum;
        auto& button = *Get<D_Canvas>("#ButtonTopExchange1");
        Enable("#ButtonTopExchange1", canPay);
        button.Visible("ImagePrivilege", !byItem);
        button.Grey("ImagePrivilege", !my<Player_Privilege>()->ChkPrivilegeOpen(Privilege_RefiningPrice));
        button.Image("Canvas.ImageIcon", payment.GetIcon());
        // An item price reads as one of the stock, such as 1/5; credit shows just the price.
        button.Text("Canvas.Label", byItem ? FormatText("1/%d", {payment.haveNum}) : std::to_string(payment.needNum));
        ShowLacking(button, "Canvas.Label", !canPay, {{255, 38, 38}});
        CentreRow(button.Get<D_Canvas>("Canvas"), 4);
    }
    // Placed last, because the lines above decide which of the buttons are visible.
    PlaceRow(Get<D_Canvas>("#CanvasButtons"), Gaps_Between);
}

void HeroSoulArmsRefineSubFrame::_resetItemChooseDatas() {
    if (m_payments.empty()) return;
    // haveNum has 16 bits: 100000 credit is held as 65535, where a plain cast would leave 34464
    // and could make a payable price look too high.
    m_payments[0].haveNum = u16(std::min(GetMainPlayer()->GetCredit(), int(UINT16_MAX)));
    m_payments[0].needNum = u16(withPrivilege(StaticDB::GetSoulArmsRefineRules().HighRankingRefresh));
    m_payments[1].haveNum = u16(CItemMgr::m_pThis->GetItemNumByID(RefineItem));
}

const T_ItemChooseData& HeroSoulArmsRefineSubFrame::_payment() const {
    const auto chosen = std::ranges::find_if(m_payments, &T_ItemChooseData::selected);
    // With no entry selected, the first one, credit, counts. The list must not be empty; _initUI
    // fills it.
    return chosen == m_payments.end() ? m_payments.front() : *chosen;
}

void HeroSoulArmsRefineSubFrame::_choosePayment() {
    constexpr int Title = 2417;
    ItemChooseFrame* dialog = ItemChooseFrame::m_pThis;
    dialog->Show(m_payments, true);
    dialog->SetTitleId(Title);
    // Icon, price and whether it can be paid follow the selected entry, so they are worked out
    // again when the dialog calls back.
    dialog->SetCallback([this] { _refreshButtons(); });
}

// ---- drawing new attributes

constexpr int TooLittleReputation = 34496;

void HeroSoulArmsRefineSubFrame::_exchange(int kind) {
    if (!_arms()) return;
    if (kind == SoulArmsRefresh_Merit && !m_canPayMerit) {
        PlayClickSound();
        return ShowMsg(TooLittleReputation);
    }
    const std::vector<u8> attributes = attributesOf(*_arms());
    // Locked attributes survive the draw, so a precious one gives cause for a warning only while
    // it is unlocked.
    bool losesPrecious = false;
    for (size_t i = 0; i < attributes.size(); ++i)
        losesPrecious |= isPrecious(attributes[i]) && !_isAttributeLocked(int(i));
    _ask(kind, losesPrecious);
}

void HeroSoulArmsRefineSubFrame::_exchangeTop() {
    if (!_arms()) return;
    const bool byItem = _payment().type == T_ItemChooseData::Item;
    // Top attributes have no locks, so one precious attribute among them is enough for the
    // question.
    _ask(byItem ? SoulArmsRefresh_TopByItem : SoulArmsRefresh_Top,
         std::ranges::any_of(topAttributesOf(*_arms()), isPrecious));
}

void HeroSoulArmsRefineSubFrame::_ask(int kind, bool losesPrecious) {
    constexpr E_AlertSimpleType OverPrecious{13};
    constexpr int Question = 117768;
    constexpr double SoonAgain = 1000;  // milliseconds; the player shall see what he got before he draws again
    // The time is kept by kind, so a draw for merit doesn't hold up one for credit. It is noted
    // even if the player then answers no to the question.
    if (!HasPassed(SoonAgain, m_lastDraws[kind])) return;
    m_lastDraws[kind] = engine::Director::instance()->now();
    PlayClickSound();
    if (!losesPrecious) return _requestRefreshAttributeByAlert(kind);
    AlertSimpleFrame::m_pThis->WillUseIgnorCheckBox(OverPrecious, true);
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Question, [this, kind] { _requestRefreshAttributeByAlert(kind); });
}

void HeroSoulArmsRefineSubFrame::_requestRefreshAttributeByAlert(int kind) {
    const SoulArmsRefineRules& rules = StaticDB::GetSoulArmsRefineRules();
    const int surcharge = StaticDB::GetSoulArmsLockCash(u8(_shownLocks().size()));
    const bool keepsSome = !_shownLocks().empty();
    // Starts a payment in credit; the draw follows from the callback, and only if the dialog
    // returns a value above zero.
    const auto pay = [this, kind](int price, E_PayAlertType type, const std::vector<int>& order) {
        PayAlertFrame* dialog = PayAlertFrame::m_pThis;
        dialog->DoPay(Pay_Credit, price, type, order, this);
        dialog->setCallBack([this, kind, dialog] {
            if (dialog->GetReturnValue() > 0) _refine(kind);
        });
    };
    // Neither of these costs credit, so they skip the payment dialog. A merit draw with locks goes
    // on to pay the surcharge.
    if (kind == SoulArmsRefresh_TopByItem || (kind == SoulArmsRefresh_Merit && !keepsSome)) return _refine(kind);
    if (kind == SoulArmsRefresh_Merit) return pay(surcharge, PayAlert_RefineLocked, {kind});
    if (kind == SoulArmsRefresh_Top) return pay(withPrivilege(rules.HighRankingRefresh), PayAlert_RefineTop, {kind});
    const int price = withPrivilege(rules.CashRefresh + surcharge);
    if (!keepsSome) return pay(price, PayAlert_Refine, {kind});
    // The order starts with the kind; places 1 and 2 hold the shares for the draw and for the
    // locks, which the message of PayAlert_RefineAndLock names.
    pay(price, PayAlert_RefineAndLock, {kind, withPrivilege(rules.CashRefresh), withPrivilege(surcharge)});
}

void HeroSoulArmsRefineSubFrame::_refine(int kind) {
    // Dialogs may have been open since the click, so the page and the soul arm are looked up
    // again.
    const SoulArmsInfoNode* arms = IsShow() ? _arms() : nullptr;
    if (!arms) return;
    // The request by item names no locks, as they concern the ordinary attributes.
    if (kind == SoulArmsRefresh_TopByItem) return RequestSoulArmsRefreshAttributeByItem(arms->id, RefineItem);
    RequestSoulArmsRefreshAttribute(arms->id, kind, int(_shownLocks().size()), _shownLocks());
}

void HeroSoulArmsRefineSubFrame::_openTopAttribute() {
    // m_canOpen stems from the last time the price was shown. No payment dialog is needed, since
    // opening costs merit or reputation and no credit.
    if (!_arms() || Refuse(!m_canOpen, TooLittleReputation)) return;
    PlayClickSound();
    RequestSoularmsActiveTopAttribute(_arms()->id);
}
