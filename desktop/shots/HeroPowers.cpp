// Fates, camps, artifacts and divinity.
#include "Classes/DBC/StaticDB_Artifact.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/Player_HeroCamps.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/ArtifactHandler.h"
#include "Classes/Net/NetCenter/DivinityHandler.h"
#include "Classes/Net/NetCenter/HeroFateHandler.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/HeroArtifact/HeroArtifactRefreshFrame.h"
#include "Classes/UI/HeroArtifact/HeroArtifactSelConditionFrame.h"
#include "Classes/UI/HeroArtifact/HeroArtifactSelPropertyFrame.h"
#include "Classes/UI/HeroArtifact/HeroArtifactTipFrame.h"
#include "Classes/UI/HeroArtifact/HeroArtifactUpgradeFrame.h"
#include "Classes/UI/HeroCamp/HeroCampFrame.h"
#include "Classes/UI/HeroCamp/HeroCampTipFrame.h"
#include "Classes/UI/HeroDivinity/HeroDivinityFrame.h"
#include "Classes/UI/HeroDivinity/HeroDivinitySelFrame.h"
#include "Classes/UI/HeroFate/HeroFateForceFrame.h"
#include "Classes/UI/HeroFate/HeroFateOverviewFrame.h"
#include "Classes/UI/HeroFate/HeroNewFateHeroesFrame.h"
#include "Classes/UI/HeroFate/HeroNewFateStoryFrame.h"
#include "Classes/UI/HeroFate/HeroNewFateUpgradeFrame.h"
#include "desktop/studio/Shots.h"

// Both are ids that the invented messages and the windows must share: the artifact sent in armed,
// and the mark from which the fate windows are opened.
constexpr u16 Mark = 1, Artifact = 101;

// The first hero with a high level.
static Hero* great() {
    // This is the player's own hero and not a copy, so its new look stays after the picture is
    // taken. The messages built further down refer to the same hero.
    Hero* hero = shots::need(my<Player_Hero>()->GetFirstHero());
    hero->SetBaseID(17);
    // Entry 199 of the table for base 17 gives the experience. The base here must be the one set
    // above, since the table is asked by base.
    hero->SetExp(int(StaticDB::GetHeroUpgradeExp(17, 199)));
    hero->topLevel = 60;
    return hero;
}

// ---- fates

static Hero* fated() {
    // Sends one message for each of six fates. The ids step by 10 from 11, the second value rises
    // by 2 and the last falls by 20: the first is {1, 0, 11, 200} and the sixth {1, 10, 61, 100}.
    for (int i = 0; i < 6; ++i) {
        MSG_RESP_HEROFATE_UPDATE message{};
        message.fate = {1, u8(i * 2), u16(10 * (i + 1) + 1), u16(200 - 20 * i)};
        Player_HeroFate::m_pThis->Server_RespHeroFateUpdate(&message);
    }
    // The hero is raised after the fates are in, and returned for the one window that takes it.
    // The others call fated only for its effects.
    return great();
}

// The upgrade window is given this object's address, so it is static. The entry assigns an empty
// value in the same expression, which clears a choice left from an earlier showing.
static HeroChooseInfo s_choice;

// The comma runs fated to its end before the window is shown, so the fates are already there when
// it opens. Where fated is an argument of Show, the order is the same, because arguments are
// evaluated before the call.
static const Shot s_fates[] = {
    {"HeroNewFateListFrame", [] { fated(), HeroEntranceFrame::m_pThis->Show(Entrance_Fate, Train_Heroes); }},
    {"HeroNewFateHeroesFrame", [] { fated(), HeroNewFateHeroesFrame::m_pThis->Show(1, nullptr); }},
    {"HeroNewFateStoryFrame", [] { fated(), HeroNewFateStoryFrame::m_pThis->Show(1); }},
    {"HeroMainFateSubFrame", [] { HeroMainFrame::m_pThis->Show(fated(), Refresh_Property, MainTab_Fate); }},
    {"HeroNewFateUpgradeFrame", [] { fated(), HeroNewFateUpgradeFrame::m_pThis->Show(Mark + 2, &(s_choice = {})); }},
    {"HeroFateForceFrame", [] { fated(), HeroFateForceFrame::m_pThis->Show(1, Mark); }},
    {"HeroFateOverviewFrame", [] { fated(), HeroFateOverviewFrame::m_pThis->Show(Mark); }},
};

