/*
 * Builds the defending side of a campaign dungeon out of the server's messages and starts the
 * battle. The buildings' message prepares the scene and has to come first, since soldiers, bonus
 * levels and heroes refer to buildings by id; pets in turn look up their heroes. Soul arms wait in
 * m_soulArms, and heroes stay unbound, until Server_RespDungenInfo joins them, hands the heroes to
 * the battle and sets the game state. The single instance keeps its data from one battle to the
 * next, so ResetAll has to clear it.
 */
#include "Classes/Logic/Battle/DungePlayer.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_ChallengeDungen.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/DBC/StaticDB_HeroTotem.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/Player_ChallengeDungen.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/Player_LostSoldiers.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "battle/BattleMode.h"
#include "battle/BindHeroMessages.h"

static constexpr i32 LastOfCampaign = 10000;  // dungeons with higher ids are offered beside the campaign

DungePlayer* DungePlayer::Instance() {
    static DungePlayer player;
    return &player;
}

void DungePlayer::UpdatePlayerData(E_UpdatePlayerType kind) {
    BattleFrame* frame = BattleFrame::m_pThis.Shown();
    if (!frame) return;
    frame->UpdatePlayerInfoData(kind, true);
    frame->UpdatePlayerStorage(kind, true);
}

void DungePlayer::ResetAll() {
    SceneManager::GetInstance()->DeleteBattleScene();
    SceneManager::GetInstance()->DeleteTorchScene();
    PlayerBase::ResetAll();
    ActionPlayer::GetInstance()->SetNumberPlayEnabled(true);  // battles that only show a boss switch numbers off
    m_bossDamage = m_bossMaxHP = 0;
    m_bossHP.clear();
    // These lists own their heroes, so they are emptied through _cleanHeroList, which destroys the
    // objects; a plain clear() would only drop the pointers.
    for (auto* heroes : {&m_attackHeroes, &m_defendHeroes, &m_bossHeroes, &m_attendants}) _cleanHeroList(*heroes);
    m_soulArms.clear();
    m_skins.clear();
    // A map chosen with SetMap lasts only until the next reset.
    m_map = Battleground;
    ResetMultiBattleData();
}

void DungePlayer::SetHeadInfo(HeadInfo head) { m_head = HeadOrDefault(head); }

// ---- heroes of battles without a city

void DungePlayer::_cleanHeroList(std::vector<Hero*>& heroes) {
    for (Hero* hero : heroes) GameObjectManager::m_pThis->DestoryObject(hero);
    heroes.clear();
}

// ---- the campaign: who defends

void DungePlayer::Server_RespDungenBuilding(MSG_RESP_ECTYPEBUILDING* message) {
    SceneManager::GetInstance()->InitBattleScene(Battleground);
    SceneBattleProcessor* battle = SceneBattleProcessor::Instance();
    battle->InitRegionInfo(Battleground);
    // Levels in the message start at 0, so level 0 is placed as level 1 and level 4 as level 5. An
    // entry for which PlaceBuilding gives null isn't passed on to the battle.
    for (const EctypeBuilding& entry : message->buildings())
        if (Building* building = PlaceBuilding(this, entry.baseId, entry.id, entry.level + 1, entry.x, entry.y,
                                               static_cast<float>(entry.stock)))
            battle->PushDefenderBuilding(&entry, building);
    if (message->hasStock != 1) return;
    SetPlunderSacle(1);
    OfferStorage(this, 1);
}

void DungePlayer::Server_RespDungenSoldier(MSG_RESP_ECTYPESOLDIER* message) {
    for (const auto& entry : message->garrisons()) {
        SetSoldierLevel(entry.soldier, entry.level);
        // The count is assigned, not added: a second entry for the same building and soldier
        // replaces the first in this table.
        GetCompleteSoldiers()[entry.building][entry.soldier] = entry.count;
        StationSoldiers(this, entry.building, entry.soldier, entry.count, true);
    }
}

