// The buttons that lead on from a result, and the heroes' exp.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Plunder.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/GameBattlePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Game/Screens.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Arena/LeagueNewFrame.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleParts.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Battle/BattleReportHeroExpFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Battle/PlunderNewFrame.h"
#include "Classes/UI/Campaign/DungenMainNewFrame.h"
#include "Classes/UI/Campaign/DungenMapNewFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Mail/EmailFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/Reward/ReviveHeroFrame.h"
#include "Classes/UI/System/UserOptAlertFrame.h"
#include "battle/BattleMode.h"
#include "platform/Track.h"
#include "uitoolkit/D_Canvas.h"

static E_Game_State state() { return GameLogic::m_pThis->GetState(); }

void BattleReportFrame::_playBackground() { AudioManager::m_pThis->PlaySceneSkinBackground(); }

// ---- the way back

static void goHome() {
    BattleFrame::m_pThis->SetStatus(BattleStatus_Ended);
    GameStateMgr::GoHome();
}

static void backToMail(E_Game_State from) {
    // A replay has a battle to leave, so the way home and the reset of the battle player come
    // first. In other states the letter was opened without a fight, and it is enough to bring back
    // the main frame, which the letter's Show closed.
    if (StateViews::Of(from).isReplay) {
        goHome();
        GameBattlePlayer::Instance()->Reset();
    }
    GameFrame::m_pThis->Show();
    EmailFrame::m_pThis->ShowFrame();
}

// The campaign's screens wait below, unless the player came to the battle from elsewhere.
static void leaveDungen() {
    // PopToMain is reached with the hub closed, no guide running and a crystal mine built. In the
    // other cases the frames below stay as they are.
    const bool isHubOpen = FrameManager::m_pThis->GetFrameIndex(DungenMainNewFrame::m_pThis.existing()) != -1;
    if (isHubOpen || StepManager::m_pThis->IsGuide() || !GetMainPlayer()->GetBuildingByBaseId(Base_CrystalMine)) return;
    FrameManager::m_pThis->PopToMain();
    NC::Notify(Track::GuideStep(5, 6));
}

// The order of the cases decides. The sweeps come first because they have no battle to leave, then
// a contest with its own way home, then a pushed state, then a letter, and what is left goes home.
void BattleReportFrame::Exit(const char* button) {
    // Mode and state are copied before Close and goHome run, because the cases below must judge by
    // what the report was shown for and not by the state reached on the way.
    const E_Mode mode = m_mode;
    const E_Game_State from = state();
    Close(true);
    // The string_view makes this compare characters; two plain pointers would compare addresses.
    if (button == std::string_view("CleanCanvs.ExitBtn")) {
        if (mode != Mode_DungeonSweep) return;
        DungenMapNewFrame::m_pThis->Refresh(false);
        return _playBackground();
    }
    if (mode == Mode_LeagueSweep) {
        LeagueNewFrame::m_pThis->Refresh();
        return _playBackground();
    }
    const BattlePart& parts = BattleParts::Of(from);
    if (parts.goHome) {
        parts.goHome();
        // The entrance is looked up and shown after the contest's own goHome, so that it opens on
        // top of what that leaves. Without an entrance the way ends there.
        BaseFrame* entrance = parts.entrance ? Screens::Get(parts.entrance) : nullptr;
        return entrance ? entrance->ShowFrame() : void();
    }
    if (BattleMode::Of(from).isPushed) {
        // Leave reads the game state anew and pops it, so nothing before this may have changed the
        // state.
        BattleFrame::m_pThis->SetStatus(BattleStatus_Ended);
        return BattleScreen::Leave();
    }
    // This has to return before the goHome below, since backToMail itself decides whether there is
    // a battle to leave.
    if (m_fromMail) return backToMail(from);
    goHome();
    if (BattleMode::Of(from).isCampaign) leaveDungen();
    if (parts.contest != Contest_League) return;
    LeagueNewFrame::m_pThis->Refresh();
    _playBackground();
}

bool BattleReportFrame::KeyBackClick() {
    if (!IsShow() || StepManager::m_pThis->IsGuide()) return false;
    // The first visible button wins, and its path goes on to Exit. There "CleanCanvs.ExitBtn" is
    // treated apart, while the other three paths lead through the same cases.
    for (const char* exit : {"ExitBtn", "CleanCanvs.ExitBtn", "StrongCanvs.ExitBtn", "NextCanvs.ExitBtn"})
        if (Get(exit)->IsVisibleEx()) {
            Exit(exit);
            return true;
        }
    return false;
}

void BattleReportFrame::_growStronger() {
    // Looked up before goHome can change the state. A report from a letter whose state has no
    // goHome of its own stays where it is, and the reward frame opens over it.
    const BattlePart& parts = BattleParts::Of(state());
    Close(true);
    if (parts.goHome)
        parts.goHome();
    else if (!m_fromMail)
        goHome();
    CashRewardFrame::m_pThis->Show(CashReward_Strong);
}

