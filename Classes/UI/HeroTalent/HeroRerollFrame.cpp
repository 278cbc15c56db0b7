/*
 * Lets the player draw a new result for a hero or soul arm, compare it with the present one and
 * keep it if he likes. The three tabs offer single draws, runs of repeated draws and items that
 * bring a certain result, while m_rules supplies the texts, items and effects that differ between
 * screens. A tap passes through the questions and the choice of payment to a request, which sets
 * m_isWaiting. The effect message or a later answer clears it and redraws both sides. A run also
 * needs m_isRunning and counts its remaining draws in m_repeat. It goes on until these are used up
 * or something stops it.
 */
#include "Classes/UI/HeroTalent/HeroRerollFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "Classes/UI/HeroTalent/HeroTalentAlertFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/Lacking.h"

constexpr u16 Credit = 3;
constexpr int MostDraws = 1000;

void HeroRerollFrame::_initUI() {
    for (const char* panel : {"#CanvasHero", "#CanvasSoulArms"}) _bindArrows(panel);
    _bindTabClick(
        "#CanvasTabs", [this](D_Control* tab) { _setTab(Tab(tab->getTag())); }, false, {}, m_rules.tabSound);
    Click("#ButtonRefresh", &HeroRerollFrame::_onClickButtonRefresh);
    Click("#ButtonReplace", &HeroRerollFrame::_onClickButtonReplace);
    Click("#ButtonChoose", &HeroRerollFrame::_choosePayment);
    Click("#CanvasLeftTalent.ButtonReturn", [this] { _showDetails(0); });
    Click("#BtnItem", &HeroRerollFrame::_useBook);
    Click("#CkbSkip", [this] {
        constexpr int Question = 2494;
        // Turning the option on needs a confirmation, turning it off doesn't. The small lambda
        // sets flag and box together, so they can't disagree.
        const auto set = [this](bool skips) { _setCheckBoxSelected("#CkbSkip", m_skips = skips); };
        if (m_skips) return set(false);
        AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Question, [set] { set(true); });
    });
    Get<D_NumPickerCanvas>("#CanvasRightQuick.NumPickerCanvas")->SetCallback([this](int value) { m_repeat = value; });
    m_wishes.Bind(this, "#ListBoxTalents", &HeroRerollFrame::_fillWish);
    m_books.Bind(this, "#List_2", &HeroRerollFrame::_fillBook);
}

void HeroRerollFrame::_bindArrows(const char* panel) {
    for (const auto& [arrow, step] : {std::pair{".ButtonPre", -1}, {".ButtonNext", 1}})
        Click(std::string(panel) + arrow, [this, step] {
            _browse(step);
            _refreshAll();
        });
}

void HeroRerollFrame::_beginData() {
    // Payment, skipping and repeat count survive closing and reopening the screen, but not a
    // change of user. The empty list marks the very first opening.
    if (GetUserId() != m_lastUser || m_payments.empty()) {
        m_asksFirst = true;
        m_skips = false;
        // A negative count means that none has been chosen yet. _refreshButton then replaces it
        // with the number of draws that the player can afford.
        m_repeat = -1;
        _initPayments();
    }
    FormBase2::_beginData();
    m_isWaiting = m_isRunning = false;
    // Makes the tab click below count as a change. Otherwise _setTab would return early if the
    // same tab had been open last time.
    m_tab = Tab_None;
    _setCheckBoxSelected("#CkbSkip", m_skips);
    TextId(GetControl("TitleLabel") ? "TitleLabel" : "CanvasMain.LabelTitle", m_rules.title);
    // The list is built only while it is empty, so the ticked wishes outlive a reopening of the
    // screen.
    if (!m_wishes.Count()) {
        m_wanted.clear();
        std::vector<u16> wishes;
        // Inserting at the front reverses the order: outcomes 1, 2, 3 are listed as 3, 2, 1.
        for (const Outcome& outcome : _outcomes())
            if (outcome.isWish) wishes.insert(wishes.begin(), outcome.id);
        m_wishes.BindItemDatas(wishes);
    }
    _triggerTabClick("#Tab_1");
    _refreshAll();
    Listen(HeroTimesChanged, &HeroRerollFrame::_onTick);
    Listen(HeroEffectTold, &HeroRerollFrame::_playMSGEffect);
    Listen(HeroAnswered, &HeroRerollFrame::_onAnswer);
    Listen(SessionResumed, [this] {  // the answer that would continue a run may be lost
        if (!m_isWaiting) StopRun();
        _refreshRightNormal();
    });
    Listen({PrivilegesChanged, ResourceChanged}, [this] { _refreshButton(); });
    Listen(ItemChanged, [this] {
        _refreshButton();
        if (m_tab == Tab_Item) _recountBooks();
    });
}

