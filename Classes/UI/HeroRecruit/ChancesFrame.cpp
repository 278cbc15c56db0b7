/*
 * Fills scrolling lists with groups of rewards, each group under a title that gives its chance.
 * _showGroups empties a list, has _addGroup clone "#Cell" for each group and "#Item" for each
 * reward, and then sizes the content to the sum of the groups. Rewards can appear one after
 * another through delayed actions. Filled lists outlive a closing of the window, so _beginText
 * empties them and _beginData makes every part visible again.
 */
#include "Classes/UI/HeroRecruit/ChancesFrame.h"

#include <ranges>

#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_CommonRewardItemCanvas.h"
#include "engine/Action.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"

using namespace engine;

// The second page's list alone doesn't spring back when it fits.
constexpr std::array Lists{"#InfoList2", "#InfoList1", "#List", "#List_1", "#List_2", "#List_3"};

std::string ChancesFrame::_amountOf(const T_HolyBonusPoolData& reward) {
    // A fixed amount of 5 to 5 gives "5", a range of 3 to 8 gives "3~8".
    return reward.least == reward.most ? std::to_string(reward.most) : FormatText("%d~%d", {reward.least, reward.most});
}

void ChancesFrame::_beginUI() {
    FormBase2::_beginUI();
    // Both are only patterns for _addGroup, which makes its clones visible itself.
    HideLeftovers({"#Cell", "#Item"});
    for (const char* path : Lists | std::views::drop(1))
        if (auto* list = dynamic_cast<D_ScrollViewEx*>(GetControl(path))) list->SetBounceType(Bounce_Always);
}

// Lists that are kept are still in the old language.
void ChancesFrame::_beginText() {
    FormBase2::_beginText();
    _emptyLists();
}

// If the window was closed while its rewards appeared, the others still wait in the kept lists.
void ChancesFrame::_beginData() {
    FormBase2::_beginData();
    // The cast relies on every child of a list's content being a block that _addGroup appended.
    for (const char* path : Lists)
        if (auto* list = dynamic_cast<D_ScrollViewEx*>(GetControl(path)))
            for (D_Control* group : list->GetContent()->GetControls())
                for (D_Control* part : static_cast<D_Canvas*>(group)->GetControls()) part->setVisible(true);
}

void ChancesFrame::_emptyLists() {
    for (const char* path : Lists)
        if (auto* list = dynamic_cast<D_ScrollViewEx*>(GetControl(path))) list->RemoveAll();
}

bool ChancesFrame::_isFilled(const D_ScrollViewEx& list) { return !list.GetContent()->GetControls().empty(); }

void ChancesFrame::_showGroups(D_ScrollViewEx& list, const std::vector<Group>& groups, const PoolGrid& grid) {
    D_Canvas* content = list.GetContent();
    // Emptying comes first because _addGroup numbers a group by how many the list already holds,
    // and the delays depend on that number.
    list.RemoveAll();
    float height = 0;
    for (const Group& group : groups) {
        _addGroup(*content, group, grid);
        // The last control is the block just appended, whose height is known only after _addGroup
        // has counted its lines.
        height += float(content->GetControls().back()->_height());
    }
    list.setContentSize({list.getViewSize().width, height});
    // _addGroup leaves the vertical position of a block open; this column layout sets it.
    Tool_forceDoLayout(content, 0, {.column = true});
}

static float distanceFromEdge(D_Control& control) {
    const float x = control.getPositionX();
    // In a mirrored layout the distance counts from the right: an item 100 wide at 480 in a canvas
    // of 600 is 600 - 100 - 480 = 20 from the edge.
    return IsArial() ? float(control.GetCanvas()->_width() - control._width()) - x : x;
}

// A group is as high as its lines of rewards, below its title.
void ChancesFrame::_addGroup(D_Canvas& list, const Group& group, const PoolGrid& grid) {
    constexpr int Chance = 175115;
    const float gap = GetFixedSize(18);
    const int place = int(list.GetControls().size());
    auto* block = static_cast<D_Canvas*>(Get<D_Canvas>("#Cell")->Clone());
    auto* like = Get<D_Canvas>("#Item");
    const float width = float(block->_width()), stepX = float(like->_width()) + gap,
                stepY = float(like->_height()) + gap;
    // Rounds up: with 6 columns, 12 rewards take (12 + 5) / 6 = 2 lines and 13 take 3. Without
    // rewards only the title's strip remains. The number of columns must not be zero.
    const int lines = (int(group.rewards.size()) + grid.columns - 1) / grid.columns;
    const float height = float(lines) * stepY + GetFixedSize(56);
    D_Control* title = block->Get("Title");
    title->setPositionY(height - (grid.isUnderTitle ? GetFixedSize(21) : 21) - float(title->_height()));
    title->setVisible(true);
    block->TextId("Title", Chance, group.percent);
    block->setContentSize({width, height});
    if (D_Control* ground = block->GetControl("BG")) {
        ground->setContentSize({float(ground->_width()), height});
        if (auto* image = dynamic_cast<D_Image*>(ground)) image->SetSizeMode(image->GetSizeMode());
    }
    block->setPositionX(0);
    block->setVisible(true);
    // Centres the columns. With a width of 640, 6 columns and a step of 100 that includes a gap of
    // 10, the margin is (640 - 600 + 10) / 2 = 25, since the last column needs no gap.
    const float margin = grid.isUnderTitle ? distanceFromEdge(*like) : (width - float(grid.columns) * stepX + gap) / 2;
    const float top = grid.isUnderTitle ? title->getPositionY() - gap : height - GetFixedSize(53);
    for (int i = 0; i < int(group.rewards.size()); ++i) {
        D_Control* cell = like->Clone();
        const float x = margin + float(i % grid.columns) * stepX;
        cell->setPosition({IsArial() ? width - x - float(like->_width()) : x,
                           top - float(like->_height()) - float(i / grid.columns) * stepY});
        cell->setVisible(!i || !grid.isOneByOne);
        // The first reward of a group is there at once. Reward 3 of group 2 follows after 0.05 * 3
        // + 0.5 * 2 = 1.15 seconds.
        if (!cell->isVisible())
            cell->runAction(act::sequence({act::delay(0.05f * float(i) + 0.5f * float(place)), act::show()}));
        block->Append(cell, FormatText("Item%d", {i}));
        _fill(cell, group.rewards[size_t(i)]);
    }
    list.Append(block, FormatText("Cell%d", {place}));
}

void ChancesFrame::_fill(D_Control* cell, const Reward& reward) {
    // The cell's type decides which half of the reward is read: item here, reward in the other
    // branch.
    if (auto* picture = dynamic_cast<D_ItemNewCanvas*>(cell)) {
        picture->SetMatchItem(reward.item);
        if (!reward.amount.empty()) picture->SetBottomLabel(reward.amount.c_str());
    } else if (auto* entry = dynamic_cast<D_CommonRewardItemCanvas*>(cell)) {
        entry->SetItem(reward.reward, this);
        entry->HideLeftovers({"CanvasItem.CanvasHoly.C1"});  // says that a relic is whole, as all are here
        entry->GetNumberLabel()->SetHorizontalAlignment(Text_Right);
        entry->GetNumberLabel()->setVisible(true);
        entry->GetNumberLabel()->SetText(reward.amount);
    }
}
