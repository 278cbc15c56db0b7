#pragma once
#include "Classes/Logic/GameState.h"
#include "Classes/Logic/Single.h"
#include "engine/Log.h"

class BaseFrame;

extern bool g_bDoShowFrame;  // a screen is being shown: nothing else may open meanwhile

// The stack of screens, and which of them belong to a game state.
class FrameManager {
  public:
    static inline Single<FrameManager> m_pThis;
    void Init();
    void SetGameState(E_Game_State state);
    bool LoadGameUI(int& step);  // makes the next group of screens; true after the last
    void LoadFrameData();
    void CallBackFrame_CheckShow();
    bool IsShowPop();
    void ScreenOffsetChanged(int left, int right);  // of the display's cut-out
    const std::string& GetLayoutFolder();           // ends in "/"

    void Push(BaseFrame* screen);
    void Remove(BaseFrame* screen);
    bool Has(const BaseFrame* screen) const;
    void CloseAllFrame();
    BaseFrame* GetTopFrame(size_t below = 0) const;
    BaseFrame* GetBottomFrame() const { return m_screens.empty() ? nullptr : m_screens.front(); }
    BaseFrame* GetShown(std::string_view className) const;  // null when no such screen is shown

    void PopFrame(BaseFrame*, bool, bool) { Unbuilt("FrameManager::PopFrame"); }

  private:
    std::vector<BaseFrame*> m_screens;  // the top one last
};
