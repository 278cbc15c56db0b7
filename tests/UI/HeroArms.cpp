// Talents, runes and soul arms, by touches alone.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroTalent.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/RuneHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroNewSiteFrame.h"
#include "Classes/UI/HeroRune/HeroRuneDetailFrame.h"
#include "Classes/UI/HeroRune/HeroRuneSmithingFrame.h"
#include "Classes/UI/HeroRune/RuneMelting.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsRefineSubFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsSkillFrame.h"
#include "Classes/UI/HeroTalent/HeroTalentFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "sample/server/Purse.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Heroes.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_Control.h"

namespace {

// Checks the screens for talents, runes and soul arms by touching them as a player would, then
// comparing client state, purse and the requests that reached the sample server. A test first
// shapes the player's record, with arm() or directly, then calls enter(), which adds heroes, items
// and buildings and logs in. Wealth is changed on the running server after that, and the client
// needs a moment of game time to hear of it. Some tests silence the line or replace an answer of
// the server to see what the screens do then.
enum Item : u16 { Cookie = 51, Chalk = 122, Lens = 2254, Iron = 2221, Ember = 2223 };
enum Request : u16 { DrawTalent = 1520, DrawArmsSkill = 3763, Activate = 3753, Advance = 3759 };
// Altar and Armoury are bases of buildings, Maren and Asleep bases of heroes. Plenty is what the
// purse holds after enter() unless a test says otherwise.
constexpr int Plenty = 100'000, Altar = 2, Armoury = 78, Maren = 14, Asleep = 11;
// Paths of buttons inside dialogs: Ok serves several question windows, Submit the payment window.
constexpr const char *Ok = "CanvasBaseMain.CanvasButtons.ButtonOK", *Submit = "CanvasMain.CanvasButtons.SubMitCanvas";

struct HeroArms : testing::Test {
    // Replaces the heroes and items of the record but adds to its buildings, so a building that a
    // test put there before stays. The first hero in the list is the one that hero() finds with id
    // 1, the next has id 2.
    void enter(std::vector<int> heroes, std::map<int, int> items = {}, int credit = Plenty) {
        Json::Value& player = game.player();
        player["heroes"] = Json::Value(Json::arrayValue);
        for (int base : heroes) addHero(player, base, 0);
        player["items"] = Json::Value(Json::objectValue);
        for (const auto& [item, count] : items) player["items"][std::to_string(item)] = count;
        for (int base : {Altar, Armoury}) {
            Json::Value& building = player["buildings"].append(Json::objectValue);
            building["id"] = building["base"] = base;
            building["level"] = 1;
        }
        // The client reads the record here. Whatever is written into the record later doesn't
        // reach it by itself.
        game.enterCity();
        sample::Client& client = *game.server->player();
        // change() takes a difference, not a total. With 300 in the purse it gets 99,700, so the
        // tests can reckon from exactly Plenty.
        for (sample::E_Kind kind :
             {sample::Money, sample::Crystal, sample::Merit, sample::BlueEssence, sample::RedEssence})
            sample::change(client, kind, Plenty - sample::amount(client, kind));
        sample::change(client, sample::Credit, credit - sample::amount(client, sample::Credit));
        game.run(1);
    }
    // Leaves a second after the touch for the answer and for windows to open. Tests that must act
    // sooner call game.tap themselves.
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 1); }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen); }
    // Counts from the beginning of the test, so a test that draws several times compares with the
    // count before.
    int requests(u16 id) { return int(std::ranges::count(game.server->requests, id, &sample::Message::id)); }
    Hero* hero(int id = 1) { return GetMainPlayer()->GetHeroById(id); }
    int count(int item) { return CItemMgr::m_pThis->GetItemNumByID(u16(item)); }
    // Null until the soul arm is activated, so a test that starts without arm() has to check it
    // before use.
    const SoulArmsInfoNode* arms() { return GetMainPlayer()->GetSoulArm(1); }
    // Writes into the server's record, so it has to come before enter(). At stage 1 level and
    // stage are enough; from stage 2 on there is a soul, a skill and four refined attributes as
    // well.
    void arm(int level, int stage) {
        Json::Value& arms = game.player()["soulArms"]["1"];
        arms["level"] = level;
        arms["stage"] = stage;
        if (stage < 2) return;
        arms["soul"] = 1;
        arms["skill"] = 1;
        // Appends, so a second call with stage 2 would leave eight attributes.
        for (int attribute : {1, 6, 11, 16}) arms["refined"].append(attribute);
    }
    Game game;
};

}  // namespace

// ---- talents

TEST_F(HeroArms, ATalentIsDrawnAndKept) {
    constexpr const char* Screen = "HeroTalentFrame";
    enter({Maren}, {{Cookie, 2}});
    const u16 before = hero()->talentId;
    HeroTalentFrame::m_pThis->Show(hero(), true);
    game.run(1);
    tap(Screen, "#ButtonRefresh");  // the first draw is free
    const u16 drawn = my<Player_HeroTalent>()->GetRefreshedTalent();
    ASSERT_TRUE(drawn);
    // A draw is an offer at first. The hero keeps his old talent until the player replaces it and
    // confirms.
    EXPECT_EQ(hero()->talentId, before);
    EXPECT_EQ(GetMainPlayer()->GetCredit(), Plenty);
    tap(Screen, "#ButtonReplace");
    tap("AlertSimpleFrame", Ok);
    EXPECT_EQ(hero()->talentId, drawn);
    // The offer is used up once the hero has taken it.
    EXPECT_FALSE(my<Player_HeroTalent>()->GetRefreshedTalent());
}

