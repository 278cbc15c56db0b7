/*
 * Keeps a chosen amount inside a range and shows it in the number control and in the state of the
 * buttons. Bind comes first, because Set writes through m_place without a check; Offer then brings
 * the range. The amount changes only in Set, which rounds, clamps, redraws and calls back. Reading
 * it or pressing a button first takes over a number that is still being typed.
 */
#include "Classes/UI/Common/CountEditor.h"

#include "Classes/UI/Common/Cells/D_Picker.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Paths.h"

void CountEditor::Bind(D_Paths& place, std::function<void()> changed, const CountControls& names) {
    m_place = &place;
    m_names = names;
    m_changed = std::move(changed);
    const D_UI_PlayAudioType sound = names.clicks ? Audio_Click : Audio_None;
    // The handlers read m_range when they run, so a later Offer needs no new Bind.
    place.Click(
        names.most, [this] { Set(m_range.most); }, sound);
    if (D_Control* minus = place.GetControl(names.minus)) {
        minus->OnClick([this](D_Control*) { _move(-m_range.step); }, sound);
        if (names.runs) minus->AppendEvent(Evt_Keep, {this, &CountEditor::_keepLowering});
    }
    if (D_Control* plus = place.GetControl(names.plus)) {
        plus->OnClick([this](D_Control*) { _move(m_range.step); }, sound);
        if (names.runs) plus->AppendEvent(Evt_Keep, {this, &CountEditor::_keepRaising});
    }
    if (auto* box = dynamic_cast<D_EditBox*>(place.GetControl(names.box))) {
        box->SetNumberOnly(true);
        box->setInputMaxLength(names.digits);
        box->OnTyped([this] { TakeTyped(); });  // the player sees the price before he buys
    }
}

void CountEditor::Offer(const Range& range, int count) {
    m_range = range;
    // The default count of 0 thus starts at least.
    Set(std::max<i64>(count, range.least));
}

// It alone turns grey. Some buttons have none, or call it "minusBtnImg" and so on.
static D_Control& signOf(D_Control& button) {
    if (const auto* canvas = dynamic_cast<D_Canvas*>(&button))
        for (D_Control* part : canvas->GetControls())
            if (part->GetName() == "Img" || std::string_view(part->GetName()).ends_with("BtnImg")) return *part;
    return button;
}

void CountEditor::Set(i64 count) {
    // Rounds up to a multiple: with a step of 5, 12 becomes 16 / 5 * 5 = 15. The step divides
    // here, so it must not be 0.
    const i64 steps = (count + m_range.step - 1) / m_range.step * m_range.step;
    // The range is applied after the rounding, so most may be chosen even if it is no multiple.
    // least is applied last and wins over a smaller most: 1 and 0 give 1, and all three buttons
    // turn off.
    m_count = int(std::max(std::min(steps, m_range.most), m_range.least));
    EndTyping();
    m_place->Text(m_names.box, "%d", m_count);
    for (const auto& [name, isOn] : {std::pair(m_names.minus, m_range.least < m_count),
                                     {m_names.plus, m_count < m_range.most},
                                     {m_names.most, m_count < m_range.most}})
        if (D_Control* button = m_place->GetControl(name)) {
            button->SetTouchEnable(isOn);
            signOf(*button).SetGray(!isOn);
        }
    if (m_changed) m_changed();
}

int CountEditor::Get() {
    TakeTyped();
    return m_count;
}

void CountEditor::TakeTyped() {
    const auto* box = dynamic_cast<D_EditBox*>(m_place->GetControl(m_names.box));
    // Empty text reads as 0, which Set lifts to least.
    if (box && box->IsOnInput()) Set(std::strtoll(box->GetText().c_str(), nullptr, 10));
}

void CountEditor::EndTyping() {
    // Unlike Set, this may be called before Bind.
    auto* box = m_place ? dynamic_cast<D_EditBox*>(m_place->GetControl(m_names.box)) : nullptr;
    if (box) box->SetIsInput(false);
}

void CountEditor::_move(i64 by) {
    // The step counts from the number that the player sees: 30 typed and one less gives 29.
    TakeTyped();
    Set(m_count + by);
}

void CountEditor::_keepLowering(D_Control*) { _move(-(m_range.run ? m_range.run : i64{LoweringStep(u32(m_count))})); }

void CountEditor::_keepRaising(D_Control*) {
    constexpr int Step = 10;
    // Without a run of its own, a held button goes 1, 11, 20 if the step is 1 and most is 20.
    _move(m_range.run ? m_range.run : Step);
}
