/*
 * Fills the screen that pages through the ranks of nobility, one rank at a time. Two pointers
 * steer it: m_shown, the rank on the screen, and m_own, the player's rank; colours, greyed
 * pictures and buttons follow from comparing the two. _refresh sets both and then redraws the
 * parts, which only read them. Clicks come in through the handlers bound in _initUI, changes in
 * the player's state through _onMsgRefresh and _followRank. Selling a gift pack and explaining a
 * talent are left to pop-up frames.
 */
#include "Classes/UI/Profile/NobilityNewFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Player/NobilityTalents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/Net/NetCenter/TaskHandler.h"
#include "Classes/UI/GuildWar/NobilityAlertFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Profile/NobilityInfoPopFrame.h"
#include "Classes/UI/Profile/Nobility_TalentFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "engine/Action.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

namespace act = engine::act;

#define MAIN "CanvasMain."
constexpr u16 Waits = 627, ComesNext = 601;  // numbers of effects

void NobilityNewFrame::_initUI() {
    // The index is read at the click, so one binding serves every rank. _refreshArrows hides the
    // button at index 0 and the next one where the table ends; a null from the lookup would lead
    // back to the player's own rank.
    Click(MAIN "ButtonPre", [this] { _refresh(StaticDB::GetNobilityInfo(m_shown->index - 1)); });
    Click(MAIN "ButtonNext", [this] { _refresh(StaticDB::GetNobilityInfo(m_shown->index + 1)); });
    Click(MAIN "CanvasDailyGift.Image", &NobilityNewFrame::_onClickDailyGiftImage);
    Click(MAIN "CanvasNobilityGift.Image", &NobilityNewFrame::_onClickNobilityGiftImage);
    Click(MAIN "ButtonOneKey", [this] {
        SetPopFrame(NobilityAlertFrame::m_pThis);
        NobilityAlertFrame::m_pThis->ShowNobility(Nobility_Ordinary);
    });
    // Buttons are named from 1, features are counted from 0. n is copied into the handler, since
    // the loop variable is gone by the time of the click.
    for (int n = 0; n < 3; ++n)
        Click("#ButtonFeature" + std::to_string(n + 1),
              [this, n] { NobilityInfoPopFrame::m_pThis->ShowFeatureIntro(m_shown->index, n); });
}

void NobilityNewFrame::_initData() {
    constexpr int HasLooked = 176;
    // The redraws read m_own without a check, so nothing is listened to or drawn for a player
    // without a rank.
    if (!GetMainPlayer()->GetNobilibyInfo()) return Close(false);  // the operator has no ranks
    RequesCompleteActiveTask(HasLooked);
    NC::Notify(TipsCleared, char(0));
    // Forgets which picture bore the effect, so that _showTalent sets it afresh instead of taking
    // it for already running.
    m_next = nullptr;
    _refresh(nullptr);
    Listen(TalentsChanged, &NobilityNewFrame::_onMsgRefresh);
    Listen(BattlePowerChanged, &NobilityNewFrame::_followRank);  // talents raise the battle power, and with it the rank
}

void NobilityNewFrame::ShowFrame() {
    // _refresh does nothing while the screen is hidden, so changes in that time are caught up
    // here. The state has to be read before the base call, which may already change it.
    const bool wasShown = IsShow();
    FormBase2::ShowFrame();
    if (!wasShown) _followRank();
}

// If the player looks at his own rank, the screen follows when he reaches the next one.
void NobilityNewFrame::_followRank() { _refresh(m_shown == m_own ? nullptr : m_shown); }

// Kind 0 also reads the player's rank anew and keeps the shown one. Kinds 1 and 2 redraw a part
// with the m_own of the last full refresh; kind 2 takes the arrows along, since _refreshGifts ends
// with them.
void NobilityNewFrame::_onMsgRefresh(int kind) {
    enum { All, Talents, Gifts };
    if (!IsShow()) return;
    if (kind == All) _refresh(m_shown);
    if (kind == Talents) _refreshTalents();
    if (kind == Gifts) _refreshGifts();
}

void NobilityNewFrame::_refresh(const T_NobilityInfo* rank) {
    if (!IsShow()) return;
    // m_own comes first, because a null rank falls back to it. Elsewhere m_shown == m_own compares
    // addresses, so it holds only if both point to the same table entry.
    m_own = GetMainPlayer()->GetNobilibyInfo();
    m_shown = rank ? rank : m_own;
    if (!m_shown) return;
    _refreshInfo();
    _refreshFeatures();
    _refreshGifts();
    _refreshTalents();
}

