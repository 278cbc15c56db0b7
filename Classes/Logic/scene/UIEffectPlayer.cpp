/*
 * Plays numbered effects on controls: reads their settings from an XML list once and keeps the
 * running ones in a map by handle. PlayEffect looks the number up, works out a scale and hands
 * over by kind to a function that places a node and registers it through _begin. The handle from
 * there serves for later stops and changes. Effects end through _end, called on request, by the
 * node's play or move event, or by OnFrame when their time is over or their node is gone.
 */
#include "Classes/Logic/scene/UIEffectPlayer.h"

#include <numbers>

#include "Classes/DBC/Find.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "map/ActionManager.h"
#include "map/EffectPlayer2.h"
#include "map/EllipseMoveNode.h"
#include "map/NodeManager.h"
#include "map/TrajectoryNode.h"
#include "map/TrajectoryNode2.h"
#include "uitoolkit/D_UI.h"
#include "uitoolkit/Report.h"
#include "xml/Tinyxml_loader.h"

using engine::Node;
using engine::Point;
using engine::Size;
namespace act = engine::act;

enum E_UIEffectKind {
    Effect_Ellipse = 1,
    Effect_Circle = 3,
    Effect_Frame = 4,
    Effect_Across = 5,
    Effect_Driven = 6,
    Effect_Looping = 7,
    Effect_LoopingAlone = 8,
    Effect_OnceAlone = 9,
    Effect_Frame2 = 10,
    Effect_Between = 11,
    Effect_OfParent = 12,
    Effect_WithParent = 13,
};

UIEffectPlayer* UIEffectPlayer::GetInstance() {
    static auto* player = new UIEffectPlayer;
    return player;
}

// Values count by the order of the attributes.
UIEffectPlayer::UIEffectPlayer() {
    const auto document = Tinyxml_loader::LoadTiXmlCodumentFromData("xml/act/UIEffect.xml");
    const XmlRow root = document ? XmlRow(*document) : XmlRow();
    if (!root) engine::log("the list of interface effects can't be read");
    for (XmlRow row : root.begin()) {
        const std::vector<XmlValue> values = row.values();
        // The first four values are the id, the kind and the design size; a row without them is
        // skipped. The rest fill params from index 0, and those the row lacks stay 0. A repeated
        // id replaces the earlier row.
        if (values.size() < 4) continue;
        UIEffectData& effect = m_effects[i16(values[0])] = {};
        effect.kind = i16(values[1]);
        effect.design = Size(i16(values[2]), i16(values[3]));
        for (size_t i = 4; i < values.size() && i < 4 + effect.params.size(); ++i) effect.params[i - 4] = values[i];
    }
    engine::Director::instance()->scheduler().schedule(this, {this, &UIEffectPlayer::OnFrame});
}

// ---- places and sizes

Point UIEffectPlayer::_scaleFor(const UIEffectData& data, const Node* parent) {
    // Number 9 chooses the fit. A design of 1000 x 500 in a window of 2000 x 1500 gives x = 2 and
    // y = 3: modes 0 and 1 scale by 2, mode 2 by 3, and an unknown mode keeps both, which distorts
    // the picture. Mode 6 does the same as that last one, but with the parent's size.
    enum { Smaller = 1, Larger, ByWidth, ByHeight, Fitted, ByParent };
    const int mode = static_cast<int>(data(9));
    const Size window = engine::Director::instance()->getWinSize();
    const Size actual = mode == ByParent ? parent->getContentSize() : window;
    const float x = data.design.width < 1 ? 1 : actual.width / data.design.width;
    const float y = data.design.height < 1 ? 1 : actual.height / data.design.height;
    const float smaller = std::min(x, y), larger = std::max(x, y);
    switch (mode) {
        case 0:
        case Smaller:
            return {smaller, smaller};
        case Larger:
            return {larger, larger};
        case ByWidth:
            return {x, x};
        case ByHeight:
            return {y, y};
        case Fitted: {
            const float fixed = D_UI::m_pThis->GetFixedScale();
            const float scale = fixed >= 2                          ? smaller
                                : window.width >= data.design.width ? fixed
                                : x < 1                             ? smaller
                                                                    : larger;
            return {scale, scale};
        }
        default:
            return {x, y};
    }
}

