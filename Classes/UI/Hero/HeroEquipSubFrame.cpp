#include "Classes/UI/Hero/HeroEquipSubFrame.h"

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/UI/Common/Cells/D_EquipCanvas.h"
#include "Classes/UI/Hero/HeroEquipWearFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Smithy/EquipForgeFrame.h"
#include "Classes/UI/Smithy/EquipmentView.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"

// A slot beside the hero shows the piece that he wears there; on the chosen slot the player can take it off.
static void drawSlot(D_Canvas& slot) {
    Hero* hero = HeroMainFrame::m_pThis->GetHero();
    const EquipmentDataInfo* piece = hero ? hero->GetEquipmentData(slot.getTag()) : nullptr;
    slot.Get<D_EquipCanvas>("EquipCanvas")->SetEquipData(slot.getTag(), piece);
    slot.Visible("ImgDel", false);
    if (piece) slot.Click("ImgDel", [hero, id = piece->id] { RequestEquipmentPutor(hero->id, {id}, true); });
}

static const HostPage s_page(Refresh_Equip, HeroEquipSubFrame::m_pThis, {.draw = drawSlot});

static const EquipmentDataInfo* shownPiece() {
    Hero* hero = HeroMainFrame::m_pThis->GetHero();
    return hero ? hero->GetEquipmentData(HeroMainFrame::m_pThis->GetSelEquipType()) : nullptr;
}

void HeroEquipSubFrame::_initUI() {
    for (const char* button : {"#CanvasEmpty.BtnWear", "#CanvasData.Buttons.BtnChange"})
        Click(button,
              [this] { HeroEquipWearFrame::m_pThis->Show(HeroMainFrame::m_pThis->GetSelEquipType(), GetHero()); });
    Click("#CanvasData.Buttons.BtnForge", [this] {
        if (const EquipmentDataInfo* piece = shownPiece()) EquipForgeFrame::m_pThis->Show(piece->id, GetHero());
    });
}

void HeroEquipSubFrame::Refresh(bool) {
    constexpr int Equipment = 160351;
    if (!IsShow() || !GetHero()) return;
    const EquipmentDataInfo* piece = shownPiece();
    Visible({{"#CanvasData", piece}, {"#CanvasEmpty", !piece}});
    TextId("#SubName", piece ? piece->info->EquipName : Equipment);
    if (piece) _tell(*piece);
}

// Fills a column: the attributes of the piece, its suit, and what refining and casting have added.
void HeroEquipSubFrame::_tell(const EquipmentDataInfo& piece) {
    constexpr int Casts = 181102;
    auto* view = Get<D_ScrollViewEx>("#CanvasData.ScrollSuit");
    view->Get<D_HeroPropertyListBox>("Attributes")
        ->SetDatas(EquipmentView::Attributes(piece), {.showArrow = false, .stripeParity = 1, .resize = true});
    auto *suit = view->Get<D_Canvas>("Suit"), *refined = view->Get<D_Canvas>("Refined"),
         *cast = view->Get<D_Canvas>("Cast");
    suit->RemoveAll();
    EquipmentView::ListSuit(*suit, *Get<D_Label>("#CanvasData.Label"), piece.info->suit, GetHero());
    suit->setContentSize({suit->getContentSize().width, Tool_forceDoLayout(suit, 0, {.column = true})});
    Tool_forceDoLayout(suit, 0, {.column = true});

    const T_EquipRefine* refine = piece.GetEquipRefine();
    refined->setVisible(refine && refine->IsSpecial());
    if (refine) refined->TextId("Label", refine->TextID);

    std::vector<T_HeroPropertyEx> casts;
    for (const EquipmentCast& part : piece.casts)
        if (const T_EquipCastEntry* entry =
                part.entry && piece.GetCastLvl() ? StaticDB::GetEquipCastEntry(part.entry) : nullptr) {
            T_HeroPropertyEx& row = casts.emplace_back();
            row.add = part.value;
            row.value = T_HeroProperty::None;
            row.suffix = EquipmentView::CastText(*entry, part.value);
            row.tipTextId = entry->TextID;
            row.icon = "ui/res/soldier/" + entry->Icon;
        }
    auto* list = view->Get<D_HeroPropertyListBox>("Casts");
    list->SetCallback([](D_Canvas& row, const T_HeroProperty& data, D_HeroPropertyListBox::TextKind) {
        row.Text("LabelUp", data.suffix);  // some values are hundredths of a percent
    });
    list->SetExDatas(casts, {.hideCurrent = true, .showArrow = false, .stripeParity = 1, .resize = true});
    list->setVisible(!casts.empty());
    cast->setVisible(!casts.empty());
    cast->TextId("Label", Casts, piece.GetCastLvl(), StaticDB::GetEquipCastLimit(piece.info->EquipQuality));

    const engine::Size size = view->getViewSize();
    const float height = std::max(size.height, Tool_forceDoLayout(view->GetContent(), 5, {.column = true}));
    view->setContentSize({size.width, height});
    Tool_forceDoLayout(view->GetContent(), 5, {.column = true});
    view->AdjustViewOffset({0, size.height - height});
}
