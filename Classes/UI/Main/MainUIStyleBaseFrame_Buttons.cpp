/*
 * Wires the main screen's buttons to the screens they open and handles the taps that need more
 * than that. _beginUI does the wiring: plain buttons come from a table whose rows _bind turns into
 * click handlers, while buttons with rules of their own get a method. A typical tap folds the side
 * panels, reports a tracking event, ends the button's glow for the day and shows a frame
 * singleton. The alliance recommendation keeps its data in m_recommended, which the join and info
 * buttons read later, so it has to be filled before they can be tapped.
 */
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/FundHandler.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewViewFrame.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/BattlePass/BPSubFrame.h"
#include "Classes/UI/CardBattle/UnearthlyMainFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/HolidayGift/HolidayGiftFrame.h"
#include "Classes/UI/Event/Offers/NpActivityFrame.h"
#include "Classes/UI/Friends/FightingInvitationFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "Classes/UI/Friends/InvitationNotifysFrame.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Mail/EmailFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"
#include "Classes/UI/Main/NewPlayerAdditionFrame.h"
#include "Classes/UI/Main/SevenDayFrame.h"
#include "Classes/UI/Payment/FirstChargeFrame.h"
#include "Classes/UI/Payment/PayAlert2Frame.h"
#include "Classes/UI/Payment/PrivilegeFrame.h"
#include "Classes/UI/Profile/NobilityNewFrame.h"
#include "Classes/UI/Profile/PersonalCenterFrame.h"
#include "Classes/UI/Profile/RankEntranceFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/Shop/LimPackFrame.h"
#include "Classes/UI/Shop/NewHelicopterPlanFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "Classes/UI/System/DownloadAlertFrame.h"
#include "Classes/UI/System/SettingNewFrame.h"
#include "Classes/UI/System/VkInvitesFrame.h"
#include "Classes/UI/WorldBoss/WorldBossFrame.h"
#include "platform/OfferWall.h"
#include "platform/PlatformImpl.h"
#include "platform/Track.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

// Invitations to battles for two are only listed in the social hub.
static void showInvitations() {
    Player* player = my<Player>();
    // FightingInvitationFrame opens as soon as one invitation is not in the multi-PvE list: 3
    // invitations with 2 of them in that list open it, 2 with 2 open the other frame. The cast
    // keeps the comparison signed.
    if (player->GetInvitationNum() > int(player->GetMultiPveInvitations().size()))
        FightingInvitationFrame::m_pThis->Show(true);
    else
        InvitationNotifysFrame::m_pThis->Show(true);
}

// ---- buttons that open a screen

static void OpenRecovery() {
    constexpr u32 PowerOfBeginners = 1999;
    Player* player = my<Player>();
    // Battle power picks just the default tab: 1999 still gives sign-in, 2000 gives activity. The
    // two tests below override it in order, so a waiting sign-in reward wins over a waiting
    // recovery. A player with power 2500, one recovery and one sign-in reward lands on sign-in.
    E_CashRewardFrameTab tab = player->GetBattlePower() > PowerOfBeginners ? CashReward_Activity : CashReward_SignIn;
    if (player->GetResRecoveryCount() >= 1) tab = CashReward_Recovery;
    if (player->GetSignRewardNum() >= 1) tab = CashReward_SignIn;
    CashRewardFrame::m_pThis->Show(tab);
}

static void OpenRanking() {
    // The name check runs first and, if it fails, the feature check is not even asked.
    if (my<Player_Wealth>()->CheckName() && Player_Power::m_pThis->CheckFeatureOpen(Feature_Rankings))
        RankEntranceFrame::m_pThis->Show(Rank_Power);
}

static void EditLayout() {
    const Building* center = GetMainPlayer()->GetCityCenter();
    // A city center of level 5 is still refused, level 6 is the first that passes. Having no
    // center at all gives the same message.
    if (!center || center->level <= 5) return MsgInfoFrame::m_pThis->ShowMsgWithTextID(34272);
    my<Player_EditMap>()->CreateEditMap();
}

