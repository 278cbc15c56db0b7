#pragma once
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Feeds the heroes of a line-up one by one.
class GVGHeroRecoveryFrame : public FormBase {
  public:
    static inline Single<GVGHeroRecoveryFrame> m_pThis;
    GVGHeroRecoveryFrame() : FormBase("GVGHeroRecoverNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(u8 team);
    void Refresh();
    void Update();

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _fillHero(D_Canvas& cell, GVGClientHero* hero);
    void _updateHero(D_Canvas& cell, GVGClientHero* hero);
    void _updateCells();
    void _updateBottom();
    int _lacks(const GVGClientHero& hero) const;
    int _affordable() const;  // points that the player can still pay, beside those in m_added
    int _cost() const;
    void _add(GVGClientHero* hero);
    void _fillAll();
    void _confirm();

    u8 m_team = 1;
    std::map<u16, int> m_added;  // added points, by hero
    D_ListBox_Binder<GVGClientHero*> m_heroes;
};
