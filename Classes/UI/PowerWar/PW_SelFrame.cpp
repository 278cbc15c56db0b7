/*
 * Shows one page of a castle's defenders and starts attacks on them. Pages come from the server:
 * ShowCastle, ShowFrame, _turn and a resumed session send requests, and Server_RespPWEnterCastle
 * stores the answer in m_castle, from which _refreshPage fills the cells. Server pages count from
 * 0, while cells and m_selected count from 1, with 0 for no selection. An attack goes from
 * _doBattle through the revival question to _attackRevive.
 */
#include "Classes/UI/PowerWar/PW_SelFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/PowerWar/PW_MainFrame.h"
#include "Classes/UI/Reward/ReviveHeroFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"

constexpr int PageSize = 10;
constexpr const char* Players = "#Players";

static Player_PowerWar* war() { return Player_PowerWar::m_pThis; }

void PW_SelFrame::_initUI() {
    // Read before a slide can move the page, because _turn and _refreshPage bring it back to this
    // place.
    m_home = Get(Players)->getPositionX();
    Click("Close", [this] { Close(false); });
    Click("Next", [this] { _turn(1); });
    Click("Pre", [this] { _turn(-1); });
    Click("#Btn", &PW_SelFrame::_doBattle);
    Get<D_Canvas>(Players)->ForEach("b%d", 1, PageSize, [this](D_Canvas& cell, int n) {
        cell.SetTouchEnable(true);
        cell.OnClick([this, n](D_Control*) { n == m_selected ? _doBattle() : _select(n); });
    });
}

void PW_SelFrame::_initData() {
    Listen(PowerWarChanged, &PW_SelFrame::_refresh);
    Listen(SessionResumed, [this] {
        // An answer may have been lost with the connection. The new one also enables the controls
        // that _requestData disabled.
        if (IsShow()) RequestPWEnterCastle(m_castle.castle, m_castle.page);
    });
    _refreshPage();
}

void PW_SelFrame::ShowCastle(u8 castle) {
    m_opens = true;
    RequestPWEnterCastle(castle, 0);
}

// After an attack the war may be over, or the castle may have fallen: then the answer closes this screen.
void PW_SelFrame::ShowFrame() {
    BaseFrame2::ShowFrame();
    // Returning here avoids a request for a castle that can no longer be attacked.
    if (war()->GetStage() != PowerWar_Running) return Close(false);
    _select(0);
    RequestPWEnterCastle(m_castle.castle, m_castle.page);
}

// If the page has become empty, the last page with players opens instead.
void PW_SelFrame::Server_RespPWEnterCastle(const MSG_RESP_POWERWAR_ENTER_CASTLE& castle) {
    constexpr int Gone = 44009;
    // The flag is used up by the first answer, whatever follows. The screen opens only if the map
    // is still shown, so a late answer doesn't appear over another screen.
    const bool opens = std::exchange(m_opens, false) && PW_MainFrame::m_pThis.Shown();
    if (!IsShow() && !opens) return;
    if (!castle.count) {
        // With 21 defenders the last page is 2, so an empty page 3 leads to a request for page 2.
        // An empty page within the range, or a castle without defenders, closes the screen
        // instead.
        const int last = (castle.all - 1) / PageSize;
        if (castle.all && castle.page > last) return RequestPWEnterCastle(castle.castle, u8(last));
        Refuse(true, Gone);
        return Close(false);
    }
    m_castle = castle;
    IsShow() ? _refreshPage() : Show();
}

void PW_SelFrame::_refresh() {
    if (!IsShow()) return;
    const int left = war()->GetAttacksLeft();
    Text("#Num", "(%d/%d)", left, Player_PowerWar::GetMostAttacks());
    // The button needs both a selected defender and an attack left, so _select and each
    // PowerWarChanged event come through here.
    Enable("#Btn", m_selected && left);
}

