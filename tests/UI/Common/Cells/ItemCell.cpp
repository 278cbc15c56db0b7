/*
 * Checks the cell that shows an item, resource, hero, pet, rune or other reward, and the rows that
 * D_Frame::Rewards builds from such cells. A test fills the cell through one of its setters, then
 * reads the stored kind, id and amounts, the labels and pictures, or the screen that a tap opens.
 * Reward lists number their kinds differently, so several tests check how each list is translated
 * into the cell's own kinds. The cell is refilled again and again, as lists do, so what one
 * filling leaves behind for the next is checked as well.
 */
#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/NetCenter/PetHandler.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Reward/TipPopFrame.h"
#include "tests/support/CellUi.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

using namespace engine;

namespace {

struct ItemCell : CellUi<D_ItemNewCanvas> {
    // The attributes go into the layout's tag. Tests that tap the cell pass a Touch attribute
    // here.
    explicit ItemCell(const std::string& attributes = "") : CellUi("ItemNewCanvas.xml", attributes) {}
    std::string picture(std::string_view path) { return dynamic_cast<D_Image*>(part(path))->GetImageName(); }
    bool shows(std::string_view path) { return part(path)->IsVisibleEx(); }

    // The name of the window that a tap on the cell opens, or tries to open.
    std::string opened() {
        // Throws away earlier log lines, so only those caused by the tap are counted.
        logged();
        tap("Cell");
        std::string screens;
        for (const std::string& line : logged()) screens += line;
        // Looks only at screens that already exist, so asking does not create any. Each one found
        // is closed, so the next tap starts with none open.
        for (const auto& [name, screen] : Screens::All())
            if (BaseFrame* shown = Screens::Existing(name); shown && shown->IsShow()) {
                screens += name;
                shown->Close(false);
            }
        // Holds log lines as well as names, so callers search it for a name or compare it with an
        // empty string.
        return screens;
    }
};

}  // namespace

TEST(ItemCell, IsAnEmptyBoxUntilItIsFilled) {
    ItemCell ui;
    for (const char* part : {"ImageAdd", "ImagePart", "CanvasTop", "CanvasRune", "CanvasHolyParts", "LabelNum2"})
        EXPECT_FALSE(ui.shows(part)) << part;
    EXPECT_TRUE(ui.shows("ImageQuality"));
}

TEST(ItemCell, ShowsAmounts) {
    ItemCell ui;
    // Owning enough, or an unknown -1, shows only the need. A shortage shows both numbers, in two
    // labels when split and in one otherwise. In one label 25000 becomes 25.0K, while 12345 stands
    // in full. A need of 0 greys the icon, and -1 shows nothing.
    struct {
        int count, owned;
        bool split;
        const char *needed, *held;
        bool grey;
    } const cases[] = {
        {5, 8, true, "5", "", false},          {10, 3, true, "/10", "3", false},
        {10, 3, false, "3/10", "", false},     {0, -1, true, "0", "", true},
        {-1, -1, true, "", "", false},         {25000, 1200, false, "1200/25.0K", "", false},
        {12345, -1, true, "12345", "", false}, {2001, 2000, true, "/2001", "2000", false},
    };
    for (const auto& [count, owned, split, needed, held, grey] : cases) {
        // Filled anew for each case, so the grey of one case can't reach the next.
        ui->SetItem(1);
        ui->Refresh(count, owned, split);
        EXPECT_EQ(ui.text("LabelNum"), needed);
        EXPECT_EQ(ui.text("LabelNum2"), held) << needed;
        EXPECT_EQ(ui.part("ImageIcon")->IsGray(), grey) << needed;
    }
}

TEST(ItemCell, TheTwoAmountsReadAsOne) {
    ItemCell ui;
    ui->SetItem(1, {.count = 10, .ownedCount = 3});
    auto &needed = ui.get<D_Label>("Cell.LabelNum"), &held = ui.get<D_Label>("Cell.LabelNum2");
    // The needed amount ends at the right edge of its label, so its slash begins a text's width
    // before that edge. For a label at 40, 60 wide, with a text of 24, that is 76. The owned
    // amount has to end there, within a pixel.
    const float slash = needed.getPositionX() + needed._width() - needed.getFontContentSize().width;
    EXPECT_NEAR(held.getPositionX() + held.getFontContentSize().width, slash, 1);
}

