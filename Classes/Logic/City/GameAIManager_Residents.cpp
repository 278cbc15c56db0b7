// The residents of a city: soldiers, heroes, pets, and a goblin with news.
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "battle/AStarWalk.h"
#include "map/NormalMap.h"

using engine::Point;

static bool Flies(const INode* node) { return node->GetNodeInfo()->moveType == 2; }  // flying units need no path

// The larger of the two differences, so a diagonal step counts as one: from (10, 10) to (13, 11)
// it is 3.
static int Distance(Point a, Point b) { return int(std::max(std::abs(a.x - b.x), std::abs(a.y - b.y))); }

// ---- soldiers stay at their barracks

// When a building was moved, the soldiers of a barracks hop over a wall where the first of them does.
static std::vector<Kq_Point_> s_crossing;

// Soldiers away from their barracks are sent back, and those at home stroll now and then. A move
// changes this for one pass: the soldiers of the moved barracks follow it, and soldiers of other
// barracks who are away from home get a new path, since the moved building may now stand in their
// way.
void GameAIManager::autoWalkAI() {
    ActionPlayer* player = ActionPlayer::GetInstance();
    for (const auto& [id, soldiers] : m_home->GetSoldiersList()) {
        INode* barracks = _nodeOf(id);
        if (!barracks || soldiers.empty()) continue;
        // A crossing is valid for one barracks only, because it ends there.
        s_crossing.clear();
        const bool wasMoved = id == m_movedBuilding;
        INode* other = wasMoved || m_movedBuilding == None ? nullptr : _nodeOf(m_movedBuilding);
        for (Soldier* soldier : soldiers) {
            INode* node = soldier->node;
            if (!node) continue;
            const bool isHome = m_map->NodesIsOverlapped(node, barracks);
            // A soldier who walks on the new site must follow too, as his move points were made
            // for the old one. One who stands there already can stay.
            const bool mustFollow = wasMoved && (!isHome || node->IsMoving());
            const bool isElsewhere = other && !isHome;
            // Soldiers whom the moved building now covers are left as they are in this pass.
            if (isElsewhere && m_map->NodesIsOverlapped(node, other)) continue;
            if (mustFollow || isElsewhere) {
                _halt(node);
                // Different delays keep the group from setting off in step: 0 to 270 behind their
                // own barracks, 0 to 60 otherwise.
                player->SetDelay(node, rand() % (mustFollow ? 10 : 3) * 30);
                _stroll(soldier, barracks);
                continue;
            }
            if (node->IsMoving() || !_isResting(node)) continue;
            // The more soldiers, the rarer each one strolls: with 4 of them the chance is 1 in 10
            // per pass, with 14 it is 1 in 20.
            if (!isHome || rand() % (soldiers.size() + 6) == 0) _stroll(soldier, barracks);
        }
    }
}

// The cell in front of the first wall on the way, and the way from behind that wall on; empty: there is no wall.
static std::vector<Kq_Point_> crossingOf(const std::vector<Kq_Point_>& way, Point from) {
    const auto hop = std::ranges::find_if(way, [](Kq_Point_ cell) { return cell.x < 0 || cell.y < 0; });
    if (hop == way.end()) return {};
    // If the way starts with the hop, the soldier's own cell takes the place of the cell before
    // it. A crossing that isn't empty thus has at least two cells, which _stroll relies on. For
    // example, (5,5) (5,6) (-5,-8) (5,9) gives (5,6) (-5,-8) (5,9).
    std::vector<Kq_Point_> crossing{hop == way.begin() ? Kq_Point_{i16(from.x), i16(from.y)} : *std::prev(hop)};
    crossing.insert(crossing.end(), hop, way.end());
    return crossing;
}

