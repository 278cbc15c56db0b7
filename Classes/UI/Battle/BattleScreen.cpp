/*
 * Holds what the battle screens have in common: drawing clocks, bars, protectors, stars, bosses
 * and losses, sending units to the map, and leaving a battle. The drawing functions work on the
 * screen they are given and keep no state of their own; what must outlast a call, such as the last
 * clock text or a protector's effect, stays in the controls. A unit that is sent gets a node,
 * enters the map through Place and is then registered as an attacker. Leave ends the fight first
 * and changes the game state afterwards.
 */
#include "Classes/UI/Battle/BattleScreen.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Game/ResultMusic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/OpenScreen.h"
#include "Classes/UI/Common/Pulse.h"
#include "Classes/UI/Guide/GuideFrameCampDungeon.h"
#include "battle/BattleMode.h"
#include "battle/SceneBattleSwitcher.h"
#include "engine/Action.h"
#include "map/NormalMap.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

static BattleScene* scene() { return SceneManager::GetInstance()->GetBattleScene(); }

Hero* BattleScreen::FighterOf(int id) {
    const std::vector<Hero*>& fighters = my<Player_Battle>()->GetBattleHeroes();
    const auto found = std::ranges::find(fighters, id, [](const Hero* hero) { return int(hero->id); });
    // The hero in the battle goes before the one the player owns. The result can be null when
    // neither list knows the id.
    return found == fighters.end() ? GetMainPlayer()->GetHeroById(id) : *found;
}

// ---- the clock

static int shown(float seconds, const BattleScreen::ClockStyle& style) {
    // 2.6 seconds are 2 when cut and 3 when rounded.
    return int(style.isCut ? seconds : seconds + 0.5f);
}

std::string BattleScreen::ClockText(float seconds, const ClockStyle& style) {
    constexpr int Minute = 60;
    const int left = shown(seconds, style);
    if (style.isPadded) return FormateTime(u32(left), Time_Seconds, true);
    // A cut clock compares the exact time, so 60.4 becomes "1m 0s". A rounded clock compares the
    // whole seconds, so the same time stays "60s" and the minutes begin at 61.
    const bool hasMinutes = style.isCut ? seconds > Minute : left > Minute;
    return hasMinutes ? FormatText("%dm %ds", {left / Minute, left % Minute}) : FormatText("%ds", {left});
}

void BattleScreen::ShowClock(D_Paths& screen, float seconds, const std::string& clock, const ClockStyle& style) {
    constexpr float Last = 3;
    // The big label is optional, and it takes part only in the last three seconds. A screen
    // without it keeps the usual clock to the end.
    const bool isLast = seconds <= Last && screen.GetControl(clock + ".LabelTime_1");
    // A clock without a label of its own shares "#LabelTime".
    const std::string own = clock + ".LabelTime", usual = screen.GetControl(own) ? own : "#LabelTime";
    screen.Visible(usual, !isLast || style.goesOn);
    screen.Text(usual, ClockText(seconds, style));
    if (!isLast) return HideBigClock(screen, clock);  // another phase may have begun
    auto* label = screen.Get<D_Label>(clock + ".LabelTime_1");
    const std::string text = FormatText(style.last, {shown(seconds, style)});
    // The clock may be drawn many times within a second; the pulse must start only when the number
    // changes, or it would begin again at each call.
    if (label->isVisible() && label->GetText() == text) return;
    Pulse(*label, text, style.growth);
    if (shown(seconds, style)) return;
    constexpr float Beat = 1;  // a 0 that stands beats on
    // Once hidden, the label no longer passes the check for an unchanged visible text, so the next
    // call with 0 pulses it anew.
    label->runAction(engine::act::sequence({engine::act::delay(Beat), engine::act::hide()}));
}

void BattleScreen::HideBigClock(D_Paths& screen, const std::string& clock) {
    D_Control* label = screen.GetControl(clock + ".LabelTime_1");
    if (!label) return;
    // A delayed hide that was left running could otherwise take away the first number of the next
    // countdown.
    label->stopAllActions();
    label->setVisible(false);
}

// ---- the player's heroes

void BattleScreen::ShowHp(D_Canvas& fighter, int most, int hp, int shield) {
    auto* bar = fighter.Get<D_ProgressEx>("ProgressHp");
    // The maximum is set before the value, so that the value is measured against this fighter's hp
    // and not against what the bar held before.
    bar->SetMaximum(most);
    bar->SetContentValue(hp);
    if (shield > 0) bar->ActivateShield();
    // Set even when it is 0, so that a shield that is used up disappears from the bar.
    bar->SetShield(shield);
    bar->setVisible(hp > 0);
}

