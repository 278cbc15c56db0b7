/*
 * Lists the battles in which the player was attacked and lets him watch, read about or answer each
 * one. _initBattles ties two lists to their fill methods: one for the battles, one for the
 * filter's menu. A choice in the menu goes through _choose, which stores m_filter, closes the menu
 * and has RefreshBattles rebuild the list; the list then draws its cells with _fillBattle.
 * Watching a video leaves the mail: _replay keeps the battle's id in m_watched, and ReplayBack
 * needs it later to go on with that battle's report.
 */
#include "Classes/UI/Mail/EmailFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/VideoFileManager.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Battle/AttackOpponent.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Reward/ReviveHeroFrame.h"
#include "uitoolkit/D_ResImage.h"

static const std::string BattlePage = "CanvasMain.EMailCanvss";

// The entries of the filter, and each kind's icon in the list.
struct Kind {
    // The name is a text id. Kind 0 belongs to the entry that lets every battle through.
    int kind, name;
    const char* icon;
};
// A filter is an index into this table, so its order fixes the menu's rows and the meaning of
// m_filter. A new entry also needs its index in _openMenu, a new Last in _fillFilter and a look at
// the fixed indices in kindOf.
constexpr Kind Kinds[] = {{0, Phrase::All, ""},
                          {Mailed_Raid, 40019, "ui/res/friend/icon_plunder.png"},
                          {Mailed_Duel, 36533, "ui/res/email/ID.png"},
                          {Mailed_Rated, 127001, "ui/res/email/icon_dj.png"}};

static const Kind& kindOf(const BattleMail& mail) {
    // Whatever is neither a duel nor rated gets entry 1, so a cell has a name and an icon for any
    // kind of battle.
    return Kinds[mail.kind == Mailed_Duel ? 2 : mail.kind == Mailed_Rated ? 3 : 1];
}

void EmailFrame::_initBattles() {
    Click(BattlePage + ".SelectCanvs", [this] { _openMenu(true); });
    Click("CanvasMenu", [this] { _openMenu(false); });
    m_battles.Bind(this, BattlePage + ".CanvasMain.BattleListBox", &EmailFrame::_fillBattle);
    m_filters.Bind(this, "CanvasMenu.Canvas.ListBoxMenu", &EmailFrame::_fillFilter);
    m_filters.OnClick(this, &EmailFrame::_clickFilter);
    // _openMenu highlights the current entry. A tap on it must still arrive here, or the menu
    // would stay open when the player keeps his choice.
    m_filters.SetIgnoreHighlightedClick(false);
}

int EmailFrame::GetFightEmailCount() const {
    // Once the tab has been seen nothing counts as new, even if single reports are still unread.
    if (m_hasSeenBattles) return 0;
    return int(std::ranges::count_if(Player_Email::m_pThis->GetBattles(),
                                     [](const auto& entry) { return !entry.second.isRead; }));
}

// ---- the filter

void EmailFrame::_openMenu(bool open) {
    Get(BattlePage + ".SelectCanvs.ImgDown")->setRotation(open ? 180 : 0);
    Visible("CanvasMenu", open);
    // The page behind the menu is disabled while the menu is open, so closing has to pass through
    // here to make it usable again.
    Get(BattlePage)->SetEnabled(!open);
    if (!open) return;
    // The items are the indices of Kinds, so the place of a row equals its filter and m_filter can
    // be highlighted directly.
    m_filters.BindItemDatas({0, 1, 2, 3});
    m_filters.HighlightItemCell(m_filter);
}

void EmailFrame::_fillFilter(D_Canvas& cell, int filter) {
    constexpr int Last = 3;
    cell.TextId("LabelName", Kinds[filter].name);
    // The last row goes without this image, and a cell may lack the control altogether.
    if (D_Control* line = cell.GetControl("Image")) line->setVisible(filter != Last);
}

bool EmailFrame::_clickFilter(D_Canvas&, int filter, int) {
    _choose(filter);
    return true;
}

void EmailFrame::_choose(int filter) {
    // Has to be set before RefreshBattles, which reads it to pick the battles.
    m_filter = filter;
    TextId(BattlePage + ".SelectCanvs.Label", Kinds[filter].name);
    _openMenu(false);
    RefreshBattles();
}

void EmailFrame::RefreshBattles() {
    if (!_isSeen()) return;
    std::vector<BattleMail> shown;
    // Filter 0 keeps all battles, while filter 2, for example, keeps those whose kind is
    // Mailed_Duel. The result is then reversed, so the last one stored comes first.
    for (const auto& [id, mail] : Player_Email::m_pThis->GetBattles())
        if (!m_filter || mail.kind == Kinds[m_filter].kind) shown.push_back(mail);
    std::ranges::reverse(shown);
    Visible(BattlePage + ".CanvasMain.BattleListBox", !shown.empty());
    Visible(BattlePage + ".CanvasMain.CanvasEmpty", shown.empty());
    // The vector is moved away here, so both checks for emptiness have to stand above.
    m_battles.BindItemDatas(std::move(shown));
}

// ---- one battle

static void showSide(D_Canvas& side, const HeadInfo* head, i64 user, const std::string& name, u32 power, bool won) {
    auto* avatar = side.Get<D_AvatarCanvas>("AvatarCanvas");
    // _fillBattle passes no head for the player's own side.
    head ? avatar->SetAvatar(*head) : avatar->SetAvatar(nullptr);
    avatar->SetTouchUserId(user);
    side.Text("LabelName", name);
    side.Text("LabelPower", "%d", power);
    side.Image("ImageResult", won ? "ui/res/email/rp_win.png" : "ui/res/email/rp_lost.png");
}

