// The lists of troops, heroes and spells that the player can send, and the choice in them.
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Arena/Player_League.h"
#include "Classes/Logic/Battle/Player_AllianceAid.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Battle/ArmyRow.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleParts.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "battle/BattleMode.h"
#include "battle/SceneBattleProcessor.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_TimerImage.h"

// Fills the spell list and the list of heroes and troops, and keeps one choice across both in
// m_battle.selected and m_battle.kind. The cells carry what later steps need: a cell's tag is the
// id of its unit, and the tag of a child image is its kind. Clicks, SendSoldierByFps and
// _autoSelectNext read those tags and end in SelectItem, which has to come before SendSoldier. The
// maps in m_battle are filled along with the rows, so whoever empties a list has to reset the
// matching entries and the choice too.
constexpr const char* Units = ArmyRow::List;
constexpr const char* Magics = "CanvasMagic.ListBoxMagic";
constexpr const char *Item = ArmyRow::Item, *Kind = ArmyRow::Kind;

static E_Game_State state() { return GameLogic::m_pThis->GetState(); }
static const BattlePart& parts() { return BattleParts::Of(state()); }
static bool isReplaying() { return SceneBattleProcessor::Instance()->isRerun; }

// ---- spells

void BattleFrame::_initMagic() {
    Get<D_ListBox>(Magics)->stopAllActions();
    Get<D_ListBox>(Magics)->RemoveAll();
    // The entries hold pointers to the rows just removed, so they have to go with them.
    m_battle.magics.clear();
    if (!parts().hasSpells) return;
    if (parts().isAgainstBoss) {
        // A mode may bring its own source of boss spells; if it has none, they come from the
        // alliance's aid.
        const auto own = parts().bossSpells;
        for (const auto& [magic, level] : own ? own() : Player_AllianceAid::m_pThis->ResetBossMagics())
            _addMagic(magic, level, true);
        return;
    }
    for (const auto& [id, magic] : my<Player_Battle>()->GetBattleMagics()) _addMagic(id, magic.level, false);
    _initConsortiaBuff();
}

void BattleFrame::_addMagic(u16 magic, u8 level, bool isBoss) {
    const T_MagicInfo* info = StaticDB::GetMagicInfo(magic);
    // An unknown spell gets neither a row nor an entry in the maps.
    if (!info) return;
    D_Canvas* row = Get<D_ListBox>(Magics)->Append();
    row->setTag(magic);
    row->SetTouchEnable(true);
    row->OnClick([this, isBoss](D_Control* row) { _clickMagic(row, isBoss); });
    row->Image("ImgMagic", info->ImageIcon);
    // The kind is kept on the image because the row's own tag is taken by the id. SendSoldierByFps
    // looks for Select_Magic here, so it passes over boss spells.
    row->Get("ImgMagic")->setTag(isBoss ? Select_BossMagic : Select_Magic);
    row->Visible({{"ImageSelected", false}, {"CDTimer", false}});
    row->Get("CDTimer")->setTag(magic);
    m_battle.magics[magic] = {level, row};
    m_battle.magicLevels[magic] = level;
}

// The player's own spell is merely selected and waits for a place on the field, while a boss spell
// is sent by the click itself. A replay blocks the former but not the latter.
void BattleFrame::_clickMagic(D_Control* row, bool isBoss) {
    if (!Get<D_ListBox>(Magics)->IsClicked() || (!isBoss && isReplaying())) return;
    SelectItem(row, isBoss ? Select_BossMagic : Select_Magic);
    if (!isBoss) return;
    const int magic = row->getTag();
    int x = 0, y = 0;
    if (SendSoldier(&x, &y) != NotSent) _playBossMagic(magic);
}

// ---- help from the alliance

void BattleFrame::_initConsortiaBuff() {
    const std::vector<int> buffs = Player_AllianceAid::m_pThis->GetBuffs();
    Visible("CanvasBuffs");
    ForEach("CanvasBuffs.CanvasBuff_%d", 0, 1, [&](D_Canvas& cell, int n) {
        // A cell beyond the end of the buffs gets null and is hidden: with one buff, cell 0 shows
        // it and cell 1 disappears. An id without an entry in the tables hides its cell as well.
        const T_BuffInfo* buff = n < int(buffs.size()) ? StaticDB::GetBuffInfo(buffs[n]) : nullptr;
        cell.setVisible(buff);
        if (buff) cell.Image("ImgIcon", buff->ImageIcon);
    });
}

