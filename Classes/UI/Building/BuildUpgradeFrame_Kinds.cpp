// The parts of a building's window that depend on its kind.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_GoblinEvent.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/City/Goblin.h"
#include "Classes/Logic/City/Player_Npc.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/SoldierHandler.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/NodePicture.h"
#include "Classes/UI/HolyFire/HolyFireSecondVistFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_TimerImage.h"

// ---- rows

void BuildUpgradeFrame::_row(const char* icon, int name, i64 value, i64 next, i64 bonus, const char* format) {
    // During an upgrade the addition is the gain of the next level and `bonus` is ignored;
    // otherwise it is the bonus alone. With value 100, next 120 and bonus 5, the row adds 20 in an
    // upgrade and 5 outside it.
    const i64 more = m_upgrade ? next - value : bonus;
    const std::string text = FormatText(format, {value});
    // A negative difference brings its own minus sign, so only the others get a plus.
    const std::string addition = (more < 0 ? "" : "+") + FormatText(format, {more});
    // An upgrade shows its addition even when nothing changes ("+0"), while outside an upgrade a
    // bonus of zero leaves the text empty.
    m_rows.push_back({name, text, m_upgrade || more > 0 ? addition : "", icon});
}

// Adds a row only for values that are above zero at the present level, so one that starts with the
// next level gets none. The bonuses in m_hpBonus and m_attackBonus come from _showBindHeroes,
// which has to run first for this building.
void BuildUpgradeFrame::_commonRows(const T_BuildLvlInfo& now, const T_BuildLvlInfo& next) {
    // Stays null outside State_Editing; the totals of the battle heroes then count as 0.
    auto* fire = GameLogic::m_pThis->GetState() == State_Editing ? &*HolyFireSecondVistFrame::m_pThis : nullptr;
    const u8 subType = m_info->SubType;
    if (now.Resources_Stored > 0) {
        const bool isGold = subType == Building_MoneyMine || subType == Building_MoneyStorage;
        const bool isCrystal = subType == Building_CrystalMine || subType == Building_CrystalStorage;
        if (m_building->baseId == Base_Smithy)
            _row("ui/res/soldier/Task.png", 160352, now.Resources_Stored, next.Resources_Stored);
        else
            _row(isGold      ? "ui/res/soldier/Exist_G.png"
                 : isCrystal ? "ui/res/soldier/Exist_W.png"
                             : "",
                 1003, now.Resources_Stored, next.Resources_Stored);
        // Replaces the value of the row just pushed with "stored/capacity". This must directly
        // follow its _row call, because it relies on back(). A negative stored amount is shown as
        // 0.
        if (!m_upgrade && m_building->baseId != Base_Smithy)
            m_rows.back().valueText = FormatText("%d/%d", {std::max(int(m_building->stored), 0), now.Resources_Stored});
    }
    if (now.Resource_Productivity > 0)
        _row(subType == Building_CrystalMine ? "ui/res/soldier/Yield_W.png"
             : subType == Building_MoneyMine ? "ui/res/soldier/Yield_G.png"
                                             : "",
             125001, now.Resource_Productivity, next.Resource_Productivity);
    if (now.Defense_Hp > 0) {
        const int skins = GetMainPlayer()->GetPlayerBuildSkinAdd(m_building, BuildSkin_Hp);
        const i64 heroes = fire ? fire->GetBattleHerosHp() : 0;
        // The heroes' total goes into both levels, so it cancels out of an upgrade's gain. Looks
        // add their percentage to the base including the bonus of bound heroes: with 1000 HP, a
        // bonus of 100 and 10% from looks, the addition is 100 + 1100 * 10 / 100 = 210.
        _row("ui/res/soldier/HP.png", 1009, now.Defense_Hp + heroes, next.Defense_Hp + heroes,
             m_hpBonus + i64(now.Defense_Hp + m_hpBonus) * skins / 100);
    }
    if (now.Defense_Attack > 0) {
        const i64 heroes = fire ? fire->GetBattleHerosAtk() : 0;
        _row("ui/res/soldier/Attack.png", 1006, now.Defense_Attack + heroes, next.Defense_Attack + heroes,
             m_attackBonus);
    }
}