void HeroRerollFrame::Close(bool animated) {
    // StopRun and the effects below reach for controls, which needs a loaded layout.
    if (GetRoot()) {
        StopRun();
        if (_popUp()->IsShow()) _popUp()->Close(false);
        for (const char* control : {"#CanvasRightNormal", "#CanvasLeftHero.TalentCanvas", "#CanvasLeftHero.CanvasDesc"})
            _stopUIEffect(control);
    }
    FormBase2::Close(animated);
}

bool HeroRerollFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    // Has to be read before the base class runs, because that call may change whether the frame is
    // shown. A frame that was hidden has missed refreshes and is redrawn in full, otherwise the
    // button is enough.
    const bool wasHidden = !IsShow();
    const bool rises = FormBase2::RiseToTop(above, popped);
    wasHidden ? _refreshAll() : _refreshButton();
    return rises;
}

// ---- tabs

void HeroRerollFrame::GoTab(int tab) {
    // Goes through the tab's own click instead of calling _setTab, so the tab bar and the page
    // change together. Numbers outside the three tabs are ignored.
    if (IsShow() && tab >= Tab_Once && tab <= Tab_Item) _triggerTabClick(FormatText("#Tab_%d", {tab}));
}

void HeroRerollFrame::_setTab(Tab tab) {
    // A tap on the open tab ends here, without a sound and without clearing the ticked item.
    if (std::exchange(m_tab, tab) == tab) return;
    PlayClickSound();
    Visible({{"#CanvasRightNormal", tab == Tab_Once},
             {"#CanvasRightQuick", tab == Tab_Quick},
             {"#CanvasRightItem", tab == Tab_Item},
             {"#ButtonRefresh", tab != Tab_Item},
             {"#ButtonChoose", tab != Tab_Item}});
    if (tab == Tab_Item) {
        m_book = {};
        _refreshRightItem();
    } else {
        // _refreshBookButton shows one of these two on the item tab, so leaving that tab has to
        // hide both.
        Visible({{"#BtnItem", false}, {"#Item_Tip", false}});
        _refreshRightNormal();
    }
    if (tab == Tab_Once) _showDetails(0);
}

// ---- the present and the drawn result

void HeroRerollFrame::_refreshAll() {
    if (!IsShow()) return;
    _showSubject();
    _fill("#CanvasLeftHero", _held(), true);
    _refreshRightNormal();
}

void HeroRerollFrame::_fill(const char* path, u16 id, bool isHeld) {
    auto& panel = *Get<D_Canvas>(path);
    // An id without a look, such as that of an empty slot, hides the cell and its description and
    // leaves the rest of the panel alone.
    const std::optional<Look> look = GetLook(id);
    panel.Visible({{"TalentCanvas", look.has_value()}, {"CanvasDesc", look.has_value()}});
    if (!look) return;
    _drawCell(panel, id, isHeld);
    panel.TextId("CanvasDesc.LabelName", look->name);
    // Layouts come in two kinds. If the description sits in a scroll view, the label gets its text
    // first and is fitted afterwards, since its size depends on the text. Otherwise ScrollText
    // does the work.
    auto* view = dynamic_cast<D_ScrollViewEx*>(panel.GetControl("CanvasDesc.ScrollView"));
    if (!view) return ScrollText(std::string(path) + ".CanvasDesc.LabelDesc", GetTextInfo(look->text));
    auto* label = view->Get<D_Label>("LabelDesc");
    label->SetText(GetTextInfo(look->text));
    Tool_AutofixLabelInScrollView(label);
}

