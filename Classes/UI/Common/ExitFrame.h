#pragma once
#include "Classes/UI/Common/FormBase.h"

enum E_ExitFrameType : int {
    Exit_Game = 1,
    Exit_Alliance = 2,
    Exit_Alliance2 = 3,
    Exit_RemoveMember = 4,
    Exit_HandOverLead = 5,
    Exit_UpgradeBuff = 6,
    Exit_StartFight = 7,
    Exit_8 = 8,
    Exit_9 = 9,
};

// Asks before the game ends, and before steps in the alliance that can't be undone. The guide rests meanwhile.
class ExitFrame : public FormBase {
  public:
    static inline Single<ExitFrame> m_pThis;
    ExitFrame() : FormBase("Exit.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(E_ExitFrameType type, const std::vector<i64>& ids, FormBase* back);  // back: shows again afterwards
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _setText() override;
    void _closeClickEvt(D_Control* control) override;
    void _confirm();
    void _cancel();
    void _showBack();
    void _showBehind();

    E_ExitFrameType m_type = {};
    std::vector<i64> m_ids;
    FormBase* m_back = nullptr;
    bool m_overReport = false;
};
