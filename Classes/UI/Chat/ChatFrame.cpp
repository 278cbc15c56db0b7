/*
 * Runs the chat panel, which lies folded at the screen's edge as a strip or a handle and slides in
 * when expanded. DoExpand switches between the two states, and _setFrameTab fits input, buttons
 * and views to a channel. New lines wait in the queue of their tab until LoadFrame appends them,
 * which happens only while the panel is expanded. ShowQuick lays the panel over another screen;
 * after folding, _onExpandEnd closes it there and, if possible, shows it in its usual place. Flags
 * such as m_isClosing and m_isQuick tie these paths together, so the order in which they are set
 * matters.
 */
#include "Classes/UI/Chat/ChatFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_SocialChat.h"
#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Alliance/ConsortiaNewMainFrame.h"
#include "Classes/UI/AllianceCity/CD_MainFrame.h"
#include "Classes/UI/Chat/ChatBubble.h"
#include "Classes/UI/Chat/ChatSettingFrame.h"
#include "Classes/UI/Chat/ChatTabs.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "Classes/UI/Friends/EmojiWorldFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Payment/PayItemAlertFrame.h"
#include "Classes/UI/System/VkInvitesFrame.h"
#include "engine/Action.h"
#include "platform/PlatformImpl.h"
#include "platform/Track.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

constexpr const char* Main = "CanvasContainer.CanvasFrame.CanvasMain.";
constexpr float SlideSeconds = 0.3f;

const T_ChatTab& InfoOf(E_ChatFrameTab tab) {
    // Indexed by the tab, so the rows have to keep the order of the enum. The first stays empty
    // because the tabs start with ChatTab_World. Room and Power War share EditChat_4; both use the
    // third button, so only one of them is offered at a time.
    static constexpr T_ChatTab Tabs[ChatTab_Count] = {
        {},
        {"CanvasWorld.ScrollViewWorld", "EditChat_1", 78, Chat_World, true, 5},
        {"CanvasConsortia.ScrollViewConsortia", "EditChat_3", 36051, Chat_Alliance},
        {"CanvasRoom.ScrollViewRoom", "EditChat_4", 34609, Chat_TeamDungeon},
        {"CanvasChat.ScrollViewChat", "", 34179, Chat_Society, true, 30},
        {"CanvasLan.ScrollViewLan", "EditChat_2", 36566, Chat_Lan, true, 5},
        {"CanvasPrivate.ScrollViewPrivate", "EditChat_5", 34107, Chat_Private},
        {"CanvasPW.ScrollViewPW", "EditChat_4", 192009, Chat_PowerWar, true},
    };
    return Tabs[tab];
}

int ChannelOf(E_ChatFrameTab tab) {
    // The room tab serves two kinds of teams. The defence is asked first; otherwise the table's
    // dungeon channel applies.
    if (tab == ChatTab_Room && TeamDefendFrame::m_pThis.Shown()) return Chat_TeamDefend;
    // Each camp has a channel of its own, counted from Chat_PowerWar: camp 2 uses Chat_PowerWar +
    // 2.
    if (tab == ChatTab_PowerWar) return Chat_PowerWar + Player_PowerWar::m_pThis->GetCamp();
    return InfoOf(tab).channel;
}

static bool isInRoom() { return TeamDefendFrame::m_pThis.Shown() || TeamDungeonFrame::m_pThis.Shown(); }
static bool isAtPowerWar() { return FrameManager::m_pThis->GetShown("PW_MainFrame"); }

// The screen over which the panel lay before it was called over another one. It goes back there.
static const BaseFrame* s_home;

// Waits a moment, because the screen that has just risen would take the panel for one that covers it.
static void comeHome(BaseFrame* screen) {
    if (screen != s_home || !screen->GetRoot()) return;
    screen->GetRoot()->GetRoot()->runAction(act::call([screen] {
        // By the time this runs, yet another screen may have risen. The panel returns only if the
        // remembered one is still on top.
        if (FrameManager::m_pThis->GetTopFrame() == screen) ChatFrame::m_pThis->Show();
    }));
}

// ---- building