void HeroRerollFrame::_refreshRightNormal() {
    // Zero means that no drawn result is waiting to be kept. The empty panel is shown then, and
    // replacing is disabled.
    const u16 drawn = GetDrawn();
    Visible({{"#CanvasRightNormal.CanvasEmpty", !drawn}, {"#CanvasRightNormal.CanvasHasTalent", drawn}});
    if (drawn) _fill("#CanvasRightNormal.CanvasHasTalent", drawn, false);
    Enable("#ButtonReplace", drawn);
    _refreshButton();
}

void HeroRerollFrame::_showDetails(u16 id) {
    Visible({{"#CanvasLeftTalent", id}, {"#CanvasLeftHero", !id}});
    if (id) _fill("#CanvasLeftTalent", id, false);
    // Must be set before the cells are marked, because _mark compares with it. An id of 0 closes
    // the details and removes every mark.
    m_detailed = id;
    const auto mark = [this](auto& list, auto idOf) {
        // An entry may have no cell at the moment. It gets its mark later, when _fillWish or
        // _fillBook fills a cell for it.
        for (int i = 0; i < list.Count(); ++i)
            if (D_Canvas* cell = list.GetCellByIndex(i)) _mark(*cell, std::invoke(idOf, list.GetItems()[i]));
    };
    mark(m_wishes, std::identity());
    mark(m_books, &Book::id);
}

void HeroRerollFrame::_mark(D_Canvas& cell, u16 id) { cell.Visible("Canvas.ImageSelected", id == m_detailed); }

// ---- paying

void HeroRerollFrame::_initPayments() {
    // Credit is always at index 0 and the items follow in the order of the rules.
    // _resetItemChooseDatas and _payment rely on these positions.
    m_payments = {{T_ItemChooseData::Resource, Credit, 0, 0, 0}};
    for (u16 item : m_rules.items) m_payments.push_back({T_ItemChooseData::Item, item, 0, 1, 0});
}

void HeroRerollFrame::_resetItemChooseDatas() {
    // The field has 16 bits, so 70000 credits are stored as 65535. Tests of what the player can
    // pay therefore go through heldOf, which asks for the real credit.
    m_payments[0].haveNum = u16(std::min(GetMainPlayer()->GetCredit(), int(UINT16_MAX)));
    m_payments[0].needNum = u16(_price());
    for (size_t i = 1; i < m_payments.size(); ++i)
        m_payments[i].haveNum = u16(CItemMgr::m_pThis->CanUseItem(m_payments[i].id));
}

// The chosen way to pay. If the player has used up the chosen item, the first item replaces it, or starlight.
T_ItemChooseData& HeroRerollFrame::_payment() {
    _resetItemChooseDatas();
    // A selected item counts only while some of it is left. Credit stays selected even at zero if
    // the rules say so.
    for (T_ItemChooseData& payment : m_payments)
        if (payment.selected &&
            (payment.haveNum || (payment.type == T_ItemChooseData::Resource && m_rules.keepsCredit)))
            return payment;
    for (T_ItemChooseData& payment : m_payments) payment.selected = 0;
    // The comparison serves as an index: true picks the first item, false picks credit. This needs
    // at least one item in the rules.
    T_ItemChooseData& usual = m_payments[m_payments[1].haveNum > 0];
    usual.selected = 1;
    return usual;
}

static int heldOf(const T_ItemChooseData& payment) {
    return payment.type == T_ItemChooseData::Item ? payment.haveNum : GetMainPlayer()->GetCredit();
}

