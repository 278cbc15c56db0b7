/*
 * Runs two tabs in one frame: the list of stages, and the choice of heroes for the stage that was
 * entered. Stages are read from Player_GameSystem by difficulty, which serves as index throughout.
 * _enter keeps the difficulty and switches to the heroes, and _setFrameTab rebuilds the tab it
 * opens. Events may come while the other tab is open, so the refreshes check m_tab first. Each row
 * also has a reward box, which refuses, previews or claims according to the stage's reward fields.
 */
#include "Classes/UI/Ramparts/TowerDefenceFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/ResInfo.h"
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/DBC/StaticDB_TowerDefence.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/NormalHelpFrame.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Hero/HeroNewPreferenceFrame.h"
#include "Classes/UI/Main/MainUIResTipInfoPopFrame.h"
#include "Classes/UI/Ramparts/TowerDefenceRankFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "Classes/UI/Reward/ResTipInfoPopFrame.h"
#include "Classes/UI/Task/ClaimRewards.h"
#include "uitoolkit/D_ListBox.h"

static Player_GameSystem* mode() { return Player_GameSystem::m_pThis; }
// The index isn't checked: callers must pass a difficulty below the size of GetTDStages().
static const TowerDefenceStage& stageOf(int difficulty) { return mode()->GetTDStages()[size_t(difficulty)]; }

void TowerDefenceFrame::_initUI() {
    Click("BackImg", [this] {
        m_group.Reset();
        _setFrameTab(TowerDefence_Main);
    });
    Click("HelpImg", [this] { NormalHelpFrame::m_pThis->Show(this, NormalHelp_TowerDefence); });
    _initHeroes();
}

void TowerDefenceFrame::_listen() {
    Listen(SecondPassed, &TowerDefenceFrame::_showTime);
    // On the stages' tab these events can be ignored, as _setFrameTab lists the heroes afresh when
    // their tab opens.
    Listen({HeroListChanged, HeroGroupsChanged}, [this] {
        if (m_tab == TowerDefence_Heroes) _listHeroes();
    });
}

void TowerDefenceFrame::_initData() {
    _listen();
    RequestTDInfo();
    _loadHeroes();
    // Must follow _loadHeroes, which fills m_chosen. With no heroes chosen the difficulty goes
    // back to -1, and InitMainCanvas then scrolls the list to its top; otherwise the last
    // difficulty and the list's position are kept.
    if (m_chosen.empty()) m_difficulty = -1;
    if (m_group.GetHeroes().empty()) m_group.Reset();
    _setFrameTab(TowerDefence_Main);
}

void TowerDefenceFrame::Close(bool animated) {
    if (!IsShow()) return;
    // The choice is stored on closing, not at each tap. The check above keeps a frame that isn't
    // shown from storing anything.
    _saveBattleHeros();
    FormBase::Close(animated);
}

void TowerDefenceFrame::ShowFrame() {
    FormBase::ShowFrame();
    if (IsShow()) _listen();
    m_tab == TowerDefence_Main ? InitMainCanvas() : _listHeroes();
}

void TowerDefenceFrame::_setFrameTab(E_TowerDefenceFrameTab tab) {
    constexpr int Title = 131001, HeroesTitle = 129005;
    const bool isMain = tab == TowerDefence_Main;
    m_tab = tab;
    TextId("TitleLabel", isMain ? Title : HeroesTitle);
    Visible({{"CanvsMain", isMain},
             {"HelpImg", isMain},
             {"CanvasSelect", !isMain},
             {"BackImg", !isMain},
             {"#CanvasProtector", false}});
    m_group.Close();
    isMain ? InitMainCanvas() : _listHeroes();
}

// ---- the stages