// ---- camps

static HeroCampFrame& camps() {
    // The camp data goes through the same handler as an answer from the server, and before Show,
    // so that the window opens on it.
    MSG_RESP_PROTECTORS_INFO message{};
    message.protectors = {14, 20, 1, 1, 1};
    message.stars[0] = {2, {1, 1, 0, 1}};
    my<Player_HeroCamps>()->Server_RespProtectorsInfo(&message);
    // Only the effect on the first hero is wanted here, so the result is dropped.
    great();
    HeroCampFrame::m_pThis->Show();
    return *HeroCampFrame::m_pThis;
}

static void camp(E_HeroCampFrameTab tab) {
    // Checks that the table knows camp 1 before anything is shown, since the tabs below are about
    // that camp.
    shots::need(StaticDB::GetHeroCampInfo(1));
    HeroCampFrame& frame = camps();
    // The camp is chosen before the tab changes, so the tab is set up for camp 1 and not for
    // whichever camp the window opened with.
    frame.SetCurHeroCampId(1);
    frame.ChangeTab(tab);
}

static void campTip(E_HeroCampTipFrame_Tab tab) {
    // The camp window is opened first and stays beneath the tip. Unlike in camp, the table's
    // answer for camp 1 is passed on without a check.
    camps(), HeroCampTipFrame::m_pThis->Show(StaticDB::GetHeroCampInfo(1), tab);
}

// The entries for repress and skill pick an inner page of the info tab, so camp has to open that
// tab first.
static const Shot s_camps[] = {
    {"HeroCampFrame", [] { camps(); }},
    {"HeroCampFrame.info", [] { camp(CampTab_Info); }},
    {"HeroCampFrame.repress", [] { camp(CampTab_Info), HeroCampFrame::m_pThis->_setInfoTab(CampInfo_Repress); }},
    {"HeroCampFrame.skill", [] { camp(CampTab_Info), HeroCampFrame::m_pThis->_setInfoTab(CampInfo_Skill); }},
    {"HeroCampFrame.upgrade", [] { camp(CampTab_Info), HeroCampFrame::m_pThis->ChangeTab(CampTab_Upgrade); }},
    {"HeroCampFrame.heroes", [] { camp(CampTab_Heroes); }},
    {"HeroCampFrame.stars", [] { camp(CampTab_Stars); }},
    {"HeroCampTipFrame", [] { campTip(CampTip_Attributes); }},
    {"HeroCampTipFrame.skill", [] { campTip(CampTip_Skill); }},
    {"HeroCampTipFrame.stars", [] { campTip(CampTip_Stars); }},
};

// ---- artifacts

static Hero* armed() {
    // The hero is prepared first and handed back at the end, so that callers can pass it, or its
    // id, straight to a window.
    Hero* hero = great();
    MSG_UPDATE_ARTIFACT_INFO message{};
    // The third part holds four pairs, one for each of the artifact's attributes as it stands now.
    // The draws sent below are a separate set.
    message.artifact = {Artifact, 9, 4, {{{0, 100}, {1, 40}, {3, 70}, {6, 20}}}, 2, 0};
    GetMainPlayer()->Server_RespUpdateArtifactInfo(&message);
    MSG_RESP_ARTIFACT_PREFRESH drawn{};
    // A second message brings four drawn attributes to compare with the present ones. It follows
    // the artifact itself, so the client knows the artifact before its draws arrive.
    drawn.type = 2;
    drawn.count = 4;
    constexpr ArtifactAttrInfo Attributes[] = {{1, 100}, {1, 60}, {2, 30}, {5, 50}};
    // The attributes are copied in as raw bytes from byte 8 on, so count must equal the length of
    // the array, here 4.
    memcpy(drawn.bytes + 8, Attributes, sizeof(Attributes));
    GetMainPlayer()->Server_RespArtifactPrefresh(&drawn);
    return hero;
}

