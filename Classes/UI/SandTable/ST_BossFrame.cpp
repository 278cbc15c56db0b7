#include "Classes/UI/SandTable/ST_BossFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "Classes/UI/Hero/TeamFirst.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/SandTable/ST_BossNewFrame.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

static PuzzlePlayer* table() { return GetPuzzlePlayer(); }

bool IsNewBoss() { return table()->GetBoss().id >= 1000; }

void OpenSandTableBoss() {
    if (!table()->HasBoss()) return;
    IsNewBoss() ? ST_BossNewFrame::m_pThis->Show(true) : ST_BossFrame::m_pThis->Show(true);
}

static TypeResInfoBig toReward(const RewardResInfo& reward) {
    constexpr u16 OfItem = 9, Currencies[] = {1, 7, 8, 1, 1, 2, 10};
    if (reward.kind == OfItem) return {5, reward.id, reward.amount};
    return {Currencies[std::min<size_t>(reward.id, std::size(Currencies) - 1)], 0, reward.amount};
}

void ST_BossFrame::_initUI() {
    Click("CanvasMain.CanvasEnter", [this] {
        if (!HomeTeamFirst([] { ST_BossFrame::m_pThis->_changeTab(true); })) _changeTab(true);
    });
    Click("CanvsMember.ButtonClose", [this] { _changeTab(false); });
    Click("CanvsMember.ChallengeBtn", &ST_BossFrame::_challenge);
    HideLeftovers({"#CanvasPop", "#ShadeBg"});
}

void ST_BossFrame::_setText() {
    TextId("CanvasMain.CanvasEnter.Label", 34432);
    TextId("CanvasMain.SkillCanvs.Title", 34431);
    TextId("CanvasMain.AwardIntro", 34436);
    TextId("CanvasMain.TimeTip", 38064);
    TextId("CanvsMember.NoMember", 34435);
    TextId("CanvsMember.ChallengeBtn.Label", Phrase::Challenge);
}

void ST_BossFrame::_initData() {
    m_friend = 0;
    Listen({SandTableBossChanged, SandTableChanged}, &ST_BossFrame::_update);
    _changeTab(false);
}

void ST_BossFrame::_changeTab(bool friends) {
    constexpr int Boss = 34429, Friends = 34290;
    m_isAmongFriends = friends;
    SetTitle(GetTextInfo(friends ? Friends : Boss));
    Visible({{"CanvasMain", !friends},
             {"CanvsMember", friends},
             {"CanvsMember.NoMember", false},
             {"CanvsMember.LabelLoading", true}});
    if (friends) {
        Get<D_ListBox>("CanvsMember.MemberListBox")->RemoveAll();
        RequestBossInviteFriend();
    }
    _update();
}

void ST_BossFrame::_update() {
    if (!table()->HasBoss() || IsNewBoss()) return Close(true);
    if (m_isAmongFriends) {
        auto* list = Get<D_ListBox>("CanvsMember.MemberListBox");
        for (int i = 0; i < std::min(list->Count(), int(table()->GetAllies().size())); ++i)
            _fillFriend(*list->Data(i), size_t(i));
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
    Text("CanvasMain.TimeLabel", FormateTime(u32(TimeLeft(boss.end)), Time_Seconds, true));
    bar("CanvasMain.HpPro", int(boss.maxHP), int(boss.hp));
    Text("CanvasMain.HpLabel", "%d/%d", i64(boss.hp), i64(boss.maxHP));
    const int attacks = table()->GetBossAttacks(), left = int(TimeLeft(table()->GetAttackTime()));
    for (int n = 1; n <= table()->MostAttacks; ++n)
        bar(FormatText("CanvasMain.CountCanvs.CountProgress%d", {n}), table()->AttackTime,
            n <= attacks       ? table()->AttackTime
            : n == attacks + 1 ? std::max(table()->AttackTime - left, 0)
                               : 0);
    const bool isWaiting = attacks < table()->MostAttacks;
    Visible({{"CanvasMain.TimeTip", isWaiting}, {"CanvasMain.NextLabel", isWaiting}});
    Text("CanvasMain.NextLabel", FormateTime(u32(left), Time_Seconds, false));

    const T_ST_Boss* info = StaticDB_ST::GetSTBossInfo(boss.id);
    if (!info) return;
    if (const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(info->MonsterId)))
        Image("CanvasMain.BossImg", GetHeroHeadIcon(*hero));
    std::vector<TypeResInfoBig> rewards;
    for (const RewardResInfo& reward : info->rewards) rewards.push_back(toReward(reward));
    Rewards("CanvasMain.SelfAward", rewards, {.gap = 12, .centred = true});
    for (size_t i = 0; i < 2; ++i) {
        const std::string row = FormatText("CanvasMain.SkillCanvs.Skill_%d", {int(i + 1)});
        Visible(row, i < info->BOSS_text.size());
        if (i < info->BOSS_text.size()) TextId(row, info->BOSS_text[i]);
    }
}

