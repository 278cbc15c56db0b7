// Equipment and the smithy, by touches alone: what the pages show is what happens.
#include <regex>

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/UI/Common/AlertPopFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "Classes/UI/Smithy/EquipExtraFrame.h"
#include "Classes/UI/Smithy/EquipForgeFrame.h"
#include "Classes/UI/Smithy/EquipInfoFrame.h"
#include "Classes/UI/Smithy/EquipIntensifyTipFrame.h"
#include "Classes/UI/Smithy/EquipStorageFrame.h"
#include "engine/Files.h"
#include "localdata/UserSettings.h"
#include "sample/server/Purse.h"
#include "tests/support/Game.h"
#include "tests/support/Package.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_EditBox.h"

namespace {

// Works on equipment through the pages of the forge, the chests, the errands and the hero, nearly
// always by taps. enter() writes the pieces and items into the player's record and enters the
// city, open() brings one piece to a tab of the forge, and material() taps an entry of the list
// shown there. The results are read on both sides: piece() and count() tell what the game holds,
// kept() what the server holds. The later tests tap while an answer or a glow is still due, or
// change a piece under another screen.
constexpr const char *Frame = "EquipForgeFrame", *Rack = "EquipStorageFrame", *Chests = "EquipExtraFrame",
                     *Page = "HeroMainFrame";

struct SmithyPages : testing::Test {
    // The order of the fields matters, as the tests fill them by position: {1002, 5000, 0, 40} is
    // base 1002 with 5000 exp, no star and a progress of 40.
    struct Piece {
        int base, exp = 0, stars = 0, progress = 0, refine = 0;
    };
    // Replaces the player's equipment and items. The pieces are numbered from 1 in the order
    // given, and the tests use these numbers in piece(), kept() and open(). What a test adds to
    // the record itself has to be there before this call, since it enters the city.
    void enter(std::initializer_list<Piece> pieces, const std::map<int, int>& items = {}) {
        Json::Value &player = game.player(), &all = player["equipment"] = Json::Value(Json::objectValue);
        for (const Piece& piece : pieces) {
            Json::Value& kept = all[std::to_string(all.size() + 1)];
            kept["base"] = piece.base;
            kept["exp"] = piece.exp;
            kept["stars"] = piece.stars;
            kept["progress"] = piece.progress;
            kept["refine"] = piece.refine;
        }
        player["items"] = Json::Value(Json::objectValue);
        for (const auto& [item, count] : items) player["items"][std::to_string(item)] = count;
        game.enterCity();
        for (sample::E_Kind kind : {sample::Money, sample::Crystal})
            sample::change(*game.server->player(), kind, 900'000);
        // A global that outlives a test, so each one starts with the effects switched on. The
        // tests about glowing depend on it.
        g_bIsSkipEquipAnimation = false;
    }
    // Goes to the tab by a tap, so the enum's value has to be the number in the tab's name.
    void open(int piece, EquipForgeTabType tab) {
        EquipForgeFrame::m_pThis->Show(piece, nullptr);
        game.run(0.5f);
        tap(Frame, FormatText("#TabBtn.Tab%d", {int(tab)}));
    }
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 0.5f); }
    // Cells count from 1 and only the first row is reached. Which list is tapped follows from the
    // one the frame shows, so a test changes the list first and then calls this.
    void material(int cell) {
        const EquipMaterialTabType shown = EquipForgeFrame::m_pThis->GetList();
        const char* list = shown == Material_Equip ? "Equip" : shown == Material_GiftItem ? "Gift" : "Item";
        tap(Frame, FormatText("#HCanvas.List%s[0].CanvasItem.Canvas%d", {list, cell}));
    }
    // Leaves the server silent with the request under way. The test has to set isSilent back to
    // false, and the answer then comes late.
    void strengthenWithoutAnswer(int cell) {
        open(1, Forge_Strengthen);
        material(cell);
        game.server->isSilent = true;
        tap(Frame, "#IntensifySub.CanvasOpt.BtnIntensify");
    }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen); }
    // Gives null once the piece is gone, which several tests use as their sign that an answer has
    // arrived.
    const EquipmentDataInfo* piece(int id) { return my<Player_Equipment>()->GetEquipmentData(id); }
    // Asking for a number that isn't there adds an empty entry to the record, so this is for
    // pieces known to exist.
    Json::Value& kept(int id) { return game.player()["equipment"][std::to_string(id)]; }
    int count(int item) { return CItemMgr::m_pThis->GetItemNumByID(u16(item)); }

    Game game;
};

}  // namespace