void TowerDefenceFrame::InitMainCanvas() {
    // May be called from outside at any time. A change that comes while the heroes are shown isn't
    // lost, since returning to this tab calls the method again.
    if (!IsShow() || m_tab != TowerDefence_Main) return;
    auto* list = Get<D_ListBox>("CanvsMain.SubListBox");
    // Rows are reused by index and appended only where the list is too short: with three stages
    // the first call appends three rows, and later calls refill them.
    for (int difficulty = 0; difficulty < int(mode()->GetTDStages().size()); ++difficulty)
        _fillStage(difficulty < list->Count() ? *list->Data(difficulty) : *list->Append(), difficulty);
    // -1 means that no stage has been entered; after that the player's place in the list is left
    // alone.
    if (m_difficulty < 0) list->AdjustViewAtIndex(0);
    _showTime();
}

void TowerDefenceFrame::_showTime() {
    constexpr const char *Left = "CanvsMain.TimeCanvas.SurplusTime", *Caption = "CanvsMain.TimeCanvas.Caption";
    constexpr int TimeLeft = 917747, OpensIn = 182098;
    if (m_tab != TowerDefence_Main) return;
    const bool isOpen = mode()->IsTDActive();
    if (isOpen) Visible(Left);
    const std::string time = mode()->GetTDStatusTime();
    Text(Left, time);
    WriteTexts(*this, {{Caption, isOpen ? TimeLeft : OpensIn}});
    if (D_Control* caption = GetControl(Caption)) caption->setVisible(!time.empty());
}

// The texts and pictures of a stage follow one another by number: difficulty 2 takes name 129007 +
// 2 = 129009. The row may be a reused one, so whatever depends on the stage is set again here.
void TowerDefenceFrame::_fillStage(D_Canvas& row, int difficulty) {
    constexpr int Names = 129007, Rank = 127041;
    constexpr int Kinds = 6;
    const TowerDefenceStage& stage = stageOf(difficulty);
    auto& cell = *row.Get<D_Canvas>("ItemCanvas");
    cell.TextId("RoundName", Names + difficulty);
    cell.Text("MonsterRoundCanvas.MonsterRoundLabel", "x%d", Player_GameSystem::GetTDMonsterRound(int(stage.stage)));
    cell.Image("RoundImage", "ui/res/Tower/map%d.png", stage.stage);
    cell.TextId("EnterBtn.Label", Phrase::Challenge);
    cell.Click(
        "EnterBtn", [=, this] { _enter(difficulty); }, Audio_None);
    stage.rank ? cell.TextId("RankLabel", Rank, stage.rank) : cell.TextId("RankLabel", Phrase::Unranked);
    cell.Click(
        "RankImage", [=] { TowerDefenceRankFrame::m_pThis->Show(difficulty); }, Audio_None);

    // The row has six signs. With four kinds of monster, signs 0 to 3 are filled and 4 and 5
    // hidden; the return keeps the hidden ones from reading past the end of kinds.
    const std::vector<int> kinds = Player_GameSystem::GetTDMonsterKind(int(stage.stage));
    cell.ForEach("MonsterCanvas.MonsterCanvas%d", 0, Kinds - 1, [&](D_Canvas& sign, int n) {
        sign.setVisible(n < int(kinds.size()));
        if (n >= int(kinds.size())) return;
        const int kind = kinds[size_t(n)];
        sign.Image("MonsterSignImage", "ui/res/Tower/sign%d.png", kind);
        const auto explain = [=](D_Control*) {
            ResTipInfoPopFrame::m_pThis->Show(kind);
            if (auto* tip = MainUIResTipInfoPopFrame::m_pThis.Shown())
                tip->Get<D_ItemNewCanvas>("#ItemNewCanvas")->SetQualityVisible(false);
        };
        sign.OnClick(explain, Audio_None);
    });
    cell.Image("BoxImage", "ui/res/Tower/boxImg_%d.png", difficulty);
    cell.Click("BoxImage", [=, this] { _openBox(difficulty); });
    _fillBox(cell, stage);
}

