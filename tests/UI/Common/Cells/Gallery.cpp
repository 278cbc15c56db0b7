// Pictures of every shared cell in its states. Cells for lists stand in lists.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ResourceBarCanvas.h"
#include "tests/support/Showroom.h"
#include "uitoolkit/D_ListBox_Binder.h"

using namespace engine;

namespace {

// Carries a function as the data of a list row, so each row can put its cell into a different
// state.
template <class Cell>
struct Fill {
    std::function<void(Cell&)> fill;
    // Functions can't be compared, so no two fills count as equal and none can be mistaken for
    // unchanged data.
    bool operator==(const Fill&) const { return false; }
};

class CellGallery : public testing::TestWithParam<Showroom::Window>, public D_Paths {
  public:
    // The list calls this with the canvas of a row. The cast is not checked, so Cell has to be the
    // class that the layout uses in the bound list.
    template <class Cell>
    void fill(D_Canvas& cell, Fill<Cell>& item) {
        item.fill(static_cast<Cell&>(cell));
    }

  protected:
    // Lookups by path go through the frame, so the test has to open it before it binds a list or
    // calls Get.
    D_Control* GetControl(std::string_view path) override { return m_frame->GetControl(path); }
    std::string _describe() const override { return "CellGallery"; }

    D_Frame* m_frame = nullptr;
    D_ListBox_Binder<Fill<D_ItemNewCanvas>> m_items;
    D_ListBox_Binder<Fill<D_HeroNewCanvas>> m_heroes;
};

// Makes a hero with its id and level in a single expression.
struct LevelledHero : Hero {
    LevelledHero(u16 id, int itsLevel) {
        SetBaseID(id);
        level = itsLevel;
    }
};

}  // namespace

