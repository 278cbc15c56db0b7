#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Offers to wake the player's fallen heroes before a battle:
//   ReviveHeroFrame::CheckRevive(this, [this](bool revived) { _attack(revived); });
class ReviveHeroFrame : public BaseFrame {
  public:
    static inline Single<ReviveHeroFrame> m_pThis;
    ReviveHeroFrame() : BaseFrame("ReviveHero.xml", Frame_Centred | Frame_Mutex) {}

    // revived: the battle's request shall revive the heroes. Called at once if no hero has fallen, and never if the
    // player closes the window.
    using Decided = std::function<void(bool revived)>;
    static void CheckRevive(BaseFrame* over, Decided decided);

  private:
    void _initUI() override;
    void _setText() override;
    void _showPrice(int price);
    void _decide(bool revives);
    Decided m_decided;
};
