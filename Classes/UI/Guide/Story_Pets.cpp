// Stories about pets: their eggs, the first companion, and the great pets.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Net/NetCenter/PetHandler.h"
#include "Classes/Net/PendingAnswer.h"
#include "Classes/UI/Guide/GuideRows.h"
#include "Classes/UI/Pet/PetEvolutionFrame.h"
#include "Classes/UI/Pet/PetHatcheryFrame.h"
#include "platform/Track.h"
#include "uitoolkit/D_Canvas.h"

namespace {

// The list maps keys to pointers, so the test is handed the pet itself. An empty list gives false.
template <class F>
bool anyPet(F holds) {
    return std::ranges::any_of(GetMainPlayer()->GetPetList(), [&](const auto& pet) { return holds(*pet.second); });
}

// The stories come one after the other. The first begins with the building, whoever told the player to build it.
E_GuideStart after(E_Guide before, bool isKnown) {
    // Guide_None stands for having no forerunner. As long as the earlier story is unfinished or
    // the pet house is missing, the answer is Story_NotNow, even if isKnown is true; only after
    // that does WhenFree weigh isKnown. This chains the egg, the companion and the great pet.
    const bool isNext = before == Guide_None || StepManager::m_pThis->IsGuideFinish(before);
    return isNext && Stands<Base_PetHouse>() ? WhenFree(isKnown) : Story_NotNow;
}

// The highest kind of egg that the player has; 0: none.
int heldKind() {
    // Counts down, so the first kind found is the highest: with eggs of kinds 1 and 3 the result
    // is 3. Kinds start at 1, which leaves 0 free to mean none.
    for (int kind = Player_Pet::EggKinds; kind; --kind)
        if (Player_Pet::m_pThis->GetPetEggNum(kind)) return kind;
    return 0;
}
bool hasEgg() { return heldKind(); }
// Also true when no egg is left, so the rows that wait for the laying cannot get stuck on an egg
// that is gone. With an egg in hand, slot 0 decides: anything but empty counts as laid.
bool hasLaidIt() { return !hasEgg() || Player_Pet::m_pThis->GetHatchSlotStatus(0) != HatchSlot_Empty; }

// An empty slot counts as well. The row that opens the egg relies on this: it lasts while slot 0
// is hatched, and is over when the opened egg has left the slot.
bool isStillInside() { return Player_Pet::m_pThis->GetHatchSlotStatus(0) != HatchSlot_Hatched; }

// Looks up the control anew at each call, as the kind held can change: kind 3 leads to
// "#BottomCanvs.Type_3". Null while the hatchery is not shown or no egg is held.
engine::Node* heldEgg() {
    return PetHatcheryFrame::m_pThis.Shown() && hasEgg()
               ? PetHatcheryFrame::m_pThis->GetControl(FormatText("#BottomCanvs.Type_%d", {heldKind()}))
               : nullptr;
}
// The popup has a form with two buttons and one with three, each with its own button for hatching.
// The first one found is taken; null means that neither is there.
engine::Node* hatchButton() {
    for (const char* button : {"PetHatcheryFrame:CanvasPopNew.TwoBtnCanvas.HatchCanvas2",
                               "PetHatcheryFrame:CanvasPopNew.ThreeBtnCanvas.HatchCanvas"})
        if (engine::Node* found = GuideTarget(button).Find()) return found;
    return nullptr;
}

// Tries the close image first and falls back on the button of the form. The result is null if the
// screen has neither.
engine::Node* wayOut() {
    engine::Node* close = GuideTarget("PetHatcheryFrame:CloseImg").Find();
    return close ? close : GuideTarget("PetHatcheryFrame:FormBaseMain.ButtonClose").Find();
}

// Goes from the pet house to a drawn egg, lays it in slot 0 and has it opened. The rows follow the
// player's real state through hasEgg, hasLaidIt and isStillInside rather than counting touches, so
// they move on when the pet data changes.
const GuideStory s_egg(
    Guide_PetEgg,
    {.begins =
         [] {
             Player_Pet* pets = Player_Pet::m_pThis;
             const bool isKnown = hasEgg() || !pets->GetGashaponDraws();  // asks for the news
             // The draws are asked for first, because that call fetches the info. Until it is
             // there, isKnown may rest on a missing count, so the answer is Story_NotNow. With the
             // info, a player who holds an egg or has no draws left counts as knowing the story.
             return pets->HasGashaponInfo() ? after(Guide_None, isKnown) : Story_NotNow;
         },
     .rows = Chapters({{{.begins = PickBuilding(0), .says = 45259, .portrait = Portrait_FirstPet}},
                       UseBuilding(Base_PetHouse, Btn_PetHatchery),
                       {{.at = "PetHatcheryFrame:#BottomCanvs.NewEggBtn"},
                        {.until = hasEgg, .says = 45260, .at = "Pet_GashaponFrame:CanvasHouse.GashaponCanvas"},
                        {.waits = hasEgg,
                         .says = 45261,
                         .at = "Pet_GashaponFrame:CanvasHouse.HatcheryCanvas",
                         .shape = GUIDE_FOCUS_CUTOUT},
                        Note(45262, "PetHatcheryFrame:#BottomCanvs.Guide2Canvs"),
                        {.until = hasLaidIt, .at = heldEgg},
                        {.until = hasLaidIt, .at = hatchButton},
                        Note(45264, "PetHatcheryFrame:HeroMainCanvs.Guide1Canvs"),
                        {.until = isStillInside,
                         .says = 45265,
                         .at = "PetHatcheryFrame:HeroMainCanvs.ItemCanvas1",
                         .isShown = true,
                         .touch =
                             [] {
                                 Player_Pet::m_pThis->MyRequestPetOpenEgg(0, 0, PetOpen_Hatched);
                                 return Guide_End;
                             }},
                        {.at = wayOut, .touch = [] { return Guide_End; }}}})});

// Shows how a pet is given to a hero. It follows the egg story and needs a pet in the list, as its
// rows point at the first cell of that list and then at the first hero.
const GuideStory s_companion(
    Guide_NewPet,
    {.begins =
         [] {
             if (GetMainPlayer()->GetPetList().empty()) return Story_NotNow;  // the egg still lies in the nest
             // One pet that already belongs to a hero is enough. The lookup takes the pet's id as
             // a u16, hence the cast.
             const bool isKnown =
                 anyPet([](const Hero& pet) { return GetMainPlayer()->GetPossessionHeroByPetId(u16(pet.id)); });
             return after(Guide_PetEgg, isKnown);
         },
     .rows = {{.says = 45274, .portrait = Portrait_FirstPet},
              {.begins = PickBuilding(Base_PetHouse), .at = BuildingButton(Btn_Open)},
              {.says = 45266, .npc = GUIDE_NPC_NONE},
              Note(45267, ListCell("HeroNewPetListFrame:CanvasMain.ListBox", 0, "CanvasCell1")),
              {.at = ListCell("HeroNewPetListFrame:CanvasMain.ListBox", 0, "CanvasCell1.CanvasBody.CanvasHero")},
              Note(45268, "HeroPetTrainAidSubFrame:CanvasMain.CanvasItems"),
              {.at = ListCell("HeroPetTrainAidSubFrame:#ListBoxHeroes", 0, "CanvasCell1")},
              {.says = 45269,
               .at = "HeroPetTrainFrame:CanvasMain.CanvasPet",
               .isShown = true,
               .tells = {Track::PetBound}}}});

// The values 0, 1 and 2 go to ShowGuild as they are, so the order of the names matters.
enum E_Evolution { Evolution_Panel, Evolution_Screen, Evolution_WithMaterial };
// The step is a template argument because a row's begins takes a function without parameters.
template <int Step>
void showEvolution() {
    PetEvolutionFrame::m_pThis->ShowGuild(Step);
}

bool hasGreatPet() {
    return anyPet([](const Hero& pet) { return Player_Pet::IsSuperPet(pet.info); });
}

// The first great pet is free, even if the player skips the story.
PendingAnswer s_isCalled;
// Without this, a call made for one login would keep the next one from asking for its pet.
const AtLogin s_forget([] { s_isCalled = false; });
// Both the touch on the evolution row and the end of the story come here. The first call finds the
// flag false, sets it and sends the request. A second one, made before the pet has arrived, finds
// it true and sends nothing. An owner of a great pet is turned away before the flag is touched.
void callGreatPet() {
    if (!hasGreatPet() && !std::exchange(s_isCalled, true)) RequestSuperPetExchange(0, 0, 1, 1);
}

// Walks through the three views of the evolution screen. The touch on the last of them calls the
// pet, and the next row waits for hasGreatPet, since the pet joins the list only after the request
// has been answered.
const GuideStory s_greatPet(
    Guide_SuperPet,
    {.begins = [] { return after(Guide_NewPet, hasGreatPet()); },
     .rows = Chapters(
         {{{.says = 45364, .portrait = Portrait_FirstPet}},
          UseBuilding(Base_PetHouse, Btn_PetEvolution),
          {{.begins = showEvolution<Evolution_Panel>,
            .at = "PetEvolutionFrame:CanvasGuide",
            .shape = GUIDE_FOCUS_OVERLAY,
            .isShown = true},
           {.begins = showEvolution<Evolution_Screen>, .says = 45366, .portrait = Portrait_FirstPet},
           Explain(45367, "PetEvolutionFrame:CanvasMain.EggCanvas.ChoosePetCanvas"),
           {.begins = showEvolution<Evolution_WithMaterial>,
            .says = 45368,
            .at = "PetEvolutionFrame:CanvasMain.EvoCanvas",
            .touch = callGreatPet},
           {.waits = hasGreatPet, .says = 45369, .at = "PetEvolutionFrame:CanvasMain.PetCanvas.NameCanvas.ImgWatch"},
           Note(45370, "HeroPetTrainUpgradeSuperSubFrame:#CanvasProperties1"),
           {.says = 45371, .at = "HeroPetTrainFrame:FormBaseMain.CanvasTabs.TabSkill"}}}),
     .ends =
         [] {
             callGreatPet();
             // Takes the screen out of the view with the material, but only if it is still open;
             // the story can also end without it.
             if (PetEvolutionFrame::m_pThis.Shown()) showEvolution<Evolution_Screen>();
         },
     .pauseFinishesFrom = 0});

}  // namespace
