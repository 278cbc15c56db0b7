/*
 * Shows the player's equipment and the smithy's tasks on two tabs and switches between them by
 * visibility. _listEquipment filters and sorts the pieces and hands their ids to the list, and
 * _fillPiece looks an id up again when its cell is filled. Taps lead to the info window or the
 * forge, and RiseToTop brings the list up to date on the way back. Events renew the price, the
 * countdowns and the pieces. The tasks are kept in m_tasks, which the server's answers fill and a
 * change of tab leaves alone.
 */
#include "Classes/UI/Smithy/EquipStorageFrame.h"

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Smithy/EquipExtraFrame.h"
#include "Classes/UI/Smithy/EquipForgeFrame.h"
#include "Classes/UI/Smithy/EquipInfoFrame.h"
#include "Classes/UI/Smithy/EquipmentView.h"

constexpr const char* HidesWorn = "#BtnCheck.ImgSel";  // the tick

void EquipStorageFrame::Show(EquipStorageTab tab, bool animated) {
    Show(animated);
    if (IsShow()) _triggerTabClick("#CanvasTabs", size_t(tab));
}

void EquipStorageFrame::_initUI() {
    _bindTabClick("#CanvasTabs", &EquipStorageFrame::_chooseTab);
    m_pieces.Bind(this, "#ListEquip", &EquipStorageFrame::_fillPiece);
    m_pieces.GetListBox()->SetUseLazyMode(true);
    m_sorter.Bind(
        *this, m_pieces.GetListBox(), [this] { _listEquipment(false); }, "ui/res/HeroNew/icon_all.png");
    Click("#BtnCheck", [this] {
        Visible(HidesWorn, !Get(HidesWorn)->isVisible());
        _listEquipment(false);
    });
    Click("CanvasMain.ButtonGet", [] { EquipExtraFrame::m_pThis->Show(); });
    _initTasks();
}

void EquipStorageFrame::_initData() {
    // The window starts without a pending renewal, filters or tick, and its task list stays empty
    // until _chooseTab or an answer fills it.
    m_renews = false;
    m_sorter.Reset();
    Visible({{HidesWorn, false}, {"#CanvasTasks.CanvasNone", false}, {"#CanvasTasks.Canvas", true}});
    m_taskList.BindItemDatas({});
    Listen(SecondPassed, [this] {
        for (int i = 0; i < m_taskList.Count(); ++i) m_taskList.UpdateItemCell(m_taskList.GetCellByIndex(i));
    });
    Listen(CreditChanged, &EquipStorageFrame::_showPrice);
    Listen(HeroChanged, [this] { _listEquipment(true); });
    Listen(SessionResumed, [this] {  // the answer may be lost
        // Without this, a renewal whose answer got lost would block _renew until the window is
        // opened again.
        m_renews = false;
        RequSmithyTaskInfo();
    });
    _showPrice();
}

void EquipStorageFrame::_chooseTab(D_Control* tab) {
    constexpr int Tasks = 2;
    // Tabs are told apart by tag here, where the tasks have 2; Show passes their place from
    // EquipStorageTab, which is 1.
    const bool showsTasks = tab->getTag() == Tasks;
    Visible({{"#CanvasEquips", !showsTasks}, {"#CanvasTasks", showsTasks}, {"#ButtonInfo", showsTasks}});
    if (!showsTasks) return _listEquipment(false);
    RequSmithyTaskInfo();
    if (!m_tasks.empty()) _listTasks(false);  // whether there are none the answer tells
}

// The chests may have brought new pieces, and the forge has changed one.
bool EquipStorageFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = FormBase2::RiseToTop(above, popped);
    if (!IsShow() || !_isTop()) return rises;
    // m_forged is taken and cleared once this window is on top, so a call while another frame
    // still covers it doesn't use it up.
    const int forged = std::exchange(m_forged, 0);
    if ((!forged && popped != EquipExtraFrame::m_pThis.existing()) || !Get("#CanvasEquips")->isVisible()) return rises;
    m_sorter.Reset();
    _listEquipment(!forged);
    const auto& ids = m_pieces.GetItems();
    const auto found = std::ranges::find(ids, forged);
    D_ListBox* list = m_pieces.GetListBox();
    // The list scrolls by rows: with 4 cells per row, index 13 lies in row 13 / 4 = 3. A piece
    // hidden by the tick isn't found, and nothing scrolls.
    if (found != ids.end()) list->AdjustViewAtIndex(int(found - ids.begin()) / list->CellsPerRow());
    return rises;
}

// ---- equipment

void EquipStorageFrame::_listEquipment(bool keepOffset) {
    const bool hidesWorn = Get(HidesWorn)->isVisible();
    std::vector<const EquipmentDataInfo*> pieces;
    for (const auto& [id, piece] : my<Player_Equipment>()->GetEquipments())
        if (m_sorter.Shows(piece) && !(hidesWorn && piece.hero)) pieces.push_back(&piece);
    std::ranges::sort(pieces, [order = m_sorter.GetOrder()](auto* a, auto* b) { return order(*a, *b); });
    // Ids are kept, not pointers, because cells may be filled later, when a piece may be gone.
    std::vector<int> ids;
    for (const EquipmentDataInfo* piece : pieces) ids.push_back(piece->id);
    Visible({{"#CanvsN", ids.empty()}, {"#ListEquip", !ids.empty()}});
    Text("#LabelNum", "%d/%d", ids.size(), StaticDB::GetEquipSettings().PackNum);
    m_pieces.BindItemDatas(ids, keepOffset);
}

void EquipStorageFrame::_fillPiece(D_Canvas& cell, int id) {
    const EquipmentDataInfo* piece = my<Player_Equipment>()->GetEquipmentData(id);
    if (!piece) return;
    // hero is 0 for a piece that nobody wears, and then the cell shows no head.
    Hero* wearer = piece->hero ? GetMainPlayer()->GetHeroById(piece->hero) : nullptr;
    EquipmentView::FillCell(cell, *piece);
    cell.Visible("ItemNewCanvas", wearer);
    if (wearer) cell.Get<D_HeroNewCanvas>("ItemNewCanvas")->SetHero(wearer);
    cell.Click("EquipTouch", [this, id] { _inspect(id); });
    cell.Click("BtnWear", [this, id] {
        m_forged = id;
        _forge(id);
    });
}

void EquipStorageFrame::_inspect(int id) {
    const EquipmentDataInfo* piece = my<Player_Equipment>()->GetEquipmentData(id);
    if (!piece) return;
    EquipInfoFrame::m_pThis->Show(*piece, GetMainPlayer()->GetHeroById(piece->hero), EquipInfoFrame::Button_Forge);
    EquipInfoFrame::m_pThis->SetCallback([this, id] { _forge(id); });
}

void EquipStorageFrame::_forge(int id) { EquipForgeFrame::m_pThis->Show(id, nullptr); }
