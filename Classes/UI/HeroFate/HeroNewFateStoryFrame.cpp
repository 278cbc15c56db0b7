/*
 * Tells the story of a fate map on chapter tabs and hands out one reward per chapter from a single
 * chest, in chapter order. Show turns away a map without info, so the later methods use its entry
 * unchecked. _initData opens the first tab, and _openChapter also brings the chest up to date. The
 * chest is redrawn on HeroAnswered too, so a claim shows once the answer is in.
 */
#include "Classes/UI/HeroFate/HeroNewFateStoryFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HeroFate.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "uitoolkit/D_Canvas.h"

static const std::vector<T_HFMapChapterInfo>& chaptersOf(u8 map) { return StaticDB::GetHeroFateMapInfo(map)->chapters; }
// The stored value is the index of the last reward taken, so 1 means two are taken. The count is
// thereby also the index of the next chapter to claim.
static int countTaken(u8 map) { return Player_HeroFate::m_pThis->GetFateMapReward(map) + 1; }

void HeroNewFateStoryFrame::Show(u8 map) {
    if (!StaticDB::GetHeroFateMapInfo(map)) return;
    m_map = map;
    BaseFrame2::Show();
}

void HeroNewFateStoryFrame::_initUI() {
    Click("#ButtonClose", [this] { Close(false); });
    Click("#CanvasBox", &HeroNewFateStoryFrame::_openChest);
    _bindTabClick("#CanvasTabs", &HeroNewFateStoryFrame::_openChapter, true);
    HideLeftovers({"#CanvasBox.ImageEffect"});
}

void HeroNewFateStoryFrame::_initData() {
    Listen(HeroAnswered, &HeroNewFateStoryFrame::_refreshChest);
    Image("ImageMap", "ui/res/HeroNew/map%d.jpg", m_map);
    WriteTexts(*this, {{"#LabelName", StaticDB::GetHeroFateMapInfo(m_map)->NameId}});
    _triggerTabClick("#CanvasTabs.Tab1");
}

void HeroNewFateStoryFrame::_openChapter(D_Control* tab) {
    constexpr int NeedsHeroes = 917066;
    const size_t place = size_t(std::clamp(tab->getTag(), 0, 2));
    // A map with two chapters ignores its third tab.
    if (place >= chaptersOf(m_map).size()) return;
    const T_HFMapChapterInfo& chapter = chaptersOf(m_map)[place];
    const int heroes = Player_HeroFate::m_pThis->GetMapHeroNum(m_map);
    const bool isOpen = heroes >= chapter.needed;
    // The empty text clears the story left by the tab before.
    ScrollText("#LabelDesc", isOpen ? GetTextInfo(chapter.story) : "");
    Visible("#CanvasEmpty", !isOpen);
    if (GetControl("#CanvasEmpty.Label")) TextId("#CanvasEmpty.Label", NeedsHeroes, chapter.needed, heroes);
    _refreshChest();
}

void HeroNewFateStoryFrame::_refreshChest() {
    constexpr u16 Gleam = 631;
    const int taken = countTaken(m_map), all = int(chaptersOf(m_map).size());
    // The chest is empty, waiting to be opened or not earned yet. With 3 of 3 taken it is empty,
    // whatever HasFateMapReward says.
    const bool isEmpty = taken >= all, waits = !isEmpty && Player_HeroFate::m_pThis->HasFateMapReward(m_map);
    Text("#LabelGet", "%s %d/%d", GetTextInfo(Phrase::Claimed), taken, all);
    Image("#CanvasBox.ImageBox", isEmpty ? "ui/res/HeroNew/m_b01.png" : "ui/res/Unearthly/m_b1.png");
    Grey("#CanvasBox.ImageBox", !isEmpty && !waits);
    Get("#CanvasBox.ImageBox")->ResetEffectTags(waits ? std::vector<u16>{Gleam} : std::vector<u16>{});
}

// Claims the next reward, or describes it while it isn't earned yet.
void HeroNewFateStoryFrame::_openChest() {
    const int taken = countTaken(m_map);
    if (taken >= int(chaptersOf(m_map).size())) return ShowMsg(Phrase::AlreadyCollected);
    // The check above keeps this index in range: with 1 of 3 taken, it picks the second chapter's
    // reward.
    const ItemInfo reward = chaptersOf(m_map)[taken].item;
    if (!Player_HeroFate::m_pThis->HasFateMapReward(m_map))
        return ItemInfoPopFrame::m_pThis->Show(reward.id, reward.count);
    // The claim is sent only if the bag has room for the reward.
    if (!CItemMgr::m_pThis->CheckItemIsFull(reward.id, reward.count, nullptr))
        Player_HeroFate::m_pThis->MyRequestHeroFateMapReward(m_map);
}