TEST(ItemCell, AmountsStayWithinTheirBounds) {
    ItemCell ui;
    ui->SetItem(1, {5});
    // AddNum returns the change that it really made. From 5, adding 3 changes nothing, taking 4
    // leaves 1, taking 10 more removes only that 1, and the largest int brings back just 5.
    EXPECT_EQ(ui->AddNum(3), 0) << "no more than were there at first";
    EXPECT_EQ(ui->AddNum(-4), -4);
    EXPECT_EQ(ui->AddNum(-10), -1);
    EXPECT_EQ(ui->AddNum(INT_MAX), 5);
    // Without an amount at the start there is no upper bound, so the whole number is accepted.
    ui->SetItem(1);
    EXPECT_EQ(ui->AddNum(INT_MAX), INT_MAX) << "from -1, which is none";
}

TEST(ItemCell, TellsRewardsApart) {
    ItemCell ui;
    // Gives the player 7 cards of pet 40001, the owned amount that the pet's case below expects.
    MSG_RESP_UPDATE_PETINFO update{};
    update.pet.id = 40001;
    update.pet.cards = 7;
    update.pet.level = 3;
    GetMainPlayer()->Server_RespUpdatePetInfo(&update);
    // An owned amount of 0 means that the player has none, while -1 means that it isn't told. Some
    // ids change on the way: kind 40 with id 7 becomes 40007, and kind 39 with id 2 becomes
    // resource 226. The kind 500 becomes a resource numbered after itself, and its id 9 is
    // dropped.
    struct {
        TypeResInfoBig reward;
        i32 kind;
        u32 id;
        i32 owned;
    } const cases[] = {
        {{0, 0, 100}, ItemCell_Res, 0, -1},    {{0, 1, 100}, ItemCell_Res, 1, 0},
        {{5, 1, 2}, ItemCell_Item, 1, 0},      {{5, 4103, 2}, ItemCell_Posy, 4103, -1},
        {{5, 101, 2}, ItemCell_Posy, 101, -1}, {{10, 0, 5}, ItemCell_Res, 3, 0},
        {{12, 11, 1}, ItemCell_Hero, 11, -1},  {{13, 40001, 1}, ItemCell_Pet, 40001, 7},
        {{39, 2, 5}, ItemCell_Res, 226, 0},    {{40, 7, 1}, ItemCell_TDHero, 40007, -1},
        {{48, 0, 1}, ItemCell_Res, 193, -1},   {{62, 12, 1}, ItemCell_DreamLandTreasure, 12, -1},
        {{500, 9, 1}, ItemCell_Res, 500, -1},
    };
    for (const auto& [reward, kind, id, owned] : cases) {
        const T_ItemCustomData data = D_ItemNewCanvas::ConvertTypeResInfoBig2ItemCustomData(reward);
        EXPECT_EQ(data.kind, kind) << reward.kind;
        EXPECT_EQ(data.id, id) << reward.kind;
        EXPECT_EQ(data.ownedCount, owned) << reward.kind;
        EXPECT_EQ(data.count, reward.amount);
    }
}

// Gifts and other lists of rewards have numbers of their own for each kind.
TEST(ItemCell, ShowsEveryListOfRewards) {
    ItemCell ui;
    const auto shown = [&] { return std::pair(ui->GetItemData().kind, ui->GetItemData().id); };
    ui->SetRewardResInfo({9, 2, 1});
    // The casts give both pairs the same types.
    EXPECT_EQ(shown(), std::pair(i32(ItemCell_Item), 2u));
    // Here 5 stands for a resource, whereas in the reward triples above it stands for an item.
    ui->SetRewardResInfo({5, 0, 1});
    EXPECT_EQ(shown(), std::pair(i32(ItemCell_Res), 6u));
    ui->SetACRewardInfo({3, 11, 11});
    EXPECT_EQ(shown(), std::pair(i32(ItemCell_HeroSoul), 11u));
    // A gift has its kind in the fourth place. Kind 5 makes 11 a hero, and kind 4 below ignores
    // the 999 and always means resource 5.
    ui->SetGiftItem({11, 2, 0, 5});
    EXPECT_EQ(shown(), std::pair(i32(ItemCell_Hero), 11u));
    ui->SetGiftItem({999, 50, 0, 4});
    EXPECT_EQ(shown(), std::pair(i32(ItemCell_Res), 5u)) << "of a resource the kind says all";
    // Starts from the resource of the step before, which has to remain after a kind that nobody
    // knows.
    ui->SetGiftItem({999, 50, 0, 99});
    EXPECT_EQ(shown(), std::pair(i32(ItemCell_Res), 5u)) << "an unknown gift changes nothing";
}

