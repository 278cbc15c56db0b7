#include "Classes/UI/CampDungeon/CampBattleFrame.h"

#include "Classes/DBC/StaticDB_CampDungen.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Stage.h"
#include "Classes/UI/CampDungeon/CampBattleReportFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/OpenScreen.h"
#include "battle/SceneBattleProcessor.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

using namespace BattleScreen;

constexpr const char *Heroes = "CanvasSoldier.ListBoxSoldier", *Item = "CanvasCell1.ItemCanvas";
constexpr int BossPlaces = 2;

static E_Game_State state() { return GameLogic::m_pThis->GetState(); }
static bool isTower() { return state() == State_CampDungeon || state() == State_DungeonSideBattle3; }
static bool hasBosses() { return state() == State_CampBoss || state() == State_RedChallenge; }

void CampBattleFrame::_initUI() {
    BaseFrame::_initUI();
    Click(EndButton, &CampBattleFrame::_end);
    Click("BtnSpeed", &CampBattleFrame::_changeSpeed);
    TextId(std::string(EndButton) + ".Label", End);
    NC::AddListener(3000, this, &CampBattleFrame::_initHeroHp);
    NC::AddListener(3001, this, &CampBattleFrame::_modifyHeroHp);
    NC::AddListener(3002, this, &CampBattleFrame::_modifyProtector);
    NC::AddListener(3003, this, &CampBattleFrame::_playProtectorSkill);
}

void CampBattleFrame::_initData() {
    BaseFrame::_initData();
    ActionPlayer::GetInstance()->SetEnterEffNode(GetControl("#UIEffect"));
    m_selected = nullptr;
    m_hasFought = false;
    HideBigClock(*this);
    m_status = CampBattle_None;
    SetStatus(CampBattle_Prepare);
    _initHeroes();
    _initFloor();
    _initBosses();
    Visible("CanvasProtector", false);
    if (state() != State_RedChallenge) ShowProtector(*this, my<Player_Battle>()->GetBattleHeroes());
}

void CampBattleFrame::Close(bool animated) {
    if (!IsShow()) return;
    ActionPlayer::GetInstance()->ClearEnterEffect(true);
    m_hasFought = false;
    m_bosses.clear();
    Stage::m_pThis->ReSetBattleFrameCount();
    BaseFrame::Close(animated);
}

// ---- its course

void CampBattleFrame::SetStatus(E_CampBattleStatus status) {
    if (status == m_status) return;
    const E_CampBattleStatus before = std::exchange(m_status, status);
    if (!IsShow()) return;
    m_speed = 1;
    Text("BtnSpeed.Label", "%d", m_speed);
    Visible("BtnSpeed", status == CampBattle_Fight);
    if (status != CampBattle_Fight) Stage::m_pThis->SetSpeedUp(m_speed, false);
    if (status == CampBattle_Prepare) {
        TextId(Phase, Preparing);
        m_left = PrepareTime;
        Update(0);
    }
    if (status == CampBattle_Fight) _begin();
    if (status == CampBattle_Finishing) _finish(before);
}

void CampBattleFrame::_begin() {
    TextId(Phase, Fighting);
    m_left = FightTime;
    Stage::m_pThis->SetBattleFrameCount(FightFrames);
    my<Player_Attack>()->Beginbattle();
    m_hasFought = true;
    Update(0);
}

// Without a fight no result will come.
void CampBattleFrame::_finish(E_CampBattleStatus before) {
    if (!my<Player_Attack>()->FinishAttack(0))
        m_status = before;
    else if (before == CampBattle_Fight)
        SceneBattleProcessor::Instance()->EndBattle();
    else
        SetStatus(CampBattle_Ended);
}

