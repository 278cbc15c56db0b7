/*
 * Maps each mini-game to the texts of its pass and shows the badge of the paid track. The rows of
 * the table follow the order of the fields in MiniGamePassTexts; as all of them are plain numbers,
 * a swapped pair would still compile and show the wrong text. An activity without a row gives
 * null.
 */
#include "Classes/UI/Event/MiniGame/MiniGamePassTexts.h"

#include "Classes/DBC/Find.h"
#include "Classes/Logic/Event/Dragons/DragonFunctions.h"
#include "engine/Files.h"
#include "uitoolkit/D_Paths.h"

// clang-format off
static const std::map<E_ACTIVITY_TYPEID, MiniGamePassTexts> s_texts = {
    {Activity_ArmsRace,      {203, 194822, 194823, 194825, 194824, 194827, 194834, 194829, 194830, 194826, 194834, 194831}},
    {Activity_Carnival,      {209, 192607, 192605, 192608, 192612, 192610, 192608, 192611, 192613, 192609, 192611, 192620}},
    {Activity_Dragons,       {0,   972800, 972801, 972802, 972803, 175080, 972802, 972804, 175065, 972805, 175062, 175069}},
    {Activity_InfinityRealm, {214, 195049, 195050, 195113, 195111, 195112, 195113, 195115, 195116, 195114, 195115, 195135}},
    {Activity_Bat,           {229, 195363, 34592,  195365, 195364, 195367, 195401, 195368, 195369, 195366, 195401, 195370}},
    {Activity_Fishing,       {233, 195489, 34592,  195430, 195455, 195458, 195430, 195431, 195432, 195456, 195457, 195470}},
    {Activity_HeroCards,     {236, 200014, 34592,  195430, 195456, 200015, 195430, 195431, 200016, 195456, 195431, 128041}},
};
// clang-format on

const MiniGamePassTexts* TextsOfPass(E_ACTIVITY_TYPEID activity) { return Find(s_texts, activity); }

// The picture is found by the number of the activity: 12 would give icon_bp_vip_12.png. The image
// is set only if both the control and the picture exist.
void ShowPassBadge(D_Paths& screen, const char* path, E_ACTIVITY_TYPEID activity) {
    const std::string badge = FormatText("ui/res/MiniGame/icon_bp_vip_%d.png", {int(activity)});
    if (screen.GetControl(path) && engine::Files::instance()->exists(badge)) screen.Image(path, badge);
}
