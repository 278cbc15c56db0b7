#pragma once
#include "Classes/Net/NetCenter/OptionalHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

class OptionalOfferFrame;

// Describes the reward at a place of the pack, in a tip over the screen.
void ExplainChosen(const Optional_GroupInfo& group, const std::vector<int>& chosen, size_t index, BaseFrame* screen);

// Shows the reward at a place of the pack, or that something can be added there.
void ShowChosen(D_Canvas& place, const Optional_GroupInfo& group, const std::vector<int>& chosen, size_t index);

// Spreads the places for a pack's rewards over their row. As many as the layout has stand where it has them.
void SpreadPlaces(D_Canvas& row, int choices, const std::vector<float>& laidOut);

// Chooses the content of a pack.
class OptionalRewardFrame : public FormBase {
  public:
    static inline Single<OptionalRewardFrame> m_pThis;
    OptionalRewardFrame() : FormBase("OptionalReward.xml", Frame_Centred) { m_closesAnimated = false; }
    using FormBase::Show;
    void Show(const Optional_GroupInfo& group, std::vector<int> chosen, OptionalOfferFrame* caller);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showChosen();
    D_Canvas* _row();
    void _fillReward(D_Canvas& cell, int place);
    void _markChosen(D_Canvas& cell, int place);
    bool _choose(int place);
    void _remove(size_t index);

    Optional_GroupInfo m_group{};
    std::vector<int> m_chosen;
    OptionalOfferFrame* m_caller = nullptr;
    D_ListBox_Binder<int> m_rewards;  // indices in the group's list
    std::vector<float> m_row;         // where the six places stand, from the side where reading begins
};
