/*
 * Leads from one screen to the camp dungeon, the forbidden area and the season's boss, and opens
 * the reward box. _initUI binds the clicks once, while _initData sets the locked or open look of
 * the forbidden area and starts the ticking that keeps the boss's countdown and the box current.
 * The season's state is read from Player_Camp at each tick, so nothing is cached here.
 */
#include "Classes/UI/HeroCamp/ProtectorEnterFrame.h"

#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/CampBossHandler.h"
#include "Classes/UI/CampDungeon/CampBossFrame.h"
#include "Classes/UI/CampDungeon/CampDungeonFrame.h"
#include "Classes/UI/CampDungeon/CampPopFrame.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void ProtectorEnterFrame::_initUI() {
    WriteTexts(*this, {{"MainCanvas.CampCanvas.Label", 125501},
                       {"MainCanvas.CampBossCanvas.Label", 125647},
                       {"MainCanvas.ForbiddenArea.Label", 125790}});
    Click("MainCanvas.CampCanvas", [this] {
        Close(false);
        CampDungeonFrame::m_pThis->Show();
    });
    Click("MainCanvas.ForbiddenArea", [this] {
        // With the tower closed this form stays open beneath the message.
        if (CampTowerFrame::IsOpen(CampTower_Forbidden)) Close(false);
        CampForbiddenAreaDungeonFrame::m_pThis->Show();  // if the tower is closed, Show tells why
    });
    Click("MainCanvas.CampBossCanvas", &ProtectorEnterFrame::_enterBoss);
    Click("#BoxImg", [this] {
        CampPopFrame::m_pThis->Show(CampPop_Reward, 0);
        SetPopFrame(CampPopFrame::m_pThis);
    });
}

void ProtectorEnterFrame::_initData() {
    constexpr engine::Color Open{255, 223, 135}, Closed{198, 198, 198};
    const bool isOpen = CampTowerFrame::IsOpen(CampTower_Forbidden);
    auto* forbidden = Get<D_Canvas>("MainCanvas.ForbiddenArea");
    forbidden->Visible({{"ShadeBg", !isOpen}, {"Locked", !isOpen}, {"TextBk", isOpen}});
    forbidden->Get<D_Label>("Label")->SetColor(isOpen ? Open : Closed);
    Listen(SecondPassed, &ProtectorEnterFrame::_updateTime);
    // Fills the countdown at once; otherwise it would wait for the first tick.
    _updateTime();
}

void ProtectorEnterFrame::_updateTime() {
    const Player_Camp* camp = Player_Camp::m_pThis;
    const u32 left = camp->GetBossSeasonTime();
    Text("MainCanvas.CampBossCanvas.SurpleTimeLabel", "%s", camp->HasBossSeason() ? FormateTimeTrim(int(left), 2) : "");
    // A season that has run out needs fresh data from the server. The request goes out on each
    // tick while the time left is still 0, and the label is empty without a season.
    if (camp->HasBossSeason() && !left) RequestCampBossSeasonInfo();
    Visible("#BoxImg", camp->GetBossSeason().rewardCount);
}

void ProtectorEnterFrame::_enterBoss() {
    constexpr int NoSeason = 117049;
    // Checked before Close, so that a player without a season keeps this form and gets a message.
    if (!Player_Camp::m_pThis->HasBossSeason()) return ShowMsg(NoSeason);
    Close(false);
    CampBossFrame::m_pThis->Show();
}
