// Pets, by touches alone: from the egg drum to the hatchery, out of the egg, and on.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Pet.h"
#include "Classes/DBC/StaticDB_SuperPet.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Pet/HeroNewPetAdditionFrame.h"
#include "Classes/UI/Pet/HeroPetChooseFrame.h"
#include "Classes/UI/Pet/HeroPetTrainFrame.h"
#include "Classes/UI/Pet/HeroPetTrainTalentSubFrame.h"
#include "Classes/UI/Pet/PetEvolutionFrame.h"
#include "Classes/UI/Pet/PetEvolutionGetFrame.h"
#include "Classes/UI/Pet/PetHatcheryFrame.h"
#include "Classes/UI/Pet/Pet_GashaponFrame.h"
#include "platform/PlatformImpl.h"
#include "sample/server/Purse.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Control.h"

using sample::Message;

namespace {

// Ram is levelled on the Normal page and becomes another pet on reaching level 11. Stag uses the
// Super page, where stars follow the last ordinary level.
constexpr u16 Ram = 40001, Stag = 40009;
constexpr const char* Ok = "CanvasBaseMain.CanvasButtons.ButtonOK";

// Tests write the server's player record first, through own or game.player(), and then call enter,
// which brings it to the client. What happens later has to come through touches, messages or
// sample::change, since editing the record alone sends no news.
struct Pets : testing::Test {
    Json::Value& own(u16 id, int level, int cards) {
        // Replaces whatever was recorded for this pet. The returned reference points into the
        // player's record, so a test can add fields such as "hero" or "talent" before enter.
        Json::Value& pet = game.player()["pets"][std::to_string(id)] = Json::objectValue;
        pet["level"] = level;
        pet["cards"] = cards;
        pet["skillExp"] = 1;
        return pet;
    }
    void enter() {
        game.enterCity();
        sample::Client& client = *game.server->player();
        // Changes each purse by the difference, so it ends at exactly 5000 whatever it held: from
        // 1200, 3800 is added. Many checks subtract prices from this 5000.
        for (sample::E_Kind kind : {sample::Money, sample::Crystal, sample::Credit})
            sample::change(client, kind, 5000 - sample::amount(client, kind));
        game.run(1);
    }
    void tap(const std::string& screen, std::string_view path, float seconds = 1) { game.tap(screen, path, seconds); }
    bool isShown(const char* screen) { return std::ranges::count(game.screens(), screen); }
    // Opens an egg for the price in its pop-up.
    void buyEgg() {
        // The pop-up has two layouts, with a third button when videos are on offer. Each has its
        // own path to the price and the button, so the visible one must be used.
        const bool hasVideos = game.control("PetHatchery", "CanvasPopNew.ThreeBtnCanvas")->isVisible();
        const std::string open =
            hasVideos ? "CanvasPopNew.ThreeBtnCanvas.OpenCanvas" : "CanvasPopNew.TwoBtnCanvas.OpenCanvas2";
        const int price = std::stoi(game.text("PetHatchery", open + ".Canvas.NumLabel"));
        EXPECT_GT(price, 0);
        tap("PetHatchery", open);
        tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas", 6);
        EXPECT_TRUE(isShown("PetGetFrame"));
        // Holds only if no credit was spent between enter and this purchase.
        EXPECT_EQ(GetMainPlayer()->GetCredit(), 5000 - price);
    }
    // Null when the player doesn't own the pet, which tests use to check that one is gone.
    Hero* pet(u16 id) { return GetMainPlayer()->GetPetDateById(id); }
    // Counts the cards beyond the pet itself. The pet must be owned, because the result of the
    // lookup is used without a check.
    int held(u16 id) { return GetMainPlayer()->GetPetInfoById(id)->cards; }

    Game game;
};

}  // namespace

