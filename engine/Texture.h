#pragma once
#include "engine/Geometry.h"
#include "engine/Ref.h"

namespace engine {

// A picture's pixels in main memory: RGBA, not multiplied by alpha, rows from the top.
struct Image {
    int width = 0, height = 0;
    std::vector<u8> pixels;

    // The format is told by the content: png, jpg, bmp or gif. False leaves the image empty.
    bool read(const void* data, size_t size);
    bool readFile(const std::string& name);
    bool readSize(const std::string& name);  // leaves the pixels out, if the format allows
    bool write(const std::string& path) const;  // ".jpg", or else as PNG
};

// Pixels the graphics chip can draw. Without a surface (as in most tests) it knows its size and draws nothing.
class Texture : public Ref {
  public:
    static Texture* create(const Image& image);  // autoreleased
    static Texture* createRgb(const void* pixels, int width, int height, Size contentSize);
    static Texture* createTarget(int width, int height);  // empty, to draw into
    ~Texture() override;

    int width() const { return m_width; }
    int height() const { return m_height; }
    Size getContentSize() const { return m_contentSize; }
    void setContentSize(Size size) { m_contentSize = size; }
    void setNearest(bool nearest);  // true: hard pixel edges when scaled
    u32 id() const { return m_id; }
    bool isUpsideDown() const { return m_upsideDown; }  // drawn into, so the first row is the lowest

    // Where its pixels are: on itself, or on a sheet with others'.
    Texture* sheet() { return m_sheet ? m_sheet.get() : this; }
    Point onSheet(Point pixel) const {  // from 0 to 1
        const Texture& sheet = m_sheet ? *m_sheet : *this;
        return {(m_place.x + pixel.x) / sheet.m_width, (m_place.y + pixel.y) / sheet.m_height};
    }

  protected:
    Texture(int width, int height);  // empty
    Texture(Texture* sheet, Point place, int width, int height);
    void write(const Image& image, int x, int y);

  private:
    Texture(u32 id, int width, int height, Size contentSize);
    u32 m_id = 0;
    int m_width, m_height;
    Size m_contentSize;
    bool m_upsideDown = false;
    Ptr<Texture> m_sheet;
    Point m_place;
};

// Holds one reference on each texture it loaded.
class TextureCache {
  public:
    static TextureCache* instance();
    Texture* load(const std::string& name);  // null when there is no such picture
    Texture* find(const std::string& name) const;
    Texture* held(const std::string& name) const;  // loaded by just this name; doesn't look for the file
    void remove(const std::string& name);
    void remove(Texture* texture);
    void removeUnused();  // quick: called whenever a screen closes
    void removeAll();
    size_t size() const { return m_textures.size(); }

  private:
    std::unordered_map<std::string, Ptr<Texture>> m_textures;  // by path
    std::unordered_map<std::string, Texture*> m_names;
    int m_namesFrom = 0;  // the state of the search paths that they were found in
};

}  // namespace engine
