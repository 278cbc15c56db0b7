/*
 * Draws cards into canvases and supplies the lists and attribute rows that card screens share.
 * Fill and ShowSign use only the static card, while ShowLevel and ShowProgress also need the
 * player's level and copies. Lists work by index: CardsOf returns a filtered, sorted vector, and
 * EachCell numbers the cells so that a caller can match cell n to element n. AttributesOf picks
 * ofUnit for heroes and soldiers and ofSpell for the rest. Nothing is kept between calls, so every
 * canvas has to be filled again when its card changes.
 */
#include "Classes/UI/CardBattle/CardCell.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/DBC/StaticDB_Unearthly.h"
#include "engine/Action.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_UI.h"

namespace act = engine::act;

// ---- a card

void CardCell::ShowSign(D_Canvas& cell, const T_UnearthlyCard& card) {
    // Both signs are set on each call because a canvas may have shown another card before; a card
    // with neither soldier nor hero shows no sign.
    cell.Visible({{"C1", card.soldier}, {"C2", card.hero}});
    if (card.soldier) cell.Image("C1.Img", "ui/res/soldier/attack_type_%d.png", card.soldier->Attack_Type);
    if (card.hero) cell.Image("C2", "ui/res/Protector/icon_%d.png", card.hero->Race);
}

void CardCell::Fill(D_Canvas& cell, const T_UnearthlyCard& card) {
    cell.Image("Icon", card.GetIconSmall());
    cell.Image("Bkg", "ui/res/Unearthly/c_b%d.png", card.Quality);
    if (cell.GetControl("Num")) cell.Text("Num", "%d", card.Cost);
    ShowSign(cell, card);
}

void CardCell::ShowLevel(D_Canvas& cell, const T_Unearthly_CardData& card) {
    cell.Text("Lvl", "Lv%d", int(card.info.level));
    cell.Image("LImg", "ui/res/Unearthly/c_bt%d.png", card.card->Quality);
}

void CardCell::SetGrey(D_Canvas& cell, bool grey) {
    for (const char* part : {"Bkg", "Icon", "AImg", "LImg", "C1", "C2"}) cell.Grey(part, grey);
}

bool CardCell::ShowProgress(D_Canvas& block, const T_Unearthly_CardData& card, const char* text) {
    enum { Some = 1, Enough, Complete };
    const T_UnearthlyCardLvlInfo* levels = StaticDB::GetUnearthlyCardLvlInfo(card.card->Quality);
    const T_UnearthlyCardLvl* next = StaticDB::GetUnearthlyCardLvl(card.card->Quality, u8(card.info.level + 1));
    // A quality without level data counts as complete, which also keeps levels from being read
    // when it is null.
    const bool isComplete = !levels || card.info.level >= levels->GetMaxLevel();
    const u32 copies = card.info.copies;
    int percent = 100;
    if (isComplete) {
        block.TextId(text, Phrase::Maximum);
    } else if (next) {
        // 7 copies of 20 give 35. Division rounds down, so 199 of 200 stay at 99 and only a full
        // count reaches 100. The product is 64 bits wide so that a large count can't overflow, and
        // a Num of 0 gives 0 instead of a division by zero.
        percent = next->Num ? int(std::min<u64>(u64(copies) * 100 / next->Num, 100)) : 0;
        block.Text(text, "%d/%d", copies, next->Num);
    } else {
        block.Text(text, "%d", copies);
    }
    const bool isEnough = !isComplete && percent == 100;
    auto* bar = block.Get<D_ProgressEx>("Pro");
    const int look = isComplete ? Complete : isEnough ? Enough : Some;
    bar->SetContentImage(Img_File, FormatText("ui/res/Unearthly/c_p%d.png", {look}));
    bar->SetContentValue(percent);
    D_Control* up = block.Get("Up");
    // The pulse below runs forever, so the one from an earlier call must be stopped and its scale
    // undone before the arrow is shown or hidden.
    up->stopAllActions();
    up->setScale(1);
    up->setVisible(isEnough);
    if (isEnough) up->runAction(act::forever(act::sequence({act::scaleTo(0.5f, 0.8f), act::scaleTo(0.5f, 1)})));
    return isEnough;
}

// ---- lists

void CardCell::ShowTabs(D_Paths& screen, int chosen) {
    constexpr float Raised = 6;
    screen.ForEach("#Tab_%d", CardTab_All, CardTab_Spells, [&](D_Canvas& tab, int n) {
        const bool isChosen = n == chosen;
        tab.Visible({{"a1", isChosen}, {"a2", !isChosen}});
        tab.Get("a3")->setPositionY(isChosen ? Raised * D_UI::m_pThis->GetFixedScale() : 0);
        tab.Image("a3", "ui/res/Unearthly/bs_a%d%s.png", n, isChosen ? "s" : "");
    });
}