TEST_F(Pets, ComeFromTheDrumThroughTheNest) {
    enter();
    Pet_GashaponFrame::m_pThis->Show();
    game.run(1);
    EXPECT_EQ(game.text("Pet_Gashapon", "CanvasHouse.NumLabel"), "3");
    tap("Pet_Gashapon", "CanvasHouse.GashaponCanvas", 6);
    EXPECT_EQ(game.text("Pet_Gashapon", "CanvasHouse.NumLabel"), "2");
    // The drum decides the kind. The loop looks for an egg of kind 1, then 2, and otherwise
    // settles on 3, which the label check below confirms.
    int kind = 1;
    while (kind < 3 && !Player_Pet::m_pThis->GetPetEggNum(kind)) ++kind;
    EXPECT_EQ(game.text("Pet_Gashapon", FormatText("CanvasHouse.EggCanvas_%d.Num", {kind})), "1");

    tap("Pet_Gashapon", "CanvasHouse.HatcheryCanvas");
    tap("PetHatchery", FormatText("BottomCanvs.Type_%d", {kind}));
    const bool hasVideos = game.control("PetHatchery", "CanvasPopNew.ThreeBtnCanvas")->isVisible();
    tap("PetHatchery",
        hasVideos ? "CanvasPopNew.ThreeBtnCanvas.HatchCanvas" : "CanvasPopNew.TwoBtnCanvas.HatchCanvas2");
    EXPECT_EQ(Player_Pet::m_pThis->GetHatchSlotStatus(0), HatchSlot_Hatching);
    EXPECT_EQ(Player_Pet::m_pThis->GetPetEggNum(kind), 0);

    // One second past the hatching time. The value is captured by copy, so the server's clock
    // stands still from here on.
    const i64 later = game.server->now() + Player_Pet::m_pThis->GetHatchTime(kind) + 1;
    game.server->now = [later] { return later; };
    // Moving the server's clock doesn't tell the client anything, so it asks for the state of the
    // nest.
    RequestPetEggHatchInfo();
    game.run(1);
    ASSERT_EQ(Player_Pet::m_pThis->GetHatchSlotStatus(0), HatchSlot_Hatched);
    tap("PetHatchery", "HeroMainCanvs.ItemCanvas1.EggCanvas", 8);
    ASSERT_TRUE(isShown("PetGetFrame"));
    int copies = 0;
    // A pet stands for itself plus its cards: one with 2 cards counts as 3. The sum must match the
    // number set for this kind, found at index kind - 1.
    for (const auto& [id, hero] : GetMainPlayer()->GetPetList()) copies += held(id) + 1;
    EXPECT_EQ(copies, StaticDB::GetPetSettings().IncPets[size_t(kind - 1)]);
    tap("PetGet", "BottomCanvas.ExitBtn");
    EXPECT_TRUE(isShown("PetHatcheryFrame"));
    EXPECT_EQ(Player_Pet::m_pThis->GetHatchSlotStatus(0), HatchSlot_Empty);
}

TEST_F(Pets, GrowAndGoWithAHero) {
    own(Ram, 3, 20);
    enter();
    // Copied before the upgrade. The row of the present level, 3, holds the price of reaching
    // level 4.
    const T_PetLvlItem costs = *StaticDB::GetPetLvlItem(3);
    HeroPetTrainFrame::m_pThis->Show(pet(Ram), PetTrain_Level, false);
    game.run(0.5f);
    tap("HeroPetTrainUpgradeNormalSubFrame", "#ButtonUpgrade");
    EXPECT_EQ(pet(Ram)->level, 4);
    EXPECT_EQ(held(Ram), 20 - costs.cards);
    EXPECT_EQ(GetMainPlayer()->GetCrystal(), 5000 - costs.Mana);

    tap("HeroPetTrainFrame", "#TabAid", 2);
    tap("HeroPetTrainAidSubFrame", "#ListBoxHeroes[0].CanvasCell1");
    Hero* hero = GetMainPlayer()->GetPossessionHeroByPetId(Ram);
    ASSERT_TRUE(hero);
    EXPECT_EQ(hero->pet, pet(Ram));
    // The server's record is compared as well, so a change made only on the client would fail.
    EXPECT_EQ(game.player()["pets"]["40001"]["hero"], hero->id);
    // The hero must still be in the first cell after taking the pet, since the same path is
    // touched again to release it.
    tap("HeroPetTrainAidSubFrame", "#ListBoxHeroes[0].CanvasCell1");
    EXPECT_FALSE(hero->pet) << "a second touch calls it back";
    EXPECT_EQ(game.player()["pets"]["40001"]["hero"], 0);
}

