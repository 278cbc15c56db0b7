// The vortex where the Bone King fell, and the balls that drift into it.
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/Tools/Tool_Geometry.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/WorldBoss/WorldBossUndeadBattleFrame.h"
#include "battle/EnergyBalls.h"
#include "battle/SceneBattleTemplate.h"
#include "engine/Action.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

// Later serves as a timer for delayed steps. Stopping its actions cancels the step that is still
// pending, be it the growth of the vortex or the return of the view.
constexpr const char *Balls = "CanvasBalls", *Later = "CanvasAction", *Icon = "CanvasVortexCDTime.CanvasVortex",
                     *Cooldown = "CanvasVortexCDTime";
constexpr float Quick = 0.3f, Pause = 0.5f;  // seconds
constexpr int Free = 0;

// Falls back to an empty template, so callers can read the fields without a check for null. Its
// times are in tenths of a second.
static const T_SceneTemplate& info() {
    static const T_SceneTemplate none;
    const T_SceneTemplate* vortex = SceneBattleTemplate::GetVortexInfo(State_WorldBossUndead);
    return vortex ? *vortex : none;
}

// Null without a battle scene. Callers check this each time, also in delayed actions, because the
// scene may have gone in the meantime.
NormalMap* WorldBossUndeadBattleFrame::_map() {
    BattleScene* scene = SceneManager::GetInstance()->GetBattleScene();
    return scene ? scene->GetMapLayer() : nullptr;
}

// ---- the vortex opens

void WorldBossUndeadBattleFrame::CreateVortex(int x, int y) {
    // Kept even if the frame is hidden; _changeView and _growVortex read it later.
    m_vortex.place = {float(x), float(y)};
    if (IsShow()) _beginVortex();
}

void WorldBossUndeadBattleFrame::_beginVortex() {
    constexpr int GatherBalls = 110180;
    TextId(BattleScreen::Phase, GatherBalls);
    Get<D_Label>(BattleScreen::Phase)->SetColor({254, 38, 38});
    BattleScreen::HideBigClock(*this);
    // A duration of 150 gives 15 seconds. From here on Update counts the vortex down instead of
    // running the battle's clock.
    m_vortex.left = float(info().duration / 10);
    // Also computes the point on the screen that the balls fly to, so it has to come before the
    // first ball.
    _changeView(true);
    _hideCooling();
    // The last vortex may have left a return of the view pending, which would zoom the map back
    // while this one is open.
    Get(Later)->stopAllActions();
    Get(Later)->runAction(act::sequence({act::delay(Pause), act::call([this] { _growVortex(); })}));
    Get(Balls)->SetTouchEnable(true);
    Visible(BattleScreen::EndButton, false);
    _offerSpeed(false);  // the balls on the screen always move at the same speed
}

// Undoes what _beginVortex did to the controls. It leaves the map, the node and the balls alone,
// because the vortex may still have to shrink.
void WorldBossUndeadBattleFrame::_endVortex() {
    TextId(BattleScreen::Phase, BattleScreen::Fighting);
    Get<D_Label>(BattleScreen::Phase)->SetColor({255, 241, 204});
    Get(Balls)->SetTouchEnable(false);
    Visible(BattleScreen::EndButton);
    _offerSpeed(true);
}

// Shows the whole battlefield, which can't be moved while the vortex is open; afterwards restores the player's view.
void WorldBossUndeadBattleFrame::_changeView(bool isVortex) {
    constexpr float Back = 0.1f;
    constexpr int Higher = 110;
    NormalMap* map = _map();
    if (!map) return;
    map->SotpScrolling();
    map->SetOffsetStatus(false);
    map->GetScrollView()->MultiTouchEnable(!isVortex);
    map->SetTouchEndLock(isVortex);
    if (!isVortex) return map->SetZoomScale(m_vortex.zoom, Back);
    // Saved before the zoom changes. A second call with true and no return in between would save
    // the smallest scale as the player's zoom.
    m_vortex.zoom = map->GetZoomScale();
    map->SetZoomScale(map->GetScrollView()->getMinScale(), 0);
    map->CameraMoveTo(map->GetMapWidth() / 2, map->GetMapHeight() / 2 - Higher, 0);
    map->SetOffsetStatus(true);
    // Holds only for the view set above, so it is taken after the zoom and the camera have been
    // placed. It stays right because the map can't be moved until the vortex closes.
    m_vortex.onScreen = map->GetScenePointByMapPos(int(m_vortex.place.x), int(m_vortex.place.y));
}

