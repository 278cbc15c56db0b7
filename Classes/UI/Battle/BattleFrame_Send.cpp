// Sending troops, heroes and spells to where the player touches the map.
#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Arena/Player_League.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_AllianceAid.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleParts.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "battle/BattleMode.h"
#include "battle/SceneMagicManager.h"
#include "engine/Action.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_TimerImage.h"

constexpr const char* Magics = "CanvasMagic.ListBoxMagic";
constexpr int NotThere = 34058;

static E_Game_State state() { return GameLogic::m_pThis->GetState(); }
static BattleScene* scene() { return SceneManager::GetInstance()->GetBattleScene(); }

// Outside means a negative cell on either axis, so cell (0, 0) is still on the map. scene() must
// not be null here.
static bool isOffMap(int x, int y) {
    const engine::Point cell = scene()->GetMapLayer()->GetCellPosition(float(x), float(y)).cell;
    return cell.x < 0 || cell.y < 0;
}

// Answers what kind was sent, or NotSent. x and y stay pointers as far as IsDefended, and are read
// for the unit's place only after it, so a change made there holds for the unit too.
int BattleFrame::SendSoldier(int* x, int* y) {
    constexpr int AllDestroyed = 100, ChooseFirst = 914249;
    const bool isOver = m_battle.percent == AllDestroyed && !GetDungePlayer()->IsChallengeDungen();
    // The scene is tested before anything below uses it. At 100 percent destruction nothing more
    // can be sent, except in a challenge dungeon.
    if (state() == State_BattleVideo || m_status >= BattleStatus_Finishing || isOver || !scene()) return NotSent;
    if (!m_battle.selected || m_battle.kind == Select_Magic)
        scene()->GetMapLayer()->EndTouch();  // a held finger casts one spell, and hears a reason once
    if (!m_battle.selected) {                // after a spell, so that a second tap sends nobody after it
        // _sendMagic clears the selection but not the kind, so the kind still tells that a spell
        // was the last thing chosen.
        const bool wasSpell = m_battle.kind == Select_Magic || m_battle.kind == Select_BossMagic;
        const bool canChoose = BattleMode::Of(state()).isShared || Get<D_ListBox>(Magics)->Count();
        Refuse(wasSpell && canChoose, ChooseFirst);
        return NotSent;
    }
    scene()->RemovePoint();
    const int id = m_battle.selected->getTag();
    // Shared modes go their own way and leave the counts and lists of the methods below alone.
    // What isn't a hero is sent as a spell there.
    if (BattleMode::Of(state()).isShared) {
        if (m_battle.kind == Select_Hero) return _multiPveSendSoldier(x, y, id);
        return Refuse(isOffMap(*x, *y), NotThere) ? NotSent : _multiPveSendMagic(*x, *y, id);
    }
    const int sent = m_battle.kind == Select_Soldier ? _sendSoldier(id, x, y)
                     : m_battle.kind == Select_Hero  ? _sendHero(id, x, y)
                                                     : _sendMagic(id, *x, *y);
    // Clearing m_hand along with the node keeps a later send from removing the hand twice.
    if (sent != NotSent && m_hand && CheckUnPlaceSolfier()) {
        m_hand->removeFromParent();
        m_hand = nullptr;
        Visible("GuideHandCanvs", false);
    }
    return sent;
}

// With 5 soldiers left, one touch leaves 4, adds 1 to sentSoldiers for the next CheckBattle, and
// labels the cell "4x".
int BattleFrame::_sendSoldier(int id, int* x, int* y) {
    if (BattleScreen::IsDefended(x, y)) return NotSent;
    const auto left = m_battle.soldiers.find(u16(id));
    if (left == m_battle.soldiers.end() || left->second <= 0) return NotSent;
    if (!StaticDB::GetSoldierInfo(id)) return NotSent;  // a kind from a newer version
    --left->second;
    ++m_battle.sentSoldiers[u16(id)];
    // The first unit turns preparation into battle; later ones hand the present status back.
    SetStatus(m_status == BattleStatus_Prepare ? BattleStatus_Fight : m_status);

    // Fetched before _autoSelectNext can change the selection, because the label and the mark
    // belong to the kind just sent.
    auto* item = static_cast<D_Canvas*>(m_battle.selected);
    item->Get<D_HeroNewCanvas>("HeroNewCanvas")->SetLabelBottom(FormatText("%dx", {left->second}).c_str());
    if (!left->second) {
        _markSpent(item);
        _autoSelectNext();
        // a held finger that sends soldiers sends no hero
        if (m_battle.kind == Select_Hero) scene()->GetMapLayer()->EndTouch();
    }
    if (!BattleScreen::SendSoldier(id, *x, *y)) return NotSent;
    return Select_Soldier;
}

