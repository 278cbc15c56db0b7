/*
 * Turns a rectangle of a texture into the four tinted corners that the renderer draws. The setters
 * record what is shown and mark the shape as dirty; updateShape then works out place and texture
 * corners once, when draw or corners next needs them. The tint is kept apart and renewed as soon
 * as the displayed color or opacity changes.
 */
#include "engine/Sprite.h"

namespace engine {

Sprite::Sprite() {
    setAnchor({0.5f, 0.5f});
    // m_tint has no initial value, so it is computed before anything can be drawn.
    updateTint();
}

Sprite* Sprite::create() { return autorelease(new Sprite); }

Sprite* Sprite::create(const std::string& file) { return create(TextureCache::instance()->load(file)); }

Sprite* Sprite::create(const std::string& file, Rect rect) {
    return create(TextureCache::instance()->load(file), rect);
}

Sprite* Sprite::create(Texture* texture) {
    // A null texture gives an empty rectangle, so a missing picture becomes a sprite of size zero.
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
    // Clears the offset that an earlier trimmed frame may have left, which would shift the new
    // rectangle.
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
    // A null frame leaves the sprite as it was.
    if (!frame) return;
    m_offset = frame->getOffset();
    if (frame->getTexture() != m_texture) setTexture(frame->getTexture());
    setTextureRect(frame->getRect(), frame->isRotated(), frame->getOriginalSize());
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
    // The offset counts from the center. An untrimmed 100x80 with a 60x40 picture and offset (5,
    // -10) starts at (20 + 5, 20 - 10) = (25, 10); flipped in x, at (15, 10).
    m_shape = {offset + Point(m_untrimmedSize.width - size.width, m_untrimmedSize.height - size.height) / 2, size};

    // m_rect.size is that of the upright picture. Turned, a 60x40 picture covers 40x60 on the
    // sheet.
    const Point pixel = m_rect.origin,
                far = m_rotated ? Point(size.height, size.width) : Point(size.width, size.height);
    const auto [left, top] = m_texture->onSheet(pixel);
    const auto [right, bottom] = m_texture->onSheet(pixel + far);
    // The order is lower left, lower right, upper left, upper right, as in write.
    auto& corners = m_textureCorners;
    if (m_rotated)  // the sheet holds the picture turned, with its top on the right
        corners = {{{left, top}, {left, bottom}, {right, top}, {right, bottom}}};
    else
        corners = {{{left, bottom}, {right, bottom}, {left, top}, {right, top}}};
    // The corners are in the node's order by now, so flips work alike for turned pictures.
    if (m_flipX) corners = {corners[1], corners[0], corners[3], corners[2]};
    if (m_flipY) corners = {corners[2], corners[3], corners[0], corners[1]};
    m_shapeDirty = false;
}

void Sprite::updateTint() {
    m_tint = vertexColor(getDisplayedColor(), getDisplayedOpacity(), isOpacityModifyingColor());
}

void Sprite::updateDisplayedColor(Color parentColor) {
    Node::updateDisplayedColor(parentColor);
    updateTint();
}

void Sprite::updateDisplayedOpacity(u8 parentOpacity) {
    Node::updateDisplayedOpacity(parentOpacity);
    updateTint();
}

void Sprite::setOpacityModifiesColor(bool modifies) {
    Node::setOpacityModifiesColor(modifies);
    updateTint();
}

inline void Sprite::write(Quad& quad, const Parallelogram& place) const {
    const auto corner = [&](int i, Point p) {
        quad[i] = {p.x, p.y, m_tint, m_textureCorners[i].x, m_textureCorners[i].y};
    };
    corner(0, place.origin);
    corner(1, place.origin + place.right);
    corner(2, place.origin + place.up);
    corner(3, place.origin + place.right + place.up);
}

Quad Sprite::corners(const Affine& world) {
    if (m_shapeDirty) updateShape();
    Quad quad;
    write(quad, world.span(m_shape));
    return quad;
}

void Sprite::draw(Renderer& renderer) {
    if (!m_texture) return;
    // Comes after the check for a texture, since updateShape asks the texture for its place on the
    // sheet.
    if (m_shapeDirty) updateShape();
    const Parallelogram place = m_world.span(m_shape);
    if (Quad* quad = renderer.roomFor(place, m_texture->sheet(), m_blend, getShader())) write(*quad, place);
}

}  // namespace engine