void WorldBossUndeadBattleFrame::_growVortex() {
    constexpr int Vortex = 22259, OnTheGround = -999, Width = 140, Height = 100;
    NormalMap* map = _map();
    if (!map) return;
    // A node that is still there is used again, and merely placed and started anew.
    if (!m_vortex.node) {
        m_vortex.node = NodeManager::GetInstance()->GetNode(Vortex, 1);
        if (!m_vortex.node) return;
        map->AddNode(m_vortex.node, nullptr, OnTheGround, 0, 0);
    }
    INode* node = m_vortex.node;
    node->stopAllActions();
    node->setPosition(m_vortex.place);
    node->setVisible(true);
    node->Play(0, 0, true);
    // Grows from nothing to the size in the template: a radiusX of 280 divided by Width gives a
    // scale of 2.
    node->setScale(0);
    node->runAction(act::scaleTo(Quick, float(info().radiusX / Width), float(info().radiusY / Height)));
}

// Drops the vortex at once, without an animation. The pending actions are stopped first, because
// they would otherwise still change the view or grow a new node after the battle has been cleared.
void WorldBossUndeadBattleFrame::_removeVortex() {
    if (GetRoot())
        for (const char* control : {Later, Icon}) Get(control)->stopAllActions();
    if (m_vortex.node && _map()) {
        m_vortex.node->stopAllActions();
        _map()->RemoveNode(m_vortex.node);
    }
    m_vortex.node = nullptr;
}

// ---- the vortex closes

void WorldBossUndeadBattleFrame::DestroyVortex() {
    if (!IsShow()) return;
    _clearBalls();
    // The time may have run out in Update while the node is still on the map, so either one counts
    // as open. If both are missing, only the balls are cleared.
    const bool isOpen = m_vortex.node || m_vortex.left > 0;
    if (!_map() || !isOpen) return;
    const auto cool = [this] {
        // The period includes the time the vortex is open: a period of 400 and a duration of 150
        // leave 25 seconds.
        m_vortex.cooling = float((info().period - info().duration) / 10);
        _showCooling(true);
    };
    // A battle that catches up after a pause may close the vortex early, even before it has grown.
    if (std::exchange(m_vortex.left, 0.f) > 0) _endVortex();
    // If the vortex hasn't grown yet, its growth is still pending and would put a node on the map
    // after the end.
    Get(Later)->stopAllActions();
    // Nothing has to shrink, so the view returns and the cooling starts without a delay.
    if (!m_vortex.node) {
        _changeView(false);
        return cool();
    }
    m_vortex.node->stopAllActions();
    m_vortex.node->runAction(act::sequence({act::scaleTo(Quick, 0), act::call([this, cool] {
                                                // it owns this action, so it stays until the end
                                                Ptr<INode> node = std::exchange(m_vortex.node, nullptr);
                                                // m_vortex.node is already empty here, so the next
                                                // _growVortex fetches a new node.
                                                if (node && _map()) _map()->RemoveNode(node);
                                                cool();
                                            })}));
    // The pause is longer than the shrinking, 0.5 against 0.3 seconds, so the vortex is gone
    // before the view changes.
    Get(Later)->runAction(act::sequence({act::delay(Pause), act::call([this] { _changeView(false); })}));
}

// ---- the time until the next vortex

