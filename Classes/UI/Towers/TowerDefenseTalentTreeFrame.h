#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

struct MSG_GCS_HERO_DATA;
struct T_TDHero;
struct T_TDHeroTalent;

// The talents of a tower hero: eight places, each with several levels.
class TowerDefenseTalentTreeFrame : public BaseFrame2 {
  public:
    static inline Single<TowerDefenseTalentTreeFrame> m_pThis;
    TowerDefenseTalentTreeFrame() : BaseFrame2("TowerDefenseTalentTreeFrame.xml", Frame_Centred) {}
    using BaseFrame2::Show;
    void Show(int hero, std::vector<const T_TDHero*> listed);  // listed: in whose order the arrows turn

  private:
    void _initUI() override;
    void _initData() override;
    void _refreshMain();
    void _turn(int by);  // shows another hero of the player
    void _select(int place);
    void _refreshTree();
    void _refreshTalent();
    bool _showCosts(const T_TDHeroTalent& talent, int points);  // true: the player can pay
    MSG_GCS_HERO_DATA _own() const;
    const T_TDHeroTalent* _learned(int place) const;  // null: no talent is learned there
    const T_TDHeroTalent* _next(int place) const;     // null: the talent has its highest level
    bool _isReachable(const T_TDHeroTalent& talent) const;

    const T_TDHero* m_hero = nullptr;
    std::vector<const T_TDHero*> m_listed;
    int m_place = 0;
};
