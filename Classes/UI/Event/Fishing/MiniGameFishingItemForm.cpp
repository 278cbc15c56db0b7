/*
 * Shows one fish of a list as a card with two sides and lets the player leaf through the list.
 * Show takes over the list and the starting place, _turn moves through it in a circle, and _setTab
 * fills the side that is to be seen from the current fish.
 */
#include "Classes/UI/Event/Fishing/MiniGameFishingItemForm.h"

#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Event/Fishing/FishCard.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void MiniGameFishingItemForm::Show(std::vector<const T_MiniGame_FishingElement*> fishes, int index) {
    // An empty list is refused here too, as no index fits it. _turn relies on that, because it
    // divides by the count.
    if (index < 0 || index >= int(fishes.size())) return;
    m_fishes = std::move(fishes);
    m_index = index;
    FormBase2::Show(true);
}

void MiniGameFishingItemForm::_initUI() {
    Click(
        "CanvasShadeBg", [this] { Close(false); }, Audio_None);
    Click("Btn_1", [this] { _turn(-1); });
    Click("Btn_2", [this] { _turn(1); });
    Click("#Info", [this] { _setTab(false); });
    Click("#Back", [this] { _setTab(true); });
}

void MiniGameFishingItemForm::_turn(int by) {
    const int count = int(m_fishes.size());
    // Adding count keeps the sum from going below 0: of 5 fish, a step back from 0 leads to 4, and
    // a step on from 4 leads to 0.
    m_index = (m_index + by + count) % count;
    _setTab(true);
}

// Places a control below the text of a label.
static void placeBelow(D_Control& control, D_Label& text, int gap) {
    // Measures from the top of the label down by the height of its text. A label at 100 with
    // height 200 and a text of 80 ends at 220, so a control of 50 with a gap of 20 goes to 150.
    const float end = text.getPositionY() + float(text._height()) - text.getFontContentSize().height;
    control.setPositionY(std::trunc(end - float(control._height() + GetFixedPos(gap))));
}

void MiniGameFishingItemForm::_setTab(bool isFront) {
    enum { Common = 195480, Rare = 195481 };
    if (m_fishes.empty()) return;
    const T_MiniGame_FishingElement& fish = *m_fishes[size_t(m_index)];
    const bool isCaught = IsFishCaught(fish);
    Visible({{"Item.A_1", isFront}, {"Item.A_2", !isFront}});
    auto& side = *Get<D_Canvas>(isFront ? "Item.A_1" : "Item.A_2");
    ShowFish(side, "Image", fish, isCaught);
    side.TextId("Name", fish.NameID);
    if (isFront) {
        side.Text("C.Label", "%d", fish.StarRewards.empty() ? 0 : fish.StarRewards[0].amount);
        side.Visible("C.Chk", isCaught);
        side.Text("A.Label", "%d", fish.Currency);
        side.Text("B.Label", "%d", fish.Integral);
        return;
    }
    side.TextId("Txt", fish.DescID);
    side.TextId("L.L_1", Common, fish.NormWeight / 100);
    side.TextId("L.L_2", Rare, fish.HighWeight / 100);
    // The texts must be set before this, since their height decides the places.
    placeBelow(*side.Get("L"), *side.Get<D_Label>("Txt"), 20);
    placeBelow(*side.Get("L.L_2"), *side.Get<D_Label>("L.L_1"), 2);
}