// Tabs after CardTab_All lie one above the card types: type 1 belongs to tab 2, CardTab_Heroes.
bool CardCell::IsInTab(const T_UnearthlyCard& card, int tab) { return tab == CardTab_All || tab == card.Type + 1; }

std::vector<T_Unearthly_CardData> CardCell::CardsOf(int tab) {
    std::vector<T_Unearthly_CardData> cards = Player_Unearthly::m_pThis->GetCards();
    std::erase_if(cards, [&](const T_Unearthly_CardData& card) { return !IsInTab(*card.card, tab); });
    // Minus signs put high quality first and then high level, so quality 4 at level 2 comes before
    // quality 3 at level 9. The ID settles ties and keeps the order the same from call to call.
    std::ranges::sort(cards, {}, [](const T_Unearthly_CardData& card) {
        return std::tuple(-card.card->Quality, -int(card.info.level), card.card->ID);
    });
    return cards;
}

// n runs on across rows and also counts the spare cells of the last row, so fill must check it
// against the size of its data.
void CardCell::EachCell(D_ListBox& list, const std::function<void(D_Canvas& cell, size_t n)>& fill) {
    size_t n = 0;
    for (int row = 0; row < list.Count(); ++row)
        for (D_Canvas* cell : CanvasesIn(list.Data(row))) fill(*cell, n++);
}

// ---- attributes of a card

using CardCell::Attribute;

// A float such as 0.29 is stored slightly too small, and cutting 28.999999 to an int would give
// 28; the small addition yields 29.
static int percentOf(float part) { return int((part + 0.00001) * 100); }

static std::vector<Attribute> ofUnit(int attack, int hp, int attackSpeed, int moveSpeed) {
    return {{"ui/res/soldier/Attack.png", 1007, 400, attack},
            {"ui/res/soldier/HP.png", 1001, 4000, hp},
            {"ui/res/soldier/ATK_SPD.png", 34033, 1800, attackSpeed},
            {"ui/res/soldier/MOV_SPD.png", 60208, 300, moveSpeed}};
}

static std::vector<Attribute> ofSpell(const T_MagicInfo& magic, const T_MagicLvlInfo& level) {
    const std::map<int, Attribute> all{
        {1, {"ui/res/soldier/Attack.png", 34022, 200, level.FixedAssault}},
        {2, {"ui/res/Unearthly/i_a1.png", 34021, 30, percentOf(level.Assault), true}},
        {3, {"ui/res/soldier/HP.png", 34024, 180, level.FixedBlood}},
        {4, {"ui/res/Unearthly/i_a2.png", 34023, 100, percentOf(level.RestorationBlood), true}},
        {5, {"ui/res/soldier/Attack.png", 34028, 5000, level.FixedBuildAssault}},
        {9, {"ui/res/soldier/MOV_SPD.png", 34034, 100, percentOf(level.AddMove), true}},
        {10, {"ui/res/soldier/Attack.png", 34025, 400, percentOf(level.AddAttack), true}},
        {12, {"ui/res/Unearthly/i_a3.png", 34036, 10, level.MagicTime}},
        {16, {"ui/res/Unearthly/i_a3.png", 34036, 10, level.MagicTime}},
        {18, {"ui/res/Unearthly/i_a4.png", 34038, 15, level.Num}},
    };
    // The order comes from magic.Display, not from the map, and kinds without an entry are left
    // out. Rows are copied because the map ends with this call.
    std::vector<Attribute> shown;
    for (int kind : magic.Display)
        if (const Attribute* attribute = all.contains(kind) ? &all.at(kind) : nullptr) shown.push_back(*attribute);
    return shown;
}

// Heroes grow by a formula from level 1: attack 100 with growth 10 gives 140 at level 5. Soldiers
// and spells need a table row for the level. Without it, a soldier shows 0 attack and health but
// keeps its speeds, and a spell has no rows.
std::vector<Attribute> CardCell::AttributesOf(const T_UnearthlyCard& card, int level) {
    if (const T_HeroInfo* hero = card.hero)
        return ofUnit(hero->Attack + (level - 1) * hero->Attack_Grow, hero->HP + (level - 1) * hero->HP_Grow,
                      hero->Attack_Speed, hero->Move_Speed);
    if (card.soldier) {
        const T_SoldierLvlInfo* worth = StaticDB::GetSoldierLvlInfo(card.soldier->Id, u8(level));
        return ofUnit(worth ? worth->Attack : 0, worth ? worth->HP : 0, card.soldier->Attack_Speed,
                      card.soldier->Move_Speed);
    }
    const T_MagicLvlInfo* worth = card.magic ? StaticDB::GetMagicLvlInfo(u16(card.Dispose), u8(level)) : nullptr;
    return worth ? ofSpell(*card.magic, *worth) : std::vector<Attribute>();
}
