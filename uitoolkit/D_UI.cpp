/*
 * Keeps the frames in a map by name, adds two layers to the scene and works out how each layout
 * size is scaled to the window. Init has to run before CreateFrame, which gives null while there
 * is no layer. Frames are handed out as plain pointers, which are no longer valid after
 * DestoryFrame.
 */
#include "uitoolkit/D_UI.h"

#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Common/FrameManager.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "uitoolkit/D_Frame.h"

using namespace engine;

bool g_bUiInit = false;
bool g_TextureAutoRelease = true;

D_UI::D_UI() { _fitScreens(); }

void D_UI::_fitScreens() {
    // The order must be that of E_ScreenType, whose values index m_screens.
    constexpr Size designs[] = {{1024, 768}, {2436, 1125}, {1365, 768}, {1280, 720}, {1920, 1080}, {1334, 750}};
    const Size window = GetScreenSize();
    // The smaller ratio lets the whole layout fit: in a 1280x720 window, 1024x768 gets min(1.25,
    // 0.9375) = 0.9375.
    for (size_t i = 0; i < m_screens.size(); ++i)
        m_screens[i] = {designs[i], std::min(window.width / designs[i].width, window.height / designs[i].height)};
}

bool D_UI::Init(Scene* scene) {
    if (!scene) return false;
    _fitScreens();  // the device may have told its cut-out before there was a window
    m_uiLayer = Layer::create();
    m_topLayer = Layer::create();
    scene->addChild(m_uiLayer, 990);
    scene->addChild(m_topLayer, 1000);
    return true;
}

Size D_UI::GetScreenSize() { return Director::instance()->getWinSize(); }

const T_ScreenSize& D_UI::GetScreenSize(E_ScreenType type) const {
    // A negative type becomes a huge size_t and so falls back to 1024x768 as well.
    return m_screens[size_t(type) < m_screens.size() ? type : Screen_1024x768];
}

float D_UI::GetFixedScale(const D_Frame* frame) const { return GetFixedScale(frame->GetScreenType()); }

void D_UI::FixedScreenFull(D_Control* control) {
    if (!control) return;
    const int width = int(control->getContentSize().width), height = int(control->getContentSize().height);
    if (!width || !height) return;
    const Size window = GetScreenSize();
    // The larger ratio leaves no side uncovered: in a 1280x720 window, 1024x768 is scaled by 1.25
    // to 1280x960.
    control->setScale(std::max(window.width / width, window.height / height));
}

void D_UI::SetScreenOffset(int left, int right) {
    m_offsetLeft = i16(left);
    m_offsetRight = i16(right);
    // Told last, when the getters already return the new offsets.
    FrameManager::m_pThis->ScreenOffsetChanged(left, right);
}

D_Frame* D_UI::CreateFrame(const std::string& name, int width, int height) {
    if (!m_uiLayer || GetFrame(name)) return nullptr;
    return m_frames[name] = new D_Frame(name, width, height);
}

D_Frame* D_UI::LoadFrame(const std::string& file, const std::string& name, int width, int height) {
    if (GetFrame(name)) return nullptr;
    g_bUiInit = true;
    D_Frame* frame = D_Frame::createWithFile(file, width, height);
    g_bUiInit = false;
    // Without a given name, the frame is filed under its own.
    if (frame) m_frames[name.empty() ? frame->GetName() : name] = frame;
    return frame;
}

D_Frame* D_UI::GetFrame(const std::string& name) const {
    const auto frame = m_frames.find(name);
    return frame == m_frames.end() ? nullptr : frame->second;
}

D_Frame* D_UI::FindFrame(const D_Canvas* root) const {
    for (const auto& [name, frame] : m_frames)
        if (frame->GetRoot() == root) return frame;
    return nullptr;
}

bool D_UI::DestoryFrame(const std::string& name) {
    const auto frame = m_frames.find(name);
    if (frame == m_frames.end()) return false;
    delete frame->second;
    m_frames.erase(frame);
    return true;
}

bool D_UI::DestoryFrame(D_Frame* frame) {
    if (!frame) return false;
    // The entry goes before the frame does. A frame that isn't in the map is deleted too.
    std::erase_if(m_frames, [&](const auto& entry) { return entry.second == frame; });
    delete frame;
    return true;
}

bool D_UI::ExportFrame(const std::string& name, const std::string& file, bool relative, bool compact) {
    D_Frame* frame = GetFrame(name);
    if (frame) frame->Export(file, relative, compact);
    // Tells whether the frame exists, not whether the file was written.
    return frame;
}

void D_UI::AddSpriteFramesWithFile(const std::string& file) { SpriteFrameCache::instance()->addSheet(file); }

void D_UI::SetGray(Image& image) {
    for (size_t i = 0; i + 3 < image.pixels.size(); i += 4) {
        u8* pixel = &image.pixels[i];
        // The weights add up to 1, and the fourth byte stays as it is: 200, 100, 50 becomes 20 +
        // 60 + 15 = 95 in all three.
        pixel[0] = pixel[1] = pixel[2] = u8(pixel[0] * 0.1 + pixel[1] * 0.6 + pixel[2] * 0.3);
    }
}

// Text around the braces is ignored, so "x{1,a}y" gives "1" and "a". "{1,2,3}" gives nothing
// because of its count, and "{,a}" because the first two parts must not be empty.
std::vector<std::string> SplitWithForm(std::string_view text) {
    const size_t open = text.find('{'), close = text.find('}');
    if (open == text.npos || close == text.npos || close < open) return {};
    const std::string_view inner = text.substr(open + 1, close - open - 1);
    if (inner.empty() || inner.find('{') != inner.npos) return {};
    std::vector<std::string> parts = SplitStdString(inner, ",");
    const size_t count = parts.size();
    if ((count != 2 && count != 4 && count != 6) || parts[0].empty() || parts[1].empty()) return {};
    return parts;
}