void CampBattleFrame::Update(float seconds) {
    if (!IsShow() || m_status >= CampBattle_Finishing) return;
    if (hasBosses()) UpdateBosses(*this, m_bosses, false);
    const float step = seconds * float(m_speed);
    if (m_left > step || Stage::m_pThis->GetBattleFrameCount() >= 1) {
        m_left -= step;
    } else {
        HideBigClock(*this);
        SetStatus(m_status == CampBattle_Prepare ? CampBattle_Fight : CampBattle_Finishing);
        if (m_status >= CampBattle_Finishing) return;
    }
    m_left = std::max(m_left, 0.f);
    ShowClock(*this, m_left);
}

void CampBattleFrame::RequestFinishBattle() {
    if (IsShow()) SetStatus(CampBattle_Finishing);
}

void CampBattleFrame::ShowResult(MSG_RESP_FINISHBATTLE* message) {
    SetStatus(CampBattle_Ended);
    if (m_hasFought) CampBattleReportFrame::m_pThis->Show(message);
    Close(true);
}

void CampBattleFrame::_end() {
    SetStatus(CampBattle_Finishing);
    if (m_hasFought) return;
    SetStatus(CampBattle_Ended);
    Close(true);
    Leave();
}

void CampBattleFrame::Leave() {
    constexpr std::pair<E_Game_State, const char*> Entrances[] = {
        {State_CampDungeon, "CampDungeonFrame"},
        {State_CampBoss, "CampBossFrame"},
        {State_RedChallenge, "RedChallengeFrame"},
        {State_DungeonSideBattle3, "CampForbiddenAreaDungeonFrame"}};
    const E_Game_State before = state();
    const bool wasGuide = isTower() && !GetDungePlayer()->GetUserId();
    GetDungePlayer()->ResetAll();
    GameStateMgr::GoHome();
    const auto entrance = std::ranges::find(Entrances, before, &std::pair<E_Game_State, const char*>::first);
    if (entrance != std::end(Entrances) && !wasGuide) OpenScreen(entrance->second);
}

void CampBattleFrame::_changeSpeed() {
    constexpr int Faster = 34838;
    m_speed = m_speed >= 4 ? 1 : m_speed * 2;
    Stage::m_pThis->SetSpeedUp(m_speed, true);
    Text("BtnSpeed.Label", "%d", m_speed);
    if (m_speed > 1) ShowMsg(Faster);
}

// ---- the heroes

void CampBattleFrame::_initHeroes() {
    Get<D_ListBox>(Heroes)->RemoveAll();
    m_heroes.clear();
    for (Hero* hero : my<Player_Battle>()->GetBattleHeroes()) _addHero(hero, false);
    _selectNext();
}

void CampBattleFrame::_addHero(Hero* hero, bool isDead) {
    auto* item = Get<D_ListBox>(Heroes)->Append()->Get<D_Canvas>(Item);
    item->setTag(hero->id);
    item->SetTouchEnable(!isDead);
    item->setScale(1);
    item->OnClick([this](D_Control* item) {
        if (Get<D_ListBox>(Heroes)->IsClicked()) _select(item);
    });
    auto* head = item->Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(hero, 0);
    head->ShowTalent(true);
    head->SetGray(isDead);
    item->Visible({{"ImageSelected", false}, {"ImgDead", isDead}});
    constexpr int Full = 100;
    ShowHp(*item, Full, isDead ? 0 : Full, 0);
    if (!isDead) m_heroes[hero->id] = hero;
}

D_Canvas* CampBattleFrame::_heroRow(int hero, int* index) {
    auto* list = Get<D_ListBox>(Heroes);
    for (int i = 0; i < list->Count(); ++i) {
        auto* item = list->Data(i)->Get<D_Canvas>(Item);
        if (item->getTag() != hero) continue;
        if (index) *index = i;
        return item;
    }
    return nullptr;
}

void CampBattleFrame::_modifyHeroHp(u32 hero, i32 most, i32 hp, i32 shield) {
    D_Canvas* item = IsShow() ? _heroRow(int(hero)) : nullptr;
    if (item) ShowHp(*item, most, hp, shield);
}

