/*
 * Gathers quads in memory and sends as many as possible to OpenGL with one call. startBatch()
 * either lets a new texture join the gathered quads or calls flush(), which draws them and empties
 * the batch. Whatever changes the clip, stencil or target flushes first, since the gathered quads
 * belong to the old state. Targets form a stack, each with its own clips and stencils. Without
 * gl::ready the stacks and the count of draw calls are still kept, but nothing is drawn.
 */
#include "engine/Renderer.h"

#include "engine/Gl.h"
#include "engine/GlName.h"
#include "engine/Shader.h"
#include "engine/Texture.h"
#include "engine/Window.h"

namespace engine {

static constexpr size_t MaxQuads = 0x10000 / 4;  // the limit of 16-bit indices

// One bit of the stencil buffer. Drawing a shape writes the bit, later drawing tests it.
struct StencilLayer {
    float alphaThreshold;
    // `shaping` is true from beginStencil() to useStencil(). An inverted layer starts with its bit
    // set, and the shape clears it.
    bool inverted, shaping;
};

// A target of drawing: the window or a texture. Its buffers are kept for the next texture at the same depth.
struct Target {
    Ptr<Texture> texture;
    Rect bounds;
    // Each clip is already cut to the one around it, so the last one alone decides.
    std::vector<Rect> clips;
    std::vector<StencilLayer> stencils;
    gl::Name frameBuffer, stencilBuffer;
    // The size for which stencilBuffer has storage, or 0 if there is none yet.
    Size stencilSize;
};

struct Renderer::Impl {
    explicit Impl(Rect& visible) : visible(visible) {}
    Rect& visible;  // the innermost clip, or the whole target
    std::unique_ptr<Quad[]> quads{new Quad[MaxQuads]};
    size_t count = 0;
    std::array<Ptr<Texture>, MostTextures> textures;  // textures of the gathered quads
    size_t textureCount = 0;
    // From `run` on, the quads have the texture in this slot, and are grey or not.
    Quad* run = nullptr;
    size_t slot = 0;
    bool isGray = false;
    bool hasGray = false;  // some of the gathered quads are grey
    // Null for the usual shaders, the grey one included, as draw() chooses among those itself.
    Ptr<Shader> shader;
    Blend blend;
    std::deque<Target> targets = std::deque<Target>(1);  // the first is the window
    size_t depth = 0;
    int drawCalls = 0;
    gl::Name vertexBuffer, indexBuffer, whitePixel;

    Target& target() { return targets[depth]; }
    const Target& target() const { return targets[depth]; }
    Rect place() {  // the area of the target's picture
        // The window's picture may be scaled and moved within the window, while a texture is
        // filled from its origin.
        const bool isScaled = !target().texture && pictureInWindow.size.width > 0;
        return isScaled ? pictureInWindow : target().bounds;
    }
    const StencilLayer* shape();
    void createBuffers();
    void useTarget();
    void useClip();
    void useStencils();
    void attachStencil();
    void draw();
};

static gl::Name make(void (*generate)(GLsizei, GLuint*)) {
    GLuint name = 0;
    generate(1, &name);
    return name;
}

void Renderer::Impl::createBuffers() {
    std::vector<u16> indices;
    indices.reserve(MaxQuads * 6);
    // The corners of a quad are shared by two triangles. The second quad gets the indices 4, 5, 6
    // and 6, 5, 7.
    for (size_t corner = 0; corner < MaxQuads * 4; corner += 4)
        for (const int i : {0, 1, 2, 2, 1, 3}) indices.push_back(corner + i);
    vertexBuffer = make(glGenBuffers);
    indexBuffer = make(glGenBuffers);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices.size() * sizeof(u16), indices.data(), GL_STATIC_DRAW);

    const u32 white = 0xffffffff;
    whitePixel = make(glGenTextures);
    glBindTexture(GL_TEXTURE_2D, whitePixel);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, &white);
    // The default filter wants smaller copies of the texture, and without them the texture would
    // be incomplete and read as black.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
}

void Renderer::Impl::useTarget() {
    // This comes before the test of gl::ready, because `visible` must be right even when nothing
    // is drawn.
    useClip();
    if (!gl::ready) return;
    Target& now = target();
    if (now.texture) {
        // One frame buffer serves all textures at this depth, so the texture is attached anew each
        // time.
        if (!now.frameBuffer) now.frameBuffer = make(glGenFramebuffers);
        glBindFramebuffer(GL_FRAMEBUFFER, now.frameBuffer);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, now.texture->id(), 0);
    } else {
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
    }
    const Rect place = this->place();
    glViewport(std::lround(place.minX()), std::lround(place.minY()), std::lround(place.size.width),
               std::lround(place.size.height));
    useStencils();
}

