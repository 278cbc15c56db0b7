// Nodes that draw through a stencil, or into a texture of their own.
#pragma once
#include "engine/Sprite.h"

namespace engine {

// A node that shows its children only where the stencil node draws something, or only where it draws nothing.
class ClippingNode : public Node {
  public:
    static ClippingNode* create(Node* stencil = nullptr);
    void setStencil(Node* stencil);
    void setInverted(bool inverted) { m_inverted = inverted; }
    void onEnter() override;
    void onExit() override;
    void visit(Renderer& renderer, const Affine& parent) override;

  private:
    Ptr<Node> m_stencil;
    bool m_inverted = false;
};

// A picture into which nodes can be drawn at any time. It keeps what was drawn until it is cleared.
// Its texture is upside down for other sprites: they use scale y -1.
class RenderTexture : public Node {
  public:
    static RenderTexture* create(int width, int height);
    void begin();
    void beginWithClear(float r, float g, float b, float a);
    void clear(float r, float g, float b, float a);
    void draw(Node* node);  // call between begin and end; the node needn't be in the scene
    void draw(Renderer&) override {}
    void end();
    Texture* getTexture() const { return m_sprite->getTexture(); }

  private:
    Sprite* m_sprite = nullptr;
};

}  // namespace engine
