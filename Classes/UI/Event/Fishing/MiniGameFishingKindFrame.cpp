/*
 * Fills the book of caught fish and sends the claims for its rewards. Opening it or changing the
 * tab runs _setFrameTab, which gathers the static fish of one type, marks them with the player's
 * data and hands them to the list of the current page. The boxes for stars go their own way
 * through _refreshPro, since their points don't depend on the tab. A claim changes nothing here by
 * itself: the form is drawn again when the server's answer or MiniGameChanged arrives. Two kinds
 * of layout are served, and _initUI finds out which one is loaded.
 */
#include "Classes/UI/Event/Fishing/MiniGameFishingKindFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Event/Fishing/FishCard.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingItemForm.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_ScrollViewEx.h"

constexpr const char* Boxes = "#List_3";

static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }

// The reward comes by letter, so the mailbox must have room.
static void claim(E_FishReward kind, E_FishType tab) {
    if (HasMailRoom()) RequestMiniGameFishReward(kind, tab);
}

void MiniGameFishingKindFrame::_initUI() {
    // A tap on the open tab does nothing, so its list isn't built and bound again.
    const auto turnTo = [this](auto tab) {
        if (m_tab != tab) _setFrameTab(tab);
    };
    Click("#T_1", [=] { turnTo(Fish_Fish); });
    Click("#T_2", [=] { turnTo(Fish_Sundries); });
    // Must be known before the loop, which binds #List_1 and, with two pages, #List_2. _page()
    // relies on it too, so that m_kinds[1] is used only if it was bound.
    m_hasTwoPages = GetControl("#M_2") && GetControl("#List_2");
    for (int page = 0; page <= int(m_hasTwoPages); ++page) {
        m_kinds[page].Bind(this, FormatText("#List_%d", {page + 1}), &MiniGameFishingKindFrame::_fillKind);
        m_kinds[page].OnClick(this, &MiniGameFishingKindFrame::_clickKind);
    }
    // Where the control is a scroll view, no binder is bound and _refreshPro places the boxes by
    // hand. Both methods make the same cast, and they have to agree.
    if (!dynamic_cast<D_ScrollViewEx*>(GetControl(Boxes)))
        m_boxes.Bind(this, Boxes, &MiniGameFishingKindFrame::_fillBox);
}

void MiniGameFishingKindFrame::_initData() {
    Listen(MiniGameChanged, &MiniGameFishingKindFrame::_refresh);
    _setFrameTab(Fish_Fish);
    _refreshPro();
}

void MiniGameFishingKindFrame::_refresh(E_ACTIVITY_TYPEID activity) {
    // The event carries the activity that changed, so changes of others are ignored, as are those
    // that come while the form is hidden.
    if (activity != Activity_Fishing || !IsShow()) return;
    _setFrameTab(m_tab);
    _refreshPro();
}

void MiniGameFishingKindFrame::Server_RespMiniGameFishReward(MSG_RESP_AC_DIVE_FISH_REWARD* message) {
    enum { Done, FullMailbox = 9 };
    constexpr u8 Ends[] = {1, 2, 3, 100, 101};
    // The thanks come even if the player has closed the form meanwhile; what follows needs it
    // open.
    if (message->result == Done) ShowMsg(Phrase::EnjoyIt);
    if (!IsShow()) return;
    // These results close the form. Of the rest, 9 tells of the full mailbox, 0 redraws, and
    // another value leaves the form as it is.
    if (std::ranges::count(Ends, message->result)) return Close(false);
    Refuse(message->result == FullMailbox, Phrase::MailboxFull);
    if (message->result == Done) _refresh(Activity_Fishing);
}

// ---- the kinds

void MiniGameFishingKindFrame::_setFrameTab(E_FishType type) {
    // Comes first, because _page() and _refreshComplete read m_tab.
    m_tab = type;
    Image("#T_1.Img", "ui/res/fishing/fish0%d.png", type == Fish_Fish ? 1 : 2);
    Image("#T_2.Img", "ui/res/fishing/garbage0%d.png", type == Fish_Sundries ? 1 : 2);
    std::vector<T_FishingHorn> rows;
    for (const auto& [id, element] : StaticDB::GetMiniGameFishingInfo().elements) {
        if (element->FishType != type) continue;
        // The player's map has an entry for a caught kind, and its value tells whether the reward
        // was claimed. No entry means not caught, false means caught with a reward waiting, true
        // means caught and paid.
        const auto kind = player().GetFishKindData().find(id);
        const bool isCaught = kind != player().GetFishKindData().end();
        rows.push_back({element, isCaught, isCaught && !kind->second});
    }
    // Descending by the pair: kinds with a waiting reward come first, and within both groups the
    // higher Param.
    std::ranges::sort(rows, std::greater(),
                      [](const T_FishingHorn& row) { return std::pair(row.isMarked, row.fish->Param); });
    const int page = _page();
    if (m_hasTwoPages) Visible({{"#M_1", !page}, {"#List_1", !page}, {"#M_2", bool(page)}, {"#List_2", bool(page)}});
    // Has to run before the rows are moved into the binder below, as both counts are taken from
    // them.
    _refreshComplete(*Get<D_Canvas>(page ? "#M_2" : "#M_1"),
                     int(std::ranges::count(rows, true, &T_FishingHorn::isCaught)), int(rows.size()));
    m_kinds[page].BindItemDatas(std::move(rows));
}

