// The heroes who defend the Ramparts: ten at most, and no two forms of the same hero.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/HeroHead.h"
#include "Classes/UI/Hero/HeroNewPreferenceFrame.h"
#include "Classes/UI/Ramparts/TowerDefenceFrame.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_Control.h"

// Tied to the layout: _refreshSelected walks two lines of five cells, so a larger number needs
// more cells there.
constexpr size_t Room = 10;

// A reference to the stored list itself: assigning to it changes the local data in place.
static std::vector<i32>& saved() { return UserLocalData::s_pInstance->GetHeroIds(ULD_TD_HERO); }

static bool canFight(const Hero* hero) { return hero && hero->IsFreeToFight(); }

// Ids without a hero, or whose hero isn't free to fight, are dropped, so the result can be shorter
// than ids. The order is kept.
static std::vector<Hero*> heroesOf(const std::vector<i32>& ids) {
    std::vector<Hero*> heroes;
    for (i32 id : ids)
        if (Hero* hero = GetMainPlayer()->GetHeroById(id); canFight(hero)) heroes.push_back(hero);
    return heroes;
}

// Forms of one hero share the same Mark. A chosen hero also matches himself, so a caller who means
// other forms must first rule out that he is chosen.
static bool hasFormOf(const std::vector<i32>& chosen, const Hero& hero) {
    return std::ranges::any_of(heroesOf(chosen),
                               [&](const Hero* other) { return other->info->Mark == hero.info->Mark; });
}

void TowerDefenceFrame::_initHeroes() {
    Click("#CanvasStart", &TowerDefenceFrame::_start);
    Click("#CanvasAllUp", &TowerDefenceFrame::_selectAll);
    if (GetControl("#ButtonSetup")) Click("#ButtonSetup", [] { HeroNewPreferenceFrame::m_pThis->Show(0, true); });
    m_group.Bind(this, "#PreferBtn", "#PreferList.List", [this] { _listHeroes(); });
    m_heroes.Bind(this, "#HeroListBox", &TowerDefenceFrame::_fillHero);
    m_heroes.OnUpdate(this, &TowerDefenceFrame::_updateHero);
    m_heroes.OnClick(this, &TowerDefenceFrame::_clickHero);
}

void TowerDefenceFrame::_setText() {
    TextId("#CanvasStart.Label", 21);
    TextId("#CanvasAllUp.Label", 160394);
}

// Going through heroesOf drops saved heroes who can't fight now; the next save then stores the
// shorter list.
void TowerDefenceFrame::_loadHeroes() {
    m_chosen.clear();
    for (const Hero* hero : heroesOf(saved())) m_chosen.push_back(hero->id);
}

void TowerDefenceFrame::_saveBattleHeros() {
    if (saved() == m_chosen) return;
    saved() = m_chosen;
    UserLocalData::s_pInstance->bChanged[ULD_TD_HERO] = true;
    UserLocalData::s_pInstance->FlushData(ULD_TD_HERO);
}

void TowerDefenceFrame::_listHeroes() {
    m_heroes.BindItemDatas(m_group.GetHeroes());
    _refreshSelected();
}

void TowerDefenceFrame::_fillHero(D_Canvas& cell, Hero* hero) {
    if (D_HeroNewCanvas* head = ShowHeroHead(cell, hero)) head->ShowTalent(true);
}

void TowerDefenceFrame::_updateHero(D_Canvas& cell, Hero* hero) {
    const bool isChosen = std::ranges::count(m_chosen, hero->id);
    cell.Visible("selectedImg", isChosen);
    D_Control* head = cell.GetControl("HeroNewCanvas");
    // A chosen hero stays lit and can be tapped, as a tap is what removes him. Just the other
    // forms of chosen heroes turn grey.
    const bool isTaken = !isChosen && hasFormOf(m_chosen, *hero);
    (head ? head : &cell)->SetGray(isTaken);
    cell.SetTouchEnable(!isTaken);
}

