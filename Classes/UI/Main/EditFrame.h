#pragma once
#include "Classes/UI/Common/ButtonRow.h"
#include "Classes/UI/Main/PlayerInfoFrame.h"

class Building;
class D_ListBox;

// The screen over the edited city: buildings without a place, the three layouts, and the buttons of the building that
// is picked up.
class EditFrame : public PlayerInfoFrame {
  public:
    static inline Single<EditFrame> m_pThis;
    EditFrame() : PlayerInfoFrame("Edit.xml") {}
    void ShowHolyFireEidt();                       // edits the city that defends the Holy Fire
    void Refresh();                                // after every change of the edited city
    void RefreshTipBtn(bool animate);              // after a building was picked up or dropped
    bool IsRemoving() const { return m_removes; }  // a tap on a building takes it away

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _setRemoving(bool removes);
    void _clearAll();
    void _homeLayoutChangeButtonClick(int index);
    void _showBuildingTipBtn(const Building& building, bool animate);

    void _exit();

    bool m_removes = false, m_isHolyFire = false;
    ButtonRow m_row;  // of the building that is picked up
};
