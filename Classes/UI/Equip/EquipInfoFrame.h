#pragma once
#include "Classes/Logic/Bag/EquipmentDataInfo.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"

class Hero;

// A piece of equipment: what it gives, and what its suit does. Its button is the opener's, who sets the callback.
class EquipInfoFrame : public AlertSimpleFrame {
  public:
    static inline Single<EquipInfoFrame> m_pThis;
    EquipInfoFrame() : AlertSimpleFrame("EquipInfoFrame.xml") {}

    using AlertSimpleFrame::Show;
    enum E_Button { Button_None, Button_Understood = 1, Button_Forge = 160356, Button_Wear = 160456 };  // their texts
    void Show(const EquipmentDataInfo& piece, Hero* wearer, E_Button button);
    void Show(int equipId);  // as it is when new

  private:
    void _initData() override;
    void _listSuit();

    EquipmentDataInfo m_piece;
    Hero* m_wearer = nullptr;  // counts the steps of the suit
    E_Button m_button = Button_None;
};