static Point centerOf(Node* node, Node* space) {
    const Size size = node->getContentSize();
    return space->toNode(node->toWorld({size.width / 2, size.height / 2}));
}

static void scaleBy(Node* node, Point by) {
    const Point scale(node->getScaleX() * by.x, node->getScaleY() * by.y);
    node->setScaleX(scale.x);
    node->setScaleY(scale.y);
}

static INode* makeNode(const UIEffectData& data) {
    return NodeManager::GetInstance()->GetNode(static_cast<int>(data(1)), 1);
}

// ---- playing

UIEffectPlayer::Running* UIEffectPlayer::_find(int handle) { return Find(m_running, handle); }

// Handles count up from 1, so -1 is free to mean failure. Running points into m_effects, which
// stays unchanged after the constructor, and holds the node weakly, so something else must own the
// node. Seconds of 0 or less mean no time limit.
int UIEffectPlayer::_begin(const UIEffectData& data, Node* node, engine::Handler<void(int)> done, float seconds) {
    m_running.insert_or_assign(++m_lastHandle, Running{&data, node, done, {}, std::max(seconds, 0.f)});
    return m_lastHandle;
}

// Plays an effect along a control's edge or around the control
int UIEffectPlayer::_playAround(const UIEffectData& data, Node* parent, Node* container,
                                engine::Handler<void(int)> done, Point scale) {
    if (data.kind == Effect_Ellipse) {
        auto* light = engine::autorelease(new EllipseMoveNode);
        const auto color = [&](int first) { return engine::Color(data(first), data(first + 1), data(first + 2)); };
        light->init({int(data(1)), data(2), data(3), data(4), data(5), data(6), data(7), data(8), data(9), data(10),
                     data(11), data(12), data(13), data(14), data(15), color(16), color(20), 2, 1});
        parent->addChild(light);
        light->PlayWhitTarget(parent, static_cast<int>(data(24)), scale.x, scale.y);
        return _begin(data, light, done, 0);
    }
    INode* node = makeNode(data);
    if (!node) return -1;
    Node* holder = container ? container : parent;
    Size size = parent->getContentSize();
    // The container's space doesn't include the parent's scale, so it is multiplied in: a parent
    // 100 wide at scale 1.5 needs a path 150 wide.
    if (container) size = {size.width * parent->getScaleX(), size.height * parent->getScaleY()};
    node->setPosition(centerOf(parent, holder));
    holder->addChild(node);
    const bool isClockwise = data(3) == 1;
    auto* path = dynamic_cast<TrajectoryNode*>(node);
    if (auto* second = dynamic_cast<TrajectoryNode2*>(node))
        second->PlayWidthRect(data(2), size.width, size.height, isClockwise, static_cast<int>(data(4)));
    else if (path && data.kind == Effect_Circle)
        path->PlayWidthRadius(data(2), size.width, isClockwise);
    else if (path)
        path->PlayWidthRect(data(2), size.width, size.height, isClockwise);
    scaleBy(node, scale);
    // Effect_Frame2 has its limit in number 5, because number 4 can go to the path. With a limit
    // of 3, OnFrame removes the effect after 3 seconds without calling done.
    const float seconds = data.kind == Effect_Frame ? data(4) : data.kind == Effect_Frame2 ? data(5) : 0;
    const int handle = _begin(data, node, done, seconds);
    m_running.at(handle).stopsInTime = seconds > 0;
    return handle;
}

