/*
 * Shows one picture in a control and keeps its type and name apart from the sprite, so that the
 * sprite can be dropped and built again. Setting a named picture drops the old sprite, then builds
 * at once or leaves that to reloadTexture; a build ends in _show, which creates the sprite, fits
 * it to the control and paints it. Type Img_None marks a cleared picture or one made from a
 * texture, which has no name to be rebuilt from. An icon that must be downloaded shows a
 * placeholder until refreshTexture sets it anew. Animation frames go through the same SetImage.
 */
#include "uitoolkit/D_Image.h"

#include "Classes/Logic/Tools/ColorUtils.h"
#include "engine/Files.h"
#include "engine/Sprite.h"
#include "localdata/DownloadResources.h"
#include "uitoolkit/Picture.h"

using namespace engine;

constexpr float PressedScale = 0.85f;
constexpr D_ImgSizeMode Size_Cover{3};  // for the ground of a full screen: its edges may lie outside the window
constexpr const char* Placeholder = "ui/res/button/help_83_95.png";

D_Image::D_Image(D_ControlKind kind, int width, int height) : D_Control(kind, width, height) {
    Node::setCascadeOpacity(true);
}

D_Image::~D_Image() {
    // The downloader was given this object's address, so it must forget it before the object is
    // gone.
    if (m_awaitsDownload) DownloadResources::m_pThis->ResetSetImage(this);
}

// The copy builds a sprite of its own from type and name, so these must be copied before
// reloadTexture. A picture made from a texture has neither to offer and isn't carried over.
D_Control* D_Image::Clone() {
    auto* copy = autorelease(new D_Image(_width(), _height()));
    copy->m_type = m_type;
    copy->m_name = m_name;
    copy->m_fromWritablePath = m_fromWritablePath;
    copy->m_sizeMode = m_sizeMode;
    copy->m_blendType = m_blendType;
    copy->m_cover = m_cover;
    copy->AttributeClone(this);
    copy->setOpacity(getOpacity());
    copy->Node::setColor(getColor());  // its ground has a tint of its own
    copy->reloadTexture();
    return copy;
}

void D_Image::SetImage(D_CtrlImgType type, const std::string& name) {
    // The same picture isn't rebuilt, it only loses its grey. The name outlives a picture set from
    // a texture, hence the test of the type: without it, asking for the old name again would leave
    // the texture on show.
    if (m_sprite && m_type != Img_None && name == m_name) return SetGray(false);
    _drop();
    m_gray = false;
    m_type = type;
    m_name = name;
    m_fromWritablePath = false;
    // A control that keeps its texture builds right away. Others wait until they can be built, and
    // reloadTexture then catches up.
    if (!m_releaseTexture || _canBuild()) _build();
}

void D_Image::SetImageFromWriteablePath(const std::string& path) {
    _drop();
    m_gray = false;
    m_type = Img_File;
    m_name = path;
    m_fromWritablePath = true;
    if (_canBuild()) _build();
}

void D_Image::SetImage(const Image& image) { SetImage(Texture::create(image)); }

void D_Image::SetImage(Texture* texture) {
    if (!texture) return;
    _drop();
    m_type = Img_None;
    _show(SpriteFrame::create(texture, Rect({}, texture->getContentSize())));
}

void D_Image::ClearImage() {
    _drop();
    m_type = Img_None;
    m_name.clear();
    m_gray = false;
    setOpacity(255);
}

void D_Image::_drop() {
    if (std::exchange(m_awaitsDownload, false)) DownloadResources::m_pThis->ResetSetImage(this);
    removeChild(std::exchange(m_sprite, nullptr));
}

void D_Image::_build() {
    if (!m_name.empty() && !m_sprite) _show(_findPicture());
}