TEST(ItemCell, RunesFindTheirPictures) {
    ItemCell ui;
    // SetItem sees from the id that this is a rune. The reward conversion files the same 4103
    // under ItemCell_Posy.
    ui->SetItem(4103, {-1, -1, 0});
    EXPECT_EQ(ui.picture("ImageIcon"), "icon/Runes/11.png");
    EXPECT_EQ(ui->GetItemData().kind, ItemCell_Rune);
    EXPECT_EQ(ui.text("CanvasRune.LabelLevel"), "3");
    EXPECT_EQ(ui->GetItemData().count, 3) << "what the next level takes";
    ui->SetItem(101);
    EXPECT_EQ(ui.picture("ImageIcon"), "icon/Posy/1.png");
    EXPECT_EQ(ui.picture("CanvasRune.ImageSubLevel"), "ui/res/hero/posy_pos_1.png");
    // Comes right after a filled rune, so the old level has to be cleared.
    ui->SetEmptyRune(0);
    EXPECT_EQ(ui.picture("ImageIcon"), "ui/res/HeroNew/spar_06.png");
    EXPECT_EQ(ui.text("CanvasRune.LabelLevel"), "");
}

TEST(ItemCell, HidesWhatItsTablesLack) {
    ItemCell ui;
    for (i32 kind : {ItemCell_Item, ItemCell_Res, ItemCell_Hero, ItemCell_HeroSkin, ItemCell_HeroSoul,
                     ItemCell_PandoraStore, ItemCell_PandoraDice}) {
        // Each kind starts from a visible cell, not from the hidden one that the round before
        // left.
        ui->SetItem(1);
        ui->SetMatchItem({.id = 9999, .kind = kind});
        EXPECT_FALSE(ui->isVisible()) << kind;
    }
    // These kinds stay visible although no entry 9999 is found, each with the same picture.
    for (i32 kind : {ItemCell_Pet, ItemCell_Equip, ItemCell_Holy, ItemCell_Avatar, ItemCell_TDHero, ItemCell_Kinds}) {
        ui->SetItem(1);
        ui->SetMatchItem({.id = 9999, .kind = kind});
        EXPECT_TRUE(ui->isVisible()) << kind;
        EXPECT_EQ(ui.picture("ImageIcon"), "icon/bag/purse1.png") << kind;
    }
}

TEST(ItemCell, ATapTellsWhatItIs) {
    ItemCell ui(R"(Touch="1")");
    struct {
        T_ItemCustomData data;
        const char* screen;
    } const cases[] = {
        {{.id = 1}, "ItemInfoPopFrame"},
        {{.id = 1, .kind = ItemCell_Res}, "MainUIResTipInfoPopFrame"},
        {{.id = 11, .kind = ItemCell_HeroSoul}, "TipPopFrame"},
        {{.id = 1001, .kind = ItemCell_Equip}, "EquipInfoFrame"},
        {{.id = 1, .kind = ItemCell_Holy}, "HolyInfoPopFrame"},
        {{.id = 1, .kind = ItemCell_PetEgg}, ""},
    };
    for (const auto& [data, screen] : cases) {
        ui->SetMatchItem(data);
        const std::string opened = ui.opened();
        // Where a screen is expected, its name only has to occur among the log lines. Where none
        // is, the tap must leave no trace at all, not even in the log.
        EXPECT_TRUE(*screen ? opened.find(screen) != opened.npos : opened.empty()) << screen << ": " << opened;
    }
    // Checked before the tap, so the check after it proves that the tap created the hero screen,
    // whether or not it stayed open.
    EXPECT_FALSE(HeroMainFrame::m_pThis.existing());
    ui->SetMatchItem({.id = 11, .kind = ItemCell_Hero});
    ui.opened();
    EXPECT_TRUE(HeroMainFrame::m_pThis.existing());
    // This kind has nothing to explain, so the cell turns touches off by itself.
    ui->SetMatchItem({.id = 1, .kind = ItemCell_ForgeDrawing});
    EXPECT_FALSE(ui->IsTouchEnable());
}

