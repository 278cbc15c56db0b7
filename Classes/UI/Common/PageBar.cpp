#include "Classes/UI/Common/PageBar.h"

#include "Classes/UI/Common/Cells/D_NumPickerSerchCanvas.h"
#include "Classes/UI/Common/Cells/D_PagePickerCanvas.h"
#include "uitoolkit/D_EditBox.h"

// The box for the number, which some bars have in place of a label.
static D_EditBox* boxIn(D_Canvas& bar) {
    for (const char* path :
         {"CanvasPage.CanvasPageRank.EditBox", "CanvasPage.EditPage", "CanvasPage.CanvasPage.EditPage"})
        if (auto* box = dynamic_cast<D_EditBox*>(bar.GetControl(path))) return box;
    return nullptr;
}

void PageBar::Bind(D_Paths& screen, const char* path, std::function<void(int page)> turn) {
    m_bar = dynamic_cast<D_Canvas*>(screen.GetControl(path));
    m_turn = std::move(turn);
    if (!m_bar) return;
    if (auto* picker = dynamic_cast<D_PagePickerCanvas*>(m_bar)) {
        picker->SetCallback([this](int page) { _turnTo(page - 1); });
    } else if (auto* typed = dynamic_cast<D_NumPickerSerchCanvas*>(m_bar)) {
        typed->SetSerchCallback([this](int page) { _turnTo(page - 1); });
        typed->Click("CanvasSerch", [this, typed] { _turnTo(int(typed->GetSerchValue()) - 1); });
    } else {
        m_bar->Click("FristCanvs", [this] { _turnTo(0); });
        m_bar->Click("PreCanvs", [this] { _turnTo(m_page - 1); });
        m_bar->Click("NextCanvs", [this] { _turnTo(m_page + 1); });
        m_bar->Click("LastCanvs", [this] { _turnTo(m_count - 1); });
        if (D_EditBox* box = boxIn(*m_bar)) {
            box->SetNumberOnly(true);
            m_bar->Click("CanvasPage.ImgPageSearch", [this, box] { _turnTo(atoi(box->GetText().c_str()) - 1); });
        }
    }
    Show(0, 1);
}

void PageBar::_turnTo(int page) {
    const int wanted = std::clamp(page, 0, std::max(m_count - 1, 0));
    if (m_turn) m_turn(wanted);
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
        for (const char* back : {"FristCanvs", "PreCanvs"}) m_bar->Enable(back, page > 0);
        for (const char* on : {"NextCanvs", "LastCanvs"}) m_bar->Enable(on, page + 1 < count);
        _showNumber();
    }
}

void PageBar::_showNumber() {
    if (D_EditBox* box = boxIn(*m_bar)) return box->SetText(std::to_string(m_page + 1));
    m_bar->Text("PageLabel", "%d/%d", m_page + 1, std::max(m_count, 1));
}
