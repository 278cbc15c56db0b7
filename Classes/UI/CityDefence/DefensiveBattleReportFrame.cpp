/*
 * Shows how a City Defence ended, or what a sweep of a level without a fight has brought. Show and
 * ShowInstanceCleanInfo both go through _show, which stores the mode and the rewards; _initData
 * then picks the buttons, the effects and the amounts from them. The heroes' exp comes separately
 * through SetHeroAddExpMap and has to be there before the frame is shown, because _showExp reads
 * it while the frame is being filled. From here the player leaves for the level list, looks at the
 * heroes' gains or sweeps again.
 */
#include "Classes/UI/CityDefence/DefensiveBattleReportFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_DefensiveBattle.h"
#include "Classes/DBC/StaticDB_Pet.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/CityDefence/Player_Defence.h"
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Saturate.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Battle/BattleReportHeroExpFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Battle/PlaceDetails.h"
#include "Classes/UI/CityDefence/DefendsiveBattleWatchFrame.h"
#include "Classes/UI/CityDefence/DefensiveBattleNewFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "Classes/UI/Reward/CashRewardFrame.h"

// Joins with the literal that follows it: RESULT "CleanCanvs" is the path
// "ResultCanvas.CleanCanvs".
#define RESULT "ResultCanvas."
constexpr int Won = 246;  // effect

void DefensiveBattleReportFrame::_initUI() {
    constexpr int NobodyLearnt = 1829;
    for (const char* button :
         {RESULT "BtnReturnHome", RESULT "FailBtnCavas.FailBtnReturnHome", RESULT "CleanCanvs.ExitBtn"})
        Click(button, [this] {
            _leave();
            DefensiveBattleNewFrame::m_pThis->ShowFrame();
        });
    Click(RESULT "FailBtnCavas.BtnStrong", [this] {
        _leave();
        CashRewardFrame::m_pThis->Show(CashReward_Strong);
    });
    Click(RESULT "CleanCanvs.CleanBtn", &DefensiveBattleReportFrame::_sweepAgain);
    Click(RESULT "BtnHeroAddExp.ImageHeroAddExp", [this] {
        if (!Refuse(m_learnt.empty(), NobodyLearnt)) _showLearnt();
    });
    Click(RESULT "BtnReportDetail.ImageReportDetail", &DefensiveBattleReportFrame::_showLearnt);
    HideLeftovers({"#AddHeroExpDetail", "#ShadeBgCanvs", RESULT "CanvasBox1.ImgBox"});
}

void DefensiveBattleReportFrame::_setText() {
    constexpr std::pair<const char*, int> Texts[] = {{RESULT "BtnReturnHome.Label", Phrase::Leave},
                                                     {RESULT "FailBtnCavas.FailBtnReturnHome.Label", Phrase::Leave},
                                                     {RESULT "FailBtnCavas.BtnStrong.Label", 34929},
                                                     {RESULT "CleanCanvs.CleanBtn.Label", 34552},
                                                     {RESULT "CleanCanvs.ExitBtn.Label", Phrase::Leave}};
    for (const auto& [path, text] : Texts) TextId(path, text);
    // _showRewards moves these cells, so their places are read from the layout only when the
    // reading side is new. Reading them on every call could take moved positions for the original
    // ones.
    if (!m_readingSide.IsNew()) return;
    for (size_t kind = 0; kind < m_places.size(); ++kind)
        m_places[kind] = Get(FormatText(RESULT "CanvasBox1.CanvasReward.TypeResInfo%d", {kind}))->getPositionX();
}

void DefensiveBattleReportFrame::Show(bool isHeld, const Rewards& rewards) {
    _show(isHeld ? Mode_Held : Mode_Lost, rewards);
}