void ChatFrame::_initUI() {
    // Registers short names for parts deep in the layout. The code below finds these parts by the
    // names with #, so this has to come first.
    AddCacheControl("#Container", GetControl("CanvasContainer"));
    AddCacheControl("#Handle", GetControl("CanvasContainer.CanvasTip"));
    for (const char* part : {"CanvasTop", "CanvasChat", "CanvasTab", "CanvasMsgChoosePopMenu", "CanvasMenuConsortia",
                             "CanvasPop", "CanvasVoiceTip", "CanvasEmoji", "CanvasEmojiPrivate"})
        AddCacheControl(std::string("#") + part, GetControl(std::string(Main) + part));
    for (int tab = ChatTab_World; tab < ChatTab_Count; ++tab)
        m_views[tab].view = Get<D_ScrollViewEx>(std::string("#CanvasChat.") + InfoOf(E_ChatFrameTab(tab)).view);
    m_topY = Get("#CanvasTop")->getPositionY();
    m_handleY = Get("#Handle")->getPositionY();
    Get("#CanvasTop.ImgBg")->setTag(Get("#CanvasTop.ImgBg")->_width());  // its full width

    // The tag of a button is the tab it opens, which the click handler and _updateTabBtn read. The
    // third is replaced in _initData when the player is in a room or at a Power War.
    constexpr int Tags[] = {ChatTab_World, ChatTab_Alliance, ChatTab_Society, ChatTab_Lan, ChatTab_Private};
    ForEach("#CanvasTab.CanvasTab_%d", 1, 5, [&](D_Canvas& tab, int n) {
        tab.setTag(Tags[n - 1]);
        tab.OnClick([this](D_Control* clicked) { _tabChangeClick(clicked); });
    });
    for (const char* part : {"CanvasContainer.CanvasBk", "#CanvasTop.CanvasTypeText", "#CanvasTop.CanvasTypeVoice"})
        Get(part)->SetTouchEnable(true);
    Click("#Handle.Tip", &ChatFrame::_toggle);
    Click("CanvasContainer.CanvasBk", [this] { DoExpand(false); });
    Click("#CanvasChat", [this] {
        _hideAllPopMenu();
        if (!Get("#CanvasChat")->IsMoved()) _changeChatType(ChatType_Text);  // a drag scrolls the lines
    });
    Click("#CanvasSetting", &ChatFrame::_openSettings);
    Click("#ButtonBlack", [] { FriendFrame::m_pThis->ShowBlack(); });
    Click("#ButtonJump2BottomChat", [this] { _scrollToEnd(m_tab, true); });
    for (bool voice : {false, true})
        Click(voice ? "#CanvasTop.CanvasTypeVoice" : "#CanvasTop.CanvasTypeText", [this, voice] {
            _hideAllPopMenu();
            if (!Refuse(m_isBanned, 34824)) _changeChatType(voice ? ChatType_Voice : ChatType_Text);
        });
    HideLeftovers({"#CanvasTop.CanvasRecord.LabelName"});
    Click("#AddConsortiaTip.Btn", [this] {
        DoExpand(false);
        ConsortiaNewMainFrame::m_pThis->Show();
    });
    Click("#CanvasTop.CanvasSend", &ChatFrame::_sendBtnClick);
    Click("#CanvasTop.CanvasPrivateSend", &ChatFrame::_privateSendBtnClick);
    Get("#CanvasTop.CanvasTrumpet")->SetTouchEnable(true);
    Get("#CanvasTop.CanvasTrumpet")->AppendEvent(Evt_Down, {this, &ChatFrame::_trumpetClick});
    Click("#CanvasTop.BtnEmoji", &ChatFrame::_showEmoji);
    Click("#CanvasTop.BtnRed", &ChatFrame::_leaveGift);
    Click("#CanvasTop.CanvasEditChat.CanvasSocialChatChoose.LabelText", &ChatFrame::_socialChatClick);
    ForEach("#CanvasMsgChoosePopMenu.CanvasPopMenuItem%d", 1, 3, [&](D_Canvas& item, int) {
        item.OnClick([this](D_Control* clicked) { _msgChoosePopMenuItemClick(clicked); });
    });
    for (const char* button : {"#ButtonJump2BottomChat", "#ButtonJump2BottomChatSmall", "#ButtonChatExpand"})
        Get(button)->SetEvtPriority(AboveChatLines);
    _bindRecording();
    _initPrivatePlayerListBox();
    _initListBoxChat();

    NC::AddListener(TalksChanged, this, &ChatFrame::_refreshPrivateListBox);
    NC::AddListener(OfflineTalkArrived, this, &ChatFrame::_onOfflineChat);
    NC::AddListener(ResourceChanged, this, &ChatFrame::_updateSnatchGiftChip);
    NC::AddListener(ChatStripRestarted, this, &ChatFrame::_chatBeginRun);
    NC::AddListener(ChatLinesArrived, this, &ChatFrame::_pushChat);
    NC::AddListener(ChatStripMoved, this, &ChatFrame::_moveChatCenter);
    NC::AddListener(ScreenUncovered, this, [](BaseFrame* screen) { comeHome(screen); });
    NC::AddListener(AllianceChanged, this, &ChatFrame::_followAlliance);
}

