/*
 * Lets the player pick a wanted chip, an offered chip and a number, and sends them as an order to
 * publish. The click handlers change m_wanted, m_offered and the picker, then call
 * _refreshButtons, which derives the look of all controls from them. The two choices are kept
 * different, and the button works only when both are made.
 */
#include "Classes/UI/Event/MiniGame/MiniGameArmsRacePublishForm.h"

#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char *Wanted = "CanvasMain.CanvasItem1", *Offered = "CanvasMain.CanvasItem2";

static int heldOf(int chip) {
    const auto& chips = Player_MiniGame::m_pThis->GetArmsRaceInfo().chips;
    // Chips count from 1; a number outside the array, such as 0 for none, counts as nothing held.
    return chip >= 1 && chip <= int(std::size(chips)) ? chips[chip - 1].count : 0;
}

// Goes through the buttons of a side, with the chip of each.
static void eachOf(D_Canvas* side, const std::function<void(D_Canvas& button, int chip)>& act) {
    for (D_Canvas* button : CanvasesIn(side)) act(*button, button->getTag());
}

void MiniGameArmsRacePublishForm::_initUI() {
    eachOf(Get<D_Canvas>(Wanted), [this](D_Canvas& button, int chip) {
        button.OnClick([this, chip](D_Control*) { _onClickButton4Buy(chip); });
    });
    eachOf(Get<D_Canvas>(Offered), [this](D_Canvas& button, int chip) {
        button.OnClick([this, chip](D_Control*) { _onClickButton4Sell(chip); });
    });
    Click("CanvasMain.Button", &MiniGameArmsRacePublishForm::_publish);
    m_picker = Get<D_NumPickerCanvas>("CanvasMain.NumPickerCanvas");
}

void MiniGameArmsRacePublishForm::_setText() {
    constexpr int Title = 194820;
    SetTitle(Title);
}

void MiniGameArmsRacePublishForm::_initData() {
    m_wanted = m_offered = 0;
    m_picker->SetPicker(1, 1, 1);
    _refreshButtons();
}

void MiniGameArmsRacePublishForm::_onClickButton4Buy(int chip) {
    m_wanted = chip;
    // Wanting the chip that is on offer withdraws the offer, and the picker goes back to 1 because
    // its number belonged to that chip.
    if (m_offered == chip) {
        m_offered = 0;
        m_picker->SetValue(1);
    }
    _refreshButtons();
}

void MiniGameArmsRacePublishForm::_onClickButton4Sell(int chip) {
    // A second click on the same chip would otherwise set up the picker again and lose the number
    // already picked.
    if (m_offered == chip) return;
    m_offered = chip;
    m_picker->SetPicker(u32(heldOf(chip)), 1, 1);
    _refreshButtons();
}

void MiniGameArmsRacePublishForm::_refreshButtons() {
    eachOf(Get<D_Canvas>(Wanted),
           [this](D_Canvas& button, int chip) { button.Visible("ImageSelected", chip == m_wanted); });
    eachOf(Get<D_Canvas>(Offered), [this](D_Canvas& button, int chip) {
        button.Visible("ImageSelected", chip == m_offered);
        button.Text("Label", "%d", heldOf(chip));
        // A chip can be offered only if some are held and it isn't the wanted one, so the sell
        // side can't make both choices equal.
        const bool canBeGiven = heldOf(chip) > 0 && chip != m_wanted;
        button.SetGray(!canBeGiven);
        button.SetTouchEnable(canBeGiven);
    });
    const bool isReady = m_wanted && m_offered;
    Enable("CanvasMain.Button", isReady);
    m_picker->SetGray(!isReady);
    m_picker->SetEnabled(isReady);
    if (isReady) m_picker->SetValue(m_picker->GetValue());  // its steps are grey at their ends
}

void MiniGameArmsRacePublishForm::_publish() {
    // The button is enabled only with both choices made, so neither chip is 0 here.
    RequestMiniGameArmsRaceOrder(0, Order_Publish, u8(m_offered), u8(m_wanted), m_picker->GetValue());
    Close(false);
}
