/*
 * Fills one window with two paged lists, the alliance's events and the players who ask to join, of
 * which the chosen tab shows one. Choosing a tab asks the server for page 0 only if that list is
 * still empty. The replies are bound to the lists, and _showLists then decides between the list
 * and the panel for an empty one. News and answered applications lead to Refresh, which asks again
 * for the list in view. Closing empties both lists, so that the next opening loads them anew.
 */
#include "Classes/UI/Alliance/ConsortiaLogFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/RankHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewMainFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "uitoolkit/D_Image.h"

enum : int { NothingHappened = 116130, NobodyAsks = 36235 };  // texts

static const OnConsortiaNews s_news({News_Joined, News_Left, News_Out, News_Leader, News_Post}, [](const auto&) {
    if (auto* screen = ConsortiaLogFrame::m_pThis.Shown()) screen->Refresh();
});

// One reply feeds two windows. ConsortiaLogFrame drops it while closed, so a request made for the
// other window leaves its list empty.
HANDLER(2291, RespConsortiaAuthUser, MSG_RESP_CONSORTIAAUTHUSER) {
    ConsortiaLogFrame::m_pThis->Server_RespConsortiaAuthUser(m);
    ConsortiaNewMainFrame::m_pThis->Server_RespConsortiaAuthUser(m);
}

// A count is shown only after an acceptance, that is result 0 with decision 1; a refusal (decision
// 0) just reloads the list. HasAlliance reloads it too, while Full leaves it as it is.
HANDLER(2293, RespDealConsortiaAuthUser, MSG_RESP_DEALCONSORTIAAUTHUSER) {
    enum { Done = 0, Full, HasAlliance };
    constexpr int NewMembers = 115145;
    ToastFor(int(m->result), {{Full, 36037}, {HasAlliance, 36177}});
    if (m->result == Done && m->decision == 1)
        MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(NewMembers), {m->count}));
    if (m->result == Done || m->result == HasAlliance) ConsortiaLogFrame::m_pThis->Refresh();
}

void ConsortiaLogFrame::_initUI() {
    m_events.Bind(this, "CanvasMain.CanvasLogs.ListView", &ConsortiaLogFrame::_fillEvent);
    m_events.OnAddIn(RequsetConsortiaLog);
    m_applicants.Bind(this, "CanvasMain.CanvasRequest.ListBox", &ConsortiaLogFrame::_fillApplicant);
    m_applicants.OnAddIn(RequestConsortiaAuthUser);
    _bindTabClick("CanvasMain.CanvasTabs", &ConsortiaLogFrame::_chooseTab);
    // The id 0 stands for all applicants at once; the buttons in a cell pass the id of one.
    Click("CanvasMain.CanvasRequest.ButtonAllNot", [] { RequestDealConsortiaAuthUser(0, false); });
    Click("CanvasMain.CanvasRequest.ButtonAllOK", [] { RequestDealConsortiaAuthUser(0, true); });
}

void ConsortiaLogFrame::_initData() {
    _refreshRedTip("CanvasMain.CanvasTabs.TabRequest", false);
    // The log arrives as a kind of ranking, so the listener gets other rankings as well and has to
    // sort them out by type.
    Listen(RankingArrived, &ConsortiaLogFrame::Server_RespConsortiaLog);
}

// _chooseTab takes a list with entries for loaded. Without emptying both here, the next opening
// would show old entries and request nothing.
void ConsortiaLogFrame::_doClose() {
    FormBase::_doClose();
    m_events.BindItemDatas({});
    m_applicants.BindItemDatas({});
}

// The final tab click leads to _chooseTab, which shows and loads the list. Mode 2 falls back to
// the log for a player who doesn't manage the alliance, since the tab for applicants is hidden
// then.
void ConsortiaLogFrame::Show(int mode) {
    constexpr int Log = 1, Applicants = 2;
    FormBase::Show(true);
    const bool manages = GetMainPlayer()->GetConsortiaMySelf()->Manages();
    Visible("CanvasMain.CanvasTabs.TabRequest", manages);
    const bool showsLog = mode == Log || (mode == Applicants && !manages);
    _triggerTabClick(showsLog ? "CanvasMain.CanvasTabs.TabLog" : "CanvasMain.CanvasTabs.TabRequest");
}

void ConsortiaLogFrame::_chooseTab(D_Control* tab) {
    constexpr int Log = 1;
    // This must be set before _showLists, which reads it to pick the list and the text.
    m_showsApplicants = tab->getTag() != Log;
    _showLists();
    // A list that has entries is shown without a request. One that came back empty is asked for
    // again each time its tab is chosen.
    if (m_showsApplicants ? m_applicants.Count() : m_events.Count()) return;
    m_showsApplicants ? RequestConsortiaAuthUser(0) : RequsetConsortiaLog(0);
}

