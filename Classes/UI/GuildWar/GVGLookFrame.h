#pragma once
#include "Classes/Net/NetCenter/GuildWarHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/PageBar.h"

// The line-ups that hold the touched plot. A line-up unfolds to show its heroes. Players with that right name the
// plot's lord here.
class GVGLookFrame : public FormBase {
  public:
    static inline Single<GVGLookFrame> m_pThis;
    GVGLookFrame() : FormBase("GVGLookNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Look(bool isOurs);  // isOurs false: the server tells nothing about other alliances' plots
    void Refresh(bool keepOffset);
    void Update();  // once a second

  private:
    void _initUI() override;
    void _initData() override;
    void _unfold(int place);
    void _showLines(bool keepOffset);
    void _fill(D_Canvas& row, const MsgGVGLotDefendLine& line, int place);
    void _setLord(const MsgGVGLotDefendLine& line);

    bool m_isOurs = false, m_hasCome = false;
    int m_unfolded = -1;  // place of the unfolded line-up; -1: none
    PageBar m_pages;
};
