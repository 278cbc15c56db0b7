/*
 * Leads a battle through its statuses, from preparation to fight to finish, and keeps the row of
 * units that the player can still send. SetStatus is the one gate: it stores the new status, then
 * runs the work that belongs to it. A change comes from the clock, from the first unit sent or
 * from a request to finish. Taps choose a row, SendSoldier puts the chosen unit on the map, and
 * HeroDead moves the fallen to the end of the row. The tags of each row tell which unit it holds,
 * while m_heroes and m_soldiers hold what is left to send.
 */
#include "Classes/UI/Battle/SendingBattleFrame.h"

#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/ArmyRow.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "battle/BattleMode.h"
#include "battle/SceneBattleProcessor.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

using namespace BattleScreen;

constexpr const char *Army = ArmyRow::List, *Item = ArmyRow::Item, *Kind = ArmyRow::Kind;

void SendingBattleFrame::_beginUI() {
    BattleCourseFrame::_beginUI();
    NC::AddListener(HeroHpBegun, this, &SendingBattleFrame::_initHeroHp);
    NC::AddListener(HeroHpChanged, this, &SendingBattleFrame::_modifyHeroHp);
}

void SendingBattleFrame::_beginData() {
    BattleCourseFrame::_beginData();
    // m_selected points at an item of the list that _initArmy rebuilds, so it is cleared first.
    m_selected = nullptr;
    m_hasFought = false;
    // SetStatus ignores a status that is already set. The reset makes sure that the preparation
    // starts its clock again when the last battle ended in the same status.
    m_status = Sending_None;
    SetStatus(Sending_Prepare);
    _initArmy();
}

void SendingBattleFrame::Close(bool animated) {
    m_hasFought = false;
    BattleCourseFrame::Close(animated);
}

// ---- course of the battle

void SendingBattleFrame::SetStatus(E_SendingStatus status) {
    if (status == m_status) return;
    // The new status is stored before any work starts, because _finish can call SetStatus again
    // from within. The tests below read the parameter, so such an inner change doesn't start a
    // second branch here.
    const E_SendingStatus before = std::exchange(m_status, status);
    if (!IsShow()) return;
    _offerSpeed(status == Sending_Fight);
    if (status == Sending_Prepare) _startPhase(PrepareTime, Preparing);
    if (status == Sending_Fight) _begin();
    if (status == Sending_Finishing) _finish(before);
}

// A clock that cuts its seconds shows the first one, too.
void SendingBattleFrame::_startPhase(float seconds, int text) {
    constexpr float Margin = 0.5f;
    // With cut seconds, a phase of 180 runs for 180.5 and shows 180 for the first half second, not
    // 179 at once.
    _startClock(m_habits.style.isCut ? seconds + Margin : seconds, text);
}

void SendingBattleFrame::_begin() {
    constexpr int FramesPerSecond = 30;
    const int seconds = BattleMode::Of(GameLogic::m_pThis->GetState()).seconds;
    // The limit is counted in frames: 180 seconds give 5400.
    Stage::m_pThis->SetBattleFrameCount(seconds * FramesPerSecond);
    my<Player_Attack>()->Beginbattle();
    // Set before _onFight, so that IsFighting is already true for the mode's own code.
    m_hasFought = true;
    _startPhase(float(seconds), Fighting);
    _onFight();
}

// Without a fight no result will come.
void SendingBattleFrame::_finish(E_SendingStatus before) {
    my<Player_Attack>()->FinishAttack(0);
    _stopClock();
    Get(m_habits.endButton)->SetTouchEnable(false);
    // m_status is already Sending_Finishing here, so only the earlier status tells whether a fight
    // took place. After a fight the status stays there until someone sets Sending_Ended.
    if (before == Sending_Fight)
        SceneBattleProcessor::Instance()->EndBattle();
    else
        SetStatus(Sending_Ended);
}

// When the preparation runs out, the fight begins even if no hero has been sent.
void SendingBattleFrame::_timeOver() { SetStatus(m_status == Sending_Prepare ? Sending_Fight : Sending_Finishing); }

void SendingBattleFrame::RequestFinishBattle() {
    if (IsShow()) SetStatus(Sending_Finishing);
}

void SendingBattleFrame::_end() {
    SetStatus(Sending_Finishing);
    // After a fight the screen stays open for the result. Only a player who leaves during the
    // preparation closes it here.
    if (m_hasFought) return;
    SetStatus(Sending_Ended);
    Close(true);
    _leave();
}

