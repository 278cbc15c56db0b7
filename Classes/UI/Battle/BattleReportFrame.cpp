/*
 * Presents the outcome of a battle: title, rewards, victory or defeat, and the buttons that lead
 * on. The game state and m_mode decide which parts appear. _initData resets the controls and lets
 * _showTitle pick the title canvas, whose path is kept in m_title for the texts. Show then fills
 * in rewards, effects and texts in that order, since the texts may still hide the rewards or
 * replace the whole centre for a boss. Controls with running effects are remembered in m_playing
 * until _stopEffects clears them.
 */
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Battle/HeroGains.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/DBC/StaticDB_Plunder.h"
#include "Classes/Logic/Arena/Player_League.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/ResultMusic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/OpenPrivilege.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleParts.h"
#include "Classes/UI/Battle/Outcome.h"
#include "Classes/UI/Battle/PlaceDetails.h"
#include "Classes/UI/Battle/PlunderNewFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/SmallReward.h"
#include "Classes/UI/Common/ExitFrame.h"
#include "battle/BattleMode.h"
#include "engine/Action.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

using namespace engine;

constexpr const char* Rewards = "CanvasCenter.CanvasRes.";
constexpr const char* Banner = "CanvasWinFlag.CanvasPlay";
constexpr const char* LostBanner = "CanvasWinFlag.ImageWinBkg";

// Looked up at each call and not stored, so the game state must still be that of the battle while
// the report is being filled.
static E_Game_State state() { return GameLogic::m_pThis->GetState(); }
static const BattlePart& parts() { return BattleParts::Of(state()); }
static std::string in(const char* canvas) { return std::string(Rewards) + canvas; }

void BattleReportFrame::_initUI() {
    // The path is handed to Exit, which can thus tell which of the four buttons was tapped.
    // Capturing the pointer is enough, as it points to a string literal that outlives the loop.
    for (const char* exit : {"ExitBtn", "CleanCanvs.ExitBtn", "StrongCanvs.ExitBtn", "NextCanvs.ExitBtn"})
        Click(exit, [this, exit] { Exit(exit); });
    Click("CleanCanvs.CanvasOnce.CleanBtn", [this] { _cleanDungeon(1); });
    Click("CleanCanvs.CanvasOnce.CleanFreeBtn", [this] { _cleanDungeon(1); });
    // m_sweeps is read when the button is tapped, so the number set by the latest sweep counts.
    Click("CleanCanvs.BtnRepeat", [this] { _cleanDungeon(m_sweeps); });
    Click("StrongCanvs.StrongBtn", &BattleReportFrame::_growStronger);
    Click("NextCanvs.BattleBtn", &BattleReportFrame::_nextBattle);
    Click("HeroAddExpBtnCanvs.ImageHeroAddExp", &BattleReportFrame::_showGains);
    Click("PlunderBtnCanvs.CheckTipsBtnCanvs", &BattleReportFrame::_clickPlunder);
    Click("BtnReportDetail.ImageReportDetail", &BattleReportFrame::_showDetails);
    HideLeftovers({"CanvasCenter.CanvasRes.CanvasExp.HalvoroVip"});
}

void BattleReportFrame::_setText() {
    for (const auto& [path, text] :
         std::initializer_list<std::pair<const char*, int>>{{"ExitBtn", Phrase::Leave},
                                                            {"CleanCanvs.ExitBtn", Phrase::Leave},
                                                            {"StrongCanvs.ExitBtn", Phrase::Leave},
                                                            {"NextCanvs.ExitBtn", Phrase::Leave},
                                                            {"CleanCanvs.CanvasOnce.CleanBtn", 34552},
                                                            {"CleanCanvs.CanvasOnce.CleanFreeBtn", 34552},
                                                            {"StrongCanvs.StrongBtn", 34929}})
        TextId(std::string(path) + ".Label", text);
    TextId("CanvasLeft.LabelTitle", 1505);
    TextId("CanvasRight.LabelTitle", 1506);
    TextId("CanvasCenter.CanvasTitle_3.LabelDamageText", 1007);
}

// ---- the first parts of every result

