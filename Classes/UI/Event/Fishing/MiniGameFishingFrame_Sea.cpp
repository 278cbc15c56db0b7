/*
 * Drives the dive by moving the world under a hook that stays in view. In _scroll, m_speed is the
 * state of the journey: below 0 the hook sinks as _speedDown decides, at 0 _turn sends it back,
 * and above 0 it rises until the world is at 0 again and the game ends. The other methods follow
 * that speed, except for _steer, which takes the height from the player's touch, and
 * _fillOtherParts, which decorates the ground.
 */
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingFrame.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

// m_speed must be below 0 before the first call, since 0 is taken for the turning point. The test
// for x == 0 is exact because the move below stops at 0.
void MiniGameFishingFrame::_scroll(float dt) {
    const float x = m_world->getPositionX(), depth = -x;
    if (x == 0 && m_speed >= 1) {
        m_speed = 0;
        return _gameOver();
    }
    if (!m_speed)
        _turn();
    else if (m_speed < 0)
        m_speed = _speedDown(depth);
    else if (m_speed == m_slow && (_isFishFull() || float(m_surface) >= depth))
        m_speed = m_fast;
    const float by = float(m_speed) * dt;
    m_world->setPositionX(std::min(x + by, 0.f));
    m_background->setPositionX(std::min(m_background->getPositionX() + m_backgroundRatio * by, 0.f));
    _keepGroundInView();
}

// The hook brakes by the frame, and so sinks deeper if frames are long. The ground must still fill the view then.
void MiniGameFishingFrame::_keepGroundInView() {
    D_Control* ground = Get("CanvasContainer.Image");
    const float end = float(m_front->_width()) - m_world->getPositionX();
    ground->setPositionX(std::max(ground->getPositionX(), end - float(ground->_width())));
}

// The order of the cases matters: braking comes first, and its 0 makes _scroll turn the hook on
// the next frame.
int MiniGameFishingFrame::_speedDown(float depth) const {
    constexpr int Softly = 10;
    if (float(m_deepest) <= depth || _isProtectOver()) return std::min(m_speed + m_brake, 0);
    if (float(m_unharmed) <= depth) return -m_slow;
    if (depth < float(m_unharmed - 3 * m_slow)) return m_speed;
    // Stays a little faster than m_slow, so that _checkCollision ignores touches before
    // m_unharmed. With a slow speed of 200, -900 becomes -800 and so on to -300, then -210, and
    // -200 once m_unharmed is reached.
    return std::min(int(float(m_speed) + float(m_slow) * 0.5f), -m_slow - Softly);
}

void MiniGameFishingFrame::_turn() {
    m_speed = m_slow;
    _initFishTraceDistance();
    // The hook turned inside the dark stretch. Dark_Down would wait for a depth that the hook no
    // longer reaches.
    if (m_darkness == Dark_Down) m_darkness = Dark_Up;
    D_Control* glow = m_hook->Get("ImageEffect");
    glow->stopAllActions();
    glow->setVisible(false);
}

// The tile that has left the view is put to the other end.
void MiniGameFishingFrame::_autoMoveBg() {
    const float width = float(m_tiles[0]->_width()), place = -m_background->getPositionX() / width;
    const auto put = [&](D_Control* tile, int tag) {
        tile->setTag(tag);
        tile->setPositionX(float(tag) * width);
    };
    // A tile's tag is its place in tile widths. At place 1.1, tags 0, 1, 2 become 1, 2, 3. On the
    // way up, at place 1.9, they change back, and no tag falls below 0.
    if (m_speed < 0 && place > float(m_tiles[1]->getTag())) {
        put(m_tiles[0], m_tiles[2]->getTag() + 1);
        std::ranges::rotate(m_tiles, m_tiles.begin() + 1);
    } else if (m_speed >= 0 && place < float(m_tiles[1]->getTag()) && m_tiles[0]->getTag() >= 1) {
        put(m_tiles[2], m_tiles[0]->getTag() - 1);
        std::ranges::rotate(m_tiles, m_tiles.begin() + 2);
    }
}

// While the player fishes, the hook drifts to where he sees more of the fish ahead.
void MiniGameFishingFrame::_updateHook(float dt) {
    const float x = m_hook->getPositionX(), width = float(m_front->_width());
    // In a view of 1200 the hook drifts to about 300 on the way down and 900 on the way up.
    if (m_speed == -m_slow && x > width * 0.25f) m_hook->setPositionX(x - 0.5f * float(m_slow) * dt);
    if (m_speed == m_slow && x < width * 0.75f) m_hook->setPositionX(x + float(m_slow) * dt);
}

void MiniGameFishingFrame::_steer(Point touch, bool glides) {
    constexpr float Near = 4, Seconds = 0.1f;
    if (!m_isPlaying) return;
    const float most = float(m_front->_height() - m_hook->_height());
    const float y = std::clamp(m_front->toNode(touch).y - float(m_hook->_height()) * 0.5f, 0.f, most);
    // An unfinished glide would pull the hook back to its old target.
    m_hook->stopAllActions();
    if (!glides || std::abs(y - m_hook->getPositionY()) <= Near) return m_hook->setPositionY(y);
    const float from = m_hook->getPositionY();  // the hook may drift sideways meanwhile
    m_hook->runAction(act::during(Seconds, [=, this](float part) { m_hook->setPositionY(from + (y - from) * part); }));
}

// Places plants and stones on the ground here and there.
void MiniGameFishingFrame::_fillOtherParts() {
    auto* parts = Get<D_Canvas>("#CanvasParts");
    const float end = Get("CanvasContainer.Image")->getPositionX();
    const int map = Player_MiniGame::m_pThis->GetFishInfo().map;
    // The gap is at least 20, so the loop ends, and 21 keeps the upper bound above the lower one
    // for small intervals.
    const auto next = [this] { return float(randomBetweenInt(std::max(10 * m_interval, 21), 20)); };
    parts->removeAllChildren();
    for (float x = float(m_surface) + next(); x < end; x += next()) {
        const int kind = m_start.sea ? randomBetweenInt(6, 3) : randomBetweenInt(4, 1);
        const float scale = m_start.sea ? 1 : float(randomBetweenInt(201, 100)) * 0.01f;
        Sprite* part = Sprite::create(FormatText("ui/res/fishing/fishmap_%d_%d.png", {map, kind}));
        part->setAnchor({0.5f, 0});
        part->setScale(scale);
        if (randomBetweenInt(100, 0) > 50) part->setScaleX(-scale);
        part->setPosition(x, 0);
        parts->addChild(part);
    }
}