static void fillProtector(D_Paths& screen, const std::vector<Hero*>& heroes, const std::string& info) {
    const CampProtector protector = Player_Camp::GetProtector(heroes);
    // Level 0 means no protector. The info then stays hidden, as the callers have left it, and
    // that also turns off the energy and the skill.
    if (!protector.level) return;
    screen.Visible(info);
    screen.Text(info + ".Num", "Lv %d", protector.level);
    screen.Image(info + ".Img", protector.picture);
    // The tag carries the effect's number over to PlayProtectorSkill, which gets no hero to ask.
    screen.Get(info + ".Img")->setTag(protector.effect);
    // The bar may be missing or of another kind, and the cast then gives null. A protector starts
    // with full energy.
    if (auto* energy = dynamic_cast<D_ProgressEx*>(screen.GetControl(info + ".Pro")))
        energy->SetContentValue(energy->GetMaximum());
}

// The guide lends a protector together with its heroes.
void BattleScreen::ShowProtector(D_Paths& screen, const std::vector<Hero*>& heroes, const std::string& panel,
                                 E_Game_State of) {
    StepManager* guide = StepManager::m_pThis;
    const bool isLent = guide->IsGuide() && guide->GetCurGuideSub() == BigNumber::Bit(GuideFrameCampDungeon::Step);
    // The panel can be visible while its info is not: the panel tells that protectors are active
    // or lent, the info that one is there and allowed in this kind of battle.
    screen.Visible(panel, isLent || Player_Camp::IsCampProtectorActive());
    screen.Visible(panel + ".Info", false);
    if (!screen.Get(panel)->isVisible()) return;
    // Without a given state, which is 0, the current one decides.
    if (SceneBattleSwitcher::Instance()->IsProtectorAvailable(of ? of : GameLogic::m_pThis->GetState()))
        fillProtector(screen, heroes, panel + ".Info");
}

void BattleScreen::ShowProtectorOf(D_Paths& screen, const std::vector<Hero*>& heroes, const std::string& panel) {
    // Unlike ShowProtector, this asks neither the guide nor the kind of battle.
    screen.Visible(panel, Player_Camp::IsCampProtectorActive());
    screen.Visible(panel + ".Info", false);
    if (Player_Camp::IsCampProtectorActive()) fillProtector(screen, heroes, panel + ".Info");
}

void BattleScreen::ShowProtectorEnergy(D_Paths& screen, int energy, const std::string& panel) {
    // A visible info means that fillProtector has found a protector, so there is a bar to move.
    if (screen.Get(panel + ".Info")->isVisible())
        screen.Get<D_ProgressEx>(panel + ".Info.Pro")->SetContentValue(energy);
}

void BattleScreen::PlayProtectorSkill(D_Paths& screen, const std::string& panel) {
    constexpr int Skill = 218;
    if (!screen.Get(panel + ".Info")->isVisible()) return;
    D_Control* picture = screen.Get(panel + ".Info.Img");
    picture->GetCanvas()->PlayUIEffect(Skill);
    // The general effect plays on the canvas of the picture; this second one is the protector's
    // own, taken from the tag.
    picture->PlayUIEffect(picture->getTag());
}

// ---- sending

bool BattleScreen::IsDefended(int* x, int* y) {
    constexpr float Fade = 2;
    constexpr int NotThere = 34058;
    // A cell value of 1 or more forbids placing. The refused player is shown the defended area,
    // and an allowed cell hides it again. The result is true when the unit must not be placed.
    const bool isDefended = scene()->GetCellValueByPosion(*x, *y, true) >= 1;
    if (isDefended)
        scene()->ShowDefenseView(Fade, false);
    else
        scene()->HideDefenseView(Fade, false);
    return Refuse(isDefended, NotThere);
}

bool BattleScreen::Place(INode* node, GameObject* object, int x, int y, int layer, int speed) {
    // Without a node nothing has been registered yet, so the callers can give up by returning
    // false.
    if (!node) return false;
    GameLogic::m_pThis->PushNodeObjectCache(object);
    ActionPlayer::GetInstance()->Enter(scene()->GetMapLayer(), node, object, engine::Point(x, y), rand() % 8, layer,
                                       float(speed));
    return true;
}

