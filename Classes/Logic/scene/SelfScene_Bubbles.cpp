/*
 * Decides which signs and job bars hang over the city's buildings and places, and answers taps on
 * them. Each refresh checks the game's state and the building's node, works out a condition from
 * the player's data, and lets Bubble or _showTip change the sign with the matching tag. A tap
 * brings back only the building's id, so its handler looks the building up again. Signs for free
 * finishing also keep state: m_freeFinish and the building's freeFinish flag change together, and
 * the other signs give way to them.
 */
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_GoblinEvent.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Alliance/Player_Welfare.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/Goblin.h"
#include "Classes/Logic/Coop/Player_Coop.h"
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/Bubble.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Alliance/AllianceWelfareFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Soldier/BarracksAllFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"

using engine::Point;

static bool isHome() { return GameLogic::m_pThis->GetState() == State_HomeCity; }

// True only while no popup is shown and the chat is folded in.
bool SelfScene::_onImgCheckClick(D_Control*) {
    return !FrameManager::m_pThis->IsShowPop() && !ChatFrame::m_pThis->IsExpanded();
}

// ---- signs for something to collect

bool SelfScene::_isReadyToCollect(Building* building) {
    Player* player = my<Player>();
    // The caller has checked that info is set. A mine counts only while the store has room: 4999
    // of 5000 is ready, 5000 of 5000 is not.
    switch (building->info->SubType) {
        case Building_MoneyMine:
            return building->canGather && player->GetMoney() < player->GetMaxMoney();
        case Building_CrystalMine:
            return building->canGather && player->GetCrystal() < player->GetMaxCrystal();
        case Building_Barracks:
            return player->GetCanBuildSoldierSize() >= 1;
        case Building_Alliance:
            // Members of an alliance see the sign for a waiting reward or for a request for help;
            // others don't see it.
            return player->GetConsortiaMySelf()->IsIn() &&
                   (Player_Welfare::m_pThis->HasReward() || Player_Welfare::m_pThis->IsHelpAsked());
        default:
            return false;
    }
}

static bool hasAllianceBoxes() {
    return Player_Welfare::m_pThis->HasChests() || Player_Welfare::m_pThis->HasDailyActivityReward();
}

// The last three icons all belong to the alliance building and stand in order of rank: boxes
// before salary, salary before a request for help.
static const char* collectIcon(int subType) {
    return subType == Building_Barracks           ? "ui/res/main/BarrackAll.png"
           : subType == Building_MoneyMine        ? "ui/res/money.png.pvr.ccz"
           : subType == Building_CrystalMine      ? "ui/res/crystal.png.pvr.ccz"
           : hasAllianceBoxes()                   ? "icon/bag/item0106.png"
           : Player_Welfare::m_pThis->HasSalary() ? "ui/res/main/SalaryBox.png"
                                                  : "ui/res/Pet/askhelp.png";
}

void SelfScene::SetBuildingGainres(Building* building) {
    constexpr std::array Kinds{Building_Barracks, Building_MoneyMine, Building_CrystalMine, Building_Alliance};
    if (!building || !isHome() || !building->info || building->info->Type != BuildingType_City || !building->node)
        return;
    const int kind = building->info->SubType;
    if (!std::ranges::count(Kinds, kind)) return;
    // A building that is busy, or whose job can be finished for free, shows no collect sign even
    // if something is ready.
    const bool isShown = !building->freeFinish && building->idle && _isReadyToCollect(building);
    const engine::Size size = kind == Building_Alliance ? engine::Size(88, 76) : engine::Size(70, 70);
    // The id given here comes back as the control's tag in _onImgCollectClick.
    Bubble::ShowIcon(building->node, {Bubble_Collect, size, 30, {this, &SelfScene::_onImgCollectClick}},
                     isShown ? collectIcon(kind) : "", building->id);
}

static void collect(Building* building) {
    Player* player = my<Player>();
    PlayerTimers& timers = player->GetTimers();
    const bool isMoney = building->Is(Building_MoneyMine);
    if (isMoney || building->Is(Building_CrystalMine)) {
        // Money and crystal have separate locks, so collecting one doesn't block the other. While
        // a lock is held, further taps on mines of that kind are dropped.
        PlayerTimers::Lock& lock = isMoney ? timers.gatherMoney : timers.gatherCrystal;
        if (lock.locked) return;
        lock = {.locked = true, .time = 0};
        // The amount is noted before collecting starts, as afterwards the old value would be gone.
        player->SetGatherBaseline(building->info->SubType, isMoney ? player->GetMoney() : player->GetCrystal());
    }
    player->GainresBuilding(building, true);
}

