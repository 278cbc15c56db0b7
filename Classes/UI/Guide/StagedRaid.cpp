#include "Classes/UI/Guide/StagedRaid.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Guide/GuideRows.h"
#include "engine/Action.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"
#include "platform/Track.h"
#include "uitoolkit/D_UI.h"

using engine::Point;

namespace {

constexpr int Raiders = 3;

class Raid : public engine::Ref {
  public:
    void Begin();
    void Clear();
    bool IsOver() const { return !m_coming && m_attackers.empty() && m_shots.empty(); }

  private:
    void _enter(int number);
    bool _onArrived(INode* attacker);
    bool _onHit(INode* shot);
    void _remove(std::vector<INode*>& nodes, INode* node);

    std::vector<INode*> m_attackers, m_shots;
    Point m_goal;
    int m_coming = 0;  // strangers who are still to enter
};

Raid& raid() {
    static engine::Ptr<Raid> raid = engine::Ptr<Raid>::take(new Raid);
    return *raid;
}

NormalMap* map() { return SceneManager::GetInstance()->GetSelfScene()->GetMapLayer(); }

// The strangers come towards the tower one after the other.
void Raid::Begin() {
    constexpr float Near = 2.4f, Apart = 0.5f;
    const Building* tower = FindBuilding(Base_Tower);
    Clear();
    if (!tower || !tower->node) return;
    m_coming = Raiders;
    m_goal = tower->node->getPosition() + Point(160, 60);
    map()->SetOffsetStatus(false);
    map()->SetZoomScale(D_UI::GetScreenSize().width * Near / float(map()->GetMapWidth()), 0);
    LookAtStage(m_goal, 0);
    for (int i = 0; i < Raiders; ++i)
        map()->runAction(engine::act::sequence(
            {engine::act::delay(Apart * float(i + 1)), engine::act::call([i] { raid()._enter(i); })}));
}

void Raid::_enter(int number) {
    constexpr int Raider = 321;
    const Point from[] = {{720, 390}, {800, 320}, {880, 250}};
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(Raider);
    if (!m_coming) return;
    --m_coming;
    INode* node = hero ? ActionPlayer::GetInstance()->GetHeroNodeByHeroBaseId(Raider, false) : nullptr;
    if (!node) return Clear();
    const Point at = m_goal + from[number];
    node->setPosition(at);
    node->setScale(2);
    map()->AddNode(node, nullptr, hero->Move_Type, float(hero->Move_Speed), 0);
    m_attackers.push_back(node);
    ActionPlayer::GetInstance()->PlayAction(node, Action_Move, ActionPlayer::GetDir(at.x, at.y, m_goal.x, m_goal.y), 0,
                                            true);
    node->SetMoveEndEvent({this, &Raid::_onArrived});
    node->MoveTo(1, m_goal.x, m_goal.y);
}

bool Raid::_onArrived(INode* attacker) {
    constexpr int Shot = 1064;
    const Building* tower = FindBuilding(Base_Tower);
    INode* shot = tower && tower->node ? NodeManager::GetInstance()->GetNode(Shot, 1) : nullptr;
    if (!shot) return _remove(m_attackers, attacker), true;
    shot->setPosition(tower->node->getPosition() + Point(0, 120));
    shot->Play(0);
    shot->PlayWithoutMap();
    map()->AddNode(shot, nullptr, NormalMap::Layer_Top, 0, 0);
    m_shots.push_back(shot);
    shot->SetMoveEndEvent({this, &Raid::_onHit});
    shot->MoveTo(1, m_goal.x, m_goal.y);
    return true;
}

bool Raid::_onHit(INode* shot) {
    _remove(m_shots, shot);
    if (!m_attackers.empty()) _remove(m_attackers, m_attackers.front());
    return true;
}

void Raid::_remove(std::vector<INode*>& nodes, INode* node) {
    std::erase(nodes, node);
    map()->RemoveNode(node);
}

void Raid::Clear() {
    m_coming = 0;
    for (auto* nodes : {&m_attackers, &m_shots})
        for (INode* node : std::exchange(*nodes, {})) map()->RemoveNode(node);
}

}  // namespace

std::vector<GuideRow> StagedRaid() {
    return {{.begins = PickBuilding(0),
             .says = 45439,
             .npc = GUIDE_NPC_RIGHT,
             .portrait = Portrait_Boss,
             .touch =
                 [] {
                     raid().Begin();
                     NC::Notify(Track::GuideStep(1, 10));
                 },
             .tells = {Track::GuideMark(10), Track::GuideStep(1, 9)}},
            {.waits = [] { return raid().IsOver(); }, .isWatched = true}};
}

void LookAtStage(Point at, float seconds) {
    map()->SetOffsetStatus(false);
    map()->CameraMoveTo(int(at.x), int(at.y), seconds);
    map()->SetOffsetStatus(true);
}

void ClearStage() {
    raid().Clear();
    ClearMeeting();
}
