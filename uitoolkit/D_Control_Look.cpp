/*
 * Builds and places what shows on and around a control: its stretchable background, a covering
 * picture, UI effects, scale and position. The setters store file, caps, colour and grey state;
 * reloadBackImg builds the background node from them, and releaseBackImg drops only that node, so
 * a hidden control can give up its picture and get it back. Effects are kept as handles by index,
 * with -1 for a free place.
 */
#include "Classes/Logic/Tools/ColorUtils.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "engine/Director.h"
#include "engine/Targets.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_UI.h"
#include "uitoolkit/Picture.h"
#include "xml/XmlRow.h"

using namespace engine;

bool D_Control::_canBuild() const { return !g_bUiInit && m_showTextured && IsVisibleEx(); }

// An empty file or Img_None leaves the present picture in place. The old node has to go first,
// because reloadBackImg builds nothing while one exists.
void D_Control::SetBackground(D_CtrlImgType type, const std::string& file) {
    if (type == Img_None || file.empty()) return;
    m_backgroundType = type;
    m_backgroundFile = file;
    m_gray = false;  // a new picture isn't grey
    releaseBackImg();
    reloadBackImg();
}

// After type and file, four more parts give the whole inset rectangle, two more give the edges'
// width and height, and other counts choose AllButMiddle. The caps are set first because
// SetBackground may build the picture at once.
void D_Control::SetBackgroundEX(const std::vector<std::string>& parts) {
    const auto part = [&](size_t i) -> float { return i < parts.size() ? XmlValue{parts[i].c_str()} : XmlValue{}; };
    m_caps.rect = Rect(part(2), part(3), part(4), part(5));
    m_caps.kind = parts.size() == 6 ? Caps::Given : parts.size() == 4 ? Caps::Edges : Caps::AllButMiddle;
    if (parts.size() > 1) SetBackground(D_CtrlImgType(atoi(parts[0].c_str())), parts[1]);
}

Rect D_Control::_capInsets(Size picture) const {
    float x = m_caps.rect.minX(), y = m_caps.rect.minY();
    switch (m_caps.kind) {
        case Caps::None:
            return {};
        case Caps::Given:
            return m_caps.rect;
        case Caps::Edges:
            break;
        // A picture 60 wide on a control 100 wide at scale 1 gives x = 29 and a stretch of 60 - 58
        // = 2. On a control 40 wide x is 19, so both edges still fit.
        case Caps::AllButMiddle:  // two points in the middle stretch
            const Size size = getContentSize() / D_UI::m_pThis->GetFixedScale();
            x = std::min(picture.width, size.width) / 2 - 1;
            y = std::min(picture.height, size.height) / 2 - 1;
    }
    return {x, y, picture.width - 2 * x, picture.height - 2 * y};
}

void D_Control::reloadBackImg() {
    if (m_background || !m_showBackground || m_backgroundFile.empty() || !_canBuild()) return;
    SpriteFrame* picture = FindPicture(m_backgroundType, m_backgroundFile, this);
    if (!picture) return;
    m_background = NineSlice::create();
    m_background->initWithFrame(picture, _capInsets(picture->getOriginalSize()));
    m_background->setAnchor({});
    m_background->setColor(m_backgroundColor);
    _resetBackgroundSize();
    addChild(m_background, -1);
    if (m_gray) _grayBackground();
}

void D_Control::releaseBackImg() {
    removeChild(m_background);
    m_background = nullptr;
}

// The background is laid out in design points and drawn at the screen's scale, so that its edges keep their
// proportions.
void D_Control::_resetBackgroundSize() {
    if (!m_background) return;
    const float scale = D_UI::m_pThis->GetFixedScale();
    // At scale 2, a control 200 wide gets a background 100 wide, drawn at twice its size.
    m_background->setContentSize(getContentSize() / scale);
    m_background->setScale(scale);
}

void D_Control::SetBackgroundColor(Color color) {
    m_backgroundColor = color;
    if (m_background) m_background->setColor(color);
    // A picture without a ground takes the colour itself.
    if (m_backgroundFile.empty() && (m_kind == Kind_Image || m_kind == Kind_ResImage)) Node::setColor(color);
}

void D_Control::ShowBackground(bool show) {
    if (show == m_showBackground) return;
    m_showBackground = show;
    show ? reloadBackImg() : releaseBackImg();
}

void D_Control::SetGray(bool gray) {
    if (gray == m_gray) return;
    // Without a background the flag is only remembered; reloadBackImg applies it to the new
    // slices.
    m_gray = gray;
    if (m_background) _grayBackground();
}

void D_Control::_grayBackground() {
    for (Node* slice : m_background->getChildren())
        m_gray ? ColorUtils::AddColorGray(slice) : ColorUtils::RemoveColorGray(slice);
}