static bool canPay(const T_ItemChooseData& payment, int draws) {
    // Multiplied in 64 bits, so that a high price times many draws can't overflow.
    return heldOf(payment) >= i64{payment.needNum} * draws;
}

int HeroRerollFrame::_affordable() {
    const T_ItemChooseData& payment = _payment();
    // With 950 credits and a price of 30 this gives 31 draws, and never more than MostDraws. A
    // price of zero gives 0 instead of a division by zero.
    return payment.needNum ? std::min(heldOf(payment) / payment.needNum, MostDraws) : 0;
}

void HeroRerollFrame::_refreshButton() {
    if (!IsShow()) return;
    auto& button = *Get<D_Canvas>("#ButtonRefresh");
    // The free draw belongs to the single tab. The button of a run always shows a price.
    const bool isFree = _isFree() && m_tab == Tab_Once;
    const T_ItemChooseData& payment = _payment();
    const bool byItem = payment.type == T_ItemChooseData::Item, isEnough = canPay(payment, 1);
    const int affordable = _affordable();
    button.Visible({{"LabelFree", isFree}, {"Canvas", !isFree}});
    Enable("#ButtonRefresh", isFree || isEnough);
    _showPrivilege(!isFree && !byItem);  // whose lamp may be grey by itself
    button.Text("Canvas.Label", byItem ? FormatText("1/%d", {payment.haveNum}) : std::to_string(payment.needNum));
    ShowLacking(button, "Canvas.Label", !isEnough, {{255, 38, 38}});
    button.Image("Canvas.ImageIcon", payment.GetIcon());
    CentreRow(button.Get<D_Canvas>("Canvas"), 4);
    // Fills in a count that was reset by a new user or a new way to pay. A count that is already
    // set stays, even if it is now more than the player can afford.
    if (m_repeat < 0) m_repeat = affordable;
    // The picker is left alone during a run, while m_repeat counts down. Its values are kept at 1
    // or more even if nothing is affordable.
    if (m_tab == Tab_Quick && !m_isRunning)
        Get<D_NumPickerCanvas>("#CanvasRightQuick.NumPickerCanvas")
            ->SetPicker(std::max(affordable, 1), std::max(m_repeat, 1), 1);
}

void HeroRerollFrame::_choosePayment() {
    constexpr int Title = 2417;
    ItemChooseFrame* dialog = ItemChooseFrame::m_pThis;
    _resetItemChooseDatas();
    dialog->Show(m_payments, true);
    dialog->SetTitleId(Title);
    dialog->SetCallback([this] {
        // The old count was measured against another price or stock, so the refresh works it out
        // again for the new choice.
        m_repeat = -1;
        _refreshButton();
    });
}

// ---- one draw

void HeroRerollFrame::_onClickButtonRefresh() {
    constexpr int Precious = 5;
    // One draw at a time: a second tap is dropped until the first has been answered.
    if (m_isWaiting || !_isAnswered()) return;
    if (m_tab == Tab_Quick) return _startRun();
    const std::optional<Look> drawn = GetLook(GetDrawn());
    const bool isAsked = !AlertSimpleFrame::m_pThis->IsIgnorCheck(m_rules.preciousTick);
    // Asks before drawing while a result of level 5 or more is still waiting, unless the player
    // has ticked the question away. A result of level 4 goes straight to payment.
    if (!drawn || drawn->level < Precious || !isAsked) return _pay();
    AlertSimpleFrame::m_pThis->WillUseIgnorCheckBox(m_rules.preciousTick, !_isInVain());
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, m_rules.overPrecious, [this] { _pay(); });
}

// True if there is no room for the reputation that the draw brings, and the player hasn't accepted that yet.
bool HeroRerollFrame::_isInVain() const {
    return IsPlayerResFull(ResourceType::Reputation, 0) && !PayAlertFrame::m_pThis->IsIgnorCheck(m_rules.payInVain);
}

