/*
 * Lets the player browse heads and frames on two tabs that share one set of methods, with m_tab
 * telling which list, labels and requests are meant. Entries are prepared from the static tables
 * and the player's profile, sorted and bound to the tab's list; a click highlights an entry, and
 * the panel below is then filled from that highlight. Wearing and buying only send requests: the
 * screen changes when the matching event comes back. A hidden list isn't kept up to date but
 * emptied, and choosing its tab fills it again.
 */
#include "Classes/UI/Profile/PlayerAvatarFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/ResInfo.h"
#include "Classes/DBC/StaticDB_Avatar.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Player_HeroSkin.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/AvatarPicture.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/TimeLabel.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/Lacking.h"

constexpr const char *Info = "CanvasMain.CanvasInfo", *Preview = "#CanvasAvatarPreview";
// Ways of getting a frame that have a price. A frame with another Access value gets no pay button.
enum E_Access : u8 { Access_Item = 1, Access_Money };

static u16 wornOf(E_AvatarTab tab) {
    const HeadInfo head = my<Player_Profile>()->GetHeadInfo();
    return tab == Avatar_Heads ? head.avatar : head.frame;
}

static bool isNew(E_AvatarTab tab, u16 id) {
    return tab == Avatar_Heads ? Player_HeroSkin::m_pThis->IsRedPlayerAvatar(id)
                               : my<Player_Profile>()->IsRedPlayerAvatarFrame(id);
}

// The base method is named in full: a plain Show(animated) would pick the override that calls this
// method again, without end. m_tab and m_isFresh must be set first, because _initData reads both.
void PlayerAvatarFrame::Show(E_AvatarTab tab, bool animated) {
    m_tab = tab;
    m_isFresh = true;
    IsShow() ? _fillAnew() : FormBase::Show(animated);
}

void PlayerAvatarFrame::_initUI() {
    _bindTabClick("#CanvasTabs", &PlayerAvatarFrame::_onClickTabAvatars);
    for (auto& list : m_lists) list.OnClick(this, &PlayerAvatarFrame::_clickEntry);
    m_lists[Avatar_Heads].Bind(this, "#ListBoxAvatar", &PlayerAvatarFrame::_fillEntry);
    m_lists[Avatar_Frames].Bind(this, "#ListBoxAvatarFrame", &PlayerAvatarFrame::_fillEntry);
    Click("#ButtonChange", &PlayerAvatarFrame::_onClickButtonChange);
    Click("#ButtonPay", &PlayerAvatarFrame::_onClickButtonPay);
}

void PlayerAvatarFrame::_initData() {
    constexpr int Light = 375;
    // The flag is read and cleared in one step, so a later call without Show keeps the tab and its
    // list. A fresh opening empties both lists, which makes the tab handler treat them as new and
    // scroll to the first new entry.
    if (std::exchange(m_isFresh, false)) {
        for (auto& list : m_lists) list.BindItemDatas({});
        _triggerTabClick(m_tab == Avatar_Heads ? "#TabAvatar" : "#TabAvatarFrame");
    } else {
        _refreshListBox();  // back from another screen
    }
    _playUIEffect(Light, "#CanvasAvatarPreviewBg");
    _refreshRedTips();
    Listen(AvatarChanged, &PlayerAvatarFrame::RefreshAvatar);
    // The worn or owned state of frames may have changed, so the frames are always renewed. Heads
    // depend on skins and are dropped only for that kind. Whichever list is on screen is skipped
    // by _outdate and refreshed at the end.
    Listen(AvatarFramesChanged, [this](char kind) {
        constexpr char Skins = 1;
        _outdate(Avatar_Frames);
        if (kind == Skins) _outdate(Avatar_Heads);
        _refreshListBox();
    });
    Listen(AvatarFrameBought, &PlayerAvatarFrame::_responseBuyAvatarFrame);
    Listen(ProfileNewsChanged, &PlayerAvatarFrame::_refreshRedTips);
}

