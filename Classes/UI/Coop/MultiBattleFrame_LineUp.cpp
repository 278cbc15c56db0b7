// The line-up for a Battle for two: ten heroes, no two of a kind, and a spell.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/DBC/StaticDB_TeamPve.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/CellIn.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/HeroHead.h"
#include "Classes/UI/Coop/MultiBattleFrame.h"
#include "Classes/UI/Reward/ResTipInfoPopFrame.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

// Two states of the line-up live side by side here: m_lineUp and m_magic are what the player is
// editing, and the record in UserLocalData is what was last saved. InitLocalData copies the saved
// record into the members, clicks change only the members, and UpdateData writes them back.
// _isChanged compares the two states of the heroes. Both the list of available heroes and the
// panel of chosen ones are drawn from m_lineUp, so a change to that set has to be followed by a
// refresh of both.
constexpr const char* HeroPlace = "HeroCanvs";

static UserLocalData* saved() { return UserLocalData::s_pInstance; }

// Gives a reference into the shared record, which is how UpdateData can assign through it. The
// record is loaded and its ids checked on each call, before anything reads them.
static std::vector<i32>& savedHeroes() {
    saved()->LoadUserLocalData(ULD_MULTI_PVE_HERO);
    UserLocalData::_checkHeroIds(&saved()->multiPveHeroes.heroIds);
    return saved()->multiPveHeroes.heroIds;
}

// The null test comes first, because an id in the saved record or in m_lineUp may belong to a hero
// that GetHeroById no longer finds.
static bool mayFight(const Hero* hero) { return hero && hero->IsFreeToFight(); }

void MultiBattleFrame::_initLineUp() {
    constexpr int WhatItIs = 39;
    m_heroes.Bind(this, "#HeroListBox", &MultiBattleFrame::_fillHero);
    // The mark is separate from the filling of a cell, so a click can move marks without drawing
    // the heads again.
    m_heroes.OnUpdate(this, &MultiBattleFrame::_markHero);
    m_heroes.OnClick(this, &MultiBattleFrame::_clickHero);
    m_magics.Bind(this, "#ListBoxMagicInfo", &MultiBattleFrame::_fillMagic);
    Click("#CanvasSelectMagic.ImgCancel", [this] { _chooseMagic(-1); });
    Click("#CanvasSave", [this] { UpdateData(); });
    Click("#NobilityImage", [this] {
        SetPopFrame(ResTipInfoPopFrame::m_pThis);
        ResTipInfoPopFrame::m_pThis->Show(WhatItIs);
    });
    Click("#FilterBtn", [this] {
        constexpr int Filtered = 34871;
        auto* button = Get<D_Canvas>("#FilterBtn");
        // The tag of the button is the state of the filter, and 0 means off. Only switching on
        // from 0 needs preferred heroes; a filter that is already on can be clicked further
        // without them.
        if (!button->getTag() && !GetMainPlayer()->GetPreferHeroSize())
            return AlertFrame::m_pThis->Show(Alert_NoPreference, {0});  // the alert leaves this page as it is
        button->setTag(button->getTag() + 1);
        _showHeroes();
        Refuse(button->getTag(), Filtered);
    });
}

// ---- saving the line-up

void MultiBattleFrame::InitLocalData() {
    m_isLoaded = true;
    m_lineUp.clear();
    // Ids that can't fight now are skipped, and nothing is added after the tenth. A duplicate
    // doesn't use up a place: 5, 5, 7 gives {5, 7}. The result may thus hold fewer than ten
    // heroes, and HasLineUp is then false.
    for (int id : savedHeroes())
        if (mayFight(GetMainPlayer()->GetHeroById(id)) && m_lineUp.size() < Fighters) m_lineUp.insert(id);
    m_magic = saved()->GetMultiPveMagicId();
}

// Compares as sets, so order and duplicates in the record don't matter: saved 3, 1, 2 equals {1,
// 2, 3}. An id that loading left out counts as a change while the record still has it. The spell
// isn't compared here.
bool MultiBattleFrame::_isChanged() const {
    const std::vector<i32>& ids = savedHeroes();
    return std::set<int>(ids.begin(), ids.end()) != m_lineUp;
}

void MultiBattleFrame::UpdateData() {
    // The heroes must be in the record before _saveMagic, because that call also flushes them.
    savedHeroes().assign(m_lineUp.begin(), m_lineUp.end());
    _saveMagic();
    if (m_page != MultiBattle_Heroes) return;
    ShowMsg(Phrase::Saved);
    Enable("#CanvasSave", false);
}

