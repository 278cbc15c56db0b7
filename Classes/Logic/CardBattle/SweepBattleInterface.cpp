/*
 * Stands between the player's input, the battle processor and the map. Troops and heroes enter the
 * battle at once and are recorded as operations, while a spell card first waits in m_spells until
 * its node arrives and CastMagicFromPlayer takes it out. In the other direction, the processor
 * calls the Create and Set methods to put its objects onto the scene and its numbers onto the
 * screen. SweepBattle prepares a battle before StartBattle runs it, and EndBattle(bool) goes
 * through FinishAttack to report the result.
 */
#include "Classes/Logic/CardBattle/SweepBattleInterface.h"

#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/UnearthlyBattleScene.h"
#include "Classes/UI/CardBattle/UnearthlyBattleFrame.h"
#include "battle/BattleShow.h"
#include "battle/CardBattleInfo.h"
#include "battle/SceneArenaRoad.h"
#include "map/NormalMap.h"

constexpr u8 ToTheEnemy = 6;  // a direction

static UnearthlyBattleScene* scene() { return SceneManager::GetInstance()->GetUnearthlyBattleScene(); }
static UnearthlyBattleFrame* hud() { return UnearthlyBattleFrame::m_pThis.Shown(); }
// Cuts the node's position to whole numbers, so x = 120.7 becomes 120. The area check, the battle
// and the recorded operation then share exactly the same point.
static Kq_Point_ placeOf(const INode* node) { return {i16(node->getPositionX()), i16(node->getPositionY())}; }

SweepBattleInterface::SweepBattleInterface() {
    cards()->listener = this;
    cards()->screen = this;
}

// ---- the battle's course

void SweepBattleInterface::SweepBattle(int map, int stage) {
    // Spells left from an earlier battle would still count as reserved energy in CheckEnergyPoint.
    ResetCardInfo();
    // The qualified name runs the base class's version, even if SweepBattleProcessor overrides it.
    if (!cards()->IsEnd()) cards()->SceneBattleProcessor::EndBattle();
    cards()->InitRegionInfo(map);
    cards()->SetNobilityPower(0, 0);
    cards()->SetGatewayID(stage);
}

void SweepBattleInterface::StartBattle(E_Game_State state) {
    Player_Holy::m_pThis->SetHolyBattleData(cards());
    Player_Holy::m_pThis->BattleHolyClear();
    cards()->StartBattle(state);
}

void SweepBattleInterface::EndBattle(bool) {
    SendRequestOperation(true);
    // The operations above are sent even when the battle is already decided; only the rest is
    // skipped, so the result isn't requested a second time.
    if (cards()->IsDecided()) return;  // the battle is already ending
    cards()->CheckBattleEnd(true);
    cards()->StopWalk();
    FinishAttack();
    // FinishAttack reads the winner and therefore comes after CheckBattleEnd; only then is the
    // battle itself ended.
    EndBattle(*cards());
    ResetCardInfo();
}

void SweepBattleInterface::FinishAttack() {
    SendRequestOperation(true);
    // Outside State_CardBattle no result is requested. Whatever differs from Winner_User is
    // reported as false.
    if (GameLogic::m_pThis->GetState() == State_CardBattle)
        UnearthlyBattleFrame::m_pThis->RequestFinishBattle(cards()->GetWinner() == SweepBattleProcessor::Winner_User);
}

// ---- cards

bool SweepBattleInterface::CheckEnergyPoint(int cost) const {
    // Adds the cost of the waiting spells to that of the new card. With spells of 3 and 2 waiting,
    // a card that costs 4 needs 9 points.
    for (const Spell& spell : m_spells) cost += spell.cost;
    return cards()->CheckEnergyPoint(cost);
}

bool SweepBattleInterface::CastPlayerCard(int id, u8 level, const Kq_Point_* point) {
    const T_SweepCardInfo* card = SceneArenaRoad::GetSweepCardInfo(id);
    // The checks come before any change, so a refused card leaves energy, spells and operations as
    // they were. The order matters too: point and card are used only after they were found not to
    // be null.
    if (!point || !card || !CheckEnergyPoint(card->Cost) || !cards()->InRectangleArea(*point)) return false;
    const Kq_Hero_Position position{point->x, point->y, Camp_Attacker, ToTheEnemy, 0, 0};
    if (card->Type == T_SweepCardInfo::Spell) {
        const T_MagicLvlInfo* spell = StaticDB::GetMagicLvlInfo(card->Dispose, level);
        if (!spell) return false;
        // Only the reservation is made here. The energy is spent and the operation recorded in
        // CastMagicFromPlayer, which finds the entry again by its skill.
        m_spells.push_back({u16(id), level, card->Cost, spell->SkillID});
        cards()->CardInstance(*card, level, *point, position);
        return true;
    }
    cards()->PlayerOperationInit();
    cards()->CardInstance(*card, level, *point, position);
    cards()->DecEnergyPoint(card->Cost);
    SetEnergyPoint(cards()->GetEnergyPoint());
    record(Operation_Card, u16(id), *point, level);
    return true;
}

