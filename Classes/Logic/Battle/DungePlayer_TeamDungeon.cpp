// Team Dungeon: several players attack. Nobody sends heroes in: all begin at their players' places.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_TeamDungeon.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/HiddenPost.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/TeamDungeonHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "map/NormalMap.h"

// Builds a dungeon battle for several players in stages that follow the server's messages.
// Buildings come with the scene and the region, and the defending heroes wait in this object's
// list. Pets, soul arms and skins of the attackers are stored too, because they are looked up
// while a hero is made from its record. The dungeon info has to come last: it binds the defenders
// to their sites, opens the battle and places the attackers. The battle for two makes its heroes
// and pets with the same methods.
constexpr u16 FirstPet = 1000;  // a pet's id is that of its master plus this number

// ---- the defenders

void DungePlayer::Server_RespTeamDungeonBuilding(const MSG_RESP_ROOM_DUNGEON_BUILDING* message) {
    // Scene and region are prepared before the loop, whose buildings are placed and pushed into
    // them.
    SceneManager::GetInstance()->InitBattleScene(m_map);
    SceneBattleProcessor* battle = SceneBattleProcessor::Instance();
    battle->InitRegionInfo(m_map);
    for (const EctypeBuilding& entry : message->buildings()) {
        Building* building =
            PlaceBuilding(this, entry.baseId, entry.id, entry.level + 1, entry.x, entry.y, float(entry.stock));
        // Hero posts go through PushHiddenPost instead of being pushed as ordinary defending
        // buildings.
        if (building && building->Is(Building_HeroPost))
            PushHiddenPost(*this, entry, building);
        else if (building)
            battle->PushDefenderBuilding(&entry, building);
    }
    if (message->hasStock != 1) return;
    SetPlunderSacle(1);
    OfferStorage(this, 1);
}

void DungePlayer::Server_RespTeamDungeonHero(const MSG_RESP_ROOM_DUNGEON_HERO* message) {
    _initHero();
    for (const auto& entry : message->heroes()) {
        // The first entry with an id wins. The heroes are not in the battle yet;
        // Server_RespTeamDungeonInfo pushes them.
        if (GetHeroById(entry.id)) continue;
        Hero* hero = PlaceHero(this, entry.baseId, entry.id, entry.level, entry.site, entry.skillLevel + 1);
        if (hero) hero->SetTalentID(entry.talent);
    }
}

// ---- pets and equipment of the players' heroes

void DungePlayer::Server_RespTeamDungeonPlayerPet(const MSG_RESP_ROOM_DUNGEON_PET_INFO* message) {
    _initPet();
    for (const RoomPlayerPet& entry : message->pets()) _enlist(entry);
}

void DungePlayer::_enlist(const RoomPlayerPet& record) {
    const u16 id = u16(record.hero + FirstPet);
    // The pet of hero 12 has the id 1012. If that id is already listed nothing is created, so the
    // first record counts and a repeated message changes nothing.
    Hero* pet = GetPetList().contains(id) ? nullptr : GameObjectManager::m_pThis->Create<Hero>(record.baseId);
    if (!pet) return;
    pet->isPet = true;
    pet->SetTalentID(record.talent);
    pet->id = id;
    pet->level = record.level;
    pet->SetSkillExp(record.skillExp);
    const SUPER_PET_ATTR_INFO attributes = record.attributes;
    pet->SetSuperPetAttr(record.grade, &attributes);
    pet->SetPetAttrAdd(std::array(record.add).data());
    GetPetList()[id] = pet;
}

// Starts from an empty list, unlike the battle for two, whose messages add to what is there.
void DungePlayer::Server_RespTeamDungeonSoulArms(const MSG_RESP_ROOM_DUNGEON_SOULARMS_INFO* message) {
    m_soulArms.clear();
    for (const auto& entry : message->arms()) m_soulArms[entry.hero] = entry.arms;
}

void DungePlayer::Server_RespTeamDungeonHeroAddAttr(const MSG_RESP_ROOM_DUNGEON_HEROADDATTR_INFO* message) {
    m_skins.clear();
    for (const auto& entry : message->additions()) m_skins[entry.hero] = entry.add;
}

