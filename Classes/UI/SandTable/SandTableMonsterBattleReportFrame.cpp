/*
 * Tells how a battle on the Sand Table ended and leads the player out of it. Show keeps the
 * server's result in m_result before anything else, as the reward, the price and the way out are
 * read from it later. The game state and the outcome then choose the panels: a reward after a
 * victory over ordinary monsters, the offer to pass for credit after a defeat by them, a line of
 * text for a fight between players. _leave closes the report, ends the battle and goes back to the
 * Sand Table or home.
 */
#include "Classes/UI/SandTable/SandTableMonsterBattleReportFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_ST.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Battle/Player_ModeEntries.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/Cells/D_ItemCanvas.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Reward/ResTipInfoPopFrame.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char *Curtain = "WinEffectCanvas", *Panel = "RewardCanvas", *Item = "RewardCanvas.PropRewardCanvas",
                     *First = "RewardCanvas.ResourceRewardCanvas.CanvasReward_0",
                     *Second = "RewardCanvas.ResourceRewardCanvas.CanvasReward_1",
                     *Detail = "BtnReportDetail.ImageReportDetail";

static E_Game_State state() { return GameLogic::m_pThis->GetState(); }
static bool isAgainstBoss() { return state() == State_SandTableBoss || state() == State_SandTableBossRaid; }

void SandTableMonsterBattleReportFrame::_initUI() {
    Click("ExitBtn", &SandTableMonsterBattleReportFrame::_leave);
    Click("FailButtonCanvas.ExitBtn", &SandTableMonsterBattleReportFrame::_leave);
    Click("FailButtonCanvas.PassBtn", &SandTableMonsterBattleReportFrame::_pass);
    Click(Detail, &SandTableMonsterBattleReportFrame::_showDetails);
    for (const char* panel : {First, Second})
        Click(std::string(panel) + ".ImgBkg", [this](D_Control* picture) {
            // The tag is read at the tap, not here, because _showResource sets it anew for each
            // reward.
            SetPopFrame(ResTipInfoPopFrame::m_pThis);
            ResTipInfoPopFrame::m_pThis->Show(picture->getTag());
        });
}

void SandTableMonsterBattleReportFrame::_setText() {
    TextId("ExitBtn.Label", 67);
    TextId("FailButtonCanvas.ExitBtn.Label", 67);
    TextId("FailButtonCanvas.PassBtn.Label", 34318);
}

void SandTableMonsterBattleReportFrame::Show(const MSG_RESP_SAND_TABLE_BATTLE_RESULT& result) {
    constexpr int Taken = 34326, Held = 34327, BesideOne = 600, BesideTwo = 730, Farthest = 896;
    m_result = result;
    // Passing for credit is offered only after a defeat by ordinary monsters, never against a
    // player or a boss. canPass also makes sure that exactly one of the two exit buttons is
    // visible.
    const bool isField = state() == State_SandTablePvp, staysOut = result.leadsHome == 1,
               canPass = !_hasWon() && !isField && !isAgainstBoss();
    FormBase::Show(true);
    Visible({{"CanvasContent", isField && !staysOut},
             {Panel, _hasWon() && !isField && !isAgainstBoss() && !staysOut},
             {"ExitBtn", !canPass},
             {"FailButtonCanvas", canPass}});
    const int detailX = canPass ? BesideTwo : BesideOne;  // behind the buttons
    // The button for details stands at 600 beside a single button and at 730 beside two. In the
    // mirrored layout the place is counted from 896 instead, which gives 296 and 166.
    Get(Detail)->setPositionX(GetFixedSize(IsArial() ? Farthest - detailX : detailX));
    TextId("CanvasContent.LabelContent", _hasWon() ? Taken : Held);
    if (Get(Panel)->isVisible()) _showReward();
    if (canPass) _showPrice();
    _playEnding();
}

constexpr int Victory = 71, Cheers = 80, Lost = 57;  // effects

void SandTableMonsterBattleReportFrame::_playEnding() {
    // The effect of an earlier report may still be on the curtain.
    Get(Curtain)->StopUIEffect();
    if (state() == State_SandTablePvp) return void(Get(Curtain)->PlayUIEffect(_hasWon() ? Cheers : Lost));
    BattleScreen::PlayEnding(*Get(Curtain), _hasWon(), Victory);
}

void SandTableMonsterBattleReportFrame::ShowFrame() {
    // Has to be asked before the base class shows the frame. Only a frame that was really hidden
    // starts its effect anew; one already on screen keeps the ending that is playing.
    const bool wasShown = IsShow();
    FormBase::ShowFrame();
    if (wasShown) return;
    Get(Curtain)->StopUIEffect();
    Get(Curtain)->PlayUIEffect(_hasWon() ? Victory : Lost);
}

// ---- rewards

