/*
 * Shows announcements in one window whose title and buttons depend on the kind. Show stores the
 * kind, _initData looks up the matching Announcement and fills three button slots from it, and a
 * tap runs the chosen function through _click. The chat is disabled while the window is open and
 * enabled again in Close. The bulletin enters through a home notice, which opens the window first
 * and then sets its text.
 */
#include "Classes/UI/System/AnnounceFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/System/UpdateWays.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"

static void openCommunity() {
    // The first address that applies wins: the VK page if one is configured, then the forum in the
    // editions listed for it, and otherwise Discord.
    const std::string& page = !g_strForumVkUrl.empty()              ? g_strForumVkUrl
                              : Service::isEdition("forumEditions") ? g_strForumUrl
                                                                    : g_bDiscordUrl;
    PlatformImpl::getInstance()->BrowserToJump(page, true);
    GameLogic::m_pThis->Exit();
}

static int communityText() { return Service::isEdition("forumEditions") ? 38082 : 1741; }

// A button; without a text it is hidden.
struct Choice {
    int text = 0;
    void (*act)() = nullptr;
    bool isGrey = false;
};
struct Announcement {
    int title = 0;
    std::array<Choice, 3> buttons;  // the first button stands alone in the middle
};

// A kind with one button uses the first slot, and a kind with two leaves it empty and uses the
// others. The default covers the bulletin, whose button lets StepManager check its step.
static Announcement announcement(E_AnnounceType kind) {
    constexpr int Update = 9;
    switch (kind) {
        case Announce_Maintenance:
            return {34103, {{{}, {communityText(), openCommunity}, {19, LogInAgain}}}};
        case Announce_Update:
            // The third value only greys the background: the button still gets its click handler.
            return {Phrase::Notice, {{{}, {Update, OpenUpdatePage}, {20, [] { ContinueWithout(); }, true}}}};
        case Announce_RequiredUpdate:
            return {Phrase::Notice, {{{Update, OpenUpdatePage}, {}, {}}}};
        default:
            return {36009, {{{1707, [] { StepManager::m_pThis->checkStep(true); }}, {}, {}}}};
    }
}

// The new kind is stored before the window opens, because _initData chooses the buttons by it. The
// same kind shown twice doesn't close the open window.
void AnnounceFrame::Show(E_AnnounceType kind) {
    // reopens the window, because another kind has other buttons
    if (kind != std::exchange(m_kind, kind) && IsShow()) Close(false);
    if (ChatFrame* chat = ChatFrame::m_pThis.Shown()) chat->SetEnabled(false);
    BaseFrame::Show();
}

void AnnounceFrame::Close(bool animated) {
    // The base closes first, so that the question for the top frame comes after this window has
    // been told to go. A chat covered by another screen stays disabled.
    BaseFrame::Close(animated);
    ChatFrame* chat = ChatFrame::m_pThis.Shown();
    if (chat && chat == FrameManager::m_pThis->GetTopFrame() && !chat->IsEnabled()) chat->SetEnabled(true);
}

void AnnounceFrame::_initUI() {
    constexpr int OverScreens = 20;
    GetRoot()->SetEvtPriority(-3);  // gets touches before the screens below
    GetRoot()->ZOrder(OverScreens);
    // The dark ground around the window takes the touches that are meant for no screen below.
    for (const char* ground : {"blackBg", "blackBg1", "blackBg2", "blackBg3"})
        if (D_Control* image = GetControl(std::string("FrameBkgCanvs.") + ground)) image->SetClipToParents(false);
    Get<D_Label>("FrameCanvs.TitleLabel")->SetTTFColor({0, 0, 0});
    D_Control* content = Get("FrameCanvs.CanvasMain");
    content->SetTouchEnable(true);
    content->SetZoomEnable(false);
}

void AnnounceFrame::_initData() {
    constexpr const char* Buttons[] = {"FrameCanvs.FuncBtn", "FrameCanvs.FuncBtn2", "FrameCanvs.FuncBtn3"};
    const Announcement all = announcement(m_kind);
    TextId("FrameCanvs.TitleLabel", all.title);
    for (size_t i = 0; i < std::size(Buttons); ++i) {
        const std::string path = Buttons[i];
        const Choice& choice = all.buttons[i];
        Visible(path, choice.text);
        // Empty slots have no function either. Leaving here means that _click never receives a
        // null pointer.
        if (!choice.text) continue;
        TextId(path + ".TxtLabel", choice.text);
        if (GetControl(path + ".ImgBkg")) Grey(path + ".ImgBkg", choice.isGrey);
        Click(
            path, [this, act = choice.act] { _click(act); }, Audio_None);
    }
}

void AnnounceFrame::SetAnnounce(const std::string& text) { ScrollText("FrameCanvs.CanvasMain.TextLabel", text); }

void AnnounceFrame::_click(void (*act)()) {
    // The window closes before the action runs, so an action that opens a screen isn't followed by
    // this closing.
    Close(false);
    act();
    if (GameLogic::m_pThis->GetState() != State_Update) my<Player_Notify>()->CheckNotify();
}

// ---- the day's news; each announcement of the server's configuration is shown once

static bool isNow(i64 now) {
    constexpr i64 Later = 18'000;  // the news starts and ends this many seconds later than its configuration says
    // A start that can't be read counts as 0, so the news has long begun. An end that can't be
    // read also counts as 0, so it is over. With a start of 100000 and an end of 186400, the news
    // runs from 118001 to 204399.
    const i64 start = API_StringToTimeEX(g_strBulletinTimeStart).value_or(0);
    const i64 end = API_StringToTimeEX(g_strBulletinTimeEnd).value_or(0);
    return now > start + Later && now < end + Later;
}

static const HomeNotice s_bulletin{HomeNotice::Announcement, [] {
                                       if (!g_bBulletinShowFlag) return false;
                                       // The second text replaces the first only during its
                                       // period. Outside it, or when it is empty, the first is
                                       // shown.
                                       const bool hasSecond = isNow(ServerNow()) && !g_strBulletinContent2.empty();
                                       const std::string& text =
                                           hasSecond ? g_strBulletinContent2 : g_strBulletinContent;
                                       // Leaves the flag set, so a text that arrives later can
                                       // still be shown.
                                       if (text.empty()) return false;
                                       AnnounceFrame::m_pThis->Show(Announce_Bulletin);
                                       AnnounceFrame::m_pThis->SetAnnounce(text);
                                       g_bBulletinShowFlag = false;
                                       return AnnounceFrame::m_pThis->IsShow();
                                   }};