void HeroRerollFrame::_pay() {
    // Tested again because a confirmation may come long after the tap.
    if (!IsShow() || m_isWaiting) return;
    if (_isFree()) return RequestOnce();
    const T_ItemChooseData& payment = _payment();
    if (payment.type == T_ItemChooseData::Item) return _payByItem(payment.id);
    if (Refuse(GetMainPlayer()->GetCredit() < _price(), Phrase::TooLittleCredit)) return;
    PayAlertFrame* dialog = PayAlertFrame::m_pThis;
    // Pays without a dialog only if the player has waived the usual question and there is no
    // warning about lost reputation to give.
    if (!_isInVain() && dialog->IsIgnorCheck(m_rules.pay)) return _send(0);
    dialog->DoPay(Pay_Credit, _price(), _isInVain() ? m_rules.payInVain : m_rules.pay, {_subject()}, this);
}

// The rare item is asked about each time, the common item only the first time.
void HeroRerollFrame::_payByItem(u16 item) {
    const bool isCommon = item == m_rules.items[0];
    // The exchange is reached only for the common item, so using a rare one doesn't consume the
    // first question.
    if (isCommon && !std::exchange(m_asksFirst, false)) return _send(item);
    FunctionHelp::WantToDo(Help_Item, {_subject(), item}, isCommon ? nullptr : this);
}

void HeroRerollFrame::RequestOnce() {
    if (!IsShow()) return;
    // Set before the request, so that the refreshed button and further taps already see the draw
    // as awaited.
    m_isWaiting = true;
    _request(_isFree() ? Request_DrawFree : Request_Draw);
    _refreshButton();
}

void HeroRerollFrame::AwaitDraw() {
    // Marks a draw as awaited without sending one, for a caller that sees to the request itself.
    m_isWaiting = true;
    _refreshButton();
}

void HeroRerollFrame::_send(u16 item) {
    m_isWaiting = true;
    // An item of 0 means payment by credit. With an item the draw is requested by using one piece
    // of it, so no draw request is sent here and no credit is reported.
    if (item) return FunctionHelp::WantToDo(Help_Item, {_subject(), item, 1}, this);
    _request(Request_Draw);
    PayAlertFrame::StatisticPayCredit(m_rules.report, _price());
}

void HeroRerollFrame::_onClickButtonReplace() {
    if (m_isWaiting || !GetDrawn()) return;
    // Disabled while the question is open, so that it can't be asked twice. Declining enables the
    // button again. After a confirmation it stays disabled until a refresh sets it by whether a
    // drawn result is left.
    Enable("#ButtonReplace", false);
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, m_rules.keep, [this](bool confirmed, int) {
        if (!IsShow() || !GetDrawn()) return;
        confirmed ? _request(Request_Keep) : Enable("#ButtonReplace");
    });
}

// ---- after the answer

void HeroRerollFrame::_playMSGEffect(u16 effect) {
    constexpr u16 Drawn = 431, Kept = 432, KeptText = 433;
    const auto play = [this](u16 id, const char* control) {
        _stopUIEffect(control);
        _playUIEffect(id, control);
    };
    if (effect != m_rules.drawn && effect != m_rules.kept) return;
    if (effect == m_rules.drawn) m_isWaiting = false;  // needed even while another screen covers this one
    if (!IsShow()) return;
    if (effect == m_rules.kept) {
        play(Kept, "#CanvasLeftHero.TalentCanvas");
        play(KeptText, "#CanvasLeftHero.CanvasDesc");
    } else {
        if (m_tab == Tab_Once) play(Drawn, "#CanvasRightNormal");
        // counts the last draw, too, if its answer comes after the player has stopped the run
        if (_popUp()->IsShow() && !m_skips) {
            // Only draws that are shown one by one are counted here. If the player skips them,
            // RespSkip sets the remaining number for the whole batch. The next draw isn't
            // requested here but through GoonTalentWithAction.
            m_repeat = std::max(m_repeat - 1, 0);
            _popUp()->Refresh();
        }
    }
    _refreshAll();
}

