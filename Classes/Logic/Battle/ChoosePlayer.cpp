/*
 * Builds the opposing city from server messages and, when it is attacked, hands each building and
 * hero on to the battle at once. Later messages refer to earlier ones by id: buildings,
 * stationing, runes and equipment look up heroes that must already be in the list, and bindings
 * look up buildings. Heroes take the camp and nobility bonuses that are known when they are
 * created, so those have to come first. Whether anything reaches the battle depends on
 * m_isAttacked at the time of the message.
 */
#include "Classes/Logic/Battle/ChoosePlayer.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroTotem.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/Battle/GameBattlePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/HeroSkinHandler.h"
#include "Classes/Net/NetCenter/OtherCityHandler.h"
#include "Classes/Net/NetCenter/SoldierHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Reward/VisitFrame.h"
#include "battle/BindHeroMessages.h"
#include "battle/Kq_Scene_Addtional.h"
#include "map/MapManager.h"

ChoosePlayer* GetChoosePlayer() {
    // There is one opponent at a time, created at the first call and used again for each battle or
    // visit.
    static ChoosePlayer player;
    return &player;
}

ChoosePlayer* FaceOpponent() {
    ChoosePlayer* opponent = GetChoosePlayer();
    InterludeFrame::m_pThis->PlayStart(0, nullptr);
    LeaveOpponent(opponent);
    // The flag has to be set before the first message of the city, because the handlers read it
    // for each entry and don't catch up later.
    opponent->SetAttacked(true);
    return opponent;
}

void ChoosePlayer::ResetAll() {
    if (BattleScene* scene = SceneManager::GetInstance()->GetBattleScene()) scene->ResetAll();
    m_camps = {};
    PlayerBase::ResetAll();
    // Cleared last, because heroes hold pointers into this map.
    m_equipment.clear();
}

void ChoosePlayer::UpdatePlayerData(E_UpdatePlayerType kind) {
    BattleFrame* frame = m_isAttacked ? BattleFrame::m_pThis.Shown() : nullptr;
    if (!frame) return;
    frame->UpdatePlayerInfoData(kind, true);
    frame->UpdatePlayerStorage(kind, true);
}

void ChoosePlayer::PickUpGameObject(GameObject* object, bool) {
    // In a city under attack nothing can be picked up. On a visit the flag given by the caller is
    // ignored and false is passed on.
    if (m_isAttacked) return;
    PlayerBase::PickUpGameObject(object, false);
    if (VisitFrame* frame = VisitFrame::m_pThis.Shown()) frame->RefreshTipBtn();
}

void ChoosePlayer::SetHeadInfo(HeadInfo head) { m_head = HeadOrDefault(head); }

void ChoosePlayer::SetPlunderSacle(float scale) {
    PlayerBase::SetPlunderSacle(scale);
    OfferStorage(this, scale);
}

void ChoosePlayer::SetSceneSkinId(int map) {
    constexpr int Home = 7;
    // A map without an entry in the tables is replaced before anything stores it, so the player
    // data, the scene, the battle and the recording all get the same number.
    if (!MapManager::GetInstance()->GetMapInfo(map)) map = Home;
    PlayerBase::SetSceneSkinId(map);
    SceneManager* scenes = SceneManager::GetInstance();
    BattleScene* scene = scenes->GetBattleScene();
    // Only a scene that already shows another map is changed in place. Without a scene or a layer,
    // and also when the map is already the right one, the scene is initialised.
    if (scene && scene->GetMapLayer() && scene->GetMapLayer()->GetMapId() != map)
        scene->ChangeMap(map);
    else
        scenes->InitBattleScene(map);
    SceneBattleProcessor::Instance()->InitRegionInfo(map);
    GameBattlePlayer::Instance()->GameVideoMapID(static_cast<u8>(map));
}

// ---- buildings

