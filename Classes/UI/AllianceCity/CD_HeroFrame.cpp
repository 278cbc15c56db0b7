/*
 * Leads through three pages: the list of all heroes, the page of one hero, and the donations for
 * him. Every change of page goes through _changeTab, which shows the right canvas and fills it.
 * m_hero names the hero by id, while m_view and m_kind choose the part of his page and the kind of
 * donation; they have to be set before _changeTab draws. The arrows follow m_listed, the order in
 * which the list was last shown.
 */
#include "Classes/UI/AllianceCity/CD_HeroFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Consortia.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/AllianceCity/CD_HeroBiographyFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroPromotionFrame.h"
#include "Classes/UI/AllianceCity/CityHeroPanel.h"
#include "platform/Track.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

constexpr const char *List = "HeroMainCanvs.HeroListBox", *Panel = "HeroInfoCanvs.LeftCanvs",
                     *Base = "HeroInfoCanvs.BaseInfoCanvs", *Donations = "HeroDonateCanvs";
constexpr int InARow = 3;

// Looked up at each use, so no pointer outlives a change of the heroes. Null if he is gone or has
// no info; _changeTab then falls back to the list, so the pages behind it can count on a hero.
Hero* CD_HeroFrame::_hero() const {
    Hero* hero = GetConsortiaPlayer()->GetHeroById(m_hero);
    return hero && hero->info ? hero : nullptr;
}

void CD_HeroFrame::_initUI() {
    Click("BackImg", &CD_HeroFrame::_back);
    Click(std::string(Panel) + ".NextImg", [this] { _step(1); });
    Click(std::string(Panel) + ".PreImg", [this] { _step(-1); });
    Click(std::string(Panel) + ".ScrollImg", [this] { CD_HeroBiographyFrame::m_pThis->Show(_hero()); });
    auto& base = *Get<D_Canvas>(Base);
    // Switching between skill and attributes redraws only this part of the page, not the hero's
    // panel or the arrows.
    for (const auto& [name, view] : {std::pair{"SkillCanvs", CDHERO_INFO_SKILL}, {"AttrCanvs", CDHERO_INFO_ATTR}})
        base.Click(std::string("ChangeCanvs.") + name, [this, view] {
            m_view = view;
            _updateInfoCanvas_Base();
        });
    base.Click("ExpCanvs.UpgradeCanvs", [this] { _upgrade(); });
    base.Click("SkillInfoCanvs.UpgradeCanvs", [this] {
        m_kind = CDHERO_DONATE_SKILL;
        _changeTab(CDHERO_TAB_DONATE);
        NC::Notify(Track::CityHeroSkillTouched);
    });
    // The tabs are numbered from 1 and their tags from 0; a tap reads the tag back as an
    // E_CDHeroDonateSubTab, so the tabs must stand in the order of that enum.
    ForEach("CanvasTab.CanvasTab_%d", 1, 2, [](D_Canvas& tab, int n) { tab.setTag(n - 1); });
    _bindTabClick("CanvasTab", [this](D_Control* tab) {
        m_kind = E_CDHeroDonateSubTab(tab->getTag());
        _showDonateCanvas();
    });
    auto& donations = *Get<D_Canvas>(Donations);
    // The button's tag is read at the tap, not now, so the handler stays right when the tags
    // change. The star has a single choice and passes 0.
    donations.ForEach("ChoiceCanvs.Item%d", 1, 3, [this](D_Canvas& item, int) {
        item.Click("DonateCanvs", [this](D_Control* button) { _donateClick(u16(button->getTag())); });
    });
    donations.Click("StarCanvs.Item.DonateCanvs", [this] { _donateClick(0); });
    // Both positions are taken from the layout once, when the frame is set up.
    m_progressHeight = donations.Get("InfoCanvs.ExpCanvs")->getPositionY();
    m_factorHeight = donations.Get("InfoCanvs.ExpCanvs.CritLabel")->getPositionY();
}

void CD_HeroFrame::_setText() {
    constexpr int Donate = 36056;
    auto& donations = *Get<D_Canvas>(Donations);
    donations.ForEach("ChoiceCanvs.Item%d", 1, 3,
                      [](D_Canvas& item, int) { item.TextId("DonateCanvs.Label", Donate); });
    donations.TextId("StarCanvs.Item.DonateCanvs.Label", Donate);
    donations.TextId("StarCanvs.RewardCanvs.Tips", 115102);
    TextId("CanvasTab.CanvasTab_1.Label", 40075);
    TextId("CanvasTab.CanvasTab_2.Label", 34662);
}

void CD_HeroFrame::_initData() {
    Visible(std::string(Donations) + ".InfoCanvs.ExpCanvs.CritLabel", false);
    // Show has put the wanted page into m_tab before the frame opened.
    _changeTab(m_tab);
}