void SandTableMonsterBattleReportFrame::_showReward() {
    constexpr int Shine = 13;
    const SandTableReward reward = m_result.reward;
    const T_ItemInfo* info = CItemMgr::m_pThis->GetItemDBInfo(u16(reward.item));
    // Both rows are hidden first, since the last report may have filled them and this reward may
    // have fewer resources.
    Visible({{Item, info}, {First, false}, {Second, false}});
    if (info) {
        auto* cell = Get<D_ItemCanvas>("RewardCanvas.PropRewardCanvas.CanvasItem");
        cell->SetItem(info->Id, D_ItemCanvas::Part_Picture);
        // The reward is copied into the callback, because the tap comes long after this method has
        // returned.
        cell->OnClick([this, got = TypeResInfoBig{GoodsKind::Item, info->Id, reward.count}](D_Control*) {
            ShowRewardPopInfo(got, this, 1);
        });
        Text("RewardCanvas.PropRewardCanvas.LabelName", "%s x%d", GetTextInfo(info->NameId), int(reward.count));
        _playUIEffect(Shine, Item);
    }
    // The count comes with the message and may be larger than the array, so the array's size
    // limits it.
    const size_t count = std::min<size_t>(reward.resourceCount, reward.resources.size());
    for (size_t i = 0; i < count; ++i) {
        const bool isSecond = reward.resources[i].type == SandTableRewardResource::Second;
        _showResource(isSecond ? Second : First, reward.resources[i]);
        // A resource of type Second ends the list; entries behind it get no row.
        if (isSecond) return;
    }
}

void SandTableMonsterBattleReportFrame::_showResource(const char* panel, const SandTableRewardResource& resource) {
    constexpr const char* Pictures[] = {"", "ui/res/redCrystal.png",    "ui/res/blueCrystal.png",
                                        "", "ui/res/money.png.pvr.ccz", "ui/res/crystal.png.pvr.ccz"};
    constexpr int Experience = 23;
    auto* row = Get<D_Canvas>(panel);
    row->setVisible(true);
    row->Get("ImgBkg")->setTag(resource.type == resource.Second ? Experience : ResourceType::RedEssence);
    // Six pictures are indexed by type, so a type of 6 or more must not reach the table. For
    // Second the picture is left as it is.
    if (resource.type != resource.Second)
        row->Image("ImgBkg", resource.type < std::size(Pictures) ? Pictures[resource.type] : "");
    row->Text("LabelNum", "%d", int(resource.amount));
    // Only red essence can have a bonus from the pet. Without one the pointer is null, which hides
    // the label.
    const T_PetAddLvl* more =
        resource.type == resource.RedEssence ? Player_Pet::m_pThis->GetCurPetAddLvl(PetAdd_RedEssence) : nullptr;
    row->Visible("LabelNumAdd", more);
    if (!more) return;
    row->Text("LabelNumAdd", "(+%d)", more->Number2);
    // Comes after both texts are set, because the place of the bonus depends on how wide the
    // amount has become.
    PlaceAfter(row->Get("LabelNum"), row->Get("LabelNumAdd"), 10);
}

// ---- a defeat

void SandTableMonsterBattleReportFrame::_showPrice() {
    Visible("FailButtonCanvas.PassBtn.CostCanvas");
    Price("FailButtonCanvas.PassBtn.CostCanvas.NumLabel", StaticDB_ST::GetGodKillSTMosterCost(m_result.monsters),
          GetMainPlayer()->GetCredit());
}

// Price and credit are read again at the tap, as the credit may have changed since the price was
// shown. The report stays open while the payment is asked for.
void SandTableMonsterBattleReportFrame::_pass() {
    const int price = StaticDB_ST::GetGodKillSTMosterCost(m_result.monsters);
    if (Refuse(GetMainPlayer()->GetCredit() < price, Phrase::TooLittleCredit)) return;
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, price, PayAlert_SnatchOnSandTable, {}, this, true);
}

// ---- leaving

void SandTableMonsterBattleReportFrame::Close(bool) {
    FormBase::Close(false);
    Player_BattleStatic::m_pThis->Clear();
}

void SandTableMonsterBattleReportFrame::_doClose() {
    for (const char* shining : {Curtain, Item}) Get(shining)->StopUIEffect();
    FormBase::_doClose();
}

void SandTableMonsterBattleReportFrame::_leave() {
    // Must be worked out before the battle is ended, since that may change the state. After a raid
    // the boss window is wanted whatever the outcome, after a battle with the boss only if it was
    // lost.
    const bool asksForBoss = state() == State_SandTableBossRaid || (state() == State_SandTableBoss && !_hasWon());
    Close(false);
    SceneBattleInterface::Instance()->EndBattle();
    // A result that leads home doesn't even try the Sand Table. If the Sand Table can't be
    // entered, the player goes home as well, and no window is asked for.
    if (m_result.leadsHome == 1 || !my<Player_ModeEntries>()->GoToPuzzle()) return void(GameStateMgr::GoHome());
    if (asksForBoss) GetPuzzlePlayer()->SetOpenUI(OpenUI_Boss);
}

void SandTableMonsterBattleReportFrame::_showDetails() {
    BattleReportDetailFrame::Sides sides{_hasWon(), GetMainPlayer()->GetName(), my<Player_Profile>()->GetHeadInfo()};
    // Only another player has a name and a head to show; otherwise the other side keeps its
    // defaults.
    if (state() == State_SandTablePvp) {
        sides.otherName = GetDungePlayer()->GetName();
        sides.otherHead = GetDungePlayer()->GetHeadInfo();
    }
    BattleReportDetailFrame::m_pThis->Show(sides, false, false);
}
