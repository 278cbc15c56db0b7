/*
 * Keeps a player's pets in step with the server's answers and shows them beside their heroes.
 * m_pets holds the pet objects by id, m_petInfos the latest records and m_petOfHero the pet id for
 * each hero; these maps have to change together. Lists of pets go through Server_RespPetInfo,
 * changes to one pet through _updatePetInfo, and a new master through _bindHeroPet. Nodes in the
 * city are removed before a bond is cut and added after it is made, because both steps find the
 * pet through the hero.
 */
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Pet.h"
#include "Classes/DBC/StaticDB_SuperPet.h"
#include "Classes/Logic/Alliance/Player_Welfare.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Coop/GuardPlayer.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/BaseScene.h"
#include "Classes/Net/NetCenter/PetHandler.h"
#include "Classes/UI/Alliance/ConsortiaPetListFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "map/NormalMap.h"

// The cast holds only while this object is the base part of a PlayerBase.
PlayerBase& PlayerBase_Pet::_owner() { return static_cast<PlayerBase&>(*this); }

void PlayerBase_Pet::_initPet() {
    // Heroes let go of their pets first, so none points to a pet that the next loop destroys.
    for (auto [id, hero] : _owner().GetHeroList()) hero->SetPetInfo(nullptr);
    for (auto [id, pet] : m_pets) GameObjectManager::m_pThis->DestoryObject(pet);
    m_pets.clear();
    m_petInfos.clear();
    m_petOfHero.clear();
}

// ---- lookups

static u16 markOf(u16 pet) {
    // 0 means that the pet has no table row.
    const auto* row = StaticDB::GetPetInfo(pet);
    return row ? row->Mark : 0;
}

const MSG_RESP_PETINFO_TEMP* PlayerBase_Pet::GetPetInfoById(u16 pet) const {
    if (const auto found = m_petInfos.find(pet); found != m_petInfos.end()) return &found->second;
    // The id may be that of another form of the pet. All forms share a mark, so the record of the
    // form that the player has is returned instead.
    if (const u16 mark = markOf(pet)) {
        for (const auto& [id, info] : m_petInfos)
            if (markOf(id) == mark) return &info;
    }
    return nullptr;
}

Hero* PlayerBase_Pet::GetPetDateById(u16 pet) const {
    const auto found = m_pets.find(pet);
    return found == m_pets.end() ? nullptr : found->second;
}

Hero* PlayerBase_Pet::GetPetDateByMarkId(u16 mark) const {
    for (auto [id, pet] : m_pets)
        if (markOf(id) == mark) return pet;
    return nullptr;
}

Hero* PlayerBase_Pet::GetPetDateByHeroId(u16 hero) const {
    const auto found = m_petOfHero.find(hero);
    return found == m_petOfHero.end() ? nullptr : GetPetDateById(found->second);
}

Hero* PlayerBase_Pet::GetPossessionHeroByPetId(u16 pet) {
    const auto* info = GetPetInfoById(pet);
    return info ? _owner().GetHeroById(info->hero) : nullptr;
}

int PlayerBase_Pet::GetPetStarSum() const {
    int sum = 0;
    for (auto [id, pet] : m_pets)
        if (const auto* star = StaticDB::GetPetStarOfLevel(pet->level)) sum += star->Lv;
    return sum;
}

// ---- the hero whom a pet follows

void PlayerBase_Pet::_bindHeroPet(int hero, int pet) {
    // The map goes from hero to pet, so the pet's former master is found by searching the values.
    // Moving pet 7 from hero 3 to hero 5 erases the entry of 3 and writes 5 with 7.
    const auto previous = std::ranges::find(m_petOfHero, pet, [](const auto& entry) { return entry.second; });
    if (previous != m_petOfHero.end()) {
        // Must come before SetPetInfo(nullptr), because _walkingPet reads the pet from the hero
        // and would no longer find a node to remove.
        _removeHeroPetNode(previous->first);
        if (Hero* owner = _owner().GetHeroById(previous->first)) owner->SetPetInfo(nullptr);
        m_petOfHero.erase(previous);
    }
    // Without a new hero the pet is only released.
    if (hero <= 0) return;
    _removeHeroPetNode(hero);  // the node of the hero's former pet
    m_petOfHero[hero] = pet;
    if (Hero* owner = _owner().GetHeroById(hero)) owner->SetPetInfo(GetPetDateById(pet));
    // Comes last, since it needs the new pet at the hero; it does nothing if he isn't on a post.
    _addHeroPetNode(hero);
}

