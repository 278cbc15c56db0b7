/*
 * Shared behaviour of the event's main screens: finds the screen for a mode, keeps its counters
 * and remaining time current, and closes it when its turn is over. What it shows comes from the
 * info that ActivityExWorldTreeSubFrame holds. A passed second or a changed item leads to
 * _update() or Refresh(), and both start with CheckShow(), so a screen whose turn has passed
 * closes instead of drawing. Derived screens add their own drawing in _refresh() and send their
 * requests from _water().
 */
#include "Classes/UI/Event/WorldTree/WorldTreeBaseFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/WorldTree/ActivityExWorldTreeSubFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeAchievementFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeGiftFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeLook.h"
#include "Classes/UI/Event/WorldTree/WorldTreeRankFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeRankRewardsFrame.h"

constexpr int LastDay = 175023;

WorldTreeBaseFrame::WorldTreeBaseFrame(std::string layout, T_ThemeActivityMode mode)
    : BaseFrame2(std::move(layout), Frame_Centred), m_mode(mode), m_look(WorldTreeLookOf(mode)) {}

// The map is a local static because the For objects that fill it are statics of other source
// files: it comes into being at the first call, whichever of them is initialised first.
std::map<int, WorldTreeBaseFrame* (*)()>& WorldTreeBaseFrame::All() {
    static std::map<int, WorldTreeBaseFrame* (*)()> all;
    return all;
}

// The map is sorted by mode, so the fallback is the screen with the highest mode, not the one
// entered last. At least one screen must have been entered, or rbegin() has nothing to point to.
WorldTreeBaseFrame* WorldTreeBaseFrame::Of(T_ThemeActivityMode mode) {
    const auto found = All().find(mode);
    return (found == All().end() ? All().rbegin()->second : found->second)();
}

const MSG_RESP_AC_WORLDTREE_INFO& WorldTreeBaseFrame::_info() {
    return ActivityExWorldTreeSubFrame::m_pThis->GetWorldTreeInfo();
}

void WorldTreeBaseFrame::_beginUI() {
    BaseFrame2::_beginUI();
    if (!GetRoot()) return;
    Click("#ButtonClose", [this] { _leave(); });
    Click("CanvasItemInfo.ImagePlus",
          [this] { ShowMsg(_info().state == WorldTree_Ended ? LastDay : m_look.howToGet); });
    Click("#ButtonStore", [this] { EventShopFrame::m_pThis->Show(T_EventShop(m_mode)); });
    Click("#ButtonRank", [this] { WorldTreeRankFrame::m_pThis->Show(m_mode); });
    Click("#ButtonGiftBag", [this] {
        if (_isRunning()) WorldTreeGiftFrame::m_pThis->Show(m_mode);
    });
    Click("#ButtonAchievement", [this] {
        if (_isRunning()) WorldTreeAchievementFrame::m_pThis->Show(m_mode);
    });
    Click("#CanvasButtons1.ButtonSubmit0", [this] { _water(0); });
    Click("#CanvasButtons2.ButtonSubmit1", [this] { _water(1); });
    Click("#CanvasButtons2.ButtonSubmit10", [this] { _water(10); });
    HideLeftovers({"EffectModel"});
}

void WorldTreeBaseFrame::Show() {
    BaseFrame2::Show();
    // If the event is over, the ranking opens on top at once. CheckShow() comes first, as it may
    // just have closed this screen.
    if (CheckShow() && _info().state == WorldTree_Ended) WorldTreeRankFrame::m_pThis->Show(m_mode);
}

// The player may have won or bought something on other screens meanwhile.
void WorldTreeBaseFrame::ShowFrame() {
    BaseFrame2::ShowFrame();
    if (IsShow()) _draw();
}

void WorldTreeBaseFrame::_beginData() {
    BaseFrame2::_beginData();
    Listen(SecondPassed, &WorldTreeBaseFrame::_update);
    Listen(ItemChanged, [this](u16) { Refresh(); });
    Listen(WorldTreeGoalsMarked, [this](bool isMarked) { _refreshRedTip("#ButtonAchievement", isMarked); });
    Refresh();
}

// Compares screens rather than modes, so a variant that Of() doesn't know counts as the turn of
// its fallback screen.
bool WorldTreeBaseFrame::_isOpen() const {
    return ActivityExWorldTreeSubFrame::m_pThis->IsOpen() && Of(_info().variant) == this;
}

// Not a mere query: a visible screen that has lost its turn is closed here, so callers must stop
// when they get false.
bool WorldTreeBaseFrame::CheckShow() {
    if (!IsShow()) return false;
    const bool isOpen = _isOpen();
    if (!isOpen) _leave();
    return isOpen;
}

void WorldTreeBaseFrame::_leave() { FrameManager::m_pThis->EndScreen(this); }

void WorldTreeBaseFrame::Refresh() {
    if (!CheckShow()) return;
    _draw();
    // Writes the remaining time now instead of at the next tick.
    _update(0);
}

void WorldTreeBaseFrame::_draw() {
    constexpr int FreeLeft = 175004;
    const int free = _info().free;
    // Either the free button or the pair for 1 and 10 is visible: with free = 2 the first canvas
    // shows, with free = 0 the second.
    Visible({{"#CanvasButtons1", free}, {"#CanvasButtons2", !free}});
    Text("#CanvasButtons1.LabelTip0", "%s%d/%d", GetTextInfo(FreeLeft), free, StaticDB::GetThemeActivity(m_mode).free);
    Text("#LabelItemCount", "%d", CItemMgr::m_pThis->GetItemNumByID(m_look.item));
    Text(m_look.currencyLabel, "%d", i64(_info().currency));
    _refreshRedTip("#ButtonAchievement", _info().hasAchievement == 1);
    _refresh();
}

void WorldTreeBaseFrame::_update(float) {
    if (!CheckShow()) return;  // the next event may have begun
    const u32 left = u32(TimeLeft(ActivityExWorldTreeSubFrame::m_pThis->GetEndTime()));
    if (left) return Text("LabelTime", FormatTimeLeft(left));
    _leave();
    // From the tree the player comes back to the hub, from a battle to his city.
    if (m_mode != Theme_WorldTree) FrameManager::m_pThis->PopFrame(ActivityExNewFrame::m_pThis, false, true);
}

bool WorldTreeBaseFrame::_isRunning() const {
    // The comma expression yields false whatever Refuse() returns; the call is there for its
    // message. A state that is neither running nor ended is refused silently.
    return _info().state == WorldTree_Running || (Refuse(_info().state == WorldTree_Ended, LastDay), false);
}

bool WorldTreeBaseFrame::_mayWater() const {
    return _isRunning() && !Refuse(_info().counted >= StaticDB::GetThemeActivity(m_mode).limit, m_look.limit);
}
