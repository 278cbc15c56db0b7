/*
 * Brings one tower defence battle from preparation to its end by driving the shared
 * TowerDefenceProcessor. TowerDefenceBattle has to come first, because it ends whatever the
 * processor still held before it sets up the region and the stage. A hero put on a site becomes a
 * soldier in the processor, takes the node's position and is then recorded as an operation.
 */
#include "Classes/Logic/Ramparts/TowerDefenceInterface.h"

#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/UI/Ramparts/TDBattleFrame.h"
#include "battle/BattleShow.h"
#include "map/INode.h"

void TowerDefenceInterface::TowerDefenceBattle(int stage) {
    constexpr int Map = 42;
    towers()->SceneBattleProcessor::EndBattle();  // also of a stage that was left before its first hero stood
    towers()->InitRegionInfo(Map);
    towers()->SetNobilityPower(0, 0);
    towers()->SetGatewayID(stage);
}

void TowerDefenceInterface::PushProtector(i64 owner, const std::vector<Hero*>& heroes) {
    SceneBattleInterface::PushProtector(Camp_Defender, owner, heroes);
}

void TowerDefenceInterface::StartBattle() {
    Player_Holy::m_pThis->SetHolyBattleData(towers());
    towers()->StartBattle(State_TowerDefence);
}

bool TowerDefenceInterface::PushPlayerHero(INode* node, Hero* hero, u16 site) {
    const Kq_Point_ at{i16(node->getPositionX()), i16(node->getPositionY())};
    // Both tests come before PushKqHero, so a refused site leaves no soldier behind.
    if (!towers()->GetDisposeHero(site) || !towers()->policy.OnBarrackArea(i16(site), at.x, at.y)) return false;
    CBaseSoldier* object = towers()->PushKqHero(heroData(hero, site), hero);
    if (!object) return false;
    // Site 0 gets neither this action nor, further down, a position for its pet.
    if (site) show::screen()->PlayAction(node, Action_Stand, object->facing, 0, true);
    object->setPosition(at);
    towers()->PlayerHeroInit(object);
    towers()->DisposeHero(site, object->primaryID);
    if (CBaseSoldier* pet = pushPet(hero, object, Camp_Defender); pet && site) {
        pet->setPosition(at);
        if (INode* own = pet->GetINode()) show::screen()->SetNodePosiont(own, at.x, at.y, pet->facing);
    }
    record(Operation_Hero, u16(hero->id), at, u8(site));
    return true;
}

// ---- the end

void TowerDefenceInterface::FinishAttack() {
    if (TDBattleFrame* screen = TDBattleFrame::m_pThis.existing()) screen->RequestFinishBattle();
}

void TowerDefenceInterface::EndBattle() {
    SendRequestOperation(true);
    // The request above goes out even if the battle is over. The overload called here belongs to
    // the base class and is visible only through the using declaration in the header.
    if (!towers()->IsEnd()) EndBattle(*towers());
}
