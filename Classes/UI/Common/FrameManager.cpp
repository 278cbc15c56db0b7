#include "Classes/UI/Common/FrameManager.h"

#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/AllianceCity/CD_MainFrame.h"
#include "Classes/UI/Guide/IGuideFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/SandTable/STMainFrame.h"
#include "engine/Director.h"
#include "uitoolkit/D_Frame.h"
#include "xml/Tinyxml_loader.h"
#include "xml/XmlRow.h"

bool g_bDoShowFrame;

namespace {

constexpr const char* Notices[] = {"MsgInfoFrame",        "GVGMsgInfoFrame", "TestUI",
                                   "BattlePowerAddFrame", "SwitchFrame",     "VideoLoadingFrame",
                                   "AnnounceFrame",       "PropertyTip",     "VN18Frame"};
constexpr const char* Chats[] = {"ChatFrame", "GVGChatFrame"};

bool isOne(const BaseFrame* frame, std::string_view className) {
    return frame && frame == Screens::Existing(className);
}

template <class Names>
bool isOneOf(const BaseFrame* frame, const Names& names) {
    return std::ranges::any_of(names, [&](const char* name) { return isOne(frame, name); });
}

// Screens that are shown without a place in the stack.
bool isBesideStack(BaseFrame* frame) {
    return isOneOf(frame, Notices) || isOne(frame, "ShadeFrame") || dynamic_cast<IGuideFrame*>(frame);
}

bool isPopUp(BaseFrame* frame) { return frame->IsForm() || frame->IsPopFrame(); }

// True for a full screen below another one. The city and the chats have their own places.
bool isCovered(BaseFrame* frame) {
    const FrameManager* screens = FrameManager::m_pThis;
    if (isPopUp(frame) || isOne(frame, "GameFrame") || isOneOf(frame, Chats)) return false;
    for (int above = screens->GetFrameIndex(frame); above-- > 0;)
        if (BaseFrame* upper = screens->GetTopFrame(size_t(above)); !isPopUp(upper) && !isOneOf(upper, Chats))
            return true;
    return false;
}

// Closes a screen also when it was covered, or while it plays an effect in which the player can't close it.
void close(BaseFrame* frame) {
    frame->SetEffectPlaying(false);
    frame->SetShown(true);
    frame->Close(false);
}

}  // namespace

// ---- layouts

// Looks for a folder of layouts that was made for a window of this shape.
bool FrameManager::Init() {
    m_folder = "";
    const auto document = Tinyxml_loader::LoadTiXmlCodument("ui/ui_fit.xml");
    if (!document) return false;
    const engine::Size window = engine::Director::instance()->getWinSize();
    const int width = int(window.width + 0.5f), height = int(window.height + 0.5f);
    const XmlRow root(*document);
    m_folder = std::string(root("DefaultFolder"));
    for (XmlRow row : root) {
        if (int(row("W")) * height != int(row("H")) * width) continue;
        m_folder = std::string(row("Folder"));
        break;
    }
    return true;
}

const std::string& FrameManager::GetLayoutFolder() {
    if (!m_folder) Init();
    return *m_folder;
}

D_Frame* FrameManager::CreateFrame(const std::string& layout, int width, int height) {
    return D_UI::m_pThis->LoadFrame(GetLayoutFolder() + layout, "", width, height);
}

// ---- showing

void FrameManager::AppendShowFrame(BaseFrame* frame) {
    if (m_closingAll) return;
    if (isOne(frame, "ShadeFrame")) return _setFrameVisible(frame, true);
    const bool isNotice = isOneOf(frame, Notices);
    const bool wasShowing = std::exchange(g_bDoShowFrame, true);
    if (isBesideStack(frame))
        _setFrameVisible(frame, true);
    else
        _pushFrame(frame);
    g_bDoShowFrame = wasShowing;
    _setCallBackMain(frame);
    if (isNotice) return;
    if (!frame->IsPopFrame()) m_current = frame;
    _resetMainScreens(frame);
}

void FrameManager::_resetMainScreens(BaseFrame* shown) {
    if (!isOne(shown, "GameFrame") && GetShown("GameFrame")) NC::Notify(MainScreenControlsReset);
    STMainFrame* sandTable = STMainFrame::m_pThis.Shown();
    if (sandTable && sandTable != shown) sandTable->ResetControl();
    CD_MainFrame* allianceCity = CD_MainFrame::m_pThis.existing();
    if (allianceCity && allianceCity != shown) allianceCity->ResetControl();
}

void FrameManager::_setFrameVisible(BaseFrame* frame, bool visible) {
    D_Frame* root = frame->GetRoot();
    if (root) root->SetVisible(visible);
    frame->SetShown(visible);
    if (root && visible) root->GetRoot()->reloadTexture();
}

