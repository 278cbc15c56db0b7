/*
 * Draws a sprite's picture as a sector that grows from the top middle around the center. The timer
 * holds the sprite without adding it as a child, so it passes the opacity on and takes over the
 * size itself. draw() cuts the sector into triangles, with the corners that handAt() finds.
 */
#include "engine/Sprite.h"

namespace engine {

ProgressTimer::ProgressTimer() { setAnchor({0.5f, 0.5f}); }

ProgressTimer* ProgressTimer::create(Sprite* sprite) {
    auto* timer = new ProgressTimer;
    timer->setSprite(sprite);
    return autorelease(timer);
}

void ProgressTimer::setPercentage(float percentage) { m_percentage = std::clamp(percentage, 0.f, 100.f); }

void ProgressTimer::setSprite(Sprite* sprite) {
    m_sprite = sprite;
    if (sprite) setContentSize(sprite->getContentSize());
}

void ProgressTimer::updateDisplayedOpacity(u8 parentOpacity) {
    Node::updateDisplayedOpacity(parentOpacity);
    if (m_sprite) m_sprite->updateDisplayedOpacity(getDisplayedOpacity());
}

// Where the timer's hand meets the edge of the unit square, after a part of its turn.
static Point handAt(float turn) {
    const float angle = turn * 2 * static_cast<float>(M_PI);
    const Point direction(std::sin(angle), std::cos(angle));
    // Dividing by the longer part moves the point out to the edge. A turn of 0 gives (0.5, 1), and
    // 0.125 gives the corner (1, 1).
    return Point(0.5f, 0.5f) + direction * (0.5f / std::max(std::abs(direction.x), std::abs(direction.y)));
}

void ProgressTimer::draw(Renderer& renderer) {
    if (!m_sprite || !m_sprite->getTexture() || m_percentage == 0) return;
    const Quad quad = m_sprite->corners(m_world);
    const auto vertexAt = [&](Point p) {
        // Position and texture place are mirrored together, so the direction of the turn changes
        // but not the picture.
        if (m_reverse) p.x = 1 - p.x;
        const auto mix = [&](float Vertex::*part) {
            const float origin = quad[0].*part;
            return origin + (quad[1].*part - origin) * p.x + (quad[2].*part - origin) * p.y;
        };
        return Vertex{mix(&Vertex::x), mix(&Vertex::y), quad[0].color, mix(&Vertex::u), mix(&Vertex::v)};
    };
    const Vertex center = vertexAt({0.5f, 0.5f});
    const float end = m_percentage / 100;
    float from = 0;
    // Stopping at each corner of the square keeps a triangle's outer side on one edge. For 30
    // percent the pieces end at 0.125 and 0.3.
    for (const float corner : {0.125f, 0.375f, 0.625f, 0.875f, 1.f}) {
        const float to = std::min(corner, end);
        const Vertex last = vertexAt(handAt(to));
        // The doubled last corner leaves the quad's second triangle without area.
        renderer.quad({center, vertexAt(handAt(from)), last, last}, m_sprite->getTexture()->sheet(),
                      m_sprite->getBlend(), m_sprite->getShader());
        if (to == end) break;
        from = to;
    }
}

}  // namespace engine
