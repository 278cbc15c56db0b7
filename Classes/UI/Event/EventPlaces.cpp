/*
 * Tells the task system how to reach the places that event tasks name and that need a rule of
 * their own here. An entry either names a screen or gives a building, the text for when it is
 * missing, an optional further check and the action that opens the place.
 */
#include "Classes/UI/Event/EventPlaces.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"
#include "Classes/UI/Smithy/EquipExtraFrame.h"
#include "Classes/UI/Smithy/EquipStorageFrame.h"
#include "Classes/UI/Smithy/HasSmithy.h"

// The keys are numbers of Table_Events alone. The same number means another place in another
// table: 9 is Place_Equipment here but Place_Campaign in Table_Guide.
static const TaskPlaces s_places({
    {{.event = Place_Recruiting.number},
     {.building = Base_Altar,
      .unbuilt = Phrase::NoAltar,
      .open = [](auto&) { HeroRecruitNewFrame::m_pThis->Show(Recruit_Credit); }}},
    {{.event = Place_AllianceShop.number},
     {.building = Base_AllianceHall,
      .unbuilt = Phrase::NoAllianceHall,
      .isOpen = [] { return !Refuse(!GetMainPlayer()->GetConsortiaMySelf()->IsIn(), Phrase::NoAlliance); },
      .open = [](auto&) { ItemEntranceFrame::m_pThis->Show(ItemEntrance_AllianceShop, false); }}},
    {{.event = Place_OpenTrial.number}, {.screen = "HeroNewBattleFrame"}},
    {{.event = Place_Chests.number},
     {.building = Base_Altar,
      .unbuilt = Phrase::NoAltar,
      .isOpen = HasSmithy,
      .open = [](auto&) { EquipExtraFrame::m_pThis->Show(); }}},
    {{.event = Place_Equipment.number},
     {.building = Base_Altar,
      .unbuilt = Phrase::NoAltar,
      .isOpen = HasSmithy,
      .open = [](auto&) { EquipStorageFrame::m_pThis->Show(EquipStorage_Equipment, true); }}},
});
