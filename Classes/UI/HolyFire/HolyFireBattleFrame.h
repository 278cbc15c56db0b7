#pragma once
#include "Classes/UI/Battle/SendingBattleFrame.h"
#include "map/INode.h"

union MSG_RESP_FINISHBATTLE;
union MSG_RESP_FLAME_PLUNDER_BATTLE;

// What stands over a battle for the holy fire: against a level's guards, or in another player's city.
class HolyFireBattleFrame : public SendingBattleFrame {
  public:
    static inline Single<HolyFireBattleFrame> m_pThis;
    HolyFireBattleFrame() : SendingBattleFrame("HolyFireBattleNew.xml", Frame_Centred) {}
    void Close(bool animated) override;
    int GetPlayState() const { return m_status; }
    void ShowResult(const MSG_RESP_FINISHBATTLE* message);  // if there was a fight, and closes
    static void Return();                                   // to where the battle was begun

    i64 getOtherUserId() const { return m_other; }  // who is robbed; 0: monsters
    void Server_RespFlamePlunderBattle(const MSG_RESP_FLAME_PLUNDER_BATTLE* message);
    void SendBuffNode(u32 attackers, u32 defenders);  // what the alliances' flames give to each side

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