void ChoosePlayer::_defend(const BuildInfoEntry& entry, Building* building) {
    constexpr u8 OfBuildings = 100;
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    // Without an object in the battle there is nothing to strengthen or to guard, so the rest is
    // skipped.
    const CBaseBuilding* fortress = SceneBattleProcessor::Instance()->PushDefenderBuilding(entry, building);
    if (!fortress) return;
    // Values are in hundredths of a percent: a skin bonus of 5 gives 5 * 100 + 10000 = 10500,
    // which is 105%. Current and maximum points are raised together, so the building doesn't start
    // damaged.
    if (const int skins = GetPlayerBuildSkinAdd(building, BuildSkin_Hp); skins >= 1)
        for (u8 attribute : {Set_HP, Set_MaxHP})
            Strengthen(fortress, OfBuildings + attribute, true, skins * 100 + 10000);
    if (const T_TalentInfo* talent = GetBuildSkinTalentInfo(building))
        Strengthen(fortress, OfBuildings + Set_Skill, false, talent->Id);

    // What is stored is used as a hero's id only for hero posts and totems. The type checks below
    // keep a number that happens to match an id from putting a hero on another building.
    Hero* hero = entry.stored >= 1 ? GetHeroById(entry.stored) : nullptr;
    if (!hero) return;
    if (building->Is(Building_HeroPost)) battles->PushDefenderHero(hero, entry.id);
    if (!building->IsOf(BuildingType_Trap, Trap_Totem)) return;
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(hero->GetSkillId());
    battles->PushHeroBindTotemBuild(hero, entry.id,
                                    StaticDB::GetHeroTotemSkillLv(building->level, skill ? skill->Lvl : 0));
}

void ChoosePlayer::Server_RespBuildingInfo(MSG_RESP_BUILDINFO* message) {
    for (const BuildInfoEntry& entry : message->buildings()) {
        // Levels in the message count from 0, so a 4 is shown as level 5.
        Building* building = PlaceBuilding(this, entry.baseId, entry.id, entry.level + 1, entry.x, entry.y,
                                           static_cast<float>(entry.stored));
        if (!building) continue;
        building->idle = entry.seconds == 0;
        building->spareTime = static_cast<float>(entry.seconds);
        if (m_isAttacked) _defend(entry, building);
    }
}

void ChoosePlayer::Server_RespBuildingBindHero(MSG_RESP_BUILDINGBINDHERO* message) {
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    for (const auto& binding : message->bindings()) {
        Building* building = GetBuilding(binding.building);
        if (!building || !building->info || building->info->Type != BuildingType_Defence) continue;
        const u8 group = static_cast<u8>(std::max(BindGroupOf(building->info->SubType), 0));
        // Access by key creates the entry, and clearing it makes a repeated message replace the
        // old levels instead of adding to them.
        auto& levels = m_bindHeroLevels[binding.building];
        levels.clear();
        // The count comes from the message, so it is limited to the room in the array.
        for (size_t i = 0; i < std::min<size_t>(binding.count, binding.heroes.size()); ++i) {
            Hero* hero = GetHeroById(binding.heroes[i]);
            if (!hero) continue;
            hero->SetSiteData(Site_Tower, binding.building);
            AddBoundHero(levels, group, *hero);
            if (m_isAttacked) battles->PushHeroBindBuild(hero, binding.building);
        }
        _reFlashBuildingBindHerosNode(building);
    }
    // The battle gets the whole message as well as the single heroes above, but not when it is
    // empty or the city is only visited.
    if (message->count >= 1 && m_isAttacked) SceneBattleProcessor::Instance()->Server_RespBuildingBindHero(message);
}

// ---- heroes

u16 ChoosePlayer::GetProtectorLvl(u8 camp) const {
    // Camps are numbered from 1, so camp 5 reads index 4, while 0 and 6 give 0.
    return camp >= 1 && camp <= m_camps.size() ? m_camps[camp - 1].protector : 0;
}

void ChoosePlayer::_addCampBonuses(Hero* hero) const {
    const int race = hero->info->Race;
    if (race < 1 || race > static_cast<int>(m_camps.size())) return;
    const Camp& camp = m_camps[race - 1];
    // Pets get the stars of their camp but not the protector's level.
    if (!hero->isPet) hero->SetProtectorLv(static_cast<u8>(camp.protector));
    hero->SetCampStarLv(camp.stars, camp.points.data());
}

