/*
 * Shows a question, passes the player's answer to a callback and resets the dialog's look for the
 * next one. _beginUI notes where the layout has the content, _beginData restores that and the
 * button defaults, and Show then sets answer and texts, so adjustments belong after Show. The
 * answer is taken out of m_answer before it is called, so one question is answered once. The box
 * to tick works on m_offered, the question last offered.
 */
#include "Classes/UI/Common/AlertSimpleFrame.h"

#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

constexpr const char *Buttons = "CanvasBaseMain.CanvasButtons", *CheckRow = "CanvasBaseMain.CanvasCheckBox",
                     *CheckBox = "CanvasBaseMain.CanvasCheckBox.CheckBox", *Tip = "CanvasBaseMain.LabelTip",
                     *IconText = "CanvasBaseMain.CanvasButtons.ButtonIcon.Canvas", *Content = "#LabelContent";
constexpr engine::Color White{255, 255, 255};

static std::string button(const char* name) { return std::string(Buttons) + "." + name; }

void AlertSimpleFrame::_beginUI() {
    AlertSimpleEmptyFrame::_beginUI();
    Click(button("ButtonOK"), &AlertSimpleFrame::_onClickButtonOK);
    Click(button("ButtonIcon"), &AlertSimpleFrame::_onClickButtonIcon);
    _bindCheckBoxClick(CheckBox, {}, false);
    // Noted before _fitContent can move and resize the label, so that _beginData can put it back.
    if (const D_Control* content = GetControl(Content)) {
        m_contentBottom = content->getPositionY();
        m_contentHeight = content->getContentSize().height;
    }
}

void AlertSimpleFrame::_beginData() {
    AlertSimpleEmptyFrame::_beginData();
    _placeContent(m_contentBottom, m_contentHeight);
    // SetContent shows it again. While it is hidden, _fitContent leaves it alone, so the
    // UseIgnorCheckBox call below keeps the place just restored.
    if (D_Control* content = GetControl(Content)) content->setVisible(false);
    SetButtonOKVisible(true);
    SetButtonOKTextId(1);
    SetButtonOKImage(0);
    SetButtonOKEnabled(true);
    SetButtonIconVisible(false);
    SetButtonIconEnabled(true);
    SetButtonCloseVisible(true);
    UseIgnorCheckBox(false, {});
}

void AlertSimpleFrame::Show(const AnyText& title, const AnyText& content, Answer answer, bool animated) {
    // The offer holds for a single Show. It must be read before PopFrame, since Close clears
    // m_willUse too.
    const bool offersBox = std::exchange(m_willUse, false);
    // A question ticked earlier is answered as OK at once; a dialog already on screen stays as it
    // is.
    if (offersBox && m_ignored.Has(m_offered)) return answer(true, 1);
    FrameManager::m_pThis->PopFrame(this, false, true);  // the question that this one replaces closes without an answer
    Show(animated);
    // Stored after PopFrame and Show, because a Close on the way would call it with false and 0
    // and empty it.
    m_answer = std::move(answer);
    SetTitle(title);
    SetContent(content);
    if (offersBox) UseIgnorCheckBox(true, m_offered);
}

// ---- answers

void AlertSimpleFrame::_finish(bool confirmed, int code) {
    // Emptied before Close, which would otherwise answer false and 0 first. The call comes last,
    // so the answer may open this dialog again with a new question.
    const Answer answer = std::exchange(m_answer, {});
    Close(false);
    answer(confirmed, code);
}

// Keeps the state of the box for m_offered if its row shows; other questions leave the stored
// choices alone. It has to run before _finish, as the answer may open another question and change
// m_offered. The X doesn't come through here, so a tick is lost with it.
void AlertSimpleFrame::_remember() {
    const D_Control* row = Get(CheckRow);
    if (row && row->isVisible()) m_ignored.Set(m_offered, _isCheckBoxSelected(CheckBox));
}

void AlertSimpleFrame::_onClickButtonOK() {
    _remember();
    _finish(true, 1);
}

void AlertSimpleFrame::_onClickButtonIcon() {
    _remember();
    // Without an answer the dialog stays open, unlike OK, which closes it either way.
    if (m_answer) _finish(true, 2);
}

void AlertSimpleFrame::_onClickButtonClose() {
    PlayClickSound();  // even if the button itself is silent
    _finish(false, GetReturnValue());
}

