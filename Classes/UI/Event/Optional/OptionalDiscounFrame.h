#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/UI/Event/Optional/OptionalOfferFrame.h"

// Packs with a drawn bonus. The player can draw the bonus again, and keeps one of the two.
class OptionalDiscounFrame : public OptionalOfferFrame {
  public:
    static inline Single<OptionalDiscounFrame> m_pThis;
    OptionalDiscounFrame() : OptionalOfferFrame("OptionalDiscoun.xml", 3, "FormCanvas.Label") {}
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void ReflashDiscounInfo();
    void ReflashReward(int activity);  // after the bonus was drawn again

  private:
    void _initUI() override;
    void _selGroup(int group) override;
    E_State _getState() const override;
    void _showPrices() override;
    void _showChosen() override;
    void _order() override;
    bool _isForDiamonds(const Optional_GroupInfo& group) const override { return group.isForDiamonds; }
    void _draw();
    void _lightUp();
    const Optional_DiscountInfo* _discount() const;

    int m_choice = 0;          // 0: the new bonus, 1: the former one
    std::vector<float> m_row;  // where three rewards stand, from the side where reading begins
};
