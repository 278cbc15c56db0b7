/*
 * Shows the hub from which the player reaches each world boss. _initUI records the places of the
 * layout, _initData subscribes and draws, and each Refresh then arranges the bosses, names the
 * leaders of the rankings and sets effects and roads. The info held by the manager is the source
 * for all of it, so a new answer needs only another Refresh.
 */
#include "Classes/UI/WorldBoss/WorldBossFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/LocalTeamHandler.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityDonateFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityLeaderFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityOneFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityTrickFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityUnDeadFrame.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char* Bosses = "CanvasMain.BossCanvas";

struct Boss {
    const char* canvas;
    WB_ActivityType activity;
    u16 effect;  // plays while the event is open
};
// The order matters: the click handlers use fixed indexes, and the layout positions of the first
// entries become the standing places in m_places.
constexpr Boss All[] = {{"CanvasBossActivity1", WB_Trick, 109},
                        {"CanvasBossActivity2", WB_One, 110},
                        {"CanvasBossActivity3", WB_Donate, 108},
                        {"CanvasBossActivity4", WB_Legion, 111},
                        {"CanvasBossActivity5", WB_Undead, 626}};

static WorldBossMgr* event() { return WorldBossMgr::m_pThis; }

void WorldBossFrame::_initUI() {
    constexpr int Rules = 110084;
    auto& bosses = *Get<D_Canvas>(Bosses);
    // Must run before _updateActivityBossPos moves a boss, or the recorded places would be those
    // of an earlier arrangement.
    for (size_t i = 0; i < m_places.size(); ++i) m_places[i] = bosses.Get(All[i].canvas)->getPosition();
    bosses.Click(All[0].canvas, [] { WorldBossActivityTrickFrame::m_pThis->Show(true); });
    bosses.Click(All[1].canvas, [] { WorldBossActivityOneFrame::m_pThis->Show(true); });
    bosses.Click(All[2].canvas, [] { WorldBossActivityDonateFrame::m_pThis->Show(true); });
    bosses.Click(All[3].canvas, [this] { _openLegion(); });
    bosses.Click(All[4].canvas, [] { WorldBossActivityUnDeadFrame::m_pThis->Show(true); });
    Click("HelpCanvas", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::Notice, Rules, {}, true); });
    Click("BackCanvas", [this] { Close(false); });
}

void WorldBossFrame::_initData() {
    RequestLocalTeam(ULD_WORLD_BOSS_HERO);
    Listen(WorldBossTold, &WorldBossFrame::Refresh);
    // What is already known is drawn at once below; the answer brings another Refresh through
    // WorldBossTold.
    if (event()->IsNeedRefreshInfo()) event()->MyRequestWorldBossInfo(1, 0);
    Refresh();
}

void WorldBossFrame::Refresh() {
    if (!IsShow()) return;
    _updateActivityBossPos();
    _updateRankName();
    _playActivityEffect();
}

void WorldBossFrame::_updateActivityBossPos() {
    auto& bosses = *Get<D_Canvas>(Bosses);
    const std::array<u8, 3> standing = event()->GetInfo().bossPos;
    for (const Boss& boss : All) {
        if (boss.activity == WB_Legion) continue;
        // bossPos holds activities plus one. With {3, 1, 2}, activity 0 is looked up as 1, found
        // at index 1 and moved to m_places[1]. One that is not in the list gets 3, the size, and
        // is hidden.
        const auto place = size_t(std::ranges::find(standing, boss.activity + 1) - standing.begin());
        if (place < standing.size()) bosses.Get(boss.canvas)->setPosition(m_places[place]);
        bosses.Visible(boss.canvas, place < standing.size());  // hiding it for a moment would begin its effect anew
    }
}

// Shows the first player of each boss's ranking.
void WorldBossFrame::_updateRankName() {
    constexpr int Nobody = 110121;
    const MSG_RESP_WORLDBOSS_INFO& info = event()->GetInfo();
    for (const Boss& boss : All) {
        const std::array<char, 32> name =
            boss.activity == WB_Undead ? info.undeadRankName : std::array(info.rankNames)[boss.activity];
        const std::string label = FormatText("%s.%s.Label", {Bosses, boss.canvas});
        name[0] ? Text(label, PlainText(TextOf(name))) : TextId(label, Nobody);
    }
}

void WorldBossFrame::_playActivityEffect() {
    constexpr u16 LegionComes = 107;
    const bool isOpen = event()->IsOpen();
    for (const Boss& boss : All) {
        const bool waits = boss.activity == WB_Legion && !event()->IsLegionOpen();
        const u16 effect = !isOpen ? u16(0) : waits ? LegionComes : boss.effect;
        // Stores the new effect and compares it with the old one, so an unchanged effect plays on
        // instead of being reset at every Refresh.
        if (std::exchange(m_effects[boss.activity], effect) == effect) continue;
        // The Legion's effect sits on the canvas itself, the others' on a picture inside it.
        const char* lit = boss.activity == WB_Legion ? "" : ".BkImg";
        Get(FormatText("%s.%s%s", {Bosses, boss.canvas, lit}))
            ->ResetEffectTags(effect ? std::vector{effect} : std::vector<u16>{});
    }
    if (!isOpen) return;
    const std::array<u8, 3> standing = event()->GetInfo().bossPos;
    for (int place = 0; place < 3; ++place) {
        // An entry of 0 becomes -1 and fails the range check before the cast. With 3 in the first
        // entry, BkRoad1 shows once activity 2 is beaten.
        const int activity = standing[size_t(place)] - 1;
        Visible(FormatText("CanvasMain.RoadCanvas.BkRoad%d", {place + 1}),
                activity >= 0 && activity < WB_Count && event()->IsBeaten(WB_ActivityType(activity)));
    }
    Visible("CanvasMain.RoadCanvas.BkRoad4", event()->IsLegionOpen());
}

void WorldBossFrame::_openLegion() {
    // Unlike the other bosses, the Legion is checked by the manager before the screen opens.
    if (event()->CheckLegion()) WorldBossActivityLeaderFrame::m_pThis->Show(true);
}
