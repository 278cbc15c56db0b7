/*
 * Fills a window with the rules of the plain tower and a list of daily rewards, one cell for each
 * band of floors. _initUI binds the list to _fillFloors, and _initData then supplies the first
 * floor of each band.
 */
#include "Classes/UI/CampDungeon/CampDungeonHelpNewFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/OldGoodsKind.h"
#include "Classes/DBC/StaticDB_CampDungen.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "uitoolkit/D_ResImage.h"

constexpr int InBand = 3;  // number of floors with the same rewards

void CampDungeonHelpNewFrame::_initUI() {
    constexpr int About = 125618;
    ScrollText("#LabelDesc", GetTextInfo(About));
    m_floors.Bind(this, "#ListBox", [](CampDungeonHelpNewFrame*, D_Canvas& cell, const T_CampDungeonInfo* floor) {
        _fillFloors(cell, floor);
    });
}

// Lists the highest floors first.
void CampDungeonHelpNewFrame::_initData() {
    std::vector<const T_CampDungeonInfo*> floors;
    // Takes floors 1, 4, 7 and so on as samples of their bands. Inserting each at the front turns
    // the order into 7, 4, 1.
    for (int id = 1; id <= StaticDB::GetCampDungeonTop(CampTower_Plain); id += InBand)
        if (const T_CampDungeonInfo* floor = StaticDB::GetCampDungeonInfo(CampTower_Plain, id))
            floors.insert(floors.begin(), floor);
    m_floors.BindItemDatas(floors);
}

void CampDungeonHelpNewFrame::_fillFloors(D_Canvas& cell, const T_CampDungeonInfo* floor) {
    // Floor 4 gives "4-6".
    cell.Text("Label", "%d-%d", floor->Id, floor->Id + InBand - 1);
    for (const RewardResInfo& reward : floor->dailyRewards) {
        cell.Text(reward.kind == OldGoodsKind_Item ? "ItemNum" : "ResNum", "%d", reward.amount);
        // Items show only their amount, while other rewards also need the picture of their kind.
        if (reward.kind != OldGoodsKind_Item)
            cell.Get<D_ResImage>("ImgRes")->SetResID(Player_Camp::ToReward(reward).id);
    }
}