void TowerDefenceFrame::_refreshSelected() {
    std::vector<Hero*> heroes = heroesOf(m_chosen);
    Text("#HeroLabel", "(%d/%d)", m_chosen.size(), Room);
    Enable("#CanvasStart", !heroes.empty());
    const auto isLeft = [this](const Hero* hero) { return !hasFormOf(m_chosen, *hero); };
    // The button needs both a free place and a listed hero with no form chosen yet; otherwise a
    // tap could add nobody.
    Enable("#CanvasAllUp", heroes.size() < Room && std::ranges::any_of(m_heroes.GetItems(), isLeft));
    BattleScreen::ShowProtectorOf(*this, heroes, "#CanvasProtector");
    constexpr int Columns = 5;
    // The first number in the name runs along the five, the second counts the lines: place 7 gives
    // 7 % 5 + 1 = 3 and 7 / 5 + 1 = 2, so RowCanvs_3.HeroCanvs_2.
    for (int place = 0; place < int(Room); ++place) {
        auto* cell = Get<D_Canvas>(
            FormatText("#SelectedListBox.RowCanvs_%d.HeroCanvs_%d", {place % Columns + 1, place / Columns + 1}));
        Hero* hero = place < int(heroes.size()) ? heroes[size_t(place)] : nullptr;
        cell->Visible("BkImg", !hero);
        if (D_Control* number = cell->GetControl("NumLabel")) number->setVisible(!hero);
        ShowHeroHead(*cell, hero);
        // An emptied cell keeps the click handler of the hero who stood there, so its touch has to
        // be switched off.
        cell->SetTouchEnable(hero);
        if (hero) cell->OnClick([=, this](D_Control*) { _clickHero(hero); });
    }
    // One choice can change other cells too, since further forms of that hero turn grey or light
    // up again; hence the whole list is updated.
    for (int i = 0; i < m_heroes.Count(); ++i) m_heroes.UpdateItemCell(m_heroes.GetCellByIndex(i));
}

// A second tap on a hero removes him.
void TowerDefenceFrame::_clickHero(Hero* hero) {
    // std::erase returns how many ids it removed; 0 means that the hero wasn't chosen, so he is to
    // be added. Another form of a chosen hero is turned down silently, a full group with a
    // message.
    if (!std::erase(m_chosen, hero->id)) {
        if (hasFormOf(m_chosen, *hero) || Refuse(m_chosen.size() >= Room, Phrase::NoRoomForMore)) return;
        m_chosen.push_back(hero->id);
    }
    _refreshSelected();
}

// Takes ten further heroes, and tells of each for whom there is no room.
void TowerDefenceFrame::_selectAll() {
    std::vector<Hero*> others = m_heroes.GetItems();
    std::set<u16> marks;
    // The set lets the first hero of each Mark pass and drops later forms, so the order of the
    // list decides which form is taken.
    std::erase_if(
        others, [&](const Hero* hero) { return hasFormOf(m_chosen, *hero) || !marks.insert(hero->info->Mark).second; });
    // Limits the messages as well as the heroes: with 4 chosen and 12 others, 10 remain, of whom 6
    // are added and 4 refused.
    others.resize(std::min(others.size(), Room));
    for (const Hero* hero : others)
        if (!Refuse(m_chosen.size() >= Room, Phrase::NoRoomForMore)) m_chosen.push_back(hero->id);
    _refreshSelected();
}

void TowerDefenceFrame::_start() {
    const Player_GameSystem* mode = Player_GameSystem::m_pThis;
    if (Refuse(!mode->IsTDActive(), Phrase::NothingGoesOn) || m_difficulty < 0) return;
    // The attack below is handed the stage's entry but no heroes, so the current choice is stored
    // before it.
    _saveBattleHeros();
    my<Player_ModeBattles>()->AttackTDBattle(mode->GetTDEntry(m_difficulty));
}
