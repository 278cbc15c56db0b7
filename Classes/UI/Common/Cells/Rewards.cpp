#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/FrameManager.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/LayoutReader.h"
#include "uitoolkit/RowCells.h"

using namespace engine;

constexpr auto Made = "MadeItem";
// What layouts draw the kinds of rewards with.
constexpr std::initializer_list<const char*> Pictures = {
    "Icon",        "Img",        "ResImg",    "ImgRes",         "ResIcon",    "EggIcon",    "CanvasItem",
    "Item",        "ItemCanvas", "HeroCanvs", "HeroSoulCanvas", "SoulCanvas", "PetCanvas",  "PosyItem",
    "EquipCanvas", "Holy",       "RewardImg", "ImgItem",        "ImgHero",    "HeroCanvas", "PosyCanvas"};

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
    const auto picture = std::ranges::find_if(Pictures, [&](const char* name) { return partOf(place, name); });
    const D_Control* part = picture == Pictures.end() ? nullptr : partOf(place, *picture);
    const Rect drawn = part ? Rect(part->GetPosition(), part->getContentSize()) : Rect({}, place.getContentSize());
    const float side = std::min(drawn.size.width, drawn.size.height);
    D_ItemNewCanvas* item = makeItem(int(side));
    item->setPosition(drawn.midX() - side / 2, drawn.midY() - side / 2);
    place.Append(item, Made);
    return item;
}

D_ItemNewCanvas& ItemIn(D_Canvas& place, bool explains) {
    if (auto* item = dynamic_cast<D_ItemNewCanvas*>(&place)) return *item;
    auto* item = dynamic_cast<D_ItemNewCanvas*>(place.GetControl(Made));
    if (!item) {
        for (D_Control* part : place.GetControls())
            if (auto* own = dynamic_cast<D_ItemNewCanvas*>(part)) return *own;
        item = coverDrawing(place);
        item->SetTouchEnable(explains);
    }
    hideParts(place, Pictures);  // each time, since lists show the parts of their rows again
    hideParts(place, {"Num", "NumPlus", "Count", "LabelNum", "NumLabel"});
    return *item;
}

static void show(D_Control* place, const TypeResInfoBig* reward) {
    place->setVisible(reward);
    if (auto* canvas = dynamic_cast<D_Canvas*>(place); canvas && reward)
        ItemIn(*canvas, true).SetTypeResInfoBig(*reward);
}

static void showInList(D_ListBox& list, const std::vector<TypeResInfoBig>& rewards) {
    const size_t besides = size_t(list.CellsPerRow());
    list.Build(int((rewards.size() + besides - 1) / besides));
    for (int row = 0; row < list.Count(); ++row) {
        const std::vector<D_Canvas*> cells = CellsOf(list.Data(row));
        for (size_t i = 0; i < cells.size(); ++i) {
            const size_t place = size_t(row) * besides + i;
            show(cells[i], place < rewards.size() ? &rewards[place] : nullptr);
        }
    }
}

// The first place of an empty row: a copy of the pattern that the layout has beside it, or an item cell.
static void addPlace(D_Canvas& row) {
    for (D_Canvas* around = row.GetCanvas(); around; around = around->GetCanvas())
        if (D_Control* pattern = around->GetControl("ItemMode")) {
            pattern->setVisible(false);
            row.Append(pattern->Clone(), "Item1");
            return;
        }
    row.Append(makeItem(row._height()), "Item1");
    row.GetControls().front()->SetTouchEnable(true);
}

void D_Paths::Rewards(std::string_view path, const std::vector<TypeResInfoBig>& rewards, RewardLook look) {
    if (path.find('%') != path.npos) {
        for (size_t i = 0; D_Control* place = GetControl(FormatText(path, {i + 1})); ++i)
            show(place, i < rewards.size() ? &rewards[i] : nullptr);
        return;
    }
    if (auto* list = dynamic_cast<D_ListBox*>(GetControl(path))) return showInList(*list, rewards);
    auto* row = Get<D_Canvas>(path);
    if (row->GetControls().empty()) addPlace(*row);
    const auto& places = row->GetControls();
    for (size_t i = places.size(); i < rewards.size(); ++i)
        row->Append(places.front()->Clone(), FormatText("Item%d", {i + 1}));
    for (size_t i = 0; i < places.size(); ++i) show(places[i], i < rewards.size() ? &rewards[i] : nullptr);
    (look.centred ? CentreRow : PlaceRow)(row, look.gap);
}