// Called alone, this saves the spell but not the heroes being edited, which stay in m_lineUp until
// UpdateData copies them.
void MultiBattleFrame::_saveMagic() {
    saved()->SetMultiPveMagicId(m_magic);
    saved()->FlushData(ULD_MULTI_PVE_HERO);
}

// Only the members change. The saved record may keep the id, and InitLocalData filters it out
// through mayFight at the next load.
void MultiBattleFrame::RemoveMultiBattleHero(int hero) {
    m_lineUp.erase(hero);
    if (hero != -1) return;
    m_lineUp.clear();
    m_isLoaded = false;
}

// The heroes come in ascending order of id. Ids without a hero are skipped, so the result can be
// shorter than m_lineUp.
std::vector<Hero*> MultiBattleFrame::GetHeroes() const {
    std::vector<Hero*> heroes;
    for (int id : m_lineUp)
        if (Hero* hero = GetMainPlayer()->GetHeroById(id)) heroes.push_back(hero);
    return heroes;
}

i64 MultiBattleFrame::GetPower() const {
    i64 power = 0;
    for (Hero* hero : GetHeroes()) power += hero->GetPower();
    // Divides by ten even if fewer are chosen, so empty places lower the value: five heroes of
    // 2000 give 10000 / 10 = 1000.
    return power / i64(Fighters);
}

// ---- heroes

void MultiBattleFrame::_showHeroes() {
    // Heroes that became unavailable since the last visit would otherwise still count towards the
    // ten, though the list below leaves them out.
    std::erase_if(m_lineUp, [](int id) { return !mayFight(GetMainPlayer()->GetHeroById(id)); });
    std::vector<Hero*> heroes;
    auto* filter = Get<D_Canvas>("#FilterBtn");
    HeroFilterByPreference(heroes, filter, 0);
    filter->Grey("Img", !filter->getTag());
    std::erase_if(heroes, [](const Hero* hero) { return !mayFight(hero); });
    m_heroes.BindItemDatas(std::move(heroes));
    // Only ever disables the button here; _clickHero enables it once a change has made the line-up
    // complete.
    if (!HasLineUp()) Enable("#CanvasSave", false);
    _refreshLineUp();
}

void MultiBattleFrame::_fillHero(D_Canvas& cell, Hero* hero) { ShowHeroHead(CellIn(cell, HeroPlace), hero); }

void MultiBattleFrame::_markHero(D_Canvas& cell, Hero* hero) {
    CellIn(cell, HeroPlace).Visible("selectedImg", m_lineUp.contains(int(hero->id)));
}

void MultiBattleFrame::_clickHero(Hero* hero) {
    const int id = int(hero->id);
    // A click toggles: erase returns 1 if the hero was in the line-up, which is then the whole
    // change, and 0 if he has to be added.
    if (!m_lineUp.erase(id)) {
        if (Refuse(HasLineUp(), Phrase::NoRoomForMore)) return;
        // Two heroes with different ids can share a Mark, so comparing ids would not be enough to
        // keep them apart.
        const auto isSame = [=](const Hero* other) { return other->info->Mark == hero->info->Mark; };
        if (Refuse(std::ranges::any_of(GetHeroes(), isSame), Phrase::SameHero)) return;
        m_lineUp.insert(id);
    }
    m_isLineChanged = true;
    Enable("#CanvasSave", HasLineUp());
    // The click may come from the panel of chosen heroes, which doesn't know the list cell of this
    // hero, so every cell gets its mark again.
    for (int i = 0; i < m_heroes.Count(); ++i) m_heroes.UpdateItemCell(m_heroes.GetCellByIndex(i));
    _refreshLineUp();
}

// Ready-made cells have a badge for the talent in place of the picture.
static void showTalent(D_Canvas& place, const Hero* hero, bool hasBadge) {
    // Each lookup depends on the one before: without a hero there is no skill, and without a skill
    // no talent, so an empty place hides both controls.
    const T_SkillInfo* skill = hero ? StaticDB::GetSkillInfo(hero->GetTalentSkillId()) : nullptr;
    const T_TalentInfo* talent = skill ? StaticDB::GetTalentInfo(hero->talentId) : nullptr;
    place.Visible("SkillLvl", talent);
    if (!hasBadge) place.Visible("TalentIconImg", skill);
    if (skill && !hasBadge) place.Image("TalentIconImg", "icon/skill/%s.png", skill->Icon.data());
    if (talent) place.Text("SkillLvl", "%d/%d", int(skill->Lvl), int(StaticDB::GetTalentMaxLvl(talent->Mark)));
}