void BattleFrame::RespDomainBattleBuffer() {
    if (IsShow()) _initConsortiaBuff();
}

void BattleFrame::_autoUseConsortiaBuff() {
    BattleScene* scene = SceneManager::GetInstance()->GetBattleScene();
    // A replay must not use up buffs, and without a scene there is nothing to cast their spells
    // in.
    if (isReplaying() || !scene) return;
    for (int id : Player_AllianceAid::m_pThis->GetBuffs()) {
        const T_BuffInfo* buff = StaticDB::GetBuffInfo(id);
        if (!buff) continue;
        // The table holds percent and the bonus is a fraction, and several buffs add up: 25 and 50
        // give 0.75. UpdateRob applies the sum to what is robbed.
        m_battle.lootBonus += buff->ResourcesAddition / 100.f;
        Player_AllianceAid::m_pThis->UsingBuff(id);
        scene->AddMagic(buff->MagicID, buff->Level, 0, 0);
    }
}

// ---- heroes and soldiers

D_Canvas* BattleFrame::_appendUnit(int id, E_BattleFrame_SelecteType kind) {
    // Heroes and troops share this kind of row. Tag, touch and click belong to the inner cell and
    // not to the row of the list, so code that walks through the list has to fetch that cell
    // first.
    auto* item = Get<D_ListBox>(Units)->Append()->Get<D_Canvas>(Item);
    item->setVisible(true);
    item->setTag(id);
    item->setScale(1);
    item->SetTouchEnable(true);
    item->OnClick([this, kind](D_Control* item) { _clickUnit(item, kind); });
    // This child is hidden below and serves as the place where the kind is stored.
    item->Get(Kind)->setTag(kind);
    item->Visible({{Kind, false}, {"ImageSelected", false}, {"ImgDead", false}, {"ProgressHp", false}});
    return item;
}

void BattleFrame::_initSoldier() {
    Get<D_ListBox>(Units)->RemoveAll();
    // The chosen cell may have been one of the rows just removed, so the pointer must not outlive
    // them.
    m_battle.selected = nullptr;
    m_battle.soldiers.clear();
    m_battle.sentSoldiers.clear();
    m_battle.heroes.clear();
    const std::vector<Hero*>& heroes = my<Player_Battle>()->GetBattleHeroes();
    BattleScreen::ShowProtector(*this, heroes);
    for (Hero* hero : heroes) _addHero(hero);
    if (parts().hasSoldiers)
        for (const auto& [kind, soldier] : my<Player_Battle>()->GetBattleSoldiers()) {
            // A troop that is used up gets no row and no entry; CheckUnPlaceSolfier then has
            // nothing to count for it.
            if (soldier.count <= 0) continue;
            auto* head = _appendUnit(kind, Select_Soldier)->Get<D_HeroNewCanvas>("HeroNewCanvas");
            head->SetSoldier(StaticDB::GetSoldierInfo(kind), soldier.count);
            head->SetLabelBottom(FormatText("%dx", {soldier.count}).c_str());
            m_battle.soldiers[kind] = soldier.count;
        }
    // Has to come last, since it picks from the rows added above.
    _autoSelectNext();
}

void BattleFrame::InitBattleHero(const std::vector<Hero*>& heroes) {
    // Shared battles show the heroes in fixed slots instead of this list.
    if (BattleMode::Of(state()).isShared) return _initBattleHero_multiPve(heroes);
    Get<D_ListBox>(Units)->RemoveAll();
    m_battle.selected = nullptr;
    m_battle.heroes.clear();
    BattleScreen::ShowProtector(*this, heroes);
    for (Hero* hero : heroes) _addHero(hero);
    if (parts().beginsAtOnce) Visible("CanvasSoldier", !heroes.empty());
}

void BattleFrame::_addHero(Hero* hero, bool isDead) {
    // Where the battle begins at once, the heroes' rows are for looking at: they are grey and
    // can't be touched, and _autoSelectNext skips them for that reason.
    const bool canBeSent = !isDead && !parts().beginsAtOnce;
    D_Canvas* item = _appendUnit(hero->id, Select_Hero);
    item->SetTouchEnable(canBeSent);
    auto* head = item->Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(hero, 0);
    head->ShowTalent(true);
    head->SetGray(!canBeSent);
    item->Visible({{"ImgDead", isDead}, {"ProgressHp", !isDead}});
    auto* hp = item->Get<D_ProgressEx>("ProgressHp");
    hp->EliminateShield();
    hp->SetMaximum(100);
    hp->SetContentValue(100);
    // A dead hero gets a row but no entry, so he doesn't count as someone who can still be sent.
    if (!isDead) m_battle.heroes[hero->id] = hero;
}

