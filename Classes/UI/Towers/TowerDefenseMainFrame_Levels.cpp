// The main page: the levels, the strength that battles cost, and the patrol.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/Player_Ads.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Logic/scene/NewTDBaseScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Journey/EndlessJourneyMainFrame.h"
#include "Classes/UI/Towers/StrengthOffer.h"
#include "Classes/UI/Towers/TowerDefenseChallengeFrame.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"

static const T_TDInfo& info() { return my<Player_TowerDefence>()->GetTDInfo(); }
// The limit depends on whether the privilege was bought, so it is worked out at each use.
static int mostStrength() { return T_TDInfo::GetMaxStrength(my<Player_TowerDefence>()->IsTDPrivilegeBuyed()); }
static NewTDBaseScene* field() { return SceneManager::GetInstance()->GetTDBaseScene(); }

// ---- the levels

// The level that the player has reached, at most the last one.
static int newestLevel() { return std::clamp(info().level, 1, std::max(int(StaticDB::PrepareDatas().size()), 1)); }

void TowerDefenseMainFrame::_listLevels() {
    m_newest = newestLevel();
    // Levels count from 1 and cells from 0: level 7 is at index 6.
    const int index = m_newest - 1;
    m_idle = {};
    // No level is chosen until the selection below runs _clickLevel. Until then _fight and _patrol
    // do nothing.
    m_instance = nullptr;
    // Set before the list is bound, so that the first build finds it. Scrolling and pointing at a
    // button wait for that build, and index is captured by value because this method may have
    // returned by then.
    m_levels.GetListBox()->SetFirstBuildCallback([=, this](int) {
        m_levels.GetListBox()->AdjustViewAtIndex(index);
        _guide();
    });
    m_levels.BindAndSelect(StaticDB::PrepareDatas(), index);
    _showStrength();
    // Zero seconds redraw the clocks without moving them, and cannot trigger a request.
    _tick(0);
    Text("#CanvasNormal.BtnBattle.Text_1", "x%d", StaticDB::GetTDSettings().Cost);
}

void TowerDefenseMainFrame::_fillLevel(D_Canvas& cell, u32, int index) {
    const int level = index + 1;
    cell.Text("LabelLv", "L%d", level);
    // With info().level at 5, cells 1 to 4 are in colour, 5 is grey with a tip but can be touched,
    // and 6 onwards are grey and locked. The max below keeps level 1 open even while the player's
    // level is 0.
    cell.Grey("ImgNor", level >= info().level);
    cell.Visible("ImgTip", level == info().level);
    cell.SetTouchEnable(level <= std::max(info().level, 1));
}

// Only the newest level has a patrol.
bool TowerDefenseMainFrame::_clickLevel(D_Canvas&, u32, int index) {
    const T_TDInstace* instance = StaticDB::GetTDInstaceInfo(index + 1);
    if (!instance) return false;
    PlayClickSound();
    m_guide.Close();
    m_instance = instance;
    // Comes before the next two steps: Load uses the m_map that is set here, and the patrol switch
    // belongs to the field that may be built here.
    _showMap(instance->MapID, false);
    lineup.Load(T_TDInstace::Level, m_map);
    if (field()) field()->SetOnHookSwitch(index + 1 == newestLevel());
    return true;
}

void TowerDefenseMainFrame::_fight() {
    // Without a chosen level nothing happens, and with too little strength Refuse tells the
    // player. The click sounds only after both tests.
    if (!m_instance || Refuse(info().strength < StaticDB::GetTDSettings().Cost, Phrase::TooLittleLeft)) return;
    PlayClickSound();
    OpenFormation(m_instance->ID);
}

bool TowerDefenseMainFrame::_isOpen(int entry, int text) {
    constexpr u8 Level = 1;
    const T_TDInstace* instance = StaticDB::GetTDInstaceInfo(entry);
    // Finds the level required under the key Level. An entry without a row or without such a
    // condition counts as closed, and shows no message.
    const u16* needed = instance ? Find(instance->Pre_Instance, Level) : nullptr;
    if (!needed) return false;
    // The player's level is the one still to be won, so the comparison is strict: if 10 is needed,
    // level 10 must be beaten, which makes info().level 11.
    if (info().level > *needed) return true;
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(text), {*needed}));
    return false;
}

void TowerDefenseMainFrame::_openChallenges() {
    constexpr int OpensAt = 182055;
    if (_isOpen(T_TDInstace::AllChallenges, OpensAt)) TowerDefenseChallengeFrame::m_pThis->Show(true);
}

void TowerDefenseMainFrame::_openJourney() {
    constexpr int OpensAt = 182096;
    if (_isOpen(T_TDInstace::AllJourneys, OpensAt)) EndlessJourneyMainFrame::m_pThis->Show(true);
}

void TowerDefenseMainFrame::_guide() {
    constexpr int Manual = 45509, Battle = 45510;
    // One hint at a time: the manual first, then the battle button, and StepManager's check only
    // when both are done. OpenFormation marks the battle hint as done, even if the player got
    // there without it.
    if (!TowerGuide::IsDone(&UserXmlStrData_TDGuide::nManualGuide))
        return m_guide.Point(*this, Get("#BtnManual"), Manual, &UserXmlStrData_TDGuide::nManualGuide);
    if (!TowerGuide::IsDone(&UserXmlStrData_TDGuide::nBattleGuide))
        return m_guide.Point(*this, Get("#CanvasNormal.BtnBattle"), Battle, &UserXmlStrData_TDGuide::nBattleGuide);
    StepManager::m_pThis->EndlessGuideCheck();
}

