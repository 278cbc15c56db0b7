#pragma once
#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/Mail/Player_Email.h"
#include "Classes/UI/Common/BaseFrame2.h"

class Hero;
struct T_BuffInfo;
struct T_DungenInfo;
union MSG_RESP_ECTYPE_CLEAN;
union MSG_RESP_FINISHBATTLE;
union MSG_RESP_LEAGUE_SWEEP;

// The result of a battle, a sweep or a defence: rewards, losses, and the buttons that lead on. Its parts stand in
// BattleReportFrame_*.cpp.
class BattleReportFrame : public BaseFrame2 {
  public:
    static inline Single<BattleReportFrame> m_pThis;
    BattleReportFrame() : BaseFrame2("BattleReportNew.xml", Frame_Centred) {}
    using BaseFrame::Show;
    void Show(const MSG_RESP_FINISHBATTLE* result, bool again);
    void Show(const MSG_RESP_READEMAIL* mail);  // a report of a defence
    void ShowDungeonCleanInfo(const MSG_RESP_ECTYPE_CLEAN* sweep);
    void ShowLeagueCleanInfo(const MSG_RESP_LEAGUE_SWEEP* sweep);
    void RefreshPlunderCoinNum();
    void Close(bool animated) override;
    bool KeyBackClick() override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void Exit(const char* button = "ExitBtn");  // as if the player had tapped the button

    // ---- what the heroes have learnt, by their ids
    void setHeroAddExpMap(const std::map<int, int>& gains);
    void ClearHeroAddExpMap() { m_gains.clear(); }
    void ShowInstanceCleanAddHeroExp();

  private:
    enum E_Mode { Mode_Battle, Mode_DungeonSweep, Mode_LeagueSweep };
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showTitle();
    std::string _title(const char* control) const { return m_title + "." + control; }

    // ---- a battle's result
    void _showRewards(const MSG_RESP_FINISHBATTLE& result, bool won);
    void _showExp(const MSG_RESP_FINISHBATTLE& result);
    void _showChallengeRewards(const MSG_RESP_FINISHBATTLE& result);
    void _showCampaignRewards(const MSG_RESP_FINISHBATTLE& result, const T_DungenInfo* stage, bool won);
    void _showShards(int count, int extra);
    void _showExtra(const char* canvas, const std::string& text);  // "": the canvas shows only its number
    void _showVictory(int stars);
    void _showDefeat();
    void _showTexts(const MSG_RESP_FINISHBATTLE& result, int percent);
    void _showBossResult(const MSG_RESP_FINISHBATTLE& result);
    void _sayInsteadOfRewards(int text);
    void _showBackdrop();
    void _playOn(const char* path, std::initializer_list<int> effects);
    void _playVictory(int stars);
    void _stopEffects();

    // ---- losses and spells
    void _setBattleInfo(const std::string& text);
    void _showLoot(const std::vector<const T_BuffInfo*>& buffs);

    // ---- sweeps: stages won again without a fight
    void _showSweepLoot(const MSG_RESP_ECTYPE_CLEAN& sweep, const T_DungenInfo& stage);
    void _showSweepPrices(const T_DungenInfo& stage);
    void _cleanDungeon(int count);

    // ---- the buttons that lead on
    void _growStronger();
    void _nextBattle();
    void _attackRevive(bool revived);
    void _refreshPlunderCanvas();
    void _clickPlunder();
    void _showGains();
    void _showDetails();
    void _playBackground();

    E_Mode m_mode = Mode_Battle;
    bool m_fromMail = false, m_won = false, m_canPromote = false;
    BattleMail m_mail{};  // the battle in the letter, for reports of a defence
    std::string m_title;  // the path of the canvas that titles this result
    std::map<int, int> m_gains;
    int m_share = 0, m_times = 1;        // exp of a hero in a battle, and the number of battles
    u16 m_swept = 0;                     // the stage that was swept
    int m_sweeps = 0;                    // number of sweeps that the button for more orders
    std::vector<std::string> m_playing;  // controls with effects
};
