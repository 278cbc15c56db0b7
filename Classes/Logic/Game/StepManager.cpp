/*
 * Decides which story of the guide runs, and keeps the finished ones as bits in m_progress.
 * SetGuide takes the progress and lists the opening stories for a new player. checkStep goes
 * through that list when nothing is in the way, and _begin asks a story whether it can start
 * before it opens the screen. FinishGuide sets the bit, sends the progress, stops the story and
 * calls checkStep again, which leads to the next. One story runs at a time, in m_current, and a
 * negative progress switches the guide off.
 */
#include "Classes/Logic/Game/StepManager.h"

#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/FirstSteps.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Common/ExitFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Guide/GuideFrame.h"
#include "Classes/UI/Guide/GuideFrameCartoon.h"
#include "Classes/UI/Main/NewSettingConfirmFrame.h"
#include "Classes/UI/Main/OnlineAwardFrame.h"
#include "Classes/UI/System/SwitchFrame.h"

constexpr BigNumber Off{-1, 0}, Nothing{0, 0};

StepManager::StepManager() {
    NC::AddListener(BattlePowerChanged, this, [this] { UpdatePlayerPower(); });
}

// ---- progress

bool StepManager::_isOff() const {
    // The high part decides, and the low part counts only if the high one is 0. Low -1 with high 0
    // is off, but low -1 with high 4 is a progress with many bits.
    const i64 high = m_progress.GetPartOfNumber(1);
    return high < 0 || (!high && m_progress.GetPartOfNumber(0) < 0);
}

// All bits asked for must be set: with 0110, 0010 is finished and 1010 isn't. While the guide is
// off, nothing counts as finished.
bool StepManager::IsGuideFinish(const BigNumber& bit) const { return !_isOff() && (m_progress & bit) == bit; }

// The order matters, since checkStep begins the first story of the list that can start.
static std::vector<E_Guide> openingOf(int generation) {
    if (generation > 0)
        return {Guide_NewBuildTower, Guide_FirstBattle, Guide_FirstBattleEnd, Guide_NewBuildRes,
                Guide_NewBarracks,   Guide_DungenSub,   Guide_NameYourself,   Guide_CityCenter};
    return {Guide_Cartoon,    Guide_NameYourself, Guide_BuildTower, Guide_FirstBattle,   Guide_FirstBattleEnd,
            Guide_BuildRes,   Guide_Barracks,     Guide_HeroAltar,  Guide_HeroSite,      Guide_DungenSub,
            Guide_CityCenter, Guide_LeadTask,     Guide_SoulArms,   Guide_PutHeroOnSite, Guide_HeroSynthesis};
}

bool IsFirstStep(E_Guide story) {
    constexpr std::array Steps{Guide_Cartoon,        Guide_NameYourself, Guide_BuildTower, Guide_FirstBattle,
                               Guide_FirstBattleEnd, Guide_BuildRes,     Guide_Barracks,   Guide_HeroAltar,
                               Guide_DungenSub,      Guide_CityCenter};
    // Compared by bit, so a story that shares its bit with one of these is a first step too.
    return std::ranges::any_of(Steps, [=](E_Guide step) { return BitOf(step) == BitOf(story); });
}

void StepManager::SetGuide(const BigNumber& progress, int generation, int) {
    m_progress = progress;
    m_givenUp.clear();
    // Any other progress leaves both lists alone, so stories that still wait aren't lost.
    if (progress == Off || progress == Nothing) m_opening.clear(), m_delayed.clear();
    if (progress == Off) return;
    if (progress == Nothing) {  // whoever knows a story already isn't new: only what he does opens others to him
        m_opening = openingOf(generation);
        return _stop();
    }
    PlayerBase* player = GetMainPlayer();
    const Building* center = player->GetCityCenter();
    // Takes the finished mark from the hero site's story while the city center is at level 1 or
    // the site isn't built, so that it can run again.
    if ((center && center->level <= 1) || !player->GetBuildingByBaseId(Base_HeroSite))
        ResetGuideSubStep(Guide_HeroSite);
    for (const auto& [id, building] : player->GetBuildingList())
        if (building->idle && building->level) BuildCompleted(building, true);
    UpdatePlayerPower();
}

void StepManager::ResetGuideSubStep(E_Guide story) {
    // Changes only the progress held here; it is sent with the next story that finishes.
    if (!_isOff()) m_progress &= BitOf(story).InvertBigNumber();
}

void StepManager::FinishGuide(E_Guide story) { FinishGuide(BitOf(story)); }

static void hideOtherAccount() {
    if (SwitchFrame* offer = SwitchFrame::m_pThis.Shown()) offer->Close(false);
}

// Offers a login with another account: a player who has one needn't repeat the first stories.
void StepManager::OfferOtherAccount(E_Guide story) {
    constexpr std::array First{Guide_BuildTower, Guide_FirstBattle, Guide_HeroAltar, Guide_HeroSite,
                               Guide_Barracks,   Guide_BuildRes,    Guide_CityCenter};
    const bool isFirst = std::ranges::any_of(First, [=](E_Guide first) { return BitOf(first) == BitOf(story); });
    // Once the hero site is done, only the story of the city center can still bring the offer.
    if (IsGuideFinish(Guide_HeroSite) && story != Guide_CityCenter) return;
    const bool isInTheWay =
        !isFirst || GameLogic::m_pThis->GetState() != State_HomeCity || FrameManager::m_pThis->IsFrameShow();
    isInTheWay ? hideOtherAccount() : SwitchFrame::m_pThis->Show();
}