// The pet of a hero who stands on a post in the city or in a battle, or null.
Hero* PlayerBase_Pet::_walkingPet(int heroId) {
    const PlayerKind kind = _owner().GetKind();
    // Other kinds of player show no pets, so their scene isn't even asked for.
    const bool shown = kind == Player_User || kind == Player_Opponent || kind == Player_Dungeon ||
                       kind == Player_Guard || kind == Player_Editor || kind == Player_WorldBoss;
    const BaseScene* scene = shown ? _owner().GetScene() : nullptr;
    const Hero* hero = scene && scene->GetMapLayer() ? _owner().GetHeroById(heroId) : nullptr;
    if (!hero || !hero->siteId || !hero->pet) return nullptr;
    const Building* post = _owner().GetBuilding(hero->siteId);
    // A hero on another kind of building, such as a totem, has a site too, but his pet doesn't
    // walk there.
    return post && post->Is(Building_HeroPost) ? hero->pet : nullptr;
}

void PlayerBase_Pet::_addHeroPetNode(int hero) {
    Hero* pet = _walkingPet(hero);
    if (!pet) return;
    // Hero, post, scene and map need no further check, because _walkingPet returns a pet only if
    // it found all of them.
    Building* post = _owner().GetBuilding(_owner().GetHeroById(hero)->siteId);
    _owner()._placeNode(pet, _owner().GetScene()->GetMapLayer()->GetNodeByData(post));
}

void PlayerBase_Pet::_removeHeroPetNode(int hero) {
    const Hero* pet = _walkingPet(hero);
    if (pet && pet->node) _owner().GetScene()->GetMapLayer()->RemoveNode(pet->node);
}

// ---- answers

static Hero* makePet(u16 id) {
    Hero* pet = GameObjectManager::m_pThis->Create<Hero>(id);
    // isPet sets the object apart from heroes, as both are of class Hero; _placeNode reads it to
    // choose a direction.
    if (pet) pet->isPet = true;
    return pet;
}

static void fillPet(Hero* pet, const MSG_RESP_PETINFO_TEMP& record) {
    pet->id = record.id;
    pet->level = record.level;
    pet->SetBaseID(record.id);
    pet->SetSkillExp(record.skillExp);
    pet->SetSuperPetAttr(record.superPetGrade, &record.superPetAttributes);
    pet->SetTalentID(record.talent);
}

void PlayerBase_Pet::Server_RespPetInfo(MSG_RESP_PETINFO* message) {
    // The same answer brings the user's own pets and those of an opponent.
    const bool isOpponents = message->owner != ::GetUserId();
    for (const MSG_RESP_PETINFO_TEMP& record : message->pets()) {
        m_petInfos[record.id] = record;
        Hero* pet = GetPetDateById(record.id);
        // A pet of the user that already exists isn't filled again here; only its record and its
        // bond to a hero are renewed.
        if (!pet || isOpponents) {  // the last opponent may have had the same pet
            if (!pet) pet = makePet(record.id);
            if (!pet) continue;
            fillPet(pet, record);
            // The bonuses in the record are applied for opponents only.
            if (isOpponents) pet->SetPetAttrAdd(record.add.data());
            m_pets[record.id] = pet;
        }
        if (!record.hero) continue;
        // The bond is noted even if the hero isn't known here, so GetPetDateByHeroId can still
        // answer.
        m_petOfHero[record.hero] = record.id;
        if (Hero* hero = _owner().GetHeroById(record.hero)) hero->SetPetInfo(pet);
    }
}

