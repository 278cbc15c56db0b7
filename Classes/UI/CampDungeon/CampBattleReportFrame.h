#pragma once
#include "Classes/UI/Common/BaseFrame.h"

class Hero;
struct TypeResInfoBig;
union MSG_RESP_CAMP_BOSS_BATTLE_RESULT;
union MSG_RESP_FINISHBATTLE;
union MSG_RESP_RED_CHALLENGE_BATTLE_RESULT;
union MSG_RESP_WORLDBOSS_LEGIONATTACKRESULT;

// The result of a battle in The Stairs, or with a boss.
class CampBattleReportFrame : public BaseFrame {
  public:
    static inline Single<CampBattleReportFrame> m_pThis;
    CampBattleReportFrame() : BaseFrame("CampBattleReportNew.xml") {}
    virtual void Show(MSG_RESP_FINISHBATTLE* message);
    void ShowBossBattleResult(const MSG_RESP_CAMP_BOSS_BATTLE_RESULT* message);
    void ShowRedChallengeBattleResult(const MSG_RESP_RED_CHALLENGE_BATTLE_RESULT* message);
    // boss: The Bone King; own: the player's hero who fought him, or null
    void ShowUnDeadBattleResult(const MSG_RESP_WORLDBOSS_LEGIONATTACKRESULT* message, Hero* boss, Hero* own);
    void Close(bool animated) override;

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _setText() override;
    void _open(bool isWon, std::initializer_list<std::string_view> panels);  // shows these panels and hides all others
    void _fillRewards(const char* panel, const std::vector<TypeResInfoBig>& rewards, float gap);
    void _updateReward(const MSG_RESP_FINISHBATTLE& message);
    D_Canvas* _addHero(const char* list, Hero* hero);

    bool m_isWon = false;
};