bool SweepBattleInterface::CastMagicFromPlayer(INode* node, u16 skill) {
    // When several waiting spells share a skill, the one played first is found first, because new
    // ones are added at the end.
    const auto found = std::ranges::find(m_spells, i32(skill), &Spell::skill);
    if (!node || found == m_spells.end()) return false;
    // Copied because erasing makes the iterator invalid, while card, level and cost are still
    // needed below.
    const Spell spell = *found;
    m_spells.erase(found);
    const Kq_Point_ at = placeOf(node);
    // The spell has already left the list here. If its node lies outside the area, the reserved
    // energy is free again, and nothing is spent or recorded.
    if (!cards()->InRectangleArea(at)) return false;
    cards()->PlayerOperationInit();
    cards()->magic.CastMagicFromPlayer(node, skill, &at, Camp_Attacker, 1);
    cards()->DecEnergyPoint(spell.cost);
    SetEnergyPoint(cards()->GetEnergyPoint());
    record(Operation_Card, spell.card, at, spell.level);
    return true;
}

void SweepBattleInterface::CastPlayerSoldier(INode* node, Soldier* soldier, u8 level) {
    const Kq_Point_ at = placeOf(node);
    if (!cards()->InRectangleArea(at)) return;
    cards()->PlayerOperationInit();
    if (const CBaseSoldier* object =
            cards()->CreateSoldier(soldier->baseId, level, soldier, {at.x, at.y, Camp_Attacker, ToTheEnemy, 0, 0}))
        show::screen()->PlayAction(node, Action_Stand, object->facing, 0, true);
    record(Operation_Soldier, soldier->baseId, at);
}

void SweepBattleInterface::CastPlayerHero(INode* node, Hero* hero) {
    const Kq_Point_ at = placeOf(node);
    if (!cards()->InRectangleArea(at)) return;
    cards()->PlayerOperationInit();
    CBaseSoldier* object =
        cards()->CreateHero(heroData(hero, 0), {at.x, at.y, Camp_Attacker, ToTheEnemy, 0, 0}, hero, nullptr, nullptr);
    if (object) show::screen()->PlayAction(node, Action_Stand, object->facing, 0, true);
    if (CBaseSoldier* pet = pushPet(hero, object, Camp_Attacker)) {
        // The pet starts at the hero's point. Its battle object and its node are placed
        // separately, since a pet may have no node.
        pet->setPosition(at);
        if (INode* own = pet->GetINode()) show::screen()->SetNodePosiont(own, at.x, at.y, pet->facing);
    }
    record(Operation_Hero, u16(hero->id), at);
}

// ---- objects that the battle puts onto the map

void SweepBattleInterface::CreateBuilding(SweepBattleProcessor& battle, const EctypeBuilding& data) {
    auto* building = GameObjectManager::m_pThis->Create<Building>(data.baseId);
    if (!building) return;
    building->SetPos(data.x, data.y);
    building->id = data.id;
    // The data counts levels from 0 and the building from 1: level 0 in the data becomes level 1
    // here.
    building->SetLvl(u8(data.level + 1));
    // Replaces the initial -1 before the scene is asked to show the capacity.
    building->stored = 0;
    GameLogic::m_pThis->PushNodeObjectCache(building);
    scene()->AddBuilding(building);
    scene()->UdataBuildingCapacity(building);
    // The battle receives the building last, once its id and level are set and the scene has it.
    battle.PushDefenderBuilding(&data, building);
}

void SweepBattleInterface::CreateSoldier(SweepBattleProcessor& battle, u16 id, u8 level,
                                         const Kq_Hero_Position& position) {
    auto* soldier = GameObjectManager::m_pThis->Create<Soldier>(id);
    if (!soldier) return;
    GameLogic::m_pThis->PushNodeObjectCache(soldier);
    INode* node = show::screen()->GetSoldierNode(soldier, level);
    show::screen()->Enter(scene()->GetMapLayer(), node, soldier, engine::Point(position.x, position.y), position.facing,
                          soldier->info->Move_Type, float(soldier->info->Move_Speed));
    if (const CBaseSoldier* object = battle.CreateSoldier(id, level, soldier, position))
        soldier->id = object->primaryID;
}

void SweepBattleInterface::CreateMagic(u16 spell, u8 level, const Kq_Hero_Position& position) {
    scene()->AddMagic(spell, level, position.x, position.y);
}

// ---- the screen

void SweepBattleInterface::SetEnergyPoint(int tenths) {
    // The battle goes on without the frame: while hud() gives null, this update and those below
    // are dropped.
    if (hud()) hud()->SetCostNum(tenths);
}
void SweepBattleInterface::SetProgressHP(u8 bar, int hp) {
    if (hud()) hud()->SetProgress(bar, hp);
}
void SweepBattleInterface::InitProgressMaxHP(u8 bar, int hp) {
    if (hud()) hud()->InitProgressMax(bar, hp);
}
void SweepBattleInterface::SetWave(int left) {
    if (hud()) hud()->SetBattleNum(left);
}
void SweepBattleInterface::SetRangeNumber(int x, bool slowly) { scene()->SetRangeNumber(float(x), slowly); }