TEST_F(SmithyPages, StrengthensWithWhatIsTapped) {
    enter({{1002}, {2001}, {3001}}, {{701, 5}});
    open(1, Forge_Strengthen);
    material(1);
    material(2);
    // The two pieces are worth 10 each.
    EXPECT_EQ(game.text(Frame, "#IntensifySub.CanvasInfo.LabelExp"), "20/40");
    tap(Frame, "#IntensifySub.CanvasOpt.BtnIntensify");
    // Waits until the success has stopped glowing, as taps made before that are not taken.
    game.run(1.5f);
    tap(Frame, "#TabInfoCanvs.Item");
    material(1);
    // The same cell twice takes two of the five items.
    material(1);
    EXPECT_EQ(game.text(Frame, "#IntensifySub.CanvasInfo.LabelNextLv"), "Lv2");
    tap(Frame, "#IntensifySub.CanvasOpt.BtnIntensify");
    game.run(1.5f);
    // 20 from the pieces and 50 from each of the two items make 120.
    EXPECT_EQ(piece(1)->exp, 120u);
    EXPECT_EQ(piece(1)->level, 2);
    // Both pieces were used up, so only the strengthened one is left.
    EXPECT_EQ(my<Player_Equipment>()->GetEquipments().size(), 1u);
    EXPECT_EQ(count(701), 3);
    EXPECT_EQ(kept(1)["exp"].asInt(), 120);

    tap(Frame, "#IntensifySub.CanvasOpt.BtnContinuous");
    ASSERT_TRUE(isShown("EquipIntensifyTipFrame"));
    // The three items that are left are worth 150 more.
    tap("EquipIntensifyTipFrame", "#CanvasNumEdit.CanvasMax");
    tap("EquipIntensifyTipFrame", "#BtnIntensify");
    game.run(1.5f);
    EXPECT_EQ(piece(1)->level, 3);
}

TEST_F(SmithyPages, FindsMaterialsForATypedLevelWithinReach) {
    constexpr const char *Tip = "EquipIntensifyTipFrame", *Next = "#CanvasLv.LabelAdd3";
    // With 120 exp the piece stands at level 2, which is the lowest level the box will accept
    // below.
    enter({{1002, 120}}, {{701, 5}});
    open(1, Forge_Strengthen);
    tap(Frame, "#TabInfoCanvs.Item");
    tap(Frame, "#IntensifySub.CanvasOpt.BtnContinuous");
    auto* box = dynamic_cast<D_EditBox*>(game.control(Tip, "#CanvasNumEdit.EditPage"));
    ASSERT_TRUE(box);
    // Types as a player would: touch the box, enter the text, then touch elsewhere to end the
    // typing. What comes back is the text after the window has corrected it.
    const auto type = [&](const char* level) {
        tap(Tip, "#CanvasNumEdit.EditPage");
        box->SetText(level);
        tap(Tip, "#CanvasLv.LabelLv");
        return box->GetText();
    };
    // 99 is out of reach and is cut down to the highest level that the five items allow.
    const std::string highest = type("99"), reached = game.text(Tip, Next);
    EXPECT_EQ(reached, "Lv" + highest);
    // A level below the present one is raised to 2, and the materials chosen before stay chosen.
    EXPECT_EQ(type("1"), "2");
    EXPECT_EQ(game.text(Tip, Next), reached) << "a slip changes no choice";
    EXPECT_EQ(type("3"), "3");
    // Takes out the first material until the list hides itself. A failed tap ends the test here,
    // since otherwise the list would stay and the loop go on without end.
    while (game.control(Tip, "#ListMaterial")->isVisible())
        ASSERT_NO_FATAL_FAILURE(tap(Tip, "#ListMaterial[0].CanvasCell1.ImgDel"));
    EXPECT_EQ(box->GetText(), "2") << "nothing is left for more";
}

TEST_F(SmithyPages, ATryForAStarUsesItsMaterialUp) {
    enter({{1002, 5000, 0, 40}, {2002, 5000}, {3002, 5000}});
    open(1, Forge_Stars);
    EXPECT_EQ(game.text(Frame, "#UpstarSub.CanvasInfo.LabelPro"), "40%");
    material(1);
    EXPECT_EQ(game.text(Frame, "#UpstarSub.CanvasInfo.LabelPro"), "40%") << "what failed before helps";
    // 40 from before and 70 from the material together pass 100, so one try is enough for the
    // star.
    EXPECT_EQ(game.text(Frame, "#UpstarSub.CanvasInfo.LabelProAdd"), "+70%");
    tap(Frame, "#UpstarSub.CanvasOpt.BtnUp");
    game.run(1.5f);
    EXPECT_EQ(piece(1)->stars, 1);
    // Of three pieces one was used as material.
    EXPECT_EQ(my<Player_Equipment>()->GetEquipments().size(), 2u);
}

TEST_F(SmithyPages, CreditMakesUpForWhatIsMissing) {
    // A progress of 99 leaves next to nothing to chance, so the test turns on the payment alone.
    enter({{1002, 5000, 0, 99}, {2002}});
    sample::Client& client = *game.server->player();
    // Takes more than the 900,000 that enter() gave, so the try can't be paid for in crystal.
    sample::change(client, sample::Crystal, -1'000'000);
    sample::change(client, sample::Credit, 500);
    open(1, Forge_Stars);
    material(1);
    tap(Frame, "#UpstarSub.CanvasOpt.BtnUp");
    ASSERT_TRUE(isShown("SupplyResFrame"));
    // Two windows come before the try: one offers what is missing, the other asks about the
    // credit.
    tap("SupplyResFrame", "CanvasMain.CanvasList.ListBox[0].ItemCanvas.BuyBtn");
    tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    game.run(1.5f);
    EXPECT_EQ(piece(1)->stars, 1);
    EXPECT_LT(game.player()["credit"].asInt(), 800);
}

