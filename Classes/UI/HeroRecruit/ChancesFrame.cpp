#include "Classes/UI/HeroRecruit/ChancesFrame.h"

#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_CommonRewardItemCanvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"

std::string ChancesFrame::_amountOf(const T_HolyBonusPoolData& reward) {
    return reward.least == reward.most ? std::to_string(reward.most) : FormatText("%d~%d", {reward.least, reward.most});
}

void ChancesFrame::_showGroups(const std::vector<Group>& groups) {
    HideLeftovers({"#Cell", "#Item", "#InfoList2", "#List_2", "#List_3"});
    auto* view = Get<D_ScrollViewEx>(GetControl("#InfoList1") ? "#InfoList1"
                                     : GetControl("#List_1")  ? "#List_1"
                                                              : "#List");
    D_Canvas* list = view->GetContent();
    view->setVisible(true);
    view->RemoveAll();
    for (const Group& group : groups) _addGroup(*list, group);
    const engine::Size seen = view->getViewSize();
    const float height = std::max(Tool_forceDoLayout(list, 0, {.column = true}), seen.height);
    view->setContentSize({seen.width, height});
    Tool_forceDoLayout(list, 0, {.column = true});
    view->AdjustViewOffset({0, seen.height - height});
}

// A group is as high as its lines of rewards, below its title.
void ChancesFrame::_addGroup(D_Canvas& list, const Group& group) {
    constexpr int Chance = 175115;
    const float gap = GetFixedSize(18), above = GetFixedSize(53);
    auto* block = static_cast<D_Canvas*>(Get<D_Canvas>("#Cell")->Clone());
    auto* like = Get<D_Canvas>("#Item");
    const float width = float(block->_width()), stepX = float(like->_width()) + gap,
                stepY = float(like->_height()) + gap;
    const int columns = std::max(int((width + gap) / stepX), 1);
    const int lines = (int(group.rewards.size()) + columns - 1) / columns;
    const float height = above + float(lines) * stepY, margin = (width - float(columns) * stepX + gap) / 2;
    D_Control* title = block->Get("Title");
    title->setPositionY(height - GetFixedSize(21) - float(title->_height()));
    title->setVisible(true);
    block->TextId("Title", Chance, group.percent);
    block->setContentSize({width, height});
    if (D_Control* ground = block->GetControl("BG")) {
        ground->setContentSize({float(ground->_width()), height});
        if (auto* image = dynamic_cast<D_Image*>(ground)) image->SetSizeMode(image->GetSizeMode());
    }
    block->setPositionX(0);
    block->setVisible(true);
    for (int i = 0; i < int(group.rewards.size()); ++i) {
        D_Control* cell = like->Clone();
        const float x = margin + float(i % columns) * stepX;
        cell->setPosition({IsArial() ? width - x - float(like->_width()) : x,
                           height - above - float(like->_height()) - float(i / columns) * stepY});
        cell->setVisible(true);
        block->Append(cell, FormatText("Item%d", {i}));
        _fill(cell, group.rewards[size_t(i)]);
    }
    list.Append(block, FormatText("Cell%d", {list.GetControls().size()}));
}

void ChancesFrame::_fill(D_Control* cell, const Reward& reward) {
    if (auto* picture = dynamic_cast<D_ItemNewCanvas*>(cell)) {
        picture->SetMatchItem(reward.item);
        if (!reward.amount.empty()) picture->SetBottomLabel(reward.amount.c_str());
    } else if (auto* entry = dynamic_cast<D_CommonRewardItemCanvas*>(cell)) {
        entry->SetItem(reward.reward, this);
        entry->HideLeftovers({"CanvasItem.CanvasHoly.C1"});  // says that a relic is whole, as all are here
        entry->GetNumberLabel()->setVisible(true);
        entry->GetNumberLabel()->SetText(reward.amount);
    }
}
