#include "Classes/UI/Event/Monopoly/MonopolyMatchFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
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
    Click("#BtnCancel", [this] { Close(true); });
    Click("#BtnChallenge", &MonopolyMatchFrame::_challenge);
}

void MonopolyMatchFrame::_initData() {
    m_isFound = false;
    Listen(SessionResumed, [this] {
        if (!m_isFound) RequestAcMonopolyMatch();  // the answer may be lost
    });
    Visible({{"FormBaseMain.CanvasHead", false}, {Heroes, false}});
    Text("FormBaseMain.LabelName", "");
    Text("FormBaseMain.LabelValue1", "1");
    Enable("#BtnChallenge", false);
}

std::string MonopolyMatchFrame::GetOpponentName() const {
    return m_match.opponent < 0 ? GetTextInfo(u32(m_match.nameId)) : PlainText(m_match.name());
}

void MonopolyMatchFrame::Server_RespAcMonopolyMatch(const MSG_RESP_MONOPOLY_MATCH& match) {
    m_match = match;
    if (IsShow()) _refresh();
}

void MonopolyMatchFrame::_refresh() {
    m_isFound = true;
    Visible({{"FormBaseMain.CanvasHead", true}, {Heroes, true}});
    Enable("#BtnChallenge");
    Get<D_AvatarCanvas>("FormBaseMain.CanvasHead")->SetAvatar(m_match.avatar);
    Text("FormBaseMain.LabelName", GetOpponentName());
    auto* list = Get<D_ListBox>(Heroes);
    const float height = list->getContentSize().height, width = height * float(m_match.heroes().size());
    list->setContentSize({width, height});
    list->setPositionX((list->GetCanvas()->getContentSize().width - width) / 2);
    TurnList(*list);
    list->RemoveAll();
    for (const MonopolyRival hero : m_match.heroes())
        if (auto* cell = dynamic_cast<D_HeroNewCanvas*>(list->Append()->FindControl("HeroNewCanvas")))
            ShowHero(*cell, hero);
}

void MonopolyMatchFrame::_challenge() {
    constexpr int NoChallenges = 192542;
    if (!m_isFound) return;
    Close(true);
    if (Refuse(!Player_Monopoly::m_pThis->GetMonopolyInfo().challenges, NoChallenges)) return;
    MonopolyBattleReportFrame::m_pThis->SetOpponent(GetOpponentName(), GetOpponentHead());
    Player_Monopoly::m_pThis->AttackMonopolyBattle();
}
