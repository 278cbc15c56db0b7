// The list of running events. It folds to its most important row.
#include "Classes/DBC/StaticDB_GuideHelp.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Alliance/ConsortiaBossFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Main/MainUIStyle1.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"

using Row = const T_GuideHelpInfo*;

// Rows of one group that the player is strong enough for; an Ability of 0 or less sets no limit.
// An unknown group gives an empty list. The pointers lead into the static table, so two calls give
// equal pointers for the same row, which the comparisons in _refreshActivitiesTime rely on.
static std::vector<Row> RowsOf(int group) {
    std::vector<Row> rows;
    const T_GuideHelpTypeInfo* type = StaticDB::GuideHelpTypeInfoByType(group);
    for (size_t i = 0; type && i < type->helps.size(); ++i) {
        const T_GuideHelpInfo& row = type->helps[i];
        if (row.Ability <= 0 || i64(GetMainPlayer()->GetBattlePower()) >= row.Ability) rows.push_back(&row);
    }
    return rows;
}

// Modes that run for a limited time, and modes for several players that are open now. known: leaves out modes whose end
// isn't known yet.
static std::vector<Row> RunningActivities(bool known) {
    constexpr int Limited = 1, Together = 3;
    std::vector<Row> running;
    for (Row row : RowsOf(Limited)) {
        const Entrance::Rules* mode = row->Display ? Entrance::Get(row->Function) : nullptr;
        // A mode that sets needsTime must also supply left, which is called here directly. With
        // known set, such a mode stays out until left gives more than zero.
        if (mode && mode->main.runs && mode->main.runs() && !(known && mode->main.needsTime && !mode->main.left()))
            running.push_back(row);
    }
    for (Row row : RowsOf(Together))
        if (GameFrame::m_pThis->IsOpenTeamActivity(E_FUNCTION_TYPE(row->Function))) running.push_back(row);
    // Highest Order first. The sort is stable, so among equal values the limited modes stay ahead
    // of those for several players, and the first row doesn't jump between calls.
    std::ranges::stable_sort(running, std::greater(), &T_GuideHelpInfo::Order);
    return running;
}

void MainUIStyle1::_initListBoxLimitActivities() {
    // Has to be measured before _showActivitiesCanvas changes the panel's height, or the sizes
    // would grow from an already enlarged value.
    if (const D_Control* panel = GetControl("#CanvasLimitActivities")) m_activitiesHeight = panel->_height();
    m_activities.Bind(this, "#ListBoxLimitActivities", &MainUIStyle1::_fillActivity);
    m_activities.OnUpdate(this, &MainUIStyle1::_updateActivity);
    m_activities.OnClick(this, &MainUIStyle1::_clickActivity);
}

void MainUIStyle1::ActivitiesButtonRefresh() {
    if (!_isBuilt()) return;
    const std::vector<Row> rows = RunningActivities(true);
    D_Control* up = Get("#BtnArrows.ImageUp");
    Visible("#CanvasLimitActivities", !rows.empty());
    // ImageUp holds the folded state from the last tap. With fewer than two rows the list folds in
    // any case.
    const bool folds = rows.size() < 2 || up->isVisible();
    Visible({{"#BtnArrows.ImageUp", folds}, {"#BtnArrows.ImageDown", !folds}});
    // Grey tells _onClickArrowsBtn that there is nothing to unfold.
    Grey("#BtnArrows.ImageUp", rows.size() == 1);
    if (!rows.empty()) _showActivitiesCanvas(rows, folds);
}

// The panel shows up to three rows; its height in the layout is that of one row.
void MainUIStyle1::_showActivitiesCanvas(std::vector<Row> rows, bool folded) {
    const int shown = folded ? 1 : std::min(int(rows.size()), 3);
    // With a layout height of 80, a step is 40: one row makes the panel 80 high, two make it 120,
    // and three make it 80 + 2 * 40 + 20 = 180. The list box stays one step lower than the panel,
    // so 40, 80 and 140.
    const int step = m_activitiesHeight / 2, rest = shown == 3 ? m_activitiesHeight / 4 : 0;
    D_Control* panel = Get("#CanvasLimitActivities");
    const float width = panel->_width(), height = m_activitiesHeight + (shown - 1) * step + rest;
    m_activities.GetListBox()->setContentSize({width, height - step});
    panel->setContentSize({width, height});
    // In a narrow panel the background's corners shrink with it.
    const int least = int(94 * D_UI::m_pThis->GetFixedScale());
    // At a fixed scale of 1 and a width of 47, the scale is 47 / 94 = 0.5. The background is then
    // set to a width of 94 and twice the panel's height, so that after scaling it covers the panel
    // exactly.
    const float scale = std::min(1.f, width / least);
    D_Control* ground = Get("#CanvasLimitActivities.ImageBg");
    ground->setAnchor({});
    ground->setScale(scale);
    ground->setContentSize(engine::Size(std::max(int(width), least), int(height / scale)));
    D_Control* arrows = Get("#BtnArrows");
    arrows->setPositionY(height - arrows->_height());
    // The list must not be empty here, since resize would then add a null row.
    // ActivitiesButtonRefresh checks this before the call.
    if (folded) rows.resize(1);
    m_activities.BindItemDatas(rows);
}

