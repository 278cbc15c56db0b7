/*
 * Compares the heroes of two sides by damage, healing and damage suffered, and has a second tab
 * for what the player's heroes have gained. Show stores the sides, fetches the heroes if the
 * caller has not set them, and triggers the first tab. The tab handler fills a list when it is
 * still empty, and Close empties both lists so that the next Show builds them anew. Sorting
 * happens when the heroes are set, and later steps rely on that order.
 */
#include "Classes/UI/Battle/BattleReportDetailFrame.h"

#include <numeric>

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Stage.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "battle/BattleMode.h"
#include "uitoolkit/D_ProgressEx.h"

enum E_Tab { Tab_Heroes = 1, Tab_Gains = 2 };
constexpr const char* Tabs = "CanvasMain.CanvasLeft.CanvasTabs";

// Brings values with different units to one scale so that they can be compared: 5 with unit 1
// becomes 5,000,000 and beats 900,000 with unit 0. A unit outside the table counts as 0.
static double amount(u32 value, u8 unit) {
    constexpr double Units[] = {1, 1e6, 1e9, 1e12};
    return value * Units[unit < std::size(Units) ? unit : 0];
}

void BattleReportDetailFrame::_initUI() {
    _bindTabClick(Tabs, &BattleReportDetailFrame::_onClickTab);
    m_rows.Bind(this, "CanvasMain.CanvasHeroDetail.ListBoxHeroDetial", &BattleReportDetailFrame::_fillRow);
    m_heroes.Bind(this, "CanvasMain.CanvasHeroExp.ListBoxHeroExp", &BattleReportDetailFrame::_fillGain);
}

void BattleReportDetailFrame::Show(const Sides& sides, bool showGains, bool heroesGiven) {
    // While the window is open a further call is dropped, together with its sides.
    if (IsShow()) return;
    FormBase2::Show(true);
    if (!IsShow()) return;
    Stage::m_pThis->SetSpeedUp(1, false);
    m_sides = sides;
    // Has to run before the tab is triggered, because the tab handler builds the rows from m_left
    // and m_right.
    if (!heroesGiven) SetDataHeroDetail();
    _triggerTabClick(std::string(Tabs) + ".TabHeroDetail");
    Visible(std::string(Tabs) + ".TabHeroExp", showGains);
}

void BattleReportDetailFrame::Close(bool animated) {
    FormBase2::Close(animated);
    // The side of the player holds for one showing. A replay has to set it again before the next
    // Show.
    m_userSide = -1;
    m_rows.BindItemDatas({});
    m_heroes.BindItemDatas({});
}

bool BattleReportDetailFrame::KeyBackClick() {
    const bool wasShown = IsShow();
    if (wasShown) Close(false);
    return wasShown;
}

void BattleReportDetailFrame::_onClickTab(D_Control* tab) {
    const bool isDetail = tab->getTag() == Tab_Heroes;
    Visible({{"CanvasMain.CanvasHeroDetail", isDetail}, {"CanvasMain.CanvasHeroExp", !isDetail}});
    // The heading and the highest values are refreshed here too, so they change only when the rows
    // are empty.
    if (isDetail && !m_rows.Count()) _refreshHeroDetail();
    if (!isDetail && !m_heroes.Count()) m_heroes.BindItemDatas(std::vector(m_gains.heroes));
}

// ---- the heroes of both sides

// Heroes with the most damage come first.
void BattleReportDetailFrame::SetDataHeroDetail(std::vector<HeroInBattle> left, std::vector<HeroInBattle> right) {
    // The pair compares the unit before the value: 2 with unit 2 stands before 900 with unit 1.
    // Heroes with equal damage keep their order.
    for (auto* side : {&left, &right})
        std::ranges::stable_sort(*side, std::greater(), [](const HeroInBattle& hero) {
            return std::pair(hero.did.dealtUnit, hero.did.dealt);
        });
    m_left = std::move(left);
    m_right = std::move(right);
}

void BattleReportDetailFrame::SetDataHeroDetail() {
    const E_Game_State state = GameLogic::m_pThis->GetState();
    const BattleRules& mode = BattleMode::Of(state);
    const auto &own = Player_BattleStatic::m_pThis->GetOwn(), &others = Player_BattleStatic::m_pThis->GetOthers();
    // The player's heroes go to the left column, except in raids, in towers and in a replay where
    // his side is 0.
    const bool isOnRight = mode.isRaid || mode.isTowers || (StateViews::Of(state).isReplay && m_userSide == 0);
    isOnRight ? SetDataHeroDetail(others, own) : SetDataHeroDetail(own, others);
}

