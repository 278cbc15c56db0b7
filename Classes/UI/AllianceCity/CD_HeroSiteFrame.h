#pragma once
#include "Classes/UI/Common/FormBase.h"

class Building;
class Hero;

// Who keeps watch at a post of the alliance's city, and who else could.
class CD_HeroSiteFrame : public FormBase {
  public:
    static inline Single<CD_HeroSiteFrame> m_pThis;
    CD_HeroSiteFrame() : FormBase("cd_heroSite.xml", Frame_Centred | Frame_ShadeCloses) {}
    void Show(Building* building);
    void Refresh();

  private:
    using FormBase::Show;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _refreshHeroList(const Hero* posted);
    void _setHeroInfo(Hero* hero);
    void _listBoxClickEvt(Hero* hero);
    bool _isCanFightHero(const Hero& hero) const;
    void _next();

    Building* m_building = nullptr;
};