TEST(ItemCell, AsksItsScreenFirst) {
    ItemCell ui(R"(Touch="1")");
    int calls = 0;
    bool handles = true;
    // Counts the call and then returns true, which tells the cell that the tap has been dealt
    // with.
    const auto callback = [&](D_Control*) { return ++calls, handles; };

    // With false the screen is asked only about a shortage. An amount without an owned one counts
    // as enough, so the usual window opens and calls stays at 0.
    ui->SetCallback(callback, false);
    ui->SetItem(1, {10});
    EXPECT_NE(ui.opened(), "") << "enough is owned";
    // Short by 7, so the callback gets the tap, and its true keeps any window from opening.
    ui->SetItem(1, {.count = 10, .ownedCount = 3});
    EXPECT_EQ(ui.opened(), "");
    EXPECT_EQ(calls, 1);

    // With true the screen is asked even when nothing is short.
    ui->SetCallback(callback, true);
    ui->SetItem(2, {10});
    ui.opened();
    EXPECT_EQ(calls, 2);

    // Has to hold although SetItem runs again afterwards, since lists refill their cells.
    ui->SetClickEnabled(false);
    ui->SetItem(2, {10});
    ui.opened();
    EXPECT_EQ(calls, 2) << "it stays deaf when it is filled anew";
}

TEST(ItemCell, OffersTheShopForWhatIsShort) {
    ItemCell ui(R"(Touch="1")");
    // Item 17 is sold and 7 are missing, so the cell shows the plus and a tap leads to the shop.
    // With nothing missing the same item opens its description.
    ui->SetItem(17, {.count = 10, .ownedCount = 3});
    EXPECT_TRUE(ui.shows("ImageAdd"));
    EXPECT_NE(ui.opened().find("ItemEntranceFrame"), std::string::npos);
    ui->SetItem(17, {10});
    EXPECT_NE(ui.opened().find("ItemInfoPopFrame"), std::string::npos);
    ui->SetItem(1, {.count = 10, .ownedCount = 3});
    EXPECT_FALSE(ui.shows("ImageAdd")) << "not for sale";
}

TEST(ItemCell, ThePlusSignInvitesToGetMore) {
    ItemCell ui(R"(Touch="1")");
    // A callback alone makes the plus appear: item 1 isn't for sale, and without a callback it
    // would show none.
    ui->SetCallback([](D_Control*) { return true; }, false);
    ui->SetItem(1, {.count = 10, .ownedCount = 3});
    EXPECT_TRUE(ui.shows("ImageAdd"));
    // Owning exactly the needed 10 is no shortage.
    ui->SetItem(1, {.count = 10, .ownedCount = 10});
    EXPECT_FALSE(ui.shows("ImageAdd"));
    ui->SetRes(1, {.count = 10, .ownedCount = 3});
    EXPECT_FALSE(ui.shows("ImageAdd")) << "resources have places of their own";
}

TEST(ItemCell, CountsDownUntilTheItemExpires) {
    constexpr u16 Candle = 142;
    constexpr int Expiry = 180000;
    ItemCell ui;
    Player* player = my<Player>();
    // A day has 86400 seconds, so one day and one second remain and the label reads 1d00h. With
    // exactly 86400 left the last day begins and the colour changes.
    player->SetServerTimeLong(Expiry - 86401);
    ui->SetItem(Candle);
    ui->ShowCountDown();
    EXPECT_EQ(ui.text("LabelCD"), "1d00h");
    const engine::Color usual = ui.get<D_Label>("Cell.LabelCD").GetColor();
    player->SetServerTimeLong(Expiry - 86400);
    // The label follows the clock only as frames pass, so some have to run after each change of
    // time.
    ui.frames(20);
    EXPECT_NE(ui.get<D_Label>("Cell.LabelCD").GetColor(), usual) << "the last day";
    // The very second of expiry already counts as expired.
    player->SetServerTimeLong(Expiry);
    ui.frames(20);
    EXPECT_EQ(ui.text("LabelCD"), "Expired");
    ui->SetItem(1);
    EXPECT_EQ(ui.text("LabelCD"), "");
    ui->ShowCountDown();
    EXPECT_EQ(ui.text("LabelCD"), "") << "other items don't expire";
    player->SetServerTimeLong(0);
}