void CampBattleFrame::_modifyProtector(i32 energy) {
    if (IsShow()) ShowProtectorEnergy(*this, energy);
}

void CampBattleFrame::_playProtectorSkill() {
    if (IsShow()) PlayProtectorSkill(*this);
}

void CampBattleFrame::_select(D_Control* item) {
    const auto mark = [](D_Control* item, bool on) {
        if (!item) return;
        static_cast<D_Canvas*>(item)->Visible("ImageSelected", on);
        item->setScale(on ? 1.1f : 1);
    };
    mark(m_selected, false);
    mark(m_selected = item, true);
}

void CampBattleFrame::_selectNext() {
    auto* list = Get<D_ListBox>(Heroes);
    for (int i = 0; i < list->Count(); ++i)
        if (auto* item = list->Data(i)->Get<D_Canvas>(Item); item->IsTouchEnable()) return _select(item);
}

bool CampBattleFrame::SendSoldier(int* x, int* y) {
    if (m_status >= CampBattle_Finishing || !m_selected) return false;
    SceneManager::GetInstance()->GetBattleScene()->RemovePoint();
    const auto found = m_heroes.find(m_selected->getTag());
    if (found == m_heroes.end()) return false;
    Hero* hero = found->second;
    hero->owner = GetMainPlayer()->GetUserId();
    if (IsDefended(x, y)) return false;
    if (m_status == CampBattle_Prepare) SetStatus(CampBattle_Fight);
    if (!isTower() || GetDungePlayer()->GetUserId()) my<Player_Battle>()->BattleLayHero(hero->id);
    auto* item = static_cast<D_Canvas*>(m_selected);
    item->Grey("HeroNewCanvas");
    item->SetTouchEnable(false);
    _select(nullptr);
    if (!SendHero(*hero, *x, *y)) return false;
    m_heroes.erase(found);
    _selectNext();
    return true;
}

// His row goes to the end of the list.
void CampBattleFrame::HeroDead(int id) {
    int index = 0;
    D_Canvas* item = IsShow() ? _heroRow(id, &index) : nullptr;
    if (!item) return;
    auto* list = Get<D_ListBox>(Heroes);
    if (index == list->Count() - 1) return item->Visible({{"ImgDead", true}, {"ProgressHp", false}});
    if (m_selected == item) _select(nullptr);
    list->Remove(index);
    if (Hero* hero = GetMainPlayer()->GetHeroById(id)) _addHero(hero, true);
}

// ---- the opponents

void CampBattleFrame::_initFloor() {
    constexpr int Loot = 1503;
    const E_CampTower tower = state() == State_CampDungeon ? CampTower_Plain : CampTower_Forbidden;
    const int id = int(GetDungePlayer()->GetUserId());
    const T_CampDungeonInfo* floor = isTower() ? StaticDB::GetCampDungeonInfo(tower, id) : nullptr;
    Visible("CanvasCampDungeon", floor);
    if (!floor) return;
    Text("CanvasCampDungeon.LabelName", "%s", GetDungePlayer()->GetName());
    TextId("CanvasCampDungeon.LabelLoot", Loot);
    const bool isFirst = Player_Camp::m_pThis->IsCampDungeonFirstAttack(tower, id);
    ForEach("CanvasCampDungeon.RewardCanvs%d", 1, 3, [&](D_Canvas& cell, int n) {
        cell.setVisible(isFirst && n <= int(floor->firstRewards.size()));
        if (cell.isVisible()) cell.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetRewardResInfo(floor->firstRewards[n - 1]);
    });
}

void CampBattleFrame::_initBosses() {
    Visible("CanvasBosses", hasBosses());
    m_bosses.resize(std::min<size_t>(m_bosses.size(), BossPlaces));
    if (hasBosses()) ShowBosses(*this, m_bosses, BossPlaces);
}
