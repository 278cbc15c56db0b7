#pragma once
#include "Classes/Logic/Player_Profile.h"
#include "Classes/Logic/SocialHeroInfo.h"
#include "Classes/UI/Common/FormBase.h"

union MSG_RESP_PLAYER_CARD {
    RECORD(516);
    AT(5, u8 isBlocked, isFriend, flag, hasAlliance, heroCount);
    AT(24, i64 user; HeadInfo avatar; u32 power);
    TEXT(40, 32, name);
    TEXT(72, 32, alliance);
    AT(104, u16 skins, heroesOwned);
    LIST(108, SOCIAL_HEROINFO, 6, heroes, heroCount);
};

// A player's card: who he is, and what can be done with him. It opens with the answer to RequestPlayerInformation.
class PlayerSummaryFrame : public FormBase {
  public:
    static inline Single<PlayerSummaryFrame> m_pThis;
    PlayerSummaryFrame() : FormBase("playerInfoNew.xml", Frame_Centred | Frame_Mutex | Frame_ShownOnTop) {}
    using FormBase::Show;
    void Show(const MSG_RESP_PLAYER_CARD* card);
    void ShowSelf();
    void setReportContent(const std::string& text) { m_report = text; }  // what a report would quote
    void DoDeleteFriend();

  private:
    void _initUI() override;
    void _setText() override;
    void _showPlayInfo();
    void _showAlliance();
    void _showOwned(const char* canvas, int owned, size_t all);
    void _showHeroes();
    void _enableActions(bool isSelf);
    void _visit();
    void _write();
    void _battle();
    void _befriend();
    void _block();

    MSG_RESP_PLAYER_CARD m_card{};
    std::string m_report;
};
