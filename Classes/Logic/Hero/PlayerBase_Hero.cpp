/*
 * Looks up, removes and sorts a player's heroes, and ties them to their skins and to the posts
 * where the city shows them. A removed hero is detached from everything that points to him and
 * then waits in m_formerHeroes until _initHero destroys him. Skin levels are kept by mark in
 * m_heroSkins and reach the heroes only through _reflashHeroSkinLvlByHero. _bindHeroBase changes
 * the hero on a post, and works with the pet code to move the pet along with him.
 */
#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/BaseScene.h"
#include "map/ActionManager.h"
#include "map/INode.h"
#include "map/NormalMap.h"

Hero* PlayerBase::GetHeroById(int id) {
    const auto found = m_heroes.find(id);
    return found == m_heroes.end() ? nullptr : found->second;
}

// True for a hero of the main player who isn't marked deadInBattle; an unknown id gives false. The
// main player's heroes are searched, whichever player this is called on.
bool PlayerBase::GetHeroByIdIsDead(int id) {
    const Hero* hero = GetMainPlayer()->GetHeroById(id);
    return hero && !hero->deadInBattle;
}

int PlayerBase::GetHeroNumByBaseID(u16 baseId) const {
    return std::ranges::count_if(m_heroes, [&](const auto& entry) { return entry.second->baseId == baseId; });
}

bool PlayerBase::IsHaveEnoughtHeroNumByBaseID(u16 baseId, u8 count) const {
    // A count of 0 is treated as 1, so a player without such a hero never has enough.
    return GetHeroNumByBaseID(baseId) >= std::max<int>(count, 1);
}

Hero* PlayerBase::GetHeroBySoulArmsID(u16 soulArms) const {
    for (auto [id, hero] : m_heroes)
        if (hero->soulArms && hero->soulArms->id == soulArms) return hero;
    return nullptr;
}

bool PlayerBase::IsHeroAwake() {
    return std::ranges::any_of(GetMainPlayer()->m_heroes,
                               [](const auto& entry) { return entry.second->info && entry.second->info->Awake; });
}

void PlayerBase::RemoveHeroByID(int id) {
    Hero* hero = PlayerBase::GetHeroById(id);
    if (!hero) return;
    // Heroes stationed with the removed one become free again and stay with the player.
    for (Hero* stationed : hero->stationed) stationed->SetSiteData(Site_None, 0);
    _forgetHero(hero);
    m_heroes.erase(id);
    // The hero lets go of the node before the node lets go of the hero, so neither keeps a pointer
    // to the other.
    if (hero->node) std::exchange(hero->node, nullptr)->SetData(nullptr);
    m_formerHeroes.push_back(hero);  // kept, because screens may still show the hero, even after a battle
}

// Removes everything else of this player that points to the hero.
void PlayerBase::_forgetHero(Hero* hero) {
    _forgetPreferred(hero);
    // The hero may himself be stationed with others, whose lists would keep pointing to him.
    for (auto [id, other] : m_heroes) std::erase(other->stationed, hero);
    if (hero->pet) hero->SetPetInfo(nullptr);
}

void PlayerBase::_initHero() {
    _emptyPreferLists();
    // Pets outlive the heroes here, so their pointers to a master must go before the heroes are
    // destroyed.
    for (auto [id, pet] : GetPetList()) pet->master = nullptr;
    for (auto [id, hero] : m_heroes) GameObjectManager::m_pThis->DestoryObject(hero);
    // The exchange empties the list at once, so no destroyed hero stays in it.
    for (Hero* hero : std::exchange(m_formerHeroes, {})) GameObjectManager::m_pThis->DestoryObject(hero);
    m_heroes.clear();
    m_heroSkins.clear();
}

// ---- skins

std::vector<HeroSkinLvlInfo>* PlayerBase::GetHeroSkinLvlInfo(int mark) { return Find(m_heroSkins, mark); }

