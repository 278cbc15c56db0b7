/*
 * Shows which hero stands at a post and lets those with the right send, replace or recall him.
 * Only the post's id is kept; the building and its hero are looked up again at each use, since
 * either can change or vanish meanwhile. A fill finds the posted hero once and hands him to both
 * the list and the panel of values. A tap merely sends a request and draws nothing itself, so the
 * new state appears with the next fill. The next button walks in a ring through the posts of the
 * same kind.
 */
#include "Classes/UI/AllianceCity/CD_HeroSiteFrame.h"

#include "Classes/DBC/StaticDB_Consortia.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Alliance/Player_Domain.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/AllianceCity/CD_MainFrame.h"
#include "Classes/UI/AllianceCity/CityHeroPanel.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char* List = "ListBoxCanvs.HeroListBox";

static ConsortiaPlayer* city() { return GetConsortiaPlayer(); }

void CD_HeroSiteFrame::_initUI() { Click("NextCanvs", &CD_HeroSiteFrame::_next); }

void CD_HeroSiteFrame::_setText() { TextId("TitleLabel", 115117); }

Building* CD_HeroSiteFrame::_post() const { return city()->GetBuilding(m_post); }
// At a post, "stored" holds the id of its hero. A post that is gone counts like an empty one and
// gives 0.
int CD_HeroSiteFrame::_posted() const { return _post() ? int(_post()->stored) : 0; }

void CD_HeroSiteFrame::Show(Building* building) {
    // Set before the fill, which reads it. A form that is already open is filled again in place,
    // and _next uses this to change posts without closing.
    m_post = building->id;
    IsShow() ? _fillAnew() : FormBase::Show(true);
}

void CD_HeroSiteFrame::Refresh() {
    if (IsShow()) _fillAnew();
}

void CD_HeroSiteFrame::_initData() {
    // May be null, for an empty post; then the list marks nobody and the panel is blanked.
    Hero* posted = city()->GetHeroById(_posted());
    _refreshHeroList(posted);
    _setHeroInfo(posted);
    const auto isPost = [](const auto& entry) { return entry.second->Is(Building_HeroPost); };
    // With a single post there is nowhere to go, so the button is hidden.
    Visible("NextCanvs", std::ranges::count_if(city()->GetBuildingList(), isPost) > 1);
}

bool CD_HeroSiteFrame::_isCanFightHero(const Hero& hero) const {
    // A hero who already has a site isn't free, except when that site is this very post: without
    // the exception he couldn't be called back.
    return !hero.info->UnFight && (hero.id == _posted() || !hero.GetHeroSiteID());
}

void CD_HeroSiteFrame::_refreshHeroList(const Hero* posted) {
    std::vector<Hero*> heroes = CityHeroPanel::List();
    // These heroes don't appear at all. Those who are merely busy at another site stay in the
    // list, but grey.
    std::erase_if(heroes, [](const Hero* hero) { return hero->info->UnFight || hero->siteType == Site_Stationed; });
    auto* list = Get<D_ListBox>(List);
    if (list->Count() != int(heroes.size())) list->Build(int(heroes.size()));
    for (int i = 0; i < list->Count(); ++i) {
        Hero* hero = heroes[size_t(i)];
        auto& row = *list->Data(i)->Get<D_Canvas>("HeroCanvs");
        // The row carries the id and the handler looks the hero up at the tap, so no pointer is
        // held to a hero who may have left by then.
        row.setTag(hero->id);
        row.Visible("ChoiceImg", hero == posted);
        row.Text("Name", "Lv%d", hero->level);
        row.Text("StarNumLabel", "%d", int{hero->info->Star});
        row.Image("HeroImg", GetHeroPortrait(*hero->info, "_s"));
        row.Grey("HeroImg", !_isCanFightHero(*hero));
        row.OnClick([this](D_Control* row) {
            if (Get<D_ListBox>(List)->IsClicked()) _listBoxClickEvt(city()->GetHeroById(row->getTag()));
        });
    }
}

void CD_HeroSiteFrame::_setHeroInfo(Hero* hero) {
    const T_HeroInfo* info = hero ? hero->info : nullptr;
    // Gives an empty text when there is no hero. Arguments are evaluated before the call, though,
    // so the callers below still have to guard each access to the hero or his info.
    const auto number = [info](i64 value) { return info ? std::to_string(value) : ""; };
    auto &panel = *Get<D_Canvas>("HeroCanvas"), &attributes = *Get<D_Canvas>("AtrCanvs");
    panel.Image("HeroImg", info ? GetHeroPortrait(*info) : "");
    if (info) PlayBreathingAnim(panel.GetControl("HeroImg"));
    info ? panel.TextId("NameLabel", info->NameID) : panel.Text("NameLabel", "");
    panel.Text("LvlCanvs.LvlLabel", number(info ? hero->level : 0));
    panel.Text("LvlCanvs.MaxLvlLabel", number(info ? info->MaxLvl : 0));
    panel.Text("StarCanvs.StarNumLabel", number(info ? info->Star : 0));
    panel.Visible("StarCanvs.StarImg", info);
    attributes.Text("AtkNumLabel", number(info ? hero->GetAttack() : 0));
    attributes.Text("HpNumLabel", number(info ? hero->GetMaxHP() : 0));
    attributes.Text("AtkSpeedNumLabel", number(info ? info->Attack_Speed : 0));
    attributes.Text("MoveSpeedNumLabel", number(info ? info->Move_Speed : 0));
    // Null both without a hero and without an entry for his skill; either way the icon and the
    // level are emptied, so nothing remains of the hero shown before.
    const T_SkillInfo* skill = info ? StaticDB::GetSkillInfo(hero->GetSkillId()) : nullptr;
    attributes.Image("SkillInfoCanvs.IconImg", skill ? FormatText("icon/skill/%s.png", {skill->Icon.data()}) : "");
    attributes.Text("SkillInfoCanvs.Lvl",
                    skill ? FormatText("%d/%d", {int{skill->Lvl}, StaticDB_Consortia::GetSkillLevels()}) : "");
}

// A tap on the hero who is at the post calls him back.
void CD_HeroSiteFrame::_listBoxClickEvt(Hero* hero) {
    constexpr int OnlyTheLeader = 115109, CantComeHere = 115131;
    if (!hero) return;
    if (!my<Player_Domain>()->HaveConsortiaAuthority(Alliance_PostHeroes)) return ShowMsg(OnlyTheLeader);
    // Grey rows still react to a tap, and this tells the player why nothing happens.
    if (!_isCanFightHero(*hero)) return ShowMsg(CantComeHere);
    const bool isPosted = hero->id == _posted();
    // Hero id 0 empties the post. With hero 7 posted, a tap on 7 sends 0, and a tap on 9 sends 9
    // to take his place.
    city()->MyRequestSetGuildHeroBase(m_post, isPosted ? 0 : hero->id);
}

void CD_HeroSiteFrame::_next() {
    Building* post = _post();
    std::vector<Building*> posts;
    // If the post is gone, no building is collected, the search below ends at once and nothing
    // happens.
    for (const auto& [id, building] : city()->GetBuildingList())
        if (post && building->baseId == post->baseId) posts.push_back(building);
    auto next = std::ranges::find(posts, post);
    if (next == posts.end()) return;
    // After the last post comes the first: from A, B and C, a tap at C leads to A.
    if (++next == posts.end()) next = posts.begin();
    // Changes m_post and refills the form before the map moves to the same building, so the two
    // stay in step.
    Show(*next);
    city()->MoveNodeByBuilding(*next);
    CD_MainFrame::m_pThis->ResetControl();
}
