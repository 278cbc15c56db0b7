/*
 * Shows what a first purchase brings and lets the player claim it or buy the tiers. The static
 * table gives the rewards, while m_info, the server's last answer, says what is earned, bought and
 * claimed; bought and claimed hold one bit for each tier. Taps end in _claim or in a purchase and
 * leave m_info alone. The two Server_ methods take over the answer, redraw everything through
 * Refresh and notify listeners. m_tier is the tier on show, and the gift list, the button and the
 * claim of a tier all depend on it.
 */
#include "Classes/UI/Payment/FirstChargeFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Payment/GiftPage.h"
#include "Classes/UI/Task/ClaimRewards.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

constexpr int Tiers = 3;

// Chapters count from 1, so chapter n is found at index n - 1 of Reward2.
static int chapters() { return int(StaticDB::GetFirstCharge().rewards.Reward2.size()); }

// Opens with the state known so far; the answer to the request redraws the window if anything
// differs.
void FirstChargeFrame::Show(bool) {
    BaseFrame2::Show();
    RequestFirstChargeInfo();
}

void FirstChargeFrame::ShowFrame() {
    BaseFrame2::ShowFrame();
    Refresh();
}

void FirstChargeFrame::Close(bool) {
    BaseFrame2::Close(false);
    NC::Notify(FirstChargeClosed);
    StepManager::m_pThis->checkStep(true);
}

void FirstChargeFrame::_initUI() {
    Click("CanvasMain.CloseBtn", [this] { Close(false); });
    Click("CanvasMain.View", [] {
        if (const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(StaticDB::GetFirstCharge().HeroID)))
            HeroMainFrame::m_pThis->ShowFromManualHero(hero, {});
    });
    // Tiers count from 0, as the bits in m_info do, but the controls of the layout count from 1.
    for (int tier = 0; tier < Tiers; ++tier)
        Click(FormatText("#Tab_%d", {tier + 1}), [this, tier] { _selCharge(tier); });
    Click("#Btn", &FirstChargeFrame::_buyOrClaim);
    m_base.Bind(this, "#Items_1", &FirstChargeFrame::_fillBase);
    m_chapters.Bind(this, "#Items_2", &FirstChargeFrame::_fillChapter);
    m_gifts.Bind(this, "#Items_3", &FirstChargeFrame::_fillGift);
}

void FirstChargeFrame::_setText() {
    TextId("#T_1", StaticDB::GetFirstCharge().Text1);
    ScrollText("#T_2", GetTextInfo(StaticDB::GetFirstCharge().Text2));
}

void FirstChargeFrame::_initData() {
    // Each filling from the start goes back to the first tier, whereas a plain Refresh keeps the
    // one on show.
    m_tier = 0;
    Refresh();
}

void FirstChargeFrame::Refresh() {
    if (!IsShow()) return;
    // An answer can end the offer while the window is open; it then closes itself here.
    if (!IsOpen()) return Close(false);
    const T_FirstCharge& charge = StaticDB::GetFirstCharge();
    m_base.BindItemDatas(std::vector(charge.rewards.Reward1));
    std::vector<int> all;
    for (int chapter = 1; chapter <= chapters(); ++chapter) all.push_back(chapter);
    m_chapters.BindItemDatas(std::move(all));
    if (const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(charge.HeroID))) Image("#Hero", GetHeroPicture(*hero));
    // Also fills the gifts and the button, which belong to the chosen tier.
    _selCharge(m_tier);
}

// Lights up a gift that can be claimed.
enum : u16 { Light_Gift = 689, Light_Reward = 690, Light_Button = 337 };

void FirstChargeFrame::_light(D_Canvas& cell, u16 effect, bool isOn) {
    cell.ResetEffectTags(isOn ? std::vector{effect} : std::vector<u16>());
}

// A tap on a reward claims it, or tells what it is.
void FirstChargeFrame::_showReward(D_Canvas& cell, const TypeResInfoBig& reward, bool isTaken,
                                   const std::function<void()>& claim) {
    auto* item = cell.Get<D_ItemNewCanvas>("Item");
    item->SetTouchEnable(!isTaken);
    item->SetTypeResInfoBig(reward);
    if (!isTaken) item->SetClickEnabled(true);
    // Holds a copy of claim, because the tap comes long after this call and its reference have
    // ended.
    const auto callback = [claim](D_Control*) {
        claim();
        return true;
    };
    // The empty case must clear the callback: cells are filled again after each answer, and an old
    // one would still claim.
    claim ? item->SetCallback(callback, true) : item->SetCallback(nullptr, false);
    cell.Visible("OkImg", isTaken);
}