// The grown pet has a new name and shape, and stays with its hero.
TEST_F(Pets, SmallOnesGrowUp) {
    constexpr u16 GrownRam = 40021;
    own(Ram, 10, 30)["hero"] = 1;
    enter();
    // Adds to the 5000 from enter, giving 55,000 crystal for the step from level 10 to 11.
    sample::change(*game.server->player(), sample::Crystal, 50'000);
    game.run(0.5f);
    // Fetched before the pet grows and compared afterwards, so the hero object must survive while
    // its pet is replaced by one with another id.
    Hero* hero = GetMainPlayer()->GetPossessionHeroByPetId(Ram);
    ASSERT_TRUE(hero);
    HeroPetTrainFrame::m_pThis->Show(pet(Ram), PetTrain_Level, false);
    game.run(0.5f);
    tap("HeroPetTrainUpgradeNormalSubFrame", "#ButtonUpgrade");
    ASSERT_TRUE(pet(GrownRam));
    EXPECT_FALSE(pet(Ram));
    EXPECT_EQ(pet(GrownRam)->level, 11);
    EXPECT_EQ(hero->pet, pet(GrownRam));
    EXPECT_EQ(GetMainPlayer()->GetPossessionHeroByPetId(GrownRam), hero);
    EXPECT_EQ(game.text("HeroPetTrainFrame", "#LabelName"), GetTextInfo(pet(GrownRam)->info->NameID));
}

TEST_F(Pets, GreatOnesRiseByLevelsAndStars) {
    constexpr const char* Page = "HeroPetTrainUpgradeSuperSubFrame";
    constexpr u16 Berries = 752, Honey = 755;
    const int levels = StaticDB::GetSuperPetLevels();
    // The row at levels - 1 holds the price of the last ordinary level; the first star has a table
    // of its own.
    const SuperPetLvConfig last = *StaticDB::GetSuperPetLvConfig(levels - 1);
    const T_PetStar first = *StaticDB::GetPetStarInfo(1);
    // Starts from an empty bag, so the counts at the end come from the items given here alone.
    Json::Value& items = game.player()["items"] = Json::objectValue;
    items[std::to_string(Berries)] = last.MaterialA.amount;
    items[std::to_string(Honey)] = first.Cost[0].amount;
    // Exactly enough cards for both steps: the level takes last.Cards and leaves first.Pet, and
    // the star takes the rest.
    own(Stag, levels - 1, last.Cards + first.Pet);
    enter();
    HeroPetTrainFrame::m_pThis->Show(pet(Stag), PetTrain_Level, false);
    game.run(0.5f);
    tap(Page, "#ButtonUpgrade");
    EXPECT_EQ(pet(Stag)->level, levels);
    EXPECT_EQ(held(Stag), first.Pet);
    tap(Page, "#ButtonUpgrade2");
    // Stars go on counting in the level field, so the first star is levels + 1.
    EXPECT_EQ(pet(Stag)->level, levels + 1);
    EXPECT_EQ(held(Stag), 0);
    EXPECT_EQ(GetMainPlayer()->GetPetStarSum(), 1);
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(Berries) + CItemMgr::m_pThis->GetItemNumByID(Honey), 0);
}

TEST_F(Pets, LeaveAHeroForAnotherOnlyAfterAQuestion) {
    own(Ram, 3, 0)["hero"] = 1;
    enter();
    Hero* first = GetMainPlayer()->GetPossessionHeroByPetId(Ram);
    // Takes the first hero in the list other than the pet's owner. The player must have at least
    // two heroes, as the iterator is dereferenced unchecked.
    Hero* second = std::ranges::find_if(GetMainPlayer()->GetHeroList(), [&](auto& entry) {
                       return entry.second != first;
                   })->second;
    HeroPetChooseFrame::m_pThis->Show(second, false);
    game.run(1);
    tap("HeroPetChooseFrame", "#ListBoxPets[0].CanvasCell1");
    // The touch has only raised the question; until it is confirmed, the pet stays where it was.
    EXPECT_EQ(first->pet, pet(Ram));
    tap("AlertSimpleFrame", Ok);
    EXPECT_FALSE(first->pet);
    EXPECT_EQ(second->pet, pet(Ram));
}

// The button works again after any answer.
TEST_F(Pets, ATalentThatWasRefusedCanBeDrawnAgain) {
    own(Stag, 22, 0)["talent"] = 42101;
    enter();
    HeroPetTrainFrame::m_pThis->Show(pet(Stag), PetTrain_Talent, false);
    game.run(0.5f);
    const D_Control* button = game.control("HeroPetTrainTalentSubFrame", "#CanvasTalent.BtnRefresh");
    // The refusal, 1, has to come first: the old talent must survive it. After a success it would
    // already be replaced, and the comparison with 42101 would fail.
    for (u8 result : {1, 0}) {
        HeroPetTrainTalentSubFrame::m_pThis->DisableRefreshBtn();
        EXPECT_FALSE(button->IsTouchEnable());
        // Both answers carry the new talent, 42203, so a client that ignored the result in byte 4
        // would show it after the refusal too.
        Message answer = Message(3412, 48).set<u8>(4, result).set<u16>(12, Stag).set<u16>(16, 22).set<u16>(18, 42203);
        game.receive(answer);
        game.run(0.5f);
        EXPECT_TRUE(button->IsTouchEnable()) << int(result);
        EXPECT_EQ(pet(Stag)->talentId, result ? 42101 : 42203);
    }
}