// ---- once a second

void MainUIStyle1::_refreshActivitiesTime() {
    // Includes modes whose end isn't known yet, unlike the list on display, so that the difference
    // is noticed below.
    const std::vector<Row> running = RunningActivities(false);
    const bool folded = Get("#BtnArrows.ImageUp")->isVisible();
    if (running.empty()) {
        Visible({{"#CanvasLimitActivities", false}, {"#BtnArrows.ImageUp", true}, {"#BtnArrows.ImageDown", false}});
        return;
    }
    // The first event has begun while the panel was hidden, so the list opens folded.
    if (!Get("#CanvasLimitActivities")->isVisible()) {
        Visible("#BtnArrows.ImageUp");
        return ActivitiesButtonRefresh();
    }
    // A second event has come while the first is still the only one shown. The list stays as it
    // is, but the arrow can now be tapped.
    if (running.size() > 1 && folded) Grey("#BtnArrows.ImageUp", false);

    const std::vector<Row>& shown = m_activities.GetItems();
    // While folded, it is enough that the one row shown is still the most important one. Otherwise
    // both lists must hold the same rows, in whatever order.
    const bool isFirstAlone = folded && shown.size() == 1 && shown[0] == running[0];
    if (isFirstAlone || std::ranges::is_permutation(shown, running)) {
        for (int i = 0; i < int(shown.size()); ++i) m_activities.UpdateItemCell(m_activities.GetCellByIndex(i));
        return;
    }
    // The rows differ and the alliance's boss is among them, so its current state is requested.
    // This repeats at later updates for as long as the lists don't match.
    if (std::ranges::count(running, Function_AllianceBoss, &T_GuideHelpInfo::Function)) {
        RequestFunctionState();
        ConsortiaBossFrame::m_pThis->DoRequestConsortiaBossInfo();
    }
    m_activitiesChanged = true;
}

// ---- a row

void MainUIStyle1::_fillActivity(D_Canvas& cell, Row row) {
    cell.Image("Image", row->ImageIcon);
    cell.Visible("LabelTime", false);  // a visible countdown without time left would count as the end of the mode
}

void MainUIStyle1::_updateActivity(D_Canvas& cell, Row row) {
    cell.Visible("Tip", row->Function == Function_Emergency);
    // Written for each row, but visible only where the line above shows the tip.
    cell.Text("Tip.Label", "%d", int(GameFrame::m_pThis->GetFunctionState(Function_Emergency)->count));
    _refreshActivitiesTimeLabel(*cell.Get<D_Label>("LabelTime"), row->Function);
}

void MainUIStyle1::_refreshActivitiesTimeLabel(D_Label& label, int function) {
    const Entrance::Rules* mode = Entrance::Get(function);
    const bool hasEnd = mode && mode->main.left;
    const u32 left = hasEnd ? mode->main.left() : 0;
    // Must be worked out before the label's visibility changes. When a shown countdown reaches 0,
    // this holds once; the label is then hidden, so the next update doesn't report the same end
    // again. A mode without an end has no countdown and never counts as ended.
    const bool hasEnded = hasEnd && !left && label.isVisible();
    label.setVisible(left);
    if (left) label.SetText(FormatTimeWith2Unit(left, false));
    if (hasEnded) m_activitiesChanged = true;
}

bool MainUIStyle1::_clickActivity(Row row) {
    // A finger that has dragged the list is not a tap on a row.
    if (m_activities.GetListBox()->IsMoved()) return false;
    Entrance::Tap(row->Function);
    return false;
}