void FirstChargeFrame::_fillBase(D_Canvas& cell, const TypeResInfoBig& reward) {
    const bool isDue = m_info.isEarned == 1 && !m_info.isClaimed;
    // Any of these cells claims the whole list at once, not just its own reward.
    const auto claim = [this] { _claim(Gain_Base, StaticDB::GetFirstCharge().rewards.Reward1); };
    _showReward(cell, reward, m_info.isClaimed == 1, isDue ? claim : std::function<void()>());
    _light(cell, Light_Gift, isDue);
    _light(*cell.Get<D_Canvas>("Item"), Light_Reward, isDue);
}

// Chapters are claimed in their order, whichever reached chapter the player taps.
void FirstChargeFrame::_fillChapter(D_Canvas& cell, int chapter) {
    const T_FirstChargeReward& reward = StaticDB::GetFirstCharge().rewards.Reward2[size_t(chapter - 1)];
    // At chapter 3, chapters 1 and 2 are taken, and 3 only once its flag is 1.
    const bool isTaken = chapter < m_info.chapter || (chapter == m_info.chapter && m_info.isChapterClaimed == 1);
    // A chapter of 0 means that none has begun, so battle power alone doesn't make one due.
    const bool isReached = m_info.chapter && GetMainPlayer()->GetBattlePower() >= u32(reward.power);
    const bool isDue = !isTaken && (chapter == m_info.chapter || isReached);
    const auto claim = [this] {
        // Takes the current chapter rather than the tapped one. The clamp needs at least one
        // chapter, which holds because this runs from a chapter's cell.
        const int present = std::clamp<int>(m_info.chapter, 1, chapters());
        _claim(Gain_Chapter, {StaticDB::GetFirstCharge().rewards.Reward2[size_t(present - 1)].Reward()});
    };
    _showReward(cell, reward.Reward(), isTaken, isDue ? claim : std::function<void()>());
    cell.TextId("Label", Phrase::Day, chapter);
    cell.Text("Num", SimplifyNumber(u32(reward.power)));
    cell.Visible("S", chapter == m_info.markedChapter);
    _light(*cell.Get<D_Canvas>("Item"), Light_Reward, isDue);
    cell.SetTouchEnable(isDue);
    cell.SetZoomEnable(false);
    // The whole cell claims, not only the item in it.
    cell.OnClick([claim, isDue](D_Control*) {
        if (isDue) claim();
    });
}

void FirstChargeFrame::_fillGift(D_Canvas& cell, const TypeResInfoBig& reward) {
    // Shifts bind tighter than &, so this reads the bit of the tier: a bought value of 5, binary
    // 101, means tiers 0 and 2.
    const bool isTaken = m_info.claimed >> m_tier & 1, isDue = !isTaken && m_info.bought >> m_tier & 1;
    const auto claim = [this] { _claim(Gain_Tier, StaticDB::GetFirstCharge().OfTier(m_tier)); };
    _showReward(cell, reward, isTaken, isDue ? claim : std::function<void()>());
    _light(cell, Light_Gift, isDue);
}

// ---- the tiers

void FirstChargeFrame::_selCharge(int tier) {
    constexpr TabPictures Look{"a", "ui/res/fcharge/button01.png", "ui/res/fcharge/button02.png"};
    // Set before the gifts are bound, since _fillGift reads m_tier to tell their state.
    m_tier = tier;
    const int bit = 1 << tier;
    const bool isBought = m_info.bought & bit, isClaimed = m_info.claimed & bit;
    const ChargeTier shown = m_info.tiers[size_t(tier)];
    for (int each = 0; each < Tiers; ++each) {
        auto* tab = Get<D_Canvas>(FormatText("#Tab_%d", {each + 1}));
        Look(tab, each == tier);
        tab->Text("N", "%d", int(m_info.tiers[size_t(each)].price));
        // Marks the other tiers that still have something to claim or buy; the one on show needs
        // no mark.
        tab->Visible("R", !(m_info.claimed & 1 << each) && each != tier);
    }
    m_gifts.BindItemDatas(std::vector(StaticDB::GetFirstCharge().OfTier(tier)));
    // Before the purchase the button shows the price, afterwards a label. The badge appears only
    // for a negative percentage: -30 reads 30%.
    Visible({{"#Btn.Canvas", !isBought}, {"#Btn.Label", isBought}, {"#P", !isBought && shown.percent < 0}});
    Text("#P.Num", "%d%%", std::abs(int(shown.percent)));
    Get<D_Label>("#Btn.Label")->SetBmpFont("font_1.fnt");
    TextId("#Btn.Label", isClaimed ? Phrase::Claimed : Phrase::Collect);
    Text("#Btn.Canvas.LabelNum", "%d", int(shown.price));
    CentreRow(Get<D_Canvas>("#Btn.Canvas"), PriceGap);
    Enable("#Btn", !isClaimed);
    _light(*Get<D_Canvas>("#Btn"), Light_Button, isBought && !isClaimed);
}

