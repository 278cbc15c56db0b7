/*
 * Offers a raid on another city for a price and shows the day's gifts for repeated raids. A search
 * passes the checks of money and troops, the question of revival and that of protection, then
 * fades this screen out, draws InterludeFrame's curtain and asks for the attack. The curtain in
 * turn asks this screen whether it is searching, to carry on the same effect. While an effect is
 * playing, the click handlers here do nothing lasting; _refresh ends that state and brings the
 * faded parts back.
 */
#include "Classes/UI/Battle/PlunderNewFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/DBC/StaticDB_Plunder.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/Player_Plunder.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Reward/ReviveHeroFrame.h"
#include "Classes/UI/Task/ClaimRewards.h"
#include "engine/Action.h"
#include "uitoolkit/D_ProgressEx.h"

using namespace engine;

constexpr const char* UseBox = "#CheckBoxUse";
constexpr const char* Parts[] = {"CanvasBg.CanvasRewards", "CanvasBg.CanvasInfo", "CanvasMain", "ButtonClose",
                                 "LabelTitle"};

static u16 item() { return u16(StaticDB::GetPlunderItemID()); }

// The price follows the city centre's level. Without a centre, or without a row for its level, it
// is 0, and the check of the money in _search passes.
int PlunderNewFrame::GetSearchPrice() {
    const Building* center = GetMainPlayer()->GetCityCenter();
    const auto* row = center ? StaticDB::GetPlunderCostCoinByCityLevel(center->level) : nullptr;
    return row ? row->GoldCoin : 0;
}

void PlunderNewFrame::_initUI() {
    Click("ButtonClose", [this] {
        if (!IsEffectPlaying()) Close(false);
    });
    Click("#ButtonSearch", &PlunderNewFrame::_search);
    Get<D_ItemNewCanvas>("#ItemNewCanvas")->SetItem(item());
    // The present choice is handed over because SetUseItem may have been called before there was a
    // check box to show it.
    _bindCheckBoxClick(
        UseBox, [this](D_Control*, bool on) { _checkUse(on); }, m_usesItem);
}

void PlunderNewFrame::Show() {
    constexpr int Appears = 518;
    BaseFrame2::Show();
    if (IsShow()) _playUIEffect(Appears, "CanvasBg");
}

void PlunderNewFrame::_initData() {
    m_searching = false;
    Listen(RaidResultsChanged, &PlunderNewFrame::_refresh);
    // The choice outlives the closing of the screen, but not a change of account.
    if (m_lastUser != GetUserId()) SetUseItem(false);
    _placeGifts();
    _refresh();
}

bool PlunderNewFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame2::RiseToTop(above, popped);
    // Asked after the base class has done its part. Coming back to the top also needs the refresh
    // because a search leaves the parts transparent.
    if (FrameManager::m_pThis->GetTopFrame() == this) _refresh();
    return rises;
}

void PlunderNewFrame::_refresh() {
    if (!IsShow()) return;
    if (const T_NobilityInfo* rank = GetMainPlayer()->GetNobilibyInfo()) {
        Image("CanvasBg.CanvasInfo.ImageN", rank->Icon);
        Image("CanvasBg.CanvasInfo.ImageNLv", rank->Icon1);
    }
    Text("CanvasBg.CanvasInfo.Label", "%d", GetMainPlayer()->GetBattlePower());
    _refreshButton();
    _refreshRewards();
    SetEffectPlaying(false);
    // Brings back what _fadeOut made transparent. Running actions are stopped first, or a fade
    // would go on lowering the opacity.
    for (const char* part : Parts) {
        Get(part)->stopAllActions();
        Get(part)->setOpacity(255);
    }
}

void PlunderNewFrame::_refreshButton() {
    Price("#LabelMoney", GetSearchPrice(), GetMainPlayer()->GetMoney());
    CentreRow(Get("#LabelMoney")->GetCanvas(), 0);
    const int held = CItemMgr::m_pThis->GetItemNumByID(item());
    Get<D_ItemNewCanvas>("#ItemNewCanvas")->Refresh(1, held, true);
    // When the last item is gone, the tick goes with it.
    if (!held) SetUseItem(false);
}

// ---- gifts for robbing several cities in a day

static const std::vector<T_PlunderAcivityGift>& gifts() { return StaticDB::GetPlunderAcicityGift(); }

// Takes the last gift as the one that needs the most raids, so the table has to be in ascending
// order. The 1 for an empty table keeps the progress bar's maximum above 0.
static int mostTimes() { return gifts().empty() ? 1 : gifts().back().ActivityNum; }

void PlunderNewFrame::_placeGifts() {
    auto& rewards = *Get<D_Canvas>("CanvasBg.CanvasRewards");
    rewards.ForEach("CanvasBox%d", 0, Gifts - 1, [&](D_Canvas& box, int i) {
        // Boxes beyond the table are hidden and get no click handler, so the index that a handler
        // keeps is within the table.
        box.setVisible(i < int(gifts().size()));
        if (!box.isVisible()) return;
        box.Text("Label", "%d", gifts()[i].ActivityNum);
        box.Click("Image", [this, i] { _onClickCanvasBox(i); });
    });
}

