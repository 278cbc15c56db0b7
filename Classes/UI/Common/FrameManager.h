#pragma once
#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

class BaseFrame;
class D_Frame;

extern bool g_bDoShowFrame;  // a screen is being shown, so nothing else may open

// The stack of screens. It is a history, too: a screen that is covered by a full one closes, and comes back when the
// screens above it have closed. Pop-ups and windows leave the screens below them visible. A few notices never enter the
// stack.
class FrameManager {
  public:
    static inline Single<FrameManager> m_pThis;
    bool Init();  // finds the layouts that fit the window; false: the list of layouts is missing
    const std::string& GetLayoutFolder();                                    // ends in "/"
    D_Frame* CreateFrame(const std::string& layout, int width, int height);  // null: no such layout

    // ---- called at the end of each screen's Show and Close
    void AppendShowFrame(BaseFrame* frame);
    void CloseBaseFrame(BaseFrame* frame, bool animated);
    void ShowAtBottom(BaseFrame* main);                 // opens a home's main screen below all that is open
    void CloseFrame(BaseFrame* window, bool animated);  // called before the window shrinks

    // ---- closing
    BaseFrame* PopFrame();  // the top one
    // One screen wherever it lies (false, true), with all above it (true, true), or only the screens above it (true,
    // false).
    BaseFrame* PopFrame(BaseFrame* frame, bool closeAbove, bool closeSelf);
    void EndScreen(BaseFrame* frame);     // with all above it, but never a battle's: for modes that may end at any time
    bool PopFrameOnly(BaseFrame* frame);  // removes it from the stack without telling the screen
    void PopToMain();
    void CloseAllFrame();
    bool IsClosingAll() const { return m_closingAll; }

    // ---- questions
    const std::vector<BaseFrame*>& GetShowFrames() const { return m_frames; }  // the top one last
    BaseFrame* GetTopFrame(size_t below = 0) const;                            // null: the stack isn't that high
    BaseFrame* GetBottomFrame() const { return m_frames.empty() ? nullptr : m_frames.front(); }
    int GetFrameIndex(const BaseFrame* frame) const;        // places below the top; -1: not in the stack
    BaseFrame* GetCurFrame() const { return m_current; }    // the full screen that was shown last
    BaseFrame* GetShown(std::string_view className) const;  // null: no such screen is shown
    bool IsFrameShow() const;  // true if anything besides the main screen and the chat is shown
    bool IsShowPop();          // true if a screen is shown over which nothing else may open
    BaseFrame* GetCurPopFrame();

    // ---- called by the heartbeat and by changes of the game's state
    void SetGameState(E_Game_State state);  // closes the old state's screens and shows those of the new one
    bool LoadGameUI(int& step);             // creates the next long-lived screens; true after the last one
    void LoadFrameData();
    void ScreenOffsetChanged(int left, int right);  // edges of the display's cut-out

    // After the screen that was opened from `frame`, notices wait for another screen to close.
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

    std::optional<std::string> m_folder;
    std::vector<BaseFrame*> m_frames;
    BaseFrame* m_current = nullptr;
    bool m_closingAll = false;
    struct {
        BaseFrame *asked = nullptr, *opened = nullptr;
        bool closed = false;
    } m_callBack;
};
