/*
 * Registers pictures of the dialogs that ask, offer or announce something, opened with made-up
 * content instead of from the situation in the game that leads to them. The table at the end pairs
 * names with functions: dialogs that need little are lambdas there, and those with more to prepare
 * have a function above it. Where a dialog gets its content through setters, Show comes first and
 * the setters work on the open dialog. The savings bank goes the other way round, with its data in
 * place before Show. Several dialogs share the item list that rewards() makes.
 */
#include "Classes/DBC/StaticDB_EndlessRune.h"
#include "Classes/UI/Battle/BattlePowerAddFrame.h"
#include "Classes/UI/BattlePass/BPShopBuyFrame.h"
#include "Classes/UI/Common/Alert1Frame.h"
#include "Classes/UI/Common/AlertBigDescFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertPopFrame.h"
#include "Classes/UI/Common/AlertSavingBankFrame.h"
#include "Classes/UI/Common/AlertSimpNumUseForm.h"
#include "Classes/UI/Common/AlertSimpRewardFrame.h"
#include "Classes/UI/Common/AlertSimpleBuyTipFrame.h"
#include "Classes/UI/Common/AlertSimpleChipExchangeFrame.h"
#include "Classes/UI/Common/AlertSimpleDescTipFrame.h"
#include "Classes/UI/Common/AlertSimpleItemChooseFrame.h"
#include "Classes/UI/Common/AlertSimpleItemListBoxFrame.h"
#include "Classes/UI/Common/AlertSimpleItemLsitFrame.h"
#include "Classes/UI/Common/AlertSimpleResUseForm.h"
#include "Classes/UI/Common/AlertSkillDesFrame.h"
#include "Classes/UI/Common/ExitFrame.h"
#include "Classes/UI/Common/FormationAlertFrame.h"
#include "Classes/UI/Common/PreferAlertFrame.h"
#include "Classes/UI/Event/Pages/ActivityExSavingBankSubFrame.h"
#include "Classes/UI/Main/OnlineAwardFrame.h"
#include "Classes/UI/System/UserOptAlertFrame.h"
#include "desktop/studio/Shots.h"

// Ids of texts, not texts: dialogs take Notice as their title and LongText as a long description.
constexpr int Notice = 68, LongText = 914015;

// Returns the first count entries of a fixed list of twelve: two entries without an item, then ten
// items of kind 5. rewards(4) gives those two and the items 1 and 2.
static std::vector<TypeResInfoBig> rewards(size_t count) {
    constexpr u16 Items[] = {1, 2, 3, 4, 5, 6, 11, 12, 13, 53};
    std::vector<TypeResInfoBig> all = {{1, 0, 500}, {3, 0, 20}};
    // Amounts vary from 1 to 7 with the item: item 5 gets 6, item 6 gets 7, and item 53 gets 5.
    for (u16 item : Items) all.push_back({5, item, item % 7 + 1});
    // The smaller number is taken so that resize can only shorten the list; a count of 20 gives
    // twelve entries, without blank ones at the end.
    all.resize(std::min(count, all.size()));
    return all;
}

static void showDraw() {
    AlertSimpleItemListBoxFrame* draw = AlertSimpleItemListBoxFrame::m_pThis;
    AlertSimpleItemListBoxFrame::Rewards chances;
    // The chances are made up from the id and lie between 1 and 9. The list holds pointers, so
    // each entry is made on the heap and outlives this function.
    for (const TypeResInfoBig& reward : rewards(7)) chances.push_back(new TypeResInfoBig_P{reward, reward.id % 9 + 1});
    draw->Show(false);
    draw->SetTitle(Notice);
    draw->SetContent("What the draw can bring");
    draw->BindItemDatas(chances, true);
}

static void showRewardList() {
    std::vector<TypeResInfoBig> list = rewards(12);
    AlertSimpleItemLsitFrame::m_pThis->Show(Notice, "All of this is yours");
    AlertSimpleItemLsitFrame::m_pThis->SetItems(list);
}

static void showNumber() {
    AlertSimpNumUseForm* form = AlertSimpNumUseForm::m_pThis;
    form->Show(25, {});
    form->SetContent("How many lanterns do you want to light?");
    form->SetResID(1);
}

static void showPurchase() {
    AlertSimpleBuyTipFrame* alert = AlertSimpleBuyTipFrame::m_pThis;
    // Only the id is given, and the other fields keep their defaults. The price is a local, so the
    // pointer passed below is good only until this function returns.
    const T_ItemCustomData price{.id = 1};
    alert->Show(Notice, "Buy 50 energy?", "Two purchases are left today", {}, false);
    alert->SetButtonIconVisible(true);
    alert->SetButtonIconText("20", &price);
}

// The rune is put together here instead of being looked up in a table, and is complete before Show
// gets it.
static void showRune() {
    T_EndlessRune rune;
    rune.NameID = 113047;
    rune.TxtID = LongText;
    rune.LvNum = 3;
    rune.Icon = "1.png";
    AlertSkillDesFrame::m_pThis->Show(rune, false);
}

