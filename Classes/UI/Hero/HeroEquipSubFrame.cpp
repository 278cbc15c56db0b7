/*
 * Shows the piece in the slot chosen in HeroMainFrame, or an empty page with a button for wearing
 * one. Refresh decides between the two and hands a piece to _tell, which builds one scrolled
 * column from its attributes, suit, refining and casting. shownPiece looks hero and slot up at
 * each call, so the page keeps no pointer to a piece that could go stale. The slots beside the
 * hero are drawn separately, by drawSlot through s_page.
 */
#include "Classes/UI/Hero/HeroEquipSubFrame.h"

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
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
    // The control's tag is the number of the equipment slot. Without a hero the piece is null, and
    // the canvas is still set, so it doesn't go on showing an earlier piece.
    Hero* hero = HeroMainFrame::m_pThis->GetHero();
    const EquipmentDataInfo* piece = hero ? hero->GetEquipmentData(slot.getTag()) : nullptr;
    slot.Get<D_EquipCanvas>("EquipCanvas")->SetEquipData(slot.getTag(), piece);
    slot.Visible("ImgDel", false);
    // The click keeps the id and not the pointer to the piece. The final true takes the piece off;
    // HeroEquipWearFrame passes false to put one on.
    if (piece) slot.Click("ImgDel", [hero, id = piece->id] { RequestEquipmentPutor(hero->id, {id}, true); });
}

static const HostPage s_page(Refresh_Equip, HeroEquipSubFrame::m_pThis, {.draw = drawSlot});

// Null both without a hero and for an empty slot, so callers have to check the result.
static const EquipmentDataInfo* shownPiece() {
    Hero* hero = HeroMainFrame::m_pThis->GetHero();
    return hero ? hero->GetEquipmentData(HeroMainFrame::m_pThis->GetSelEquipType()) : nullptr;
}