// A draw also brings reputation. When the player can't keep more reputation, the dialog says that it will be lost.
TEST_F(HeroArms, DrawsArePaidForWithStarlight) {
    constexpr const char *Screen = "HeroTalentFrame", *Payment = "PayAlertFrame";
    constexpr int MostReputation = 50'000'000;
    // Puts the next free draw far into the future, so that the very first draw has to be paid for.
    // It must be in the record before the login.
    game.player()["freeTalent"] = Json::Int64(game.server->now() + 100'000);
    arm(25, 2);
    enter({Maren});
    // Draws once on the open screen and compares the price on the button, the price in the dialog
    // and what really left the purse. It serves talents and skills alike, as both screens go by
    // the same name.
    const auto drawFor = [&](int text, u16 request) {
        const std::string price = game.text(Screen, "#ButtonRefresh.Canvas.Label");
        const int before = GetMainPlayer()->GetCredit(), sent = requests(request);
        tap(Screen, "#ButtonRefresh");
        // Asks whether to lose the precious talent of the last draw.
        if (isShown("AlertSimpleFrame")) tap("AlertSimpleFrame", Ok);
        // On failure this leaves the lambda, not the test; the steps after the call still run.
        ASSERT_TRUE(isShown(Payment));
        EXPECT_EQ(game.text(Payment, std::string(Submit) + ".Canvas.NumLabel"), price);
        EXPECT_EQ(game.text(Payment, "CanvasMain.TipLabel"), GetTextInfo(text));
        tap(Payment, Submit);
        EXPECT_EQ(before - GetMainPlayer()->GetCredit(), std::stoi(price));
        EXPECT_EQ(requests(request), sent + 1);
    };
    const auto fill = [&](int reputation) {
        sample::change(*game.server->player(), sample::Reputation, reputation);
        game.run(1);
    };
    HeroTalentFrame::m_pThis->Show(hero(), true);
    game.run(1);
    drawFor(34520, DrawTalent);
    fill(MostReputation);
    drawFor(36517, DrawTalent);
    // The skill screen uses the same frame, so the talent screen has to go first.
    HeroTalentFrame::m_pThis->Close(false);
    HeroSoulArmsSkillFrame::m_pThis->Show(1, true);
    game.run(1);
    // The purse for reputation is still full from the talent draws, so the skills begin with the
    // warning. Emptying it afterwards brings the usual text back.
    drawFor(117783, DrawArmsSkill);
    fill(-MostReputation);
    drawFor(117736, DrawArmsSkill);
}

// When the starlight is used up, a run of draws waits until the player stops it. It ends when its window closes.
TEST_F(HeroArms, ARunOfDrawsWaitsWhenThePurseIsEmpty) {
    constexpr const char *Screen = "HeroTalentFrame", *PopUp = "HeroTalentAlertFrame";
    game.player()["freeTalent"] = Json::Int64(game.server->now() + 100'000);
    // With 70 in the purse and 30 paid for each draw, two draws leave 40 and then 10. The third
    // can't be paid, so the run has to wait.
    enter({Maren}, {}, 70);
    HeroTalentFrame::m_pThis->Show(hero(), true);
    HeroTalentFrame::m_pThis->GoTab(HeroRerollFrame::Tab_Quick);
    game.run(1);
    // Never draws the wanted talent, and costs more than it should.
    game.server->answer(DrawTalent, [](sample::Client& client, const sample::Message&) {
        pay(client, sample::Credit, 30, false);
        // Answers with talent 11 every time. As it isn't the one wished for, the run has no reason
        // to end by luck.
        client.send(sample::Message(1521, 20).set<u16>(12, 11));
    });
    tap(Screen, "#ButtonRefresh");
    EXPECT_FALSE(isShown(PopUp)) << "nothing is wished for";
    tap(Screen, "#ListBoxTalents[0].CanvasCell1.CheckBox");
    tap(Screen, "#ButtonRefresh");
    tap("AlertSimpleFrame", Ok);
    ASSERT_TRUE(isShown(PopUp));
    // Long enough for more than two draws, so the count below shows that the run really waits.
    game.run(8);
    EXPECT_EQ(requests(DrawTalent), 2);
    EXPECT_EQ(GetMainPlayer()->GetCredit(), 10);
    tap(PopUp, "#ButtonStop");
    EXPECT_FALSE(HeroTalentFrame::m_pThis->IsRunning());

    sample::change(*game.server->player(), sample::Credit, 1000);
    game.run(1);
    HeroTalentFrame::m_pThis->Close(false);
    HeroTalentFrame::m_pThis->Show(hero(), true);
    HeroTalentFrame::m_pThis->GoTab(HeroRerollFrame::Tab_Quick);
    game.run(1);
    // The wish isn't ticked again, so the run can start only if the choice outlasted the closed
    // window.
    tap(Screen, "#ButtonRefresh");
    // Half a second lets the first draw go out and leaves the run in its middle.
    game.tap("AlertSimpleFrame", Ok, 0.5f);
    ASSERT_TRUE(HeroTalentFrame::m_pThis->IsRunning());
    // More draws could still be paid for. If the run ends now, it is because the window closes and
    // not because of the purse.
    ASSERT_GT(HeroTalentFrame::m_pThis->GetRemaining(), 1);
    HeroTalentFrame::m_pThis->Close(false);
    game.run(4);
    // Two draws from the first run and one from the second. The 4 seconds before would have
    // brought more if the run had gone on.
    EXPECT_EQ(requests(DrawTalent), 3);
}

TEST_F(HeroArms, ARunOfDrawsEndsWithTheConnection) {
    constexpr const char* Screen = "HeroTalentFrame";
    enter({Maren});
    HeroTalentFrame::m_pThis->Show(hero(), true);
    HeroTalentFrame::m_pThis->GoTab(HeroRerollFrame::Tab_Quick);
    game.run(1);
    tap(Screen, "#ListBoxTalents[0].CanvasCell1.CheckBox");
    // Silent before the run starts, so that its first draw gets no answer and the client has to
    // give up the connection.
    game.server->isSilent = true;
    tap(Screen, "#ButtonRefresh");
    tap("AlertSimpleFrame", Ok);
    ASSERT_TRUE(HeroTalentFrame::m_pThis->IsRunning());
    ASSERT_TRUE(game.runUntil([] { return g_GameSrvConnetState == GameSrv_Connecting; }));
    game.run(1);
    EXPECT_FALSE(HeroTalentFrame::m_pThis->IsRunning());
    game.server->isSilent = false;
    game.run(5);
    // The run must not take up its draws again when the line is back. At most the one sent into
    // the silence counts.
    EXPECT_LE(requests(DrawTalent), 1);
}

// ---- runes

TEST_F(HeroArms, RunesGoInAndOutOfAnInscription) {
    constexpr const char *Page = "HeroRuneSubFrame", *Upgrade = "HeroRuneUpgradeFrame";
    enter({Maren}, {{4301, 1}, {4302, 1}, {4304, 1}});
    // Remembered before the upgrade, which takes 500 from level 0 to level 1.
    const int crystal = GetMainPlayer()->GetCrystal();
    HeroMainFrame::m_pThis->Show(hero(), Refresh_Rune, MainTab_Basics);
    game.run(1);
    tap(Page, "#ButtonUpgrade");
    tap(Upgrade, "#CanvasButtons.ButtonUpgrade");
    EXPECT_EQ(hero()->inscriptionLevel, 1);
    EXPECT_EQ(GetMainPlayer()->GetCrystal(), crystal - 500);
    tap(Upgrade, "CanvasBaseMain.ButtonClose");
    tap(Page, "#CanvasBody.CanvasRune1");
    tap("HeroRuneChooseFrame", "#ListBoxRunes[0].CanvasCell3");  // the other runes are too strong for the inscription
    tap("HeroRuneDetailFrame", "#ButtonReplace");
    ASSERT_TRUE(hero()->GetPosys()[0]);
    // The rune has moved from the bag into the inscription. He had one of each kind, so none of
    // this kind is left.
    EXPECT_EQ(count(hero()->GetPosys()[0]), 0);
}

// The second place needs the raised inscription, whose levels count from 1 again.
TEST_F(HeroArms, RunesSayWhichInscriptionTheyNeed) {
    constexpr const char* Detail = "HeroRuneDetailFrame";
    enter({Maren}, {{4306, 1}, {4102, 1}});
    // Set in the client alone. That is enough here, because the window reads the hero and sends
    // nothing.
    hero()->inscriptionLevel = 8;
    // Each row holds a rune, the text that refuses it and the level that the text names. The
    // button to insert the rune must be hidden in both cases.
    for (const auto& [rune, text, level] : {std::tuple(4306, 44374, 12), {4102, 2091, 3}}) {
        SCOPED_TRACE(rune);
        HeroRuneDetailFrame::m_pThis->Show(hero(), u16(rune), false);
        game.run(0.2f);
        EXPECT_EQ(game.text(Detail, "#LabelNotReplace"), FormatText(GetTextInfo(text), {level}));
        EXPECT_FALSE(game.control(Detail, "#ButtonReplace")->isVisible());
        HeroRuneDetailFrame::m_pThis->Close(false);
    }
}

TEST_F(HeroArms, RunesAreForgedAndMelted) {
    constexpr const char* Screen = "HeroRuneSmithingFrame";
    enter({Maren}, {{4301, 7}});
    HeroRuneSmithingFrame::m_pThis->Show(true);
    game.run(1);
    tap(Screen, "#ListBoxRunes[0].CanvasCell1");
    tap(Screen, "#ButtonSmithing");
    game.run(2);
    // Three runes make one of the next level, so 7 become 4 and one new one.
    EXPECT_EQ(count(4301), 4);
    EXPECT_EQ(count(4302), 1);
    tap(Screen, "#TabDecompose");
    tap(Screen, "#ListBoxRunes[0].CanvasCell1");
    // Read before the melting, as the label tells what the present choice would bring. The
    // comparison below takes the whole purse of runes money, so it needs that purse to be empty at
    // first.
    const std::string gain = game.text(Screen, "#LabelAmountPlus");
    tap(Screen, "#ButtonDecompose");
    game.run(2);
    EXPECT_EQ(gain, "+" + std::to_string(my<Player_Wealth>()->GetRunesMoney()));
}

// The player looks for another rune while the forge burns. The forge makes the rune that was chosen before.
TEST_F(HeroArms, AForgedRuneIsTheOneThatWasChosen) {
    constexpr const char* Screen = "HeroRuneSmithingFrame";
    // Nine runes are just enough for two levels: 9 of 4302 make 3 of 4303, and these make one
    // 4304. If the later choice slipped in, the counts at the end would differ.
    enter({Maren}, {{4302, 9}});
    HeroRuneSmithingFrame::m_pThis->Show(true);
    game.run(1);
    tap(Screen, "#ListBoxRunes[0].CanvasCell1");
    tap(Screen, "#ToLv");
    tap(Screen, "#ListLvl_2[1].CanvasCell1");
    // Taps without the usual second of waiting, so that the next touches fall into the time when
    // the forge burns.
    game.tap(Screen, "#ButtonSmithing");
    game.run(0.2f);
    game.tap(Screen, "#ToLv");
    game.run(0.2f);
    game.tap(Screen, "#ListLvl_2[4].CanvasCell1");
    game.run(0.2f);
    EXPECT_TRUE(game.control(Screen, "#LabelHint")->isVisible()) << "that one is beyond him";
    game.run(3);
    EXPECT_EQ(count(4302), 0);
    EXPECT_EQ(count(4304), 1);
}

TEST_F(HeroArms, WholeFamiliesOfRunesMeltAfterAQuestion) {
    constexpr const char* Screen = "HeroRuneSmithingFrame";
    enter({Maren}, {{4301, 2}, {4302, 3}, {4401, 1}});
    HeroRuneSmithingFrame::m_pThis->ShowDecompose(true);
    game.run(1);
    // From here on one touch chooses a whole family and not a single rune.
    tap(Screen, "#CheckBox");
    tap(Screen, "#ListBoxRunes[0].CanvasCell3");
    const std::string gain = game.text(Screen, "#LabelAmountPlus");
    tap(Screen, "#ButtonDecompose");
    // Nothing may melt before the question is answered.
    EXPECT_EQ(count(4302), 3);
    tap("HeroRuneDeTipFrame", Ok);
    game.run(2);
    // 4301 and 4302 belong to one family and go together; 4401 is of another family and stays.
    EXPECT_EQ((std::array{count(4301), count(4302), count(4401)}), (std::array{0, 0, 1}));
    EXPECT_EQ(gain, "+" + std::to_string(my<Player_Wealth>()->GetRunesMoney()));
}

TEST_F(HeroArms, ARuneForWhichThePurseHasNoRoomIsPutBack) {
    constexpr i64 FullPurse = 50'000'000;
    constexpr u16 First = 4301, Second = 4401;
    enter({Maren}, {{First, 9}, {Second, 9}});
    // Leaves room for one rune of each kind and a single unit more. After both are chosen that one
    // unit is still free, so one further rune may go in, although it goes beyond the limit.
    my<Player_Wealth>()->SetRunesMoney(
        u32(FullPurse - RuneMelting::GetValue(First) - RuneMelting::GetValue(Second) - 1));
    RuneMelting melting;
    for (u16 rune : {First, Second}) melting.Add(rune, false);
    // Asks for all nine, but the choice ends with the rune that fills the purse: one from before
    // and one more.
    melting.Add(First, true);
    EXPECT_EQ(melting.GetChosen(First), 2) << "the last one fills the purse";
    EXPECT_EQ(melting.GetChosen(Second), 1) << "what was chosen before stays";
    // The purse is full now, so another rune is refused while the earlier choice stays as it is.
    EXPECT_FALSE(melting.Add(Second, false));
    // Now the choice counts by families. The first one takes all the room, so the second is put
    // back and leaves its place empty.
    melting.SetWhole(true);
    EXPECT_EQ(melting.GetRunes().size(), 1);
    EXPECT_EQ(melting.GetPlaces()[0].rune, First);
    EXPECT_EQ(melting.GetPlaces()[1].rune, 0);
}

TEST_F(HeroArms, RunesKeepTheirPlacesWhileOthersAreTakenOut) {
    enter({Maren}, {{4301, 1}, {4401, 1}, {4501, 1}});
    RuneMelting melting;
    for (u16 rune : {4301, 4401}) melting.Add(rune, false);
    // Taking out the first rune leaves a hole and doesn't move the second one up. The next rune
    // that is added fills the hole.
    melting.Remove(0, false);
    EXPECT_EQ(melting.GetPlaces()[1].rune, 4401);
    melting.Add(4501, false);
    EXPECT_EQ(melting.GetPlaces()[0].rune, 4501);
}

TEST_F(HeroArms, ARuneCountsOnceAfterWholeFamiliesWereTurnedOff) {
    enter({Maren}, {{4301, 2}});
    RuneMelting melting;
    // Turned on and off again with nothing chosen. No count may be left over from this, or the
    // rune added next would count twice.
    for (bool whole : {true, false}) melting.SetWhole(whole);
    melting.Add(4301, false);
    EXPECT_EQ(melting.GetChosen(4301), 1);
}

TEST_F(HeroArms, InscriptionsGoAsFarAsThePurse) {
    constexpr const char *Page = "HeroRuneSubFrame", *Upgrade = "HeroRuneUpgradeFrame";
    enter({Maren});
    // Takes away all but 3200. Three levels cost 3000, of which the first takes 500; the 200 that
    // remain don't pay for a fourth.
    sample::change(*game.server->player(), sample::Crystal, 3200 - Plenty);  // enough for three levels
    HeroMainFrame::m_pThis->Show(hero(), Refresh_Rune, MainTab_Basics);
    game.run(1);
    tap(Page, "#ButtonUpgrade");
    // With this box ticked, one touch raises the inscription as far as the purse allows.
    tap(Upgrade, "#CanvasCheckBox.CheckBox");
    tap(Upgrade, "#CanvasButtons.ButtonUpgrade");
    EXPECT_EQ(hero()->inscriptionLevel, 3);
    EXPECT_EQ(GetMainPlayer()->GetCrystal(), 200);
}

// ---- soul arms

TEST_F(HeroArms, AreRaisedToTheNextStageWithNotes) {
    constexpr const char* Screen = "HeroSoulArmsUpgradeSubFrame";
    constexpr int Notes = 111, Points = 2;  // what a note is worth
    arm(12, 1);
    enter({Maren}, {{Notes, 900}});
    HeroSoulArmsFrame::m_pThis->Show(hero(), SoulArms_LevelTab, true);
    game.run(1);
    int cost = 0;
    // The entry of a level holds the price of leaving it, so levels 12 to 19 add up to the way
    // from 12 to 20.
    for (u8 level = 12; level < 20; ++level) cost += StaticDB::GetSoulArmsLVInfo(level)->Cost;
    const int points = GetMainPlayer()->GetSoulArmsPoints();
    tap(Screen, "#ButtonQuickUp");
    tap("HeroSoulArmsQuickUpSubFrame", "#ButtonSubmit");
    game.run(2);
    EXPECT_EQ(arms()->level, 20);
    // Points at first, plus two for each note used, minus the points left over, must give the
    // cost. This also holds when the last note brings more than was needed.
    EXPECT_EQ(points + (900 - count(Notes)) * Points - int(GetMainPlayer()->GetSoulArmsPoints()), cost);
}

TEST_F(HeroArms, SoulsRiseAsFarAsThePurse) {
    constexpr const char* Screen = "HeroSoulArmsSoulSubFrame";
    arm(25, 2);
    enter({Maren}, {{Ember, 8}});
    HeroSoulArmsFrame::m_pThis->Show(hero(), SoulArms_SoulTab, true);
    game.run(1);
    // With this box ticked the soul rises until something runs out. From level 1 to 4 it takes 7
    // embers and 6000 money; the one ember left over isn't enough for another step.
    tap(Screen, "#CheckMax.Ckb");
    tap(Screen, "#ButtonSubmit");
    EXPECT_EQ(arms()->soulLevel, 4);
    EXPECT_EQ(count(Ember), 1);
    EXPECT_EQ(GetMainPlayer()->GetMoney(), Plenty - 6000);
}

TEST_F(HeroArms, TopAttributesAreOpenedAndDrawn) {
    constexpr const char* Screen = "HeroSoulArmsRefineSubFrame";
    arm(25, 2);
    enter({Maren}, {{Lens, 1}});
    const SoulArmsRefineRules& rules = StaticDB::GetSoulArmsRefineRules();
    HeroSoulArmsFrame::m_pThis->Show(hero(), SoulArms_RefineTab, true);
    game.run(1);
    // Each touch opens one more draw and is paid in merit at the same price, until the most that
    // the rules allow is reached.
    for (int i = 1; i <= rules.Max; ++i) {
        tap(Screen, "#ButtonTopExchange2");
        EXPECT_EQ(arms()->refineCount2, i);
    }
    EXPECT_EQ(my<Player_Wealth>()->GetMeritWealth(), Plenty - rules.Max * rules.OpenPrice);
    EXPECT_TRUE(game.control(Screen, "#ButtonTopExchange1.ImagePrivilege")->IsGray()) << "he has no privilege";
    tap(Screen, "#ButtonTopExchange1");
    if (isShown("AlertSimpleFrame")) tap("AlertSimpleFrame", Ok);  // asks whether to lose a precious attribute
    tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    // The draw itself is paid in starlight, unlike the openings before it.
    EXPECT_EQ(GetMainPlayer()->GetCredit(), Plenty - rules.HighRankingRefresh);
}

TEST_F(HeroArms, PointsComeFromNotes) {
    constexpr const char* Screen = "HeroSoulArmsResSubFrame";
    enter({Maren}, {{112, 3}});
    HeroSoulArmsFrame::m_pThis->ShowResOnly(true);
    game.run(1);
    const int points = GetMainPlayer()->GetSoulArmsPoints();
    // One touch chooses one note, so two of the three must be left. The gain is read before the
    // exchange, while it is still a promise.
    tap(Screen, "#ListBoxItems[0].CanvasCell1");
    const std::string gain = game.text(Screen, "#LabelAdd");
    tap(Screen, "#ButtonExchange");
    game.run(2);
    EXPECT_EQ(count(112), 2);
    EXPECT_EQ(gain, "+" + std::to_string(int(GetMainPlayer()->GetSoulArmsPoints()) - points));
}

// All draws in one go: one request and one answer. Items for draws that weren't needed stay with the player.
TEST_F(HeroArms, SkillsCanBeDrawnAtOnce) {
    constexpr const char *Screen = "HeroTalentFrame", *PopUp = "HeroTalentAlertFrame";
    constexpr u16 DrawMany = 3767;
    arm(25, 2);
    enter({Maren}, {{2201, 400}});
    HeroSoulArmsSkillFrame::m_pThis->Show(1, true);
    HeroSoulArmsSkillFrame::m_pThis->GoTab(HeroRerollFrame::Tab_Quick);
    game.run(1);
    tap(Screen, "#CkbSkip");
    tap("AlertSimpleFrame", Ok);
    for (const char* cell : {"1", "2", "3"})
        tap(Screen, std::string("#ListBoxTalents[0].CanvasCell") + cell + ".CheckBox");
    tap(Screen, "#ButtonRefresh");
    // Which of the two windows comes up depends on the skill that was drawn, so either is accepted
    // here and also further down.
    ASSERT_TRUE(isShown(PopUp) || isShown("HeroSoulArmsSkillAlertFrame"));
    game.run(3);
    EXPECT_EQ(requests(DrawMany), 1);
    EXPECT_FALSE(HeroSoulArmsSkillFrame::m_pThis->IsRunning());
    // The client's count of draws left must agree with the bag: the items for draws that weren't
    // needed are still there.
    EXPECT_EQ(HeroSoulArmsSkillFrame::m_pThis->GetRemaining(), count(2201));
    EXPECT_TRUE(HeroSoulArmsSkillFrame::m_pThis->IsWanted(HeroSoulArmsSkillFrame::m_pThis->GetDrawn()));
    tap(isShown(PopUp) ? PopUp : "HeroSoulArmsSkillAlertFrame", "#ButtonGo");
    EXPECT_TRUE(game.control(Screen, "#CanvasRightNormal")->isVisible()) << "it shows what was drawn";
}

// A book is used at once, without leaving the screen. Its skill waits there for the player's decision.
TEST_F(HeroArms, ABookBringsItsSkill) {
    constexpr const char* Screen = "HeroTalentFrame";
    constexpr int Book = 2711, Skill = 5;
    arm(25, 2);
    enter({Maren}, {{Book, 1}});
    HeroSoulArmsSkillFrame::m_pThis->Show(1, true);
    HeroSoulArmsSkillFrame::m_pThis->GoTab(HeroRerollFrame::Tab_Item);
    game.run(1);
    EXPECT_FALSE(game.control(Screen, "#List_2[0].CanvasCell1.Canvas.Image")->IsGray());
    EXPECT_TRUE(game.control(Screen, "#List_2[0].CanvasCell2.Canvas.Image")->IsGray()) << "this book isn't there";
    tap(Screen, "#List_2[0].CanvasCell1.CheckBox");
    tap(Screen, "#BtnItem");
    // Using the book asks for consent in a window of its own, with other paths than the payment
    // window.
    tap("AlertFrame", "CanvasMain.SubMitCanvas");
    EXPECT_EQ(HeroSoulArmsSkillFrame::m_pThis->GetDrawn(), Skill);
    EXPECT_TRUE(HeroSoulArmsSkillFrame::m_pThis->IsShow());
    EXPECT_FALSE(isShown("HeroMainFrame"));
}

TEST_F(HeroArms, AreActivatedAndRaised) {
    constexpr const char *Page = "HeroSoulArmsSubFrame", *Screen = "HeroSoulArmsUpgradeSubFrame";
    enter({Maren});
    // Taken before there is a soul arm, so that the difference shows exactly what its first level
    // gives.
    const u32 health = hero()->GetHpAdd(false);
    HeroMainFrame::m_pThis->Show(hero(), Refresh_SoulArms, MainTab_Basics);
    game.run(1);
    game.tap(Page, "#ButtonActivity");
    // The second touch comes before the first has had its effect. It must not send another
    // request.
    game.tap(Page, "#ButtonActivity");
    game.run(4);
    EXPECT_EQ(requests(Activate), 1);
    ASSERT_TRUE(arms());
    EXPECT_EQ(hero()->GetHpAdd(false), health + u32(StaticDB::GetSoulArmsLVInfo(1)->Hp));
    const int points = GetMainPlayer()->GetSoulArmsPoints();
    tap(Page, "#ButtonOpen");
    tap(Screen, "#ButtonSubmit");
    game.run(2);
    EXPECT_EQ(arms()->level, 2);
    // The step from level 1 to 2 costs what the entry of level 1 says.
    EXPECT_EQ(GetMainPlayer()->GetSoulArmsPoints(), points - StaticDB::GetSoulArmsLVInfo(1)->Cost);
}

TEST_F(HeroArms, TheSecondStageTakesAHeroAndBringsASkill) {
    constexpr const char* Screen = "HeroSoulArmsUpgradeSubFrame";
    arm(20, 1);
    // The second hero is there to be given up for the new stage, together with the five pieces of
    // iron.
    enter({Maren, Asleep}, {{Iron, 5}});
    HeroSoulArmsFrame::m_pThis->Show(hero(), SoulArms_LevelTab, true);
    game.run(1);
    // The button can't be touched until a hero has been chosen as the price.
    EXPECT_FALSE(game.control(Screen, "#ButtonSubmit")->IsTouchEnable());
    tap(Screen, "#CanvasItems.ItemNewCanvas2");
    tap("HeroChooseFrame", "#ListBox[0].CanvasCell2");  // the first cell is a card of the same hero
    tap("HeroChooseFrame", Ok);
    tap(Screen, "#ButtonSubmit");
    tap("AlertSimpleFrame", Ok);
    ASSERT_TRUE(isShown("SoulArmsPromotionEffectFrame"));
    EXPECT_TRUE(arms()->plus && arms()->skill);
    EXPECT_EQ(arms()->refineCount, StaticDB::GetSoulArmsBaseInfo(1)->AttributeNum);
    // The chosen hero is gone, and so is all the iron.
    EXPECT_FALSE(hero(2));
    EXPECT_EQ(count(Iron), 0);
}

TEST_F(HeroArms, LocksSayWhatPaysForTheRest) {
    enter({Maren});
    // With merit in the purse the dialog names one way to pay for the rest, without it another.
    // The price of 5 for the locks stands in both texts.
    for (const auto& [merit, text] : {std::pair(Plenty, 117743), {0, 117797}}) {
        SCOPED_TRACE(merit);
        sample::change(*game.server->player(), sample::Merit, merit - my<Player_Wealth>()->GetMeritWealth());
        game.run(0.2f);
        PayAlertFrame::m_pThis->DoPay(Pay_Credit, 5, PayAlert_RefineLocked, {0});
        EXPECT_EQ(game.text("PayAlertFrame", "CanvasMain.TipLabel"), FormatText(GetTextInfo(text), {5}));
        // The window must be closed before the next round asks it again.
        PayAlertFrame::m_pThis->CallbackClose();
    }
}

TEST_F(HeroArms, LockedAttributesStay) {
    constexpr const char* Screen = "HeroSoulArmsRefineSubFrame";
    arm(25, 2);
    enter({Maren});
    HeroSoulArmsFrame::m_pThis->Show(hero(), SoulArms_RefineTab, true);
    game.run(1);
    // A row shows two attributes, so these two locks and the first of the next row hold the first
    // three of the six places, which arm() filled with 1, 6 and 11.
    for (int i : {1, 2}) tap(Screen, "#ListBox[0].CanvasCell" + std::to_string(i) + ".ImageLock");
    tap(Screen, "#ListBox[1].CanvasCell1.ImageLock");
    tap(Screen, "#ButtonExchange1");
    tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    const std::array<u8, 6> attributes = arms()->refine;
    // The fourth attribute isn't compared, because a draw may bring anything there, even the same
    // one again.
    EXPECT_EQ((std::array{attributes[0], attributes[1], attributes[2]}), (std::array<u8, 3>{1, 6, 11}));
    // The three locks are paid in starlight and the draw itself in merit, so each purse is checked
    // by itself.
    EXPECT_EQ(GetMainPlayer()->GetCredit(), Plenty - StaticDB::GetSoulArmsLockCash(3));
    EXPECT_EQ(my<Player_Wealth>()->GetMeritWealth(), Plenty - StaticDB::GetSoulArmsRefineRules().FeatsRefresh);
}

// He shall see what he got before he pays again.
TEST_F(HeroArms, AttributesAreDrawnOnceASecond) {
    arm(25, 2);
    enter({Maren});
    HeroSoulArmsFrame::m_pThis->Show(hero(), SoulArms_RefineTab, true);
    game.run(1);
    // The touches come at 0, 0.4 and 0.8 seconds, all within the first second, so one request goes
    // out. By the next touch 1.2 seconds have gone by.
    for (int i = 0; i < 3; ++i) game.tap("HeroSoulArmsRefineSubFrame", "#ButtonExchange1", 0.4f);
    EXPECT_EQ(requests(3761), 1);
    tap("HeroSoulArmsRefineSubFrame", "#ButtonExchange1");
    if (isShown("AlertSimpleFrame")) tap("AlertSimpleFrame", Ok);  // asks whether to lose a precious attribute
    EXPECT_EQ(requests(3761), 2);
}

// The answer comes while another screen covers this one. This screen is up to date when it shows again.
TEST_F(HeroArms, AnAnswerIsFoundBehindAnotherScreen) {
    arm(25, 2);
    enter({Maren});
    HeroSoulArmsFrame::m_pThis->Show(hero(), SoulArms_RefineTab, true);
    game.run(1);
    // Holds back the answer until the other screen lies on top. It comes in during the second
    // after the silence ends.
    game.server->isSilent = true;
    tap("HeroSoulArmsRefineSubFrame", "#ButtonExchange1");
    HeroMainFrame::m_pThis->Show(hero(), Refresh_Skill, MainTab_Basics);
    game.run(0.5f);
    game.server->isSilent = false;
    game.run(1);
    EXPECT_EQ(requests(3761), 1);
    HeroMainFrame::m_pThis->Close(false);
    game.run(0.5f);
    EXPECT_TRUE(HeroSoulArmsRefineSubFrame::m_pThis->IsShow());
    // The screen must not come back in the middle of an effect for an answer that is long past, as
    // it would stay locked.
    EXPECT_FALSE(HeroSoulArmsRefineSubFrame::m_pThis->IsEffectPlaying());
}

// The player can tap on while the last level still glows.
TEST_F(HeroArms, RiseAsFastAsHeTaps) {
    constexpr const char* Screen = "HeroSoulArmsUpgradeSubFrame";
    arm(3, 1);
    enter({Maren});
    HeroSoulArmsFrame::m_pThis->Show(hero(), SoulArms_LevelTab, true);
    game.run(1);
    for (int level = 4; level <= 6; ++level) {
        game.tap(Screen, "#ButtonSubmit");
        // Waits for the new level but not for its glow, and taps again a tenth of a second later.
        // Three touches must lead from 3 to 6 with three requests.
        ASSERT_TRUE(game.runUntil([&] { return arms()->level == level; }));
        game.run(0.1f);
    }
    game.run(2);
    EXPECT_EQ(requests(3757), 3);
    // The screen must still take touches after the quick run.
    tap(Screen, "#ButtonInfo");
    EXPECT_TRUE(isShown("HeroSoulArmsInfoAlertFrame"));
}

TEST_F(HeroArms, ATapTooMuchBuysNoStepThatWasNotShown) {
    constexpr const char* Screen = "HeroSoulArmsUpgradeSubFrame";
    constexpr int LastOfStage = 39, Pieces = 100;
    // Level 39 is the last that is paid in points. The step after level 40 takes iron, so a hasty
    // second touch could spend something the player hasn't been asked for.
    arm(LastOfStage, 2);
    enter({Maren}, {{Iron, Pieces}});
    HeroSoulArmsFrame::m_pThis->Show(hero(), SoulArms_LevelTab, true);
    game.run(1);
    game.tap(Screen, "#ButtonSubmit");
    ASSERT_TRUE(game.runUntil([&] { return arms()->level == LastOfStage + 1; }));
    // Too short for the screen to show the new price, so the next touch must not buy anything.
    game.run(0.1f);
    tap(Screen, "#ButtonSubmit");
    EXPECT_EQ(count(Iron), Pieces);
    tap(Screen, "#ButtonSubmit");
    EXPECT_LT(count(Iron), Pieces) << "now he has seen the price";
}

TEST_F(HeroArms, ARefusedMeltingSetsTheForgeFree) {
    constexpr const char* Screen = "HeroRuneSmithingFrame";
    enter({Maren}, {{4301, 2}});
    // Replaces the server's answer to a melting with a refusal: a 1 in place of success. No runes
    // melt, and the forge must stop its effect all the same.
    game.server->answer(1567, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(1568, 13).set<u8>(12, 1));
    });
    HeroRuneSmithingFrame::m_pThis->ShowDecompose(true);
    game.run(1);
    tap(Screen, "#ListBoxRunes[0].CanvasCell1");
    tap(Screen, "#ButtonDecompose");
    game.run(1);
    EXPECT_EQ(requests(1567), 1);
    EXPECT_FALSE(HeroRuneSmithingFrame::m_pThis->IsEffectPlaying());
}

