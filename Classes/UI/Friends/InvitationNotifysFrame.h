/*
 * Declares one window that is split over three sources by subject: the tabs, the private chats,
 * and the people with their invitations. Outside code opens it with Show, ShowFriend or
 * PrivateChat, and reports chat lines through AppendUserChat and DeleteLastChat. The parts work
 * together through a few fields: m_tab decides what is filled, m_partner who is written to,
 * m_target whom a menu acts on, and m_unread feeds the marks.
 */
#pragma once
#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/UI/Chat/TalkButton.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The values are used as numbers: value + 1 is the number in the name of the tab's button, so the
// order must match the layout.
enum E_InvitationNotifysFrameTab : int { HubTab_None = -1, HubTab_Chat, HubTab_Friends, HubTab_People, HubTab_Invited };

// The player's contacts in one window: private chats, friends, other players, and invitations.
//   InvitationNotifysFrame::m_pThis->PrivateChat(user, name);
class InvitationNotifysFrame : public FormBase {
  public:
    static inline Single<InvitationNotifysFrame> m_pThis;
    InvitationNotifysFrame();
    using FormBase::Show;
    // The using line keeps the other overloads of Show callable, which this override would hide.
    void Show(bool animated) override;
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override;
    void ShowFriend();
    // The name is shown at once, before data about the user arrives.
    void PrivateChat(i64 user, const std::string& name);
    // Acts on m_target, so the friend's menu must have been opened before.
    void DoDeleteFriend();
    void CleanUserCache();  // for another login

    // ---- news of private chats, also while the window is closed
    void AppendUserChat(const UserChatData& chat, const UserChatLine& line);
    void DeleteLastChat(i64 user);
    // The sum is cut at 99.
    int GetNewChatNum() const;  // number of unread lines

    // ---- voices
    bool IsSendVoice();  // to the partner of the open chat
    void SetVoiceErr(int error) { m_talk.ShowError(error); }
    void SetVoiceVolume(int volume) { m_talk.SetVolume(volume); }

  private:
    static constexpr auto Ground = "#Ground", ShareAll = "CanvasFriend.BottomCanvas.CanvasOptAll";
    // The values index the table of texts in _showMenu; a new entry needs its text at the same
    // place there.
    enum E_Menu { Menu_Visit, Menu_Befriend, Menu_Block, Menu_Part, Menu_Unblock, Menu_Fight, Menu_Race };
    // A key instead of the invitation itself. Kind also indexes the pictures and texts in
    // _fillInvitation.
    struct Invitation {
        enum Kind { Dungeon, Defence, Battle } kind;
        int room;
        bool operator==(const Invitation&) const = default;
    };
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _doClose() override;

    void _changeTab(E_InvitationNotifysFrameTab tab);
    void _changeTabBtn();
    void _fillTab();
    void _reflash();
    void _refreshTip();
    void _showPeople(bool blocked);
    void _lightButton(const char* name, bool isChosen);
    void _askWhoIsHere();

    // ---- private chats
    void _fillRecent(D_Canvas& cell, i64 user);
    void _showUserChatlist(i64 user);
    void _showPartner(const std::string& name, i32 power);
    void _showPower(i32 power);
    void _fillLine(D_Canvas& cell, const UserChatLine& line);
    void _fillBubble(D_Canvas& cell, const UserChatBase& line);
    void _sendBtnClick();
    void _showEmoji();
    void _changeChatType(bool voice);
    void _reflashSendBtn();
    void _voiceBtnPlay(const UserVoiceChat& voice, D_Control* button);
    void _stopPulse();

    // ---- people
    void _fillFriend(D_Canvas& cell, i64 user);
    void _lowerName(D_Canvas& cell, bool isHere);
    void _fillRecommended(D_Canvas& cell, i64 user);
    void _fillBlocked(D_Canvas& cell, i64 user);
    void _optAll();
    void _showMenu(const char* menu, D_Canvas& cell, i64 user, std::initializer_list<E_Menu> entries);
    void _placeMenu(D_Canvas& menu, D_Canvas& cell);
    void _menuClick(E_Menu entry);
    void _hideMenus();
    void _attack();

    // ---- invitations
    static std::vector<Invitation> _invitations();
    void _fillInvitation(D_Canvas& cell, const Invitation& invitation);
    void _accept(const Invitation& invitation);
    void _refuse(const Invitation& invitation);

    E_InvitationNotifysFrameTab m_tab = HubTab_Chat;
    bool m_showsBlocked = false;
    // No partner is -1. The target outlives its menu, because the choices run after the menu is
    // hidden.
    i64 m_partner = -1, m_target = 0;  // the partner of the open chat; the player whose menu is open
    // By user. Looking up a user with [] adds an entry of 0, which doesn't change the sum.
    std::map<i64, int> m_unread;
    TalkButton m_talk;
    // The button that pulses for the last clip started; null after _stopPulse.
    engine::Ptr<D_Control> m_playing;
    D_ListBox_Binder<i64> m_recent, m_friends, m_recommended, m_blocked;
    D_ListBox_Binder<UserChatLine> m_lines;
    D_ListBox_Binder<Invitation> m_invitations;
};
