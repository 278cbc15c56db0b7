/*
 * Runs the end of a hero trial battle, from the server's result to the reward on screen. The
 * status orders the steps: a result counts only in Defence_AwaitResult, and a win moves on to
 * Defence_AwaitReward and asks for the reward. The reward is stored during Defence_Pause, and
 * _showReward draws it in Defence_Reward. A defeat, or a win whose reward fails, ends the run at
 * once and goes straight to _showResult.
 */
#include "Classes/UI/CityDefence/HeroBattleWatchFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_DefensiveBattle.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroTrial.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Hero/Player_HeroTrial.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Battle/PlaceDetails.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Hero/HeroNewBattleFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"

#define RESULT "ResultCanvas."
#define REWARD RESULT "CanvasBox1.CanvasReward"

static Player_HeroTrial* trial() { return Player_HeroTrial::m_pThis; }

void HeroBattleWatchFrame::_initUI() {
    for (const char* button : {RESULT "BtnReturnHome", RESULT "FailBtnCavas.FailBtnReturnHome"})
        Click(button, [this] { ReturnHome(); });
    Click(RESULT "FailBtnCavas.BtnStrong", [this] {
        ReturnHome();
        CashRewardFrame::m_pThis->Show(CashReward_Strong);
    });
    Click(RESULT "BtnReportDetail.ImageReportDetail", [this] {
        BattleReportDetailFrame::m_pThis->Show(
            {m_isWon, GetMainPlayer()->GetName(), my<Player_Profile>()->GetHeadInfo()}, false, false);
    });
    HideLeftovers({RESULT "CanvasBox1.ImgBox", "PlayerBaseInfo"});
}

void HeroBattleWatchFrame::_setText() {
    constexpr std::pair<const char*, int> Texts[] = {{RESULT "BtnReturnHome.Label", Phrase::Leave},
                                                     {RESULT "FailBtnCavas.FailBtnReturnHome.Label", Phrase::Leave},
                                                     {RESULT "FailBtnCavas.BtnStrong.Label", 34929}};
    for (const auto& [path, text] : Texts) TextId(path, text);
}

void HeroBattleWatchFrame::_initData() {
    Visible("ResultCanvas", false);
    // Brought back for each battle, since _showResult puts it away. A layout without this control
    // is accepted.
    if (D_Control* hint = GetControl("Hint")) hint->setVisible(true);
    m_reward = {};
}

void HeroBattleWatchFrame::Close(bool animated) {
    // A second call must not clear Player_BattleStatic again, as the data there may by then belong
    // to another battle.
    if (!IsShow()) return;
    _stopUIEffect("ResultCanvas");
    Player_BattleStatic::m_pThis->Clear();
    CityDefenceFrame::Close(animated);
}

void HeroBattleWatchFrame::_leave() {
    trial()->BeginBattle(0, 0);
    HeroNewBattleFrame::m_pThis->Show();
}

std::string HeroBattleWatchFrame::_battleName() const {
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(trial()->GetHero()));
    // Levels past the plain ones count from 1 again: if LastPlain were 10, level 12 would read as
    // L2. A hero without data gives an empty name.
    const int level = trial()->GetLevel(), plain = Player_HeroTrial::LastPlain;
    return hero ? FormatText("%s-L%d", {GetTextInfo(hero->NameID), level > plain ? level - plain : level}) : "";
}

// ---- the result

void HeroBattleWatchFrame::RespHeroBattleResult(const MSG_RESP_HERO_INVADE_RESULT* message) {
    enum { Lost, Won };
    // The status check also drops a repeated answer: the first win changes the status, so
    // PassLevel cannot run twice for one battle. Results above Won are unknown and are ignored.
    if (!IsShow() || _status() != Defence_AwaitResult || message->result > Won) return;
    m_isWon = message->result == Won;
    if (m_isWon) {
        trial()->PassLevel();
        ChangeStatus(Defence_AwaitReward);
        return RequestHeroBattleReward();
    }
    _endRun();
    _showResult(false);
}

void HeroBattleWatchFrame::RespHeroBattleReward(const MSG_RESP_HERO_INVADE_REWARD* message) {
    if (!IsShow() || _status() != Defence_AwaitReward) return;
    if (message->result) return _endWithoutReward();
    // Copied, because _fillReward reads it later, after this call has returned.
    m_reward = *message;
    ChangeStatus(Defence_Pause);
}