TEST_F(SmithyPages, TwoFullyGrownPiecesMakeABetterOne) {
    // The first two have the exp and the star of grown pieces, the third has neither and must be
    // left alone.
    enter({{1001, 500, 1}, {2001, 500, 1}, {3001}});
    open(1, Forge_Synthesis);
    for (int cell : {1, 2}) material(cell);
    tap(Frame, "#SyntheticSub.CanvasOpt.BtnSynthetic");
    game.run(2);
    EXPECT_FALSE(isShown("EquipInfoFrame")) << "the next two can follow at once";
    // Two pieces went and one came, so three become two. The server's count below has to agree.
    EXPECT_EQ(my<Player_Equipment>()->GetEquipments().size(), 2u);
    EXPECT_EQ(EquipForgeFrame::m_pThis->GetPiece()->info->EquipQuality, 2);
    EXPECT_EQ(game.player()["equipment"].size(), 2u);
}

TEST_F(SmithyPages, TheFinestAreRaisedAndKeepTheirLevel) {
    // Exp, stars and refinement are all above zero here, so that losing one of them when the piece
    // is raised would show.
    enter({{.base = 1005, .exp = 3000, .stars = 2, .refine = 1}, {1005}, {1005}}, {{183, 4}});
    open(1, Forge_Synthesis);
    material(2);
    tap(Frame, "#SyntheticSub2.CanvasOpt.BtnSynthetic");
    game.run(2);
    EXPECT_TRUE(isShown("EquipInfoFrame"));
    EXPECT_EQ(piece(1)->info->EquipId, 1006);
    EXPECT_EQ(piece(1)->stars, 2);
    EXPECT_EQ(piece(1)->refine, 1);
    // One of the two spare pieces and all four items are the price.
    EXPECT_EQ(my<Player_Equipment>()->GetEquipments().size(), 2u);
    EXPECT_EQ(count(183), 0);
}

TEST_F(SmithyPages, RefinesAndCastsAndTakesItBack) {
    enter({{1004}}, {{721, 5}, {725, 9}});
    open(1, Forge_Refine);
    material(1);
    tap(Frame, "#RefineSub.CanvasOpt.BtnUp");
    game.run(2);
    EXPECT_EQ(piece(1)->refine, 1);
    // One refinement costs two of the five items.
    EXPECT_EQ(count(721), 3);
    tap(Frame, "#RefineSub.Reset");
    tap("Alert1Frame", "#Btn");
    game.run(1);
    EXPECT_EQ(piece(1)->refine, 0);
    // Taking it back returns one of the two, so 3 becomes 4.
    EXPECT_EQ(count(721), 4);

    // The window with the returned item lies over the page and has to go before the next tap.
    GainRewardPopFrame::m_pThis->Close(false);
    tap(Frame, "#TabBtn.Tab5");
    // Each cast raises the level by one, with no material to be tapped first.
    for (int casts = 1; casts <= 3; ++casts) {
        tap(Frame, "#CastSub.CanvasOpt.BtnUp");
        game.run(1);
        EXPECT_EQ(piece(1)->GetCastLvl(), casts);
    }
    EXPECT_LT(count(725), 9);

    // Counts the rows whose gain is visible. It is above zero right after casting and must be zero
    // after a turn to another tab and back.
    const auto gains = [&] {
        int shown = 0;
        for (int row = 1; row <= 5; ++row)
            shown += game.control(Frame, "#CastSub.CanvasC.Item_" + std::to_string(row) + ".Num")->isVisible();
        return shown;
    };
    EXPECT_GT(gains(), 0);
    tap(Frame, "#TabBtn.Tab1");
    tap(Frame, "#TabBtn.Tab5");
    EXPECT_EQ(gains(), 0) << "the gain of an earlier visit";
}

TEST_F(SmithyPages, NoPieceRisesToOneThatTheTableLacks) {
    constexpr const char* File = "kq_data/EquipBase.xml";
    const std::string table = engine::Files::instance()->read(File).value();
    const TestFolder other;
    // The copy differs from the real table in one thing: what leads to 1006 now leads to 9999,
    // which has no row.
    other.write(File, std::regex_replace(table, std::regex(R"(NextEquip="1006")"), R"(NextEquip="9999")"));
    engine::Files::instance()->addSearchPath(other.path());
    enter({{1005}, {1005}});
    // The changed table is wanted only while the city is entered. The path is taken out again so
    // that files read later come from their usual place.
    engine::Files::instance()->removeSearchPath(other.path());
    open(1, Forge_Synthesis);
    // Makes sure that the changed table was really read, since otherwise the next check would
    // prove nothing.
    ASSERT_EQ(piece(1)->info->NextEquip, 9999);
    EXPECT_TRUE(EquipForgeFrame::m_pThis->GetChosen().empty());
}