void PlayerAvatarFrame::_onClickTabAvatars(D_Control* tab) {
    constexpr int Titles[Avatar_Tabs] = {170006, 170007};
    // Tag 2 is the tab of frames; every other tag leads to the heads.
    m_tab = tab->getTag() == 2 ? Avatar_Frames : Avatar_Heads;
    const bool isHeads = m_tab == Avatar_Heads;
    Visible({{"#ListBoxAvatar", isHeads},
             {"#LabelGeted", isHeads},
             {"#ListBoxAvatarFrame", !isHeads},
             {"#LabelFrameGeted", !isHeads}});
    TextId("CanvasMain.LabelTitle", Titles[m_tab]);
    // The old choice is dropped before the refresh, so no click sound is played for it and
    // _fillSelectedInfos falls back to what the player wears.
    _list().HighlightItemCell(-1);
    const auto& entries = _list().GetItems();
    // Must be read before the refresh, since entries refers to the list's own items and is full
    // afterwards. A list that was already filled keeps its scroll position.
    const bool wasEmpty = entries.empty();
    _refreshListBox();
    const auto fresh = std::ranges::find_if(entries, [this](const Entry& entry) { return isNew(m_tab, entry.id); });
    if (wasEmpty && fresh != entries.end()) _scrollTo(*fresh);
    Get<D_AvatarCanvas>(Preview)->SetAvatar(nullptr);
    _fillSelectedInfos();
}

void PlayerAvatarFrame::_refreshRedTips() {
    _refreshRedTip("#TabAvatar", Player_HeroSkin::m_pThis->HasRedPlayerAvatar());
    _refreshRedTip("#TabAvatarFrame", my<Player_Profile>()->HasRedPlayerAvatarFrame());
}

// ---- the lists: the player's own heads and frames come first

template <class Entry>
static void sortOwnedFirst(std::vector<Entry>& entries, size_t from) {
    // False sorts before true, so owned entries lead and each group runs by id. Unowned 7, owned 9
    // and unowned 3 become 9, 3, 7. Entries before from keep their places.
    std::ranges::stable_sort(entries.begin() + i64(from), entries.end(), {},
                             [](const Entry& entry) { return std::pair(!entry.isOwned, entry.id); });
}

std::vector<PlayerAvatarFrame::Entry> PlayerAvatarFrame::_prepareAvatarDatas() const {
    std::vector<Entry> entries;
    // These heads count as owned by everybody and never end. They stay in front in the order of
    // the table, because sorting starts behind them.
    for (i32 hero : StaticDB::GetAvatarConfigHeroIDs()) entries.push_back({u16(hero), true, 0});
    const size_t everybodys = entries.size();
    for (u16 hero : StaticDB::GetAvatarSkinHeroIDs()) {
        // Ids without hero data can't be described, and a head that everybody has must not appear
        // twice.
        if (!StaticDB::GetHeroInfo(hero) || std::ranges::count(entries, hero, &Entry::id)) continue;
        const auto* skin = Player_HeroSkin::m_pThis->GetHeroSkinData(StaticDB::GetAvatarSkinIDByHeroID(hero));
        // The skin tells the seconds left, while an entry holds a point in time: 600 seconds left
        // at server time 10000 gives 10600. Without skin data or a limit the entry gets 0 and
        // shows no countdown.
        entries.push_back({hero, my<Player_Profile>()->IsAvalidAvatar(hero),
                           skin && skin->limited ? u32(ServerNow()) + u32(skin->seconds) : 0});
    }
    sortOwnedFirst(entries, everybodys);
    return entries;
}

std::vector<PlayerAvatarFrame::Entry> PlayerAvatarFrame::_prepareAvatarFrameDatas() const {
    // The default frame is owned for good and stays first: the loop skips its id, and sorting
    // starts at 1.
    std::vector<Entry> entries{{StaticDB::GetDefaultAvatarFrameID(), true, 0}};
    for (const auto& [id, frame] : StaticDB::GetAvatarFrameInfos()) {
        if (id == entries.front().id) continue;
        const HeadFrameInfo* owned = my<Player_Profile>()->GetAvatarFrameInfo(id);
        entries.push_back({id, owned != nullptr, owned ? owned->endTime : 0});
    }
    sortOwnedFirst(entries, 1);
    return entries;
}