void PW_SelFrame::_refreshPage() {
    // Rounds up: 21 defenders give (21 + 9) / 10 = 3 pages. The page is raised by 1 to match the
    // dots, which count from 1.
    const int page = m_castle.page + 1, pages = (m_castle.all + PageSize - 1) / PageSize;
    auto* players = Get<D_Canvas>(Players);
    // The answer may arrive during the slide. Stopping it and restoring the place keeps an old
    // movement from carrying the new page away.
    players->stopAllActions();
    players->setPositionX(m_home);
    players->SetEnabled(true);
    for (const char* button : {"Next", "Pre"}) Get(button)->SetEnabled(true);
    Visible({{"Next", page < pages}, {"Pre", page > 1}});
    const auto defenders = m_castle.defenders();
    players->ForEach("b%d", 1, PageSize, [&](D_Canvas& cell, int n) {
        cell.setVisible(n <= int(defenders.size()));
        if (!cell.isVisible()) return;
        const PowerWarPlayer player = defenders[size_t(n) - 1];
        cell.Get<D_AvatarCanvas>("Avatar")->SetAvatar(HeadInfo(player.head));
        cell.Get<D_Label>("Name")->SetBmpFont("");  // such fonts lack many names' letters
        cell.Text("Name", PlainText(TextOf(player.name)));
        cell.Text("Num", "%d", i32(player.value));
    });
    Get<D_Canvas>("#Pages")->ForEach("a%d", 1, 5, [&](D_Canvas& dot, int n) {
        dot.setVisible(n <= pages);
        dot.Visible("ImgS", n == page);
    });
    // The cell numbers now stand for other players, so an old selection could send the attack to
    // the wrong one.
    _select(0);
}

void PW_SelFrame::_select(int selected) {
    constexpr u16 Chosen = 398;
    m_selected = selected;
    Get<D_Canvas>(Players)->ForEach("b%d", 1, PageSize, [&](D_Canvas& cell, int n) {
        cell.Image("a", "ui/res/pvp/kq_dfdj_jingcai0%d.png", n == selected ? 2 : 1);
        cell.Get("a")->ResetEffectTags(n == selected ? std::vector{Chosen} : std::vector<u16>{});
    });
    _refresh();
}

// The page slides out to the left, and the new page comes in from the right.
void PW_SelFrame::_turn(int direction) {
    namespace act = engine::act;
    constexpr float Seconds = 0.15f;
    // The clamp keeps the page in range: with 21 defenders, a step forward from page 2 stays at 2.
    const int last = (m_castle.all - 1) / PageSize, page = std::clamp(m_castle.page + direction, 0, last);
    D_Control* players = Get(Players);
    const float y = players->getPositionY();
    players->stopAllActions();
    players->runAction(
        act::sequence({act::moveTo(Seconds, {-float(players->_width()), y}),
                       act::call([this, page] { _requestData(page); }), act::moveTo(Seconds, {m_home, y})}));
}

void PW_SelFrame::_requestData(int page) {
    // Disabled until _refreshPage, so that no second turn or attack starts from the old page while
    // the answer is awaited.
    for (const char* control : {"Next", "Pre", Players}) Get(control)->SetEnabled(false);
    RequestPWEnterCastle(m_castle.castle, u8(page));
    // The second moveTo of _turn starts from here, beyond the right edge.
    Get(Players)->setPositionX(float(GetRoot()->GetWidth()));
}

// ---- attacks

void PW_SelFrame::_doBattle() {
    if (!m_selected || Refuse(!war()->GetAttacksLeft(), Phrase::ThatWasAll)) return;
    // Fallen heroes count as troops at this point, because the next step offers to revive them.
    const bool hasTroops = my<Player_Battle>()->CheckBattle() || my<Player_Hero>()->GetHeroDeathNum();
    if (Refuse(!hasTroops, Phrase::NoTroops)) return;
    ReviveHeroFrame::CheckRevive(this, [this](bool revived) { _attackRevive(revived); });
}

void PW_SelFrame::_attackRevive(bool revived) {
    // The selection is checked again because a refresh may have cleared it while the question was
    // open. If nobody was revived, troops must be ready without that.
    if (!m_selected || Refuse(!revived && !my<Player_Battle>()->CheckBattle(), Phrase::NoTroops)) return;
    war()->AttackPW(m_castle.defenders()[size_t(m_selected) - 1].user, revived);
}