void FrameManager::_pushFrame(BaseFrame* frame) {
    if (GetFrameIndex(frame) > 0) {
        if (!isCovered(frame)) return _showBelowTop(frame);
        std::erase(m_frames, frame);  // at its old place in the drawing order it would take no touches
    }
    if (GetTopFrame() != frame) m_frames.push_back(frame);
    D_Frame* root = frame->GetRoot();
    if (root && !isPopUp(frame) && !isOneOf(frame, Chats) && root->GetRoot()->getZ() == 0) root->ZOrder(-1);
    _setFrameVisible(frame, true);

    // Tells the screens below that they are covered, down to the first full screen. The screen on which the chat lies
    // doesn't count, and the chat covers no more than that screen does. A window that was shrinking leaves the stack
    // then, and the next one takes its place.
    BaseFrame* cover = isOneOf(frame, Chats) && GetTopFrame(1) ? GetTopFrame(1) : frame;
    for (size_t below = 1; BaseFrame* covered = GetTopFrame(below); below += GetTopFrame(below) == covered) {
        BaseFrame* above = GetTopFrame(below - 1);
        if (!isOneOf(above, Chats) && !covered->FallToBottom(above, cover)) break;
    }
    frame->SetEnabled(true);
    _arrangeDepths();
    _setShadeVisible();
}

// The screen appears without a movement; a pop-up appears only if no full screen covers it.
void FrameManager::_showBelowTop(BaseFrame* frame) {
    bool visible = true;
    if (isPopUp(frame))
        for (int below = GetFrameIndex(frame); below-- > 0;) visible &= isPopUp(GetTopFrame(below));
    _setFrameVisible(frame, visible);
}

// Full screens lie at depth -1, the pop-ups over each of them at 0, 1, 2. Screens with a depth of 9 or more have chosen
// it themselves.
void FrameManager::_arrangeDepths() {
    constexpr int Full = -1, Highest = 8;
    int depth = 0;
    for (BaseFrame* frame : m_frames) {
        D_Frame* root = frame->GetRoot();
        if (!root || root->GetRoot()->getZ() > Highest) continue;
        if (root->GetRoot()->getZ() == Full)
            depth = 0;
        else
            root->ZOrder(depth++);
    }
}

// The shade lies behind the topmost window.
void FrameManager::_setShadeVisible() {
    const auto frames = m_frames;
    if (frames.size() > 1)
        for (BaseFrame* frame : frames) frame->SetShadeVisible(false, false);
    for (size_t i = frames.size(); i-- > 0;)
        if (frames[i]->SetShadeVisible(true, false)) return;
}

// In the Domain, the city's main screen lies still lower.
void FrameManager::ShowAtBottom(BaseFrame* main) {
    const auto isOfCity = [](BaseFrame* frame) { return isOne(frame, "GameFrame") || isOne(frame, "ChatFrame"); };
    const auto lowest = std::ranges::find_if_not(m_frames, isOfCity);
    const std::vector<BaseFrame*> others(lowest, m_frames.end());
    m_frames.erase(lowest, m_frames.end());
    main->Show();
    for (BaseFrame* other : others) {
        if (GetFrameIndex(other) != -1) continue;
        if (other->IsShow())
            _pushFrame(other);
        else
            m_frames.push_back(other);
    }
    // A hidden screen in between keeps the news from the main screen.
    const auto covers = [this, main](BaseFrame* frame) {
        return frame->IsShow() && !isPopUp(frame) && !isOneOf(frame, Chats) &&
               GetFrameIndex(frame) < GetFrameIndex(main);
    };
    const auto cover = std::ranges::find_if(m_frames, covers);
    if (cover != m_frames.end()) main->FallToBottom(*cover, *cover);
}

// ---- closing

BaseFrame* FrameManager::PopFrame() {
    if (m_frames.empty()) return nullptr;
    BaseFrame* popped = m_frames.back();
    m_frames.pop_back();
    BaseFrame* above = popped;
    for (size_t below = 0; BaseFrame* frame = GetTopFrame(below); ++below) {
        if (!frame->RiseToTop(above, popped)) break;
        above = frame;
    }
    _setFrameVisible(popped, false);
    _setShadeVisible();
    return popped;
}

void FrameManager::CloseBaseFrame(BaseFrame* frame, bool) {
    if (frame == GetTopFrame() && !isBesideStack(frame))
        PopFrame();
    else
        _setFrameVisible(frame, false);
}

void FrameManager::CloseFrame(BaseFrame* window, bool) {
    if (!window->IsShow()) return;
    if (window->GetPopFrame()) window->GetPopFrame()->Close(false);
    if (window == m_current) m_current = nullptr;
    if (auto* sandTable = STMainFrame::m_pThis.existing()) sandTable->RefreshTipBtn(false);
    if (auto* allianceCity = CD_MainFrame::m_pThis.existing()) allianceCity->RefreshTipBtn(false);
    NC::Notify(TaskBoxEnabled, true);
}