void Renderer::Impl::useClip() {
    const bool clips = !target().clips.empty();
    visible = clips ? target().clips.back() : target().bounds;
    if (!gl::ready) return;
    if (!clips) return glDisable(GL_SCISSOR_TEST);
    const Rect place = this->place();
    // Clips are in the target's units, the scissor box in pixels. If a width of 480 is shown on
    // 960 pixels from x = 100, the scale is 2 and x = 50 becomes 200.
    const float scale = place.size.width / target().bounds.size.width;
    const auto x = [&](float of) { return int(std::lround(place.minX() + of * scale)); };
    const auto y = [&](float of) { return int(std::lround(place.minY() + of * scale)); };
    glEnable(GL_SCISSOR_TEST);
    // The size is the difference of the rounded edges, so that neighboring clips meet without a
    // gap. From 0.4 to 1.6 at scale 1 the edges are 0 and 2 and the width is 2, though 1.2 alone
    // would round to 1.
    glScissor(x(visible.minX()), y(visible.minY()), x(visible.maxX()) - x(visible.minX()),
              y(visible.maxY()) - y(visible.minY()));
}

// The innermost stencil whose shape is being drawn.
const StencilLayer* Renderer::Impl::shape() {
    const auto& layers = target().stencils;
    const auto found = std::find_if(layers.rbegin(), layers.rend(), [](const auto& layer) { return layer.shaping; });
    return found == layers.rend() ? nullptr : &*found;
}

void Renderer::Impl::useStencils() {
    if (!gl::ready) return;
    const auto& layers = target().stencils;
    if (layers.empty()) {
        glDisable(GL_STENCIL_TEST);
        return glColorMask(true, true, true, true);
    }
    // Layer i owns bit i, so eight layers fit. Finished layers are tested, and the innermost
    // unfinished one is written. Unfinished layers further out are left alone.
    u8 tested = 0, written = 0;
    for (size_t i = 0; i < layers.size(); ++i) {
        if (&layers[i] == shape()) written = 1 << i;
        if (!layers[i].shaping) tested |= 1 << i;
    }
    const bool drawsShape = shape();
    const u8 value = drawsShape && !shape()->inverted ? written : 0;
    glEnable(GL_STENCIL_TEST);
    // A shape leaves its mark in the stencil buffer but no color in the picture.
    glColorMask(!drawsShape, !drawsShape, !drawsShape, !drawsShape);
    glStencilMask(written);
    // The test compares just the bits of `tested`, while GL_REPLACE writes the whole reference
    // value through the mask. With layer 0 finished and layer 1 being shaped, the reference is 3:
    // bit 0 must be set, and bit 1 gets written. If layer 1 is inverted, the reference is 1, which
    // clears bit 1.
    glStencilFunc(GL_EQUAL, tested | value, tested);
    glStencilOp(GL_KEEP, GL_KEEP, drawsShape ? GL_REPLACE : GL_KEEP);
}

// The window always has a stencil buffer. A texture gets one when it is needed.
void Renderer::Impl::attachStencil() {
    Target& now = target();
    if (!now.texture) return;
    if (!now.stencilBuffer) {
        now.stencilBuffer = make(glGenRenderbuffers);
        now.stencilSize = {};
    }
    glBindRenderbuffer(GL_RENDERBUFFER, now.stencilBuffer);
    // New storage is needed only if the size differs from that of the last texture at this depth.
    if (now.stencilSize != now.bounds.size)
        glRenderbufferStorage(GL_RENDERBUFFER, GL_STENCIL_INDEX8, now.bounds.size.width, now.bounds.size.height);
    now.stencilSize = now.bounds.size;
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_STENCIL_ATTACHMENT, GL_RENDERBUFFER, now.stencilBuffer);
}