// The answers were lost with the line.
TEST_F(HeroArms, ASilentLineHidesNoRunesAndTalents) {
    constexpr int Rune = 4301, Put = 0, Keep = 1, Free = 2;
    enter({Maren}, {{Rune, 1}});
    // Answers now take longer than the line will last, so the client never gets them.
    sample::SlowLine::seconds = 60;
    // Sent directly and not through the screens, which would wait for each answer before the next
    // step.
    RequestUpgradePosy(1, 0, false, nullptr);
    RequestInlayHeroPosy(Put, 1, Rune, 1);
    // The first request draws a talent for free and the second one gives it to the hero.
    for (int mode : {Free, Keep}) RequestRefreshHeroTalent(1, mode);
    game.run(0.5f);
    // Read from the server's record: the server has done everything, and the client is the one
    // that doesn't know yet.
    const int talent = game.player()["heroes"][0]["talent"].asInt();
    ASSERT_GT(talent, 0);
    game.server->isSilent = true;
    outlastSilence(game);
    // After the new connection the client must learn of the talent and the rune without asking for
    // them again.
    EXPECT_TRUE(game.runUntil([&] { return hero()->talentId == talent && hero()->GetPosys()[0] == Rune; }));
    EXPECT_EQ(hero()->inscriptionLevel, 1);
}

