/*
 * Lists the recruitment notices page by page and lets a leader publish one. Opening the window or
 * scrolling on asks for a page, and the answer fills the list, fixes the end of the waiting time
 * and offers a preset price. While the player's alliance has to wait, its row shows a countdown
 * driven by SecondPassed, and the list is asked for again when that ends.
 */
#include "Classes/UI/Alliance/ConsortiaNewRecruitFrame.h"

#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/AskForRecruitment.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "uitoolkit/D_EditBox.h"

static const MSG_RESP_CONSORTIAMYSELF& own() { return *GetMainPlayer()->GetConsortiaMySelf(); }

static const OnConsortiaNews s_news({News_Any}, [](const auto&) {
    if (auto* screen = ConsortiaNewRecruitFrame::m_pThis.Shown()) screen->Refresh();
});

// The cooldown goes into the player's timers before the window gets the page, because the window
// drops answers that arrive while it is closed.
HANDLER(2373, RespConsortiaRecruiMentInfo, MSG_RESP_CONSORTIA_RECRUITMENT_INFO) {
    my<Player_Timers>()->GetTimers().consortiaRecruit = float(m->cooldownSeconds);
    ConsortiaNewRecruitFrame::m_pThis->Server_RespConsortiaRecruiMentInfo(m);
}

void ConsortiaNewRecruitFrame::_initUI() {
    Get<D_EditBox>("#EditBox")->SetNumberOnly(true);
    Click("#Button", &ConsortiaNewRecruitFrame::_publish);
    m_notices.Bind(this, "#ListBox", &ConsortiaNewRecruitFrame::_fill);
    m_notices.OnAddIn(RequestConsortiaRecruiMentInfo);
}

void ConsortiaNewRecruitFrame::_initData() {
    Listen(SecondPassed, [this] { _update(); });
    Listen(AllianceChanged, &ConsortiaNewRecruitFrame::Refresh);  // an invitation costs the treasury something
    Text("#EditBox", "");
    _allowTyping();
    // The rows of the last visit stay until page 0 arrives, and that answer clears them once.
    m_isStale = true;
    Visible("#CanvasEmpty", false);  // whether anybody looks for members isn't known yet
    RequestConsortiaRecruiMentInfo(0);
    Refresh();
}

// _initData looks at the post only at the opening, so it is checked again here in case it changed
// while another window lay on top.
bool ConsortiaNewRecruitFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = FormBase2::RiseToTop(above, popped);
    _allowTyping();
    return rises;
}

void ConsortiaNewRecruitFrame::_allowTyping() {
    const bool mayPublish = own().post == Post_Leader;
    Enable("#Button", mayPublish);
    Get<D_EditBox>("#EditBox")->SetEditEnable(mayPublish);
}

void ConsortiaNewRecruitFrame::Refresh() {
    constexpr int Treasury = 124061;
    if (IsShow()) TextId("CanvasMain.Label", Treasury, own().wealth);
}

// The box takes the price that the next page tells.
void ConsortiaNewRecruitFrame::OnPublished() {
    if (IsShow()) Text("#EditBox", "");
}

void ConsortiaNewRecruitFrame::Server_RespConsortiaRecruiMentInfo(MSG_RESP_CONSORTIA_RECRUITMENT_INFO* page) {
    if (!IsShow() || !IsPage(page->page)) return;
    // The server sends a duration. Kept as a point in server time, it lets the countdown be worked
    // out afresh each second. It must be set before the rows are bound, since _fill reads it.
    m_waitEnd = ServerNow() + page->cooldownSeconds;
    // Fills only an empty box and only from the first page, so a price that the leader has typed
    // survives later answers.
    if (!page->page && Get<D_EditBox>("#EditBox")->GetText().empty()) Text("#EditBox", "%d", page->presetCost);
    Refresh();
    if (!page->page && std::exchange(m_isStale, false)) m_notices.BindItemDatas({});
    const auto entries = page->entries();
    m_notices.BindItemDatasOnAddIn(AllOf(entries), page->page, page->totalCount);
    Visible("#CanvasEmpty", page->page == 0 && entries.empty());
}

void ConsortiaNewRecruitFrame::_fill(D_Canvas& cell, const ConsortiaRecruitmentInfo& notice) {
    const bool counts = notice.consortiaId == own().consortiaId && m_waitEnd > ServerNow();
    ShowAlliance(cell, notice);
    cell.Text("LabelPower", "%d", notice.power);
    cell.Text("LabelCost", "%d", notice.cost);
    cell.Visible({{"CanvasCD", counts}, {"ButtonView", !counts}});
    cell.Click("ButtonView", [id = notice.consortiaId] { RequestConsortiaInfo(id); });
    if (!counts) return;
    // Set here but not cleared for other rows, which would otherwise undo it. _update clears it
    // when the time is over.
    m_counts = true;
    _showWait(cell);
}

void ConsortiaNewRecruitFrame::_showWait(D_Canvas& cell) {
    cell.Text("CanvasCD.Label", FormatTimeWith2Unit(u32(TimeLeft(m_waitEnd)), false));
}

void ConsortiaNewRecruitFrame::_update() {
    if (!IsShow() || !m_counts) return;
    // Cleared before the new request, so the list is asked for once and not every second until the
    // answer comes.
    m_counts = m_waitEnd > ServerNow();
    if (!m_counts) return AskAgain(m_notices, RequestConsortiaRecruiMentInfo);
    const auto& notices = m_notices.GetItems();
    // The local variable hides the function own(), hence the :: in the call. A row that has no
    // cell at the moment is skipped.
    const auto own = std::ranges::find(notices, ::own().consortiaId, &ConsortiaRecruitmentInfo::consortiaId);
    if (D_Canvas* cell = m_notices.GetCellByIndex(int(own - notices.begin()))) _showWait(*cell);
}

void ConsortiaNewRecruitFrame::_publish() {
    const std::string& typed = Get<D_EditBox>("#EditBox")->GetText();
    const int cost = atoi(typed.c_str());
    // The empty box is tested first because atoi turns it into 0, which would bring up the message
    // about the minimum price instead.
    if (Refuse(typed.empty(), 34232) || Refuse(cost < StaticDB::GetCorpsSettings().AdvConsumption, 115089)) return;
    if (Refuse(u32(cost) > own().wealth, 115088)) return;
    // During the waiting time an alert with the price comes first; otherwise the request goes out
    // at once.
    if (m_waitEnd > ServerNow())
        AlertFrame::m_pThis->Show(Alert_RecruitForAlliance, {cost}, this);
    else
        AskForRecruitment(cost);
}