void BattleReportFrame::_initData() {
    // Raids and league sweeps show no lists for the two sides.
    const bool hasSides = !BattleMode::Of(state()).isRaid && m_mode != Mode_LeagueSweep;
    Visible({{"CanvasLeft", hasSides}, {"CanvasRight", hasSides}, {"ExitBtn", true}});
    // These parts belong to some results only. They are hidden first, so that nothing from an
    // earlier report stays visible, and later steps turn on what they need.
    for (const char* path :
         {"CanvasWin", "WinEffectCanvas", "CleanCanvs", "HeroAddExpBtnCanvs", "PlunderBtnCanvs", "CanvasAddHeroExp",
          "ShadeBgCanvs", "StrongCanvs", "NextCanvs", "BtnReportDetail", "NextCanvs.CoinImg", "NextCanvs.PlunderCost"})
        Visible(path, false);
    HideLeftovers({"Backdrop", "CanvasCenter.CanvasFirst"});
    for (const char* canvas :
         {"RewardCanvas1", "RewardCanvas2", "RewardCanvas3", "RewardCanvas4", "CanvasPass_1", "CanvasPass_2",
          "CanvasIntegra", "CanvasExp.LabelNumAdd", "CanvasHeroClip.LabelNumAdd", "LabelMoneyAdd", "LabelCrystalAdd"})
        Visible(in(canvas), false);
    for (const char* canvas : {"CanvasHonor", "CanvasMoney", "CanvasCrystal", "CanvasExp", "CanvasHeroClip"})
        Visible(in(canvas));
    Visible("CanvasCenter.CanvasRes");
    Enable("CleanCanvs.CanvasOnce.CleanBtn");
    Enable("CleanCanvs.BtnRepeat");
    // Comes after the canvases were shown, because it hides some of them again depending on the
    // contest.
    _showTitle();
    PlayerFestival::m_pThis->PlayFestivalItemEffect(GetControl("CanvasCenter"));
}

void BattleReportFrame::_showTitle() {
    // A league sweep is recognised by m_mode, whatever contest the game state names.
    const bool isLeague = m_mode == Mode_LeagueSweep || parts().contest == Contest_League;
    const bool isRated = parts().contest == Contest_Rating;
    const E_ReportTitle title = isLeague ? Title_Attack : parts().title;
    // League and rating results have canvases of their own, so the five usual ones make room.
    if (isLeague || isRated)
        for (const char* canvas : {"CanvasMoney", "CanvasCrystal", "CanvasHeroClip", "CanvasExp", "CanvasHonor"})
            Visible(in(canvas), false);
    Visible(in("CanvasIntegra"), isLeague);
    for (const char* canvas : {"CanvasPass_1", "CanvasPass_2"}) Visible(in(canvas), isRated);
    if (title == Title_None || parts().contest == Contest_Plunder) Visible(in("CanvasHeroClip"), false);
    // Show looks at this canvas afterwards and skips _showRewards if it is hidden.
    if (!parts().hasRewards) Visible("CanvasCenter.CanvasRes", false);
    if (title == Title_Boss) Visible({{"CanvasWin", true}, {"WinEffectCanvas", true}});
    // The value of the title is also the number of its canvas: 3 shows CanvasTitle_3 and hides the
    // other four.
    for (int n = 1; n <= 5; ++n) Visible(FormatText("CanvasCenter.CanvasTitle_%d", {n}), n == title);
    // An empty path tells _showTexts that there is no title canvas to write to.
    m_title = title ? FormatText("CanvasCenter.CanvasTitle_%d", {int(title)}) : "";
}

// ---- after a battle