void DungePlayer::Server_RespDungenHero(MSG_RESP_ECTYPEHERO* message) {
    _initHero();
    // An id that is already taken is skipped, so the first of two entries with the same id wins.
    // Skill levels are raised by one, 0 becoming 1, while hero levels are used as sent.
    for (const auto& entry : message->heroes())
        if (!GetHeroById(entry.id))
            PlaceHero(this, entry.baseId, entry.id, entry.level, entry.site, entry.skillLevel + 1);
}

void DungePlayer::Server_RespDungenPet(MSG_RESP_ECTYPEPET* message) {
    _initPet();
    for (const auto& entry : message->pets()) _addPet(entry.hero, entry.baseId, entry.level, entry.skillLevel);
}

// A pet's id is its owner's id plus 1000, so the pet of hero 7 is listed as 1007. This leaves room
// for one pet per hero: a second one finds the id taken and is dropped.
void DungePlayer::_addPet(u16 owner, u16 baseId, int level, int skillLevel) {
    constexpr int FirstPet = 1000;
    const u16 id = static_cast<u16>(owner + FirstPet);
    auto* pet = GetPetList().contains(id) ? nullptr : GameObjectManager::m_pThis->Create<Hero>(baseId);
    if (!pet) return;
    pet->isPet = true;
    pet->id = id;
    pet->level = level;
    pet->SetSkillLvl(skillLevel);
    GetPetList()[id] = pet;
    _bindHeroPet(owner, id);
    // Heroes have to be placed before their pets. If the owner isn't found, the pet is still
    // listed, but no hero receives it.
    if (Hero* hero = GetHeroById(owner)) hero->SetPetInfo(pet);
}

void DungePlayer::Server_RespEctypeSoulArms(MSG_RESP_ECTYPESOULARMS* message) {
    // Only stored, by hero id, so this message may come before or after the heroes. A later entry
    // for the same hero replaces the earlier one.
    for (const EctypeSoulArms& arms : message->arms()) m_soulArms[arms.hero] = arms;
}

void DungePlayer::_initDungenEctypeSoulArmsToHero() {
    for (const auto& [id, arms] : m_soulArms)
        if (Hero* hero = GetHeroById(id)) hero->SetSoulArmsInEctype(arms);
}

void DungePlayer::Server_RespDungenBuildingPlus(MSG_RESP_ECTYPE_BUILDING_PLUS* message) {
    for (const auto& entry : message->buildings()) {
        Building* building = GetBuilding(entry.building);
        if (!building || !building->info || building->info->Type != BuildingType_Defence) break;
        const int group = BindGroupOf(building->info->SubType);
        if (group < 0) continue;
        auto& levels = m_bindHeroLevels[entry.building];
        // Old levels go first, so a repeated message replaces them instead of adding to them.
        levels.clear();
        // The index in byType is the slot, and zeros are left out: {0, 3, 0, 2} gives two records,
        // slot 1 with level 3 and slot 3 with level 2.
        for (u8 slot = 0; slot < entry.byType.size(); ++slot)
            if (entry.byType[slot]) levels.emplace_back().SetLevel(group, slot, entry.byType[slot]);
        _reFlashBuildingBindHerosNode(building);
    }
    SceneBattleProcessor::Instance()->AddBuildingBindHeroLevel(message);
}

// ---- the campaign: the battle starts

void DungePlayer::_bindHeroes(const std::function<void(Hero* hero, u16 site)>& push) {
    // A hero's site id is also the id of a building. A hero whose building isn't found is neither
    // bound nor pushed.
    for (auto [id, hero] : GetHeroList()) {
        const int site = hero->GetHeroSiteID();
        Building* building = GetBuilding(site);
        if (!building) continue;
        _bindHeroBase(building, hero);
        if (!building->IsOf(BuildingType_Trap, Trap_Totem)) {
            push(hero, static_cast<u16>(site));
            continue;
        }
        // A hero at a totem is handed over together with it, not through push. The level depends
        // on the totem's level and the hero's skill level, which counts as 0 if the skill is
        // unknown.
        const T_SkillInfo* skill = StaticDB::GetSkillInfo(hero->GetSkillId());
        const u8 level = StaticDB::GetHeroTotemSkillLv(building->level, skill ? skill->Lvl : 0);
        SceneBattleInterface::Instance()->PushHeroBindTotemBuild(hero, static_cast<u16>(site), level);
    }
}