void PlunderNewFrame::_refreshRewards() {
    constexpr int Glow = 310;
    const Player_Plunder& today = *Player_Plunder::m_pThis;
    auto& rewards = *Get<D_Canvas>("CanvasBg.CanvasRewards");
    rewards.Text("LabelTimes", "%d", today.GetTimes());
    rewards.Get<D_ProgressEx>("Progress")->SetMaximum(mostTimes());
    // The bar stops at its maximum while the label counts on: if the last gift needs 10 raids, 12
    // raids show as 12 beside a full bar.
    rewards.Get<D_ProgressEx>("Progress")->SetContentValue(std::min(today.GetTimes(), mostTimes()));
    for (int i = 0; i < std::min(Gifts, int(gifts().size())); ++i) {
        auto& box = *rewards.Get<D_Canvas>(FormatText("CanvasBox%d", {i}));
        const bool isReached = today.GetTimes() >= gifts()[i].ActivityNum, isTaken = isReached && today.HasTaken(i);
        box.Visible("ImageOK", isTaken);
        // The glow is stopped before it may be started again, so repeated refreshes don't pile up
        // effects. Only a gift that is reached and not yet taken glows.
        box.Get("Image")->StopUIEffect();
        if (isReached && !isTaken) box.Get("Image")->PlayUIEffect(Glow);
    }
}

// Too few raids give a mere preview of the rewards, and a gift already taken gives a refusal.
// Otherwise ClaimRewards gets the request to run, which counts gifts from 1 while HasTaken counts
// from 0: box 0 asks for 1.
void PlunderNewFrame::_onClickCanvasBox(int i) {
    if (IsEffectPlaying()) return;
    std::vector<TypeResInfoBig> rewards;
    for (const ItemInfo& item : gifts()[i].ActivityReward) rewards.push_back({GoodsKind::Item, item.id, item.count});
    if (Player_Plunder::m_pThis->GetTimes() < gifts()[i].ActivityNum)
        return ItemInfoPopFrame::m_pThis->Show(rewards, ItemInfoPop_Rewards, 0);
    if (!Refuse(Player_Plunder::m_pThis->HasTaken(i), Phrase::AlreadyTaken))
        ClaimRewards(
            rewards, this, [i] { Player_Plunder::m_pThis->Server_RequestGetPlunderReward(i + 1); }, Question_Over);
}

// ---- the item that saves fallen troops

void PlunderNewFrame::SetUseItem(bool use) {
    m_usesItem = use;
    if (GetRoot()) _setCheckBoxSelected(UseBox, use);  // the report sets the item, too
}

void PlunderNewFrame::_checkUse(bool use) {
    constexpr int NoItem = 1524;
    // The tap has already changed the box, so the opposite value puts it back.
    if (IsEffectPlaying()) return SetUseItem(!use);
    // SetUseItem runs after a refusal too, to take the tick away again. Removing the tick never
    // asks for the item, as && stops at use.
    SetUseItem(use && !Refuse(!CItemMgr::m_pThis->GetItemNumByID(item()), NoItem));
}

// ---- the search

void PlunderNewFrame::_search() {
    if (IsEffectPlaying() || Refuse(GetMainPlayer()->GetMoney() < GetSearchPrice(), Phrase::TooLittleMoney)) return;
    ReviveHeroFrame::CheckRevive(this, [this](bool revived) { _attackRevive(revived); });
}

void PlunderNewFrame::_attackRevive(bool revived) {
    if (Refuse(!revived && !my<Player_Battle>()->CheckBattle(), Phrase::NoTroops)) return;
    // The alert is given the target, entrance and revival that _endPlayLoading would pass to
    // AttackPlayer. This path returns before m_searching is set, so no fade begins here.
    if (GetMainPlayer()->GetProtectEndTime())
        return AlertFrame::m_pThis->Show(Alert_LoseProtection, {1, -1, Entrance_None, revived});
    // Kept for _endPlayLoading, which runs only after the fade. m_searching must be set before the
    // curtain is drawn, because PlayStart asks for it.
    m_revived = revived;
    m_searching = true;
    SetEffectPlaying(true);
    _fadeOut();
}

void PlunderNewFrame::_fadeOut() {
    constexpr int Searching = 499;
    constexpr float Fade = 0.1f;
    for (const char* part : Parts) {
        D_Control* control = Get(part);
        control->stopAllActions();
        // Without this the children of a part would stay opaque while the part itself fades.
        control->SetRecursiveCascadeOpacityEnabled(true);
        control->runAction(act::fadeOut(Fade));
    }
    // Runs beside the fade and waits 0.2 seconds, twice its length, so the parts are gone before
    // the curtain comes.
    Get("CanvasMain")
        ->runAction(act::sequence({act::delay(2 * Fade), act::call(this, &PlunderNewFrame::_endPlayLoading)}));
    _playUIEffect(Searching, "CanvasBg");
}

void PlunderNewFrame::_endPlayLoading() {
    constexpr u32 SecondsToTurnBack = 6;
    // The screen may have been closed during the fade, and then no attack is asked for.
    if (!IsShow()) return;
    // Drawn before the request goes out, so the answer finds a curtain to lift.
    InterludeFrame::m_pThis->PlayStart(SecondsToTurnBack, nullptr);
    my<Player_Attack>()->AttackPlayer(-1, Entrance_None, m_revived);
    SetEffectPlaying(false);
}
