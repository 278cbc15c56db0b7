/*
 * Shows one piece of equipment with its attributes and its suit, be it a piece that somebody owns
 * or just a kind from the table. Both ways of showing it store the piece, its wearer and the
 * button first, and the window is filled from these fields. The piece must have its info, which is
 * read without a further test.
 */
#include "Classes/UI/Smithy/EquipInfoFrame.h"

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_EquipCanvas.h"
#include "Classes/UI/Smithy/EquipmentView.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"

void EquipInfoFrame::Show(const EquipmentDataInfo& piece, Hero* wearer, E_Button button) {
    m_piece = piece;
    m_wearer = wearer;
    m_button = button;
    // Drops the callback of an earlier use, so a caller that wants one has to set it after this
    // call.
    SetCallback(nullptr);
    if (IsShow()) return _fillAnew();
    Show(true);
}

void EquipInfoFrame::Show(int equipId) {
    EquipmentDataInfo piece;
    piece.info = StaticDB::GetEquipBaseInfo(equipId);
    // An unknown id opens nothing.
    if (piece.info) Show(piece, nullptr, Button_None);
}

void EquipInfoFrame::_initData() {
    constexpr int Equipment = 160351;
    SetTitleId(Equipment);
    SetButtonIconVisible(false);
    SetButtonOKVisible(m_button);
    // The value of the button is also the id of its text; zero means no button.
    if (m_button) SetButtonOKTextId(m_button);
    TextId("#LabelName", m_piece.info->EquipName);
    if (GetControl("#LabelAbout")) TextId("#LabelAbout", m_piece.info->EquipDescribe);
    Get<D_EquipCanvas>("#EquipNode")->SetEquipData(m_piece);
    EquipmentView::ListAttributes(*this, m_piece, "#PropertyIcon%d", "#EquipNum%d", "%d");
    _listSuit();
}

// A piece that nobody owns has no button, and more room for the suit.
void EquipInfoFrame::_listSuit() {
    auto *withButton = Get<D_Canvas>("#SuitInfo"), *alone = dynamic_cast<D_Canvas*>(GetControl("#SuitInfo2"));
    // Layouts without the larger place show the suit in the usual one.
    D_Canvas* suit = alone && !m_button && !m_piece.id ? alone : withButton;
    withButton->setVisible(suit == withButton);
    if (alone) alone->setVisible(suit == alone);
    auto* view = suit->Get<D_ScrollViewEx>("ScrollSuit");
    auto* lines = view->Get<D_Canvas>("CanvasLabels");
    lines->RemoveAll();
    EquipmentView::ListSuit(*lines, *suit->Get<D_Label>("Label"), m_piece.info->suit, m_wearer, {128, 87, 38});
    const engine::Size size = view->getViewSize();
    // The first layout measures the lines, and the second places them within the final height.
    // Lines of 90 in a view of 150 get 150, so a short text still fills the view.
    const float height = std::max(Tool_forceDoLayout(lines, 0, {.column = true}), size.height);
    lines->setContentSize({size.width, height});
    Tool_forceDoLayout(lines, 0, {.column = true});
    view->setContentSize({size.width, height});
    // Scrolls to the top: content of 400 in a view of 150 is moved by 150 - 400 = -250, and
    // content that just fits by 0.
    view->AdjustViewOffset({0, size.height - height});
}
