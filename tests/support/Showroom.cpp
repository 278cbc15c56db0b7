/*
 * Shows one layout in a canvas of the window's size and checks it when the showroom is destroyed.
 * The constructor prepares the log, content, language and user interface, which open() then uses
 * to load the frame. The destructor reads that frame, so open() must have been called by then. Log
 * lines about "ui/" gather in a static string, which has to be empty at the end.
 */
#include "tests/support/Showroom.h"

#include "Classes/DBC/StaticDB_Language.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Folders.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_LayoutSwitch.h"
#include "uitoolkit/D_ListBox.h"

using namespace engine;

static std::string s_faults;

// Names the labels whose texts are larger than their boxes.
static std::string cutTexts(const std::vector<Ptr<D_Control>>& controls) {
    std::string cut;
    // Goes down into the rows of lists and into canvases. A hidden control is skipped with
    // everything in it.
    for (D_Control* control : controls) {
        if (!control->isVisible()) continue;
        if (auto* list = dynamic_cast<D_ListBox*>(control))
            for (D_Canvas* row : list->GetItems()) cut += cutTexts(row->GetControls());
        if (auto* canvas = dynamic_cast<D_Canvas*>(control)) cut += cutTexts(canvas->GetControls());
        auto* label = dynamic_cast<D_Label*>(control);
        if (!label || label->GetText().empty()) continue;
        const Size text = label->getFontContentSize(), box = label->getContentSize();
        constexpr float Margin = 1.2f;  // a line's height includes room that few letters use
        // In a box of 100 by 20 a text may be up to 101 wide and 24 high.
        if (text.width > box.width + 1 || text.height > box.height * Margin) cut += label->GetText() + "\n";
    }
    return cut;
}

Showroom::Showroom(const Window& window) : m_picture(window.name), m_canvas(window.width, window.height) {
    captureLog([](const char* line) {
        if (strstr(line, "ui/")) s_faults += line;
    });
    Files::instance()->setPackage(BUILD_DIR "/content");
    g_Lang = window.language;
    StaticDB::_initLang();
    D_UI::m_pThis->Init(m_canvas.scene());
}

D_Frame* Showroom::open(const std::string& file) {
    // For a window named "wide", "Shop.xml" gives "Shop.wide", to which the destructor adds the
    // folder and ".png".
    m_picture = file.substr(0, file.rfind('.')) + "." + m_picture;
    m_frame = D_UI::m_pThis->LoadFrame(FrameManager::m_pThis->GetLayoutFolder() + file);
    D_LayoutSwitch::Instance()->SwitchLayout(file, m_frame);
    m_frame->SetVisible(true);
    m_frame->GetRoot()->reloadTexture();
    return m_frame;
}

Showroom::~Showroom() {
    // The frames run before the checks, so that texts are measured and the picture is saved in the
    // state they lead to.
    for (int i = 0; i < 3; ++i) Director::instance()->frame(1 / 30.f);
    EXPECT_EQ(cutTexts(m_frame->GetControls()), "");
    EXPECT_EQ(s_faults, "");
    m_canvas.save(BUILD_DIR "/" + m_picture + ".png");
}
