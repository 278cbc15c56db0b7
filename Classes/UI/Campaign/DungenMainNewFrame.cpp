/*
 * Fills the campaign's main screen, where a tab selects either the chapters of one difficulty or
 * the three challenges of the day. Show and ShowDungen open the frame and then trigger a click on
 * a tab; _onClickTab keeps the tab in m_tab and refreshes what belongs to it. Each second
 * _updateTime renews the attempts, and it redraws the challenges only when they open or close for
 * the night. Cells and chests carry the id of their challenge or chapter as a tag, from which the
 * click handlers read it.
 */
#include "Classes/UI/Campaign/DungenMainNewFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_ChallengeDungen.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/Net/NetCenter/LocalTeamHandler.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Campaign/Campaign.h"
#include "Classes/UI/Campaign/DungenMapNewFrame.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/RewardList.h"
#include "Classes/UI/Common/Tabs.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/Lacking.h"
#include "uitoolkit/RowCells.h"

constexpr const char* Attempts = "CanvasTop.CanvasTimes";

static bool isPassed(u16 stage) {
    // NeverPassed is a marker and not a number of stars, so it is ruled out apart from 0.
    const u8 stars = GetMainPlayer()->GetDungensStar(stage);
    return stars > 0 && stars != PlayerBase::NeverPassed;
}

void DungenMainNewFrame::_initUI() {
    Click("ButtonClose", [this] { Close(false); });
    Click("CanvasTop.CanvasTimes.ButtonAdd", [this] { AddDungenAttempts(this); });
    Click("CanvasMain.Button", [] { my<Player_GiftTask>()->DoRequestGiftTaskInfo(0); });
    _bindTabClick("CanvasMain.Tabs", &DungenMainNewFrame::_onClickTab);
    m_chapters.Bind(this, "CanvasMain.ListBox", &DungenMainNewFrame::_fillChapter);
    m_chapters.OnClick(this, &DungenMainNewFrame::_clickChapter);
    // A chapter that is already highlighted must react too, or the player couldn't open the same
    // one twice in a row.
    m_chapters.SetIgnoreHighlightedClick(false);
    // The clicks are bound once, but they read the tag when they happen, so they follow whichever
    // challenge _fillRandom has put into the cell since.
    ForEach("#CanvasRandom.CanvasCell%d", 1, 3, [this](D_Canvas& cell, int) {
        cell.OnClick([this](D_Control* cell) { AttackDungen(this, u16(cell->getTag())); });
        cell.Click("CanvasRewards.Canvas1", [this, &cell] { _previewRewards(cell.getTag(), true); });
        cell.Click("CanvasRewards.Canvas2", [this, &cell] { _previewRewards(cell.getTag(), false); });
    });
}

void DungenMainNewFrame::_initData() {
    constexpr int SweepTeam = 6;
    RequestLocalTeam(SweepTeam);
    // None is -1 and equals neither false nor true, so the first _refreshRandom after opening
    // isn't skipped as unchanged. It also keeps _onClickTab from going back to a tab of the last
    // opening.
    m_tab = m_shownClosed = None;
    TurnList(*m_chapters.GetListBox());
    Listen(SecondPassed, &DungenMainNewFrame::_updateTime);
    Text("CanvasTop.CanvasStars.Label", "%d", GetMainPlayer()->GetDungensStarSum());
    ShowDungenAttempts(*this, Attempts);
    _refreshFund();
}

void DungenMainNewFrame::_refreshFund() {
    const std::vector<int> funds = my<Player_Fund>()->GetFundTopList();
    // One fund numbered 2 or 3 is enough for the button; an empty list hides it.
    Visible("CanvasMain.Button", std::ranges::any_of(funds, [](int fund) { return fund == 2 || fund == 3; }));
}

void DungenMainNewFrame::Show() {
    BaseFrame2::Show();
    // The base class may leave the frame hidden, and then no tab is touched.
    if (!IsShow()) return;
    // The loop looks for the first stage that isn't passed and takes its chapter's Group, which is
    // also the number of the tab. If every stage is passed, the challenges stay chosen.
    int tab = DungenTab_Challenges;
    for (const auto& [id, stage] : StaticDB::GetDungens()) {
        if (id == 0 || isPassed(id)) continue;
        tab = StaticDB::GetDungenGroup(stage.KindID)->Group;
        break;
    }
    // Closed challenges must not be triggered: _onClickTab would refuse them, and with m_tab still
    // None no tab would be chosen.
    if (tab == DungenTab_Challenges && !Player_ChallengeDungen::m_pThis->IsOpen()) tab = DungenTab_Normal;
    _triggerTabClick("CanvasMain.Tabs", tab);
    if (Player_ChallengeDungen::m_pThis->IsOpen()) StepManager::m_pThis->CheckGuideByFormShow(Guide_RandomDungeon);
}