void PlayerAvatarFrame::_refreshListBox() {
    constexpr int Owned = 1827;
    if (!IsShow()) return;
    std::vector<Entry> entries = m_tab == Avatar_Heads ? _prepareAvatarDatas() : _prepareAvatarFrameDatas();
    // Owned and total, such as 3/12. The entries must be counted before they are moved into the
    // list below.
    Text(m_tab == Avatar_Heads ? "#LabelGeted" : "#LabelFrameGeted", "%s%d/%d", GetTextInfo(Owned),
         std::ranges::count(entries, true, &Entry::isOwned), entries.size());
    _list().BindItemDatas(std::move(entries), true, 1, true);
    if (_selected()) PlayClickSound();  // it is chosen once more
}

// A hidden list is filled anew when its tab is chosen.
void PlayerAvatarFrame::_outdate(E_AvatarTab list) {
    // The list on screen is left alone, so callers follow up with _refreshListBox. An empty list
    // also makes the tab handler scroll to new entries again.
    if (list != m_tab) m_lists[list].BindItemDatas({});
}

void PlayerAvatarFrame::_scrollTo(const Entry& entry) {
    D_ListBox* list = _list().GetListBox();
    // The index comes from the entry's address, so the entry must be an element of the list's own
    // items and not a copy. Dividing by the cells in a row gives the row: index 7 with 3 cells per
    // row is row 2.
    list->AdjustViewAtIndex(int(&entry - _list().GetItems().data()) / list->CellsPerRow());
}

// A cell has an avatar's canvas, or single pictures of head and frame.
static void showAvatar(D_Canvas& cell, E_AvatarTab tab, u16 avatar, u16 frame, bool isOwned) {
    constexpr float FrameScale = 0.81111f;
    if (cell.GetControl("AvatarCanvas")) {
        auto* head = cell.Get<D_AvatarCanvas>("AvatarCanvas");
        head->SetAvatar(avatar, frame);
        return head->SetGray(!isOwned);
    }
    cell.Image("ImageAvatar", AvatarPicture(avatar));
    // Null for a head, and also for a frame id that the table lacks; then only the pictures and
    // their grey state are set.
    const T_AvatarFrameInfo* info = tab == Avatar_Frames ? StaticDB::GetAvatarFrameInfo(frame) : nullptr;
    if (info) cell.Image("ImageAvatarFrame", "icon/Avatar/%s.png", info->Icon.data());
    for (const char* picture : {"ImageAvatar", "ImageAvatarFrame"}) cell.Grey(picture, !isOwned);
    if (!info) return;  // heads lie in the layout's own ring
    cell.Get("ImageAvatarFrame")->setScale(FrameScale);
    // A frame has one set of effects for its owner and another for those who lack it.
    const std::vector<i32>& effects = isOwned ? info->EffectId : info->EffectLockId;
    cell.Get("ImageAvatarFrame")->ResetEffectTags({effects.begin(), effects.end()});
}

void PlayerAvatarFrame::_fillEntry(D_Canvas& cell, const Entry& entry) {
    // What is worn counts as free even if the entry isn't owned, so it is never drawn grey or
    // locked.
    const bool isHead = m_tab == Avatar_Heads, isWorn = entry.id == wornOf(m_tab), isFree = entry.isOwned || isWorn;
    // Heads are all shown in the default frame, while each frame is shown around the head that the
    // player wears now.
    showAvatar(cell, m_tab, isHead ? entry.id : wornOf(Avatar_Heads),
               isHead ? StaticDB::GetDefaultAvatarFrameID() : entry.id, isFree);
    cell.Visible({{"ImageStatusOk", isWorn}, {"ImageStatusLock", !isFree}});
    _refreshRedTip(&cell, isFree && isNew(m_tab, entry.id));
    // An end of 0 means no limit, and an end already past shows no countdown either.
    const bool ends = entry.endTime && entry.endTime >= ServerNow();
    cell.Visible("CanvasCountDown", ends);
    if (ends) ShowTimeLeft(cell.Get<D_Label>("CanvasCountDown.LabelCountDown"), entry.endTime);
}

