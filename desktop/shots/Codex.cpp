// The codex, page by page.
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Codex/ManualBuildIntensifyFrame.h"
#include "Classes/UI/Codex/ManualBuildIntensifyInfoFrame.h"
#include "Classes/UI/Codex/ManualBuildUpInfoFrame.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Codex/ManualSkinListFilterFrame.h"
#include "desktop/studio/Shots.h"

// The tab is a template argument, so that each openPage<...> is a function without parameters and
// fits into the table beside the lambdas. SubTab is -1 unless a page gives one, as the runes do
// with 3.
template <ManualTab Tab, int SubTab = -1>
static void openPage() {
    ManualFrane::m_pThis->Show(Tab, -1, false, SubTab);
    shots::play(0.1f);  // tabs are filled, and the page is opened, one frame later
}

// The first entries are named after the page that appears, though it is ManualFrane that gets
// opened; the tab decides which page it shows.
static const Shot s_shots[] = {
    {"ManualHeroListFrame", openPage<Manual_Heroes>},
    {"ManualSkinListFrame", openPage<Manual_HeroSkins>},
    {"ManualTalentRunesListFrame", openPage<Manual_TalentRunes>},
    {"ManualTalentRunesListFrame.runes", openPage<Manual_TalentRunes, 3>},
    {"ManualPetTalentListFrame", openPage<Manual_PetTalents>},
    {"ManualHolyListFrame", openPage<Manual_Relics>},
    {"ManualSoulArmsListFrame", openPage<Manual_SoulArms>},
    {"ManualBuildSubFrame", openPage<Manual_BuildSkins>},
    {"ManualSkinListFilterFrame", [] { ManualSkinListFilterFrame::m_pThis->Show(true, true); }},
    {"ManualBuildIntensifyFrame",
     [] {
         // Opens the page first, so that the frame comes up over it.
         openPage<Manual_BuildSkins>();
         ManualBuildIntensifyFrame::m_pThis->Show(*shots::need(StaticDB::GetBuildSkinInfo(201)));
     }},
    {"ManualBuildIntensifyInfoFrame",
     [] {
         constexpr int IceHall = 20103;
         // The skin is set on the player beforehand, since Show gets only a flag.
         GetMainPlayer()->SetBuildSkin(shots::need(StaticDB::GetBuildSkinLvlInfoBySkinLvId(IceHall)));
         ManualBuildIntensifyInfoFrame::m_pThis->Show(true);
     }},
    {"ManualBuildUpInfoFrame",
     [] { ManualBuildUpInfoFrame::m_pThis->Show(*shots::need(StaticDB::GetBuildSkinInfo(201))); }},
};