void DungenMainNewFrame::ShowDungen(E_DungenTab tab) {
    BaseFrame2::Show();
    if (IsShow()) _triggerTabClick("CanvasMain.Tabs", tab);
}

void DungenMainNewFrame::Refresh(bool keepPosition) {
    // Callers may come at a time when the frame isn't built or isn't among the open frames; then
    // there is nothing to renew.
    if (!GetRoot() || FrameManager::m_pThis->GetFrameIndex(this) == -1) return;
    _updateTime();
    Text("CanvasTop.CanvasStars.Label", "%d", GetMainPlayer()->GetDungensStarSum());
    _refreshChapters(keepPosition);
    _refreshFund();
}

bool DungenMainNewFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame2::RiseToTop(above, popped);
    if (FrameManager::m_pThis->GetTopFrame() != this) return rises;
    // Back from the map, stars and chapters may have changed, so the list is renewed but keeps its
    // position. After other frames it's enough to renew the attempts and, if needed, the
    // challenges.
    if (above == DungenMapNewFrame::m_pThis.existing())
        Refresh(true);
    else
        _updateTime();
    return rises;
}

void DungenMainNewFrame::_updateTime() {
    if (!IsShow()) return;
    ShowDungenAttempts(*this, Attempts);
    _refreshRandom(false);
}

// ---- chapters

void DungenMainNewFrame::_onClickTab(D_Control* tab) {
    constexpr int StillClosed = 39011;
    const bool hasChallenges = tab->getTag() == DungenTab_Challenges;
    if (hasChallenges && !Player_ChallengeDungen::m_pThis->IsOpen()) {
        ShowMsg(StillClosed);
        auto* tabs = Get<D_Canvas>("CanvasMain.Tabs");
        // m_tab still holds the tab from before the refused click, and its look is restored. None
        // must not get this far, since -1 cast to size_t would be a huge index.
        if (m_tab != None) _doActionAsTabUI(tabs, TabAt(tabs, size_t(m_tab)), true, {});
        return;
    }
    m_tab = tab->getTag();
    // The visibility is set before the refresh, because _refreshRandom does nothing while its
    // canvas is hidden.
    Visible({{"CanvasMain.ListBox", !hasChallenges}, {"#CanvasRandom", hasChallenges}, {"CanvasTip", hasChallenges}});
    Visible("CanvasTop", !hasChallenges);
    _refreshChapters(false);
}

void DungenMainNewFrame::_refreshChapters(bool keepPosition) {
    if (m_tab == DungenTab_Challenges) return _refreshRandom(true);
    std::vector<const T_DungenGroup*> chapters;
    for (const auto& [id, chapter] : StaticDB::GetDungenGroups())
        if (chapter.Group == m_tab) chapters.push_back(&chapter);
    if (!keepPosition) {
        const auto next = std::ranges::find_if(chapters, [](const T_DungenGroup* chapter) {
            return std::ranges::any_of(chapter->dungens, [](const T_DungenInfo& stage) { return !isPassed(stage.ID); });
        });
        // When every chapter is finished, next is the end of the list, and the index is held to
        // the last one: with 12 chapters 12 becomes 11.
        const int last = int(chapters.size()) - 1, index = std::min(int(next - chapters.begin()), last);
        D_ListBox* list = m_chapters.GetListBox();
        // The list can scroll only once it has rows, so the callback is set before the data is
        // bound. It copies list and index, because it runs later.
        list->SetFirstBuildCallback([=](int) { list->AdjustViewAtIndex(index, false, Adjust_Center); });
    }
    m_chapters.BindItemDatas(chapters, keepPosition);
    m_chapters.GetListBox()->CallOnFrame();
}

// The chest that the player can open with a chapter's stars; null: none. All open chests are claimed together.
static const T_EctypeStarReward* openChest(const T_DungenGroup& chapter, int* index) {
    int stars = 0, most = 0;
    GetMainPlayer()->GetGroupDungensStar(chapter.KindID, stars, most);
    const int claimed = GetMainPlayer()->GetEctypeRewardIndex(chapter.KindID);
    // The search runs from the highest chest down to the one after the last claimed. With chests
    // at 10, 20 and 30 stars, claimed 0 and 25 stars, index 2 fails and index 1 is returned. After
    // null the index means nothing.
    for (*index = int(chapter.starRewards.size()) - 1; *index > claimed; --*index)
        if (chapter.starRewards[*index].star <= stars) return &chapter.starRewards[*index];
    return nullptr;
}