// What some buttons ask first; a refused tap makes no sound.
static bool (*conditionOf(std::string_view button))() {
    // The comparison is by text, so a path renamed in the table below must be renamed here too, or
    // the button silently loses its condition. The lambdas capture nothing, which is what lets
    // them be returned as plain function pointers.
    if (button == "#RoomCanvas") return [] { return my<Player_Wealth>()->CheckName(); };
    if (button == "#LimPackCanvas")
        return [] { return !StepManager::m_pThis->IsGuide() && !FrameManager::m_pThis->IsShowPop(); };
    // Null means the button has no condition; _bind then leaves the click sound to the control.
    return nullptr;
}

void MainUIStyleBaseFrame::_beginUI() {
    BaseFrame::_beginUI();
    // The name label doubles as the test that the layout was loaded. Without a root or this label
    // nothing below is wired.
    auto* name = GetRoot() ? Get<D_Label>("#ForceCanvs.NameLabel") : nullptr;
    if (!name) return;
    // The size is raised relative to what the layout set, so 20 becomes 24.
    name->SetFontSize(int(name->GetFontSize()) + 4);
    // Both areas share a handler, which tells them apart by the control's tag.
    for (const char* path : {"#ForceCanvs.CanvasAvatarArea", "#ForceCanvs.CanvasNobility"})
        Click(path, &MainUIStyleBaseFrame::_onClickBattlePower);

    // A row holds the path, what to open, the events sent before and after, the image that glows
    // and whether the side panels fold. Trailing fields may be left out. Rows ending in false
    // leave the chat and the invite panel as they are. The array dies with this method, which is
    // fine because _bind copies the row into its handler.
    const MainButton buttons[] = {
        {"#ShopCanvs", [] { ShopFrame::m_pThis->Show(Shop_Any); }, Track::TouchedShop},
        {"#EmailCanvas", [] { EmailFrame::m_pThis->Show(true); }, Track::TouchedMail},
        {"#RoomCanvas", [] { FriendFrame::m_pThis->Show(true); }, Track::TouchedFriends},
        {"#FightingInviteBtn", showInvitations, {}, {}, nullptr, false},
        {"#CalendarBtn", OpenRecovery, Track::TouchedCalendar, Track::CalendarOpened, "#CalendarBtn.Image"},
        {"#HelicopterPlan",
         [] { NewHelicopterPlanFrame::m_pThis->Show(true); },
         {},
         UpgradePlansChanged,
         "#HelicopterPlan.Image"},
        {"#GiftBagCanvas", [] { my<Player_GiftTask>()->DoRequestGiftTaskInfo(0); }, Track::TouchedOffers,
         Track::OffersOpened, "#GiftBagCanvas.Image"},
        {"#NewGiftBagCanvas",
         [] {
             // The frame is shown before OffersChanged goes out, because that event brings
             // _refreshGiftBag back to work out the entries and their red marks anew.
             NpActivityFrame::m_pThis->Show(0);
             NC::Notify(Track::NewOffersOpened);
             NC::Notify(OffersChanged);
         },
         Track::TouchedOffers, Track::OffersOpened, "#GiftBagCanvas.Image"},
        {"#NewPlayerAdditionCanvas", [] { NewPlayerAdditionFrame::m_pThis->Show(true); }},
        {"#HolidayGiftCanvas",
         [] {
             if (Player_Power::m_pThis->CheckFeatureUIOpen(Entry_HolidayGift, true)) HolidayGiftFrame::m_pThis->Show();
         },
         {},
         {},
         "#HolidayGiftCanvas.Image"},
        {"#FcCanvas", [] { FirstChargeFrame::m_pThis->Show(false); }, Track::TouchedFirstCharge,
         Track::FirstChargeOpened, "#FcCanvas.Image"},
        {"#NewActivityExCanvas",
         [] {
             ActivityExNewFrame::m_pThis->Show(0, 0, false);
             // enabled again when a window closes
             if (ActivityExNewFrame::m_pThis.Shown()) NC::Notify(TaskBoxEnabled, false);
         },
         Track::TouchedEventHub, Track::EventHubOpened, "#NewActivityExCanvas.Image"},
        {"#HeroFund", RequestFundInfo, {}, {}, "#HeroFund.Image"},
        {"#SevenDayCanvas",
         [] { SevenDayFrame::m_pThis->Show(); },
         {},
         Track::SevenDaysOpened,
         "#SevenDayCanvas.Image"},
        {"#HeroManualCanvas", [] { ManualFrane::m_pThis->Show(0, -1, false, -1); }, Track::TouchedHeroManual},
        {"#SettingsCanvas", [] { SettingNewFrame::m_pThis->Show(true); }, Track::TouchedSettings},
        {"#RankCanvas", OpenRanking},
        {"#UnearthlyCanvas", [] { UnearthlyMainFrame::m_pThis->Show(); }, Track::TouchedUnearthlyModes},
        {"#EditHomeCanvas", EditLayout, {}, {}, nullptr, false},
        {"#BagHouseBtnCanvas", [] { ItemEntranceFrame::m_pThis->Show(ItemEntrance_Bag, false); }, Track::TouchedBag},
        {"#PrivilegeCanvas", [] { PrivilegeFrame::m_pThis->Show(true); }, Track::TouchedPrivileges, {}, nullptr, false},
        {"#LimPackCanvas", [] { LimPackFrame::m_pThis->Show(); }, {}, {}, "#LimPackCanvas.Image"},
        {"#DownloadCanvas", [] { DownloadAlertFrame::m_pThis->Show(Download_Background); }, {}, {}, nullptr, false},
    };
    for (const MainButton& button : buttons) _bind(button);
    // Layouts without this button skip the wiring. The same goes for the spell notice further
    // down.
    if (GetControl("#TvCanvas"))
        Click("#TvCanvas", [this] {
            if (!IsLiveWebcastOpen()) return Visible("#TvCanvas", false);  // it has ended since the button was shown
            if (my<Player_Wealth>()->CheckName()) PlatformImpl::getInstance()->openLiveWebcast();
        });
    Click("#BattlePassCanvas", &MainUIStyleBaseFrame::_onClickBattlePassCanvas);
    Click("#FarmerCanvs", &MainUIStyleBaseFrame::_onClickFarmerAdd);
    if (GetControl("#MagicCanvas")) Click("#MagicCanvas", &MainUIStyleBaseFrame::_onClickMagic);
    Click("#MainTaskCanvas", &MainUIStyleBaseFrame::_onClickMainTask);
    Click("#ButtonMainTaskToggle", &MainUIStyleBaseFrame::_onClickButtonMainTaskToggle);
    Click("#BtnArrows", [this](D_Control* button) { _onClickArrowsBtn(button); });

    // Starlight and diamonds stand in the bar of the main screen.
    for (const auto& [path, offers, event] : {std::tuple("CashCanvs", 1, Track::TouchedMoreCredit),
                                              std::tuple("DiamondCanvs", 2, Track::TouchedMoreDiamonds)}) {
        // These two buttons belong to the host frame, not to this one, hence the lookup through
        // m_host and the check for a screen without a host.
        const std::string button = std::string("PlayerBaseInfo.") + path + ".BtnImg";
        D_Control* control = m_host ? m_host->GetControl(button) : nullptr;
        if (!control) continue;
        control->SetTouchEnable(true);
        // The offer number and event are captured by value, since the list they come from is gone
        // when the player taps. The gift bag entry asks for offers 0, these two for 1 and 2.
        control->OnClick([this, offers, event](D_Control*) {
            _unexpandAll();
            my<Player_GiftTask>()->DoRequestGiftTaskInfo(offers);
            NC::Notify(event);
        });
    }

    // The check is separate from the click handlers, so both buttons are refused under the same
    // conditions before either handler acts.
    for (const char* path : {"#HeroBtnCanvas", "#AttackImg"})
        if (D_Control* button = GetControl(path))
            button->SetEventCheck({this, &MainUIStyleBaseFrame::_onAttackImgCheckClick});
    Click("#HeroBtnCanvas", &MainUIStyleBaseFrame::_onClickHeroBtnCanvas);
    Click("#AttackImg", &MainUIStyleBaseFrame::_onClickAttackImg);

    if (auto* row = Get<D_Canvas>("#ButtomCanvas"))
        for (D_Canvas* button : CanvasesIn(row)) {
            // The tag set in the layout is the key under which other methods find the button, so
            // tags in this row must be unique; a repeated one would replace the earlier entry.
            m_buttons[E_BtnFuncType(button->getTag())] = button;
            button->setVisible(false);  // until a building has it
            button->OnClick([this](D_Control* button) { _tipBtnUp(button); });
        }
    if (GetControl("#ServerTimeLabel")) Visible("#ServerTimeLabel");  // some layouts hide it
    // The recommendation starts hidden and appears when an alliance is recommended.
    _hideConsortiaRecommend();
}