void CD_HeroFrame::_doClose() {
    // The panel and the bar are stopped while the frame is still there; the base closes it
    // afterwards.
    CityHeroPanel::Stop(*Get<D_Canvas>(Panel));
    _stopUIEffect(std::string(Donations) + ".InfoCanvs.ExpCanvs.ProgressExp");
    FormBase::_doClose();
}

// ---- opening

void CD_HeroFrame::Show(E_CDHeroFrameTab tab) {
    m_tab = tab;
    FormBase::Show(true);
}

void CD_HeroFrame::_open(u16 hero, E_CDHeroFrameTab tab) {
    m_hero = hero;
    // An open frame only changes its page; a closed one gets there through Show and _initData.
    IsShow() ? _changeTab(tab) : Show(tab);
}

void CD_HeroFrame::ShowHeroInfo(u16 hero, int view) {
    if (!GetConsortiaPlayer()->GetHeroById(hero)) return;
    // Stored before _open, because drawing the page already reads it.
    m_view = E_CDHeroInfoSubTab(view);
    _open(hero, CDHERO_TAB_INFO);
}

void CD_HeroFrame::ShowHeroDonate(u16 hero, int kind) {
    if (!GetConsortiaPlayer()->GetHeroById(hero)) return;
    m_kind = E_CDHeroDonateSubTab(kind);
    _open(hero, CDHERO_TAB_DONATE);
}

void CD_HeroFrame::Refresh() {
    if (!IsShow()) return;
    const bool isForStars = m_tab == CDHERO_TAB_DONATE && m_kind == CDHERO_DONATE_STAR;
    const ConsortiaPlayer* city = GetConsortiaPlayer();
    // The page for stars has no purpose once the hero can neither take more stars nor be promoted,
    // for instance just after his promotion, so the player returns to the hero's page.
    if (isForStars && !city->IsCanDonateStar(_hero()) && !city->IsCanPromotion(_hero())) m_tab = CDHERO_TAB_INFO;
    _changeTab(m_tab);
}

void CD_HeroFrame::Update(float) {
    if (IsShow()) _updateDonateTime();
}

void CD_HeroFrame::_changeTab(E_CDHeroFrameTab tab) {
    constexpr int Heroes = 115115;
    m_tab = tab;
    // Both other pages need a hero; without one the list is shown, whatever was asked for.
    if (m_tab != CDHERO_TAB_LIST && !_hero()) m_tab = CDHERO_TAB_LIST;
    Visible({{"HeroMainCanvs", m_tab == CDHERO_TAB_LIST},
             {"HeroInfoCanvs", m_tab == CDHERO_TAB_INFO},
             {Donations, m_tab == CDHERO_TAB_DONATE},
             {"BackImg", m_tab != CDHERO_TAB_LIST},
             {"TitleBkgCanvs", true},
             {"TitleLabel", true},
             {"CanvasTab", false},
             {"CanvasTab.CanvasTab_1", false},
             {"CanvasTab.CanvasTab_2", false}});
    TextId("TitleLabel", Heroes);
    switch (m_tab) {
        case CDHERO_TAB_LIST:
            return _updateMainHerolist();
        case CDHERO_TAB_INFO:
            CityHeroPanel::Show(*Get<D_Canvas>(Panel), _hero());
            CityHeroPanel::ShowArrows(*Get<D_Canvas>(Panel), _listed(), _hero());
            return _updateInfoCanvas_Base();
        case CDHERO_TAB_DONATE:
            // Refresh comes through here too, so donating is enabled again with each refresh of
            // this page.
            SetDonateEnable(true);
            return _showDonateCanvas();
    }
}

void CD_HeroFrame::_back() {
    // Steps from donations to the hero and from there to the list, which holds only as long as the
    // enum keeps the pages in that order without gaps.
    if (m_tab != CDHERO_TAB_LIST) _changeTab(E_CDHeroFrameTab(m_tab - 1));
}

// ---- all heroes

void CD_HeroFrame::_updateMainHerolist() {
    const std::vector<Hero*> heroes = CityHeroPanel::List();
    // Records the order shown, for _listed to use until the list is built again.
    m_listed.clear();
    for (const Hero* hero : heroes) m_listed.push_back(hero->id);
    auto* list = Get<D_ListBox>(List);
    // Rounded up to whole rows: 7 heroes give (7 + 2) / 3 = 3 rows.
    list->Build((int(heroes.size()) + InARow - 1) / InARow);
    for (int row = 0; row < list->Count(); ++row)
        list->Data(row)->ForEach("HeroCanvs_%d", 1, InARow, [&](D_Canvas& cell, int n) {
            // Row 2, cell 1 is place 6, the seventh hero. With 7 heroes, the two cells after it
            // get null and are drawn empty.
            const size_t place = size_t(row * InARow + n - 1);
            _updateMainHerolistBoxItem(cell, place < heroes.size() ? heroes[place] : nullptr);
        });
}

