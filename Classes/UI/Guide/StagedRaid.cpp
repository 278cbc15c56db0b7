/*
 * Plays the raid on the first tower as rows of a story, and places the scenes on maps of different
 * size. The second row starts the raid: strangers enter after growing delays, and the last to
 * enter sets them all marching. Each arrival makes the tower shoot, and each hit removes one
 * stranger. The third row waits until nobody is left to come, to walk or to be hit. Whatever goes
 * wrong on the way must empty these lists and the count, or the story would stand still.
 */
#include "Classes/UI/Guide/StagedRaid.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Guide/GuideRows.h"
#include "Classes/UI/System/SwitchFrame.h"
#include "engine/Action.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"
#include "platform/Track.h"
#include "uitoolkit/D_UI.h"

using engine::Point;

namespace {

// Places on the large map; they go through OnStage before use.
constexpr Point Goal{3971, 3341}, From[] = {{4542, 3658}, {4675, 3559}, {4761, 3499}};  // of the strangers

class Raid : public engine::Ref {
  public:
    void Begin();
    void Clear();
    // Also true before a raid and after Clear, so a raid that can't take place doesn't hold up the
    // story.
    bool IsOver() const { return !m_coming && m_attackers.empty() && m_shots.empty(); }

  private:
    void _enter(Point at);
    void _march();
    bool _onArrived(INode* attacker);
    bool _onHit(INode* shot);
    void _remove(std::vector<INode*>& nodes, INode* node);

    std::vector<INode*> m_attackers, m_shots;
    Point m_goal;
    int m_coming = 0;  // strangers who are still to enter
};

// One raid for the whole run of the program, because delayed entries and move events still refer
// to it after a scene has ended.
Raid& raid() {
    static engine::Ptr<Raid> raid = engine::Ptr<Raid>::take(new Raid);
    return *raid;
}

NormalMap* map() { return SceneManager::GetInstance()->GetSelfScene()->GetMapLayer(); }

// Unlocks the map for the change of view, and leaves it locked.
void look(float zoom, Point at) {
    map()->SetOffsetStatus(false);
    map()->SetZoomScale(zoom, 0);
    map()->CameraMoveTo(int(at.x), int(at.y), 0);
    map()->SetOffsetStatus(true);
}

void lookAtAll() {
    const engine::Size window = D_UI::GetScreenSize(), all(float(map()->GetMapWidth()), float(map()->GetMapHeight()));
    // The smaller ratio lets the whole map fit: a window of 1000 by 600 and a map of 4000 by 3000
    // give 0.25 and 0.2, so 0.2 is used.
    look(std::min(window.width / all.width, window.height / all.height), Point(all.width, all.height) / 2);
}

// The strangers appear one after the other.
void Raid::Begin() {
    constexpr float Near = 2.4f, Apart = 0.5f;
    const Building* tower = FindBuilding(Base_Tower);
    // Comes before the check of the tower, so that without a tower IsOver holds at once.
    Clear();
    if (!tower || !tower->node) return;
    m_goal = OnStage(Goal);
    look(D_UI::GetScreenSize().width * Near / float(map()->GetMapWidth()), OnStage(std::end(From)[-1]));
    // m_coming counts up while the entries are planned, which gives delays of 0.5, 1 and 1.5
    // seconds and leaves it at 3.
    for (const Point from : From)
        map()->runAction(engine::act::sequence({engine::act::delay(Apart * float(++m_coming)),
                                                engine::act::call([at = OnStage(from)] { raid()._enter(at); })}));
}

void Raid::_enter(Point at) {
    constexpr int Raider = 321;
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(Raider);
    // Clear has set the count to zero, but the planned entries still fire; they must do nothing
    // then.
    if (!m_coming) return;
    --m_coming;
    INode* node = hero ? ActionPlayer::GetInstance()->GetHeroNodeByHeroBaseId(Raider, false) : nullptr;
    // One missing figure calls off the whole raid: the march begins only with the last entry, so
    // those already there would wait forever.
    if (!node) return Clear();
    node->setPosition(at);
    node->setScale(2);
    map()->AddNode(node, nullptr, hero->Move_Type, 2 * float(hero->Move_Speed), 0);
    ActionPlayer::GetInstance()->PlayAction(node, Action_Stand, Dir_DownLeft, 0, true);
    m_attackers.push_back(node);
    // The third entry brings the count to zero and starts the march for all.
    if (!m_coming) _march();
}

// All walk towards the tower, and the view is there before them. A locked map couldn't glide.
void Raid::_march() {
    constexpr float Seconds = 2;
    for (INode* node : m_attackers) {
        const Point at = node->getPosition();
        const int direction = ActionPlayer::GetDir(at.x, at.y, m_goal.x, m_goal.y);
        ActionPlayer::GetInstance()->PlayAction(node, Action_Move, direction, 0, true);
        // Set before the move starts, so that no arrival is missed.
        node->SetMoveEndEvent({this, &Raid::_onArrived});
        node->MoveTo(1, m_goal.x, m_goal.y);
    }
    map()->SetOffsetStatus(false);
    map()->CameraMoveTo(int(m_goal.x), int(m_goal.y), Seconds);
}

bool Raid::_onArrived(INode* attacker) {
    constexpr int Shot = 1064, Speed = 1000;
    const Building* tower = FindBuilding(Base_Tower);
    INode* shot = tower && tower->node ? NodeManager::GetInstance()->GetNode(Shot, 1) : nullptr;
    // Without a shot no hit would ever remove this stranger, so he goes at once and IsOver can
    // still come true.
    if (!shot) return _remove(m_attackers, attacker), true;
    shot->setPosition(tower->node->getPosition());
    shot->Play(0);
    shot->PlayWithoutMap();
    map()->AddNode(shot, nullptr, NormalMap::Layer_Top, 0, 0);
    m_shots.push_back(shot);
    shot->SetMoveEndEvent({this, &Raid::_onHit});
    shot->MoveTo(Speed, m_goal.x, m_goal.y);
    return true;
}

bool Raid::_onHit(INode* shot) {
    _remove(m_shots, shot);
    // All strangers walk to the same goal, so a shot needs no victim of its own and takes the
    // first in the list. The list may already be empty if strangers were removed without a shot.
    if (!m_attackers.empty()) _remove(m_attackers, m_attackers.front());
    return true;
}

void Raid::_remove(std::vector<INode*>& nodes, INode* node) {
    // The pointer leaves the list before the node leaves the map, so the list never holds a
    // removed figure.
    std::erase(nodes, node);
    map()->RemoveNode(node);
}

void Raid::Clear() {
    // Stops the entries that are still planned; the figures and shots already on the map go next.
    m_coming = 0;
    for (auto* nodes : {&m_attackers, &m_shots})
        for (INode* node : std::exchange(*nodes, {})) map()->RemoveNode(node);
}

}  // namespace

