// Sweeps: for stages that were won before, and for battles of the League, the server gives the rewards without a fight.
#include <cmath>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/Logic/Battle/Player_AllianceAid.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Game/ResultMusic.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/OpenPrivilege.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/Net/NetCenter/LeagueHandler.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Battle/HeroGains.h"
#include "Classes/UI/Battle/PlaceDetails.h"
#include "Classes/UI/Campaign/Campaign.h"
#include "Classes/UI/Common/ExitFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char* Banner = "CanvasWinFlag.CanvasPlay";

static std::string in(const char* canvas) { return std::string("CanvasCenter.CanvasRes.") + canvas; }

// No battlefield lies below the report of a sweep, or of a battle that a letter tells of.
void BattleReportFrame::_showBackdrop() {
    // The control is optional: a layout without it simply shows no backdrop.
    if (D_Control* backdrop = GetControl("Backdrop")) backdrop->setVisible(true);
}

void BattleReportFrame::ShowDungeonCleanInfo(const MSG_RESP_ECTYPE_CLEAN* sweep) {
    constexpr int Conquered = 31225;
    const T_DungenInfo* stage = StaticDB::GetDungenInfo(sweep->dungen);
    // A result other than 0 is a failure. The check stands before the first change, so a refused
    // sweep leaves the shown report as it is.
    if (sweep->result || !stage) return;
    if (ExitFrame* exit = ExitFrame::m_pThis.Shown()) exit->Close(false);
    _stopEffects();
    BaseFrame::Show();
    if (!IsShow()) return;
    m_mode = Mode_DungeonSweep;
    // Kept for the buttons of this report, since _cleanDungeon repeats this stage.
    m_swept = sweep->dungen;
    m_times = sweep->sweeps;
    m_won = true;
    m_fromMail = false;
    for (int n = 1; n <= 5; ++n) Visible(FormatText("CanvasCenter.CanvasTitle_%d", {n}), n == 2);
    // Must name the canvas that the loop has just made visible, and must be set before the first
    // use of _title below.
    m_title = "CanvasCenter.CanvasTitle_2";
    _showBackdrop();
    Visible({{"CanvasLeft", false},
             {"CanvasRight", false},
             {"StrongCanvs", false},
             {"ExitBtn", false},
             {"CleanCanvs", true},
             {"CleanCanvs.CanvasOnce.CleanBtn", true},
             {"CleanCanvs.CanvasOnce.CleanFreeBtn", false},
             {"CanvasCenter", true},
             {"CanvasWinFlag", true},
             {"CanvasWinFlag.ImageWinBkg", false},
             {Banner, true}});
    Visible(_title("LabelTitle"));
    Visible(_title("LabelContent"));  // a lost battle before has hidden the text
    Visible(_title("LabelDamage"), false);
    Visible(_title("LabelResult"), false);
    TextId(_title("LabelTitle"), Conquered);
    Text(_title("LabelContent"), stage->GetName());

    // Has to run before ShowInstanceCleanAddHeroExp, which reads the m_share that is set here.
    _showSweepLoot(*sweep, *stage);
    _showSweepPrices(*stage);
    _playVictory(3);
    PlayResultMusic(true);
    ShowInstanceCleanAddHeroExp();
    Visible("HeroAddExpBtnCanvs");
    // m_canPromote is complete only after the call above, which adds the heroes who can be
    // promoted now.
    Image("HeroAddExpBtnCanvs.ImageHeroAddExp",
          m_canPromote ? "ui/res/BattleReport/HeroAddExpImg.png" : "icon/task/quest-zb.png");
    Grey("HeroAddExpBtnCanvs.ImageHeroAddExp", m_gains.empty());
    PlaceDetails(Get("HeroAddExpBtnCanvs.ImageHeroAddExp"), 840);
}

