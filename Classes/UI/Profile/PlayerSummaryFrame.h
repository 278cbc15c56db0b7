#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Player/SocialHeroInfo.h"
#include "Classes/Net/NetCenter/ProfileHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Profile/ShownHeroes.h"

// Another player's card, with buttons to visit, attack or befriend him. It opens with the answer to
// RequestPlayerInformation.
class PlayerSummaryFrame : public FormBase {
  public:
    static inline Single<PlayerSummaryFrame> m_pThis;
    PlayerSummaryFrame() : FormBase("playerInfoNew.xml", Frame_Centred | Frame_Mutex | Frame_ShownOnTop) {}
    using FormBase::Show;
    void Show(const MSG_RESP_PLAYER_CARD* card);
    void ShowSelf();
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void setReportContent(i64 author, const std::string& text) {  // the text that a report of this player quotes
        m_author = author;
        m_report = text;
    }
    void DoDeleteFriend();

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _doClose() override;
    void _showPlayInfo();
    void _placeActions();
    void _showAlliance();
    void _showOwned(const char* canvas, int owned, size_t all);
    void RefreshHeroList();
    void _showFriendship();
    void _enableActions();
    bool _isBarred(const char* button);
    bool _isSelf() const;
    void _visit();
    void _write();
    void _battle();
    void _befriend();
    void _block();
    void _accuse();
    void _invite();

    MSG_RESP_PLAYER_CARD m_card{};
    std::vector<SOCIAL_HEROINFO> m_records;
    ShownHeroes m_heroes;  // created from the message
    i64 m_author = 0;
    std::string m_report;
};
