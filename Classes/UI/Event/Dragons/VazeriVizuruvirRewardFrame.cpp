/*
 * Shows one achievement with its dragon, its count and its rewards.
 */
#include "Classes/UI/Event/Dragons/VazeriVizuruvirRewardFrame.h"

#include "Classes/DBC/StaticDB_Evolution.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Canvas.h"

void VazeriVizuruvirRewardFrame::Show(int id) {
    constexpr size_t Most = 5;
    const auto* achievement = Find(StaticDB::GetAllEvolutionAchievement(), u16(id));
    // The achievement leads to its dragon. If either is not found, Show returns before anything
    // opens.
    const auto* dragon = achievement ? Find(StaticDB::GetDragonSettings().pets, u16(achievement->PetID)) : nullptr;
    if (!dragon) return;
    Show(true);
    SetTitleId(dragon->Name);
    auto& main = *Get<D_Canvas>("#CanvasMain");
    // A count of 1 goes without saying, so the label appears from 2 on.
    main.Visible("LabelCount", achievement->P1 > 1);
    main.Text("LabelCount", "x%d", achievement->P1);
    main.Image("ImgIcon", achievement->Icon);
    main.Text("CanvalLabel.Label2", "%d", dragon->P1);
    CentreRow(main.Get<D_Canvas>("CanvalLabel"), 10);
    const std::vector<TypeResInfoBig>& rewards = achievement->Award;
    // At most five rewards are listed: of seven, the first five.
    Rewards("#ItemList", {rewards.begin(), rewards.begin() + i64(std::min(rewards.size(), Most))},
            {.gap = 20, .centred = true});
}