void SelfScene::_onImgCollectClick(D_Control* control) {
    if (!GetMap()->isVisible()) return;
    // If the building has gone since the sign was drawn, the search finds nothing and the tap has
    // no effect.
    Building* building = GetMainPlayer()->GetBuilding(control->getTag());
    if (!building || !building->info) return;
    switch (building->info->SubType) {
        case Building_HeroAltar:
            return _openAltar();
        case Building_Barracks:
            // Asked again at the tap, because the number may have changed since the sign was
            // drawn.
            if (my<Player_LostSoldiers>()->GetCanBuildSoldierSize() >= 1) BarracksAllFrame::m_pThis->Show(building->id);
            return;
        case Building_TrainingCamp:
            if (Player_Power::m_pThis->CheckFeatureOpen(Feature_HeroTraining))
                HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_Heroes);
            return;
        case Building_Alliance:
            // The same rank as in collectIcon applies: with boxes waiting the activity page opens,
            // otherwise the salary page.
            if (Player_Welfare::m_pThis->HasReward())
                AllianceWelfareFrame::m_pThis->Show(
                    hasAllianceBoxes() ? AllianceWelfareFrame::Page_Activity : AllianceWelfareFrame::Page_Salary, true);
            return;
        default:
            return collect(building);
    }
}

// ---- bars of jobs

static int totalTimeOf(const Building* building) {
    // A goblin hut takes its length from the goblin's current event. Without a goblin or an event,
    // the building's own total is used, as for other kinds.
    const Goblin* goblin = building->info && building->info->Type == BuildingType_GoblinHut
                               ? GetMainPlayer()->GetGoblinFromBuilding(building->id)
                               : nullptr;
    return goblin && goblin->event ? goblin->event->ProductionTime : building->GetSpareTotalTime();
}

void SelfScene::UpdateBuildingProgress(Building* building) {
    constexpr std::array Shown{State_HomeCity, State_LayoutEditing, State_Editing, State_HolyFireEditing,
                               State_AllianceDomain};
    INode* node = _nodeOf(building);
    if (!node || !std::ranges::count(Shown, GameLogic::m_pThis->GetState())) return;
    if (building->idle) return Bubble::RemoveBar(node, Bubble_Progress);
    // The bar is made once and then only refilled, so this can be called again and again while the
    // job runs.
    if (!Bubble::BarOf(node, Bubble_Progress))
        Bubble::MakeBar(node, Bubble_Progress, 166, "ui/res/pro3/pro_building.png");
    // The sign of spareTime is dropped and the value rounded to whole seconds: 12.4 gives 12 and
    // 12.6 gives 13. With a total of 100 and 13 left, the bar stands at 87.
    const auto left = static_cast<u32>(std::abs(building->spareTime) + 0.5f);
    const int total = totalTimeOf(building);
    Bubble::FillBar(node, Bubble_Progress, total, total - static_cast<int>(left), FormatTimeLeft(left));
}

// ---- signs for jobs that can be finished for free

void SelfScene::UpdateBuildFree(Building* building) {
    if (!building->node) return;
    m_freeFinish[building->id] = building;
    // Set before _refreshKind, so that the kind's own sign is worked out with the new value.
    building->freeFinish = true;
    _refreshKind(building);
    INode* node = building->node;
    Bubble::Hide(node, Bubble_Smithy);
    // Has to be asked before ShowIcon, which creates the bubble.
    const bool isNew = !Bubble::Find(node, Bubble_FreeFinish);
    D_Canvas* bubble =
        Bubble::ShowIcon(node, {Bubble_FreeFinish, {75, 75}, 30, {this, &SelfScene::_onImgBuildFreeClick}, false, 3},
                         "ui/res/main/buildingAccel.png", building->id);
    if (!isNew) return;
    bubble->setZ(10);
    // Raised only when the bubble is new, or each refresh would lift it further. Dividing by the
    // node's scale keeps the distance the same on screen: at a scale of 0.5, a distance of 30
    // becomes 60 in the node's own units.
    bubble->setPositionY(bubble->getPositionY() + Bubble::AboveTheBar / node->getScale());
}

