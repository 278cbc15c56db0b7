/*
 * Converts between plots and points on a small map, and draws the cities' dots and the alliance's
 * marks there. Both conversions scale by the ratio of the surface to the scene's map. Dots and
 * marks are copies of pattern images, kept on the surface under names: a plot's id for a dot,
 * "g_mark_" and a running number for a mark. ShowMapDots finds them again by these names instead
 * of making new ones, and HideMapDots relies on the same names.
 */
#include "Classes/UI/GuildWar/GVGMapDots.h"

#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"

using engine::Point;

static engine::Size mapSize() {
    const BattlePalacesBaseScene* scene = GetGVGPlayer()->GetWorldScene();
    const NormalMap* map = scene ? scene->GetMapLayer() : nullptr;
    // Without a map the size is 1 by 1, so that PointOnMap never divides by 0.
    return map ? engine::Size{float(map->GetMapWidth()), float(map->GetMapHeight())} : engine::Size{1, 1};
}

Point PointOnMap(const D_Canvas& surface, i32 lot) {
    const BattlePalacesBaseScene* scene = GetGVGPlayer()->GetWorldScene();
    const engine::Size map = mapSize(), size = surface.getContentSize();
    const Point at = scene ? scene->GetFloorPoint(lot) : Point{};
    // On a map of 4000 by 2000 and a surface of 400 by 200, the point (1000,500) becomes (100,50).
    // LotOnMap goes the opposite way.
    return {at.x * size.width / map.width, at.y * size.height / map.height};
}

i32 LotOnMap(const D_Canvas& surface, Point at) {
    const BattlePalacesBaseScene* scene = GetGVGPlayer()->GetWorldScene();
    const engine::Size map = mapSize(), size = surface.getContentSize();
    // Divides by the surface's size, which must not be 0. Without a scene the answer is 0.
    return scene ? scene->GetFloorID({at.x * map.width / size.width, at.y * map.height / size.height}, false) : 0;
}

// The picture of a plot's dot on the small map. "": it stays as it is, as a camp's does.
static std::string pictureOf(const GVGLot& lot) {
    const GVG_OccupiedType occupied = lot.GetOccupiedType();
    const bool isCapital = lot.IsCityType(City_Kingdom, City_Duchy);
    // Only capitals have a picture for being contested; other plots keep the one they had.
    if (occupied == Occupied_Contested) return isCapital ? "ui/res/gvgnew/occupying.png" : "";
    const char* holder = occupied == Occupied_None                                          ? "public"
                         : occupied == Occupied_ForeignCamp || occupied == Occupied_Foreign ? "other"
                                                                                            : "private";
    const bool isCity = lot.IsCityType(City_Town, City_Capital);
    const char* kind = lot.GetCityType() == City_Imperial      ? "gvg/thum_imperial"
                       : isCity                                ? "gvg/thum_city"
                       : lot.GetCityType() == City_Kingdom     ? "gvgnew/thum_kingdom"
                       : lot.GetCityType() == City_Duchy       ? "gvgnew/thum_duchy"
                       : lot.IsCityType(City_Gate, City_Gate2) ? "gvgnew/thum_gate"
                                                               : nullptr;
    // The parts combine to, say, "ui/res/gvgnew/thum_duchy_other.png" for a duchy in foreign
    // hands.
    return kind ? FormatText("ui/res/%s_%s.png", {kind, holder}) : "";
}

// Yields null if the pattern is absent or no image, so callers must check.
static D_Image* copyOf(D_Canvas& surface, D_Canvas& patterns, const char* pattern, const std::string& name) {
    if (auto* known = dynamic_cast<D_Image*>(surface.GetControl(name))) return known;
    D_Control* original = patterns.GetControl(pattern);
    auto* copy = original ? dynamic_cast<D_Image*>(original->Clone()) : nullptr;
    if (copy) surface.Append(copy, name);
    return copy;
}

static void place(D_Image& image, Point at, float rises) {
    // The image is centred across the point; rises is the share of its height that lies below it.
    // At 0.16 an image 50 high starts 8 below the point.
    image.setPosition({at.x - float(image._width() / 2), at.y - float(image._height()) * rises});
    if (!image.isVisible()) image.setVisible(true);
}

void ShowMapDots(D_Canvas& surface, D_Canvas& patterns, const std::vector<GVGLot*>& cities) {
    for (const GVGLot* lot : cities) {
        D_Image* dot = copyOf(surface, patterns, "PosImg", std::to_string(lot->GetId()));
        if (!dot) return;
        // Packs owner and type into one number, so that an unchanged visible dot is skipped: 2 and
        // 5 give 37. This is unambiguous while city types stay below 16.
        const int look = lot->GetOccupiedType() * 16 + lot->GetCityType();
        if (dot->isVisible() && dot->getTag() == look) continue;
        dot->setTag(look);
        if (const std::string picture = pictureOf(*lot); !picture.empty()) dot->SetImage(picture);
        dot->setScale(lot->GetCityType() == City_Imperial ? 1.25f : 1);
        place(*dot, PointOnMap(surface, lot->GetId()), 0);
    }
    // Marks are numbered by their turn, not by plot. If five were drawn before and two remain, 0
    // and 1 are placed anew and the loop at the end hides 2 to 4, stopping at the first name that
    // does not exist.
    int count = 0;
    for (const auto& [lot, text] : GetGVGPlayer()->GetLabels())
        if (D_Image* mark = copyOf(surface, patterns, "GuildMark", FormatText("g_mark_%d", {count++})))
            place(*mark, PointOnMap(surface, lot), 0.16f);
    while (D_Control* unused = surface.GetControl(FormatText("g_mark_%d", {count++}))) unused->setVisible(false);
}

void HideMapDots(D_Canvas& surface) {
    for (const auto& control : surface.GetControls()) {  // the layout may have a drawing among them
        const std::string& name = control->GetName();
        // An empty name also has no character other than digits, so it is ruled out separately.
        // The copies are only hidden, and the next ShowMapDots shows them again.
        if (name.starts_with("g_mark_") || (!name.empty() && name.find_first_not_of("0123456789") == name.npos))
            control->setVisible(false);
    }
}
