/*
 * Advances the frame animations of map nodes, builds their flight and repeating effects, and puts
 * waiting heroes on the map in small portions. UpdateNodeFrame is the entry for each tick: it
 * turns elapsed time into frame steps, draws, and runs the callbacks, and for a container it does
 * so for the parts. The speed factor is shared by all of this and multiplies delays and flight
 * times, so a larger factor means slower movement. AddLoadAction fills the queue that
 * DoLoadingHeroAction empties.
 */
#include "map/ActionManager.h"

#include <numbers>

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "map/NodeActions.h"
#include "map/NormalMap.h"

namespace act = engine::act;
using engine::Point;

namespace Kq_SAME_NAME {

ActionManager* ActionManager::GetInstance() {
    static ActionManager manager;
    return &manager;
}

// Drops the waiting heroes and the callback for their arrival without calling it.
void ActionManager::ReloadConfig() {
    m_speedFactor = 1;
    m_paused = false;
    m_queue.clear();
    m_placed = nullptr;
}

// Zero or less pauses and keeps the former factor, so a zero never gets into the factor that
// rescales frame delays.
void ActionManager::SetSpeedFactor(float factor) {
    m_paused = factor <= 0;
    if (!m_paused) m_speedFactor = factor;
}

// A total duration takes precedence and isn't scaled here: 2 seconds over 8 frames give 0.25 each.
// Otherwise 0.1 at factor 0.5 gives 0.05.
float ActionManager::GetFrameDelay(float described, float duration, int frameCount) const {
    if (duration != 0 && frameCount > 0) return duration / frameCount;
    return described * m_speedFactor;
}

// ---- advancing

static bool updateParts(INode* container, float dt) {
    const std::vector<INode*>* parts = container->GetNodeList();
    if (!parts) return true;
    static std::vector<engine::Ptr<INode>> ended;  // static, so that no frame allocates
    // A container inside this one uses the same vector during the loop below. Each call therefore
    // touches only the elements from its own start on and cuts the vector back to it at the end.
    const size_t first = ended.size();
    for (INode* part : *parts)
        if (!ActionManager::GetInstance()->UpdateNodeFrame(part, dt, false)) ended.push_back(part);
    // Callbacks wait until the walk is over, because they may change the list of parts. The extra
    // Ptr keeps the node alive even if a nested call makes the vector move its elements.
    for (size_t i = first; i < ended.size(); ++i) engine::Ptr(ended[i])->PlayEndCallback();
    ended.resize(first);
    return true;
}

// Goes on to the next frame. True if the animation pauses at that frame.
static bool advance(FramePlayState& play, const NodeInfo& info, int steps) {
    // With a cycle of 8, frame 6 and 3 steps give frame 1; backwards, frame 1 and 3 steps give -2
    // and so 6.
    const int cycle = play.mirrorCount ? play.mirrorCount : play.status->frameCount;
    const int next = (play.frame + play.step * steps) % cycle;
    play.frame = u8(next < 0 ? next + cycle : next);
    // A positive dataValue makes the animation swing: it turns round at either end and waits that
    // many milliseconds. The wait comes from lowering the elapsed time, possibly below zero.
    if (info.dataValue > 0 && (play.frame == 0 || play.frame == cycle - 1)) {
        play.step = play.frame == 0 ? 1 : -1;
        play.elapsed -= info.dataValue / 1000.0f;
    }
    // A positive pause is in milliseconds and a negative one in seconds: 1500 waits 1.5 seconds,
    // -2 waits 2. Frames that were jumped over don't pause.
    for (const auto& [frame, pause] : info.stopFrames) {
        if (frame != play.frame) continue;
        play.elapsed -= pause < 0 ? -pause : pause / 1000.0f;
        return true;
    }
    return false;
}

// True once, on the step that reaches zero. From 5, three steps leave 2, three more give true, and
// after that the counter is off.
static bool countDown(int& left, int steps) {
    if (left < 1) return false;
    left = std::max(0, left - steps);
    return left == 0;
}

static void hide(INode* node, FramePlayState& play) {
    // Reset so that hideTime is measured afresh when the node is shown again.
    play.runTime = 0;
    node->stop();
    node->setVisible(false);
}

static void show(INode* node, FramePlayState& play, NodeStatus& status) {
    engine::Sprite* sprite = node->GetTextureBase();
    NodeInfo* info = node->GetNodeInfo();
    if (!sprite) return;
    const auto draw = [&](int frame) {
        ActionManager::GetInstance()->ShowCurFrame(info, sprite, &status, frame, play.mirrorCount);
    };
    if (status.playCount == -1 || status.playedCount < status.playCount) {
        // A valid stop index holds that picture while the frame counter runs on.
        const bool stands = status.stopIndex >= 0 && status.stopIndex < status.frameCount;
        const int shown = stands ? status.stopIndex : play.frame;
        draw(shown);
        if (status.playCount >= 1 && shown >= status.frameCount) ++status.playedCount;
        if (status.hideTime > 0 && play.runTime >= status.hideTime) hide(node, play);
    } else {
        // The plays are used up: the current frame is drawn once more and the node is hidden. A
        // play count of 0 gets here at once.
        draw(play.frame);
        status.playedCount = status.playCount;
        hide(node, play);
    }
    if (info->blendSrc > 0) sprite->setBlend({u32(info->blendSrc), u32(info->blendDest)});
}

// Returns false only if the animation has just ended and tellEnd is false; the caller then has to
// run the end callback, as updateParts does.
bool ActionManager::UpdateNodeFrame(INode* node, float dt, bool tellEnd) {
    constexpr int Resting = -500000000;
    if (m_paused || !node || node->statusId < Resting || !node->playState) return true;
    FramePlayState& play = *node->playState;
    if (play.updatesChildren) return updateParts(node, dt);
    NodeStatus* status = play.status;
    NodeInfo* info = node->GetNodeInfo();
    if (!status || !info || status->frameCount < 1) return true;

    play.elapsed += dt;
    play.runTime += dt;
    // Rescales the delay once for each change of the factor: 0.1 seen at factor 1 becomes 0.05 at
    // factor 0.5.
    if (play.speedSeen != m_speedFactor)
        play.frameDelay *= m_speedFactor / std::exchange(play.speedSeen, m_speedFactor);
    if (play.elapsed < play.frameDelay) return true;
    // After a slow tick several frames are skipped: 0.25 elapsed at a delay of 0.1 gives 2 steps
    // and leaves 0.05. Without a delay it is one step per call.
    const int steps = play.frameDelay > 0 ? static_cast<int>(play.elapsed / play.frameDelay) : 1;
    play.elapsed -= steps * play.frameDelay;

    const engine::Busy keep(node);  // callbacks may remove the node
    const bool pauses = advance(play, *info, steps);
    const bool isLast = countDown(play.framesToLast, steps), ends = countDown(play.framesLeft, steps);
    // Clearing the status makes later calls return early, so the end is reported once. The local
    // pointer still serves the last drawing below.
    if (ends) {
        play.status = nullptr;
        play.frame = play.endFrame;
    }
    if (node->isVisible() || pauses) show(node, play, *status);
    if (isLast) node->LastFrameCallback();
    if (!ends) return true;
    if (tellEnd) node->PlayEndCallback();
    if (engine::Sprite* sprite = info->dataFlag ? node->GetTextureBase() : nullptr) sprite->setOpacity(0);
    return tellEnd;
}

// ---- actions

static float degrees(float radians) { return radians * 180 / std::numbers::pi_v<float>; }

engine::Action* ActionManager::GetFlyAction(INode* node, const FlayAction& fly, int x, int y, float& duration,
                                            engine::IntervalAction* arrived) {
    // A distance of 300 and 400 is 500; at speed 250 and factor 1 the flight takes 2 seconds,
    // which the caller gets through duration.
    const int dx = static_cast<int>(x - node->getPositionX()), dy = static_cast<int>(y - node->getPositionY());
    const float distance = std::hypot(float(dx), float(dy));
    duration = fly.speed > 0 ? m_speedFactor * distance / fly.speed : 0;
    const Point goal(x, y);
    if (fly.jumpHeight < 1) {
        // The angle is negated and shifted by 90 degrees: a goal along positive x gives 90, one
        // along positive y gives 0.
        node->setRotation(degrees(std::atan2(float(-dy), float(dx))) + 90);
        engine::IntervalAction* flight = act::sequence({act::moveTo(duration, goal), arrived});
        return fly.deltaAngle < 0 ? act::together({flight, act::rotateBy(duration, 360)}) : flight;
    }

    // The arc gets flatter for shots straight up or down, and turns over beyond that.
    const float start = fly.startAngle, turn = fly.deltaAngle, height = fly.jumpHeight;
    // t runs from 0 to 1 across each half circle. For dx equal to dy, both positive, t is 0.25:
    // height 100 gives a lift of 50, and a start angle of 60 gives a rotation of 30.
    constexpr float Pi = std::numbers::pi_v<float>;
    float angle = std::atan2(float(dy), float(dx));
    if (angle < 0) angle += 2 * Pi;
    const bool isBelow = angle > Pi;
    const float t = isBelow ? (angle - Pi) / Pi : angle / Pi;
    const float rotation = isBelow ? -start - t * (360 - 2 * start) : start - 2 * start * t;
    const float spin = isBelow ? -turn + 2 * turn * t : turn - 2 * turn * t;
    const int lift = static_cast<int>(std::abs(height - 2 * height * t));
    engine::IntervalAction* jump = act::sequence({act::jumpTo(duration, goal, lift, 1), arrived});
    // Below 1, deltaAngle counts full turns on top of four: 0 spins by 1440 degrees. The computed
    // rotation and spin aren't used then.
    if (turn < 1) return act::together({jump, act::rotateBy(duration, turn * 360 + 1440)});
    node->setRotation(static_cast<int>(rotation));
    return act::together({jump, act::rotateBy(duration, static_cast<int>(spin))});
}

engine::Action* ActionManager::GetForeverEffect(int type, const float* values) {
    // All three values are read whatever the type, so the array must hold three even for type 4.
    const auto [seconds, x, y] = std::tuple(values[0], values[1], values[2]);
    switch (type) {
        case 2:
            return act::forever(act::sequence({act::scaleTo(seconds, x, y), act::scaleTo(0, 1)}));
        case 3: {
            engine::IntervalAction* grow = act::scaleBy(seconds, x, y);
            return act::forever(act::sequence({grow, grow->reverse()}));
        }
        case 4:
            return act::forever(act::rotateBy(seconds, x));
        default:
            return nullptr;
    }
}

engine::Texture* ActionManager::GetTexture(NodeStatus* status) {
    constexpr int StillPicture = 999;
    // Loaded on first use and kept in the status. Flyers use the name as it is; for others it is a
    // pattern into which the picture number is filled.
    if (status->texture) return status->texture;
    const std::string& name = status->textureName;
    if (name.empty() || name[0] == '.') return nullptr;
    status->texture = engine::TextureCache::instance()->load(
        status->statusKind == Status_Flyer ? name : FormatText(name, {StillPicture}));
    return status->texture;
}

// ---- heroes who wait to be put on a map

void ActionManager::AddLoadAction(NormalMap* map, INode* node, Hero* hero, int x, int y, u8 direction) {
    const auto place = [&] {
        node->setPosition(x, y);
        node->direction = direction;
    };
    const auto isQueued = [&](const T_NodeAction& waiting) { return waiting.node == node; };
    // A node waits in the queue once. A repeated request moves it and leaves its hero as it was.
    if (std::any_of(m_queue.begin(), m_queue.end(), isQueued)) return place();
    node->SetData(hero);
    if (!map) return;
    place();
    m_queue.push_back({map, node});
}

void ActionManager::_place(const T_NodeAction& waiting) {
    INode* node = waiting.node;
    Hero* hero = static_cast<Hero*>(node->GetData());
    if (!hero || !hero->info) return;
    ActionPlayer* player = ActionPlayer::GetInstance();
    player->RegisterRole(node);
    player->SetNodePosiont(node, node->getPositionX(), node->getPositionY(), node->direction);
    waiting.map->AddNode(node, hero, hero->info->Move_Type, hero->info->Move_Speed, 0);
    if (hero->reviveTime <= 0) return;
    // The bar shows the time already passed: with 600 in full and 150 left it stands at 450.
    const float full = hero->level * StaticDB::GetHeroRevive(hero->level);
    GetSelfScene()->CreateHpProgress(node, full, full - hero->reviveTime);
}

bool ActionManager::DoLoadingHeroAction() {
    if (m_queue.empty()) return true;
    // Below 16 at most two go per call, otherwise an eighth: 80 waiting heroes give 10. Long
    // queues shrink faster, and the count never falls to zero while some wait.
    const size_t count = m_queue.size() < 16 ? std::min<size_t>(2, m_queue.size()) : m_queue.size() / 8;
    // Copied and taken off the queue first, so that the loop isn't upset if placing a hero changes
    // the queue.
    const std::vector<T_NodeAction> placed(m_queue.begin(), m_queue.begin() + count);
    m_queue.erase(m_queue.begin(), m_queue.begin() + count);
    for (const T_NodeAction& waiting : placed) _place(waiting);
    if (!m_queue.empty()) return false;
    // Cleared before the call, so it runs once and may itself set a new callback.
    if (const auto done = std::exchange(m_placed, nullptr)) done();
    return true;
}

}  // namespace Kq_SAME_NAME