static bool canClaim(const TowerDefenceStage& stage) { return stage.reward > 0 || stage.secondReward > 0; }
// A negative reward means claimed, but only when nothing else waits: reward -1 with secondReward 1
// can still be claimed. With both at 0 the stage is neither claimable nor claimed, and _openBox
// shows the preview.
static bool hasClaimed(const TowerDefenceStage& stage) { return !canClaim(stage) && stage.reward < 0; }

void TowerDefenceFrame::_fillBox(D_Canvas& cell, const TowerDefenceStage& stage) {
    constexpr u16 Glow = 146;
    cell.Grey("BoxImage", hasClaimed(stage));
    // The empty list matters as well: a reused row may still carry the glow from before its reward
    // was claimed.
    cell.Get("BoxImage")->ResetEffectTags(canClaim(stage) ? std::vector<u16>{Glow} : std::vector<u16>{});
}

static void preview(const T_TowerDefence& stage) {
    constexpr int Caption = 2;
    std::vector<ItemInfoPopFrame_ItemInfo> content;
    // The lists alternate id and amount, so the loop stands on the amounts: {501, 3, 502, 1} gives
    // 3 of 501 and 1 of 502. An empty list adds nothing, and an id without an amount at the end is
    // ignored.
    const auto add = [&](i32 kind, const std::vector<i32>& pairs) {
        for (size_t i = 1; i < pairs.size(); i += 2) content.push_back({kind, pairs[i], u16(pairs[i - 1])});
    };
    add(GiftKind_Item, stage.GiftList);
    add(GiftKind_HeroSoul, stage.herostone);
    ItemInfoPopFrame::m_pThis->Show(content, ItemInfoPop_Gift, Caption);
}

// The box gives the stage's reward, and the rank's once the season is over. Until then it only shows them.
void TowerDefenceFrame::_openBox(int difficulty) {
    constexpr int Claimed = 131005;
    const TowerDefenceStage& stage = stageOf(difficulty);
    const T_TowerDefence* info = StaticDB::GetTowerDefence(int(stage.stage));
    if (Refuse(hasClaimed(stage), Claimed) || !info) return;
    if (!canClaim(stage)) return preview(*info);
    std::vector<TypeResInfoBig> rewards;
    if (info->GiftList.size() > 1)  // a box may hold souls alone
        rewards.push_back({GoodsKind::Item, u16(info->GiftList[0]), info->GiftList[1]});
    const ADDITEM_ERROR error =
        rewards.empty() ? AddItem_Fits
                        : CItemMgr::m_pThis->CheckAddItemToBagValid(rewards[0].id, rewards[0].amount, false);
    // A full stack doesn't stop the claim here; it is left to ClaimUnlessStacksAreFull below. The
    // test relies on AddItem_Fits being zero, as that is the value for a box without items.
    if (error && error != AddItem_StackFull) return CItemMgr::m_pThis->ShowAddItemErrorTip(error, this, false);
    // If both rewards wait, the second is requested first, and the other stays claimable for
    // another tap. The flag is taken now, so a change of the stage before the callback runs
    // doesn't alter the request.
    ClaimUnlessStacksAreFull(
        rewards, this, [=, isSecond = stage.secondReward > 0] { RequestTDCardReward(u8(difficulty), isSecond); },
        Question_Shrinking);
}

// An id of 0 means that this part wasn't given; with both at 0 no frame opens.
void TowerDefenceFrame::ShowReceiveReward(ItemInfo item, ItemInfo soul) {
    std::vector<TypeResInfoBig> rewards;
    if (item.id) rewards.push_back({GoodsKind::Item, item.id, item.count});
    if (soul.id) rewards.push_back({GoodsKind::HeroSoul, soul.id, soul.count});
    if (!rewards.empty()) GainRewardPopFrame::m_pThis->Show(rewards);
}

void TowerDefenceFrame::_enter(int difficulty) {
    if (Refuse(!mode()->IsTDActive(), Phrase::NothingGoesOn)) return;
    // Kept for _start, which may run much later and therefore checks again that the event is
    // active.
    m_difficulty = difficulty;
    _setFrameTab(TowerDefence_Heroes);
}