void GameAIManager::_stroll(GameObject* soldier, INode* barracks) {
    INode* node = soldier->node;
    const Point here = _cellOf(node), goal = m_map->GetRandomCellByNode(barracks);
    // A negative goal means that there is no cell to go to.
    if (goal.x < 0 || goal.y < 0 || goal == here) return;
    const auto goTo = [node](Point place) {
        ActionPlayer::GetInstance()->AddMovePoint(node, int(place.x), int(place.y), 0);
    };
    // Flying soldiers, and those for whom no path is found, keep this goal and move straight to
    // it.
    Point last = goal;
    // A soldier outside the barracks takes the crossing that a comrade found: he walks to the cell
    // in front of the wall, hops, follows the rest of that way and ends at his own goal.
    if (!Flies(node) && !s_crossing.empty() && !m_map->NodesIsOverlapped(node, barracks)) {
        if (_search(here, Point(s_crossing[0].x, s_crossing[0].y))) _walkAlong(node, 0, 0);
        goTo(m_map->GetRandomPositionByCell(0, s_crossing[1].x, s_crossing[1].y));
        for (const Kq_Point_ cell : std::span(s_crossing).subspan(2))
            goTo(m_map->GetMapPositionByCell(0, cell.x, cell.y, true));
    } else if (!Flies(node) && _search(here, goal)) {
        const std::vector<Kq_Point_>& way = AStarWalk::Instance()->getPathList();
        // Kept only in the pass after a move. The first path with a hop fills it, and autoWalkAI
        // empties it before the next barracks.
        if (m_movedBuilding != None && s_crossing.empty()) s_crossing = crossingOf(way, here);
        // The last cell is left out because the final move goes to a random spot in it, so that
        // soldiers don't all stand in its middle.
        _walkAlong(node, 1, 0);
        last = Point(way.back().x, way.back().y);  // below 0 if it lies behind a wall
    }
    goTo(m_map->GetRandomPositionByCell(0, int(last.x), int(last.y)));
}

// ---- heroes stay near their posts

void GameAIManager::hero_walk(Hero* hero, int chance) {
    // Cells with a higher value than this are refused as goals.
    constexpr u8 Walkable = 150;
    constexpr int NoAction = -1;
    const Building* post = hero->node ? m_home->GetBuilding(hero->GetHeroSiteID()) : nullptr;
    if (!post || !post->info) return;
    const bool wasMoved = post->id == m_movedBuilding;
    // A hero who is being revived doesn't walk, but is put at his post's new place when it was
    // moved.
    if (hero->reviveTime > 0) {
        const Point place = m_map->GetMapPositionByCell(0, post->x, post->y, true);
        if (wasMoved) ActionPlayer::GetInstance()->SetNodePosiont(hero->node, int(place.x), int(place.y), 0);
        return;
    }
    // A post with a Lattice1 of 3 gives 3 / 2 + 4 = 5 cells. The 4 also keeps the radius above 0,
    // as it is a divisor below.
    const int radius = post->info->Lattice1 / 2 + 4;
    const Point here = _cellOf(hero->node), center(post->x, post->y);
    const int action = ActionPlayer::GetInstance()->GetActionType(hero->node);
    const bool isBusy = hero->node->IsMoving() || (action != NoAction && action != Action_Stand);
    // After a move the hero sets out at once, whatever he was doing. Otherwise an idle hero near
    // his post stays in chance - 1 of chance cases. With 4, and AI asking in one pass of three, he
    // strolls about once in 12 passes. chance must not be 0.
    if (wasMoved)
        _halt(hero->node);
    else if ((Distance(here, center) <= radius && rand() % chance) || isBusy)
        return;

    const engine::Size size = m_map->GetMapCellSize(0);
    const auto near = [&](float middle, float most) {
        // The offset is at most radius - 1, so a radius of 5 gives up to 4 cells to either side.
        // The clamp keeps the goal off the edge: on a map 50 cells wide it lies between 1 and 48.
        const int offset = rand() % radius;
        return std::clamp<float>(rand() % 2 ? middle + offset : middle - offset, 1, most - 2);
    };
    // Five draws limit the work when the post is closely surrounded. If none fits, the hero stays
    // until a later pass.
    for (int draw = 0; draw < 5; ++draw) {
        const Point goal(near(center.x, size.width), near(center.y, size.height));
        if (goal == here || m_scene->GetCellValue(int(goal.x), int(goal.y)) > Walkable) continue;
        if (!Flies(hero->node)) {
            if (_search(here, goal)) _walkAlong(hero->node, 0, 0);
            // The first goal that fits is the only one searched for, so a hero without a path to
            // it stays where he is.
            return;
        }
        const Point place = m_map->GetRandomPositionByCell(0, int(goal.x), int(goal.y));
        return ActionPlayer::GetInstance()->AddMovePoint(hero->node, int(place.x), int(place.y), 0);
    }
}