// Pictures of heroes have moved to another folder. Other icons are downloaded when they are first shown.
SpriteFrame* D_Image::_findPicture() {
    std::string file = m_name;
    if (m_type == Img_File && !m_fromWritablePath && file.find("icon/") != file.npos && PictureFile(file).empty()) {
        DownloadResources* downloads = DownloadResources::m_pThis;
        if (const size_t hero = file.find("hero/"); hero != file.npos) {
            // This changes m_name itself: "icon/hero/1.png" becomes "icon/heronew/1.png". The new
            // name no longer contains "hero/", so a later build doesn't replace it twice.
            file = m_name.replace(hero, strlen("hero"), "heronew");
        } else if (downloads->ChkFileExist(file)) {
            file = Files::instance()->getWritablePath() + file;
        } else {
            downloads->AddDownload(file, this);
            m_awaitsDownload = true;
            file = Placeholder;
        }
    }
    return FindPicture(m_type, file, this);
}

void D_Image::_show(SpriteFrame* picture) {
    m_sprite = Sprite::create(picture);
    // Kept because SetImageRect later narrows the sprite's own rectangle, while scales and parts
    // are worked out from the whole picture.
    m_wholePicture = m_sprite->getTextureRect();
    m_sprite->setAnchor({});
    addChild(m_sprite);
    _setSizeMode();
    _paint();
}

void D_Image::_paint() {
    if (!m_sprite) return;
    constexpr Blend blends[] = {
        {Blend::OneMinusSourceAlpha, Blend::One}, {Blend::One, Blend::One}, {Blend::Zero, Blend::OneMinusSourceAlpha}};
    // The initial -1 and numbers past the table leave the sprite's blending as it is.
    if (m_blendType >= 0 && size_t(m_blendType) < std::size(blends)) m_sprite->setBlend(blends[m_blendType]);
    m_sprite->setColor(getColor());
    // A colour cover wins over grey; grey shows only while the cover is off.
    if (m_cover.on == 1)
        ColorUtils::AddColorCover(m_sprite, m_cover.red / 255.f, m_cover.green / 255.f, m_cover.blue / 255.f);
    else if (m_gray)
        ColorUtils::AddColorGray(m_sprite);
    else
        ColorUtils::RemoveColorGray(m_sprite);
}

void D_Image::_setSizeMode() {
    if (!m_sprite) return;
    const Size picture = m_wholePicture.size;
    // An empty picture would lead to a division by zero below.
    if (!picture.width || !picture.height) return;
    const float x = _width() / picture.width, y = _height() / picture.height, least = std::min(x, y);
    const float most = std::max(x, y);
    // For a control of 100x50 and a picture of 200x200, x is 0.5 and y is 0.25. Fit takes 0.25 and
    // puts 50x50 at (25, 0), cover takes 0.5 and puts 100x100 at (0, -25), and stretch uses both
    // scales to fill the control.
    m_fit = m_sizeMode == Size_Fit       ? Point(least, least)
            : m_sizeMode == Size_Cover   ? Point(most, most)
            : m_sizeMode == Size_Stretch ? Point(x, y)
                                         : Point(1, 1);
    m_sprite->setScaleX(m_fit.x);
    m_sprite->setScaleY(m_fit.y);
    m_sprite->setPosition((_width() - picture.width * m_fit.x) / 2, (_height() - picture.height * m_fit.y) / 2);
}

void D_Image::SetSizeMode(D_ImgSizeMode mode) {
    m_sizeMode = mode;
    _setSizeMode();
}

void D_Image::SetBlendType(int type) {
    if (type >= 0) m_blendType = type;
    _paint();
}

void D_Image::SetColorCover(D_ImageColor cover) {
    m_cover = cover;
    _paint();
}

void D_Image::SetGray(bool gray) {
    D_Control::SetGray(gray);
    _paint();
}

void D_Image::setColor(Color color) {
    Node::setColor(color);
    SetBackgroundColor(color);
    _paint();
}

// A rectangle of less height keeps the lower part of the picture.
void D_Image::SetImageRect(Rect rect) {
    SetReleaseTexture(false);  // a picture that is built again would be whole
    _build();
    if (!m_sprite || !_width() || !_height()) return;
    const Rect whole = m_wholePicture;
    // With a control 100 high and a picture 200 high, a rectangle 25 high gives part 0.25 and
    // height 50, so top is 150. The rectangle's own y counts only at full height; its x is added
    // in the picture's units, unscaled.
    const float part = rect.size.height / _height(), height = part * whole.size.height;
    const float top = part == 1 ? rect.origin.y : whole.size.height - height;
    m_sprite->setTextureRect(
        Rect(whole.origin + Point(rect.origin.x, top), Size(rect.size.width / _width() * whole.size.width, height)));
}

