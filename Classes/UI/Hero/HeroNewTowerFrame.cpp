/*
 * Shows the heroes bound to a tower and what they have brought it, and sends each change as a
 * whole list of hero ids. A click on a listed hero appends him to the result of _boundHeroes, a
 * click on a place takes one out, and both pass the new list to _bind, which refuses while its
 * last request is pending. A place's number is an index into _boundHeroes, so drawing and clicking
 * must both use that list. Levels are read from HeroPostModes by the building's id, and their bars
 * start from 0 on opening and on browsing.
 */
#include "Classes/UI/Hero/HeroNewTowerFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/BuildingBindHeroExpLevel.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/Awaited.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/CellsWith.h"
#include "engine/Action.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_TimerImage.h"

constexpr int Places = 3, HighestLevel = 7;

// A negative group becomes 0 before the cast; as u8, -1 would turn into 255.
static u8 groupOf(const Building& tower) { return u8(std::max(BindGroupOf(tower.info->SubType), 0)); }

void HeroNewTowerFrame::_initUI() {
    _bindTabClick("#CanvasListBox.CanvasTabs", [this](D_Control* tab) {
        // The tab's tag is the quality that _isListed compares with, so it is set before the
        // refresh.
        m_quality = tab->getTag();
        Refresh(false);
    });
    for (D_Canvas* property : _properties())
        property->OnClick([this](D_Control* clicked) { _tellProperty(clicked->getTag()); });
    const std::vector<D_Canvas*> places = _places();
    for (size_t place = 0; place < places.size(); ++place)
        places[place]->OnClick([this, place](D_Control*) {
            std::vector<Hero*> heroes = _boundHeroes();
            // The list is read at the click, and a place beyond its end is empty and does nothing.
            // With heroes {12, 30}, place 0 leaves {30} to be sent and place 2 is ignored.
            if (place >= heroes.size()) return;
            heroes.erase(heroes.begin() + int(place));
            _bind(heroes);
        });
}

std::vector<D_Canvas*> HeroNewTowerFrame::_properties() {
    return CellsWith(*Get<D_Canvas>("#CanvasProperties"), "Progress");
}

std::vector<D_Canvas*> HeroNewTowerFrame::_places() {
    return CellsWith(*Get<D_Canvas>("#CanvasHeroes"), "HeroNewCanvas");
}

void HeroNewTowerFrame::_beginData() {
    m_quality = 0;
    // The bars are emptied before the base begins, so that a later drawing lets them run up from
    // 0.
    _emptyLevels();
    HeroPostFrame::_beginData();
    // The tab's handler sets m_quality from the tab's tag and refreshes the list.
    _triggerTabClick("#CanvasListBox.CanvasTabs.ButtonGreen");
    StepManager::m_pThis->CheckGuideByFormShow(Guide_HeroTower);
}

bool HeroNewTowerFrame::_isListed(const Hero& hero) {
    // Unlike at houses and totems, a hero who already serves anywhere isn't listed; he is taken
    // off by a click on his place.
    return hero.siteType == Site_None && hero.info->Quality == m_quality;
}

bool HeroNewTowerFrame::_isSameKind(const Building& other) { return other.info && IsTower(*other.info); }

// ---- heroes at the tower

std::vector<Hero*> HeroNewTowerFrame::_boundHeroes() const {
    std::vector<Hero*> heroes;
    // Ids without a hero of the player and heroes who are stationed are skipped, and the others
    // move up. Bound ids 12, 15 and 30 with 15 stationed fill places 0 and 1.
    for (int id : HeroPostModes::Get().bound(m_building->id))
        if (Hero* hero = GetMainPlayer()->GetHeroById(id); hero && hero->siteType != Site_Stationed)
            heroes.push_back(hero);
    return heroes;
}

bool HeroNewTowerFrame::_bind(const std::vector<Hero*>& heroes) {
    const D_Control* list = GetControl("#CanvasListBox");
    // The list control stands for the request. While it still waits for an answer, nothing is
    // sent, because a new list made from the old state could undo the pending change.
    if (Awaited::IsBy(list)) return false;
    // The object needs its name: it has to live until bind has been called, and a nameless one
    // would end at once.
    const Awaited asks(list);
    std::vector<u32> ids;
    for (const Hero* hero : heroes) ids.push_back(u32(hero->id));
    HeroPostModes::Get().bind(*m_building, ids);
    return true;
}

void HeroNewTowerFrame::_clickHero(Hero& hero) {
    constexpr int Serves = 2080;
    std::vector<Hero*> heroes = _boundHeroes();
    // A full tower ignores the click; a hero has to be taken off first.
    if (heroes.size() >= Places) return;
    heroes.push_back(&hero);
    // The message appears only if the request has really gone out.
    if (_bind(heroes)) ShowMsg(Serves);
}

static void fillHead(D_Canvas& cell, Hero& hero) {
    constexpr engine::Color Colors[] = {{119, 236, 43}, {107, 222, 251}, {255, 123, 244}};
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(&hero, int(BindExpOf(hero)));
    // The three colours belong to qualities 0 to 2. For a higher one the number keeps the colour
    // it has.
    if (hero.info->Quality < std::size(Colors)) head->SetTopNumColor(Colors[hero.info->Quality]);
    head->ShowTalent(true);
}