// ---- the rank

void NobilityNewFrame::_refreshInfo() {
    constexpr engine::Color Own{242, 247, 255}, Reached{157, 237, 31}, Ahead{255, 16, 16};
    auto* info = Get<D_Canvas>(MAIN "CanvasInfo");
    info->TextId("LabelName", m_shown->RankId);
    info->Image("Image", m_shown->Icon);
    info->Image("ImageLv", m_shown->Icon1);
    // With an own rank of 5, rank 5 gets Own, rank 7 Ahead and rank 3 Reached.
    info->Get<D_Label>("LabelPower")
        ->SetColor(m_shown == m_own                ? Own
                   : m_shown->index > m_own->index ? Ahead
                                                   : Reached);
    ShowRankPower(*info, *m_shown);
}

// An arrow beats while a rank in its direction has something to claim or to buy.
void NobilityNewFrame::_refreshArrows() {
    // The two numbers span the ranks where something waits. With packs at ranks 2 and 4 and an
    // unclaimed reward at the own rank 5, the span is 2 to 5: on rank 3 both arrows beat, on rank
    // 5 only the one back, as the comparisons are strict.
    int highest = 0, lowest = 0;
    const bool hasPacks = Player_Power::m_pThis->NobilityGiftPurchased(&highest, &lowest);
    const bool hasReward = !GetMainPlayer()->GetNobilityGainAward();
    // The reward belongs to the own rank and can only widen the span. Without packs the own rank
    // replaces both numbers, since a 0 left from the declaration would pull the span down to rank
    // 0.
    if (hasReward) {
        lowest = hasPacks ? std::min<int>(lowest, m_own->index) : m_own->index;
        highest = hasPacks ? std::max<int>(highest, m_own->index) : m_own->index;
    }
    const bool waits = hasPacks || hasReward;
    const auto show = [this](const char* path, bool isThere, bool beats) {
        D_Control* arrow = Get(path);
        arrow->setVisible(isThere);
        // The beat runs forever, so the old one is stopped before another may start, and the scale
        // goes back to 1 because the stop can catch the arrow at any size up to 1.1.
        arrow->stopAllActions();
        arrow->setScale(1);
        Visible(std::string(path) + ".ImageBg", beats);
        if (isThere && beats)
            arrow->runAction(act::forever(act::sequence({act::scaleTo(0.9f, 1.1f), act::scaleTo(0.9f, 1)})));
    };
    show(MAIN "ButtonPre", m_shown->index > 0, waits && lowest < m_shown->index);
    show(MAIN "ButtonNext", StaticDB::GetNobilityInfo(m_shown->index + 1), waits && m_shown->index < highest);
}

void NobilityNewFrame::_refreshFeatures() {
    // Null and an empty list both count as no features, and then ImageLine takes the place of the
    // row. The screen has three buttons, so a fourth feature would not appear.
    const std::vector<T_GameFeature>* features = Player_Power::m_pThis->GetGameFeatures(m_shown->index);
    const size_t count = features ? features->size() : 0;
    Visible({{MAIN "CanvasFeatures", count > 0}, {MAIN "ImageLine", !count}});
    for (size_t i = 0; i < 3; ++i) {
        const std::string button = "#ButtonFeature" + std::to_string(i + 1);
        Visible(button, i < count);
        // Past the count there is no entry to read, and with null no list at all.
        if (i >= count) continue;
        Image(button + ".Image", (*features)[i].ComIcon);
        TextId(button + ".Label", (*features)[i].TitleID);
        Grey(button + ".Image", m_own->index < m_shown->index);
    }
    PlaceRow(Get("#ButtonFeature2")->GetCanvas(), Gaps_Between);
}

// ---- the rank's daily reward, and its gift pack

