#pragma once
#include "Classes/UI/Common/BaseFrame2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Funds for heroes: tasks that pay once, and once more if the player has bought the fund's gift.
class HeroFundFrame : public BaseFrame2 {
  public:
    static inline Single<HeroFundFrame> m_pThis;
    HeroFundFrame() : BaseFrame2("HeroFundFrame.xml", Frame_Centred | Frame_Mutex) {}
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void ShowFrame() override;
    void Refresh() { _refresh(false); }  // shows the first tasks; other news leave the list where it is

  private:
    void _initUI() override;
    void _initData() override;
    void _update();
    void _select(int fund);
    void _refresh(bool keepOffset);
    void _changeHero(const std::string& before);
    void _settleHeroes();
    void _refreshCars();
    void _refreshHero();
    void _showDiamonds();
    void _fillTask(D_Canvas& row, int place);
    void _claim();
    void _buyGift();

    int m_fund = 0;
    std::optional<std::array<engine::Point, 2>> m_places;  // while heroes change: where their pictures belong
    D_ListBox_Binder<int> m_tasks;                         // places in the fund
};
