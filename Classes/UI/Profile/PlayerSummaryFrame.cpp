/*
 * Shows a player's card with his rank, alliance, collection and heroes, and offers what can be
 * done with him. Cards of others come from the server, while the player's own is put together
 * locally in the same message type, so both take one path through Show and _showPlayInfo. m_card
 * is the state that the buttons work on; changes to friendship or blocking are written into it
 * before the buttons are set again. The heroes on display are objects made for this card, and they
 * are destroyed when the list lets them go.
 */
#include "Classes/UI/Profile/PlayerSummaryFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroSkin.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewMainFrame.h"
#include "Classes/UI/Arena/BattleChooseFrame.h"
#include "Classes/UI/Battle/AttackOpponent.h"
#include "Classes/UI/Battle/PlunderNewFrame.h"
#include "Classes/UI/Chat/ChatAcusationFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Chat/ChatHeroInfoFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "Classes/UI/GuildWar/GVGChatFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmExploreFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmMainFrame.h"
#include "Classes/UI/Profile/Captions.h"
#include "Classes/UI/Profile/PlayerChooseHeroFrame.h"
#include "Classes/UI/TopRace/TopRankFrame.h"
#include "uitoolkit/D_Frame.h"

static E_Game_State state() { return GameLogic::m_pThis->GetState(); }

HANDLER(1079, RespPlayerInformation, MSG_RESP_PLAYER_CARD) {
    PlayerSummaryFrame* card = PlayerSummaryFrame::m_pThis;
    // A card that is already open is closed first, even where the new one won't be shown. During
    // the two team states the answer is dropped.
    card->Close(false);
    if (state() == State_TeamDungeon || state() == State_TeamDefendBattle) return;
    m->user == GetUserId() ? card->ShowSelf() : card->Show(m);
}

void PlayerSummaryFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);  // gets touches before the screen below
    Click("#LookCanvas", &PlayerSummaryFrame::_visit);
    Click("#BattleCanvas", &PlayerSummaryFrame::_battle);
    Click("#ChatCanvas", &PlayerSummaryFrame::_write);
    Click("#BlackListCanvas", &PlayerSummaryFrame::_block);
    Click("#BtnAdd", &PlayerSummaryFrame::_befriend);
    Click("#BtnHero", [] { PlayerChooseHeroFrame::m_pThis->Show(true); });
    Click("#BtnCopy", [this] { my<Player_Profile>()->SetCopyedString(PlainText(m_card.name())); });
    Click("#ReportCanvas", &PlayerSummaryFrame::_accuse);
    Click("#CanvasInvite.ImgInvite", &PlayerSummaryFrame::_invite);
    // A place in the list is used as an index into m_records, so RefreshHeroList must keep both in
    // step.
    BindShownHeroes(m_heroes, this, "#HeroList",
                    [this](int place) { ChatHeroInfoFrame::m_pThis->Show(m_records, size_t(place)); });
    // The list owns the heroes that CreateSocialHero made for it, and this is where they are given
    // back.
    m_heroes.OnRelease([](std::vector<Hero*>& heroes) {
        for (Hero* hero : heroes) GameObjectManager::m_pThis->DestoryObject(hero);
    });
    if (GetControl("InfoView.CloseImg")) Click("InfoView.CloseImg", [this] { Close(true); });
    HideLeftovers({"#MsgCanvas"});
    for (const char* ground : {"#LookCanvas.bg", "#ChatCanvas.bg", "#BattleCanvas.bg", "#BlackListCanvas.bg"})
        if (D_Control* shade = GetControl(ground)) shade->setOpacity(72);
    ExplainCaptions(*this, {"#JueCanvas.PropertyCanvas", "#AllianceCanvas.PropertyCanvas", "#HeroCanvas.PropertyCanvas",
                            "#SkinCanvas.PropertyCanvas"});
}

void PlayerSummaryFrame::_setText() {
    TextId("InfoView.TitleLabel", 44026);
    TextId("#CanvasInvite.TipLabel", 170005);
    TextId("#LookCanvas.Label", 1206);
    TextId("#ChatCanvas.Label", 34107);
    TextId("#BlackListCanvas.Label", 34703);
    TextId("#BtnAdd.add.Label", 34108);
    TextId("#BtnAdd.delete.Label", 34117);
}

