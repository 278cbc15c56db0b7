/*
 * Runs the window of the older Sand Table boss, with one tab for the boss and one for friends who
 * can help. The state of boss and allies is read from PuzzlePlayer; the frame itself keeps the
 * open tab and the id of the chosen friend. Opening the friends tab sends a request, and
 * RefreshFriend builds the rows. The choice made there goes with the attack: _challenge asks first
 * if nobody helps, and _confirmAttack then attacks or opens a payment that leads to
 * AttackBossByPay. Table events run _update, which refreshes the open tab without rebuilding the
 * list.
 */
#include "Classes/UI/SandTable/ST_BossFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/OldGoodsKind.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/SandTable/ST_BossNewFrame.h"
#include "Classes/UI/SandTable/VisitorComes.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

static PuzzlePlayer* table() { return GetPuzzlePlayer(); }

// Ids from 1000 up mean the newer kind: 999 opens ST_BossFrame and 1000 opens ST_BossNewFrame.
// Both frames use this test in _update as well, and close if the boss isn't theirs.
bool IsNewBoss() { return table()->GetBoss().id >= 1000; }

void OpenSandTableBoss() {
    if (!table()->HasBoss()) return;
    IsNewBoss() ? ST_BossNewFrame::m_pThis->Show(true) : ST_BossFrame::m_pThis->Show(true);
}

// Turns a reward of the boss table into the form that the reward cells take. An item keeps its id;
// for other kinds the id is an index into Currencies. An index past the end is held at the last
// entry, so 5 gives Crystal, and both 6 and 9 give Credit.
static TypeResInfoBig toReward(const RewardResInfo& reward) {
    constexpr u16 Currencies[] = {GoodsKind::Money, GoodsKind::RedEssence, GoodsKind::BlueEssence, GoodsKind::Money,
                                  GoodsKind::Money, GoodsKind::Crystal,    GoodsKind::Credit};
    if (reward.kind == OldGoodsKind_Item) return {GoodsKind::Item, reward.id, reward.amount};
    return {Currencies[std::min<size_t>(reward.id, std::size(Currencies) - 1)], 0, reward.amount};
}

void ST_BossFrame::_initUI() {
    Click(
        "Main.BossBgCanvas.CloseImg", [this] { Close(true); }, Audio_None);
    Click("Main.CanvasMain.CanvasEnter", [this] {
        if (!Refuse(!CHeroTeamMgr::m_pThis->GetEnableHeroTeamId(), CHeroTeamMgr::NobodyFights)) _changeTab(true);
    });
    Click("Main.FriendBgCanvas.ButtonClose", [this] { _changeTab(false); });
    Click("#ChallengeBtn", &ST_BossFrame::_challenge);
    Get("#BossImg")->setRotationY(180);  // he looks towards what is told of him
    HideLeftovers({"Main.ShadeBg", "Main.CanvasPop"});
    for (int n = 1; n <= table()->MostAttacks; ++n)
        HideLeftovers({FormatText("Main.CanvasMain.CountCanvs.LightSwordImg%d", {n}).c_str()});
}

void ST_BossFrame::_setText() {
    NotePlace(*this, "#BossImg");
    TextId("Main.BossBgCanvas.TitleLabel", 34429);
    TextId("Main.FriendBgCanvas.TitleLabel", 34290);
    TextId("Main.CanvasMain.CanvasEnter.Label", 34432);
    TextId("#SkillCanvs.Title", 34431);
    TextId("#AwardIntro", 34436);
    TextId("#TimeTip", 38064);
    TextId("#NoMember", 34435);
    TextId("#ChallengeBtn.TxtLabel", Phrase::Challenge);
}

void ST_BossFrame::_initData() {
    // A friend chosen in an earlier opening mustn't be sent along with a new attack.
    m_friend = 0;
    Listen({SandTableBossChanged, SandTableChanged}, &ST_BossFrame::_update);
    _changeTab(false);
    VisitorComes(*this, {"Main.BossBgCanvas", "Main.CanvasMain"}, "#BossImg");
}

// Requests the friends afresh each time their tab opens. The old rows go first, because their
// click handlers hold positions in the former list of allies. Until RefreshFriend runs, the
// loading label stays and _update finds no rows to fill. Going back keeps m_friend, so the choice
// holds for the attack.
void ST_BossFrame::_changeTab(bool friends) {
    m_isAmongFriends = friends;
    Visible({{"Main.BossBgCanvas", !friends},
             {"Main.CanvasMain", !friends},
             {"Main.FriendBgCanvas", friends},
             {"Main.CanvsMember", friends},
             {"#NoMember", false},
             {"#LabelLoading", true}});
    if (friends) {
        Get<D_ListBox>("#MemberListBox")->RemoveAll();
        RequestBossInviteFriend();
    }
    _update();
}

