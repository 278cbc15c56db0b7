/*
 * Lets the player look for a group and ask to join it. Opening, refreshing and going back request
 * all groups, while a search sends the text from the box; the rows arrive later through
 * RefreshListBox. Refreshing starts a pause, kept in m_rests, and _update shows it on the button
 * every second.
 */
#include "Classes/UI/Event/GroupConsumption/GroupConsumptionJoinFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "uitoolkit/D_EditBox.h"

enum { SearchHint = 2877, Again = 34158 };
enum E_Sub : u8 { Sub_All = 1, Sub_Search = 3 };
constexpr const char* Box = "CanvasMain.CanvasTop.EditBox";

void GroupConsumptionJoinFrame::_initUI() {
    m_groups.Bind(this, "CanvasMain.CanvasBody.ListBox", &GroupConsumptionJoinFrame::_fillGroup);
    Click("CanvasMain.CanvasTop.ButtonSearch", &GroupConsumptionJoinFrame::_search);
    Click("CanvasMain.CanvasTop.ButtonPaste",
          [this] { Get<D_EditBox>(Box)->SetText(my<Player_Profile>()->GetCopyedString()); });
    Click("CanvasMain.ButtonQuick", [] { RequestGroupConsumptionOperate({.operation = TeamBuy_Join}); });
    Click("CanvasMain.ButtonRefresh", &GroupConsumptionJoinFrame::_refresh);
    Click("CanvasMain.ButtonBack", [this] {
        // The search text and its results are cleared before the request, so that they don't stand
        // there as the list of all groups.
        Get<D_EditBox>(Box)->SetText("");
        _showButtons(true);
        _empty();
        RequestGroupConsumptionOperate({.operation = TeamBuy_List, .sub = Sub_All});
    });
}

void GroupConsumptionJoinFrame::_initData() {
    Listen(SecondPassed, &GroupConsumptionJoinFrame::_update);
    // Opening the frame again ends an earlier pause. The call of _update sets the button now
    // instead of at the next second.
    m_rests = 0;
    _update(0);
    Get<D_EditBox>(Box)->SetTip(GetTextInfo(SearchHint));
    Get<D_EditBox>(Box)->SetText("");
    _showButtons(true);
    RequestGroupConsumptionOperate({.operation = TeamBuy_List, .sub = Sub_All});
}

void GroupConsumptionJoinFrame::_showButtons(bool all) {
    Visible({{"CanvasMain.ButtonQuick", all}, {"CanvasMain.ButtonRefresh", all}, {"CanvasMain.ButtonBack", !all}});
}

void GroupConsumptionJoinFrame::_empty() {
    Visible("#CanvasEmpty");
    m_groups.BindItemDatas({});
}

void GroupConsumptionJoinFrame::_search() {
    const std::string wanted = Get<D_EditBox>(Box)->GetText();
    // An empty search is refused with the same text that the box shows as its hint.
    if (Refuse(wanted.empty(), SearchHint)) return;
    _showButtons(false);
    _empty();
    RequestGroupConsumptionOperate({.operation = TeamBuy_List, .sub = Sub_Search, .text = wanted});
}

void GroupConsumptionJoinFrame::_refresh() {
    constexpr int Rest = 5;
    // A refresh at 1000 sets 1005: the button counts down from 5s and can be used again at 1005.
    m_rests = ServerNow() + Rest;
    // Disables the button at once, before a second tap can send another request.
    _update(0);
    RequestGroupConsumptionOperate({.operation = TeamBuy_List, .sub = Sub_All});
}

void GroupConsumptionJoinFrame::_update(float) {
    const i64 left = m_rests - ServerNow();
    Enable("CanvasMain.ButtonRefresh", left <= 0);
    if (left > 0)
        Text("CanvasMain.ButtonRefresh.Label", "%s\n%ds", GetTextInfo(Again), left);
    else
        TextId("CanvasMain.ButtonRefresh.Label", Again);
}

void GroupConsumptionJoinFrame::RefreshListBox(std::vector<MsgACTeamBuyTeamInfo> groups) {
    if (!IsShow()) return;
    Visible("#CanvasEmpty", groups.empty());
    // This also follows a search: one without results disables quick joining until a list with
    // groups arrives.
    Enable("CanvasMain.ButtonQuick", !groups.empty());
    m_groups.BindItemDatas(groups);
}

void GroupConsumptionJoinFrame::_fillGroup(D_Canvas& row, const MsgACTeamBuyTeamInfo& group) {
    constexpr int LedBy = 2871;
    row.Get<D_AvatarCanvas>("AvatarCanvas")->SetAvatar(HeadInfo(group.head));
    row.Get<D_AvatarCanvas>("AvatarCanvas")->SetTouchUserId(group.leader);
    row.TextId("LabelName", LedBy, group.Name());
    row.Text("LabelPower", "%d", i64(group.power));
    row.Text("LabelMember", "%d/3", int(group.members));
    // The id is copied, because the next answer replaces the groups while this row may still be
    // tapped.
    row.Click("ButtonJoin",
              [id = u32(group.id)] { RequestGroupConsumptionOperate({.operation = TeamBuy_Join, .group = id}); });
}