void PlayerSummaryFrame::_initData() {
    Listen(FriendLost, [this] {
        // The friend list is asked again, since the lost friend may be somebody else. The battle
        // button depends on friendship too, so it is set anew as well.
        m_card.isFriend = my<Player_Friends>()->GetFriendChatUserInfo(m_card.user) != nullptr;
        _showFriendship();
        _enableActions();
    });
}

void PlayerSummaryFrame::_doClose() {
    FormBase::_doClose();
    // Binding an empty list releases the heroes, which would otherwise live on while the card is
    // closed.
    m_heroes.BindItemDatas({});
}

// ---- the card

bool PlayerSummaryFrame::_isSelf() const { return m_card.user == GetUserId(); }

void PlayerSummaryFrame::Show(const MSG_RESP_PLAYER_CARD* card) {
    // The frame must be open before its controls are filled. If it can't open, the old m_card
    // stays. The card is copied because the caller's may be a local one, as in ShowSelf.
    Show(true);
    if (!IsShow()) return;
    m_card = *card;
    _showPlayInfo();
}

void PlayerSummaryFrame::ShowSelf() {
    const PlayerBase* player = GetMainPlayer();
    // Starts zeroed, so fields not set below, such as friendship and the name, stay empty.
    // _showPlayInfo and RefreshHeroList take the name and heroes from the player himself.
    MSG_RESP_PLAYER_CARD card{};
    card.user = player->GetUserId();
    card.avatar = my<Player_Profile>()->GetHeadInfo();
    card.power = player->GetBattlePower();
    card.heroesOwned = u16(my<Player_Profile>()->GetHeroMarkNum());
    card.skins = u16(Player_HeroSkin::m_pThis->GetHeroSkinNum());
    if (const MSG_RESP_CONSORTIAMYSELF* alliance = GetMainPlayer()->GetConsortiaMySelf(); alliance->IsIn()) {
        card.hasAlliance = 1;
        card.flag = alliance->bannerId;
        // Writes the alliance's name straight into the message's bytes, at most 31 of them from
        // byte 72 on. The copy adds no closing zero, so it relies on the card having been zeroed.
        alliance->name().copy(reinterpret_cast<char*>(card.bytes) + 72, 31);
    }
    Show(&card);
}

bool PlayerSummaryFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = FormBase::RiseToTop(above, popped);
    // The player may have picked other heroes in the frame that lay above.
    if (_isTop()) RefreshHeroList();
    return rises;
}

void PlayerSummaryFrame::_showPlayInfo() {
    Get<D_AvatarCanvas>("#CanvasAvatar")->SetAvatar(m_card.avatar);
    Text("#Name", _isSelf() ? GetMainPlayer()->GetName() : PlainText(m_card.name()));
    Text("#Power", "%d", m_card.power);
    // The rank isn't part of the card but follows from the battle power. Without a match the icon
    // and label stay as they are.
    if (const T_NobilityInfo* rank = StaticDB::GetNobilityInfoByBattlePower(int(m_card.power))) {
        Image("#JueCanvas.ImgIcon", rank->Icon);
        TextId("#JueCanvas.Label", rank->RankId);
    }
    _showAlliance();
    _showOwned("#HeroCanvas", m_card.heroesOwned, StaticDB::GetHeroManual().size());
    _showOwned("#SkinCanvas", m_card.skins, StaticDB::GetHeroSkins().size());
    _showFriendship();
    _enableActions();
    _placeActions();
    RefreshHeroList();
}

// Spreads the buttons over their row, from the first one's place on.
void PlayerSummaryFrame::_placeActions() {
    constexpr const char* Others[] = {"#ChatCanvas", "#BattleCanvas", "#BlackListCanvas"};
    const D_Control* first = Get("#LookCanvas");
    // The distance between neighbours. A row 600 wide with a first button of 120 gives (600 - 120)
    // / 3 = 160, so buttons starting at 0 stand at 160, 320 and 480.
    const float room = float(Get("#operateCanvas")->_width() - first->_width()) / float(std::size(Others));
    float x = first->getPositionX();
    // With IsArial() the row runs to the left. Positions are counted from the first button, which
    // doesn't move, so repeated calls give the same result.
    for (const char* button : Others) Get(button)->setPositionX(x += IsArial() ? -room : room);
}