// A count of 0 hides both lists and shows CanvasNull, also while the first page is still on its
// way. The red tip is for applicants out of view: with 3 of them loaded it is on in the log and
// goes off when their tab is chosen.
void ConsortiaLogFrame::_showLists() {
    const int count = m_showsApplicants ? m_applicants.Count() : m_events.Count();
    Visible({{"CanvasMain.CanvasLogs", !m_showsApplicants && count},
             {"CanvasMain.CanvasRequest", m_showsApplicants && count},
             {"CanvasMain.CanvasNull", !count}});
    TextId("CanvasMain.CanvasNull.Label", m_showsApplicants ? NobodyAsks : NothingHappened);
    _refreshRedTip("CanvasMain.CanvasTabs.TabRequest", !m_showsApplicants && m_applicants.Count());
}

// Only the list in view is asked for again; the other one keeps its entries.
void ConsortiaLogFrame::Refresh() {
    if (!IsShow()) return;
    if (m_showsApplicants)
        AskAgain(m_applicants, RequestConsortiaAuthUser);
    else
        AskAgain(m_events, RequsetConsortiaLog);
}

void ConsortiaLogFrame::Server_RespConsortiaAuthUser(MSG_RESP_CONSORTIAAUTHUSER* page) {
    // A reply that comes after closing must not be bound: it would refill the emptied list, and
    // the next opening would take it for loaded.
    if (!IsShow() || !IsPage(page->pageIndex)) return;
    const auto entries = page->entries();
    m_applicants.BindItemDatasOnAddIn(AllOf(entries), page->pageIndex, page->totalCount);
    _showLists();
}

void ConsortiaLogFrame::Server_RespConsortiaLog(const MSG_RESP_RANKINFO& page) {
    // The type that marks the log among the rankings. In its entries value holds the time of the
    // event and secondValue its kind.
    constexpr u32 Log = 24;
    if (!IsShow() || page.type != Log) return;
    std::vector<Event> events;
    for (const MSG_RANKUSERINFO entry : page.entries())
        events.push_back(
            {PlainText(TextOf(entry.name)), PlainText(TextOf(entry.secondName)), entry.value, i32(entry.secondValue)});
    m_events.BindItemDatasOnAddIn(events, page.pageIndex, page.totalCount);
    _showLists();
}

void ConsortiaLogFrame::_fillEvent(D_Canvas& cell, const Event& event) {
    constexpr int Removed = 3, Darkens = 2;
    // Each kind has a text for its category and one for its sentence. Kinds 4 to 7 share the
    // category 116126 and differ in the sentence: kind 5 gives 116126 and 116128.
    static const std::map<i64, std::pair<int, int>> Texts = {
        {1, {36001, 36042}},   {2, {116123, 36043}},  {Removed, {116124, 116125}}, {4, {116126, 116127}},
        {5, {116126, 116128}}, {6, {116126, 116129}}, {7, {116126, 115154}}};
    if (auto* ground = dynamic_cast<D_Image*>(cell.GetControl("ImageBg"))) {
        ground->SetBlendType(Darkens);
        ground->setOpacity(79);
    }
    cell.Text("LabelTime", FormatTime2RegularDate(event.time, true));
    const auto found = Texts.find(event.kind);
    // An unknown kind gets 0 for both texts, which empties both labels.
    const auto [category, sentence] = found == Texts.end() ? std::pair(0, 0) : found->second;
    cell.Text("LabelMine", category ? GetTextInfo(category) : "");
    // Only this sentence takes two names, and the second name of the entry goes in first.
    if (event.kind == Removed)
        cell.TextId("Label", sentence, event.other, event.name);
    else
        cell.Text("Label", sentence ? FormatText(GetTextInfo(sentence), {event.name}) : "");
}

void ConsortiaLogFrame::_fillApplicant(D_Canvas& cell, const Applicant& applicant) {
    ShowHead(cell, applicant.head, applicant.userId);
    cell.Text("LabelName", PlainText(TextOf(applicant.name)));
    cell.Text("LabelPower", "%d", applicant.power);
    // The id is copied into the handlers, because the reference to the applicant need not last
    // until the click.
    cell.Click("ButtonNot", [user = applicant.userId] { RequestDealConsortiaAuthUser(user, false); });
    cell.Click("ButtonOK", [user = applicant.userId] { RequestDealConsortiaAuthUser(user, true); });
}
