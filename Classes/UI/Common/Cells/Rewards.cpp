/*
 * Puts rewards into whatever places a layout offers. D_Paths::Rewards finds the places by numbered
 * paths, in a list box or in a row, and hands each to ShowReward, which hides it if no reward is
 * left. ShowReward uses a common reward cell directly and otherwise asks ItemIn for an item cell,
 * which is made on first use and found again later. FillRewardPlaces is the simpler way for rows
 * that must keep exactly the places they have.
 */
#include "Classes/Logic/Tools/LinesOf.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_CommonRewardItemCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/Cells/RewardPlaces.h"
#include "Classes/UI/Common/FrameManager.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/LayoutReader.h"
#include "uitoolkit/RowCells.h"

using namespace engine;

// This name marks a cell that was made here: ItemIn finds it again by the name, and ownItem passes
// over it.
constexpr auto Made = "MadeItem";
// What layouts draw the kinds of rewards with.
constexpr std::initializer_list<const char*> Pictures = {
    "Icon",       "Img",       "ResImg",    "ImgRes",         "ResIcon",    "EggIcon",    "CanvasItem", "Item",
    "ItemCanvas", "ItemCanvs", "HeroCanvs", "HeroSoulCanvas", "SoulCanvas", "PetCanvas",  "PosyItem",   "EquipCanvas",
    "Holy",       "RewardImg", "ImgItem",   "ImgHero",        "HeroCanvas", "PosyCanvas", "ItemIcon",   "HeroIcon"};

static D_ItemNewCanvas* makeItem(int side) {
    const std::string& folder = FrameManager::m_pThis->GetLayoutFolder();
    return static_cast<D_ItemNewCanvas*>(LayoutReader::ReadCell(folder, "ItemNewCanvas.xml", side, side));
}

// In the row of a list a canvas also answers to its own name, which may be one of these.
static D_Control* partOf(D_Canvas& place, const char* name) { return place.D_Canvas::GetControl(name); }

static void hideParts(D_Canvas& place, std::initializer_list<const char*> names) {
    for (const char* name : names)
        if (D_Control* part = partOf(place, name)) part->setVisible(false);
}

static D_ItemNewCanvas* coverDrawing(D_Canvas& place) {
    // The order of Pictures decides, not that of the layout: if a place has both "Icon" and
    // "Item", the new cell covers "Icon".
    const auto picture = std::ranges::find_if(Pictures, [&](const char* name) { return partOf(place, name); });
    const D_Control* part = picture == Pictures.end() ? nullptr : partOf(place, *picture);
    const Rect drawn = part ? Rect(part->GetPosition(), part->getContentSize()) : Rect({}, place.getContentSize());
    // The cell is the largest square that fits, centred on the drawing. A drawing of 80 by 60 at
    // (10, 20) has its centre at (50, 50), so the cell has side 60 and stands at (20, 20). Without
    // a known drawing the whole place is used.
    const float side = std::min(drawn.size.width, drawn.size.height);
    D_ItemNewCanvas* item = makeItem(int(side));
    item->setPosition(drawn.midX() - side / 2, drawn.midY() - side / 2);
    place.Append(item, Made);
    if (part) KeepAbove(place, *part, *item);
    return item;
}

// The item was appended last, so at an equal z the captions that follow the drawing have to be
// lifted. With the drawing and a caption both at 0, the caption goes to 1 and the item to 0. A
// control that is already higher keeps its z, so repeating this changes nothing more.
void KeepAbove(D_Canvas& place, const D_Control& drawing, D_Control& item) {
    bool isAbove = false;
    for (D_Control* control : place.GetControls()) {
        if (isAbove && control != &item) control->setZ(std::max(control->getZ(), drawing.getZ() + 1));
        isAbove |= control == &drawing;
    }
    item.setZ(drawing.getZ());
}

static D_ItemNewCanvas* ownItem(D_Canvas& place) {
    for (D_Control* part : place.GetControls())
        if (auto* own = dynamic_cast<D_ItemNewCanvas*>(part); own && own->GetName() != Made) return own;
    return nullptr;
}

D_ItemNewCanvas& ItemIn(D_Canvas& place, bool explains) {
    auto* item = dynamic_cast<D_ItemNewCanvas*>(&place);
    // A cell that belongs to the layout is preferred, and the drawing around it is then left
    // alone. Only a place without one gets a made cell and has its own pictures and numbers
    // hidden.
    if (!item) item = ownItem(place);
    if (item) {
        if (item != &place) item->setVisible(true);
    } else {
        item = dynamic_cast<D_ItemNewCanvas*>(place.GetControl(Made));
        if (!item) (item = coverDrawing(place))->SetTouchEnable(false);
        hideParts(place, Pictures);  // each time, since lists show the parts of their rows again
        hideParts(place, {"Num", "NumPlus", "Count", "LabelNum", "NumLabel"});
    }
    // Taps are only switched on here. Calling again without `explains` doesn't switch them off.
    if (explains) item->SetTouchEnable(true);
    return *item;
}