Point OnStage(Point place) {
    constexpr int Farthest = 4871;
    constexpr Point BesideTower{160, 60};
    const Building* tower = FindBuilding(Base_Tower);
    // 4871 is the largest x that either scene uses. Without a tower there is nothing to move the
    // scene to, so the place stays as it is.
    if (map()->GetMapWidth() > Farthest || !tower || !tower->node) return place;
    // Keeps the distance to Goal, which itself falls at (160, 60) from the tower. With a tower at
    // (1000, 800), the place (4542, 3658) lies (571, 317) from Goal and becomes (1731, 1177).
    return tower->node->getPosition() + BesideTower + place - Goal;
}

std::vector<GuideRow> StagedRaid(bool offersOtherAccount) {
    // The last row shows nothing: it keeps touches away and holds the story until the raid is
    // over.
    return {{.begins =
                 [] {
                     PickBuilding(0)();
                     lookAtAll();
                 },
             .says = 45439,
             .npc = GUIDE_NPC_RIGHT,
             .portrait = Portrait_Boss,
             .tells = {Track::GuideMark(10), Track::GuideStep(1, 9)}},
            {.begins =
                 [=] {
                     if (!offersOtherAccount) SwitchFrame::m_pThis->Close(false);
                     raid().Begin();
                 },
             .tells = {Track::GuideStep(1, 10)}},
            {.waits = [] { return raid().IsOver(); }, .isWatched = true}};
}

void ClearStage() {
    // Clears both scenes without asking which one ran; for an empty one this changes nothing.
    raid().Clear();
    ClearMeeting();
}
