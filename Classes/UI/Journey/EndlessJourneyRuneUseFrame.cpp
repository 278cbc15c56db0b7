/*
 * Lets the player put found runes on the heroes of the running battle. m_place and m_rune hold the
 * current choice: _chooseHero sets the place, repaints the heroes and rebuilds the list of runes,
 * while _chooseRune sets the rune and the state of the button. _wear sends the pair and goes
 * through _chooseHero again, so that the whole display follows the battle's data. The pause that
 * begins in _initData must end in _doClose.
 */
#include "Classes/UI/Journey/EndlessJourneyRuneUseFrame.h"

#include "Classes/DBC/StaticDB_EndlessRune.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Journey/JourneyRunes.h"
#include "Classes/UI/Towers/TowerHeroes.h"

static const EndlessTowerProcessor& battle() { return *EndlessTowerProcessor::Instance(); }
static const auto& fighters() { return TowerDefenseMainFrame::m_pThis->battle.GetFighters(); }
static int levelOf(int rune) { return my<Player_Journey>()->GetEndlessRuneLvById(rune); }
static int countOf(int rune) { return battle().GetRunes()[size_t(rune)]; }
// Rune 0 stands for a free place, so wears(hero, 0) tells whether the hero has room for another
// rune.
static bool wears(int hero, int rune) { return std::ranges::count(battle().GetHeroRunes(u16(hero)), rune) > 0; }

// The kinds of runes that the player has, the most frequent first.
static std::vector<int> heldRunes() {
    std::vector<int> runes;
    // Starts at 1 because 0 marks a free place.
    for (int rune = 1; rune < Player_Journey::Runes; ++rune)
        if (levelOf(rune)) runes.push_back(rune);
    // Runes with equal counts stay in the order of their numbers: counts of 2, 5 and 2 for runes
    // 1, 2 and 3 give 2, 1, 3. Kinds with a count of 0 stay in the list, at its end.
    std::ranges::stable_sort(runes, std::greater{}, countOf);
    return runes;
}

int EndlessJourneyRuneUseFrame::GetRuneNum() {
    int count = 0;
    for (int rune : heldRunes()) count += countOf(rune);
    return count;
}

void EndlessJourneyRuneUseFrame::_initUI() {
    m_runes.Bind(this, "#CanList.List", &EndlessJourneyRuneUseFrame::_fillRune);
    m_runes.OnClick(this, &EndlessJourneyRuneUseFrame::_chooseRune);
    ForEach("#CanvasHero%d", 0, TowerLineup::Full - 1, [this](D_Canvas& cell, int place) {
        cell.OnClick([this, place](D_Control*) { _chooseHero(size_t(place)); });
    });
    Click("#BtnUse", &EndlessJourneyRuneUseFrame::_wear);
}

void EndlessJourneyRuneUseFrame::_initData() {
    m_pause.Begin();
    m_rune = 0;
    const bool hasAny = !heldRunes().empty();
    Visible({{"#CanvasSelRune", hasAny}, {"#CanList", hasAny}, {"#CanvasEmpty", !hasAny}});
    _chooseHero(0);
}

void EndlessJourneyRuneUseFrame::_doClose() {
    FormBase2::_doClose();
    m_pause.End();
}

// There may be fewer fighters than places, so an index past the last one gives 0 instead of
// reading beyond the list.
int EndlessJourneyRuneUseFrame::_hero() const { return m_place < fighters().size() ? fighters()[m_place].hero : 0; }

// ---- heroes

void EndlessJourneyRuneUseFrame::_showHeroes() {
    ForEach("#CanvasHero%d", 0, TowerLineup::Full - 1, [this](D_Canvas& cell, int place) {
        // A place without a fighter, or with a hero that the table doesn't know, hides its cell.
        const auto* fighter = size_t(place) < fighters().size() ? &fighters()[size_t(place)] : nullptr;
        const T_TDHero* hero = fighter ? StaticDB::GetTDHeroDatas(fighter->hero) : nullptr;
        cell.setVisible(hero);
        if (!hero) return;
        const KqEffectCard stars = GetTowerStars(battle().GetCardInfo(), fighter->hero);
        ShowTowerHero(cell, *hero);
        cell.Get<D_ItemNewCanvas>("HeroNode")->SetHero(u16(GetTowerModel(*hero, stars)));
        cell.Text("LabelLv", "Lv %d", fighter->values[1]);
        ShowTowerStars(cell, "CanvasStar.ImageStar%d", 0, stars);
        cell.SetGray(stars.type != Card_Awakening);
        // Comes after SetGray, which covers the whole cell, so that the mark of the chosen hero
        // keeps its colour on a grey one.
        cell.Grey("ImgSel", false);
        cell.Visible("ImgSel", size_t(place) == m_place);
        ShowHeroRunes(cell, fighter->hero, true);
    });
}

void EndlessJourneyRuneUseFrame::_chooseHero(size_t place) {
    m_place = place;
    _showHeroes();
    // Only an awakened hero gets the button; for others, and for an empty place, the tip takes its
    // place.
    const bool isAwake = GetTowerStars(battle().GetCardInfo(), _hero()).type == Card_Awakening;
    Visible({{"#BtnUse", isAwake}, {"#LabelTip", !isAwake}});
    _listRunes(0);
}

// ---- runes

void EndlessJourneyRuneUseFrame::_listRunes(int select) { m_runes.BindAndSelect(heldRunes(), select); }

void EndlessJourneyRuneUseFrame::_fillRune(D_Canvas& cell, int rune) {
    const T_EndlessRune* info = StaticDB::GetEndlessRune(rune, levelOf(rune));
    if (!info) return;
    cell.Image("Icon", "icon/EndlessRune/" + info->Icon);
    cell.Grey("Icon", !countOf(rune));
    cell.Text("Label", "Lv %d", levelOf(rune));
    cell.Text("LabelCount", "(%d)", countOf(rune));
    cell.Visible("ImgUse", wears(_hero(), rune));
}

bool EndlessJourneyRuneUseFrame::_chooseRune(int rune) {
    constexpr int Wear = 182121, Worn = 182123;
    const T_EndlessRune* info = StaticDB::GetEndlessRune(rune, levelOf(rune));
    // Leaves before m_rune changes, so the earlier choice remains.
    if (!info) return false;
    m_rune = rune;
    TextId("#CanvasSelRune.LabelRuneName", info->NameID);
    TextId("#CanvasSelRune.LabelTip", info->TxtID, double(info->TxtNum));
    const bool isWorn = wears(_hero(), rune), isFull = !wears(_hero(), 0);
    // Worn appears only if the hero has this rune and another one is free. With a count of 0 the
    // label stays at Wear, but the button is disabled all the same.
    TextId("#BtnUse.Label", isWorn && countOf(rune) ? Worn : Wear);
    Enable("#BtnUse", countOf(rune) && !isWorn);
    // This changes only the look. Where the button is enabled, a click still reaches _wear, which
    // tells the player that no place is free.
    if (isFull) Grey("#BtnUse");
    return true;
}

// The rune goes to the hero's first free place.
void EndlessJourneyRuneUseFrame::_wear() {
    constexpr int NoPlace = 182122;
    constexpr u8 AnyPlace = 255;
    if (Refuse(!wears(_hero(), 0), NoPlace)) return;
    // If the request isn't accepted, neither the count nor the display is touched.
    if (!EndlessTowerInterface::Instance()->RequestWearRune(u8(_hero()), u8(m_rune), AnyPlace)) return;
    TowerDefenseMainFrame::m_pThis->battle.journey.UpdateRuneNum();
    _chooseHero(m_place);
}
