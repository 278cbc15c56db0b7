#pragma once
#include "Classes/Logic/Bag/EquipmentDataInfo.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"

class Hero;

// A piece of equipment: its bonuses, and those of its suit. The opener chooses the button and sets the callback.
class EquipInfoFrame : public AlertSimpleFrame {
  public:
    static inline Single<EquipInfoFrame> m_pThis;
    EquipInfoFrame() : AlertSimpleFrame("EquipInfoFrame.xml") {}

    using AlertSimpleFrame::Show;
    enum E_Button { Button_None, Button_Understood = 1, Button_Forge = 160356, Button_Wear = 160456 };  // ids of texts
    void Show(const EquipmentDataInfo& piece, Hero* wearer, E_Button button);
    void Show(int equipId);  // shows a new piece of this kind

  private:
    void _initData() override;
    void _listSuit();

    EquipmentDataInfo m_piece;
    Hero* m_wearer = nullptr;  // the hero whose pieces count for the suit's steps
    E_Button m_button = Button_None;
};
