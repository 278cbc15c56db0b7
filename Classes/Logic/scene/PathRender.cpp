/*
 * Paints a trail of brush stamps into a render texture while one finger moves, and reports the
 * points through m_moved. onTouchBegan picks the finger, onTouchMoved stamps the stretch since the
 * last point, and onTouchEnded wipes the picture before it calls m_ended.
 */
#include "Classes/Logic/scene/PathRender.h"

#include "engine/Director.h"

using engine::Point;

PathRender* PathRender::create() {
    auto* layer = engine::autorelease(new PathRender);
    const engine::Size window = engine::Director::instance()->getWinSize();
    layer->m_picture = engine::RenderTexture::create(window.width, window.height);
    layer->m_picture->setPosition(window.width / 2, window.height / 2);
    layer->addChild(layer->m_picture, -1);
    layer->m_brush = engine::Sprite::create("map/fire.png");
    layer->m_brush->setOpacity(20);
    layer->setTouchEnabled(true);
    return layer;
}

void PathRender::registerWithTouchDispatcher() { engine::Director::instance()->touches().add(this, -1, false); }

void PathRender::StopRender() {
    m_draws = false;
    m_last.reset();
    m_picture->clear(0, 0, 0, 0);
}

// The finger that lands on the map last before the drawing starts is the one that draws.
bool PathRender::onTouchBegan(engine::Touch* touch) {
    if (!m_draws) m_finger = touch->id;
    return true;
}

void PathRender::_stamp(Point from, Point to) {
    // One stamp for each whole unit of distance: 25.6 gives 25 stamps, at 0/25 to 24/25 of the
    // way. The end point is left out because the next stretch starts with it.
    const int steps = int(from.distance(to));
    m_picture->begin();
    for (int i = 0; i < steps; ++i) {
        m_brush->setPosition(from + (to - from) * (float(i) / steps));
        m_brush->setRotation(rand() % 360);
        m_brush->setScale(0.25f + rand() % 50 / 50.f);
        m_brush->setColor({u8(128 + rand() % 127), 255, 255});
        m_picture->draw(m_brush);
    }
    m_picture->end();
}

// Moves shorter than a stride are ignored, so that the path has few points.
void PathRender::onTouchMoved(engine::Touch* touch) {
    constexpr float Stride = 20;
    if (!m_draws || touch->id != m_finger) return;
    if (m_last && m_last->distance(touch->location) <= Stride) return;
    // The first move has no earlier point, so it just records where the trail begins, without a
    // stamp or a report.
    const auto from = std::exchange(m_last, touch->location);
    if (!from) return;
    _stamp(*from, touch->location);
    if (m_moved) m_moved(touch->location.x, touch->location.y);
}

void PathRender::onTouchEnded(engine::Touch* touch) {
    // While drawing is on, lifting another finger changes nothing; while it is off, any finger's
    // end resets and reports.
    if (m_draws && touch->id != m_finger) return;
    StopRender();
    if (m_ended) m_ended();
}