// The arrows lead through the heroes in this order, also if a gift has just raised one of them above another.
std::vector<Hero*> CD_HeroFrame::_listed() const {
    std::vector<Hero*> heroes;
    // Heroes who have gone since the list was shown are left out.
    for (int id : m_listed)
        if (Hero* hero = GetConsortiaPlayer()->GetHeroById(id)) heroes.push_back(hero);
    return heroes;
}

void CD_HeroFrame::_updateMainHerolistBoxItem(D_Canvas& cell, Hero* hero) {
    cell.Visible({{"BkImg", !hero},
                  {"HeadBkImg", hero},
                  {"IconImg", hero},
                  {"NameLabel", hero},
                  {"StarImg", hero},
                  {"StarNumLabel", hero}});
    // An empty cell may still have the tag and handler of an earlier hero, so it must not take
    // touches.
    cell.SetTouchEnable(hero);
    const bool canRise = hero && GetConsortiaPlayer()->IsCanPromotion(hero);
    // Set at each drawing, with an empty list too, so that a cell loses the effect when its hero
    // can't be promoted or another takes his place.
    cell.Get("StarImg")->ResetEffectTags(canRise ? std::vector<u16>{17, 18} : std::vector<u16>());
    if (!hero) return;
    cell.setTag(hero->id);
    cell.OnClick([this](D_Control* cell) {
        // The tag gives the hero's id at the time of the tap. A touch that the list doesn't count
        // as a click opens nothing.
        if (Get<D_ListBox>(List)->IsClicked()) ShowHeroInfo(u16(cell->getTag()), CDHERO_INFO_SKILL);
    });
    cell.Image("IconImg", GetHeroPortrait(*hero->info, "_s"));
    cell.TextId("NameLabel", hero->info->NameID);
    cell.Text("StarNumLabel", "%d", int{hero->info->Star});
}

// ---- the hero's progress: the exp since his last level, of what the next level takes

// At the last level the bar is full, and shows the exp of that level.
static std::pair<i64, i64> spanOf(i64 exp, int level, int last, const std::function<i64(int)>& thresholdOf) {
    // Thresholds are totals since the start: thresholdOf(n) is the exp at which level n ends.
    // Level 1 has nothing before it to subtract.
    if (level < 2) return {exp, thresholdOf(level)};
    const i64 before = thresholdOf(level - 1);
    // With thresholds 100, 300 and 600, a hero of level 3 with 350 exp has 50 of 300.
    if (level < last) return {exp - before, thresholdOf(level) - before};
    // The last level has no next threshold to measure against, so the span of the level before it
    // is used. With the same thresholds and 3 as the last level, that is 300 - 100, shown as
    // 200/200. At level 2 the earlier threshold counts as 0.
    const i64 span = before - (level > 2 ? thresholdOf(level - 2) : 0);
    return {span, span};
}

CD_HeroFrame::Progress CD_HeroFrame::_getHeroExp() const {
    const Hero* hero = _hero();
    const auto threshold = [&](int level) { return i64{StaticDB::GetHeroUpgradeExp(hero->baseId, u8(level))}; };
    // Thresholds that no longer rise also mean that there is no further level; otherwise the bar
    // would get a maximum of 0 or less.
    const bool isGrown =
        GetConsortiaPlayer()->IsExpFull(_hero()) || threshold(hero->level) <= threshold(hero->level - 1);
    // Not the real last level, only what spanOf needs to choose its case: the hero's own level
    // gives the full bar, one more gives the ordinary one.
    const int last = isGrown ? hero->level : hero->level + 1;
    const auto [now, most] = spanOf(hero->exp, hero->level, last, threshold);
    return {now, most};
}

CD_HeroFrame::Progress CD_HeroFrame::_getHeroSkillExp() const {
    const Hero* hero = _hero();
    // Here the last level is known from the table, so spanOf can decide by itself whether the bar
    // is full.
    const auto [now, most] =
        spanOf(hero->skillExp, hero->skillLevel, StaticDB_Consortia::GetSkillLevels(),
               [&](int level) { return i64{StaticDB::GetHeroSkillUpgradeExp(hero->baseId, u8(level))}; });
    return {now, most};
}

CD_HeroFrame::Progress CD_HeroFrame::_getHeroStarExp() const {
    // What a promotion takes depends on the hero's level. Without an entry for it the bar gets an
    // empty Progress.
    const auto* promotion = StaticDB_Consortia::GetGuildDonateHeroStarConfig(u16(_hero()->level));
    return promotion ? Progress{_hero()->allianceStar, promotion->NeedExp} : Progress();
}