TEST_P(CellGallery, ShowsEveryState) {
    Showroom room(GetParam());
    m_frame = room.open("CellsFrame.xml");

    using Item = D_ItemNewCanvas;
    // The list is tied to its control and to the fill method first. The data bound next then runs
    // through that method, row by row.
    m_items.Bind(this, "#Items", &CellGallery::fill<Item>);
    // Each entry sets one state. A lone number in braces is the amount, while ownedCount adds what
    // the player has, so 10 with 3 owned is a shortage.
    m_items.BindItemDatas({
        {[](Item& cell) { cell.SetItem(1, {25}); }},
        {[](Item& cell) { cell.SetItem(17, {.count = 10, .ownedCount = 3}); }},
        {[](Item& cell) { cell.SetItem(113, {0}); }},
        {[](Item& cell) { cell.SetItem(152, {1}); }},
        {[](Item& cell) { cell.SetItem(2, {3}), cell.ShowAsGetted(true); }},
        {[](Item& cell) { cell.SetItem(142), cell.ShowCountDown(); }},
        {[](Item& cell) { cell.SetRes(1, {.count = 25000, .ownedCount = 1200}), cell.Refresh(false); }},
        {[](Item& cell) {
            // Such a triple holds kind, id and amount. The cell has to translate it first: kind 10
            // with id 0 stands for resource 3.
            cell.SetTypeResInfoBig({10, 0, 300});
        }},
        {[](Item& cell) {
            // An amount of -1 means none. Runes 101 and 4103 take their pictures from different
            // folders, so both are here.
            cell.SetRune(101, 0, {-1, 3});
        }},
        {[](Item& cell) {
            cell.SetRune(4103, 1, {2, 0});
        }},
        {[](Item& cell) { cell.SetUnknowRune(0, 1); }},
        {[](Item& cell) { cell.SetEmptyRune(0); }},
        {[](Item& cell) { cell.SetHero(11); }},
        {[](Item& cell) { cell.SetHeroSoul(41, {.count = 30, .ownedCount = 12}); }},
        {[](Item& cell) { cell.SetHeroSkin(1); }},
        {[](Item& cell) { cell.SetPet(40001, {1}); }},
        {[](Item& cell) { cell.SetPet(40002), cell.ShowPetLevel(12); }},
        {[](Item& cell) { cell.SetPetEgg(3, {2}); }},
        {[](Item& cell) { cell.SetEquip(1001); }},
        {[](Item& cell) { cell.SetEquip(1003); }},
        {[](Item& cell) { cell.SetUnknowEquip(1, 2, 1); }},
        {[](Item& cell) { cell.SetHoly(1); }},
        {[](Item& cell) { cell.SetHoly(3), cell.ShowHolyStar(true, true); }},
        {[](Item& cell) { cell.SetHolyChip(2, {40}); }},
        {[](Item& cell) {
            cell.SetTypeResInfoBig({36, 2, 1});
        }},
        {[](Item& cell) { cell.SetMatchItem({.id = 1, .kind = ItemCell_PandoraStore}); }},
        {[](Item& cell) { cell.SetAvatar(3); }},
        {[](Item& cell) {
            cell.SetTypeResInfoBig({62, 12, 1});
        }},
        {[](Item& cell) {
            cell.SetTypeResInfoBig({61, 101, 1});
        }},
        {[](Item& cell) {
            cell.SetTypeResInfoBig({42, 0, 500});
        }},
    });

    // Static, because the functions below capture nothing and could not name local heroes
    // otherwise. It also keeps the heroes alive for cells that hold on to their addresses. The id
    // 40001 belongs to a pet, which shows a picture of another folder.
    static LevelledHero maren(14, 57), orrin(21, 1), ram(40001, 8);
    using Head = D_HeroNewCanvas;
    m_heroes.Bind(this, "#Heroes", &CellGallery::fill<Head>);
    // Heads of owned heroes come from Hero objects, and the others from the static tables or from
    // bare numbers. DelCount greys the head as taken.
    m_heroes.BindItemDatas({
        {[](Head& cell) { cell.SetHero(&maren), cell.ShowCamp2(true); }},
        {[](Head& cell) { cell.SetHero(&orrin, 3); }},
        {[](Head& cell) { cell.SetHero(&maren), cell.ShowSkill(true); }},
        {[](Head& cell) { cell.SetHero(&ram), cell.DelCount(); }},
        {[](Head& cell) { cell.SetHero(StaticDB::GetHeroInfo(41)); }},
        {[](Head& cell) { cell.SetHeroInfo(StaticDB::GetHeroInfo(31)); }},
        {[](Head& cell) { cell.SetSoldier(StaticDB::GetSoldierInfo(3), 25); }},
        {[](Head& cell) { cell.SetUnknown(3, 40, 4, 1, true); }},
        {[](Head& cell) { cell.SetHero(&maren), cell.ShowFateLevel(2); }},
    });

    auto &now = *Get<D_HeroPropertyListBox>("Main.Now.List"), &next = *Get<D_HeroPropertyListBox>("Main.Next.List");
    // The rows cover the ways to show a change: 214 with +30, a value with a suffix, MAX in place
    // of a next value, and a -1 that leaves the current value blank so that only 12 is seen.
    now.SetDatas({{.attr = Attr_Attack, .value = 214, .add = 30},
                  {.attr = Attr_HP, .value = 3200, .add = 450},
                  {.attr = Attr_Tenacity, .value = 5, .suffix = "%"},
                  {.attr = Attr_Critical, .value = 25, .next = T_HeroProperty::Maximum},
                  {.attr = Attr_Dodge, .value = -1, .next = 12}});
    // Compares level 57 with level 62, five levels on.
    next.SetLevelChangeDatas(&maren, 5, Attr_LevelIcon, 1);

    // No avatar at all is a state of its own, different from the unknown one below.
    Get<D_AvatarCanvas>("Main.Avatar1")->SetAvatar(nullptr);
    Get<D_AvatarCanvas>("Main.Avatar2")->SetAvatar(40002, 3);
    Get<D_AvatarCanvas>("Main.Avatar3")->SetUnknow();
    Get<D_AllianceFlagCanvas>("Main.Flag1")->SetFlag(1);
    Get<D_AllianceFlagCanvas>("Main.Flag2")->SetFlag(2);
    Get<D_AllianceFlagCanvas>("Main.Flag3")->SetFlag(4);
    Get<D_ResourceBarCanvas>("Main.Bar1")->SetData(Update_Money, true);
    Get<D_ResourceBarCanvas>("Main.Bar2")->SetData(Update_Credit, true);
    Get<D_ResourceBarCanvas>("Main.Bar3")->SetData(Update_HonorPoint);
}

// Each window runs the whole gallery, in the shapes 4:3, 20:9 and 16:9. The last value differs
// only for the Arabic window. The names become part of the test names, so they have to be unique
// and made of letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(Windows, CellGallery,
                         testing::Values(Showroom::Window{"tablet", 1024, 768, 2},
                                         Showroom::Window{"phone", 2400, 1080, 2},
                                         Showroom::Window{"arabic", 1920, 1080, 15}),
                         [](const auto& info) { return info.param.name; });
