#pragma once
#include "Classes/UI/Common/FormBase2.h"

struct T_EndlessTalent;

// A talent of The endless journey: its effect, its conditions, and its next level.
class EndlessJourneyTalentInfoFrame : public FormBase2 {
  public:
    static inline Single<EndlessJourneyTalentInfoFrame> m_pThis;
    EndlessJourneyTalentInfoFrame() : FormBase2("EndlessJourneyTalentInfoFrame.xml", Frame_Centred) {
        m_closesAnimated = false;
    }
    using FormBase2::Show;
    void Show(int talent);

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh(bool isRaised);
    void _showNeeds(const T_EndlessTalent& talent);
    bool _showCost(const T_EndlessTalent& talent);  // false: the player can't pay
    void _raise();
    int m_talent = 1;
    bool m_isAsked = false;  // the next level is awaited
};
