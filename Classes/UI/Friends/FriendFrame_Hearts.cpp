// Friends, and the hearts that they send each other once a day.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/AgeText.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "Classes/UI/Friends/SocialLists.h"
#include "engine/Action.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

// With a server time of 1000, a friend last seen at 940 gives the age text for 60 seconds; one
// seen at 1000 gives the fixed text, since no time has passed.
static std::string lastSeen(u32 time) {
    constexpr int Now = 38069;
    const i64 seconds = ServerNow() - time;
    return seconds > 0 ? AgeText(seconds) : GetTextInfo(Now);
}

void FriendFrame::_fillFriend(D_Canvas& cell, i64 user) {
    constexpr Color Here{2, 123, 0}, Away{109, 109, 109};
    const FriendChatUserInfo* person = my<Player_Friends>()->GetFriendChatUserInfo(user);
    if (!person) return;
    Player_Frd* hearts = Player_Frd::m_pThis;
    // Null as long as no status is known for this friend. The date then stays empty, and both
    // hearts and the battle button are hidden.
    const MSG_RESP_FRIENDSTATUS_TEMP* status = hearts->GetFriendStatus(user);
    const int sent = hearts->GetFrdSendLoveStatus(user), received = hearts->GetFrdReceiveLoveStatus(user);
    FillPerson(cell, *person);
    auto* head = cell.Get<D_AvatarCanvas>("CanvasAvatar");
    head->SetAvatar(person->head);
    head->SetTouchUserId(user);
    cell.Text("DateLabel", status ? lastSeen(status->lastSeen) : "");
    cell.Get<D_Label>("DateLabel")->SetColor(my<Player_Friends>()->IsOnline(user) ? Here : Away);
    // A heart that was already collected still shows, but grey; the row hides it only when there
    // was none to collect.
    cell.Visible({{"ReceiveHeart", status && received > Heart_None},
                  {"SendHeart", status && sent != Heart_Unknown},
                  {"CanvasBattle", status != nullptr}});
    cell.HideLeftovers({"ImgNew"});
    // Grey is given the state in both directions, so a reused cell loses the look of the friend it
    // showed before.
    cell.Grey("ReceiveHeart.IconImg", received == Heart_Collected);
    cell.Grey("SendHeart.IconImg", sent == Heart_Sent);
    cell.Enable("CanvasBattle", GameFrame::m_pThis->IsShow());
    // The cell is held by reference, which works because the handler sits on a control inside that
    // very cell.
    cell.Click("ReceiveHeart", [this, user, &cell] { _receiveHeart(user, cell); });
    cell.Click("SendHeart", [this, user, &cell] { _sendHeart(user, cell); });
    cell.Click("CanvasBattle", [this, user] { _chooseBattle(user); });
    cell.Click("CanvasSel", [this, user] { _write(user); });
}

void FriendFrame::_write(i64 user) { ChatFrame::m_pThis->ShowQuick(ChatTab_Private, user); }

// ---- hearts

void FriendFrame::_sendHeart(i64 user, D_Canvas& cell) {
    // Turns grey as soon as SendHeart agrees, before the server has answered. If it declines, the
    // icon keeps its look.
    if (Player_Frd::m_pThis->SendHeart(user)) cell.Grey("SendHeart.IconImg");
}
void FriendFrame::_receiveHeart(i64 user, D_Canvas& cell) {
    // Only the icon changes here; the heart takes flight when the answer arrives in
    // Server_RespFriendLoveOperate.
    if (Player_Frd::m_pThis->CollectHeart(user)) cell.Grey("ReceiveHeart.IconImg");
}

void FriendFrame::_optAll() {
    constexpr float Again = 1;
    // If there was nothing to share, the button stays enabled and no pause begins.
    if (!Player_Frd::m_pThis->ShareHearts()) return;
    Enable("#Friend.BottomCanvas.CanvasOptAll", false);
    D_Control* button = Get("#Friend.BottomCanvas.CanvasOptAll");
    // Drops an earlier timer, which would otherwise enable the button before this pause of one
    // second is over.
    button->stopAllActions();
    button->runAction(act::sequence({act::delay(Again), act::call(this, &FriendFrame::_enableOptAll)}));
}