void HeroEquipSubFrame::_initUI() {
    HideLeftovers({"#BtnTip", "#CanvasData.Label", "#CanvasData.Img"});
    // Both buttons open the same list. The slot is read when the button is clicked, not here, so
    // the binding stays right when the player chooses another slot.
    for (const char* button : {"#CanvasEmpty.BtnWear", "#CanvasData.CanvasBtns.BtnChange"})
        Click(button,
              [this] { HeroEquipWearFrame::m_pThis->Show(HeroMainFrame::m_pThis->GetSelEquipType(), GetHero()); });
    Click("#CanvasData.CanvasBtns.BtnForge", [this] {
        // The binding outlives the piece that was shown when the page was built, hence the check
        // at the time of the click.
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

// Fills a column: the attributes of the piece, its suit, and what refining and casting have added. Lines are copies of
// one label; a layout may have a sign that stands above refining and casting.
void HeroEquipSubFrame::_tell(const EquipmentDataInfo& piece) {
    constexpr int Casts = 181102;
    constexpr engine::Color Brown{152, 88, 32};
    auto* data = Get<D_Canvas>("#CanvasData");
    auto* line = data->Get<D_Label>("Label");
    line->SetHorizontalAlignment(IsArial() ? Text_Right : Text_Left);
    auto* view = data->Get<D_ScrollViewEx>("ScrollSuit");
    D_Canvas* content = view->GetContent();
    // Parts stay in the content from one piece to the next. All are hidden first, and only those
    // that apply to this piece are shown and join the column, in the order in which they are
    // passed to show.
    for (const auto& part : content->GetControls()) part->setVisible(false);
    std::vector<D_Control*> column;
    const auto show = [&](D_Control* part) {
        part->setVisible(true);
        column.push_back(part);
    };
    // Clones the pattern the first time a name is needed and reuses that clone afterwards, so each
    // line needs a name of its own. If the layout lacks the pattern, nothing is added.
    const auto copy = [&](const char* like, const char* name) {
        if (!data->GetControl(like)) return;
        if (!content->GetControl(name)) content->Append(data->GetControl(like)->Clone(), name);
        D_Control* part = content->Get(name);
        // For right-to-left text the part ends at the right edge: in a content 300 wide, a part
        // 240 wide starts at 60.
        part->setPositionX(IsArial() ? float(content->_width() - part->_width()) : 0);
        show(part);
    };

    auto* attributes = view->Get<D_HeroPropertyListBox>("L_1");
    std::vector<T_HeroProperty> rows = EquipmentView::Attributes(piece);
    // Moves the number from value to add, because the list is told to hide the current value:
    // value 50 becomes value 0 and add 50.
    for (T_HeroProperty& row : rows) row.add = std::exchange(row.value, 0);
    attributes->SetDatas(rows, {.hideCurrent = true, .showArrow = false, .stripeParity = 1, .resize = true});
    if (!rows.empty()) show(attributes);

    if (!content->GetControl("Suit")) content->Append(engine::autorelease(new D_Canvas(content->_width(), 1)), "Suit");
    auto* suit = content->Get<D_Canvas>("Suit");
    suit->RemoveAll();
    EquipmentView::ListSuit(*suit, *line, piece.info->suit, GetHero());
    // The first layout yields the height that the lines need; the second places them again in the
    // canvas, which now has that height.
    suit->setContentSize({suit->getContentSize().width, Tool_forceDoLayout(suit, 5, {.column = true})});
    Tool_forceDoLayout(suit, 5, {.column = true});
    show(suit);

    if (const T_EquipRefine* refine = piece.GetEquipRefine(); refine && refine->IsSpecial()) {
        copy("Img", "B_0");
        copy("Label", "A_0");
        content->Get<D_Label>("A_0")->SetColor(Brown);
        content->TextId("A_0", refine->TextID);
    }
    if (piece.GetCastLvl()) {
        copy("Img", "B_1");
        copy("Label", "A_1");
        content->Get<D_Label>("A_1")->SetColor(Brown);
        content->Get<D_Label>("A_1")->SetHorizontalAlignment(Text_Center);
        content->TextId("A_1", Casts, piece.GetCastLvl(), StaticDB::GetEquipCastLimit(piece.info->EquipQuality));
        // The list is filled in any case but joins the column only if it has rows, so an empty one
        // leaves no gap.
        if (_listCasts(*view->Get<D_HeroPropertyListBox>("L_2"), piece)) show(view->Get("L_2"));
    }

    const T_Run run{.column = true, .controls = &column};
    const engine::Size size = view->getViewSize();
    // The content is never lower than the view, and it is laid out again once its final height is
    // set.
    const float height = std::max(size.height, Tool_forceDoLayout(content, 5, run));
    view->setContentSize({size.width, height});
    Tool_forceDoLayout(content, 5, run);
    // Scrolls to the top. With a view of 400 and a content of 700 the offset is -300; a short
    // content is stretched to 400 and gets 0.
    view->AdjustViewOffset({0, size.height - height});
}

bool HeroEquipSubFrame::_listCasts(D_HeroPropertyListBox& list, const EquipmentDataInfo& piece) {
    std::vector<T_HeroPropertyEx> casts;
    // An entry of 0 is skipped without a lookup, and so is an id for which the tables have
    // nothing.
    for (const EquipmentCast& part : piece.casts)
        if (const T_EquipCastEntry* entry = part.entry ? StaticDB::GetEquipCastEntry(part.entry) : nullptr) {
            T_HeroPropertyEx& row = casts.emplace_back();
            row.add = part.value;
            row.value = T_HeroProperty::None;
            row.suffix = EquipmentView::CastText(*entry, part.value);
            row.tipTextId = entry->TextID;
            row.icon = "ui/res/soldier/" + entry->Icon;
        }
    list.SetCallback([](D_Canvas& row, const T_HeroProperty& data, D_HeroPropertyListBox::TextKind) {
        row.Text("LabelUp", data.suffix);  // some values are hundredths of a percent
    });
    list.SetExDatas(casts, {.hideCurrent = true, .showArrow = false, .stripeParity = 1, .resize = true});
    return !casts.empty();
}