void ChatFrame::_setText() {
    constexpr int WriteHere = 34725;
    // The resting place of the lines. _tabChangeClick slides them away and back to exactly this x.
    m_chatX = Get("#CanvasChat")->getPositionX();
    TextId("#CanvasTop.CanvasRecord.Label", 34379);
    TextId("#AddConsortiaTip.Btn.Label", 36001);
    TextId("#CanvasLanTip.TipLabel", 36567, StaticDB::GetChatSettings().BattlePower);
    TextId("#CanvasPrivateTip.TipLabel", Phrase::NeedsPower, StaticDB::GetChatSettings().BattlePower1);
    for (int n = 1; n <= 5; ++n)
        if (auto* box = Get<D_EditBox>(FormatText("#CanvasTop.CanvasEditChat.EditChat_%d", {n}))) {
            box->setInputMaxLength(127);
            box->SetTip(GetTextInfo(WriteHere));
        }
    ClearSocialLabelText();
    _updateTabBtn();
}

// ---- showing

void ChatFrame::Show() {
    // Close and ShowQuick set m_isClosing while they take the panel away. A call that arrives in
    // the meantime must not bring it back.
    if (IsShow() || m_isClosing) return;
    // The panel is back in its usual way, so comeHome has nothing left to do.
    s_home = nullptr;
    BaseFrame::Show();
    if (!IsShow()) return;
    _chatBeginRun();
    _showFolded();
    // The panel starts folded, so the screen below has to take touches. DoExpand turns it off and
    // on later.
    if (BaseFrame* below = _screenBelow()) below->SetEnabled(true);
}

void ChatFrame::_initData() {
    _hideAllPopMenu();
    m_isExpanded = false;
    _placeFolded();
    // Another player has logged in since, and must not find the drafts of the previous one.
    if (m_lastUser && m_lastUser != GetUserId()) {
        for (int tab = ChatTab_World; tab < ChatTab_Count; ++tab) _clearInput(E_ChatFrameTab(tab));
        ClearSocialLabelText();
    }
    // A Power War takes precedence over a room, and a room over the phrases of the society tab.
    const E_ChatFrameTab third = isAtPowerWar() ? ChatTab_PowerWar : isInRoom() ? ChatTab_Room : ChatTab_Society;
    Get("#CanvasTab.CanvasTab_3")->setTag(third);
    const float lower = third == ChatTab_Society ? 0 : GetFixedSize(250);  // the screen's own controls are in its way
    Get("#Handle")->setPositionY(m_handleY - lower);
    // The lines may come from an earlier room.
    if (third == ChatTab_Room) _emptyView(third);
    if (third != ChatTab_Society) _clearInput(third);     // it was meant for another room
    if (third != ChatTab_Room) m_news[ChatTab_Room] = 0;  // the player has left the room
    // In a room or at a Power War the panel opens with that channel, elsewhere with World.
    _setFrameTab(third == ChatTab_Society ? ChatTab_World : third);
    // Update polls only while the panel is expanded, so the first lines are fetched here.
    if (third == ChatTab_PowerWar) _poll(third);
    _updateSnatchGiftChip();
}

// Only the handle is left at the edge from which the panel comes, in Arabic the right one.
float ChatFrame::_foldedX() {
    const D_Control &container = *Get("#Container"), &handle = *Get("#Handle");
    const float beyond = GetFixedSize(2);
    // Moves the container so that the handle ends up just beyond the edge. With no screen offset
    // and a handle at x = 700, the container goes to -702 and the handle to -2, if 2 is the fixed
    // size.
    if (!IsArial()) return float(m_offsetL) - handle.getPositionX() - beyond;
    const int edge = container._width() - D_UI::m_pThis->GetScreenOffsetR();
    return float(edge - handle._width()) - handle.getPositionX() + beyond;
}

void ChatFrame::_placeFolded() {
    D_Control* container = Get("#Container");
    // A slide that is still running would move the container away again after it has been placed.
    container->stopAllActions();
    // Has to be read before _foldedX, which computes with it.
    m_offsetL = D_UI::m_pThis->GetScreenOffsetL();
    container->setPosition(_foldedX(), 0);
    Get("#ChatCenterCanvas")->SetEnabled(true);
    Visible({{"CanvasContainer.CanvasBk", false}, {"CanvasContainer.CanvasFrame", false}});
    _showFolded();
}