// The cover is a still picture: later changes of the control don't show in it, and a second call
// with the same kind does nothing, even for another z.
void D_Control::_cover(CoverKind kind, int z) {
    if (m_coverKind == kind) return;
    // The old cover would otherwise be drawn into the new picture.
    RemoveCoveringLayer();
    RenderTexture* target = RenderTexture::create(_width(), _height());
    target->beginWithClear(0, 0, 0, 0);
    // The inverse transform cancels the control's own position, scale and rotation, so that it is
    // drawn from the target's origin.
    visit(Director::instance()->renderer(), nodeToParent().inverse());
    target->end();

    m_cover = Sprite::create(target->getTexture());
    m_cover->setPosition(_width() / 2.f, _height() / 2.f);
    m_cover->setScaleY(-1);
    if (kind == Cover_Black)
        m_cover->setColor({123, 123, 123});
    else
        ColorUtils::AddColorGray(m_cover);
    addChild(m_cover, z);
    m_coverKind = kind;
}

void D_Control::RemoveCoveringLayer() {
    m_coverKind = Cover_None;
    removeChild(m_cover);
    m_cover = nullptr;
}

void D_Control::SetScaleFixed(double scale) {
    m_scaleFixed = scale;
    setScale(float(scale));
}

int D_Control::PlayUIEffect(int id, int index, Node* container, Handler<void(int)> done, int status, Node* anchor) {
    StopUIEffectIndex(index);
    const int handle = UIEffectPlayer::GetInstance()->PlayEffect(id, this, container, done, status, anchor);
    setEffectTag(handle, index);
    return handle;
}

void D_Control::PlayUIEffect(const std::vector<u16>& ids) {
    StopUIEffect();
    for (size_t i = 0; i < ids.size(); ++i) PlayUIEffect(ids[i], int(i));
}

void D_Control::StopUIEffect(int silent) {
    // The list is emptied before the first stop, so an effect started meanwhile goes into a new
    // list and this loop doesn't touch it.
    for (int handle : std::exchange(m_effects, {}))
        if (handle != -1) UIEffectPlayer::GetInstance()->StopEffect(handle, silent);
}

void D_Control::StopUIEffectTag(int handle) {
    // An unknown handle gives the index past the end, which StopUIEffectIndex ignores.
    StopUIEffectIndex(std::find(m_effects.begin(), m_effects.end(), handle) - m_effects.begin());
}

void D_Control::StopUIEffectIndex(size_t index) {
    if (getEffectTag(index) == -1) return;
    UIEffectPlayer::GetInstance()->StopEffect(std::exchange(m_effects[index], -1));
}

void D_Control::setEffectTag(int handle, size_t index) {
    if (index >= m_effects.size()) m_effects.resize(index + 1, -1);
    m_effects[index] = handle;
}

int D_Control::getEffectTag(size_t index) const { return index < m_effects.size() ? m_effects[index] : -1; }

void D_Control::ResetEffectTags(const std::vector<u16>& ids, bool play) {
    if (!m_effectIds.empty()) StopUIEffect();
    m_effectIds = ids;
    if (play && !ids.empty()) PlayUIEffect(ids);
}

void D_Control::SetRotationLike(const Node* node) {
    setRotationX(node->getRotationX());
    setRotationY(node->getRotationY());
}

void D_Control::Center() {
    if (!m_canvas) return;
    if (layout.centring & 1) setPositionX((m_canvas->getContentSize().width - _width()) / 2);
    if (layout.centring & 2) setPositionY((m_canvas->getContentSize().height - _height()) / 2);
}

void D_Control::TopLeft(float x, float y) {
    // On a canvas 300 wide, a control 100 wide with x = -10 goes to 190 and ends 10 points before
    // the right edge.
    if (m_canvas) setPosition(x + m_canvas->_width() - _width(), y + m_canvas->_height() - _height());
}

void D_Control::TopRight(float x, float y) {
    if (m_canvas) setPosition(x, y + m_canvas->_height() - _height());
}

void D_Control::setContentSize(Size size) {
    // The size has to be stored first, since both calls below read it.
    Node::setContentSize(size);
    _resetBackgroundSize();
    Center();
}

void D_Control::_copyBackground(const D_Control* source) {
    m_caps = source->m_caps;
    // The caps come before this call because it may build the picture, the colour after it because
    // SetBackgroundColor checks the file name. A source without a picture leaves the copy's own.
    SetBackground(source->GetBackgoundImgType(), source->GetBackgroundFile());
    SetBackgroundColor(source->m_backgroundColor);
}

void D_Control::AttributeClone(D_Control* source) {
    if (!source) return;
    _copyBackground(source);
    SetZoomEnable(source->m_zoomEnable);
    SetTouchEnable(source->m_touchEnable);
    setTag(source->getTag());
    setPosition(source->getPosition());
    setZ(source->getZ());
    SetRotationLike(source);
    layout = source->layout;
    setRectTouch(source->m_rectTouch);
    m_scaleFixed = source->m_scaleFixed;  // no SetScaleFixed(): the children have been copied with their scale
    setScale(float(m_scaleFixed));
}
