#pragma once
#include "Classes/UI/Common/FormBase.h"

enum E_GVGAlertType : int {
    GVGAlert_Remember = 1,
    GVGAlert_Share,
    GVGAlert_Forget,
    GVGAlert_Find,
    GVGAlert_GoTo,
    GVGAlert_GiveUp,
    GVGAlert_Over,  // the war is over: the only way leads home
    GVGAlert_Rename,
    GVGAlert_Mark,
    GVGAlert_Unmark,
};

// Short questions about a plot of the war's map, and the names of line-ups.
class GVGAlertFrame : public FormBase {
  public:
    static inline Single<GVGAlertFrame> m_pThis;
    GVGAlertFrame() : FormBase("gvg_AlertNew.xml", Frame_Centred | Frame_Mutex | Frame_ShadeCloses) {}
    using FormBase::Show;
    void Show(E_GVGAlertType type, i32 about = 0);  // about: a plot, or a line-up from 1

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _closeClickShade(D_Control* shade) override;
    void _fill();
    std::string _message() const;
    void _chooseChannel(int channel);
    void _confirm();
    void _share();
    void _find();
    void _rename();
    std::string _typed(const char* box);

    E_GVGAlertType m_type = GVGAlert_Remember;
    i32 m_about = 0;
    int m_channel = 0;  // 1: chat of the war, 2: chat of the alliance
};
