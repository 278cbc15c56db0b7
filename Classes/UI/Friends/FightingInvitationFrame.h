#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_MsgRespConsortiainvite;
union MSG_RESP_ROOM_INVITATION;
union MSG_RESP_TEAM_DEFEND_INVITATION;

// Invitations of other players to team battles and to their alliance.
class FightingInvitationFrame : public FormBase {
  public:
    static inline Single<FightingInvitationFrame> m_pThis;
    FightingInvitationFrame();
    using FormBase::Show;
    // Tells the player over the screen if he can't join. False: he hasn't joined.
    static bool JoinTeamDungeon(const MSG_RESP_ROOM_INVITATION& invitation, BaseFrame* over);
    static bool JoinRealm(const MSG_RESP_ROOM_INVITATION& invitation);
    static bool JoinDefence(const MSG_RESP_TEAM_DEFEND_INVITATION& invitation, BaseFrame* over);  // false: not yet

  private:
    // A row of the list: an invitation is known by its room, or by the player who sent it.
    struct Row {
        enum Kind { Room, Defence, Alliance } kind;
        i64 id;
        bool operator==(const Row&) const = default;
    };
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _reflash();
    static std::vector<Row> _rows();
    void _list(std::vector<Row> rows);
    void _fill(D_Canvas& cell, const Row& row);
    void _fillRoom(D_Canvas& cell, const MSG_RESP_ROOM_INVITATION& invitation);
    void _fillDefence(D_Canvas& cell, const MSG_RESP_TEAM_DEFEND_INVITATION& invitation);
    void _fillAlliance(D_Canvas& cell, const T_MsgRespConsortiainvite& invitation);
    void _accept(const Row& row);
    void _acceptRoom(const MSG_RESP_ROOM_INVITATION& invitation);
    void _joinAlliance(const T_MsgRespConsortiainvite& invitation);
    void _refuse(const Row& row, bool forGood);
    D_ListBox_Binder<Row> m_rows;
};
