// Soul arms, runes and talents.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/Player_HeroTalent.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/Net/NetCenter/SoulArmsHandler.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/HeroRune/HeroRuneChooseFrame.h"
#include "Classes/UI/HeroRune/HeroRuneDeTipFrame.h"
#include "Classes/UI/HeroRune/HeroRuneDetailFrame.h"
#include "Classes/UI/HeroRune/HeroRuneInfoAlertFrame.h"
#include "Classes/UI/HeroRune/HeroRuneSmithingFrame.h"
#include "Classes/UI/HeroRune/HeroRuneUpgradeFrame.h"
#include "Classes/UI/HeroSoulArms/HeroNewSoulArmsListFilterFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsHeroAlertFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsInfoAlertFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsRefineTipFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsSkillAlertFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsSkillFrame.h"
#include "Classes/UI/HeroSoulArms/SoulArmsPromotionEffectFrame.h"
#include "Classes/UI/HeroTalent/HeroTalentAlertFrame.h"
#include "Classes/UI/HeroTalent/HeroTalentFrame.h"
#include "Classes/UI/HeroTalent/HeroTalentUpgradeFrame.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_ListBox.h"

// Arms is the id of the soul arms that the shots below show, and Awake the base id that awake
// gives the hero by default.
constexpr u16 Arms = 1, Awake = 14;

// The first hero, awakened, with a talent.
static Hero* awake(u16 base = Awake) {
    // This is the player's own hero, changed in place, so the changes outlast the call. Setting
    // base, talents and soul arms anew each time keeps an earlier helper's values for them from
    // showing up in the next shot; the inscription level is not reset.
    Hero* hero = shots::need(my<Player_Hero>()->GetFirstHero());
    hero->SetBaseID(base);
    hero->SetTalentID(13);
    hero->talentId2 = 42;
    hero->SetSoulArms(nullptr);
    return hero;
}

// ---- talents

static Hero* drawn(u16 talent) {
    // Feeds in a drawn talent as if the server had answered a refresh. awake runs afterwards, so
    // the hero's own talents are 13 and 42 whatever the answer did to them. Talent 0 is passed for
    // the books tab.
    MSG_RESP_REFRESHHEROTALENT2 message{};
    message.talent = talent;
    my<Player_HeroTalent>()->Server_RespFreshTalent(&message);
    return awake();
}

static const Shot s_talents[] = {
    {"HeroTalentSubFrame", [] { HeroMainFrame::m_pThis->Show(awake(), Refresh_Talent, MainTab_Basics); }},
    {"HeroTalentFrame", [] { HeroTalentFrame::m_pThis->Show(drawn(54), true); }},
    {"HeroTalentFrame.quick",
     [] {
         // The comma runs Show before GoTab, so the tab is chosen on a frame that is already open.
         HeroTalentFrame::m_pThis->Show(drawn(54), true), HeroTalentFrame::m_pThis->GoTab(HeroRerollFrame::Tab_Quick);
         shots::play(0.5f);
         // An empty list gives no row, and the shot is then taken without the tap instead of being
         // given up.
         if (D_Canvas* row = HeroTalentFrame::m_pThis->Get<D_ListBox>("#ListBoxTalents")->Data(0))
             shots::tap(row->Get("CanvasCell2.Canvas"));
     }},
    {"HeroTalentFrame.books",
     [] {
         HeroTalentFrame::m_pThis->Show(drawn(0), true), HeroTalentFrame::m_pThis->GoTab(HeroRerollFrame::Tab_Item);
     }},
    {"HeroTalentAlertFrame",
     [] {
         HeroTalentFrame::m_pThis->Show(drawn(54), true);
         // The alert is handed the talent frame, which must therefore be shown first, and is then
         // refreshed by hand.
         HeroTalentAlertFrame::m_pThis->Show(HeroTalentFrame::m_pThis, true);
         HeroTalentAlertFrame::m_pThis->Refresh();
     }},
    {"HeroTalentUpgradeFrame", [] { HeroTalentUpgradeFrame::m_pThis->Show(awake(), true); }},
};

// ---- runes

static Hero* inscribed(u8 level) {
    // awake comes first, and the level is then written straight into the hero, with rune 4303 put
    // into place 0.
    Hero* hero = awake();
    hero->inscriptionLevel = level;
    hero->InlayPosyId(0, 4303);
    return hero;
}

