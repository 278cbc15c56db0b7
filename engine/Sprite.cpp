#include "engine/Sprite.h"

namespace engine {

Sprite::Sprite() { setAnchor({0.5f, 0.5f}); }

Sprite* Sprite::create() { return autorelease(new Sprite); }

Sprite* Sprite::create(const std::string& file) { return create(TextureCache::instance()->load(file)); }

Sprite* Sprite::create(const std::string& file, Rect rect) {
    return create(TextureCache::instance()->load(file), rect);
}

Sprite* Sprite::create(Texture* texture) {
    return create(texture, Rect({}, texture ? texture->getContentSize() : Size()));
}

Sprite* Sprite::create(Texture* texture, Rect rect) {
    Sprite* sprite = create();
    sprite->setTexture(texture);
    sprite->setTextureRect(rect);
    return sprite;
}

Sprite* Sprite::create(SpriteFrame* frame) {
    Sprite* sprite = create();
    sprite->setFrame(frame);
    return sprite;
}

Sprite* Sprite::createWithFrameName(const std::string& name) {
    return create(SpriteFrameCache::instance()->find(name));
}

void Sprite::setTexture(Texture* texture) {
    m_texture = texture;
    m_shapeDirty = true;
}

void Sprite::setTextureRect(Rect rect) {
    m_offset = {};
    setTextureRect(rect, false, rect.size);
}

void Sprite::setTextureRect(Rect rect, bool rotated, Size untrimmedSize) {
    m_rect = rect;
    m_rotated = rotated;
    m_untrimmedSize = untrimmedSize;
    m_shapeDirty = true;
    setContentSize(untrimmedSize);
}

void Sprite::setFrame(SpriteFrame* frame) {
    if (!frame) return;
    m_offset = frame->getOffset();
    if (frame->getTexture() != m_texture) setTexture(frame->getTexture());
    setTextureRect(frame->getRect(), frame->isRotated(), frame->getOriginalSize());
}

void Sprite::setFile(const std::string& file) {
    Texture* texture = TextureCache::instance()->load(file);
    setTexture(texture);
    if (texture) setTextureRect(Rect({}, texture->getContentSize()));
}

void Sprite::setFlipX(bool flip) {
    m_flipX = flip;
    m_shapeDirty = true;
}

void Sprite::setFlipY(bool flip) {
    m_flipY = flip;
    m_shapeDirty = true;
}

// The trimmed picture's place in the node, and the corners in its texture.
void Sprite::updateShape() {
    const Size size = m_rect.size;
    const Point offset(m_flipX ? -m_offset.x : m_offset.x, m_flipY ? -m_offset.y : m_offset.y);
    m_shape = {offset + Point(m_untrimmedSize.width - size.width, m_untrimmedSize.height - size.height) / 2, size};

    const float width = m_texture->width(), height = m_texture->height();
    const float left = m_rect.minX() / width, top = m_rect.minY() / height;
    const float right = left + (m_rotated ? size.height : size.width) / width;
    const float bottom = top + (m_rotated ? size.width : size.height) / height;
    // lower left, lower right, upper left, upper right; the top of a rotated picture is on the right
    std::array<Point, 4> corners = {{{left, bottom}, {right, bottom}, {left, top}, {right, top}}};
    if (m_rotated) corners = {{{left, top}, {left, bottom}, {right, top}, {right, bottom}}};
    if (m_flipX) corners = {corners[1], corners[0], corners[3], corners[2]};
    if (m_flipY) corners = {corners[2], corners[3], corners[0], corners[1]};
    for (int i = 0; i < 4; ++i) {
        m_quad[i].u = corners[i].x;
        m_quad[i].v = corners[i].y;
    }
    m_shapeDirty = false;
    m_quadWorld = {0, 0, 0, 0, 0, 0};
}

const Vertex (&Sprite::corners(const Affine& world))[4] {
    if (m_shapeDirty) updateShape();
    const auto tint = vertexColor(getDisplayedColor(), getDisplayedOpacity(), isOpacityModifyingColor());
    if (tint != m_quad[0].color)
        for (Vertex& corner : m_quad) corner.color = tint;
    if (world == m_quadWorld) return m_quad;
    m_quadWorld = world;
    m_quadBox = world(m_shape);
    const Point low = world(m_shape.origin);
    const Point right = Point(world.a, world.b) * m_shape.size.width,
                up = Point(world.c, world.d) * m_shape.size.height;
    const Point places[] = {low, low + right, low + up, low + right + up};
    for (int i = 0; i < 4; ++i) {
        m_quad[i].x = places[i].x;
        m_quad[i].y = places[i].y;
    }
    return m_quad;
}

void Sprite::draw(Renderer& renderer) {
    if (!m_texture) return;
    const auto& quad = corners(m_world);
    if (!renderer.isClippedAway(m_quadBox)) renderer.quad(quad, m_texture, m_blend, getShader());
}

}  // namespace engine
