/*
 * Runs the main screen of the home city: it ties taps to actions and keeps red dots, glows,
 * counters and rows of buttons current. InitShow lets the base class show its part and then brings
 * the buttons of this class up to date. After that, the events subscribed to in _addListeners
 * refresh single buttons, and Update handles what depends on time. Handlers that touch the layout
 * check first that it is built, since news can arrive before that. The day's taps and the pinned
 * event are kept in UserDefaults, so both outlast a restart.
 */
#include "Classes/UI/Main/MainUIStyle1.h"

#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Hero/Player_HeroSkin.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Payment/Player_HeroFund.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/Player_Rank.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/System/SettingNewFrame.h"
#include "engine/UserDefaults.h"
#include "localdata/DownloadResources.h"
#include "localdata/DownloadRoleResources.h"
#include "platform/Track.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_UI.h"

using engine::UserDefaults;

// The tag is the entry's number within the upper left grid, so tag 3 is stored as
// "TodayMainUIButton_3". Changing the prefix or the tags makes stored taps unreadable.
static std::string ClickedKey(int tag) { return "TodayMainUIButton_" + std::to_string(tag); }

void MainUIStyle1::_initUI() {
    Click("#ButtonConsortia", &MainUIStyle1::_onClickButtonConsortia);
    Click("#ButtonRecruitHero", [] { HeroRecruitNewFrame::m_pThis->Show(Recruit_Credit); });
    Click("#SnatchGiftCanvas", [this] { my<Player_Chat>()->DoGetSnatchGiftBagInfo(m_snatchGift); });
    Click("#ButtonMoreButtons", &MainUIStyle1::_onClickButtonMoreButtons);
    Click("#QuickActivityBtn", &MainUIStyle1::_onClickButtonQuickActivity);
    Get("#TaskCanvas")->setAnchor({0, 1});
    _initListBoxLimitActivities();
    // The column's tag keeps its resting height, cut to a whole number, for
    // _resetLeftBottomButtonsPosition. It has to be read here, before the chat strip moves the
    // column for the first time.
    if (auto* column = Get<D_Canvas>("#CanvasLeftBottomButtons")) {
        PlaceRow(column, 10);
        column->setTag(int(column->getPosition().y));
    }
    // Needs the finished layout, because it counts the entries of the upper left grid to know
    // which flags to clear.
    _initButtonClickTodayDatas();
    HideLeftovers({"#CanvasTestButtons"});
}

// The base class calls this from each InitShow, so a second showing must not subscribe the same
// handlers again. The state is read before the base call, which may itself start the listening.
void MainUIStyle1::_addListeners() {
    const bool isFirst = !_isListening();
    MainUIStyleBaseFrame::_addListeners();
    if (!isFirst) return;
    _hear(ProfileNewsChanged, &MainUIStyle1::_refreshAvatarRedTips);
    _hear(BagNewsChanged, &MainUIStyle1::_refreshBagRedTips);
    _hear(SnatchGiftShown, &MainUIStyle1::_refreshSnatchGift);
    _hear(GiftSnatched, &MainUIStyle1::_getSnatchGift);
    _hear(AllianceHallChanged, &MainUIStyle1::_refreshButtonConsortia);
    _hear(EventEndTold, &MainUIStyle1::_setQuickActivityCD);
    _hear(FundNewsChanged, &MainUIStyle1::_refreshFundRedTips);
    _hear(ChatStripMoved, &MainUIStyle1::_resetLeftBottomButtonsPosition);
}

void MainUIStyle1::InitShow() {
    MainUIStyleBaseFrame::InitShow();
    if (!_isBuilt()) return;
    ActionPlayer::GetInstance()->SetFreeBagPos(Get("#BagHouseBtnCanvas"));
    _refreshAvatarRedTips();
    _refreshBagRedTips();
    _refreshFundRedTips();
    _refreshButtonConsortia();
    // The button starts hidden and appears only when PushChat finds a gift that can still be
    // taken.
    _hideSnatchGift();
}

// The base class's Update calls _refreshActivitiesTime, which may find that the list of events is
// out of date. It only sets a flag, and the list is rebuilt here, once the loop over its cells is
// over. The flag is cleared before the rebuild, so a change noticed meanwhile is kept for the next
// update.
void MainUIStyle1::Update(float seconds) {
    MainUIStyleBaseFrame::Update(seconds);
    if (!_isBuilt()) return;
    _refreshQuickActivity();
    if (std::exchange(m_activitiesChanged, false)) ActivitiesButtonRefresh();
}