void WorldBossUndeadBattleFrame::_showCooling(bool animated) {
    constexpr int Turns = 628;
    constexpr Point Size(0.7880435f, 0.7663044f);
    Visible(Cooldown);
    D_Control* icon = Get(Icon);
    icon->StopUIEffect();
    icon->PlayUIEffect(Turns);
    icon->setAnchor({0.5f, 0.5f});
    // Stops a shrinking begun by _hideCooling, whose last step would hide the panel again.
    icon->stopAllActions();
    icon->setScaleX(animated ? 0 : Size.x);
    icon->setScaleY(animated ? 0 : Size.y);
    if (animated) icon->runAction(act::scaleTo(Quick, Size.x, Size.y));
}

void WorldBossUndeadBattleFrame::_hideCooling() {
    // Likewise stops a growth that is still running, which would work against the shrinking.
    Get(Icon)->stopAllActions();
    Get(Icon)->runAction(act::sequence({act::scaleTo(Quick, 0), act::call([this] { Visible(Cooldown, false); })}));
}

// ---- balls

D_Control* WorldBossUndeadBattleFrame::_ballOf(int ball) {
    // With Free it finds a control to use again. Bursting balls have negative tags, so neither
    // search returns them.
    const auto found = std::ranges::find_if(m_balls, [&](D_Control* shown) { return shown->getTag() == ball; });
    return found == m_balls.end() ? nullptr : *found;
}

// Positions refer to a control's corner. Taking this off a point puts the middle of the ball
// there.
static Point middleOf(const D_Control& ball) { return Point(float(ball._width()), float(ball._height())) / 2; }

void WorldBossUndeadBattleFrame::CreateEnergyBall(int id, int speed, int x, int y) {
    constexpr int Flies = 617;
    NormalMap* map = _map();
    if (!IsShow() || !map) return;
    D_Control* ball = _ballOf(Free);
    if (!ball) {
        ball = Get("Model")->Clone();
        // The name is the index in m_balls, which stays unique because controls are never taken
        // out of the list.
        Get<D_Canvas>(Balls)->Append(ball, std::to_string(m_balls.size()));
        // Bound once for each clone, since the control keeps its handler when it shows another
        // ball.
        ball->AppendEvent(Evt_Down, {this, &WorldBossUndeadBattleFrame::_collect});
        m_balls.push_back(ball);
    }
    const float way = Tool_GetDistance(float(x), float(y), m_vortex.place.x, m_vortex.place.y);
    ball->setPosition(map->GetScenePointByMapPos(x, y) - middleOf(*ball));
    ball->setVisible(true);
    ball->setTag(id);
    ball->SetTouchEnable(false);  // until the ball has a colour
    ball->stopAllActions();
    // The distance is measured on the map, but the ball moves on the screen: 300 units at speed
    // 100 take 3 seconds. A speed of 0 would divide by zero, so the ball then takes Pause.
    ball->runAction(act::moveTo(speed ? way / float(speed) : Pause, m_vortex.onScreen - middleOf(*ball)));
    ball->StopUIEffect();
    ball->PlayUIEffect(Flies);
}

void WorldBossUndeadBattleFrame::ChangeBallColor(int id, int color) {
    constexpr int Blue = 623, Red = 620;
    // The number 0 has to be refused, as _ballOf would return an unused control for it.
    D_Control* ball = id == Free ? nullptr : _ballOf(id);
    if (!ball) return;
    ball->SetTouchEnable(true);
    // Any other colour still makes the ball touchable, but it keeps the effect it was flying with.
    if (color != Ball_Blue && color != Ball_Red) return;
    ball->StopUIEffect();
    ball->PlayUIEffect(color == Ball_Blue ? Blue : Red);
}

// ---- the player gathers them, one by one or with a swipe

void WorldBossUndeadBattleFrame::_collect(D_Control* ball) {
    // Balls can remain on the screen between the end of the countdown and DestroyVortex; touching
    // them then does nothing.
    if (m_vortex.left <= 0) return;
    ball->SetTouchEnable(false);
    // Only reports the touch. The ball stays until the battle calls DestroyEnergyBall.
    SceneBattleInterface::Instance()->CollectEnergyBall(u16(ball->getTag()));
}

void WorldBossUndeadBattleFrame::_touchBegins(int, int x, int y, D_Control*) {
    m_touchStart = {float(x), float(y)};
    m_isSwipe = false;
}