void PlayerAvatarFrame::RefreshAvatar() {
    constexpr int Changed = 170004;
    if (!IsShow()) return;
    Get<D_AvatarCanvas>(Preview)->SetAvatar(nullptr);
    // Frame cells contain the worn head, so a hidden list of frames is stale after a change of
    // head. Head cells use the default frame and don't depend on the worn one.
    _outdate(Avatar_Frames);
    _refreshListBox();
    ShowMsg(Changed);
}

// ---- the chosen head or frame

const PlayerAvatarFrame::Entry* PlayerAvatarFrame::_selected() {
    // Null when nothing is highlighted. The pointer leads into the list's items, so it must not be
    // kept across a refresh, which replaces them.
    const int index = _list().GetHighlighted();
    return index < 0 ? nullptr : &_list().GetItems()[index];
}

bool PlayerAvatarFrame::_clickEntry(D_Canvas& cell, const Entry& entry, int position) {
    auto* preview = Get<D_AvatarCanvas>(Preview);
    m_tab == Avatar_Heads ? preview->SetAvatarIcon(entry.id) : preview->SetAvatarFrame(entry.id);
    // The highlight has to be set before the details are filled, because _fillSelectedInfos finds
    // the entry through it.
    _list().HighlightItemCell(position);
    _fillSelectedInfos();
    _refreshRedTip(&cell, false);
    m_tab == Avatar_Heads ? Player_HeroSkin::m_pThis->RemoveRedPlayerAvatar(entry.id)
                          : my<Player_Profile>()->RemoveRedPlayerAvatarFrame(entry.id);
    return true;
}

void PlayerAvatarFrame::_fillSelectedInfos() {
    constexpr int Worn = 170002, Wear = 34298;
    const Entry* entry = _selected();
    // With no choice made, the panel describes the worn head or frame, and the button is disabled
    // with the label for something worn.
    const u16 id = entry ? entry->id : wornOf(m_tab);
    const bool isOwned = !entry || entry->isOwned, isWorn = id == wornOf(m_tab);
    // The starting state for both tabs; _fillButtonPay changes it for a frame that the player
    // lacks.
    Visible({{"#ButtonPay", false}, {"#ButtonChange", true}});
    TextId("#ButtonChange.Label", !isOwned ? Phrase::NotYoursYet : isWorn ? Worn : Wear);
    Enable("#ButtonChange", isOwned && !isWorn);
    // Cleared first because the describing methods may return early or fill only some of these
    // labels, which would leave texts of the previous entry.
    for (const char* label : {"LabelName", "LabelSkin", "LabelState"}) Text(std::string(Info) + "." + label, "");
    if (m_tab == Avatar_Heads) return _describeHead(id, isOwned);
    const T_AvatarFrameInfo* frame = StaticDB::GetAvatarFrameInfo(id);
    if (!frame) return;
    _describeFrame(*frame);
    if (!isOwned) _fillButtonPay(*frame);
}

void PlayerAvatarFrame::_describeHead(u16 id, bool isOwned) {
    constexpr int ComesWithSkin = 2002;
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(id);
    if (!hero) return;
    TextId(std::string(Info) + ".LabelName", hero->NameID);
    const auto skins = StaticDB::GetHeroSkin(StaticDB::GetHeroSkinChangeId(id));
    // The skin that belongs to this head is recognised by its icon. If none matches, the skin's
    // name stays empty.
    const auto skin = std::ranges::find_if(skins, [&](auto* skin) { return skin->SmallIcon == hero->Icon_a.data(); });
    if (skin != skins.end()) TextId(std::string(Info) + ".LabelSkin", (*skin)->Text1);
    // The hint that a head comes with a skin is for players who lack it; otherwise the empty text
    // removes an earlier hint.
    ScrollText("#LabelDesc", skin != skins.end() && !isOwned ? GetTextInfo(ComesWithSkin) : "");
}

