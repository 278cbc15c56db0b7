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
    SetCallback(nullptr);
    if (IsShow()) return _fillAnew();
    Show(true);
}

void EquipInfoFrame::Show(int equipId) {
    EquipmentDataInfo piece;
    piece.info = StaticDB::GetEquipBaseInfo(equipId);
    if (piece.info) Show(piece, nullptr, Button_None);
}

void EquipInfoFrame::_initData() {
    constexpr int Equipment = 160351;
    SetTitleId(Equipment);
    SetButtonIconVisible(false);
    SetButtonOKVisible(m_button);
    if (m_button) SetButtonOKTextId(m_button);
    TextId("#LabelName", m_piece.info->EquipName);
    TextId("#LabelAbout", m_piece.info->EquipDescribe);
    Get<D_EquipCanvas>("#EquipNode")->SetEquipData(m_piece);
    Get<D_HeroPropertyListBox>("#Attributes")
        ->SetDatas(EquipmentView::Attributes(m_piece), {.showArrow = false, .stripeParity = 1});
    _listSuit();
}

void EquipInfoFrame::_listSuit() {
    auto* view = Get<D_ScrollViewEx>("#SuitInfo.ScrollSuit");
    auto* lines = view->Get<D_Canvas>("CanvasLabels");
    lines->RemoveAll();
    EquipmentView::ListSuit(*lines, *Get<D_Label>("#SuitInfo.Label"), m_piece.info->suit, m_wearer);
    const engine::Size size = view->getViewSize();
    const float height = std::max(Tool_forceDoLayout(lines, 0, {.column = true}), size.height);
    lines->setContentSize({size.width, height});
    Tool_forceDoLayout(lines, 0, {.column = true});
    view->setContentSize({size.width, height});
    view->AdjustViewOffset({0, size.height - height});
}
