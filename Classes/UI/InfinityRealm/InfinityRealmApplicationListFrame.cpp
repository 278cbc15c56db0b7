/*
 * Shows who has applied to the team and sends the player's verdicts. _initData asks for the list,
 * RespApplicationInfo gathers its parts and binds the rows, and each verdict, single or for all,
 * is followed by a fresh request, so the shown list is the server's and not a local guess.
 */
#include "Classes/UI/InfinityRealm/InfinityRealmApplicationListFrame.h"

#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "uitoolkit/D_Label.h"

enum E_Choice : u8 { Reject, Accept };

void InfinityRealmApplicationListFrame::_initUI() {
    Click("#CanvasMain.BtnReject", &InfinityRealmApplicationListFrame::_rejectAll);
    m_rows.Bind(this, "#CanvasMain.ListView", &InfinityRealmApplicationListFrame::_fill);
}

void InfinityRealmApplicationListFrame::_initData() {
    Visible("#CanvasEmpty", false);
    // Stays off until a list with at least one applicant has arrived.
    Enable("#CanvasMain.BtnReject", false);
    RequestInfinityRealmTeamCheckList();
}

void InfinityRealmApplicationListFrame::_doClose() {
    FormBase2::_doClose();
    m_rows.BindItemDatas({});
}

void InfinityRealmApplicationListFrame::RespApplicationInfo(const MSG_RESP_IR_TEAM_CHECK_LIST& part) {
    // A list can come in several parts. Until Add returns true the old rows stay as they are.
    if (!IsShow() || !m_incoming.Add(part)) return;
    std::vector<IRUserInfo> rows = m_incoming.Take();
    Visible("#CanvasEmpty", rows.empty());
    Enable("#CanvasMain.BtnReject", !rows.empty());
    m_rows.HighlightItemCell(-1);
    m_rows.BindItemDatas(rows);
}

void InfinityRealmApplicationListFrame::_fill(D_Canvas& row, const IRUserInfo& info) {
    // A copy for the click handlers, which outlive the reference to info. _judge is static, so
    // they need nothing else.
    const i64 user = info.user;
    row.Get<D_AvatarCanvas>("Avatar")->SetAvatar(HeadInfo(info.head));
    row.Get<D_AvatarCanvas>("Avatar")->SetTouchUserId(user);
    row.Get<D_Label>("LabelName")->SetWidthLimit(true);
    row.Text("LabelName", RealmName(info.name).Plain());
    row.Text("CanvasPower.LabelPower", "%d", i32(info.power));
    row.Click("BtnReject", [=] { _judge(user, false); });
    row.Click("BtnAgree", [=] { _judge(user, true); });
}

// Each answer is followed by a new request for the whole list.
void InfinityRealmApplicationListFrame::_judge(i64 user, bool accepts) {
    constexpr int Full = 195134, Places = 4;
    // Only accepting needs a free place; applicants can still be rejected when all 4 are taken.
    if (accepts && Refuse(Player_InfinityRealm::m_pThis->GetMembers() == Places, Full)) return;
    RequestInfinityRealmOperate({.operation = Realm_Judge, .user = user, .choice = accepts ? Accept : Reject});
    RequestInfinityRealmTeamCheckList();
}

void InfinityRealmApplicationListFrame::_rejectAll() {
    std::vector<i64> users;
    // The ids are collected before the list is emptied below.
    for (const IRUserInfo& row : m_rows.GetItems()) users.push_back(row.user);
    if (users.empty()) return;
    RequestInfinityRealmOperate({.operation = Realm_Judge, .ids = users, .choice = Reject});
    // Clears the screen without waiting for the server. The button goes off as well, so the same
    // applicants can't be rejected twice.
    m_rows.BindItemDatas({});
    Visible("#CanvasEmpty");
    Enable("#CanvasMain.BtnReject", false);
    RequestInfinityRealmTeamCheckList();  // the server tells only the first applicants at a time, so there may be more
}
