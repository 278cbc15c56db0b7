/*
 * Lists an alliance's members page by page and offers the actions that the player's post allows.
 * Show fixes the alliance, _ask requests a page, and the handler for message 2209 passes the reply
 * to RespConsortiaMember, which binds it to the list; the list asks for further pages through
 * OnAddIn. A click on a member's button runs _openMenu, which remembers the member in m_chosen for
 * the menu's actions. Alliance news makes the shown list ask again.
 */
#include "Classes/UI/Alliance/ConsortiaNewMemberFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewDiscountMlistFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/ExitFrame.h"
#include "Classes/UI/Coop/InviteMultiPveFrame.h"

static const MSG_RESP_CONSORTIAMYSELF& own() { return *GetMainPlayer()->GetConsortiaMySelf(); }

static const OnConsortiaNews s_news({News_Any}, [](const auto&) {
    if (auto* screen = ConsortiaNewMemberFrame::m_pThis.Shown()) screen->Refresh();
});

// One reply serves several screens. The invitation frame gets it in any case, and the purpose then
// decides between the discount list (1) and this one.
HANDLER(2209, RespConsortiaMember, MSG_RESP_CONSORTIAMEMBER) {
    constexpr int OfBargain = 1;
    InviteMultiPveFrame::m_pThis->RespAllyMembers(m);
    if (m->purpose == OfBargain)
        ConsortiaNewDiscountMlistFrame::m_pThis->RespConsortiaMember(m);
    else
        ConsortiaNewMemberFrame::m_pThis->RespConsortiaMember(m);
}

// Compared afresh at each call, so the answer follows a change of the player's alliance while the
// screen is open.
bool ConsortiaNewMemberFrame::_isOwn() const { return m_alliance == own().consortiaId; }

void ConsortiaNewMemberFrame::Show(int alliance, bool animated) {
    // -1 is replaced by the real ID before the base call, so that requests and replies can be
    // matched against it.
    m_alliance = alliance == -1 ? own().consortiaId : alliance;
    FormBase2::Show(animated);
}

void ConsortiaNewMemberFrame::_initUI() {
    constexpr int AboutPosts = 115111;
    Click("CanvasMain.ButtonInfo", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::Help, AboutPosts, {}, true); });
    Click("CanvasPop", &ConsortiaNewMemberFrame::_closeMenu);
    // The actions are plain function pointers and can't capture anything, so they get the member
    // as an argument and reach the screen through m_pThis. The menu closes first, which enables
    // the list again; m_chosen survives that.
    const auto onMenu = [this](const char* button, void (*act)(const Member& member)) {
        Click(std::string("CanvasPop.CanvasMenu.") + button, [this, act] {
            _closeMenu();
            act(m_chosen);
        });
    };
    onMenu("ButtonKick", [](const Member&) { m_pThis->_remove(); });
    onMenu("ButtonLeader",
           [](const Member& member) { ExitFrame::m_pThis->Show(Exit_HandOverLead, {member.userId}, m_pThis); });
    onMenu("ButtonVice", [](const Member& member) {
        // Works as a switch: a deputy becomes an ordinary member, anyone else a deputy.
        RequestConsortiaSetJob(member.userId, member.post == Post_Deputy ? Post_Member : Post_Deputy);
    });
    onMenu("ButtonMore", [](const Member& member) { RequestPlayerInformation(member.userId); });
    m_members.Bind(this, "#ListBox", &ConsortiaNewMemberFrame::_fill);
    m_members.OnAddIn([this](int page) { _ask(page); });
}

void ConsortiaNewMemberFrame::_initData() {
    _closeMenu();
    // The own alliance's numbers are known already; for another one the title waits for the first
    // page.
    if (_isOwn()) RefreshMemberCount(own().memberCount, own().memberMax);
    _ask(0);
}

void ConsortiaNewMemberFrame::_doClose() {
    FormBase2::_doClose();
    // Emptied so that a later Show for another alliance doesn't begin with these members.
    m_members.BindItemDatas({});
}

void ConsortiaNewMemberFrame::_ask(int page) {
    constexpr int OwnList = 0, OtherList = 2;
    RequestConsortiaMember(m_alliance, page, _isOwn() ? OwnList : OtherList, 0);
}

void ConsortiaNewMemberFrame::Refresh() {
    if (IsShow()) AskAgain(m_members, [this](int page) { _ask(page); });
}

void ConsortiaNewMemberFrame::RefreshMemberCount(int count, int most) {
    constexpr int Members = 3;
    m_most = most;
    Text("CanvasMain.CanvasTitle.LabelCount", "%s(%d/%d)", GetTextInfo(Members), count, most);
}