BaseFrame* FrameManager::PopFrame(BaseFrame* frame, bool closeAbove, bool closeSelf) {
    const int index = GetFrameIndex(frame);
    if (index == -1) return nullptr;
    if (!closeAbove) {
        if (index > 0) {
            _closeBelowTop(frame);
            return GetTopFrame();
        }
        close(frame);
        return frame;
    }
    if (index == 0 && !closeSelf) return frame;

    // Textures are released, and the remaining screens wake up, only when the last of these screens closes.
    std::vector<BaseFrame*> closing;
    for (int left = closeSelf ? index : index - 1; left > 0; --left) {
        closing.push_back(m_frames.back());
        m_frames.pop_back();
    }
    BaseFrame* last = GetTopFrame();
    for (BaseFrame* above : closing) {
        if (above->GetRoot()) above->GetRoot()->SetReleaseTexture(false);
        close(above);
        if (above->GetRoot()) above->GetRoot()->SetReleaseTexture(true);
    }
    if (GetFrameIndex(last) != -1) close(GetTopFrame());  // some windows take the screen below along
    _setShadeVisible();
    return last;
}

void FrameManager::EndScreen(BaseFrame* frame) {
    const bool isHome = GameLogic::m_pThis->GetState() == State_HomeCity;
    if (frame) PopFrame(frame, isHome || frame->IsShow(), true);
}

// The screen below the closed one now lies below the one above it.
void FrameManager::_closeBelowTop(BaseFrame* frame) {
    const int index = GetFrameIndex(frame);
    BaseFrame* upper = GetTopFrame(index - 1);
    std::erase(m_frames, frame);
    close(frame);
    if (upper->IsShow()) {
        const bool covers = !isPopUp(upper), uncovers = !covers && !isPopUp(frame);
        for (size_t below = index; BaseFrame* lower = covers || uncovers ? GetTopFrame(below) : nullptr; ++below) {
            const bool isAttached = lower->GetRoot() && lower->GetRoot()->IsVisible();
            if (isAttached != covers) break;
            if (!(covers ? lower->FallToBottom(upper, upper) : lower->RiseToTop(upper, upper))) break;
        }
    }
    _setShadeVisible();
}

bool FrameManager::PopFrameOnly(BaseFrame* frame) {
    if (GetFrameIndex(frame) == -1) return false;
    std::erase(m_frames, frame);
    _setFrameVisible(frame, false);
    if (BaseFrame* top = GetTopFrame()) top->RiseToTop(frame, frame);
    return true;
}

void FrameManager::PopToMain() {
    BaseFrame *chat = Screens::Existing("ChatFrame"), *main = Screens::Existing("GameFrame");
    const int chatIndex = GetFrameIndex(chat);
    const bool isChatOnMain = chatIndex >= 0 && GetTopFrame(chatIndex + 1) == main;
    PopFrame(isChatOnMain ? chat : main, true, false);
    if (BaseFrame* shade = GetShown("ShadeFrame")) shade->Close(false);
}

void FrameManager::CloseAllFrame() {
    m_closingAll = true;
    if (BaseFrame* shade = GetShown("ShadeFrame")) shade->Close(false);
    const auto frames = std::exchange(m_frames, {});
    for (size_t i = frames.size(); i-- > 0;)
        if (!isOne(frames[i], "InterludeFrame")) close(frames[i]);
    m_closingAll = false;
    m_current = nullptr;
}

// ---- questions

BaseFrame* FrameManager::GetTopFrame(size_t below) const {
    return below < m_frames.size() ? m_frames[m_frames.size() - 1 - below] : nullptr;
}

int FrameManager::GetFrameIndex(const BaseFrame* frame) const {
    const auto place = std::ranges::find(m_frames, frame);
    return place == m_frames.end() ? -1 : int(m_frames.end() - place) - 1;
}

BaseFrame* FrameManager::GetShown(std::string_view className) const {
    BaseFrame* frame = Screens::Existing(className);
    return frame && frame->IsShow() ? frame : nullptr;
}

bool FrameManager::IsFrameShow() const {
    return std::ranges::any_of(m_frames, [](const BaseFrame* frame) {
        return frame->IsShow() && !isOne(frame, "GameFrame") && !isOne(frame, "ChatFrame");
    });
}

// ---- every frame

void FrameManager::LoadFrameData() {
    static std::vector<BaseFrame*> frames;  // a copy, as loading may open others; static: no frame allocates
    frames = m_frames;
    for (size_t i = frames.size(); i-- > 0;)
        if (frames[i]->IsShow()) frames[i]->LoadFrame();
}

void FrameManager::ScreenOffsetChanged(int left, int right) {
    for (BaseFrame* frame : std::vector(m_frames)) frame->ScreenOffsetChanged(left, right);
}

// ---- notices that wait for a screen to close

void FrameManager::_setCallBackMain(BaseFrame* shown) {
    constexpr const char* Others[] = {"MsgInfoFrame", "InterludeCloudFrame", "GameFrame", "ChatFrame"};
    if (isOneOf(shown, Others)) return;
    if (!m_callBack.opened) {
        if (m_callBack.asked) m_callBack.opened = shown;
    } else if (!m_callBack.opened->IsShow()) {
        m_callBack = {};
    }
}

void FrameManager::CallBackFrame_Check(BaseFrame* closed) {
    if (m_callBack.asked && closed == m_callBack.opened) m_callBack.closed = true;
}

void FrameManager::CallBackFrame_CheckShow() {
    if (!m_callBack.closed || !GetShown("GameFrame")) return;
    DoCheckNotify(false);
    if (!IsFrameShow()) std::exchange(m_callBack, {}).asked->ShowFrame();
}
