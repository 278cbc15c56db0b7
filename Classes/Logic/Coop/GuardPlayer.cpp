/*
 * Edits a base for Night Watch: buildings are laid, moved, turned and removed, and copies of
 * heroes are set to posts and towers. A layout is the form in which all this is read out and built
 * again; SetLayout goes through _place and then Post or Bind, so their limits hold for stored
 * layouts too. A post keeps its hero in the building, a tower keeps its heroes in m_towers. Most
 * changes end by refreshing the editor if it is shown, and changes of heroes also raise
 * HeroChanged.
 */
#include "Classes/Logic/Coop/GuardPlayer.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_TeamDefend.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Coop/TeamBase.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/scene/GuardScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "map/ActionManager.h"

constexpr int Border = 2;  // border of the map; layouts count from inside it

static GuardScene* scene() { return SceneManager::GetInstance()->GetGuardSceneInstance(); }

static void tellScreen() {
    if (auto* screen = TeamDefendFrame::m_pThis.Shown()) screen->RefreshEditor();
}

void GuardPlayer::MoveEndGameObject(GameObject* object, u16 x, u16 y) {
    if (object->x == x && object->y == y) return;
    object->SetPos(x, y);
    auto* building = static_cast<Building*>(object);
    // The hero is posted again because Post is what puts his figure and his pet at the building's
    // node.
    if (building->Is(Building_HeroPost) && building->stored > 0) Post(building->id, int(building->stored));
    if (auto* screen = TeamDefendFrame::m_pThis.Shown()) screen->ChangeSaveBtnState(false);
}

void GuardPlayer::Enlist() {
    // Buildings go first, so that no post or tower still names a hero when the hero list is set up
    // anew.
    SetLayout({});
    _initHero();
    _initPet();
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) {
        Hero* copy = id && hero->IsFreeToFight() ? EnlistCopy(this, hero) : nullptr;
        // A copy has to start without a site, since Bind passes over heroes who serve anywhere.
        if (copy) copy->SetSiteData(Site_None, 0);
    }
}

// ---- buildings

BuildingLayout GuardPlayer::GetLayout() {
    BuildingLayout layout;
    for (const auto& [id, building] : GetBuildingList()) {
        // Keys are numbered anew from 1 in the order of the ids: buildings 1, 4 and 7 get the keys
        // 1, 2 and 3. Positions lose the border, so cell 5 is stored as 3.
        const i32 key = i32(layout.size()) + 1;
        BuildingPosInfo place{
            .heroIds = {}, .key = key, .type = building->baseId, .x = building->x - Border, .y = building->y - Border};
        if (building->Is(Building_HeroPost) && building->stored > 0) place.heroIds = {int(building->stored)};
        if (IsTower(*building->info)) place.heroIds = m_towers[id];
        layout[key] = place;
    }
    return layout;
}

void GuardPlayer::SetLayout(const BuildingLayout& layout) {
    while (!GetBuildingList().empty()) Remove(GetBuildingList().begin()->second);
    for (const auto& [key, place] : layout) {
        // A building that can't be placed is left out with its heroes, and the rest of the layout
        // is still built. Without a scene _place builds nothing at all.
        Building* building = _place(u16(place.type), place.x + Border, place.y + Border);
        if (!building || place.heroIds.empty()) continue;
        // Whatever isn't a post goes to Bind, which ignores buildings other than towers.
        if (building->Is(Building_HeroPost))
            Post(building->id, place.heroIds[0]);
        else
            Bind(building->id, {place.heroIds.begin(), place.heroIds.end()});
    }
    tellScreen();
}

