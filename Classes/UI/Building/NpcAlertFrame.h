#pragma once
#include "Classes/UI/Common/FormBase.h"

class Goblin;

enum E_NpcAlertFrame : int { NpcAlert_Build, NpcAlert_Receive };

// Chooses what goblins build, or shows what their finished hut yields.
class NpcAlertFrame : public FormBase {
  public:
    static inline Single<NpcAlertFrame> m_pThis;
    NpcAlertFrame() : FormBase("NpcAlert.xml", Frame_Centred | Frame_Still) {}
    using FormBase::Show;
    void Show(E_NpcAlertFrame page, Goblin* goblin);
    void DoBuild();

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void initGoblinBuildInfo();
    void initGoblinReceiveInfo();
    void _select(int slot);
    void _receive(u8 times);
    const Goblin* _goblin() const;

    E_NpcAlertFrame m_page = NpcAlert_Build;
    int m_hut = -1;         // the finished hut
    int m_selected = -1;    // the goblin whom the player has chosen
    float m_upperSlot = 0;  // where the first of two rewards stands; one alone stands between both places
    float m_amountRow = 0, m_bonusRow = 0;  // an amount without a bonus stands between both rows
};
