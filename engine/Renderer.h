#pragma once
#include "engine/Geometry.h"
#include "engine/Ref.h"

namespace engine {

class Shader;
class Texture;
struct Image;

struct Blend {  // raw OpenGL numbers, as data files name them
    u32 source = 1, destination = 0x0303;
    bool operator==(const Blend&) const = default;
    static constexpr u32 Zero = 0, One = 1, SourceAlpha = 0x0302, OneMinusSourceAlpha = 0x0303;
};

struct Vertex {
    float x, y;
    std::array<u8, 4> color;
    float u, v;
};

// Corners: lower left, lower right, upper left, upper right.
using Quad = std::array<Vertex, 4>;

// A vertex colour for the default blending, which wants the colour multiplied by the opacity.
constexpr std::array<u8, 4> vertexColor(Color color, u8 opacity, bool multiply = true) {
    const int factor = multiply ? opacity : 255;
    const auto part = [&](int value) { return static_cast<u8>(value * factor / 255); };
    return {part(color.r), part(color.g), part(color.b), opacity};
}

// Gathers quads and draws those that share blending and shader in one call: with the usual shader from several
// textures, with another one from a single texture.
class Renderer {
  public:
    static constexpr size_t MostTextures = 4;  // of a call

    Renderer();
    ~Renderer();

    void begin(Size surface);  // a frame
    void end();
    void clear(ColorF color);

    // In world space. A null texture draws plain colour.
    void quad(const Quad& corners, Texture* texture, Blend blend, Shader* shader) {
        if (!continuesBatch(texture, blend, shader)) startBatch(texture, blend, shader);
        *m_next++ = corners;
    }
    // Room to write the corners in place. Null where the quad would cost a draw call and is out of sight.
    Quad* roomFor(const Parallelogram& place, Texture* texture, Blend blend, Shader* shader) {
        if (!continuesBatch(texture, blend, shader)) {
            if (isClippedAway(place.box())) return nullptr;
            startBatch(texture, blend, shader);
        }
        return m_next++;
    }
    void line(Point from, Point to, Color color, u8 opacity, float thickness);
    void flush();

    // Rectangles to clip to, in world space; each one lies inside the one before.
    void pushClip(const Rect& world);
    void popClip();
    bool isClippedAway(const Rect& world) const { return !world.intersects(m_visible); }

    // Stencil: draw the shape between beginStencil and useStencil, the content between useStencil and endStencil.
    void beginStencil(float alphaThreshold, bool inverted);
    void useStencil();
    void endStencil();

    // Drawing goes into the texture until popTarget; usable outside a frame too.
    void pushTarget(Texture* target);
    void popTarget();
    // Of the present target, y up. Without a surface all is white, so that touches find every picture solid.
    std::array<u8, 4> readPixel(int x, int y);
    Image readPicture();  // all of the target, opaque

    int drawCalls() const { return m_drawCalls; }  // of the last frame

  private:
    bool continuesBatch(Texture* texture, Blend blend, Shader* shader) const {
        return texture == m_texture && shader == m_shader && blend == m_blend && m_next != m_end;
    }
    void startBatch(Texture* texture, Blend blend, Shader* shader);
    bool joinsBatch(const Texture* texture, Blend blend, const Shader* shader) const;
    void endRun();
    Quad *m_next = nullptr, *m_end = nullptr;  // where the gathered quads go; all share the following
    Texture* m_texture = nullptr;              // of the last ones
    Shader* m_shader = nullptr;
    Blend m_blend;

    struct Impl;
    std::unique_ptr<Impl> m_impl;
    Rect m_visible;  // the innermost clip, or the whole target
    int m_drawCalls = 0;
};

}  // namespace engine
