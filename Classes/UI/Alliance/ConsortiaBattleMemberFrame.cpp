/*
 * Shows an opponent's members as pages of cards with a dot for each page. When the base class has
 * a complete list, _addMemberList builds the pages, _initPage picks the dots, and _turn moves to
 * the first page. Every turn ends in _refresh, which fills the cards on all pages and sets the
 * challenge button. The list, m_lastPage and m_dots must be ready before _turn runs, because it
 * uses all three.
 */
#include "Classes/UI/Alliance/ConsortiaBattleMemberFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_ConsortiaBoss.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/Player_ConsortiaBattle.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/UI/Alliance/ConsortiaBattleFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "uitoolkit/D_ListBox.h"

// MostPages equals the number of dots in the layout, dark0 to dark9. The window thus shows 80
// members at most, and the sorting by power makes them the strongest.
constexpr int PageSize = 8, MostPages = 10;
constexpr const char *List = "ListBoxMember", *Attack = "BtnCanvas.BtnChallenge", *Flag = "CanvasTop.ImgFlag";

static Player_ConsortiaBattle* battle() { return Player_ConsortiaBattle::m_pThis; }

void ConsortiaBattleMemberFrame::_initUI() {
    TextId("BtnCanvas.BtnChallenge.Label", Phrase::Challenge);
    // Pages change through _turn alone. Free scrolling would leave m_page, the light and the
    // arrows behind.
    Get<D_ListBox>(List)->SetScrollEnabled(false);
    Click("BtnLastTeam", [this] { _turn(m_page - 1); });
    Click("BtnNextTeam", [this] { _turn(m_page + 1); });
    Click("BtnCanvas.ImgAdd", [] { battle()->Recover(); });
    Click(Attack, &ConsortiaBattleMemberFrame::_attack);
    Click("BtnClose", [this] {
        Close(false);
        ConsortiaBattleFrame::m_pThis->ShowFrame();
    });
}

void ConsortiaBattleMemberFrame::_initData() {
    constexpr int Ground = 66;
    if (FriendFrame* friends = FriendFrame::m_pThis.Shown()) friends->Close(true);
    NC::Notify(BuildingButtonsHidden);
    _playUIEffect(Ground, "Bkg");
    _updateTopUI();
    _addMemberList();
}

// The argument is ignored and the window closes without animation. Effects are stopped first, and
// a call while the window is hidden does nothing.
void ConsortiaBattleMemberFrame::Close(bool) {
    if (!IsShow()) return;
    for (const char* control : {"Bkg", Flag}) _stopUIEffect(control);
    BaseFrame::Close(false);
}

void ConsortiaBattleMemberFrame::_updateTopUI() {
    constexpr u16 Gleam = 22, Glitter = 23;
    const ConsortiaBattleOpponentConsortia* foe = _opponent();
    if (!foe) return;
    Text("CanvasTop.LabelName", PlainText(TextOf(foe->name)));
    // Stopped before the banner is looked up, so the effect of an earlier opponent doesn't stay on
    // a flag that has none.
    _stopUIEffect(Flag);
    const T_CorpsBannerInfo* banner = StaticDB::GetCorpsBannerInfo(foe->banner);
    if (!banner) return;
    Image(Flag, banner->ImageIcon);
    if (banner->Cash >= 1) _playUIEffect(Flag, {Gleam, Glitter});
}

void ConsortiaBattleMemberFrame::_refresh() {
    if (!battle()->IsConsortiaBattleValid()) return Close(false);
    const int left = battle()->GetChallengesLeft();
    Text("BtnCanvas.BtnChallenge.LabelTimes", "%d/%d", left, StaticDB::GetConsortiaBattleNumberMax());
    Visible("BtnCanvas.ImgAdd", battle()->CanRecover());
    // A member beaten in the meantime loses the selection, which also disables the button below.
    if (battle()->IsBeaten(m_selected)) m_selected = 0;
    auto* list = Get<D_ListBox>(List);
    for (int page = 0; page < list->Count(); ++page)
        list->Data(page)->ForEach("CanvasItem%d", 1, PageSize, [&](D_Canvas& card, int n) {
            // Card names count from 1 and members from 0: the third card on page 2 shows member 8
            // * 2 + 3 - 1 = 18.
            card.Grey("ImgBkg", !_fillCard(card, size_t(PageSize * page + n - 1), "ImgSelect"));
        });
    _enableAttack(left && m_selected);
}