int UIEffectPlayer::_playAcross(const UIEffectData& data, Node* parent, Node* container,
                                engine::Handler<void(int)> done, Point scale) {
    INode* node = makeNode(data);
    if (!node) return -1;
    float width = parent->getContentSize().width;
    scaleBy(node, scale);
    if (container) {
        width *= parent->getScaleX();
        node->setPosition(parent->getPosition());
        container->addChild(node, static_cast<int>(data(2)));
    } else {
        parent->addChild(node);
    }
    const int handle = _begin(data, node, done, 0);
    node->SetMoveEndEvent({this, &UIEffectPlayer::OnActionEnd});
    node->Play(0);
    node->MoveTo(0, width, 0);
    return handle;
}

int UIEffectPlayer::_playBetween(const UIEffectData& data, Node* parent, Node* container, Node* goal,
                                 engine::Handler<void(int)> done, Point scale) {
    INode* node = goal && container ? makeNode(data) : nullptr;
    if (!node) return -1;
    node->setPosition(centerOf(container, parent) + Point(scale.x * data(2), scale.y * data(3)));
    parent->addChild(node);
    node->setScale(data(6));
    scaleBy(node, scale);
    const int handle = _begin(data, node, done, 0);
    node->SetMoveEndEvent({this, &UIEffectPlayer::OnActionEnd});
    node->Play(0);
    const Point to = centerOf(goal, parent) + Point(scale.x * data(4), scale.y * data(5));
    node->MoveTo(0, to.x, to.y);
    return handle;
}

// The offsets count from a corner, an edge or the middle of the parent, or from another control.
static Point placeOf(const UIEffectData& data, Node* parent, Node* anchor, Point scale) {
    const Point offset = data(9) == 0 ? Point(data(2), data(3)) : Point(data(2) * scale.x, data(3) * scale.y);
    if (anchor) return centerOf(anchor, parent) + offset;
    static constexpr Point Corners[] = {{0, 0},    {0.5f, 0.5f}, {0, 1},    {1, 1},   {1, 0},
                                        {0.5f, 1}, {0.5f, 0},    {0, 0.5f}, {1, 0.5f}};
    // Negative corners count as 0, and those past the table give the point 0, 0. Corner 3 of a 200
    // x 100 parent with an offset of -10, -5 puts the node at 190, 95.
    const auto corner = static_cast<size_t>(std::max(data(6), 0.f));
    const Point at = corner < std::size(Corners) ? Corners[corner] : Point();
    const Size size = parent->getContentSize();
    return Point(at.x * size.width, at.y * size.height) + offset;
}

int UIEffectPlayer::_playOn(const UIEffectData& data, Node* parent, engine::Handler<void(int)> done, int status,
                            Node* anchor, Point scale) {
    INode* node = makeNode(data);
    if (!node) return -1;
    const int kind = data.kind;
    scaleBy(node, scale * data(4));
    node->setPosition(placeOf(data, parent, anchor, scale));
    const bool isParents = kind == Effect_OfParent;
    // For Effect_OfParent the node isn't added to the tree. Running then tracks the parent as its
    // node and owns the new one through onControl, which keeps it alive.
    if (isParents || kind == Effect_WithParent) node->parentNode = parent;
    if (!isParents) parent->addChild(node, static_cast<int>(data(5)));

    const float seconds = data(8);
    const int handle = _begin(data, isParents ? parent : node, done, seconds);
    if (isParents) m_running.at(handle).onControl = node;
    enum { EndsWithPlay = 0, EndsEither = 2 };
    const int end = static_cast<int>(data(7));
    // With number 8 at 2 and number 7 at 0, an effect without done is removed after 2 seconds.
    // With done, OnFrame calls it once at that time and leaves the effect running until the caller
    // stops it.
    m_running.at(handle).stopsInTime = seconds > 0 && !done && (end == EndsWithPlay || end == EndsEither);
    // The play's end counts if number 7 is 2, or if it is 0 and no time is given.
    if (end == EndsEither || (end == EndsWithPlay && seconds <= 0))
        node->SetPlayStopEvent({this, &UIEffectPlayer::OnActionEnd});

    const bool loops = kind == Effect_Looping || kind == Effect_LoopingAlone || isParents || kind == Effect_WithParent;
    loops ? node->Play(status) : node->Play(status, 0, false);
    if (kind == Effect_Driven || kind >= Effect_LoopingAlone) node->PlayWithoutMap();
    return handle;
}