TEST_F(Pets, SmallOnesCallAGreatOne) {
    const StaticDB::PetExchange costs = StaticDB::GetPetExchange();
    const int crystal = StaticDB::GetSuperPetInfo(Stag)->ItemID;
    Json::Value& items = game.player()["items"] = Json::objectValue;
    items[std::to_string(costs.PotionNum.id)] = 3;
    // The crystal belongs to Stag's entry. One is used up, and Stag is the pet that must appear.
    items[std::to_string(crystal)] = 1;
    own(Ram, 5, costs.PetNum + 2);
    enter();
    PetEvolutionFrame::m_pThis->Show();
    tap("PetEvolution", "CanvasMain.EvoCanvas");
    // With no material chosen the touch must send nothing. Reading the sent ids also empties the
    // list.
    EXPECT_FALSE(std::ranges::count(game.sent(), 3430)) << "nobody helps yet";
    tap("PetEvolution", "CanvasMain.EggCanvas.ChoosePetCanvas");
    // The second option offers pets as material; the test of several calls uses the first one,
    // which is paid for with essence.
    tap("PetEvolution", "CanvasPop.CanvasOption.OptionCanvas2");
    tap("PetEvolution", "CanvasPop.CanvasPopPet.ChipListBox[0].Item1");
    tap("PetEvolution", "CanvasPop.ConfirmCanvas");
    tap("PetEvolution", "CanvasMain.EggCanvas.ChooseItemCanvas");
    tap("PetEvolution", "CanvasPop.CanvasItem.ItemListBox[0].Item1");
    tap("PetEvolution", "CanvasPop.ConfirmCanvas");
    tap("PetEvolution", "CanvasMain.EvoCanvas");
    ASSERT_TRUE(pet(Stag));
    EXPECT_EQ(held(Ram), 2);
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(costs.PotionNum.id), 3 - costs.PotionNum.count);
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(u16(crystal)), 0);
    EXPECT_EQ(game.text("PetEvolution", "CanvasMain.PetCanvas.Num"), "x3");
    const D_Control* wings = game.control("PetEvolution", "CanvasMain.EffectWing");
    // A tag of 0 or more means that an effect is attached, and a negative one that there is none.
    EXPECT_GE(wings->getEffectTag(0), 0);
    tap("PetEvolution", "CanvasMain.EvoCanvas");
    EXPECT_LT(wings->getEffectTag(0), 0) << "they belong to the new pet";
}

TEST_F(Pets, SeveralGreatOnesAreCalledAtOnce) {
    const StaticDB::PetExchange costs = StaticDB::GetPetExchange();
    const auto count = [](u16 item) { return CItemMgr::m_pThis->GetItemNumByID(item); };
    Json::Value& items = game.player()["items"] = Json::objectValue;
    // Potions would do for five calls and essence for three, so three is the limit although ten
    // are asked for. At 10 essences a call, 31 are given and 1 remains. This needs a price above
    // one essence, or the extra one would pay for a fourth call.
    items[std::to_string(costs.PotionNum.id)] = 5 * costs.PotionNum.count;
    items[std::to_string(costs.PetEssence.id)] = 3 * costs.PetEssence.count + 1;
    enter();
    PetEvolutionFrame::m_pThis->Show();
    game.run(0.5f);
    for (const char* control :
         {"CanvasMain.EggCanvas.ChoosePetCanvas", "CanvasPop.CanvasOption.OptionCanvas1", "CanvasPop.ConfirmCanvas",
          "CanvasMain.KeyEvoCanvas", "CanvasPop.CanvasOneKey.CanvasOpt.AddTen"})
        tap("PetEvolution", control);
    EXPECT_EQ(game.text("PetEvolution", "CanvasPop.CanvasOneKey.CanvasOpt.Num"), "3") << "as many as he can pay for";
    tap("PetEvolution", "CanvasPop.ConfirmCanvas", 5);
    ASSERT_TRUE(isShown("PetEvolutionGetFrame"));
    EXPECT_EQ(count(costs.PetEssence.id), 1);
    EXPECT_EQ(count(costs.PotionNum.id), 2 * costs.PotionNum.count);
    tap("PetEvolutionGetFrame", "#BtnContinue");
    EXPECT_TRUE(isShown("PetEvolutionFrame"));
    EXPECT_FALSE(game.control("PetEvolution", "CanvasPop")->isVisible()) << "nothing is left for another time";
}