TEST_F(SmithyPages, AHeroWearsTheBestAndTakesItOff) {
    // Two pieces each for the first and second place and one for another. The better of each pair
    // comes second, so taking simply the first would fail.
    enter({{1005}, {1006}, {2001}, {2002}, {4001}});
    Hero* hero = my<Player_Hero>()->GetFirstHero();
    HeroMainFrame::m_pThis->Show(hero, Refresh_Equip, MainTab_Basics);
    game.run(0.5f);
    tap(Page, "#BtnPutOn");
    // The argument on the left is a place on the hero, the one on the right the number of a piece.
    EXPECT_EQ(hero->GetEquipmentData(1), piece(2)) << "the same, raised once";
    EXPECT_EQ(hero->GetEquipmentData(2), piece(4)) << "the better one";
    EXPECT_GT(hero->GetEquipBaseAttr(1), 0u);
    EXPECT_EQ(kept(2)["hero"], hero->id);
    tap(Page, "#BtnUnfix");
    EXPECT_FALSE(hero->HasEquipment());
    EXPECT_EQ(hero->GetEquipBaseAttr(1), 0u);
    // In the server's record 0 stands for a piece that nobody wears.
    EXPECT_EQ(kept(2)["hero"], 0);
}

TEST_F(SmithyPages, ChestsOpenForKeysAndByThemselves) {
    game.player()["chests"]["silver"]["day"] = 0;  // the player has opened such chests before
    enter({}, {{3321, 10}});
    const int fame = game.player()["reputation"].asInt();
    EquipExtraFrame::m_pThis->Show();
    game.run(0.5f);
    tap(Chests, "ExtraCanvas.CanvasTabs.Tab1");
    tap(Chests, "CanvasCommon.CanvasSilverButtons.OneOpenBtn");  // the free draw
    game.run(1);
    // The ten keys are untouched, so this draw cost nothing.
    EXPECT_EQ(count(3321), 10);
    tap(Chests, "CanvasGet.CloseBtn");
    tap(Chests, "CanvasCommon.CanvasSilverButtons.TenOpenBtn");
    game.run(3);
    EXPECT_EQ(count(3321), 0);
    // One free draw and ten paid ones make 11, and the reputation rises by one for each.
    EXPECT_EQ(game.player()["diary"]["equipment.drawn"], 11);
    EXPECT_EQ(game.player()["reputation"], fame + 11);
    tap(Chests, "CanvasGet.CloseBtn");
    tap(Chests, "CanvasCommon.CanvasSilverButtons.TenOpenBtn");
    EXPECT_TRUE(isShown("ItemBatchBuyPopFrame")) << "there are no keys left";
}

TEST_F(SmithyPages, HeroesComeBackFromTheirErrandWithWhatItPromised) {
    constexpr const char* Dispatch = "EquipTaskDispatchFrame";
    Json::Value& player = game.player();
    for (int base : {11, 21, 31, 61, 71}) {
        Json::Value& hero = player["heroes"].append(Json::objectValue);
        // The record has already been added when the size is read, so it counts itself.
        hero["id"] = player["heroes"].size();
        hero["base"] = base;
    }
    i64 now = game.server->now();
    // Bound by reference, so the hour added below is seen by the server at once.
    game.server->now = [&now] { return now; };
    // The board has to be dated today, by whole days of 86400 seconds, to count as the one already
    // dealt.
    player["errands"]["day"] = Json::Int64(now / 86400);
    player["errands"]["dealt"] = 7;
    player["errands"]["board"]["1"]["task"] = 3;
    enter({});
    EquipStorageFrame::m_pThis->Show(EquipStorage_Tasks, false);
    game.run(0.5f);
    tap(Rack, "#ListBoxTasks[0].CanvasCell1.Button");
    tap(Dispatch, "#ButtonOneKey");
    tap(Dispatch, "#ButtonSend");
    EXPECT_FALSE(isShown(Dispatch));
    // One tap filled the party and another sent it, and the server has all three heroes on the
    // errand.
    EXPECT_EQ(player["errands"]["board"]["1"]["heroes"].size(), 3u);
    // An hour is enough for this errand to end, and the button that sent the heroes now claims the
    // reward.
    now += 3600;
    game.run(1);
    const int money = GetMainPlayer()->GetMoney();
    tap(Rack, "#ListBoxTasks[0].CanvasCell1.Button");
    EXPECT_EQ(GetMainPlayer()->GetMoney(), money + 4000);
    EXPECT_EQ(count(181), 8);
    // A claimed errand leaves the board, so it can't be claimed twice.
    EXPECT_TRUE(player["errands"]["board"].empty());
}