void ST_BossFrame::_update() {
    // The boss tab closes when the boss is gone or a newer kind has taken his place. The friends
    // tab stays open, and the check is made when the player goes back.
    if (!m_isAmongFriends && (!table()->HasBoss() || IsNewBoss())) return Close(true);
    if (m_isAmongFriends) {
        auto* list = Get<D_ListBox>("#MemberListBox");
        for (int i = 0; i < std::min(list->Count(), int(table()->GetAllies().size())); ++i)
            _fillFriend(*list->Data(i)->Get<D_Canvas>("ItemCanvs"), size_t(i));
    } else {
        _updateBoss();
    }
}

void ST_BossFrame::_updateBoss() {
    const PuzzlePlayer::Boss& boss = table()->GetBoss();
    const auto bar = [this](const std::string& path, int most, int value) {
        Get<D_ProgressEx>(path)->SetMaximum(std::max(most, 1));
        Get<D_ProgressEx>(path)->SetContentValue(value);
    };
    Text("Main.BossBgCanvas.TimeLabel", FormateTime(u32(TimeLeft(boss.end)), Time_Seconds, true));
    bar("#HpPro", int(boss.maxHP), int(boss.hp));
    Text("#HpLabel_Cur", "%d", i64(boss.hp));
    Text("#HpLabel_Sum", "/%d", i64(boss.maxHP));
    const int attacks = table()->GetBossAttacks(), left = int(TimeLeft(table()->GetAttackTime()));
    // Bars up to the number of ready attacks are full, the next one shows how far its attack has
    // recovered, and later ones are empty. With 1 attack ready and a quarter of AttackTime left,
    // bar 1 is full and bar 2 stands at three quarters.
    for (int n = 1; n <= table()->MostAttacks; ++n)
        bar(FormatText("#CountCanvs.CountProgress%d", {n}), table()->AttackTime,
            n <= attacks       ? table()->AttackTime
            : n == attacks + 1 ? std::max(table()->AttackTime - left, 0)
                               : 0);
    const bool comesBack = attacks < table()->MostAttacks;
    Visible({{"Main.CanvasMain.CanvasTime.TimeLabel", comesBack}, {"Main.CanvasMain.CanvasTime.TimeTip", comesBack}});
    Text("Main.CanvasMain.CanvasTime.TimeLabel", FormatTimeLeft(u32(left)));

    const T_ST_Boss* info = StaticDB_ST::GetSTBossInfo(boss.id);
    // Time, health and attacks are set by now and don't need the table entry; picture, rewards and
    // traits do.
    if (!info) return;
    if (const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(info->MonsterId))) Image("#BossImg", GetHeroPortrait(*hero));
    std::vector<TypeResInfoBig> rewards;
    for (const RewardResInfo& reward : info->rewards) rewards.push_back(toReward(reward));
    _showRewards(rewards);
    _showTraits(info->BOSS_text);
    for (auto [line, parts] :
         {std::pair("#InfoCanvs.Line", rewards.size()), {"#SkillCanvs.Line", info->BOSS_text.size()}})
        if (D_Control* between = GetControl(line)) between->setVisible(parts > 1);
}

// Of three places, a single thing takes the middle one, and two take the others.
static bool isTaken(int place, size_t things) { return things == (place == 2 ? 1 : 2); }

// Uses the three fixed cells if the layout has them, else a centred row. The count is cut to 2
// because isTaken tests for equality, and an uncut 3 would match no place. One reward goes to cell
// 2; two go to cells 1 and 3.
void ST_BossFrame::_showRewards(const std::vector<TypeResInfoBig>& rewards) {
    if (!GetControl("#SelfAward.Reward3")) return Rewards("#SelfAward", rewards, {.gap = 12, .centred = true});
    const size_t shown = std::min<size_t>(rewards.size(), 2);
    ForEach("#SelfAward.Reward%d", 1, 3, [&](D_Canvas& cell, int n) {
        cell.setVisible(isTaken(n, shown));
        if (cell.isVisible()) ItemIn(cell, true).SetTypeResInfoBig(rewards[n == 3 ? 1 : 0]);
    });
}

void ST_BossFrame::_showTraits(const std::vector<i32>& texts) {
    ForEach("#SkillCanvs.Skill_%d", 1, 3, [&](D_Canvas& row, int n) {
        const size_t trait = n == 3 ? 1 : 0;
        row.setVisible(isTaken(n, texts.size()));
        if (!row.isVisible()) return;
        row.TextId("Intro", texts[trait]);
        if (row.GetControl("IntroImage")) row.Image("IntroImage", "ui/res/smain/%d.png", texts[trait]);
    });
}

// ---- friends: those who can help now come first

