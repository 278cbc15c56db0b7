/*
 * Hands one blend mode and one shader down to everything below a batch. The setters walk the
 * children that are already there, and addChild does the same for a new child's whole tree before
 * attaching it.
 */
#include "engine/Sprite.h"

namespace engine {

SpriteBatch* SpriteBatch::create(const std::string& file, int capacity) {
    Texture* texture = TextureCache::instance()->load(file);
    return texture ? create(texture, capacity) : nullptr;
}

SpriteBatch* SpriteBatch::create(Texture* texture, int) {
    auto* batch = new SpriteBatch;
    batch->setTexture(texture);
    return autorelease(batch);
}

static void setBlendOfTree(Node* node, Blend blend) {
    // Other nodes are passed over, but the sprites below them are still reached.
    if (auto* sprite = dynamic_cast<Sprite*>(node)) sprite->setBlend(blend);
    for (Node* child : node->getChildren()) setBlendOfTree(child, blend);
}

static void setShaderOfTree(Node* node, Shader* shader) {
    node->setShader(shader);
    for (Node* child : node->getChildren()) setShaderOfTree(child, shader);
}

void SpriteBatch::setBlend(Blend blend) {
    m_blend = blend;
    for (Node* child : getChildren()) setBlendOfTree(child, blend);
}

void SpriteBatch::setShader(Shader* shader) {
    Node::setShader(shader);
    for (Node* child : getChildren()) setShaderOfTree(child, shader);
}

void SpriteBatch::addChild(Node* child, int z, int tag) {
    // Until setBlend is called, m_blend is empty and children keep their own blending.
    if (m_blend) setBlendOfTree(child, *m_blend);
    if (getShader()) setShaderOfTree(child, getShader());
    Node::addChild(child, z, tag);
}

}  // namespace engine
