/*
 * Shows a story as a book with one page at a time, and lets the player claim the reward of a page
 * once it is open. _stateOf derives Locked, Open or Taken from the player's record, and _refresh
 * draws the page in m_page accordingly. A click on a reward sends a request and changes nothing
 * yet; the answer comes back through _hear, which draws the page again as taken.
 */
#include "Classes/UI/Event/MiniGame/MiniGameBatStroyForm.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "engine/Action.h"
#include "uitoolkit/PartAt.h"

static int pages() { return int(StaticDB::GetMiniGameBatInfo().stories.size()); }

static bool isTaken(int page) {
    // Pages beyond the record's array count as not taken.
    const auto& taken = Player_MiniGame::m_pThis->GetBatInfo().storyGot;
    return size_t(page) < std::size(taken) && taken[page];
}

void MiniGameBatStroyForm::Show(bool isCleared, bool animated) {
    // Set before the form is shown, because _stateOf needs it to choose the first page.
    m_isCleared = isCleared;
    Show(animated);
}

void MiniGameBatStroyForm::_initUI() {
    for (const char* button : {"CanvasMain.ButtonPre", "CanvasMain.ButtonNext"})
        Click(button, &MiniGameBatStroyForm::_turn);
    if (GetControl("CanvasMain.ButtonClose")) Click("CanvasMain.ButtonClose", [this] { Close(false); });
}

void MiniGameBatStroyForm::_closeClickEvt(D_Control*) {
    PlayClickSound();
    Close(false);
}

// The book opens at the first page with a reward to claim, or at the last page that can be read.
void MiniGameBatStroyForm::_initData() {
    Listen(BatOperated, &MiniGameBatStroyForm::_hear);
    m_page = 0;
    while (m_page + 1 < pages() && isTaken(m_page)) ++m_page;
    // With pages 0 and 1 taken and page 2 locked, the loop stops at 2 and this goes back to 1. One
    // step is enough, since the loop passes just taken pages.
    if (m_page > 0 && _stateOf(m_page) == Locked) --m_page;
    _refresh();
    _swing("CanvasMain.ButtonPre.Image", -10);
    _swing("CanvasMain.ButtonNext.Image", 10);
}

void MiniGameBatStroyForm::_swing(const char* arrow, float way) {
    using namespace engine;
    D_Control* image = Get(arrow);
    image->stopAllActions();
    image->setPosition({0, 0});
    // The three moves add up to zero (10 - 20 + 10), so the arrow does not drift however long it
    // swings.
    image->runAction(act::forever(
        act::sequence({act::moveBy(0.6f, {way, 0}), act::moveBy(1.2f, {-2 * way, 0}), act::moveBy(0.6f, {way, 0})})));
}

MiniGameBatStroyForm::E_State MiniGameBatStroyForm::_stateOf(int page) const {
    const T_MiniGame_Bat_Story* story = StaticDB::GetMiniGameBatStroyInfo(page + 1);
    // The present level counts once it is cleared: at level 4 this gives 3, or 4 with m_isCleared.
    // Stories are numbered from 1, pages from 0.
    const int passed = m_isCleared + Player_MiniGame::m_pThis->GetBatCurLevel() - 1;
    if (!story || passed < story->Level) return Locked;
    return isTaken(page) ? Taken : Open;
}

void MiniGameBatStroyForm::_turn(D_Control* button) {
    constexpr int Back = 1;
    // Without stories the upper bound would be -1, below the lower one, which std::clamp does not
    // allow; std::max keeps it at 0.
    m_page = std::clamp(m_page + (button->getTag() == Back ? -1 : 1), 0, std::max(pages() - 1, 0));
    _refresh();
}

void MiniGameBatStroyForm::_refresh() {
    using namespace engine;
    const T_MiniGame_Bat_Story* story = StaticDB::GetMiniGameBatStroyInfo(m_page + 1);
    if (!IsShow() || !story) return;
    const E_State state = _stateOf(m_page);
    D_Control* cover = Get("CanvasMain.ImageCover");
    cover->stopAllActions();
    // A taken page lies open at once, an open one is uncovered within a second, and a locked one
    // stays covered.
    cover->setOpacity(state == Taken ? 0 : 255);
    if (state == Open) cover->runAction(act::fadeOut(1));
    state == Locked ? TextId("CanvasMain.LabelTip", 195393, story->Level) : TextId("CanvasMain.LabelTip", 195394);
    if (state != Locked) {
        TextId("CanvasMain.LabelTitle", story->ChapterNo);
        ScrollText("#LabelContent", GetTextInfo(story->StoryId));
        Image("CanvasMain.Image", "ui/res/Bat/pic_%d.png", story->ID);
    }
    Get("CanvasMain.ButtonPre")->setPositionY(Get("CanvasMain.ButtonNext")->getPositionY());
    Visible({{"CanvasMain.ButtonPre", m_page > 0}, {"CanvasMain.ButtonNext", m_page + 1 < pages()}});
    _refreshItems(*story, state);
}

void MiniGameBatStroyForm::_refreshItems(const T_MiniGame_Bat_Story& story, E_State state) {
    constexpr u16 Glow = 689;
    auto* cells = Get<D_Canvas>("CanvasMain.CanvasItems");
    for (size_t i = 0; i < cells->GetControls().size(); ++i) {
        D_Canvas& cell = *PartAt<D_Canvas>(cells, i);
        cell.setVisible(i < story.Data.size());
        if (i >= story.Data.size()) continue;
        auto* item = cell.Get<D_ItemNewCanvas>("ItemNewCanvas");
        item->SetTypeResInfoBig(story.Data[i]);
        item->ShowAsGetted(state == Taken);
        cell.ResetEffectTags(state == Open ? std::vector{Glow} : std::vector<u16>());
        // The request names the story and not the item, so a click on one item claims the page.
        // The id and state are copied, and a later _refresh replaces the callback.
        item->SetCallback(
            [id = story.ID, state](D_Control*) {
                if (state == Open && HasMailRoom()) RequestMiniGameBatOperate(Bat_Story, id);
                return state == Open;
            },
            true);
    }
}

void MiniGameBatStroyForm::_hear(E_ACTIVITY_TYPEID, u8 result, u8 operation) {
    if (operation != Bat_Story || !IsShow()) return;
    ToastFor(result, {{0, Phrase::IsYours}, {10, Phrase::AlreadyCollected}, {11, 165028}});
    // Other results leave the page as it is, so an open reward can be tried again.
    if (!result) _refresh();
}
