/*
 * Takes the screen over an attack on the Domain through a chain of statuses. _initData lists the
 * defenders and enters the chain; ChangeStatus does what each status needs, and _timeOver, _end or
 * RequestFinishBattle moves it on to Ending, which leads to the result. Meanwhile the hp events
 * and HeroDead update m_defenders, whose order is also the order of the cells that _showDefender
 * draws.
 */
#include "Classes/UI/AllianceCity/CD_GuildDefendBattleFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "battle/SceneBattleProcessor.h"
#include "uitoolkit/D_ListBox.h"

using namespace BattleScreen;

constexpr const char *Heroes = "CanvasSoldier.ListBoxSoldier", *Curtain = "CanvasWin.CanvasPlay";

void CD_GuildDefendBattleFrame::_initUI() {
    constexpr int Leave = 67;
    Click("CanvasWin.ExitBtn", &CD_GuildDefendBattleFrame::_leave);
    WriteTexts(*this, {{"CanvasWin.ExitBtn.Label", Leave}});
    // HeroHpBegun brings only the maximum, so InitHeroHp passes it on as the present hp too, with
    // no shield.
    NC::AddListener(HeroHpBegun, this, &CD_GuildDefendBattleFrame::InitHeroHp);
    NC::AddListener(HeroHpChanged, this, &CD_GuildDefendBattleFrame::ModifyHeroHp);
}

void CD_GuildDefendBattleFrame::_initData() {
    constexpr int Skip = 20;
    TextId(std::string(EndButton) + ".Label", Skip);
    Visible({{"CanvasCenter", true}, {"CanvasRightTop", true}, {"CanvasSoldier", true}, {"CanvasWin", false}});
    _stopUIEffect(Curtain);
    // None equals neither status entered below, so ChangeStatus can't drop one of them as a
    // repeat. Both run within this call, and Fight is the one that remains.
    m_status = DefendBattle_None;
    _initSoldier();
    ChangeStatus(DefendBattle_Prepare);
    ChangeStatus(DefendBattle_Fight);
}

void CD_GuildDefendBattleFrame::Show() {
    if (!IsShow()) BaseFrame::Show();
}

void CD_GuildDefendBattleFrame::Close(bool) {
    _stopUIEffect(Curtain);
    BattleCourseFrame::Close(false);
}

// ---- course of the battle

void CD_GuildDefendBattleFrame::ChangeStatus(E_CD_DefendBattleStatus status) {
    constexpr float Preparation = 1.5f, Attack = 180.5f;
    if (status == m_status) return;
    // Set before the work is done: a RequestFinishBattle that arrives during EndBattle already
    // finds Ending and is ignored.
    m_status = status;
    _offerSpeed(status == DefendBattle_Fight);
    switch (status) {
        case DefendBattle_Prepare:
            Enable(EndButton, true);
            Text("CanvasRightTop.LabelName", "%s", GetChoosePlayer()->GetName());
            return _startClock(Preparation, Preparing);
        case DefendBattle_Fight:
            return _startClock(Attack, Fighting);
        case DefendBattle_Ending:
            Enable(EndButton, false);
            SceneBattleProcessor::Instance()->EndBattle();
            return ChangeStatus(DefendBattle_Ended);
        default:
            _stopClock();
            _showBattleResult();
    }
}

// Relies on the statuses being consecutive numbers: when the time of Fight (1) runs out, Ending
// (2) follows.
void CD_GuildDefendBattleFrame::_timeOver() { ChangeStatus(E_CD_DefendBattleStatus(m_status + 1)); }

void CD_GuildDefendBattleFrame::RequestFinishBattle() {
    if (IsShow() && m_status < DefendBattle_Ending) ChangeStatus(DefendBattle_Ending);
}

