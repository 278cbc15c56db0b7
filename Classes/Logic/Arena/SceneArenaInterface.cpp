/*
 * Sets up an arena battle from two line-ups, writes its record and reports its end. StartBattle
 * prepares the map, brings in each side's heroes, pets and protector, gives each side a hall and
 * then starts the fight. Everything goes through the one shared arena processor, whose region and
 * record must be ready before fighters enter. EndBattle sends the operations and tells the arena's
 * screen who won, while BreakOff sends them without showing a result.
 */
#include "Classes/Logic/Arena/SceneArenaInterface.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/scene/ArenaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Arena/ArenaFrame.h"
#include "battle/BattleShow.h"
#include "battle/Kq_Scene_Addtional.h"
#include "battle/SceneMap.h"

constexpr int ArenaMap = 6;

void SceneArenaInterface::StartBattle(E_Game_State state, const Side& attackers, const Side& defenders) {
    // A battle that is still running is left alone, and the new one is dropped without a message.
    if (!arena()->IsEnd()) return;
    const auto strength = [](const Side& side) {
        const T_NobilityInfo* rank = StaticDB::GetNobilityInfoByBattlePower(side.power);
        return rank ? rank->Num : 0;
    };
    // The region comes first, because _enter takes random places from its stage and looks up
    // protectors in it.
    arena()->InitRegionInfo(ArenaMap);
    Player_Holy::m_pThis->SetHolyBattleData(arena());
    Player_Holy::m_pThis->BattleHolyClear();
    arena()->record.R_SetPlayerId(attackers.owner, defenders.owner, u8(state), my<Player>()->GetCurReportId());
    // Both numbers go in under the same key, so only their order, attacker first, tells them
    // apart.
    for (const Side* side : {&attackers, &defenders}) arena()->record.R_PushSN(RecordNumber_Nobility, strength(*side));
    arena()->SetNobilityPower(strength(attackers), strength(defenders));
    _enter(Camp_Defender, defenders);
    _enter(Camp_Attacker, attackers);
    _build(Camp_Attacker, attackers.power);
    _build(Camp_Defender, defenders.power);
    arena()->StartBattle(state);
    SendRequestBaseInfo();
}

// A place within the defender's site on the map.
static Kq_Point_ defendersPlace(SceneStage& stage, u8 site) {
    // Without a cell for this site the defender gets a default point.
    const SceneMap::Cell* cell =
        SceneMap::Instance()->GetArenaCell(ArenaMap, SceneArenaProcessor::GetArenaPlayer(Camp_Defender), site);
    if (!cell) return {};
    // The x is drawn before the y; swapping them would hand the same random numbers to the other
    // axis.
    const int x = cell->x + stage.randGet(cell->w), y = cell->y + stage.randGet(cell->w);
    return stage.GetRandomPositionByCell(x, y);
}

void SceneArenaInterface::_enter(E_Game_Camp_State camp, const Side& side) {
    const bool attacks = camp == Camp_Attacker;
    const u8 facing = attacks ? 6 : 2;
    ReSetTeamId(side.owner);
    std::vector<Hero*> heroes;
    for (const Fighter& fighter : side.fighters) {
        // The hero is listed even if no battle object can be made below, so PushProtector gets the
        // whole line-up.
        heroes.push_back(fighter.hero);
        // Attackers' data carries site 0; their real road is set on the object afterwards.
        const Kq_Hero_Data data = heroData(fighter.hero, attacks ? 0 : fighter.site);
        CBaseSoldier* object =
            attacks ? arena()->PushKqHero(data, fighter.hero) : arena()->PushDefenderHero(data, fighter.hero);
        if (!object) continue;
        object->site = fighter.site;
        const Kq_Point_ at = attacks ? fighter.at : defendersPlace(arena()->region.stage, fighter.site);
        // The record keeps coordinates in 16 bits, so a place must lie between 0 and 65535 on both
        // axes.
        arena()->record.R_PushHero(attacks ? RecordHero_Attacker : RecordHero_Defender, u8(camp), data, *arena(),
                                   {0, u16(at.x), u16(at.y)});
        // The pet starts on its hero's place and faces the same way. Either pointer may be null,
        // and a fighter without a node is placed in the battle but not on the screen.
        for (CBaseSoldier* one : {object, pushPet(fighter.hero, object, u8(camp))}) {
            if (!one) continue;
            one->setPosition(at);
            one->facing = facing;
            if (INode* node = one->GetINode()) show::screen()->SetNodePosiont(node, at.x, at.y, facing);
        }
        // Only attackers are recorded as operations, with the road's number serving as the
        // operation.
        if (attacks) record(E_BattleOperation(fighter.site), object->key, at);
    }
    // The protector must be pushed before the lookup below, which reads its stock for the record.
    PushProtector(camp, side.owner, heroes);
    if (const CBaseSoldier* protector = arena()->region.GetBaseProtector(side.owner))
        arena()->record.R_PushSN(attacks ? RecordNumber_AttackersRage : RecordNumber_DefendersRage,
                                 i32(protector->stock));
}

