/*
 * Lets the player pick his heroes before the match and shows their condition during it. hasApplied
 * switches between the two: before, the choice is open and _onClickButtonBattle sends it; after,
 * the heroes are locked and #ButtonReset offers to revive the fallen. The choice itself lives in
 * m_chosen and is handled by the base form, whose methods are extended here. _refreshNum works out
 * the price of a revival again whenever diamonds or tickets change.
 */
#include "Classes/UI/Dispute/PTSettingFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_PTerritory.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/UI/Common/Alert1Frame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertPopFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "uitoolkit/D_ResImage.h"

constexpr u16 Ticket = 5327;

static const MSG_RESP_PTERRITORY_SEASON_INFO& info() { return my<Player_PT>()->GetInfo(); }
static bool hasApplied() { return info().state == PT_Running; }

void PTSettingFrame::_initData() {
    Listen(ResourceChanged, [this](E_PlayerResType type) {
        if (int(type) == ResourceType::Diamonds) _refreshNum();
    });
    Listen(ItemChanged, [this](u16 item) {
        if (item == Ticket) _refreshNum();
    });
    const bool isOpen = !hasApplied();
    Visible({{"#ButtonBattle", isOpen},
             {"#CanvasLeft.ButtonAuto", isOpen},
             {"#CanvasListBox", isOpen},
             {"#ButtonReset", !isOpen},
             {"#ResetTip", !isOpen}});
    // _refreshNum returns if #ButtonReset is hidden, so the visibility has to be set first.
    _refreshNum();
}

void PTSettingFrame::Reflash() {
    if (IsShow()) _fillAnew();
}

bool PTSettingFrame::KeyBackClick() {
    if (!IsShow()) return false;
    Close(false);
    return true;
}

void PTSettingFrame::_closeClickEvt(D_Control*) {
    constexpr int Unsaved = 194709, Stay = 165015;
    PlayClickSound();
    enum { Blue = 1, Red = 3 };
    size_t kept = 0;
    // Counts the stored heroes that are still chosen. If one of twenty was swapped, 19 are left
    // and the player is asked before the choice is lost. Before a first entry nothing is stored,
    // so he is asked too.
    for (const PTHero hero : info().heroes()) kept += m_chosen.contains(hero.id);
    if (kept == Rules::DisputeHeroes) return Close(true);
    const auto button = [](u8 style, int text, std::function<void()> act) {
        return T_AlertBtn{style, {0, 0, text}, [act](D_Control*) {
                              PlayClickSound();
                              AlertPopFrame::m_pThis->Close(false);
                              // The button that stays passes an empty function, so it only closes
                              // the alert.
                              if (act) act();
                          }};
    };
    AlertPopFrame::m_pThis->Show(Phrase::Notice, Unsaved,
                                 {button(Red, Phrase::Leave, [this] { Close(true); }), button(Blue, Stay, {})});
}

// ---- the heroes

void PTSettingFrame::_prepareListBoxSelectedDatas(std::vector<Hero*>& heroes) {
    std::vector<i32> stored;
    // The stored heroes are handed over only until the form is initialized. Later the list stays
    // empty, so that a refresh doesn't bring them back over the player's changes.
    if (!m_initialized)
        for (const PTHero hero : info().heroes()) stored.push_back(hero.id);
    _prepareDatas(heroes, &stored);
}

void PTSettingFrame::_fillSelected(D_Canvas& cell, Hero* hero) {
    HeroTeamSettingBaseForm::_fillSelected(cell, hero);
    // Set after the base has filled the cell, so that its settings don't override these. An empty
    // place has no hero and is never grey.
    cell.SetTouchEnable(!hasApplied());
    cell.SetGray(hero && hasApplied() && my<Player_PT>()->IsPTHeroFallen(hero->id));
}

bool PTSettingFrame::_clickSelected(Hero* hero) {
    // During the match the click isn't passed on, so the base can't take the hero out.
    return !hasApplied() && HeroTeamSettingBaseForm::_clickSelected(hero);
}