// ---- what is tapped too early

TEST_F(SmithyPages, GoesOnStrengtheningWhenTheNewLevelHasGlowed) {
    constexpr const char* Continuous = "#IntensifySub.CanvasOpt.BtnContinuous";
    enter({{1002}, {2003}, {3002}, {4002}, {5001}});
    open(1, Forge_Strengthen);
    material(1);
    // Tapped without the usual half second, so that the next tap, 0.2 seconds later, still meets
    // the glow.
    game.tap(Frame, "#IntensifySub.CanvasOpt.BtnIntensify");
    game.run(0.2f);
    game.tap(Frame, Continuous);
    EXPECT_FALSE(isShown("EquipIntensifyTipFrame"));
    game.run(2);
    // The same button works once two more seconds have passed, so the early tap has blocked
    // nothing for good.
    tap(Frame, Continuous);
    EXPECT_TRUE(isShown("EquipIntensifyTipFrame"));
}

TEST_F(SmithyPages, OffersNoneOfTheBestUnlessTheBoxIsTicked) {
    constexpr const char *Continuous = "#IntensifySub.CanvasOpt.BtnContinuous", *Tip = "EquipIntensifyTipFrame";
    // The only material is the piece with base 2005, so an empty list means that it was held back.
    enter({{1002}, {2005}});
    open(1, Forge_Strengthen);
    tap(Frame, Continuous);
    ASSERT_TRUE(isShown(Tip));
    tap(Tip, "#CanvasNumEdit.CanvasMax");
    EXPECT_FALSE(game.control(Tip, "#ListMaterial")->isVisible());
    // The window is closed for the tick on the page below and opened again, so its choice is made
    // with the box ticked.
    EquipIntensifyTipFrame::m_pThis->Close(false);
    tap(Frame, "#IntensifySub.CanvasOpt.BtnCheck");
    tap(Frame, Continuous);
    tap(Tip, "#CanvasNumEdit.CanvasMax");
    EXPECT_TRUE(game.control(Tip, "#ListMaterial")->isVisible());
}

TEST_F(SmithyPages, TakesAllThereIsThoughItLeadsToNoLevel) {
    constexpr const char* Tip = "EquipIntensifyTipFrame";
    enter({{1002, 40}, {2001}});
    open(1, Forge_Strengthen);
    tap(Frame, "#IntensifySub.CanvasOpt.BtnContinuous");
    tap(Tip, "#CanvasNumEdit.CanvasMax");
    tap(Tip, "#BtnIntensify");
    // 40 and the 10 of the plain piece make 50, which still lies within level 1. The piece is used
    // all the same.
    EXPECT_EQ(piece(1)->exp, 50u);
    EXPECT_EQ(piece(1)->level, 1);
}

TEST_F(SmithyPages, ListsWhatATypedLevelTakesBeforeItIsUsedUp) {
    constexpr const char* Tip = "EquipIntensifyTipFrame";
    enter({{1002, 40}, {2001}});
    open(1, Forge_Strengthen);
    tap(Frame, "#IntensifySub.CanvasOpt.BtnContinuous");
    tap(Tip, "#CanvasNumEdit.EditPage");
    dynamic_cast<D_EditBox*>(game.control(Tip, "#CanvasNumEdit.EditPage"))->SetText("99");
    // This tap also ends the typing. It only fills the list with what the level would take, so the
    // exp stays at 40.
    tap(Tip, "#BtnIntensify");
    EXPECT_EQ(piece(1)->exp, 40u);
    ASSERT_TRUE(isShown(Tip));
    EXPECT_TRUE(game.control(Tip, "#ListMaterial")->isVisible());
    // Now that the list has been seen, the same button uses the material, and 40 becomes 50.
    tap(Tip, "#BtnIntensify");
    EXPECT_EQ(piece(1)->exp, 50u);
}

TEST_F(SmithyPages, OffersNothingThatALateAnswerHasTaken) {
    enter({{1002}, {2003}, {3002}});
    strengthenWithoutAnswer(1);
    // The piece under way is still in the bag, so the window can open and might offer it.
    tap(Frame, "#IntensifySub.CanvasOpt.BtnContinuous");
    ASSERT_TRUE(isShown("EquipIntensifyTipFrame"));
    game.server->isSilent = false;
    game.run(2);
    // The answer has taken a piece that was on offer, and the window goes with it.
    EXPECT_FALSE(isShown("EquipIntensifyTipFrame"));
}