// Each entry calls armed anew, which sends both messages again, so no entry depends on another
// having run.
static const Shot s_artifacts[] = {
    {"HeroArtifactSubFrame", [] { HeroMainFrame::m_pThis->Show(armed(), Refresh_Artifact, MainTab_Basics); }},
    {"HeroArtifactUpgradeFrame", [] { HeroArtifactUpgradeFrame::m_pThis->Show(armed()->id, ArtifactUp_Level); }},
    {"HeroArtifactUpgradeFrame.star", [] { HeroArtifactUpgradeFrame::m_pThis->Show(armed()->id, ArtifactUp_Star); }},
    {"HeroArtifactRefreshFrame", [] { HeroArtifactRefreshFrame::m_pThis->Show(armed()->id); }},
    {"HeroArtifactSelPropertyFrame", [] { armed(), HeroArtifactSelPropertyFrame::m_pThis->Show(1); }},
    {"HeroArtifactSelConditionFrame",
     [] { armed(), HeroArtifactSelConditionFrame::m_pThis->Show(ArtifactCondition_Twice); }},
    {"HeroArtifactTipFrame", [] { HeroArtifactTipFrame::m_pThis->Show(armed(), ArtifactTip_Draws); }},
    {"HeroArtifactTipFrame.confirm", [] { HeroArtifactTipFrame::m_pThis->Show(armed(), ArtifactTip_Confirm); }},
    {"HeroArtifactTipFrame.levels", [] { HeroArtifactTipFrame::m_pThis->Show(armed(), ArtifactTip_Levels); }},
    {"HeroArtifactTipFrame.stars", [] { HeroArtifactTipFrame::m_pThis->Show(armed(), ArtifactTip_Stars); }},
};

// ---- divinity

static Hero* divine() {
    Hero* hero = great();
    // Ids are taken from the tables instead of being written out, so the message names only levels
    // and effects that exist.
    const auto* tier = StaticDB::GetDivinityInfo(2);
    const auto* dot = StaticDB::GetDivinityEffectDotInfo(2);
    // The sizes guard the indexes used below: levels[3] needs four levels and effects[9] needs ten
    // effects. If the tables hold less, no message is sent and the hero is returned as it is, so
    // the window still opens.
    if (!tier || !dot || tier->levels.size() < 4 || dot->effects.size() < 10) return hero;
    MSG_RESP_DIVINITY_OPERATE message{};
    MsgHeroDivinityInfo info{};
    info.hero = u16(hero->id);
    // Index 3 is the fourth level in the table, and it is the ID of that row that is sent, not its
    // position.
    info.level = u16(tier->levels[3].ID);
    // Index 1 belongs to tier 2, the tier asked of the tables above and passed to the windows
    // below. Its cast takes the sixth effect, and its two slots take the first and the tenth.
    info.tiers[1].cast = {0, u16(dot->effects[5].ID), 38};
    info.tiers[1].slots = {{{0, u16(dot->effects[0].ID), 25}, {0, u16(dot->effects[9].ID), 60}}};
    message.info = info;
    Player_Divinity::m_pThis->Server_RespDivinityOperate(&message);
    return hero;
}

static const Shot s_divinity[] = {
    {"HeroMainDivinitySubFrame", [] { HeroMainFrame::m_pThis->Show(divine(), Refresh_Property, MainTab_Divinity); }},
    {"HeroDivinityFrame", [] { HeroDivinityFrame::m_pThis->Show(divine(), 2); }},
    {"HeroDivinitySelFrame", [] { HeroDivinitySelFrame::m_pThis->Show(divine(), 2, 1); }},
};