void BattleReportDetailFrame::_refreshHeroDetail() {
    const std::string top = "CanvasMain.CanvasHeroDetail.CanvasTop.";
    Get<D_AvatarCanvas>(top + "CanvasHeadMy")->SetAvatar(m_sides.head);
    Visible(top + "CanvasHeadMy");
    Visible(top + "HeroNewCanvasAtk", false);
    Text(top + "LabelNameMy", m_sides.name);
    _fillOther(m_sides);
    constexpr const char* Won = "ui/res/email/rp_win.png";
    constexpr const char* Lost = "ui/res/email/rp_lost.png";
    Image(top + "ImgResultMy", m_sides.won ? Won : Lost);
    Image(top + "ImgResultOther", m_sides.won ? Lost : Won);

    // Starts from zero, or the highest values of an earlier battle would shorten the bars of this
    // one.
    m_most = {};
    for (const auto* side : {&m_left, &m_right})
        for (const auto& [hero, did] : *side) {
            m_most.damage = std::max(m_most.damage, amount(did.dealt, did.dealtUnit));
            m_most.healing = std::max(m_most.healing, amount(did.healed, did.healedUnit));
            m_most.suffered = std::max(m_most.suffered, amount(did.taken, did.takenUnit));
        }
    // The list holds row numbers instead of heroes, and _fillRow looks up both sides by them. With
    // 3 heroes against 5 the rows are 0 to 4.
    std::vector<int> rows(std::max(m_left.size(), m_right.size()));
    std::iota(rows.begin(), rows.end(), 0);
    m_rows.BindItemDatas(rows);
}

static void showHead(D_HeroNewCanvas& head, i32 hero, bool isOpponent) {
    head.SetHero(StaticDB::GetHeroInfo(u16(hero)));
    head.ShowFateLevel(-1);
    const bool isAlarm = isOpponent && GameLogic::m_pThis->GetState() == State_EmergencyBoss;
    if (isAlarm) head.Image("ImageHero", "icon/heronew/503_s.png");  // all bosses of the night alarm
}

// Monsters have no avatar, so the strongest monster is shown.
void BattleReportDetailFrame::_fillOther(const Sides& sides) {
    const std::string top = "CanvasMain.CanvasHeroDetail.CanvasTop.";
    const bool isMonster = StateViews::Of(GameLogic::m_pThis->GetState()).hasMonsters;
    Visible(top + "CanvasHeadOther", !isMonster);
    Visible(top + "HeroNewCanvasDef", isMonster && !m_right.empty());
    Text(top + "LabelNameOther", isMonster ? "" : sides.otherName);
    if (!isMonster) return Get<D_AvatarCanvas>(top + "CanvasHeadOther")->SetAvatar(sides.otherHead);
    // Entry 0 has dealt the most damage because SetDataHeroDetail has sorted the side.
    if (!m_right.empty()) showHead(*Get<D_HeroNewCanvas>(top + "HeroNewCanvasDef"), m_right[0].hero, true);
}

void BattleReportDetailFrame::_fillRow(D_Canvas& cell, int row) {
    // The shorter side yields an empty hero for the remaining rows, and _fillHalf hides a half
    // whose hero id is 0.
    const auto heroAt = [row](const auto& side) { return row < int(side.size()) ? side[row] : HeroInBattle{}; };
    _fillHalf(*cell.Get<D_Canvas>("CanvasLeft"), heroAt(m_left), false);
    _fillHalf(*cell.Get<D_Canvas>("CanvasRight"), heroAt(m_right), true);
}

void BattleReportDetailFrame::_fillHalf(D_Canvas& half, const HeroInBattle& hero, bool isOpponent) {
    half.setVisible(hero.hero);
    if (!hero.hero) return;
    showHead(*half.Get<D_HeroNewCanvas>("HeroNewCanvas"), hero.hero, isOpponent);
    const auto show = [&](const char* what, u32 value, u8 unit, double most) {
        constexpr const char* Letters[] = {"", "M", "B", "T"};
        // If nobody has healed, the highest value is 0 and the bar stays empty instead of dividing
        // by zero. Otherwise 500 with unit 1 against a highest value of 2e9 fills a quarter.
        half.Get<D_ProgressEx>(std::string("Progress") + what)
            ->SetPlanValue(most > 0 ? float(amount(value, unit) / most) : 0);
        half.Text(std::string("Label") + what, "%d%s", value, Letters[unit < std::size(Letters) ? unit : 0]);
    };
    show("Damage", hero.did.dealt, hero.did.dealtUnit, m_most.damage);
    show("Treatment", hero.did.healed, hero.did.healedUnit, m_most.healing);
    show("Bear", hero.did.taken, hero.did.takenUnit, m_most.suffered);
}