void FirstChargeFrame::_buyOrClaim() {
    const int price = int(m_info.tiers[size_t(m_tier)].price);
    const bool isBought = m_info.bought >> m_tier & 1;
    // A tier priced below 1 needs no purchase and is claimed directly.
    if (isBought || price < 1) return _claim(Gain_Tier, StaticDB::GetFirstCharge().OfTier(m_tier));
    BuyForDiamonds(price, Diamonds_FirstCharge, m_tier);
}

// ---- claiming

// True if the offer ends with this claim, and the player loses what he hasn't bought.
bool FirstChargeFrame::_isLast(E_ChargeGain kind) const {
    // Counts the chapters taken once this claim succeeds: at chapter 7, not yet claimed, claiming
    // it gives 7 - 1 + 1 = 7.
    const int taken = m_info.chapter - (m_info.isChapterClaimed != 1) + (kind == Gain_Chapter);
    // Equal masks mean that nothing bought is left unclaimed: with bought 3 and claimed 1,
    // claiming tier 1 gives 1 | 2 = 3.
    const int claimed = m_info.claimed | (kind == Gain_Tier ? 1 << m_tier : 0);
    return (kind == Gain_Base || m_info.isClaimed == 1) && taken == chapters() && m_info.bought == claimed;
}

void FirstChargeFrame::_claim(E_ChargeGain kind, const std::vector<TypeResInfoBig>& rewards) {
    // Captures the rewards by value, since the alert may call this after the method has returned.
    const auto claim = [=, this] {
        // The request goes out only from the callback, so full stacks can hold it back. Kinds
        // other than a tier send 0 as their tier.
        ClaimUnlessStacksAreFull(rewards, this,
                                 [=, tier = kind == Gain_Tier ? m_tier : 0] { RequestFirstChargeGain(kind, tier); });
    };
    if (!_isLast(kind)) return claim();
    // The last claim has to be confirmed first, as it ends the offer.
    AlertFrame::m_pThis->Show(Alert_FirstCharge, {}, this, "", claim);
}

// ---- answers

void FirstChargeFrame::Server_RespFirstChargeInfo(const MSG_RESP_FIRSTCHARGE_INFO* message) {
    // An answer equal to the known state causes no redraw and no notice. Comparing bytes works
    // because m_info has the type of the message.
    if (!std::memcmp(&m_info, message, sizeof m_info)) return;
    m_info = *message;
    GetMainPlayer()->UpdatePlayerData(Update_Buildings);  // the first purchase brings a builder
    Refresh();
    NC::Notify(FirstChargeChanged);
}

void FirstChargeFrame::Server_RespUpdateFirstChargeInfo(const MSG_RESP_UPDATE_FIRSTCHARGE_INFO* message) {
    constexpr int ChapterClaimed = 34822;
    ToastFor(message->result, {{1, 34840}, {2, Phrase::LargestBag}, {3, 26}});
    // Any result but 0 is a refusal, and the known state stays as it was.
    if (message->result) return;
    // Must run before the fields are copied, because it compares the old flag with the new one.
    if (message->isChapterClaimed == 1 && m_info.isChapterClaimed != 1) ShowMsg(ChapterClaimed);
    // Only these fields come with an update; markedChapter and the tiers' prices keep the values
    // of the last full answer.
    m_info.isOpen = message->isOpen;
    m_info.isEarned = message->isEarned;
    m_info.isClaimed = message->isClaimed;
    m_info.chapter = message->chapter;
    m_info.isChapterClaimed = message->isChapterClaimed;
    m_info.bought = message->bought;
    m_info.claimed = message->claimed;
    Refresh();
    NC::Notify(FirstChargeChanged);
}
