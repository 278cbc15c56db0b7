/*
 * Builds a second city from copies of the main player's heroes and buildings and lets heroes be
 * posted in it. CopyCity comes first: it empties the old copy, takes heroes and then buildings,
 * and posts heroes by the saved layout or, without one, by their posts at home. A post is kept in
 * the hero's own siteType and siteId, which the queries here search; towers also have a list of
 * levels that BuildingBindHero builds anew. SaveLayout reads the posts back from the heroes and
 * stores them with the places.
 */
#include "Classes/Logic/WorldBoss/WorldBossOnePlayer.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_WorldBoss.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/WorldBossOneScene.h"
#include "Classes/UI/WorldBoss/WorldBossOneBattleFrame.h"
#include "localdata/UserLocalData.h"

constexpr int TheLayout = 0;
constexpr size_t TowerHeroes = 3;

EditScene* WorldBossOnePlayer::_scene() const {
    // The scene is fetched just when it exists, so callers have to expect null.
    SceneManager* scenes = SceneManager::GetInstance();
    return scenes->HasWorldBossOneScene() ? scenes->GetWorldBossOneScene() : nullptr;
}

void WorldBossOnePlayer::_refreshScreen() {
    if (auto* screen = WorldBossOneBattleFrame::m_pThis.Shown()) screen->Refresh();
}

// ---- the copy

void WorldBossOnePlayer::_copyHeroes() {
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) {
        // Heroes who can't fight now get no copy, so a saved layout may name ids that GetHeroById
        // doesn't find here.
        Hero* copy = hero->IsFreeToFight() ? EnlistCopy(this, hero) : nullptr;
        if (!copy) continue;
        HeroBonus ofHelpers;  // who stay at home
        // Fetched while the copy still lists its stationed heroes, and kept as plain numbers in
        // add; the list is emptied afterwards.
        copy->GetRedHeroAttrAll(ofHelpers.data());
        for (size_t i = 0; i < ofHelpers.size(); ++i) copy->add[Add_Protector][i] += ofHelpers[i];
        copy->stationed.clear();
        // Without this the copy would keep its post from home, and _post would take the hero for
        // one who is already posted.
        copy->SetSiteData(Site_None, 0);
    }
}

// Searches the main player's heroes, because the copies have lost their posts in _copyHeroes.
static std::vector<i32> postedAtHome(const Building& building) {
    std::vector<i32> heroes;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->siteId == building.id && hero->siteType != Site_None && hero->siteType != Site_Stationed)
            heroes.push_back(i32(id));
    return heroes;
}

void WorldBossOnePlayer::CopyCity() {
    // Heroes have to be copied before the posting below, which looks the copies up by id.
    ResetAll();
    _copyHeroes();
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList())
        if (StaticDB::IsWorldBossOneBuilding(building->baseId)) CopyBuilding(*building, building->x, building->y);
    UserLocalData& store = *UserLocalData::s_pInstance;
    store.LoadUserLocalData(ULD_WORLD_BOSS_ONE);
    const BuildingLayout* saved = store.GetLayout(ULD_WORLD_BOSS_ONE, TheLayout);
    if (!saved || saved->empty()) {
        // Without a layout the posts at home are taken over and saved at once, so the next call
        // finds them.
        for (const auto& [id, building] : GetBuildingList()) _post(*building, postedAtHome(*building));
        return SaveLayout();
    }
    // A copy of its own, so the loop doesn't depend on a pointer into the store while heroes are
    // being posted.
    const BuildingLayout layout = *saved;
    _applyLayout(layout);
    for (const auto& [id, place] : layout)
        if (Building* building = GetBuilding(id); building && building->node) _post(*building, place.heroIds);
}

void WorldBossOnePlayer::SaveLayout() {
    BuildingLayout layout = _layout();
    // The heroes are read from the copies at this moment, so the saved layout can't disagree with
    // their posts.
    for (auto& [id, place] : layout) place.heroIds = GetBuildingBindHero(id);
    UserLocalData& store = *UserLocalData::s_pInstance;
    if (store.UpdateLayout(ULD_WORLD_BOSS_ONE, TheLayout, layout)) store.FlushData(ULD_WORLD_BOSS_ONE);
}

void WorldBossOnePlayer::PickUpGameObject(GameObject* object, bool group) {
    EditPlayer::PickUpGameObject(object, group);
    if (auto* screen = WorldBossOneBattleFrame::m_pThis.Shown()) screen->RefreshTipBtn(true);
}

