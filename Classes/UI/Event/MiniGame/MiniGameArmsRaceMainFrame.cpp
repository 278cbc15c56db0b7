/*
 * Shows the chips, their levels and the player's counts, and opens the forms for a run, the market
 * and the items. Clicking a chip that can rise only sends a request; the new level is seen when a
 * later refresh reads the player's data again. For this, m_levels and m_coreLevel keep what was
 * last shown: a refresh swaps in the current values and compares them with the old ones to decide
 * which effects to play. The value -1 marks a level not shown yet, which is then drawn without an
 * effect.
 */
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceMainFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/MiniGame/FlyingSparks.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceDifficultyForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceRankFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceResultFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceTradingForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameItemBatchUseForm.h"
#include "engine/Action.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/Lacking.h"

using namespace engine;

constexpr const char* CoreLevel = "#LabelCoreLv";

static const MSG_RESP_AC_ARMSRACE_INFO& info() { return Player_MiniGame::m_pThis->GetArmsRaceInfo(); }
static int plays() { return Player_MiniGame::m_pThis->GetGameTimes(Activity_ArmsRace); }
static std::string boxOf(int chip) { return FormatText("CanvasBg.CanvasItems.CanvasItem%d", {chip}); }

void MiniGameArmsRaceMainFrame::_initUI() {
    using Self = MiniGameArmsRaceMainFrame;
    for (const char* more : {"CanvasTop.CanvasItem1.ImageAdd", "CanvasTop.CanvasItem2.ImageAdd"})
        Click(more, [this] { _onClickButtonGift(); });
    constexpr const char* MoreRuns = "CanvasTop.CanvasTimes.ImageAdd";
    if (GetControl(MoreRuns)) Click(MoreRuns, [] {});  // only sounds
    Click("CanvasButtons.ButtonTrading", &Self::_trade);
    Click("CanvasTasks", [this] { _onClickButtonTask(); });
    Click("CanvasBottom.ButtonItem", &Self::_useItem);
    Click("CanvasBottom.ButtonStart", &Self::_run);
    Click("CanvasBottom.ButtonSweep", [] { MiniGameArmsRaceResultFrame::m_pThis->Show4Sweep(info().sweep); });
    // Chips count from 1, while m_levels and the chips of info() count from 0. The request takes
    // the chip from the tag of its box, so the layout's tags must agree with the names.
    for (int chip = 1; chip <= int(m_levels.size()); ++chip)
        Click(boxOf(chip), [](D_Control* box) { RequestMiniGameArmsRaceUpgrade(u8(box->getTag())); });
}

void MiniGameArmsRaceMainFrame::_initData() {
    Listen(MiniGameTaskBegun, [this](E_ACTIVITY_TYPEID activity) {
        if (activity == Activity_ArmsRace) _run();
    });
    Listen(SessionResumed, &MiniGameArmsRaceMainFrame::_updateInitDailyData);  // an answer may be lost
    // Forgetting the shown levels before the refresh keeps levels gained while the screen was
    // closed from being celebrated on opening.
    m_levels.fill(-1);
    m_coreLevel = -1;
    _refresh();
}

bool MiniGameArmsRaceMainFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = MiniGameMainBaseFrame::RiseToTop(above, popped);
    // The base goes first, so that _isTop() is asked after it has dealt with the change of frames.
    if (_isTop()) _refresh();
    return rises;
}

void MiniGameArmsRaceMainFrame::_updateInitDailyData() {
    constexpr int Hub = 178;
    // The event can come while this frame has no place in the manager; then nothing is requested.
    if (FrameManager::m_pThis->GetFrameIndex(this) >= 0) RequestAcTag(Events_Markets, Hub, 0);
}

void MiniGameArmsRaceMainFrame::_leave() { FrameManager::m_pThis->EndScreen(this); }

// ---- counts

void MiniGameArmsRaceMainFrame::_refreshTop() {
    const int limit = Player_MiniGame::m_pThis->GetMostPlays(Activity_ArmsRace, StaticDB::GetMiniGameArmsRaceInfo());
    Text("CanvasTop.CanvasItem1.Label", "%d", info().items);
    Text("CanvasTop.CanvasItem2.Label", "%d", info().protections);
    Text("CanvasTop.CanvasTimes.Label", "%d/%d", plays(), limit);
    // The bottom row depends on the same data, the plays left and the sweep, so it is refreshed
    // along with the top.
    _refreshBottom();
}

void MiniGameArmsRaceMainFrame::_refreshBottom() {
    const int passes = CItemMgr::m_pThis->GetItemNumByID(u16(StaticDB::GetMiniGameArmsRaceInfo().ItemID));
    Visible({{"CanvasBottom.ButtonItem", passes > 0}, {"CanvasBottom.ButtonSweep", info().sweep != 0}});
    Text("CanvasBottom.ButtonItem.Label", "%d", passes);
    ShowLacking(*this, "CanvasBottom.ButtonStart.LabelNum", plays() <= 0, {{255, 38, 38}});
    // The row is centred last, after the buttons have been shown or hidden and the texts set.
    CentreRow(Get<D_Canvas>("CanvasBottom"), 24);
}

