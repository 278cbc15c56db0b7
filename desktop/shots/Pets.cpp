/*
 * Pictures the pet screens with a made-up set of pets, food, eggs and a pet house. The function
 * pets builds that state by filling server messages and passing them to the client's own handlers,
 * so screens read it as they would read real data. Most entries call it first, then show a frame,
 * and some let it play or click further in. The small templates turn a tab, a pet or a hero's
 * place into a plain function that the table can name. Entries that show results, such as an
 * opened egg, give their frame a message of its own.
 */
#include "Classes/DBC/StaticDB_Pet.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroNewSiteQuickFrame.h"
#include "Classes/UI/Pet/HeroNewPetAdditionFrame.h"
#include "Classes/UI/Pet/HeroPetChooseFrame.h"
#include "Classes/UI/Pet/HeroPetSpaceManualMore.h"
#include "Classes/UI/Pet/HeroPetTrainFrame.h"
#include "Classes/UI/Pet/HeroPetTrainPropertyFrame.h"
#include "Classes/UI/Pet/PetEvolutionFrame.h"
#include "Classes/UI/Pet/PetEvolutionGetFrame.h"
#include "Classes/UI/Pet/PetGetFrame.h"
#include "Classes/UI/Pet/PetHatcheryFrame.h"
#include "Classes/UI/Pet/PetTrainAlertFrame.h"
#include "Classes/UI/Pet/Pet_GashaponFrame.h"
#include "desktop/studio/Shots.h"
#include "map/INode.h"
#include "map/NormalMap.h"

// The order of the values matters: hold treats ids from Stag upwards as super pets, so a small pet
// must stay below it and a great one must not. The enum has no scope, which lets its names serve
// directly as u16 arguments and template parameters.
enum : u16 { Ram = 40001, Moth = 40002, Otter = 40003, Owl = 40004, Stag = 40009, Gryphon = 40010, Drake = 40011 };

// Writes entries one after another into a message's raw bytes, starting at byte offset at. The
// offset must be where that message keeps its list, and the entries must fit in what follows,
// because nothing here compares them with the size of bytes. The message's own count field is left
// to the caller.
template <class Record, class Entry>
static void put(Record& record, size_t at, std::initializer_list<Entry> entries) {
    std::copy(entries.begin(), entries.end(), reinterpret_cast<Entry*>(record.bytes + at));
}

// Gives the player one pet by way of the update a server would send. hold(Gryphon, 27, 4, 6, 0,
// 42103), for instance, makes a pet of level 27 with 4 cards, skill experience 6, no hero id and
// talent 42103.
static void hold(u16 id, u16 level, u16 cards, u32 skillExp = 0, u8 hero = 0, u16 talent = 0) {
    MSG_RESP_UPDATE_PETINFO message{};
    message.pet.skillExp = skillExp;
    message.pet.id = id;
    message.pet.cards = cards;
    message.pet.level = level;
    message.pet.talent = talent;
    message.pet.hero = hero;
    // Only super pets get a grade and attributes. Three of their attribute slots are filled and
    // the fourth stays zero; for small pets these fields keep the zeros of the empty message.
    if (id >= Stag) {
        message.pet.superPetGrade = 3;
        message.pet.superPetAttributes.attributes = {{{1, 88}, {0, 35}, {5, 61}, {}}};
    }
    GetMainPlayer()->Server_RespUpdatePetInfo(&message);
}

// Reports the count of one kind of item to the bag, in the form of a server's update.
static void bag(u16 item, u16 count) {
    MSG_RESP_UPDATE_ITEM message{};
    message.item = item;
    message.count = count;
    CItemMgr::m_pThis->UpdateOneItem(&message, false);
}

