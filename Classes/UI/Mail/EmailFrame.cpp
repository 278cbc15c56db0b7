/*
 * Shows attacks, goods letters and link letters in three tabs and picks the tab that deserves
 * attention. Opening requests the mail and chooses a tab, and later arrivals come in through
 * LetterCame, MailChanged or DeleteEmail. RefreshCanvas then redraws whatever m_tab and the stored
 * mail say. Changes that arrive while the screen isn't shown are remembered in m_hasMissedNews and
 * drawn by ShowFrame.
 */
#include "Classes/UI/Mail/EmailFrame.h"

#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Net/NetCenter/EmailHandler.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"
#include "uitoolkit/D_Label.h"

// Tabs count from 0 and their controls from 1: tab 0 is CanvasTab_1.
static std::string pathOf(int tab) { return FormatText("CanvasMain.CanvasTab_%d", {tab + 1}); }

void EmailFrame::_initUI() {
    for (E_Tab tab : {Tab_Battles, Tab_Goods, Tab_Links}) Click(pathOf(tab), [this, tab] { _openTab(tab); });
    _initBattles();
    _initLetters();
}

void EmailFrame::Show(bool animated) {
    m_isForActivity = false;
    FormBase2::Show(animated);
}

void EmailFrame::Show4Activity(bool animated) {
    // Set before the screen opens, since _initData hides the tabs by it and SetRefreshState picks
    // the goods.
    m_isForActivity = true;
    FormBase2::Show(animated);
}

void EmailFrame::ShowBattles() {
    Show(true);
    _openTab(Tab_Battles);
    // Has to come last, because both opening the screen and _openTab clear it. It keeps a new
    // letter from taking the player away from the battles.
    m_staysAtBattles = true;
}

void EmailFrame::Close(bool animated) {
    if (!IsShow()) return;
    // Must run before m_tab is reset below, or any closing would count as having seen the battles.
    _noteBattles();
    _countNew();
    m_selected = 0;
    m_tab = Tab_Battles;
    FormBase2::Close(animated);
}

void EmailFrame::ShowFrame() {
    FormBase2::ShowFrame();
    // IsShow is asked first, so the mark stays set if the screen still isn't shown.
    if (IsShow() && std::exchange(m_hasMissedNews, false)) RefreshCanvas();
}

bool EmailFrame::_isSeen() {
    // A change that can't be drawn now leaves a mark for ShowFrame.
    m_hasMissedNews |= !IsShow();
    return IsShow();
}

void EmailFrame::_initData() {
    m_staysAtBattles = m_hasMissedNews = false;
    for (E_Tab tab : {Tab_Battles, Tab_Goods, Tab_Links}) Visible(pathOf(tab), !m_isForActivity);
    HideLeftovers({"CanvasMain.CanvasTab_1.NumCanvas"});
    // Mail that came before the login isn't loaded yet. Where there are no letters, nothing is told but the attacks.
    RequestGoodsEmailInfo();
    RequestLinkEmailInfo();
    Player_Email::m_pThis->RequestEmail();
    _choose(0);
    SetRefreshState();
    RefreshCanvas();
}

void EmailFrame::ResetAll() {
    m_selected = 0;
    // The lists exist only once the layout is loaded.
    if (!GetRoot()) return;
    m_battles.BindItemDatas({});
    m_letters.BindItemDatas({});
}

// ---- tabs

// Opens the tab with new mail.
void EmailFrame::SetRefreshState() {
    // Unopened goods come first, then unopened links, then battles, then letters already opened.
    // With 2 unopened links and some battles the links open. If there is nothing at all, the tab
    // stays as it was.
    const Player_Email* mail = Player_Email::m_pThis;
    const auto has = [&](E_EmailKind kind) { return !mail->GetLetters(kind).empty(); };
    if (m_isForActivity || mail->CountUnopened(Email_Goods))
        m_tab = Tab_Goods;
    else if (mail->CountUnopened(Email_Link))
        m_tab = Tab_Links;
    else if (!mail->GetBattles().empty())
        m_tab = Tab_Battles;
    else if (has(Email_Goods) || has(Email_Link))
        m_tab = has(Email_Goods) ? Tab_Goods : Tab_Links;
}

