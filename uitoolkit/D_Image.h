#pragma once
#include "uitoolkit/D_Control.h"

namespace engine {
struct Image;
class SpriteFrame;
class Texture;
}  // namespace engine

struct D_ImageColor {
    u8 red = 255, green = 255, blue = 255, on = 0;
    bool operator==(const D_ImageColor&) const = default;
};

// A picture, built when it can be seen. Icons that aren't installed show a placeholder while they are downloaded.
class D_Image : public D_Control {
  public:
    D_Image(int width, int height) : D_Image(Kind_Image, width, height) {}
    ~D_Image() override;
    D_Control* Clone() override;

    void SetImage(D_CtrlImgType type, const std::string& name);
    void SetImage(const std::string& file) { SetImage(Img_File, file); }
    void SetImage(const engine::Image& image);
    void SetImage(engine::Texture* texture);
    void SetImageFromWriteablePath(const std::string& path);
    void ClearImage();
    engine::Sprite* GetImage() const { return m_sprite; }
    D_CtrlImgType GetImageType() const { return m_type; }
    const std::string& GetImageName() const { return m_name; }

    void SetSizeMode(D_ImgSizeMode mode);
    D_ImgSizeMode GetSizeMode() const { return m_sizeMode; }
    void SetBlendType(int type);  // 0 inverts, 1 adds, 2 erases
    int GetBlendType() const { return m_blendType; }
    void SetColorCover(D_ImageColor cover);  // fills the picture's shape with one colour
    void SetImageRect(engine::Rect rect);    // shows only a part of the picture
    void SetGray(bool gray) override;

    void AppendAnimFrame(D_CtrlImgType type, const std::string& name) { m_frames.emplace_back(type, name); }
    void SetAnimDelay(float seconds) { m_frameDelay = seconds; }
    void PlayAnim(D_Handler done = {}, int loops = 0);  // 0: for ever

    virtual void setAlphaTouch(bool ignoreTransparency) { m_ignoreTransparency = ignoreTransparency; }
    virtual void refreshTexture();  // called when the download has arrived
    virtual bool checkAlphaTouch(engine::Point location);

    void releaseTexture() override;
    void reloadTexture() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;

    void setCascadeOpacity(bool) override {}  // the picture always fades with the control
    void setColor(engine::Color color) override;

  protected:
    D_Image(D_ControlKind kind, int width, int height);
    void _setSizeMode();

    engine::Sprite* m_sprite = nullptr;

  private:
    void _build();
    void _show(engine::SpriteFrame* picture);
    void _drop();
    void _paint();
    engine::SpriteFrame* _findPicture();
    void _playAnimFrame(float);

    static constexpr int NotPlaying = -1;
    D_CtrlImgType m_type = Img_None;
    std::string m_name;
    bool m_fromWritablePath = false, m_ignoreTransparency = true, m_awaitsDownload = false;
    D_ImgSizeMode m_sizeMode = Size_Stretch;
    engine::Rect m_wholePicture;  // the picture's place in its texture
    engine::Point m_fit{1, 1};    // the scales that fit the picture into the control
    int m_blendType = -1;
    D_ImageColor m_cover;
    std::vector<std::pair<D_CtrlImgType, std::string>> m_frames;
    float m_frameDelay = 0;
    int m_frame = NotPlaying, m_loops = 0, m_loopsPlayed = 0;
    D_Handler m_animDone;
    std::pair<D_CtrlImgType, std::string> m_beforeAnim;
};