// The screen of a hero's post tells which runes and soul arms the hero carries.
TEST_F(HeroArms, APostTellsOfRunesAndSoulArms) {
    constexpr const char* Post = "HeroNewSiteFrame";
    constexpr int House = 15;
    arm(25, 2);
    Json::Value& kept = game.player()["buildings"].append(Json::objectValue);
    kept["id"] = kept["base"] = House;
    // The post is held by the hero with id 1, who is Maren after enter().
    kept["level"] = kept["hero"] = 1;
    enter({Maren});
    // Level and rune are set in the client alone, as the screen just reads them from the hero.
    hero()->inscriptionLevel = 8;
    hero()->InlayPosyId(0, 4301);
    Building* house = GetMainPlayer()->GetBuilding(House);
    ASSERT_TRUE(house);
    HeroNewSiteFrame::m_pThis->Show(house, false);
    game.run(1);
    tap(Post, "#CanvasItems.CanvasItem4");
    EXPECT_TRUE(isShown("HeroRuneInfoAlertFrame"));
    tap("HeroRuneInfoAlertFrame", "CanvasBaseMain.ButtonClose");
    tap(Post, "#CanvasItems.CanvasItem5");
    EXPECT_TRUE(isShown("HeroSkillInfoAlertFrame"));
}

// After a refusal the screen can be used again.
TEST_F(HeroArms, ARefusalSetsTheScreenFree) {
    constexpr const char* Screen = "HeroSoulArmsUpgradeSubFrame";
    arm(3, 1);
    enter({Maren});
    HeroSoulArmsFrame::m_pThis->Show(hero(), SoulArms_LevelTab, true);
    game.run(1);
    // Answers each request for a level with a refusal and changes nothing in the record.
    game.server->answer(3757, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(3758, 38).set<u8>(36, 1));
    });
    tap(Screen, "#ButtonSubmit");
    tap(Screen, "#ButtonSubmit");
    // The second request proves the point: a screen that still waited for the first answer would
    // have swallowed the touch.
    EXPECT_EQ(requests(3757), 2);
    EXPECT_EQ(arms()->level, 3);
}