void Renderer::Impl::draw() {
    if (!vertexBuffer) createBuffers();
    const StencilLayer* drawnShape = shape();
    auto& shaders = *ShaderCache::instance();
    // A shape overrides even a shader of the caller's. Several textures need the grey shader too,
    // since endRun() has then put the slot into the texture places.
    Shader* program = drawnShape ? shaders.get(Shader::AlphaTest)
                      : shader   ? shader.get()
                                 : shaders.get(hasGray || textureCount > 1 ? Shader::Gray
                                               : textureCount              ? Shader::Normal
                                                                           : Shader::Solid);
    if (!program || !program->id()) return;
    if (drawnShape) program->setUniform("u_threshold", drawnShape->alphaThreshold, 0, 0);
    const Size size = target().bounds.size;
    // Column by column, this maps 0 to -1 and the full width or height to 1.
    const float matrix[16] = {2 / size.width, 0, 0, 0, 0, 2 / size.height, 0, 0, 0, 0, 1, 0, -1, -1, 0, 1};
    glUseProgram(program->id());
    glUniformMatrix4fv(program->m_matrix, 1, false, matrix);
    // The first texture comes last, so that it stays active.
    for (size_t i = std::max<size_t>(textureCount, 1); i-- > 0;) {
        glActiveTexture(GL_TEXTURE0 + i);
        glBindTexture(GL_TEXTURE_2D, textureCount ? textures[i]->id() : u32(whitePixel));
    }
    glEnable(GL_BLEND);
    glBlendFunc(blend.source, blend.destination);

    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    // The buffer gets new storage with every draw, so the previous contents needn't be waited for.
    glBufferData(GL_ARRAY_BUFFER, count * sizeof(Quad), quads.get(), GL_STREAM_DRAW);
    const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
    glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, x)));
    // `true` scales the color bytes from 0 to 255 into 0 to 1.
    glVertexAttribPointer(1, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), at(offsetof(Vertex, color)));
    glVertexAttribPointer(2, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, u)));
    for (const int attribute : {0, 1, 2}) glEnableVertexAttribArray(attribute);
    glDrawElements(GL_TRIANGLES, count * 6, GL_UNSIGNED_SHORT, nullptr);
}

Renderer::Renderer() : m_impl(new Impl(m_visible)) {
    m_impl->run = m_next = m_impl->quads.get();
    m_end = m_next + MaxQuads;
}
Renderer::~Renderer() = default;

void Renderer::begin(Size surface) {
    m_impl->target().bounds = {{}, surface};
    m_impl->drawCalls = 0;
    m_impl->useTarget();
}

void Renderer::end() {
    flush();
    // Waits until the drawing is done.
    if (gl::ready && gl::offscreen) glFinish();
    m_drawCalls = m_impl->drawCalls;
}