void ConsortiaNewMemberFrame::RespConsortiaMember(MSG_RESP_CONSORTIAMEMBER* page) {
    // Drops replies that come after closing, or late ones for an alliance viewed before.
    if (!IsShow() || page->consortiaId != m_alliance || !IsPage(page->pageIndex)) return;
    const auto entries = page->entries();
    m_members.BindItemDatasOnAddIn(AllOf(entries), page->pageIndex, page->totalCount);
    // The count comes from the page but the maximum does not: it is the own alliance's, or the
    // last one given to RefreshMemberCount.
    RefreshMemberCount(page->totalCount, _isOwn() ? own().memberMax : m_most);
}

void ConsortiaNewMemberFrame::_fill(D_Canvas& cell, const Member& member) {
    constexpr i64 WorthOfExtra = 10;
    const bool isMe = member.userId == GetUserId();
    ShowHead(cell, member.head, member.userId);
    cell.Text("LabelName", PlainText(TextOf(member.name)));
    // ShowPost gets a weighted sum: a donation of 500 with 3 extra gives 500 + 10 * 3 = 530.
    // LabelRes below still shows 500.
    ShowPost(cell, member.post, member.donation + WorthOfExtra * member.extraDonation);
    cell.Visible("LabelState", _isOwn());
    ShowPresence(cell, member);
    cell.Text("LabelPower", "%d", member.power);
    cell.Text("LabelRes", "%d", member.donation);
    cell.Visible({{"ButtonQuit", isMe}, {"ButtonMenu", !isMe}});
    cell.Click("ButtonQuit", [this] { _leave(); });
    // The member is captured by value, so the handler doesn't depend on the list's entry staying
    // alive.
    cell.Click("ButtonMenu", [this, member](D_Control* button) { _openMenu(member, button); });
}

void ConsortiaNewMemberFrame::_openMenu(const Member& member, D_Control* button) {
    constexpr int Deputy = 36173, NoDeputy = 36178;
    const bool isLeader = own().post == Post_Leader,
               isOrdinary = member.post != Post_Leader && member.post != Post_Deputy;
    // A leader gets the menu for any other member, a deputy just for ordinary ones. In the
    // remaining cases, and in other alliances, the click requests the member's information
    // instead.
    if (!_isOwn() || !(isLeader || (own().post == Post_Deputy && isOrdinary)))
        return RequestPlayerInformation(member.userId);
    m_chosen = member;
    Visible("CanvasPop");
    m_members.GetListBox()->SetEnabled(false);
    D_Control* menu = Get("CanvasPop.CanvasMenu");
    // Half the button's height less half the menu's: 60 and 200 give 30 - 100 = -70. The clamp
    // below then keeps the menu inside its parent, which must be at least as large as the menu,
    // since std::clamp needs ordered bounds.
    const float middle = float(int(button->getContentSize().height) / 2 - int(menu->getContentSize().height) / 2);
    const engine::Size room = menu->getParent()->getContentSize(), size = menu->getContentSize();
    const engine::Point place = menu->getParent()->toNode(button->toWorld({0, middle}));
    menu->setPosition(std::clamp(place.x, 0.f, room.width - size.width),
                      std::clamp(place.y, 0.f, room.height - size.height));
    TextId("CanvasPop.CanvasMenu.ButtonVice.Label", member.post == Post_Deputy ? NoDeputy : Deputy);
    // A deputy who opens the menu can't use these two buttons; changing posts is left to the
    // leader.
    Enable("CanvasPop.CanvasMenu.ButtonLeader", isLeader);
    Enable("CanvasPop.CanvasMenu.ButtonVice", isLeader);
}

void ConsortiaNewMemberFrame::_closeMenu() {
    Visible("CanvasPop", false);
    m_members.GetListBox()->SetEnabled(true);
}

void ConsortiaNewMemberFrame::_remove() {
    constexpr int NotWhileYouVote = 34791;
    if (!Refuse(own().voteOpen, NotWhileYouVote)) ExitFrame::m_pThis->Show(Exit_RemoveMember, {m_chosen.userId}, this);
}

void ConsortiaNewMemberFrame::_leave() {
    constexpr int HandOverFirst = 36169;
    const bool isLeader = own().leaderUserId == GetUserId();
    // A leader with other members has to hand over first. A leader who is alone gets the
    // Exit_Alliance2 question, anyone else Exit_Alliance.
    if (!Refuse(isLeader && own().memberCount > 1, HandOverFirst))
        ExitFrame::m_pThis->Show(isLeader ? Exit_Alliance2 : Exit_Alliance, {GetUserId()}, this);
}