// Folded, the panel is a strip over the main screen, and a handle over others.
void ChatFrame::_showFolded() {
    const BaseFrame* below = _screenBelow();
    // The strip needs a screen below that asks for it, and is never used for a quick panel. A
    // quick panel outside a room shows neither strip nor handle when folded.
    const bool isStrip = !m_isQuick && below && below->IsUseSimpleChatBox();
    Visible({{"#ChatCenterCanvas", isStrip},
             {"#Handle", !isStrip && (!m_isQuick || isInRoom())},
             {"#Handle.Tip.ImgTip", false},
             {"#Handle.Tip.ImgChatIcon", true}});
    for (const char* button : {"#CanvasSetting", "#ButtonBlack"})  // a layout may have them on the strip
        Visible(button, Get(button)->GetCanvas() != Get("#Handle"));
    _showNewTotal();
}

void ChatFrame::ShowCanvasTip(bool show) {
    if (GetRoot()) Visible("#Handle", show);
}

// A covered screen doesn't hear that the finger on the button to talk is lifted.
bool ChatFrame::FallToBottom(BaseFrame* above, BaseFrame* pushed) {
    m_talk.Stop();
    return ChatPanel::FallToBottom(above, pushed);
}

void ChatFrame::Close(bool) {
    if (!IsShow()) return;
    // Covers the whole of the closing, because the steps below can lead to calls of Show.
    m_isClosing = true;
    m_talk.Stop();
    _hideAllPopMenu();
    _placeFolded();
    my<Player_Chat>()->SaveChatList();
    // These dialogs were opened from the chat and make no sense without it.
    if (AlertFrame::m_pThis->IsShown(Alert_WorldChat)) AlertFrame::m_pThis->Close(false);
    if (auto* horns = PayItemAlertFrame::m_pThis.Shown()) horns->Close(false);
    m_isExpanded = false;
    // Remembered before it is cleared: only a panel that lay over another screen has to be taken
    // from the frame stack here.
    const bool wasQuick = std::exchange(m_isQuick, false);
    BaseFrame::Close(false);
    if (wasQuick) FrameManager::m_pThis->PopFrameOnly(this);
    m_isClosing = false;
}

void ChatFrame::Withdraw() {
    Close(true);
    FrameManager::m_pThis->PopFrame(this, false, true);
}

void ChatFrame::ScreenOffsetChanged(int left, int right) {
    BaseFrame::ScreenOffsetChanged(left, right);
    // Folding starts a slide towards the edge, which _placeFolded stops at once to put the panel
    // where the new offset wants it. It also hides the frame, which the interrupted slide would
    // have done at its end.
    if (GetRoot() && left != m_offsetL) {
        DoExpand(false);
        _placeFolded();
    }
}

// ---- expanding and folding

void ChatFrame::DoExpand(bool expands, int tab, i64 partner) {
    // Asking for the present state does nothing, with one exception: an expanded panel can be
    // asked again for the private tab, to switch to a certain partner. Then moves is false and
    // nothing slides.
    if (!IsShow() || (expands == m_isExpanded && !(expands && tab == ChatTab_Private))) return;
    const bool moves = expands != m_isExpanded;
    m_isExpanded = expands;
    NC::Notify(SnatchGiftShown, !expands);
    _hideAllPopMenu();
    expands ? _expand(tab, partner, moves) : _fold();
    // While the panel is expanded, the screen below it takes no input.
    if (BaseFrame* below = _screenBelow()) below->SetEnabled(!expands);
    Get("#ChatCenterCanvas")->SetEnabled(!expands);  // it stays below the panel
    if (expands && _isTop()) GetRoot()->SetAllEditTouch(true);
}