// Gives the player a few small and large pets, with food and a house.
static void pets() {
    constexpr u16 PetHouse = 77;
    // Many entries call pets in the same run, so the house is created only if it isn't there yet.
    if (!my<Player_Building>()->IsBuilt(PetHouse)) {
        MSG_RESP_CREATEBUILD house{};
        house.baseId = PetHouse, house.id = 900, house.x = 37, house.y = 44;
        my<Player_Building>()->Server_RespCreateBuilding(&house);
    }
    // The pet message stores its hero as u8, hence the cast. The player must have at least one
    // hero.
    const u8 hero = u8(shots::need(my<Player_Hero>()->GetFirstHero())->id);
    // Ram goes to the first hero and must be known before the possession message below copies it.
    // The pets differ in level, cards and experience, so that lists and training pages have varied
    // cases, among them Owl at level 1 without cards.
    hold(Ram, 4, 9, 200, hero), hold(Moth, 12, 1), hold(Otter, 7, 24, 600), hold(Owl, 1, 0);
    hold(Stag, 8, 5, 3), hold(Gryphon, 27, 4, 6, 0, 42103), hold(Drake, 34, 0, 10, 0, 42205);
    for (u16 item : {110, 751, 752, 753, 754, 755, 756, 757, 761}) bag(item, 12);
    // Sent only while the hero has no pet, so a later call doesn't bind one again. The message
    // carries a whole pet record, which is copied from the client's own Ram to keep both in
    // agreement.
    if (!GetMainPlayer()->GetPetDateByHeroId(hero)) {
        MSG_RESP_PET_POSSESSION_HERO bound{};
        bound.count = 1;
        put(bound, 8, {*shots::need(GetMainPlayer()->GetPetInfoById(Ram))});
        GetMainPlayer()->Server_RespPetPossessionHero(&bound);
    }
    MSG_RESP_PET_GASHAPON_AND_EGG_INFO eggs{};
    eggs.owner = GetUserId();
    // The count of 3 has to match the number of eggs filled in on the next line.
    eggs.draws = 2, eggs.tasks = 1, eggs.credit = 90, eggs.album = 2, eggs.contract = 3, eggs.count = 3;
    eggs.eggs[0] = {1, 4}, eggs.eggs[1] = {2, 1}, eggs.eggs[2] = {3, 0};
    Player_Pet::m_pThis->Server_RespPetGashaponAndEggInfo(&eggs);
    MSG_RESP_PET_EGG_HATCH_INFO nest{};
    // Three slots are taken, with 2750 seconds set for the hatching, or 45 minutes and 50 seconds.
    nest.slots[0] = 1, nest.slots[1] = 2, nest.slots[2] = 3, nest.hatching = 1, nest.seconds = 2750;
    Player_Pet::m_pThis->Server_RespPetEggHatchInfo(&nest);
}

template <HeroEntranceTab Tab>
static void hall() {
    // The pets have to exist before the hall is shown, since its tabs are meant to present them.
    pets();
    HeroEntranceFrame::m_pThis->Show(Tab, Train_PetEggs);
    shots::play(0.1f);
}
template <u16 Id, E_HeroPetTrain_Tab Tab>
static void train() {
    // Shows a pet the player owns, so pets must have run for GetPetDateById to find it.
    pets();
    HeroPetTrainFrame::m_pThis->Show(GetMainPlayer()->GetPetDateById(Id), Tab, false);
}
template <u16 Id, E_HeroPetTrain_Tab Tab>
static void view() {
    // Shows the same frame from the static record of a pet instead of an owned one, which is why
    // pets isn't called here.
    HeroPetTrainFrame::m_pThis->Show(StaticDB::GetPetInfo(Id), Tab, false);
}
template <HeroNewPetAdditionFrame::E_Tab Tab>
static void gifts() {
    pets();
    HeroNewPetAdditionFrame::m_pThis->Show(Tab);
}

static void openEgg() {
    MSG_RESP_PET_OPEN_EGG message{};
    message.kind = 3;
    message.count = 3;
    // The template arguments are spelled out because the compiler can't deduce an entry's type
    // from nested braces. Three entries match the count of 3.
    put<MSG_RESP_PET_OPEN_EGG, MSG_RESP_PET_OPEN_EGG::Entry>(message, 8, {{Ram, 3}, {Owl, 2}, {Otter, 1}});
    PetGetFrame::m_pThis->GoShowOpenEgg(&message);
    shots::play(4);
}