// A list makes its rows by copying one cell. Each copy has to explain its own content.
TEST(ItemCell, StandsInLists) {
    CellUi<D_ItemNewCanvas> ui("ItemNewCanvas.xml");
    // The row's template holds one cell, which the list copies for each Append.
    ui.show(R"(<ListBox Name="List" W="110" H="300"><Template Name="Row" W="110" H="100">
        <Custom Name="Item" W="100" H="100" Touch="1" File="ItemNewCanvas.xml"/></Template></ListBox>)");
    auto& list = ui.get<D_ListBox>("List");
    list.Append();
    list.Append();
    const auto cell = [&](int row) { return list.Data(row)->Get<D_ItemNewCanvas>("Item"); };
    cell(0)->SetItem(1);
    cell(1)->SetHeroSoul(11);
    // Lets the list lay out its rows, so that the taps land on them.
    ui.frames(2);
    ui.logged();
    // The second row is tapped first. A copy that still answered for another cell would open the
    // wrong window.
    ui.tap(cell(1));
    EXPECT_TRUE(TipPopFrame::m_pThis->IsShow());
    TipPopFrame::m_pThis->Close(false);
    ui.tap(cell(0));
    EXPECT_TRUE(ItemInfoPopFrame::m_pThis->IsShow());
    EXPECT_EQ(cell(0)->GetItemData().kind, ItemCell_Item);

    // A clone starts with empty data, although the cell it was copied from holds item 1.
    const Ptr<D_Control> copy = cell(0)->Clone();
    EXPECT_EQ(dynamic_cast<D_ItemNewCanvas&>(*copy).GetItemData(), T_ItemCustomData());
}

// Each row has room for two rewards.
TEST(Rewards, StandWhereTheLayoutHasPlaces) {
    // The places start out hidden, so Rewards has to show the ones that it fills.
    const auto place = [](const char* name, int x, int y) {
        return FormatText(R"(<Custom Name="%s" X="%d" Y="%d" W="100" H="100" Visible="0" File="ItemNewCanvas.xml"/>)",
                          {name, x, y});
    };
    // In one line only the first place counts, and the second cell follows at 0 + 100 + 10 = 110,
    // not at 200. Places on different heights keep their own positions. On a ground the row starts
    // at 0, not at 30. With only a ground the second stands at 220, which fits a square as tall as
    // the row, 210, plus the gap.
    struct {
        const char* name;
        std::string row;
        engine::Point first, second;
    } const cases[] = {
        {"one line", place("A", 0, 5) + place("B", 200, 5), {0, 5}, {110, 5}},
        {"two lines", place("A", 40, 110) + place("B", 60, 0), {40, 110}, {60, 0}},
        {"on a ground", R"(<Image Name="Ground" W="500" H="100"/>)" + place("A", 30, 0), {0, 0}, {110, 0}},
        {"only a ground", R"(<Image Name="Ground" W="500" H="100"/>)", {0, 0}, {220, 0}},
    };
    CellUi<D_ItemNewCanvas> ui("ItemNewCanvas.xml");
    for (const auto& [name, row, first, second] : cases) {
        D_Frame& frame = ui.show(R"(<Canvas Name="Row" W="500" H="210">)" + row + "</Canvas>");
        frame.Rewards("Row", {{5, 1, 10}, {5, 1, 20}}, {.gap = 10});
        std::vector<D_ItemNewCanvas*> cells;
        // The ground is a child of the row too, so only the cells are picked out.
        for (D_Control* control : frame.Get<D_Canvas>("Row")->GetControls())
            if (auto* cell = dynamic_cast<D_ItemNewCanvas*>(control)) cells.push_back(cell);
        ASSERT_EQ(cells.size(), 2u) << name;
        EXPECT_EQ(cells[0]->getPosition(), first) << name;
        EXPECT_EQ(cells[1]->getPosition(), second) << name;
        EXPECT_EQ(cells[1]->GetItemData().count, 20) << name;
        // The layout asks for no touch, yet the cells that Rewards fills have to explain
        // themselves.
        ui.tap(cells[1]);
        EXPECT_TRUE(ItemInfoPopFrame::m_pThis->IsShow()) << name;
        ItemInfoPopFrame::m_pThis->Close(false);
    }
}

TEST(Rewards, FillARowOfCells) {
    CellUi<D_ItemNewCanvas> ui("ItemNewCanvas.xml");
    D_Frame& frame = ui.show(R"(
        <Canvas Name="Row" W="500" H="100"><Custom Name="Item1" W="100" H="100" File="ItemNewCanvas.xml"/></Canvas>)");
    auto& row = ui.get<D_Canvas>("Row");
    // Cells that aren't needed stay in the row but are hidden, so only visible ones count.
    const auto places = [&] {
        std::vector<float> at;
        for (D_Control* cell : row.GetControls())
            if (cell->isVisible()) at.push_back(cell->getPositionX());
        return at;
    };
    // The layout has only Item1. The other two are made in its likeness and named on from there,
    // so the second is found as Item2.
    frame.Rewards("Row", {{5, 1, 10}, {10, 0, 300}, {12, 11, 1}}, {.gap = 10});
    EXPECT_EQ(places(), (std::vector<float>{0, 110, 220}));
    EXPECT_EQ(ui.get<D_ItemNewCanvas>("Row.Item2").GetItemData().count, 300);
    // Two cells of 100 fill 200 of the 500, so 150 stay free on each side. The third cell of the
    // call before has to vanish.
    frame.Rewards("Row", {{5, 1, 10}, {10, 0, 300}}, {.centred = true});
    EXPECT_EQ(places(), (std::vector<float>{150, 250}));
    frame.Rewards("Row", {});
    EXPECT_TRUE(places().empty());
}

