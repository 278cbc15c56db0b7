/*
 * Lists an alliance's rewards in one division, with a cell for each number of days won; opening
 * the frame clicks a division tab, whose tag picks the list.
 */
#include "Classes/UI/SeasonCities/NGBRewardFrame.h"

#include "Classes/DBC/StaticDB_NGB.h"
#include "Classes/Logic/Tools/AddReward.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char* Divisions = "#RewardCanvas_A.TablRank";

void NGBRewardFrame::_initUI() {
    _bindTabClick(Divisions, [this](D_Control* tab) { _setRewardType(tab->getTag()); });
}

void NGBRewardFrame::_initData() { _triggerTabClick(Divisions, 0); }

void NGBRewardFrame::_setRewardType(int division) {
    constexpr int DaysWon = 190137;
    auto* list = Get<D_ListBox>("#RewardCanvas_A.ListReward");
    list->RemoveAll();
    const std::vector<T_NGBAllianceReward>* rewards = StaticDB::GetNGBAllianceReward(division);
    // A null result makes the loop run over an empty list. The conditional yields a copy, which
    // lasts as long as the loop.
    for (const T_NGBAllianceReward& reward : rewards ? *rewards : std::vector<T_NGBAllianceReward>{}) {
        auto* cell = list->Append()->Get<D_Canvas>("CanvasCell");
        cell->TextId("LabelTitle", DaysWon, reward.GuildVictory);
        cell->Rewards("ItemNodeList", FirstOf(reward.GuildReward, 5), {.gap = 20});
    }
}
