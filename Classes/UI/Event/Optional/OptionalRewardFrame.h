#pragma once
#include "Classes/Net/NetCenter/OptionalHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

class OptionalOfferFrame;

// Describes the reward at a place of the pack, in a tip over the screen.
void ExplainChosen(const Optional_GroupInfo& group, const std::vector<int>& chosen, size_t index, BaseFrame* screen);

// Chooses the content of a pack.
class OptionalRewardFrame : public FormBase {
  public:
    static inline Single<OptionalRewardFrame> m_pThis;
    OptionalRewardFrame() : FormBase("OptionalReward.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(const Optional_GroupInfo& group, std::vector<int> chosen, OptionalOfferFrame* caller);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showChosen();
    void _fillReward(D_Canvas& cell, int place);
    void _choose(int place);
    void _remove(size_t index);

    Optional_GroupInfo m_group{};
    std::vector<int> m_chosen;
    OptionalOfferFrame* m_caller = nullptr;
    D_ListBox_Binder<int> m_rewards;  // indices in the group's list
};