int UIEffectPlayer::PlayEffect(int id, Node* parent, Node* container, engine::Handler<void(int)> done, int status,
                               Node* anchor) {
    const auto effect = m_effects.find(id);
    if (effect == m_effects.end()) ReportMissing("xml/act/UIEffect.xml", id);
    if (effect == m_effects.end() || !parent) return -1;
    const UIEffectData& data = effect->second;
    const Point scale = _scaleFor(data, parent);
    switch (data.kind) {
        case Effect_Ellipse:
        case Effect_Circle:
        case Effect_Frame:
        case Effect_Frame2:
            return _playAround(data, parent, container, done, scale);
        case Effect_Across:
            return _playAcross(data, parent, container, done, scale);
        case Effect_Between:
            return _playBetween(data, parent, container, anchor, done, scale);
        default:
            return _playOn(data, parent, done, status, anchor, scale);
    }
}

// ---- ending

void UIEffectPlayer::_end(int handle, bool silent) {
    const auto found = m_running.find(handle);
    if (found == m_running.end()) return;
    // The entry leaves the map before the node or a callback is touched. A callback that stops the
    // same handle then finds nothing, and done can't be called twice.
    Running running = std::move(found->second);
    m_running.erase(found);
    running.onControl = nullptr;  // stops the effect, before the callback may start another one on this control
    if (Node* node = running.node) {
        if (auto* lights = dynamic_cast<EllipseMoveNode*>(node)) lights->Stop();
        // For Effect_OfParent the tracked node is the control itself, which must stay on the
        // screen, so just its effect is stopped.
        if (running.data->kind == Effect_OfParent)
            EffectPlayer2::GetInstance()->Stop(node);
        else
            node->removeFromParent();
    }
    if (!silent && running.done) running.done(handle);
}

void UIEffectPlayer::StopEffect(int handle, int silent) { _end(handle, silent); }

// Begins at the front of the map on each pass, because done may add or remove entries. Effects
// that a callback starts here are ended as well.
void UIEffectPlayer::StopAllEffect() {
    while (!m_running.empty()) _end(m_running.begin()->first, false);
}

bool UIEffectPlayer::OnActionEnd(INode* node) {
    const auto isOf = [&](const auto& entry) { return entry.second.node.get() == node; };
    const auto found = std::find_if(m_running.begin(), m_running.end(), isOf);
    if (found == m_running.end()) return true;
    Running& running = found->second;
    // An Effect_Across with number 3 above 0 stays for that many seconds after its move; OnFrame
    // then removes it without calling done.
    const float stays = running.data->kind == Effect_Across ? (*running.data)(3) : 0;
    if (stays > 0) {
        running.timeLeft = stays;
        running.stopsInTime = true;
    } else {
        _end(found->first, false);
    }
    return true;
}

void UIEffectPlayer::OnFrame(float dt) {
    static std::vector<int> due;  // collected first, because callbacks may start and stop effects
    due.clear();
    for (auto& [handle, running] : m_running) {
        if (!running.node) {
            due.push_back(handle);
            continue;
        }
        if (running.timeLeft > 0 && (running.timeLeft -= dt) <= 0) due.push_back(handle);
    }
    for (size_t i = 0; i < due.size(); ++i) {
        Running* running = _find(due[i]);
        if (!running) continue;
        if (!running->node || running->stopsInTime) {
            _end(due[i], true);
            continue;
        }
        // The time is over but the effect goes on. The handler is taken out before the call, so it
        // runs once and may set a new one. If statusEnded is set, it is called instead of done,
        // with nullptr because no play ended. running must not be used after the call, as the
        // handler may have erased it.
        running->timeLeft = 0;
        if (const auto ended = std::exchange(running->statusEnded, {}))
            ended(nullptr);
        else if (const auto done = std::exchange(running->done, {}))
            done(due[i]);
    }
}