TEST_F(SmithyPages, ChoosesNothingThatALateAnswerIsTaking) {
    constexpr const char* Tip = "EquipIntensifyTipFrame";
    enter({{1002}, {2003}, {3003}});
    strengthenWithoutAnswer(2);
    tap(Frame, "#IntensifySub.CanvasOpt.BtnContinuous");
    tap(Tip, "#CanvasNumEdit.CanvasMax");
    // Both pieces are chosen, the one already sent among them, because the game hasn't heard of
    // its use yet.
    ASSERT_TRUE(game.control(Tip, "#ListMaterial[0].CanvasCell2")->isVisible());
    game.server->isSilent = false;
    // Stops as soon as one of the two is gone. A fixed wait might outlast the glow, and the window
    // would have closed.
    ASSERT_TRUE(game.runUntil([this] { return !piece(2) || !piece(3); }));
    ASSERT_TRUE(isShown(Tip)) << "the success still glows";
    // The plain tap adds no half second, for the same reason. Only the piece that is left may be
    // chosen now.
    game.tap(Tip, "#CanvasNumEdit.CanvasMax");
    EXPECT_TRUE(game.control(Tip, "#ListMaterial[0].CanvasCell1")->isVisible());
    EXPECT_FALSE(game.control(Tip, "#ListMaterial[0].CanvasCell2")->isVisible());
}

TEST_F(SmithyPages, ClosesWhenALateAnswerHasUsedItsPieceUp) {
    enter({{1002}, {2003}});
    strengthenWithoutAnswer(1);
    EquipForgeFrame::m_pThis->Close(false);
    // The page now belongs to the very piece that was sent as material for the first one.
    open(2, Forge_Strengthen);
    ASSERT_TRUE(isShown(Frame));
    game.server->isSilent = false;
    // The answer removes piece 2, and a page can't go on without its piece.
    EXPECT_TRUE(game.runUntil([this] { return !isShown(Frame); }));
    EXPECT_FALSE(piece(2));
}

TEST_F(SmithyPages, ClosesWhenItsPieceIsSold) {
    enter({{1002}, {2003}});
    open(1, Forge_Strengthen);
    ASSERT_TRUE(isShown(Frame));
    // The sale is told by a message alone, with no tap on the page. It names piece 1, the one
    // being worked on.
    game.receive(sample::Message(6312, 1004).set<i32>(4, 1).set<u8>(994, 1));
    EXPECT_TRUE(game.runUntil([this] { return !isShown(Frame); }));
}

TEST_F(SmithyPages, ClosesWhenTheAllianceTakesItsPiece) {
    constexpr u8 Equipment = 4;
    enter({{1002}, {2002}});
    open(1, Forge_Strengthen);
    // Byte 7 tells that equipment is meant, and the number at 20 is that of the piece on the page.
    game.receive(sample::Message(2385, 60).set<u8>(7, Equipment).set<u32>(20, 1));
    game.run(0.5f);
    EXPECT_FALSE(isShown(Frame));
}

TEST_F(SmithyPages, LetsHimOutAfterTheChestsWereLeftWhileTheyOpened) {
    enter({});
    EquipExtraFrame::m_pThis->Show();
    g_bIsSkipEquipAnimation = true;  // the chests' effects aren't skipped
    game.receive(sample::Message(6333, 96).set<u8>(4, 4).set<u8>(5, 1).set<i32>(8, 1).set<u16>(12, 701).set<u8>(14, 5));
    g_bIsSkipEquipAnimation = false;
    // The way out is hidden while the chests open.
    EXPECT_FALSE(game.control(Chests, "ExtraCanvas.CloseBtn")->isVisible());
    EquipExtraFrame::m_pThis->Close(false);
    // No time runs in this test, so the effects can't have ended by themselves. The button has to
    // come back through closing and showing.
    EquipExtraFrame::m_pThis->Show();
    EXPECT_TRUE(game.control(Chests, "ExtraCanvas.CloseBtn")->isVisible());
}

TEST_F(SmithyPages, AsksAboutAStrengthenedPieceThoughGoodOnesMayGo) {
    constexpr int GoodPieces = 1;
    // The 5000 exp make the second piece a strengthened one, and that is what the question is
    // about.
    enter({{1002}, {2004, 5000}});
    EquipForgeFrame::m_pThis->SetNoAlert(GoodPieces, false);
    open(1, Forge_Strengthen);
    material(1);
    // Nothing is chosen while the question is open. The piece is taken only after the answer.
    EXPECT_TRUE(EquipForgeFrame::m_pThis->GetChosen().empty());
    tap("AlertPopFrame", "Main.Btn_1");
    EXPECT_EQ(EquipForgeFrame::m_pThis->GetChosen().size(), 1u);
    EquipForgeFrame::m_pThis->SetNoAlert(GoodPieces, true);
}

TEST_F(SmithyPages, OffersEssencesThoughAGrownPieceWasBrought) {
    enter({{1001, 500, 1}}, {{731, 4}});
    open(1, Forge_Synthesis);
    tap(Frame, "#TabInfoCanvs.EssenceItem");
    ASSERT_EQ(EquipForgeFrame::m_pThis->GetOffered().size(), 1u);
    // An essence is chosen here while the grown piece is still on the page. The list of pieces
    // must then offer that piece again.
    material(1);
    tap(Frame, "#TabInfoCanvs.Equip");
    EXPECT_EQ(EquipForgeFrame::m_pThis->GetOffered().size(), 1u) << "and the piece again";
}