// The stored data is read again because the user may have changed. Showing ImageUp folds the list
// of events, as that picture's visibility is where the folded state is kept.
void MainUIStyle1::ResetAll() {
    if (!_isBuilt()) return;
    MainUIStyleBaseFrame::ResetAll();
    _initButtonClickTodayDatas();
    Visible("#BtnArrows.ImageUp");
    _hideSnatchGift();
}

// ---- buttons

void MainUIStyle1::_onClickMap() {
    _refreshMainTask(false);
    m_host->ShowRes(false);
}

// ImageUp visible means that the list is folded. A grey ImageUp means there is nothing to unfold,
// so the tap is ignored. A null button can't unfold the list: opens is then false, and the list
// ends up folded. The pictures must be switched before ActivitiesButtonRefresh, which reads the
// state from them.
void MainUIStyle1::_onClickArrowsBtn(D_Control* button) {
    const D_Control* up = GetControl("#BtnArrows.ImageUp");
    if (!up || up->IsGray()) return;
    const bool opens = button && up->isVisible();
    Visible({{"#BtnArrows.ImageUp", !opens}, {"#BtnArrows.ImageDown", opens}});
    ActivitiesButtonRefresh();
    NC::Notify(Track::TouchedRunningModes);
}

void MainUIStyle1::_onClickButtonConsortia() {
    Building* building = GetMainPlayer()->GetConsortiaBuilding();
    // _refreshButtonConsortia hides the button in this state, but only when it runs, so the tap
    // checks the building again.
    if (!building || building->level == 0) return MsgInfoFrame::m_pThis->ShowMsgWithTextID(36159);
    my<Player_Building>()->MoveNodeByBuilding(building);
    GetMainPlayer()->PickUpGameObject(building, false);
}

// Only the news that the offer is over matters here. Showing the button is left to PushChat, which
// also has the gift to store.
void MainUIStyle1::_refreshSnatchGift(bool isShown) {
    if (!isShown) _hideSnatchGift();
}

// Another gift may have been taken than the one on offer, and then the button stays.
void MainUIStyle1::_getSnatchGift(const T_SnatchGiftBag& taken) {
    if (taken.IsSame(m_snatchGift)) _hideSnatchGift();
}

// Does nothing if the button is already hidden, so it can be called at any time, even before the
// layout is built.
void MainUIStyle1::_hideSnatchGift() {
    D_Control* button = _isBuilt() ? GetControl("#SnatchGiftCanvas") : nullptr;
    if (!button || !button->isVisible()) return;
    button->stopAllActions();
    button->setVisible(false);
}

// The buttons at the lower left move up to make room for the chat strip.
void MainUIStyle1::_resetLeftBottomButtonsPosition(int kind, float direction, int height) {
    constexpr int StripHeight = 35;
    auto* column = _isBuilt() ? Get<D_Canvas>("#CanvasLeftBottomButtons") : nullptr;
    // _setChatCenterView sends the same event with kind 1, which is ignored here.
    if (kind != 0 || !column) return;
    // Each move starts from the resting height in the tag, so repeated events don't add up. A
    // direction of zero or less puts the column back there. With a tag of 20, a scale of 1 and a
    // height of 15, y becomes 20 - (15 - 35) = 40.
    float y = column->getTag();
    if (direction > 0) y -= height - StripHeight * D_UI::m_pThis->GetFixedScale();
    column->setPositionY(y);
    // The second column stands directly on top of the first, so it has to follow each move.
    if (D_Control* above = GetControl("#CanvasLeftBottomButtons2")) above->setPositionY(y + column->_height());
}

// ---- the day's first tap

void MainUIStyle1::_initButtonClickTodayDatas() {
    UserDefaults& store = *UserDefaults::instance();
    const std::string user = std::to_string(GetUserId()), today = FormatTimeToDate(u32(time(nullptr)), "%Y-%m-%d");
    // The keys don't contain the user's id, so another account on the same device must first drop
    // what the previous one left, including the pinned event.
    if (store.getText("UserId") != user) {
        store.setText("UserId", user);
        store.setText("TodayDate", "");
        for (const char* key : {"QuickActivityMarkId", "QuickActivityMode", "QuickActivityEndTime"})
            store.setInt(key, 0);
    }
    // Hands over the pinned event before the return below, because the player object needs it on
    // every call and not just on the first of a day.
    my<Player_QuickActivity>()->SetQuickActivity(store.getInt("QuickActivityMarkId"),
                                                 u32(store.getInt("QuickActivityEndTime")),
                                                 store.getInt("QuickActivityMode"));
    // The date comes from the device's clock, not from the server. Within the same day the flags
    // must stay, or entries already tapped would glow again.
    if (store.getText("TodayDate") == today) return;
    store.setText("TodayDate", today);
    // Tags run from 0 to the number of entries less one. An entry with a tag outside that range
    // would never get its flag cleared.
    const auto* entries = Get<D_Canvas>("#CanvasLeftTopButtons");
    for (size_t tag = 0; entries && tag < entries->GetControls().size(); ++tag)
        store.setBool(ClickedKey(int(tag)), false);
    store.flush();
}

