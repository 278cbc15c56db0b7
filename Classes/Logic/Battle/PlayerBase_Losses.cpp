// A side's losses in a battle, as the simulation tells them.
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/AllianceCity/CD_GuildDefendBattleFrame.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/CampDungeon/CampBattleFrame.h"
#include "Classes/UI/HolyFire/HolyFireBattleFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUndeadBattleFrame.h"

static constexpr int None = -1;

// The barracks with the most soldiers of this kind.
static int barracksOf(const std::map<i32, SoldierCounts>& all, int soldier) {
    int most = INT_MIN, barracks = None;
    for (const auto& [id, soldiers] : all)
        if (const auto found = soldiers.find(soldier); found != soldiers.end() && found->second > most) {
            most = found->second;
            barracks = id;
        }
    return barracks;
}

void PlayerBase::BattleLosingSoldier(int soldier, int barracks) {
    auto& soldiers = GetCompleteSoldiers();
    if (!soldiers.contains(barracks)) barracks = barracksOf(soldiers, soldier);
    const auto home = soldiers.find(barracks);
    if (home == soldiers.end()) return;
    const auto held = home->second.find(soldier);
    const bool isBooked = m_kind != Player_User || !Player_Battle::AreTroopsSpared();
    if (isBooked && held != home->second.end()) --held->second;
    BattleLosing(Player_Battle::Loss_Soldier, soldier, barracks, None);
}

template <class Frame>
static bool tellDeath(int hero) {
    Frame* frame = Frame::m_pThis.Shown();
    if (frame) frame->HeroDead(hero);
    return frame;
}

void PlayerBase::BattleLosingHero(int id) {
    const auto report = [&](int post) { BattleLosing(Player_Battle::Loss_Hero, id, post, None); };
    const bool isUser = m_kind == Player_User;
    const E_Game_State state = GameLogic::m_pThis->GetState();
    switch (state) {
        case State_TeamDungeon:
        case State_TeamDefendBattle:
        case State_MultiPve:
            if (isUser) tellDeath<BattleFrame>(id);
            return report(None);
        case State_TorchBattle:
        case State_SandTablePvp:
        case State_SandTableBoss:
        case State_BestOfThree:
        case State_WorldBossBattle:
        case State_SeasonBattle:
        case State_PvpReport:
        case State_NgbBuildingBattle:
        case State_TerritorialAttack:
            return report(None);
        case State_FlamePlunder:
        case State_FlamePlunder2:
            if (isUser) tellDeath<HolyFireBattleFrame>(id);
            return report(None);
        case State_GuildDefend:
            return CD_GuildDefendBattleFrame::m_pThis->HeroDead(id);
        default:
            break;
    }
    Hero* hero = GetHeroById(id);
    if (!hero) return report(None);
    const int post = hero->GetHeroSiteID();
    if (state == State_AttackCityType5) hero->deadInBattle = true;
    if (isUser)
        (void)(tellDeath<BattleFrame>(id) || tellDeath<CampBattleFrame>(id) ||
               tellDeath<WorldBossUndeadBattleFrame>(id));
    else if (BattleFrame* frame = BattleFrame::m_pThis.Shown())
        frame->BattleHeroDead(id, false);
    report(post);
}

void PlayerBase::BattleLosingBuilding(int building, int hp, int extra) {
    if (GetBuilding(building)) BattleLosing(Player_Battle::Loss_Building, hp, building, extra);
}

// A server that follows the battle already knows the losses.
void PlayerBase::BattleLosing(int kind, int a, int b, int c) {
    if (SceneBattleInterface::Instance()->GetSceneBattleMode()) return;
    if (m_kind != Player_User)
        RequesDefenderBattleLosing(kind, a, b, static_cast<i8>(c));
    else if (!StepManager::m_pThis->IsGuide())
        RequesBattleLosing(kind, a, b);
}