static void hold(std::initializer_list<u16> items) {
    for (u16 item : items) {
        MSG_RESP_UPDATE_ITEM message{};
        message.item = item;
        // Tells runes from other items by number: 4301 gets kind 1, 501 gets kind 0.
        message.kind = item > 4000;
        message.count = 23;
        CItemMgr::m_pThis->UpdateOneItem(&message, false);
    }
}

// The smithy, with the first rune of its list chosen.
static void smithy(bool melts) {
    // The items must be in the bag before the frame opens, as its list is read soon after.
    hold({4301, 4302, 4305, 4401, 4503, 501});
    HeroRuneSmithingFrame* frame = HeroRuneSmithingFrame::m_pThis;
    melts ? frame->ShowDecompose(true) : frame->Show(true);
    auto* list = frame->Get<D_ListBox>("#ListBoxRunes");
    // The list needs time to fill before its first row can be asked for; without a row, need stops
    // the shot.
    shots::play(1);
    shots::tap(shots::need(list->Data(0))->GetControl("CanvasCell1"));
}

// The shots of one frame differ mainly in the hero's state: inscription levels 8, 10, 12 and 18
// bring up its stages, and the early one passes base id 11 in place of 14.
static const Shot s_runes[] = {
    {"HeroRuneSubFrame", [] { HeroMainFrame::m_pThis->Show(inscribed(8), Refresh_Rune, MainTab_Basics); }},
    {"HeroRuneSubFrame.raised", [] { HeroMainFrame::m_pThis->Show(inscribed(18), Refresh_Rune, MainTab_Basics); }},
    {"HeroRuneSubFrame.early", [] { HeroMainFrame::m_pThis->Show(awake(11), Refresh_Rune, MainTab_Basics); }},
    {"HeroRuneUpgradeFrame", [] { HeroRuneUpgradeFrame::m_pThis->Show(inscribed(8), true); }},
    {"HeroRuneUpgradeFrame.breach", [] { HeroRuneUpgradeFrame::m_pThis->Show(inscribed(10), true); }},
    {"HeroRuneUpgradeFrame.raised", [] { HeroRuneUpgradeFrame::m_pThis->Show(inscribed(12), true); }},
    {"HeroRuneChooseFrame", [] { HeroRuneChooseFrame::m_pThis->Show(inscribed(18), 1, true); }},
    {"HeroRuneDetailFrame", [] { HeroRuneDetailFrame::m_pThis->Show(inscribed(18), 4303, true); }},
    {"HeroRuneInfoAlertFrame", [] { HeroRuneInfoAlertFrame::m_pThis->Show(4303, 4202, true); }},
    {"HeroRuneSmithingFrame", [] { smithy(false); }},
    {"HeroRuneSmithingFrame.melt", [] { smithy(true); }},
    {"HeroRuneDeTipFrame",
     [] {
         // Each pair is a rune number and a count; the second list stays empty.
         HeroRuneDeTipFrame::m_pThis->Show({{4301, 3}, {4101, 4}, {4202, 2}}, {});
     }},
};

// ---- soul arms

static Hero* armed(u8 level, bool plus = true) {
    // Gives the player two soul arms, one message each. Arms gets the level asked for and, if plus
    // is set, its refinement and soul values; arms 3 stays at level 6 without them. With armed(20,
    // false) both therefore lack the plus fields, which remain zero.
    Hero* hero = awake();
    for (u16 id : {Arms, u16(3)}) {
        MSG_UPDATE_SOULARMS_INFO message{};
        SoulArmsInfoNode arms{};
        arms.id = id;
        arms.level = id == Arms ? level : u8(6);
        arms.plus = plus && id == Arms;
        arms.markCount = 1;
        arms.marks = {u16(id == Arms ? 1 : 7)};
        if (arms.plus) {
            // Each count has to match the number of values listed after it, here four and then
            // one.
            arms.refineCount = 4;
            arms.refine = {4, 9, 31, 17};
            arms.refineCount2 = 1;
            arms.refine2 = {10};
            arms.attributeLevel = 2;
            arms.skill = 13;
            arms.soulLevel = 9;
        }
        message.arms = arms;
        message.points = 4200;
        message.drawnSkill = 25;
        message.gains = 320;
        message.kind = 1;
        // The message goes through the player's own handler, as an update from the server would.
        GetMainPlayer()->Server_RespUpdateSoulArmsInfo(&message);
    }
    return hero;
}

