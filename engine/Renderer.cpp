#include "engine/Renderer.h"

namespace engine {

struct Renderer::Impl {};
Renderer::Renderer() = default;
Renderer::~Renderer() = default;
void Renderer::begin(Size) {}
void Renderer::end() {}
void Renderer::clear(ColorF) {}
void Renderer::quad(const Vertex (&)[4], Texture*, Blend, Shader*) {}
void Renderer::line(Point, Point, Color, u8, float) {}
void Renderer::flush() {}
void Renderer::pushClip(const Rect&) {}
void Renderer::popClip() {}
bool Renderer::isClippedAway(const Rect&) const { return false; }
void Renderer::beginStencil(float, bool) {}
void Renderer::useStencil() {}
void Renderer::endStencil() {}
void Renderer::pushTarget(Texture*) {}
void Renderer::popTarget() {}
std::array<u8, 4> Renderer::readPixel(int, int) { return {}; }
std::vector<u8> Renderer::readPixels() { return {}; }

}  // namespace engine
