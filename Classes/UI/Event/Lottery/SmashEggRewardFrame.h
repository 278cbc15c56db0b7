/*
 * One shared popup that other screens open through Show with their own rewards; it keeps no list
 * itself.
 */
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/FormBase.h"

// Lists what an event's eggs, treasures or shelves can hold.
class SmashEggRewardFrame : public FormBase {
  public:
    // Chooses the title and tip, not which rewards are listed.
    enum E_SmashEggRewardFrame { Of_Lottery, Of_LuckMall };
    static inline Single<SmashEggRewardFrame> m_pThis;
    SmashEggRewardFrame() : FormBase("SmashEggRewardNew.xml", Frame_Centred | Frame_Mutex | Frame_ShadeCloses) {}
    using FormBase::Show;
    // Would hide FormBase's Show(bool) without the using above.
    void Show(const std::vector<TypeResInfoBig>& rewards, E_SmashEggRewardFrame mode = Of_Lottery);

  private:
    void _closeClickEvt(D_Control* control) override;
    void _closeClickShade(D_Control* control) override;
};
