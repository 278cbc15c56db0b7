#pragma once
#include "engine/Geometry.h"
#include "engine/GlName.h"
#include "engine/Ref.h"

namespace engine {

// A picture's pixels in main memory: RGBA, not multiplied by alpha, rows from the top.
struct Image {
    int width = 0, height = 0;
    std::vector<u8> pixels;

    // The content tells the format: png, jpg, bmp or gif. False leaves the image empty.
    bool read(const void* data, size_t size);
    bool readFile(const std::string& name);
    bool readSize(const std::string& name);     // reads only the size, if the format allows that
    bool write(const std::string& path) const;  // ".jpg": as JPEG; other names: as PNG
};

// A picture that the graphics chip can draw. Without a surface (as in most tests) it only knows its size.
class Texture : public Ref {
  public:
    static Texture* create(Image image);                  // autoreleased
    static Texture* createTarget(int width, int height);  // an empty texture to draw into; its first row is the lowest
    ~Texture() override;

    int width() const { return m_width; }
    int height() const { return m_height; }
    Size getContentSize() const { return m_contentSize; }
    void setNearest(bool nearest);  // true: hard pixel edges when scaled
    u32 id();
    bool isLost() const { return m_id.isLost(); }  // true if the pixels went with their OpenGL context
    static size_t bytes() { return s_bytes; }      // that all textures take

    // No file has what was drawn into textures. Main memory keeps it while the game is in the background, as the
    // context may be gone when the player returns.
    static void keepTargets();
    static void restoreTargets();

    // The texture that holds the pixels: this one, or a sheet that several pictures share.
    Texture* sheet() { return m_sheet ? m_sheet.get() : this; }
    Point onSheet(Point pixel) const {  // in parts of the sheet, from 0 to 1
        const Texture& sheet = m_sheet ? *m_sheet : *this;
        return {(m_place.x + pixel.x) / sheet.m_width, (m_place.y + pixel.y) / sheet.m_height};
    }

  protected:
    Texture(int width, int height);  // an empty texture
    Texture(Texture* sheet, Point place, int width, int height);
    virtual void fill(Image image);  // replaces lost pixels
    void write(Image image, int x, int y);

  private:
    friend class TextureCache;
    Texture(u32 id, int width, int height, Size contentSize);
    gl::Name m_id;
    int m_width, m_height;
    Size m_contentSize;
    Ptr<Texture> m_sheet;
    Point m_place;
    std::vector<u8> m_kept;  // the pixels of a target
    static inline size_t s_bytes = 0;
};

// The textures in memory. Each is loaded once, and the cache holds one reference on it.
class TextureCache {
  public:
    static TextureCache* instance();
    Texture* load(const std::string& name);        // null if there is no such picture
    Texture* held(const std::string& name) const;  // a texture loaded by exactly this name; doesn't look for the file
    void removeUnused();                           // fast, since it runs whenever a screen closes
    void reload();                                 // reads the pictures again for a new OpenGL context
    size_t size() const { return m_textures.size(); }

  private:
    std::unordered_map<std::string, Ptr<Texture>> m_textures;  // by path
    std::unordered_map<std::string, Texture*> m_names;
    int m_namesFrom = 0;  // Files::searchPathChanges() when the names were found
};

}  // namespace engine