// Levels are filed under the mark of the skin's hero, with one entry for each skin: a known skin
// gets the new level in place, and a skin without a table row is ignored.
void PlayerBase::_setHeroSkinLvl(int skin, int level) {
    const auto* row = StaticDB::GetHeroSkinInfo(skin);
    if (!row) return;
    auto& levels = m_heroSkins[row->Mark];
    const auto found = std::ranges::find_if(levels, [&](const HeroSkinLvlInfo& entry) { return entry.skin == skin; });
    if (found == levels.end())
        levels.push_back({static_cast<u16>(skin), static_cast<u8>(level), 0});
    else
        found->level = level;
}

void PlayerBase::_reflashHeroSkinLvlByHero(int mark) {
    for (auto [id, hero] : m_heroes) {
        // Mark -1 stands for all heroes.
        if (!hero->info || (mark != -1 && hero->info->Mark != mark)) continue;
        if (const auto* levels = GetHeroSkinLvlInfo(hero->info->Mark)) hero->SetHeroSkinLvlInfo(*levels);
    }
}

// ---- posts that show a hero in the city

void PlayerBase::_bindHeroBase(Building* building, Hero* hero) {
    BaseScene* scene = building && building->IsHeroPost() ? GetScene() : nullptr;
    NormalMap* map = scene ? scene->GetMapLayer() : nullptr;
    if (!map) return;
    // On a Building_HeroPost the hero walks about with a node and maybe a pet; other posts only
    // play their own animation.
    const bool walks = building->Is(Building_HeroPost);
    // The building's stored amount holds the hero's id. 0 is no hero, and the -1 of an emptied
    // post finds none.
    const int previousId = static_cast<int>(building->stored);
    if (Hero* previous = previousId ? GetHeroById(previousId) : nullptr) {
        // The pet's node has to go while the hero still has his site, because _walkingPet finds
        // the post through siteId.
        if (walks) _removeHeroPetNode(previousId);
        previous->SetSiteData(Site_None, 0);
        if (previous->node && (walks || !hero)) map->RemoveNode(previous->node);
    }
    building->canGather = false;
    INode* node = map->GetNodeByData(building);
    if (!walks && node && (m_kind == Player_User || m_kind == Player_WorldBoss)) node->Play(hero ? 1 : 0);
    if (!hero) {
        building->stored = -1;
        return;
    }
    building->stored = static_cast<float>(hero->id);
    building->storageClock = 0;
    // The site must be set before _addHeroPetNode runs, which would otherwise find no post and
    // show no pet.
    hero->SetSiteData(walks ? Site_Base : Site_Totem, building->id);
    if (!walks) return;
    _placeNode(hero, node);
    _addHeroPetNode(hero->id);
}

// Puts the hero or pet somewhere at the building.
void PlayerBase::_placeNode(Hero* hero, INode* building) {
    NormalMap* map = GetScene()->GetMapLayer();
    INode* node = ActionPlayer::GetInstance()->GetHeroNode(hero, true);
    if (!node) return;
    // Without a node for the building the hero is placed at the origin.
    const engine::Point at = building ? map->GetRandomPositionByNode(building) : engine::Point{};
    const bool isLaidOut = m_kind == Player_Editor || m_kind == Player_WorldBoss;
    // In laid-out cities a pet looks in one of eight random directions and a hero in direction 0;
    // elsewhere both use 5.
    const int direction = !isLaidOut ? 5 : hero->isPet ? rand() % 8 : 0;
    Kq_SAME_NAME::ActionManager::GetInstance()->AddLoadAction(map, node, hero, at.x, at.y, direction);
}

// ---- the order of the collection screens

void PlayerBase::GetSortedHeroes(std::vector<Hero*>& heroes) const {
    heroes.clear();
    for (auto [id, hero] : m_heroes)
        if (hero->info) heroes.push_back(hero);
    // Heroes that SortHeroCollect ranks equal keep the order they have in m_heroes, so the list
    // doesn't jump between calls.
    std::ranges::stable_sort(heroes, SortHeroCollect);
}
