#pragma once
#include "Classes/UI/Common/FormBase.h"

class Building;
class Hero;

// Chooses the hero who guards a post of the alliance's Domain.
class CD_HeroSiteFrame : public FormBase {
  public:
    static inline Single<CD_HeroSiteFrame> m_pThis;
    CD_HeroSiteFrame() : FormBase("cd_heroSite.xml", Frame_Centred) {}
    void Show(Building* building);
    void Refresh();

  private:
    using FormBase::Show;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    Building* _post() const;  // null: the post is gone
    int _posted() const;      // id of the hero at the post
    void _refreshHeroList(const Hero* posted);
    void _setHeroInfo(Hero* hero);
    void _listBoxClickEvt(Hero* hero);
    bool _isCanFightHero(const Hero& hero) const;
    void _next();

    int m_post = 0;
};