// Builds the server's answer for a bank with five levels, two of them reached, and passes it on
// before the dialog opens.
static void showSavingBank() {
    MSG_RESP_AC_TAG_SAVINGBANK_REWARD_INFO bank{};
    constexpr u8 Levels = 5;
    bank.levelCount = Levels;
    bank.reached = 2;
    for (u8 i = 0; i < Levels; ++i) {
        SavingRewardInfo level{};
        level.level = level.picture = i + 1;
        level.rewardCount = 3;
        // Both numbers move with the level, so no two levels look alike: the first level gets 1,
        // 2, 3 with the amounts 1, 2, 1, and the fifth gets 5, 6, 7 with 5, 6, 5.
        for (u16 k = 0; k < 3; ++k) level.rewards[k] = {u16(i + k + 1), u16(i + k % 2 + 1), {}, 5, 0};
        // Levels lie back to back from offset 16 of the buffer, so the second one starts at 16 +
        // sizeof level. The size and layout of SavingRewardInfo must therefore be those the
        // handler reads.
        std::memcpy(bank.bytes + 16 + i * sizeof level, &level, sizeof level);
    }
    // The data goes in through the handler of the event page, not through the dialog, whose Show
    // takes only a flag.
    ActivityExSavingBankSubFrame::m_pThis->Server_RespAcSavingBankRewardInfo(&bank);
    AlertSavingBankFrame::m_pThis->Show(false);
}

static const Shot s_shots[] = {
    {"AlertFrame", [] { AlertFrame::m_pThis->ShowWithConfirmCheck(Alert_Prayer, {}); }},
    {"AlertSimpleFrame", [] { AlertSimpleFrame::m_pThis->Show(Notice, 34402); }},
    {"AlertSimpleItemFrame",
     [] {
         AlertSimpleItemFrame::m_pThis->Show(Notice, "Buy this pack?");
         // Four rewards here, but nine for the next two dialogs, which shows the lists at
         // different lengths.
         AlertSimpleItemFrame::m_pThis->SetItems(rewards(4));
     }},
    {"AlertSimpRewardFrame",
     [] {
         AlertSimpRewardFrame::m_pThis->Show(Notice, "Take the rewards?");
         AlertSimpRewardFrame::m_pThis->SetItems(rewards(9));
     }},
    {"AlertSimpleItemChooseFrame",
     [] {
         AlertSimpleItemChooseFrame::m_pThis->Show(Notice, "Choose one of these");
         AlertSimpleItemChooseFrame::m_pThis->SetItems(rewards(9));
     }},
    {"AlertSimpleItemListBoxFrame", showDraw},
    {"AlertSimpleItemLsitFrame", showRewardList},
    {"AlertSimpleDescFrame", [] { AlertSimpleDescFrame::m_pThis->Show(Notice, LongText); }},
    {"AlertSimpleDescTipFrame",
     [] {
         AlertSimpleDescTipFrame::m_pThis->Show(Notice, LongText);
         // The tip is a text of its own, added to the open dialog beside the long description.
         AlertSimpleDescTipFrame::m_pThis->SetTipText("From level 5 of the smithy on there are more tasks.");
     }},
    {"AlertSkillDesFrame", showRune},
    {"AlertSimpleBuyTipFrame", showPurchase},
    {"AlertSimpNumUseForm", showNumber},
    {"AlertSimpleResUseForm", [] { AlertSimpleResUseForm::m_pThis->Show(1, 2, 5, {}, false); }},
    {"AlertSimpleChipExchangeFrame", [] { AlertSimpleChipExchangeFrame::m_pThis->Show(u16(11), false); }},
    {"Alert1Frame",
     [] { Alert1Frame::m_pThis->Show("", "Use the blue steel?", "It can't be taken out again.", {}, true); }},
    {"AlertBigDescFrame", [] { AlertBigDescFrame::m_pThis->Show(LongText, Notice, false); }},
    {"ExitFrame", [] { ExitFrame::m_pThis->Show(Exit_Game, {}, nullptr); }},
    {"AlertPopFrame",
     [] {
         // Two entries, numbered 1 and 2, are the two ways to pay that the question offers.
         AlertPopFrame::m_pThis->Show("", "How do you want to pay?", {{1, {0, 0, 2}, {}}, {2, {1, 0, 500}, {}}});
     }},
    {"FormationAlertFrame", [] { FormationAlertFrame::m_pThis->Show(Formation_HeroTeam); }},
    {"PreferAlertFrame", [] { PreferAlertFrame::m_pThis->Show(Prefer_Name); }},
    {"AlertSavingBankFrame", showSavingBank},
    {"UserOptAlertFrame", [] { UserOptAlertFrame::m_pThis->AlertSimpleFrame::Show(Notice, 1982); }},
    {"OnlineAwardFrame", [] { OnlineAwardFrame::m_pThis->Show("You have been here for ten minutes. Have a candle."); }},
    {"BattlePowerAddFrame", [] { BattlePowerAddFrame::m_pThis->SetBattlePower(120); }},
    {"BPShopBuyFrame",
     [] {
         BPShopBuyFrame::m_pThis->Show({51, 5, 0, 5, 0, 20, 0});
     }},
};
