/*
 * Offers three kinds of fight against one other player, whose id Show stores and the buttons read
 * when they are clicked. An id of 0 is ignored, and the frame then keeps its state. The arena
 * fight is requested at once, while the other two first check that the player has somebody to
 * fight with.
 */
#include "Classes/UI/Arena/BattleChooseFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/RacingHandler.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Reward/ReviveHeroFrame.h"

void BattleChooseFrame::Show(i64 user) {
    if (!user) return;
    m_target = user;
    Show(true);
}

void BattleChooseFrame::_initUI() {
    Click("#BtnPlunder", [this] {
        FrameManager::m_pThis->PopToMain();
        // The answer may come after the click; m_target is read only then.
        ReviveHeroFrame::CheckRevive(this, [this](bool revived) { _attackRevive(revived); });
    });
    Click("#BtnArena", [this] { RequestRacingFriendBattle(m_target); });
    Click("#BtnBest3", &BattleChooseFrame::_fightBest3);
    Click("#CloseBtn", [this] { Close(true); });
}

void BattleChooseFrame::_fightBest3() {
    // A team id of 0 means that no team can fight.
    if (Refuse(!CHeroTeamMgr::m_pThis->GetEnableHeroTeamId(), CHeroTeamMgr::NobodyFights)) return;
    my<Player_ModeBattles>()->AttackSandTablePlayer(m_target, 1);
}

void BattleChooseFrame::_attackRevive(bool revived) {
    // CheckBattle is asked only if nothing was revived.
    if (!Refuse(!revived && !my<Player_Battle>()->CheckBattle(), Phrase::NoTroops))
        my<Player_Friends>()->PlayerFriend(m_target, Entrance_Card, revived);
}
