#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Announces a new version, required or optional, with a reward for updating.
class UpdateRewardFrame : public BaseFrame {
  public:
    static inline Single<UpdateRewardFrame> m_pThis;
    UpdateRewardFrame() : BaseFrame("UpdateVersion.xml") {}
    using BaseFrame::Show;
    void Show(bool required);
    void sendUpdateRewardRequest();

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _placeButtons();
    void _showRewards();

    bool m_required = false;
    float m_buttonX = 0, m_itemsX = 0;  // where the layout placed the controls
};
