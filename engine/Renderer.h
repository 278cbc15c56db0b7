#pragma once
#include "engine/Geometry.h"
#include "engine/Ref.h"

namespace engine {

class Shader;
class Texture;
struct Image;

struct Blend {  // OpenGL numbers, as data files have them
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

// The colour of a vertex. The default blending needs the colour multiplied by the opacity.
constexpr std::array<u8, 4> vertexColor(Color color, u8 opacity, bool multiply = true) {
    const int factor = multiply ? opacity : 255;
    const auto part = [&](int value) { return static_cast<u8>(value * factor / 255); };
    return {part(color.r), part(color.g), part(color.b), opacity};
}

// The renderer gathers quads, and draws those that share blending and shader in one call: with the usual shader, grey
// ones among them, from several textures, with any other shader from one texture.
class Renderer {
  public:
    static constexpr size_t MostTextures = 4;  // textures in one call

    Renderer();
    ~Renderer();

    void begin(Size surface);  // begins a frame
    void end();
    void clear(ColorF color);

    // Corners are in world space. A null texture draws plain colour.
    void quad(const Quad& corners, Texture* texture, Blend blend, Shader* shader) {
        if (!continuesBatch(texture, blend, shader)) startBatch(texture, blend, shader);
        *m_next++ = corners;
    }
    // Room in which the caller writes the corners. Null if the quad would cost a draw call and is out of sight.
    Quad* roomFor(const Parallelogram& place, Texture* texture, Blend blend, Shader* shader) {
        if (!continuesBatch(texture, blend, shader)) {
            if (isClippedAway(place.box())) return nullptr;
            startBatch(texture, blend, shader);
        }
        return m_next++;
    }
    void line(Point from, Point to, Color color, u8 opacity, float thickness);
    void flush();

    // Clips to a rectangle in world space. Each rectangle lies inside the one before.
    void pushClip(const Rect& world);
    void popClip();
    bool isClippedAway(const Rect& world) const { return !world.intersects(m_visible); }

    // Stencil: draw the shape between beginStencil and useStencil, the content between useStencil and endStencil.
    void beginStencil(float alphaThreshold, bool inverted);
    void useStencil();
    void endStencil();

    // Draws into the texture until popTarget. Also works outside a frame.
    void pushTarget(Texture* target);
    void popTarget();
    // A pixel of the present target, y up. Without a surface all pixels are white, so that touches find every picture
    // solid.
    std::array<u8, 4> readPixel(int x, int y);
    Image readPicture();  // the whole target, opaque

    int drawCalls() const { return m_drawCalls; }  // in the last frame

  private:
    bool continuesBatch(Texture* texture, Blend blend, Shader* shader) const {
        return texture == m_texture && shader == m_shader && blend == m_blend && m_next != m_end;
    }
    void startBatch(Texture* texture, Blend blend, Shader* shader);
    bool joinsBatch(const Texture* texture, Blend blend, const Shader* shader) const;
    void endRun();
    // Where the next gathered quads go; all gathered quads share the members below.
    Quad *m_next = nullptr, *m_end = nullptr;
    Texture* m_texture = nullptr;  // of the last quads
    Shader* m_shader = nullptr;
    Blend m_blend;

    struct Impl;
    std::unique_ptr<Impl> m_impl;
    Rect m_visible;  // the innermost clip, or the whole target
    int m_drawCalls = 0;
};

}  // namespace engine
