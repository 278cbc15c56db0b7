#pragma once
#include "Classes/UI/Event/MiniGame/MiniGameCommonRankRewardFrame.h"

// The same list for a single event. It is filled anew when a full screen no longer covers it.
class EventRankRewardFrame : public MiniGameCommonRankRewardFrame {
  public:
    using MiniGameCommonRankRewardFrame::MiniGameCommonRankRewardFrame;
    void Show() override { FormBase::Show(true); }
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override { return FormBase::RiseToTop(above, popped); }
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override { return FormBase::FallToBottom(above, pushed); }

  protected:
    virtual std::vector<Band> _ranks() const = 0;

  private:
    void _initData() override {
        MiniGameCommonRankRewardFrame::_initData();
        m_ranks = _ranks();
        _list(m_ranks);
    }

    std::vector<Band> m_ranks;
};