void DungenMainNewFrame::_fillChapter(D_Canvas& cell, const T_DungenGroup* chapter) {
    constexpr u8 Faint = 153;
    constexpr u16 Glow = 146;
    const auto frame = FormatText("ui/res/DungenNew/frame_%d.png", {chapter->Group + 1});
    // The chapter numbered MaxKind stays locked, whatever the player has reached.
    const bool isOpen =
        chapter->KindID != StaticDB::GetDungenSettings().MaxKind && GetMainPlayer()->IsUnLockDungens(chapter->KindID);
    cell.Image("ImageBg", frame);
    cell.Get("ImageBg")->setTag(chapter->KindID);
    cell.Image("Image", chapter->Icon);
    cell.Text("Canvas.LabelName", GetTextInfo(int(chapter->NameID)));
    // The chest is hidden first and shown again only at the end, so the early returns below leave
    // none visible.
    cell.Visible({{"CanvasLock", !isOpen}, {"ImageLock", !isOpen}, {"Canvas.ImageBox", false}});
    if (D_Control* icon = cell.GetControl("Canvas.IconStage")) icon->setVisible(isOpen);

    int stars = 0, most = 0;
    GetMainPlayer()->GetGroupDungensStar(chapter->KindID, stars, most);
    cell.Text("Canvas.LabelStar", "%d/%d", isOpen ? stars : 0, most);
    // The colour is read from the list's template, because this cell may have turned white when it
    // showed a locked chapter.
    D_Canvas* model = CellsOf(m_chapters.GetListBox()->GetTemplate()).front();
    const engine::Color own = model->Get<D_Label>("Canvas.LabelStar")->GetColor(), white{};
    cell.Get<D_Label>("Canvas.LabelStar")->SetColor(isOpen ? own : white);
    if (!isOpen) {
        cell.Image("ImageLock", chapter->Icon);
        cell.Get("ImageLock")->setOpacity(Faint);
        cell.Image("CanvasLock.ImageBg", frame);
        cell.Get("CanvasLock.ImageBg")->setOpacity(Faint);
        cell.Text("Canvas.LabelNum", "");
        return;
    }
    const int passed = GetMainPlayer()->GetPassDungensNum(chapter->KindID), all = int(chapter->dungens.size());
    cell.Text("Canvas.LabelNum", "%d/%d", passed, all);
    ShowLacking(cell, "Canvas.LabelNum", passed < all, {{254, 38, 38}});

    D_Control* box = cell.Get("Canvas.ImageBox");
    int chest = 0;
    // The glow is removed before the return below, or a cell without an open chest could keep it.
    box->ResetEffectTags({});
    if (!openChest(*chapter, &chest)) return;
    constexpr const char* Pictures[] = {"icon/bag/item4999.png", "icon/bag/item4998.png",
                                        "ui/res/ActivityEx/OPRecharge.png"};
    // The first three chests have their own pictures; from index 3 on, the first picture is used.
    cell.Image("Canvas.ImageBox", Pictures[chest < 3 ? chest : 0]);
    box->setVisible(true);
    box->setTag(chapter->KindID);
    box->ResetEffectTags({Glow});
    box->OnClick([this](D_Control* box) { _claimStars(box); });
}

void DungenMainNewFrame::_claimStars(D_Control* box) {
    // Hiding the chest at once keeps a second tap from claiming again. openChest is asked anew,
    // since the stars and claims may differ from when the cell was filled. The request names only
    // the chapter.
    box->setVisible(false);
    const T_DungenGroup* chapter = StaticDB::GetDungenGroup(u16(box->getTag()));
    int chest = 0;
    if (chapter && openChest(*chapter, &chest)) RequestEctypeReward(chapter->KindID);
}

void DungenMainNewFrame::_clickChapter(D_Canvas& cell, const T_DungenGroup* chapter) {
    D_Control* box = cell.Get("Canvas.ImageBox");
    // A visible chest comes first: one click on the chapter claims it and hides it, and the next
    // click opens the map.
    if (box->isVisible()) return _claimStars(box);
    DungenMapNewFrame::m_pThis->Show(chapter->KindID);
}

// ---- challenges

// Around midnight the challenges change, and nobody can fight them.
static bool isClosedForTheNight() {
    // In seconds of the server's day: 600 is 00:10 and 85800 is 23:50. At exactly these two
    // seconds the challenges are still open.
    constexpr int FirstSecond = 600, LastSecond = 85800;
    const int time = ServerTimeOfDay();
    return time < FirstSecond || time > LastSecond;
}