// What the player sees while letters are still coming may not stay: the mail opens the tab with new ones.
void EmailFrame::_noteBattles() {
    // Once set, the mark isn't taken back here. An empty battles tab doesn't count as seen.
    m_hasSeenBattles |= m_tab == Tab_Battles && !Player_Email::m_pThis->GetBattles().empty();
}

void EmailFrame::_openTab(E_Tab tab) {
    _noteBattles();
    m_tab = tab;
    _noteBattles();  // a letter may open another tab before he leaves them
    m_staysAtBattles = false;
    m_selected = 0;
    RefreshCanvas();
}

void EmailFrame::RefreshCanvas() {
    constexpr engine::Color Chosen{255, 255, 255}, Other{175, 208, 244};
    if (!IsShow()) return;
    for (E_Tab tab : {Tab_Battles, Tab_Goods, Tab_Links}) {
        const std::string path = pathOf(tab);
        Visible(path + ".ImgSelected", tab == m_tab);
        Visible(path + ".Img", tab != m_tab);
        Get<D_Label>(path + ".Label")->SetColor(tab == m_tab ? Chosen : Other);
        if (!GetControl(path + ".ImgIconS")) continue;  // one icon for both looks
        Visible(path + ".ImgIconS", tab == m_tab);
        Visible(path + ".ImgIcon", tab != m_tab);
    }
    const bool isLetters = m_tab != Tab_Battles;
    const bool isEmpty = Player_Email::m_pThis->GetLetters(GetKind()).empty();
    Visible({{"CanvasMain.EMailCanvss", !isLetters},
             {"CanvasMain.NewEmailCanvas", isLetters && !isEmpty},
             {"CanvasMain.NewEmailEmpty", isLetters && isEmpty}});
    // Letters have their own refresh. The tip, the battles and the count below belong to the
    // battles tab.
    if (isLetters) return ReflashGoodsItems();
    RefreshTip();
    RefreshBattles();
    _countNew();
}

void EmailFrame::_countNew() {
    // The count is renewed before it is sent, so listeners get the present number.
    Player_Email::m_pThis->SetNewEmailCount();
    NC::Notify(TipChanged, Tip_Mail, Player_Email::m_pThis->GetNewEmailCount());
}

void EmailFrame::RefreshTip() {
    if (!IsShow()) return;
    // Indexed by kind, so the order has to follow E_EmailKind. With 12 letters of a kind that
    // holds 80 the tab reads "12/80".
    constexpr int Most[Email_Kinds] = {80, 10};
    for (E_EmailKind kind : {Email_Goods, Email_Link}) {
        const std::string tab = pathOf(kind == Email_Goods ? Tab_Goods : Tab_Links);
        const int unopened = Player_Email::m_pThis->CountUnopened(kind);
        Visible(tab + ".NumCanvas", unopened > 0);
        Text(tab + ".NumCanvas.Label", "%d", unopened);
        Text(tab + ".Label", "%d/%d", Player_Email::m_pThis->GetLetters(kind).size(), Most[kind]);
    }
}

void EmailFrame::MailChanged() {
    if (_isSeen()) RefreshCanvas();
}

void EmailFrame::LetterCame() {
    if (IsShow() && !m_staysAtBattles) SetRefreshState();
    // Called even when the tab stays or the screen is hidden, so the letter is drawn or
    // remembered.
    MailChanged();
}

void EmailFrame::DeleteEmail(E_EmailKind kind) {
    // Cleared even when the screen is hidden, as the chosen letter may be the one deleted.
    m_selected = 0;
    if (!_isSeen()) return;
    // The fallback if SetRefreshState finds no mail at all: the player then stays at the kind he
    // deleted from.
    m_tab = kind == Email_Link ? Tab_Links : Tab_Goods;
    SetRefreshState();
    RefreshCanvas();
}
