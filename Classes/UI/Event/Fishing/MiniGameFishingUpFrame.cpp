/*
 * Shows level, effect and price of the fishing gear and asks the server for the next level. A
 * click changes nothing on screen by itself: the cells are filled again when MiniGameChanged
 * reports the fishing event. m_shown remembers the levels of the last filling, so that a rise can
 * be celebrated.
 */
#include "Classes/UI/Event/Fishing/MiniGameFishingUpFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/UI/Event/Fishing/FishCard.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

static int levelOf(int gear) { return Player_MiniGame::m_pThis->GetFishGearLevel(E_FishingGear(gear)); }

void MiniGameFishingUpFrame::_initUI() {
    // The level is read at the click, not when the button is set up, so the request names one
    // above the level held then.
    for (int gear = Gear_Hook; gear <= Gear_Weight; ++gear)
        Click(FormatText("CanvasMain.A_%d.Btn", {gear}),
              [gear] { RequestMiniGameFishUpgrade(gear, levelOf(gear) + 1); });
}

void MiniGameFishingUpFrame::_initData() {
    Listen(MiniGameChanged, &MiniGameFishingUpFrame::_refresh);
    m_shown = {};
    _refresh(Activity_Fishing);
}

void MiniGameFishingUpFrame::_refresh(E_ACTIVITY_TYPEID activity) {
    if (activity != Activity_Fishing || !IsShow()) return;
    Text("#N", "%d", FishingHeld(Fishing_Currency));
    Get<D_Canvas>("CanvasMain")->ForEach("A_%d", Gear_Hook, Gear_Weight, [this](D_Canvas& cell, int gear) {
        _fill(cell, gear);
    });
}

void MiniGameFishingUpFrame::_fill(D_Canvas& cell, int gear) {
    enum { Improved = 800, Needs = 195434 };
    const T_MiniGame_Fishing& table = StaticDB::GetMiniGameFishingInfo();
    // Stores the new level and yields the last one: 3 followed by 4 plays the effect, 0 followed
    // by 4 doesn't, being a first showing.
    const int level = levelOf(gear), shown = std::exchange(m_shown[size_t(gear)], level);
    const auto *now = table.GearAt(u8(gear), u8(level)), *next = table.GearAt(u8(gear), u8(level + 1));
    cell.Text("LabelLv", GearLevelText(gear, level));
    if (shown && shown < level) _playUIEffect(Improved, &cell);
    if (!now) return;
    // With PrevRod 1 and UnlockLvl 5, gear 1 at level 4 blocks this one; a PrevRod of 0 asks for
    // nothing.
    const bool isBlocked = now->PrevRod && levelOf(now->PrevRod) < now->UnlockLvl;
    const int held = FishingHeld(Fishing_Currency);
    // The price stands in the row of the present level, not in that of the next.
    const bool isOpen = next && !isBlocked, canPay = held >= now->Quantity;
    cell.Image("Img", "ui/res/fishing/A_%d_%d.png", gear, now->RodImage);
    cell.Text("B.N_1", "%d", GearEffect(gear, now->Params));
    cell.Visible({{"Btn", isOpen}, {"Up", isOpen && canPay}, {"Tip", !isOpen}, {"B.N_2", isOpen}});
    if (!next) return cell.TextId("Tip", Phrase::HighestLevel);
    if (isBlocked) return cell.TextId("Tip", Needs, GearLevelText(now->PrevRod, now->UnlockLvl));
    cell.Price("Btn.N", now->Quantity, held);
    cell.Enable("Btn", canPay);
    cell.Text("B.N_2", "+%d", GearEffect(gear, next->Params - now->Params));
    auto *effect = cell.Get<D_Label>("B.N_1"), *gain = cell.Get<D_Label>("B.N_2");
    // Placed last, because the width depends on the number just written.
    gain->setPositionX(effect->getPositionX() + effect->getFontContentSize().width);
}
