#include "Classes/UI/Battle/SendingBattleFrame.h"

#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "battle/BattleMode.h"
#include "battle/SceneBattleProcessor.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

using namespace BattleScreen;

constexpr const char *Heroes = "CanvasSoldier.ListBoxSoldier", *Item = "CanvasCell1.ItemCanvas";

void SendingBattleFrame::_initUI() {
    BattleCourseFrame::_initUI();
    NC::AddListener(HeroHpBegun, this, &SendingBattleFrame::_initHeroHp);
    NC::AddListener(HeroHpChanged, this, &SendingBattleFrame::_modifyHeroHp);
}

void SendingBattleFrame::_initData() {
    BattleCourseFrame::_initData();
    m_selected = nullptr;
    m_hasFought = false;
    m_status = Sending_None;
    SetStatus(Sending_Prepare);
    _initHeroes();
}

void SendingBattleFrame::Close(bool animated) {
    m_hasFought = false;
    BattleCourseFrame::Close(animated);
}

// ---- its course

void SendingBattleFrame::SetStatus(E_SendingStatus status) {
    if (status == m_status) return;
    const E_SendingStatus before = std::exchange(m_status, status);
    if (!IsShow()) return;
    _offerSpeed(status == Sending_Fight);
    if (status == Sending_Prepare) _startClock(PrepareTime, Preparing);
    if (status == Sending_Fight) _begin();
    if (status == Sending_Finishing) _finish(before);
}

void SendingBattleFrame::_begin() {
    constexpr int FramesPerSecond = 30;
    const int seconds = BattleMode::Of(GameLogic::m_pThis->GetState()).seconds;
    Stage::m_pThis->SetBattleFrameCount(seconds * FramesPerSecond);
    my<Player_Attack>()->Beginbattle();
    m_hasFought = true;
    _startClock(float(seconds), Fighting);
    _onFight();
}

// Without a fight no result will come.
void SendingBattleFrame::_finish(E_SendingStatus before) {
    if (!my<Player_Attack>()->FinishAttack(0)) {
        m_status = before;
        return;
    }
    _stopClock();
    if (before == Sending_Fight)
        SceneBattleProcessor::Instance()->EndBattle();
    else
        SetStatus(Sending_Ended);
}

void SendingBattleFrame::_timeOver() { SetStatus(m_status == Sending_Prepare ? Sending_Fight : Sending_Finishing); }

void SendingBattleFrame::RequestFinishBattle() {
    if (IsShow()) SetStatus(Sending_Finishing);
}

void SendingBattleFrame::_end() {
    SetStatus(Sending_Finishing);
    if (m_hasFought) return;
    SetStatus(Sending_Ended);
    Close(true);
    _leave();
}

// ---- the heroes

void SendingBattleFrame::_initHeroes() {
    Get<D_ListBox>(Heroes)->RemoveAll();
    m_heroes.clear();
    for (Hero* hero : my<Player_Battle>()->GetBattleHeroes()) _addHero(hero, false);
    _selectNext();
}

void SendingBattleFrame::_addHero(Hero* hero, bool isDead) {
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

D_Canvas* SendingBattleFrame::_heroRow(int hero, int* index) {
    auto* list = Get<D_ListBox>(Heroes);
    for (int i = 0; i < list->Count(); ++i) {
        auto* item = list->Data(i)->Get<D_Canvas>(Item);
        if (item->getTag() != hero) continue;
        if (index) *index = i;
        return item;
    }
    return nullptr;
}

void SendingBattleFrame::_modifyHeroHp(u32 hero, i32 most, i32 hp, i32 shield) {
    D_Canvas* item = IsShow() ? _heroRow(int(hero)) : nullptr;
    if (item) ShowHp(*item, most, hp, shield);
}

void SendingBattleFrame::_select(D_Control* item) {
    const auto mark = [](D_Control* item, bool on) {
        if (!item) return;
        static_cast<D_Canvas*>(item)->Visible("ImageSelected", on);
        item->setScale(on ? 1.1f : 1);
    };
    mark(m_selected, false);
    mark(m_selected = item, true);
}

void SendingBattleFrame::_selectNext() {
    auto* list = Get<D_ListBox>(Heroes);
    for (int i = 0; i < list->Count(); ++i)
        if (auto* item = list->Data(i)->Get<D_Canvas>(Item); item->IsTouchEnable()) return _select(item);
}

bool SendingBattleFrame::SendSoldier(int* x, int* y) {
    if (m_status >= Sending_Finishing || !m_selected) return false;
    SceneManager::GetInstance()->GetBattleScene()->RemovePoint();
    const auto found = m_heroes.find(m_selected->getTag());
    if (found == m_heroes.end()) return false;
    Hero* hero = found->second;
    hero->owner = GetMainPlayer()->GetUserId();
    if (IsDefended(x, y)) return false;
    if (m_status == Sending_Prepare) SetStatus(Sending_Fight);
    if (!BattleMode::Of(GameLogic::m_pThis->GetState()).hasLesson || GetDungePlayer()->GetUserId())
        my<Player_Battle>()->BattleLayHero(hero->id);
    auto* item = static_cast<D_Canvas*>(m_selected);
    item->Grey("HeroNewCanvas");
    item->SetTouchEnable(false);
    _select(nullptr);
    if (!SendHero(*hero, *x, *y)) return false;
    m_heroes.erase(found);
    _selectNext();
    return true;
}

bool SendingBattleFrame::HasOnlyFallen() {
    auto* list = Get<D_ListBox>(Heroes);
    for (int i = 0; i < list->Count(); ++i)
        if (!list->Data(i)->Get<D_Canvas>(Item)->GetControl("ImgDead")->isVisible()) return false;
    return list->Count();
}

// His row goes to the end of the list.
void SendingBattleFrame::HeroDead(int id) {
    int index = 0;
    D_Canvas* item = IsShow() ? _heroRow(id, &index) : nullptr;
    if (!item) return;
    auto* list = Get<D_ListBox>(Heroes);
    if (index == list->Count() - 1) return item->Visible({{"ImgDead", true}, {"ProgressHp", false}});
    if (m_selected == item) _select(nullptr);
    list->Remove(index);
    if (Hero* hero = GetMainPlayer()->GetHeroById(id)) _addHero(hero, true);
}