// ---- the army

void SendingBattleFrame::_initArmy() {
    Get<D_ListBox>(Army)->RemoveAll();
    m_heroes.clear();
    m_soldiers.clear();
    for (Hero* hero : my<Player_Battle>()->GetBattleHeroes()) _addHero(hero, false);
    if (_hasSoldiers())
        for (const auto& [kind, soldier] : my<Player_Battle>()->GetBattleSoldiers())
            if (soldier.count > 0) _addSoldiers(kind, soldier.count);
    _addEmptyPlaces();
    _selectNext();
}

// The item's tag is a hero's id, a kind of soldier or -1, and the tag of its Kind control says
// which. Both are needed, since a hero and a kind of soldier may share a number.
D_Canvas* SendingBattleFrame::_addRow(int id, E_Unit kind, bool canBeSent) {
    auto* item = Get<D_ListBox>(Army)->Append()->Get<D_Canvas>(Item);
    item->setVisible(true);
    item->setTag(id);
    item->Get(Kind)->setTag(kind);
    item->SetTouchEnable(canBeSent);
    item->setScale(1);
    item->OnClick([this](D_Control* item) {
        if (Get<D_ListBox>(Army)->IsClicked()) _select(item);
    });
    item->Grey("HeroNewCanvas", !canBeSent);
    item->Visible(
        {{"HeroNewCanvas", kind != Unit_None}, {"ImageSelected", false}, {"ImgDead", false}, {"ProgressHp", false}});
    item->Visible(Kind, kind == Unit_None);
    item->HideLeftovers({"AllyImg"});  // shown again for lent heroes
    return item;
}

void SendingBattleFrame::_addHero(Hero* hero, bool isDead) {
    D_Canvas* item = _addRow(hero->id, Unit_Hero, !isDead);
    auto* head = item->Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(hero, 0);
    head->ShowTalent(true);
    head->SetGray(isDead);
    item->Visible("ImgDead", isDead);
    // Until an event brings the real hit points, the bar shows 100 of 100, or 0 of 100 for a
    // fallen hero.
    constexpr int Full = 100;
    ShowHp(*item, Full, isDead ? 0 : Full, 0);
    _fillHero(*item, *hero);
    if (!isDead) m_heroes[hero->id] = hero;
}

static void showCount(D_Canvas& item, int count) {
    item.Get<D_HeroNewCanvas>("HeroNewCanvas")->SetLabelBottom(FormatText("x%d", {count}).c_str());
}

void SendingBattleFrame::_addSoldiers(int kind, int count) {
    const T_SoldierInfo* info = StaticDB::GetSoldierInfo(u16(kind));
    if (!info) return;  // a kind from a newer version
    D_Canvas* item = _addRow(kind, Unit_Soldier, true);
    item->Get<D_HeroNewCanvas>("HeroNewCanvas")->SetSoldier(info, count);
    showCount(*item, count);
    m_soldiers[kind] = count;
}

void SendingBattleFrame::_addEmptyPlaces() {
    constexpr int Nobody = -1, Pale = 178;
    auto* list = Get<D_ListBox>(Army);
    // As many places as whole cells fit: a list 900 wide with cells of 120 has room for 7, so 5
    // units get 2 empty places. A template without width gives no places and avoids a division by
    // zero.
    const int width = list->GetTemplate()->_width(), room = _hasEmptyPlaces() && width ? list->_width() / width : 0;
    while (list->Count() < room) _addRow(Nobody, Unit_None, false)->Get(Kind)->setOpacity(Pale);
}

void SendingBattleFrame::_removeEmptyPlaces() {
    // Empty places stand only at the end, so the removal goes backwards and stops at the first
    // real unit.
    auto* list = Get<D_ListBox>(Army);
    const auto isEmpty = [=](int row) {
        return list->Data(row)->Get<D_Canvas>(Item)->Get(Kind)->getTag() == Unit_None;
    };
    while (list->Count() && isEmpty(list->Count() - 1)) list->Remove(list->Count() - 1);
}

D_Canvas* SendingBattleFrame::_heroRow(int hero, int* index) {
    return ArmyRow::FindHero(*Get<D_ListBox>(Army), Unit_Hero, hero, index);
}

