#include "Classes/UI/HeroRecruit/ChancesFrame.h"

#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "uitoolkit/D_ListBox.h"

std::string ChancesFrame::_amountOf(const T_HolyBonusPoolData& reward) {
    return reward.least == reward.most ? std::to_string(reward.most) : FormatText("%d~%d", {reward.least, reward.most});
}

// Each group begins a new line, which shows the group's chance.
void ChancesFrame::_showGroups(const std::vector<Group>& groups) {
    constexpr int Columns = 9, Chance = 175115;
    struct Line {
        const Group* group;
        size_t first;
    };
    std::vector<Line> lines;
    for (const Group& group : groups)
        for (size_t first = 0; first < group.rewards.size(); first += Columns) lines.push_back({&group, first});
    auto* list = Get<D_ListBox>("#List");
    list->Build(int(lines.size()));
    for (size_t row = 0; row < lines.size(); ++row) {
        const auto& [group, first] = lines[row];
        D_Canvas& line = *list->Data(int(row));
        line.Visible("Title", first == 0);
        line.TextId("Title", Chance, group->percent);
        line.ForEach("Item%d", 1, Columns, [&](D_Canvas& cell, int n) {
            const size_t place = first + size_t(n - 1);
            cell.setVisible(place < group->rewards.size());
            if (place >= group->rewards.size()) return;
            const auto& [item, amount] = group->rewards[place];
            auto& picture = static_cast<D_ItemNewCanvas&>(cell);
            picture.SetMatchItem(item);
            if (!amount.empty()) picture.SetBottomLabel(amount.c_str());
        });
    }
}