void ShowReward(D_Control* place, const TypeResInfoBig* reward) {
    place->setVisible(reward);
    auto* canvas = dynamic_cast<D_Canvas*>(place);
    if (!canvas || !reward) return;
    if (auto* cell = dynamic_cast<D_CommonRewardItemCanvas*>(canvas))
        return cell->SetItem(*reward, FrameManager::m_pThis->GetTopFrame());
    ItemIn(*canvas, true).SetTypeResInfoBig(*reward);
}

void FillRewardPlaces(D_Canvas& row, const std::vector<TypeResInfoBig>& rewards, bool atEnd) {
    const std::vector<D_Canvas*> places = CanvasesIn(&row);
    // The difference is signed on purpose. With 5 rewards in 3 places, 2 are skipped and the last
    // 3 shown; with 2 rewards it is -1, so the first place gets index -1 and is hidden, and the
    // rewards end at the last place.
    const ptrdiff_t skipped = atEnd ? ssize(rewards) - ssize(places) : 0;
    for (ptrdiff_t i = 0; i < ssize(places); ++i) {
        const ptrdiff_t reward = i + skipped;
        ShowReward(places[size_t(i)], reward >= 0 && reward < ssize(rewards) ? &rewards[size_t(reward)] : nullptr);
    }
}

static void showInList(D_ListBox& list, const std::vector<TypeResInfoBig>& rewards) {
    const size_t besides = size_t(list.CellsPerRow());
    // Rounds up to whole rows: 7 rewards at 3 per row give (7 + 2) / 3 = 3 rows. The two places
    // left over in the last row are hidden below.
    list.Build(int((rewards.size() + besides - 1) / besides));
    for (int row = 0; row < list.Count(); ++row) {
        const std::vector<D_Canvas*> cells = CellsOf(list.Data(row));
        for (size_t i = 0; i < cells.size(); ++i) {
            const size_t place = size_t(row) * besides + i;
            ShowReward(cells[i], place < rewards.size() ? &rewards[place] : nullptr);
        }
    }
}

// The first place of an empty row: a copy of the pattern that the layout has beside it, or an item cell.
static D_Canvas* addPlace(D_Canvas& row) {
    D_Canvas* place = nullptr;
    // The search goes outward through the surrounding canvases and stops at the nearest
    // "ItemMode". The pattern is hidden, and so may its copy be; ShowReward makes the copy visible
    // once it has a reward.
    for (D_Canvas* around = row.GetCanvas(); around && !place; around = around->GetCanvas())
        if (auto* pattern = dynamic_cast<D_Canvas*>(around->GetControl("ItemMode"))) {
            pattern->setVisible(false);
            place = static_cast<D_Canvas*>(pattern->Clone());
            // The pattern's own position belongs to the canvas it came from, not to the row.
            place->setPosition(0, 0);
        }
    // With no pattern anywhere, a square item cell as high as the row serves as the first place.
    if (!place) (place = makeItem(row._height()))->SetTouchEnable(true);
    row.Append(place, "Item1");
    return place;
}

// What else a row has, a ground or a caption, is no place.
static std::vector<D_Canvas*> placesIn(D_Canvas& row) {
    const std::vector<D_Canvas*> places = CanvasesIn(&row);
    return places.empty() ? std::vector{addPlace(row)} : places;
}

void D_Paths::Rewards(std::string_view path, const std::vector<TypeResInfoBig>& rewards, RewardLook look) {
    // A path such as "Item%d" is tried with 1, 2, 3 and so on up to the first that is missing.
    // Rewards beyond that aren't shown, since no places are added here.
    if (path.find('%') != path.npos) {
        for (size_t i = 0; D_Control* place = GetControl(FormatText(path, {i + 1})); ++i)
            ShowReward(place, i < rewards.size() ? &rewards[i] : nullptr);
        return;
    }
    if (auto* list = dynamic_cast<D_ListBox*>(GetControl(path))) return showInList(*list, rewards);
    auto* row = Get<D_Canvas>(path);
    std::vector<D_Canvas*> places = placesIn(*row);
    // Places on more than one line have a fixed arrangement, so a grid gets no further places and
    // isn't laid out again; surplus rewards are left out.
    const bool isGrid = LinesOf(std::vector<D_Control*>(places.begin(), places.end())).size() > 1;
    while (places.size() < rewards.size() && !isGrid) {
        places.push_back(static_cast<D_Canvas*>(places.front()->Clone()));
        // The name is built after the push, so the second place becomes "Item2", next to the
        // "Item1" that addPlace gives. Added places stay in the row, and a later call with fewer
        // rewards hides them.
        row->Append(places.back(), FormatText("Item%d", {places.size()}));
    }
    for (size_t i = 0; i < places.size(); ++i) ShowReward(places[i], i < rewards.size() ? &rewards[i] : nullptr);
    // The row is arranged last, when all its places exist and those without a reward are hidden.
    if (!isGrid) (look.centred ? CentreRow : PlaceRow)(row, look.gap);
}
