/*
 * Decodes picture files into RGBA pixels, uploads them as OpenGL textures and caches those by
 * path. A picture goes from Files through Image::read() to TextureCache::load(), which puts it on
 * a shared sheet or gives it a texture of its own, with the colours multiplied by alpha just
 * before the upload. Without gl::ready the ids stay 0 and the sizes are what counts. When the
 * OpenGL context goes, cached pictures are read again by reload(), while drawn targets need
 * keepTargets() before the loss and restoreTargets() after it.
 */
#include "engine/Texture.h"

#include <SDL_image.h>
#include <fcntl.h>
#include <unistd.h>

#include "engine/Files.h"
#include "engine/Gl.h"
#include "engine/PictureHeader.h"
#include "engine/PictureSheet.h"

namespace engine {

using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;

// The surface borrows the pixels: the image must outlive it, and its vector must not be resized
// meanwhile.
static Surface surfaceOf(const Image& image) {  // the image's own pixels
    return {SDL_CreateRGBSurfaceWithFormatFrom(const_cast<u8*>(image.pixels.data()), image.width, image.height, 32,
                                               image.width * 4, SDL_PIXELFORMAT_RGBA32),
            SDL_FreeSurface};
}

bool Image::read(const void* data, size_t size) {
    *this = {};
    if (isCutOff({static_cast<const char*>(data), size})) return false;
    const Surface loaded(IMG_Load_RW(SDL_RWFromConstMem(data, static_cast<int>(size)), 1), SDL_FreeSurface);
    if (!loaded) return false;
    width = loaded->w;
    height = loaded->h;
    pixels.resize(size_t(width) * height * 4);
    // Blending onto the zeroed pixels would multiply the colours by alpha, which an Image must not
    // have yet.
    SDL_SetSurfaceBlendMode(loaded.get(), SDL_BLENDMODE_NONE);
    if (const Surface own = surfaceOf(*this); own && !SDL_BlitSurface(loaded.get(), nullptr, own.get(), nullptr))
        return true;
    *this = {};
    return false;
}

bool Image::readFile(const std::string& name) {
    const auto data = Files::instance()->read(name);
    return data && read(data->data(), data->size());
}

// Tries the first 1024 bytes and decodes the whole file if they give no size. A file that can't be
// opened counts as empty there, so readFile() decides the result.
bool Image::readSize(const std::string& name) {
    std::array<char, 1024> start;
    const int file = open(Files::instance()->fullPath(name).c_str(), O_RDONLY | O_CLOEXEC);
    const ssize_t size = file < 0 ? 0 : ::read(file, start.data(), start.size());
    if (file >= 0) close(file);
    *this = readPictureHeader({start.data(), size_t(std::max<ssize_t>(size, 0))});
    return (width > 0 && height > 0) || readFile(name);
}

bool Image::write(const std::string& path) const {
    const Surface surface = surfaceOf(*this);
    if (!surface) return false;
    constexpr int Quality = 90;
    return (path.ends_with(".jpg") ? IMG_SaveJPG(surface.get(), path.c_str(), Quality)
                                   : IMG_SavePNG(surface.get(), path.c_str())) == 0;
}

static const u8* multiplyByAlpha(Image& image) {
    std::vector<u8>& pixels = image.pixels;
    // Adding 127 rounds to the nearest: 100 at alpha 129 gives 13027 / 255 = 51, where plain
    // division gives 50.
    for (size_t i = 0; i + 3 < pixels.size(); i += 4) {
        const u32 alpha = pixels[i + 3];
        if (alpha == 255) continue;
        for (size_t part = i; part < i + 3; ++part) pixels[part] = (pixels[part] * alpha + 127) / 255;
    }
    return pixels.data();
}

static u32 upload(int width, int height, const void* pixels) {
    if (!gl::ready) return 0;
    GLuint id = 0;
    glGenTextures(1, &id);
    glBindTexture(GL_TEXTURE_2D, id);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    return id;
}

Texture::Texture(u32 id, int width, int height, Size contentSize)
    : m_id(id), m_width(width), m_height(height), m_contentSize(contentSize) {
    s_bytes += size_t(width) * height * 4;
}

// Null pixels reserve the storage but leave its content undefined; createTarget() passes zeros
// instead.
Texture::Texture(int width, int height) : Texture(upload(width, height, nullptr), width, height, Size(width, height)) {}

// Adds nothing to s_bytes, as the sheet has counted these pixels already. The destructor makes the
// same distinction by m_sheet.
Texture::Texture(Texture* sheet, Point place, int width, int height)
    : m_width(width), m_height(height), m_contentSize(width, height), m_sheet(sheet), m_place(place) {}

// Nothing is seen of a lost texture until it is filled again.
u32 Texture::id() {
    if (isLost()) {
        // Without pixels from keepTargets() m_kept is empty, and resize() makes it transparent
        // black.
        m_kept.resize(size_t(m_width) * m_height * 4);
        m_id = upload(m_width, m_height, m_kept.data());
        m_kept = {};
    }
    return m_id;
}

void Texture::fill(Image image) { m_id = upload(m_width, m_height, multiplyByAlpha(image)); }

void Texture::write(Image image, int x, int y) {
    if (!id()) return;
    glBindTexture(GL_TEXTURE_2D, m_id);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE,
                    multiplyByAlpha(image));
}

