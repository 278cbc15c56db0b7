#pragma once
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The last step before a line-up marches: the distance, the price, and the strength of its heroes.
class GVGExpeditionFrame : public FormBase {
  public:
    static inline Single<GVGExpeditionFrame> m_pThis;
    GVGExpeditionFrame() : FormBase("GVGExpeditionNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(u8 team, i32 target);
    void Update();
    void UpdateTopCanvas();
    void SetTeamWaitingReply(int team, bool waits);  // team -1: all line-ups
    void Refused() { SetTeamWaitingReply(-1, false); }

  private:
    void _initUI() override;
    void _initData() override;
    void _fillHero(D_Canvas& cell, GVGClientHero* hero);
    void _updateHero(D_Canvas& cell, GVGClientHero* hero);
    void _offerRecovery(D_Canvas& cell, GVGClientHero* hero);
    void _openRecovery();
    void _refreshBottom();
    void _showArrival();
    void _march();
    void _recover();
    std::vector<MsgGVGHeroRecover> _needed() const;  // strength that the heroes lack; empty while any hero rests

    u8 m_team = 1;
    i32 m_target = 0, m_seconds = 0;  // where the heroes march to, and how long
    std::array<i64, GVGPlayer::Teams> m_waitsUntil{};  // an order counts as lost if no answer has come by then
    float m_popHeight = 0, m_popButton = 0;  // of the small window's ground and its button, for a text of usual length
    D_ListBox_Binder<GVGClientHero*> m_heroes;
};