// Picks the rows and panels by type and subtype. Several cases fill a panel through another method
// instead of adding rows, and buildings outside the handled kinds add nothing here.
void BuildUpgradeFrame::_kindRows(const T_BuildLvlInfo& now, const T_BuildLvlInfo& next) {
    constexpr int Heroes = 2005;
    const u8 type = m_info->Type, subType = m_info->SubType;
    if ((type == BuildingType_Defence && subType == Defence_Basic) || IsTower(*m_info)) return _rangeRow(now, next);
    if (m_building->IsOf(BuildingType_Trap, Trap_Totem)) {
        _row("ui/res/soldier/SkillLimit.png", 34606, m_building->level, m_building->level + 1);
        _row("ui/res/soldier/Alert.png", 34607, now.Defense_Range, next.Defense_Range);
        _row("ui/res/soldier/Trigger.png", 34608, now.Trigger_count, next.Trigger_count);
        // For a totem, `stored` holds the id of a hero and not an amount of resources. If no hero
        // is found, _setHeroInfo gets null and hides the hero's controls.
        return _setHeroInfo(GetMainPlayer()->GetHeroById(int(m_building->stored)));
    }
    if (type != BuildingType_City) return;
    switch (subType) {
        case Building_Barracks:
            return _barracksRows(now, next);
        case Building_HeroAltar:
            return _row("ui/res/soldier/Spasce.png", Heroes, now.Hero_Max_Number, next.Hero_Max_Number);
        case Building_Pandora:
            return _showPandoraDice();
        case Building_HeroPost:
            _rangeRow(now, next);
            _row("ui/res/soldier/Defen.png", 34123, now.HeroAddin, next.HeroAddin, 0, "%d%%");
            // The value is itself a percentage that heroes gain, so it gets a plus in front: "5%"
            // becomes "+5%".
            m_rows.back().valueText.insert(0, "+");
            return;
        case Building_CityCenter: {
            std::map<u16, int> counts;
            for (const auto& [id, count] : next.Number_Of_Buildings) {
                const auto before = now.Number_Of_Buildings.find(id);
                // An upgrade lists only what is added: 3 allowed now and 5 at the next level give
                // 2. A building that the present level doesn't list counts in full. Outside an
                // upgrade the counts of `next` stay as they are.
                counts[id] = count - (m_upgrade && before != now.Number_Of_Buildings.end() ? before->second : 0);
            }
            Visible("CanvasMain.CanvasCity", m_upgrade);
            // The two modes use different lists, and _showBuildingCounts reads m_upgrade again to
            // format the numbers to match.
            return _showBuildingCounts(
                m_upgrade ? "CanvasMain.CanvasCity.ListBuild" : "CanvasMain.CanvasInfo.ListAllBuild", counts);
        }
        default:
            return;
    }
}

void BuildUpgradeFrame::_rangeRow(const T_BuildLvlInfo& now, const T_BuildLvlInfo& next) {
    // Hero posts and barracks use another icon and name for the same Defense_Range field.
    // m_rangeBonus reaches the text only outside an upgrade, since _row ignores bonuses during
    // one.
    const bool isPost = m_building->Is(Building_HeroPost) || m_building->Is(Building_Barracks);
    _row(isPost ? "ui/res/soldier/Alert.png" : "ui/res/soldier/Range.png", isPost ? 1008 : 20020, now.Defense_Range,
         next.Defense_Range, m_rangeBonus);
}

// ---- barracks

