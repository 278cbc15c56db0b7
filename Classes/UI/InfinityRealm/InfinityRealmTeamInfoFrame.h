#pragma once
#include "Classes/UI/Common/FormBase.h"

class D_Canvas;
struct RealmHero;
struct MSG_IR_TEAM_MEMBER;

// The player's team in the infinity realm: its members, whom he can ask for help, and how others join it.
class InfinityRealmTeamInfoFrame : public FormBase {
  public:
    static inline Single<InfinityRealmTeamInfoFrame> m_pThis;
    InfinityRealmTeamInfoFrame() : FormBase("InfinityRealmTeamInfoFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show() override;

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _refresh();
    void _update(float);
    void _fillMember(D_Canvas& row, int place);
    void _fillHelp(D_Canvas& button, int place);
    static void _fillHeroes(D_Canvas& panel, const MSG_IR_TEAM_MEMBER& member);
    void _unfold(int place);  // place: -1 folds all members
    void _layOut();

    void _inviteFriends();
    void _inviteAlliance();
    void _remove(int place);
    void _quit();
    void _askForHelp(int place);

    int m_unfolded = -1;
    bool m_isAllianceAsked = false;
};
