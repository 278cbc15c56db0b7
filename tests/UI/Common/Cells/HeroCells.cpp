// Heads of heroes, and the lists of their attributes.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Common/PropertyTip.h"
#include "tests/support/CellUi.h"
#include "uitoolkit/D_Image.h"

using namespace engine;

namespace {

struct HeroCell : CellUi<D_HeroNewCanvas> {
    HeroCell() : CellUi("HeroNewCanvas.xml") {}
    // The path has to name an image, because the cast yields null for other controls.
    std::string picture(std::string_view path) { return dynamic_cast<D_Image*>(part(path))->GetImageName(); }
};

struct PropertyList : CellUi<D_HeroPropertyListBox> {
    // The default width is narrow on purpose: it has no room for an attribute's name beside two
    // values.
    PropertyList(int width = 260) : CellUi("HeroPropertyListBox.xml", "", width, 300) {}
    std::string row(int index, const char* label) {
        return text(FormatText("CanvasContent.CanvasCell%d.%s", {index, label}));
    }
    bool hasArrow(int index) { return part(FormatText("CanvasContent.CanvasCell%d.ImageArrow", {index}))->isVisible(); }
};

}  // namespace

TEST(HeroCell, ShowsAHero) {
    HeroCell ui;
    Hero hero;
    hero.SetBaseID(14);
    hero.level = 57;
    // The second argument is the number after the plus sign. A zero leaves the label empty instead
    // of showing +0.
    ui->SetHero(&hero, 3);
    EXPECT_EQ(ui.picture("ImageHero"), "icon/heronew/maren_s.png");
    EXPECT_EQ(ui.picture("CanvasStar.ImageStar"), "ui/res/common/star02.png");
    EXPECT_EQ(ui.text("CanvasStar.LabelStar"), "4");
    EXPECT_EQ(ui.text("LabelBottom"), "Lv.57");
    EXPECT_EQ(ui.text("CanvasTop.Label"), "+3");
    ui->SetHero(&hero, 0);
    EXPECT_EQ(ui.text("CanvasTop.Label"), "");

    hero.SetBaseID(40001);
    ui->SetHero(&hero);
    EXPECT_EQ(ui.picture("ImageHero"), "icon/pet/ram_s.png");
    // The cast picks the overload for owned heroes. A bare nullptr would fit the one for table
    // entries just as well.
    ui->SetHero(static_cast<Hero*>(nullptr));
    EXPECT_FALSE(ui->isVisible());
}

TEST(HeroCell, ShowsWhoIsNotOwned) {
    HeroCell ui;
    ui->SetHero(StaticDB::GetHeroInfo(41));
    // An entry of the table has no level, so the label stays empty.
    EXPECT_EQ(ui.text("LabelBottom"), "");
    ui->ShowSkill(true);
    EXPECT_TRUE(ui.part("CanvasTalent")->isVisible());
    // The first argument, 9, leads to quality picture 6, and the zeros leave stars and level
    // blank.
    ui->SetUnknown(9, 0, 0, 1, false);
    EXPECT_EQ(ui.picture("ImageQuality"), "ui/res/common/head_bk2_6.png");
    EXPECT_EQ(ui.picture("ImageFrame"), "ui/res/common/head_bk2_3a.png");
    EXPECT_EQ(ui.text("CanvasStar.LabelStar") + ui.text("LabelBottom"), "");
    // Filled again after the unknown head, to see that the stars come back.
    ui->SetHero(StaticDB::GetHeroInfo(41));
    EXPECT_NE(ui.text("CanvasStar.LabelStar"), "");
    // Zero soldiers are an amount and show as x0, while -1 means that there is none to show.
    ui->SetSoldier(StaticDB::GetSoldierInfo(3), 0);
    EXPECT_EQ(ui.picture("ImageHero"), "ui/res/soldiernew/soldier3_s.png");
    EXPECT_EQ(ui.text("LabelBottom"), "x0");
    ui->SetSoldier(StaticDB::GetSoldierInfo(3), -1);
    EXPECT_EQ(ui.text("LabelBottom"), "");
}

// The cell holds one hero to take. DelCount takes it and greys the picture, a second DelCount
// fails, and AddCount works only when something was taken.
TEST(HeroCell, IsTakenAndGivenBack) {
    HeroCell ui;
    EXPECT_FALSE(ui->AddCount());
    EXPECT_TRUE(ui->DelCount());
    EXPECT_TRUE(ui.part("ImageHero")->IsGray());
    EXPECT_FALSE(ui->DelCount());
    EXPECT_TRUE(ui->AddCount());
    EXPECT_FALSE(ui.part("ImageHero")->IsGray());
}