void PlayerBase_Pet::_updatePetInfo(const MSG_RESP_PETINFO_TEMP& record) {
    const T_HeroInfo* row = StaticDB::GetHeroInfo(record.id);
    Hero* pet = GetPetDateById(record.id);
    // An evolved pet comes under a new id. Finding it by mark reuses the same object, so pointers
    // that heroes hold stay valid.
    if (!pet && row) pet = GetPetDateByMarkId(row->Mark);  // the pet has evolved
    if (!pet && row) pet = makePet(record.id);
    if (!pet) return;

    // Has to be read before fillPet overwrites the id. A pet with no id yet takes the record's, so
    // it doesn't count as evolved.
    const u16 oldId = pet->id ? pet->id : record.id;
    const auto before = std::tuple(pet->level, pet->skillExp, pet->talentId);
    // Stored before the rebinding below, since _bindHeroPet looks the pet up by its new id.
    m_pets[record.id] = pet;
    m_petInfos[record.id] = record;
    fillPet(pet, record);
    // When pet 101 becomes 102, both ids lead to the same object for a moment. The hero's entry is
    // switched to 102, and only then are the entries of 101 erased.
    if (oldId != record.id) {
        const auto owner = std::ranges::find(m_petOfHero, oldId, [](const auto& entry) { return entry.second; });
        if (owner != m_petOfHero.end()) {
            // The id is copied so that it doesn't depend on the map entry, which _bindHeroPet
            // writes to.
            const int hero = owner->first;
            _removeHeroPetNode(hero);
            _bindHeroPet(hero, record.id);
        }
        m_petInfos.erase(oldId);
        m_pets.erase(oldId);
    }
    if (Hero* hero = record.hero ? _owner().GetHeroById(record.hero) : nullptr) hero->SetPetInfo(pet);

    // Effects are told only for values that differ from those taken before fillPet; HeroChanged
    // goes out in any case.
    const auto [level, skillExp, talent] = before;
    NC::Notify(HeroChanged, true);
    if (pet->level != level) NC::Notify(HeroEffectTold, u16(19));
    if (pet->skillExp != skillExp) {
        NC::Notify(HeroEffectTold, u16(18));
        NC::Notify(HeroEffectTold, u16(21));
    }
    // An answer that leaves the talent as it was sends the same notice as a refused upgrade.
    if (pet->talentId == talent) NC::Notify(PetTalentAnswered);
}

void PlayerBase_Pet::Server_RespUpdatePetInfo(MSG_RESP_UPDATE_PETINFO* message) { _updatePetInfo(message->pet); }

void PlayerBase_Pet::Server_RespPetUpGrade(MSG_RESP_PET_UPGRADE* message) {
    if (message->result) return NC::Notify(PetTalentAnswered);  // so that the screen can ask again
    _updatePetInfo(message->pet);
}

void PlayerBase_Pet::Server_RespPetSkillUpGrade(MSG_RESP_PET_SKILL_UPGRADE* message) {
    if (message->result) return NC::Notify(HeroChanged, true);
    // The consumed heroes go first, so whoever hears HeroChanged from _updatePetInfo no longer
    // finds them.
    for (u32 hero : message->consumed()) GetMainPlayer()->RemoveHeroByID(hero);
    _updatePetInfo(message->pet);
}

void PlayerBase_Pet::Server_RespPetSkillUpGradeByCard(MSG_RESP_UPGRADE_PETSKILLEXP* message) {
    if (Hero* pet = GetPetDateById(message->pet)) pet->SetSkillExp(message->exp);
    NC::Notify(HeroChanged, true);
}

void PlayerBase_Pet::Server_RespPetPossessionHero(MSG_RESP_PET_POSSESSION_HERO* message) {
    if (message->result) return;
    for (const MSG_RESP_PETINFO_TEMP& pet : message->pets()) {
        m_petInfos[pet.id] = pet;
        // A record with hero 0 releases the pet.
        _bindHeroPet(pet.hero, pet.id);
    }
    NC::Notify(HeroChanged, true);
    NC::Notify(HeroEffectTold, u16(20));
}

void PlayerBase_Pet::Server_RespRespPetEggPublishSpeedHelp(MSG_RESP_PET_EGG_PUBLISH_SPEEDHELP* message) {
    if (message->owner != ::GetUserId()) {
        Player_Welfare::m_pThis->SetHelpAsked(true);
        NC::Notify(TipChanged, E_GameFrame_TipType(8), -1);
        // Another member's request always sets the mark and the tip, but reaches the frame only if
        // Shown() returns one.
        if (auto* eggs = ConsortiaPetListFrame::m_pThis.Shown()) eggs->RespRespPetEggPublishSpeedHelp(message);
        return;
    }
    // Of answers about the user's own eggs, only those to a request by the owner get a toast.
    if (message->user != message->owner) return;
    ToastFor(message->result, {{0, 113051}, {1, 113054}, {2, 113052}});
}

// This answer and the two after it go straight to the pet list frame and change none of the pet
// maps.
void PlayerBase_Pet::Server_RespPetEggSelfSpeedHelp(MSG_RESP_PET_EGG_SELFHELPSPEED* message) {
    ConsortiaPetListFrame::m_pThis->RespPetEggSpeedHelp(message);
}

void PlayerBase_Pet::Server_RespPetEggSpeedHelp(MSG_RESP_PET_EGG_HELPSPEED* message) {
    ConsortiaPetListFrame::m_pThis->RespPetEggOtherSpeedHelp(message);
}

void PlayerBase_Pet::RespPetEggSpeedHelpInfo(MSG_RESP_PET_EGG_SPEEDHELPINFO* message) {
    ConsortiaPetListFrame::m_pThis->RespHelpInfoList(message);
}