// Builds the handler for a table row. The order inside matters: the condition comes first, so a
// refused tap folds nothing, reports nothing and keeps the glow; the frame opens between the two
// events.
void MainUIStyleBaseFrame::_bind(const MainButton& button) {
    const auto condition = conditionOf(button.path);
    // The row is copied into the handler because the handler outlives the table.
    const auto click = [this, button, condition](D_Control* control) {
        if (condition) {
            if (!condition()) return;
            // A button with a condition is registered with Audio_None below, so the sound has to
            // be played by hand once the condition holds.
            PlayClickSound();
        }
        if (button.folds) _unexpandAll();
        NC::Notify(button.before);
        // The control's tag is the key for the daily record. After the first tap of a day the
        // effects are stopped on both the button and its image, and later taps skip this.
        if (button.glowing && !_isButtonClickedToday(control->getTag())) {
            _setButtonClickedToday(control->getTag());
            _stopUIEffect(control);
            _stopUIEffect(button.glowing);
        }
        button.open();
        NC::Notify(button.after);
    };
    Click(button.path, click, condition ? Audio_None : Audio_Click);
}

void MainUIStyleBaseFrame::_unexpandAll() {
    // Folding can also be asked for by an event, which may come before the screen is built.
    if (!_isBuilt()) return;
    ChatFrame::m_pThis->DoExpand(false, 0, -1);
    VkInvitesFrame::m_pThis->DoExpand(false);
}