// The row of a hero; null: he isn't in the list.
D_Canvas* BattleFrame::_heroRow(int hero, int* index) const {
    // Get isn't const, though this method merely searches; hence the cast.
    auto* list = const_cast<BattleFrame*>(this)->Get<D_ListBox>(Units);
    return list ? ArmyRow::FindHero(*list, Select_Hero, hero, index) : nullptr;
}

// True when no hero is left in m_battle.heroes and the count of each troop is down to 0. With no
// troops at all the second part holds too, because all_of is true for an empty map.
bool BattleFrame::CheckUnPlaceSolfier() const {
    const auto isSent = [](const auto& soldier) { return soldier.second <= 0; };
    return m_battle.heroes.empty() && std::ranges::all_of(m_battle.soldiers, isSent);
}

// ---- choosing

void BattleFrame::_select(D_Control* cell) { ArmyRow::Choose(m_battle.selected, cell); }

// The choice together with its kind. _select alone changes the cell and leaves the old kind in
// place, which is enough for dropping a choice.
void BattleFrame::SelectItem(D_Control* cell, E_BattleFrame_SelecteType kind) {
    _select(cell);
    m_battle.kind = kind;
}

void BattleFrame::_clickUnit(D_Control* item, E_BattleFrame_SelecteType kind) {
    constexpr int FoughtToday = 44210;
    if (!Get<D_ListBox>(Units)->IsClicked()) return;
    if (kind == Select_Hero) {
        // In a replay, clicks on heroes are ignored; troops can still be marked.
        if (isReplaying()) return;
        // In the league, a result of 2 or more means that the hero is refused with a message, and
        // the previous choice stays.
        if (parts().contest == Contest_League &&
            Refuse(my<Player_ModeBattles>()->LeagueCheckSendHero(item->getTag()) >= 2, FoughtToday))
            return;
    }
    SelectItem(item, kind);
}

// Sends a unit at a given place without a click: it looks up the cell, selects it and calls
// SendSoldier, the same way as by hand. A kind other than magic or hero is taken as a troop. If no
// cell matches, nothing happens.
void BattleFrame::SendSoldierByFps(int kind, int id, int x, int y) {
    if (!IsShow()) return;
    const char* path = kind == Object_Magic ? Magics : Units;
    const int wanted = kind == Object_Magic ? Select_Magic : kind == Object_Hero ? Select_Hero : Select_Soldier;
    auto* list = Get<D_ListBox>(path);
    for (int i = 0; i < list->Count(); ++i) {
        D_Canvas* row = list->Data(i);
        auto* cell = kind == Object_Magic ? row : row->Get<D_Canvas>(Item);
        // The id alone isn't enough: heroes and troops stand in one list, and nothing here keeps
        // their numbers apart.
        if (cell->getTag() != id || cell->Get(kind == Object_Magic ? "ImgMagic" : Kind)->getTag() != wanted) continue;
        SelectItem(cell, E_BattleFrame_SelecteType(wanted));
        SendSoldier(&x, &y);
        return;
    }
}

// Selects the first hero or troop that can be sent.
void BattleFrame::_autoSelectNext() {
    if (isReplaying()) return;
    auto* list = Get<D_ListBox>(Units);
    for (int i = 0; i < list->Count(); ++i) {
        auto* item = list->Data(i)->Get<D_Canvas>(Item);
        // A tag of -1 ends the search instead of being skipped.
        if (item->getTag() == -1) return;
        // Passes over spent cells and dead heroes, whose touch is switched off.
        if (!item->IsTouchEnable()) continue;
        const auto kind = E_BattleFrame_SelecteType(item->Get(Kind)->getTag());
        if (parts().limitsHeroes && my<Player_ModeBattles>()->LeagueCheckSendHero(item->getTag()) >= 2) continue;
        return SelectItem(item, kind);
    }
}

// Greys the cell, because nothing more can be sent from it.
void BattleFrame::_markSpent(D_Control* item) {
    auto* cell = static_cast<D_Canvas*>(item);
    cell->Grey("HeroNewCanvas");
    cell->SetTouchEnable(false);
    // A choice of some other cell stays as it is.
    if (m_battle.selected == item) _select(nullptr);
}
