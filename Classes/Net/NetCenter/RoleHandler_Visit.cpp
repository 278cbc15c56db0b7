// The role of another player: the user visits or attacks his city.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/Arena/Player_TopRace.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/Scenes.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetCenter/RoleHandler.h"
#include "Classes/UI/Battle/InterludeFrame.h"

using Role = MSG_DBSERVER_ROLEINFO;

// Set by RequestChoosePlayer and cleared once TakeOtherRole accepts a role. A second request
// replaces the first, so a late role of the earlier host no longer counts as a visit.
static std::optional<i64> s_host;  // the player whose city the user has asked to visit

// The host is noted before the request leaves, so that TakeOtherRole can tell a visit from an
// attack when the role arrives.
void RequestChoosePlayer(i64 user) {
    s_host = user;
    send(MSG_REQUEST_CHOOSEPLAYER{.user = user}, answeredBy<507>);
}

namespace {

// In the race for the top, an opponent who hasn't played for long gets another name.
std::string nameOf(const Role& role) {
    const std::vector<i32>& names = StaticDB::GetBattlePassSettings().InactivityName;
    // A visit leaves the kind of the last battle as it was.
    const bool isRace = GetChoosePlayer()->IsAttacked() && g_BattleType == Battle_TopRace;
    // The race is asked only if it is the battle at hand. Without a configured name the real one
    // stays.
    const bool isNameless = isRace && Player_TopRace::m_pThis->IsOpponentNameless();
    if (!isNameless || names.empty()) return role.name();
    return GetTextInfo(u32(names[size_t(randomBetweenInt(int(names.size()), 0))]));
}

// nameOf reads the attack mark of the ChoosePlayer and g_BattleType, so both must be set before
// the role is taken.
void takeProfile(const Role& role) {
    ChoosePlayer* other = GetChoosePlayer();
    other->SetUserId(role.user);
    other->SetName(nameOf(role).c_str());
    other->SetCredit(role.credit);
    other->SetMoney(role.money);
    other->SetHonorPoint(role.honorPoint);
    other->SetCrystal(role.crystal);
    other->SetExp(role.exp);
    other->SetMutetime(role.muteTime);
    other->SetLogoutTime(role.logoutTime);
    // The message counts levels from zero: 0 there is level 1 here.
    other->SetLevel(role.levelLessOne + 1);
    other->SetBattlePower(role.battlePower);
    other->SetBuildingQueueExtra(role.payState);
    // The scale comes in ten-thousandths, so 2500 becomes 0.25. startAttack passes on the raw
    // number instead.
    other->SetPlunderSacle(role.plunderScale / 10000.0f);
    other->SetNobilityLvId(role.nobilityLevel);
    other->SetHeadInfo(role.headInfo);
    other->SetModel(role.isModel & 1);
}

// All heroes, or only those at a post.
std::vector<Hero*> heroesOf(PlayerBase* player, bool onlyPosted) {
    std::vector<Hero*> heroes;
    for (const auto& [id, hero] : player->GetHeroList())
        if (!onlyPosted || hero->GetHeroSiteID()) heroes.push_back(hero);
    return heroes;
}

// Relies on g_BattleType being set before the role arrives. A type without a case of its own ends
// up in the city attack. Friend, alliance and power war battles are pushed through GameStateMgr,
// the others are set through GameLogic.
void enterBattle() {
    switch (g_BattleType) {
        case Battle_League:
            GameLogic::m_pThis->SetGameState(State_League);
            return;
        case Battle_AllianceMember:
            GameStateMgr::m_pThis->PushGameState(State_AllianceBattle);
            return;
        case Battle_Friend:
            GameStateMgr::m_pThis->PushGameState(State_FriendBattle);
            return;
        case Battle_TopRace:
            GameLogic::m_pThis->SetGameState(State_TopRace);
            return;
        case Battle_PowerWar:
            GameStateMgr::m_pThis->PushGameState(State_PowerWar);
            return;
        default:
            GameLogic::m_pThis->SetGameState(State_AttackCity);
            return;
    }
}

// The attacker brings all his heroes, the defender only those with a site. Both sides are
// registered before enterBattle changes the state; the defender's power follows after it.
void startAttack(const Role& role) {
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    battles->PushProtector(Camp_Attacker, GetMainPlayer()->GetUserId(), heroesOf(GetMainPlayer(), false));
    battles->PushProtector(Camp_Defender, role.user, heroesOf(GetChoosePlayer(), true));
    enterBattle();
    battles->SetDefenderBattlePower(role.battlePower, role.plunderScale);
}

}  // namespace

void TakeOtherRole(const Role& role) {
    ChoosePlayer* other = GetChoosePlayer();
    const bool isVisit = s_host == i64(role.user);
    // For an attack the mark on the ChoosePlayer is enough; the id of the role isn't compared.
    if (IsBattleRunning() || (!isVisit && !other->IsAttacked())) return;  // nobody waits for this role, or not any more
    s_host.reset();
    takeProfile(role);
    // The profile has been taken by now, so the ChoosePlayer describes the new role even if no
    // scene opens.
    if (InterludeFrame::m_pThis->CheckIsBack()) return;  // the player turned back meanwhile
    InterludeFrame::m_pThis->PlayEnd(0.3f);
    // The attack mark wins: a role that was also asked for as a visit starts a battle.
    if (other->IsAttacked())
        startAttack(role);
    else
        GameStateMgr::m_pThis->PushGameState(State_Visit);

    GameAIManager::Instance()->setCurrHome(other);
    other->UpdateConsortiaBuilding();
    if (BaseScene* scene = SceneManager::GetInstance()->GetBattleScene()) {
        if (scene->GetMapLayer()) scene->GetMapLayer()->ShowMapNode();
        scene->Reshow();
    }
}