void Renderer::clear(ColorF color) {
    // Quads gathered earlier must be drawn before the clearing, not on top of it. glClear() keeps
    // to the scissor box, so a clip limits it.
    flush();
    if (!gl::ready) return;
    glClearColor(color.r, color.g, color.b, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

static bool isGray(const Shader* shader) {
    static const Shader* gray = ShaderCache::instance()->get(Shader::Gray);
    return shader && shader == gray;
}

bool Renderer::joinsBatch(const Texture* texture, Blend blend, const Shader* shader) const {
    const Impl& r = *m_impl;
    const bool isUsual =
        (!shader || isGray(shader)) && !r.shader && texture && r.textureCount && !r.target().stencils.size();
    // A full buffer has to be flushed, and one draw call can have just one blend.
    if (!isUsual || m_next == m_end || !(blend == m_blend)) return false;
    const auto end = r.textures.begin() + r.textureCount;
    // With all slots taken, only a texture that already has one may join.
    return r.textureCount < MostTextures || std::find(r.textures.begin(), end, texture) != end;
}

// Tells the shader by the corners' places in the texture which texture that is, and whether the quads are grey.
void Renderer::endRun() {
    Impl& r = *m_impl;
    // Whole steps of 2 leave the place within the texture recognizable. In slot 2 a grey corner at
    // (0.3, 0.5) becomes (4.3, 2.5). Slot 0 without grey stays unchanged, which suits shaders that
    // know nothing of this.
    const float u = 2.f * r.slot, v = r.isGray ? 2 : 0;
    if (u || v)
        for (Quad* quad = r.run; quad != m_next; ++quad)
            for (Vertex& corner : *quad) corner.u += u, corner.v += v;
    r.run = m_next;
}

void Renderer::startBatch(Texture* texture, Blend blend, Shader* shader) {
    Impl& r = *m_impl;
    // Both ways end the old run, and this must happen before slot and isGray change, as endRun()
    // reads them.
    joinsBatch(texture, blend, shader) ? endRun() : flush();
    const auto end = r.textures.begin() + r.textureCount;
    // If the texture isn't found, this is the first unused slot. Without a texture the batch was
    // flushed, so the slot is 0 and none is taken.
    r.slot = std::find(r.textures.begin(), end, texture) - r.textures.begin();
    if (texture && r.slot == r.textureCount) r.textures[r.textureCount++] = texture;
    m_texture = texture;
    m_shader = shader;
    r.isGray = isGray(shader) && !r.shape();  // of a shape only the outline counts
    r.hasGray |= r.isGray;
    r.shader = isGray(shader) ? nullptr : shader;
    r.blend = m_blend = blend;
}

void Renderer::line(Point from, Point to, Color color, u8 opacity, float thickness) {
    const float length = from.distance(to);
    if (length == 0) return;
    // A vector across the line, half as long as the thickness. From (0, 0) to (10, 0) with
    // thickness 2 it is (0, 1). A length of 0 would be a division by zero and has been left out
    // above.
    const Point side = Point(from.y - to.y, to.x - from.x) * (thickness / 2 / length);
    const auto at = [tint = vertexColor(color, opacity)](Point p) { return Vertex{p.x, p.y, tint, 0, 0}; };
    quad({at(from - side), at(to - side), at(from + side), at(to + side)}, nullptr, {}, nullptr);
}

void Renderer::flush() {
    Impl& r = *m_impl;
    endRun();
    r.count = m_next - r.quads.get();
    if (r.count) {
        ++r.drawCalls;
        if (gl::ready) r.draw();
    }
    r.run = m_next = r.quads.get();
    // Releases the references, so that a batch that has been drawn keeps no texture alive.
    for (; r.textureCount; --r.textureCount) r.textures[r.textureCount - 1] = nullptr;
    r.slot = 0;
    r.isGray = r.hasGray = false;
    m_texture = nullptr;
    r.shader = m_shader = nullptr;
}

void Renderer::pushClip(const Rect& world) {
    flush();
    const Point low(std::max(world.minX(), m_visible.minX()), std::max(world.minY(), m_visible.minY()));
    const Point high(std::min(world.maxX(), m_visible.maxX()), std::min(world.maxY(), m_visible.maxY()));
    // Rectangles that don't meet give a negative difference, which becomes 0: nothing is visible
    // then.
    m_impl->target().clips.push_back({low, {std::max(high.x - low.x, 0.f), std::max(high.y - low.y, 0.f)}});
    m_impl->useClip();
}

void Renderer::popClip() {
    flush();
    m_impl->target().clips.pop_back();
    m_impl->useClip();
}

// A stencil takes three calls: beginStencil(), drawing the shape, useStencil(), drawing what it
// limits, then endStencil(). Layers may be nested, but the inner one has to end first.
void Renderer::beginStencil(float alphaThreshold, bool inverted) {
    flush();
    auto& layers = m_impl->target().stencils;
    if (gl::ready) {
        if (layers.empty()) m_impl->attachStencil();
        // The mask limits the clearing to the new layer's bit, so the shapes of outer layers
        // survive.
        glStencilMask(1 << layers.size());
        glClearStencil(inverted ? 0xff : 0);
        glClear(GL_STENCIL_BUFFER_BIT);
    }
    layers.push_back({alphaThreshold, inverted, true});
    m_impl->useStencils();
}

void Renderer::useStencil() {
    flush();
    m_impl->target().stencils.back().shaping = false;
    m_impl->useStencils();
}

void Renderer::endStencil() {
    flush();
    m_impl->target().stencils.pop_back();
    m_impl->useStencils();
}

void Renderer::pushTarget(Texture* target) {
    flush();
    Impl& r = *m_impl;
    // Targets beyond the present depth stay in the deque, so their buffers are used again.
    if (++r.depth == r.targets.size()) r.targets.emplace_back();
    r.target().texture = target;
    r.target().bounds = Rect(0, 0, target->width(), target->height());
    r.useTarget();
}

void Renderer::popTarget() {
    flush();
    Impl& r = *m_impl;
    // The frame buffer stays for the next texture, whose size may not match this stencil buffer.
    // It has to be detached while the frame buffer is still bound.
    if (gl::ready && r.target().stencilSize != Size())
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_STENCIL_ATTACHMENT, GL_RENDERBUFFER, 0);
    r.target().texture = nullptr;
    --r.depth;
    r.useTarget();
}

std::array<u8, 4> Renderer::readPixel(int x, int y) {
    flush();
    std::array<u8, 4> pixel = {255, 255, 255, 255};
    if (gl::ready) glReadPixels(x, y, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixel.data());
    return pixel;
}

Image Renderer::readPicture() {
    flush();
    const Size size = m_impl->target().bounds.size;
    Image picture{int(size.width), int(size.height), {}};
    const size_t row = picture.width * 4;
    // Without OpenGL the picture stays white.
    std::vector<u8> fromBottom(row * picture.height, 255);
    if (gl::ready) glReadPixels(0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE, fromBottom.data());
    // OpenGL gives the lowest row first, but an Image starts with the top row, so the rows are
    // copied in reverse.
    for (int y = picture.height; y--;)
        picture.pixels.insert(picture.pixels.end(), &fromBottom[y * row], &fromBottom[y * row] + row);
    // Blending may leave any alpha in the target, and the picture is meant to be opaque.
    for (size_t alpha = 3; alpha < picture.pixels.size(); alpha += 4) picture.pixels[alpha] = 255;
    return picture;
}

}  // namespace engine
