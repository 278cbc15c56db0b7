#pragma once
#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

class BaseFrame;
class D_Frame;

extern bool g_bDoShowFrame;  // a screen is being shown: nothing else may open meanwhile

// The stack of screens. It is a history, too: a screen that a full one covers is closed and comes back when those above
// it have gone. Pop-ups, and windows, leave what lies below them visible. A few notices never enter it.
class FrameManager {
  public:
    static inline Single<FrameManager> m_pThis;
    bool Init();                           // finds the layouts that fit the window; false without a list of them
    const std::string& GetLayoutFolder();  // ends in "/"
    D_Frame* CreateFrame(const std::string& layout, int width, int height);  // null without a layout

    // ---- the ends of each screen's Show and Close
    void AppendShowFrame(BaseFrame* frame);
    void CloseBaseFrame(BaseFrame* frame, bool animated);
    void ShowBelowWindows(BaseFrame* main);             // those that are open lie over it
    void CloseFrame(BaseFrame* window, bool animated);  // before it shrinks

    // ---- closing
    BaseFrame* PopFrame();  // the top one
    // One screen wherever it lies (false, true), with all above it (true, true), or only those (true, false).
    BaseFrame* PopFrame(BaseFrame* frame, bool closeAbove, bool closeSelf);
    void EndScreen(BaseFrame* frame);     // with all above it, but never a battle's: for what may end at any time
    bool PopFrameOnly(BaseFrame* frame);  // takes it out of the stack; it isn't told
    void PopToMain();
    void CloseAllFrame();
    bool IsClosingAll() const { return m_closingAll; }

    // ---- questions
    const std::vector<BaseFrame*>& GetShowFrames() const { return m_frames; }  // the top one last
    BaseFrame* GetTopFrame(size_t below = 0) const;                            // null past the bottom
    BaseFrame* GetBottomFrame() const { return m_frames.empty() ? nullptr : m_frames.front(); }
    int GetFrameIndex(const BaseFrame* frame) const;        // places below the top; -1: not in the stack
    BaseFrame* GetCurFrame() const { return m_current; }    // the full screen shown last
    BaseFrame* GetShown(std::string_view className) const;  // null when no such screen is shown
    bool IsFrameShow() const;                               // something besides the main screen and the chat
    bool IsShowPop();                                       // something that nothing else may open over
    BaseFrame* GetCurPopFrame();

    // ---- by the heartbeat and the game's state
    void SetGameState(E_Game_State state);  // closes and shows what belongs to it
    bool LoadGameUI(int& step);             // makes the next long-lived screens; true after the last
    void LoadFrameData();
    void ScreenOffsetChanged(int left, int right);  // of the display's cut-out

    // After the screen that was opened from this one, notices wait for one more screen.
    void SetCallBackFrame(BaseFrame* frame) { m_callBack = {frame}; }
    void CallBackFrame_Check(BaseFrame* closed);
    void CallBackFrame_CheckShow();

  private:
    void _pushFrame(BaseFrame* frame);
    void _showBelowTop(BaseFrame* frame);
    void _setFrameVisible(BaseFrame* frame, bool visible);
    void _arrangeDepths();
    void _setShadeVisible();
    void _resetMainScreens(BaseFrame* shown);
    void _setCallBackMain(BaseFrame* shown);
    void _closeBelowTop(BaseFrame* frame);
    void _enterHome();
    void _returnFrom(E_Game_State previous);

    std::optional<std::string> m_folder;
    std::vector<BaseFrame*> m_frames;
    BaseFrame* m_current = nullptr;
    bool m_closingAll = false;
    struct {
        BaseFrame *asked = nullptr, *opened = nullptr;
        bool closed = false;
    } m_callBack;
};
