/*
 * Shows the opponent found for a duel and starts the fight. _initData empties the window,
 * Server_RespAcMonopolyMatch stores the answer, and _refresh fills in head, name and heroes.
 * m_isFound links these steps: until it is set, a resumed session asks again and _challenge does
 * not start a fight.
 */
#include "Classes/UI/Event/Monopoly/MonopolyMatchFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/RewardList.h"
#include "Classes/UI/Event/Monopoly/MonopolyBattleReportFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyHeroes.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char* Heroes = "FormBaseMain.ListBoxHeroes";

void MonopolyMatchFrame::_initUI() {
    Click("#BtnCancel", [this] {
        PlayClickSound();  // even if the button itself is silent
        Close(true);
    });
    Click("#BtnChallenge", &MonopolyMatchFrame::_challenge);
    m_heroes.Bind(this, Heroes, [](MonopolyMatchFrame*, D_Canvas& cell, const MonopolyRival& hero) {
        ShowHero(*cell.Get<D_HeroNewCanvas>("HeroNewCanvas"), hero);
    });
}

void MonopolyMatchFrame::_initData() {
    m_isFound = false;
    Listen(SessionResumed, [this] {
        // Once an opponent is shown, no new one is asked for.
        if (!m_isFound) RequestAcMonopolyMatch();  // the answer may be lost
    });
    Visible({{"FormBaseMain.CanvasHead", false}, {Heroes, false}});
    Text("FormBaseMain.LabelName", "");
    Text("FormBaseMain.LabelValue1", "1");
}

std::string MonopolyMatchFrame::GetOpponentName() const {
    // A negative opponent has no name of its own in the answer, only the id of a text.
    return m_match.opponent < 0 ? GetTextInfo(u32(m_match.nameId)) : PlainText(m_match.name());
}

void MonopolyMatchFrame::Server_RespAcMonopolyMatch(const MSG_RESP_MONOPOLY_MATCH& match) {
    // Kept even while the window is hidden, but m_isFound is set only when the opponent is drawn.
    m_match = match;
    if (IsShow()) _refresh();
}

// A list that scrolls sideways has a square for each hero, and stands in the middle.
static void centre(D_ListBox& list, size_t heroes) {
    if (list.IsVertical()) return;
    // With a height of 80, five heroes make a list 400 wide; in a canvas of 600 it starts at 100.
    const float height = float(list._height()), width = height * float(heroes);
    list.setContentSize({width, height});
    list.setPositionX((list.GetCanvas()->getContentSize().width - width) / 2);
    TurnList(list);
}

void MonopolyMatchFrame::_refresh() {
    m_isFound = true;
    Visible({{"FormBaseMain.CanvasHead", true}, {Heroes, true}});
    Get<D_AvatarCanvas>("FormBaseMain.CanvasHead")->SetAvatar(m_match.avatar);
    Text("FormBaseMain.LabelName", GetOpponentName());
    std::vector<MonopolyRival> heroes;
    for (const MonopolyRival hero : m_match.heroes())
        if (StaticDB::GetHeroInfo(hero.hero)) heroes.push_back(hero);
    centre(*m_heroes.GetListBox(), heroes.size());
    // The list is handed over last, as its size is needed above.
    m_heroes.BindItemDatas(std::move(heroes));
}

void MonopolyMatchFrame::_challenge() {
    constexpr int NoChallenges = 192542;
    PlayClickSound();  // even if the button itself is silent
    if (!m_isFound) return;
    // The window closes even if no challenges are left and the fight is refused.
    Close(true);
    if (Refuse(!Player_Monopoly::m_pThis->GetMonopolyInfo().challenges, NoChallenges)) return;
    // The report gets name and head before the attack is sent, so they are there when the fight is
    // shown.
    MonopolyBattleReportFrame::m_pThis->SetOpponent(GetOpponentName(), GetOpponentHead());
    Player_Monopoly::m_pThis->AttackMonopolyBattle();
}