void ChatFrame::_expand(int tab, i64 partner, bool moves) {
    // The partners are requested at the first expansion, and later whenever the list is empty. The
    // flag is set in either case, because the exchange is evaluated first.
    if (!std::exchange(m_partnersAsked, true) || my<Player_Chat>()->GetUserChats().empty()) RequestPrivateChatRole();
    RequestChat(Chat_AskNew, "", -1, ChatLine_Text);
    Visible({{"CanvasContainer.CanvasBk", true},
             {"CanvasContainer.CanvasFrame", true},
             {"#Handle", true},
             {"#Handle.Tip.ImgTip", true},
             {"#Handle.Tip.ImgChatIcon", false},
             {"#CanvasSetting", true},
             {"#ButtonBlack", true}});
    if (moves) {
        D_Control* shade = Get("CanvasContainer.CanvasBk.ImgBkg");
        shade->stopAllActions();
        shade->setOpacity(0);
        shade->runAction(act::fadeIn(0.4f));
        D_Control* container = Get("#Container");
        // Stops a folding that is still under way, together with the call of _onExpandEnd at its
        // end.
        container->stopAllActions();
        // In Arabic it lies at the right.
        const int x = IsArial() ? -D_UI::m_pThis->GetScreenOffsetR() : m_offsetL;
        container->runAction(act::moveTo(SlideSeconds, {float(x), container->getPositionY()}));
        VkInvitesFrame::m_pThis->DoExpand(false);
        NC::Notify(MainScreenControlsReset);
        CD_MainFrame::m_pThis->ResetControl();
    }
    // Any negative partner becomes -1, as does any partner given for another tab. It has to be set
    // before _setFrameTab, which refreshes the list of partners for the private tab.
    m_pending = tab == ChatTab_Private ? std::max<i64>(partner, -1) : -1;
    // Tab 0 means that the caller has no wish, and _newsTab decides.
    _setFrameTab(tab ? E_ChatFrameTab(tab) : _newsTab());
    _showNewTotal();
}

E_ChatFrameTab ChatFrame::_newsTab() const {
    // Unread lines of the alliance come first, then those of the room. Without either, the place
    // where the player is decides: Power War, room, or World.
    for (E_ChatFrameTab tab : {ChatTab_Alliance, ChatTab_Room})
        if (m_news[tab]) return tab;
    return isAtPowerWar() ? ChatTab_PowerWar : isInRoom() ? ChatTab_Room : ChatTab_World;
}

void ChatFrame::_fold() {
    // The frame stays visible during the slide, and _onExpandEnd hides it afterwards. The handle
    // appears only where there is no strip.
    Visible({{"CanvasContainer.CanvasBk", false}, {"#Handle", !Get("#ChatCenterCanvas")->isVisible()}});
    m_talk.Stop();
    _changeChatType(ChatType_Text);
    GetRoot()->SetAllEditTouch(false);
    D_Control* container = Get("#Container");
    container->stopAllActions();
    container->runAction(act::sequence({act::moveTo(SlideSeconds, {_foldedX(), container->getPositionY()}),
                                        act::call(this, &ChatFrame::_onExpandEnd)}));
    my<Player_Chat>()->SaveChatList();
    StepManager::m_pThis->checkStep(true);
}

void ChatFrame::_onExpandEnd() {
    // The panel may have been expanded again in the meantime, and then has to keep its frame.
    if (m_isExpanded) return;
    Visible("CanvasContainer.CanvasFrame", false);
    // A normal panel, or one in a room, stays folded. What follows concerns a quick panel
    // elsewhere, which is closed after folding.
    if (!m_isQuick || isInRoom()) return _showFolded();
    // The buttons of these dialogs expand the chat again, but not the back key.
    if (AlertFrame::m_pThis->IsShown(Alert_WorldChat) || PayItemAlertFrame::m_pThis.Shown() ||
        PayAlertFrame::m_pThis.Shown()) {
        auto lookAgain = act::call(this, &ChatFrame::_onExpandEnd);
        // As long as one of the dialogs is open, this looks again every 0.3 seconds instead of
        // closing the panel under it.
        Get("#Container")->runAction(act::sequence({act::delay(SlideSeconds), lookAgain}));
        return;
    }
    // Close also clears m_isQuick, so that the Show below opens an ordinary panel.
    Close(false);
    const BaseFrame* top = FrameManager::m_pThis->GetTopFrame();
    if (top && top->IsUseSimpleChatBox()) Show();  // the strip has its usual place again
}

void ChatFrame::ShowQuick(int tab, i64 partner) {
    // A panel that is already in the frame stack is taken out first, so that it can be laid on
    // top.
    if (FrameManager::m_pThis->GetFrameIndex(this) >= 0) {
        // A second quick call must not overwrite the home noted by the first, since by then the
        // panel lies over another screen.
        if (!m_isQuick) s_home = _screenBelow();
        m_isClosing = true;
        FrameManager::m_pThis->PopFrame(this, false, true);
        m_isClosing = false;
    }
    // Calls the base method on purpose: the panel's own Show would clear s_home.
    BaseFrame::Show();
    if (!IsShow()) return;
    // _showFolded and _onExpandEnd read this flag, so it is set before both can run.
    m_isQuick = true;
    _showFolded();
    DoExpand(true, tab, partner);
}