TEST(PropertyIcon, ExplainsItselfWhilePressed) {
    CellUi<D_PropertyCanvas> ui("PropertyIconCanvas.xml", "", 30, 30);
    // Reads the label only while it can be seen, so an empty result means that no tip is open,
    // whatever text the label still holds.
    const auto tip = [] {
        auto* label = dynamic_cast<D_Label*>(PropertyTip::m_pThis->GetControl("#TipCanvas.LabelTip"));
        return label && label->IsVisibleEx() ? label->GetText() : "";
    };
    const Point middle = ui.middle(&ui.cell());
    // Setting the icon alone gives no tip, so pressing has to show nothing.
    ui->SetPropertyIcon(Attr_Attack);
    ui.press(middle);
    EXPECT_EQ(tip(), "");
    ui.lift();
    ui->SetPropertyTip(Attr_HP);
    ui.press(middle);
    EXPECT_EQ(tip(), "Health");
    ui.lift();
    EXPECT_EQ(tip(), "");
}

TEST(PropertyList, ShowsValuesAndTheirChanges) {
    PropertyList ui;
    // With 100 and 120 side by side the name is dropped, and hiding the current value makes room
    // for it again. A next value equal to the current one, like 5 and 5, shows neither number nor
    // arrow.
    struct {
        T_HeroProperty row;
        bool hideCurrent;
        const char *value, *next;
        bool arrow;
        const char* name;  // where there is room
    } const cases[] = {
        {{.attr = Attr_Attack, .value = 100, .next = 120}, false, "100", "120", true, ""},
        {{.attr = Attr_Attack, .value = 100, .next = 120}, true, "", "120", true, "Attack"},
        {{.attr = Attr_HP, .value = 100, .add = 15}, false, "100", "+15", true, ""},
        {{.attr = Attr_Tenacity, .value = 5, .next = 5, .suffix = "%"}, false, "5%", "", false, "Tenacity"},
        {{.attr = Attr_HP, .value = 9, .next = T_HeroProperty::Maximum}, false, "9", "MAX", false, ""},
        {{.attr = Attr_HP, .value = -1, .add = 7, .prefix = "x"}, false, "", "x7", true, "Health"},
    };
    // One list serves all cases, so anything left over from the row before would show up here.
    for (const auto& [row, hideCurrent, value, next, arrow, name] : cases) {
        ui->SetDatas({row}, {.hideCurrent = hideCurrent});
        EXPECT_EQ(ui.row(0, "Label"), value);
        EXPECT_EQ(ui.row(0, "LabelUp"), next);
        EXPECT_EQ(ui.hasArrow(0), arrow) << value << next;
        EXPECT_EQ(ui.row(0, "LabelName"), name);
    }
    PropertyList wide(900);
    wide->SetDatas({cases[0].row}, {});
    EXPECT_EQ(wide.row(0, "LabelName"), "Attack");
}

TEST(PropertyList, GrowsWithItsRows) {
    PropertyList ui;
    const int height = ui.part("CanvasCell")->_height();
    // With a parity of 1 the rows with an odd index get the background, so row 0 has none and row
    // 1 has one.
    ui->SetBuildDatas({{.valueText = "a", .nextText = "b"}, {.valueText = "c", .nextText = "d"}},
                      {.stripeParity = 1, .resize = true});
    EXPECT_EQ(ui->_height(), 2 * height);
    // y grows upwards, so of two rows the first sits one row's height above the bottom.
    EXPECT_EQ(ui.part("CanvasContent.CanvasCell0")->getPositionY(), height) << "the first row is on top";
    EXPECT_FALSE(ui.part("CanvasContent.CanvasCell0.ImageBg")->isVisible());
    EXPECT_TRUE(ui.part("CanvasContent.CanvasCell1.ImageBg")->isVisible());
    ui->RefreshCellData(1, {.valueText = "e"});
    EXPECT_EQ(ui.row(1, "Label"), "e");
    ui->SetDatas(std::vector<T_HeroProperty>(), {.resize = true});
    // An empty list shrinks to a height of 1, not 0.
    EXPECT_EQ(ui->_height(), 1);
}

TEST(PropertyList, ForetellsAHerosLevels) {
    PropertyList ui;
    Hero hero;
    hero.SetBaseID(14);
    hero.level = 10;
    ui->SetLevelChangeDatas(&hero, 5, Attr_LevelIcon, 0);
    EXPECT_EQ(dynamic_cast<D_Canvas*>(ui.part("CanvasContent"))->GetControls().size(), 10u);
    // Both labels joined: level 10 and, five levels on, 15.
    EXPECT_EQ(ui.row(0, "Label") + ui.row(0, "LabelUp"), "1015");
    // Each level adds the hero's growth once, so the two values have to differ by five times that
    // number.
    EXPECT_EQ(std::stoi(ui.row(1, "LabelUp")) - std::stoi(ui.row(1, "Label")), 5 * hero.info->Attack_Grow);
    EXPECT_EQ(std::stoi(ui.row(2, "LabelUp")) - std::stoi(ui.row(2, "Label")), 5 * hero.info->HP_Grow);
    EXPECT_EQ(ui.row(5, "LabelUp"), "");
}
