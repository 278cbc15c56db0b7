/*
 * Fills the Legion's screen with the boss's texts, the player's score and level, and the time that
 * is left. The boss is looked up anew at each use by the number in the manager's info, and the
 * callers allow for a null result.
 */
#include "Classes/UI/WorldBoss/WorldBossActivityLeaderFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_WorldBoss.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "localdata/UserLocalData.h"

static const T_WB_Leader* leader() {
    return StaticDB::GetWorldBossLeaderRes(WorldBossMgr::m_pThis->GetInfo().legionBossNo);
}

void WorldBossActivityLeaderFrame::_initUI() {
    Click("#BtnDes", [] {
        if (leader()) AlertSimpleDescFrame::m_pThis->Show(Phrase::GoodToKnow, leader()->BossText1, {}, true);
    });
}

void WorldBossActivityLeaderFrame::_fill() {
    // Refresh goes on after this close, which is why _updateTime below checks IsShow once more.
    if (!event()->IsLegionOpen()) return Close(false);
    const std::vector<i32> texts = leader() ? leader()->BossText : std::vector<i32>{};
    // All three lines are set each time: with two texts the third gets 0, so no line of an earlier
    // boss remains.
    for (int n = 1; n <= 3; ++n)
        TextId(FormatText("InfoCanvas.BossText_%d", {n}), n <= int(texts.size()) ? texts[size_t(n - 1)] : 0);
    Text("InfoCanvas.CurScore", WorldBossMgr::FormatThousandsSeparator(event()->GetSelf().legionScore));
    Text("InfoCanvas.BossHead.Count", "X%d", int(event()->GetSelf().legionLevel));
}

void WorldBossActivityLeaderFrame::_challenge() { HeroTeamSettingForm::m_pThis->Show(ULD_WORLD_BOSS_HERO, -1, true); }

void WorldBossActivityLeaderFrame::_updateTime() {
    constexpr int IsGone = 110150;
    WorldBossActivityFrame::_updateTime();
    if (!IsShow()) return;
    const u32 left = event()->GetInfo().legionLeftTime;
    left ? Text("#LabelTime", FormateDateTime(int(left), true)) : TextId("#LabelTime", IsGone);
}