void HeroNewTowerFrame::_fillHero(D_Canvas& cell, Hero& hero) { fillHead(cell, hero); }

// ---- what the heroes add to the tower

const BuildingBindHeroExpLevel* HeroNewTowerFrame::_property(int quality) const {
    const auto* levels = HeroPostModes::Get().levels(m_building->id);
    // There is no property if the tower has no levels at all or none for this quality, so callers
    // check for null. The pointer leads into the container held by HeroPostModes, so it is used at
    // once and not kept.
    if (!levels) return nullptr;
    const auto found = std::ranges::find(*levels, quality, &BuildingBindHeroExpLevel::type2);
    return found == levels->end() ? nullptr : &*found;
}

// The level is a bar, or in some layouts a ring.
static void showLevel(D_Canvas& property, int level) {
    constexpr float Seconds = 0.3f;
    // Whole numbers are rounded down: level 2 gives 200 / 7 = 28 and level 3 gives 42. Levels
    // above 7 are capped at 100.
    const int percent = std::min(level, HighestLevel) * 100 / HighestLevel;
    if (auto* ring = dynamic_cast<D_TimerImage*>(property.GetControl("Progress")))
        return ring->SetProgressValue(percent, Seconds);
    auto* bar = property.Get<D_ProgressEx>("Progress");
    bar->SetMaximum(100);
    // A run that is still going has to stop first, or two actions would set the same bar in turn.
    bar->stopAllActions();
    // The start value is read once, here. From 28 to 42 the bar stands at 28 + 7 = 35 when half
    // the time has passed.
    bar->runAction(engine::act::during(Seconds, [bar, percent, from = bar->GetCurrentValue()](float progress) {
        bar->SetContentValue(from + int(float(percent - from) * progress));
    }));
}

void HeroNewTowerFrame::_emptyLevels() {
    for (D_Canvas* property : _properties()) {
        D_Control* level = property->GetControl("Progress");
        // An action left running would write its own value over the 0 in its next step.
        level->stopAllActions();
        if (auto* ring = dynamic_cast<D_TimerImage*>(level)) ring->setPercentage(0);
        if (auto* bar = dynamic_cast<D_ProgressEx*>(level)) bar->SetContentValue(0);
    }
}

void HeroNewTowerFrame::_browse(int step) {
    // Emptying comes first, so the next tower's levels don't start from those of the former one.
    _emptyLevels();
    HeroPostFrame::_browse(step);
}

void HeroNewTowerFrame::_refreshPost() {
    _showBuilding(0.5f);
    TextId("#LabelTitle", m_building->info->NameId);
    const u8 group = groupOf(*m_building);
    for (D_Canvas* cell : _properties()) {
        const int quality = cell->getTag();
        const BuildingBindHeroExpLevel* property = _property(quality);
        // Without a property or its level row the level is 0, and the search for the next level
        // starts from there.
        const int level = property && property->info ? property->info->Lvl : 0;
        const auto* next = StaticDB::GetBuildingBindHeroLevelInfoNext(group, u8(quality), u8(level));
        cell->Image("Image", "ui/res/heroTower/ball_%d_%d.png", group, quality);
        // The right number is what the next level requires; it is 0 if no next level is found.
        cell->Text("Label", "%d/%d", property ? property->exp : 0, next ? next->Exp : 0);
        showLevel(*cell, level);
        if (D_Control* ground = cell->GetControl("ImageNumBg")) ground->setVisible(IsArial());
    }
    const std::vector<Hero*> heroes = _boundHeroes();
    const std::vector<D_Canvas*> places = _places();
    for (size_t place = 0; place < places.size(); ++place) {
        places[place]->Visible("HeroNewCanvas", place < heroes.size());
        // Places beyond the bound heroes have their heads hidden and aren't filled.
        if (place < heroes.size()) fillHead(*places[place], *heroes[place]);
    }
}

void HeroNewTowerFrame::_tellProperty(int quality) {
    constexpr int Property = 34145, Gives = 34147;
    const BuildingBindHeroExpLevel* property = _property(quality);
    const auto* level = property ? property->info : nullptr;
    const auto* first = StaticDB::GetBuildingBindHeroLevelInfoNext(groupOf(*m_building), u8(quality), 0);
    // Past this check, first can't be null when level is, and the texts below rely on that.
    if (!level && !first) return;
    const char* present = level ? GetTextInfo(level->TextId) : GetTextInfo(Phrase::NothingYet);
    // With a level reached, its row also names the text for what comes next, in NameId. At level 0
    // the first level's own text takes that part.
    const char* next = level ? GetTextInfo(level->NameId) : GetTextInfo(first->TextId);
    AlertSimpleDescFrame::m_pThis->Show(
        Phrase::Notice, FormatText("%s(Lv %d)\n%s\n\n%s\n%s",
                                   {GetTextInfo(Property), level ? level->Lvl : 0, present, GetTextInfo(Gives), next}));
}