// Without an answer about the reward, the player has still won.
void HeroBattleWatchFrame::_endWithoutReward() {
    _endRun();
    _showResult(true);
    // Has to follow _showResult, which shows the reward box for every win.
    Visible(RESULT "CanvasBox1", false);
}

void HeroBattleWatchFrame::_showReward() {
    ChangeStatus(Defence_Reward);
    _fillReward();
    _showResult(true);
}

void HeroBattleWatchFrame::_showResult(bool isWon) {
    constexpr int Won = 246;
    Visible({{"ResultCanvas", true},
             {RESULT "CanvasBox1", isWon},
             {REWARD, isWon},
             {RESULT "BtnReturnHome", isWon},
             {RESULT "FailBtnCavas", !isWon}});
    PlaceDetails(Get(RESULT "BtnReportDetail.ImageReportDetail"), isWon ? 600 : 730);
    Get(BattleScreen::EndButton)->SetTouchEnable(false);
    HideLeftovers({"Hint"});
    // The outcome label is optional, so it is looked up before its text is set.
    if (GetControl(RESULT "Outcome.Label")) TextId(RESULT "Outcome.Label", isWon ? Phrase::Victory : Phrase::Defeat);
    BattleScreen::PlayEnding(*Get("ResultCanvas"), isWon, Won);
}

static void sizeIcon(D_Canvas& cell, float width) {
    D_Control* icon = cell.Get("ImageIcon");
    // The icon takes the full height of the cell and is centred across it. In a cell 100 wide, an
    // icon of 190 gets x = (100 - 190) / 2 = -45 and overhangs both sides.
    icon->setContentSize({width, float(cell._height())});
    icon->setPosition({(float(cell._width()) - width) / 2, 0});
}

void HeroBattleWatchFrame::_fillReward() {
    constexpr float WidePicture = 2.1101694f;
    constexpr float Gap = 50;
    // The meaning of amount depends on the kind: a hero's ID, an item's ID (always one piece), or
    // otherwise a sum of money.
    const bool isHero = m_reward.kind == T_HeroBattleRewardInfo::Hero,
               hasSoul = m_reward.extraKind == T_HeroBattleRewardInfo::Soul;
    auto* row = Get<D_Canvas>(REWARD);
    // A hero has his own cell, which leaves the first item cell free for the soul. Otherwise that
    // cell holds the main reward and the soul goes into the second.
    const char* soul = isHero ? "ItemNewCanvas1" : "ItemNewCanvas2";
    row->Visible({{"HeroNewCanvas", isHero}, {"ItemNewCanvas1", !isHero}, {"ItemNewCanvas2", false}});
    auto* cell = row->Get<D_ItemNewCanvas>("ItemNewCanvas1");
    sizeIcon(*cell, float(cell->_width()));  // the last reward's may have been a wide one
    if (isHero) {
        row->Get<D_HeroNewCanvas>("HeroNewCanvas")->SetHeroInfo(StaticDB::GetHeroInfo(u16(m_reward.amount)));
    } else if (m_reward.kind == T_HeroBattleRewardInfo::Item) {
        cell->SetItem(u16(m_reward.amount), {.count = 1});
    } else {
        // The money picture is about 2.11 times as wide as it is high: in a cell 100 high it
        // becomes 211 wide.
        sizeIcon(*cell, float(cell->_height()) * WidePicture);
        cell->SetRes(ResourceType::Money, {.count = m_reward.amount});
        // For money, the kind itself is the key of the reward entry that names the picture.
        // Without such an entry the image is left as SetRes made it.
        if (const auto* info = StaticDB::GetDefensiveBattleRewardInfo(u16(m_reward.kind)))
            cell->Image("ImageIcon", info->Image);
    }
    if (hasSoul) {
        row->Get<D_ItemNewCanvas>(soul)->SetHeroSoul(m_reward.extraHero, {.count = m_reward.extraCount});
        row->Visible(soul, true);
    }
    // The row is laid out last, once it is settled which cells are visible.
    CentreRow(row, Gap);
    row->setPositionX(float(row->GetCanvas()->_width() - row->_width()) / 2);
}
