#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"

struct T_HeroTrain;

// The training camp: several heroes go into one of its three places, and a better hero comes out.
class HeroNewTrainFrame : public BaseSubFrame {
  public:
    static inline Single<HeroNewTrainFrame> m_pThis;
    HeroNewTrainFrame() : BaseSubFrame("HeroNewTrainFrame.xml") {}
    using BaseSubFrame::Refresh;
    void Refresh(bool keep) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    static constexpr int Places = 3;
    void _initUI() override;
    void _initData() override;
    void _refreshItem(int place);
    void _fillIdle(D_Canvas& canvas, int place, const T_HeroTrain& needs);
    void _updateSecond(float);
    void _onClickCanvasSelected(int place);
    void _onClickButtonTrain(int place);
    void _onClickButtonGet(int place);
    void _onMsgTrain(u16 effect);
    void _onMsgGetReward(u16 item, u8 place);
    D_Canvas& _canvas(int place);

    int m_place = 0;  // place of the last action
    std::array<std::vector<int>, Places> m_chosen;
};
