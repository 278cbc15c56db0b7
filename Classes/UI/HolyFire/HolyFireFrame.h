#pragma once
#include "Classes/UI/Common/FormBase.h"

class D_Canvas;
struct StageMap;
struct T_HolyFireHardInfo;
struct T_HolyFireLevelInfo;
struct TypeResInfoBig;

enum E_HolyFireFrameTab : int {
    HolyFireTab_Difficulty = 1,
    HolyFireTab_Rest = 2,
    HolyFireTab_Buildings = 3,
    HolyFireTab_Alliances = 4,
    HolyFireTab_Map = 11,
};

// The main window of the Holy Fire, an alliance's fire: it has a page for each stage of the event.
class HolyFireFrame : public FormBase {
  public:
    static inline Single<HolyFireFrame> m_pThis;
    HolyFireFrame() : FormBase("HolyFire.xml", Frame_Centred | Frame_Mutex) { m_closesAnimated = false; }
    void Show() override { Show(true); }
    void Show(bool animated) override;
    void ShowFrame() override;
    void ShowAgain();  // reopens the page that the player left, after a battle or another screen
    void SetTab(E_HolyFireFrameTab tab);
    bool IsBarred();  // true: the player can't take part, and was told why

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    E_HolyFireFrameTab _page() const;
    void _refresh();
    void _reflashUI();
    void _updateTime();
    void _back();

    // ---- difficulties
    void _refershTab_1();
    void _chooseDifficulty(int index);
    void _go();

    // ---- the map
    void _makeMap();
    void _refershTab_11();
    void _refreshPaths(const StageMap& map, int level);
    D_Canvas* _refreshLevel(const T_HolyFireLevelInfo& info, engine::Point at, int level);
    void _refreshReward(const T_HolyFireLevelInfo* level);
    void _fillReward(D_Canvas& cell, const TypeResInfoBig* reward);

    // ---- buildings, and other alliances
    void _refershTab_3();
    void _refershTab_4();
    void _turnCard(D_Canvas& card);

    E_HolyFireFrameTab m_tab = HolyFireTab_Difficulty;
    int m_marked = -1;   // the marked difficulty, from 0
    int m_shownMap = 0;  // the difficulty whose map is shown
    D_Canvas* m_levels = nullptr;
};