// ---- changes of a running effect

Node* UIEffectPlayer::getChild(int handle) const {
    const auto found = m_running.find(handle);
    return found == m_running.end() ? nullptr : found->second.node.get();
}

float UIEffectPlayer::getParamData(int handle, int index) const {
    const auto found = m_running.find(handle);
    const bool isKnown = found != m_running.end() && index >= 0 && index < 25;
    return isKnown ? found->second.data->params[index] : 0;
}

bool UIEffectPlayer::UIEffectCallback(INode* node) {
    for (auto& [handle, running] : m_running) {
        if (running.node.get() != node) continue;
        // The loop ends right after the call, because the handler may change m_running and spoil
        // the iterator.
        if (const auto ended = std::exchange(running.statusEnded, {})) ended(node);
        break;
    }
    return true;
}

// UIEffectCallback replaces the node's former stop event, so from here on the end of a play calls
// ended and leaves the effect running. For kinds 2, 6, 7 and 8, number 8 sets a time for the new
// status too; OnFrame then calls ended if the play hasn't done so and stopsInTime isn't set.
void UIEffectPlayer::ChageEffectStatus(int handle, int status, engine::Handler<bool(INode*)> ended) {
    Running* running = _find(handle);
    auto* node = running ? dynamic_cast<INode*>(running->node.get()) : nullptr;
    if (!node) return;
    running->statusEnded = ended;
    const int kind = running->data->kind;
    const bool isTimed = kind == 2 || (kind >= Effect_Driven && kind <= Effect_LoopingAlone);
    if (ended && isTimed) running->timeLeft = std::max((*running->data)(8), 0.f);
    node->SetPlayStopEvent({this, &UIEffectPlayer::UIEffectCallback});
    node->Play(status);
}

// The new node is made first, so a failure leaves the old child in place. Scale, position and z
// are read before removeChild, which may destroy the old child. A status below 1 means the one the
// effect's node has in statusId.
void UIEffectPlayer::ChangeTexture(int handle, int childTag, int nodeId, int status) {
    Node* node = getChild(handle);
    Node* old = node ? node->getChildByTag(childTag) : nullptr;
    INode* child = old ? NodeManager::GetInstance()->GetNode(nodeId, 1) : nullptr;
    if (!child) return;
    child->setScale(old->getScale());
    child->setPosition(old->getPosition());
    const auto* playing = dynamic_cast<INode*>(node);
    const int z = old->getZ();
    node->removeChild(old);
    node->addChild(child, z, childTag);
    child->PlayWithoutMap();
    child->Play(status < 1 && playing ? playing->statusId : status);
}

void UIEffectPlayer::AddTexture(int handle, const std::string& file, float scale) {
    AddTexture(handle, engine::Sprite::create(file), scale);
}

void UIEffectPlayer::AddTexture(int handle, Node* child, float scale) {
    Node* node = getChild(handle);
    if (!node) return;
    child->setScale(scale);
    child->setPosition(0, 10);
    node->addChild(child);
}

void UIEffectPlayer::PlayStopCurFrameId(INode* node, int frame) {
    if (!node->playState || !node->playState->status || !node->GetTextureBase()) return;
    Kq_SAME_NAME::ActionManager::GetInstance()->ShowCurFrame(node->GetNodeInfo(), node->GetTextureBase(),
                                                             node->playState->status, frame, 0);
    node->playState->status = nullptr;
}

// RotateEffect and ExchangeLocation share this tag, and each refuses to start while it is on the
// node, since both set the children's positions.
static constexpr int TurnTag = 160001;