TEST_F(Pets, AMaterialThatHasGrownUpLeavesItsPlace) {
    constexpr u16 GrownRam = 40021;
    const StaticDB::PetExchange costs = StaticDB::GetPetExchange();
    game.player()["items"] = Json::objectValue;
    game.player()["items"][std::to_string(costs.PotionNum.id)] = 3 * costs.PotionNum.count;
    // Cards for exactly three calls, so the batch uses up all the spare ones while Ram stays
    // chosen as the material.
    own(Ram, 10, 3 * costs.PetNum);
    enter();
    PetEvolutionFrame::m_pThis->Show();
    game.run(0.5f);
    for (const char* control :
         {"CanvasMain.EggCanvas.ChoosePetCanvas", "CanvasPop.CanvasOption.OptionCanvas2",
          "CanvasPop.CanvasPopPet.ChipListBox[0].Item1", "CanvasPop.ConfirmCanvas", "CanvasMain.KeyEvoCanvas"})
        tap("PetEvolution", control);
    tap("PetEvolution", "CanvasPop.ConfirmCanvas", 5);
    ASSERT_TRUE(isShown("PetEvolutionGetFrame"));
    PetEvolutionGetFrame::m_pThis->Close(false);
    // News of the growth comes from the server while the evolution screen still remembers Ram: the
    // new id, enough cards for one more call, and level 11. Those cards must not keep the place
    // filled, because they belong to a different id.
    game.receive(Message(3406, 44).set<u16>(8, GrownRam).set<u16>(10, u16(costs.PetNum)).set<u16>(12, 11));
    game.run(0.5f);
    ASSERT_FALSE(pet(Ram));
    PetEvolutionFrame::m_pThis->Show();
    game.run(0.5f);
    // The picture inviting the player to add a pet is visible when the place is empty.
    EXPECT_TRUE(game.control("PetEvolution", "CanvasMain.EggCanvas.ChoosePetCanvas.ImgAddPet")->isVisible());
}

// A new draw changes the attributes that aren't locked.
TEST_F(Pets, LockedAttributesStay) {
    Json::Value& drawn = own(Stag, 4, 0)["drawn"];
    // Each attribute is a pair of kind and percent, here (0, 11), (1, 12) and (2, 13).
    for (int i = 0; i < 3; ++i) drawn[i][0] = i, drawn[i][1] = 11 + i;
    enter();
    HeroPetTrainFrame::m_pThis->Show(pet(Stag), PetTrain_Level, false);
    game.run(0.5f);
    // CanvasProperty2 is the second attribute, found at index 1 below, which must keep its (1,
    // 12).
    tap("HeroPetTrainUpgradeSuperSubFrame", "#CanvasProperties1.CanvasProperty2.ImageLock");
    // Read after the lock is set, so it is the price of a draw with one attribute locked.
    const int price = std::stoi(game.text("HeroPetTrainUpgradeSuperSubFrame", "#ButtonRefresh.Canvas.Label"));
    const int credit = GetMainPlayer()->GetCredit();
    tap("HeroPetTrainUpgradeSuperSubFrame", "#ButtonRefresh");
    // The draw may go through without a question, so the payment dialog is answered only if it
    // appears.
    if (isShown("PayAlertFrame")) tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    EXPECT_EQ(credit - GetMainPlayer()->GetCredit(), price);
    const auto attributes = pet(Stag)->superPetAttributes.attributes;
    EXPECT_EQ(attributes[1].kind, 1);
    EXPECT_EQ(attributes[1].percent, 12);
    // Compares four values at once: a single changed kind or percent is enough. Separate checks
    // could fail by chance when a draw repeats one of the old values.
    EXPECT_NE(std::tuple(attributes[0].kind, attributes[0].percent, attributes[2].kind, attributes[2].percent),
              std::tuple(0, 11, 2, 13));
}

