/*
 * Declares the dragon event's version of the common pass frame, which answers the base's questions
 * about progress, rewards, sale and claims.
 */
#pragma once
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPFrame.h"

// The pass of The hatching.
class VazeriVizuruvirBPFrame : public MiniGameCommonBPFrame {
  public:
    static inline Single<VazeriVizuruvirBPFrame> m_pThis;
    VazeriVizuruvirBPFrame() : MiniGameCommonBPFrame("VazeriVizuruvirBPFrame.xml") {}
    using FormBase2::Show;
    void Show() override;
    void Refresh();

  private:
    void _beginData() override;
    void _update(float seconds) override;
    Progress _progress() const override;
    std::vector<TypeResInfoBig> _loopRewards(E_Track track) const override;
    void _offer() override;
    void _claimAll() override;

    // The base's m_functions points to this member, so it has to stay in place as long as the
    // frame is used.
    T_MiniGame_CommonFunctions m_pass;
};