// Heroes move with their posts.
void WorldBossOnePlayer::MoveEndGameObject(GameObject* object, u16 x, u16 y) {
    if (object->x == x && object->y == y) return;
    EditPlayer::MoveEndGameObject(object, x, y);
    // The cast isn't checked, so the object moved here has to be a building.
    auto* building = static_cast<Building*>(object);
    const std::vector<i32> heroes = GetBuildingBindHero(building->id);
    if (building->IsHeroPost() && !heroes.empty()) _bindHeroBase(building, GetHeroById(heroes[0]));
}

// ---- the heroes who guard the city

std::vector<Hero*> WorldBossOnePlayer::GetHeroes() {
    std::vector<Hero*> heroes;
    for (const auto& [id, hero] : GetHeroList()) heroes.push_back(hero);
    return heroes;
}

std::vector<i32> WorldBossOnePlayer::GetBuildingBindHero(int building) {
    std::vector<i32> heroes;
    for (const auto& [id, hero] : GetHeroList())
        if (hero->siteType != Site_None && hero->siteId == building) heroes.push_back(i32(id));
    return heroes;
}

// At each kind of post only one form of a hero can stand, and a hero only has one post.
bool WorldBossOnePlayer::IsCanFightHero(const Hero& hero, int post, int currentMark) {
    const Hero_SiteType same = post ? Site_Totem : Site_Base, other = post ? Site_Base : Site_Totem;
    for (const auto& [id, copy] : GetHeroList()) {
        // If this Mark already stands at such a post, currentMark alone decides: the hero may take
        // the place of its own Mark, but not appear a second time.
        if (copy->info->Mark == hero.info->Mark && copy->siteType == same) return currentMark == hero.info->Mark;
        if (copy->id == hero.id && (copy->siteType == other || copy->siteType == Site_Tower)) return false;
    }
    return true;
}

// Laying out a city uses _bindHeroBase directly; a single change also needs the refresh and the
// notification.
void WorldBossOnePlayer::BindHeroBase(Building* building, Hero* hero) {
    _bindHeroBase(building, hero);
    _refreshScreen();
    NC::Notify(HeroChanged, true);
}

void WorldBossOnePlayer::BuildingBindHero(int tower, const std::vector<u32>& heroes) {
    Building* building = GetBuilding(tower);
    if (!building || !IsTower(*building->info)) return;
    // Everybody leaves first. A hero who is to stay would otherwise fail the test for Site_None
    // below.
    for (i32 id : GetBuildingBindHero(tower)) GetHeroById(id)->SetSiteData(Site_None, 0);
    auto& levels = GetBuildingBindHeroLevels(tower);
    levels.clear();
    size_t count = 0;
    for (u32 id : heroes) {
        Hero* hero = GetHeroById(int(id));
        // Skips unknown heroes, those with another post and those after the third. A hero named
        // twice is skipped the second time, as the first has set Site_Tower.
        if (!hero || hero->siteType != Site_None || count == TowerHeroes) continue;
        ++count;
        hero->SetSiteData(Site_Tower, tower);
        AddBoundHero(levels, u8(BindGroupOf(building->info->SubType)), *hero);
    }
    _reFlashBuildingBindHerosNode(building);
    if (_scene()) _scene()->RefreshSelectedStatus(building);
    _refreshScreen();
    NC::Notify(HeroChanged, true);
}

void WorldBossOnePlayer::_post(Building& building, const std::vector<i32>& heroes) {
    const auto isTaken = [this](i32 id) {
        const Hero* hero = GetHeroById(id);
        return hero && hero->siteType != Site_None;
    };
    // All or nothing: if one of the heroes already has a post, the building gets nobody from the
    // list.
    if (heroes.empty() || std::ranges::any_of(heroes, isTaken)) return;
    Hero* first = GetHeroById(heroes[0]);
    if (building.IsHeroPost() && first) _bindHeroBase(&building, first);
    if (IsTower(*building.info)) BuildingBindHero(building.id, {heroes.begin(), heroes.end()});
}

void WorldBossOnePlayer::RemoveBuilding(Building* building) {
    // Noted before the building is taken away, for SelectKind afterwards.
    const BuildingNode kind{building->baseId, building->level, {}};
    EditPlayer::RemoveBuilding(building);
    if (IsMovable(*building)) SelectKind(kind.key());
}

void WorldBossOnePlayer::_takenAway(Building& building) {
    if (building.IsHeroPost() && building.stored >= 1) _bindHeroBase(&building, nullptr);
    // An empty list clears the tower: its heroes get Site_None and nobody is added.
    if (IsTower(*building.info)) BuildingBindHero(building.id, {});
}