void DungenMainNewFrame::_refreshRandom(bool force) {
    constexpr size_t Shown = 3;
    const bool isClosed = isClosedForTheNight();
    const auto& challenges = Player_ChallengeDungen::m_pThis->Get();
    // Without force, the cells are drawn only when the night begins or ends; new data needs force.
    if (!Get("#CanvasRandom")->isVisible() || (!force && m_shownClosed == isClosed)) return;
    // With fewer than three challenges m_shownClosed stays unchanged, so after None the next
    // second tries again.
    if (challenges.size() < Shown) return;
    ForEach("#CanvasRandom.CanvasCell%d", 1, Shown,
            [&](D_Canvas& cell, int n) { _fillRandom(cell, challenges[n - 1], isClosed); });
    m_shownClosed = isClosed;
}

static void fillBuff(D_Canvas& cell, u16 magic) {
    const T_MagicLvlInfo* info = magic ? StaticDB::GetMagicLvlInfo(magic, 1) : nullptr;
    const T_SkillInfo* skill = info ? StaticDB::GetSkillInfo(u16(info->SkillID)) : nullptr;
    // No magic, or magic without a level or skill in the tables, hides the cell.
    cell.setVisible(skill);
    if (!skill) return;
    cell.setTag(info->SkillID);
    cell.Get<D_PropertyCanvas>("PropertyCanvas")
        ->SetPropertyIconTip(FormatText("icon/skill/%s.png", {skill->Icon.data()}), int(skill->TextId));
}

void DungenMainNewFrame::_fillRandom(D_Canvas& cell, const ChallengeDugenInfo& challenge, bool isClosed) {
    constexpr int Done = 167015;
    constexpr u8 Faint = 102;
    const bool isOff = isClosed || challenge.IsDone();
    cell.setTag(challenge.id);
    cell.SetTouchEnable(!isOff);
    cell.Visible("LabelTip", isOff);
    // If a challenge is done and it's also night, the text about tomorrow wins.
    cell.TextId("LabelTip", isClosed ? Phrase::OpensTomorrow : Done);
    const T_ChallengeDungenData* data = StaticDB::GetChallengeDungenInfoData(challenge.id);
    const T_ChallengeDungen* kind = data ? StaticDB::GetChallengeDungenInfo(u16(data->KindID)) : nullptr;
    if (!kind) return;
    cell.TextId("LabelName", data->TextID);
    cell.Image("Image", kind->Icon);
    cell.Image("ImageGray", kind->Icon);
    cell.Get("ImageGray")->setOpacity(Faint);
    cell.Visible("ImageGray", isOff);
    for (const char* picture : {"Image", "ImageBg", "ImageIcon"}) cell.Grey(picture, isOff);
    fillBuff(*cell.Get<D_Canvas>("CanvasBuffs.Canvas1"), challenge.buffs[0]);
    fillBuff(*cell.Get<D_Canvas>("CanvasBuffs.Canvas2"), challenge.buffs[1]);
    // The row is placed after both buffs are filled, since either may have been hidden.
    PlaceRow(cell.Get<D_Canvas>("CanvasBuffs"), 0);

    const auto& numbers = data->numbers;  // a hero, and the lowest and highest number of his fragments
    const auto& items = data->items;
    cell.Visible({{"CanvasRewards.Canvas1", numbers.size() >= 3}, {"CanvasRewards.Canvas2", !items.empty()}});
    if (numbers.size() >= 3) cell.Text("CanvasRewards.Canvas1.Label", "%d-%d", numbers[1], numbers[2]);
    if (items.empty()) return;
    // The comparison serves as the index: a single item gives 0, and two or more give 1, so the
    // second item is shown.
    const T_ResourcesItem& shown = items[items.size() > 1];
    cell.Text("CanvasRewards.Canvas2.Label", "%d", shown.amount);
    if (auto* picture = dynamic_cast<D_ResImage*>(cell.GetControl("CanvasRewards.Canvas2.Image")))
        picture->SetItemID(shown.id);
}

void DungenMainNewFrame::_previewRewards(u32 challenge, bool fragments) {
    const T_ChallengeDungenData* data = StaticDB::GetChallengeDungenInfoData(challenge);
    if (!data) return;
    enum { Item = 6, Fragments = 13 };  // kinds of gifts
    constexpr int NoCount = -1;
    std::vector<ItemInfoPopFrame_ItemInfo> rewards;
    // The numbers come in threes, and only the hero's is passed on. An incomplete group at the end
    // is left out: with 7 numbers, i takes 0 and 3, and at 6 the test 8 < 7 fails.
    if (fragments)
        for (size_t i = 0; i + 2 < data->numbers.size(); i += 3)
            rewards.push_back({Fragments, NoCount, u16(data->numbers[i])});
    else
        for (const T_ResourcesItem& item : data->items) rewards.push_back({Item, NoCount, u16(item.id)});
    ItemInfoPopFrame::m_pThis->Show(rewards, ItemInfoPop_Gift, 1);
}
