/*
 * Runs the choice of heroes for several modes, with a row of Kinds for the fixed settings and the
 * registered Rules for what the button does. Show notes the kind and value, _beginData copies the
 * row into the base's fields, and the base then reads the stored ids through
 * _prepareListBoxSelectedDatas. The button checks, saves, closes and begins, in an order that
 * depends on the kind.
 */
#include "Classes/UI/Hero/HeroTeamSettingForm.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_Canvas.h"

namespace {

struct Kind {
    E_UserLocalDataType id;
    int places, button;  // button: id of its text
    bool onePerMark = true, compares = false;
    bool asksFirst = false;  // if the battle can't begin, nothing is saved
};

constexpr int Save = 34246, Fight = 34923;
constexpr Kind Kinds[] = {
    {ULD_CLEAN_HERO, 6, 34551},
    {ULD_BOSS_HERO, 6, Save, true, true},
    {ULD_WORLD_BOSS_HERO, 6, Fight},
    {ULD_LEAGUE_HERO, 15, Fight, false, false, true},
    {ULD_CAMP_BOSS_HERO, 6, Save, true, true},
    {ULD_TD_HERO, 10, Fight, true, false, true},
    {ULD_EMS_BOSS_HERO, 6, Save, true, true},
};

// The map is created on first use, because HeroPickMode objects are static in other files and the
// order in which files initialize theirs isn't fixed.
std::map<E_UserLocalDataType, HeroPickMode::Rules>& rules() {
    static std::map<E_UserLocalDataType, HeroPickMode::Rules> rules;
    return rules;
}

}  // namespace

// emplace keeps the first rules if a kind is registered twice. The `::` is needed because the
// parameter hides the function.
HeroPickMode::HeroPickMode(E_UserLocalDataType kind, Rules rules) { ::rules().emplace(kind, std::move(rules)); }

void HeroTeamSettingForm::Show(E_UserLocalDataType kind, int value, bool animated) {
    // _beginData uses the found row without a check, so a kind without one must not get past here.
    if (!std::ranges::count(Kinds, kind, &Kind::id)) return;
    m_kind = kind;
    m_value = value;
    HeroTeamSettingBaseForm::Show(animated);
}

void HeroTeamSettingForm::DoRequestInstanceClean() {
    if (m_kind != ULD_CLEAN_HERO) return;
    Close(false);
    rules()[m_kind].begin(m_value);
}

void HeroTeamSettingForm::_beginData() {
    const Kind& kind = *std::ranges::find(Kinds, m_kind, &Kind::id);
    m_places = kind.places;
    m_onePerMark = kind.onePerMark;
    m_compares = kind.compares;
    _setButtonBattleText(kind.button);
    HeroTeamSettingBaseForm::_beginData();
}

std::vector<i32>& HeroTeamSettingForm::_stored() { return UserLocalData::s_pInstance->GetHeroIds(m_kind); }

void HeroTeamSettingForm::_prepareListBoxSelectedDatas(std::vector<Hero*>& heroes) {
    // Stored ids are read only the first time; later they would bring back heroes whom the player
    // has just removed.
    _prepareDatas(heroes, m_initialized ? nullptr : &_stored());
    std::erase_if(heroes, [this](Hero* hero) { return _refusal(hero); });
}

void HeroTeamSettingForm::_saveHeroes() {
    if (!_isSelectedChanged()) return;
    // A reference to the stored list itself, so it is rewritten in place, with the ids in rising
    // order.
    std::vector<i32>& ids = _stored();
    ids.clear();
    for (const auto& [id, hero] : m_chosen) ids.push_back(i32(id));
    UserLocalData::s_pInstance->bChanged[m_kind] = true;
    UserLocalData::s_pInstance->FlushData(m_kind);
    m_before = m_chosen;  // if the battle can't begin, the player may go back to his former choice
    ShowMsg(Phrase::Saved);
}

void HeroTeamSettingForm::_onClickButtonBattle(D_Control*) {
    // A comparing mode may save an empty line-up; the others need at least one hero to fight.
    if (!m_compares && m_chosen.empty()) return ShowMsg(Phrase::ChooseHeroes);
    const HeroPickMode::Rules& mode = rules()[m_kind];
    const bool asksFirst = std::ranges::find(Kinds, m_kind, &Kind::id)->asksFirst;
    const auto canBegin = [&] { return !mode.canBegin || mode.canBegin(m_value); };
    // The league and the tower ask before saving, so a refusal leaves the stored line-up alone.
    // The world boss saves first and keeps the choice even if the battle can't begin. In both
    // cases the window stays open.
    if (asksFirst && !canBegin()) return;
    _saveHeroes();
    if (!asksFirst && !canBegin()) return;
    Close(true);
    if (mode.begin) mode.begin(m_value);
}

// ---- heroes whom the mode refuses

int HeroTeamSettingForm::_refusal(Hero* hero) {
    // A kind without registered rules gets an empty entry here, which refuses nobody.
    const HeroPickMode::Rules& mode = rules()[m_kind];
    return mode.refusal ? mode.refusal(hero) : 0;
}

bool HeroTeamSettingForm::_onModifyListBoxHeroesEx(D_Canvas& cell, Hero* hero, int) {
    const bool isRefused = _refusal(hero);
    cell.SetGray(isRefused);
    if (isRefused) cell.Visible("Image", false);
    return isRefused;
}

bool HeroTeamSettingForm::_onClickListBoxHeroesEx(D_Canvas&, Hero* hero, int) {
    const int refusal = _refusal(hero);
    if (refusal) ShowMsg(refusal);
    return refusal;
}
