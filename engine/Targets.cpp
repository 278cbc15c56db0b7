/*
 * Draws nodes through a stencil or into a texture by changing the renderer's state around ordinary
 * visits. The stencil is no child of its ClippingNode, so entering, leaving and visiting are
 * passed on to it by hand. RenderTexture pushes its target in begin and pops it in end, so the two
 * must be paired.
 */
#include "engine/Targets.h"

#include "engine/Director.h"

namespace engine {

ClippingNode* ClippingNode::create(Node* stencil) {
    auto* node = autorelease(new ClippingNode);
    node->setStencil(stencil);
    return node;
}

void ClippingNode::setStencil(Node* stencil) {
    // Only a running node swaps enter and exit here; otherwise onEnter does it later.
    if (m_stencil && isRunning()) m_stencil->onExit();
    m_stencil = stencil;
    if (m_stencil && isRunning()) m_stencil->onEnter();
}

void ClippingNode::onEnter() {
    Node::onEnter();
    if (m_stencil) m_stencil->onEnter();
}

void ClippingNode::onExit() {
    if (m_stencil) m_stencil->onExit();
    Node::onExit();
}

void ClippingNode::visit(Renderer& renderer, const Affine& parent) {
    constexpr float LeastAlpha = 0.05f;
    if (!isVisible()) return;
    renderer.beginStencil(LeastAlpha, m_inverted);
    // Applies this node's transform, so the stencil moves with it as a child would.
    if (m_stencil) m_stencil->visit(renderer, parent * nodeToParent());
    renderer.useStencil();
    Node::visit(renderer, parent);
    renderer.endStencil();
}

RenderTexture* RenderTexture::create(int width, int height) {
    auto* target = autorelease(new RenderTexture);
    target->m_sprite = Sprite::create(Texture::createTarget(width, height));
    target->m_sprite->setFlipY(true);
    target->addChild(target->m_sprite);
    return target;
}

static Renderer& renderer() { return Director::instance()->renderer(); }

void RenderTexture::begin() { renderer().pushTarget(getTexture()); }

void RenderTexture::beginWithClear(float r, float g, float b, float a) {
    begin();
    renderer().clear({r, g, b, a});
}

void RenderTexture::clear(float r, float g, float b, float a) {
    beginWithClear(r, g, b, a);
    end();
}

void RenderTexture::draw(Node* node) { node->visit(renderer(), {}); }

void RenderTexture::end() { renderer().popTarget(); }

}  // namespace engine
