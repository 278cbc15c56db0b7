/*
 * Lists the fish of the player's present map and hands the chosen one to the function given to
 * Show. _initData builds and sorts the list and clears the choice, _choose sets it, and the button
 * passes it on before the frame closes. _refreshBtn must run after each change of m_chosen, since
 * the button depends on it.
 */
#include "Classes/UI/Event/Fishing/MiniGameFishingHornFrame.h"

#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Event/Fishing/FishCard.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingItemForm.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

void MiniGameFishingHornFrame::Show(std::function<void(int fish)> answer) {
    m_answer = std::move(answer);
    AlertSimpleEmptyFrame::Show(true);
}

void MiniGameFishingHornFrame::_initUI() {
    Click("#Btn", [this] {
        if (!m_answer) return;
        m_answer(m_chosen);
        Close(true);
    });
    m_fishes.Bind(this, "#List", &MiniGameFishingHornFrame::_fill);
    m_fishes.OnClick(this, &MiniGameFishingHornFrame::_choose);
}

// Kinds that were never caught come first, and among them those that the line can reach.
static bool sortFishingHorn(const T_FishingHorn& one, const T_FishingHorn& other) {
    const auto order = [](const T_FishingHorn& horn) {
        // Compared in descending order, so more stars and greater depths come first within a
        // group. An uncaught fish out of reach still stands before a caught one within reach.
        // Param settles ties.
        return std::tuple(!horn.isCaught, horn.isMarked, horn.fish->Star, horn.fish->MinDepth, horn.fish->Param);
    };
    return order(one) > order(other);
}

void MiniGameFishingHornFrame::_initData() {
    // 0 means that nothing is chosen, which keeps the button disabled.
    m_chosen = 0;
    const T_MiniGame_Fishing& table = StaticDB::GetMiniGameFishingInfo();
    const auto& player = *Player_MiniGame::m_pThis.get();
    const auto* line = table.GearAt(Gear_Line, u8(player.GetFishGearLevel(Gear_Line)));
    std::vector<T_FishingHorn> fishes;
    for (const auto& [id, fish] : table.elements)
        if (fish->LivesIn(player.GetFishInfo().map))
            fishes.push_back({fish, IsFishCaught(*fish), line && u32(line->Params) >= fish->MinDepth});
    std::ranges::sort(fishes, sortFishingHorn);
    m_fishes.BindItemDatas(std::move(fishes));
    m_fishes.HighlightItemCell(-1);
    _refreshBtn();
}

void MiniGameFishingHornFrame::_refreshBtn() {
    const u16 horn = RewardTypeChangeResType(Fishing_Horn);
    // Free uses count like horns in the bag, so one of either is enough.
    const bool hasHorn = FishingHeld(Fishing_Horn) + Player_MiniGame::m_pThis->GetFishFreeNum(horn) > 0;
    ShowLacking(*this, "#Btn.N", !hasHorn);
    Enable("#Btn", hasHorn && m_chosen);
}

void MiniGameFishingHornFrame::_fill(D_Canvas& card, const T_FishingHorn& fish, int index) {
    ShowFish(card, "A", *fish.fish, fish.isCaught);
    card.Image("Bg", fish.isCaught ? "ui/res/fishing/card01.png" : "ui/res/fishing/card.png");
    card.Visible("B", !fish.isMarked);
    // MinDepth is in centimetres and is cut to whole metres: 1250 shows >12m.
    card.Text("B.N", ">%dm", fish.fish->MinDepth / 100);
    card.Click("Info", [this, index] {
        std::vector<const T_MiniGame_FishingElement*> all;
        // Copies the list in its sorted order, so that index points to the same fish in the form.
        for (const T_FishingHorn& one : m_fishes.GetItems()) all.push_back(one.fish);
        MiniGameFishingItemForm::m_pThis->Show(std::move(all), index);
    });
}

bool MiniGameFishingHornFrame::_choose(const T_FishingHorn& fish) {
    constexpr int TooDeep = 195472;
    // A refused fish leaves the earlier choice as it was.
    if (Refuse(!fish.isMarked, TooDeep)) return false;
    m_chosen = fish.fish->Param;
    _refreshBtn();
    return true;
}