// A draw that is still awaited was refused.
void HeroRerollFrame::_onAnswer() {
    if (!IsShow() || !_isAnswered()) return;
    m_isWaiting = false;
    _refreshAll();
}

// ---- runs

void HeroRerollFrame::_startRun() {
    constexpr E_AlertSimpleType BeforeRun{8};
    constexpr int Question = 38087;
    m_repeat = int(Get<D_NumPickerCanvas>("#CanvasRightQuick.NumPickerCanvas")->GetValue());
    // A run needs at least one wished result. The question that follows is put only if the rules
    // want it and the player pays by credit.
    if (Refuse(m_wanted.empty(), m_rules.wishFirst)) return;
    if (!m_rules.asksBeforeRun || _payment().type == T_ItemChooseData::Item) return _showPopUp();
    AlertSimpleFrame::m_pThis->WillUseIgnorCheckBox(BeforeRun, true);
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Question, [this] { _showPopUp(); });
}

void HeroRerollFrame::_showPopUp() {
    // The player may have closed the screen before he confirmed.
    if (!IsShow()) return;
    _popUp()->Show(this, true);
    ContinueRun();
}

void HeroRerollFrame::ContinueRun() {
    m_isRunning = true;
    _requestRefreshWithAction();
}

void HeroRerollFrame::StopRun() {
    // Cancels the next draw that GoonTalentWithAction has scheduled. A draw already sent stays
    // awaited, as m_isWaiting isn't touched. The exchange makes sure that the pop-up is told only
    // if a run was really going.
    Get("#ButtonRefresh")->stopAllActions();
    if (std::exchange(m_isRunning, false)) _popUp()->ShowStopped();
}

void HeroRerollFrame::_onTick() {
    if (m_isRunning && g_GameSrvConnetState != GameSrv_Connected) StopRun();
}

void HeroRerollFrame::GoonTalentWithAction() {
    D_Control* button = Get("#ButtonRefresh");
    // Drops an earlier pending call, so that at most one next draw is scheduled. The pause between
    // two draws is one second.
    button->stopAllActions();
    button->runAction(engine::act::sequence({engine::act::delay(1), engine::act::call([this] {
                                                 const Awaited draw(this);  // counts as the player's own tap
                                                 _requestRefreshWithAction();
                                             })}));
}

void HeroRerollFrame::_requestRefreshWithAction() {
    constexpr int TooFewItems = 2405;
    // The delayed call may find the screen closed, the run stopped, a draw still awaited or no
    // draws left. In each case nothing is sent.
    if (!IsShow() || !m_isRunning || m_isWaiting || m_repeat < 1) return;
    const T_ItemChooseData payment = _payment();
    const bool byItem = payment.type == T_ItemChooseData::Item;
    // Skipping sends the whole run at once, so all of it must be affordable: 20 draws at 30 need
    // 600 credits. Otherwise 30 are enough for the next draw, and the test is repeated before each
    // one.
    if (Refuse(!canPay(payment, m_skips ? m_repeat : 1), byItem ? TooFewItems : Phrase::TooLittleCredit)) return;
    const u16 item = byItem ? payment.id : u16(0);
    if (!m_skips) return _send(item);
    Run run{.item = item, .count = u16(m_repeat)};
    for (u16 id : m_wanted)
        if (run.wishCount < run.wishes.size()) run.wishes[run.wishCount++] = id;
    m_isWaiting = true;
    _requestMany(run);
}

void HeroRerollFrame::RespSkip(int asked, int done) {
    // The batch is over whether or not it used all its draws, so the waiting and the run end
    // together.
    m_isWaiting = m_isRunning = false;
    // If 50 draws were asked for and 12 were made, 38 remain for the next run.
    m_repeat = std::max(asked - done, 0);
    _popUp()->Refresh();
}

// ---- results that the player wishes for

