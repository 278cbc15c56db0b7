/*
 * Lists reward groups by day and marks each as done, due today or still to come. The groups arrive
 * in a record of their own, apart from the page's info, and both are needed to find today's place.
 * A later update marks one group as done in these stored records and redraws, without asking for
 * them again.
 */
#include "Classes/UI/Event/Pages/ActivityExContinuousSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Activity.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "uitoolkit/D_Canvas.h"

static const ActivityExBaseSubFrame::For s_page(148, ActivityExContinuousSubFrame::m_pThis);

void ActivityExContinuousSubFrame::_initUI() {
    m_cells.Bind(this, "CanvasMain.ListBox", &ActivityExContinuousSubFrame::_fill);
}

int ActivityExContinuousSubFrame::_today() const {
    // Counts the finished groups at the front. With two done and no purchase yet today, place 2 is
    // today's; after a purchase the count itself is returned, which matches no cell, so the next
    // group has to wait.
    int place = 0;
    while (place < _count() && m_groups.groups[size_t(place)].isDone == 1) ++place;
    return m_info.hasCharged ? _count() : place;
}

void ActivityExContinuousSubFrame::_draw() {
    _tint(*this, {"CanvasMain.Image"}, _theme().Pic1);
    ScrollText("CanvasMain.LabelContent", m_info.text());
    _bindPlaces(m_cells, _count());
}

void ActivityExContinuousSubFrame::_fill(D_Canvas& cell, int place) {
    enum { Today = 949401, ComesLater = 38036 };
    const ContinuousCharge_GroupInfo& group = m_groups.groups[size_t(place)];
    const bool isDone = group.isDone == 1, isToday = !isDone && place == _today();
    _tint(cell, {"ImageLine"}, _theme().Pic1);
    if (cell.GetControl("LabelDay")) cell.TextId("LabelDay", Phrase::Day, place + 1);
    cell.Rewards("ItemNewCanvas%d", FirstRewards(group.rewards, group.rewardCount));
    // Exactly one of the three shows, as the conditions exclude each other.
    cell.Visible({{"ImageOK", isDone}, {"Label", isToday}, {"Button", !isDone && !isToday}});
    WriteTexts(cell, {{"Label", Today}});
    cell.Click("Button", [] { ShowMsg(ComesLater); });
}

void ActivityExContinuousSubFrame::Server_RespAcContinuousGroupInfo(
    const MSG_RESP_AC_TAG_CONTINUOUSCHARGE_GROUPINFO* message) {
    m_groups = *message;
}

void ActivityExContinuousSubFrame::Server_RespContinuousUpdate(const MSG_RESP_AC_CONTINUOUSCHARGE_UPDATE* message) {
    enum { Over = 1, Changed };
    // These two states leave the stored groups alone and only announce the change.
    if (message->state == Over || message->state == Changed) return NC::Notify(EventChanged);
    for (int place = 0; place < _count(); ++place) {
        ContinuousCharge_GroupInfo& group = m_groups.groups[size_t(place)];
        if (group.id != message->group) continue;
        group.isDone = 1;
        // Without this, the next unfinished group would at once be marked as today's.
        m_info.hasCharged = 1;
        return Refresh(true);
    }
}
