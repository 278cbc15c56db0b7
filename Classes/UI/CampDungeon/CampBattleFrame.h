#pragma once
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Battle/SendingBattleFrame.h"

union MSG_RESP_FINISHBATTLE;

// The screens from which these battles begin.
inline const ScreenNames CampEntrances{"CampBossFrame", "CampDungeonFrame", "CampForbiddenAreaDungeonFrame"};

// The screen over battles in The Stairs, a camp's tower, and over battles with bosses.
class CampBattleFrame : public SendingBattleFrame {
  public:
    static inline Single<CampBattleFrame> m_pThis;
    CampBattleFrame() : SendingBattleFrame("CampBattleNew.xml", 0, {.isPadded = true}) {}
    void Close(bool animated) override;
    void ShowResult(const std::function<void()>& report);  // closes the screen, and calls `report` if there was a fight
    void ShowResult(MSG_RESP_FINISHBATTLE* message);

    void ClearBossId() { m_bosses.clear(); }
    void AddBossId(int object, int hero) { m_bosses.push_back({object, hero}); }

  private:
    void _initData() override;
    void _eachFrame() override;
    void _onFight() override;
    void _leave() override;
    bool _hasEmptyPlaces() const override { return true; }
    void _initFloor();
    void _initBosses();
    void _initMagic();

    std::vector<BattleScreen::Boss> m_bosses;
};