bool BattleScreen::SendHero(Hero& hero, int x, int y) {
    ActionPlayer* playback = ActionPlayer::GetInstance();
    // A copy fights, so that what happens in the battle does not touch the hero passed in.
    Hero* fighter = hero.Clone(!hero.isRecorded);
    INode* node = playback->GetHeroNode(&hero, true);
    if (!Place(node, fighter, x, y, hero.info->Move_Type, hero.info->Move_Speed)) return false;
    // The pet is tied to the copy and gets its own node at the same spot. If that node is missing,
    // the hero is sent all the same.
    if (hero.pet) {
        Hero* pet = hero.pet->Clone(!hero.pet->isRecorded);
        fighter->SetPetInfo(pet);
        Place(playback->GetHeroNode(hero.pet, true), pet, x, y, pet->info->Move_Type, pet->info->Move_Speed);
    }
    SceneBattleInterface::Instance()->ReSetTeamId(GetMainPlayer()->GetUserId());
    // Reached only after Place has succeeded, so the battle never gets an attacker without a node.
    SceneBattleInterface::Instance()->AddAttackerHero(node, fighter);
    return true;
}

bool BattleScreen::SendSoldier(int kind, int x, int y) {
    auto* soldier = GameObjectManager::m_pThis->Create<Soldier>(u16(kind));
    // The kind may be one that can't be created; nothing has been placed by then.
    if (!soldier) return false;
    INode* node =
        ActionPlayer::GetInstance()->GetSoldierNode(soldier, my<Player_Battle>()->GetBattleSoldierLevel(kind));
    const T_SoldierInfo& info = *soldier->info;
    if (!Place(node, soldier, x, y, info.Move_Type, info.Move_Speed)) return false;
    SceneBattleInterface::Instance()->AddAttackerSoldier(node, soldier);
    return true;
}

void BattleScreen::StampStars(D_Paths& screen, int before, int now) {
    using namespace engine;
    for (int n = 1; n <= 3; ++n) {
        D_Control* star = screen.Get(FormatText("CanvasDamage.CanvasStar.ImageStar_%d", {n}));
        // A count of 0 starts over and hides all three stars.
        if (!now) star->setVisible(false);
        // Only newly won stars are stamped: from 1 to 3 the second and third play, while the first
        // stays untouched.
        if (n <= before || n > now) continue;
        star->setVisible(true);
        star->setOpacity(255);
        star->stopAllActions();
        star->setScale(2);
        // The star starts at double size and is scaled by a half, which brings it to its normal
        // size.
        star->runAction(act::together({act::scaleBy(0.3f, 0.5f), act::fadeIn(0.2f)}));
    }
}

void BattleScreen::CastFromNowhere(engine::Ptr<INode>& caster, const T_MagicInfo& magic, u16 skill, int camp,
                                   int level) {
    NormalMap* map = SceneManager::GetInstance()->GetMagicMap();
    if (!map) return;
    // The caller owns the pointer. The first cast creates the node and stores it there, and later
    // casts use it again instead of adding another to the map.
    if (!caster) {
        caster = engine::autorelease(new INode);
        GameObject* object = GameObjectManager::m_pThis->CreateObject(Object_Magic, magic.SkillID);
        GameLogic::m_pThis->PushNodeObjectCache(object);
        map->AddNode(caster, object, NormalMap::Layer_Ground, 0, 0);
    }
    SceneBattleProcessor* battle = SceneBattleProcessor::Instance();
    battle->PlayerOperationInit();
    // The spell is aimed at the caster's own position.
    const Kq_Point_ cell{i16(caster->getPositionX()), i16(caster->getPositionY())};
    battle->magic.CastMagicFromPlayer(caster, skill, &cell, u8(camp), level);
}

// ---- bosses

void BattleScreen::ShowBosses(D_Paths& screen, const std::vector<Boss>& bosses, int places) {
    screen.ForEach("CanvasBosses.CanvasBoss_%d", 0, places - 1, [&](D_Canvas& canvas, int n) {
        // Places beyond the list get an empty Boss, whose missing object hides the canvas. That
        // clears the bosses of an earlier battle.
        const Boss boss = n < int(bosses.size()) ? bosses[n] : Boss{};
        canvas.setVisible(boss.object);
        canvas.Visible("ImgDead", false);
        if (const T_HeroInfo* hero = boss.object ? StaticDB::GetHeroInfo(u16(boss.hero)) : nullptr)
            canvas.Image("ImgSoldier", GetHeroHeadIcon(*hero));
    });
}