// ---- the next battle

static void playBattleMusic() { AudioManager::m_pThis->PlayBackground(148, true); }

void BattleReportFrame::_nextBattle() {
    if (BattleParts::Of(state()).contest == Contest_League)
        return UserOptAlertFrame::m_pThis->SecondCheckByUserOpt(UserOpt_League, [this] {
            // The close is part of the callback too, so the report stays open as long as the check
            // does not call it.
            Close(true);
            BattleFrame::m_pThis->endBattle();  // the battle screen has come back from below
            playBattleMusic();
        });
    if (BattleParts::Of(state()).contest != Contest_Plunder) return;
    // The price is checked before the question of reviving, so a player who can't pay for the
    // search isn't asked about the heroes first.
    if (Refuse(GetMainPlayer()->GetMoney() < PlunderNewFrame::GetSearchPrice(), Phrase::TooLittleMoney)) return;
    ReviveHeroFrame::CheckRevive(this, [this](bool revived) { _attackRevive(revived); });
}

void BattleReportFrame::_attackRevive(bool revived) {
    // Revived heroes make the check of the troops needless. Without them a failed CheckBattle
    // stops here, with the report still open.
    if (Refuse(!revived && !my<Player_Battle>()->CheckBattle(), Phrase::NoTroops)) return;
    Close(true);
    playBattleMusic();
    // An end time of 0 means that no protection would be lost, and the attack starts at once.
    // Otherwise the alert takes over and is handed the revive choice, because the report that knew
    // it is already closed.
    if (!GetMainPlayer()->GetProtectEndTime()) return my<Player_Attack>()->AttackPlayer(-1, Entrance_None, revived);
    AlertFrame::m_pThis->Show(Alert_LoseProtection, {1, -1, 0, revived});
}

void BattleReportFrame::_refreshPlunderCanvas() {
    // The choice itself is kept in PlunderNewFrame; this only paints it, and does so only while
    // the report is shown.
    if (IsShow()) Visible("PlunderBtnCanvs.CheckTipsBtnCanvs.CheckCross", PlunderNewFrame::m_pThis->IsUseItem());
}

void BattleReportFrame::_clickPlunder() {
    constexpr int NoItem = 1524;
    const bool isUsed = PlunderNewFrame::m_pThis->IsUseItem();
    // Only switching on needs an item in the bag. When the item is already in use, the first half
    // is false and the choice can be taken back even with none left.
    if (Refuse(!isUsed && !CItemMgr::m_pThis->GetItemNumByID(u16(StaticDB::GetPlunderItemID())), NoItem)) return;
    PlunderNewFrame::m_pThis->SetUseItem(!isUsed);
    _refreshPlunderCanvas();
}

// ---- details

void BattleReportFrame::_showDetails() {
    BattleReportDetailFrame::Sides sides{m_won, GetMainPlayer()->GetName(), my<Player_Profile>()->GetHeadInfo()};
    if (m_fromMail) {
        // The opponent of a letter was stored by Show; after an own battle it is the chosen
        // player.
        sides.otherName = m_mail.Name();
        sides.otherHead = m_mail.head;
        return BattleReportDetailFrame::m_pThis->Show(sides, false, true);
    }
    sides.otherName = GetChoosePlayer()->GetName();
    sides.otherHead = GetChoosePlayer()->GetHeadInfo();
    BattleReportDetailFrame::m_pThis->Show(sides, !m_gains.empty(), false);
}

void BattleReportFrame::_showGains() {
    constexpr int NobodyLearnt = 1829;
    if (!Refuse(m_gains.empty(), NobodyLearnt)) BattleReportHeroExpFrame::m_pThis->Show(true);
}

// ---- the heroes' exp

void BattleReportFrame::setHeroAddExpMap(const std::map<int, int>& gains) {
    m_gains = gains;
    for (const auto& [id, gain] : gains) {
        const Hero* hero = GetMainPlayer()->GetHeroById(id);
        // One hero is enough: with |= a later hero who can't be promoted does not clear the flag.
        // An id without a hero counts as no.
        m_canPromote |= hero && hero->IsCanPromotion();
    }
}

void BattleReportFrame::ShowInstanceCleanAddHeroExp() {
    // Needs m_gains, m_share and m_times, so a sweep must have set all three before. Both frames
    // get the same data here, ahead of being shown.
    const HeroGains gains = HeroGains::Of(m_gains, m_share, m_times);
    m_canPromote |= std::ranges::any_of(gains.heroes, [](Hero* hero) { return hero->IsCanPromotion(); });
    BattleReportHeroExpFrame::m_pThis->SetFillData(gains);
    BattleReportDetailFrame::m_pThis->SetFillData(gains);
}