// Modes without limitsHeroes let every hero pass. Elsewhere 1 means no room and 2 or more that he
// has fought already; the first refusal ends the test, so the player hears one reason.
bool BattleFrame::_checkSendHero(int hero) {
    constexpr int NoRoom = 44211, FoughtToday = 44210;
    if (!BattleParts::Of(state()).limitsHeroes) return true;
    const int answer = my<Player_ModeBattles>()->LeagueCheckSendHero(hero);
    return !Refuse(answer == 1, NoRoom) && !Refuse(answer >= 2, FoughtToday);
}

// The league's check comes before the one for defended ground, so its reason is told wherever the
// player touched. The hero leaves m_battle.heroes only after SendHero has succeeded.
int BattleFrame::_sendHero(int id, int* x, int* y) {
    const auto found = m_battle.heroes.find(id);
    if (!_checkSendHero(id) || found == m_battle.heroes.end() || BattleScreen::IsDefended(x, y)) return NotSent;
    Hero* hero = found->second;
    hero->owner = GetMainPlayer()->GetUserId();
    SetStatus(m_status == BattleStatus_Prepare ? BattleStatus_Fight : m_status);
    my<Player_Battle>()->BattleLayHero(id);
    // Must come before _autoSelectNext, while the selection is still this hero's cell.
    _markSpent(m_battle.selected);

    if (!BattleScreen::SendHero(*hero, *x, *y)) return NotSent;
    m_battle.heroes.erase(found);
    _autoSelectNext();
    return Select_Hero;
}

// ---- spells

int BattleFrame::_sendMagic(int id, int x, int y) {
    const int kind = m_battle.kind;  // the next unit may be of another
    const bool isBoss = kind == Select_BossMagic;
    // A boss spell needs no cell on the map, so it is not refused for its place.
    if (Refuse(!isBoss && isOffMap(x, y), NotThere)) return NotSent;
    SetStatus(m_status == BattleStatus_Prepare ? BattleStatus_Fight : m_status);
    auto* list = Get<D_ListBox>(Magics);
    // The row is looked up through the selection, so the selection is cleared only afterwards. The
    // next tap then finds nothing selected, unless _autoSelectNext has chosen something.
    list->Remove(list->GetItemPos(static_cast<D_Canvas*>(m_battle.selected)));
    m_battle.selected = nullptr;
    const auto magic = m_battle.magics.find(u16(id));
    // The row is gone by now, so the spell counts as sent even without an entry.
    if (magic == m_battle.magics.end()) return kind;
    // Copied first, because erasing the entry invalidates the iterator.
    const int level = magic->second.level;
    // Erased before _coolDown, which visits the rows of all entries left and must not meet the one
    // just removed from the list.
    m_battle.magics.erase(magic);
    // A mode's own useBossSpell takes precedence; without one, a boss spell is booked as the
    // alliance's aid.
    if (const auto use = BattleParts::Of(state()).useBossSpell; isBoss && use)
        use(id);
    else if (isBoss)
        Player_AllianceAid::m_pThis->UsingBossMagic(id);
    else
        my<Player_Battle>()->UsingMagic(id);
    scene()->AddMagic(id, level, x, y);
    // This only locks the group. MagicPlayBegin starts the clock that unlocks it.
    _coolDown(id, false);
    // While spells remain, the player has to choose the next one himself.
    if (list->Count() == 0) _autoSelectNext();
    return kind;
}

// A spell without an entry in magicLevels counts as level 1.
const T_MagicLvlInfo* BattleFrame::_levelOf(int magic) const {
    const u8* level = Find(m_battle.magicLevels, u16(magic));
    return StaticDB::GetMagicLvlInfo(u16(magic), level ? *level : 1);
}

// Spells of a group lock each other: from the cast on, and for a time that begins when the spell appears. Spells that
// cast themselves, such as the alliance's buffs, lock none. The list keeps the time, because rows out of sight don't
// run.
void BattleFrame::_coolDown(int id, bool runs) {
    const T_MagicInfo* cast = StaticDB::GetMagicInfo(u16(id));
    const T_MagicLvlInfo* info = _levelOf(id);
    if (!cast || !info) return;
    // Holds the group by value, because the clock calls it long after this method has returned. It
    // walks m_battle.magics anew each time, so spells cast meanwhile drop out. Each entry there
    // needs a T_MagicInfo.
    const auto eachOfGroup = [this, group = cast->Coexist](const std::function<void(D_Canvas*, D_TimerImage*)>& visit) {
        for (const auto& [other, magic] : m_battle.magics)
            if (StaticDB::GetMagicInfo(other)->Coexist == group)
                visit(magic.row, magic.row->Get<D_TimerImage>("CDTimer"));
    };
    if (!runs)
        return eachOfGroup([](D_Canvas* row, D_TimerImage* timer) {
            row->SetTouchEnable(false);
            timer->setVisible(true);
            timer->ShowCD(100);
        });
    // Progress runs from 0 to 1: at 0.25 the timer shows 75, and at 1 it shows 0 and the row is
    // unlocked.
    const auto show = [this, eachOfGroup](float progress) {
        eachOfGroup([&](D_Canvas*, D_TimerImage* timer) {
            timer->ShowCD(100 * (1 - progress));
            if (progress >= 1) _coolDownCallBack(timer);
        });
    };
    // One clock for each group: group 3 has tag 2003. A new cast stops the group's earlier clock,
    // which would otherwise unlock the rows too soon.
    const int clock = 2000 + cast->Coexist;  // tag of the clock's action
    auto* list = Get<D_ListBox>(Magics);
    list->stopActionByTag(clock);
    list->runAction(engine::act::during(float(info->MagicTime), show))->setTag(clock);
}

