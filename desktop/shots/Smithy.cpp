/*
 * Stages the smithy and equipment screens with a rack of invented pieces and materials. furnish
 * passes hand-made server messages to the same handlers that take real updates, so the frames read
 * the pieces from the usual player data. forge, tasks and several table entries call it before
 * they show a frame, because they refer to pieces by the fixed ids it gives out. reveal and tasks
 * go one step further and hand a made-up answer to the open frame itself.
 */
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_SmithyTask.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/Net/NetCenter/SmithyHandler.h"
#include "Classes/UI/Common/Tabs.h"
#include "Classes/UI/Hero/HeroEquipWearFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Smithy/EquipExtraFrame.h"
#include "Classes/UI/Smithy/EquipForgeFrame.h"
#include "Classes/UI/Smithy/EquipInfoFrame.h"
#include "Classes/UI/Smithy/EquipIntensifyTipFrame.h"
#include "Classes/UI/Smithy/EquipRefineTipFrame.h"
#include "Classes/UI/Smithy/EquipRewardFrame.h"
#include "Classes/UI/Smithy/EquipStorageFrame.h"
#include "Classes/UI/Smithy/EquipTaskDispatchFrame.h"
#include "Classes/UI/Smithy/SmithyTaskPopFrame.h"
#include "desktop/studio/Shots.h"
#include "localdata/UserSettings.h"

// Wrapped in need, since every use here dereferences the hero or reads its id.
static Hero* first() { return shots::need(my<Player_Hero>()->GetFirstHero()); }

// Bases of the two id ranges: worn pieces are 501 to 505, spare ones run from 510 to 536. The
// table below reaches pieces by offsets from these, so the ranges must not overlap.
constexpr u16 Worn = 500, Spare = 510;

// Adds one piece by way of an update message. A hero of 0, the default, leaves the piece in the
// rack, while a hero's id puts it on that hero.
static void own(u16 id, u16 base, int level, u8 stars, i32 hero = 0, u8 refine = 0,
                std::array<EquipmentCast, 5> casts = {}) {
    // The message holds experience, not a level, so the level is turned into the experience listed
    // for level - 1. need guards against a base id that the static data lacks.
    MSG_UPDATE_EQUIPMENT_INFO message{};
    message.piece = {StaticDB::GetEquipBaseExp(shots::need(StaticDB::GetEquipBaseInfo(base)), level - 1),
                     hero,
                     id,
                     base,
                     20,
                     stars,
                     refine,
                     casts};
    my<Player_Equipment>()->Server_RespUpdateEquipmentInfo(&message);
}

// Fills the rack with all kinds of equipment, and dresses a hero from it.
static void furnish() {
    // Fixed ids mean that a second call sends the same pieces under the same ids instead of adding
    // a new set.
    const i32 hero = first()->id;
    own(Worn + 1, 1004, 9, 2, hero, 3, {{{2, 2, 200}, {6, 1, 120}}});
    own(Worn + 2, 2005, 12, 4, hero, 103);
    own(Worn + 3, 3004, 6, 1, hero, 2);
    own(Worn + 4, 4007, 20, 5, hero, 5);
    own(Worn + 5, 5003, 3, 0, hero, 1);
    u16 id = Spare;
    // Builds 4 x 6 = 24 pieces with ids 510 to 533. An offset from Spare is (quality - 2) * 6 +
    // slot - 1, so Spare + 13 is quality 4, slot 2, base 2004. Changing the order or size of
    // either list shifts the pieces that the pictures name.
    for (u16 quality : {2, 3, 4, 5})
        for (u16 slot : {1, 2, 3, 4, 5, 6}) own(id++, u16(slot * 1000 + quality), quality, u8(quality / 2));
    // These three follow the loop and so become Spare + 24, + 25 and + 26, on which the two
    // synthesis pictures rely.
    own(id++, 1002, 6, 2);
    own(id++, 4002, 6, 2);
    own(id++, 2005, 14, 3);
    // Materials for the forge pages, 23 of each. The refining picture picks 721 from them.
    for (u16 item : {701, 702, 703, 704, 711, 712, 721, 722, 723, 724, 725, 726, 731, 732, 736, 181, 183}) {
        MSG_RESP_UPDATE_ITEM message{};
        message.item = item;
        message.count = 23;
        CItemMgr::m_pThis->UpdateOneItem(&message, false);
    }
}

// Opens the forge on one piece, switches to the page of Tab and then picks the materials. The tab
// comes first so that the materials are chosen on that page. They may be piece ids or item ids,
// depending on the page.
template <EquipForgeTabType Tab>
static void forge(u16 piece, std::initializer_list<int> materials = {}) {
    EquipStorageFrame::m_pThis->Close(false);  // other pictures leave this screen open
    EquipForgeFrame::m_pThis->Close(false);
    furnish();
    EquipForgeFrame::m_pThis->Show(piece, nullptr);
    shots::tap(TabFor(EquipForgeFrame::m_pThis->Get<D_Canvas>("#TabBtn"), Tab));
    for (int material : materials) EquipForgeFrame::m_pThis->DoSelItem(material);
}