void NobilityNewFrame::_refreshGifts() {
    const bool isReached = m_own->index >= m_shown->index, isOwn = m_own == m_shown;
    const auto show = [&](const char* path, bool isTaken, bool waits) {
        const std::string canvas = path, image = canvas + ".Image";
        Visible(canvas + ".ImageOK", isTaken);
        Grey(image, !isReached);
        // The tags are replaced as a whole, so the empty list takes the waiting effect away once
        // the gift is claimed or bought.
        waits ? Get(image)->ResetEffectTags({Waits}) : Get(image)->ResetEffectTags({});
    };
    const bool isGained = GetMainPlayer()->GetNobilityGainAward() == 1;
    // Only the own rank has a daily reward to claim. Other ranks show neither the tick nor the
    // effect, whatever was claimed today.
    show(MAIN "CanvasDailyGift", isOwn && isGained, isOwn && !isGained);
    const bool hasPack = Player_Power::m_pThis->GetNobilityGift(m_shown->index);
    const bool isBought = hasPack && Player_Power::m_pThis->IsNobilityGiftPurchased(m_shown->index);
    Visible(MAIN "CanvasNobilityGift", hasPack);
    // Packs of lower ranks stay on sale: with an own rank of 5, an unbought pack of rank 3 waits,
    // while that of rank 6 is grey and has no effect.
    show(MAIN "CanvasNobilityGift", isBought, hasPack && isReached && !isBought);
    // The arrows depend on the same claims and purchases. This is their only redraw, also within a
    // full refresh.
    _refreshArrows();
}

void NobilityNewFrame::_onClickDailyGiftImage() {
    // A reward that is already claimed, or belongs to another rank, is only previewed.
    if (m_shown == m_own && GetMainPlayer()->GetNobilityGainAward() != 1) return DoRequestGainNobilityAward();
    GainRewardPopFrame::m_pThis->Show(std::vector<TypeResInfoBig>{{GoodsKind::Credit, 0, m_shown->Cash},
                                                                  {GoodsKind::Honour, 0, m_shown->Honor},
                                                                  {GoodsKind::HeroClips, 0, m_shown->Shard}});
    GainRewardPopFrame::m_pThis->setTitleText(Phrase::WhatItIs);
}

void NobilityNewFrame::DoRequestGainNobilityAward() {
    constexpr u16 Coins = 1046;
    RequestGainNobilityAward();
    AudioManager::m_pThis->PlayEffect(Coins);
    // Marked as claimed without waiting for an answer, so that the next click opens the preview
    // instead of sending a second request.
    GetMainPlayer()->SetNobilityGainAward(1);
}

void NobilityNewFrame::_onClickNobilityGiftImage() {
    const T_NobilityGiftPackage* pack = Player_Power::m_pThis->GetNobilityGift(m_shown->index);
    if (!pack) return;
    const bool isBought = Player_Power::m_pThis->IsNobilityGiftPurchased(m_shown->index);
    // A pack that is bought or still out of reach falls through to the preview. GiftPay's result
    // can be dropped here, because on false it has already told the player why.
    if (!isBought && m_own->index >= m_shown->index) {
        NobilityInfoPopFrame::m_pThis->GiftPay(m_shown->index, this);
        return;
    }
    GainRewardPopFrame::m_pThis->Show(pack->GiftPackage);
    GainRewardPopFrame::m_pThis->setTitleText(Phrase::WhatItIs);
}

// ---- the talents of all kinds, and three bonuses of the rank itself

void NobilityNewFrame::_refreshTalents() {
    std::map<T_NobilityTalentType, T_NobilityTalent> kinds;
    // UINT16_MAX as the level sets no practical bound, so each kind gets its cell even if the
    // player holds nothing of it yet.
    StaticDB::GetNobilityTalentAddValue(kinds, UINT16_MAX, Nobility_Ordinary);
    auto kind = kinds.begin();
    int bonus = 0;
    // Talents take the first cells in the order of the map's keys, then come the bonuses, and
    // _showBonus hides what is left. With 5 kinds and 10 cells that makes 5 talents, 3 bonuses and
    // 2 hidden cells.
    for (D_Canvas* cell : CanvasesIn(Get<D_Canvas>(MAIN "CanvasTalents"))) {
        if (kind != kinds.end())
            _showTalent(*cell, (kind++)->second);
        else
            _showBonus(*cell, bonus++);
    }
    const T_NobilityTalentAdd* next =
        StaticDB::GetNobilityTalentAdd(TalentLevel(Nobility_Ordinary) + 1, Nobility_Ordinary);
    // After the last level next is null and the button stays off. Only the rank counts here, not
    // whether the player can pay.
    Enable(MAIN "ButtonOneKey", next && m_own->index >= next->rank->index);
}

