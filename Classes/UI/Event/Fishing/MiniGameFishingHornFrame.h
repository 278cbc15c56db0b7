#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_MiniGame_FishingElement;

// A fish in a list: a kind that was caught, or that the line can reach.
struct T_FishingHorn {
    const T_MiniGame_FishingElement* fish;
    bool isCaught, isMarked;
    bool operator==(const T_FishingHorn&) const = default;
};

// Chooses the fish that the horn calls in The long line.
class MiniGameFishingHornFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<MiniGameFishingHornFrame> m_pThis;
    MiniGameFishingHornFrame() : AlertSimpleEmptyFrame("MiniGameFishingHornFrame.xml") {}
    void Show(std::function<void(int fish)> answer);

  private:
    void _initUI() override;
    void _initData() override;
    void _refreshBtn();
    void _fill(D_Canvas& card, const T_FishingHorn& fish, int index);
    bool _choose(const T_FishingHorn& fish);

    D_ListBox_Binder<T_FishingHorn> m_fishes;
    int m_chosen = 0;
    std::function<void(int fish)> m_answer;
};
