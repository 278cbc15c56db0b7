#pragma once
#include "Classes/Logic/scene/TerritorialDisputeMainScene.h"
#include "Classes/Net/NetCenter/PTerritoryHandler.h"
#include "Classes/UI/Common/BaseFrame2.h"

// The screen over the map of the territorial dispute: its players and their scores, and the buttons to the other
// screens.
class PTMainFrame : public BaseFrame2 {
  public:
    static inline Single<PTMainFrame> m_pThis;
    PTMainFrame() : BaseFrame2("PTMainFrame.xml") {}
    void Show() override;
    void ShowFrame() override;
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    bool KeyBackClick() override;

    void Refresh();
    void RefreshRed();                           // marks the button of the reports if one is unread
    bool CanAttack(u8 cell) const;               // false: the cell is protected
    E_TDM_COLOR GetPlayerColor(i64 user) const;  // no colour for players who aren't on the map

  private:
    static constexpr int Size = TerritorialDisputeMainScene::Size;
    using Grid = std::array<std::array<u8, Size>, Size>;  // colours, by column and row

    void _initUI() override;
    void _initData() override;
    void _update(float seconds);
    void _showRunning();
    void _showOwn(const PTErritoryPlayer& own, int place);
    void _paint(const std::vector<PTErritoryPlayer>& players);
    void _protect(const Grid& grid);
    void _showCountdowns(std::vector<PTErritoryPlayer> players);
    void _foundCountry();

    std::vector<i64> m_players;    // players, by colour
    std::vector<i32> m_deadlines;  // ends of the countdowns, row by row
    std::set<int> m_protected;     // protected cells
    float m_untilRefresh = 0;
    i64 m_nextAsk = 0;
};
