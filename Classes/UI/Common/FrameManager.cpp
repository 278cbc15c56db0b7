#include "Classes/UI/Common/FrameManager.h"

#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Login/LoadFrame.h"
#include "Classes/UI/Login/LoginFrame.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "xml/Tinyxml_loader.h"
#include "xml/XmlRow.h"

bool g_bDoShowFrame;

void FrameManager::Init() { Unbuilt("FrameManager::Init"); }
void FrameManager::LoadFrameData() { Unbuilt("FrameManager::LoadFrameData"); }
void FrameManager::CallBackFrame_CheckShow() { Unbuilt("FrameManager::CallBackFrame_CheckShow"); }
void FrameManager::ScreenOffsetChanged(int, int) { Unbuilt("FrameManager::ScreenOffsetChanged"); }

// The one made for a window of this form, if there is one.
static std::string layoutFolder() {
    const auto document = Tinyxml_loader::LoadTiXmlCodument("ui/ui_fit.xml");
    if (!document) return "";
    const engine::Size window = engine::Director::instance()->getWinSize();
    const XmlRow root(*document);
    for (XmlRow row : root)
        if (int(row("W")) * int(window.height) == int(row("H")) * int(window.width)) return row("Folder");
    return root("DefaultFolder");
}

const std::string& FrameManager::GetLayoutFolder() {
    static const std::string folder = layoutFolder();
    return folder;
}

bool FrameManager::IsShowPop() { return Unbuilt("FrameManager::IsShowPop"); }

void FrameManager::SetGameState(E_Game_State state) {
    Unbuilt("FrameManager::SetGameState");
    if (state == State_Login) LoginFrame::m_pThis->Show();
    if (state == State_Loading) {
        LoginFrame::m_pThis->Close(false);
        LoadFrame::m_pThis->Show();
    }
    if (state == State_HomeCity) LoadFrame::m_pThis->Close(false);
}

bool FrameManager::LoadGameUI(int& step) {
    Unbuilt("FrameManager::LoadGameUI");
    constexpr int Groups = 6;
    return ++step >= Groups;
}

void FrameManager::Push(BaseFrame* screen) {
    std::erase(m_screens, screen);
    m_screens.push_back(screen);
}

void FrameManager::Remove(BaseFrame* screen) { std::erase(m_screens, screen); }
bool FrameManager::Has(const BaseFrame* screen) const { return std::ranges::count(m_screens, screen) > 0; }

void FrameManager::CloseAllFrame() {
    while (!m_screens.empty()) {
        BaseFrame* top = m_screens.back();
        top->Close(true);
        Remove(top);
    }
}

BaseFrame* FrameManager::GetTopFrame(size_t below) const {
    return below < m_screens.size() ? m_screens[m_screens.size() - 1 - below] : nullptr;
}

BaseFrame* FrameManager::GetShown(std::string_view className) const {
    const std::string mangled = std::to_string(className.size()) + std::string(className);
    const auto found =
        std::ranges::find_if(m_screens, [&](const BaseFrame* screen) { return mangled == typeid(*screen).name(); });
    return found == m_screens.end() ? nullptr : *found;
}
