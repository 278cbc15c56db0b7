#pragma once
#include "Classes/Net/NetCenter/GuildWarHandler.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Line-ups that other members have entrusted to the player's city: as its lord he sends several at once.
class GVGLegionFrame : public FormBase2 {
  public:
    static inline Single<GVGLegionFrame> m_pThis;
    GVGLegionFrame() : FormBase2("GVGLegionFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(i32 target);
    void RespGVGLotDefendInfo(const MSG_RESP_GVG_LOT_DEFEND_INFO& page);

  private:
    using Line = std::pair<i64, u8>;  // owner, and number of the line-up among his three
    void _initUI() override;
    void _initData() override;
    void _plan();
    void _fill(D_Canvas& cell, const MsgGVGLotDefendLine& line);
    int _problemOf(const MsgGVGLotDefendLine& line) const;  // text that says why the line-up can't march; 0: it can
    bool _canPay(const MsgGVGLotDefendLine& line) const;
    void _tick(D_Control* box, const MsgGVGLotDefendLine& line);
    void _refreshButtons();
    void _send(bool all);

    i32 m_target = 0, m_city = 0;
    int m_water = 0, m_strength = 0;  // water and strength that the way takes from each hero
    std::set<Line> m_chosen;
    D_ListBox_Binder<MsgGVGLotDefendLine> m_lines;
};
