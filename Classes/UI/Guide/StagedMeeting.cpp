// A scene of the guide: Mordan comes back with a whole band, and meets another band. ui/NewGuide3.xml has their places.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Guide/StagedRaid.h"
#include "engine/Action.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"
#include "platform/Track.h"
#include "uitoolkit/D_UI.h"
#include "xml/Tinyxml_loader.h"
#include "xml/XmlRow.h"

using engine::Point;

namespace {

struct Unit {
    int id;
    Point at;
};

// One side of the meeting. Figures wait in coming until placeFour puts them on the map, and from
// then on nodes holds them until ClearMeeting.
struct Band {
    int direction;  // in which the band looks
    Point others;   // the way to the other band
    std::vector<INode*> nodes{};
    std::vector<Unit> coming{};
};
Band s_mordans{1, {-150, -150}}, s_passers{5, {150, 150}};
// True while a delayed step is pending. Rows wait for it to fall, and clearing it early cancels
// the step. There is one flag for both bands, so only one delay may run at a time.
bool s_isMoving = false;

NormalMap* map() { return SceneManager::GetInstance()->GetSelfScene()->GetMapLayer(); }
bool isStill() { return !s_isMoving; }

// Does something later, unless the player has skipped the scene meanwhile.
void after(float seconds, void (*deed)()) {
    s_isMoving = true;
    map()->runAction(engine::act::sequence({engine::act::delay(seconds), engine::act::call([deed] {
                                                // The flag falls before the deed runs, so that a
                                                // deed can call after again and keep the scene
                                                // moving. Clearing it afterwards would let the next
                                                // row begin too early and cancel the new step.
                                                if (std::exchange(s_isMoving, false)) deed();
                                            })}));
}

void place(Band& band, const Unit& unit) {
    constexpr int Soldiers = 5000, Grown = 5;
    // An id without hero data is taken for a soldier, whose node has the id plus 5000: unit 12
    // becomes node 5012. Soldiers are also drawn larger, at 3 instead of 2.
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(unit.id));
    INode* node = hero ? ActionPlayer::GetInstance()->GetHeroNodeByHeroBaseId(unit.id, false)
                       : NodeManager::GetInstance()->GetNode(unit.id + Soldiers, Grown);
    // A figure without a node is left out, and the rest of the band still comes.
    if (!node) return;
    node->setPosition(unit.at);
    node->setScale(hero ? 2 : 3);
    map()->AddNode(node, nullptr, hero ? hero->Move_Type : 0, 1, 0);
    ActionPlayer::GetInstance()->PlayAction(node, Action_Stand, band.direction, 0, true);
    band.nodes.push_back(node);
}

template <Band& Which>
void placeFour() {
    // Fewer than four may be left. Ten figures enter as 4, 4 and 2, half a second apart; after the
    // last group no new delay starts, so isStill becomes true and the next row can begin.
    const auto end = Which.coming.begin() + std::min<std::ptrdiff_t>(4, std::ssize(Which.coming));
    for (const Unit& unit : std::ranges::subrange(Which.coming.begin(), end)) place(Which, unit);
    Which.coming.erase(Which.coming.begin(), end);
    if (!Which.coming.empty()) after(0.5f, placeFour<Which>);
}

// The band is a template argument because after takes a plain function pointer, which can't carry
// a band along.
template <Band& Which>
void enter() {
    constexpr int Passes = 1;
    // A scene that was skipped may have left figures here who never entered.
    Which.coming.clear();
    const auto document = Tinyxml_loader::LoadTiXmlCodument("ui/NewGuide3.xml");
    // Without the file no delay starts, so the rows that wait for isStill aren't held up.
    if (!document) return;
    for (XmlRow entry : XmlRow(*document))
        for (XmlRow unit : entry) {
            const Point at(int(unit("coordinateX")), int(unit("coordinateY")));
            const bool passes = int(unit("TypeID")) == Passes;
            // TypeID 1 belongs to the passers, every other value to Mordan's band. Each call picks
            // only its own side from the file.
            if (passes == (&Which == &s_passers)) Which.coming.push_back({unit("HeroId"), at});
        }
    after(0.5f, placeFour<Which>);
    map()->SetOffsetStatus(false);  // a locked map neither glides nor zooms
}