static void armoury() {
    constexpr u16 Armoury = 78, Id = 9999;
    // The building is added only once, so a repeated call or a player who already owns it does not
    // end up with two.
    if (my<Player_Building>()->IsBuilt(Armoury)) return;
    MSG_RESP_CREATEBUILD message{};
    message.baseId = Armoury;
    message.id = Id;
    message.x = message.y = 6;
    my<Player_Building>()->Server_RespCreateBuilding(&message);
}

static void arms(Hero* hero, E_HeroSoulArms_Tab tab) { HeroSoulArmsFrame::m_pThis->Show(hero, tab, true); }

// Level and plus choose the page's state: 20 without plus for the advance, 40 for the breach and
// 100 for the highest level. The shots that pass awake(44) or awake(11) use a hero whose soul arms
// have just been cleared.
static const Shot s_soulArms[] = {
    {"HeroNewSoulArmsListFrame",
     [] {
         // Both the soul arms and the building have to exist before the hall is shown.
         armed(26);
         armoury();
         HeroEntranceFrame::m_pThis->Show(Entrance_SoulArms, Train_Heroes);
         shots::play(0.1f);  // the hall shows its page one frame later
     }},
    {"HeroNewSoulArmsListFilterFrame", [] { HeroNewSoulArmsListFilterFrame::m_pThis->Show(true, true); }},
    {"HeroSoulArmsSubFrame", [] { HeroMainFrame::m_pThis->Show(armed(26), Refresh_SoulArms, MainTab_Basics); }},
    {"HeroSoulArmsSubFrame.offer", [] { HeroMainFrame::m_pThis->Show(awake(44), Refresh_SoulArms, MainTab_Basics); }},
    {"HeroSoulArmsSubFrame.early", [] { HeroMainFrame::m_pThis->Show(awake(11), Refresh_SoulArms, MainTab_Basics); }},
    {"HeroSoulArmsFrame", [] { arms(armed(26), SoulArms_LevelTab); }},
    {"HeroSoulArmsUpgradeSubFrame", [] { arms(armed(26), SoulArms_LevelTab); }},
    {"HeroSoulArmsUpgradeSubFrame.advance", [] { arms(armed(20, false), SoulArms_LevelTab); }},
    {"HeroSoulArmsUpgradeSubFrame.breach", [] { arms(armed(40), SoulArms_LevelTab); }},
    {"HeroSoulArmsUpgradeSubFrame.highest", [] { arms(armed(100), SoulArms_LevelTab); }},
    {"HeroSoulArmsRefineSubFrame", [] { arms(armed(26), SoulArms_RefineTab); }},
    {"HeroSoulArmsRefineSubFrame.early", [] { arms(armed(12, false), SoulArms_RefineTab); }},
    {"HeroSoulArmsSoulSubFrame", [] { arms(armed(26), SoulArms_SoulTab); }},
    {"HeroSoulArmsResSubFrame", [] { arms(armed(26), SoulArms_ResTab); }},
    {"HeroSoulArmsQuickUpSubFrame", [] { arms(armed(26), SoulArms_QuickTab); }},
    {"HeroSoulArmsRefineTipFrame", [] { armed(26), HeroSoulArmsRefineTipFrame::m_pThis->Show(Arms, true); }},
    {"HeroSoulArmsSkillFrame", [] { armed(26), HeroSoulArmsSkillFrame::m_pThis->Show(Arms, true); }},
    {"HeroSoulArmsSkillAlertFrame",
     [] {
         // armed is called for what it does to the player's soul arms, and the hero it returns is
         // dropped, since the frame is given the id alone.
         armed(26), HeroSoulArmsSkillFrame::m_pThis->Show(Arms, true);
         HeroSoulArmsSkillAlertFrame::m_pThis->Show(HeroSoulArmsSkillFrame::m_pThis, true);
         HeroSoulArmsSkillAlertFrame::m_pThis->Refresh();
     }},
    {"HeroSoulArmsInfoAlertFrame", [] { HeroSoulArmsInfoAlertFrame::m_pThis->Show(Arms, true); }},
    {"HeroSoulArmsHeroAlertFrame", [] { HeroSoulArmsHeroAlertFrame::m_pThis->Show(Arms, true); }},
    {"SoulArmsPromotionEffectFrame",
     [] {
         // The answer carries nothing but the id and goes straight to the frame, past the player's
         // handler, so this code does not advance the player's own arms.
         MSG_RESP_ADVANCE_SOULARMS message{};
         SoulArmsInfoNode arms{};
         arms.id = Arms;
         message.arms = arms;
         SoulArmsPromotionEffectFrame::m_pThis->RespAdvanceSuccess(&message);
     }},
};
