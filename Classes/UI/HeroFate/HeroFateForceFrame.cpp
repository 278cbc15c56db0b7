/*
 * Compares the points that one hero of a fate map has earned from each source with the most it can
 * give, and links each source to the screen where more can be earned. Show collects and sorts the
 * map's marks, _step moves m_shown around them in a circle, and _refresh fills the frame for
 * m_marks[m_shown]. The list is bound to plain indexes into Rows, so countRows and the order of
 * Rows have to agree.
 */
#include "Classes/UI/HeroFate/HeroFateForceFrame.h"

#include <numeric>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroFate.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"

namespace {

// The page is a template argument rather than a captured value, because Row::go is a plain
// function pointer and a capturing lambda doesn't convert to one.
template <E_MianRefreshType Page>
void toPage(Hero* hero) {
    HeroFateForceFrame::m_pThis->Close(false);
    HeroMainFrame::m_pThis->Refreshselect(hero, Page, MainTab_Basics);
}

struct Row {
    HFCalcType type;
    int name;
    void (*go)(Hero* hero);
};
// The order counts, since a hero gets the first countRows entries: four that need no soul arm,
// then the soul arm, then the two for an advanced one.
constexpr Row Rows[] = {
    {HFCalc_Level, 31766, [](Hero* hero) { HeroUpgradeFrame::m_pThis->Show(hero, Upgrade_Level, true); }},
    {HFCalc_Skill, 123095, [](Hero* hero) { HeroUpgradeFrame::m_pThis->Show(hero, Upgrade_Skill, true); }},
    {HFCalc_Talent, 123090, toPage<Refresh_Talent>},
    {HFCalc_Inscription, 123091, toPage<Refresh_Rune>},
    {HFCalc_SoulArms, 123093, toPage<Refresh_SoulArms>},
    {HFCalc_SoulSkill, 123094, toPage<Refresh_SoulArms>},
    {HFCalc_SoulRefinement, 123092, toPage<Refresh_SoulArms>},
};

// Heroes without a soul arm have no row for it. Refinement and skill have rows once the soul arm was advanced.
int countRows(const Hero& hero) {
    // A hero without a soul arm, but with a usable one for his mark, gets 4 + 1 = 5 rows. With an
    // advanced one of his own he gets 4 + 1 + 2 = 7, the size of Rows.
    constexpr int Plain = 4, Arms = 1, Advanced = 2;
    const bool hasArms = hero.soulArms || Player_SoulArms::m_pThis->GetUsableSoulArmsWithHero(hero.info->Mark);
    return Plain + (hasArms ? Arms : 0) + (hero.soulArms && hero.soulArms->plus ? Advanced : 0);
}

}  // namespace

void HeroFateForceFrame::Show(u8 map, int mark) {
    const auto* fates = StaticDB::GetHeroFateByMap(map);
    if (!fates) return;
    m_marks.clear();
    for (const auto& [one, info] : *fates) m_marks.push_back(one);
    // the weakest heroes come first, and those whose fate isn't known yet last
    std::ranges::stable_sort(m_marks, {}, [](u16 one) {
        const SingleHeroFateInfo* own = Player_HeroFate::m_pThis->GetSingleHeroFateInfo(one);
        return own ? own->fate : UINT16_MAX + 1;
    });
    // A mark that isn't on the map leaves find at the end, and the modulo turns that into the
    // first hero: with five marks, 5 % 5 = 0.
    m_shown = size_t(std::ranges::find(m_marks, mark) - m_marks.begin()) % m_marks.size();
    FormBase::Show(true);
}

void HeroFateForceFrame::_initUI() {
    Click("#BtnLast", [this] { _step(-1); });
    Click("#BtnNext", [this] { _step(1); });
    m_rows.Bind(this, "#ListInfo", &HeroFateForceFrame::_fillRow);
}

void HeroFateForceFrame::_initData() { _refresh(); }

void HeroFateForceFrame::_step(int by) {
    // Adding the size first keeps a step back from falling below zero: from place 0 of 5, 0 + 5 -
    // 1 = 4.
    m_shown = (m_shown + m_marks.size() + size_t(by)) % m_marks.size();
    _refresh();
}

void HeroFateForceFrame::_refresh() {
    const u16 mark = m_marks[m_shown];
    const SingleHeroFateInfo* fate = Player_HeroFate::m_pThis->GetSingleHeroFateInfo(mark);
    Hero* hero = Player_HeroFate::GetBestHero(mark);
    auto* head = Get<D_HeroNewCanvas>("#HeroCanvas");
    const T_HeroInfo* info = hero ? hero->info : StaticDB::GetHeroInfoByMark(mark);
    head->SetHeroInfo(info);
    head->ShowFateLevel(fate ? fate->level : -1);
    head->SetGray(!fate);
    if (info) WriteTexts(*this, {{"#LabelName", info->NameID}});
    if (hero)
        Text("#LabelTip", "%d/%d", Player_HeroFate::CalcHeroFate(hero), Player_HeroFate::GetHeroAttrTotleMaxFate(hero));
    else
        TextId("#LabelTip", Phrase::NotYoursYet);
    Visible({{"#ListInfo", hero}, {"#CanvasN", !hero}});
    // Without a hero the list gets no rows. This matters because _fillRow uses the hero without a
    // check.
    std::vector<int> rows(hero ? size_t(countRows(*hero)) : 0);
    std::iota(rows.begin(), rows.end(), 0);
    m_rows.BindItemDatas(rows);
}

void HeroFateForceFrame::_fillRow(D_Canvas& cell, int index) {
    const Row& row = Rows[index];
    Hero* hero = Player_HeroFate::GetBestHero(m_marks[m_shown]);
    const int points = Player_HeroFate::CalcHeroFateByType(hero, row.type);
    const int most = Player_HeroFate::GetHeroAttrMaxFate(hero, row.type);
    cell.Visible("ImgBg", index % 2);
    cell.TextId("LabelName", row.name);
    cell.Text("LabelCur", "+%d", points);
    cell.Text("LabelMax", "%s:%d", GetTextInfo(Phrase::Maximum), most);
    // A source that already gives its maximum has nowhere to lead, so its button is off.
    cell.Enable("ImgUp", points < most);
    cell.Click("ImgUp", [hero, go = row.go] { go(hero); });
}