void D_Image::releaseTexture() {
    // A picture without a type couldn't be built again, so it stays.
    if (!m_releaseTexture || m_type == Img_None || !m_sprite) return;
    D_Control::releaseTexture();
    _drop();
}

void D_Image::reloadTexture() {
    if (!_canBuild()) return;
    D_Control::reloadTexture();
    if (m_type != Img_None) _build();
}

void D_Image::refreshTexture() {
    // The download is over, so the flag is cleared first to keep _drop from cancelling it.
    // Emptying the name gets past the test for an unchanged picture in SetImage, which would
    // otherwise keep the placeholder. SetImage also ends the grey, so that is put back afterwards.
    m_awaitsDownload = false;
    const bool gray = m_gray;
    SetImage(Img_File, std::exchange(m_name, ""));
    SetGray(gray);
}

void D_Image::PlayAnim(D_Handler done, int loops) {
    // A call during a running animation is ignored, and its handler is never stored.
    if (m_frames.empty() || m_frame != NotPlaying) return;
    m_frame = m_loopsPlayed = 0;
    m_loops = loops;
    m_animDone = done;
    m_beforeAnim = {m_type, m_name};
    schedule({this, &D_Image::_playAnimFrame}, m_frameDelay);
}

void D_Image::_playAnimFrame(float) {
    if (m_frame != NotPlaying && size_t(m_frame) < m_frames.size()) {
        const auto& [type, name] = m_frames[m_frame++];
        return SetImage(type, name);
    }
    // The end of a loop takes a tick of its own: with 3 frames, ticks 1 to 3 show them, tick 4
    // counts the loop and tick 5 shows the first again. The last frame therefore stays for two
    // delays.
    m_frame = 0;
    if (m_loops <= 0 || ++m_loopsPlayed < m_loops) return;
    // Reset before the handler runs, so that the handler can start the next animation.
    m_frame = NotPlaying;
    unschedule({this, &D_Image::_playAnimFrame});
    SetImage(m_beforeAnim.first, m_beforeAnim.second);
    if (m_animDone) m_animDone(this);
}

void D_Image::onExit() {
    D_Control::onExit();
    m_frame = NotPlaying;
}

bool D_Image::checkAlphaTouch(Point location) {
    // True makes the touch methods treat the point as a miss. While transparency is ignored, which
    // is the default, the whole rectangle counts.
    return !m_ignoreTransparency && m_sprite && CheckAlphaTouch(location, m_sprite);
}

bool D_Image::onTouchBegan(Touch* touch) {
    if (!_isCanTouchBegan(touch)) return false;
    m_pressed = true;
    m_touchStart = touch->location;
    if (m_zoomEnable && m_sprite && !checkAlphaTouch(touch->location)) {
        // The pressed size starts from the fitted scale, not from the current one, so repeated
        // presses don't shrink the picture further. The new position keeps it centred.
        const Point scale = m_fit * PressedScale;
        const Size picture = m_sprite->getContentSize();
        m_sprite->setScaleX(scale.x);
        m_sprite->setScaleY(scale.y);
        m_sprite->setPosition((_width() - picture.width * scale.x) / 2, (_height() - picture.height * scale.y) / 2);
    }
    _touchDownEvt();
    _scheduleKeep();
    return true;
}

void D_Image::onTouchEnded(Touch* touch) {
    _unscheduleKeep();
    // The size is restored before the test of m_pressed, so the picture doesn't stay small when
    // that test ends the method.
    if (m_zoomEnable) _setSizeMode();
    if (!m_pressed) return;
    if (_isCanTouchBegan(touch) && !checkAlphaTouch(touch->location) && !_touchUpEvt()) _touchCancelEvt();
    if (!IsTouchInRectEx(touch)) _touchUpOutEvt();
    m_pressed = false;
}