void BattleReportFrame::Show(const MSG_RESP_FINISHBATTLE* result, bool) {
    if (ExitFrame* exit = ExitFrame::m_pThis.Shown()) exit->Close(false);
    // Set before the window is shown, because _initData and _showTitle choose their parts by it.
    m_mode = Mode_Battle;
    BaseFrame::Show();
    if (!IsShow()) return;
    m_fromMail = false;
    m_times = 1;
    for (const char* side : {"CanvasLeft", "CanvasRight"})
        Get<D_ListBox>(std::string(side) + ".ListBoxBattle")->RemoveAll();
    if (BattleFrame* battle = BattleFrame::m_pThis.existing()) battle->Close(true);
    Visible({{"CanvasWinFlag", true}, {"CanvasCenter", true}});
    const auto [percent, stars] = Player::GetWinFlag(result->result);
    // The stars alone decide about victory. A battle without stars is lost, however high the
    // percentage.
    m_won = stars > 0;
    // Has to come before _showTexts, which hides this canvas for the campaign battle with id 0.
    if (Get("CanvasCenter.CanvasRes")->isVisible()) _showRewards(*result, m_won);
    if (m_won)
        _showVictory(stars);
    else
        _showDefeat();
    _showTexts(*result, percent);
    ShowInstanceCleanAddHeroExp();
    Visible("BtnReportDetail", parts().hasDetails);
    const bool isWide = parts().contest == Contest_Plunder || parts().contest == Contest_League ||
                        (!m_won && parts().canGrow);  // two buttons below the report
    PlaceDetails(Get("BtnReportDetail.ImageReportDetail"), isWide ? 710 : 600);
    _setBattleInfo(result->battleInfo());
}

// ---- rewards

static bool isCampaign() { return BattleMode::Of(state()).isCampaign; }

// Gives null outside a campaign, so callers check the stage before reading its type.
static const T_DungenInfo* presentStage() {
    return isCampaign() ? StaticDB::GetDungenInfo(u16(GetDungePlayer()->GetUserId())) : nullptr;
}

// Callers write LabelNum first, because the extra text is placed behind it.
void BattleReportFrame::_showExtra(const char* canvas, const std::string& text) {
    const std::string path = in(canvas) + ".LabelNumAdd";
    Visible(path, !text.empty());
    if (text.empty()) return;
    Text(path, text);
    PlaceAfter(Get(in(canvas) + ".LabelNum"), Get(path), 10);
}

void BattleReportFrame::_showRewards(const MSG_RESP_FINISHBATTLE& result, bool won) {
    // Challenge stages are handled before the contests, with reward slots of their own.
    if (GetDungePlayer()->IsChallengeDungen()) return _showChallengeRewards(result);
    if (parts().contest == Contest_League) {
        Text(in("CanvasIntegra.LabelNum"), "%d", result.leaguePoints);
        // A league battle can be won without earning points, and the player is told so.
        if (won && !result.leaguePoints) ShowMsg(Phrase::NoPoints);
        return;
    }
    // A rating result uses the money and honor fields of the message for its two canvases.
    if (parts().contest == Contest_Rating) {
        Text(in("CanvasPass_1.LabelNum"), "%d", result.money);
        return Text(in("CanvasPass_2.LabelNum"), "+%d", result.honor);
    }
    Text(in("CanvasMoney.LabelNum"), "%d", result.money);
    Text(in("CanvasCrystal.LabelNum"), "%d", result.crystal);
    _showExp(result);
    const T_DungenInfo* stage = presentStage();
    Visible(in("CanvasHonor"));
    // Stages of type 0 or 1 try the dungeon privilege first. If that gives nothing, or the battle
    // is of another kind, the plunder privilege is tried. With a Parameter of 25, 200 honor is
    // shown as 250; without a privilege the number stays as it is, and fractions are cut off.
    const T_Privilege* raised = stage && stage->Type <= 1 ? OpenPrivilege(Privilege_DungenLoot) : nullptr;
    if (!raised) raised = OpenPrivilege(Privilege_PlunderLoot);
    Text(in("CanvasHonor.LabelNum"), "%d", int(result.honor * (1 + (raised ? raised->Parameter * 0.01 : 0))));
    if (isCampaign())
        _showCampaignRewards(result, stage, won);
    else
        Visible(in("CanvasHeroClip"), false);
}

void BattleReportFrame::_showExp(const MSG_RESP_FINISHBATTLE& result) {
    constexpr int Exp = 8;
    // The pets' bonus is asked for in campaign battles; elsewhere 0 is passed in its place.
    const int bonus = LearningBonus(isCampaign() ? PetAdd_HeroExp : 0);
    // The number of heroes comes from m_gains, so setHeroAddExpMap has to be called before Show
    // for the share to be right.
    m_share = LearntShare(result.exp, bonus, m_gains.size());
    Visible(in("CanvasExp.LabelNum"));
    Text(in("CanvasExp.LabelNum"), "%s%d", GetTextInfo(Exp), result.exp);
    _showExtra("CanvasExp", bonus ? FormatText("(+%d%%)", {bonus}) : "");
}