void ChatFrame::_toggle() {
    // Folding is possible at any time. CheckName is asked only before expanding.
    if (m_isExpanded || my<Player_Wealth>()->CheckName()) DoExpand(!m_isExpanded);
}

void ChatFrame::_openSettings() {
    ChatSettingFrame::m_pThis->Show(true);
    NC::Notify(Track::TouchedChatSettings);
}

// ---- tabs

void ChatFrame::_updateTabBtn() {
    constexpr Color Chosen{255, 251, 226}, Other{127, 87, 59};
    ForEach("#CanvasTab.CanvasTab_%d", 1, 5, [&](D_Canvas& tab, int) {
        const bool isChosen = tab.getTag() == m_tab;
        tab.Visible({{"ImgSelected", isChosen}, {"Img", !isChosen}});
        // Icon and label follow the tag, so the third button changes along with the place where
        // the player is.
        tab.Image("ImgIcon", "ui/res/chatnew/chat_channel_%d.png", tab.getTag());
        auto* label = tab.Get<D_Label>("Label");
        label->SetBmpFont(isChosen ? "font_1.fnt" : "font_2.fnt");
        label->SetColor(isChosen ? Chosen : Other);
        label->SetTextId(InfoOf(E_ChatFrameTab(tab.getTag())).label);
    });
}

void ChatFrame::_poll(E_ChatFrameTab tab) {
    // The Power War channel is polled only while the war is running; the other tabs depend on the
    // table alone.
    const bool isRunning = tab != ChatTab_PowerWar || Player_PowerWar::m_pThis->GetStage() == PowerWar_Running;
    if (InfoOf(tab).isPolled && isRunning) my<Player_Chat>()->GetWorldChat(ChannelOf(tab));
}

// The lines of the old tab slide out, and those of the new one in.
void ChatFrame::_tabChangeClick(D_Control* clicked) {
    constexpr float HalfWay = 0.1f;
    const auto tab = E_ChatFrameTab(clicked->getTag());
    // Comes before the check below, so that tapping the open tab again also asks for new lines.
    _poll(tab);
    if (tab == m_tab) return;
    D_Control* lines = Get("#CanvasChat");
    lines->stopAllActions();
    const float y = lines->getPositionY();
    // The handle is hidden during the slide. If the panel was folded meanwhile, _fold has already
    // decided about the handle, and this must not show it.
    const auto showHandle = [this] {
        if (m_isExpanded) Visible("#Handle");
    };
    Visible("#Handle", false);
    // The tab changes while the lines are out of the way, 0.1 seconds after the tap. Until then
    // m_tab is still the old one.
    lines->runAction(act::sequence({act::moveTo(HalfWay, {m_chatX - float(lines->_width()), y}),
                                    act::call([this, tab] { _setFrameTab(tab); }), act::moveTo(HalfWay, {m_chatX, y}),
                                    act::call(showHandle)}));
}

void ChatFrame::_setFrameTab(E_ChatFrameTab tab) {
    // Set first, because many of the steps below read m_tab instead of the parameter.
    m_tab = tab;
    _updateTabBtn();
    for (int other = ChatTab_World; other < ChatTab_Count; ++other) {
        const std::string view = InfoOf(E_ChatFrameTab(other)).view;
        // Shows or hides the canvas around the view, which is the part before the dot: CanvasWorld
        // for CanvasWorld.ScrollViewWorld.
        Visible("#CanvasChat." + view.substr(0, view.find('.')), other == tab);
    }
    _showInput(tab);
    _changeChatType(ChatType_Text);
    _changeCanvasTopWidth();
    _hideAllPopMenu();
    Visible("#CanvasVoiceTip", false);
    // What the player looks at no longer counts as unread.
    _setNewChatNum(tab, 0);
    _showBelow(tab);
    _updateSendButton(0);
    if (tab == ChatTab_World) _updateTrumpetItem();
    if (tab == ChatTab_Private) {
        _refreshPrivateListBox(false);
        _requestOnlineStatus();
    }
    if (tab == ChatTab_Alliance) _askAllianceLines();
}

// The player may be taken in or sent out while he looks at the alliance's tab.
void ChatFrame::_followAlliance() {
    if (!IsTabShown(ChatTab_Alliance)) return;
    const bool asksToJoin = Get("#AddConsortiaTip")->isVisible();
    // The tip to join and the membership should exclude each other. If both are true or both
    // false, the tab is out of date and is set up again.
    if (asksToJoin == GetMainPlayer()->GetConsortiaMySelf()->IsIn()) _setFrameTab(ChatTab_Alliance);
}