void PlayerSummaryFrame::_showAlliance() {
    Visible({{"#CanvasInvite", !m_card.hasAlliance},
             {"#AllianceCanvas.ImgIcon", m_card.hasAlliance},
             {"#AllianceCanvas.Label", m_card.hasAlliance}});
    if (D_Control* caption = GetControl("#AllianceCanvas.PropertyCanvas")) caption->setVisible(m_card.hasAlliance);
    // Without an alliance the invitation takes the place of its icon and name, and there is
    // nothing to fill in.
    if (!m_card.hasAlliance) return;
    Image("#AllianceCanvas.ImgIcon", "icon/Corps/%d.png", m_card.flag);
    Text("#AllianceCanvas.Label", PlainText(m_card.alliance()));
}

void PlayerSummaryFrame::_showOwned(const char* canvas, int owned, size_t all) {
    constexpr float Gap = 5;
    const std::string labels = std::string(canvas) + ".LabelCanvas.";
    Text(labels + "OwnLabel", "%d", owned);
    Text(labels + "LmitLabel", "/%d", all);
    D_Control *left = Get(labels + "OwnLabel"), *right = Get(labels + "LmitLabel");
    IsArial() ? PlaceAfter(right, left, Gap) : PlaceAfter(left, right, Gap);  // numbers run from the left everywhere
}

void PlayerSummaryFrame::RefreshHeroList() {
    std::vector<SOCIAL_HEROINFO> records;
    // The player's own heroes are read from his profile each time, so a new choice shows at once.
    // Those of others are the ones sent with the card.
    if (_isSelf())
        for (Hero* hero : my<Player_Profile>()->GetShowHeroes()) records.push_back(ToSocialHero(hero));
    else
        for (const SOCIAL_HEROINFO& record : m_card.heroes()) records.push_back(record);
    m_records.clear();
    std::vector<Hero*> heroes;
    // A record that yields no hero is left out of both lists. If the second of three fails, the
    // third becomes place 1 in both, and a click still opens the right record.
    for (const SOCIAL_HEROINFO& record : records)
        if (Hero* hero = CreateSocialHero(record)) {
            heroes.push_back(hero);
            m_records.push_back(record);
        }
    Visible("#LabelTip", heroes.empty());
    FillShownHeroes(m_heroes, std::move(heroes));
}

// ---- buttons

void PlayerSummaryFrame::_showFriendship() {
    Visible({{"#BtnAdd.add", !m_card.isFriend}, {"#BtnAdd.delete", m_card.isFriend}});
}

void PlayerSummaryFrame::_enableActions() {
    constexpr int Attack = 1207, Duel = 38084;
    // What the buttons allow depends on whose card it is and on the screens open behind it, so
    // this must run again whenever m_card's friendship or blocking changes.
    const bool isSelf = _isSelf(), isAtHome = GameFrame::m_pThis->IsShow();
    const bool isAway = TeamDungeonFrame::m_pThis.Shown() || TeamDefendFrame::m_pThis.Shown() ||
                        InfinityRealmMainFrame::m_pThis.Shown() || InfinityRealmExploreFrame::m_pThis.Shown();
    Visible(
        {{"#operateCanvas", !isSelf}, {"#ReportCanvas", !isSelf}, {"#BtnCopy", !isSelf}, {"#SelfBtnCanvas", isSelf}});
    TextId("#BattleCanvas.Label", m_card.isFriend ? Duel : Attack);
    // These two take touches even when grey, so that a click can reach _isBarred and the player is
    // told why nothing happens.
    for (const char* button : {"#LookCanvas", "#BattleCanvas"}) Get(button)->SetTouchEnable(true);
    Grey("#LookCanvas", state() != State_HomeCity || isAway);
    Grey("#BattleCanvas", !isAtHome);
    Enable("#BtnHero", isAtHome);
    Enable("#ChatCanvas", !GVGChatFrame::m_pThis.Shown());
    // Blocking works one way here: once the player is blocked, the button takes no more touches.
    Get("#BlackListCanvas")->SetTouchEnable(!m_card.isBlocked);
    Grey("#BlackListCanvas.ImgIcon", m_card.isBlocked);
    // Must come last, because it overrides the states set above while TopRankFrame is shown.
    if (TopRankFrame::m_pThis.Shown())
        for (const char* button : {"#LookCanvas", "#ChatCanvas", "#BattleCanvas"}) Enable(button);
}

