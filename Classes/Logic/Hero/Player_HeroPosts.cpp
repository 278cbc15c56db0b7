/*
 * Sends the wish to post a hero to the server and applies what the server answers; no post changes
 * at the moment of asking. House and totem answers share one path through bind(). Tower answers
 * replace a tower's list in s_towers, and _reFlashBuildingBindHeros() then derives the heroes'
 * posts and the tower's bonus levels from that list. A fate upgrade runs the same recount without
 * touching the list. Heroes beside another hero are placed by StationHeroes().
 */
#include "Classes/Logic/Hero/Player_HeroPosts.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroFate.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/HeroFateHandler.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/OtherCityHandler.h"
#include "battle/BindHeroMessages.h"

template Player_HeroPosts* my();

constexpr int Nobody = -1;

// The key is the building's id, the values are hero ids. Looking up a tower that has no entry
// creates an empty one, so GetBuildingBindHero() can return a reference for any id.
static std::map<i32, std::vector<u8>> s_towers;  // the heroes bound to each tower

void Player_HeroPosts::_resetPosts() { s_towers.clear(); }

static Hero* hero(int id) { return GetMainPlayer()->GetHeroById(id); }

// ---- houses and totems: one hero each

void Player_HeroPosts::SetHeroBase(int building, int id) {
    const Hero* posted = hero(id);
    // A hero who already has a site isn't moved: no request goes out. An unknown id is sent as
    // Nobody, which frees the house.
    if (!posted || !posted->GetHeroSiteID()) RequestSetHeroBase(building, posted ? id : Nobody);
}

void Player_HeroPosts::SetHeroTotemBase(int building, int id, int value) {
    const Hero* posted = hero(id);
    if (!posted || !posted->GetHeroTotemID()) RequestSetHeroTotemBase(building, posted ? id : Nobody, value);
}

// Returns the building because only the house answer has more to do with it; the totem answer
// drops it.
static Building* bind(const MSG_RESP_SETHEROBASE& message) {
    Building* building = GetMainPlayer()->GetBuilding(int(message.building));
    GetMainPlayer()->_bindHeroBase(building, hero(int(message.hero)));
    NC::Notify(HeroChanged, true);
    return building;
}

void Player_HeroPosts::Server_RespSetHeroBase(MSG_RESP_SETHEROBASE* message) {
    if (Building* house = bind(*message)) GetSelfScene()->UpdateHeroSiteSpace(house);
}

void Player_HeroPosts::Server_RespSetHeroTotemBase(MSG_RESP_SETHEROBASE* message) { bind(*message); }

// ---- towers: up to three heroes each

const std::vector<u8>& Player_HeroPosts::GetBuildingBindHero(int tower) { return s_towers[tower]; }

void Player_HeroPosts::Server_RespBuildingBindHero(MSG_RESP_BUILDINGBINDHERO* message) {
    for (const auto& binding : message->bindings()) {
        Building* tower = GetMainPlayer()->GetBuilding(binding.building);
        // Bindings of unknown buildings and of other building types are skipped before s_towers
        // gets an entry for them.
        if (!tower || !tower->info || tower->info->Type != BuildingType_Defence) continue;
        std::vector<u8>& bound = s_towers[binding.building];
        // The old heroes are freed before the list is replaced, because afterwards nobody knows
        // who left. With 4 and 7 before and 7 and 9 now, both 4 and 7 lose their post here, and
        // the recount below posts 7 and 9.
        for (u8 id : bound)
            if (Hero* before = hero(id)) before->SetSiteData(Site_None, 0);
        const std::array<u8, 3> heroes = binding.heroes;
        // The count is capped at the array's size: a count of 5 still copies 3 ids.
        bound.assign(heroes.begin(), heroes.begin() + std::min<size_t>(binding.count, heroes.size()));
        _reFlashBuildingBindHeros(tower);
        GetMainPlayer()->_reFlashBuildingBindHerosNode(tower);
        GetSelfScene()->RefreshSelectedStatus(tower);
        NC::Notify(HeroChanged, true);
    }
    // Runs once for the whole message, even if each binding was skipped.
    StepManager::m_pThis->checkStep(true);
}

void Player_HeroPosts::_reFlashBuildingBindHeros(Building* tower) {
    if (!tower) return;
    auto& levels = GetMainPlayer()->GetBuildingBindHeroLevels(tower->id);
    // The levels are built from nothing, so calling this twice doesn't add a hero's bonus twice.
    levels.clear();
    // A negative group becomes 0; cast directly to u8, -1 would turn into 255.
    const u8 kind = u8(std::max(BindGroupOf(tower->info->SubType), 0));
    for (u8 id : GetBuildingBindHero(tower->id)) {
        Hero* bound = hero(id);
        // An id without a hero stays in the list but adds nothing.
        if (!bound) continue;
        bound->SetSiteData(Site_Tower, tower->id);
        AddBoundHero(levels, kind, *bound);
    }
}

void Player_HeroPosts::Server_RespHeroFateUpgrade(const MSG_RESP_HEROFATE_UPGRADE* message) {
    constexpr u8 StrengthensTowers = 8;
    // The message names a hero of the static tables, not one of the player's. Each lookup depends
    // on the one before, and a miss anywhere ends in a null level and no recount.
    const T_HeroInfo* info = StaticDB::GetHeroInfo(message->hero);
    const T_HeroFateInfo* fate = info ? StaticDB::GetHeroFateInfo(info->Mark) : nullptr;
    const T_HeroFateLvInfo* level = fate ? StaticDB::GetHeroFateLvInfoByType(fate->Type, message->level) : nullptr;
    if (!level || level->Type != StrengthensTowers) return;
    for (const auto& [id, changed] : GetMainPlayer()->GetHeroList()) {
        // Heroes are matched by Mark, so each of the player's heroes with this Mark counts. Two of
        // them in one tower cause two recounts with the same result.
        Building* tower =
            changed->info->Mark == info->Mark ? GetMainPlayer()->GetBuilding(changed->GetHeroTowerID()) : nullptr;
        if (!tower) continue;
        _reFlashBuildingBindHeros(tower);
        GetMainPlayer()->_reFlashBuildingBindHerosNode(tower);
    }
}

// ---- heroes who stand by another hero

void Player_HeroPosts::Server_RespStationedHeroInfo(MSG_RESP_HERO_STATIONED_INFO* message) {
    // Unlike the answer for a single host below, this frees nobody first and notifies no screen.
    for (const auto& entry : message->hosts()) StationHeroes(GetMainPlayer(), entry.host, entry.heroes, entry.count);
}

void Player_HeroPosts::Server_RespStationedHero(MSG_RESP_HERO_STATIONED* message) {
    Hero* host = message->result ? nullptr : hero(message->host);
    if (!host) return;
    // Those who stood here before are freed first; one who is also in the new list gets the post
    // back from StationHeroes().
    for (Hero* before : host->stationed) before->SetSiteData(Site_None, 0);
    StationHeroes(GetMainPlayer(), host->id, message->heroes, message->count);
    NC::Notify(HeroAnswered);
    NC::Notify(HeroChanged, false);
}
