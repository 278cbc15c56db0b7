// The screens over which nothing may open by itself.
#include "Classes/UI/CityDefence/DefensiveBattleReportFrame.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/FrameManager.h"

namespace {

// GetCurPopFrame() goes through these in order and returns the first one shown, so the order
// decides when two are open. A notice such as AnnounceFrame enters neither the stack nor
// m_current, so that method finds it only by its name here.
constexpr const char* PopUps[] = {
    "UnearthlyOpenBoxFrame", "ActivityExNewFrame",
    "AnnounceFrame",         "WorldBossFrame",
    "GetRewardFrame",        "PetGetFrame",
    "Pet_GashaponFrame",     "AppRatingFrame",
    "SevenDayFrame",         "NobilityGiftFrame",
    "UnearthlySelFrame",     "UnearthlyCardFrame",
    "UnearthlyInfoFrame",    "UnearthlyBattleSetFrame",
    "WishingWellFrame",      "LuckMallFrame",
    "OptionalFrame",         "SmashEggFrame",
    "TreasureFrame",         "TruntableFrame",
    "WishTreeFrame",         "HolidayGiftFrame",
    "EmergencyTip",          "SlotMachineFrame",
    "CastleCakeFrame",       "NpActivityFrame",
    "OptionalDiscounFrame",  "PvpMainFrame",
};
// Only IsShowPop() reads this list: a name that stands here alone makes it true, while
// GetCurPopFrame() may still return null.
constexpr const char* MorePopUps[] = {
    "NoticeVersionFrame", "GainRewardPopFrame", "ActivityExNewFrame", "HolidayGiftFrame",  "AnnounceFrame",
    "BattleReportFrame",  "InterludeFrame",     "AppRatingFrame",     "UnearthlySelFrame", "UnearthlyCardFrame",
    "UnearthlyInfoFrame", "EmergencyMain",      "EmergencySel",       "EmergencyTip",      "PandoraPrayFrame",
    "PandoraStoreFrame",  "FirstChargeFrame",
};

bool holdsBack(const BaseFrame* frame) {
    return frame && frame->IsShow() && (frame->IsForm() || frame->HoldsNotices());
}

}  // namespace

BaseFrame* FrameManager::GetCurPopFrame() {
    if (holdsBack(m_current)) return m_current;
    // From the top down, so the uppermost form wins. HoldsNotices() counts for m_current alone,
    // not for screens found here.
    for (size_t below = 0; BaseFrame* frame = GetTopFrame(below); ++below)
        if (frame->IsShow() && frame->IsForm()) return frame;
    for (const char* name : PopUps)
        if (BaseFrame* shown = GetShown(name)) return shown;
    return nullptr;
}

bool FrameManager::IsShowPop() {
    BaseFrame* tasks = GetShown("TaskCollectionFrame");
    // This has to come first: while the task collection is the current screen, the answer is false
    // even if AnnounceFrame, say, is shown too.
    if (tasks && tasks == m_current) return false;
    if (holdsBack(m_current)) return true;
    if (std::ranges::any_of(MorePopUps, [&](const char* name) { return GetShown(name); })) return true;
    auto* report = DefensiveBattleReportFrame::m_pThis.Shown();
    return (report && report->IsInstanceCleanInfo()) || GetCurPopFrame();
}