void SelfScene::RemoveBuildFree(Building* building) {
    // Does nothing for a building that has no such offer, so it can be called without a test.
    if (!m_freeFinish.erase(building->id)) return;
    building->freeFinish = false;
    _refreshKind(building);
    if (building->node) Bubble::Hide(building->node, Bubble_FreeFinish);
}

void SelfScene::_onImgBuildFreeClick(D_Control* control) {
    if (GetMap()->isVisible()) my<Player_Building>()->SpeedBuilding(control->getTag());
}

// ---- signs with a word

void SelfScene::_showTip(INode* node, int tag, int textId, bool show, std::optional<Point> place) {
    // A tip is made when it is first needed, and from then on only shown or hidden. The place
    // therefore counts just at creation; a later call with another place doesn't move it.
    D_Canvas* tip = Bubble::Find(node, tag);
    if (!tip && show) {
        tip = Bubble::MakeText(node, tag, textId, tag == Bubble_SandTable ? 120 : 75);
        if (place) tip->setPosition(*place);
    }
    if (tip) tip->setVisible(show);
}

static bool isKind(Building* building, E_BuildingSubType kind) {
    return building && building->node && building->Is(kind);
}

void SelfScene::UpdateBarrackSpace(Building* building) {
    if (!isHome() || !isKind(building, Building_Barracks) || !building->levelInfo) return;
    const SoldierCounts* soldiers = my<Player_Soldier>()->GetCompleteSoldier(building->id);
    int space = 0;
    // Adds up the space the finished soldiers take: 10 of space 2 and 5 of space 4 make 40, which
    // fills barracks with a limit of 40. Without a list of soldiers the barracks don't count as
    // full.
    if (soldiers)
        for (const auto& [id, count] : *soldiers)
            if (const T_SoldierInfo* info = StaticDB::GetSoldierInfo(id)) space += count * info->Space;
    const bool isFull = soldiers && space >= building->levelInfo->Soldiers_Total_Number;
    const bool canTrain = my<Player_LostSoldiers>()->GetCanBuildSoldierSize() >= 1;
    // While soldiers can be built, the barracks may show the sign from SetBuildingGainres, so the
    // word for full barracks stays hidden.
    _showTip(building->node, Bubble_Full, 60022, building->idle && isFull && !canTrain);
}

void SelfScene::UpdateTraining() {
    Building* camp = GetMainPlayer()->GetBuildingByType(Building_TrainingCamp);
    if (!isHome() || !isKind(camp, Building_TrainingCamp)) return;
    const D_Canvas* synthesis = Bubble::Find(camp->node, Bubble_Synthesis);
    // The synthesis sign on the same building goes first: while it is visible the training word
    // isn't touched.
    if (synthesis && synthesis->isVisible()) return;
    // Both are needed: no soldier's upgrade is under way, which an id below 0 stands for, and some
    // soldier can still be trained.
    const bool isWaiting = my<Player_Soldier>()->GetUpgradeSoldierId() < 0 && GetMainPlayer()->IsSoldierNeedTraining();
    _showTip(camp->node, Bubble_Full, 36188, isWaiting);
}

void SelfScene::UpdateHeroSiteSpace(Building* building) {
    const E_Game_State state = GameLogic::m_pThis->GetState();
    const bool isShown = isHome() || state == State_WorldBossActivity || state == State_AllianceDomain;
    if (!isShown || !isKind(building, Building_HeroPost)) return;
    // The word appears over an idle post with nothing stored. Unlike most signs here, it is also
    // kept up to date in the world boss and alliance states.
    _showTip(building->node, Bubble_Full, 34069, building->idle && building->stored < 1);
}

void SelfScene::UpdatePropRoomSpace() {
    Building* room = GetMainPlayer()->GetBuildingByType(Building_PropRoom);
    if (!isHome() || !isKind(room, Building_PropRoom) || !room->levelInfo) return;
    // The limit comes from the building's level: with 2 of 3 kinds the word is shown, with 3 of 3
    // it is hidden.
    const bool hasRoom = my<Player_Magic>()->GetMagicPropKinds() < room->levelInfo->MaxBuyMagicKind;
    _showTip(room->node, Bubble_Full, 34070, room->idle && hasRoom);
}

void SelfScene::UpdateRacingFight() {
    Building* racing = GetMainPlayer()->GetBuildingByType(Building_Racing);
    if (!isHome() || !isKind(racing, Building_Racing)) return;
    // The racing time is checked only if the player can race at all.
    const bool canFight = my<Player_Racing>()->CanRace() && my<Player_Racing>()->CheckRacingTime(false);
    _showTip(racing->node, Bubble_Full, 60024, racing->idle && canFight);
}

