#pragma once
#include "Classes/UI/Battle/SendingBattleFrame.h"
#include "map/INode.h"

union MSG_RESP_FINISHBATTLE;
union MSG_RESP_FLAME_PLUNDER_BATTLE;

// The screen over a battle of the Holy Fire: against a level's guards, or in another player's city.
class HolyFireBattleFrame : public SendingBattleFrame {
  public:
    static inline Single<HolyFireBattleFrame> m_pThis;
    HolyFireBattleFrame() : SendingBattleFrame("HolyFireBattleNew.xml", Frame_Centred, {.isPadded = true}) {}
    void Close(bool animated) override;
    int GetPlayState() const { return m_status; }
    // shows the result if there was a fight, and closes the screen
    void ShowResult(const MSG_RESP_FINISHBATTLE* message);
    static void Return();  // goes back to the screen where the battle was begun

    i64 getOtherUserId() const { return m_other; }  // the player who is robbed; 0: the battle is against monsters
    void Server_RespFlamePlunderBattle(const MSG_RESP_FLAME_PLUNDER_BATTLE* message);
    void SendBuffNode(u32 attackers, u32 defenders);  // tells the battle the bonuses of both alliances' flames

  private:
    void _initUI() override;
    void _initData() override;
    void _fillHero(D_Canvas& item, const Hero& hero) override;
    bool _hasEmptyPlaces() const override { return true; }
    void _leave() override { Return(); }
    void _pushBuff(u32 magic, int camp);

    i64 m_other = 0;
    engine::Ptr<INode> m_caster;
};