// ---- friends: those who can help now come first

void ST_BossFrame::RefreshFriend() {
    if (!IsShow() || !m_isAmongFriends) return;
    const auto canHelp = [this](const PuzzlePlayer::Ally& ally) {
        return ally.user == m_friend && !TimeLeft(ally.restsUntil);
    };
    // a friend who can't help any more couldn't be deselected in the list
    if (std::ranges::none_of(table()->GetAllies(), canHelp)) m_friend = 0;
    auto* list = Get<D_ListBox>("CanvsMember.MemberListBox");
    list->RemoveAll();
    for (size_t i = 0; i < table()->GetAllies().size(); ++i) {
        D_Canvas* row = list->Append();
        row->Click("CheckCanvs", [this, i] { _choose(i); });
        row->Click("CanvasName", [this, i] { _showTeam(i); });
        _fillFriend(*row, i);
    }
    Visible({{"CanvsMember.NoMember", table()->GetAllies().empty()}, {"CanvsMember.LabelLoading", false}});
}

void ST_BossFrame::_fillFriend(D_Canvas& row, size_t index) {
    const PuzzlePlayer::Ally& ally = table()->GetAllies()[index];
    const i64 rest = TimeLeft(ally.restsUntil);
    row.Visible({{"CheckCanvs", !rest}, {"ColdTime", rest}, {"CheckCanvs.ImgChk", ally.user == m_friend}});
    row.Text("ColdTime", FormatTimeWith2Unit(u32(rest), false));
    constexpr int Helper = 39104;
    row.Text("CanvasName.LabelName", ally.user < 0 ? GetTextInfo(Helper + int(index)) : ally.name);
    row.Text("LabelNum", "%d", ally.power);
    row.Get<D_AvatarCanvas>("AvatarCanvas")->SetAvatar(ally.avatar);
    row.Get<D_AvatarCanvas>("AvatarCanvas")->SetTouchUserId(std::max<i64>(ally.user, 0));
}

void ST_BossFrame::_choose(size_t index) {
    if (index >= table()->GetAllies().size()) return;
    const i64 user = table()->GetAllies()[index].user;
    m_friend = m_friend == user ? 0 : user;
    _update();
}

void ST_BossFrame::_showTeam(size_t index) {
    if (index >= table()->GetAllies().size()) return;
    const i64 user = table()->GetAllies()[index].user;
    table()->GetFrdLine(user) ? HeroTeamFrame::m_pThis->ShowFriendTeam(user, this) : RequestBossFriendLineUp(user);
}

// ---- the attack

void ST_BossFrame::_challenge() {
    constexpr int Alone = 34426;
    if (m_friend) return _confirmAttack();
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Alone, [this] { _confirmAttack(); });
}

void ST_BossFrame::_confirmAttack() {
    constexpr int Price = 5;
    if (!table()->GetBossAttacks())
        return PayAlertFrame::m_pThis->DoPay(Pay_Credit, Price, PayAlert_AttackSandTableBoss, {}, this, true);
    my<Player_ModeBattles>()->AttackSandTableBoss(0, m_friend, {});
}

void ST_BossFrame::AttackBossByPay() { my<Player_ModeBattles>()->AttackSandTableBoss(1, m_friend, {}); }