void DefensiveBattleReportFrame::ShowInstanceCleanInfo(const MSG_RESP_INSTANCE_CLEAN* message) {
    // A result other than 0 means that the sweep failed; whatever is on screen stays as it is.
    if (message->result) return;
    Rewards rewards;
    const auto entries = message->rewards;
    // Entries of the same kind are added up into one amount.
    for (const auto& entry : entries) AddTo(rewards[entry.kind], entry.amount);
    DefensiveBattleNewFrame::m_pThis->Close(false);
    // After a repeated sweep the last report is still open. Closing it stops its effects before
    // the new ones start; if it is not open, Close does nothing.
    Close(true);
    _show(Mode_Sweep, rewards);
}

void DefensiveBattleReportFrame::_show(E_Mode mode, const Rewards& rewards) {
    // Mode and rewards have to be set before the base class shows the frame, because _initData
    // works from them.
    m_mode = mode;
    m_rewards = rewards;
    BaseFrame::Show();
}

// The argument is ignored: this frame closes without animation even when a caller passes true. The
// check for IsShow keeps a call on a closed frame from clearing the battle data of
// Player_BattleStatic.
void DefensiveBattleReportFrame::Close(bool) {
    if (!IsShow()) return;
    PlayerFestival::m_pThis->StopFestivalRewardEffect();
    _stopUIEffect("ResultCanvas");
    Player_BattleStatic::m_pThis->Clear();
    BaseFrame::Close(false);
}

void DefensiveBattleReportFrame::_leave() {
    Close(true);
    DefendsiveBattleWatchFrame::m_pThis->ReturnHome();
}

void DefensiveBattleReportFrame::_initData() {
    constexpr u16 Fanfare = 801;
    const bool isSweep = m_mode == Mode_Sweep, isLost = m_mode == Mode_Lost;
    Visible({{RESULT "CanvasBox1", true},
             {RESULT "CanvasBox1.CanvasReward", true},
             {RESULT "BtnReturnHome", m_mode == Mode_Held},
             {RESULT "FailBtnCavas", isLost},
             {RESULT "CleanCanvs", isSweep},
             {RESULT "BtnHeroAddExp", isSweep},
             {RESULT "BtnReportDetail", !isSweep}});
    PlaceDetails(Get(RESULT "BtnReportDetail.ImageReportDetail"), isLost ? 700 : 600);
    _showRewards();
    _showExp();
    PlayerFestival::m_pThis->PlayFestivalItemEffect(GetControl(RESULT "CanvasBox1.CanvasReward"));
    // A fought battle, won or lost, gets the common ending of the battle screens. A sweep has no
    // battle behind it, so it plays the winning effect and the fanfare itself.
    if (!isSweep) return BattleScreen::PlayEnding(*Get("ResultCanvas"), !isLost, Won);
    _playUIEffect(Won, "ResultCanvas");
    AudioManager::m_pThis->PlayEffect(Fanfare, false);
}

// ---- rewards

// Fewer than four stand at the middle places, or between them.
void DefensiveBattleReportFrame::_showRewards() {
    std::vector<D_Canvas*> shown;
    auto* row = Get<D_Canvas>(RESULT "CanvasBox1.CanvasReward");
    row->ForEach("TypeResInfo%d", 0, 3, [&](D_Canvas& cell, int kind) {
        const u16 resource = StaticDB::GetDefenceResource(kind);
        // Exp counts as 0 here, which hides its cell, since _showExp writes it on a line of its
        // own. For a kind that was not given, the map's operator[] adds an entry of 0, and that
        // cell is hidden too.
        const int amount = kind == Defence_HeroExp ? 0 : m_rewards[kind];
        cell.setVisible(amount > 0);
        if (amount <= 0) return;
        cell.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetRes(resource, {.count = amount});
        shown.push_back(&cell);
    });
    // With places at 0, 100, 200 and 300: three rewards leave one free and stand at 50, 150 and
    // 250; two stand at 100 and 200; one stands at 150. When free is even, both indexes are the
    // same and the average is the place itself.
    const size_t free = m_places.size() - shown.size();
    for (size_t i = 0; i < shown.size(); ++i)
        shown[i]->setPositionX((m_places[i + free / 2] + m_places[i + (free + 1) / 2]) / 2);
    row->setPositionX(float(row->GetCanvas()->_width() - row->_width()) / 2);
}