void ChatFrame::_askAllianceLines() {
    const i32 alliance = GetMainPlayer()->GetConsortiaMySelf()->consortiaId;
    if (alliance < 0) return;
    const bool isEmpty = m_views[ChatTab_Alliance].view->GetContent()->GetControls().empty();
    // Asks once for each alliance, and again while the view is empty. The exchange stands first so
    // that the alliance is noted in both cases.
    if (std::exchange(m_allianceAsked, alliance) != alliance || isEmpty)
        RequestSocialChatOffline(Chat_Alliance, alliance, false);
}

// Shows the input of the channel, or what the player needs to write there.
void ChatFrame::_showInput(E_ChatFrameTab tab) {
    PlayerBase* player = GetMainPlayer();
    const bool isInAlliance = player->GetConsortiaMySelf()->IsIn();
    const auto isTooWeak = [&](int power) { return player->GetBattlePower() < u32(power); };
    const bool lacksLan = tab == ChatTab_Lan && isTooWeak(StaticDB::GetChatSettings().BattlePower);
    const bool lacksPrivate = tab == ChatTab_Private && isTooWeak(StaticDB::GetChatSettings().BattlePower1);
    const bool lacksAlliance = tab == ChatTab_Alliance && !isInAlliance;
    // Each reason belongs to a tab of its own, so at most one tip shows, and the input only when
    // there is none.
    Visible({{"#CanvasLanTip", lacksLan},
             {"#CanvasPrivateTip", lacksPrivate},
             {"#AddConsortiaTip", lacksAlliance},
             {"#CanvasTop", !lacksLan && !lacksPrivate && !lacksAlliance}});
    if (lacksAlliance) {
        const bool hasHall = player->GetBuildingByBaseId(Base_AllianceHall);
        TextId("#AddConsortiaTip.Canvas.TipLabel", hasHall ? 36115 : Phrase::NoAllianceHall);
        // The button folds the chat and opens the alliance window, so it is offered only to
        // players who have the hall and aren't in a room.
        Visible("#AddConsortiaTip.Btn", hasHall && !isInRoom());
        Get("#AddConsortiaTip.Canvas.ImgBg")->SetBackgroundColor({223, 202, 160});
    }
    const bool isPhrase = tab == ChatTab_Society;
    const bool sendsAtOnce = tab == ChatTab_Alliance || tab == ChatTab_Room || tab == ChatTab_PowerWar;
    const bool takesGifts = tab == ChatTab_World || tab == ChatTab_Alliance || tab == ChatTab_Lan;
    for (int n = 1; n <= 5; ++n) {
        const std::string box = FormatText("EditChat_%d", {n});
        // Compared by name rather than by tab, because two tabs share EditChat_4. The society tab
        // has an empty name, so no box matches and the choice of phrases takes their place.
        Visible("#CanvasTop.CanvasEditChat." + box, box == InfoOf(tab).edit);
    }
    Visible({{"#CanvasTop.CanvasEditChat.CanvasSocialChatChoose", isPhrase},
             {"#CanvasTop.CanvasSend", !sendsAtOnce},
             {"#CanvasTop.CanvasPrivateSend", sendsAtOnce},
             {"#CanvasTop.CanvasTrumpet", tab == ChatTab_World},
             {"#CanvasTop.BtnEmoji", !isPhrase},
             {"#CanvasTop.BtnRed", takesGifts}});
}

void ChatFrame::_changeChatType(E_ChatType type) {
    const bool isVoice = type == ChatType_Voice;
    const bool mayTalk = m_tab == ChatTab_Alliance || m_tab == ChatTab_Private;
    // World and society have no switch to voice at all. Lan and Power War show it disabled;
    // alliance, private and room can use it.
    const bool showsSwitch = m_tab != ChatTab_World && m_tab != ChatTab_Society;
    Visible({{"#CanvasTop.CanvasTypeText", isVoice},
             {"#CanvasTop.CanvasTypeVoice", !isVoice && showsSwitch},
             {"#CanvasTop.CanvasRecord", isVoice},
             {"#CanvasTop.CanvasEditChat", !isVoice}});
    Enable("#CanvasTop.CanvasTypeVoice", mayTalk || m_tab == ChatTab_Room);
    if (isVoice) PlatformImpl::checkVoicePermission();
}

