// The places of tasks in the city: creating, raising and changing buildings.
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/City/Player_BuildingRules.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Building/BuildEvolutionFrame.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Building/PropRoomFrame.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroNewSiteFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "Classes/UI/Soldier/BarracksFrame.h"
#include "Classes/UI/Task/TaskPlace.h"
#include "platform/Track.h"

namespace {

// The values of baseId that a tower has once it has evolved. Base_Tower isn't among them, so code
// that means all towers has to test for both, as evolve does.
enum E_EvolvedTower : u16 { Tower2 = 9, Tower3 = 10, Tower4 = 18 };
constexpr int NothingToDo = 141004, NoSpellRoom = 40100, NoBarracks = 931027;

void focus(Building* building) {
    my<Player_Building>()->MoveNodeByBuilding(building);
    GetMainPlayer()->PickUpGameObject(building, false);
}

void raise(Building* building) {
    focus(building);
    BuildUpgradeFrame::m_pThis->Show(building, true);
}

// A building named by the task takes precedence over the shop's page: with wish.building = 76 the
// guide for 76 opens, whatever the type. With 0, the page for the type opens.
void shop(int type, const TaskWish& wish) {
    if (wish.building > 0) return ShopFrame::m_pThis->ShowBuildingGuide(wish.building, true);
    ShopFrame::m_pThis->Show(E_SHOPTYPE(type));
}

template <int Type>
void openShop(const TaskWish& wish) {
    shop(Type, wish);
}

// Leads the player to the building that he can raise, or else to the shop for another one, unless he has enough. Tasks
// that only tell a level want one building.
void raiseOrBuild(Building* building, int others, int enough, int shopType, const TaskWish& wish) {
    // `enough` is -1 for a task with a single number, and max turns that into one building. If
    // three are wanted and three others are done or being worked on, the player is told that there
    // is nothing to do; with two, he goes to the shop. A building that can be raised skips this
    // check.
    if (!building && Refuse(others >= std::max(enough, 1), NothingToDo)) return;
    // Closing comes after the refusal, so a refused player keeps the screen that he came from.
    // This is why the rows that end here set `stays`.
    wish.leave();
    building ? raise(building) : shop(shopType, wish);
}

// Leads to the highest building below the wanted level that isn't being worked on.
template <int BaseId, int ShopType>
void raiseOne(const TaskWish& wish) {
    Building* best = nullptr;
    int others = 0;
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList()) {
        if (building->baseId != BaseId) continue;
        // Buildings that are high enough or busy are counted, the rest compete for `best`. For a
        // wanted level of 10 and the levels 10, 7, 9 and a busy 8, `others` becomes 2 and the 9 is
        // chosen, as it is the nearest to the goal. Among equals the first in the list stays.
        if (building->level >= wish.first || !building->idle)
            ++others;
        else if (!best || building->level > best->level)
            best = building;
    }
    raiseOrBuild(best, others, wish.second, ShopType, wish);
}

bool isEvolved(const Building& building) {
    return building.baseId == Tower2 || building.baseId == Tower3 || building.baseId == Tower4;
}

// Evolved towers count as ten levels higher, and are raised first.
void raiseTower(const TaskWish& wish) {
    constexpr int FirstEvolved = 11, Levels = 10;
    // A level up to 10 concerns ordinary towers alone, so the general search does. From 11 on,
    // evolved towers come into it.
    if (wish.first < FirstEvolved) return raiseOne<Base_Tower, 3>(wish);
    Building* best = nullptr;
    int busy = 0;
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList()) {
        const bool evolved = isEvolved(*building);
        // Ordinary towers stay in at whatever level. Evolved ones drop out once they reach the
        // goal: for a wanted level of 13, an evolved tower of level 3 counts as 13 and is left
        // out, while one of level 2 counts as 12 and is kept.
        if (building->baseId != Base_Tower && (!evolved || building->level + Levels >= wish.first)) continue;
        if (!building->idle)
            ++busy;
        else if (!best ||
                 (evolved ? building->level > best->level : !isEvolved(*best) && building->level > best->level))
            best = building;
    }
    raiseOrBuild(best, busy, wish.second, 3, wish);
}

// Tries three things in turn: the first tower that may evolve now, then an idle tower to raise,
// then the shop. Evolved towers count towards `towers` but can't be chosen, because they have
// already evolved.
void evolve(const TaskWish& wish) {
    Building* resting = nullptr;
    int towers = 0;
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList()) {
        towers += building->baseId == Base_Tower || isEvolved(*building);
        if (building->baseId != Base_Tower) continue;
        if (my<Player_BuildingRules>()->CheckChangeBuilding(building)) {
            wish.leave();
            focus(building);
            return BuildEvolutionFrame::m_pThis->Show(building);
        }
        // Any idle tower will do, so a later one simply replaces an earlier one.
        if (building->idle) resting = building;
    }
    // For this task the first number is how many towers are wanted, not a level, so it is passed
    // as `enough`. With no tower to evolve or raise, the player is refused if he has that many,
    // and otherwise led to the shop.
    if (!resting) return raiseOrBuild(nullptr, towers, wish.first, 3, wish);
    wish.leave();
    GetMainPlayer()->PickUpGameObject(nullptr, false);
    BuildUpgradeFrame::m_pThis->Show(resting, true);
}

