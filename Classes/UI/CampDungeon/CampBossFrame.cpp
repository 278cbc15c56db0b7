/*
 * Shows the season of the camps' boss on one of two panels, the fight or the podium, and passes
 * the player's clicks on to other windows and to the server. Refresh picks the panel from the
 * season's state, and _changeTab then redraws that panel whole. The season's data stays in
 * Player_Camp and the line-up in UserLocalData, so the drawing methods read both afresh and the
 * window itself remembers little more than its open tab. Buttons are greyed while drawing, but
 * their handlers test the conditions again and tell the player why nothing happens.
 */
#include "Classes/UI/CampDungeon/CampBossFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_CampBoss.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/CampDungeon/CampPopFrame.h"
#include "Classes/UI/CampDungeon/CampRankNewFrame.h"
#include "Classes/UI/Common/AlertBigDescFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/RewardList.h"
#include "Classes/UI/Common/Swell.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_ResImage.h"

// These are macros so that they join with the literal after them into one path: BOTTOM "Team"
// becomes "InfoCanvs.BottomCanvs.Team". Story is a pointer and can't be joined that way, so
// _explain builds a std::string from it.
#define BASE "InfoCanvs.CanvasMain.BaseCanvs."
#define BOSS "InfoCanvs.CanvasMain.LeftCanvs."
#define BOTTOM "InfoCanvs.BottomCanvs."
constexpr const char *Story = "InfoCanvs.Canvas.BossInfoCanvas", *StoryCatcher = "InfoCanvs.CanvasTip";
constexpr int Rests = 125666;

static Player_Camp* camp() { return Player_Camp::m_pThis; }
static const MSG_RESP_CAMP_BOSS_SEASON_INFO& season() { return camp()->GetBossSeason(); }
// The saved ids may name heroes whom the player no longer has, so whoever needs the hero must look
// the id up and expect null.
static std::vector<i32> lineUp() { return UserLocalData::s_pInstance->GetFreeHeroIds(ULD_CAMP_BOSS_HERO); }

// True if the boss can't be fought now; says why.
static bool isClosed() {
    // The second test runs only if the first doesn't refuse, so the player gets one message, and a
    // resting boss is named as the reason before anything else.
    return Refuse(camp()->GetBossSeasonState() == BossSeason_Rest, Rests) ||
           Refuse(!camp()->IsBossOpen(), Phrase::NotOpenToYou);
}

// NumPrice holds one price for each extra challenge: with 5 prices and 2 bought, 3 are left. The
// size is cast to int so that a count beyond the list, such as 6 bought of 5, gives -1 and is
// raised to 0 instead of wrapping round.
static int challengesForSale() {
    return std::max(int(StaticDB::GetCampBossSettings().NumPrice.size()) - season().bought, 0);
}

// ---- the screen

void CampBossFrame::_initUI() {
    // Shared by the two buttons that open the ranks. The description is closed first, so that it
    // isn't still open when the player comes back.
    const auto openRanks = [this] {
        _explain(false);
        CampRankNewFrame::m_pThis->Show(CampRank_Boss, true);
    };
    Click("BtnHelp", [this] {
        constexpr int Rules = 125658;
        _explain(false);
        AlertBigDescFrame::m_pThis->Show(Rules, Phrase::Rules, true);
    });
    Click(BOTTOM "Rank", openRanks);
    Click("PodiumCanvs.RankImg", openRanks);
    Click(BOTTOM "Buff", &CampBossFrame::_takeBuff);
    Click(BOTTOM "Team", &CampBossFrame::_setTeam);
    Click(BOTTOM "Challenge", &CampBossFrame::_challenge);
    // Asks the control itself whether it is visible rather than keeping a flag, because _explain
    // can decline to show a description when the boss is not in the tables.
    Click(BOSS "ButtonInfo", [this] { _explain(!Get(Story)->isVisible()); });
    // The catcher is shown and hidden together with the description, so a click on it closes the
    // description.
    Click(StoryCatcher, [this] { _explain(false); });
    m_favoured.Bind(this, BASE "HeroListBox", &CampBossFrame::_fillFavoured);
}

void CampBossFrame::_setText() {
    TextId(BASE "labeTitle1", 125649);
    TextId(BASE "labeTitle2", 125651);
    TextId(BOTTOM "Team.label", Phrase::Teams);
}

