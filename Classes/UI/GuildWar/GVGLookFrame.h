#pragma once
#include "Classes/Net/NetCenter/GuildWarHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Who holds the touched plot. Those who may name its lord here.
class GVGLookFrame : public FormBase {
  public:
    static inline Single<GVGLookFrame> m_pThis;
    GVGLookFrame() : FormBase("GVGLookNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Look(bool isOurs);  // of others' plots nothing is told
    void Refresh(bool keepOffset);
    void Update();  // once a second

  private:
    void _initUI() override;
    void _initData() override;
    void _fill(D_Canvas& cell, const MsgGVGLotDefendLine& line);
    void _setLord(const MsgGVGLotDefendLine& line);

    bool m_isOurs = false, m_hasCome = false;
    D_ListBox_Binder<MsgGVGLotDefendLine> m_lines;
};