void EmailFrame::_fillBattle(D_Canvas& cell, const BattleMail& mail) {
    const PlayerBase* user = GetMainPlayer();
    const auto won = Player::GetWinFlag(mail.result);
    cell.TextId("LabelName", kindOf(mail).name);
    cell.Image("ImageIcon", kindOf(mail).icon);
    cell.Get("ImageBg2")->SetBackgroundColor({226, 198, 140});
    // An age of zero or less is shown as one second.
    cell.TextId("LabelTime", Phrase::Ago, FormateTimeTrim(std::max(int(mail.secondsAgo), 1), 1));
    _showLoot(cell, mail);
    // The stars count for the attacker. With 0 stars the player's side gets the image of a win and
    // the enemy's that of a loss; with 2 it is the other way round. A battle that doesn't tell the
    // player's power shows his present one.
    showSide(*cell.Get<D_Canvas>("CanvasSelf"), nullptr, user->GetUserId(), user->GetName(),
             mail.ownPower ? mail.ownPower : user->GetBattlePower(), !won.stars);
    const HeadInfo head = mail.head;
    showSide(*cell.Get<D_Canvas>("CanvasEnemy"), &head, mail.user, mail.Name(), u32(mail.power), won.stars);
    cell.Text("CanvasSelf.Label", "%d%%", won.percent);

    constexpr u16 Videos = 4;
    // The video button depends on the bit of value 4 in the role's battleReports, and a rated
    // battle can't be answered with an attack.
    cell.Visible({{"CanvasButtons.ButtonPlay", Player_Role::GetRole().battleReports & Videos},
                  {"CanvasButtons.ButtonAttack", mail.kind != Mailed_Rated}});
    // The handlers hold their own copy of the battle, so a tap doesn't depend on the list's entry
    // still being there.
    cell.Click("CanvasButtons.ButtonPlay", [this, mail] { _replay(mail); });
    cell.Click("CanvasButtons.ButtonReport", [mail] { Player_Email::m_pThis->RequestReadEmail(mail.id); });
    cell.Click("CanvasButtons.ButtonVisit", [mail] { my<Player_Attack>()->VisitPlayer(mail.user, Entrance_Mail); });
    cell.Click("CanvasButtons.ButtonAttack", [this, mail] {
        mail.kind == Mailed_Duel ? _fightForFun(mail.user) : AttackOpponent(this, mail.user, Entrance_Mail);
    });
    PlaceRow(cell.Get<D_Canvas>("CanvasButtons"), 10);
}

void EmailFrame::_fightForFun(i64 user) {
    constexpr int NoFriend = 36534;
    // The question of reviving heroes comes first and the rest runs in its callback. A revival
    // makes the check for troops unnecessary, but the opponent must be a friend in either case.
    ReviveHeroFrame::CheckRevive(this, [user](bool revived) {
        Player* player = my<Player>();
        if (Refuse(!revived && !player->CheckBattle(), Phrase::NoTroops)) return;
        if (!Refuse(!player->GetFriendChatUserInfo(user), NoFriend)) player->PlayerFriend(user, Entrance_Mail, revived);
    });
}

void EmailFrame::_showLoot(D_Canvas& cell, const BattleMail& mail) {
    constexpr int Score = 53;
    const bool isRated = mail.kind == Mailed_Rated;
    // A rated battle uses the same two fields differently: money holds the change of the score,
    // and a positive crystal value replaces the amounts with a tip.
    const bool isWorthless = isRated && mail.crystal > 0;
    // A loss of 250 reads "-250"; zero or a negative amount reads "0".
    const auto lost = [](int amount) { return amount > 0 ? FormatText("-%d", {amount}) : "0"; };
    cell.Visible({{"LabelTip", isWorthless},
                  {"CanvasRes", mail.kind != Mailed_Duel && !isWorthless},
                  {"CanvasRes.ResImage2", !isRated},
                  {"CanvasRes.LabelRes2", !isRated}});
    cell.Get<D_ResImage>("CanvasRes.ResImage1")->SetResID(isRated ? Score : ResourceType::Money);
    cell.Get<D_ResImage>("CanvasRes.ResImage2")->SetResID(ResourceType::Crystal);
    // A score needs its plus added, while the minus comes with the number: 12 reads "+12" and -5
    // reads "-5".
    cell.Text("CanvasRes.LabelRes1",
              isRated ? FormatText(mail.money > 0 ? "+%d" : "%d", {mail.money}) : lost(mail.money));
    cell.Text("CanvasRes.LabelRes2", lost(mail.crystal));
}

// ---- a battle's video

void EmailFrame::_replay(const BattleMail& mail) {
    constexpr u32 SecondsToTurnBack = 6;
    Close(false);
    InterludeFrame::m_pThis->PlayStart(SecondsToTurnBack, this);
    // ReplayBack is told only whether there was a problem, so the battle has to be remembered here
    // before the download is requested.
    m_watched = mail.id;
    VideoFileManager::m_pThis->RequestDownload(mail.video, Video_Mail);
}

void EmailFrame::ReplayBack(int problem) {
    // A video that was seen leads on to the battle's report. After a problem the interlude has to
    // end and the mail has to be opened again before the message is shown.
    if (!problem) return Player_Email::m_pThis->RequestReadEmail(m_watched);
    InterludeFrame::m_pThis->PlayEnd(0.3f);
    ShowFrame();
    MsgInfoFrame::m_pThis->ShowMsgWithTextID(Phrase::NoVideo);
}