void NobilityNewFrame::_showCell(D_Canvas& cell, const char* picture, const std::string& text, bool isLocked,
                                 bool isMore) {
    constexpr engine::Color Brown{152, 88, 32}, Green{2, 123, 0};
    // The callers hide a cell that they have no use for, so it must be made visible again when it
    // is filled.
    cell.setVisible(true);
    cell.Image("Image", picture);
    cell.Grey("Image", isLocked);
    cell.Visible("ImageLock", isLocked);
    cell.Text("Label", text);
    cell.Get<D_Label>("Label")->SetColor(isMore ? Green : Brown);
}

// Compares what the player holds with what the shown rank offers up to its top level, taken from
// the last entry of Add, which therefore has to be the highest. At level 10, a kind worth 5 now
// and 8 at level 14 shows 8 in green; on a lower rank the held 5 stays, in brown. The lock appears
// only if both values are 0.
void NobilityNewFrame::_showTalent(D_Canvas& cell, const T_NobilityTalent& talent) {
    const u32 level = u32(TalentLevel(Nobility_Ordinary)),
              top = m_shown->Add.empty() ? 0 : u32(m_shown->Add.back().level);
    StaticDB::NobilityTalents held, reachable, coming;
    StaticDB::GetNobilityTalentAdd(held, level, Nobility_Ordinary);
    StaticDB::GetNobilityTalentAdd(reachable, top, Nobility_Ordinary);
    StaticDB::GetNextNobilityTalentAdd(coming, level + 1, top, Nobility_Ordinary);
    const PlayerResInfo* info = TalentInfo(talent.type);
    if (!info) return cell.setVisible(false);
    const auto *own = ValueOf(held, talent.type), *offered = ValueOf(reachable, talent.type),
               *next = ValueOf(coming, talent.type);
    const i32 has = own ? own->value : 0, value = offered ? offered->value : 0;
    const bool isMore = offered && value > 0 && level < u32(offered->level);
    _showCell(cell, info->Icon.c_str(), TalentValue(talent.type, isMore ? value : std::max(has, value)),
              !std::max(has, value), isMore);
    // The click explains the nearest talent of this kind still to come, else the one that the rank
    // offers, else the first of its kind.
    const auto* told = next      ? next
                       : offered ? offered
                                 : StaticDB::GetFirstNobilityTalentAdd(talent.type, Nobility_Ordinary);
    const bool isNext = offered && told->level == i32(level) + 1;
    D_Control* image = cell.Get("Image");
    if (isNext && image != m_next) image->ResetEffectTags({ComesNext});  // otherwise it would begin anew each time
    if (!isNext) image->ResetEffectTags({});
    // A cell clears m_next only if its own picture was marked, so it can't wipe the mark that
    // another cell has just set.
    if (isNext || image == m_next) m_next = isNext ? image : nullptr;
    // The level is copied, since the three collections above are gone when the click comes.
    cell.Click("Image", [this, id = told->level] { _explain(id, false); });
}

void NobilityNewFrame::_showBonus(D_Canvas& cell, int index) {
    struct Bonus {
        const char* picture;
        int resource;
        i32 shown, own;
    };
    const Bonus bonuses[] = {
        {"ui/res/nobility_icon.png", 24, m_shown->Num, m_own->Num},
        {"ui/res/npc/goblin_s.png", 38, m_shown->GoblinAdd, m_own->GoblinAdd},
        {"ui/res/rank/LeagueRank.png", 115, m_shown->LeagueHeroHP, m_own->LeagueHeroHP},
    };
    if (index >= int(std::size(bonuses))) return cell.setVisible(false);
    const Bonus& bonus = bonuses[index];
    // The better of the two ranks counts: 10 shown against 15 owned gives 15% in brown, 20 against
    // 15 gives 20% in green. Bonuses are never locked.
    _showCell(cell, bonus.picture, FormatText("%d%%", {std::max(bonus.shown, bonus.own)}), false,
              bonus.shown > bonus.own);
    cell.Click("Image", [this, id = bonus.resource] { _explain(id, true); });
}

void NobilityNewFrame::_explain(int id, bool tellsAlone) {
    SetPopFrame(Nobility_TalentFrame::m_pThis);
    Nobility_TalentFrame::m_pThis->ShowNobilityTalent(id, Nobility_Ordinary, tellsAlone);
}