void WorldBossUndeadBattleFrame::_touchMoves(int, int x, int y, D_Control*) {
    constexpr float Least = 6;
    const Point at{float(x), float(y)};
    const float least = Least * D_UI::m_pThis->GetFixedScale();
    // Once a touch counts as a swipe, it remains one until the next touch begins. At a scale of
    // 1.5, 9 units along either axis are enough.
    m_isSwipe = m_isSwipe || std::abs(at.x - m_touchStart.x) >= least || std::abs(at.y - m_touchStart.y) >= least;
    if (!m_isSwipe) return;
    D_Control* hit = nullptr;
    for (D_Control* ball : m_balls) {
        const float radius = float(ball->_width()) / 2;
        // The width serves for both axes, so the ball is treated as a circle.
        const Point middle = ball->getPosition() + Point(radius, radius);
        const bool isHit = ball->getTag() > Free && Tool_GetDistance(middle.x, middle.y, at.x, at.y) <= radius;
        // One move gathers one ball at most. Where balls overlap, the lowest number wins: 4 before
        // 7.
        if (isHit && (!hit || ball->getTag() < hit->getTag())) hit = ball;
    }
    if (hit) _collect(hit);
}

// ---- the balls vanish

void WorldBossUndeadBattleFrame::DestroyEnergyBall(int id, int x, int y, int color, int reason) {
    D_Control* ball = id == Free ? nullptr : _ballOf(id);
    if (!ball) return;
    ball->stopAllActions();
    ball->StopUIEffect();
    // Ball 5 becomes -5, so later calls and swipes pass it over. The control can't be used again
    // until _clearBalls sets it to Free.
    ball->setTag(-id);  // the ball is gone, but its burst still plays
    ball->SetTouchEnable(false);
    if (color != Ball_Blue && color != Ball_Red) return ball->setVisible(false);
    _burst(ball, color, reason, _map() ? _map()->GetScenePointByMapPos(x, y) : Point());
}

void WorldBossUndeadBattleFrame::_burst(D_Control* ball, int color, int reason, Point collector) {
    // The first of each pair is for blue, the second for red.
    constexpr int Bursts[] = {621, 618}, Flights[] = {622, 619}, Collected = 1;
    constexpr float Seen = 0.6f, Short = -100;
    UIEffectPlayer* effects = UIEffectPlayer::GetInstance();
    // The numbers are kept so that _clearBalls can stop effects that are still playing.
    m_effects.push_back(effects->PlayEffect(Bursts[color == Ball_Red], ball));
    if (Node* burst = effects->getChild(m_effects.back()))
        burst->runAction(act::sequence({act::delay(Seen), act::hide()}));
    // A ball that vanishes for another reason bursts without a flight to the collector.
    if (reason != Collected) return;
    m_effects.push_back(effects->PlayEffect(Flights[color == Ball_Red], ball));
    auto* flight = dynamic_cast<INode*>(effects->getChild(m_effects.back()));
    if (!flight) return;
    // Both ends are in the ball's own coordinates, hence the conversion of the collector's place.
    const Point from = middleOf(*ball), to = ball->toNode(collector),
                end = Tool_GetLineNPox(from.x, from.y, to.x, to.y, Short);
    flight->SetMoveEndEvent({this, &WorldBossUndeadBattleFrame::_flightEnds});
    ActionPlayer::GetInstance()->MoveTo(flight, int(end.x), int(end.y), false);
}

bool WorldBossUndeadBattleFrame::_flightEnds(INode* node) {
    // Only hides the flight; its number is still in m_effects, and _clearBalls stops it.
    node->setVisible(false);
    return true;
}

// Returns each control to the free ones, including those that were bursting. The controls
// themselves stay in m_balls for the next vortex.
void WorldBossUndeadBattleFrame::_clearBalls() {
    for (int effect : std::exchange(m_effects, {})) UIEffectPlayer::GetInstance()->StopEffect(effect);
    for (D_Control* ball : m_balls) {
        ball->stopAllActions();
        ball->StopUIEffect();
        ball->setVisible(false);
        ball->setTag(Free);
    }
}