void CD_GuildDefendBattleFrame::_showBattleResult() {
    constexpr int Won = 246;
    const bool isHeld = GetConsortiaPlayer()->IsDefended();
    Visible({{"CanvasCenter", false}, {"CanvasRightTop", false}, {"CanvasSoldier", false}, {"CanvasWin", true}});
    WriteTexts(*this, {{"CanvasWin.Outcome.Label", isHeld ? Phrase::Victory : Phrase::Defeat}});
    PlayEnding(*Get(Curtain), isHeld, Won);
}

void CD_GuildDefendBattleFrame::_leave() {
    GetConsortiaPlayer()->ClearGuildDefendBattle();
    Leave();
}

// ---- the defending heroes

void CD_GuildDefendBattleFrame::_initSoldier() {
    m_defenders.clear();
    for (const MSG_GUILD_HERO_BATTLE_INFO& hero : GetConsortiaPlayer()->GetCity().heroes)
        m_defenders.push_back({hero.id});
    auto* list = Get<D_ListBox>(Heroes);
    // As many cells as fit the list's width, or more if there are more heroes. A list 600 wide
    // with cells of 100 gets 6 cells for 4 heroes, two of them empty, and 8 cells for 8 heroes. A
    // template without width would otherwise divide by zero.
    const int width = list->GetTemplate()->_width(), places = width ? list->_width() / width : 0;
    list->Build(std::max(places, int(m_defenders.size())));
    for (size_t place = 0; place < size_t(list->Count()); ++place) _showDefender(place);
}

void CD_GuildDefendBattleFrame::_showDefender(size_t place) {
    auto& cell = *Get<D_ListBox>(Heroes)->Data(int(place))->Get<D_Canvas>("ItemCanvas");
    // A place behind the last defender and a hero the player doesn't have both end as an empty
    // cell.
    const Defender* defender = place < m_defenders.size() ? &m_defenders[place] : nullptr;
    Hero* hero = defender ? GetChoosePlayer()->GetHeroById(defender->id) : nullptr;
    cell.Visible({{"ImgBkg1", !hero},
                  {"ImgBkg", hero},
                  {"ImgSoldier", hero},
                  {"LabelNum", hero},
                  {"ImgDead", hero && defender->isDead},
                  {"ProgressHp", false}});
    if (!hero) return;
    cell.Image("ImgSoldier", GetHeroPortrait(*hero->info, "_s"));
    cell.TextId("LabelNum", Phrase::Lv, hero->level);
    // Set for false as well, because HeroDead moves heroes to other cells and a grey one may have
    // stood here before.
    for (const char* picture : {"ImgSoldier", "ImgBkg"}) cell.Grey(picture, defender->isGrey);
    ShowHp(cell, defender->most, defender->isDead ? 0 : defender->hp, defender->shield);
}

void CD_GuildDefendBattleFrame::ModifyHeroHp(u32 hero, i32 most, i32 hp, i32 shield) {
    // An id that isn't among the defenders is ignored. For the others isDead and isGrey are
    // carried over, so hp that arrives late doesn't revive a fallen hero.
    const auto defender = std::ranges::find(m_defenders, hero, &Defender::id);
    if (!IsShow() || defender == m_defenders.end()) return;
    *defender = {defender->id, most, hp, shield, defender->isDead, defender->isGrey};
    _showDefender(size_t(defender - m_defenders.begin()));
}

void CD_GuildDefendBattleFrame::HeroDead(int hero) {
    const auto defender = std::ranges::find(m_defenders, hero, &Defender::id);
    if (!IsShow() || defender == m_defenders.end()) return;
    defender->isDead = true;
    // Must be worked out before the rotation changes his place. With 6 cells, the hero at index 1
    // turns grey (2 < 6), the one at index 5 doesn't (6 < 6 fails).
    defender->isGrey = defender - m_defenders.begin() + 1 < Get<D_ListBox>(Heroes)->Count();
    // Moves him to the end and keeps the others in order: if B falls, A B C D becomes A C D B. The
    // heroes behind him change cells, hence the redrawing below.
    std::rotate(defender, defender + 1, m_defenders.end());
    for (size_t place = 0; place < m_defenders.size(); ++place) _showDefender(place);
}