void enterMordans() {
    // The camera moves only after enter, which unlocks the map.
    const Point middle = OnStage({4530, 3010});
    enter<s_mordans>();
    map()->CameraMoveTo(int(middle.x), int(middle.y), 1);
}

void enterPassers() {
    constexpr float Farther = 1.8f;
    enter<s_passers>();
    // Shows the map 1.8 times larger than a view that fits its width: a window of 1000 on a map of
    // 6000 gives 0.3.
    map()->SetZoomScale(D_UI::GetScreenSize().width * Farther / float(map()->GetMapWidth()), 1.5f);
}

template <ActionType Action>
void act() {
    for (Band* band : {&s_mordans, &s_passers})
        for (INode* node : band->nodes) ActionPlayer::GetInstance()->PlayAction(node, Action, band->direction, 0, true);
}

void walk(const Band& band, Point way, float seconds) {
    // The speed follows from the distance, so that the walk fills the given time: a way of (150,
    // 150) is about 212 long, and in 1.2 seconds that makes about 177.
    const float speed = std::hypot(way.x, way.y) / seconds;
    for (INode* node : band.nodes) node->MoveTo(speed, node->getPositionX() + way.x, node->getPositionY() + way.y);
}

// Both bands walk towards each other, and cross swords for a moment.
void clash() {
    constexpr float Way = 1.2f, Fight = 1.5f;
    // With one side missing there is no fight, and since no delay starts, the story goes straight
    // on.
    if (s_mordans.nodes.empty() || s_passers.nodes.empty()) return;
    act<Action_Move>();
    for (Band* band : {&s_mordans, &s_passers}) walk(*band, band->others, Way);
    // The fight's delay starts inside the walk's, so the flag is up again before a row can ask:
    // the scene counts as moving for 1.2 + 1.5 = 2.7 seconds.
    after(Way, [] {
        act<Action_Attack>();
        after(Fight, act<Action_Stand>);
    });
}

void runAway() {
    constexpr float Way = 2;
    const Point refuge = OnStage({4871, 3333});
    for (const Band* band : {&s_mordans, &s_passers})
        for (INode* node : band->nodes) {
            const Point from = node->getPosition();
            const int direction = ActionPlayer::GetDir(from.x, from.y, refuge.x, refuge.y);
            ActionPlayer::GetInstance()->PlayAction(node, Action_Move, direction, 0, true);
            // Each figure gets a speed for its own distance, so that all reach the refuge after
            // two seconds, when ClearMeeting removes them: one 600 away moves at 300.
            node->MoveTo(from.distance(refuge) / Way, refuge.x, refuge.y);
        }
    after(Way, ClearMeeting);
}

}  // namespace

void ClearMeeting() {
    // Cancels the pending step first; otherwise it could still place or move figures after the
    // stage was emptied.
    s_isMoving = false;
    for (Band* band : {&s_mordans, &s_passers})
        for (INode* node : std::exchange(band->nodes, {})) map()->RemoveNode(node);
}

std::vector<GuideRow> StagedMeeting() {
    constexpr int Passer = 1231;
    const auto boss = [](int says, GuideDeed begins = {}) {
        return GuideRow{.waits = isStill,
                        .begins = std::move(begins),
                        .says = says,
                        .npc = GUIDE_NPC_RIGHT,
                        .portrait = Portrait_Boss,
                        .isWatched = true,
                        .mayBeSkipped = true};
    };
    // The order carries the scene: a row that waits for isStill lets the movement begun before it
    // end. The last row says nothing and only holds the story until the bands have run away and
    // are removed.
    std::vector<GuideRow> rows{boss(45441, enterMordans),
                               {.waits = isStill, .says = 45442, .mayBeSkipped = true},
                               {.begins = enterPassers, .says = 45443, .portrait = Passer, .mayBeSkipped = true},
                               boss(45444),
                               {.begins = clash},
                               boss(45445),
                               {.begins = runAway},
                               {.waits = isStill, .isWatched = true}};
    constexpr int FirstMark = 14;
    int mark = FirstMark;
    // Only rows with a text are counted, so the five of them report the marks 14 to 18 and the
    // silent rows none. A new text in between shifts all later marks.
    for (GuideRow& row : rows)
        if (row.says) row.tells.push_back(Track::GuideMark(mark++));
    return rows;
}