TEST_F(SmithyPages, RaisesAPieceToItsLastRank) {
    // Three more pieces of the same base and both kinds of item are needed for this step, where
    // the step from 1005 took one piece and one kind.
    enter({{1008, 3000, 2}, {1008}, {1008}, {1008}}, {{184, 6}, {726, 2}});
    open(1, Forge_Synthesis);
    for (int cell : {2, 3, 4}) material(cell);
    tap(Frame, "#SyntheticSub2.CanvasOpt.BtnSynthetic");
    game.run(2);
    EXPECT_EQ(piece(1)->info->EquipId, 1009);
}

TEST_F(SmithyPages, WhatIsTakenOutLeavesItsPlaceToTheNext) {
    constexpr int Essence = 734;
    // Names the filled places in order: "13" means that the first and third hold a piece or an
    // item and the second is empty.
    const auto filled = [&] {
        std::string places;
        for (int place : {1, 2, 3})
            for (const char* what : {"Equip", "Item"}) {
                const auto* canvas = game.control(
                    Frame, FormatText("#SyntheticSub2.CanvasLayout.CanvasC.Material%d.Canvas%s", {place, what}));
                if (canvas->isVisible()) places += std::to_string(place);
            }
        return places;
    };
    enter({{1008, 3000, 2}, {1008}, {1008}, {1008}}, {{Essence, 4}});
    open(1, Forge_Synthesis);
    for (int cell : {2, 3, 4}) material(cell);
    tap(Frame, "#SyntheticSub2.CanvasLayout.CanvasC.Material2.CanvasEquip.ImgDel");
    // The third piece doesn't move up into the gap. The next one tapped goes there, which gives
    // "123" again.
    EXPECT_EQ(filled(), "13");
    material(3);
    EXPECT_EQ(filled(), "123");

    tap(Frame, "#CanvasParentEquipBefore.ImgDel");
    tap(Frame, "#TabInfoCanvs.EssenceItem");
    // One tap more than there are places for material, as the main place was emptied too and takes
    // one of the four.
    for (int i = 0; i < 4; ++i) material(1);
    tap(Frame, "#SyntheticSub2.CanvasLayout.CanvasC.Material1.CanvasItem.ImgDel");
    EXPECT_EQ(filled(), "23") << "all of one kind";
}

// Two pieces that look alike: else the next materials might go to the wrong one.
TEST_F(SmithyPages, AfterAPieceWasRaisedNoOtherTakesItsPlace) {
    enter({{1005}, {1005}, {1005}}, {{183, 4}});
    open(1, Forge_Synthesis);
    // Takes out the piece that the page was opened with, so that pieces 2 and 3 can be chosen and
    // piece 1 is left over.
    tap(Frame, "#CanvasParentEquipBefore.ImgDel");
    for (int id : {2, 3}) {
        const auto& offered = EquipForgeFrame::m_pThis->GetOffered();
        // The pieces look alike, so the cell is found by number: an index of 0 in the offered list
        // is cell 1. It is worked out anew for each, as the list may change with a choice.
        material(1 + int(std::ranges::find(offered, id, &ForgeMaterial::id) - offered.begin()));
    }
    tap(Frame, "#SyntheticSub2.CanvasOpt.BtnSynthetic");
    game.run(2);
    // Piece 2 was raised and 3 used up. Piece 1 is still a fitting 1005, and yet it must not be
    // chosen by itself.
    ASSERT_TRUE(piece(1) && piece(2) && !piece(3));
    EXPECT_EQ(piece(2)->info->EquipId, 1006);
    EXPECT_TRUE(EquipForgeFrame::m_pThis->GetChosen().empty());
    EXPECT_TRUE(game.control(Frame, "#SyntheticSub2")->isVisible()) << "for the next one";
}

TEST_F(SmithyPages, PairsPiecesOfOneQuality) {
    enter({{1001, 500, 1}, {2002, 5000, 2}, {3001, 500, 1}});
    open(1, Forge_Synthesis);
    for (int cell : {1, 2}) material(cell);
    EXPECT_EQ(EquipForgeFrame::m_pThis->GetOffered().size(), 3u);
    // Piece 2 differs in quality from the other two. It ends up chosen alone, so no mixed pair is
    // left, and all three are still offered.
    EXPECT_EQ(EquipForgeFrame::m_pThis->GetChosen(), std::vector<ForgeMaterial>{{2}});
}

TEST_F(SmithyPages, TurnsToAnotherPageWhileAPieceIsMade) {
    enter({{1001, 500, 1}, {2001, 500, 1}, {3001}, {4001}, {5001}});
    open(3, Forge_Synthesis);
    material(1);
    material(2);
    // Holds back the answer, so that the page is turned while the two pieces still exist.
    game.server->isSilent = true;
    tap(Frame, "#SyntheticSub.CanvasOpt.BtnSynthetic");
    tap(Frame, "#TabBtn.Tab1");
    game.server->isSilent = false;
    game.run(2);
    // The two pieces used up must be gone from the list on the new page too, since a tap on one
    // would choose a piece that no longer exists.
    for (const ForgeMaterial& offered : EquipForgeFrame::m_pThis->GetOffered()) EXPECT_TRUE(piece(offered.id));
    tap(Frame, "#IntensifySub.CanvasOpt.BtnContinuous");
    EXPECT_TRUE(isShown("EquipIntensifyTipFrame"));
}