static MSG_RESP_SUPER_PET_EXCHANGE called() {
    MSG_RESP_SUPER_PET_EXCHANGE message{};
    message.petCount = 2, message.itemCount = 1;
    using Entry = MSG_RESP_SUPER_PET_EXCHANGE::Entry;
    // Pets start at byte 12 and items at byte 52 of the same bytes, so the pets may take up 40
    // bytes at most before they would run into the items. The two counts above say how many of
    // each are valid.
    put<MSG_RESP_SUPER_PET_EXCHANGE, Entry>(message, 12, {{Stag, 3}, {Drake, 6}});
    put<MSG_RESP_SUPER_PET_EXCHANGE, Entry>(message, 52, {{752, 6}});
    return message;
}

// A pet that follows its hero through the city.
static void walk() {
    pets();
    const Hero* pet = shots::need(GetMainPlayer()->GetPetDateById(Ram));
    // The pet gets its node in the city only some time after it is held, so the camera can't be
    // aimed before this wait is over.
    shots::waitFor([pet] { return pet->node; });
    const INode* node = shots::need(pet->node);
    NormalMap* map = shots::need(SceneManager::GetInstance()->GetSelfScene()->GetMapLayer());
    map->SetZoomScale(2, 0);
    // The position is read at the last moment, as the pet may be walking.
    map->CameraMoveTo(int(node->getPositionX()), int(node->getPositionY()), 0);
}

// The pet's page of a hero, with or without a pet.
template <int Place, u16 Pet>
static void companion() {
    pets();
    const auto& heroes = GetMainPlayer()->GetHeroList();
    // Place counts from zero, so companion<2, 0> needs three heroes. With fewer there is nothing
    // to picture, and the exception says so.
    if (heroes.size() <= size_t(Place)) throw shots::Nothing();
    Hero* hero = std::next(heroes.begin(), Place)->second;
    // With Pet at 0 the hero is left as it is; otherwise it gets the owned pet set on the client
    // alone, without a server message.
    if (Pet) hero->SetPetInfo(GetMainPlayer()->GetPetDateById(Pet));
    HeroMainFrame::m_pThis->Show(hero, Refresh_Pet, MainTab_Basics);
}

template <class Screen>
static void showAndTouch(std::initializer_list<const char*> controls) {
    pets();
    Screen::m_pThis->Show();
    shots::play(0.5f);
    for (const char* control : controls) {
        // Each control is looked up only when its turn comes, after the click before it has had
        // half a second to take effect. A list may therefore name controls that appear only
        // through an earlier click.
        shots::need(Screen::m_pThis->GetControl(control))->TriggerClick();
        shots::play(0.5f);
    }
}

