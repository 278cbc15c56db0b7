/*
 * Puts the tile of a city into an image of a screen, from the sheet of whichever war Player_GVG
 * reports as running.
 */
#include "Classes/UI/GuildWar/CityPicture.h"

#include "Classes/DBC/StaticDB_GVG.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Paths.h"

void ShowCity(D_Paths& screen, std::string_view image, const BattlePalacesMapCity& city) {
    const std::string sheet = Player_GVG::m_pThis->IsGVGThorns() ? "NewMap40floor" : "Map40floor";
    auto* picture = screen.Get<D_Image>(image);
    // A resource name of fewer than two characters stands for no tile, so the old picture is
    // cleared.
    if (city.CityRes.size() < 2) return picture->ClearImage();
    picture->SetImage(Img_Frame, sheet + city.CityRes + ".png");
}