// Types 0 and 1 give the first state, 2 to 5 the second, and 6 and above the third.
static E_Game_State stateOf(u8 type) {
    return type < 2 ? State_Campaign : type < 6 ? State_HardCampaign : State_HardestCampaign;
}

void DungePlayer::Server_RespDungenInfo(MSG_RESP_ECTYPEINFO* message) {
    const i32 id = message->dungen;
    // Ids up to 10000 are looked up directly. Above that, ContactID in the challenge table names
    // the dungeon whose data is used; without a row there, the id itself is tried.
    const auto* challenge = id > LastOfCampaign ? StaticDB::GetChallengeDungenInfoData(static_cast<u32>(id)) : nullptr;
    const auto* info = StaticDB::GetDungenInfo(static_cast<u16>(challenge ? challenge->ContactID : id));
    my<Player_Attack>()->SetAttackMode(0);
    if (Refuse(!info, Phrase::CantBeDone)) return InterludeFrame::m_pThis->PlayEnd(0.3f);

    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    _initDungenEctypeSoulArmsToHero();
    battles->ReSetTeamId(-1);
    _bindHeroes([battles](Hero* hero, u16 site) { battles->PushDungeonHero(hero, site); });
    SetName(info->GetName().c_str());
    // This is the dungeon's own id, not ContactID, because IsChallengeDungen and _showBuffs
    // recognise a challenge by it.
    SetUserId(id);
    SetHonorPoint(i32(info->Honor));
    if (InterludeFrame::m_pThis->CheckIsBack()) return;  // the player has left meanwhile
    InterludeFrame::m_pThis->PlayEnd(0.3f);

    battles->SetDefenderBattlePower(0, 10000);
    my<Player_LostSoldiers>()->ClearLostSoldier();
    // The global GetUserId gives the local player; the member of the same name would give the
    // dungeon's id.
    battles->PushProtector(Camp_Attacker, ::GetUserId(), my<Player_Battle>()->GetBattleHeroes());
    // The state has to be set before _showBuffs, which calls IsChallengeDungen, and that reads the
    // state.
    GameLogic::m_pThis->SetGameState(stateOf(info->Type));
    GameAIManager::Instance()->setCurrHome(this);
    _showBuffs(info->Skill);
}

void DungePlayer::_showBuffs(const std::vector<i32>& skills) {
    BattleFrame* frame = BattleFrame::m_pThis;
    const bool isChallenge = IsChallengeDungen();
    // Written for ordinary dungeons too, so that one played after a challenge switches it off
    // again. A challenge ignores `skills` and shows its own buffs, or none if
    // Player_ChallengeDungen doesn't find it.
    SceneBattleProcessor::Instance()->isWiderEnd = isChallenge;
    if (!isChallenge)
        for (i32 skill : skills) frame->PushBuff(skill, 1);
    else if (const ChallengeDugenInfo* challenge = Player_ChallengeDungen::m_pThis->Find(i32(GetUserId())))
        for (u16 magic : std::array(challenge->buffs)) frame->PushBuff(magic, 1);
}

bool DungePlayer::IsChallengeDungen() const {
    // The mode is checked as well because in battles between players the user id is a player's and
    // may exceed 10000. Here 10000 still gives false and 10001 true.
    return BattleMode::Of(GameLogic::m_pThis->GetState()).isCampaign && GetUserId() > LastOfCampaign;
}