TEST_F(Pets, StarsOpenTheAlbum) {
    // Three above the last ordinary level means three stars, the number the album shows.
    own(Stag, StaticDB::GetSuperPetLevels() + 3, 0);
    game.player()["items"] = Json::objectValue;
    game.player()["items"]["756"] = 10;
    enter();
    HeroNewPetAdditionFrame::m_pThis->Show(HeroNewPetAdditionFrame::Tab_Album);
    game.run(0.5f);
    EXPECT_EQ(game.text("HeroNewPetAdditionFrame", "CanvasManual.CanvasLeft.LabelNum"), "3");
    tap("HeroNewPetAdditionFrame", "CanvasManual.CanvasRight.CanvasButtons.ButtonActivate");
    tap("AlertSimpleItemFrame", Ok);
    EXPECT_EQ(Player_Pet::m_pThis->GetPetGashaponInfo()->album, 1);
    EXPECT_EQ(GetMainPlayer()->GetMoney(), 5000 - 2000);
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(756), 9);
}

TEST_F(Pets, LearnFromBooksAndHeroes) {
    game.player()["items"] = Json::objectValue;
    game.player()["items"]["131"] = 2;  // notes that teach a pet skills
    // Overrides the 1 that own writes, so the pet starts without any skill experience.
    own(Ram, 9, 0)["skillExp"] = 0;
    enter();
    const size_t heroes = GetMainPlayer()->GetHeroList().size();
    for (const auto& [tab, screen] : {std::pair(PetTrain_Skill, "HeroSkillExpUpgradeSubFrame"),
                                      {PetTrain_SkillByHeroes, "HeroSkillHeroUpgradeSubFrame"}}) {
        // Read anew for each way of learning, because the second starts from what the first has
        // added.
        const int before = pet(Ram)->skillExp;
        HeroPetTrainFrame::m_pThis->Show(pet(Ram), tab, false);
        game.run(0.5f);
        tap(screen, "#ListBoxItems[0].CanvasCell1");
        tap(screen, "#ButtonSubmit");
        EXPECT_GT(pet(Ram)->skillExp, before) << screen;
    }
    EXPECT_EQ(game.player()["items"]["131"], 1);
    EXPECT_EQ(GetMainPlayer()->GetHeroList().size(), heroes - 1) << "one of them teaches it, and is gone";
    // Client and server must arrive at the same total after both ways of learning.
    EXPECT_EQ(game.player()["pets"]["40001"]["skillExp"], pet(Ram)->skillExp);
}

TEST_F(Pets, TalentsAndContractsCostWhatTheyShow) {
    own(Stag, 22, 0)["talent"] = 42101;
    game.player()["items"] = Json::objectValue;
    game.player()["items"]["757"] = 5;
    enter();
    HeroPetTrainFrame::m_pThis->Show(pet(Stag), PetTrain_Talent, false);
    game.run(0.5f);
    const int price = std::stoi(game.text("HeroPetTrainTalentSubFrame", "#CanvasTalent.LabelCount"));
    tap("HeroPetTrainTalentSubFrame", "#CanvasTalent.BtnRefresh");
    if (isShown("PayAlertFrame")) tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    EXPECT_EQ(GetMainPlayer()->GetCredit(), 5000 - price);

    HeroNewPetAdditionFrame::m_pThis->Show(HeroNewPetAdditionFrame::Tab_Contract);
    game.run(0.5f);
    const T_PetContract& first = *StaticDB::GetPetContractInfo(1);
    // The short wait lets the next change arrive while the contract's effect may still be playing.
    tap("HeroNewPetAdditionFrame", "#BtnUpContract", 0.3f);
    // One coin is enough to make the server send news that has nothing to do with the contract.
    // The effect must still end within the two seconds that follow.
    sample::change(*game.server->player(), sample::Money, 1);
    game.run(2);
    EXPECT_FALSE(HeroNewPetAdditionFrame::m_pThis->IsEffectPlaying()) << "other news don't lock the tabs";
    EXPECT_EQ(Player_Pet::m_pThis->GetPetGashaponInfo()->contract, 1);
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(757), 5 - int(first.Item[0].amount));
}

TEST_F(Pets, BringBattlesThatAreCountedDownToLikeOthers) {
    // Each of these two pets adds one battle to the daily number, hence the + 2 below.
    for (u16 id : {40002, 40004}) own(id, 5, 0);
    // The player has the basic number left, two short of the raised limit, so the countdown to
    // another battle is running from the server's present time.
    game.player()["campaign"]["left"] = StaticDB::GetDungenNum();
    game.player()["campaign"]["since"] = Json::Int64(game.server->now());
    enter();
    PlayerBase& player = *GetMainPlayer();
    EXPECT_EQ(PlayerBase::GetEctypeMaxNum(), StaticDB::GetDungenNum() + 2);
    const u32 left = player.GetEctypeRefreshTime();
    game.run(5);
    EXPECT_EQ(player.GetEctypeRefreshTime(), left - 5);
    // left was read five seconds earlier, so this runs five seconds beyond the end of the
    // countdown: enough for one battle, not for two.
    game.run(float(left));
    EXPECT_EQ(player.GetEctypeNum(), StaticDB::GetDungenNum() + 1);
}