void PTSettingFrame::_refreshListBoxHeroes(bool keepOffset) {
    if (!IsShow()) return;
    Visible({{"#CanvasListBox", !hasApplied()}, {"#ResetTip", hasApplied()}});
    HeroTeamSettingBaseForm::_refreshListBoxHeroes(keepOffset);  // also closes the menu
}

void PTSettingFrame::_refresh(bool keepOffset) {
    constexpr int Alive = 194707;
    if (!IsShow()) return;
    HeroTeamSettingBaseForm::_refresh(keepOffset);
    // Replaces the base's text, so it must follow the base call. The label then counts the heroes
    // still standing out of all those entered.
    if (hasApplied()) TextId("#LabelCount", Alive, my<Player_PT>()->CountStanding(), info().heroes().size());
}

void PTSettingFrame::_onClickButtonBattle(D_Control*) {
    constexpr int TooFew = 133238, Sure = 194710;
    // Nothing is sent for an incomplete team: 19 of 20 heroes only bring up the message.
    if (m_chosen.size() < Rules::DisputeHeroes)
        return MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(TooFew), {Rules::DisputeHeroes}));
    Alert1Frame::m_pThis->Show(
        Phrase::Notice, Sure, nullptr,
        [this](bool confirmed) {
            if (!confirmed) return;
            std::vector<int> heroes;
            // The keys of m_chosen are the hero ids that the server gets. They are read once the
            // player confirms.
            for (const auto& [id, hero] : m_chosen) heroes.push_back(int(id));
            RequestPTerritoryApply(heroes);
            Close(false);
        },
        true);
}

// ---- reviving heroes: free of charge, with a ticket, or for diamonds

void PTSettingFrame::_refreshNum() {
    if (!IsShow() || !Get("#ButtonReset")->isVisible()) return;
    const std::vector<i32>& costs = StaticDB::GetPTerritoryResetCosts();
    const size_t used = info().resets;
    // The resets already used select the cost. With costs of 0, 50 and 100, the first reset is
    // free and the second costs 50; after the third the table is exhausted.
    const bool hasCost = used < costs.size(), isFree = hasCost && !costs[used];
    const int tickets = CItemMgr::m_pThis->GetItemNumByID(Ticket);
    auto* button = Get<D_Canvas>("#ButtonReset");
    // Beyond the end of the table a reset is still possible with a ticket.
    const bool isPaid = !isFree && (hasCost || tickets);
    button->Visible({{"Res", isPaid}, {"N", !isPaid}});
    button->Text("N", isFree ? "(1/1)" : "(0/1)");
    Enable("#ButtonReset", isFree || isPaid);
    // Without a way to pay, the button stays disabled. The return also keeps costs[used] below
    // from reading past the end of the table.
    if (!isFree && !isPaid) return;
    // A ticket goes before diamonds, but is never spent on a free reset.
    const bool withTicket = !isFree && tickets;
    const int price = withTicket || isFree ? 1 : costs[used];
    const bool isEnough = isFree || withTicket || IsPlayerResEnough(ResourceType::Diamonds, u32(price));
    if (isPaid) {
        auto* icon = button->Get<D_ResImage>("Res.Img");
        withTicket ? icon->SetItemID(Ticket) : icon->SetResID(ResourceType::Diamonds);
        button->Price("Res.Num", price, isEnough ? price : 0);
    }
    // The handler keeps the values of this moment, so it is set again with each refresh. That is
    // why the listeners in _initData call this method on changes of diamonds and tickets.
    Click("#ButtonReset", [this, isEnough, withTicket] {
        if (!isEnough) return AlertFrame::m_pThis->Show(Alert_NoDiamond, true);
        _reset(withTicket);
    });
}

void PTSettingFrame::_reset(bool withTicket) {
    constexpr int Sure = 194711;
    Alert1Frame::m_pThis->Show(
        Phrase::Notice, Sure, nullptr,
        [withTicket](bool confirmed) {
            // The item number goes along only when a ticket pays; otherwise 0 is sent.
            if (confirmed) RequestPTerritoryReset(withTicket, withTicket ? Ticket : 0);
        },
        true);
}