void GuardPlayer::Turn() {
    if (!scene()) return;
    const auto& buildings = GetBuildingList();
    // The chosen building is remembered by its place in the list, because SetLayout removes the
    // object itself.
    const auto chosen = m_chosen ? std::distance(buildings.begin(), buildings.find(m_chosen->id)) : -1;
    BuildingLayout layout = GetLayout();
    // Cells inside the border on both sides: 44 cells leave 40. A building 3 cells wide can then
    // move by 37, which is the room that Turned needs to keep it inside.
    const int cells = scene()->GetMap()->GetAreaInfo(0).cellsX - 2 * Border;
    for (auto& [key, place] : layout)
        std::tie(place.x, place.y) = Turned(place.x, place.y, cells - WidthOf(u16(place.type)), 1);
    SetLayout(layout);
    // An emptied list numbers its buildings from 1, so the place counted from 0 becomes the id by
    // adding 1.
    if (chosen >= 0) Choose(GetBuilding(int(chosen) + 1));  // all were built anew, in the same order
}

int GuardPlayer::CountLeft(u16 baseId) {
    constexpr int Many = 1000;
    const auto& kinds = StaticDB::GetTeamDefendBuildings();
    const auto kind = kinds.find(baseId);
    if (kind == kinds.end()) return 0;
    // LimitNumber 0 means no limit of its own and counts as 1000. With a limit of 5 and 3
    // buildings standing, 2 are left.
    return (kind->second.LimitNumber ? kind->second.LimitNumber : Many) - GetBuildingNumByID(baseId);
}

Building* GuardPlayer::_place(u16 baseId, int x, int y) {
    Building* building =
        scene() && CountLeft(baseId) > 0 ? GameObjectManager::m_pThis->Create<Building>(baseId) : nullptr;
    if (!building) return nullptr;
    // One above the highest id, whatever gaps there are: after 1, 2 and 5 comes 6.
    building->id = GetBuildingList().empty() ? 1 : GetBuildingList().rbegin()->first + 1;
    // New buildings take the level of their kind's sample, so SetLevel has to keep that sample
    // current.
    building->SetLvl(GetKinds().at(baseId)->level);
    building->SetPos(u16(x), u16(y));
    if (!_addBuilding(building, true)) {
        GameObjectManager::m_pThis->DestoryObject(building);
        return nullptr;
    }
    // The building was added by now, so one without a node has to leave through Remove instead of
    // merely being destroyed.
    if (building->node) return building;
    Remove(building);
    return nullptr;
}

bool GuardPlayer::Lay(u16 baseId) {
    if (!scene()) return false;
    scene()->NodeMoveEnd(false);
    const engine::Point cell = scene()->FindRoom(baseId);
    // FindRoom answers in cells of the map, so no border is added here as it is for layouts. A
    // negative x means that there is no room.
    Building* building = cell.x < 0 ? nullptr : _place(baseId, int(cell.x), int(cell.y));
    if (!building) return false;
    scene()->SetSelectedStatus(building->node, true);
    scene()->SetEllipseBase(building->node, building);
    tellScreen();
    return true;
}

void GuardPlayer::Choose(Building* building) {
    m_chosen = building;
    tellScreen();
}

void GuardPlayer::Remove(Building* building) {
    // Heroes are released first, while Post and Bind can still find the building by its id.
    if (building->Is(Building_HeroPost)) Post(building->id, 0);
    Bind(building->id, {});
    // The id of the last building is given out again after its removal; an entry left here would
    // hand its heroes to the next building.
    m_towers.erase(building->id);
    // The choice would otherwise point to a building that has left the base.
    if (m_chosen == building) m_chosen = nullptr;
    if (scene()) {
        scene()->SetEllipseBase(nullptr, nullptr);
        scene()->RemoveBuilding(building);
    }
    _removeBuilding(building);
}

// ---- the kinds of buildings

const std::map<u16, Building*>& GuardPlayer::GetKinds() {
    // The samples are made at the first call and kept. They aren't in the building list, so they
    // don't count towards CountLeft.
    if (!m_kinds.empty()) return m_kinds;
    for (const auto& [baseId, kind] : StaticDB::GetTeamDefendBuildings())
        if (auto* building = GameObjectManager::m_pThis->Create<Building>(baseId)) {
            building->id = i32(m_kinds.size()) + 1;
            building->SetLvl(1);
            m_kinds[baseId] = building;
        }
    return m_kinds;
}

