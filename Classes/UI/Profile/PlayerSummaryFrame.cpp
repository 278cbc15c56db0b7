#include "Classes/UI/Profile/PlayerSummaryFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/GameLogic.h"
#include "Classes/Logic/Hero.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/ToastFor.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Battle/AttackOpponent.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Battle/PlunderNewFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

constexpr E_ChoosePlayerEntrance FromCard{18};  // where the user comes back to

static E_Game_State state() { return GameLogic::m_pThis->GetState(); }

HANDLER(1079, RespPlayerInformation, MSG_RESP_PLAYER_CARD) {
    PlayerSummaryFrame* card = PlayerSummaryFrame::m_pThis;
    card->Close(false);
    if (state() == State_TeamDungeon || state() == State_TeamDefendBattle) return;
    m->user == GetUserId() ? card->ShowSelf() : card->Show(m);
}

void PlayerSummaryFrame::_initUI() {
    FormBase::_initUI();
    if (!GetRoot()) return;
    Click("#LookCanvas", &PlayerSummaryFrame::_visit);
    Click("#BattleCanvas", &PlayerSummaryFrame::_battle);
    Click("#ChatCanvas", &PlayerSummaryFrame::_write);
    Click("#BlackListCanvas", &PlayerSummaryFrame::_block);
    Click("#BtnAdd", &PlayerSummaryFrame::_befriend);
}

void PlayerSummaryFrame::_setText() {
    FormBase::_setText();
    TextId("#LookCanvas.Label", 1206);
    TextId("#ChatCanvas.Label", 34107);
    TextId("#BlackListCanvas.Label", 34703);
}

// ---- whose it is

void PlayerSummaryFrame::Show(const MSG_RESP_PLAYER_CARD* card) {
    Show(true);
    if (!IsShow()) return;
    m_card = *card;
    _showPlayInfo();
}

void PlayerSummaryFrame::ShowSelf() {
    const Player* player = GetMainPlayer();
    std::set<int> marks;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) marks.insert(hero->info->Mark);
    MSG_RESP_PLAYER_CARD card{};
    card.user = player->GetUserId();
    card.avatar = my<Player_Profile>()->GetHeadInfo();
    card.power = player->GetBattlePower();
    card.heroesOwned = u16(marks.size());
    Show(&card);
}

void PlayerSummaryFrame::_showPlayInfo() {
    constexpr int Add = 34108, Remove = 34117;
    const bool isSelf = m_card.user == GetUserId();
    Get<D_AvatarCanvas>("#CanvasAvatar")->SetAvatar(m_card.avatar);
    Text("#Name", isSelf ? GetMainPlayer()->GetName() : m_card.name());
    Text("#Power", "%d", m_card.power);
    TextId("#BtnAdd.Label", m_card.isFriend ? Remove : Add);
    if (const T_NobilityInfo* rank = StaticDB::GetNobilityInfoByBattlePower(int(m_card.power))) {
        Image("#JueCanvas.ImgIcon", rank->Icon);
        TextId("#JueCanvas.Label", rank->RankId);
    }
    _showAlliance();
    _showOwned("#HeroCanvas", m_card.heroesOwned, StaticDB::GetHeroManual().size());
    _showOwned("#SkinCanvas", m_card.skins, StaticDB::GetHeroSkins().size());
    _enableActions(isSelf);
    _showHeroes();
}

void PlayerSummaryFrame::_showAlliance() {
    constexpr int NoAlliance = 914230;
    Visible("#AllianceCanvas.ImgIcon", m_card.hasAlliance);
    if (!m_card.hasAlliance) return TextId("#AllianceCanvas.Label", NoAlliance);
    Image("#AllianceCanvas.ImgIcon", "icon/Corps/%d.png", m_card.flag);
    Text("#AllianceCanvas.Label", m_card.alliance());
}

void PlayerSummaryFrame::_showOwned(const char* canvas, int owned, size_t all) {
    Text(std::string(canvas) + ".Label", "%d/%d", owned, all);
}

void PlayerSummaryFrame::_showHeroes() {
    const auto heroes = m_card.heroes();
    Visible("#LabelTip", heroes.empty());
    ForEach("#HeroList.Hero%d", 1, 6, [&](D_Canvas& cell, int n) {
        const T_HeroInfo* info = n <= int(heroes.size()) ? StaticDB::GetHeroInfo(heroes[n - 1].hero) : nullptr;
        cell.setVisible(info);
        if (!info) return;
        auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
        head->SetHero(info);
        head->SetLabelBottom(FormatText("%d", {heroes[n - 1].level}).c_str());
    });
}

void PlayerSummaryFrame::_enableActions(bool isSelf) {
    constexpr int Attack = 1207, Duel = 38084;
    Visible({{"#OperateCanvas", !isSelf}, {"#BtnAdd", !isSelf}});
    TextId("#BattleCanvas.Label", m_card.isFriend ? Duel : Attack);
    Enable("#LookCanvas", state() == State_HomeCity);
    Enable("#BattleCanvas", GameFrame::m_pThis->IsShow());
    Enable("#BlackListCanvas", !m_card.isBlocked);
}

// ---- what can be done with him

void PlayerSummaryFrame::_visit() {
    if (state() == State_HomeCity) GetMainPlayer()->VisitPlayer(m_card.user, Entrance_None);
}

void PlayerSummaryFrame::_write() {
    UserChatData partner;
    partner.user = m_card.user;
    partner.name = m_card.name();
    partner.power = i32(m_card.power);
    partner.head = m_card.avatar;
    GetMainPlayer()->AddUserChatData(std::move(partner));
    ChatFrame::m_pThis->ShowQuick(ChatTab_Private, m_card.user);
}

void PlayerSummaryFrame::_battle() {
    constexpr int TooLittleMoney = 1508;
    if (m_card.isFriend) return void(UnbuiltScreen("BattleChooseFrame::Show"));
    if (Refuse(GetMainPlayer()->GetMoney() < PlunderNewFrame::GetSearchPrice(), TooLittleMoney)) return;
    AttackOpponent(this, m_card.user, FromCard);
}

void PlayerSummaryFrame::_befriend() {
    if (m_card.isFriend) return AlertFrame::m_pThis->Show(Alert_DeleteFriend, {}, this);
    GetMainPlayer()->Addfriend(0, m_card.user);
}

void PlayerSummaryFrame::DoDeleteFriend() { GetMainPlayer()->Addfriend(1, m_card.user); }

void PlayerSummaryFrame::_block() {
    GetMainPlayer()->AddBlackList(m_card.user, true);
    Enable("#BlackListCanvas", false);
}