void FriendFrame::_enableOptAll() { Enable("#Friend.BottomCanvas.CanvasOptAll"); }

static void showHearts(D_Paths& screen) {
    screen.Text("#Friend.BottomCanvas.LabelNum", "%d/%d", Player_Frd::m_pThis->GetDial().points,
                Player_Frd::m_pThis->GetFLMaxNum());
}

void FriendFrame::_updateFriendBottomUI() {
    showHearts(*this);
    // The pending timer is cancelled because the button is enabled right away. Choosing the tab or
    // a landing heart thus ends the pause early.
    Get("#Friend.BottomCanvas.CanvasOptAll")->stopAllActions();
    _enableOptAll();
    Enable("#Friend.BottomCanvas.CanvasJump", GameFrame::m_pThis->IsShow());
}

void FriendFrame::Server_RespFriendLoveOperate(const MSG_RESP_FRIEND_LOVE_OPERATE& answer) {
    // On another tab the answer needs no drawing: _changeTab writes the heart count again when the
    // friends tab is chosen.
    if (!IsShow() || m_tab != FriendTab_Friends) return;
    if (answer.operation == Love_All) {
        ToastFor(answer.flag, {{0, 34956}, {1, 34955}});
        showHearts(*this);  // a single heart counts as it lands
    }
    if (answer.operation == Love_Send) ToastFor(answer.flag, {{0, 34960}});
    // A count of zero brings no heart, so nothing flies.
    if (answer.operation == Love_Collect && answer.count) _playReceiveHeartAni(answer.count);
    // Redraws rows and tips but not the heart count, which for a single heart waits for the
    // landing.
    Refresh();
}

// ---- collected hearts fly to the other hearts

void FriendFrame::_playReceiveHeartAni(int count) {
    constexpr float Grown = 1.06f;
    Visible({{"#Friend.HeartAniCanvas", true}, {"#Friend.HeartAniCanvas.bkg", true}});
    Text("#Friend.HeartAniCanvas.CanvasFlyHeart.Label", "+%d", count);
    D_Control* heart = Get("#Friend.HeartAniCanvas.CanvasFlyHeart");
    const D_Control* goal = Get("#Friend.BottomCanvas.ImgHeart");
    // moveTo works in the coordinates of the heart's parent, while the goal lies in another
    // canvas. Its origin is therefore taken to world coordinates and back into that parent.
    const Point to = heart->getParent()->toNode(goal->toWorld({}));
    // A heart collected during a flight starts over from home. The flight it cuts short never
    // lands, but nothing is lost, as the next landing writes the total and not a sum.
    heart->stopAllActions();
    heart->setPosition(m_heartHome);
    heart->setScale(1);
    // Growing, shrinking and waiting take 0.12 + 0.12 + 0.4 = 0.64 seconds. The shared step lasts
    // as long as its longer part, 0.4, so the heart lands after about 1.04 seconds.
    heart->runAction(act::sequence({act::scaleTo(0.12f, Grown), act::scaleTo(0.12f, 1), act::delay(0.4f),
                                    act::call([this] { Visible("#Friend.HeartAniCanvas.bkg", false); }),
                                    act::together({act::scaleTo(0.3f, 0.5f), act::moveTo(0.4f, to)}),
                                    act::call(this, &FriendFrame::_heartFlyEnd)}));
}

void FriendFrame::_heartFlyEnd() {
    Visible("#Friend.HeartAniCanvas", false);
    _updateFriendBottomUI();
    D_Control* heart = Get("#Friend.BottomCanvas.ImgHeart");
    heart->stopAllActions();
    // A pulse that was cut short could leave the heart enlarged, so its size is reset before the
    // next one.
    heart->setScale(1);
    heart->runAction(act::sequence({act::scaleTo(0.12f, 1.06f), act::scaleTo(0.12f, 1)}));
}
