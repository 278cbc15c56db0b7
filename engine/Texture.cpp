#include "engine/Texture.h"

#include "engine/Files.h"

namespace engine {

bool Image::read(const void*, size_t) { return false; }
bool Image::readFile(const std::string& name) {
    const auto data = Files::instance()->read(name);
    return data && read(data->data(), data->size());
}
bool Image::writePng(const std::string&) const { return false; }

Texture* Texture::create(const Image& image) {
    auto* texture = new Texture;
    texture->m_width = image.width;
    texture->m_height = image.height;
    texture->m_contentSize = Size(image.width, image.height);
    return autorelease(texture);
}
Texture* Texture::createRgb(const void*, int width, int height, Size contentSize) {
    Texture* texture = createTarget(width, height);
    texture->m_contentSize = contentSize;
    return texture;
}
Texture* Texture::createTarget(int width, int height) { return create(Image{width, height, {}}); }
Texture::~Texture() = default;
void Texture::setNearest(bool) {}

TextureCache* TextureCache::instance() {
    static auto* cache = new TextureCache;
    return cache;
}
Texture* TextureCache::load(const std::string& name) { return find(name); }
Texture* TextureCache::find(const std::string&) const { return nullptr; }
void TextureCache::remove(const std::string&) {}
void TextureCache::remove(Texture*) {}
void TextureCache::removeUnused() {}
void TextureCache::removeAll() { m_textures.clear(); }

}  // namespace engine