void MiniGameFishingKindFrame::_refreshComplete(D_Canvas& panel, int caught, int all) {
    constexpr u16 Glow = 442;
    const T_MiniGame_Fishing& table = StaticDB::GetMiniGameFishingInfo();
    const auto& rewards = m_tab == Fish_Fish ? table.FishReward : table.ItemReward;
    const auto& stars = player().GetFishStarReward();
    const bool isTaken = m_tab == Fish_Fish ? stars.hasAllFish : stars.hasAllSundries;
    const bool isComplete = caught == all && !isTaken;
    auto* bar = panel.Get<D_ProgressEx>("Pro");
    // The maximum stays at least 1, even for a type without any fish.
    bar->SetMaximum(std::max(all, 1));
    bar->SetContentValue(caught);
    panel.Text("Num", "%d/%d", caught, all);
    panel.Visible("Chk", isTaken);
    auto* item = panel.Get<D_ItemNewCanvas>("Item");
    if (!rewards.empty()) item->SetTypeResInfoBig(rewards[0]);
    item->SetClickEnabled(!isTaken);
    // The callback keeps isComplete as it was at this refresh, so the item must be filled again
    // whenever the count or the taken reward changes.
    item->SetCallback(
        [this, isComplete](D_Control*) {
            if (isComplete) claim(FishReward_All, m_tab);
            return isComplete;
        },
        true);
    item->ResetEffectTags(isComplete ? std::vector{Glow} : std::vector<u16>());
}

void MiniGameFishingKindFrame::_fillKind(D_Canvas& card, const T_FishingHorn& kind) {
    ShowFish(card, "A", *kind.fish, kind.isCaught);
    card.Visible("R", kind.isMarked);
    card.Image("Bg", kind.isCaught ? "ui/res/fishing/card01.png" : "ui/res/fishing/card.png");
}

// A tap on any reward that can be claimed claims all of its page.
bool MiniGameFishingKindFrame::_clickKind(D_Canvas&, const T_FishingHorn& kind, int index) {
    if (kind.isMarked) {
        RequestMiniGameFishReward(FishReward_Kinds, m_tab);
        return false;
    }
    // Taken from the bound items, in their sorted order, so that index points to the tapped fish
    // in the new list as well.
    std::vector<const T_MiniGame_FishingElement*> all;
    for (const T_FishingHorn& one : m_kinds[_page()].GetItems()) all.push_back(one.fish);
    MiniGameFishingItemForm::m_pThis->Show(std::move(all), index);
    return true;
}

// ---- boxes for stars

void MiniGameFishingKindFrame::_refreshPro() {
    const auto& stars = player().GetFishStarReward();
    std::vector<const T_MiniGame_FishingStar*> boxes;
    for (const auto& [id, box] : StaticDB::GetMiniGameFishingInfo().stars) boxes.push_back(&box);
    std::ranges::sort(boxes, {}, &T_MiniGame_FishingStar::FishStar);
    // The first box whose stars are reached but whose Param is above the claimed mark. With 30
    // points, one claimed, and boxes at 10, 20 and 40 stars with Params 1, 2 and 3, it is the
    // second, so first is 1. It is -1 if none waits.
    const auto waits = std::ranges::find_if(
        boxes, [&](const auto* box) { return box->FishStar <= stars.points && box->Param > stars.claimed; });
    const int first = waits == boxes.end() ? -1 : int(waits - boxes.begin());
    Text("#N_3", "%d", stars.points);
    if (auto* strip = dynamic_cast<D_ScrollViewEx*>(GetControl(Boxes))) return _placeBoxes(*strip, boxes, first);
    m_boxes.BindItemDatas(std::move(boxes), true);
    if (first < 0) return;
    D_ListBox* list = m_boxes.GetListBox();
    const float width = float(list->GetTemplate()->_width()), end = width * float(first + 1);
    // Limits for the scroll distance: at most, half of the waiting box is cut off at the left; at
    // least, the box and half of the next fit at the right. With boxes 100 wide, a list of 350 and
    // first 4, end is 500 and the distance stays within 200 to 450, so 0 becomes 200.
    const float most = end - width / 2, least = end + width / 2 - float(list->_width());
    D_TableView* table = list->GetTableView();
    table->ScrollTo(std::max(std::min(table->GetDistance(list->GetViewOffset()), most), least));
}

