#pragma once
#include "Classes/UI/Common/FormBase.h"

// The places that offer help; each has a text.
enum T_InfoHelpType : int {
    Help_FriendshipDial = 2,
    Help_Festival = 3,
    Help_AllianceDefence = 6,
    Help_SpellRoom = 7,
    Help_PetEvolution = 8,
    Help_Dungeon = 14,
};

// A window with a help text. The screen that opened it shows again when it closes.
class InfoHelpFrame : public FormBase {
  public:
    static inline Single<InfoHelpFrame> m_pThis;
    InfoHelpFrame() : FormBase("InfoHelp.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(FormBase* caller, T_InfoHelpType type);

  private:
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;

    FormBase* m_caller = nullptr;
    T_InfoHelpType m_type = {};
};
