/*
 * Sends the player's requests about awards, nobility and diamond purchases, and applies what the
 * server tells about his resources. A change of one resource comes as message 1006 with a kind and
 * a value, and setResource picks the object and setter for that kind. Battle power takes a longer
 * way, because crossing certain thresholds asks the server for more data. The other handlers deal
 * with top-ups, watched videos, nobility, the app rating and goals to be tracked, and some
 * messages are passed straight to the class that owns the feature.
 */
#include "Classes/Net/NetCenter/ResourceHandler.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/DBC/StaticDB_CashShop.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Payment/Player_Charge.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Logic/Towers/Player_TowerPass.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/Net/NetCenter/HeroChampionshipHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/BattlePowerAddFrame.h"
#include "Classes/UI/BattlePass/BPSubFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Event/Offers/NpActivityFrame.h"
#include "Classes/UI/Payment/GiftShopPages.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "Classes/UI/System/WatchVideoFrame.h"
#include "localdata/PushConfig.h"
#include "platform/Track.h"

void RequesGainCashAward(u8 kind, i8 claims) {
    send(MSG_REQUEST_GAINCASHAWARD{.claims = claims, .kind = kind}, {}, Way::Now);
}
void RequestGainNobilityAward() { send<1037, 8>(); }
void RequestBuyNobilityGift(u8 gift) { send(MSG_REQUEST_BUYNOBILITYGIFT{.gift = gift}); }
void RequestNobilityUpgrade(u8 level, u8 ladder, int extra) {
    // extra is cut to one byte, so 0 to 255 arrive unchanged and 256 would go out as 0.
    send(MSG_REQUEST_NOBILITYUPGRADE{.level = level, .ladder = ladder, .extra = u8(extra)});
}
void RequestGainDailyAward() { send<1912, 8>(); }
void RespCrystalDiamondBuy(E_CrystalDiamondType kind, int id, int part) {
    // The answer to wait for is 1006, the general resource update handled below; a purchase has no
    // answer of its own here.
    send(MSG_REQUEST_CRYSTALDIAMONDBUY{.kind = kind, .id = id, .part = part}, answeredBy<1006>);
}
void RequestAppRatingReward() { send<1966, 8>(); }

// ---- one resource has changed

static void setBattlePower(u32 power) {
    Player* player = my<Player>();
    // Read before the new power is stored, since both the thresholds and the difference shown are
    // worked out from it.
    const u32 before = player->GetBattlePower();
    // True just for the update that crosses the threshold from below. With a threshold of 1000, a
    // step from 990 to 1010 counts, but 1010 to 1050 doesn't, nor does a fall. After a fall below
    // it, the next crossing counts again.
    const auto reaches = [&](int threshold) {
        return before < static_cast<u32>(threshold) && power >= static_cast<u32>(threshold);
    };
    player->SetBattlePower(power);
    // The subtraction is unsigned and wraps on a loss, but the cast brings the sign back: from
    // 1000 to 900 gives -100.
    BattlePowerAddFrame::m_pThis->SetBattlePower(static_cast<int>(power - before));
    // The battle pass depends on this power, so its data is asked for anew at the crossing and the
    // listeners for possible battles are told.
    if (reaches(StaticDB::GetBattlePassGSLimit())) {
        RequsetNewBPInfo();
        RequestBattlePassInfo();
        NC::Notify(BattleCansChanged);
    }
    if (reaches(Player_Power::m_pThis->GetFeatureOpenBattlePower(Feature_Championship))) RequestHeroChampionshipInfo();
    if (GameFrame::m_pThis.Shown()) ShopFrame::m_pThis->RefreshBuildNum(true);
}