void BattleReportFrame::_showCampaignRewards(const MSG_RESP_FINISHBATTLE& result, const T_DungenInfo* stage, bool won) {
    // The pets add shards after a victory only, while the privilege adds its percentage to
    // whatever number was won. For 10 shards, a Number2 of 2 and a Parameter of 50 the extra is 2
    // + 5, shown as "(+7)" beside the 10.
    const T_PetAddLvl* pets = won ? Player_Pet::m_pThis->GetCurPetAddLvl(PetAdd_HeroClips) : nullptr;
    const T_Privilege* raised = stage && stage->Type <= 1 ? OpenPrivilege(Privilege_DungenLoot) : nullptr;
    _showShards(result.heroChips,
                (pets ? pets->Number2 : 0) + (raised ? int(result.heroChips * raised->Parameter * 0.01) : 0));
}

// The picture of the shards beats if the player got some.
void BattleReportFrame::_showShards(int count, int extra) {
    Visible(in("CanvasHeroClip"));
    D_Control* picture = Get(in("CanvasHeroClip.ImagePro"));
    // The picture may still be beating from an earlier report. Without stopping it and resetting
    // the scale, the new beat would start from a size somewhere in between and run beside the old
    // one.
    picture->stopAllActions();
    picture->setScale(1);
    if (count) {
        // Growing by 1.2 and then reversing it brings the picture back to its size, so the endless
        // beat does not drift. One beat lasts a second.
        IntervalAction* grow = act::scaleBy(0.5f, 1.2f);
        picture->runAction(act::forever(act::sequence({grow, grow->reverse()})));
    }
    Text(in("CanvasHeroClip.LabelNum"), "%d", count);
    _showExtra("CanvasHeroClip", extra > 0 ? FormatText("(+%d)", {extra}) : "");
}

void BattleReportFrame::_showChallengeRewards(const MSG_RESP_FINISHBATTLE& result) {
    _showExp(result);
    // Leaves the exp as the one usual reward, since the things won appear in the slots below.
    for (const char* canvas : {"CanvasHonor", "CanvasMoney", "CanvasCrystal", "CanvasHeroClip", "CanvasIntegra",
                               "CanvasPass_1", "CanvasPass_2"})
        Visible(in(canvas), false);
    const auto rewards = result.rewards();
    ForEach("CanvasCenter.CanvasRes.RewardCanvas%d", 1, 4, [&](D_Canvas& canvas, int n) {
        // Slots beyond the end of the list get an empty reward and are hidden: with 3 rewards the
        // fourth slot disappears.
        const TypeResInfoBig reward = n <= int(rewards.size()) ? rewards[n - 1] : TypeResInfoBig{};
        canvas.setVisible(reward.amount);
        if (!reward.amount) return;
        canvas.Text("Num", "%d", u16(reward.amount));
        canvas.Get<D_ItemNewCanvas>("ItemNewCanvas")
            ->SetTypeResInfoBig({n == 1 ? GoodsKind::HeroSoul : GoodsKind::Item, reward.id, reward.amount}, false);
    });
}

// ---- victory and defeat

void BattleReportFrame::_playOn(const char* path, std::initializer_list<int> effects) {
    int slot = 0;
    // Each effect gets its own slot, counted from 0, so that several can run on one control.
    for (int effect : effects) Get(path)->PlayUIEffect(effect, slot++);
    // Remembers the control, or _stopEffects would not reach it when the report closes or changes
    // its banner.
    m_playing.emplace_back(path);
}

void BattleReportFrame::_playVictory(int stars) {
    PlayVictory(*Get(Banner), stars);
    m_playing.emplace_back(Banner);
}

void BattleReportFrame::_stopEffects() {
    // The list is emptied before the loop runs over its old content, so a second call finds
    // nothing to stop.
    for (const std::string& path : std::exchange(m_playing, {})) Get(path)->StopUIEffect();
}