// The second egg waits until the player has seen what came out of the first.
TEST_F(Pets, ComeOutOfOneEggAfterTheOther) {
    enter();
    // Builds the server's answer for an opened egg. Inside the lambda the parameter pet hides the
    // fixture's function of that name.
    const auto egg = [&](u16 kind, u16 pet) {
        game.receive(Message(3408, 92).set<u16>(4, kind).set<u8>(7, 1).set<u16>(8, pet).set<u16>(10, 1));
    };
    const auto name = [&] { return game.text("PetGet", "AllItem.Item_1.LvlNum"); };
    const auto nameOf = [](u16 pet) { return GetTextInfo(StaticDB::GetPetInfo(pet)->hero->NameID); };
    // No time runs between the two answers, so the second arrives before the first pet can have
    // been shown.
    egg(1, Ram);
    egg(2, Stag);
    game.run(6);
    EXPECT_EQ(name(), nameOf(Ram));
    tap("PetGet", "BottomCanvas.ExitBtn", 6);
    EXPECT_EQ(name(), nameOf(Stag));
    tap("PetGet", "BottomCanvas.ExitBtn");
    EXPECT_FALSE(isShown("PetGetFrame"));
}

TEST_F(Pets, AnEggThatCouldNotBeOpenedCanBeTouchedAgain) {
    constexpr const char* Egg = "HeroMainCanvs.ItemCanvas1.EggCanvas";
    Json::Value& egg = game.player()["nest"][0];
    egg["kind"] = 1;
    egg["seconds"] = 600;
    // Ended a second ago, so the egg can be opened as soon as the nest is shown.
    egg["ends"] = Json::Int64(game.server->now() - 1);
    enter();
    // Replaces the server's handling of the opening request by a refusal: the usual answer with 1
    // in byte 6 and no pet.
    game.server->answer(3407,
                        [](sample::Client& client, const Message&) { client.send(Message(3408, 92).set<u8>(6, 1)); });
    PetHatcheryFrame::m_pThis->Show();
    game.run(1);
    tap("PetHatchery", Egg);
    // Waits until the egg reacts to touches again instead of assuming a fixed delay.
    EXPECT_TRUE(game.runUntil([&] { return game.control("PetHatchery", Egg)->IsTouchEnable(); }));
}

TEST_F(Pets, TheNextEggCanBeAskedForAgainAfterARefusal) {
    constexpr const char* Next = "BottomCanvas.ContinueBtn";
    for (Json::ArrayIndex i : {0u, 1u}) {
        Json::Value& egg = game.player()["nest"][i];
        egg["kind"] = 1;
        egg["seconds"] = 600;
        egg["ends"] = Json::Int64(game.server->now() - 1);
    }
    enter();
    PetHatcheryFrame::m_pThis->Show();
    game.run(1);
    tap("PetHatchery", "HeroMainCanvs.ItemCanvas1.EggCanvas", 8);
    // Set only after the first egg has been opened normally, so the refusal meets the request for
    // the second.
    game.server->answer(3407,
                        [](sample::Client& client, const Message&) { client.send(Message(3408, 92).set<u8>(6, 1)); });
    tap("PetGet", Next);
    EXPECT_TRUE(game.runUntil([&] { return game.control("PetGet", Next)->IsTouchEnable(); }));
}

// An egg in the lower bar opens for the price in its pop-up, without the nest.
TEST_F(Pets, EggsCanBeOpenedForCredit) {
    game.player()["eggs"]["2"] = 1;
    enter();
    PetHatcheryFrame::m_pThis->Show();
    game.run(1);
    tap("PetHatchery", "BottomCanvs.Type_2");
    buyEgg();
    EXPECT_EQ(Player_Pet::m_pThis->GetPetEggNum(2), 0);
}

