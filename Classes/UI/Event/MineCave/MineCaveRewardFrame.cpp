/*
 * Lists what the cave can give on three pages: boxes, single items and goals. Show copies the hub
 * page's state into the bound lists, which draw their rows through _fillHeap and _fillItem, and
 * then triggers the wanted tab. _onClickTab shows the page whose tag equals the tab's, so the tags
 * in both canvases must match.
 */
#include "Classes/UI/Event/MineCave/MineCaveRewardFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/UI/Common/Cells/RewardPlaces.h"
#include "Classes/UI/Event/MineCave/ActivityExMineCaveSubFrame.h"
#include "uitoolkit/D_ListBox.h"

void MineCaveRewardFrame::_initUI() {
    Click("#Close", [this] { Close(true); });
    m_boxes.Bind(this, "#Ls_1", &MineCaveRewardFrame::_fillHeap);
    m_items.Bind(this, "#Ls_2", &MineCaveRewardFrame::_fillItem);
    m_goals.Bind(this, "#Ls_3", &MineCaveRewardFrame::_fillHeap);
    _bindTabClick("#Tabs", &MineCaveRewardFrame::_onClickTab);
}

void MineCaveRewardFrame::Show(int tab, bool animated) {
    constexpr int Goal = 160287, BestBox = 34365, Grades = 3, FirstChest = 7;
    FormBase::Show(animated);
    // If FormBase::Show has left the form hidden, the lists aren't filled.
    if (!IsShow()) return;
    const MSG_RESP_AC_TAG_MINECAVE_INFO& cave = ActivityExMineCaveSubFrame::m_pThis->GetMineCaveInfo();
    std::vector<Heap> boxes, goals;
    // The count comes from the server, so it is held to the array's size.
    for (size_t i = 0; i < std::min<size_t>(cave.boxCount, cave.boxes.size()); ++i) {
        const ACMCBoxRewardInfo& box = cave.boxes[i];
        // Grades run against both numberings: 1 gives m_b3 and text 34365, 3 gives m_b1 and text
        // 34363. The clamp keeps other values in this range.
        const int grade = std::clamp<int>(box.grade, 1, Grades);
        boxes.push_back({FormatText("ui/res/Unearthly/m_b%d.png", {Grades + 1 - grade}),
                         GetTextInfo(u32(BestBox + 1 - grade)), RewardsOf(box.items, box.count)});
    }
    for (size_t i = 0; i < std::min<size_t>(cave.goalCount, cave.goals.size()); ++i) {
        const ACMCCumRewardInfo& goal = cave.goals[i];
        goals.push_back({FormatText("icon/bag/item022%d.png", {FirstChest + int(i)}),
                         FormatText(GetTextInfo(Goal), {int(goal.goal)}), RewardsOf(goal.items, goal.count)});
    }
    m_boxes.BindItemDatas(std::move(boxes));
    m_items.BindItemDatas(RewardsOf(cave.props, cave.propCount));
    m_goals.BindItemDatas(std::move(goals));
    // A number that no tab's tag matches leaves the visible page as it is.
    for (D_Control* one : Get<D_Canvas>("#Tabs")->GetControls())
        if (one->getTag() == tab) return _triggerTabClick(one);
}

void MineCaveRewardFrame::_onClickTab(D_Control* tab) {
    PlayClickSound();  // even if the tab itself is silent
    for (D_Control* page : Get<D_Canvas>("#Main")->GetControls()) page->setVisible(page->getTag() == tab->getTag());
}

void MineCaveRewardFrame::_fillHeap(D_Canvas& cell, const Heap& heap) {
    cell.Image("Img", heap.picture);
    cell.Text("LabelTitle", heap.title);
    cell.Rewards("CanvasRewards", heap.rewards, {.gap = 10});
}

void MineCaveRewardFrame::_fillItem(D_Canvas& cell, const TypeResInfoBig& item) { ShowReward(&cell, &item); }

void MineCaveRewardFrame::_doClose() {
    FormBase::_doClose();
    // The form object is used again, so the lists go back to their top for the next Show.
    for (const char* list : {"#Ls_1", "#Ls_2", "#Ls_3"}) Get<D_ListBox>(list)->AdjustViewAtIndex(0);
}
