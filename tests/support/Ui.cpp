/*
 * Shows layouts through D_UI in a running scene of the given size. show() wraps the controls in a
 * Layout, writes it as ui/Test.xml and hands over to showFile(), whose frame the lookups and taps
 * then use. Log lines gather in a list shared by the whole file until logged() takes them.
 */
#include "tests/support/Ui.h"

#include "engine/Log.h"

using namespace engine;

static Director& director() { return *Director::instance(); }
static std::vector<std::string> s_log;

Ui::Ui(Size window) {
    captureLog([](const char* line) { s_log.push_back(line); });
    director().setSurface(window, false);
    Scene* scene = Scene::create();
    director().runWithScene(scene);
    D_UI::m_pThis->Init(scene);
}

Ui::~Ui() {
    D_UI::m_pThis->DestoryFrame(m_frame);
    director().runWithScene(nullptr);
    // Comes last, to release what the frame and the scene have left in the autorelease pool.
    drainAutoreleased();
}

D_Frame& Ui::show(const std::string& controls, const std::string& rootAttributes) {
    package.write("ui/Test.xml", "<Layout Name=\"Test\" " + rootAttributes + ">" + controls + "</Layout>");
    return showFile("ui/Test.xml");
}

D_Frame& Ui::showFile(const std::string& file) {
    // One frame lives at a time, so references from an earlier show() must not be used after this.
    D_UI::m_pThis->DestoryFrame(m_frame);
    m_frame = D_UI::m_pThis->LoadFrame(file);
    // The result is a reference, so a layout that fails to load has to end the test here.
    if (!m_frame) throw std::runtime_error("no layout: " + file);
    m_frame->SetVisible(true);
    m_frame->GetRoot()->reloadTexture();
    return *m_frame;
}

void Ui::frames(int count) {
    while (count--) frame();
}

std::vector<std::string> Ui::logged() { return std::exchange(s_log, {}); }

void Ui::writeFont(const std::string& file) {
    // The letters are the codes 32 to 126; any other letter is lacking.
    std::string font = "common lineHeight=30\npage id=0 file=\"dot.png\"\n";
    for (int code = 32; code < 127; ++code)
        font += "char id=" + std::to_string(code) + " x=0 y=0 width=10 height=20 xoffset=0 yoffset=0 xadvance=10\n";
    package.write(file, font);
    package.write("dot.png", Image{10, 20, std::vector<u8>(10 * 20 * 4, 255)});
}
