#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The Battle of Cards: the next stage and its rewards, the boxes that victories fill, and the way to the other screens.
class UnearthlyMainFrame : public BaseFrame {
  public:
    static inline Single<UnearthlyMainFrame> m_pThis;
    UnearthlyMainFrame() : BaseFrame("UnearthlyMain.xml", Frame_Centred) {}
    void Show() override;  // opens when the server has sent the player's cards
    void ShowFrame() override;
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;

    void _on(const char* path, std::function<void()> click);
    void _refresh();
    void _showTip();
    void _showRewards();

    // ---- the boxes
    void _showBox(D_Canvas& box, int slot);
    void _updateBoxes();
    void _boxClick(D_Canvas& box, int slot);
};