void BattleReportFrame::_showVictory(int stars) {
    constexpr int MostLeagueBattles = 9, AnotherSearch = 1507, NextTower = 44222;
    const bool isRated = parts().contest == Contest_Rating;
    // Stops what an earlier result left running before the new effects are started and listed.
    _stopEffects();
    Visible({{LostBanner, false}, {Banner, true}});
    if (isRated)
        _playOn(Banner, {256});
    else
        _playVictory(stars == 1 || stars == 2 ? stars : 3);
    PlayResultMusic(true, isRated);

    const E_Contest contest = parts().contest;
    // The league goes on while its number is at most 9 and the player still has heroes for battle.
    // At 10, or with no heroes left, the plain exit button stays.
    const bool canGoOn = contest == Contest_League && Player_League::m_pThis->GetLeagueNum() <= MostLeagueBattles &&
                         !my<Player_Battle>()->GetBattleHeroes().empty();
    if (contest != Contest_Plunder && !canGoOn) return;
    // NextCanvs brings its own exit button, so the plain one is hidden.
    Visible({{"NextCanvs", true}, {"ExitBtn", false}});
    TextId("NextCanvs.BattleBtn.Label", canGoOn ? NextTower : AnotherSearch);
    // The price below belongs to another search for plunder; going on in the league shows none.
    if (canGoOn) return;
    Visible({{"NextCanvs.CoinImg", true}, {"NextCanvs.PlunderCost", true}});
    RefreshPlunderCoinNum();
}

void BattleReportFrame::_showDefeat() {
    const bool isRated = parts().contest == Contest_Rating;
    // During the lesson, or until the city centre guide is finished, a defeat offers just the
    // plain exit button and no way to grow stronger.
    const bool isBeginner = Player_Battle::IsLesson() || !StepManager::m_pThis->IsGuideFinish(Guide_CityCenter);
    const bool canGrow = parts().canGrow && !isBeginner;
    // StrongCanvs has an exit button too, so exactly one of the two is shown and the player can
    // leave either way.
    Visible({{"StrongCanvs", canGrow}, {"ExitBtn", !canGrow}});
    _stopEffects();
    Visible({{Banner, false}, {LostBanner, true}});
    _playOn(LostBanner, {isRated ? 257 : 12});
    PlayResultMusic(false, isRated);
}

void BattleReportFrame::RefreshPlunderCoinNum() {
    // Can also be called from outside, and does nothing while the report is closed.
    if (IsShow()) Price("NextCanvs.PlunderCost", PlunderNewFrame::GetSearchPrice(), GetMainPlayer()->GetMoney());
}

// ---- texts

