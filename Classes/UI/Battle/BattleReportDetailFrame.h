#pragma once
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/UI/Battle/HeroGains.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// How each hero of both sides did in a battle, and what the player's heroes have learnt.
class BattleReportDetailFrame : public FormBase2 {
  public:
    static inline Single<BattleReportDetailFrame> m_pThis;
    BattleReportDetailFrame() : FormBase2("BattleReportDetailFrame.xml", Frame_Centred) {}

    struct Sides {
        bool won = false;
        std::string name;
        HeadInfo head{};
        std::string otherName = {};
        HeadInfo otherHead = {};
    };
    using FormBase2::Show;
    // heroesGiven: SetDataHeroDetail has set the heroes; otherwise they are those of the player's last battle.
    void Show(const Sides& sides, bool showGains, bool heroesGiven);
    void SetFillData(HeroGains gains) { m_gains = std::move(gains); }  // call it before Show
    void SetDataHeroDetail(std::vector<HeroInBattle> left, std::vector<HeroInBattle> right);
    void SetDataHeroDetail();
    void SetSelfSizeType(int side) { m_userSide = side; }  // side of the player in a replay; 0: on the right
    void Close(bool animated) override;
    bool KeyBackClick() override;

  private:
    void _initUI() override;
    void _onClickTab(D_Control* tab);
    void _refreshHeroDetail();
    void _fillOther(const Sides& sides);
    void _fillRow(D_Canvas& cell, int row);
    void _fillHalf(D_Canvas& half, const HeroInBattle& hero, bool isOpponent);
    void _fillGain(D_Canvas& cell, Hero* hero) { m_gains.FillRow(cell, hero); }

    Sides m_sides;
    HeroGains m_gains;
    std::vector<HeroInBattle> m_left, m_right;
    struct {
        double damage, healing, suffered;
    } m_most{};  // highest values of all heroes, for the bars
    int m_userSide = -1;
    D_ListBox_Binder<int> m_rows;
    D_ListBox_Binder<Hero*> m_heroes;
};