// The places of other layouts: pictures for each kind of reward, or an empty row and a pattern beside it.
TEST(Rewards, StandInTheDrawingsOfAnyLayout) {
    CellUi<D_ItemNewCanvas> ui("ItemNewCanvas.xml");
    // Ends with the closing tag of a canvas whose opening tag is added where it is used, so each
    // use can have its own name and position.
    const std::string place =
        R"(<Image Name="Icon" X="10" Y="30" W="60" H="60"/><Canvas Name="PetCanvas" W="60" H="60"/>
           <Image Name="ResIcon" W="60" H="60"/><Image Name="EggIcon" W="60" H="60"/>
           <Canvas Name="ItemCanvas" W="60" H="60"/><Canvas Name="HeroCanvs" W="60" H="60"/>
           <Label Name="NumPlus" W="40" H="20"/>
                                 <Label Name="Num" W="80" H="20"/><Canvas Name="Btn" W="9" H="9"/></Canvas>)";
    D_Frame& frame = ui.show(R"(<Canvas Name="Task" W="500" H="100"><Label Name="Title" W="9" H="9"/>
        <Canvas Name="Item_1" W="80" H="100">)" +
                             place + R"(<Canvas Name="Item_2" X="90" W="80" H="100">)" + place + R"(</Canvas>
        <Canvas Name="Page" Y="200" W="500" H="100"><Canvas Name="Row" W="500" H="90"/>
            <Canvas Name="ItemMode" W="90" H="90"><Custom Name="ItemNewCanvas" W="70" H="70" File="ItemNewCanvas.xml"/></Canvas></Canvas>
        <Canvas Name="Plain" Y="400" W="500" H="90"/>)");
    // The pattern counts from 1. A single reward fills Item_1, and Item_2, left without one, has
    // to be hidden.
    frame.Rewards("Task.Item_%d", {{5, 1, 10}});
    auto& item = *frame.Get<D_ItemNewCanvas>("Task.Item_1");
    EXPECT_EQ(item.GetItemData().count, 10);
    EXPECT_EQ(Rect(item.getPosition(), item.getContentSize()), Rect(10, 30, 60, 60)) << "where the picture was";
    EXPECT_GT(frame.Get("Task.Item_1.Btn")->getZ(), item.getZ()) << "what follows the picture stays above it";
    // All that the drawing used for a picture or a number gives way to the cell, while the button
    // stays.
    for (const char* part : {"Icon", "PetCanvas", "ResIcon", "EggIcon", "ItemCanvas", "HeroCanvs", "Num", "NumPlus"})
        EXPECT_FALSE(frame.Get(std::string("Task.Item_1.") + part)->isVisible()) << part;
    EXPECT_TRUE(frame.Get("Task.Item_1.Btn")->isVisible());
    EXPECT_FALSE(frame.Get("Task.Item_2")->isVisible());
    ui.tap(&item);
    EXPECT_TRUE(ItemInfoPopFrame::m_pThis->IsShow());
    ItemInfoPopFrame::m_pThis->Close(false);

    // The first row has a pattern beside it and the second has none. Both have to end up with two
    // places.
    for (const char* row : {"Page.Row", "Plain"}) {
        frame.Rewards(row, {{5, 1, 10}, {5, 1, 20}});
        const auto& places = frame.Get<D_Canvas>(row)->GetControls();
        ASSERT_EQ(places.size(), 2u) << row;
        // The cell may stand inside a canvas copied from the pattern, so ItemIn fetches it from
        // the place.
        EXPECT_EQ(ItemIn(dynamic_cast<D_Canvas&>(*places[1])).GetItemData().count, 20) << row;
    }
    // The pattern is only a model for the places and must not be seen itself.
    EXPECT_FALSE(frame.Get("Page.ItemMode")->isVisible());
}
