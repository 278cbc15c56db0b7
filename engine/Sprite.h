#pragma once
#include "engine/Node.h"
#include "engine/Renderer.h"
#include "engine/Texture.h"

namespace engine {

// A picture on a sheet. Holds one reference on the sheet's texture.
class SpriteFrame : public Ref {
  public:
    static SpriteFrame* create(Texture* texture, Rect rect);
    static SpriteFrame* create(Texture* texture, Rect rect, bool rotated, Point offset, Size originalSize);

    Texture* getTexture() const { return m_texture; }
    Rect getRect() const { return m_rect; }
    bool isRotated() const { return m_rotated; }
    Point getOffset() const { return m_offset; }
    void setOffset(Point offset) { m_offset = offset; }
    Size getOriginalSize() const { return m_originalSize; }

  private:
    Ptr<Texture> m_texture;
    Rect m_rect;
    bool m_rotated = false;
    Point m_offset;
    Size m_originalSize;
};

class SpriteFrameCache {
  public:
    static SpriteFrameCache* instance();
    // The sheet file names the texture, or else the texture lies beside it under the same name.
    void addSheet(const std::string& file, const std::string& textureFile = "");
    SpriteFrame* find(const std::string& name) const;
    void removeSheet(const std::string& file);
    void removeUnused();

  private:
    std::unordered_map<std::string, Ptr<SpriteFrame>> m_frames;
    std::map<std::string, std::vector<std::string>> m_sheets;
};

// A picture, or part of one. If the file or frame is missing, the sprite is empty. Holds one reference on its texture.
class Sprite : public Node {
  public:
    Sprite();
    static Sprite* create();
    static Sprite* create(const std::string& file);
    static Sprite* create(const std::string& file, Rect rect);
    static Sprite* create(Texture* texture);
    static Sprite* create(Texture* texture, Rect rect);
    static Sprite* create(SpriteFrame* frame);
    static Sprite* createWithFrameName(const std::string& name);

    virtual void setTexture(Texture* texture);  // keeps the part of the texture that is shown
    Texture* getTexture() const { return m_texture; }
    virtual void setTextureRect(Rect rect);  // also sets the sprite's size
    virtual void setTextureRect(Rect rect, bool rotated, Size untrimmedSize);
    Rect getTextureRect() const { return m_rect; }
    virtual void setFrame(SpriteFrame* frame);
    void setBlend(Blend blend) { m_blend = blend; }
    Blend getBlend() const { return m_blend; }
    void setFlipX(bool flip);
    void setFlipY(bool flip);

    void draw(Renderer& renderer) override;
    Quad corners(const Affine& world);  // the corners as they are drawn under this transform
    void updateDisplayedColor(Color parentColor) override;
    void updateDisplayedOpacity(u8 parentOpacity) override;
    void setOpacityModifiesColor(bool modifies) override;

  protected:
    Ptr<Texture> m_texture;
    Rect m_rect;
    Point m_offset;  // place of a trimmed frame inside its untrimmed size
    bool m_rotated = false, m_flipX = false, m_flipY = false;
    Blend m_blend;

  private:
    void updateShape();
    void updateTint();
    void write(Quad& quad, const Parallelogram& place) const;
    Size m_untrimmedSize;
    Rect m_shape;                           // the drawn rectangle, in the node's space
    std::array<Point, 4> m_textureCorners;  // from 0 to 1
    std::array<u8, 4> m_tint;
    bool m_shapeDirty = true;
};

// A parent of sprites with one texture. They use its blending and shader. The capacity is only a first guess.
class SpriteBatch : public Node {
  public:
    static SpriteBatch* create(const std::string& file, int capacity = 29);  // null if there is no such picture
    static SpriteBatch* create(Texture* texture, int capacity = 29);
    Texture* getTexture() const { return m_texture; }
    void setTexture(Texture* texture) { m_texture = texture; }
    void setBlend(Blend blend);
    void setShader(Shader* shader) override;
    void addChild(Node* child, int z, int tag) override;
    using Node::addChild;

  protected:
    Ptr<Texture> m_texture;

  private:
    std::optional<Blend> m_blend;
};

// A picture whose corners keep their size while the rest stretches. Its nine slices are child sprites.
class NineSlice : public Node {
  public:
    static NineSlice* create();
    // `capInsets`: distances from the picture's edges, y from the top.
    static NineSlice* create(const std::string& file, Rect capInsets = {});
    static NineSlice* createWithFrameName(const std::string& name, Rect capInsets = {});
    NineSlice();
    bool initWithFile(const std::string& file, Rect capInsets = {});
    bool initWithFrame(SpriteFrame* frame, Rect capInsets = {});
    bool initWithFrameName(const std::string& name, Rect capInsets = {});
    Size getOriginalSize() const { return m_originalSize; }
    void setContentSize(Size size) override;

  private:
    void layOut();
    std::array<Sprite*, 9> m_slices = {};  // from the upper left to the lower right
    Size m_originalSize;
};

// A sector of a sprite, which grows clockwise from the top.
class ProgressTimer : public Node {
  public:
    ProgressTimer();
    static ProgressTimer* create(Sprite* sprite);
    void setPercentage(float percentage);  // 0 to 100
    float getPercentage() const { return m_percentage; }
    void setReverse(bool reverse) { m_reverse = reverse; }
    void setSprite(Sprite* sprite);
    void updateDisplayedOpacity(u8 parentOpacity) override;  // the sprite fades with this node
    void draw(Renderer& renderer) override;

  private:
    Ptr<Sprite> m_sprite;
    float m_percentage = 0;
    bool m_reverse = false;
};

}  // namespace engine