void ST_BossFrame::RefreshFriend() {
    constexpr int BattlePower = 12;
    // The window may have been closed or the tab left before the friends arrive. Nothing is lost
    // then, because _changeTab asks again next time.
    if (!IsShow() || !m_isAmongFriends) return;
    const auto canHelp = [this](const PuzzlePlayer::Ally& ally) {
        return ally.user == m_friend && !TimeLeft(ally.restsUntil);
    };
    // a friend who can't help any more couldn't be deselected in the list
    if (std::ranges::none_of(table()->GetAllies(), canHelp)) m_friend = 0;
    auto* list = Get<D_ListBox>("#MemberListBox");
    list->RemoveAll();
    for (size_t i = 0; i < table()->GetAllies().size(); ++i) {
        D_Canvas* row = list->Append();
        // The handlers keep the position and not the ally, so a tap reads the present entry.
        // _choose and _showTeam check the position, as the list may have become shorter.
        row->Click(
            "ItemCanvs.CheckCanvs", [this, i] { _choose(i); }, Audio_None);
        row->Click(
            "ItemCanvs.CanvasName", [this, i] { _showTeam(i); }, Audio_None);
        row->Get("ItemCanvs.BattlePowerCanvas.Img")->setTag(BattlePower);
        row->Click("ItemCanvs.BattlePowerCanvas.Img", [this](D_Control* icon) { _IconClick(icon); });
        _fillFriend(*row->Get<D_Canvas>("ItemCanvs"), i);
    }
    Visible({{"#NoMember", table()->GetAllies().empty()}, {"#LabelLoading", false}});
}

// Fills one row from the ally at the same index, which the caller keeps in range. A resting friend
// shows his remaining time instead of the check box, so he can't be picked.
void ST_BossFrame::_fillFriend(D_Canvas& row, size_t index) {
    const PuzzlePlayer::Ally& ally = table()->GetAllies()[index];
    const i64 rest = TimeLeft(ally.restsUntil);
    row.Visible({{"CanvasName", true},
                 {"CanvasName.LabelName", true},
                 {"BattlePowerCanvas", true},
                 {"BattlePowerCanvas.LabelNum", true},
                 {"AvatarCanvas", true},
                 {"CheckCanvs", !rest},
                 {"ColdTime", rest},
                 {"CheckCanvs.ImgChk", ally.user == m_friend}});
    row.Text("ColdTime", FormatTimeWith2Unit(u32(rest), false));
    constexpr int Helper = 39104;
    constexpr engine::Color OfHelper{28, 28, 28}, OfPlayer{152, 88, 32};
    // Allies with a negative id are helpers, named from the texts by position: the one at index 2
    // gets text 39106. Their avatar gets 0 as the user to touch.
    row.Text("CanvasName.LabelName", ally.user < 0 ? GetTextInfo(Helper + int(index)) : ally.name);
    row.Get<D_Label>("CanvasName.LabelName")->SetColor(ally.user < 0 ? OfHelper : OfPlayer);
    row.Text("BattlePowerCanvas.LabelNum", "%d", ally.power);
    row.Get<D_AvatarCanvas>("AvatarCanvas")->SetAvatar(ally.avatar);
    row.Get<D_AvatarCanvas>("AvatarCanvas")->SetTouchUserId(std::max<i64>(ally.user, 0));
}

void ST_BossFrame::_choose(size_t index) {
    if (index >= table()->GetAllies().size()) return;
    const i64 user = table()->GetAllies()[index].user;
    // A second tap on the same friend clears the choice; a tap on another replaces it.
    m_friend = m_friend == user ? 0 : user;
    _update();
}

void ST_BossFrame::_showTeam(size_t index) {
    if (index >= table()->GetAllies().size()) return;
    const i64 user = table()->GetAllies()[index].user;
    // If the line-up isn't there yet, this tap just requests it.
    table()->GetFrdLine(user) ? HeroTeamFrame::m_pThis->ShowFriendTeam(user, this) : RequestBossFriendLineUp(user);
}

// ---- the attack

void ST_BossFrame::_challenge() {
    constexpr int Alone = 34426;
    if (m_friend) return _confirmAttack();
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Alone, [this] { _confirmAttack(); });
}

// With no attack ready, the payment comes first. The chosen friend stays in m_friend meanwhile,
// where AttackBossByPay finds him; it passes 1 as the first argument, and the attack without
// payment passes 0.
void ST_BossFrame::_confirmAttack() {
    if (!table()->GetBossAttacks())
        return PayAlertFrame::m_pThis->DoPay(Pay_Credit, Prices::BossAttack, PayAlert_AttackSandTableBoss, {}, this,
                                             true);
    my<Player_ModeBattles>()->AttackSandTableBoss(0, m_friend, {});
}

void ST_BossFrame::AttackBossByPay() { my<Player_ModeBattles>()->AttackSandTableBoss(1, m_friend, {}); }