// ---- buttons with rules of their own

void MainUIStyleBaseFrame::_onClickBattlePower(D_Control* button) {
    constexpr int Avatar = 1;
    _unexpandAll();
    // The avatar area carries tag 1 and opens the personal center; any other tag leads to the
    // nobility frame and its tracking event.
    if (button->getTag() == Avatar) return PersonalCenterFrame::m_pThis->Show(true);
    NobilityNewFrame::m_pThis->Show(true);
    NC::Notify(Track::TouchedNobility);
}

void MainUIStyleBaseFrame::_onClickBattlePassCanvas(D_Control* button) {
    constexpr int SeasonOver = 3;
    const int limit = StaticDB::GetBattlePassGSLimit();
    // Power equal to the limit is enough: with a limit of 500, 499 gets the message and 500 goes
    // on. _refreshBattleCans shows the button by the same comparison.
    if (int(GetMainPlayer()->GetBattlePower()) < limit)
        return MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Phrase::NeedsPower), {limit}));
    if (Player_BattlePass::m_pThis->GetBPState() == SeasonOver) return MsgInfoFrame::m_pThis->ShowMsgWithTextID(128043);
    // The request for fresh data goes out before the frame is shown, and only after both refusals
    // have been passed.
    RequsetNewBPInfo();
    BPSubFrame::m_pThis->Show(true);
    NC::Notify(Track::TouchedBattlePass);
    // From here on it is just about the glow, so a second tap on the same day can leave early with
    // the frame already open.
    if (_isButtonClickedToday(button->getTag())) return;
    _setButtonClickedToday(button->getTag());
    _stopUIEffect(button);
    _stopUIEffect("#BattlePassCanvas.Image");
}

void MainUIStyleBaseFrame::_onClickFarmerAdd() {
    _unexpandAll();
    // The price is asked at the moment of the tap rather than kept from the wiring.
    PayAlert2Frame::m_pThis->DoPay(my<Player_BuildingRules>()->GetAddQueueCredit());
}

// Attacks can't be started from below an exclusive window or the world bosses, nor outside the city.
bool MainUIStyleBaseFrame::_onAttackImgCheckClick(D_Control*) {
    const BaseFrame* popUp = FrameManager::m_pThis->GetCurPopFrame();
    // While a guide is running, an exclusive window does not block the tap, since the guide may
    // need it. The tests for the world boss frame and the home city still apply then.
    if (popUp && !StepManager::m_pThis->IsGuide() && popUp->IsShow() && popUp->IsMutex()) return false;
    return !WorldBossFrame::m_pThis.Shown() && GameLogic::m_pThis->GetState() == State_HomeCity;
}