void StepManager::FinishGuide(const BigNumber& bit) {
    // While the guide is off nothing is stored or sent, but a story that runs is still stopped
    // below.
    if (!_isOff()) {
        // A repeated finish ends here, without another request or another check for the next
        // story.
        if (IsGuideFinish(bit)) return;
        m_progress |= bit;
        RequesUpdateGuide(m_progress);
        if (bit == BitOf(Guide_HeroSite) || bit == BitOf(Guide_CityCenter)) hideOtherAccount();
    }
    if (BitOf(m_current) == bit) _stop();
    checkStep(true);
}

// ---- the story that runs

bool StepManager::IsGuide() {
    // The screen may have been closed by other means, and the story then counts as over. m_screen
    // is read only while a story is set, so it needs no value before the first one.
    if (m_current != Guide_None && !m_screen->IsShow()) m_current = Guide_None;
    return m_current != Guide_None;
}

void StepManager::_stop() {
    // The story is cleared before the screen hears of it, so a nested call returns at once.
    if (std::exchange(m_current, Guide_None) == Guide_None) return;
    // Keeps checkStep from beginning another story while the screen pauses. The former value is
    // put back, in case a pause was already under way.
    const bool wasPausing = std::exchange(m_pausing, true);
    m_screen->Pause();
    m_pausing = wasPausing;
}

bool StepManager::Pause() {
    const E_Game_State state = GameLogic::m_pThis->GetState();
    // False tells the caller that the story goes on. The offer of another account lifts the hold
    // of a state, but not that of loading.
    if (state == State_Loading || (StateViews::Of(state).holdsGuide && !SwitchFrame::m_pThis.Shown())) return false;
    _stop();
    return true;
}

void StepManager::GiveUp() {
    // Must come before _stop, which clears m_current. The story's bit stays unset, so it is barred
    // only until the next SetGuide.
    m_givenUp.insert(m_current);
    _stop();
    hideOtherAccount();
}

void StepManager::CloseGuide() {
    if (IsGuide()) m_screen->Close(false);
}

void StepManager::ResetAll() {
    _stop();
    SetGuide(Off, 1, -1);
    hideOtherAccount();
}

// ---- the next one

bool StepManager::_begin(E_Guide story) {
    if (IsGuideFinish(story)) return false;
    if (FrameManager::m_pThis->IsClosingAll()) return false;  // no screen can open meanwhile
    const GuideTale* tale = GuideStory::Get(story);
    if (!tale) return false;  // the story isn't written yet
    const E_GuideStart start = tale->begins();
    // A known story is marked as finished without being shown. This comes before the test for
    // given up stories, so that those can be marked too.
    if (start == Story_Known) FinishGuide(story);
    if (start != Story_Begins || m_givenUp.contains(story)) return false;
    m_current = story;
    m_screen = story == Guide_Cartoon ? static_cast<IGuideFrame*>(GuideFrameCartoon::m_pThis) : GuideFrame::m_pThis;
    if (OnlineAwardFrame* award = OnlineAwardFrame::m_pThis.Shown()) award->Close(false);
    m_screen->Begin(story);
    OfferOtherAccount(story);
    return true;
}

// A finished story leads on to the next by itself, and may add others to the list meanwhile.
bool StepManager::_beginFirst(std::vector<E_Guide> stories) {
    // FinishGuide inside _begin can reach checkStep and begin another story; IsGuide then ends the
    // loop before a second one starts.
    return std::ranges::any_of(stories, [this](E_Guide story) { return IsGuide() || _begin(story); });
}

void StepManager::checkStep(bool delayed) {
    if (!GetMainPlayer()->IsLogined() || m_pausing || _isOff()) return;
    if (GameLogic::m_pThis->GetState() != State_HomeCity) hideOtherAccount();
    if (ExitFrame::m_pThis.Shown() || NewSettingConfirmFrame::m_pThis.Shown()) return;
    const bool isAfterBattle = BattleReportFrame::m_pThis.Shown();  // only one story begins there
    const bool isBusy = FrameManager::m_pThis->IsShowPop() || FrameManager::m_pThis->IsFrameShow();
    if (IsGuide() || (isBusy && !isAfterBattle)) return;
    if (_beginFirst(m_opening)) return;
    // Delayed stories have their turn only when no opening story began, and only in the home city.
    if (delayed && GameLogic::m_pThis->GetState() == State_HomeCity && !m_delayed.empty()) DoCheckNotify(true);
}

void StepManager::PushGuideDelayCheck(E_Guide story) {
    if (IsGuideFinish(story)) return;
    // Runs before the story is added, so this check doesn't find it in the list yet.
    DoCheckNotify(true);
    if (!HasDelayStep(story)) m_delayed.push_back(story);  // a repeated message must not add the story twice
}

// For a screen that is just opening: unlike checkStep, it doesn't ask about open screens or a
// pause. True means that the story has begun.
bool StepManager::CheckGuideByFormShow(E_Guide story) {
    return GetMainPlayer()->IsLogined() && !_isOff() && !IsGuide() && _begin(story);
}