void SceneArenaInterface::_build(E_Game_Camp_State camp, i32 power) {
    constexpr u8 OfBuildings = 100;
    const int side = SceneArenaProcessor::GetArenaPlayer(u8(camp));
    const auto* buildings = SceneMap::Instance()->GetBuildInfo(ArenaMap, side);
    if (!buildings) return;
    // Only the first building of the side is used, so a list that exists must not be empty.
    const SceneMap::BuildingEntry& entry = buildings->front();
    // While the arena's screen is hidden there is no scene object to attach, and the hall is
    // pushed with null.
    GameObject* shown = ArenaFrame::m_pThis.Shown()
                            ? SceneManager::GetInstance()->GetArenaScene(ArenaMap)->GetMainBuilding(side)
                            : nullptr;
    // The hall stands a level above the map's, if the tables have that level.
    const u8 level = u8(entry.level - !StaticDB::GetBuildLvlInfo(entry.nodeId, entry.level + 1));
    // With 5 on the map, the level passed is 5 if the tables have a row for level 6, otherwise 4.
    CBaseBuilding* hall = arena()->PushBuilding({0, u16(camp), entry.x, entry.y, level, entry.nodeId}, u8(camp), shown);
    const T_NobilityInfo* rank = StaticDB::GetNobilityInfoByBattlePower(power);
    if (!hall || !rank) return;
    // Maximum and present HP get the same percentage from the nobility row, so a strengthened hall
    // still starts with full HP. Base id and camp together limit the addition to this side's hall.
    for (u8 attribute : {Set_MaxHP, Set_HP}) {
        Kq_Scene_Addtional addition{};
        addition.object = entry.nodeId;
        addition.camp = u8(camp);
        addition.attribute = u8(OfBuildings + attribute);
        addition.objects = Kq_Scene_Addtional::For_BaseId;
        addition.isPercentage = true;
        addition.value = rank->Num2 * 100;
        arena()->SetSceneAddtional(&addition);
    }
    hall->skill = u16(rank->Num3);
}

// ---- the end

void SceneArenaInterface::EndBattle(SceneBattleProcessor& ended) {
    SendRequestOperation(true);
    // The winner is read before the battle is closed, so the result doesn't depend on what closing
    // leaves behind.
    const bool won = arena()->GetWinner();
    ended.EndBattle();
    ArenaFrame::m_pThis->BattleEnd(won, true);
}

void SceneArenaInterface::BreakOff() {
    SendRequestOperation(true);
    // The qualified name runs the base class's version even if the arena processor has its own.
    arena()->SceneBattleProcessor::EndBattle();
}

static bool hasStatus(E_ARANA_STATUS status) {
    // A screen that doesn't exist counts as having no status, so both questions below are answered
    // with false.
    const ArenaFrame* screen = ArenaFrame::m_pThis.existing();
    return screen && screen->GetStatus() == status;
}
bool SceneArenaInterface::IsBattleVideo() { return hasStatus(Arena_Battle); }
bool SceneArenaInterface::IsBattleVideoEnd() { return hasStatus(Arena_Result); }