bool UIEffectPlayer::RotateEffect(int handle, float degrees, float seconds, engine::Handler<void(int)> done,
                                  float radiusSwing) {
    constexpr float Pi = std::numbers::pi_v<float>;
    Node* node = getChild(handle);
    if (!node || node->getActionByTag(TurnTag)) return false;
    // How far to the side a child stands: 0 in the middle, 1 at the side
    const auto aside = [](float angle) {
        // Measured from the x axis: 0 on it, 0.5 at 45 or 135 degrees, 1 on the y axis.
        return (std::abs(angle) > Pi / 2 ? Pi - std::abs(angle) : std::abs(angle)) / (Pi / 2);
    };
    const auto turn = [=, last = 0.f](float progress) mutable {
        // Turns by the progress made since the last call: of 90 degrees, the step from 0.5 to 0.6
        // turns 9.
        const float by = degrees / 180 * Pi * (progress - std::exchange(last, progress));
        for (Node* child : node->getChildren()) {
            const Point from = child->getPosition();
            const float angle = std::atan2(from.y, from.x), next = angle + by;
            // The changes add up to a value that depends on the angle alone, so the radius doesn't
            // drift: 100 on the x axis with a swing of 20 is 80 on the y axis and 100 again on the
            // far side.
            const float radius = from.length() + radiusSwing * (aside(angle) - aside(next));
            const Point to(radius * std::cos(next), radius * std::sin(next));
            child->setPosition(to);
            child->setZ(-static_cast<int>(to.y));
        }
    };
    const auto tell = [=] {
        if (done) done(handle);
    };
    engine::Action* action = act::sequence({act::during(seconds, turn), act::call(tell)});
    action->setTag(TurnTag);
    node->runAction(action);
    return true;
}

// The child at the next place of the group; after the last place comes the first.
static Node* nextInGroup(Node* node, int tag, int direction) {
    constexpr int GroupSize = 100;
    const int group = tag / GroupSize;
    const int next = tag + direction;
    // Of the tags 200 to 202, 202 going forwards looks for 203, finds none and returns to 200; 200
    // going backwards meets 199 in another group and goes to 202, the highest. The test for next
    // >= 0 is needed because -1 / 100 is 0 and would pass for group 0.
    if (next >= 0 && next / GroupSize == group)
        if (Node* child = node->getChildByTag(next)) return child;
    if (direction > 0) return node->getChildByTag(group * GroupSize);
    Node* last = nullptr;
    for (Node* child : node->getChildren())
        if (child->getTag() / GroupSize == group && (!last || child->getTag() > last->getTag())) last = child;
    return last;
}

bool UIEffectPlayer::ExchangeLocation(int handle, int steps, float seconds, engine::Handler<void(int)> done) {
    Node* node = getChild(handle);
    if (!node || !steps || node->getActionByTag(TurnTag)) return false;
    struct Move {
        Node* child;
        Point from, to;
    };
    // begin and move are copied into the sequence, so they share the list through a pointer. It
    // holds plain pointers: the children must stay on the node until the step ends.
    const auto moves = std::make_shared<std::vector<Move>>();
    // Runs before each step, because the last one changed the positions. They are gathered before
    // the first child moves; otherwise a child would follow a neighbour that has already left its
    // place.
    const auto begin = [=] {
        moves->clear();
        for (Node* child : node->getChildren())
            if (Node* next = nextInGroup(node, child->getTag(), steps > 0 ? 1 : -1))
                moves->push_back({child, child->getPosition(), next->getPosition()});
    };
    const auto move = [=](float progress) {
        for (const auto& [child, from, to] : *moves) {
            child->setPosition(from + (to - from) * progress);
            child->setZ(-static_cast<int>(child->getPositionY()));
        }
    };
    std::vector<engine::IntervalAction*> parts;
    // The steps share the time: -3 steps in 0.6 seconds are three moves of 0.2, each one place
    // back.
    for (int i = 0; i < std::abs(steps); ++i) {
        parts.push_back(act::call(begin));
        parts.push_back(act::during(seconds / std::abs(steps), move));
    }
    parts.push_back(act::call([=] {
        if (done) done(handle);
    }));
    engine::Action* action = act::sequence(parts);
    action->setTag(TurnTag);
    node->runAction(action);
    return true;
}
