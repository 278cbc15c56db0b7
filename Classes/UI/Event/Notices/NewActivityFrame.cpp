/*
 * Lists the notices that are current and shows the details of the chosen one. _initData picks the
 * notices by server time and selects the first. m_selected ties the rest together: _fillRow takes
 * the backdrop from it, and _onClick looks the notice up again by it. Where the button leads
 * depends on the notice's taskId.
 */
#include "Classes/UI/Event/Notices/NewActivityFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Activity.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "platform/PlatformImpl.h"
#include "platform/WebHost.h"

enum { Way_Diamonds = 1 };  // 0: none; others: a page on the web

static const T_ActivityInfo* noticeOf(int id) { return Find(StaticDB::GetActivityInfos(), id); }

// A page on the web counts only if a host can be read from its address. The same test decides
// whether the button is visible and whether a click does anything.
static bool hasWay(const T_ActivityInfo& notice) {
    return notice.taskId == Way_Diamonds || (notice.taskId && !WebHostOf(notice.url).empty());
}

void NewActivityFrame::_initUI() {
    m_notices.Bind(this, "CanvasInfo.CanvasLeft.ActivityListBox", &NewActivityFrame::_fillRow);
    Click("CanvasInfo.CanvasContent.OkBtn", &NewActivityFrame::_onClick, Audio_None);
}

void NewActivityFrame::_setText() {
    SetTitle(GetTextInfo(34282));
    // The first pair is spelled out because the list takes its type from it; the bare braces after
    // it have none to offer.
    for (const auto& [label, text] :
         {std::pair("LabelTimeTag", 34264), {"LabelCommentTag", 34265}, {"LabelRewardCommentTag", 1402}})
        TextId(std::string("CanvasInfo.CanvasContent.") + label, text);
}

void NewActivityFrame::_initData() {
    std::vector<int> current;
    // A notice without a start or without an end is listed at any time. With both, the two limits
    // themselves still belong to the period.
    for (const auto& [id, notice] : StaticDB::GetActivityInfos())
        if (!notice.start || !notice.end || (notice.start <= ServerNow() && ServerNow() <= notice.end))
            current.push_back(id);
    // The first id is read before the list is moved away. An empty board gives -1, for which no
    // notice is meant to be found, and the content is hidden.
    const int first = current.empty() ? -1 : current.front();
    m_notices.BindItemDatas(std::move(current));
    _selItem(first);
}

void NewActivityFrame::_fillRow(D_Canvas& cell, int id) {
    const T_ActivityInfo* notice = noticeOf(id);
    if (!notice) return;
    cell.Text("ItemCanvas.LabelTitle", PlainText(notice->name));
    cell.Text("ItemCanvas.LabelTime", PlainText(notice->time));
    cell.Visible({{"ItemCanvas.Img_Type", notice->imageIcon}, {"ItemCanvas.Img_Tag", notice->smallIcon}});
    if (notice->imageIcon) cell.Image("ItemCanvas.Img_Type", "ui/res/NewActivity/type_%d.png", int{notice->imageIcon});
    if (notice->smallIcon) cell.Image("ItemCanvas.Img_Tag", "ui/res/NewActivity/tag_%d.png", int{notice->smallIcon});
    // The backdrop depends on m_selected, so a new choice needs the rows drawn again.
    cell.Image("ItemCanvas", id == m_selected ? "ui/res/NewActivity/btn_seleted.png" : "ui/res/NewActivity/btn.png");
    cell.Click(
        "ItemCanvas", [this, id] { _selItem(id); }, Audio_None);
}

void NewActivityFrame::_selItem(int id) {
    enum { More = 34286, Diamonds = 34268 };
    m_selected = id;
    // Rows that have no cell at the moment are passed over. The others are all refilled, which
    // clears the old mark and sets the new one.
    for (int i = 0; i < m_notices.Count(); ++i)
        if (D_Canvas* cell = m_notices.GetCellByIndex(i)) _fillRow(*cell, m_notices.GetItemCellData(i));
    const T_ActivityInfo* notice = noticeOf(id);
    Visible("CanvasInfo.CanvasContent", notice);
    if (!notice) return;
    const auto tell = [this](const char* label, const std::string& text) {
        Text(std::string("CanvasInfo.CanvasContent.") + label, text);
    };
    tell("CanvasTitle.LabelTitle", PlainText(notice->name));
    tell("LabelTime", PlainText(notice->time));
    // Unlike the name and the time, the comments go to their labels without PlainText.
    tell("LabelComment", notice->comment);
    tell("LabelRewardComment", notice->rewardComment);
    Visible("CanvasInfo.CanvasContent.OkBtn", hasWay(*notice));
    TextId("CanvasInfo.CanvasContent.OkBtn.Label", notice->taskId == Way_Diamonds ? Diamonds : More);
}

void NewActivityFrame::_onClick() {
    const T_ActivityInfo* notice = noticeOf(m_selected);
    if (!notice || !hasWay(*notice)) return;
    if (notice->taskId == Way_Diamonds) return my<Player_GiftTask>()->DoRequestGiftTaskInfo(2);
    PlatformImpl::getInstance()->OpenGrowserSkip(notice->url, true);
}