bool MainUIStyle1::_isButtonClickedToday(int tag) { return UserDefaults::instance()->getBool(ClickedKey(tag)); }

// Written to disk at once, so the glow doesn't come back if the app is ended soon after the tap.
void MainUIStyle1::_setButtonClickedToday(int tag) {
    UserDefaults::instance()->setBool(ClickedKey(tag), true);
    UserDefaults::instance()->flush();
}

// Starts or stops the glow on an entry's picture, for example "#NewActivityExCanvas.Image" for the
// path "#NewActivityExCanvas". It reads the entry's visibility, so that has to be set before the
// call.
void MainUIStyle1::_refreshGlow(const char* path) {
    constexpr int Glow = 376;
    const D_Control* entry = GetControl(path);
    if (!entry) return;
    const std::string picture = std::string(path) + ".Image";
    if (!entry->isVisible() || _isButtonClickedToday(entry->getTag())) return _stopUIEffect(picture);
    const D_Control* shining = GetControl(picture);
    // A glow that is still playing is left alone, otherwise each refresh would start it anew.
    if (shining && !UIEffectPlayer::GetInstance()->getChild(shining->getEffectTag(0))) _playUIEffect(Glow, picture);
}

// ---- entries

// Seven entries stand in the upper row, the others below.
void MainUIStyle1::_refreshUISetPos() {
    constexpr int UpperRow = 7;
    if (!_isHostShown()) return;
    if (auto* small = Get<D_Canvas>("#CanvasSmallButtons")) Tool_forceDoLayout(small, 6);
    const auto* grid = Get<D_Canvas>("#CanvasLeftTopButtons");
    if (!grid || grid->GetControls().empty()) return;
    // The first entry sets the size of all cells, even if it is hidden itself.
    const engine::Size cell = grid->GetControls().front()->getContentSize();
    int place = 0;
    for (D_Control* entry : grid->GetControls()) {
        // Hidden entries take no place, so the visible ones close up.
        if (!entry->isVisible()) continue;
        const bool isUpper = place < UpperRow;
        // The ninth visible entry has place 8 and goes to column 8 - 7 = 1 of the lower row, one
        // cell from the edge. The lower row has no limit of its own.
        const float x = cell.width * float(isUpper ? place : place - UpperRow);
        // When IsArial() holds, the row starts at the right edge: in a grid 560 wide with cells of
        // 80, an x of 80 becomes 560 - 80 - 80 = 400.
        entry->setPosition(IsArial() ? float(grid->_width()) - cell.width - x : x, isUpper ? cell.height : 0);
        ++place;
    }
}

void MainUIStyle1::_refreshHiddenBtnCanvasTip(bool worldBoss) {
    constexpr int Flames = 399;
    if (!_isHostShown()) return;
    Visible("#CanvasSwords", !worldBoss);
    D_Control* attack = GetControl("#AttackImg.Image");
    if (!attack) return;
    if (!worldBoss) return _stopUIEffect(attack);
    // An effect tag of -1 means that no effect is attached, so the flames start once and not at
    // each refresh.
    if (attack->getEffectTag(0) == -1) _playUIEffect(Flames, attack);
}

void MainUIStyle1::_refreshBagRedTips() {
    if (_isHostShown()) _refreshRedTip("#BagHouseBtnCanvas", int(CItemMgr::m_pThis->GetNewItems().size()), 0);
}

void MainUIStyle1::_setShopNum(u32 count, bool) {
    if (_isHostShown()) _refreshRedTip("#ShopCanvs", int(count), 0);
}