void BattleFrame::MagicPlayBegin(int magic) {
    if (IsShow() && !BattleMode::Of(state()).isShared) _coolDown(magic, true);
}

// The timer's tag is the spell's id. This runs while _coolDown walks m_battle.magics, so it must
// not add or erase entries.
void BattleFrame::_coolDownCallBack(D_Control* timer) {
    timer->setVisible(false);
    if (const auto magic = m_battle.magics.find(u16(timer->getTag())); magic != m_battle.magics.end())
        magic->second.row->SetTouchEnable(true);
}

// The battle waits for the player's other spells, but not for those that are lent to him against a boss.
void BattleFrame::MagicPlayEnd() {
    // The tag of ImgMagic holds the kind of the spell. With no spells left none_of is true as
    // well, so the check for the end still runs.
    const auto isOwn = [](const auto& magic) { return magic.second.row->Get("ImgMagic")->getTag() == Select_Magic; };
    if (IsShow() && std::ranges::none_of(m_battle.magics, isOwn)) my<Player_Battle>()->CheckFinishAttack();
}

// Shows for a moment the name of the boss's spell, and what it does.
void BattleFrame::_playBossMagic(int magic) {
    constexpr int Announcement = 13;
    using namespace engine;
    const T_MagicInfo* info = StaticDB::GetMagicInfo(u16(magic));
    const T_MagicLvlInfo* level = _levelOf(magic);
    if (!info || !level) return;
    const auto showTexts = [this](bool show) {
        Visible({{"CanvasMagicPlay.LabelName", show}, {"CanvasMagicPlay.LabelDes", show}});
    };
    Visible("CanvasMagicPlay");
    Image("CanvasMagicPlay.ImageMagic", info->ImageIcon);
    TextId("CanvasMagicPlay.LabelName", level->NameID);
    TextId("CanvasMagicPlay.LabelDes", level->TextId);
    showTexts(false);
    D_Control* picture = Get("CanvasMagicPlay.ImageMagic");
    // Ends an announcement that is still running, whose last step would hide the canvas under the
    // new one.
    picture->stopAllActions();
    picture->StopUIEffect();
    picture->PlayUIEffect(Announcement);
    // The picture fades in for 0.5, the texts stand for 2, and the picture fades out for 0.5, so 3
    // in all. The canvas is hidden last, or the fading out wouldn't be seen.
    picture->runAction(
        act::sequence({act::fadeIn(0.5f), act::call([=] { showTexts(true); }), act::delay(2),
                       act::call([=] { showTexts(false); }), act::fadeOut(0.5f), act::call([this, picture] {
                           Visible("CanvasMagicPlay", false);
                           picture->StopUIEffect();
                       })}));
}

void BattleFrame::PushBuff(int magic, int level) {
    // Tested before the cast to u16, which would turn -1 into 65535. Zero, unknown spells and
    // spells without levels cast nothing.
    const T_MagicInfo* info = magic > 0 ? StaticDB::GetMagicInfo(u16(magic)) : nullptr;
    // The skill comes from the first entry of levels whatever the level is; the level is passed on
    // beside it.
    if (info && !info->levels.empty())
        BattleScreen::CastFromNowhere(m_caster, *info, u16(info->levels[0].SkillID), Camp_Attacker, level);
}

// ---- reports to the server

// Runs every ten seconds of the battle, and at its end.
void BattleFrame::CheckBattle(bool force) {
    constexpr float Pause = 10;
    // These conditions hold even when forced. With nothing to report the time isn't noted either,
    // so after a quiet stretch the next soldier needn't wait out a new pause.
    if (m_battle.sentSoldiers.empty() || m_status == BattleStatus_Prepare || StepManager::m_pThis->IsGuide()) return;
    // After a report at 20, the next unforced one goes out from 30 on.
    if (!force && m_battle.elapsed - m_battle.reported < Pause) return;
    m_battle.reported = m_battle.elapsed;
    MSG_REQUEST_BATTLELAYSOLDIER request{};
    for (const auto& [soldier, count] : m_battle.sentSoldiers) request.soldiers({soldier, count});
    // Cleared once copied, so that each report counts only the soldiers sent since the last.
    m_battle.sentSoldiers.clear();
    send(request, unanswered);
}