void PlayerAvatarFrame::_describeFrame(const T_AvatarFrameInfo& frame) {
    constexpr int ForGood = 34792, Hour = 3600;
    TextId(std::string(Info) + ".LabelName", frame.Name);
    // EffectiveTime counts hours, and 0 means for good. A value of 48 is passed on as 172800
    // seconds.
    Text(std::string(Info) + ".LabelState",
         frame.EffectiveTime ? FormateTime(u32(frame.EffectiveTime) * Hour, Time_Hours, true) : GetTextInfo(ForGood));
    ShowLacking(*this, std::string(Info) + ".LabelState", frame.EffectiveTime, {{255, 38, 38}, {118, 235, 47}});
    ScrollText("#LabelDesc", GetTextInfo(frame.AccessTextID));
}

// ---- the price of a frame

static TypeResInfoBig priceOf(const T_AvatarFrameInfo& frame) {
    // The meaning of PARM2 depends on Access. For an item it is the item's id and the price is one
    // piece: 5001 means one item 5001. Otherwise PARM1 is the kind of resource and PARM2 the
    // amount.
    if (frame.Access == Access_Item) return {GoodsKind::Item, u16(frame.PARM2), 1};
    return {u16(frame.PARM1), 0, frame.PARM2};
}

void PlayerAvatarFrame::_fillButtonPay(const T_AvatarFrameInfo& frame) {
    const bool isForSale = frame.Access == Access_Item || frame.Access == Access_Money;
    // The change button goes in either case. A frame that isn't for sale thus shows no button,
    // just the text on how to get it.
    Visible({{"#ButtonPay", isForSale}, {"#ButtonChange", false}});
    if (!isForSale) return;
    const TypeResInfoBig price = priceOf(frame);
    Get<D_ResImage>("#ButtonPay.Image")->SetResInfo(&price);
    Price("#ButtonPay.Label", price.amount, GetResNum(price.kind, price.id));
}

void PlayerAvatarFrame::_onClickButtonPay() {
    constexpr int NoItem = 2219;
    const Entry* entry = _selected();
    const T_AvatarFrameInfo* frame = entry ? StaticDB::GetAvatarFrameInfo(entry->id) : nullptr;
    if (!frame) return;
    const TypeResInfoBig price = priceOf(*frame);
    // The price is worked out anew from the chosen frame, and holding exactly the price is enough.
    // When credit is short an alert opens; other shortages get a brief message.
    if (GetResNum(price.kind, price.id) >= price.amount)
        return my<Player_Profile>()->DoRequestBuyAvatarFrame(frame->Id);
    if (price.kind == GoodsKind::Credit) return AlertFrame::m_pThis->Show(Alert_NoCredit, true);
    ShowMsg(frame->Access == Access_Item ? NoItem : Phrase::MoreThanHeld);
}

void PlayerAvatarFrame::_responseBuyAvatarFrame(u16 frame, u8 result) {
    // A result other than 0 is a failure. On success there is only scrolling to do here, since an
    // owned frame sorts ahead of the unowned ones and may have moved.
    if (result || !IsShow() || m_tab != Avatar_Frames) return;
    const auto& entries = _list().GetItems();
    const auto bought = std::ranges::find(entries, frame, &Entry::id);
    if (bought != entries.end()) _scrollTo(*bought);
}

void PlayerAvatarFrame::_onClickButtonChange() {
    constexpr int NotChosen = 1802, NotYours = 170003;
    const Entry* entry = _selected();
    if (Refuse(!entry, m_tab == Avatar_Heads ? NotYours : NotChosen)) return;
    // Ownership is asked of the profile again, because the entry's isOwned dates from the last
    // refresh and a limited head or frame may have ended since.
    const bool isHis = m_tab == Avatar_Heads ? my<Player_Profile>()->IsAvalidAvatar(entry->id)
                                             : my<Player_Profile>()->IsAvalidAvatarFrame(entry->id);
    if (Refuse(!isHis, NotYours)) return;
    m_tab == Avatar_Heads ? RequestChangeAvatar(entry->id) : RequestChangeAvatarFrame(entry->id);
}
