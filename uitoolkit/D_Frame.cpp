/*
 * Manages one window of the interface: a root canvas that holds the controls, and the layer on
 * which it is shown. SetVisible attaches the root to the layer or takes it off again, and hiding
 * also releases textures. Controls are found by dotted paths, with a cache for names that start
 * with '#'.
 */
#include "uitoolkit/D_Frame.h"

#include "Classes/UI/Common/FrameManager.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_Scale9Sprite.h"
#include "uitoolkit/LayoutReader.h"
#include "uitoolkit/Picture.h"

using namespace engine;

D_Frame::D_Frame(const std::string& name, int width, int height)
    : m_name(name),
      m_root(Ptr<D_Canvas>::take(new D_Canvas(width, height))),
      m_layer(D_UI::m_pThis->GetUILayer()),
      m_width(width),
      m_height(height) {
    m_root->SetName(name);
}

D_Frame::~D_Frame() { m_root->removeFromParent(); }

D_Frame* D_Frame::createWithFile(const std::string& path, int width, int height) {
    return LayoutReader::Read(path, width, height);
}

// The path "a.b.c" finds "a" here and asks it for "b.c"; "#a.b" starts from the cached or searched
// "#a". The result is null if the parent is missing or is neither a canvas nor a custom cell.
D_Control* D_Frame::GetControl(std::string_view path) {
    if (path.starts_with('#')) {
        const auto cached = m_cached.find(path);
        if (cached != m_cached.end()) return cached->second;
    }
    const size_t dot = path.find('.');
    if (path.starts_with('#') && dot == path.npos) return m_root->FindControl(path);
    if (dot == path.npos || dot == 0) return m_root->GetControl(path);
    D_Control* parent = GetControl(path.substr(0, dot));
    const bool holds = parent && (parent->GetKind() == Kind_Canvas || parent->GetKind() == Kind_Custom);
    return holds ? static_cast<D_Canvas*>(parent)->GetControl(path.substr(dot + 1)) : nullptr;
}

bool D_Frame::Append(D_Control* control, const std::string& name) {
    if (!m_root->Append(control, name)) return false;
    // Priority 0 is replaced by -2; other values stay as the control set them.
    if (control->GetEvtPriority() == 0) control->SetEvtPriority(-2);
    return true;
}

void D_Frame::RemoveControl(D_Control* control) {
    // Otherwise GetControl would go on returning the removed control for its cached '#' name.
    std::erase_if(m_cached, [&](const auto& entry) { return entry.second == control; });
    m_root->RemoveControl(control);
}

void D_Frame::AddCacheControl(const std::string& name, D_Control* control) {
    if (!control) control = GetControl(name);
    if (control) m_cached[name] = control;
}

void D_Frame::AddCacheControl(D_Control* control) {
    if (control) AddCacheControl(control->GetName(), control);
}

void D_Frame::AddEditControl(const std::string& name, D_EditBox* control) { m_edits[name] = control; }

void D_Frame::SetAllEditTouch(bool enable) {
    for (auto& [name, edit] : m_edits) edit->SetEditEnable(enable);
}

bool D_Frame::IsInheritCtrl(const D_Control* control) const {
    return std::any_of(m_inherited.begin(), m_inherited.end(),
                       [&](const Inherited& base) { return base.controls.contains(control); });
}

void D_Frame::SetLayer(Layer* layer) {
    m_root->removeFromParent();
    m_layer = layer;
    // A hidden frame only remembers the layer, and SetVisible(true) attaches the root to it.
    if (m_layer && m_shown) m_layer->addChild(m_root);
}

void D_Frame::SetVisible(bool visible) {
    if (!m_layer || visible == m_shown) return;
    m_shown = visible;
    m_root->setVisible(visible);
    if (visible) return m_layer->addChild(m_root);
    // The controls give up their textures before the caches are cleared below, so that these count
    // as unused.
    m_root->releaseTexture();
    m_root->removeFromParent();
    // The caches are left alone if this frame keeps its textures or while g_bDoShowFrame is set.
    if (!m_releaseTexture || g_bDoShowFrame) return;
    NodeManager::GetInstance()->ReleaseUnusedTexture(true);
    TextureCache::instance()->removeUnused();
}

void D_Frame::SetSize(int width, int height) {
    m_width = width;
    m_height = height;
    m_root->setContentSize(Size(width, height));
}

void D_Frame::SetPosition(Point position) { m_root->setPosition(position); }

void D_Frame::Center() {
    const Size window = D_UI::GetScreenSize();
    // A frame 800 wide in a window 960 wide goes to x = 80.
    SetPosition((window.width - m_width) / 2, (window.height - m_height) / 2);
}

void D_Frame::SetBackground(D_CtrlImgType type, const std::string& file, bool inherited) {
    // Img_None ends here, with the old picture taken away and nothing put in its place.
    m_root->removeChild(std::exchange(m_background, nullptr));
    if (type == Img_None) return;
    m_backgroundInherited = inherited;
    m_backgroundFile = file;
    m_backgroundType = type;
    m_background = autorelease(new D_Scale9Sprite);
    // The insets are read at this moment, which is why SetBackgroundEX sets them before it calls
    // this method.
    m_background->initWithFrame(FindPicture(type, m_backgroundFile, m_root), m_backgroundInsets);
    m_background->setAnchor({});
    m_background->setContentSize(Size(m_width, m_height));
    // A choice made with ShowBackground outlasts a change of picture.
    m_background->setVisible(m_backgroundVisible);
    m_root->addChild(m_background, -1);
}

void D_Frame::SetBackgroundEX(const std::vector<std::string>& parts, bool inherited) {
    const auto part = [&](size_t i) -> float { return i < parts.size() ? XmlValue{parts[i].c_str()} : XmlValue{}; };
    // at() throws std::out_of_range if type or file is missing, so callers must pass at least two
    // parts.
    const auto type = D_CtrlImgType(atoi(parts.at(0).c_str()));
    std::string file = parts.at(1);
    const SpriteFrame* picture = FindPicture(type, file, m_root);
    const Size size = picture ? picture->getOriginalSize() : Size();
    // Without given edges, a picture 100 wide on a frame 800 wide gets x = 49 and a stretch of 2
    // points; on a frame 60 wide, x is 29.
    const float x = parts.size() == 4 ? part(2) : std::min<float>(size.width, m_width) / 2 - 1;
    const float y = parts.size() == 4 ? part(3) : std::min<float>(size.height, m_height) / 2 - 1;
    m_backgroundInsets = parts.size() == 6 ? Rect(part(2), part(3), part(4), part(5))
                                           : Rect(x, y, size.width - 2 * x, size.height - 2 * y);
    SetBackground(type, file, inherited);
}

void D_Frame::ShowBackground(bool show) {
    m_backgroundVisible = show;
    if (m_background) m_background->setVisible(show);
}