// These two ways are grey where they don't begin.
bool PlayerSummaryFrame::_isBarred(const char* button) {
    constexpr int GoHomeFirst = 919941;
    // Gives the message and returns true if the button is grey, so the button's look, set in
    // _enableActions, is also the rule.
    return Refuse(Get(button)->IsGray(), GoHomeFirst);
}

void PlayerSummaryFrame::_visit() {
    // The state is checked again because the button may have been enabled for TopRankFrame outside
    // the home city. In that case the click does nothing.
    if (_isBarred("#LookCanvas") || state() != State_HomeCity) return;
    my<Player_Attack>()->VisitPlayer(m_card.user, Entrance_None);
}

void PlayerSummaryFrame::_write() {
    Close(false);
    // The private chat is opened by user id, so a partner without a chat list is entered first
    // with what the card knows of him. m_card is still usable after Close.
    if (!my<Player_Chat>()->GetUserChatList(m_card.user)) {
        UserChatData partner;
        partner.user = m_card.user;
        partner.name = PlainText(m_card.name());
        partner.power = i32(m_card.power);
        partner.head = m_card.avatar;
        my<Player_Chat>()->AddUserChatData(std::move(partner));
    }
    ChatFrame::m_pThis->ShowQuick(ChatTab_Private, m_card.user);
}

void PlayerSummaryFrame::_battle() {
    if (_isBarred("#BattleCanvas")) return;
    // A friend is challenged to a duel, which needs no money here. Attacking anyone else requires
    // the price of a search, and holding exactly that much is enough.
    if (m_card.isFriend) return BattleChooseFrame::m_pThis->Show(m_card.user);
    if (Refuse(GetMainPlayer()->GetMoney() < PlunderNewFrame::GetSearchPrice(), Phrase::TooLittleMoney)) return;
    AttackOpponent(this, m_card.user, Entrance_Card);
}

void PlayerSummaryFrame::_befriend() {
    // Ending a friendship asks first. The alert gets this frame, and the deletion itself is in
    // DoDeleteFriend.
    if (m_card.isFriend) return AlertFrame::m_pThis->Show(Alert_DeleteFriend, {}, this);
    my<Player_Friends>()->Addfriend(0, m_card.user);
}

// The 1 removes the friend, where _befriend passes 0 to add one. The card isn't changed here but
// when FriendLost arrives.
void PlayerSummaryFrame::DoDeleteFriend() { my<Player_Friends>()->Addfriend(1, m_card.user); }

void PlayerSummaryFrame::_block() {
    Player_Friends* player = my<Player_Friends>();
    // Adding may fail because he is already on the list, which is as good as success. Only if he
    // isn't there either does the card stay unchanged.
    if (!player->AddBlackList(m_card.user, true) && !player->GetBlackUserInfo(m_card.user)) return;
    m_card.isBlocked = 1;
    _enableActions();
    NC::Notify(FriendsChanged);
}

void PlayerSummaryFrame::_accuse() {
    // The stored report is passed on only if its author is the player on this card; otherwise the
    // accusation starts with an empty text.
    ChatAcusationFrame::m_pThis->Show({m_card.user, m_card.name(), m_card.user == m_author ? m_report : ""});
    Close(true);
}

// On the player's own card, this button leads to the alliances.
void PlayerSummaryFrame::_invite() {
    // The invitation shows on cards without an alliance. To invite somebody else, the player must
    // be in an alliance himself; on his own card he needs an alliance building of at least level 1
    // instead.
    if (!_isSelf()) {
        if (!Refuse(!my<Player_Consortia>()->IsInAlliance(), Phrase::NoAlliance))
            RequestConsortiaInvitePlayer(m_card.user);
    } else if (!Refuse(GetMainPlayer()->GetConsoritiaBuildingLevel() < 1, Phrase::NoAllianceHall)) {
        ConsortiaNewMainFrame::m_pThis->Show();
    }
}