void SendingBattleFrame::_modifyHeroHp(u32 hero, i32 most, i32 hp, i32 shield) {
    D_Canvas* item = IsShow() ? _heroRow(int(hero)) : nullptr;
    if (item) ShowHp(*item, most, hp, shield);
}

void SendingBattleFrame::_select(D_Control* item) { ArmyRow::Choose(m_selected, item); }

void SendingBattleFrame::_selectNext() {
    auto* list = Get<D_ListBox>(Army);
    // Takes the first row that can be tapped. If there is none, the choice stays as it was, which
    // after _spend means nothing is chosen.
    for (int i = 0; i < list->Count(); ++i)
        if (auto* item = list->Data(i)->Get<D_Canvas>(Item); item->IsTouchEnable()) return _select(item);
}

bool SendingBattleFrame::SendSoldier(int* x, int* y) {
    BattleScene* scene = SceneManager::GetInstance()->GetBattleScene();
    // The comparison relies on the order of E_SendingStatus. An override of _canSend must still
    // make sure that something is chosen, as m_selected is dereferenced below.
    if (m_status >= Sending_Finishing || !scene || !_canSend()) return false;
    scene->RemovePoint();
    auto& item = *static_cast<D_Canvas*>(m_selected);
    return item.Get(Kind)->getTag() == Unit_Hero ? _sendHero(item, x, y) : _sendSoldier(item, x, y);
}

void SendingBattleFrame::_spend(D_Canvas& item) {
    item.Grey("HeroNewCanvas");
    item.SetTouchEnable(false);
    _select(nullptr);
}

bool SendingBattleFrame::_sendHero(D_Canvas& item, int* x, int* y) {
    const auto found = m_heroes.find(item.getTag());
    if (found == m_heroes.end()) return false;
    Hero* hero = found->second;
    hero->owner = GetMainPlayer()->GetUserId();
    // Tested before the status changes, so a tap on a defended place doesn't begin the fight.
    if (IsDefended(x, y)) return false;
    // The first unit sent ends the preparation. Beginbattle thus runs before the hero is laid.
    if (m_status == Sending_Prepare) SetStatus(Sending_Fight);
    my<Player_Battle>()->BattleLayHero(hero->id);
    _spend(item);
    if (!SendHero(*hero, *x, *y)) return false;
    m_heroes.erase(found);
    _selectNext();
    return true;
}

bool SendingBattleFrame::_sendSoldier(D_Canvas& item, int* x, int* y) {
    const int kind = item.getTag();
    if (IsDefended(x, y) || m_soldiers[kind] <= 0) return false;
    if (m_status == Sending_Prepare) SetStatus(Sending_Fight);
    // With 3 left, the row now shows x2. The last soldier greys the row and the choice passes to
    // the next unit.
    showCount(item, --m_soldiers[kind]);
    if (!m_soldiers[kind]) {
        _spend(item);
        _selectNext();
    }
    return BattleScreen::SendSoldier(kind, *x, *y);
}

int SendingBattleFrame::GetLastFallen() {
    auto* list = Get<D_ListBox>(Army);
    int last = 0;
    for (int i = 0; i < list->Count(); ++i) {
        auto* item = list->Data(i)->Get<D_Canvas>(Item);
        // One row without the mark of the dead settles the answer. Otherwise the tag of the last
        // row counts, because HeroDead puts each newly fallen hero there.
        if (!item->Get("ImgDead")->isVisible()) return 0;
        last = item->getTag();
    }
    return last;
}

// A fallen hero's row goes to the end of the list.
void SendingBattleFrame::HeroDead(int id) {
    int index = 0;
    D_Canvas* item = IsShow() ? _heroRow(id, &index) : nullptr;
    if (!item) return;
    auto* list = Get<D_ListBox>(Army);
    // Without the empty places, the last index belongs to a real unit, and a new row for the
    // fallen lands right behind the others. They are filled up again at the end.
    _removeEmptyPlaces();
    if (index == list->Count() - 1) {
        item->Visible({{"ImgDead", true}, {"ProgressHp", false}});
    } else {
        // The row is about to be removed, so m_selected must not go on pointing at it.
        if (m_selected == item) _select(nullptr);
        list->Remove(index);
        if (Hero* hero = FighterOf(id)) _addHero(hero, true);
    }
    _addEmptyPlaces();
}