// The cases are the server's numbers for the resources. A number without a case, such as 7 or 10,
// is dropped silently. Returning the setter's call also ends the case, so a new case needs its own
// return or it runs on into the next.
static void setResource(int kind, i32 value) {
    Player* player = my<Player>();
    switch (kind) {
        case 0:
            player->UpdateMoney(value);
            // Money and crystal share this one push setting, so a change of either updates it.
            return PushConfig::UpdatePushConfigPush(Push_StoreFull, false);
        case 1:
            return player->SetHonorPoint(value);
        case 2:
            player->UpdateCrystal(value);
            return PushConfig::UpdatePushConfigPush(Push_StoreFull, false);
        case 3:
            return player->SetCredit(value);
        case 4:
            return setBattlePower(value);
        case 5:
            player->SetHeroClip(value);
            return NC::Notify(HeroChipsChanged, 1);
        case 6:
            return player->SetConsortiaWealth(value);
        case 8:
            return player->SetMeritWealth(value);
        case 9:
            return player->SetBlueEssence(value);
        case 11:
            return player->SetConsumptiveScore(value);
        case 16:
            return player->SetRedEssence(value);
        case 17:
            return player->SetGuildIntegral(value);
        case 18:
            player->SetVictoryBadge(value);
            // The value is stored whether or not the pass screen is open; just the redrawing needs
            // the screen.
            if (auto* pass = BPSubFrame::m_pThis.Shown()) pass->Refresh();
            return;
        case 19:
            Player_BattlePass::m_pThis->SetBPIntegral(value);
            if (auto* pass = BPSubFrame::m_pThis.Shown()) pass->Refresh();
            return;
        case 20:
            return player->SetReputation(value);
        case 21:
            return player->SetReputationDay(value);
        case 22:
            return player->SetRunesMoney(value);
        case 32:
            return player->SetFreeCredit(value);
        case 33:
            return player->SetPayCredit(value);
        case 34:
            return player->SetSnatchGiftChip(value);
        case 35:
            return player->SetDailyGiftSnatchNum(value);
        case 36:
            return player->SetDiamond(value);
        case 37:
            return Player_Pandora::m_pThis->SetGreedChip(value);
        case 38:
            return Player_Pandora::m_pThis->SetGreedAsh(value);
        case 39:
            return my<Player_TowerPass>()->SetGCSBPIntegral(value);
        case 40:
            return my<Player_TowerDefence>()->SetTDValueA(value);
        case 41:
            return my<Player_TowerDefence>()->SetTDValueB(value);
        case 48:
            return player->SetBPShopIntegral(value);
        case 49:
            return player->SetBeastTrapNum(value);
        case 50:
            return player->SetPortalNum(value);
        case 51:
            return player->SetMagicLiquidNum(value);
        case 52:
            return player->SetAdGrassNum(value);
        case 53:
        case 54:
        case 55:
            // The kinds 53, 54 and 55 are turned into the reward types 56, 57 and 58. Kind 56
            // breaks this pattern: it stands for reward type 63, not 59, and so has a case of its
            // own.
            return player->SetOtherResNum(RewardTypeChangeResType(kind + 3), value);
        case 56:
            return player->SetOtherResNum(RewardTypeChangeResType(63), value);
    }
}

HANDLER(1006, RespUpdateMoney, MSG_RESP_UPDATEMONEY) { setResource(m->kind, m->value); }

// ---- top-ups and watched videos

HANDLER(1007, RespChargeSucceedToPlayer, MSG_RESP_CHARGESUCCEED) {
    // The marks are written straight into the stored role record, and before the two pages are
    // refreshed at the end.
    Player_Role::GetRole().diamondShopMarks = m->shopMarks;
    if (m->second) Player_Charge::m_pThis->Add(m->second, int(m->silent));  // 0: only the marks are told
    // A silent value of 1 holds back the tracking of the purchase, while the rest of the handler
    // runs as usual. Add gets the same value as its second argument.
    if (m->silent != 1) NC::Notify(Track::FbPurchase, m->first, m->second);
    NpActivityFrame::m_pThis->refreshDiamondShop();
    GiftDiamondPage::m_pThis->Refresh();
}