static const Shot s_shots[] = {
    {"PetHatcheryFrame.egg", [] { showAndTouch<PetHatcheryFrame>({"BottomCanvs.Type_1"}); }},
    {"Pet_GashaponFrame.help", [] { showAndTouch<Pet_GashaponFrame>({"CanvasHouse.HelpCanvas.Canvas"}); }},
    {"Pet_GashaponFrame.draw", [] { showAndTouch<Pet_GashaponFrame>({"CanvasHouse.GashaponCanvas"}); }},
    {"PetEvolutionFrame.material", [] { showAndTouch<PetEvolutionFrame>({"CanvasMain.EggCanvas.ChoosePetCanvas"}); }},
    {"PetEvolutionFrame.crystals", [] { showAndTouch<PetEvolutionFrame>({"CanvasMain.EggCanvas.ChooseItemCanvas"}); }},
    {"PetEvolutionFrame.many",
     [] {
         // The sequence matters: choose a pet, take an option and confirm it in the pop-up, and
         // only then touch the control on the main canvas.
         showAndTouch<PetEvolutionFrame>({"CanvasMain.EggCanvas.ChoosePetCanvas",
                                          "CanvasPop.CanvasOption.OptionCanvas1", "CanvasPop.ConfirmCanvas",
                                          "CanvasMain.KeyEvoCanvas"});
     }},
    {"GameFrame.pet", walk},
    {"GameFrame.petHouse",
     [] {
         pets();
         // 77 is the base id of the house that pets puts up, so the call above has to come first.
         GetMainPlayer()->PickUpGameObject(shots::need(GetMainPlayer()->GetBuildingByBaseId(77)), false);
         shots::play(1);
     }},
    {"HeroNewPetListFrame", hall<Entrance_Pets>},
    {"PetEggTrainFrame", hall<Entrance_Training>},
    {"HeroPetSubFrame", companion<0, Ram>},
    {"HeroPetSubFrame.great", companion<1, Gryphon>},
    {"HeroPetSubFrame.none", companion<2, 0>},
    {"HeroPetChooseFrame",
     [] { pets(), HeroPetChooseFrame::m_pThis->Show(shots::need(my<Player_Hero>()->GetFirstHero()), false); }},
    {"HeroNewSiteQuickFrame.pets",
     [] {
         pets();
         HeroNewSiteQuickFrame::m_pThis->Show(nullptr, false);
         shots::tap(HeroNewSiteQuickFrame::m_pThis->GetControl("#CanvasTabs.TabPet"));
     }},
    {"HeroNewPetAdditionFrame", gifts<HeroNewPetAdditionFrame::Tab_Album>},
    {"HeroNewPetAdditionFrame.bonds", gifts<HeroNewPetAdditionFrame::Tab_Bonds>},
    {"HeroNewPetAdditionFrame.contract", gifts<HeroNewPetAdditionFrame::Tab_Contract>},
    {"HeroPetSpaceManualMore", [] { pets(), HeroPetSpaceManualMore::m_pThis->Show(false); }},
    {"HeroPetTrainFrame", train<Ram, PetTrain_Level>},
    {"HeroPetTrainUpgradeNormalSubFrame", train<Ram, PetTrain_Level>},
    {"HeroPetTrainSkillExpUpgradeSubFrame", train<Ram, PetTrain_Skill>},
    {"HeroPetTrainSkillHeroUpgradeSubFrame", train<Ram, PetTrain_SkillByHeroes>},
    {"HeroPetTrainAidSubFrame", train<Ram, PetTrain_Aid>},
    {"HeroPetTrainUpgradeSuperSubFrame", train<Stag, PetTrain_Level>},
    {"HeroPetTrainUpgradeSuperSubFrame.stars", train<Gryphon, PetTrain_Level>},
    {"HeroPetTrainSkillSuperSubFrame", train<Stag, PetTrain_Skill>},
    {"HeroPetTrainTalentSubFrame", train<Gryphon, PetTrain_Talent>},
    {"HeroPetTrainTalentSubFrame.good", train<Drake, PetTrain_Talent>},
    {"HeroPetTrainPetInfoPropertySubFrame", view<Ram, PetTrain_Level>},
    {"HeroPetTrainPetInfoSkillSubFrame", view<Ram, PetTrain_Skill>},
    {"HeroPetTrainPropertyFrame",
     [] { pets(), HeroPetTrainPropertyFrame::m_pThis->Show(shots::need(GetMainPlayer()->GetPetDateById(Gryphon))); }},
    {"PetHatcheryFrame", [] { pets(), PetHatcheryFrame::m_pThis->Show(); }},
    {"PetGetFrame", [] { pets(), openEgg(); }},
    {"Pet_GashaponFrame", [] { pets(), Pet_GashaponFrame::m_pThis->Show(); }},
    {"PetEvolutionFrame", [] { pets(), PetEvolutionFrame::m_pThis->Show(); }},
    {"PetEvolutionGetFrame",
     [] {
         // Kept in a local variable because the frame is given its address; it lives until the
         // play below has ended.
         const MSG_RESP_SUPER_PET_EXCHANGE message = called();
         PetEvolutionGetFrame::m_pThis->Show(&message);
         shots::play(1.5f);
     }},
    {"PetTrainAlertFrame", [] { PetTrainAlertFrame::m_pThis->Show(2, 3); }},
};