// Leads to a hero's site without a hero.
void post(const TaskWish& wish) {
    Building* empty = nullptr;
    int sites = 0;
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList()) {
        if (building->baseId != Base_HeroSite) continue;
        ++sites;
        // A site keeps the id of its hero in `stored`; if no hero has that id, the site is free. A
        // site of level 0 is still being built and can't take a hero, but it has been counted
        // above.
        if (building->level && !GetMainPlayer()->GetHeroById(int(building->stored))) empty = building;
    }
    // wish.first is the wanted number of sites. If 3 are wanted and the player has 2, both taken,
    // the shop opens; with 3 taken sites there is nothing to do. The void() gives both branches
    // the same type.
    if (!empty) return Refuse(sites >= wish.first, NothingToDo) ? void() : shop(2, wish);
    wish.leave();
    focus(empty);
    HeroNewSiteFrame::m_pThis->Show(empty, true);
}

// The building isn't tested for null here: each row that uses this names the same building as its
// condition, and a new row must do so too.
template <int BaseId>
void raiseIt(const TaskWish&) {
    raise(GetMainPlayer()->GetBuildingByBaseId(BaseId));
}

// Can use the altar directly because its row names it as `building`, which is checked before
// isOpen. Unlike `rests`, this split tells a player with an altar of level 0 that he has no altar,
// and gives NothingToDo just for a finished one that is being worked on.
bool isAltarIdle() { return !Refuse(!GetMainPlayer()->GetBuildingByBaseId(Base_Altar)->idle, NothingToDo); }

void raiseCentre(const TaskWish& wish) {
    raiseIt<Base_City>(wish);
    NC::Notify(Track::TaskLedToCentre);
    NC::Notify(Track::TaskLedToCentre);
}

void improveSoldiers(const TaskWish&) {
    focus(GetMainPlayer()->GetBuildingByBaseId(Base_TrainingGreen));
    HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_Soldiers);
}

// The row's condition ensures that the room exists, but not that it is finished: opensEarly lets a
// spell room of level 0 through.
void openSpellRoom(const TaskWish&) {
    Building* room = GetMainPlayer()->GetBuildingByBaseId(Base_SpellRoom);
    focus(room);
    PropRoomFrame::m_pThis->Show(room);
}

// The row requires finished barracks, of level 1 at least. The frame takes the building's id, not
// the building.
void trainSoldiers(const TaskWish&) {
    Building* barracks = GetMainPlayer()->GetBuildingByBaseId(Base_Barracks);
    focus(barracks);
    BarracksFrame::m_pThis->Show(barracks->id);
}

// The arguments of raiseOne are the baseId to look for and the shop's page to fall back on. Rows
// with raiseOne, raiseTower, post or evolve set `stays` because these functions can still refuse;
// openShop can't, so its rows let GoToPlace close the caller. Bounty 107 asks IsBuilt instead of
// naming a building, so the exception in opensEarly doesn't apply to it, and its caller stays
// open.
const TaskPlaces s_places({
    {{.task = 28}, {.building = Base_City, .rests = true, .open = raiseCentre}},
    {{.task = 29}, {.stays = true, .open = raiseOne<Base_HeroSite, 2>}},
    {{.task = 30}, {.stays = true, .open = raiseOne<3, 2>}},
    {{.task = 31}, {.stays = true, .open = raiseOne<4, 1>}},
    {{.task = 32}, {.stays = true, .open = raiseOne<5, 1>}},
    {{.task = 33}, {.stays = true, .open = raiseOne<6, 1>}},
    {{.task = 34}, {.stays = true, .open = raiseOne<7, 1>}},
    {{.task = 35}, {.stays = true, .open = raiseTower}},
    {{.task = 36}, {.stays = true, .open = raiseOne<Base_HeroSite, 2>}},
    {{.task = 37}, {.open = openShop<2>}},
    {{.task = 38}, {.open = openShop<1>}},
    {{.task = 39}, {.open = openShop<1>}},
    {{.task = 40}, {.open = openShop<1>}},
    {{.task = 41}, {.open = openShop<1>}},
    {{.task = 42}, {.open = openShop<3>}},
    {{.task = 43}, {.open = openShop<3>}},
    {{.task = 44}, {.open = openShop<3>}},
    {{.task = 45}, {.stays = true, .open = post}},
    {{.task = 46}, {.open = improveSoldiers}},
    {{.task = 47}, {.building = Base_SpellRoom, .unbuilt = NoSpellRoom, .open = openSpellRoom}},
    {{.bounty = 107},
     {.isOpen = [] { return !Refuse(!my<Player_Building>()->IsBuilt(Base_SpellRoom), NoSpellRoom); },
      .stays = true,
      .open = [](auto&) { PropRoomFrame::m_pThis->Show(GetMainPlayer()->GetBuildingByBaseId(Base_SpellRoom)); }}},
    {{.task = 48}, {.open = openShop<2>}},
    {{.task = 49}, {.open = openShop<3>}},
    {{.task = 50}, {.open = openShop<3>}},
    {{.task = 51}, {.stays = true, .open = raiseOne<76, 3>}},
    {{.task = 52},
     {.building = Base_SpellRoom, .unbuilt = NoSpellRoom, .rests = true, .open = raiseIt<Base_SpellRoom>}},
    {{.task = 53}, {.open = openShop<2>}},
    {{.task = 54},
     {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .isOpen = isAltarIdle, .open = raiseIt<Base_Altar>}},
    {{.task = 55}, {.stays = true, .open = evolve}},
    {{.task = 100, .pass = 100}, {.building = Base_Barracks, .unbuilt = NoBarracks, .open = trainSoldiers}},
});

}  // namespace