// Ends whatever the player is doing with a building.
void MainUIStyleBaseFrame::_leaveCity() {
    // The scene lets go of the building first, then the row of building buttons is hidden.
    GetSelfScene()->LetGo(true);
    _hideTipBtn(false);
}

// Also serves the HeroButtonTouched event, so it must not rely on the control it is given.
void MainUIStyleBaseFrame::_onClickHeroBtnCanvas(D_Control*) {
    _unexpandAll();
    _leaveCity();
    // The building is released before this call, which may show a message instead of the hall. The
    // tracking event follows in either case.
    _showHeroBtn(true);
    NC::Notify(Track::TouchedHeroHall);
}

void MainUIStyleBaseFrame::_onClickAttackImg() {
    if (!_isBuilt()) return;
    _leaveCity();
    _showAttack(true);
    // The guide's step is checked after the battle frame was asked to open.
    StepManager::m_pThis->checkStep(true);
    NC::Notify(Track::TouchedBattleHall);
}

void MainUIStyleBaseFrame::_showAttack(bool show) {
    // The flag comes straight from the BattleHallWanted event; false does nothing and does not
    // close an open frame.
    if (show) BattleEntraceFrame::m_pThis->Show(EntraceTab_Battles, false);
}

void MainUIStyleBaseFrame::_showHeroBtn(bool show) {
    if (!_isBuilt() || !show) return;
    const Building* altar = GetMainPlayer()->GetBuildingByBaseId(Base_Altar);
    // An altar of level 0 counts as no altar, so the player gets the same message as with none.
    if (!altar || altar->level == 0) return MsgInfoFrame::m_pThis->ShowMsgWithTextID(Phrase::NoAltar);
    HeroEntranceFrame::m_pThis->Show(Entrance_Heroes, Train_Heroes);
}

// ---- an alliance that invites the player

void MainUIStyleBaseFrame::_showConsortiaRecommend(MSG_RESP_RANKCONSORTIA_TEMP alliance, ConsortiaLastBattleInfo battle,
                                                   i64 leader) {
    if (!_isBuilt() || !GetControl("#ConsortiaRecommendCanvs")) return;
    // Stored before the buttons become visible, because joining and showing the details work from
    // this copy alone. A newer recommendation replaces the older one.
    m_recommended = {alliance, battle, leader, false};
    auto& canvas = *Get<D_Canvas>("#ConsortiaRecommendCanvs");
    canvas.Click("ButtonClose", [this] { _hideConsortiaRecommend(); });
    Click("#BtnJoin", &MainUIStyleBaseFrame::_onClickJoin);
    Click("#BtnShowInfo", &MainUIStyleBaseFrame::_onClickInfo);
    canvas.setVisible(true);
    if (auto* head = canvas.Get<D_AvatarCanvas>("CanvasHead")) {
        head->SetAvatar(alliance.leaderHead);
        // Gives the head the leader's id, so a touch on it refers to that player.
        head->SetTouchUserId(leader);
    }
    ShowFlag(canvas, "ImgAllianceFlag", alliance.bannerId);
    canvas.Text("LabelAllianceName", PlainText(TextOf(alliance.name)));
    // One of two texts is picked at random: an odd number gives 115147, an even one 115148.
    canvas.TextId("LabelDes", rand() % 2 ? 115147 : 115148);
}

void MainUIStyleBaseFrame::_hideConsortiaRecommend() {
    // Called from wiring, from buttons and from an event, so it tolerates an unbuilt screen and
    // layouts without the canvas.
    if (_isBuilt() && GetControl("#ConsortiaRecommendCanvs")) Visible("#ConsortiaRecommendCanvs", false);
}

void MainUIStyleBaseFrame::_onClickJoin() {
    // The recommendation is hidden right after the request is sent, without waiting for an answer.
    RequestJoinConsortia(m_recommended.alliance.consortiaId, 0);
    _hideConsortiaRecommend();
}

void MainUIStyleBaseFrame::_onClickInfo() {
    // The flag is true just while Show runs, so code reached from that call can tell that the
    // details come from a recommendation. Anything that runs later sees false.
    m_recommended.showsInfo = true;
    ConsortiaNewViewFrame::m_pThis->Show(m_recommended.alliance, m_recommended.battle);
    m_recommended.showsInfo = false;
}