// The line-up must be loaded before Refresh, because _updateBonuses checks it and may clear it.
// What Player_Camp already knows is drawn at once, without waiting for the answer to the request.
void CampBossFrame::_initData() {
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_CAMP_BOSS_HERO);
    Refresh();
    RequestCampBossSeasonInfo();
}

// Refresh does nothing unless the window is shown, so it has to follow the base call.
void CampBossFrame::ShowFrame() {
    FormBase::ShowFrame();
    Refresh();
}

void CampBossFrame::Refresh() {
    if (!IsShow()) return;
    switch (camp()->GetBossSeasonState()) {
        case BossSeason_Fight:
        case BossSeason_Rest:
            return _changeTab(CampBossTab_Info);
        case BossSeason_Counting:
        case BossSeason_Podium:
            return _changeTab(CampBossTab_Podium);
        default:
            return _changeTab(m_tab);  // the tab that the player had open
    }
}

void CampBossFrame::_changeTab(E_CampBossFrameTab tab) {
    m_tab = tab;
    // The boss may have changed since the description was opened, so it must not stay open over
    // the new data.
    _explain(false);
    Visible({{"InfoCanvs", tab == CampBossTab_Info}, {"PodiumCanvs", tab == CampBossTab_Podium}});
    // The camp is looked up here because _updateBoss uses the same row without testing it. While
    // the camp is unknown, the info panel is shown but its contents are left as they are.
    if (tab == CampBossTab_Podium) {
        _updatePodium();
    } else if (StaticDB::GetHeroCampInfo(u16(camp()->GetBossCamp()))) {
        _updateBoss();
        _updateBonuses();
        _updateButtons();
    }
    // Writes the time now; otherwise the old text would stay until the next second.
    Update();
}

void CampBossFrame::Update() {
    constexpr const char* PodiumClock = "PodiumCanvs.CanvasTime";
    const std::string left = FormateTimeTrim(int(camp()->GetBossSeasonTime()), 2);
    // The info panel needs only its text. On the podium the clock is also hidden outside the
    // countdown and podium states, which can happen because Refresh keeps the open tab in other
    // states.
    if (m_tab == CampBossTab_Info) return Text("InfoCanvs.time", left);
    const E_BossSeason state = camp()->GetBossSeasonState();
    Visible(PodiumClock, state == BossSeason_Counting || state == BossSeason_Podium);
    Text("PodiumCanvs.CanvasTime.time", left);
    // The width of the text changes as time runs down, so the row is centred again after each
    // change.
    CentreRow(Get<D_Canvas>(PodiumClock), 0);
}

// ---- the boss

void CampBossFrame::_updateBoss() {
    constexpr int Ends = 125648, Wakes = 125665;
    const T_HeroCamp* info = StaticDB::GetHeroCampInfo(u16(camp()->GetBossCamp()));
    Image(BOSS "Img", info->Icon_a);
    PlayBreathingAnim(Get(BOSS "Img"));
    TextId(BOSS "NameCanvs.Name", info->NameID);
    Get<D_ResImage>(BOSS "NameCanvs.ImageCamp")->SetResID(Player_Camp::GetImgResByTypeId(info->TypeId));
    Text(BOSS "LvlCanvs.Lvl", "%d", camp()->GetCampBossLv());
    Image("InfoCanvs.Bkg", "ui/res/HeroNew/bg_%s.png", Hero::GetHeroCampBg(info->TypeId));
    // In other states neither title fits, so the former text is left.
    const E_BossSeason state = camp()->GetBossSeasonState();
    if (state == BossSeason_Fight || state == BossSeason_Rest)
        TextId("InfoCanvs.TimeTitle", state == BossSeason_Fight ? Ends : Wakes);
}

// The panel and its catcher get the same condition, so that one can't be left without the other: a
// catcher alone would take clicks for a panel that isn't there. Without a row for the boss, a call
// to show acts like a call to hide. The text is set at each opening, as the boss can differ from
// the last one.
void CampBossFrame::_explain(bool shown) {
    const T_CampBossInfo* boss = StaticDB::GetCampBossInfo(season().boss);
    Visible({{Story, shown && boss}, {StoryCatcher, shown && boss}});
    if (!shown || !boss) return;
    ScrollText(std::string(Story) + ".CommentLabel", GetTextInfo(boss->TextId));
    Swell(*Get(Story));
}