void MultiBattleFrame::_refreshLineUp() {
    std::vector<Hero*> heroes = GetHeroes();
    std::ranges::sort(heroes, SortHero);
    auto* rows = Get<D_ListBox>("#SelectedListBox");
    constexpr int InRow = 2;
    // The rows are built once, 10 / 2 = 5 of them, and filled again on later calls. Place 7 is row
    // 3, second cell.
    if (!rows->Count()) rows->Build(int(Fighters) / InRow);
    for (int place = 0; place < rows->Count() * InRow; ++place) {
        auto* cell = rows->Data(place / InRow)->Get<D_Canvas>(place % InRow ? "HeroCanvs_2" : "HeroCanvs_1");
        Hero* hero = place < int(heroes.size()) ? heroes[size_t(place)] : nullptr;
        cell->Visible("BkImg", !hero);
        D_HeroNewCanvas* head = ShowHeroHead(*cell, hero);
        // An empty place takes no touches, so the click handler of a hero who stood there before
        // can't run.
        cell->SetTouchEnable(hero);
        showTalent(*cell, hero, head);
        if (!hero) continue;
        if (head) head->ShowTalent(true);
        cell->OnClick([=, this](D_Control*) { _clickHero(hero); });
    }
    Text("#HeroLabel", "%d", heroes.size());
    ShowLacking(*this, "#HeroLabel", !HasLineUp());
    Text("#LabelPowerNum", "%d", GetPower());
    BattleScreen::ShowProtectorOf(*this, heroes, "#CanvasProtector");
}

// ---- spells

void MultiBattleFrame::_showMagics() {
    std::vector<int> magics;
    for (const T_MultiPveMagic& magic : StaticDB::GetMultiPveMagicIds()) magics.push_back(magic.id);
    m_magics.BindItemDatas(std::move(magics));
    // Chooses the current spell again only to draw it; as the id equals m_magic, this doesn't
    // count as a change.
    _chooseMagic(m_magic);
}

void MultiBattleFrame::_fillMagic(D_Canvas& cell, int magic) {
    const T_MagicInfo* info = StaticDB::GetMagicInfo(u16(magic));
    const T_MagicLvlInfo* level = StaticDB::GetMagicLvlInfo(u16(magic), 1);
    if (!info || !level) return;
    cell.TextId("Name", level->NameID);
    cell.Image(cell.GetControl("IconImg") ? "IconImg" : "CanvasItem.IconImg", info->ImageIcon);
    cell.Click("LvlUpImg", [magic] { ResTipInfoPopFrame::m_pThis->ShowPveMagicInfo(magic); });
    // Some cells take the touch themselves, others through the CanvasItem inside them.
    D_Control* choice = cell.IsTouchEnable() ? &cell : cell.Get("CanvasItem");
    choice->SetTouchEnable(true);
    choice->OnClick([=, this](D_Control*) { _chooseMagic(magic); });
}

// -1: no spell is shown. The last one still comes along, because the player always has one.
void MultiBattleFrame::_chooseMagic(int id) {
    // The sign must be tested before the cast, since u16(-1) would be looked up as spell 65535.
    const T_MagicInfo* info = id < 0 ? nullptr : StaticDB::GetMagicInfo(u16(id));
    Visible({{"#CanvasSelectMagic.ImgCancel", info}, {"#CanvasSelectMagic.IconImg", info}});
    if (!info) return;
    // Keeps a change noted earlier, even if this choice is the same spell again.
    m_isLineChanged |= id != m_magic;
    m_magic = id;
    Image("#CanvasSelectMagic.IconImg", info->ImageIcon);
    Image("#CanvasSelectMagic.BottleImg", "ui/res/magic/magic_bottle.png");
}

void MultiBattleFrame::_showMagicInfo() {
    const T_MagicInfo* info = StaticDB::GetMagicInfo(u16(m_magic));
    const T_MagicLvlInfo* level = StaticDB::GetMagicLvlInfo(u16(m_magic), 1);
    if (!info || !level) return;
    Image("#CanvasMagicInfo.CanvsTop.CanvasItem.IconImg", info->ImageIcon);
    if (GetControl("#CanvasMagicInfo.CanvsTop.NameLabel")) TextId("#CanvasMagicInfo.CanvsTop.NameLabel", level->NameID);
    TextId("#CanvasMagicInfo.ContentCanvs.ContentLabel", level->TextId);
}
