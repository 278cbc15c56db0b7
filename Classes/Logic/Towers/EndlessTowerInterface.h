#pragma once
#include "Classes/Net/NetCenter/EndlessTowerHandler.h"
#include "battle/EndlessTowerProcessor.h"

union MSG_RESP_BATTLE_OPERATION;

// Links the game with the battles of the Towers of the pass: prepares them, applies what the player does, reports it to
// the server, and lets the screens show the course.
class EndlessTowerInterface : public EndlessTowerListener {
  public:
    static EndlessTowerInterface* Instance() {
        static EndlessTowerInterface tower;
        return &tower;
    }

    // ---- a battle
    void SetBattleMode(const MSG_RESP_BATTLE_OPERATION* key);
    void Tower(const MSG_RESP_GCS_BATTLE_DATA& data, int gateway, const MSG_RESP_GCS_BATTLE_DATA_EX* journey);
    // Also used where nobody watches, by the stand-in server's referee.
    static void Prepare(EndlessTowerProcessor& battle, const MSG_RESP_GCS_BATTLE_DATA& data, int gateway,
                        const MSG_RESP_GCS_BATTLE_DATA_EX* journey);
    void RespTowerBattle(const MSG_RESP_TOWER_BATTLE* frames);
    void Run();
    int GetCurrFPS() const { return battle()->GetCurrFPS(); }
    u32 GetBattleMSecTime() const { return battle()->GetBattleMSecTime(); }
    void EndBattle();

    // ---- what the player does; false: not possible now
    bool GetAwardBox();
    bool GetLordItem(int index);
    bool RefreshLordItem();
    bool Challenge(u8 index);
    bool CastMagicFromPlayer(INode* node, u8 slot);
    bool RequestWearRune(u8 hero, u8 rune, u8 slot);
    void RequestBuyProp(u8 slot, u16 count) { battle()->RequestBuyProp(slot, count); }
    bool ShowUI(bool isOpen);  // true: a screen lies over the battle; false: the battle goes on

    // ---- by the battle
    void AddFPS() override;
    void SendFPS() override;
    void SendRequestOperation(bool force) override;
    CBaseSoldier* CreateTowerHero(EndlessTowerProcessor& battle, const Kq_TowerHero_Data& data,
                                  const Kq_Hero_Position& at) override;
    CBaseSoldier* CreateTowerMonster(EndlessTowerProcessor& battle, const Kq_TowerHero_Data& data,
                                     const Kq_Hero_Position& at) override;
    void RemoveMonster(CBaseSoldier* monster) override;
    void UpdateLordExp(int exp) override;
    void UpdateLordLevel(int level, int exp) override;
    void UpdateLordItem(const EffectCards& cards) override;
    void UpdateAwardBox(const EffectCards& cards) override;
    void UpdateAwardNum(int boxes, Kq_Point_ from) override;
    void UpdateWave(int wave) override;
    void UpdateMonsterNumber(int number) override;
    void UpdateMonsterIntegral(int score, Kq_Point_ from) override;
    void UpdateBossWarn(int seconds) override;
    void UpdateHeroStar(CBaseSoldier* hero, eEffectCardType type, u8 star) override;
    void UpdateAward(const std::vector<KqTowerAwardInfo>& awards, Kq_Point_ from) override;
    void UpdateRuneAward(u8 rune, int count, Kq_Point_ from) override;
    void UpdateHeroRune(CBaseSoldier* hero, const std::array<u8, 3>& runes) override;
    void UpdateCombination(int combination) override;
    void UpdateReport(const KqTowerAwardInfo& report) override;

  private:
    using Operation = MSG_REQUEST_TOWER_BATTLE::towerOperation;
    enum E_Mode : u8 { Mode_Local, Mode_Online, Mode_Server };

    EndlessTowerInterface() { battle()->SetInterface(this); }
    static EndlessTowerProcessor* battle() { return EndlessTowerProcessor::Instance(); }
    bool isServerDriven() const { return m_mode >= Mode_Server; }
    bool act(u8 kind, u8 first);  // for battles that the server drives
    void record(u8 kind, u8 first = 0, u8 second = 0, u8 third = 0);
    void playServerFrame();
    void apply(const MSG_RESP_TOWER_BATTLE::MSG_TOWER_ACTION& action);

    u8 m_mode = Mode_Local;
    alignas(4) MSG_REQUEST_TOWER_BATTLE m_request{};
    bool m_hasNewOperations = false;
    std::deque<MSG_RESP_TOWER_BATTLE> m_serverFrames;
    int m_nextAction = 0;
};