// For layouts that have only the first box, in a view that scrolls, and one bar for all of them.
void MiniGameFishingKindFrame::_placeBoxes(D_ScrollViewEx& strip,
                                           const std::vector<const T_MiniGame_FishingStar*>& boxes, int first) {
    auto* like = strip.Get<D_Canvas>("C_1");
    const auto stretch = [&strip](const char* name, float width) {
        D_Control* bar = strip.Get(name);
        bar->setContentSize({width, float(bar->_height())});
        if (auto* image = dynamic_cast<D_Image*>(bar)) image->SetSizeMode(image->GetSizeMode());
    };
    const engine::Size seen = strip.getViewSize();
    const float width = float(like->_width()), half = width / 2;
    // Read before the content is resized below, so that the player's place can be restored at the
    // end.
    float x = strip.GetViewOffset().x, reached = 0;
    for (size_t i = 0; i < boxes.size(); ++i) {
        const std::string name = FormatText("C_%d", {i + 1});
        // Copies are made once and found by name at later refreshes, which just fill them again.
        // C_1 is both the first box and the pattern.
        if (!strip.GetControl(name)) {
            D_Control* copy = like->Clone();
            copy->setPositionX(width * float(i));
            strip.GetContent()->Append(copy, name);
        }
        _fillBox(*strip.Get<D_Canvas>(name), boxes[i]);
        // The boxes are sorted by stars, so the last one that passes gives the right edge of the
        // reached part.
        if (boxes[i]->FishStar <= player().GetFishStarReward().points) reached = width * float(i + 1);
    }
    // The extra half box leaves room for the limits below when the last box is the waiting one.
    strip.setContentSize({width * float(boxes.size()) + half, seen.height});
    stretch("B", width * float(boxes.size()));
    strip.Visible("Pro", reached > 0);
    // The bar stops short of the edge by a third of the picture: three reached boxes of 100 with a
    // picture 60 wide give 300 - 20 = 280.
    if (reached > 0) stretch("Pro", reached - float(like->Get("Item.Img")->_width()) / 3);
    if (first >= 0) {  // the first box to open comes into sight
        const float end = width * float(first + 1);
        // The same limits as for the list in _refreshPro, with the sign turned, since the offset
        // falls as the strip moves on. Boxes of 100, a view of 350 and first 4 give -450 to -200.
        x = std::max(std::min(x, seen.width - end - half), half - end);
    }
    strip.AdjustViewOffset({x, 0});
}

void MiniGameFishingKindFrame::_fillBox(D_Canvas& cell, const T_MiniGame_FishingStar* box) {
    const auto& stars = player().GetFishStarReward();
    // Three states follow: not reached, reached and waiting, which shakes, and open.
    const bool isReached = box->FishStar <= stars.points, isOpen = isReached && box->Param <= stars.claimed;
    cell.Text("Item.N", "%d", box->FishStar);
    cell.Visible({{"Item.Img", !isOpen}, {"Item.ImgOpen", isOpen}});
    // Looked up with a test for null, as a layout with one bar for all boxes needs none in the
    // cell.
    if (D_Control* line = cell.GetControl("Pro")) line->setVisible(isReached);
    Tool_PlayBoxShakeAnim(cell.Get("Item.Img"), isReached && !isOpen);
    // The pointer outlives the sorted vector it came from, because it leads into the static table.
    cell.Click("Item", [this, box] { _boxClick(*box); });
}

void MiniGameFishingKindFrame::_boxClick(const T_MiniGame_FishingStar& box) {
    const auto& stars = player().GetFishStarReward();
    // Tested at the tap with the current stars, not with those of the last refresh. A box that
    // can't be claimed shows its content instead.
    if (box.FishStar <= stars.points && box.Param > stars.claimed) return claim(FishReward_Stars, m_tab);
    ItemInfoPopFrame::m_pThis->Show(box.ActiveAward, ItemInfoPop_Rewards, 0);
}