TEST_F(SmithyPages, WorksOnceWhileItGlows) {
    // There is plenty of everything, so a second or third try would not fail for lack of material.
    enter({{1004}, {1002, 5000, 0, 99}}, {{721, 50}, {711, 5}, {731, 8}, {183, 60}});
    // Taps too fast, then leaves the page.
    const auto hammer = [this](std::string_view button) {
        for (int taps = 0; taps < 3; ++taps) {
            game.tap(Frame, button);
            game.run(0.2f);
        }
        // Lets the glow end before the page is closed, so the next part begins afresh.
        game.run(2);
        EquipForgeFrame::m_pThis->Close(false);
    };
    open(1, Forge_Refine);
    material(1);
    hammer("#RefineSub.CanvasOpt.BtnUp");
    EXPECT_EQ(piece(1)->refine, 1);
    open(2, Forge_Stars);
    tap(Frame, "#TabInfoCanvs.GiftItem");
    material(1);
    hammer("#UpstarSub.CanvasOpt.BtnUp");
    // Five became four, so three quick taps used one.
    EXPECT_EQ(count(711), 4);
    open(2, Forge_Synthesis);
    tap(Frame, "#TabInfoCanvs.EssenceItem");
    material(1);
    material(1);
    hammer("#SyntheticSub2.CanvasOpt.BtnSynthetic");
    // A single 732 was made, though the supplies would have paid for more.
    EXPECT_EQ(count(732), 1);
}

// The stand-in server keeps a piece's number when the piece is worked on. Other servers may give it a new number.
TEST_F(SmithyPages, GoesOnWithAPieceThatWasMadeUnderACover) {
    enter({{1001, 500, 1}, {2001, 500, 1}, {3001}});
    open(1, Forge_Synthesis);
    // The chests cover the forge, so the answer arrives while its page is out of sight.
    EquipExtraFrame::m_pThis->Show();
    game.run(0.5f);
    // Pieces 1 and 2 are named as used and 77, with base 1002, as the new one. The page has to
    // follow this number, as 1 is gone.
    game.receive(
        sample::Message(6310, 72).set<i32>(4, 1).set<i32>(8, 2).set<u8>(15, 2).set<u16>(24, 77).set<u16>(26, 1002));
    EquipExtraFrame::m_pThis->Close(true);
    game.run(1);
    ASSERT_TRUE(isShown(Frame));
    ASSERT_TRUE(EquipForgeFrame::m_pThis->GetPiece());
    EXPECT_EQ(EquipForgeFrame::m_pThis->GetPiece()->id, 77);
    tap(Frame, "#TabBtn.Tab1");
    // A choice on another tab shows that the page really works with the new piece and doesn't only
    // show it.
    material(1);
    EXPECT_EQ(EquipForgeFrame::m_pThis->GetChosen().size(), 1);
}

TEST_F(SmithyPages, HasItsPageAgainWhenAScreenGoesThatCoveredItAndAWindow) {
    enter({{1002}, {2001}});
    open(1, Forge_Strengthen);
    // Three layers: the page, this window over it and then a whole screen over both.
    EquipInfoFrame::m_pThis->Show(*piece(1), nullptr, EquipInfoFrame::Button_Understood);
    EquipExtraFrame::m_pThis->Show();
    game.run(0.5f);
    EquipExtraFrame::m_pThis->Close(false);
    game.run(0.5f);
    ASSERT_TRUE(isShown("EquipInfoFrame"));
    EquipInfoFrame::m_pThis->Close(false);
    game.run(0.5f);
    // The tap gets through only if the page came back to life when the window closed, and not just
    // when the chests did.
    material(1);
    EXPECT_EQ(EquipForgeFrame::m_pThis->GetChosen().size(), 1);
}

TEST_F(SmithyPages, IsLeftWhenItsPieceWentUnderACover) {
    enter({{1002}, {2001}});
    open(1, Forge_Strengthen);
    EquipExtraFrame::m_pThis->Show();
    game.run(0.5f);
    // Sells the page's own piece by a direct request, because the forge can't be tapped under the
    // chests.
    RequestEquipmentSell({1});
    game.run(0.5f);
    ASSERT_FALSE(piece(1));
    // Closes the alert that may have followed the sale, so that only the cover is left above the
    // page.
    AlertPopFrame::m_pThis->Close(false);
    EquipExtraFrame::m_pThis->Close(false);
    // The page learns of the loss when it is uncovered, and closes then.
    game.run(1);
    EXPECT_FALSE(isShown(Frame));
}