// ---- heroes who are strong against the boss

void CampBossFrame::_updateBonuses() {
    const std::vector<u16> camps = camp()->GetBossReCamp();
    // The line-up of a former season, against another boss, is dropped once the server has sent the new boss.
    const auto isGood = [&](i32 id) {
        const Hero* hero = GetMainPlayer()->GetHeroById(id);
        return hero && std::ranges::count(camps, hero->info->Race);
    };
    // An empty line-up passes all_of, so nothing is written for it. One hero who is gone or
    // belongs to another camp is enough to drop the whole line-up. The state must be tested first:
    // while no camps are known, no hero would match and a good line-up would be erased.
    if (camp()->GetBossSeasonState() != BossSeason_None && !std::ranges::all_of(lineUp(), isGood)) {
        UserLocalData* saved = UserLocalData::s_pInstance;
        saved->campBossHeroes.heroIds.clear();
        saved->bChanged[ULD_CAMP_BOSS_HERO] = true;
        saved->FlushData(ULD_CAMP_BOSS_HERO);
    }
    // The bonuses count from a base of 100, so a value of 130 is shown as 30.
    TextId(BASE "campadd", 125650, season().campBonus - 100);
    TextId(BASE "heroadd", 125652, season().heroBonus - 100);
    auto* signs = Get<D_Canvas>(BASE "CanvasCamps");
    // The row has three signs, numbered from 1 on the screen and from 0 in the list. With 2 camps,
    // imgCamp1 and imgCamp2 are filled and imgCamp3 is hidden.
    for (size_t i = 0; i < 3; ++i) {
        auto* sign = signs->Get<D_ResImage>(FormatText("imgCamp%d", {i + 1}));
        sign->setVisible(i < camps.size());
        if (i < camps.size()) sign->SetResID(Player_Camp::GetImgResByTypeId(u8(camps[i])));
    }
    PlaceRow(signs, Gaps_Around);
    std::vector<u16> marks;
    for (u16 mark : season().marks()) marks.push_back(mark);
    TurnList(*m_favoured.GetListBox());
    m_favoured.BindItemDatas(std::move(marks), true);
}

// The list holds marks, which stand for a kind of hero, while the line-up holds the ids of the
// player's own heroes. The two are compared through info->Mark, and the cell is ticked if at least
// one hero of the line-up has its mark.
void CampBossFrame::_fillFavoured(D_Canvas& cell, u16 mark) {
    if (const T_HeroInfo* hero = StaticDB::GetHeroInfoByMark(mark))
        cell.Get<D_ItemNewCanvas>("HeroCanvs.ItemNewCanvas")->SetHero(hero->Id);
    cell.Visible("HeroCanvs.SelectImg", std::ranges::any_of(lineUp(), [mark](i32 id) {
                     const Hero* hero = GetMainPlayer()->GetHeroById(id);  // null: the hero has gone
                     return hero && hero->info->Mark == mark;
                 }));
}

// ---- buttons