// Plays the opening of a chest with ten fixed rewards. The frame is shown first, because the
// answer is handed to that same frame.
static void reveal(bool quick) {
    EquipExtraFrame::m_pThis->Show();
    g_bIsSkipEquipAnimation = !quick;
    MSG_RESP_CREATE_EQUIPMENT message{};
    message.drawType = EquipDraw_GoldPaid;
    // Must match the number of entries in Rewards, which are copied as raw bytes.
    message.rewardNum = 10;
    constexpr DrawnFromChest Rewards[] = {{1, 2004, 19}, {1, 1005, 19}, {2, 702, 5},   {4, 721, 5}, {1, 3003, 19},
                                          {3, 725, 5},   {1, 712, 5},   {1, 6003, 19}, {2, 722, 5}, {1, 713, 5}};
    std::memcpy(message.bytes + 8, Rewards, sizeof Rewards);
    EquipExtraFrame::m_pThis->Server_RespCreateEquipMent(&message);
    // Decides which moment of the animation the picture catches: 0.6 seconds in for the quick
    // form, 2.2 for the other.
    shots::play(quick ? 0.6f : 2.2f);
}

// Shows the task page with one running, one finished and two new tasks.
static void tasks() {
    furnish();
    EquipStorageFrame::m_pThis->Show(EquipStorage_Tasks, false);
    shots::hearAnswers();  // the real tasks would replace those of the picture
    MSG_RESP_BLACKSMITHSHOP_TASK_INFO message{};
    constexpr BlacksmithShopTaskInfo Tasks[] = {{0, 1, 1, SmithyTask_New, 0, {}},
                                                {0, 6, 2, SmithyTask_Done, 3, {}},
                                                {2000, 10, 3, SmithyTask_Running, 3, {1, 2, 3}},
                                                {0, 13, 4, SmithyTask_New, 0, {}}};
    // Counted from the array, so a task can be added above without touching this line.
    message.count = i16(std::size(Tasks));
    message.renewal = 40'000;
    std::memcpy(message.bytes + 16, Tasks, sizeof Tasks);
    EquipStorageFrame::m_pThis->Server_RespSmithyTaskInfo(&message);
}

static const Shot s_shots[] = {
    {"EquipForgeFrame", [] { forge<Forge_Strengthen>(Worn + 1); }},
    {"EquipForgeFrame.strengthening",
     [] {
         forge<Forge_Strengthen>(Worn + 1, {Spare + 1, Spare + 2});
     }},
    {"EquipForgeFrame.stars", [] { forge<Forge_Stars>(Worn + 1, {Spare + 13}); }},
    {"EquipForgeFrame.pair",
     [] {
         // Both pieces are of quality 2, level 6 and with 2 stars, but of different slots: bases
         // 1002 and 4002. The raise picture after it joins two pieces of the same base 2005
         // instead, one at level 14 and one at level 5.
         forge<Forge_Synthesis>(Spare + 24, {Spare + 24, Spare + 25});
     }},
    {"EquipForgeFrame.raise", [] { forge<Forge_Synthesis>(Spare + 26, {Spare + 19}); }},
    {"EquipForgeFrame.refining", [] { forge<Forge_Refine>(Worn + 1, {721}); }},
    {"EquipForgeFrame.casting", [] { forge<Forge_Cast>(Worn + 1); }},
    {"EquipIntensifyTipFrame",
     [] {
         forge<Forge_Strengthen>(Worn + 1);
         const auto& offered = EquipForgeFrame::m_pThis->GetOffered();
         if (!offered.empty()) EquipIntensifyTipFrame::m_pThis->Show(offered);  // a layout may lack the page's tab
     }},
    {"EquipRefineTipFrame", [] { EquipRefineTipFrame::m_pThis->Show(u8(3)); }},
    {"EquipInfoFrame",
     [] {
         furnish();
         // Needs furnish first: the piece is looked up by id and dereferenced. The picture after
         // this one passes a base id, not an owned piece, and so needs no rack.
         EquipInfoFrame::m_pThis->Show(*shots::need(my<Player_Equipment>()->GetEquipmentData(Worn + 1)), first(),
                                       EquipInfoFrame::Button_Forge);
     }},
    {"EquipInfoFrame.new", [] { EquipInfoFrame::m_pThis->Show(2002); }},
    {"EquipExtraFrame", [] { EquipExtraFrame::m_pThis->Show(); }},
    {"EquipExtraFrame.opening", [] { reveal(false); }},
    {"EquipExtraFrame.all", [] { reveal(true); }},
    {"EquipRewardFrame", [] { EquipRewardFrame::m_pThis->Show(true); }},
    {"EquipStorageFrame",
     [] {
         furnish();
         EquipStorageFrame::m_pThis->Show(EquipStorage_Equipment, false);
     }},
    {"EquipStorageFrame.tasks", tasks},
    {"EquipTaskDispatchFrame",
     [] {
         // Leaves the task page open beneath the dispatch window.
         tasks();
         EquipTaskDispatchFrame::m_pThis->Show(1, *shots::need(StaticDB::GetSmithyTaskData(1)), {});
     }},
    {"SmithyTaskPopFrame", [] { SmithyTaskPopFrame::m_pThis->Show(13); }},
    {"HeroEquipSubFrame",
     [] {
         furnish();
         HeroMainFrame::m_pThis->Show(first(), Refresh_Equip, MainTab_Basics);
     }},
    {"HeroEquipWearFrame",
     [] {
         furnish();
         HeroEquipWearFrame::m_pThis->Show(1, first());
     }},
};
