#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

struct MSG_GCS_HERO_DATA;
struct T_TDHero;
struct T_TDHeroTalent;

// The talents of a hero of the newer tower defence: eight places, each with some levels.
class TowerDefenseTalentTreeFrame : public BaseFrame2 {
  public:
    static inline Single<TowerDefenseTalentTreeFrame> m_pThis;
    TowerDefenseTalentTreeFrame() : BaseFrame2("TowerDefenseTalentTreeFrame.xml", Frame_Centred) {}
    using BaseFrame2::Show;
    void Show(int hero);

  private:
    void _initUI() override;
    void _initData() override;
    void _refreshMain();
    void _turn(int by);  // to another of his heroes
    void _select(int place);
    void _refreshTree();
    void _refreshTalent();
    bool _showCosts(const T_TDHeroTalent& talent, int points);  // true: he can pay
    MSG_GCS_HERO_DATA _own() const;
    const T_TDHeroTalent* _learned(int place) const;  // null: nothing there
    const T_TDHeroTalent* _next(int place) const;     // null: it can't grow any more
    bool _isReachable(const T_TDHeroTalent& talent) const;

    const T_TDHero* m_hero = nullptr;
    int m_place = 0;
};