void BattleScreen::UpdateBosses(D_Paths& screen, const std::vector<Boss>& bosses, bool isOver) {
    for (size_t i = 0; i < bosses.size(); ++i) {
        auto* canvas = screen.Get<D_Canvas>(FormatText("CanvasBosses.CanvasBoss_%d", {i}));
        CBaseObject* boss = SceneBattleProcessor::Instance()->policy.GetBattleBossHero(bosses[i].object);
        if (!boss && isOver) return;  // the bar stays as it was last
        auto* bar = canvas->Get<D_ProgressEx>("ProgressHp");
        // During the fight a boss whose object is gone counts as dead, just as one without hp.
        canvas->Visible("ImgDead", !boss || boss->GetCurrHP() <= 0 || boss->GetIsDead());
        // Emptied first, so that a boss without an object is left with an empty bar when the loop
        // goes on.
        bar->SetContentValue(0);
        if (!boss) continue;
        bar->SetMaximum(int(boss->GetMaxHP()));
        bar->SetContentValue(int(boss->GetCurrHP()));
        if (boss->GetShield() > 0) bar->ActivateShield();
        bar->SetShield(int(boss->GetShield()));
    }
}

// ---- afterwards

void BattleScreen::PlayEnding(D_Control& curtain, bool isWon, int wonEffect) {
    constexpr int Lost = 57;
    curtain.PlayUIEffect(isWon ? wonEffect : Lost);
    PlayResultMusic(isWon);
}

void BattleScreen::Leave() {
    const E_Game_State state = GameLogic::m_pThis->GetState();
    const BattleRules& mode = BattleMode::Of(state);
    // State, rules and lesson are read before the battle is taken down, because the steps below
    // change what they are read from.
    const bool wasLesson = Player_Battle::IsLesson();
    GameAIManager::Instance()->endBattle();  // before the objects that fight in it are deleted
    GameLogic::m_pThis->GetBattlePlayer()->ResetAll();
    // A pushed battle returns to the state beneath it; other battles go home.
    if (mode.isPushed) {
        GameStateMgr::m_pThis->PopGameState(state);
    } else {
        GameStateMgr::GoHome();
    }
    // After a lesson the entrance stays closed.
    if (mode.entrance && !wasLesson) OpenScreen(mode.entrance);
}

// The text is "lost defenders;lost attackers;spells;alliance buffs;...", with entries parted by "#".

static void fillUnit(D_Canvas& cell, int id, int count) {
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    if (const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(id))) {
        head->SetHeroInfo(hero);
        // For a hero the second number is a level, for a soldier it is how many were lost. Ids are
        // looked up among the heroes first.
        head->SetLabelBottom(FormatText(GetTextInfo(Phrase::ShortLevel), {count}).c_str());
    } else if (const T_SoldierInfo* soldier = StaticDB::GetSoldierInfo(u16(id))) {
        head->SetSoldier(soldier, count);
    } else {
        return;
    }
    cell.Visible({{"ImgMagic", false}, {"MagicBG", false}, {"ImgDead", true}});
}

static void fillSpell(D_Canvas& cell, const std::string& icon) {
    cell.Image("ImgMagic", icon);
    cell.Visible({{"HeroNewCanvas", false}, {"ImgMagic", true}, {"MagicBG", true}, {"ImgDead", false}});
}

bool BattleScreen::FillLosses(D_ListBox& attackers, D_ListBox& defenders, const std::string& info) {
    enum { LostDefenders, LostAttackers, Spells, Buffs };
    const std::vector<std::string> sections = SplitStdString(info, ";");
    if (sections.size() <= Spells) return false;
    // Stops after the buffs, so the hero sections that a letter may add are never taken for
    // losses.
    for (size_t section = 0; section < std::min<size_t>(sections.size(), Buffs + 1); ++section)
        for (const std::string& text : SplitStdString(sections[section], "#")) {
            // Ends this section only; the outer loop goes on with the next.
            if (text.empty() || text[0] == ',') break;
            const std::vector<std::string> entry = SplitStdString(text, ",");
            const int id = atoi(entry[0].c_str());
            const T_MagicInfo* magic = section == Spells ? StaticDB::GetMagicInfo(u16(id)) : nullptr;
            const T_BuffInfo* buff = section == Buffs ? StaticDB::GetBuffInfo(id) : nullptr;
            // Spells and buffs belong to the attacking side and follow its losses in the same
            // list. Cells are appended, so the caller must empty the lists before.
            D_Canvas& cell = *(section == LostDefenders ? defenders : attackers).Append();
            // "7,12" is id 7 with 12, while "7" alone counts as 1.
            if (section < Spells)
                fillUnit(cell, id, entry.size() == 2 ? atoi(entry[1].c_str()) : 1);
            else if (magic || buff)
                fillSpell(cell, magic ? magic->ImageIcon : buff->ImageIcon);
        }
    return true;
}
