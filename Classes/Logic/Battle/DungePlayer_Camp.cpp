// The defenders of the Stairs.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_CampDungen.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/GameBattlePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/UI/Battle/InterludeFrame.h"

// The defenders come in separate messages: this one loads the map and places buildings, the next
// two add heroes and pets, and Server_RespCampDungeonInfo completes the battle. It must be handled
// last, since it strengthens the heroes already in the list, enters them into the battle and only
// then changes the game state.
void DungePlayer::Server_RespCampDungeonBuilding(MSG_RESP_CAMP_DUNGEON_BUILDING* message) {
    constexpr u8 OwnMap = 3;
    constexpr int Usual = 32;
    // Only kind 3 brings a map of its own: with map 7 it loads 7, while any other kind loads 32
    // and the message's map is ignored.
    const int map = message->kind == OwnMap ? int(message->map) : Usual;
    SceneManager::GetInstance()->InitBattleScene(map);
    SceneBattleProcessor* battle = SceneBattleProcessor::Instance();
    battle->InitRegionInfo(map);
    if (message->kind == OwnMap) GameBattlePlayer::Instance()->GameVideoMapID(u8(map));
    // A building of level 4 in the record is placed as level 5, but the battle gets the record
    // unchanged. One that can't be placed is skipped, and the others still follow.
    for (const EctypeBuilding& entry : message->buildings())
        if (Building* building =
                PlaceBuilding(this, entry.baseId, entry.id, entry.level + 1, entry.x, entry.y, float(entry.stock)))
            battle->PushDefenderBuilding(&entry, building);
}

// The heroes are only placed at their sites here; they join the battle when the info message binds
// them. The skill level is raised by one, so 0 in the message becomes 1.
void DungePlayer::Server_RespCampDungeonHero(MSG_RESP_CAMP_DUNGEON_HERO* message) {
    for (const auto& entry : message->heroes()) {
        Hero* hero = PlaceHero(this, entry.baseId, entry.id, entry.level, entry.site, entry.skillLevel + 1);
        if (!hero) continue;
        hero->SetTalentID(entry.talent);
        const std::array<u16, 4> runes = entry.runes;
        hero->SetPosyInfo(0, runes.data());
        hero->SetFateLvl(entry.fateLevel);
        hero->SetSoulArmsInCampDungeon(entry.soulArms);
    }
}

void DungePlayer::Server_RespCampDungeonPet(MSG_RESP_CAMP_DUNGEON_PET* message) {
    for (const auto& entry : message->pets()) _addPet(entry.hero, entry.baseId, entry.level, entry.skillLevel);
}

void DungePlayer::Server_RespCampDungeonInfo(MSG_RESP_CAMP_DUNGEON_INFO* message) {
    const E_CampTower tower = message->tower ? CampTower_Forbidden : CampTower_Plain;
    const T_CampDungeonInfo* info = StaticDB::GetCampDungeonInfo(tower, message->floor);
    my<Player_Attack>()->SetAttackMode(0);
    // A floor without a table row ends the interlude and starts no battle. From here on info isn't
    // null.
    if (Refuse(!info, Phrase::CantBeDone)) return InterludeFrame::m_pThis->PlayEnd(0.3f);
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    SetName(info->GetName().c_str());
    SetUserId(message->floor);
    battles->ReSetTeamId(-1);
    // Levels are set on the heroes before _bindHeroes hands them to the battle, together with the
    // floor's bonuses. The same number selects the protector below, who is left out if the table
    // has no row for it.
    for (const auto& [id, hero] : GetHeroList()) hero->SetProtectorLv(u8(info->MonsterCamp));
    _bindHeroes([&](Hero* hero, u16 site) { battles->PushCampDungeonHero(hero, site, info->UpHp, info->UpAdd); });
    if (const T_HeroCampLvlInfo* protector = StaticDB::GetHeroCampLvlInfo(info->CampType, u8(info->MonsterCamp)))
        battles->PushProtector(Camp_Defender, -1, *protector);
    // By now the defenders are entered, but the attackers' protector and the game state are not,
    // so a player who has gone back isn't pulled into the battle.
    if (InterludeFrame::m_pThis->CheckIsBack()) return;  // the player has left meanwhile
    InterludeFrame::m_pThis->PlayEnd(0.3f);

    battles->PushProtector(Camp_Attacker, ::GetUserId(), my<Player_Battle>()->GetBattleHeroes());
    battles->SetDefenderBattlePower(0, 10000);
    GameLogic::m_pThis->SetGameState(tower == CampTower_Plain ? State_CampDungeon : State_ForbiddenStairs);
    GameAIManager::Instance()->setCurrHome(this);
}
