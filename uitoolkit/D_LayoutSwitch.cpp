#include "uitoolkit/D_LayoutSwitch.h"

#include "Classes/Logic/Game/Configuration.h"
#include "Classes/UI/Common/FrameManager.h"
#include "engine/Files.h"
#include "uitoolkit/D_Custom.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/KqScrollViewEx.h"

static void arrange(D_Control* control, D_Control* variant) {
    // A screen may have set a pivot, by which the control is placed since then.
    const engine::Point pivot = control->isIgnoringAnchor() ? engine::Point() : control->getAnchorInPoints();
    control->setPosition(variant->getPosition() + pivot);
    control->SetRotationLike(variant);
    control->layout.cutOut = variant->layout.cutOut;
    auto *label = dynamic_cast<D_Label*>(control), *like = dynamic_cast<D_Label*>(variant);
    if (!label || !like) return;
    label->SetHorizontalAlignment(like->GetHorizontalAlignment());
    label->SetVerticalAlignment(like->GetVerticalAlignment());
    label->SetColor(like->GetColor());
    label->SetTTFColor(like->GetTTFColor());
    label->SetFontSize(int(like->GetFontSize()));
}

static void arrangeContent(D_ScrollViewEx& view, const D_ScrollViewEx& variant);

static bool holdsPlaces(const D_Control* control) {
    if (control->GetKind() == Kind_Canvas) return true;
    auto* cell = dynamic_cast<const D_Custom*>(control);
    return cell && cell->ChangesSides();
}

// Arranges controls by name, at any depth of canvases. Lists stay where they are; their rows are arranged.
template <class Screen>
static void arrangeAll(Screen& screen, const std::vector<engine::Ptr<D_Control>>& variants) {
    const auto& controls = screen.GetControls();
    for (size_t i = 0; i < variants.size(); ++i) {
        D_Control* variant = variants[i];
        // A control may have the same name as one of its canvas's style. Then its place in the list tells them apart.
        const bool isSame = i < controls.size() && controls[i]->GetName() == variant->GetName();
        D_Control* control = isSame ? controls[i].get() : screen.GetControl(variant->GetName());
        if (!control) continue;
        auto *list = dynamic_cast<D_ListBox*>(control), *likeList = dynamic_cast<D_ListBox*>(variant);
        if (list && likeList) {
            const D_TableViewHFillOrder order = likeList->GetTableView()->GetTableViewHFillOrder();
            if (list->GetTableView()->GetTableViewHFillOrder() != order)
                list->GetTableView()->SetTableViewHFillOrder(order);
            const auto& cells = likeList->GetTemplate()->GetControls();
            arrangeAll(*list->GetTemplate(), cells);
            for (D_Canvas* row : list->GetItems()) arrangeAll(*row, cells);
            for (D_Canvas* row : list->GetFreeItems()) arrangeAll(*row, cells);
            continue;
        }
        auto *view = dynamic_cast<D_ScrollViewEx*>(control), *likeView = dynamic_cast<D_ScrollViewEx*>(variant);
        if (view && likeView) arrangeContent(*view, *likeView);
        arrange(control, variant);
        if (holdsPlaces(control) && holdsPlaces(variant))
            arrangeAll(*static_cast<D_Canvas*>(control), static_cast<D_Canvas*>(variant)->GetControls());
    }
}

// What a view scrolls over changes its side, but stays at the height where the screen has put it. Maps scroll sideways
// and look the same in every language.
static void arrangeContent(D_ScrollViewEx& view, const D_ScrollViewEx& variant) {
    if (view.GetScrollView()->getDirection() != engine::ScrollView::Direction::Vertical) return;
    const auto& controls = view.GetContent()->GetControls();
    std::vector<float> heights;
    for (const D_Control* control : controls) heights.push_back(control->getPositionY());
    arrangeAll(*view.GetContent(), variant.GetContent()->GetControls());
    for (size_t i = 0; i < controls.size(); ++i) controls[i]->setPositionY(heights[i]);
}

// Once the reading direction has changed, each screen is arranged before it sets its texts in another language: a
// closed one may still be mirrored. Until then it keeps what it has moved and coloured itself.
bool D_LayoutSwitch::SwitchLayout(const std::string& file, D_Frame* frame) {
    m_switches |= g_Lang == Lang_Arabic;
    if (!m_switches || !frame) return false;
    const std::string folder = FrameManager::m_pThis->GetLayoutFolder() + (g_Lang == Lang_Arabic ? "arab/" : "left/");
    if (!engine::Files::instance()->exists(folder + file)) return false;
    g_bUiInit = true;
    // A page has the size of its place, not the size in its layout.
    const std::unique_ptr<D_Frame> variant(
        D_Frame::createWithFile(folder + file, frame->GetWidth(), frame->GetHeight()));
    g_bUiInit = false;
    if (variant) arrangeAll(*frame, variant->GetControls());
    return bool(variant);
}