void CD_HeroFrame::_showProgress(D_Canvas& panel, const char* bar, const char* label, Progress progress) {
    // The maximum goes first, so the new value isn't set against the maximum of the hero shown
    // before.
    panel.Get<D_ProgressEx>(bar)->SetMaximum(int(progress.most));
    panel.Get<D_ProgressEx>(bar)->SetContentValue(int(progress.now));
    panel.Text(label, "%d/%d", progress.now, progress.most);
}

// ---- the page of a hero

void CD_HeroFrame::_updateInfoCanvas_Base() {
    Hero* hero = _hero();
    if (!hero) return;
    auto& base = *Get<D_Canvas>(Base);
    // A hero who can go on only by promotion gets no use from exp, so the same bar and icon show
    // his stars instead.
    const bool needsStars = hero->IsCanPromotionOnly(), showsSkill = m_view == CDHERO_INFO_SKILL;
    base.Image("ExpCanvs.IconRes", needsStars ? "ui/res/domain/icon_up.png" : "ui/res/domain/icon_exp.png");
    _showProgress(base, "ExpCanvs.ProgressExp", "ExpCanvs.ExpNumLabel", needsStars ? _getHeroStarExp() : _getHeroExp());
    // This runs again at each refresh and change of view, so the old effect is stopped first and
    // starts only if the hero can be promoted now.
    base.Get("ExpCanvs.UpgradeCanvs")->StopUIEffect();
    if (GetConsortiaPlayer()->IsCanPromotion(hero)) base.Get("ExpCanvs.UpgradeCanvs")->PlayUIEffect({247, 248, 249});
    base.Visible({{"SkillInfoCanvs", showsSkill},
                  {"AttrCanvs", !showsSkill},
                  {"ChangeCanvs.SkillCanvs.Select", showsSkill},
                  {"ChangeCanvs.AttrCanvs.Select", !showsSkill}});
    constexpr int AtPresent = 34582;
    base.Visible("ChangeCanvs.BkgImg", !showsSkill);
    base.Text("ChangeCanvs.SelectNameLabel", showsSkill ? "" : GetTextInfo(AtPresent));
    if (const T_SkillInfo* skill = StaticDB::GetSkillInfo(hero->GetSkillId())) {
        base.Image("ChangeCanvs.SkillCanvs.Img", "icon/skill/%s.png", skill->Icon.data());
        base.Text("ChangeCanvs.SkillCanvs.Lvl", "Lv%d", int{skill->Lvl});
    }
    // Both read _hero() without a check of their own and depend on the one at the top of this
    // method.
    showsSkill ? _showSkill() : _showAttributes();
}

void CD_HeroFrame::_showSkill() {
    auto& base = *Get<D_Canvas>(Base);
    _showProgress(base, "SkillInfoCanvs.ProgressExp", "SkillInfoCanvs.ExpNumLabel", _getHeroSkillExp());
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(_hero()->GetSkillId());
    if (!skill) return;
    base.TextId("SkillInfoCanvs.NameLabel", skill->NameId);
    // ScrollText is called on the frame and not on the canvas, so it needs the whole path with
    // Base in front.
    ScrollText(std::string(Base) + ".SkillInfoCanvs.CommentLabel", GetTextInfo(skill->TextId));
}

void CD_HeroFrame::_showAttributes() {
    // Another attribute takes only a new pair here and a label of that name in BaseAtrCanvs.
    constexpr std::pair<const char*, Hero_Attr> Labels[] = {{"AtkNumLabel", Attr_Attack},
                                                            {"HpNumLabel", Attr_HP},
                                                            {"AtkSpeedNumLabel", Attr_AttackSpeed},
                                                            {"MoveSpeedNumLabel", Attr_MoveSpeed}};
    auto& panel = *Get<D_Canvas>(std::string(Base) + ".AttrCanvs.BaseAtrCanvs");
    for (const auto& [label, attribute] : Labels) panel.Text(label, "%d", i64{_hero()->GetAttr(attribute, true)});
}

void CD_HeroFrame::_upgrade() {
    Hero* hero = _hero();
    // A promotion that is possible goes before any donation; failing that, stars go before exp.
    if (GetConsortiaPlayer()->IsCanPromotion(hero)) {
        CD_HeroPromotionFrame::m_pThis->Show(u16(m_hero));
    } else {
        m_kind = GetConsortiaPlayer()->IsCanDonateStar(hero) ? CDHERO_DONATE_STAR : CDHERO_DONATE_EXP;
        _changeTab(CDHERO_TAB_DONATE);
    }
    NC::Notify(Track::CityHeroLevelTouched);
}

void CD_HeroFrame::_step(int by) {
    // Goes by _listed, not by a freshly sorted list, and keeps the view, so a player comparing
    // skills stays with skills. Without a neighbour nothing happens.
    if (const Hero* next = CityHeroPanel::Neighbour(_listed(), _hero(), by)) ShowHeroInfo(u16(next->id), m_view);
}