void BattleReportFrame::_showTexts(const MSG_RESP_FINISHBATTLE& result, int percent) {
    constexpr int Conquered = 31225, Robbed = 31226, FirstWon = 45263, FirstLost = 990385, RoadIsOpen = 990380,
                  TryAgain = 990386, NothingLost = 990381;
    // Boss results have no use for the title canvas, so this comes before the check of m_title.
    if (parts().title == Title_Boss) return _showBossResult(result);
    if (m_title.empty()) return;
    const auto show = [this](bool title, bool damage) {
        Visible(_title("LabelTitle"), title);
        Visible(_title("LabelDamage"), damage);
    };
    if (isCampaign()) {
        // Id 0 marks a campaign battle that shows a result line, and words where the rewards would
        // be. Other ids show the stage's name after a victory and the percentage after a defeat,
        // except that a lost challenge stage shows no percentage.
        const i64 dungen = GetDungePlayer()->GetUserId();
        // The text for a defeat may be empty in the table, and then the line stays hidden.
        Visible(_title("LabelResult"), !dungen && (m_won || *GetTextInfo(FirstLost)));
        show(m_won && dungen, !m_won && dungen && !GetDungePlayer()->IsChallengeDungen());
        Visible(_title("LabelContent"), m_won && dungen);
        TextId(_title("LabelTitle"), Conquered);
        Text(_title("LabelContent"), GetDungePlayer()->GetName());
        Text(_title("LabelDamage"), "%d%%", percent);
        if (dungen) return;
        Visible("CanvasCenter.CanvasRes", false);
        TextId(_title("LabelResult"), m_won ? FirstWon : FirstLost);
        return _sayInsteadOfRewards(m_won ? RoadIsOpen : TryAgain);
    }
    if (parts().contest == Contest_Plunder) {
        show(m_won, !m_won);
        TextId(_title("LabelTitle"), Robbed);
        Text(_title("LabelDamage"), "%d%%", percent);
        const int item = StaticDB::GetPlunderItemID(), held = CItemMgr::m_pThis->GetItemNumByID(u16(item));
        // Once the last of these items is gone, the choice to use one is switched off, so it does
        // not stay set for the next search.
        if (!held) PlunderNewFrame::m_pThis->SetUseItem(false);
        // The canvas with the item belongs to a victory; a defeat is complete with its percentage.
        if (!m_won) return;
        Visible("PlunderBtnCanvs");
        D_Control& spy = *Get("PlunderBtnCanvs");
        // Centres the canvas and then shifts it to one side, with the direction depending on
        // IsArial(). A root 1920 wide and a canvas of 120 give 900 before the shift.
        spy.setPositionX(float((GetRoot()->GetWidth() - spy._width()) / 2 + GetFixedPos(IsArial() ? -570 : 570)));
        Get<D_ItemNewCanvas>("PlunderBtnCanvs.ItemNewCanvas")->SetItem(u16(item), {held});
        return _refreshPlunderCanvas();
    }
    // Without rewards their canvas was hidden by _showTitle, so words take its place.
    if (!parts().hasRewards) _sayInsteadOfRewards(NothingLost);
    const bool isLeague = parts().contest == Contest_League;
    show(isLeague, false);
    if (isLeague) TextId(_title("LabelTitle"), Phrase::Received);
}

// A layout may have a cup and some words for battles that bring nothing.
void BattleReportFrame::_sayInsteadOfRewards(int text) {
    if (!GetControl("CanvasCenter.CanvasFirst")) return;
    Visible({{"CanvasCenter.CanvasFirst", true}, {"CanvasCenter.CanvasFirst.Cup", m_won}});
    TextId("CanvasCenter.CanvasFirst.Text", text);
}

void BattleReportFrame::_showBossResult(const MSG_RESP_FINISHBATTLE& result) {
    constexpr int Damage = 115137;
    // The banner and the centre that the earlier steps filled give way to the canvas for bosses.
    Visible({{"CanvasWinFlag", false}, {"CanvasCenter", false}, {"CanvasWin", true}, {"WinEffectCanvas", true}});
    // For a boss the user id of the opponent serves as the level behind the name.
    Text("CanvasWin.LabelTitle", "%s %s", GetDungePlayer()->GetName(),
         FormatText(GetTextInfo(Phrase::Level), {GetDungePlayer()->GetUserId()}));
    _playOn("WinEffectCanvas", {m_won ? 80 : 57});
    TextId("CanvasWin.LabelContent", Damage);
    Text("CanvasWin.LabelAtk", "%d", GetDungePlayer()->GetBossAttackHP());
    // The loop reads entries 0 to 2 directly, so the message has to supply three of them; those
    // with amount 0 are hidden.
    const auto rewards = result.bossRewards();
    ForEach("CanvasWin.RewardCanvs%d", 0, 2, [&](D_Canvas& canvas, int n) {
        canvas.setVisible(rewards[n].amount);
        if (rewards[n].amount) ShowSmallReward(canvas, rewards[n]);
    });
}

// ---- closing

bool BattleReportFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    BaseFrame2::RiseToTop(above, popped);
    // The base class still does its work, but its answer is replaced by false.
    return false;
}

void BattleReportFrame::Close(bool) {
    // A second Close ends here, so it cannot clear the battle data again.
    if (!IsShow()) return;
    PlayerFestival::m_pThis->StopFestivalRewardEffect();
    BaseFrame::Close(false);
    _stopEffects();
    // Otherwise a league sweep would still shape parts that read m_mode later.
    m_mode = Mode_Battle;
    m_canPromote = false;
    // The detail window takes its heroes from here if none were given to it, so it has to be
    // filled before the report closes.
    Player_BattleStatic::m_pThis->Clear();
}
