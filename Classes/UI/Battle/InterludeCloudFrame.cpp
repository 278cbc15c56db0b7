/*
 * Draws clouds together over the screen, lets the caller change what lies behind them, and parts
 * them again. The state goes from Closing through Covered to Parting, and Close sets it to Idle.
 * _fly moves the groups in both directions, and the first group's callback advances the state. An
 * end requested while the clouds are still closing is remembered until they have met.
 */
#include "Classes/UI/Battle/InterludeCloudFrame.h"

#include "Classes/UI/Common/FrameManager.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "uitoolkit/D_Frame.h"

using namespace engine;

constexpr const char* Picture = "ui/res/interlude/cloud2.png";
constexpr float PictureWidth = 489, PictureHeight = 435;

// The place where a group of clouds waits: a share of the screen's size, plus a distance in the layout's points.
struct Group {
    const char* canvas;
    // Top, for example, waits at the layout's 300 points from the left and 158 points below the
    // screen's full height.
    Point part, distance;
    float seconds;
    u8 opacity;  // opacity of the clouds at the start
};
// Matched by index with m_clouds. The first group reports the end of the flight for all, so no
// other may take longer than it does.
constexpr Group Groups[] = {
    {"LeftBottomSmall", {0, 0}, {-400, -400}, 0.4f, 0},
    {"RightTopSmall", {1, 0}, {0, 600}, 0.4f, 0},
    {"Bottom", {0, 0}, {-1200, -300}, 0.4f, 0},
    {"Left", {0, 0}, {-330, -400}, 0.4f, 0},
    {"Top", {0, 1}, {300, -158}, 0.4f, 0},
    {"Right", {1, 0}, {0, 300}, 0.4f, 0},
    {"RightTopBig", {1, 1}, {-200, -200}, 0.35f, 60},
    {"LeftBottomBig", {0, 0}, {-560, -560}, 0.35f, 60},
};

void InterludeCloudFrame::_initUI() {
    GetRoot()->ZOrder(9);
    GetRoot()->SetEvtPriority(-3);
    Click(
        "FrameCanvas", [] {}, Audio_None);  // the curtain takes all touches
    SpriteBatch* batch = SpriteBatch::create(Picture);
    if (!batch) return;
    GetRoot()->GetRoot()->addChild(batch);
    for (size_t i = 0; i < m_clouds.size(); ++i) {
        const Group& group = Groups[i];
        auto* canvas = Get<D_Canvas>(group.canvas);
        if (!canvas) continue;
        Cloud& cloud = m_clouds[i];
        cloud.outside = Point(GetRoot()->GetWidth() * group.part.x, GetRoot()->GetHeight() * group.part.y) +
                        Point(GetFixedSize(int(group.distance.x)), GetFixedSize(int(group.distance.y)));
        cloud.inside = canvas->getPosition();
        cloud.group = Sprite::create(Picture);  // its own picture isn't shown, only the clouds in it
        cloud.group->setAnchor({});
        cloud.group->setOpacity(1);
        batch->addChild(cloud.group);
        // The layout's controls serve only as marks for position and size; the sprites drawn there
        // are children of the group and move with it.
        for (D_Control* place : canvas->GetControls()) {
            Sprite* sprite = Sprite::create(Picture);
            sprite->setAnchor({});
            sprite->setPosition(place->getPosition());
            // Stretches the picture to the mark: a width of 978 gives a scale of 2.
            sprite->setScaleX(place->_width() / PictureWidth);
            sprite->setScaleY(place->_height() / PictureHeight);
            cloud.group->addChild(sprite);
        }
    }
}

void InterludeCloudFrame::_initData() {
    m_endPending = false;
    m_state = Closing;
    _fly(true);
}

void InterludeCloudFrame::PlayStart(engine::Handler<void()> covered) {
    if (IsShow()) return;
    // Set before Show, so that the handler is in place before the clouds can meet.
    m_covered = covered;
    Show();
}

// Besides ending the movements it makes the clouds fully opaque, so _fly must set its starting
// opacity afterwards.
void InterludeCloudFrame::_stop() {
    for (const Cloud& cloud : m_clouds) {
        if (!cloud.group) continue;
        cloud.group->stopAllActions();
        for (Node* sprite : cloud.group->getChildren()) {
            sprite->stopAllActions();
            sprite->setOpacity(255);
        }
    }
}

void InterludeCloudFrame::_fly(bool closing) {
    constexpr float Fade = 0.4f;
    constexpr u8 Parted = 60;
    _stop();
    for (size_t i = 0; i < m_clouds.size(); ++i) {
        const Cloud& cloud = m_clouds[i];
        if (!cloud.group) continue;
        // Each flight starts from its fixed end, wherever an interrupted one left the group.
        cloud.group->setPosition(closing ? cloud.outside : cloud.inside);
        IntervalAction* move = act::moveTo(Groups[i].seconds, closing ? cloud.inside : cloud.outside);
        // The clouds slow down as they meet and gather speed as they part.
        move = closing ? act::sineOut(move) : act::sineIn(move);
        // One group alone carries the callback, else it would run once for each group. Its canvas
        // must therefore exist in the layout.
        if (i == 0)
            move = act::sequence({move, act::call(this, closing ? &InterludeCloudFrame::_playStartCallback
                                                                : &InterludeCloudFrame::_playEndCallback)});
        cloud.group->runAction(move);
        for (Node* sprite : cloud.group->getChildren()) {
            sprite->setOpacity(closing ? Groups[i].opacity : 255);
            sprite->runAction(act::fadeTo(Fade, closing ? 255 : Parted));
        }
    }
}

void InterludeCloudFrame::_playStartCallback() {
    // Set before the handler runs, so that a PlayEnd from inside it parts the clouds at once
    // instead of waiting.
    m_state = Covered;
    // Emptied before the call, so the handler runs once.
    if (const auto covered = std::exchange(m_covered, {})) covered();
    // If the handler has already called PlayEnd, the state is Parting and this second call does
    // nothing; if it has closed the frame, the request is gone.
    if (std::exchange(m_endPending, false)) PlayEnd();
}

void InterludeCloudFrame::PlayEnd() {
    if (!IsShow() || m_state == Parting) return;
    // Parting now would jump the clouds to their inner places and drop the callback that calls the
    // handler.
    if (m_state == Closing) {
        m_endPending = true;
        return;
    }
    m_state = Parting;
    _fly(false);
}

void InterludeCloudFrame::_playEndCallback() {
    Close(false);
    FrameManager::m_pThis->PopFrame(this, false, true);
}

void InterludeCloudFrame::Close(bool) {
    if (!IsShow()) return;
    _stop();
    m_state = Idle;
    m_endPending = false;
    // A curtain closed early never calls its handler, and the next one doesn't inherit it.
    m_covered = {};
    BaseFrame::Close(false);
}