void BuildUpgradeFrame::_barracksRows(const T_BuildLvlInfo& now, const T_BuildLvlInfo& next) {
    // Sums the room that the finished soldiers take, not their number: 10 soldiers of space 2 and
    // 5 of space 4 make 40. Without an entry for this barracks it stays 0, and soldiers without
    // static data are left out.
    int space = 0;
    if (const auto* soldiers = my<Player_Soldier>()->GetCompleteSoldier(m_building->id))
        for (const auto& [id, count] : *soldiers)
            if (const T_SoldierInfo* soldier = StaticDB::GetSoldierInfo(u16(id))) space += count * soldier->Space;
    if (now.Soldiers_Total_Number > 0) {
        _row("ui/res/soldier/Spasce.png", 1106, now.Soldiers_Total_Number, next.Soldiers_Total_Number);
        // Overwrites only the present value with "used/total"; the addition computed by _row from
        // the two totals remains.
        m_rows.back().valueText = FormatText("%d/%d", {space, now.Soldiers_Total_Number});
    }
    _row("ui/res/soldier/RecruitTime.png", 34211, now.Shorten_Time, next.Shorten_Time, 0, "%d%%");
    _rangeRow(now, next);
    _showSoldiers();
}

void BuildUpgradeFrame::_showSoldiers() {
    auto* list = Get<D_ListBox>("CanvasMain.CanvasInfo.ListSoldier");
    const auto* soldiers = my<Player_Soldier>()->GetCompleteSoldier(m_building->id);
    if (!list) return;
    // Emptied before the check for missing soldiers, so that a barracks without any doesn't keep
    // the cells of the one shown before.
    list->RemoveAll();
    list->setVisible(!m_upgrade);
    if (!soldiers) return;
    for (const auto& [id, count] : *soldiers) {
        const T_SoldierInfo* soldier = StaticDB::GetSoldierInfo(u16(id));
        // Entries can remain with a count of zero; they get no cell, nor do ids without static
        // data.
        if (count <= 0 || !soldier) continue;
        auto* cell = list->Append()->Get<D_Canvas>("CanvasCell1");
        if (!cell) return;
        if (auto* head = cell->Get<D_HeroNewCanvas>("Soldier")) head->SetSoldier(soldier, -1);
        cell->Text("LabelNum", "%d", count);
        // The soldier's id is copied into the handler, as the loop's variables are gone by the
        // time of the click. The building is read from m_building only then.
        cell->Click("BtnDel", [this, list, id = id] {
            if (list->IsClicked()) RequestDeleteSoldier(m_building->id, id);
        });
    }
}

// ---- the city centre: the number of buildings that it allows

void BuildUpgradeFrame::_showBuildingCounts(const char* path, const std::map<u16, int>& counts) {
    auto* list = Get<D_ListBox>(path);
    if (!list) return;
    list->RemoveAll();
    list->setVisible(true);
    for (const auto& [id, count] : counts) {
        // No picture is created for a count of zero, because such an entry is skipped below.
        engine::Node* picture = count ? GetBuildingPicture(id, 1) : nullptr;
        // A building without a picture is left out of the plain list, but an upgrade still shows
        // its number, since the gain matters even without an image.
        if (!count || (!picture && !m_upgrade)) continue;
        auto* cell = list->Append()->Get<D_Canvas>("CanvasCell1");
        if (!cell) return;
        cell->Text("LabelNum", (m_upgrade ? "+" : "") + std::to_string(count));
        ShowNode(cell->GetControl("BuildImg"), picture, 0.25f);
    }
}

// ---- dice

void BuildUpgradeFrame::_showPandoraDice() {
    constexpr int Cells = 5;
    auto* panel = Get<D_Canvas>("CanvasMain.CanvasInfo.CanvasPandora");
    if (!panel) return;
    panel->setVisible(!m_upgrade);
    // Empty slots are dropped, so the dice move together at the front: slots 4, 0, 2 fill the
    // first two cells and leave the rest empty.
    std::vector<u16> dice;
    for (int kind : Player_Pandora::m_pThis->GetSlots())
        if (kind) dice.push_back(u16(kind));
    panel->ForEach("A_%d", 1, Cells, [&](D_Canvas& cell, int n) {
        auto* item = cell.Get<D_ItemNewCanvas>("B");
        // Cells count from 1 and the vector from 0, hence the comparison with size() here and the
        // index n - 1 below.
        const bool isFilled = n <= int(dice.size());
        cell.Visible("ImageBg", !isFilled);
        // The cells persist between calls, so an unfilled one must be cleared or it would keep an
        // earlier die.
        if (item) isFilled ? item->SetPandoraDice(dice[n - 1]) : item->Clear();
    });
}

