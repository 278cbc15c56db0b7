/*
 * Lets the player pick one of three chips and keeps the pick in m_returnValue. Filling the form
 * and marking a choice both go through _eachOption, which takes an option's chip from the tag of
 * its check box, so the tags in the layout must be the chip numbers.
 */
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceChangeRewardForm.h"

#include "uitoolkit/D_Canvas.h"

void MiniGameArmsRaceChangeRewardForm::_eachOption(const std::function<void(D_Canvas& option, int chip)>& act) {
    Get<D_Canvas>("CanvasMain.CanvasItems")->ForEach("CanvasItem%d", 1, 3, [&](D_Canvas& option, int) {
        act(option, option.Get("CheckBox")->getTag());
    });
}

void MiniGameArmsRaceChangeRewardForm::_initUI() {
    _eachOption([this](D_Canvas& option, int chip) { option.Click("CheckBox", [this, chip] { _choose(chip); }); });
}

void MiniGameArmsRaceChangeRewardForm::ShowRewards(u16 count, u8 present, bool animated) {
    constexpr int Title = 194808, Content = 194809;
    Show(Title, Content, {}, animated);
    // Ticks the box whose tag equals the current return value; a value such as -1 that matches no
    // tag leaves them all unticked.
    _choose(GetReturnValue());
    _eachOption([=](D_Canvas& option, int chip) {
        option.Text("Label", "%d", count);
        option.Grey("Image", chip == present);
        option.Enable("CheckBox", chip != present);
    });
}

void MiniGameArmsRaceChangeRewardForm::_choose(int chosen) {
    m_returnValue = chosen;
    _eachOption(
        [=, this](D_Canvas& option, int chip) { _setCheckBoxSelected(option.Get("CheckBox"), chip == chosen); });
}