// ---- messages of the server

// The server's time for the next strength may be older than the clock's, so the shorter one counts.
void TowerDefenseMainFrame::RefreshDataInfo() {
    // A clock below 1 has run out and cannot serve as a limit, so the full ReplyCd takes its
    // place. With 40 seconds left and 55 from the server, 40 stays; with 0 left, a ReplyCd of 600
    // and 590 from the server, it becomes 590.
    const float most = m_strengthSeconds < 1 ? float(StaticDB::GetTDSettings().ReplyCd) : m_strengthSeconds;
    m_strengthSeconds = std::min(most, float(info().strengthSeconds));
    m_strengthSeconds = std::max(m_strengthSeconds, 1.0f);  // so that the clock runs out, and asks again
    m_idleSeconds = float(info().idleSeconds);
    if (m_page != Page_Main) return;
    // The list is rebuilt only if no level is chosen or the newest one has changed. Otherwise a
    // rebuild would throw away the player's choice with every answer.
    if (!m_instance || newestLevel() != m_newest) return _listLevels();
    _showStrength();
    _tick(0);
}

// The clocks also run while the line-up is open.
void TowerDefenseMainFrame::_tick(float seconds) {
    constexpr int Boxes = 13;
    const bool isTired = info().strength < mostStrength();
    // True only in the tick that brings the clock to zero, so each run-out asks once: 0.5 left and
    // a tick of 1 asks, and the next tick finds 0 and does not.
    if (isTired && m_strengthSeconds > 0 && m_strengthSeconds <= seconds) RequestNewTDInfo();
    m_strengthSeconds = std::max(m_strengthSeconds - seconds, 0.0f);
    m_idleSeconds = std::min(m_idleSeconds + seconds, float(StaticDB::GetTDSettings().HungUpTimeMax));
    // What follows draws on the main page only.
    if (m_page != Page_Main) return;
    _refreshRedTip("#BtnGift", info().freeBoxes || info().gifts || my<Player_Ads>()->GetAdsNum(Boxes) > 0);
    const int left = int(m_strengthSeconds);
    Visible("#ItemCanvas.LabelTime", isTired && left);
    Text("#ItemCanvas.LabelTime", "%02d:%02d", left / 60, left % 60);
    _showPatrol();
}

// ---- strength

void TowerDefenseMainFrame::_showStrength() { Text("#ItemCanvas.LabelNum", "%d/%d", info().strength, mostStrength()); }

void TowerDefenseMainFrame::_buyStrength() {
    constexpr int NoneLeft = 1959, More = 182012, Placement = 14;
    const int price = StaticDB::GetTDSettings().CostDiamond, left = info().purchasesLeft;
    // Refused only if neither a purchase nor an advertisement is left. With advertisements alone
    // the offer still opens, and isLeft tells it that no purchase remains.
    if (Refuse(left <= 0 && !my<Player_Ads>()->GetAdsNum(Placement), NoneLeft)) return;
    OfferStrength({.question = FormatText(GetTextInfo(More), {StaticDB::GetTDSettings().BuyStrength}),
                   .tip = FormatText(GetTextInfo(Phrase::LeftToday), {left}),
                   .price = price,
                   .isLeft = left > 0,
                   .placement = Placement,
                   .kind = 0,
                   .flag = 0});
}

// ---- the patrol

void TowerDefenseMainFrame::_showPatrol() {
    constexpr int Full = 476, FullFrom = 7200;
    const int seconds = int(m_idleSeconds);
    const bool isOpen = info().level > 1, isFull = isOpen && seconds >= FullFrom;
    D_Control* button = Get("#BtnPatrol");
    if (!button) return;
    Grey("#BtnPatrol", !isOpen);
    Text("#BtnPatrol.Text_Time", isOpen ? FormateDateTime(seconds, true) : "");
    // Runs with each tick, so the effect is started or stopped only when its state differs from
    // isFull; otherwise it would start again every time. The cast gives both branches the type
    // void, as the conditional needs.
    if (isFull != (button->getEffectTag(0) >= 0)) isFull ? void(_playUIEffect(Full, button)) : _stopUIEffect(button);
}

// Each wave comes at its time, a monster in each frame. After the last wave the first one follows again.
void TowerDefenseMainFrame::_patrol(float seconds) {
    constexpr float FramesPerSecond = 30;
    // A patrol needs the field switched on by _clickLevel, a player of level 2 or more and a full
    // line-up.
    if (!m_instance || !field() || !field()->IsOnHookSwitch() || info().level < 2 || lineup.Count() < TowerLineup::Full)
        return;
    const auto& waves = StaticDB::GetAFKMon(m_instance->MonGroup);
    m_idle.seconds += seconds;
    // The first wave whose key is above the last finished one. As m_idle.wave starts at 0, the
    // search begins with the first key above 0.
    const auto wave = waves.upper_bound(m_idle.wave);
    if (wave == waves.end()) {
        // The round starts again, with its time at zero, only when the last monster has gone.
        if (!field()->CountMonsters()) m_idle = {};
        return;
    }
    // StartFrame counts thirtieths of a second whatever the real frame rate: 90 means 3 seconds
    // into the round.
    if (m_idle.seconds * FramesPerSecond < float(wave->second.StartFrame)) return;
    field()->CreateMonster(wave->second.MonsterID);
    // With a MonsterCopy of 3, the first two calls stop here and the third finishes the wave.
    if (++m_idle.sent < wave->second.MonsterCopy) return;
    m_idle.wave = wave->first;
    m_idle.sent = 0;
}