void MiniGameArmsRaceMainFrame::_refreshReds() {
    constexpr u16 Glow = 324;
    MiniGameMainBaseFrame::_refreshReds();
    const Player_MiniGame* player = Player_MiniGame::m_pThis.get();
    _refreshRedTip("CanvasButtons.ButtonTrading", player->IsCommonRedTip(Activity_ArmsRace, Reward_Own, true));
    const bool hasTask = player->IsCommonRedTip(Activity_ArmsRace, Reward_Task);
    Get("CanvasTasks")->ResetEffectTags(hasTask ? std::vector{Glow} : std::vector<u16>());
}

// ---- chips

void MiniGameArmsRaceMainFrame::_refreshOther() {
    int first = 0;
    // Every chip is redrawn, and going downwards leaves the lowest changed one in first: if chips
    // 1 and 3 have risen, first ends as 1 and the sparks start there.
    for (int chip = int(m_levels.size()); chip > 0; --chip)
        if (_refreshItem(chip)) first = chip;
    const int level = Player_MiniGame::m_pThis->GetArmsRaceCoreLevel(), before = std::exchange(m_coreLevel, level);
    if (before == level) return;
    // With a changed chip the new core level isn't written here but by _flyToCore, when the sparks
    // arrive. Without one, or on the first showing, it is written at once.
    if (before >= 0 && first) return _flyToCore(first);
    Text(CoreLevel, "%d", level);
}

bool MiniGameArmsRaceMainFrame::_refreshItem(int chip) {
    constexpr int Upgraded = 730;
    auto& box = *Get<D_Canvas>(boxOf(chip));
    const ArmsRaceChip& held = info().chips[chip - 1];
    const int next = StaticDB::GetMiniGameArmsRaceUpgradeData(u8(held.level + 1));
    // A next of 0 means there is no higher level. The count for the present level then serves as
    // the maximum, so the bar is drawn full instead of having a maximum of 0.
    const int needed = next ? next : StaticDB::GetMiniGameArmsRaceUpgradeData(held.level);
    const bool canUpgrade = next && held.count >= next && !_isActivityOver(0);
    box.Text("LabelLv", "%s/%d", FormatText(GetTextInfo(Phrase::ShortLevel), {u32(held.level)}),
             StaticDB::GetMiniGameArmsRaceInfo().upgrades.size());
    next ? box.Text("Label", "%d/%d", i32(held.count), next) : box.Text("Label", "%d", i32(held.count));
    auto* progress = box.Get<D_ProgressEx>("Progress");
    progress->SetMaximum(needed);
    // The bar stops at its maximum while the text shows the real count: 25 held with 20 needed
    // gives a full bar and "25/20".
    progress->SetContentValue(next ? std::min<int>(held.count, next) : needed);
    box.Visible({{"CanvasBg.ImageBg", !canUpgrade}, {"CanvasBg.ImageSelected", canUpgrade}, {"ImageUp", canUpgrade}});
    // Either the box or its image takes touches, not both: the box when a click can request the
    // upgrade, the image otherwise.
    box.SetTouchEnable(canUpgrade);
    box.Get("Image")->SetTouchEnable(!canUpgrade);
    // The new level is stored even when no effect follows, so the next refresh compares with what
    // is shown now.
    const int before = std::exchange(m_levels[size_t(chip - 1)], held.level);
    if (before < 0 || before == held.level) return false;
    _playUIEffect(Upgraded, &box);
    return true;
}

void MiniGameArmsRaceMainFrame::_flyToCore(int chip) {
    constexpr int Sparks = 732, Raised = 731;
    D_Control* core = Get(CoreLevel);
    const int handle = _playUIEffect(Sparks, Get<D_Canvas>(boxOf(chip))->Get("Image"));
    // The effect is looked up by its handle; if that gives no particle node, FlyTo does nothing
    // and the number still changes below.
    FlyTo(dynamic_cast<INode*>(UIEffectPlayer::GetInstance()->getChild(handle)), *core->GetCanvas());
    // A second rise within half a second replaces the waiting step of the first. The step reads
    // m_coreLevel when it runs, so it writes the latest level.
    core->stopAllActions();
    core->runAction(act::sequence({act::delay(0.5f), act::call([this, core] {
                                       _playUIEffect(Raised, core->GetCanvas());
                                       Text(CoreLevel, "%d", m_coreLevel);
                                   })}));
}

// ---- the ways to other screens

void MiniGameArmsRaceMainFrame::_run() {
    // The conditions are tried in order, so Refuse is reached only if the activity is still on and
    // this frame has its place in the manager. The latter matters because MiniGameTaskBegun also
    // leads here, not just the button.
    if (_isActivityOver(Phrase::LastDay) || FrameManager::m_pThis->GetFrameIndex(this) < 0 ||
        Refuse(plays() < 1, Phrase::TooLittleLeft))
        return;
    MiniGameArmsRaceDifficultyForm::m_pThis->Show(true);
}

void MiniGameArmsRaceMainFrame::_trade() {
    if (!_isActivityOver(Phrase::LastDay)) MiniGameArmsRaceTradingForm::m_pThis->Show(true);
}

void MiniGameArmsRaceMainFrame::_useItem() {
    if (!_isActivityOver(Phrase::LastDay))
        MiniGameItemBatchUseForm::m_pThis->ShowItem(StaticDB::GetMiniGameArmsRaceInfo().ItemID, true);
}

void MiniGameArmsRaceMainFrame::_onClickButtonRank() {
    MiniGameArmsRaceRankFrame::m_pThis->Show(Activity_ArmsRace, true);
}