// Makes a new hero at each call and leaves it to the caller, so one record can serve several
// times. Skin, soul arms and pet are found by the hero's id; what is not stored by then is left
// out.
Hero* DungePlayer::_enlist(const RoomPlayerHero& record) {
    Hero* hero = GameObjectManager::m_pThis->Create<Hero>(record.baseId);
    if (!hero) return nullptr;
    hero->id = record.id;
    hero->level = record.level;
    hero->SetTalentID(record.talent);
    hero->SetSkillExp(record.skillExp);
    hero->SetPosyInfo(record.runeCount, std::array(record.runes).data());
    hero->SetFateLvl(record.fateLevel);
    if (const auto skin = m_skins.find(record.id); skin != m_skins.end()) hero->SetHeroSkinAttrAdd(skin->second.data());
    hero->SetProtectorLv(record.protectorLevel);
    hero->SetCampStarLv(record.campStarLevel);
    hero->SetTopLevel(record.topLevel);
    if (const auto arms = m_soulArms.find(record.id); arms != m_soulArms.end()) hero->SetSoulArmsInEctype(arms->second);
    // The hero gets a clone, so destroying it together with its pet, as the battle for two does,
    // leaves the listed pet for the next hero made from this record.
    if (const auto pet = GetPetList().find(u16(record.id + FirstPet)); pet != GetPetList().end())
        hero->SetPetInfo(pet->second->Clone(true));
    return hero;
}

// ---- the battle

static void lookAt(NormalMap* map, int x, int y) {
    constexpr float Way = 0.5f;
    // The coordinates are turned into their cell and then into a position of that cell, which is
    // where the camera goes.
    const engine::Point cell = map->GetCellPosition(float(x), float(y)).cell;
    const engine::Point place = map->GetRandomPositionByCell(0, int(cell.x), int(cell.y));
    map->CameraMoveTo(int(place.x), int(place.y), Way);
}

void DungePlayer::Server_RespTeamDungeonInfo(const MSG_RESP_ROOM_DUNGEON_INFO* message) {
    constexpr float FadeOut = 0.3f;
    if (GameLogic::m_pThis->GetState() == State_Loading) return;
    const T_TeamDungeonInfo* info = StaticDB::GetTeamDungeonInfo(message->dungeon);
    if (message->result || !info) return InterludeFrame::m_pThis->PlayEnd(FadeOut);
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    BattleFrame* frame = BattleFrame::m_pThis;
    frame->ClearBossId();
    // The defenders are pushed under -1, before the loop over the attackers sets the id of each
    // player.
    battles->ReSetTeamId(-1);
    _bindHeroes([battles](Hero* hero, u16 site) { battles->PushDefenderHero(hero, site); });
    for (const auto& [id, hero] : GetHeroList())
        if (std::ranges::count(info->BossHeroBaseId, hero->baseId)) frame->AddBossId(int(id), hero->baseId);
    SetUserId(message->dungeon);
    // Only the last digit of the dungeon's number goes into the name: 23 gives 3.
    SetName(FormatText(GetTextInfo(info->NameID), {info->Id % 10}).c_str());
    SetHonorPoint(0);
    if (InterludeFrame::m_pThis->CheckIsBack()) return;  // the player has left meanwhile
    InterludeFrame::m_pThis->PlayEnd(FadeOut);

    battles->SetDefenderBattlePower(0, 10000);
    GameStateMgr::m_pThis->PushGameState(State_TeamDungeon);
    GameAIManager::Instance()->setCurrHome(this);
    BattleScene* scene = SceneManager::GetInstance()->GetBattleScene();
    if (!scene) return;
    scene->HideDefenseView(2, false);
    std::map<i64, std::vector<Hero*>> teams;
    for (const RoomPlayerHero& record : message->heroes()) {
        INode* node = ActionPlayer::GetInstance()->GetHeroNodeByHeroBaseId(record.baseId, true);
        Hero* hero = node ? _enlist(record) : nullptr;
        if (!hero) continue;
        // teams has no entry for this player until the first own hero is added, so the camera
        // moves once, to that hero.
        if (record.user == ::GetUserId() && !teams.contains(record.user))
            lookAt(scene->GetMapLayer(), record.x, record.y);
        BattleScreen::Place(node, hero, record.x, record.y, hero->info->Move_Type, hero->info->Move_Speed);
        if (Hero* pet = hero->pet)
            BattleScreen::Place(ActionPlayer::GetInstance()->GetHeroNodeByHeroBaseId(pet->baseId, true), pet, record.x,
                                record.y, pet->info->Move_Type, pet->info->Move_Speed);
        // Set again for each hero, since the records of different players may be mixed.
        battles->ReSetTeamId(record.user);
        battles->TeamDungeonAddAttackerHero(node, hero);
        teams[record.user].push_back(hero);
    }
    // The index adds an empty team if this player has no heroes here, and the loop below then
    // pushes that one as well.
    frame->InitBattleHero(teams[::GetUserId()]);
    for (const auto& [user, heroes] : teams) battles->PushProtector(Camp_Attacker, user, heroes);
}