// Called from the base class's Update, so the dots follow the state without events of their own.
void MainUIStyle1::_refreshHeroManual() {
    if (!_isHostShown()) return;
    Player* player = my<Player>();
    const bool hasNews =
        player->CanExchangeHero() || Player_HeroSkin::m_pThis->CanExchangeHeroSkin() || player->CanExchangeBuildSkin(0);
    _refreshRedTip("#HeroManualCanvas", hasNews);
    if (D_Control* dot = GetControl("#HeroManualCanvas.ImgTip")) dot->setVisible(hasNews);  // some layouts call it so
    _refreshRedTip("#RankCanvas",
                   !Player_Rank::m_pThis->IsCanWorship() && Player_Power::m_pThis->IsFeatureOpen(Feature_Rankings));
    _refreshRedTip("#SettingsCanvas", SettingNewFrame::m_pThis->GetSettingAllRedState());
}

void MainUIStyle1::_refreshBPBtnTip() {
    constexpr int SeasonOver = 3;
    if (!_isHostShown()) return;
    auto* pass = Player_BattlePass::m_pThis.get();
    // The super pass is asked for first, so that its badge wins if both questions are answered
    // with yes.
    Image("#BattlePassCanvas.Image", pass->HasSuperBattlePass() ? "ui/res/mainnew/goldBadge02.png"
                                     : pass->HasBattlePass()    ? "ui/res/mainnew/goldBadge.png"
                                                                : "ui/res/mainnew/badge.png");
    // Levels count only above freeLevel. At level 12 with a freeLevel of 9 there are 3, and with 2
    // finished tasks the dot shows 5. A level below freeLevel would give a negative number, which
    // max turns into 0.
    const int state = pass->GetBPState(), levels = pass->GetBPProgress().level - pass->GetBPInfo().freeLevel;
    // Too little battle power or a finished season clears the number. In states other than 0 and
    // SeasonOver the dot keeps what it showed last.
    if (int(GetMainPlayer()->GetBattlePower()) < StaticDB::GetBattlePassGSLimit() || state == SeasonOver)
        _refreshRedTip("#BattlePassCanvas", 0, 0);
    else if (state == 0)
        _refreshRedTip("#BattlePassCanvas", pass->GetBPTaskCompleteNotGet() + std::max(levels, 0), 0);
}

void MainUIStyle1::_refreshFundRedTips() {
    if (_isHostShown()) _refreshRedTip("#HeroFund", Player_HeroFund::m_pThis->HasNews());
}

void MainUIStyle1::_refreshAvatarRedTips() {
    if (!_isHostShown()) return;
    const Player* player = my<Player>();
    bool hasGift = !player->GetNobilityGainAward();
    // Looks from the player's own rank down to rank 0 for a gift not yet bought and stops at the
    // first one. Rank 2 checks 2, 1 and 0; without a rank the loop starts at -1 and doesn't run.
    const T_NobilityInfo* rank = player->GetNobilibyInfo();
    for (int level = rank ? rank->index : -1; level >= 0 && !hasGift; --level)
        hasGift = !Player_Power::m_pThis->IsNobilityGiftPurchased(level);
    _refreshRedTip("#ForceCanvs.CanvasNobility", hasGift);
    _refreshRedTip("#ForceCanvs.CanvasAvatarArea",
                   Player_HeroSkin::m_pThis->HasRedPlayerAvatar() || my<Player_Profile>()->HasRedPlayerAvatarFrame());
}

void MainUIStyle1::_refreshButtonConsortia() {
    if (!_isBuilt()) return;
    const Building* building = GetMainPlayer()->GetConsortiaBuilding();
    Visible("#ButtonConsortia", building && building->level != 0);
    // Laid out after the visibility is set, so the column matches the buttons that are now shown.
    PlaceRow(Get<D_Canvas>("#CanvasLeftBottomButtons"), 10);
}

void MainUIStyle1::_playNobilityEffect(bool play) {
    constexpr int Glow = 400;
    const char* badge = "#ForceCanvs.CanvasNobility.ImageNobility";
    // _playUIEffect returns the effect's id, which isn't needed here. The cast to void gives both
    // branches the same type.
    play ? void(_playUIEffect(Glow, badge)) : _stopUIEffect(badge);
}

// Runs at each update, so the button goes away by itself once the progress reaches 100. The
// doubled percent sign prints one, as in "42.50%".
void MainUIStyle1::_changeDownloadButton() {
    const double progress = DownloadResources::m_pThis->GetSumSizePlan();
    const bool isLoading = DownloadRoleResources::IsOpenFunction() && progress < 100;
    Visible("#DownloadCanvas", isLoading);
    if (isLoading) Text("#DownloadCanvas.Label", "%.2f%%", progress);
}