// ---- heroes that are bound to a tower

static int TowerKind(const Building& tower) {
    // The group of towers that share bound heroes' levels. Other types yield -1, which
    // _showBindHeroes takes as "no heroes can be bound here".
    return tower.info->Type == BuildingType_Defence ? BindGroupOf(tower.info->SubType) : -1;
}

// Fills the balls and, outside an upgrade, collects the bonuses that _commonRows and _rangeRow
// later pass to _row.
void BuildUpgradeFrame::_showBindHeroes(const T_BuildLvlInfo& now) {
    constexpr int TopLevel = 7;
    // Reset before any early return, so that a building without bound heroes doesn't inherit the
    // bonuses of the one shown before.
    m_hpBonus = m_attackBonus = m_rangeBonus = 0;
    const int kind = TowerKind(*m_building);
    const E_Game_State state = GameLogic::m_pThis->GetState();
    auto* panel = Get<D_Canvas>("CanvasMain.CanvasInfo.CanvasHeroBind");
    if (kind < 0 || !panel || state == State_TeamDefendGuard || state == State_WorldBossActivity) return;
    // Editing states only hide the panel; the loop below still runs and sums the bonuses.
    panel->setVisible(state != State_HolyFireEditing && state != State_Editing);
    const auto* bound = GetMainPlayer()->GetBuildingBindHeroLevelInfo(m_building->id);
    int number = 0;
    for (const char* name : {"CanvsGreen", "CanvsBlue", "CanvsPurple"}) {
        auto* ball = panel->Get<D_Canvas>(name);
        // Counts on even if a control is missing from the layout, so each colour keeps its number:
        // green 0, blue 1, purple 2. That number is matched against type2.
        const int index = number++;
        if (!ball) continue;
        const BuildingBindHeroExpLevel* entry = nullptr;
        if (bound)
            if (const auto found = std::ranges::find(*bound, index, &BuildingBindHeroExpLevel::type2);
                found != bound->end())
                entry = &*found;
        // Without an entry the level is 0, and the lookup for the next level then gives the first
        // one.
        const int level = entry && entry->info ? entry->info->Lvl : 0;
        const auto* next = StaticDB::GetBuildingBindHeroLevelInfoNext(u16(kind), u8(index), u8(level));
        // _ballClickEvt reads this tag to learn which ball was clicked.
        ball->setTag(index);
        ball->Image("Image", "ui/res/heroTower/ball_%d_%d.png", kind, index);
        ball->Text("ExpLabel", "%d/%d", entry ? entry->exp : 0, next ? next->Exp : 0);
        // The ring shows progress towards TopLevel in whole percent: level 3 gives 300 / 7 = 42.
        if (auto* ring = ball->Get<D_TimerImage>("RingImg")) ring->setPercentage(float(level * 100 / TopLevel));
        if (m_upgrade || !entry || !entry->info) continue;
        // Range is added as it stands, while HP and attack are percentages of the building's own
        // level: 10 on 1000 HP adds 100. Fractions are cut off for each ball separately.
        m_rangeBonus += entry->info->Defense_Range;
        m_hpBonus += entry->info->Defense_Hp * now.Defense_Hp / 100;
        // An entry with Fired_2Shots contributes no attack bonus to the row.
        if (!entry->info->Fired_2Shots) m_attackBonus += entry->info->Defense_Attack * now.Defense_Attack / 100;
    }
}