// No record type is given, as the arrival of the message is all that counts.
HANDLER(607, RespChargeserverAmazon) {
    constexpr int RewardMoment = 10250;
    if (g_bAmazonLanguage) StaticDB::RemoveCashShopInfo(RewardMoment);
}

static void sayCredit(int amount) { MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(42099), {amount})); }

HANDLER(1906, RespGainCashAward, MSG_RESP_GAINCASHAWARD) {
    enum { WatchVideo = 13, CreditVideo = 100 };
    if (m->kind == CreditVideo) {
        // With an amount of 0 no credit is announced, but the number of videos left and the screen
        // are still brought up to date.
        if (m->amount) sayCredit(m->amount);
        my<Player_Ads>()->UpdateAdsNum(Ads_Credit, m->left);
        AlertFrame::m_pThis->RefreshAdsCreditState();
        NC::Notify(Track::VideoStep, 9, std::string("reward"));
    }
    if (m->kind == WatchVideo) {
        if (m->amount) sayCredit(m->amount);
        WatchVideoFrame::m_pThis->Close(true);
        my<Player_Ads>()->SetWatchVideoNum(m->left);
        NC::Notify(Track::VideoStep, 1, std::string("reward"));
    }
    // Runs for all kinds: neither video branch returns, so the cash reward is taken from a video's
    // answer as well.
    my<Player_CashReward>()->SetCashReward(m->first, m->second);
}

HANDLER(5056, RespDoGetGift) {}  // the gift comes with the bag's own message
RESP(1082, SyncAdsNum, Player_Ads);
RESP(1039, PresentationNotify, Player_Notify);
HANDLER(1913, RespGainDailyAward) {}  // the award comes in a message of its own

// ---- nobility

RESP(1066, BuyNobilityGift, Player_Power);
HANDLER(1038, RespGainNobilityAward, MSG_RESP_GAINNOBILITYAWARD) { GetMainPlayer()->SetNobilityGainAward(m->state); }

HANDLER(1071, RespNobilityUpgrade, MSG_RESP_NOBILITYUPGRADE) {
    ToastFor(m->result, {{0, 36632}, {1, 36599}, {2, 36598}});
    // Results 1 and 2 end with their toast; the level is stored on 0 alone.
    if (m->result) return;
    // The two ladders are stored apart. An upgrade on the alliance ladder returns here and isn't
    // tracked.
    if (m->ladder) return GetMainPlayer()->SetGVGNobilityLvId(m->level);
    GetMainPlayer()->SetNobilityLvId(m->level);
    // Level 0 is stored but not reported. Level 5 would go out as fb_level:5 and af_level:5.
    if (!m->level) return;
    NC::Notify(Track::FbNobility, FormatText("fb_level:%d", {m->level}));
    NC::Notify(Track::AfNobility, FormatText("af_level:%d", {m->level}));
}

// ---- the publisher's wishes

HANDLER(1967, RestAppRatingReward, MSG_RESP_APPRATINGREWARD) {
    if (!m->known) ShowMsg(Phrase::AlreadyCollected);
    // Set with either answer, so a reward that was collected before also marks the player as
    // having rated.
    my<Player_Role>()->GetRole().rated = 1;
}

HANDLER(6202, RespCpeEvent, MSG_RESP_CPEEVENT) {
    // Anything but 0 in this field makes the whole event be ignored.
    if (m->filler) return;
    switch (m->kind) {
        case 4:
            return NC::Notify(Track::CentreGoal4);
        case 6:
            return NC::Notify(Track::CentreGoal6);
        case 10:
            return NC::Notify(Track::CentreGoal10);
        case 14:
            return NC::Notify(Track::CentreGoal14);
        // Kind 12 is reported as server goal 0, whereas the kinds below keep their number: 7
        // becomes server goal 7. Kinds without a case, such as 13, are ignored.
        case 12:
            return NC::Notify(Track::ServerGoal(0));
        case 5:
        case 7:
        case 8:
        case 9:
        case 11:
            return NC::Notify(Track::ServerGoal(m->kind));
    }
}
