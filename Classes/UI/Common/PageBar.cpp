/*
 * Drives three kinds of page bars through one interface: two ready cells and loose buttons. Bind
 * connects the taps, _turnTo and _search bring the wanted page into range and hand it to the
 * callback, and the owner calls Show when page and count are known. Pages count from 0 in here and
 * from 1 on the screen, so each border between the two adds or subtracts 1. The callbacks hold
 * this, so a bound PageBar must stay where it is as long as its controls can be tapped.
 */
#include "Classes/UI/Common/PageBar.h"

#include "Classes/UI/Common/Cells/D_NumPickerSerchCanvas.h"
#include "Classes/UI/Common/Cells/D_PagePickerCanvas.h"
#include "uitoolkit/D_EditBox.h"

enum E_Turn { Turn_First, Turn_Back, Turn_On, Turn_Last };
// In the order of E_Turn, which is the index; each pair holds the two names a layout may use.
constexpr std::pair<const char*, const char*> Turns[] = {
    {"FristCanvs", "ButtonMin"}, {"PreCanvs", "ButtonPre"}, {"NextCanvs", "ButtonNext"}, {"LastCanvs", "ButtonMax"}};

// The box for the number, which some bars have in place of a label.
static D_EditBox* boxIn(D_Canvas& bar) {
    for (const char* name : {"EditPage", "EditBox"})
        if (auto* box = dynamic_cast<D_EditBox*>(bar.FindControl(name))) return box;
    return nullptr;
}

// The button that goes to the typed page. Some bars have it beside the others, with a tag of its own.
static D_Control* searchIn(D_Canvas& bar) {
    constexpr int GoTo = 2;
    if (D_Control* search = bar.GetControl("CanvasPage.ImgPageSearch")) return search;
    for (D_Control* button : bar.GetControls()) {
        // Turning buttons are left out, as one of them could carry the same tag.
        const bool turns = std::ranges::any_of(Turns, [&](const auto& names) {
            return button->GetName() == names.first || button->GetName() == names.second;
        });
        if (!turns && button->getTag() == GoTo) return button;
    }
    return nullptr;
}

static const char* buttonIn(D_Canvas& bar, E_Turn turn) {
    const auto& [usual, other] = Turns[turn];
    // The second name is taken only if it alone exists; if both are missing, the first is
    // returned.
    return bar.GetControl(usual) || !bar.GetControl(other) ? usual : other;
}

// Buttons that are named as in PagePickerCanvas also work as there: they count from the typed page, and the number
// follows the tap.
static bool isLikePicker(D_Canvas& bar, const D_EditBox* box) { return box && bar.GetControl("ButtonMin"); }

void PageBar::Bind(D_Paths& screen, const char* path, std::function<void(int page)> turn, int traits) {
    m_traits = traits;
    m_bar = dynamic_cast<D_Canvas*>(screen.GetControl(path));
    m_turn = std::move(turn);
    if (!m_bar) return;
    if (auto* picker = dynamic_cast<D_PagePickerCanvas*>(m_bar)) {
        picker->SetCallback([this](int page) { _turnTo(page - 1); });
    } else if (auto* typed = dynamic_cast<D_NumPickerSerchCanvas*>(m_bar)) {
        typed->SetSerchCallback([this](int page) { _turnTo(page - 1); });
        typed->Click(
            "CanvasSerch", [this, typed] { _turnTo(int(typed->GetSerchValue()) - 1); }, Audio_None);
    } else {
        const auto entered = [this] { return atoi(m_box->GetText().c_str()) - 1; };
        // Evaluated at the tap, when m_box is already set; without a box it never reads the typed
        // number.
        const auto from = [=, this] { return isLikePicker(*m_bar, m_box) ? entered() : m_page; };
        m_bar->Click(buttonIn(*m_bar, Turn_First), [this] { _turnTo(0); });
        m_bar->Click(buttonIn(*m_bar, Turn_Back), [=, this] { _turnTo(from() - 1); });
        m_bar->Click(buttonIn(*m_bar, Turn_On), [=, this] { _turnTo(from() + 1); });
        m_bar->Click(buttonIn(*m_bar, Turn_Last), [this] { _turnTo(m_count - 1); });
        m_box = boxIn(*m_bar);
        // A box outside the bar is taken only if the bar has neither a box nor a label for the
        // number.
        if (!m_box && !m_bar->GetControl("PageLabel")) m_box = dynamic_cast<D_EditBox*>(screen.GetControl("#EditBox"));
        if (m_box) m_box->SetNumberOnly(true);
        if (D_Control* search = m_box ? searchIn(*m_bar) : nullptr)
            search->OnClick(
                [=, this](D_Control*) { isLikePicker(*m_bar, m_box) ? _turnTo(entered()) : _search(entered()); });
    }
    // One page until the owner knows better, so the buttons are grey at first unless the ends are
    // open.
    Show(0, 1);
}

void PageBar::_turnTo(int page) {
    // The inner max keeps the range valid for an empty list: count 0 gives page 0, and page 7 of 5
    // gives 4.
    const int wanted = std::clamp(page, 0, std::max(m_count - 1, 0));
    if (isLikePicker(*m_bar, m_box)) Show(wanted, m_count);
    if (!(m_traits & PageBar_FromShown))
        m_page = wanted;  // though its answer may still be out
    else if (page != wanted)
        return;
    if (m_turn) m_turn(wanted);
}

void PageBar::_search(int page) {
    // An empty box reads as 0 and arrives as -1. Numbers that are too high go to the last page;
    // m_page stays until Show is called.
    if (page < 0 && !(m_traits & PageBar_ZeroIsOne)) return;
    if (m_turn) m_turn(std::clamp(page, 0, std::max(m_count - 1, 0)));
}

void PageBar::Show(int page, int count) {
    m_page = page;
    m_count = count;
    if (!m_bar) return;
    if (auto* picker = dynamic_cast<D_PagePickerCanvas*>(m_bar)) {
        picker->SetPicker(u32(count), u32(page + 1), 1);
    } else if (auto* typed = dynamic_cast<D_NumPickerSerchCanvas*>(m_bar)) {
        typed->SetPickerSerch(u32(count), u32(page + 1), 1);
    } else {
        const bool isOpen = m_traits & PageBar_OpenEnds;
        for (const E_Turn back : {Turn_First, Turn_Back}) m_bar->Enable(buttonIn(*m_bar, back), isOpen || page > 0);
        // On page 4 of 5, counted from 0, 4 + 1 < 5 fails and both forward buttons turn grey.
        for (const E_Turn on : {Turn_On, Turn_Last}) m_bar->Enable(buttonIn(*m_bar, on), isOpen || page + 1 < count);
        _showNumber();
    }
}

void PageBar::_showNumber() {
    if (m_box) return m_box->SetText(std::to_string(m_page + 1));
    // An empty list reads 1/1, not 1/0.
    m_bar->Text("PageLabel", "%d/%d", m_page + 1, std::max(m_count, 1));
}