// Gives false and 0 to an answer that still waits. When _finish calls this, m_answer is already
// empty and the call at the end does nothing.
void AlertSimpleFrame::Close(bool animated) {
    m_willUse = false;
    const Answer answer = std::exchange(m_answer, {});
    AlertSimpleEmptyFrame::Close(animated);
    answer(false, 0);
}

// ---- texts and buttons

void AlertSimpleFrame::SetContent(const AnyText& content) {
    constexpr engine::Color Brown{152, 88, 32};
    SetContentTextColor(Brown);
    AlertSimpleEmptyFrame::SetContent(content);
}

void AlertSimpleFrame::SetContentTextColor(engine::Color color) {
    if (auto* label = dynamic_cast<D_Label*>(GetControl(Content))) label->SetColor(color);
}

void AlertSimpleFrame::SetTipText(const AnyText& tip) {
    // Has to come first, because _showButton hides the tip that the next line shows.
    SetButtonOKVisible(false);
    Visible(Tip);
    Text(Tip, tip.text);
}

// The tip stands in place of the buttons, so any change to a button's visibility hides it, even
// one that hides the button. The row is then placed anew for the buttons that are left.
void AlertSimpleFrame::_showButton(const char* name, bool visible) {
    Visible(button(name), visible);
    Visible(Tip, false);
    PlaceRow(Get<D_Canvas>(Buttons), Gaps_Between);
}

void AlertSimpleFrame::_setButtonImage(const char* name, int kind) {
    constexpr const char* Colours[] = {"blue", "green", "nor", "red"};
    // Kinds outside the table fall back to the first entry: 2 loads btn_nor.png, while -1 and 7
    // load btn_blue.png.
    const bool known = kind >= 0 && kind < int(std::size(Colours));
    Image(button(name) + ".Image", "ui/res/btn/btn_%s.png", Colours[known ? kind : 0]);
}

void AlertSimpleFrame::SetButtonIconText(const AnyText& text, const T_ItemCustomData* item) {
    auto* row = Get<D_Canvas>(IconText);
    auto* cell = row ? row->Get<D_ItemNewCanvas>("ItemNewCanvas") : nullptr;
    if (!cell) return;
    row->Text("Label", text.text);
    SetButtonIconTextColor(White);
    cell->setVisible(item);
    if (item) {
        cell->SetMatchItem(*item);
        cell->SetQualityVisible(false);
    }
    // Centred last, since the text and the visibility of the cell change what the row holds.
    CentreRow(row, 0);
}

void AlertSimpleFrame::SetButtonIconTextColor(engine::Color color) {
    if (auto* label = Get<D_Label>(std::string(IconText) + ".Label")) label->SetColor(color);
}

// ---- the box to tick

void AlertSimpleFrame::WillUseIgnorCheckBox(E_AlertSimpleType type, bool use) {
    m_offered = type;
    m_willUse = use;
}

void AlertSimpleFrame::UseIgnorCheckBox(bool use, E_AlertSimpleType type) {
    // The box starts without a tick, so one made for an earlier question doesn't carry over.
    _setCheckBoxSelected(CheckBox, false);
    Visible(CheckRow, use);
    auto* row = Get<D_Canvas>(CheckRow);
    if (use && row) {
        m_offered = type;
        CentreRow(row, 0);
        // Puts the row in the middle: in a width of 600, a row of 240 starts at 180.
        row->setPositionX(float(row->GetCanvas()->_width() - row->_width()) / 2);
    }
    _fitContent(use);
}

void AlertSimpleFrame::_placeContent(float bottom, float height) {
    auto* label = dynamic_cast<D_Label*>(GetControl(Content));
    if (!label) return;
    label->setPositionY(bottom);
    label->setContentSize({float(label->_width()), height});
    label->ReflashFont();
}

// The content reaches from the title down to the buttons, or to the row with the box to tick.
void AlertSimpleFrame::_fitContent(bool aboveCheckBox) {
    constexpr float Gap = 5;
    const D_Control *content = GetControl(Content), *above = GetControl("CanvasBaseMain.ImageTitle");
    const D_Control* below = Get(aboveCheckBox ? CheckRow : Buttons);
    if (!content || !content->isVisible() || !below || !above) return;
    // Heights count upwards. With the lower row at 100 and 40 high, and the title at 400, the
    // content starts at 145 and is 400 - 5 - 145 = 250 high.
    const float bottom = below->getPositionY() + float(below->_height()) + Gap;
    _placeContent(bottom, above->getPositionY() - Gap - bottom);
}