void BattleReportFrame::_showSweepLoot(const MSG_RESP_ECTYPE_CLEAN& sweep, const T_DungenInfo& stage) {
    constexpr int Exp = 8;
    const T_Privilege* privilege = stage.Type <= 1 ? OpenPrivilege(Privilege_DungenLoot) : nullptr;
    const int raised = privilege ? privilege->Parameter : 0;  // percent
    Text(in("CanvasMoney.LabelNum"), "%d", stage.Gold * m_times);
    Text(in("CanvasCrystal.LabelNum"), "%d", stage.Crystal * m_times);
    // Rounded up once, after all sweeps are multiplied in: 3 honour with 10 percent more for 2
    // sweeps is 6.6 and shows 7.
    Text(in("CanvasHonor.LabelNum"), "%d", int(std::ceil((1 + raised * 0.01) * stage.Honor * m_times)));
    Visible(in("CanvasHonor"));
    const T_PetAddLvl* clips = Player_Pet::m_pThis->GetCurPetAddLvl(PetAdd_HeroClips);
    // Here each sweep is rounded down before it is multiplied: 5 shards with 30 percent give 1, a
    // pet adds 1, and 4 sweeps make 8.
    _showShards(sweep.heroChips, (sweep.heroChips * raised / 100 + (clips ? clips->Number2 : 0)) * m_times);
    // The alliance buffs count for money and crystal only, so they go into a copy and leave the
    // percentage for honour and shards alone.
    int loot = raised;
    for (int id : Player_AllianceAid::m_pThis->GetBuffs())
        if (const T_BuffInfo* buff = StaticDB::GetBuffInfo(id)) loot += buff->ResourcesAddition;
    for (const auto& [label, amount] : {std::pair("LabelMoneyAdd", stage.Gold), {"LabelCrystalAdd", stage.Crystal}}) {
        Visible(in(label), loot > 0);
        // The fraction is dropped per sweep: 15 percent of 250 is 37, and 3 sweeps show +111, not
        // +112. The extra stands beside the base amount, which does not contain it.
        Text(in(label), "+%d", loot * int(amount) / 100 * m_times);
    }

    const int bonus = LearningBonus(PetAdd_HeroExp);
    Visible(in("CanvasExp.LabelNum"));
    Text(in("CanvasExp.LabelNum"), "%s%d", GetTextInfo(Exp), sweep.count ? stage.CleanExp * m_times : 0);
    _showExtra("CanvasExp", bonus ? FormatText("(+%d%%)", {bonus}) : "");
    m_share = LearntShare(int(stage.CleanExp), bonus, m_gains.size());
}

void BattleReportFrame::_showSweepPrices(const T_DungenInfo& stage) {
    constexpr int SweepTimes = 34553;
    const int price = SweepPrice(stage), money = GetMainPlayer()->GetMoney(),
              attempts = GetMainPlayer()->GetEctypeNum();
    m_sweeps = StaticDB::GetDungenSettings().Sweep;
    // With a limit of 10 and 4 attempts left, the button offers 4. With no attempts it keeps the
    // full 10 instead of offering 0, and _cleanDungeon deals with the lack when it is pressed.
    if (attempts > 0) m_sweeps = std::min(m_sweeps, attempts);
    Enable("CleanCanvs.CanvasOnce.CleanBtn");
    Enable("CleanCanvs.BtnRepeat");
    Price("CleanCanvs.CanvasOnce.CleanBtn.NumLabel", price, money);
    // Widened before the multiplication, so that a high price times the sweeps can't overflow;
    // _cleanDungeon does the same.
    Price("CleanCanvs.BtnRepeat.NumLabel", i64(price) * m_sweeps, money);
    TextId("CleanCanvs.BtnRepeat.Label", SweepTimes, m_sweeps);
}

void BattleReportFrame::_cleanDungeon(int count) {
    const T_DungenInfo* stage = StaticDB::GetDungenInfo(m_swept);
    if (m_mode != Mode_DungeonSweep || !stage) return;
    for (const char* button : {"CleanCanvs.CanvasOnce.CleanBtn", "CleanCanvs.BtnRepeat"})
        if (Awaited::IsBy(GetControl(button))) return;  // until the answer, the shown prices are out of date
    // Attempts are checked before money. If a ticket can be offered the report stays open for it;
    // otherwise it closes and the help for missing attempts takes over.
    if (GetMainPlayer()->GetEctypeNum() < count) {
        if (OfferDungenTicket(*this)) return;
        Close(false);
        _playBackground();
        return FunctionHelp::WantToDo(Help_DungenAttempts, 0, nullptr);
    }
    if (Refuse(GetMainPlayer()->GetMoney() < i64(SweepPrice(*stage)) * count, Phrase::TooLittleMoney)) return;
    // Nothing is counted down here. ShowDungeonCleanInfo writes the new numbers from the server's
    // answer.
    my<Player_Attack>()->MyRequestEctypeClean(m_swept, u32(count));
}

void BattleReportFrame::ShowLeagueCleanInfo(const MSG_RESP_LEAGUE_SWEEP* sweep) {
    if (sweep->result) return;
    GameFrame::m_pThis->Close(true);
    Close(true);
    // Set after the close of whatever report was open. Exit later reads it to return to the
    // League's frame instead of leaving a battle.
    m_mode = Mode_LeagueSweep;
    BaseFrame::Show();
    if (!IsShow()) return;
    m_fromMail = false;
    _showBackdrop();
    Visible({{"CanvasWinFlag", true}, {"CanvasWinFlag.ImageWinBkg", false}, {Banner, true}, {"ExitBtn", true}});
    _playVictory(3);
    PlayResultMusic(true);
    Visible(_title("LabelTitle"));
    Visible(_title("LabelDamage"), false);
    TextId(_title("LabelTitle"), Phrase::Received);
    Text(in("CanvasIntegra.LabelNum"), "%d", sweep->points);
    // A sweep can succeed without points; the report then still opens, and the message explains
    // the 0.
    if (!sweep->points) ShowMsg(Phrase::NoPoints);
}
