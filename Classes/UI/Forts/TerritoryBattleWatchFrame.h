#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "map/INode.h"

class Hero;

enum E_TerritoryBattleStatus : int {
    TerritoryBattle_None = -1,
    TerritoryBattle_WaitHero,
    TerritoryBattle_Prepare,
    TerritoryBattle_Battle,
    TerritoryBattle_RoundEnd,  // another round follows
    TerritoryBattle_WaitNext,  // another battle may follow
    TerritoryBattle_End,
};

// The screen over the battles for a fort, which the player watches one after the other.
class TerritoryBattleWatchFrame : public BaseFrame {
  public:
    static inline Single<TerritoryBattleWatchFrame> m_pThis;
    TerritoryBattleWatchFrame() : BaseFrame("TerritoryBattleWatch.xml") {}
    void Close(bool animated) override;
    void Update(float seconds);  // once a second
    void StartTerritoryWatch();  // begins the next battle
    void ChangeStatus(E_TerritoryBattleStatus status);
    void NotifyTerritoryEnd();  // the war is over
    E_TerritoryBattleStatus GetStatus() const { return m_status; }

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showSides();
    void _sendHero();
    void _beginBattle();
    void _strikeAttackers();
    bool _struck(INode* lightning);
    void _showBattleEnd(bool show);
    void _leave();

    E_TerritoryBattleStatus m_status = TerritoryBattle_None;
    float m_left = 0;
    int m_entering = 0, m_strikes = 0;
    engine::Ptr<INode> m_caster;
    std::map<INode*, engine::Weak<INode>> m_struck;  // attackers, by the lightning that strikes them
};