void BuildUpgradeFrame::_ballClickEvt(D_Control* ball) {
    constexpr int Now = 34145, Next = 34147;
    const auto* bound = GetMainPlayer()->GetBuildingBindHeroLevelInfo(m_building->id);
    const T_BuildingBindHeroLevelInfo* info = nullptr;
    // `info` stays null if nothing is bound for this ball or its entry has no level data; the text
    // then shows level 0 and NothingYet.
    if (bound)
        for (const BuildingBindHeroExpLevel& entry : *bound)
            if (entry.type2 == ball->getTag()) info = entry.info;
    const auto* first = StaticDB::GetBuildingBindHeroLevelInfoNext(u16(TowerKind(*m_building)), u8(ball->getTag()), 0);
    // Falls back to the first level, so a ball without progress still describes something. If
    // there is no first level either, no window opens.
    const auto* described = info ? info : first;
    if (!described) return;
    AlertSimpleDescFrame::m_pThis->Show(
        Phrase::Notice,
        FormatText("%s(Lv %d)\n%s\n\n%s\n%s",
                   {GetTextInfo(Now), info ? info->Lvl : 0, GetTextInfo(info ? info->TextId : Phrase::NothingYet),
                    GetTextInfo(Next), GetTextInfo(described->NameId)}),
        {}, true);
}

void BuildUpgradeFrame::_setHeroInfo(Hero* hero) {
    auto* panel = Get<D_Canvas>("CanvasMain.CanvasInfo.CanvasHero");
    if (!panel) return;
    panel->setVisible(true);
    // The pointer serves as a flag: without a hero the panel itself stays visible, but its
    // contents are hidden.
    panel->Visible({{"HeroCanvas", hero}, {"CareerImg", hero}, {"AddLabel", hero}});
    if (!hero) return;
    if (auto* head = panel->Get<D_HeroNewCanvas>("HeroCanvas")) head->SetHero(hero);
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(hero->GetSkillId());
    // The label shows the level of the hero's skill, or 0 if the skill has no static data.
    panel->Text("AddLabel", "%d", skill ? skill->Lvl : 0);
}

// ---- a goblin's hut: only its yield

void BuildUpgradeFrame::_showGoblin() {
    // Other types of buildings leave the goblin null, so the method returns at once and changes
    // nothing for them.
    const Goblin* goblin =
        m_info->Type == BuildingType_GoblinHut ? GetMainPlayer()->GetGoblinFromBuilding(m_building->id) : nullptr;
    if (!goblin || !goblin->event) return;
    constexpr int Yields = 125001;
    // The `&` belongs to `event` alone: `granted` is a separate object that holds the yield this
    // player receives, to be compared with the base yield.
    const T_GoblinEvent &event = *goblin->event, granted = Player_Npc::GetMyGoblinEventReceive(event, 1);
    const auto row = [](int name, const char* icon, int amount, int granted) {
        // Only a surplus is shown: 100 base and 120 granted give "+20", or "20+" if IsArial()
        // holds. An equal or smaller yield leaves the text empty.
        const std::string more = granted > amount ? FormatText(IsArial() ? "%d+" : "+%d", {granted - amount}) : "";
        return T_BuildProperty{name, std::to_string(amount), more, icon};
    };
    std::vector<T_BuildProperty> rows;
    if (!event.IsItems())
        rows = {row(Yields, Player_Npc::GetGoblinBuildRewardResIcon(event.Type), event.BaseYield, granted.BaseYield)};
    else
        for (size_t i = 0; i < event.Item.size(); ++i)
            if (const T_ItemInfo* item = StaticDB::GetItemDBInfo(event.Item[i].id))
                rows.push_back(row(item->NameId, item->icon.data(), event.Item[i].count, granted.Item[i].count));
    TextId("CanvasMain.CanvasProperty.LabelSkillName", Yields);
    for (const char* control :
         {"CanvasMain.CanvasInfo.BtnList", "CanvasMain.CanvasInfo.CanvasCost", "#ImgTipBg", "#BtnSkinTip"})
        Visible(control, false);
    // These rows go straight to the list box and don't pass through m_rows.
    if (auto* list = Get<D_HeroPropertyListBox>("CanvasMain.CanvasProperty.HeroPropertyListBox"))
        list->SetBuildDatas(rows);
}