// The caller decides whether the sign is shown; nothing about the boss is checked here.
void SelfScene::UpdateChallengeConsoritaBoss(Building* building, bool show) {
    if (building && building->node && building->info && building->info->Type == BuildingType_City)
        _showTip(building->node, Bubble_Full, 36147, show);
}

// The place of a sign over a map's node, as the map file sets it.
static Point above(const INode* node, Point by) { return Point(i16(node->tag0), i16(node->tag1)) + by; }

void SelfScene::UpdateDefensiveBattleTip() {
    // A map without this node has no such sign, and the call does nothing. The same holds for the
    // next two places.
    INode* node = GetMap() ? GetMap()->GetMapNode(2) : nullptr;
    if (!node) return;
    const bool canEnter = GetMainPlayer()->CheckCanEnterDefenviseBattle() || GetMainPlayer()->CheckCanEnterHeroBattle();
    // Either kind of battle is enough. The place is read from the node's two tags and raised by
    // 80: tags of 40 and 60 give (40, 140).
    _showTip(node, Bubble_Full, 60024, canEnter, above(node, {0, 80}));
}

void SelfScene::UpdateTeamDungeonTip() {
    INode* node = GetMap() ? GetMap()->GetMapNode(13) : nullptr;
    if (!node) return;
    const bool dungeon =
        Player_Power::m_pThis->IsFeatureOpen(Feature_TeamDungeon) && Player_Coop::m_pThis->HasEntries(Coop_Dungeon);
    const bool defend =
        Player_Power::m_pThis->IsFeatureOpen(Feature_TeamDefend) && Player_Coop::m_pThis->HasEntries(Coop_Defence);
    // One of the two modes is enough, but it has to be both open and have entries left.
    _showTip(node, Bubble_Full, 60024, dungeon || defend, above(node, {0, 80}));
}

void SelfScene::UpdateSandTableTip() {
    constexpr u32 Needed = 10000;
    INode* node = GetMap() ? GetMap()->GetMapNode(4) : nullptr;
    if (!node) return;
    // The power has to be above the limit: 10000 itself doesn't show the sign.
    const bool isStrong = GetMainPlayer()->GetBattlePower() > Needed;
    _showTip(node, Bubble_SandTable, 60025, isStrong, above(node, Point(20, 70) * NodeScale::base));
}

void SelfScene::UpdateSoulArmsTip() {
    Building* building = GetMainPlayer()->GetBuildingByType(Building_SoulArms);
    if (!isHome() || !isKind(building, Building_SoulArms)) return;
    // The sign is centred on the node's tip point but hangs at a fixed height, whatever height the
    // tip point has.
    const Point place(building->node->GetTipPoint().x, 115);
    _showTip(building->node, Bubble_SoulArms, Phrase::Activate, GetMainPlayer()->HasSoulArmsReward(), place);
}

void SelfScene::UpdateBuildPandoraNumber(int number) {
    Building* building = GetMainPlayer()->GetBuildingByType(Building_Pandora);
    // The number is put only on a building of level 1.
    if (!isKind(building, Building_Pandora) || building->level != 1) return;
    Bubble::ShowNumber(building->node, Bubble_Pandora, number);
}

void SelfScene::RemoveBuildPandoraNumber() {
    Building* building = GetMainPlayer()->GetBuildingByType(Building_Pandora);
    // The level isn't tested here, so a number set at level 1 can still be taken off after the
    // building has risen.
    engine::Node* label = isKind(building, Building_Pandora) ? building->node->getChildByTag(Bubble_Pandora) : nullptr;
    if (label) building->node->RemoveTip(label);
}

// ChangeMap calls this once the new map's nodes are shown, since several of these signs hang on
// them. Signs that depend on a single building, such as those over mines and barracks, have their
// own refresh and aren't renewed here.
void SelfScene::UpdateAllTip() {
    UpdateDefensiveBattleTip();
    UpdateTeamDungeonTip();
    UpdateSandTableTip();
    UpdateNpcGoblin();
    TaskCollectionFrame::m_pThis->NoticeBrandEffect();
    Player_Frd::m_pThis->UpdateDialBuilding();
    PlayerFestival::m_pThis->UpdateFestivalBuilding();
}