// The partners of private chats take some room, so the bar begins later there.
void ChatFrame::_changeCanvasTopWidth() {
    D_Control* ground = Get("#CanvasTop.ImgBg");
    // The tag holds the full width from _initUI, so a smaller width means that the bar is already
    // narrowed. Without this comparison, each change of tab would shift the parts further.
    const bool isNarrow = ground->_width() < ground->getTag(), narrows = m_tab == ChatTab_Private;
    if (isNarrow == narrows) return;
    // Cut to a whole number, so the same amount is taken and given back. A list 150 wide and a
    // fixed size of 20 give 130: a bar of 900 shrinks to 770 and later returns to 900.
    const float by = (narrows ? 1 : -1) * float(int(float(Get("#ListBoxPrivate")->_width()) - GetFixedSize(20)));
    D_Control* record = Get("#CanvasTop.CanvasRecord");
    for (D_Control* shrinking : {ground, record})
        shrinking->setContentSize({float(shrinking->_width()) - by, float(shrinking->_height())});
    std::vector<D_Control*> moving{Get("#CanvasTop.CanvasTypeVoice"), Get("#CanvasTop.CanvasTypeText")};
    // Normally the bar moves right with the buttons and so keeps its right end. In Arabic it stays
    // where it is, loses width at the right, and only the buttons move left.
    if (!IsArial()) moving.insert(moving.end(), {ground, record});
    for (D_Control* control : moving) control->setPositionX(control->getPositionX() + (IsArial() ? -by : by));
    D_Control* label = Get("#CanvasTop.CanvasRecord.Label");
    // The label takes 92 percent of the record bar, with 4 percent free on either side.
    label->setContentSize({float(record->_width()) * 0.92f, float(label->_height())});
    label->setPositionX(float(record->_width()) * 0.04f);
}

void ChatFrame::_hideAllPopMenu() {
    // Can be called before the window is built, when there are no controls yet.
    if (!GetRoot()) return;
    Visible({{"#CanvasMsgChoosePopMenu", false}, {"#CanvasMenuConsortia", false}, {"#CanvasPop", false}});
    if (EmojiWorldFrame* emoji = EmojiWorldFrame::m_pThis.Shown()) emoji->Close(false);
}

// ---- time

void ChatFrame::Update(float seconds) {
    // Only the open tab is polled, and only while the panel is expanded.
    if (m_isExpanded && IsShow()) _poll(m_tab);
    _updateSendButton(seconds);
}

void ChatFrame::LoadFrame() {
    constexpr int AtOnce = 50;
    // While the panel is folded, the lines stay in their queues.
    if (!m_isExpanded) return;
    for (int tab = ChatTab_World; tab < ChatTab_Count; ++tab) {
        std::deque<ChatLine>& waiting = m_views[tab].waiting;
        // Polled channels get one line per call, so they flow in singly. The others get up to 50:
        // 120 waiting lines take three calls.
        for (int count = InfoOf(E_ChatFrameTab(tab)).isPolled ? 1 : AtOnce; count-- && !waiting.empty();
             waiting.pop_front())
            _appendLine(E_ChatFrameTab(tab), waiting.front());
    }
    View& shown = m_views[m_tab];
    // The player has scrolled down to the newest line, so the count of lines below is reset. The
    // tolerance of half a unit is the same as in ArrangeChatLines.
    if (shown.below && shown.view->GetViewOffset().y > -0.5f) {
        shown.below = 0;
        _showBelow(m_tab);
    }
}

void ChatFrame::Clear() {
    // In these fields -1 stands for none. With m_allianceAsked reset, the lines of the alliance
    // are requested again.
    m_partner = m_awaited = m_pending = m_allianceAsked = -1;
    m_partnersAsked = false;
    m_asksBeforeWorld = true;
    m_unread.clear();
    m_news = {};
    // The plain fields above are reset in any case; the rest works on controls and needs a built
    // window.
    if (!GetRoot()) return;
    m_talk.Stop();
    _setVoicePlayBtn(nullptr, 0);
    m_partners.BindItemDatas(std::vector<i64>{});
    for (int tab = ChatTab_World; tab < ChatTab_Count; ++tab) _emptyView(E_ChatFrameTab(tab));
    _refreshPrivateTotalRedTip();
    _showNewTotal();
}

// The check of the root in the loop condition makes this do nothing before the window is built.
void ChatFrame::SetAllEditBox(bool enable) {
    for (int n = 1; n <= 5 && GetRoot(); ++n)
        Get<D_EditBox>(FormatText("#CanvasTop.CanvasEditChat.EditChat_%d", {n}))->SetEditEnable(enable);
}