void GuardPlayer::SetLevel(u16 baseId, u8 level) {
    const auto kind = GetKinds().find(baseId);
    if (kind == GetKinds().end()) return;
    // The sample comes first: it sets the level of buildings laid later, and the loop below brings
    // along those that stand already.
    kind->second->SetLvl(level);
    for (const auto& [id, building] : GetBuildingList()) {
        if (building->baseId != baseId) continue;
        building->SetLvl(level);
        if (!scene() || !building->node) continue;
        scene()->ReplaceBuilding(building, building->node);
        // The heroes' display hangs on the building's node, so it is renewed after the node was
        // replaced.
        _reFlashBuildingBindHerosNode(building);
    }
    tellScreen();
}

void GuardPlayer::Improve(u16 baseId, int seconds) {
    // All other kinds get 0 seconds, which leaves one upgrade at most; GetImproved relies on that
    // when it returns the first busy kind.
    for (const auto& [id, kind] : GetKinds()) kind->StartJob(id == baseId ? seconds : 0);
    tellScreen();
}

Building* GuardPlayer::GetImproved() {
    for (const auto& [id, kind] : GetKinds())
        if (!kind->idle) return kind;
    return nullptr;
}

// ---- heroes

// At the post's cell, with the pet beside the hero.
static void standAt(const INode& post, Hero* hero) {
    // Needs a scene; Post checks this, the hero and the post's node before it calls.
    NormalMap* map = scene()->GetMapLayer();
    const engine::Point at = map->GetMapPositionByCell(0, post.cellX, post.cellY, true);
    const auto place = [=](Hero* figure, engine::Point point) {
        // A hero may have no pet, and a figure without a node can't be placed.
        if (figure && figure->node)
            Kq_SAME_NAME::ActionManager::GetInstance()->AddLoadAction(map, figure->node, figure, int(point.x),
                                                                      int(point.y), Dir_Down);
    };
    place(hero, at);
    place(hero->pet, at + PetAside);
}

void GuardPlayer::Post(int post, int hero) {
    Building* building = GetBuilding(post);
    Hero* posted = GetHeroById(hero);
    // With hero 0 nobody is found, and the post is emptied.
    _bindHeroBase(building, posted);
    if (posted && scene() && building && building->node) standAt(*building->node, posted);
    NC::Notify(HeroChanged, true);
}

void GuardPlayer::Bind(int id, const std::vector<u32>& heroes) {
    constexpr size_t Places = 3;
    Building* tower = GetBuilding(id);
    // Remove and SetLayout call this for other buildings too, which end here.
    if (!tower || !tower->info || !IsTower(*tower->info)) return;
    std::vector<int>& bound = m_towers[id];
    // Those bound before are released first; otherwise a hero who stays would be passed over below
    // as already serving.
    for (int before : bound)
        if (Hero* hero = GetHeroById(before)) hero->SetSiteData(Site_None, 0);
    bound.clear();
    auto& levels = GetBuildingBindHeroLevels(id);
    levels.clear();
    for (u32 one : heroes) {
        Hero* hero = GetHeroById(int(one));
        // Heroes who serve elsewhere aren't moved, and a repeated id is dropped because the first
        // one has already set the site: 7, 7, 9, 4, 5 binds 7, 9 and 4.
        if (!hero || hero->siteType != Site_None || bound.size() == Places) continue;
        hero->SetSiteData(Site_Tower, id);
        bound.push_back(int(one));
        AddBoundHero(levels, u8(BindGroupOf(tower->info->SubType)), *hero);
    }
    _reFlashBuildingBindHerosNode(tower);
    if (scene()) scene()->RefreshSelectedStatus(tower);
    NC::Notify(HeroChanged, true);
}

bool GuardPlayer::MayServe(const Hero& hero, int mark) {
    for (const auto& [id, other] : GetHeroList()) {
        // Heroes with the same Mark share one post: while one of them holds it, another may come
        // only in his place. A hero bound to a tower is refused as well. The first hero in the
        // list to whom either rule applies decides.
        if (other->info->Mark == hero.info->Mark && other->siteType == Site_Base) return hero.info->Mark == mark;
        if (other->id == hero.id && other->siteType == Site_Tower) return false;
    }
    return true;
}