void HeroRerollFrame::_fillWish(D_Canvas& cell, u16 id) {
    if (const std::optional<Look> look = GetLook(id)) cell.Image("Canvas.Image", look->picture);
    cell.Click("Canvas", [this, id] { _showDetails(id); });
    _bindCheckBoxClick(
        cell.GetControl("CheckBox"),
        [this, id](D_Control*, bool on) {
            if (on)
                m_wanted.insert(id);
            else
                m_wanted.erase(id);
        },
        m_wanted.contains(id));
    _mark(cell, id);
}

// ---- items that bring a certain result

void HeroRerollFrame::_refreshRightItem() {
    std::vector<Book> books;
    // Only outcomes that some item can bring are listed here, each with the number of those items
    // that the player holds.
    for (const auto& [id, item, isWish] : _outcomes())
        if (item) books.push_back({id, item, CItemMgr::m_pThis->GetItemNumByID(item)});
    // Sorts downwards by whether the item is held, then by id. If only 5 of the ids 3, 5 and 7 is
    // held, the order is 5, 7, 3.
    std::ranges::sort(books, std::greater(), [](const Book& book) { return std::pair(book.held > 0, book.id); });
    m_books.BindItemDatas(books);
    _refreshBookButton();
}

// A used item stays in its place until the tab is opened again.
void HeroRerollFrame::_recountBooks() {
    std::vector<Book> books = m_books.GetItems();
    for (Book& book : books) book.held = CItemMgr::m_pThis->GetItemNumByID(book.item);
    // When the last piece of the ticked item is gone, the tick goes too, and the button below
    // gives way to the tip.
    if (!CItemMgr::m_pThis->GetItemNumByID(m_book.item)) m_book = {};
    m_books.BindItemDatas(books, true);
    _refreshBookButton();
}

void HeroRerollFrame::_fillBook(D_Canvas& cell, const Book& book) {
    if (const std::optional<Look> look = GetLook(book.id)) cell.Image("Canvas.Image", look->picture);
    cell.Click("Canvas", [this, id = book.id] { _showDetails(id); });
    // The lambda keeps its own copy of the entry, so its count is that of the last filling.
    // _recountBooks binds the list again after each change of items.
    cell.Click("CheckBox", [this, book] { _tickBook(book); });
    _setCheckBoxSelected(cell.GetControl("CheckBox"), book.item == m_book.item);
    cell.SetGray(!book.held);
    // Must follow SetGray, which greys the whole cell. The selection mark keeps its colour even
    // for an item that the player doesn't hold.
    cell.Grey("Canvas.ImageSelected", false);
    _mark(cell, book.id);
}

void HeroRerollFrame::_tickBook(const Book& book) {
    constexpr int NotHeld = 34777;
    if (Refuse(!book.held, NotHeld)) return;
    // A second tap on the ticked entry removes the tick. At most one entry can be ticked, so the
    // loop below sets the boxes of all present cells again.
    m_book = m_book.item == book.item ? Book{} : book;
    for (int i = 0; i < m_books.Count(); ++i)
        if (D_Canvas* cell = m_books.GetCellByIndex(i))
            _setCheckBoxSelected(cell->GetControl("CheckBox"), m_books.GetItems()[i].item == m_book.item);
    _refreshBookButton();
}

void HeroRerollFrame::_refreshBookButton() {
    // An item of 0 means that nothing is ticked. Then the tip takes the button's place.
    Visible({{"#BtnItem", m_book.item}, {"#Item_Tip", !m_book.item}});
    if (!m_book.item) return;
    auto& button = *Get<D_Canvas>("#BtnItem");
    button.Text("Canvas.Label", "1/%d", CItemMgr::m_pThis->GetItemNumByID(m_book.item));
    button.Image("Canvas.ImageIcon", T_ItemChooseData{T_ItemChooseData::Item, m_book.item}.GetIcon());
    CentreRow(button.Get<D_Canvas>("Canvas"), 4);
}

void HeroRerollFrame::_useBook() {
    // Uses the ticked item on the shown subject, but not while a draw is awaited.
    if (m_book.item && !m_isWaiting) FunctionHelp::WantToDo(Help_Item, {_subject(), m_book.item}, this);
}