void DefensiveBattleReportFrame::_showExp() {
    constexpr int Exp = 8;
    constexpr float Gap = 10;
    // Without exp the bonus is taken as 0, so its label stays hidden.
    const int all = m_rewards[Defence_HeroExp], bonus = all ? LearningBonus(PetAdd_DefenceExp) : 0;
    Text(RESULT "CanvasExp.LabelNum", "%s%d", GetTextInfo(Exp), all);
    Text(RESULT "CanvasExp.LabelNumAdd", "(+%d%%)", bonus);
    Visible({{RESULT "CanvasExp.LabelNum", true}, {RESULT "CanvasExp.LabelNumAdd", bonus > 0}});
    CentreRow(Get<D_Canvas>(RESULT "CanvasExp"), Gap);
    Image(RESULT "BtnHeroAddExp.ImageHeroAddExp",
          m_canPromote ? "ui/res/BattleReport/HeroAddExpImg.png" : "icon/task/quest-zb.png");
    Grey(RESULT "BtnHeroAddExp.ImageHeroAddExp", m_learnt.empty());
}

void DefensiveBattleReportFrame::SetHeroAddExpMap(const std::map<i32, i32>& learnt) {
    m_learnt = learnt;
    for (const auto& [id, exp] : learnt) {
        const Hero* hero = GetMainPlayer()->GetHeroById(id);
        // One hero who can be promoted is enough, and an id without a hero changes nothing. The
        // flag is never lowered here, so ClearHeroAddExpMap has to run before the heroes of
        // another battle are set.
        m_canPromote |= hero && hero->IsCanPromotion();
    }
}

void DefensiveBattleReportFrame::ClearHeroAddExpMap() {
    m_learnt.clear();
    m_canPromote = false;
}

void DefensiveBattleReportFrame::_showLearnt() {
    // The gains are worked out at the click, from the total exp, the learning bonus and the number
    // of heroes who learnt. A sweep shows them alone; a fought battle shows them within its
    // detailed report.
    const HeroGains gains = HeroGains::Of(
        m_learnt, LearntShare(m_rewards[Defence_HeroExp], LearningBonus(PetAdd_DefenceExp), m_learnt.size()));
    if (m_mode == Mode_Sweep) {
        BattleReportHeroExpFrame::m_pThis->SetFillData(gains);
        return BattleReportHeroExpFrame::m_pThis->Show(true);
    }
    BattleReportDetailFrame::m_pThis->SetFillData(gains);
    BattleReportDetailFrame::m_pThis->Show(
        {m_mode == Mode_Held, GetMainPlayer()->GetName(), my<Player_Profile>()->GetHeadInfo()}, !m_learnt.empty(),
        false);
}

// ---- once more

void DefensiveBattleReportFrame::_sweepAgain() {
    constexpr u16 MoreBattles = 56;
    constexpr int UseAndSweep = 20056;
    // While an earlier request is unanswered, another press does nothing, so one attempt is not
    // asked for twice.
    if (DefensiveBattleNewFrame::m_pThis->IsAsking()) return;
    if (!Player_Defence::m_pThis->GetAttempts()) {
        Close(true);
        // Without attempts left, the player is offered the item that gives more if he can use it,
        // and is otherwise taken back to the level list.
        if (CItemMgr::m_pThis->CanUseItem(MoreBattles))
            return FunctionHelp::WantToDo(Help_Item, UseAndSweep, HeroTeamSettingForm::m_pThis);
        return DefensiveBattleNewFrame::m_pThis->ShowFrame();
    }
    // A sweep is requested by the first battle of a level, so the current battle is looked up to
    // find its level. If no level contains it, nothing is sent.
    const u16 battle = my<Player_ModeBattles>()->GetDefensiveBattle();
    if (const T_DefensiveBattleInfo* level = StaticDB::GetDefensiveBattleInfoByBattleID(battle))
        RequestInstanceClean(level->BeginID);
}