// ---- pets stay near their heroes

void GameAIManager::PetWalk() {
    constexpr int Near = 3;
    for (const auto& [id, hero] : m_home->GetHeroList()) {
        INode* pet = hero->node && hero->pet ? hero->pet->node : nullptr;
        if (!pet) continue;
        const Point here = _cellOf(pet), there = _cellOf(hero->node);
        if (pet->IsMoving()) {
            const Point goal = ActionPlayer::GetInstance()->GetMoveTargetCellId(pet);
            // Walking on would take the pet further from its hero than it is now. Once halted, it
            // can get a new path in this same pass.
            if (Distance(here, there) < Distance(goal, there)) _halt(pet);  // his hero comes towards him
        }
        if (pet->IsMoving() || rand() % 2 || Distance(here, there) <= Near) continue;
        // The tolerance of 1 to 3 cells lets the pet stop beside its hero instead of on his cell.
        const bool hasWay = _search(here, there, 1 + rand() % 3);
        if (!Flies(pet)) {
            _walkAlong(pet, 0, 0);
            continue;
        }
        const auto& way = AStarWalk::Instance()->getPathList();
        // A cell behind a wall has negative coordinates, so their absolute values give the real
        // cell. Without a path the pet flies to the hero's own cell.
        const Point goal = hasWay ? Point(std::abs(way.back().x), std::abs(way.back().y)) : there;
        const Point place = m_map->GetMapPositionByCell(0, int(goal.x), int(goal.y), true);
        ActionPlayer::GetInstance()->AddMovePoint(pet, int(place.x), int(place.y), 0);
    }
}

// ---- a goblin paces up and down while there are goblins with news

void GameAIManager::npcGoblinWalk(float seconds) {
    constexpr int Idle = 30, Front = 3;
    constexpr float Rest = 1;
    if (GameLogic::m_pThis->GetState() != State_HomeCity) return;
    const bool hasNews = m_home->GetUsableGoblinWithEventNum() > 0;
    // The pointer is weak, so a goblin whose node went with its scene is created anew here.
    if (!m_goblin) return hasNews ? autoCreateNpcGolbin() : void();
    if (!hasNews) {
        m_scene->DeleteNPC(m_goblin);
        m_goblin = nullptr;
        return;
    }
    if (!_isResting(m_goblin)) return;
    // The first pass at rest starts the idle action, later ones add up the time, and the one that
    // finds it at Rest or above sends him off. With 0.6 per pass, two passes make 1.2 and the next
    // one moves him.
    if (!std::exchange(m_goblinWaits, true)) {
        ActionPlayer::GetInstance()->PlayAction(m_goblin, Idle, Front, 0, true);
        m_goblinWait = 0;
    } else if (m_goblinWait < Rest) {
        m_goblinWait += seconds;
    } else {
        nextGoblinPoint();
    }
}

void GameAIManager::autoCreateNpcGolbin() {
    constexpr int Goblin = 6001;
    m_goblin = m_scene->CreateNPC(Goblin, m_map->GetMapPositionByCell(0, 0, 50, true));
    // nextGoblinPoint flips this first, so from row 50 he starts towards row 70.
    m_goblinIsFar = false;
    GetSelfScene()->UpdateNpcGoblin();
    nextGoblinPoint();
}

bool GameAIManager::nextGoblinPoint() {
    m_goblinIsFar = !m_goblinIsFar;
    m_goblinWaits = false;
    m_goblinWait = 0;
    return appendPath(m_map->GetMapPositionByCell(0, 0, m_goblinIsFar ? 70 : 50, true), m_goblin);
}

void GameAIManager::StopNpcGoblinMove() {
    if (m_goblin) _halt(m_goblin);
    // The next pass that finds him at rest thus begins a whole new rest.
    m_goblinWaits = false;
    m_goblinWait = 0;
}

// Because nextGoblinPoint changes the direction, a goblin who was stopped on his way turns back to
// the end he came from.
bool GameAIManager::ContinueNpcGoblinMove() { return m_goblin && m_map && !m_goblin->IsMoving() && nextGoblinPoint(); }
