#pragma once
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "uitoolkit/D_Canvas.h"

// The page of a lottery. It keeps what the server has told; the lottery's screen reads that, and writes what a draw
// changes.
template <class Info, class Screen>
class LotteryPage : public ActivityExIllustrationSubFrame {
  public:
    Info& GetInfo() { return m_info; }

  protected:
    void _onClickButtonGo() override {
        Screen::m_pThis->Show();
        if (m_leavesHub) ActivityExNewFrame::m_pThis->Close(false);
    }
    void _take(const Info& told) {
        if (!_keep(m_info, told)) return Screen::m_pThis->Close(false);
        if (my<Player_QuickActivity>()->CheckOpenQuickActivity(told.activity)) _onClickButtonGo();
    }
    void _tellPlays(int text, int price) {  // says for how many draws the player's coins last
        Visible("CanvasMain.Label", price > 0);
        if (price > 0) TextId("CanvasMain.Label", text, ActivityExNewFrame::m_pThis->GetCoins() / price);
    }

    Info m_info{};
    bool m_leavesHub = true;
};