void CampBossFrame::_updateButtons() {
    constexpr int LastShown = 4000, BuyOne = 117054, BuyBuff = 125656;
    const bool isOpen = camp()->IsBossOpen();
    const int buff = int(season().buff), left = season().left, forSale = challengesForSale();
    Visible({{BOTTOM "Buff.ImageAdd", !buff}, {BOTTOM "Buff.bkg", buff}});
    // With a spell in hand the button stays lit even if the boss is closed, because _takeBuff then
    // offers to sell it, which needs no open boss.
    Grey(BOTTOM "Buff", !buff && !isOpen);
    if (buff) {
        // The level isn't stored with the spell: it is found through the spell's first magic level
        // and that level's skill, and is 1 if either row is missing. CampPopFrame.cpp works it out
        // the same way, so change both together.
        const T_MagicLvlInfo* magic = StaticDB::GetMagicLvlInfo(u16(buff), 1);
        const T_SkillInfo* skill = magic ? StaticDB::GetSkillInfo(u16(magic->SkillID)) : nullptr;
        Image(BOTTOM "Buff.bkg", Player_Camp::GetBuffUIRes(buff));
        TextId(BOTTOM "Buff.label", Phrase::ShortLevel, skill ? skill->Lvl : 1);
    } else {
        TextId(BOTTOM "Buff.label", BuyBuff);
    }
    const int rank = season().rank;
    // Rank 4000 is written as it is; 4001, and also 0 for a player without a rank, become "4000+".
    Text(BOTTOM "Rank.Num", rank >= 1 && rank <= LastShown ? std::to_string(rank) : FormatText("%d+", {LastShown}));
    Grey(BOTTOM "Team.bkg", !isOpen);
    TextId(BOTTOM "Challenge.label", left ? Phrase::Challenge : BuyOne);
    const auto& settings = StaticDB::GetCampBossSettings();
    // Counts the challenges left, and once these are used up, those still for sale. With 2 of 5
    // left it reads "2/5"; with none left, 10 prices and 4 bought, it reads "6/10".
    Text(BOTTOM "Challenge.times", "%d/%d", left ? left : forSale,
         left ? settings.Number : int(settings.NumPrice.size()));
    Grey(BOTTOM "Challenge.bkg", !isOpen || (!left && !forSale));
}

void CampBossFrame::_setTeam() {
    _explain(false);
    if (!isClosed()) HeroTeamSettingForm::m_pThis->Show(ULD_CAMP_BOSS_HERO, -1, true);
}

void CampBossFrame::_takeBuff() {
    constexpr int NoChallenge = 125669;
    _explain(false);
    const int buff = int(season().buff);
    // Only buying is restricted: it needs an open boss and a challenge left to use the spell in. A
    // spell already held skips these tests and can be sold.
    if (!buff && (isClosed() || Refuse(!season().left, NoChallenge))) return;
    CampPopFrame::m_pThis->Show(buff ? CampPop_Sell : CampPop_Buy, buff);
    SetPopFrame(CampPopFrame::m_pThis);
}

void CampBossFrame::_challenge() {
    _explain(false);
    // The line-up is tested before the payment too, so nobody buys a challenge without heroes to
    // use it.
    if (isClosed() || Refuse(lineUp().empty(), CHeroTeamMgr::NobodyFights)) return;
    if (season().left) return my<Player_ModeBattles>()->AttackCampBoss();
    if (Refuse(!challengesForSale(), Phrase::NoMoreTries)) return;
    // The price depends on how many challenges were bought before. The payment registered for
    // PayAlert_RefreshCampBoss only requests the challenge and doesn't start the fight.
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, StaticDB::GetCampBuffBuyNumPrice(season().bought),
                                  PayAlert_RefreshCampBoss, {}, this);
}

// ---- the podium

void CampBossFrame::_updatePodium() {
    constexpr int Damage = 125657;
    const auto best = my<Player_Racing>()->GetFrontRank(FrontRank_CampBoss).entries();
    ForEach("PodiumCanvs.CanvasBody.Canvas.Rank%d", 0, 2, [&](D_Canvas& place, int n) {
        // There may be fewer than three entries. With 2 of them, place n = 2 is free: it shows
        // LabelNone, an empty name and an unknown avatar, and best[2] must not be read.
        const bool isTaken = n < int(best.size());
        place.Visible({{"ValueLabel", isTaken}, {"BossImg", isTaken}, {"BossLabel", isTaken}, {"LabelNone", !isTaken}});
        auto* avatar = place.Get<D_AvatarCanvas>("AvatarCanvas");
        place.Text("Name", isTaken ? best[n].Name() : "");
        // Leaves the lambda for this place only; ForEach goes on with the next.
        if (!isTaken) return avatar->SetUnknow();
        place.Text("ValueLabel", "%s%s", GetTextInfo(Damage), FormatThousandsSeparator(best[n].score));
        place.Image("BossImg", Player_Camp::GetFloorSilhouette(camp()->GetBossCamp()));
        place.Text("BossLabel", "X%d", best[n].second);
        avatar->setVisible(true);
        avatar->SetAvatar(best[n].head);
        avatar->SetTouchUserId(best[n].user);
    });
    // The full ranks can be opened from here only in the podium state, not during the countdown.
    Visible("PodiumCanvs.RankImg", camp()->GetBossSeasonState() == BossSeason_Podium);
}