// In some layouts pages are as wide as the display, and their cards stand at one side.
static void centreCards(D_Canvas& page) {
    const D_Control *first = page.Get("CanvasItem1"), *last = page.Get("CanvasItem7");
    // Cards 1 and 7 serve as the two ends of the row, whichever of them is on the left. With cards
    // at 10 and 310, a card width of 100 and a page width of 600, the span is 400 and the shift
    // (600 - 400) / 2 - 10 = 90, so the row runs from 100 to 500.
    const float left = std::min(first->getPositionX(), last->getPositionX());
    const float span = std::abs(last->getPositionX() - first->getPositionX()) + float(last->_width());
    const float shift = (float(page._width()) - span) / 2 - left;
    page.ForEach("CanvasItem%d", 1, PageSize,
                 [=](D_Canvas& card, int) { card.setPositionX(card.getPositionX() + shift); });
}

void ConsortiaBattleMemberFrame::_addMemberList() {
    // Rounds up: 17 members give (17 + 7) / 8 = 3 pages and m_lastPage 2. An empty list still gets
    // one page, so that _turn finds a page and a dot; 95 members would need 12 pages and are cut
    // to 10.
    const int pages = (int(m_members.size()) + PageSize - 1) / PageSize;
    m_lastPage = std::clamp(pages, 1, MostPages) - 1;
    auto* list = Get<D_ListBox>(List);
    list->RemoveAll();
    for (int page = 0; page <= m_lastPage; ++page) centreCards(*list->Append());
    _initPage();
    _refresh();
}

// Shows a dot for each page, from the middle outwards.
void ConsortiaBattleMemberFrame::_initPage() {
    // Three pages, for example, show dark4, dark5 and dark3, a group around the middle.
    constexpr int Order[MostPages] = {4, 5, 3, 6, 2, 7, 1, 8, 0, 9};
    m_dots.clear();
    for (int i = 0; i < MostPages; ++i) {
        D_Control* dot = Get("DotsCanvas.dark" + std::to_string(Order[i]));
        dot->setVisible(i <= m_lastPage);
        if (dot->isVisible()) m_dots.push_back(dot);
    }
    // The dots were collected from the middle outwards. Sorting by position makes m_dots[page] the
    // dot for that page, counted from the left.
    std::ranges::sort(m_dots, {}, &D_Control::getPositionX);
    Visible("DotsCanvas", m_lastPage > 0);
    _turn(0);
}

void ConsortiaBattleMemberFrame::_turn(int page) {
    constexpr int Margin = 8;  // the light is larger than a dot
    // Callers may pass a page outside the range; it ends at the first or last one.
    m_page = std::clamp(page, 0, m_lastPage);
    Get<D_ListBox>(List)->AdjustViewAtIndex(m_page, true);
    const engine::Point dot = m_dots[size_t(m_page)]->getPosition();
    const float margin = GetFixedSize(Margin);
    Get("DotsCanvas.light")->setPosition({dot.x - margin, dot.y - margin});
    Visible({{"BtnLastTeam", m_page > 0}, {"BtnNextTeam", m_page < m_lastPage}});
    // The selection is dropped so that the button can't attack a member on a page no longer in
    // view.
    m_selected = 0;
    _refresh();
}

void ConsortiaBattleMemberFrame::_enableAttack(bool enable) {
    Get(Attack)->SetTouchEnable(enable);
    Grey("BtnCanvas.BtnChallenge.ImgBkg", !enable);
}