Texture* Texture::create(Image image) {
    const u32 id = gl::ready ? upload(image.width, image.height, multiplyByAlpha(image)) : 0;
    return autorelease(new Texture(id, image.width, image.height, Size(image.width, image.height)));
}

// The set owns nothing: the destructor takes each texture out. It is never destroyed itself, so
// that textures which die at exit still find it.
static std::set<Texture*>& targets() {
    static auto* all = new std::set<Texture*>;
    return *all;
}

Texture* Texture::createTarget(int width, int height) {
    const std::vector<u8> empty(gl::ready ? size_t(width) * height * 4 : 0);
    auto* target = new Texture(upload(width, height, empty.data()), width, height, Size(width, height));
    targets().insert(target);
    return autorelease(target);
}

// Must run while the context still exists. The pixels come back in the row order that upload()
// takes, and go up again without multiplyByAlpha().
void Texture::keepTargets() {
    if (!gl::ready) return;
    GLuint frameBuffer = 0;
    glGenFramebuffers(1, &frameBuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
    for (Texture* target : targets()) {
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, target->id(), 0);
        target->m_kept.resize(size_t(target->m_width) * target->m_height * 4);
        glReadPixels(0, 0, target->m_width, target->m_height, GL_RGBA, GL_UNSIGNED_BYTE, target->m_kept.data());
    }
    // Deleting the bound framebuffer also resets the binding to 0.
    glDeleteFramebuffers(1, &frameBuffer);
}

// id() uploads the kept pixels of a lost target. If the context survived, only the copy is
// dropped.
void Texture::restoreTargets() {
    for (Texture* target : targets()) {
        target->id();
        target->m_kept = {};
    }
}

Texture::~Texture() {
    targets().erase(this);
    if (!m_sheet) s_bytes -= size_t(m_width) * m_height * 4;
    if (const GLuint id = m_id) glDeleteTextures(1, &id);
}

void Texture::setNearest(bool nearest) {
    if (!m_id) return;
    glBindTexture(GL_TEXTURE_2D, m_id);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, nearest ? GL_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, nearest ? GL_NEAREST : GL_LINEAR);
}

TextureCache* TextureCache::instance() {
    static auto* cache = new TextureCache;
    return cache;
}

// Looks by name first and then by full path, so that two names of one file share a texture.
Texture* TextureCache::load(const std::string& name) {
    if (Texture* texture = held(name)) return texture;
    const std::string path = Files::instance()->fullPath(name);
    // This makes an empty entry, which has to go again if the picture can't be read: reload() and
    // removeUnused() expect no null textures.
    Ptr<Texture>& texture = m_textures[path];
    if (!texture) {
        Image image;
        // Without a display, sizes are enough.
        const bool isRead = gl::ready ? image.readFile(path) : image.readSize(path);
        if (!isRead) return m_textures.erase(path), nullptr;
        Texture* shared = PictureSheet::add(image);
        texture = shared ? shared : Texture::create(std::move(image));
    }
    const int changes = Files::instance()->searchPathChanges();
    // With other search paths a name may mean another file. The textures themselves stay, as they
    // are filed by path.
    if (m_namesFrom != changes) m_names.clear();
    m_namesFrom = changes;
    return m_names[name] = texture;
}

Texture* TextureCache::held(const std::string& name) const {
    if (m_namesFrom != Files::instance()->searchPathChanges()) return nullptr;
    const auto found = m_names.find(name);
    return found == m_names.end() ? nullptr : found->second;
}

// Unused textures go first, to save reading them. A picture whose size has changed is passed over,
// because Texture::fill() uploads with the old width and height.
void TextureCache::reload() {
    removeUnused();
    for (const auto& [path, texture] : m_textures) {
        Image image;
        const bool isRead = image.readFile(path) && Size(image.width, image.height) == texture->getContentSize();
        if (isRead) texture->fill(std::move(image));
    }
}

void TextureCache::removeUnused() {
    const auto isUnused = [](const auto& entry) { return entry.second->references() == 1; };
    // Names go first: they are plain pointers, which would dangle once m_textures gives up the
    // last reference.
    std::erase_if(m_names, isUnused);
    std::erase_if(m_textures, isUnused);
}

}  // namespace engine