// The second egg was laid when it would still have taken longer.
TEST_F(Pets, AWaitingEggOpensForThePriceOfItsPresentTime) {
    i64 ends = game.server->now();
    // The eggs hatch in turn, so ends adds up: the first is due after 600 seconds, the second
    // after 600 + 99,999 = 100,599, and it is still waiting when touched.
    for (int seconds : {600, 99'999}) {
        Json::Value& egg = game.player()["nest"].append(Json::objectValue);
        egg["kind"] = 1;
        egg["seconds"] = seconds;
        egg["ends"] = Json::Int64(ends += seconds);
    }
    enter();
    PetHatcheryFrame::m_pThis->Show();
    game.run(1);
    tap("PetHatchery", "HeroMainCanvs.ItemCanvas2.EggCanvas");
    // buyEgg compares the price shown with the credit actually taken, so client and server must
    // work it out from the same time.
    buyEgg();
}

TEST_F(Pets, EachDayAFewEggsOpenForVideos) {
    constexpr int ForEggs = 12;
    g_bAdmobFlag = true;
    // Makes the simulated platform say that a video is ready to play.
    game.platform.answers["checkVideoAlready"] = true;
    game.player()["eggs"]["1"] = 2;
    enter();
    const int aDay = Player_Pet::m_pThis->GetEggVideos();
    EXPECT_GT(aDay, 0);
    // Uses up today's videos, so that the full number found after the clock moves on a day can
    // only come from the daily renewal.
    Player_Pet::m_pThis->SetEggVideos(0);
    const i64 tomorrow = game.server->now() + 86'400;
    game.server->now = [tomorrow] { return tomorrow; };
    game.run(2);
    EXPECT_EQ(Player_Pet::m_pThis->GetEggVideos(), aDay);
    PetHatcheryFrame::m_pThis->Show();
    game.run(1);
    tap("PetHatchery", "BottomCanvs.Type_1");
    tap("PetHatchery", "CanvasPopNew.ThreeBtnCanvas.AdsCanvas");
    EXPECT_EQ(Player_Pet::m_pThis->GetPetEggNum(1), 2) << "he hasn't seen it yet";
    // Reports the end of the video as the platform would, with the number that stands for eggs.
    // Only this opens the egg and takes one from the day's videos.
    PlatformImpl::getInstance()->onRewardedVideoAdShowFinished(ForEggs);
    game.run(6);
    EXPECT_TRUE(isShown("PetGetFrame"));
    EXPECT_EQ(Player_Pet::m_pThis->GetPetEggNum(1), 1);
    EXPECT_EQ(Player_Pet::m_pThis->GetEggVideos(), aDay - 1);
    g_bAdmobFlag = false;
}

TEST_F(Pets, SeveralEggsBecomeABetterOne) {
    const T_PetEggTrain& training = *StaticDB::GetPetEggTrainByType(1);
    // Enough for two trainings. If one takes 3 eggs, 6 are given.
    game.player()["eggs"]["1"] = 2 * training.PetEggCondition.count;
    enter();
    HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_PetEggs);
    game.run(0.5f);
    tap("PetTrainFrame", "CanvasMain.CanvasBody.Canvas1.CanvasAddHero.ButtonTrain");
    tap("AlertSimpleFrame", Ok);
    EXPECT_TRUE(isShown("PetTrainAlertFrame"));
    const int count = Player_Pet::m_pThis->GetPetEggNum(training.ResultID);
    EXPECT_GT(count, 0);
    // Fits either outcome: with 3 eggs a training, one new egg leaves (2 - 1) * 3 = 3 old ones,
    // and two leave none. The crystal spent grows with the same count.
    EXPECT_EQ(Player_Pet::m_pThis->GetPetEggNum(1), (2 - count) * training.PetEggCondition.count);
    EXPECT_EQ(GetMainPlayer()->GetCrystal(), 5000 - int(training.ResourcesCondition.amount) * count);
}

// When the server can't answer about the nest, the game asks again after a pause.
TEST_F(Pets, TheNestIsAskedForAgainAfterAPause) {
    enter();
    // Reading the sent ids empties the list, so each call counts the requests since the previous
    // one.
    const auto asked = [&] { return std::ranges::count(game.sent(), 3413); };
    // The refusal, 1 in byte 4, stays in force for later requests too, so the repeated ones fail
    // as well.
    game.server->answer(3413,
                        [](sample::Client& client, const Message&) { client.send(Message(3415, 24).set<u8>(4, 1)); });
    RequestPetEggHatchInfo();
    game.run(1);
    EXPECT_EQ(asked(), 1);
    EXPECT_FALSE(Player_Pet::m_pThis->IsHatchReady());
    game.run(12);
    const auto again = asked();
    EXPECT_GE(again, 1);
    // The upper bound shows that there is a pause between attempts: without one, twelve seconds
    // would bring far more than three requests.
    EXPECT_LE(again, 3);
}