void ChoosePlayer::Server_RespHeroInfo(MSG_RESP_HEROINFOEX* message) {
    for (const MSG_RESP_HEROINFO_TEMPEX& entry : message->heroes()) {
        // A hero who is already in the list is left as he is, so a repeated entry neither replaces
        // him nor changes his values.
        auto* hero = GetHeroById(entry.id) ? nullptr : GameObjectManager::m_pThis->Create<Hero>(entry.baseId);
        if (!hero) continue;
        hero->id = entry.id;
        hero->owner = message->owner;
        hero->SetExp(entry.exp);
        hero->SetSkillExp(entry.skillExp);
        hero->SetTalentID(entry.talent);
        hero->topExp = entry.topExp;
        hero->SetTopLevel(entry.topLevel);
        hero->SetNobilityAttr(GetNobilityAttr().data());
        _addCampBonuses(hero);
        GetHeroList()[entry.id] = hero;
    }
}

void ChoosePlayer::Server_RespExtendHeroinfo(MSG_RESP_EXTENDHEROINFOEX* message) {
    for (const ExtendHeroInfo& entry : message->heroes()) {
        Hero* hero = GetHeroById(entry.id);
        if (!hero) continue;
        hero->deadInBattle = entry.isSpent == 1;
        hero->teamSlot = entry.teamSlot;
        // The pointer leads to a temporary copy of the runes that ends with this statement.
        hero->SetPosyInfo(entry.inscriptionLevel, std::array(entry.runes).data());
    }
}

void ChoosePlayer::Server_RespStationedHeroInfo(MSG_RESP_HERO_STATIONED_INFO* message) {
    for (const auto& entry : message->hosts()) StationHeroes(this, entry.host, entry.heroes, entry.count);
}

void ChoosePlayer::Server_RespChoosePlayerHeroInfo(MSG_RESP_CHOOSEPLAYER_HEROINFO* message) {
    for (const auto& fate : message->fates())
        if (const T_HeroInfo* info = StaticDB::GetHeroInfo(fate.baseId))
            for (auto [id, hero] : GetHeroList())
                if (hero->info->Mark == info->Mark) hero->SetFateLvl(fate.level);
}

void ChoosePlayer::Server_RespChooseProtectorsInfo(MSG_RESP_CHOOSE_PROTECTORS_INFO* message) {
    for (size_t i = 0; i < m_camps.size(); ++i)
        m_camps[i] = {message->stars[i].level, message->stars[i].points, message->protectors[i]};
    SetNobilityLvId(message->nobility);
}

void ChoosePlayer::Server_RespHeroSkinUpgradeInfo(MSG_RESP_NEW_HEROSKINUP_INFO* message) {
    constexpr int All = -1;
    for (const HeroSkinLvlInfo& entry : message->skins()) _setHeroSkinLvl(entry.skin, entry.level);
    // The skins may be spread over several messages. The levels are stored as they come, and the
    // heroes are refreshed once, after the last part.
    if (message->isLast == 1) _reflashHeroSkinLvlByHero(All);
}

void ChoosePlayer::Server_RespEquipmentInfo(MSG_RESP_EQUIPMENT_INFO* message) {
    for (const EquipmentRecord& record : message->pieces()) {
        EquipmentDataInfo piece;
        // Checked before the map is touched, so a record that can't be read leaves no empty piece
        // behind.
        if (!piece.Set(record)) continue;
        // Elements of a std::map stay in place when others are added, so the pointer given to the
        // hero remains valid. A record with a known id overwrites the piece where it is, and the
        // pointer then sees the new data.
        const EquipmentDataInfo& kept = m_equipment[record.id] = piece;
        if (Hero* hero = record.hero >= 1 ? GetHeroById(record.hero) : nullptr)
            hero->SetEquipmentData(&kept, kept.GetSlot());
    }
}

// ---- soldiers

void ChoosePlayer::Server_RespSoldierLevel(MSG_RESP_SOLDIERLEVEL* message) {
    for (const SoldierLevel& entry : message->levels()) SetSoldierLevel(entry.soldier, entry.level + 1);
}

void ChoosePlayer::Server_RespSoldierInfo(MSG_RESP_SOLDIERINFO* message) {
    for (const SoldierCount& entry : message->soldiers()) {
        // Empty entries would otherwise leave a record of soldiers that don't exist.
        if (!entry.soldier || !entry.count) continue;
        GetCompleteSoldiers()[message->barracks].try_emplace(entry.soldier, entry.count);
        StationSoldiers(this, message->barracks, entry.soldier, entry.count, m_isAttacked);
    }
}
